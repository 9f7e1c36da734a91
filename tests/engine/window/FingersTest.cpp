/*
 * Plays taps, drags, held fingers and lost fingers on small canvases and checks what the widgets
 * hear, and in what order. The recording widgets write into one shared string, so an expected text
 * fixes the order between widgets as well as within one; tests empty it just before the part they
 * check. Other little components do something drastic in the middle of a click, such as destroying
 * their own panel, ending all touches or throwing. Many tests step whole frames between touches,
 * because a widget that has just come to a place isn't clicked there at once.
 */
#include "engine/canvas/widgets/Button.h"
#include "engine/canvas/widgets/Toggle.h"
#include "engine/window/Answers.h"
#include "tests/engine/canvas/CanvasFixture.h"
using namespace engine;

namespace {
std::string told;
class Recorder : public Component, public IPress, public IClick, public IDrag, public IDrop, public IHover
{
    // Each entry ends with a space, so the expected texts must end with one too.
    void Say(const char* what) { told += Object().Name() + "." + what + " "; }
    void OnPointerDown(Pointer&) override { Say("down"); }
    void OnPointerUp(Pointer&) override { Say("up"); }
    void OnPointerClick(Pointer&) override { Say("click"); }
    // While dragged, the widget lets touches through, so that the drop finds what lies below it
    // and not the widget itself. OnEndDrag must undo this, or later fingers would miss it.
    void OnBeginDrag(Pointer&) override { Say("begin"), Part<Rect>(Object())->SetTouchable(false); }
    void OnEndDrag(Pointer&) override { Say("end"), Part<Rect>(Object())->SetTouchable(true); }
    // The teller is the widget dropped on; the name after the colon is the dragged one.
    void OnDrop(Pointer& pointer) override { Say(("drop:" + pointer.dragged->Name()).c_str()); }
    void OnPointerEnter(Pointer&) override { Say("enter"); }
    void OnPointerExit(Pointer&) override { Say("exit"); }
};
COMPONENT(Recorder)
class Closer : public Component, public IClick { void OnPointerClick(Pointer&) override { DestroyNow(*Object().Parent()); } };
COMPONENT(Closer)
class Surface : public Component, public IDrag
{
public:
    // `down` counts the drags going on now, `most` the highest number at one time.
    int down = 0, most = 0;
    void OnBeginDrag(Pointer&) override { most = std::max(most, ++down); }
    void OnEndDrag(Pointer&) override { down--; }
    bool TakesMoreFingers() const override { return true; }
};
COMPONENT(Surface)
class Ender : public Component, public IClick { void OnPointerClick(Pointer&) override { SetTouchesOn(false), SetTouchesOn(true); } };
COMPONENT(Ender)
class Failing : public Component, public IClick { void OnPointerClick(Pointer&) override { throw std::runtime_error("no"); } };
COMPONENT(Failing)

constexpr int blink = 25;                        // frames: until a second tap is for what has come to its place

const char* two = R"({ "row": [ { "name": "a", "width": 100, "height": 100, "at": "top", "Plate": { "_fill": "panel" }, "Recorder": {} },
    { "name": "b", "width": 100, "height": 100, "at": "top", "Plate": { "_fill": "panel" }, "Recorder": {} } ] })";
}

class Pointers : public CanvasFixture { void SetUp() override { CanvasFixture::SetUp(), told.clear(); } };

