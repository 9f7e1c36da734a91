/*
 * Turns a door leaf as people with an ActorController enter and leave its trigger collider.
 * TriggerEnter fixes the side in openSign and starts Swing; TriggerExit swings the leaf back once
 * _stayList has emptied. Selection, pooling and building mode bypass the swing and put the leaf
 * shut at once, while SetState places it from a saved sign without sound or DoorTriggerEvent.
 * _isOpened changes as a swing begins, not as it ends.
 */
#include "game/things/ConctructionDoorControll.h"
#include "engine/physics/Collider.h"
#include "game/actors/ActorController.h"
#include "game/core/tools/SrvLogger.h"
#include "game/things/behaviours/ThingBehaviours.h"

namespace things {

COMPONENT(ActorControllerProvider, _actorController)
COMPONENT(ConctructionDoorControll, _doorTransform, _interactionBehaviour, _openAngle, _openSpeed, _isAutoClose, _soundEventNameOpen, _soundEventNameClose)

void ConctructionDoorControll::Created() { _triggerCollider = Object().Get<Collider>(); }
void ConctructionDoorControll::Enabled()
{
    if (_interactionBehaviour)
        _interactionBehaviour->OnReset();
}
void ConctructionDoorControll::OnPush()
{
    IPoolable::OnPush();
    OnSelectionChanged(false);
}

// ---- who stands in the trigger. Somebody whose collider is switched off counts as gone
void ConctructionDoorControll::TriggerEnter(Collider& other)
{
    Ref<ActorControllerProvider> who = other.Object().Get<ActorControllerProvider>();
    if (!who || !who->ActorController() || (!_isAutoClose && _isOpened))
        return;
    core::SrvLogger::PostSoundEvent(_soundEventNameOpen, Object());
    // Points from the visitor to the door. With the visitor at z = −1, the door at z = 0 and
    // Forward (0, 0, 1), the dot is 1 and the sign −1, which makes −100 degrees with the default
    // angle. It must be set before StartSwing, because Swing takes its target from openSign.
    Vector3 ahead = Normalized(Object().Position() - other.Object().Position());
    openSign = Dot(ahead, Object().Forward()) >= 0 ? -1 : 1;
    StartSwing(true);
    _stayList.push_back(other);
}
void ConctructionDoorControll::TriggerExit(Collider& other)
{
    // Somebody whom TriggerEnter turned away isn't in the list, so his leaving doesn't shut the
    // door.
    auto left = std::ranges::find(_stayList, Ref<Collider>(other));
    if (left == _stayList.end())
        return;
    _stayList.erase(left);
    if (!_isAutoClose || !_stayList.empty() || !Object().IsActive() || Object().IsLeaving())
        return;
    StartSwing(false);
    core::SrvLogger::PostSoundEvent(_soundEventNameClose, Object());
}

// ---- swinging
void ConctructionDoorControll::StartSwing(bool open)
{
    _coroutine.Stop();
    _coroutine = Start(Swing(open));
}
Routine ConctructionDoorControll::Swing(bool open)
{
    if (open == _isOpened)
        co_return;
    _isOpened = open;
    if (open)
    {
        DoorTriggerEvent.Raise(true);
        if (_interactionBehaviour)
            _interactionBehaviour->OnInteractionStart();
    }
    Quaternion start = _doorTransform->LocalRotation(), target = open ? GetFinalRotation(_openAngle, openSign) : Quaternion();
    // With 0.5 s and frames of 0.1 s the shares run 0, 0.2, 0.4 and so on. Frames rarely end
    // exactly on 1, so the target itself is set after the loop. A duration of 0 skips the loop,
    // and with it the division.
    for (float left = _openSpeed; left > 0; left -= DeltaTime())
    {
        _doorTransform->SetLocalRotation(Slerp(start, target, (_openSpeed - left) / _openSpeed));
        co_await NextFrame();
    }
    _doorTransform->SetLocalRotation(target);
    if (open)
        co_return;
    DoorTriggerEvent.Raise(false);
    if (_interactionBehaviour)
        _interactionBehaviour->OnInteractionFinish();
}

// ---- setting its state
void ConctructionDoorControll::SetState(float sign)
{
    _doorTransform->SetLocalRotation(GetFinalRotation(_openAngle, sign));
    openSign = sign;
    if (sign == 0)
        return;
    _isOpened = true;
    if (auto* switcher = dynamic_cast<ObjectSwitcherInteractionBehaviour*>(_interactionBehaviour.Get()))
        for (const Ref<SceneObject>& part : switcher->ObjectsToShow())
            part->SetActive(true);                       // so that the behaviour finds the parts that move
    if (_interactionBehaviour)
        _interactionBehaviour->OnInteractionStart();
}
void ConctructionDoorControll::OnSelectionChanged(bool)
{
    _isOpened = false;
    _doorTransform->SetLocalRotation({});
    if (_interactionBehaviour)
        _interactionBehaviour->OnReset();
}
void ConctructionDoorControll::OnBuildingModeChanged(bool isBuildingOn)
{
    if (isBuildingOn)
    {
        _stayList.clear();
        // Must come before the door is shut, or the swing would turn the leaf again in the next
        // frame.
        _coroutine.Stop();
        OnSelectionChanged(false);                       // shuts the door, so that it can be touched over its whole width
    }
    if (_triggerCollider)
        _triggerCollider->SetEnabled(!isBuildingOn);
}

}
