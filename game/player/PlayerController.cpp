#include "game/player/PlayerController.h"
#include "engine/animation/Animator.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/picture/Camera.h"
#include "game/core/GameEngine.h"
#include "game/core/input/InputManager.h"

namespace player {

COMPONENT(PlayerController)

void PlayerController::Enabled()
{
    current = this;
    velocity = {};
    agent = Object().Get<NavigationAgent>();
    animator = Object().GetInChildren<Animator>();
}
void PlayerController::Disabled()
{
    if (current.Get() == this)
        current = nullptr;
}

void PlayerController::SetIsCrouching(bool value)
{
    isCrouching = value;
    if (animator)
        animator->SetBool("IsCrouching", value);
}
void PlayerController::Warp(Vector3 point, Vector3 forward)
{
    velocity = {};
    if (agent && agent->Warp(point))
        point = Object().Position();
    Object().SetPosition(point);
    Object().SetRotation(LookRotation({forward.x, 0, forward.z}));
}

void PlayerController::Update()
{
    core::GameEngine& game = *core::GameEngine::Instance();
    Ref<core::InputManager> input = game.Dependency().InputManager;
    Vector3 wish;
    if (input && input->IsGameInputEnable() && input->IsDrugingEnoughToMove())
    {
        Vector2 offset = input->GetAxisOffset();
        Ref<Camera> camera = Camera::Main();
        wish = ClampLength(Rotation(0, camera ? camera->Object().Angles().y : 0, 0) * Vector3{offset.x, 0, offset.y}, 1);
        wish *= game.Settings().Get<float>("PlayerMaxSpeed") * (isCrouching ? game.Settings().Get<float>("PlayerCrouchingSpeedFactor") : 1);
    }
    velocity = Lerp(velocity, wish, 1 - std::exp(-12 * DeltaTime()));
    if (Length(velocity) < 0.05f)
        return;
    if (agent && agent->IsOnMesh())
        agent->Move(velocity * DeltaTime());
    else
        Object().SetPosition(Object().Position() + velocity * DeltaTime());
    Object().SetRotation(RotateTowards(Object().Rotation(), LookRotation(velocity), 600 * DeltaTime()));
}

}