TEST_F(Pointers, TellInOrder)
{
    Load(two);
    Tap("a");
    EXPECT_EQ(told, "a.enter a.down a.up a.click ");
    told.clear();
    Drag("a", "b");  // what a drag switches at its beginning counts at the drop
    // There is no a.enter, for the pointer has stayed on "a" since the tap. The drop is told
    // between a.up and a.end, and a drag ends without a click.
    EXPECT_EQ(told, "a.down a.begin a.exit b.enter a.up b.drop:a a.end ");
}
// It was meant for what lay there before.
TEST_F(Pointers, ALateFingerPressesOnceTouchesAreOnAndClicksNothing)
{
    Load(two);
    for (const bool isPause : {false, true})
        for (const auto& [lifts, hears] : {std::pair{true, ""}, {false, "a.enter a.down a.up a.exit "}})
        {
            told.clear();
            isPause ? PauseTouches(0.3) : SetTouchesOn(false);
            FingerDown(1, {50, 50});
            Step();
            EXPECT_EQ(told, "");
            if (lifts) FingerUp(1);
            // Twenty frames have to outlast the pause of 0.3.
            if (isPause) Step(20);
            else SetTouchesOn(true);
            Step();
            FingerUp(1);
            EXPECT_EQ(told, hears) << isPause;
        }
}
TEST_F(Pointers, LostFingerEndsItsDragWithoutADrop)
{
    Load(two);
    FingerDown(0, At("a"));
    FingerMoved(0, FindWidget("b").area.Middle());
    told.clear();
    FingerLost(0);
    // The finger is gone already, so lifting it must add neither a second a.up nor a drop on "b".
    FingerUp(0);
    EXPECT_EQ(told, "a.up a.end ");
}
TEST_F(Pointers, SecondFingerNeverStealsADrag)
{
    Load(two);
    Vector2 a = At("a"), b = At("b");
    FingerDown(1, a);
    // A move of 30 is enough to begin a drag, and still ends within the widget's 100.
    FingerMoved(1, a + Vector2{0, 30});
    told.clear();
    FingerDown(2, b);
    FingerMoved(2, b + Vector2{0, 30});
    FingerUp(2);
    EXPECT_EQ(told, "b.enter b.down b.begin b.exit b.up b.end ");
    told.clear();
    FingerMoved(1, a + Vector2{0, 40});
    FingerUp(1);
    // "a" stopped taking touches when its drag began, but its exit is told only with the next
    // event of finger 1, so it lands after the clear.
    EXPECT_EQ(told, "a.exit a.up a.end ");
    Load(R"({ "name": "pad", "Plate": { "_touch": true }, "Surface": {} })");
    FingerDown(1, {100, 100}), FingerDown(2, {300, 300});
    FingerMoved(1, {200, 100}), FingerMoved(2, {300, 400});
    // Both drags run at once only because Surface takes more fingers; otherwise the peak would
    // stay at 1.
    EXPECT_EQ(Find<Surface>()->most, 2);
    FingerUp(1), FingerUp(2);
    EXPECT_EQ(Find<Surface>()->down, 0);
}
// The first tap closes what lies over "b".
TEST_F(Pointers, ASecondTapIsNotForWhatHasJustCome)
{
    const char* over = R"({ "children": [ { "name": "b", "width": 100, "height": 100, "Plate": { "_fill": "panel" }, "Recorder": {} },
        { "name": "panel", "children": [ { "name": "closer", "width": 100, "height": 100, "Plate": { "_fill": "panel" }, "Closer": {} } ] } ] })";
    // Three cases for the second tap: after 4 frames and short, it's dropped; after 4 frames but
    // held for 25, it's told late and without a click; after 25 frames it's an ordinary click.
    for (const auto& [wait, rests, hears] : {std::tuple{4, 1, ""}, {4, blink, "b.enter b.down b.up b.exit "}, {blink, 1, "b.enter b.down b.up b.click b.exit "}})
    {
        SceneObject& window = Load(over);
        // The closer has just come as well, and must be old enough to take the first tap.
        Step(blink);
        auto tap = [&](int frames) { FingerDown(1, {50, 50}), Step(frames), FingerUp(1); };
        tap(1);
        Step(wait);
        told.clear();
        tap(rests);
        EXPECT_EQ(told, hears) << wait << " " << rests;
        // Without this the next round would load its window beside the old one.
        DestroyNow(window);
    }
}
// As in a fight: the button that is struck again and again goes, and another one comes to its place.
TEST_F(Pointers, WhoTapsInARhythmStopsBeforeHeMeansWhatHasCome)
{
    SceneObject& window = Load(R"({ "children": [ { "name": "b", "active": false, "width": 100, "height": 100, "Plate": { "_fill": "panel" }, "Recorder": {} },
        { "name": "a", "width": 100, "height": 100, "Plate": { "_fill": "panel" }, "Recorder": {} },
        { "at": "right", "width": 100, "height": 100, "Stick": {} } ] })");
    auto tap = [this](int pause) { FingerDown(1, {50, 50}), Step(3), FingerUp(1), Step(pause); };
    FingerDown(2, {1230, 50}), FingerMoved(2, {1270, 50}); // the other thumb walks
    Step(blink);
    tap(9), tap(9);
    // "a" goes and "b" appears on the same spot, between two taps of the rhythm.
    window.Children()[1]->SetActive(false), window.Children()[0]->SetActive(true);
    FingerUp(2);
    told.clear();
    // Each round takes 3 + 12 = 15 frames, so the five last 75, three times `blink`. Still nothing
    // clicks, because no pause between taps reaches 25: time since the change alone isn't enough.
    for (int i = 0; i < 5; i++) tap(12);
    EXPECT_EQ(told.find("click"), std::string::npos);
    Step(blink);
    tap(1);
    EXPECT_NE(told.find("click"), std::string::npos);
}
TEST_F(Pointers, AFingerThatIsLostNeverComesDownLater)
{
    Load(R"({ "children": [ { "name": "b", "width": 100, "height": 100, "Plate": { "_fill": "panel" }, "Recorder": {} },
        { "name": "panel", "children": [ { "name": "closer", "width": 100, "height": 100, "Plate": { "_fill": "panel" }, "Closer": {} } ] } ] })");
    Step(blink);
    FingerDown(1, {50, 50}), Step(), FingerUp(1);
    Step();
    FingerDown(1, {50, 50});                     // on what has just come
    // The press on "b" is still held back here. It must be forgotten too, or it would come down
    // after `blink` frames with no finger left to lift it.
    AllFingersLost();
    Step(blink);
    EXPECT_FALSE(IsAnyFingerDown());
}
TEST_F(Pointers, WidgetMayDestroyItsPanelInItsClick)
{
    Load(R"({ "name": "panel", "children": [ { "name": "closer", "Plate": { "_touch": true }, "Closer": {} } ] })");
    Tap("closer");
    EXPECT_TRUE(root->Children().empty());
    Load(R"({ "name": "failing", "Plate": { "_touch": true }, "Failing": {} })");
    // The new widget lies where a tap has just been, so it needs its time before it can be
    // clicked.
    Step(blink);
    LogCapture log;
    Tap("failing");
    // The exception doesn't leave Tap; its message ends up in the log.
    EXPECT_TRUE(log.Has("no"));
}
TEST_F(Pointers, AClickMayEndAllTouches)
{
    Load(R"({ "name": "a", "width": 100, "height": 100, "Plate": { "_fill": "panel" }, "Ender": {}, "Recorder": {} })");
    FingerDown(1, At("a"));
    FingerUp(1);
    EXPECT_EQ(told, "a.enter a.down a.up a.click a.exit ");      // all on a widget hear of its click
}
TEST_F(Pointers, SmallButtonsAreMetBesideThem)
{
    Load(R"({ "children": [ { "name": "small", "width": 40, "height": 40, "at": "center middle", "Plate": { "_fill": "panel" }, "Button": {} } ] })");
    int clicks = 0;
    Find<Button>()->OnClick.Add({Find<Button>().Get(), [&clicks] { clicks++; }});
    // The button covers x 620 to 660 and y 340 to 380. This point, 590 and 410, is 30 outside on
    // both axes and still counts; the next one, x 586, is 34 outside and doesn't.
    Tap(Vector2{640 - 50, 360 + 50});
    EXPECT_EQ(clicks, 1);
    Tap(Vector2{640 - 54, 360});
    EXPECT_EQ(clicks, 1);
    // A lock on the root holds for what is below it: even the middle of the button is dead now.
    root->Get<Rect>()->SetLocked(true);
    Tap(Vector2{640, 360});
    EXPECT_EQ(clicks, 1);
}
TEST_F(Pointers, WhatSlidesAwayBelowAStillFingerIsClicked)
{
    Rect& panel = *Part<Rect>(Load(R"({ "column": [ { "name": "a", "height": 100, "Plate": { "_fill": "panel" }, "Recorder": {} }, { "name": "b", "height": 100, "Plate": { "_fill": "panel" }, "Recorder": {} } ] })"));
    for (const auto& [moved, hears] : {std::pair{0.f, "a.up a.click b.exit "}, {40.f, "a.up b.drop:a a.end b.exit "}})
    {
        // Shifted by 24, "a" reaches down to y 124, so the finger at 120 presses it. With the
        // shift gone "a" ends at 100, and "b" lies below the same point.
        panel.SetContentShift({0, 24});
        Step(blink);
        const Vector2 edge{50, 120};
        FingerDown(1, edge);
        panel.SetContentShift({});
        // Moved by 0 it's still a click for "a", though "b" is below the finger. Moved by 40 it's
        // a drag, which drops "a" on "b".
        FingerMoved(1, edge + Vector2{0, moved});
        told.clear();
        FingerUp(1);
        EXPECT_EQ(told, hears);
    }
}
TEST_F(Pointers, PointsSurviveTurnsAndScales)
{
    SceneObject& object = Load(R"({ "name": "turned", "width": 200, "height": 100, "at": "center middle", "Plate": { "_fill": "panel" } })");
    Rect& rect = *Part<Rect>(object);
    rect.SetAngle(90);
    rect.SetScale(2);
    canvas->Prepare();
    Vector2 corner = rect.ToScreen({0, 0});
    // From the middle the corner is at (-100, -50), doubled (-200, -100), and turned by 90 degrees
    // (100, -200).
    EXPECT_NEAR(corner.x, 640 + 100, 0.01f);
    EXPECT_NEAR(corner.y, 360 - 200, 0.01f);
    Vector2 back = rect.FromScreen(rect.ToScreen({30, 40}));
    EXPECT_NEAR(back.x, 30, 0.01f);
    EXPECT_NEAR(back.y, 40, 0.01f);
    // Doubled and turned, the widget reaches 200 up and down but only 100 to each side, so 190
    // below the middle hits and 190 beside it misses.
    EXPECT_EQ(WidgetsUnder({640, 360 + 190}).size(), 1u);
    EXPECT_TRUE(WidgetsUnder({640 + 190, 360}).empty());
}
