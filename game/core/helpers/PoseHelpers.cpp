/*
 * Small components that correct an object's pose while the game runs, or decide once whether it is
 * there. Those that run in each frame compare before they set, or wait until the object has moved.
 * They share no state, but several set their rotation through Turn.
 */
#include "game/core/helpers/PoseHelpers.h"
#include "engine/base/Random.h"

namespace core {

COMPONENT(KeepPositionAndRotation, _position, _rotation)
COMPONENT(SetGlobalRotation, rotation)
COMPONENT(FixLocalTransform, _localPosition, _rotation, _scale, _rotationLocal)
COMPONENT(FixLookRotation, _look)
COMPONENT(LookAtTarget, _target)
COMPONENT(RandomActive)

// Sets a rotation only when it differs: otherwise the object would be drawn anew for nothing.
static void Turn(SceneObject& object, Quaternion rotation)
{
    if (object.Rotation() != rotation)
        object.SetRotation(rotation);
}

void KeepPositionAndRotation::Update()
{
    if (!Object().HasMoved())
        return;
    // Only the parent's position is added, not its rotation. With _position (1, 0, 0) and a parent
    // at (10, 0, 5) the object stands at (11, 0, 5), however the parent is turned.
    Object().SetPosition(_position + (Object().Parent() ? Object().Parent()->Position() : Vector3()));
    Object().SetAngles(_rotation);
    // Comes last, so that the changes made just above don't count as a new move in the next frame.
    Object().ClearMoved();
}

void FixLocalTransform::LateUpdate()
{
    SceneObject& object = Object();
    Quaternion rotation = Rotation(_rotation);
    // With a rotation in the world, the current local rotation is passed on unchanged here, and
    // Turn sets the right one below.
    if (object.LocalPosition() != _localPosition || (_rotationLocal && object.LocalRotation() != rotation))
        object.SetLocalPose(_localPosition, _rotationLocal ? rotation : object.LocalRotation());
    if (object.LocalScale() != _scale)
        object.SetLocalScale(_scale);
    if (!_rotationLocal)
        Turn(object, rotation);
}

void FixLookRotation::LateUpdate()
{
    constexpr Vector3 axes[] = {{1, 0, 0}, {0, 1, 0}, {0, 0, 1}};
    // The enum's values index the axes, so both must keep the order X, Y, Z.
    Turn(Object(), LookRotation(Object().Forward(), axes[size_t(_look)]));
}

void LookAtTarget::SetTarget(Ref<SceneObject> value)
{
    _target = value;
    // Turns the object at once instead of in the next update.
    Update();
}
void LookAtTarget::Update()
{
    if (!_target)
        return;
    Vector3 way = _target->Position() - Object().Position();
    way.y = 0;
    // A target straight above or below leaves no direction to face, so the object keeps its
    // rotation.
    if (way != Vector3())
        Turn(Object(), LookRotation(way));
}

void RandomActive::Started()
{
    if (SharedRandom().Range(0, 3) == 0)
        Object().SetActive(false);
}

}
