#include "game/core/input/InputManager.h"
#include "game/core/input/VirtualJoystick.h"
#include "game/player/PlayerController.h"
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

    Vector3 before = player::PlayerController::Current().Object().Position();
    HoldAxis("Vertical", -1);
    Pass(1);
    HoldAxis("Vertical", std::nullopt);
    EXPECT_GT(Distance(player::PlayerController::Current().Object().Position(), before), 2);

    // Straight at the trunk of a tree, and past it; before a wall one stands.
    auto walk = [](Vector3 from, const char* axis, float way) {
        player::PlayerController::Current()->Warp(from, {0, 0, 1});
        HoldAxis(axis, way);
        for (int i = 0; i < 80; i++) RunFrame(0.02f);
        HoldAxis(axis, std::nullopt);
        return player::PlayerController::Current().Object().Position();
    };
    EXPECT_LT(walk({-6.6f, 0, -0.5f}, "Horizontal", -1).x, -9.5f);
    EXPECT_NEAR(walk({0.3f, 0, 2}, "Vertical", 1).x, 0, 1.5f);
}
