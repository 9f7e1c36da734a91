#include "engine/canvas/Canvas.h"
#include "engine/canvas/pointer/SeenWidgets.h"
#include "engine/canvas/widgets/Label.h"
#include "engine/canvas/widgets/Plate.h"
#include "engine/canvas/widgets/Toggle.h"
#include "engine/input/Input.h"
#include "engine/navigation/NavigationSurface.h"
#include "engine/physics/Ragdoll.h"
#include "engine/physics/Rigidbody.h"
#include "engine/picture/Camera.h"
#include "game/actors/actions/ActionController.h"
#include "game/actors/actions/ActorAction.h"
#include "game/actors/body/CameraFollowController.h"
#include "game/actors/creatures/EnemyController.h"
#include "game/actors/targets/SelectoinController.h"
#include "game/actors/targets/WorkTargets.h"
#include "game/config/balance/DataBase.h"
#include "game/core/settings/Const.h"
#include "game/interaction/ActorElements.h"
#include "game/interaction/DamageableInteractionModelElement.h"
#include "game/interaction/Influences.h"
#include "game/interaction/InteractionControllerBase.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/quests/marks/QuestTip.h"
#include "game/ui/cells/CommonCellComponent.h"
#include "game/ui/cells/CommonItemComponent.h"
#include "game/ui/things/ItemInfoPopup.h"
#include "game/ui/toasts/Answers.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/ui/toasts/NotificationIW.h"
#include "game/ui/toasts/NotificationUI.h"
#include "game/ui/widgets/InworldTransformFollower.h"
#include "game/windows/bag/InventoryWindowController.h"
#include "game/windows/hud/Bubbles.h"
#include "game/windows/hud/FreeRoom.h"
#include "game/windows/hud/GameWindowController.h"
#include "game/windows/hud/OverPlayer.h"
#include "game/windows/hud/PlayerDamageUI.h"
#include "game/windows/hud/Popups.h"
#include "game/windows/hud/WayOutMark.h"
#include "game/windows/night/MonsterAttackUI.h"
#include "game/world/enemies/EnemyManager.h"
#include "game/world/land/LocationSettings.h"
#include "game/world/placing/SceneBorders.h"
#include "tests/game/ui/Bags.h"

namespace windows {

using actors::RadarMarkType;

namespace {
class LargeThing : public actors::PlayerTargetWork
{
    bool IsSelectable() const override { return true; }
    Ref<SceneObject> Transform() const override { return Object(); }
};
}
COMPONENT(LargeThing)

// The screen over a player who stands somewhere.
class Hud : public ui::BagsOnScreen, public Mortal
{
protected:
    static constexpr int Pick = 30060, Belt = 60120;

    Ref<actors::PlayerController> body;
    Ref<GameWindowView> view;
    SceneObject* place = nullptr;
    int clicks = 0;
public:
    void OnClick() { clicks++; }

protected:
    void SetUp() override
    {
        BagsOnScreen::SetUp();
        body = Embody();
        actors::CameraFollowController::WorldPosition = body.Object().Position(); // no camera follows here
        Go("Home");
    }
    void TearDown() override
    {
        ui::WindowsManager::Unload();
        DestroyNow(*place);
        BagsOnScreen::TearDown();
    }
    // Into a place of that kind.
    void Go(const std::string& type)
    {
        ui::WindowsManager::Unload();
        if (place)
            DestroyNow(*place);
        place = LoadObjectsFrom(R"({ "name": "Place", "StageManager": { "_stageType": ")" + type + R"(" }, "AutoWorkStageComponent": {} })", "place");
        view = ui::WindowsManager::Open<GameWindowController>()->GetView().Get<GameWindowView>();
        core::Game().InputManager->SetIsGameInputEnable(true);
        Frame();
    }
    static std::string Text(const char* label) { return FindWidget(label).text; }
    static bool IsSeen(std::string_view widget) { return ListWidgets().find(widget) != std::string::npos; }

    // ---- the right thumb
    MainButtonController& Button(const char* name) { return *view->rightControlsView.Object().FindPart(name)->Get<MainButtonController>(); }
    Ref<actors::PlayerTargetWork> Choose(const std::string& fields)
    {
        auto target = LoadObjectsFrom(R"({ "name": "Work", "BoxCollider": {}, "PlayerTargetWork": { )" + fields + " } }", "work", place)->Get<actors::PlayerTargetWork>();
        body->OnWorkSelectionChangedEvent.Raise(target);
        return target;
    }
    // Of which thing the work button shows the picture; 0: none.
    int ToolShown()
    {
        Ref<Image> picture = Button("workButton").Object().FindPart("actionImage")->Get<Image>();
        for (int id : {Axe, Pick})
            if (picture.Object().ActiveSelf() && picture->Shown() == Asset(id).GetSprite())
                return id;
        return 0;
    }
    float Wear() { return Button("workButton").Object().FindPart("progressFill")->Get<Ring>()->Fill(); }
    bool IsWorking() { return core::Game().InputManager->IsWorkButtonPressed; }

    // ---- the radar
    Ref<RadarMark> Mark(const char* type, float metresNorth)
    {
        SceneObject& thing = *LoadObjectsFrom(R"({ "name": "Thing", "active": false, "RadarMarkController": { "_radarMarkType": ")" + std::string(type) + "\" } }", "thing", place);
        thing.SetPosition(body.Object().Position() + Vector3{0, 0, metresNorth});
        thing.SetActive(true);
        Frame();
        for (const Ref<RadarMark>& mark : FindAll<RadarMark>())
            if (mark.Object().IsActive())
                return mark;
        return nullptr;
    }
};

