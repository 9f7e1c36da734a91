#pragma once
#include "game/things/behaviours/ThingBehaviours.h"

namespace home {

// The cage of the lift. It brings the player up, who walks out of it before it comes to rest: its clips call PlayerOn and Event for that.
class ElevatorInteractionBehaviour : public things::AnimatorInteractionBehaviour
{
public:
    // The player is out.
    Handler<> OnFinishCallback;

    // Whether nobody can walk into it.
    void SetObstacleActive(bool value);
    // Where it waits until it goes up.
    void SetUnderground(bool value);
    void AnimationTriggerUp();
    void AnimationTriggerDown();

    // Where the player stands in it, and where he walks to.
    const Ref<SceneObject>& PlayerSpawnParent() const { return _playerSpawnParent; }
    const Ref<SceneObject>& PlayerFollowTransform() const { return _playerFollowTransform; }

    // ---- for its clips
    void PlayerOn();
    void Event();

private:
    void Created() override { SetObstacleActive(false); }
    void OnPlayerOut();

    Ref<SceneObject> _navMeshObstacle, _playerSpawnParent, _playerFollowTransform;
};

}
