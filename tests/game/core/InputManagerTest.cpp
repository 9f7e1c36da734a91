/*
 * Plays the home place through simulated fingers, keys and axes, and checks what the input manager
 * reports and where the player ends up. Input is set first, then time has to pass before the
 * result is read. Held keys and axes stay down until they are released, and a question window
 * opened on top shows which input still gets through.
 */
#include "engine/canvas/pointer/SeenWidgets.h"
#include "game/actors/PlayerController.h"
#include "game/core/input/InputManager.h"
#include "game/core/input/VirtualJoystick.h"
#include "game/ui/questions/SimplePopupController.h"
#include "tests/game/GameTest.h"

// A player at home, with fingers and keys.
class InputManagerTest : public HomeTest
{
protected:
    static core::InputManager& Input() { return *Engine().Dependency().InputManager; }
    // Counts keys as well as the finger: an axis held at 1 gives 1.
    static float Stick() { return Length(Input().GetAxisOffset()); }
    static SceneObject& Body() { return actors::PlayerController::Current().Object(); }
    // Pushes an axis for that time. Returns where the player is then.
    static Vector3 Walk(const char* axis, float way, float seconds)
    {
        HoldAxis(axis, way);
        Pass(seconds);
        // An empty value ends the hold, so the next walk isn't mixed with this one.
        HoldAxis(axis, std::nullopt);
        return Body().Position();
    }

    // ---- a question over the place
    static void Ask()
    {
        ui::WindowsManager::Open<ui::SimplePopupController>(ui::SimplePopupController::Config{.Description = "Ready?"}, true);
        Pass(0.5f);
    }
    static bool IsAsked() { return ui::WindowsManager::IsOpened<ui::SimplePopupController>(); }
};

TEST_F(InputManagerTest, FingersAreAsBroadOnEveryScreen)
{
    // The order matters: coming down from 320 to 120 shows that the threshold is worked out
    // afresh, not multiplied onto the last one.
    for (const auto& [dots, times] : {std::pair(320, 2), {120, 1}}) // nothing makes them broader again
    {
        ThisDevice().dotsPerInch = float(dots);
        Input().Initialize({});
        EXPECT_EQ(DragThreshold(), times * threshold) << dots;
    }
}
TEST_F(InputManagerTest, TheStickMovesWithinACircle)
{
    core::VirtualJoystick& stick = *Input().Joystick();
    // Exactly 0.1 is still too little to move, and a push of 3 is cut to length 1.
    struct { Vector2 at, offset; bool moves; } cases[] = {{{0.1f, 0}, {0.1f, 0}, false}, {{0.11f, 0}, {0.11f, 0}, true}, {{0, 3}, {0, 1}, true}};
    for (const auto& [at, offset, moves] : cases)
    {
        stick.SetStickPosition(at);
        EXPECT_EQ(stick.Offset(), offset);
        EXPECT_EQ(Input().IsDrugingEnoughToMove(), moves) << at.x << " " << at.y;
    }
    // Relies on the last case having left the stick at (0, 1).
    EXPECT_EQ(Input().GetAxisOffsetRelative({0, -1}), (Vector2{0, -1}));
    EXPECT_EQ(Input().GetAxisOffsetRelative({1, 0}), (Vector2{-1, 0}));
}
TEST_F(InputManagerTest, AKeyThatIsPressedAgainWithinAFrameIsHeld)
{
    // All three changes fall before one frame, and the last one decides.
    for (bool down : {true, false, true})
        HoldButton("Jump", down);
    RunFrame(0.02f);
    EXPECT_TRUE(Input().IsAttackButtonPressed);
    HoldButton("Jump", false);
    RunFrame(0.02f);
    EXPECT_FALSE(Input().IsAttackButtonPressed);
}
TEST_F(InputManagerTest, AKeyThatIsReleasedWhileInputIsOffIsNoLongerHeld)
{
    // Tries both switches. In each, the key is down when input goes off and is then either kept or
    // released; once input is on again, the state must match the real key, not the one remembered
    // from before.
    for (auto turn : {&core::InputManager::SetIsGameInputEnable, &core::InputManager::SetIsAllInputEnable})
        for (bool held : {true, false})
        {
            HoldButton("Jump", true);
            RunFrame(0.02f);
            (Input().*turn)(false);
            HoldButton("Jump", held);
            RunFrame(0.02f);
            (Input().*turn)(true);
            RunFrame(0.02f);
            EXPECT_EQ(Input().IsAttackButtonPressed, held);
        }
}
TEST_F(InputManagerTest, KeysWalkPastATreeAndStopAtAWall)
{
    const Vector3 before = Body().Position();
    EXPECT_GT(Distance(Walk("Vertical", -1, 1), before), 2);
    // Sets a known start, so the earlier walk has no effect. Reaching x -9.5 from -6.6 takes
    // nearly 3 units to the side, which a player stuck at the trunk wouldn't cover.
    actors::PlayerController::Current()->Warp({-6.6f, 0, -0.5f}, {0, 0, 1});
    EXPECT_LT(Walk("Horizontal", -1, 1.6f).x, -9.5f) << "straight at its trunk";
    actors::PlayerController::Current()->Warp({0.3f, 0, 2}, {0, 0, 1});
    EXPECT_NEAR(Walk("Vertical", 1, 1.6f).x, 0, 1.5f) << "the bunker's";
}

TEST_F(InputManagerTest, UnderAQuestionTheStickRestsAndTheOtherThumbAnswers)
{
    const Vector2 middle = FindWidget("virtualJoystick").area.Middle();
    FingerDown(1, middle);
    for (float way : {30.f, 90.f}) FingerMoved(1, middle + Vector2{0, way}); // the stick begins where the drag does
    Pass(0.1f);
    EXPECT_GT(Stick(), 0.5f);
    // With multi-touch off, the second finger must still reach the button although the first has
    // not been lifted.
    SetMultiTouch(false);
    Ask();
    FingerMoved(1, middle + Vector2{0, -60});
    Pass(0.1f);
    // The first finger has just moved by 60 the other way, yet the stick reads zero as long as the
    // question is open.
    EXPECT_EQ(Stick(), 0);
    FingerDown(2, TouchPoint(FindWidget("_okButton")));
    FingerUp(2);
    Pass(0.5f);
    EXPECT_FALSE(IsAsked());
    SetMultiTouch(true);
}
TEST_F(InputManagerTest, UnderAQuestionOnlyTheBackKeyDoesSomething)
{
    // Press and release each get time to be noticed, then the window gets half a second to close.
    auto pressBack = [] {
        for (bool down : {true, false})
        {
            HoldButton("Back", down);
            Pass(0.1f);
        }
        Pass(0.5f);
    };
    // This axis is held through the whole test, so the last check can show that the stick comes
    // back without a new press.
    HoldAxis("Vertical", 1);
    Pass(0.1f);
    EXPECT_EQ(Stick(), 1);
    Ask();
    HoldButton("Jump", true);
    Pass(0.1f);
    EXPECT_FALSE(Stick() > 0 || Input().IsAttackButtonPressed);
    Input().SetIsAllInputEnable(false);
    pressBack();
    EXPECT_TRUE(IsAsked()) << "all input is off";
    Input().SetIsAllInputEnable(true);
    pressBack();
    EXPECT_FALSE(IsAsked());
    EXPECT_EQ(Stick(), 1) << "the key is still held";
    ReleaseInput();
}
