#include "engine/canvas/pointer/SeenWidgets.h"
#include "game/core/input/InputManager.h"
#include "game/core/input/VirtualJoystick.h"
#include "game/actors/PlayerController.h"
#include "game/windows/questions/SimplePopupController.h"
#include "tests/game/GameTest.h"

using InputManagerTest = GameTest;

TEST_F(InputManagerTest, TheStickMovesThePlayerWithinACircle)
{
    ThisDevice().dotsPerInch = 320;
    Launch();
    Enter();
    Ref<core::InputManager> input = Engine().Dependency().InputManager;
    input->Initialize({});
    EXPECT_EQ(DragThreshold(), 2 * threshold) << "nothing makes fingers broader again";
    ThisDevice().dotsPerInch = 120;
    input->Initialize({});
    EXPECT_EQ(DragThreshold(), threshold);
    Ref<core::VirtualJoystick> stick = input->Joystick();
    ASSERT_TRUE(stick);
    stick->SetStickPosition({0.1f, 0});
    EXPECT_FALSE(input->IsDrugingEnoughToMove());
    stick->SetStickPosition({0.11f, 0});
    EXPECT_TRUE(input->IsDrugingEnoughToMove());
    stick->SetStickPosition({0, 3});
    EXPECT_EQ(stick->Offset(), (Vector2{0, 1}));
    EXPECT_EQ(input->GetAxisOffsetRelative({0, -1}), (Vector2{0, -1}));
    EXPECT_EQ(input->GetAxisOffsetRelative({1, 0}), (Vector2{-1, 0}));

    for (bool down : {true, false, true})                // let go of and pressed again within a frame
        HoldButton("Jump", down);
    RunFrame(0.02f);
    EXPECT_TRUE(input->IsAttackButtonPressed);
    HoldButton("Jump", false);
    RunFrame(0.02f);
    EXPECT_FALSE(input->IsAttackButtonPressed);

    Vector3 before = actors::PlayerController::Current().Object().Position();
    HoldAxis("Vertical", -1);
    Pass(1);
    HoldAxis("Vertical", std::nullopt);
    EXPECT_GT(Distance(actors::PlayerController::Current().Object().Position(), before), 2);

    // Straight at the trunk of a tree, and past it; before a wall one stands.
    auto walk = [](Vector3 from, const char* axis, float way) {
        actors::PlayerController::Current()->Warp(from, {0, 0, 1});
        HoldAxis(axis, way);
        for (int i = 0; i < 80; i++) RunFrame(0.02f);
        HoldAxis(axis, std::nullopt);
        return actors::PlayerController::Current().Object().Position();
    };
    EXPECT_LT(walk({-6.6f, 0, -0.5f}, "Horizontal", -1).x, -9.5f);
    EXPECT_NEAR(walk({0.3f, 0, 2}, "Vertical", 1).x, 0, 1.5f);
}

// A popup comes while a thumb pushes the stick, or a key does: the player stops, and the other thumb can answer.
TEST_F(InputManagerTest, NobodyWalksOnUnderAWindow)
{
    Launch();
    Enter();
    Ref<core::InputManager> input = Engine().Dependency().InputManager;
    auto ask = [] { ui::WindowsManager::Open<windows::SimplePopupController>(windows::SimplePopupController::Config{.Description = "Ready?"}, true); };
    auto isAsked = [] { return ui::WindowsManager::IsOpened<windows::SimplePopupController>(); };
    auto stick = [&] { return Length(input->GetAxisOffset()); };

    Vector2 middle = FindWidget("virtualJoystick").area.Middle();
    FingerDown(1, middle);
    for (float way : {30.f, 90.f}) FingerMoved(1, middle + Vector2{0, way}); // the stick begins where the drag does
    Pass(0.1f);
    EXPECT_GT(stick(), 0.5f);
    ask();
    SetMultiTouch(false);
    Pass(0.5f);
    FingerMoved(1, middle + Vector2{0, -60});
    Pass(0.1f);
    EXPECT_EQ(stick(), 0);
    FingerDown(2, TouchPoint(FindWidget("_okButton")));
    FingerUp(2);
    Pass(0.5f);
    EXPECT_FALSE(isAsked());
    SetMultiTouch(true);

    HoldAxis("Vertical", 1);
    Pass(0.1f);
    EXPECT_EQ(stick(), 1);
    ask();
    Pass(0.5f);
    EXPECT_EQ(stick(), 0);
    HoldButton("Jump", true);
    Pass(0.1f);
    EXPECT_FALSE(input->IsAttackButtonPressed);

    // The back key closes it, unless all input is off.
    auto pressBack = [] {
        for (bool down : {true, false})
        {
            HoldButton("Back", down);
            Pass(0.1f);
        }
        Pass(0.5f);
    };
    input->SetIsAllInputEnable(false);
    pressBack();
    EXPECT_TRUE(isAsked());
    input->SetIsAllInputEnable(true);
    pressBack();
    EXPECT_FALSE(isAsked());
    EXPECT_EQ(stick(), 1) << "the key is still held";
    ReleaseInput();
}
