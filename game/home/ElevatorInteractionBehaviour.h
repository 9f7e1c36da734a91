#pragma once
#include "game/things/behaviours/ThingBehaviours.h"

namespace home {

// The lift's cage. It brings the player up, and he walks out of it.
class ElevatorInteractionBehaviour : public things::AnimatorInteractionBehaviour
{
public:
    // Called when the player has walked out.
    Handler<> OnFinishCallback;

    // Switches the obstacle that keeps everybody from walking into the lift.
    void SetObstacleActive(bool value);
    // It stands still while somebody works on it, and isn't heard.
    void OnInteractionStart() override {}
    void OnInteractionFinish() override {}
    // Whether the cage waits below the ground, to go up.
    void SetUnderground(bool value);
    void AnimationTriggerUp();
    void AnimationTriggerDown();

    // Where the player stands in the cage, and where he walks to.
    const Ref<SceneObject>& PlayerSpawnParent() const { return _playerSpawnParent; }
    const Ref<SceneObject>& PlayerFollowTransform() const { return _playerFollowTransform; }

    // ---- called by its clips
    // When the cage has arrived: makes the player visible.
    void PlayerOn();
    // When the cage opens: lets the player walk out.
    void Event();

private:
    void Created() override { SetObstacleActive(false); }
    void OnPlayerOut();

    Ref<SceneObject> _navMeshObstacle, _playerSpawnParent, _playerFollowTransform;
};

}
