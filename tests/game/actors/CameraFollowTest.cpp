#include "game/actors/body/CameraFollowController.h"
#include "engine/picture/Camera.h"
#include "game/actors/PlayerController.h"
#include "game/actors/targets/ITarget.h"
#include "game/interaction/BaseInteractionInfo.h"
#include "game/interaction/InteractionControllerBase.h"
#include "game/run/GameEngine.h"
#include "tests/game/GameTest.h"

namespace actors {

TEST(CameraFollow, StopsBeforeTheEdgesOfLargePlaces)
{
    SceneObject& scene = *LoadObjectsFrom(R"({ "name": "Place", "GameEngine": {}, "position": [100, 0, 0], "EnviropmentManager": {}, "children": [
        { "name": "Camera", "Camera": {}, "CameraFollowController": {} }, { "name": "Somebody" } ] })", "camera");
    SceneObject& somebody = *scene.FindPart("Somebody");
    Ref<CameraFollowController> camera = scene.GetInChildren<CameraFollowController>();
    camera->SetTarget(somebody);
    auto follow = [&](Vector3 to) {
        somebody.SetLocalPosition(to);
        RunFrame(0.02f);
        return CameraFollowController::WorldPosition - Vector3{100, 0, 0};
    };
    struct Case { float size; Vector3 somebody, camera; };
    for (const Case& each : {Case{100, {3, 1, 4}, {3, 1, 4}}, {100, {49, 0, 49}, {47.8f, 0, 47.8f}}, {100, {-49, 0, -49}, {-47.8f, 0, -48}}, {100, {-52, 0, 52}, {-50.8f, 0, 50.8f}}, {26, {12, 0, -12}, {12, 0, -12}}})
    {
        camera->SetLocationSize({each.size, 7});
        EXPECT_LT(Distance(follow(each.somebody), each.camera), 1e-4f);
    }
    DestroyNow(scene);
    run::GameEngine::SetInstance(nullptr);
}
// What one wants to touch stays where it is seen.
TEST(CameraFollow, RestsSoonAfterHeStops)
{
    SceneObject& scene = *LoadObjectsFrom(R"({ "name": "Place", "GameEngine": {}, "EnviropmentManager": {}, "children": [
        { "name": "Camera", "Camera": {}, "CameraFollowController": {} }, { "name": "Somebody" } ] })", "camera");
    SceneObject &somebody = *scene.FindPart("Somebody"), &camera = *scene.FindPart("Camera");
    camera.Get<CameraFollowController>()->SetTarget(somebody);
    constexpr float Frame = 0.02f, Speed = 4.5f;
    auto wait = [](float seconds) { for (; seconds > 0; seconds -= Frame) RunFrame(Frame); };
    for (int i = 0; i < 60; i++)
    {
        somebody.SetPosition({float(i) * Speed * Frame, 0, 0});
        RunFrame(Frame);
    }
    wait(0.3f);
    const Vector3 soon = camera.Position();
    wait(2);
    EXPECT_LT(Distance(soon, camera.Position()), 0.05f);
    DestroyNow(scene);
    run::GameEngine::SetInstance(nullptr);
}

using CameraInGame = GameTest;
// He lies longer than he stood wide, and before the place where he stood.
TEST_F(CameraInGame, NothingHidesWhoeverHasFallen)
{
    constexpr float Long = 1.2f, Low = 0.6f;             // metres
    Launch();
    Enter();
    Pass(1);
    PlayerController& player = *PlayerController::Current();
    interaction::BaseInteractionInfo blow(nullptr, "", nullptr);
    blow.AddElement(interaction::DamagePowerInfoElement{1000000});
    player.SelfDamaegableInteractionController()->Interact(blow);
    Pass(3);
    ASSERT_TRUE(player.IsDead());
    std::vector<KeptSeen> seen;
    std::ranges::copy_if(Camera::Main()->AlsoSeen(), std::back_inserter(seen), [](const KeptSeen& each) { return each.radius > 0; });
    ASSERT_FALSE(seen.empty());
    EXPECT_GT(Distance(seen.front().place, seen.back().place), Long);
    for (const KeptSeen& each : seen)
        EXPECT_LT(each.place.y + each.from, player.Object().Position().y + Low);
}

TEST_F(CameraInGame, LooksAfterAFoeButNotAfterAHareThatRunsBy)
{
    constexpr float Far = 7, Still = 0.1f;               // metres
    Launch();
    Enter();
    Pass(3);
    PlayerController& player = *PlayerController::Current();
    const SceneObject& eye = Camera::Main().Object();
    const Vector3 before = eye.Position() - player.Object().Position();
    for (const auto& [tag, isLookedAfter] : {std::pair{"Pacific", false}, {"Enemy", true}})
    {
        SceneObject& other = *LoadObjectsFrom(Format(R"({{ "name": "Other", "EnemyTargetCircleShaped": {{ "_tag": "{0}", "_lookAtTransform": "." }} }})", tag), "other");
        other.SetPosition(player.Object().Position() - Vector3{0, 0, Far});
        for (int i = 0; i < 20; i++)
        {
            player.SetCombatSelection(other.Get<ICombatTarget>());
            Pass(0.05f);
        }
        EXPECT_EQ(Distance(eye.Position() - player.Object().Position(), before) > Still, isLookedAfter) << tag;
        player.SetCombatSelection(nullptr);
        DestroyNow(other);
    }
}

}