TEST_F(Hud, ATapOnAThingInTheWorldIsOneOnTheWorkButtonForThat)
{
    LoadObjectsFrom(R"({ "name": "Land", "children": [ { "name": "Eye", "position": [0, 12, -8], "angles": [50, 0, 0], "Camera": {} },
        { "name": "Behind", "position": [0, 0, 3.5], "layer": "solid", "SphereCollider": { "_radius": 0.4 }, "LargeThing": {} }, { "name": "Near", "position": [0, 0, 2], "layer": "solid", "SphereCollider": { "_radius": 0.4 }, "LargeThing": {} },
        { "name": "Tree", "position": [4, 0, 2], "layer": "solid", "SphereCollider": { "_radius": 0.4 }, "LargeThing": { "_toolType": "Axe" } } ] })", "land", place);
    body->Warp({}, {0, 0, 1});
    auto tap = [&](Vector3 there) {
        body->SetTarget(nullptr);
        FingerDown(1, ui::UIManager::WorldToCanvasPoint(there) * Canvas::PixelsPerUnit());
        FingerUp(1);
        return body->Target() ? body->Target()->Transform()->Name() : "";
    };
    EXPECT_EQ(tap({0.5f, 0, 2}), "Near") << "thumbs are wide";
    EXPECT_EQ(tap({0, 0, 3.5f}), "Behind");
    EXPECT_EQ(tap({-4, 0, 2}), "");
    EXPECT_EQ(tap({4, 0, 2}), "");
    Pass(0.5);
    EXPECT_TRUE(IsSeen(ui::Localization::Get("notify.ui.need_axe")));
}
// Whatever a thing stands behind, its sign stands beside.
TEST_F(Hud, SignsKeepOffTheButtons)
{
    SceneObject& world = *LoadObjectsFrom(R"({ "children": [ { "name": "Thing" }, { "name": "Eye", "Camera": {} } ] })", "world", place);
    SceneObject& sign = *LoadObjectsFrom(R"({ "at": "center middle", "width": 64, "height": 2, "InworldTransformFollower": { "_tall": 104 }, "children": [
        { "name": "Seen", "at": "bottom", "move": [0, -24], "width": 64, "height": 64, "Plate": {} } ] })", "/test", root);
    sign.Get<ui::InworldTransformFollower>()->SetTarget(world.FindPart("Thing"));
    Rect& seen = *Part<Rect>(*sign.FindPart("Seen"));
    ASSERT_FALSE(WhereButtonsAre().empty());
    const Vector2 middle = ui::UIManager::ScreenSize() / 2.f;
    EXPECT_FALSE(IsUnderButtons(Camera::Main()->WorldFromScreen({middle.x, middle.y, 10})));
    SceneObject& night = *LoadObjects("/windows/night-panels");
    Frame();
    night.SetActive(true);
    night.Get<MonsterAttackUI>()->panelWaveProgress->Show();
    for (int i = 0; i < 60; i++)
        Frame();
    Frame();
    for (const char* name : {"btnSettings", "radar", "btnInventory", "rightControlsView/workButton", "panelWaveProgress"})
    {
        SceneObject* button = view.Object().FindPart(name);
        const Vector2 at = Part<Rect>(button ? *button : *night.FindPart(name))->OnCanvas().Middle();
        world.FindPart("Thing")->SetPosition(Camera::Main()->WorldFromScreen({at.x, at.y, 10}));
        Frame(), Frame();
        EXPECT_TRUE(IsUnderButtons(world.FindPart("Thing")->Position())) << name;
        for (const Area& button : WhereButtonsAre())
            EXPECT_EQ(Overlap(button, seen.OnCanvas()).width * Overlap(button, seen.OnCanvas()).height, 0) << name;
        EXPECT_LT(Distance(seen.OnCanvas().Middle(), at), 320) << name;
    }
    DestroyNow(night);
    SceneObject& task = *LoadObjectsFrom(R"({ "name": "Tip", "at": "left top", "width": 336, "height": 90, "QuestTip": { "_tipTextComponent": "words", "_behind": "behind" }, "children": [ { "name": "behind" }, { "name": "words", "like": "text" } ] })", "/test", root);
    task.Get<quests::QuestTip>()->Say("notify.ui.no_space");
    Frame(), Frame();
    const Area words = Part<Rect>(task)->OnCanvas();
    world.FindPart("Thing")->SetPosition(Camera::Main()->WorldFromScreen({words.Middle().x, words.Middle().y, 10}));
    Frame(), Frame();
    EXPECT_FALSE(IsCovering(seen.OnCanvas(), {words}));
}
// Its thing looks out from under the button.
TEST_F(Hud, NoTipOfASignEndsUnderAButton)
{
    SceneObject& world = *LoadObjectsFrom(R"({ "children": [ { "name": "Bench", "children": [ { "name": "Sign", "position": [0, 1.7, 0] } ] }, { "name": "Eye", "Camera": {} } ] })", "world", place);
    SceneObject& sign = CopyTree(*LoadTemplate("/pieces:CraftBubble"), root, nullptr, nullptr);
    SceneObject& bench = *world.FindPart("Bench");
    sign.SetActive(true);
    sign.Get<ui::InworldTransformFollower>()->SetTarget(bench.FindPart("Sign"));
    Pass(0.5);                                                   // the buttons move into their places
    for (const char* name : {"btnShop", "btnSettings"})
    {
        const Vector2 button = Part<Rect>(*view.Object().FindPart(name))->OnCanvas().Middle();
        bench.SetPosition(Camera::Main()->WorldFromScreen({button.x, button.y, 8}) - Vector3{0, 1.7f, 0});
        Frame(), Frame(), Frame();
        const Ref<BubbleTip> tip = sign.FindPart("Seen/tip")->Get<BubbleTip>();
        const Vector2 middle = Part<Rect>(*sign.FindPart("Seen"))->OnCanvas().Middle(), way = tip->Rect().ToScreen({1, 2}) - tip->Rect().ToScreen({1, 1}), end = middle + Normalized(way) * tip->Length();
        EXPECT_FALSE(IsCovering({end.x, end.y, 1, 1}, WhereButtonsAre())) << name;
        EXPECT_TRUE(WhereSeen(bench).Inside(-12).Contains(end)) << name;
        EXPECT_GT(tip->Length(), 40) << "it is seen beside the circle, " << name;
    }
    DestroyNow(sign);
}
// Nor over his head, where it would seem to be his.
TEST_F(Hud, WhatOthersSayStandsBesideThePlayer)
{
    SceneObject& world = *LoadObjectsFrom(R"({ "children": [ { "name": "Speaker", "children": [ { "name": "Words", "position": [0, 2.1, 0] } ] }, { "name": "Eye", "Camera": {} } ] })", "world", place);
    SceneObject& speaker = *world.FindPart("Speaker");
    SceneObject& bubble = CopyTree(*LoadTemplate("/pieces:ReplicaBubble"), root, nullptr, nullptr);
    bubble.SetActive(true);
    bubble.Get<ui::InworldTransformFollower>()->SetTarget(speaker.FindPart("Words"));
    const Vector2 middle = ui::UIManager::ScreenSize() / 2.f;
    speaker.SetPosition(Camera::Main()->WorldFromScreen({middle.x, middle.y + 60, 15}) - Vector3{0, 2.1f, 0});
    body.Object().SetPosition(Camera::Main()->WorldFromScreen({middle.x - 20, middle.y + 40, 16}));
    bubble.Get<ReplicaBubble>()->ShowReplica("You have a radio?");
    for (int i = 0; i < 5; i++)
        Frame();
    const Area said = Part<Rect>(*bubble.FindPart("Words"))->OnCanvas(), player = WhereSeen(body.Object());
    ASSERT_LT(player.y, middle.y) << "he stands behind the speaker";
    EXPECT_TRUE(said.x >= player.Right() - 1 || said.Right() <= player.x + 1);
    DestroyNow(bubble);
}

