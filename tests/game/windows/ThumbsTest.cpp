/*
 * Plays fingers and keys against the controls on the screen and checks what comes of it: the
 * body's target, the press flags, the belt, the messages. A work target comes about in two ways
 * here, by a tap on the world or by raising the body's selection event with a target built from
 * JSON. The press flags belong to the one input manager that core::Game() holds, so a test that
 * sets them by hand also clears them. Where a result needs time, a test lets frames pass between
 * the touch and the check.
 */
#include "engine/canvas/Canvas.h"
#include "engine/canvas/widgets/Toggle.h"
#include "engine/input/Input.h"
#include "engine/picture/Camera.h"
#include "game/actors/targets/WorkTargets.h"
#include "game/ui/widgets/InworldTransformFollower.h"
#include "game/windows/cells/CommonItemComponent.h"
#include "game/windows/things/ItemInfoPopup.h"
#include "tests/game/ui/Phones.h"
#include "tests/game/windows/Hud.h"

namespace windows {

// Touches on the screen, and on the world behind it.
class Thumbs : public Hud
{
protected:
    MainButtonController& Button(const char* name) { return *view->rightControlsView.Object().FindPart(name)->Get<MainButtonController>(); }
    MainButtonController& Work() { return Button("workButton"); }
    // Builds a work target from a collider and the given fields, then raises the selection event
    // itself, so nobody has to walk up to it. The fields are the inside of a JSON object; an empty
    // string leaves the component's defaults.
    Ref<actors::PlayerTargetWork> Choose(const std::string& fields)
    {
        auto target = LoadObjectsFrom(R"({ "name": "Work", "BoxCollider": {}, "PlayerTargetWork": { )" + fields + " } }", "work", place)->Get<actors::PlayerTargetWork>();
        body->OnWorkSelectionChangedEvent.Raise(target);
        return target;
    }
    // The id of the item that the work button shows; 0: none.
    int ToolShown()
    {
        // The picture must be active and show the item's own sprite. Only these two ids are tried,
        // so the sprite of another tool would read as 0 too.
        Ref<Image> picture = Work().Object().FindPart("actionImage")->Get<Image>();
        for (int id : {Axe, Pick})
            if (picture.Object().ActiveSelf() && picture->Shown() == Asset(id).GetSprite())
                return id;
        return 0;
    }
    float Wear() { return Work().Object().FindPart("progressFill")->Get<Ring>()->Fill(); }
    static bool IsWorking() { return core::Game().InputManager->IsWorkButtonPressed; }
    void Look()
    {
        // The eye is 12 up and looks down at 50 degrees, so the middle of the view meets the
        // ground 12 / tan 50, about 10, further on: from z = -8 that is about z = 2, where the
        // things stand.
        LoadObjectsFrom(R"({ "name": "Eye", "position": [0, 12, -8], "angles": [50, 0, 0], "Camera": {} })", "eye", place);
        body->Warp({}, {0, 0, 1});
    }
};

// ---- in the world
TEST_F(Thumbs, ATapOnAThingIsOneOnTheWorkButtonForThat)
{
    Look();
    // Near reaches from z = 1.6 to 2.4 and Behind from 3.1 to 3.9, so there is a gap between them.
    // The list takes its type from the first entry, the only one spelled out as a tuple.
    for (const auto& [name, x, z, fields] : {std::tuple("Behind", 0.f, 3.5f, ""), {"Near", 0.f, 2.f, ""}, {"Tree", 4.f, 2.f, R"("_toolType": "Axe")"}})
        LoadObjectsFrom(Format(R"({{ "name": "{0}", "position": [{1}, 0, {2}], "layer": "solid", "SphereCollider": {{ "_radius": 0.4 }}, "WideThing": {{ {3} }} }})", name, x, z, fields), "thing", place);
    LoadObjectsFrom(R"({ "name": "Crate", "position": [-4, 0, 3.5], "layer": "solid", "BoxCollider": { "_size": [1, 1, 1] }, "WideThing": {} })", "crate", place);
    // The man has to cover the crate from the eye. The line from the eye at {0, 12, -8} to the
    // touched {-4, 0, 3.2} crosses z = 2.4 at a height of 0.86 and 0.29 beside his middle, within
    // his radius of 0.35.
    LoadObjectsFrom(R"({ "name": "Man", "position": [-4, 0, 2.4], "CapsuleCollider": { "_center": [0, 0.9, 0], "_radius": 0.35, "_height": 1.8 }, "children": [
        { "name": "Words", "ReplicaController": { "firstPhrase": "npc.bruno.first", "bubblePosition": "." } } ] })", "man", place);
    // An empty goesTo means that no target may come of the touch. In the first case the finger is
    // 0.5 from the middle of a sphere of radius 0.4: it misses by 0.1 and still counts.
    struct { const char* why; Vector3 at; bool isHeld; const char* goesTo; } cases[] = {
        {"thumbs are wide", {0.5f, 0, 2}, false, "Near"},
        {"the one behind it", {0, 0, 3.5f}, false, "Behind"},
        {"another finger holds his work", {0, 0, 3.5f}, true, ""},
        {"though the nearer one begins beside that", {0.3f, 0, 3.2f}, false, "Behind"},
        {"nothing is there", {-2, 0, 2}, false, ""},
        {"somebody stands before it", {-4, 0, 3.2f}, false, ""},
        {"he has no axe", {4, 0, 2}, false, ""}};
    for (const auto& [why, at, isHeld, goesTo] : cases)
    {
        body->SetTarget(nullptr);
        core::Game().InputManager->IsWorkButtonPressed = isHeld;
        FingerDown(1, ui::UIManager::WorldToCanvasPoint(at) * Canvas::PixelsPerUnit());
        FingerUp(1);
        EXPECT_EQ(body->Target() ? body->Target()->Transform()->Name() : "", goesTo) << why;
    }
    // Cleared so that the lost finger is the one reason left why no target is chosen.
    core::Game().InputManager->IsWorkButtonPressed = false;
    FingerDown(1, ui::UIManager::WorldToCanvasPoint({0, 0, 2}) * Canvas::PixelsPerUnit());
    AllFingersLost();
    EXPECT_FALSE(body->Target()) << "somebody calls while his finger rests there";
    // An empty goesTo can't tell a silent miss from another kind of answer, so two rows of the
    // table are proved here: the tap on Tree brought this message, and the tap that met the man
    // makes him speak a little later.
    EXPECT_TRUE(IsTold("notify.ui.need_axe"));
    Pass(0.2);
    EXPECT_TRUE(IsSeen(ui::Localization::Get("npc.bruno.first"))) << "and answers";
}
TEST_F(Thumbs, ATapOnASignIsForWhatItStandsOver)
{
    Look();
    // Sign and Work are siblings, and only Work can be worked on. So the touch has to get from the
    // spot that the bubble follows to another child of the same bench.
    SceneObject& bench = *LoadObjectsFrom(R"({ "name": "Bench", "position": [0, 0, 2], "children": [ { "name": "Sign", "position": [0, 1.7, 0] }, { "name": "Work", "layer": "solid", "BoxCollider": {}, "WideThing": {} } ] })", "bench", place);
    SceneObject& sign = CopyTree(*LoadTemplate("/pieces:CraftBubble"), root, nullptr, nullptr);
    sign.SetActive(true);
    sign.Get<ui::InworldTransformFollower>()->SetTarget(bench.FindPart("Sign"));
    Pass(0.5);
    FingerDown(1, MiddleOf(*sign.FindPart("Seen")) * Canvas::PixelsPerUnit());
    FingerUp(1);
    ASSERT_TRUE(body->Target());
    EXPECT_EQ(body->Target()->Transform()->Name(), "Work");
    DestroyNow(sign);
}

