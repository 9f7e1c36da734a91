/*
 * Drives the lift's animator and hands the arriving player over to the stage. AnimationTriggerUp
 * starts the ride; the clips then call PlayerOn and Event, the player walks to the follow point,
 * and OnPlayerOut sends the cage down and calls OnFinishCallback. Whoever starts the ride has to
 * set that callback beforehand.
 */
#include "game/home/ElevatorInteractionBehaviour.h"
#include "engine/animation/Animator.h"
#include "engine/object/Operations.h"
#include "game/actors/MovementModules.h"
#include "game/actors/PlayerController.h"
#include "game/core/CurrentGame.h"
#include "game/places/GeneralStageManager.h"

namespace home {

using places::GeneralStageManager;

COMPONENT(ElevatorInteractionBehaviour, _navMeshObstacle, _playerSpawnParent, _playerFollowTransform)
OPERATIONS(ElevatorInteractionBehaviour, PlayerOn, Event)

void ElevatorInteractionBehaviour::SetObstacleActive(bool value)
{
    if (_navMeshObstacle)
        _navMeshObstacle->SetActive(value);
}
void ElevatorInteractionBehaviour::SetUnderground(bool value)
{
    if (value)
        ExcludeAnimatedRenderers();
    Animator()->SetBool("IsFirstRun", value);
}
void ElevatorInteractionBehaviour::AnimationTriggerUp() { Animator()->SetTrigger("Up"); }
void ElevatorInteractionBehaviour::AnimationTriggerDown()
{
    SetUnderground(false);
    Animator()->SetTrigger("Down");
}

void ElevatorInteractionBehaviour::PlayerOn()
{
    if (Ref<GeneralStageManager> stage = core::Game().GetStage<GeneralStageManager>())
        stage->SetPlayerVisible(true);
}
void ElevatorInteractionBehaviour::Event()
{
    if (Ref<actors::PlayerController> player = actors::PlayerController::Current())
        player->MovementModule()->StartMoving(_playerFollowTransform->Position(), {this, &ElevatorInteractionBehaviour::OnPlayerOut});
}
void ElevatorInteractionBehaviour::OnPlayerOut()
{
    AnimationTriggerDown();
    // The callback is taken out before it is called, so it runs once for a ride, and a new one set
    // during the call isn't lost.
    std::exchange(OnFinishCallback, {})();
}

}