// What he would work on lies under the task, and under a message.
TEST_F(Hud, TheGroundOfWordsGivesWayToWhatHeIsAbout)
{
    LoadObjectsFrom(R"({ "name": "Land", "children": [ { "name": "Eye", "Camera": {} }, { "name": "Heap", "SphereCollider": { "_radius": 0.3 }, "LargeThing": {} } ] })", "land", place);
    const Ref<LargeThing> heap = place->GetInChildren<LargeThing>();
    SceneObject& task = *LoadObjectsFrom(R"({ "name": "Tip", "at": "left top", "width": 336, "height": 90, "QuestTip": { "_tipTextComponent": "words", "_behind": "behind" }, "ThinsOverWorld": { "_parts": ["behind"], "_overThings": 0.6 },
        "children": [ { "name": "behind", "Plate": {} }, { "name": "words", "like": "text" } ] })", "/test", root);
    task.Get<quests::QuestTip>()->Say("notify.ui.no_space");
    ui::NotificationHelper::PushInfoUI("notify.ui.tasks_done.spring");
    auto pass = [&](Vector2 under) {
        heap.Object().SetPosition(Camera::Main()->WorldFromScreen({under.x, under.y, 6}));
        body->SetWorkSelection(heap);
        for (int i = 0; i < 60; i++)
            Frame();
    };
    const Vector2 middle = ui::UIManager::ScreenSize() / 2.f;
    pass(middle);
    const Ref<ui::NotificationUI> message = Find<ui::NotificationUI>();
    ASSERT_TRUE(message);
    for (SceneObject* words : {&task, &message.Object()})
    {
        const Rect& all = *Part<Rect>(*words);
        const Plate& ground = *Part<Plate>(*words->FindPart("behind"));
        pass(middle);
        EXPECT_GT(ground.Cover(), 0.9f);
        for (int i = 0; i < 2; i++)                      // a message has to arrive first
            pass(all.OnCanvas().Middle());
        EXPECT_NEAR(ground.Cover(), 0.6f, 0.01f);
        EXPECT_GT(all.Opacity(), 0.9f) << "he can still read them";
    }
    ui::WindowsManager::Open<InventoryWindowController>();
    for (int i = 0; i < 60; i++)
        Frame();
    EXPECT_GT(Part<Plate>(*message.Object().FindPart("behind"))->Cover(), 0.9f) << "it lies over other words now";
}
TEST_F(Hud, AButtonThatATaskPointsAtStaysWhole)
{
    LoadObjectsFrom(R"({ "name": "Land", "children": [ { "name": "Eye", "Camera": {} }, { "name": "Heap", "SphereCollider": { "_radius": 0.3 }, "LargeThing": {} } ] })", "land", place);
    const Ref<LargeThing> heap = place->GetInChildren<LargeThing>();
    SceneObject& button = *view.Object().FindPart("btnCraft");
    const Plate& ground = *Part<Plate>(*button.FindPart("behind"));
    const Vector2 at = Part<Rect>(button)->OnCanvas().Middle();
    heap.Object().SetPosition(Camera::Main()->WorldFromScreen({at.x, at.y, 6}));
    body->SetWorkSelection(heap);
    Pass(1);
    EXPECT_LT(ground.Cover(), 0.9f);
    LoadObjectsFrom(R"({ "name": "arrow", "at": "center middle", "QuestArrow": { "arrow": "picture" }, "children": [ { "name": "picture" } ] })", "/test", &button);
    Pass(1);
    EXPECT_EQ(ground.Cover(), 1);
}

TEST_F(Hud, ExperienceStandsWhereNothingElseDoes)
{
    for (const int gained : {2, 40, 1250})
    {
        ui::NotificationHelper::PushExpNotify(gained, nullptr);
        for (int frame = 0; frame < 60; frame++)
        {
            Frame();
            for (const Ref<ui::NotificationIW>& text : FindAll<ui::NotificationIW>())
                if (Label* letters = text.Object().GetInChildren<Label>().Get(); letters && Part<Rect>(text.Object())->Opacity() > 0)
                {
                    EXPECT_FALSE(IsCovering(letters->Words(), WhereButtonsAre())) << gained << " after " << frame << " frames";
                }
        }
    }
}

TEST_F(Hud, WhatIsGatheredIsReadBesideExperience)
{
    LoadObjectsFrom(R"({ "name": "Land", "children": [ { "name": "Eye", "Camera": {} }, { "name": "Log", "SphereCollider": {} } ] })", "land", place);
    SceneObject& log = place->GetInChildren<SphereCollider>().Object();
    for (const float lower : {0, 40, 80, 120, 160})
    {
        ui::NotificationHelper::PushExpNotify(2, nullptr);
        for (int frame = 0; frame < 10; frame++)
            Frame();
        const Vector2 under = Find<ui::NotificationIW>()->labelText->Words().Middle() + Vector2{0, lower};
        log.SetPosition(Camera::Main()->WorldFromScreen({under.x, under.y, 6}));
        ui::NotificationHelper::PushItemNotify(&log, "notify.inworld.item", 2, "item.log.name", 14);
        int both = 0, covered = 0;                       // frames
        for (int frame = 0; frame < 200; frame++)
        {
            Frame();
            std::vector<Area> read;
            for (const Ref<ui::NotificationIW>& text : FindAll<ui::NotificationIW>())
                if (Part<Rect>(text.Object())->Opacity() > 0.5f)
                    read.push_back(text->labelText->Words());
            if (read.size() == 2)
                both++, covered += IsCovering(read[0], {read[1]});
        }
        EXPECT_GT(both, 5) << lower;
        EXPECT_EQ(covered, 0) << lower;
    }
}

