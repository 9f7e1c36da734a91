/*
 * Loads small scenes from text, touches them through the fixture and checks what the ui widgets
 * report. Tests that listen use handlers which append words to one shared string; Heard hands that
 * string over and empties it, so each expectation covers what happened since the one before. The
 * trial filter and drag component exist to be put on scene objects, which is why they are
 * registered with COMPONENT. Slider, safe zone and zoom are checked by their state or values
 * instead. The device record is shared, so the test that changes it also sets it back.
 */
#include "engine/canvas/widgets/Slider.h"
#include "engine/input/Device.h"
#include "engine/input/Input.h"
#include "engine/sound/Sounds.h"
#include "game/ui/widgets/BaseFilterComponent.h"
#include "game/ui/widgets/ButtonSwitchInteractable.h"
#include "game/ui/widgets/NotificationButton.h"
#include "game/ui/widgets/PlayerNameValidator.h"
#include "game/ui/widgets/SafeZoneWatcher.h"
#include "game/ui/widgets/SimpleSlider.h"
#include "game/ui/widgets/SimpleToggle.h"
#include "game/ui/widgets/SimpleZoom.h"
#include "tests/engine/canvas/CanvasFixture.h"
using namespace engine;

namespace ui {

namespace {
enum class Kind { Food, Tools };
class TrialFilter : public BaseFilterComponent<Kind> {};
class TrialDrag : public Component, public IDrag
{
    // A beginning adds 1 and an end adds 10, so one sum tells both apart: two components in one
    // drag give 2 * 1 + 2 * 10 = 22.
    void OnBeginDrag(Pointer&) override { drags++; }
    void OnEndDrag(Pointer&) override { drags += 10; }
public:
    // Shared by all instances and not set back by the test, so a second test that drags a
    // TrialDrag has to compare with the value it started from.
    static inline int drags = 0;
};
}
COMPONENT(TrialDrag)
COMPONENT(TrialFilter, toggleSelected, filterType, mark)

class GameWidgets : public CanvasFixture
{
protected:
    std::string heard;
    // The lambda keeps the bare pointer, so the text must outlive the subscription, as a string
    // literal does.
    Handler<> Hear(const char* what) { return {root, [this, what] { heard += what; }}; }
    std::string Heard() { return std::exchange(heard, ""); }
};

TEST_F(GameWidgets, AButtonThatCanNotBeUsedSaysWhy)
{
    SimpleButton& button = *Load(R"({ "like": "button", "name": "craft", "text": "craft", "at": "center middle" })").Get<SimpleButton>();
    // The first handler hears a click on a usable button, the second one a tap while it is not
    // interactable. Two taps, one in each state, give "made why ".
    button.Subscribe(Hear("made "), Hear("why "));
    Tap("craft");
    button.SetInteractable(false);
    Tap("craft");
    EXPECT_EQ(Heard(), "made why ");
    // Both handlers go, or the one for "why " would still write in the next part.
    button.UnsubscribeAll();
    button.Subscribe(Hear("made "));
    button.SetInteractable(false);
    Tap("craft");
    EXPECT_EQ(Heard(), "");
    button.SetInteractable(true);
    // Blocks the click though the button is interactable. A tap made meanwhile is dropped, not
    // kept for later: after EnableClick the two taps have given a single "made ".
    button.DisableClick();
    Tap("craft");
    button.EnableClick();
    Tap("craft");
    EXPECT_EQ(Heard(), "made ");

    // A few words are enough. A popup lies over it for a while: it stays as it was.
    button.SetWhyNot("notify.ui.no_space");
    button.UnsubscribeAll();
    button.Subscribe(Hear("made "));
    Tap("craft");
    EXPECT_EQ(Heard(), "");
    // Null takes the reason away, and the handler that was silent before is heard without a new
    // Subscribe.
    button.SetWhyNot(nullptr);
    Tap("craft");
    EXPECT_EQ(Heard(), "made ");
}
TEST_F(GameWidgets, APlaceToTouchIsNotSeen)
{
    SceneObject& area = Load(R"({ "name": "area", "width": 80, "height": 80, "at": "center middle", "Button": {}, "SimpleRaycastButton": {},
        "ButtonSwitchInteractable": { "_textComponent": "words" }, "children": [ { "name": "words", "Label": { "_text": "news" } } ] })");
    area.Get<SimpleRaycastButton>()->Subscribe(Hear("touched "));
    Tap("area");
    auto& state = *area.Get<ButtonSwitchInteractable>();
    // Switched off here, the neighbouring SimpleRaycastButton must stop too: of the two taps only
    // the first is heard. The label named by _textComponent goes to half opacity as the visible
    // sign.
    state.SetInteractable(false);
    Tap("area");
    EXPECT_EQ(Heard(), "touched ");
    EXPECT_FLOAT_EQ(area.FindPart("words")->Get<Rect>()->Opacity(), 0.5f);
    state.SetInteractable(true);
    EXPECT_FLOAT_EQ(area.FindPart("words")->Get<Rect>()->Opacity(), 1);
}
TEST_F(GameWidgets, CanBeUsedBeforeTheyAreFirstSeen)
{
    // Both parts start inactive, so handlers are added and states set before the widgets have ever
    // been shown. Their first activation must not lose any of that.
    SceneObject& made = Load(R"({ "name": "later", "row": [ { "like": "button", "name": "craft", "text": "craft", "active": false, "ButtonSwitchInteractable": {} },
        { "like": "switch", "name": "sound", "active": false, "SimpleToggle": {} } ] })");
    auto& button = *made.FindPart("craft")->Get<SimpleButton>();
    auto& toggle = *made.FindPart("sound")->Get<SimpleToggle>();
    button.UnsubscribeAll();                                     // as a window does that closes
    toggle.UnsubscribeAll();
    button.Subscribe(Hear("made "));
    toggle.Subscribe({root, [this](bool) { heard += "switched "; }});
    made.FindPart("craft")->Get<ButtonSwitchInteractable>()->SetInteractable(true);
    for (SceneObject* part : made.Children()) part->SetActive(true);
    Step();
    Tap("craft");
    Tap("sound");
    EXPECT_EQ(Heard(), "made switched ");
}
TEST_F(GameWidgets, ABadgeTellsHowMuchIsNew)
{
    SceneObject& made = Load(R"({ "width": 80, "height": 80, "at": "center middle", "name": "news", "Plate": { "_touch": true }, "Button": {},
        "NotificationButton": { "notificationCounter": "badge", "clearNotifyOnClick": true }, "children": [
        { "like": "badge", "name": "badge", "NotificationCounter": { "background": ".", "notifyCounter": "labelBadge" } } ] })");
    auto& button = *made.Get<NotificationButton>();
    SceneObject& badge = *made.FindPart("badge");
    // Without a count there is nothing to tell, so the badge hides itself.
    EXPECT_FALSE(badge.ActiveSelf());
    // The badge has room for two digits: 150 is shown as 99.
    button.SetNotificationCount(150);
    EXPECT_TRUE(badge.ActiveSelf() && badge.FindPart("labelBadge")->Get<Label>()->Text() == "99");
    button.Subscribe(Hear("open "));
    Tap("news");
    // One tap does both: the subscriber hears it, and clearNotifyOnClick takes the badge away.
    EXPECT_TRUE(Heard() == "open " && !badge.ActiveSelf());
}
TEST_F(GameWidgets, AllOnAThingHearThatItIsDragged)
{
    SceneObject& thing = Load(R"({ "name": "thing", "width": 80, "height": 80, "at": "center middle", "Plate": { "_touch": true }, "SimpleSoundDragDrop": {} })");
    // Added twice on purpose. The drag has to reach each IDrag on the object, not just the first
    // one found.
    thing.Add<TrialDrag>();
    thing.Add<TrialDrag>();
    Drag(At("thing"), {300, 300});
    EXPECT_EQ(TrialDrag::drags, 22);
}
TEST_F(GameWidgets, TabsTellWhatTheyFilterBy)
{
    // One tab brings its own SimpleToggle and the other does not, so the filter is tried with
    // both. _allOff lets the group stand with no tab on.
    SceneObject& made = Load(R"({ "name": "tabs", "ToggleGroup": { "_allOff": true }, "row": [
        { "like": "tab", "name": "food", "TrialFilter": { "filterType": "Food", "mark": "mark" } },
        { "like": "tab", "name": "tools", "SimpleToggle": {}, "TrialFilter": { "filterType": "Tools", "mark": "mark" } } ] })");
    auto& food = *made.FindPart("food")->Get<TrialFilter>();
    auto& tools = *made.FindPart("tools")->Get<TrialFilter>();
    // Both tabs share this handler, so the kind that is passed is the sole sign of who spoke.
    for (TrialFilter* tab : {&food, &tools}) tab->Subscribe({root, [this](Kind kind) { heard += kind == Kind::Food ? "food " : "tools "; }});
    food.Show(true);
    tools.Show(true);
    // Both belong to one ToggleGroup, so showing the second switches the first off. That switching
    // off is not heard, as the expected words below show.
    EXPECT_TRUE(!food.IsSelected() && tools.IsSelected());
    tools.SetSelect(true);                                       // tells again
    EXPECT_EQ(Heard(), "food tools tools ");
    tools.SetInteractable(true);
    // The tab is selected at this point, and asking for interactable does not make it so.
    EXPECT_FALSE(tools.GetInteractable());
    made.SetActive(false);                                       // a hidden one is off
    EXPECT_FALSE(tools.IsSelected());
}
TEST_F(GameWidgets, OnlyTheTabThatIsTouchedIsHeard)
{
    SceneObject& made = Load(R"({ "name": "tabs", "ToggleGroup": {}, "row": [ { "like": "tab", "name": "food" }, { "like": "tab", "name": "tools" } ] })");
    SoundCapture sounds;
    // Set from code, the toggle is silent. The tap below switches one tab on and the other off,
    // and still makes one sound, not two.
    made.FindPart("tools")->Get<Toggle>()->SetOn(true);
    EXPECT_TRUE(sounds.Sounds().empty()) << "a window chooses its first tab in silence";
    Tap("food");
    EXPECT_TRUE(sounds.Sounds().size() == 1 && sounds.Count("UI_Togle_On") == 1);
}
TEST_F(GameWidgets, TabsTellAgainWhenTheirWindowComesBack)
{
    SceneObject& made = Load(R"({ "name": "tabs", "ToggleGroup": {}, "row": [ { "like": "tab", "name": "food", "SimpleToggle": {} }, { "like": "tab", "name": "tools", "SimpleToggle": {} } ] })");
    auto& food = *made.FindPart("food")->Get<SimpleToggle>();
    // Called for off as well, which adds nothing here, so the string counts how often the tab came
    // on.
    food.Subscribe({root, [this](bool on) { heard += on ? "food " : ""; }});
    for (int opening = 0; opening < 2; opening++)
    {
        made.SetActive(true);
        // In the second round the tab had been selected before the window was hidden. It must tell
        // again, or the reopened window would not fill itself: one word for each opening.
        food.Select();
        made.SetActive(false);
    }
    EXPECT_EQ(Heard(), "food food ");
}
TEST_F(GameWidgets, ASliderHidesItsMarkAtTheEnds)
{
    SceneObject& made = Load(R"({ "like": "slider", "name": "slider", "SimpleSlider": { "slider": ".", "leftCursor": "left", "rightCursor": "right" }, "children": [ { "name": "left" }, { "name": "right" } ] })");
    // The left mark is already hidden at 0.05, so the end begins a little before 0. In the middle
    // both are seen, and at 1 the right one is gone.
    for (auto [value, left, right] : {std::tuple{0.05f, false, true}, {0.5f, true, true}, {1.f, true, false}})
    {
        made.Get<Slider>()->SetValue(value);
        EXPECT_TRUE(made.FindPart("left")->ActiveSelf() == left && made.FindPart("right")->ActiveSelf() == right) << value;
    }
}
TEST_F(GameWidgets, PanelsKeepOffTheNotch)
{
    SceneObject& made = Load(R"({ "name": "panels", "children": [ { "name": "left", "SafeZoneWatcher": {} }, { "name": "top", "SafeZoneWatcher": { "alignment": "Top" } }, { "name": "window" } ] })");
    // Two steps pass before each reading, so that a change of the device can reach the rectangle.
    auto place = [&](const char* name) { Step(2); return made.FindPart(name)->Get<Rect>()->OnCanvas(); };
    ThisDevice() = {};
    ThisDevice().unsafe = {80, 20, 0, 0};
    // The unsafe border is given in pixels and the rectangle in canvas units, hence the division.
    EXPECT_NEAR(place("left").x, 80 / Canvas::PixelsPerUnit(), 0.01f);
    EXPECT_NEAR(place("top").y, 20 / Canvas::PixelsPerUnit(), 0.01f);
    made.FindPart("window")->Add<SafeZoneWatcher>().Keep(ScreenEdge::All);
    EXPECT_EQ(place("window").x, 0) << "its ground fills the screen";
    ThisDevice().orientation = Orientation::LandscapeRight;      // the notch is now at the other end
    EXPECT_EQ(place("left").x, 0);
    ThisDevice() = {};
}
TEST(PlayerName, TakesPlainLettersAndDigits)
{
    PlayerNameValidator filter;
    // An accepted letter comes back as it is, a refused one as 0. The second argument is at its
    // limit here: 12 still passes, and 13 below is refused for the same kind of letter.
    for (char32_t letter : {U'a', U'Z', U'7', U'#'}) EXPECT_EQ(filter.Validate("", 12, letter), letter);
    // With 0 as the second argument the length can't be the cause, so these are refused for what
    // they are.
    for (char32_t letter : {U'é', U' ', U'_', U'-'}) EXPECT_EQ(filter.Validate("", 0, letter), 0u);
    EXPECT_EQ(filter.Validate("", 13, U'a'), 0u);
}
TEST_F(GameWidgets, TwoFingersAndTheWheelZoom)
{
    SimpleZoom& zoom = *Load(R"({ "name": "land", "Plate": { "_touch": true }, "SimpleZoom": {} })").Get<SimpleZoom>();
    std::vector<float> values;
    zoom.OnZoomChanged.Add({root, [&](float value) { values.push_back(value); }});
    zoom.Show(0, 8, -15, 0.05f, 25);
    FingerDown(1, {400, 300});                                   // it rests there
    FingerDown(2, {400, 500});
    // The pinch lies midway between the fingers: (300 + 500) / 2 = 400.
    EXPECT_TRUE(zoom.IsPinching() && zoom.ZoomPosition().y == 400);
    // The distance grows from 200 to 250, and spreading lowers the value from 0 to -2.
    FingerMoved(2, {400, 550});
    EXPECT_EQ(values, std::vector<float>{-2});
    FingerUp(1);
    FingerMoved(2, {400, 700});
    EXPECT_EQ(values.size(), 1u);                                // one finger alone does nothing
    FingerDown(1, {400, 600});                                   // it comes again, while the other one is still there
    // The new pinch is measured from where the fingers are when it starts: 700 - 600 = 100 grows
    // to 125 and takes the value from -2 to -3. Measured from the old distance it would jump.
    FingerMoved(1, {400, 575});
    EXPECT_EQ(values.back(), -3);
    zoom.Release();                                              // the window closes under both
    // These fingers were already forgotten by Release, so lifting them must not disturb the next
    // pinch.
    FingerUp(1);
    FingerUp(2);
    FingerDown(1, {400, 300});
    FingerDown(2, {400, 500});
    // The distance shrinks from 200 to 175, so the value goes up again, from -3 to -2.
    FingerMoved(2, {400, 475});
    EXPECT_EQ(values.back(), -2);
    FingerUp(1);
    FingerUp(2);
    TurnWheel(10);                                               // an axis of 1
    Step();
    // The value ends at -15, the third number given to Show.
    EXPECT_EQ(values.back(), -15);
}

}
