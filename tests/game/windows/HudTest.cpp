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
#include "game/ui/toasts/NotificationHelper.h"
#include "game/ui/toasts/NotificationIW.h"
#include "game/ui/toasts/NotificationUI.h"
#include "game/ui/widgets/InworldTransformFollower.h"
#include "game/windows/bag/InventoryWindowController.h"
#include "game/windows/hud/Bubbles.h"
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
    core::Game().InputManager->IsWorkButtonPressed = true;
    EXPECT_EQ(tap({0, 0, 3.5f}), "") << "another finger holds his work";
    core::Game().InputManager->IsWorkButtonPressed = false;
    EXPECT_EQ(tap({0.3f, 0, 3.2f}), "Behind") << "though the nearer one begins beside that";
    EXPECT_EQ(tap({-4, 0, 2}), "");
    EXPECT_EQ(tap({4, 0, 2}), "");
    Pass(0.5);
    EXPECT_TRUE(IsSeen(ui::Localization::Get("notify.ui.need_axe")));
}
TEST_F(Hud, ATapOnASignIsForWhatItStandsOver)
{
    SceneObject& world = *LoadObjectsFrom(R"({ "children": [ { "name": "Eye", "position": [0, 12, -8], "angles": [50, 0, 0], "Camera": {} },
        { "name": "Bench", "position": [0, 0, 2], "children": [ { "name": "Sign", "position": [0, 1.7, 0] }, { "name": "Work", "layer": "solid", "BoxCollider": {}, "LargeThing": {} } ] } ] })", "world", place);
    SceneObject& sign = CopyTree(*LoadTemplate("/pieces:CraftBubble"), root, nullptr, nullptr);
    sign.SetActive(true);
    sign.Get<ui::InworldTransformFollower>()->SetTarget(world.FindPart("Bench/Sign"));
    Pass(0.5);
    FingerDown(1, Part<Rect>(*sign.FindPart("Seen"))->OnCanvas().Middle() * Canvas::PixelsPerUnit());
    FingerUp(1);
    ASSERT_TRUE(body->Target());
    EXPECT_EQ(body->Target()->Transform()->Name(), "Work");
    DestroyNow(sign);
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
    EXPECT_EQ(widgets.size(), 10u);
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

TEST_F(Hud, MessagesStandWhereTheWindowWantsThem)
{
    ui::NotificationHelper::PushInfoUI("notify.ui.radio.complete");
    Pass(1);
    const Rect& card = *Part<Rect>(Find<ui::NotificationUI>().Object());
    EXPECT_EQ(card.OnCanvas().x, 16);
    ui::WindowsManager::Open<InventoryWindowController>();
    Pass(0.5);
    const Rect& wanted = *Part<Rect>(ui::WindowsManager::GetCurrentWindow()->GetView().GetInChildren<ui::MessagePlace>().Object());
    EXPECT_EQ(card.OnCanvas().x, wanted.OnCanvas().x);
    EXPECT_EQ(card.OnCanvas().y, wanted.OnCanvas().y);
}
// Signs and numbers stand over their things, as far as the screen is free there, and leave the picture with them.
TEST_F(Hud, WhatFloatsOverTheWorldStaysInTheFreePart)
{
    SceneObject& world = *LoadObjectsFrom(R"({ "children": [ { "name": "Thing" }, { "name": "Eye", "Camera": {} } ] })", "world", place);
    SceneObject& sign = *LoadObjectsFrom(R"({ "at": "center middle", "width": 64, "height": 2, "InworldTransformFollower": { "_tall": 100 } })", "/test", root);
    SceneObject& thing = *world.FindPart("Thing");
    sign.Get<ui::InworldTransformFollower>()->SetTarget(&thing);
    Pass(0.5);                                                   // the buttons move into their places
    const Area free = view->overWorld->OnCanvas();
    const float left = free.x + 32, right = free.Right() - 32, top = free.y + 100;
    for (const auto& [there, seen] : {std::pair{Vector2{640, 360}, Vector2{640, 360}}, {{5, 360}, {left, 360}}, {{1275, 360}, {right, 360}}, {{640, 5}, {640, top}}, {{-40, 360}, {-40, 360}}, {{640, -50}, {640, -50}}})
    {
        thing.SetPosition(Camera::Main()->WorldFromScreen({there.x, there.y, 10}));
        ui::NotificationHelper::PushDamageNotifySimple(3, &thing, false);
        Frame(), Frame();
        EXPECT_LT(Distance(Part<Rect>(sign)->ToScreen({32, 1}), seen), 2) << there.x << ", " << there.y;
        for (const Ref<ui::NotificationIW>& number : FindAll<ui::NotificationIW>())
        {
            const Area words = Part<Rect>(number.Object())->OnCanvas();
            const bool isInPicture = there.x > 0 && there.y > 0;
            EXPECT_EQ(Overlap(words, free).width >= words.width - 1 && Overlap(words, free).height >= words.height - 1, isInPicture) << there.x << ", " << there.y;
            number->Release();
        }
    }
    DestroyNow(sign);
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
    Pass(0.35);
    EXPECT_TRUE(view.Object().IsActive());
    EXPECT_FALSE(walks() || strikes);
    Pass(0.5);                                                   // it has just come back
    push(1);
    EXPECT_TRUE(walks());
}

}