// Thumbs cover what they touch: 38 units beside its middle each widget still answers, on every phone.
TEST_F(Hud, ThumbsMeetEveryWidget)
{
    Mine().Equipment().InstantiateItem(int(player::EquipmentSlot::Belt), Asset(Belt));
    Put(*Mine().Belt(), 0, Berries, 5);
    std::vector<std::pair<Ref<SceneObject>, std::function<bool()>>> widgets;
    for (const Ref<ui::SimpleButton>& button : view.Object().GetAllInChildren<ui::SimpleButton>(true))
    {
        button->SetActive(true);
        button->UnsubscribeAll();
        button->Subscribe({this, &Hud::OnClick});
        widgets.push_back({button.Object(), [this] { return std::exchange(clicks, 0) == 1; }});
    }
    for (const Ref<Toggle>& toggle : view.Object().GetAllInChildren<Toggle>())
    {
        toggle->OnChange.Add({this, [this](bool) { clicks++; }});
        widgets.push_back({toggle.Object(), [this] { return std::exchange(clicks, 0) == 1; }});
    }
    EXPECT_EQ(widgets.size(), 11u);
    Choose("");                                                  // by hand
    Ref<core::InputManager> input = core::Game().InputManager;
    bool &strikes = input->IsAttackButtonPressed, &works = input->IsWorkButtonPressed;

    for (auto [width, height] : {std::pair{1280, 720}, {1600, 720}, {1024, 768}, {1920, 1080}})
    {
        Canvas::SetScreen(width, height);
        Frame();
        Frame();
        for (auto& [widget, isAnswered] : widgets)
            TouchBesideMiddle(*widget, {}, isAnswered);
        TouchBesideMiddle(Button("mainButton").Object(), [&] { return strikes && !works; }, [&] { return !strikes; });
        TouchBesideMiddle(Button("workButton").Object(), [&] { return works && !strikes; }, [&] { return !works; });
        auto hasCard = [] { return bool(The<ui::UIManager>().Overlay().GetInChildren<ui::ItemInfoPopup>()); };
        TouchBesideMiddle(Cell(*view->belt, 0).Object(), hasCard, [&] { return !hasCard(); }, 1);
        EXPECT_EQ(Held(*Mine().Belt()), "10010x5 ") << "whoever reads the card doesn't eat";
    }
}

TEST_F(Hud, TheWorkButtonShowsWhatWillBeUsed)
{
    MainButtonController& work = Button("workButton");
    Vector2 at = Part<Rect>(work.Object())->OnCanvas().Middle();
    player::ItemPtr pick = Put(Pockets(), 0, Pick);
    Choose(R"("_toolType": "Axe")");
    EXPECT_FALSE(work.Interactable());
    FingerDown(1, at);
    Frame();
    EXPECT_FALSE(IsWorking());
    Pass(0.5);
    EXPECT_TRUE(IsSeen(ui::Localization::Get("notify.ui.need_axe")));
    FingerUp(1);

    player::ItemPtr axe = Put(Pockets(), 1, Axe);                // nothing has to be chosen again
    EXPECT_TRUE(work.Interactable());
    EXPECT_EQ(ToolShown(), Axe);
    axe->SetDurability(axe->Durability() / 2);
    EXPECT_NEAR(Wear(), axe->DurabilityNormalized(), 0.001f);
    pick->SetDurability(pick->Durability() - 1);
    EXPECT_EQ(ToolShown(), Axe) << "the pick has changed, but the work takes the axe";

    FingerDown(1, at);
    Frame();
    EXPECT_TRUE(IsWorking());
    body->OnWorkSelectionChangedEvent.Raise(nullptr);
    Frame();
    EXPECT_FALSE(IsWorking()) << "nothing is left of that";
    EXPECT_EQ(Wear(), 0);
    FingerUp(1);

    Destroy(Choose("\"_hasTargetSpecificAction\": true").Object());
    Frame();
    Frame();
    EXPECT_FALSE(work.Interactable()) << "the gate is open, and nobody has told";
}

TEST_F(Hud, WhileSomebodyIsAfterHimTheButtonThatStrikesIsLit)
{
    Pass(0.1);
    EXPECT_FALSE(Button("mainButton").Interactable());
    The<player::PlayerManager>().IsHunted = true;
    Frame(), Frame();
    EXPECT_TRUE(Button("mainButton").Interactable()) << "though nobody is near enough yet";
    Pass(0.1);
    EXPECT_FALSE(Button("mainButton").Interactable());
}

TEST_F(Hud, WhatOnlyShowsSomethingSaysWhatItIs)
{
    FingerDown(1, Part<Rect>(view->radar.Object())->OnCanvas().Middle());
    FingerUp(1);
    Pass(0.5);
    EXPECT_TRUE(IsSeen(ui::Localization::Get("notify.ui.touched.radar")));
}

TEST_F(Hud, WhatOneHasGoneToIsTouchedAtOnceButNotWhereHeTouchedBefore)
{
    LoadObjectsFrom(R"({ "name": "coming", "canvas": true, "Canvas": { "_order": 98 }, "OpensUnasked": { "_cover": "cover" },
        "children": [ { "name": "cover", "active": false, "Plate": { "_touch": true } } ] })", "coming", place);
    Player().OnPlayerControllerActive(true);                     // he comes later than the interface
    const Ref<LargeThing> thing = LoadObjectsFrom(R"({ "name": "Box", "LargeThing": {} })", "box", place)->Get<LargeThing>();
    const Vector2 touched = Canvas::Screen() / 4.f, elsewhere = touched * 3.f;
    auto isCovered = [&](Vector2 pixel) { return WidgetsUnder(pixel).at(0)->Object().Name() == "cover"; };
    for (const bool isAtThing : {false, true})
    {
        FingerDown(1, touched);
        FingerUp(1);
        Pass(2);
        body->SetTarget(isAtThing ? thing : nullptr);
        ui::WindowsManager::Open<InventoryWindowController>();
        EXPECT_TRUE(isCovered(touched)) << "he may mean the world once more";
        EXPECT_EQ(isCovered(elsewhere), !isAtThing);
        Pass(0.3);
        EXPECT_EQ(isCovered(touched), !isAtThing);
        FingerDown(1, elsewhere);
        FingerUp(1);
        Pass(0.1);
        ui::WindowsManager::Back();
        Pass(2);
    }
    body->SetTarget(thing);
    ui::WindowsManager::Open<InventoryWindowController>();
    EXPECT_FALSE(isCovered(elsewhere)) << "that touch was for the window before";
}