// ---- on the work button
TEST_F(Thumbs, TheWorkButtonShowsWhatWillBeUsed)
{
    // Both ends of the range get the same number, so the cost can be compared exactly: own(3) must
    // show 3.
    auto own = [](int power) { return Format(R"("_hasTargetSpecificAction": true, "_targetSpecificAction": {{ "PowerMin": {0}, "PowerMax": {0}, "Sprite": "item/energy" }})", power); };
    Put(Pockets(), 0, Pick);
    // Where lacks is null the button must be usable; otherwise it is the key of the text that a
    // refused press brings up.
    struct { const char* why; std::string target; bool hasAxe; int shows; const char *costs, *lacks; } cases[] = {
        {"there is no axe", R"("_toolType": "Axe")", false, 0, "", "notify.ui.need_axe"},
        {"the axe, not the pick", R"("_toolType": "Axe")", true, Axe, "", nullptr},
        {"the pick is too weak", R"("_toolType": "Pick", "_minToolTier": 2)", true, 0, "", "item.bone-pick.name"},
        {"an action of its own costs energy, and takes no tool", own(3), true, 0, "3", nullptr},
        {"an action of its own that costs nothing", own(0), true, 0, "", nullptr}};
    for (const auto& [why, target, hasAxe, shows, costs, lacks] : cases)
    {
        SCOPED_TRACE(why);
        const player::ItemPtr axe = hasAxe ? Put(Pockets(), 1, Axe) : nullptr;
        Choose(target);
        if (axe)
            axe->SetDurability(axe->Durability() - 1);           // tools don't matter to what has an action of its own
        Frame();
        EXPECT_EQ(Work().Interactable(), !lacks);
        EXPECT_EQ(ToolShown(), shows);
        EXPECT_EQ(IsSeen("labelCost") ? Text("labelCost") : "", costs);
        FingerDown(1, MiddleOf(Work().Object()));
        Frame();
        EXPECT_EQ(IsWorking(), !lacks);
        FingerUp(1);
        Pass(0.5);
        EXPECT_TRUE(!lacks || IsSeen(ui::Localization::Get(lacks)));
        // Using up the axe makes the next row start with the pick alone.
        if (axe)
            axe->SetAmount(0);
    }
}
TEST_F(Thumbs, TheWorkButtonFollowsItsTool)
{
    const player::ItemPtr pick = Put(Pockets(), 0, Pick);
    Choose(R"("_toolType": "Axe")");
    EXPECT_FALSE(Work().Interactable());
    const player::ItemPtr axe = Put(Pockets(), 1, Axe);
    EXPECT_TRUE(Work().Interactable()) << "nothing has to be chosen again";
    axe->SetDurability(axe->Durability() / 2);
    EXPECT_NEAR(Wear(), axe->DurabilityNormalized(), 0.001f);
    pick->SetDurability(pick->Durability() - 1);
    EXPECT_EQ(ToolShown(), Axe) << "the pick has changed, but the work takes the axe";
}
TEST_F(Thumbs, WorkEndsWhenNothingIsLeftOfIt)
{
    Choose("");
    FingerDown(1, MiddleOf(Work().Object()));
    Frame();
    EXPECT_TRUE(IsWorking());
    body->OnWorkSelectionChangedEvent.Raise(nullptr);
    Frame();
    EXPECT_FALSE(IsWorking());
    EXPECT_EQ(Wear(), 0);
    FingerUp(1);
    // This target vanishes without a selection event, so the button has to find out by itself. It
    // has an action of its own, so a missing tool can't be what makes the button dead.
    Destroy(Choose(R"("_hasTargetSpecificAction": true)").Object());
    Frame();
    Frame();
    EXPECT_FALSE(Work().Interactable()) << "the gate is open, and nobody has told";
}
TEST_F(Thumbs, TheShortestTouchWorks)
{
    Choose("");
    Frame();
    const Vector2 at = MiddleOf(Work().Object());
    // Down and up fall between two frames. The flag has to outlive the finger until a frame has
    // passed, or whoever reads it once a frame would miss the touch.
    FingerDown(1, at);
    FingerUp(1);
    EXPECT_TRUE(IsWorking()) << "the player hasn't seen it yet";
    Frame();
    EXPECT_FALSE(IsWorking());
    // A tap and a new press without a frame between them: the end still owed to the first must not
    // cut off the second, which is being held.
    FingerDown(1, at);
    FingerUp(1);
    FingerDown(1, at);
    Frame();
    EXPECT_TRUE(IsWorking()) << "the picture stood still meanwhile, and now he holds it";
    FingerUp(1);
}
TEST_F(Thumbs, KeysAreToldWhichPickIsMissing)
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