TEST_F(Hud, TheButtonForSneakingShowsHowHeComes)
{
    Player().SetController(body);
    for (const bool sneaks : {true, false})
    {
        body->SetIsCrouching(sneaks);
        Go("Home");
        Pass(0.1f);
        EXPECT_EQ(view.Object().FindPart("rightControlsView/steals")->Get<Toggle>()->IsOn(), sneaks);
    }
}

TEST_F(Hud, AnswersDontFollowIntoTheNextWindow)
{
    ui::NotificationHelper::PushInfoUI("notify.ui.radio.complete");
    ui::NotificationHelper::PushInfoUI("notify.ui.no_space");
    Pass(0.2);                                                   // the answer still waits behind the news
    ui::WindowsManager::Open<InventoryWindowController>();
    Pass(1);
    EXPECT_TRUE(IsSeen(ui::Localization::Get("notify.ui.radio.complete")));
    EXPECT_FALSE(IsSeen(ui::Localization::Get("notify.ui.no_space")));
    Pass(3);
    ui::NotificationHelper::PushInfoUI("notify.ui.choose_thing");
    Pass(1);
    EXPECT_TRUE(IsSeen(ui::Localization::Get("notify.ui.choose_thing"))) << "it was said here";
}

// On a slow phone it begins and ends between two frames.
TEST_F(Hud, TheShortestTouchWorks)
{
    Choose("");
    Frame();
    const Vector2 at = Part<Rect>(Button("workButton").Object())->OnCanvas().Middle();
    FingerDown(1, at);
    FingerUp(1);
    EXPECT_TRUE(IsWorking()) << "the player hasn't seen it yet";
    Frame();
    EXPECT_FALSE(IsWorking());
}

TEST_F(Hud, KeysAreToldWhichPickIsMissing)
{
    Put(Pockets(), 0, Pick);
    Choose(R"("_toolType": "Pick", "_minToolTier": 2)");
    HoldButton("Use", true);
    Pass(0.5);
    EXPECT_TRUE(IsSeen(ui::Localization::Get("item.bone-pick.name")));
    EXPECT_FALSE(IsWorking());
    HoldButton("Use", false);
    Frame();
}

TEST_F(Hud, ATargetsOwnActionShowsWhatItCosts)
{
    auto own = [](int power) {
        return Format(R"("_hasTargetSpecificAction": true, "_targetSpecificAction": {{ "PowerMin": {0}, "PowerMax": {0}, "Sprite": "item/energy" }})", power);
    };
    Choose(own(3));
    EXPECT_TRUE(Button("workButton").Interactable());
    EXPECT_EQ(Text("labelCost"), "3");
    player::ItemPtr axe = Put(Pockets(), 0, Axe);
    axe->SetDurability(axe->Durability() - 1);
    EXPECT_EQ(Text("labelCost"), "3") << "tools don't matter to it";
    Choose(own(0));
    EXPECT_FALSE(IsSeen("labelCost"));
}

TEST_F(Hud, TheRadarReaches26Metres)
{
    struct Case { const char* place; const char* type; float metres; bool isSeen; RadarMarkType sign; float north; };
    const Case cases[] = {
        {"Forest", "Tree", 25.9f, true, RadarMarkType::Tree, 25.9f}, {"Forest", "Tree", 26, false, RadarMarkType::Tree, 0}, {"Forest", "Enemy", 40, false, RadarMarkType::Enemy, 0},
        {"Night", "Enemy", 25.9f, true, RadarMarkType::Enemy, 25.9f}, {"Night", "Enemy", 40, true, RadarMarkType::EnemyOut, 26}, {"Night", "Tree", 40, false, RadarMarkType::Tree, 0}};
    for (const Case& each : cases)
    {
        Go(each.place);
        Ref<RadarMark> mark = Mark(each.type, each.metres);
        ASSERT_TRUE(mark);
        EXPECT_EQ(mark.Object().Get<Rect>()->Opacity(), each.isSeen ? 1 : 0) << each.place << " " << each.type << " " << each.metres;
        EXPECT_EQ(mark->Type(), each.sign) << each.place << " " << each.type << " " << each.metres;
        if (!each.isSeen)
            continue;
        Vector2 middle = Part<Rect>(view->radar.Object())->OnCanvas().Middle(), at = Part<Rect>(mark.Object())->ToScreen({9, 9});
        EXPECT_NEAR(middle.y - at.y, view->radar->MarkDistance() * each.north, 1) << each.place << " " << each.type << " " << each.metres;
        EXPECT_NEAR(middle.x - at.x, 0, 1);
    }
}

TEST_F(Hud, WhoIsAfterThePlayerIsLargerOnTheRadar)
{
    Go("Forest");
    LoadObjectsFrom(R"({ "like": "/enemies", "name": "Wilds" })", "/wilds", place);
    const Ref<actors::EnemyController> wolf = core::Game().Enemys->Pop(core::StringPoolIdentifier("wolf-2"), body.Object().Position() + Vector3{9, 0, 0}, {})->Get<actors::EnemyController>();
    const auto size = [] {
        Frame();
        float largest = 0;
        for (const Ref<RadarMark>& mark : FindAll<RadarMark>())
            if (const Ref<Rect> sign = mark.Object().Get<Rect>(); mark.Object().IsActive())
                largest = std::max(largest, Distance(sign->ToScreen({}), sign->ToScreen({10, 0})));
        return largest;
    };
    wolf->SetManhuntTarget(nullptr, true);
    const float before = size();
    wolf->SetManhuntTarget(body->SelfTargetComponent(), true);
    EXPECT_GT(size(), before * 1.2f);
    wolf->SetManhuntTarget(nullptr, true);
    EXPECT_NEAR(size(), before, 0.1f);
}

TEST_F(Hud, TheRadarShowsWhereThePlaceEnds)
{
    struct { const char* place; float east, north; size_t edges; } cases[] = {{"Forest", 0, 0, 0}, {"Forest", 0, 40, 1}, {"Forest", -40, 10, 1}, {"Forest", 35, -35, 2}, {"Night", 0, 40, 0}};
    for (const auto& [name, east, north, edges] : cases)
    {
        Go(name);
        world::LocationSettings land;
        land._planeSize = {100, 100};
        land._borderSizeQuads = 5;
        LoadObjectsFrom(R"({ "like": "borders" })", "/borders", place)->Get<world::SceneBordersController>()->Resize(land);
        actors::CameraFollowController::WorldPosition = {east, 0, north};
        Frame();
        const auto pieces = view->radar.Object().GetInChildren<EdgeLine>()->Pieces();
        EXPECT_EQ(pieces.size(), edges) << name << " " << east << " " << north;
        const float edge = core::Game().Borders->Edge();
        if (edges == 1)
        {
            EXPECT_NEAR(north > 20 ? -pieces[0][0].y : -pieces[0][0].x, (edge - 40) * view->radar->MarkDistance(), 0.1f) << "as far as it is";
        }
    }
}

TEST_F(Hud, NumbersFollowThePlayer)
{
    const std::pair<float, const char*> shares[] = {{0.125f, "12"}, {0.375f, "38"}, {0.445f, "44"}, {1, "100"}};
    for (auto [share, text] : shares)
    {
        Player().HungerAttribute().SetCurrentValue(share);
        Player().ThirstAttribute().SetCurrentValue(share);
        Frame();
        EXPECT_EQ(Text("labelEatCount") + " " + Text("labelWaterCount"), std::string(text) + " " + text) << share;
    }
    Player().ExperienceAttribute().SetCurrentValue(Player().ExpCap() / 2);
    Frame();
    EXPECT_EQ(Text("labelExpTargetCount"), Format("{0}%", FormatShown("{0:f2}", Player().ExperienceAttribute().NormalizedValue() * 100)));
    Player().HealthAttribute().SetCurrentValue(41);
    Frame();
    EXPECT_EQ(Text("playerStatusView/labelPlayerHealsCount"), "41");
}

TEST_F(Hud, OneTouchUsesWhatHangsOnTheBelt)
{
    constexpr int Medicine = 10230;
    Mine().InstantiateItem(Asset(Belt), 1, 1, true);
    const player::ItemPtr medicine = Put(*Mine().Belt(), 0, Medicine, 5), axe = Put(*Mine().Belt(), 1, Axe);
    Player().HealthAttribute().SetCurrentValue(75);
    Frame();
    auto touch = [](const player::ItemPtr& item) {
        Pointer finger;
        for (const Ref<ui::BeltItemComponent>& each : FindAll<ui::BeltItemComponent>())
            if (each.Object().GetInParents<ui::BaseCellComponent>()->GetItem() == item)
                each->OnPointerClick(finger);
        Frame();
    };
    auto held = [] { return Mine().Equipment()[player::EquipmentSlot::Weapon]; };
    touch(medicine);
    EXPECT_EQ(medicine->Amount(), 4);
    core::Game().InputManager->IsAttackButtonPressed = true;
    touch(axe);
    core::Game().InputManager->IsAttackButtonPressed = false;
    Pass(1);
    EXPECT_TRUE(held()->IsEmpty()) << "neither in the middle of a blow nor later";
    touch(axe);
    EXPECT_EQ(held(), axe);
}

TEST_F(Hud, AFullBagIsSeenUntilThereIsRoom)
{
    player::ItemPtr last;
    for (int cell : Pockets().GetEmptyCells())
        last = Put(Pockets(), cell, Pick);
    Frame();
    EXPECT_TRUE(IsSeen("btnInventory/full"));
    last->SetAmount(0);
    Frame();
    EXPECT_FALSE(IsSeen("btnInventory/full"));
}
TEST_F(Hud, TheChosenFoeIsNamedAndFollowed)
{
    SceneObject& foe = *LoadObjectsFrom(R"({ "name": "Boar", "EnemyActorInteractionController": {}, "CapsuleCollider": {}, "EnemyTargetCircleShaped": { "_interactionController": "." } })", "foe", place);
    auto health = std::make_shared<player::HealthAttributive>(40);
    auto model = std::make_shared<interaction::InteractionModelContainerBase>();
    model->UpdateLocalizationKey("building.chest.name");
    model->AddElement(std::make_shared<interaction::DamageableInteractionModelElement>(health));
    foe.Get<interaction::InteractionControllerBase>()->AddModel(model);
    auto shown = [] { return Text("enemyStatusView/labelPlayerName") + " " + Text("enemyStatusView/labelPlayerHealsCount"); };
    std::string name = ui::Localization::Get("building.chest.name");

    body->OnCombatSelectionChangedEvent.Raise(foe.Get<actors::ICombatTarget>());
    Frame();
    EXPECT_EQ(shown(), name + " 40");
    health->ChangeCurrentValue(-30);
    Frame();
    EXPECT_EQ(shown(), name + " 10");
    EXPECT_NEAR(view->enemyStatusView.Object().GetInChildren<Bar>()->Fill(), 0.25f, 0.001f);

    body->OnCombatSelectionChangedEvent.Raise(nullptr);
    health->ChangeCurrentValue(-5);
    Frame();
    EXPECT_FALSE(IsSeen("enemyStatusView"));
    EXPECT_EQ(view->enemyStatusView.Object().GetAllInChildren<Label>(true).back()->Text(), "10") << "who is no longer chosen isn't followed";
}