// ---- on all the others
// Thumbs cover what they touch: 38 units beside its middle each widget still answers, on every phone.
TEST_F(Thumbs, ThumbsMeetEveryWidget)
{
    Mine().Equipment().InstantiateItem(int(player::EquipmentSlot::Belt), Asset(Belt));
    Put(*Mine().Belt(), 0, Berries, 5);
    std::vector<std::pair<Ref<SceneObject>, std::function<bool()>>> widgets;
    for (const Ref<ui::SimpleButton>& button : view.Object().GetAllInChildren<ui::SimpleButton>(true))
    {
        button->SetActive(true);
        // The button's own work is taken away, as a click that opened a window could hide the
        // widgets still to be touched.
        button->UnsubscribeAll();
        button->Subscribe({this, &Hud::OnClick});
        // Reads the count and sets it back to 0 in one go. Only 1 will do: 0 means the touch went
        // astray, 2 that it was answered twice.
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

    for (auto [width, height] : ui::Phones::Screens)
    {
        Canvas::SetScreen(width, height);
        Frame();
        Frame();
        for (auto& [widget, isAnswered] : widgets)
            TouchBesideMiddle(*widget, {}, isAnswered);
        // The two conditions exclude each other, so they hold at different moments of a touch:
        // first this flag alone is set, then it is cleared. Asking for the other flag as well
        // catches a touch that reaches both buttons.
        TouchBesideMiddle(Button("mainButton").Object(), [&] { return strikes && !works; }, [&] { return !strikes; });
        TouchBesideMiddle(Work().Object(), [&] { return works && !strikes; }, [&] { return !works; });
        auto hasCard = [] { return bool(The<ui::UIManager>().Overlay().GetInChildren<ItemInfoPopup>()); };
        TouchBesideMiddle(Cell(*view->belt, 0).Object(), hasCard, [&] { return !hasCard(); }, 1);
        EXPECT_EQ(Held(*Mine().Belt()), "10010x5 ") << "whoever reads the card doesn't eat";
    }
}
TEST_F(Thumbs, WhileSomebodyIsAfterHimTheButtonThatStrikesIsLit)
{
    Pass(0.1);
    EXPECT_FALSE(Button("mainButton").Interactable());
    for (int frame = 0; frame < 3; frame++)
    {
        The<player::PlayerManager>().HasAgro = true;     // each frame looks for foes anew
        Frame();
    }
    EXPECT_TRUE(Button("mainButton").Interactable()) << "though nobody is near enough yet";
    Pass(0.1);
    EXPECT_FALSE(Button("mainButton").Interactable());
}
TEST_F(Thumbs, TheButtonForSneakingShowsHowHeComes)
{
    Player().SetController(body);
    // Both ways, so a toggle that simply stays as it was built fails in one of them.
    for (const bool sneaks : {true, false})
    {
        body->SetIsCrouching(sneaks);
        Go("Home");
        Pass(0.1f);
        EXPECT_EQ(view.Object().FindPart("rightControlsView/steals")->Get<Toggle>()->IsOn(), sneaks);
    }
}
TEST_F(Thumbs, WhoeverWantsToSneakWorksNoLonger)
{
    Player().SetController(body);
    Go("Home");
    body->SetAutoWorkMode(true);
    view.Object().FindPart("rightControlsView/steals")->Get<Toggle>()->SetOn(true);
    EXPECT_TRUE(body->IsCrouching() && !body->AutoWorkMode());
}
TEST_F(Thumbs, WhatOnlyShowsSomethingSaysWhatItIs)
{
    FingerDown(1, MiddleOf(view->radar.Object()));
    FingerUp(1);
    EXPECT_TRUE(IsTold("notify.ui.touched.radar"));
}
TEST_F(Thumbs, OneTouchUsesWhatHangsOnTheBelt)
{
    constexpr int Medicine = 10230;
    Mine().InstantiateItem(Asset(Belt), 1, 1, true);
    const player::ItemPtr medicine = Put(*Mine().Belt(), 0, Medicine, 5), axe = Put(*Mine().Belt(), 1, Axe);
    Player().HealthAttribute().SetCurrentValue(75);
    Frame();
    auto touch = [](const player::ItemPtr& item) {
        Pointer finger;
        for (const Ref<BeltItemComponent>& each : FindAll<BeltItemComponent>())
            if (each.Object().GetInParents<BaseCellComponent>()->GetItem() == item)
                each->OnPointerClick(finger);
        Frame();
    };
    auto held = [] { return Mine().Equipment()[player::EquipmentSlot::Weapon]; };
    touch(medicine);
    EXPECT_EQ(medicine->Amount(), 4);
    // The set flag stands for a blow in progress. The wait after it shows that the refused change
    // of weapon isn't kept and done later.
    core::Game().InputManager->IsAttackButtonPressed = true;
    touch(axe);
    core::Game().InputManager->IsAttackButtonPressed = false;
    Pass(1);
    EXPECT_TRUE(held()->IsEmpty()) << "neither in the middle of a blow nor later";
    touch(axe);
    EXPECT_EQ(held(), axe);
}
TEST_F(Thumbs, WhoHasReadACardUsesTheThingWithTheNextTouch)
{
    Mine().InstantiateItem(Asset(Belt), 1, 1, true);
    const player::ItemPtr food = Put(*Mine().Belt(), 0, Berries, 5);
    Player().HungerAttribute().SetCurrentValue(0.2f);
    Frame();
    const Vector2 at = MiddleOf(Cell(*view->belt, 0).Object());
    FingerDown(1, at);
    Pass(0.5);
    // The long touch was for the card, and its end must not eat. From 5 to 4 means that one touch
    // counted; 3 would mean both did.
    FingerMoved(1, at - Vector2{0, 60});                         // thumbs don't lie still
    FingerUp(1);
    Tap(at);
    EXPECT_EQ(food->Amount(), 4);
}
// One thumb walks, the other one strikes. Neither takes over what the other does, and nothing goes on under a window.
TEST_F(Thumbs, TwoThumbsDoTwoThings)
{
    Ref<core::InputManager> input = core::Game().InputManager;
    bool& strikes = input->IsAttackButtonPressed;
    auto walks = [&] { return Length(input->GetAxisOffset()) > 0.5f; };
    Vector2 stick = MiddleOf(view->virtualJoystick.Object()), attack = MiddleOf(Button("mainButton").Object());
    Vector2 bag = MiddleOf(view->btnInventory.Object());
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
    // A touch belongs to the widget on which it began: over the bag it still steers, and lifting
    // it there opens nothing.
    FingerMoved(1, bag);
    Frame();
    EXPECT_TRUE(walks() && strikes);
    FingerUp(1);
    Frame();
    EXPECT_TRUE(!walks() && strikes);
    EXPECT_TRUE(view.Object().IsActive()) << "it only ended there";

    push(1);
    // This touch does begin on the bag. The window it opens has to end the walk and the blow
    // although fingers 1 and 2 are still down.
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