// How strong a foe is stands behind its name; how dangerous it is follows from what he wears and holds now.
TEST_F(Hud, AFoeIsNamedWithItsRankAndWhetherItIsDangerous)
{
    constexpr int SteelBlade = 30140;
    SceneObject& foe = *LoadObjectsFrom(R"({ "name": "Foe", "EnemyActorInteractionController": {}, "CapsuleCollider": {}, "EnemyTargetCircleShaped": { "_interactionController": "." } })", "foe", place);
    auto called = [&](std::string_view creature) {
        auto model = std::make_shared<interaction::InteractionModelContainerBase>();
        for (const config::EnemyModel& one : The<player::ItemsDatabase>().Source().Enemies)
            if (one.prefabId == creature)
                model->AddElement(std::make_shared<interaction::EnemyConfigProviderInteractionModelElement>(one));
        foe.Get<interaction::InteractionControllerBase>()->AddModel(model);
        body->OnCombatSelectionChangedEvent.Raise(foe.Get<actors::ICombatTarget>());
        Frame();
        const std::string name = Text("enemyStatusView/labelPlayerName");
        return name.substr(foe.Get<actors::ICombatTarget>()->Description().size()) + (IsSeen("_enemyDanger") ? " " + view->_enemyDanger->GetInChildren<Label>()->Text() : "");
    };
    for (auto [creature, words] : {std::pair{"walker-1", ""}, {"walker-2", "II Dangerous"}, {"heavy-walker-5", "IV Deadly"}, {"deer-4", ""}, {"heavy-walker-2", " Deadly"}})
        EXPECT_EQ(called(creature), words) << creature;
    Mine().InstantiateItem(*Items().Items().at(SteelBlade), 1, 1, true);
    Frame();
    EXPECT_FALSE(IsSeen("_enemyDanger")) << "he has taken a better weapon";
}

// It only matters with what strikes harder then.
TEST_F(Hud, AnEyeTellsThatAFoeHasNotSeenHim)
{
    constexpr int Spear = 30210;
    SceneObject& foe = *LoadObjectsFrom(R"({ "name": "Foe", "EnemyActorInteractionController": {}, "CapsuleCollider": {}, "EnemyTargetCircleShaped": { "_interactionController": "." } })", "foe", place);
    auto creature = std::make_shared<player::EnemyModelBase>(1, "boar", player::ActorAttributeContainer(), player::ActorPropertyContainer());
    auto model = std::make_shared<interaction::InteractionModelContainerBase>();
    model->AddElement(std::make_shared<interaction::ActorInteractionModelElement<player::EnemyModelBase>>(creature));
    foe.Get<interaction::InteractionControllerBase>()->AddModel(model);
    auto isSeen = [&] {
        body->SetCombatSelection(foe.Get<actors::ICombatTarget>());
        Frame();
        return IsSeen("enemyStatusView/unseen");
    };
    EXPECT_FALSE(isSeen()) << "with bare hands";
    Mine().InstantiateItem(*Items().Items().at(Spear), 1, 1, true);
    EXPECT_TRUE(isSeen());
    creature->IsPlayerSeen = true;
    EXPECT_FALSE(isSeen());
}

// What works on somebody. Only how many there are, and how long they last, matters here.
struct Effects : Component, interaction::IInfluencesContainer
{
    std::vector<interaction::InfluenceBase> all;
    int Count() const override { return int(all.size()); }
    const interaction::InfluenceBase& GetInfluenceAt(int index) const override { return all.at(size_t(index)); }
    Color GetInfluenceColor(int) const override { return {1, 1, 1, 1}; }
    void AddInfluence(std::shared_ptr<interaction::InfluenceBase>, Ref<Component>) override {}
    std::vector<std::shared_ptr<interaction::InfluenceBase>> GetInfluences(const Predicate&) const override { return {}; }
    void RemoveInfluence(const interaction::InfluenceBase&) override {}
    void RemoveInfluences(const Predicate&) override {}
    void InfluencesUpdate() override {}
    void Clear() override {}
};

TEST_F(Hud, RingsTellHowLongEffectsLast)
{
    Effects effects;
    for (auto [lasts, lived] : {std::pair{10.f, 2.5f}, {Far, 100.f}, {4.f, 4.f}, {1.f, 0.f}, {1.f, 0.f}, {1.f, 0.f}})
    {
        interaction::InfluenceBase& effect = effects.all.emplace_back(0);
        effect.AffectTime = lasts, effect.LifeTime = lived;
    }
    auto rings = [this] {
        std::string text;
        for (const Ref<Ring>& ring : view->_playerInfluencePanel.Object().GetAllInChildren<Ring>())
            text += Format("{0:0.00} ", ring->Fill());
        return text;
    };
    view->_playerInfluencePanel->InfluenceContainer = effects;
    Frame();
    EXPECT_EQ(rings(), "0.75 1.00 0.00 1.00 ") << "there is room for four";
    effects.all.resize(1, interaction::InfluenceBase(0));
    Frame();
    EXPECT_EQ(rings(), "0.75 ");
}

TEST_F(Hud, NumbersStandBesideWhatWorksOnHim)
{
    constexpr float Start = 130;                         // units over whom they are about
    SceneObject& struck = *LoadObjectsFrom(R"({ "children": [ { "name": "Struck" }, { "name": "Eye", "Camera": { "_depth": 100 } } ] })", "world", place)->FindPart("Struck");
    Camera::Main().Object().SetPosition(body.Object().Position() + Vector3{0, 1, -10});
    Effects effects;
    effects.all.resize(1, interaction::InfluenceBase(0));
    view->_playerInfluencePanel->InfluenceContainer = effects;
    Frame();
    const Rect& sign = *Part<Rect>(view->_playerInfluencePanel.Object().GetInChildren<InfluenceIcon>().Object());
    const Vector2 below = (sign.OnCanvas().Middle() + Vector2{0, Start}) * Canvas::PixelsPerUnit();
    struck.SetPosition(Camera::Main()->WorldFromScreen({below.x, below.y, 10}));
    int read = 0;
    for (int frame = 0; frame < 120; frame++)
    {
        if (frame % 20 == 0)
            ui::NotificationHelper::PushDamageNotifySimple(12, &struck, true);
        Frame();
        for (const Ref<ui::NotificationIW>& number : FindAll<ui::NotificationIW>())
            if (const Rect& words = *Part<Rect>(number.Object()); words.Opacity() > 0.5f)
            {
                EXPECT_FALSE(IsCovering(words.OnCanvas().Inside(2), {sign.OnCanvas()})) << frame;
                read++;
            }
    }
    EXPECT_GT(read, 0);
}

TEST_F(Hud, WorkCountsOverThePlayersHead)
{
    WorkProgressController& bar = *The<ui::UIManager>().WorkProgress;
    bar.Begin(2);
    Life::Pass(1, 0.25f);
    EXPECT_EQ(bar.Object().GetInChildren<Label>()->Text(), FormatShown("{0:0.00}", 1.f));
    EXPECT_NEAR(bar.Progress(), 0.5f, 0.001f);
    Life::Pass(1, 0.25f);
    EXPECT_FALSE(bar.Object().ActiveSelf());
    bar.Begin(5);
    EXPECT_EQ(bar.Progress(), 0) << "each work begins anew";
    bar.End();
}

TEST_F(Hud, PainFlashesOnceAtATime)
{
    PlayerDamageUI& pain = *PlayerDamageUI::Instance();
    Rect& edges = *Part<Rect>(pain.Object());
    auto hit = [&](int power, float seconds) {
        pain.startAnim(power, 0.5f);
        Life::Pass(seconds, 0.05f);
        return edges.Opacity();
    };
    EXPECT_EQ(hit(0, 0.15f), 0);
    EXPECT_GT(hit(5, 0.15f), 0.9f);
    EXPECT_NEAR(hit(5, 0.5f), 0.5f, 0.06f) << "a second blow doesn't start it again";
    Life::Pass(0.6, 0.05f);
    EXPECT_EQ(edges.Opacity(), 0);
    EXPECT_LT(edges.Canvas()->Order(), Part<Rect>(view.Object())->Canvas()->Order()) << "now he needs the buttons";

    pain.SetWay({0, 0, 4});
    const Vector2 above{0, -1};                          // on the screen
    EXPECT_EQ(Part<EdgeGlow>(pain.Object())->Side(), above);
    EXPECT_GT(hit(5, 0.15f), 0.9f);
    pain.SetWay({-4, 0, 0});
    EXPECT_EQ(Part<EdgeGlow>(pain.Object())->Side(), above) << "while it flashes, more pain doesn't show";
}

TEST_F(Hud, TheEdgesStayRedWhileLittleHealthIsLeftInAFight)
{
    SceneObject& edges = *LoadObjectsFrom(R"({ "name": "Edges", "canvas": true, "WeaknessGlow": {}, "EdgeGlow": {} })", "edges", place);
    auto glowsAt = [&](float share, bool isHunted = true) {
        player::HealthAttributive& health = The<player::PlayerManager>().HealthAttribute();
        health.SetCurrentValue(int(share * float(health.MaxValue())));
        for (const double end = Time() + 2; Time() < end; Frame())
            The<player::PlayerManager>().IsHunted = isHunted;
        return Part<Rect>(edges)->Opacity() > 0.2f;
    };
    EXPECT_FALSE(glowsAt(0.5f));
    EXPECT_TRUE(glowsAt(0.1f));
    EXPECT_FALSE(glowsAt(0.1f, false));
    EXPECT_FALSE(glowsAt(1));
}

TEST_F(Hud, WarningsStayTheLongerTheWorseTheyAre)
{
    SceneObject& canvas = *LoadObjectsFrom(R"({ "name": "Warnings", "canvas": true, "children": [ { "name": "Warning", "WarningPopup": { "icon": "icon", "labelMessage": "words" }, "children": [
        { "name": "icon", "Image": {} }, { "name": "words", "Label": {} } ] } ] })", "warnings", place);
    WarningPopup& warning = *canvas.GetInChildren<WarningPopup>();
    Rect& rect = *Part<Rect>(warning.Object());
    warning.SetText("{1} and {0}", {"wolves", "cold"});
    EXPECT_EQ(warning.labelMessage->Text(), "cold and wolves");
    EXPECT_THROW(warning.IncreaseTime(1), std::logic_error);
    for (auto [level, seconds] : {std::pair{WarningLevel::Low, 0.5}, {WarningLevel::High, 1.5}})
    {
        clicks = 0;
        warning.SetWarningLevel(level);
        warning.Show({this, &Hud::OnClick});
        Life::Pass(0.2 + seconds, 0.05f);
        EXPECT_GT(rect.Opacity(), 0.99f);
        Life::Pass(0.4, 0.05f);
        EXPECT_TRUE(rect.Opacity() < 0.1f && clicks == 0);
        Life::Pass(0.15, 0.05f);
        EXPECT_EQ(clicks, 1);
    }
}

// One thumb walks, the other one strikes. Neither takes over what the other does, and nothing goes on under a window.
TEST_F(Hud, TwoThumbsDoTwoThings)
{
    Ref<core::InputManager> input = core::Game().InputManager;
    bool& strikes = input->IsAttackButtonPressed;
    auto walks = [&] { return Length(input->GetAxisOffset()) > 0.5f; };
    Vector2 stick = Part<Rect>(view->virtualJoystick.Object())->OnCanvas().Middle(), attack = Part<Rect>(Button("mainButton").Object())->OnCanvas().Middle();
    Vector2 bag = Part<Rect>(view->btnInventory.Object())->OnCanvas().Middle();
    auto push = [&](int finger) {
        FingerDown(finger, stick);
        for (float way : {30.f, 90.f})
            FingerMoved(finger, stick + Vector2{0, way});
        Frame();
    };
    push(1);
    FingerDown(2, attack);
    Frame();
    EXPECT_TRUE(walks() && strikes);
    push(3);
    FingerUp(3);
    Frame();
    EXPECT_TRUE(walks()) << "a third finger on the stick changes nothing";
    FingerMoved(1, bag);
    Frame();
    EXPECT_TRUE(walks() && strikes);
    FingerUp(1);
    Frame();
    EXPECT_TRUE(!walks() && strikes);
    EXPECT_TRUE(view.Object().IsActive()) << "it only ended there";

    push(1);
    FingerDown(3, bag);
    Frame();
    FingerUp(3);
    Frame();
    EXPECT_FALSE(view.Object().IsActive() || walks() || strikes);
    FingerUp(2);
    FingerUp(1);
    ui::WindowsManager::Back();
    Frame();
    EXPECT_TRUE(view.Object().IsActive());
    EXPECT_FALSE(walks() || strikes);
    push(1);
    EXPECT_TRUE(walks());
}

}
