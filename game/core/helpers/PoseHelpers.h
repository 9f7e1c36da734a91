// Stands ready: nothing in the game uses it yet.
#pragma once
#include "game/Game.h"

// Components for places that are built by hand. They hold an object in its pose, turn it, or leave it out at random. Angles are in degrees.
namespace core {

// Moves with its parent, but doesn't turn with it.
class KeepPositionAndRotation : public Component
{
    void Update() override;
    Vector3 _position, _rotation;                        // _position from the parent; _rotation in the world
};

// Gives its object a rotation in the world once, when it is created, however its parent is turned.
class SetGlobalRotation : public Component
{
    void Created() override { Object().SetAngles(rotation); }
    Vector3 rotation;
};

// Keeps its object's position, rotation and scale under its parent, whatever changes them.
class FixLocalTransform : public Component
{
    void LateUpdate() override;
    Vector3 _localPosition, _rotation, _scale{1, 1, 1};
    bool _rotationLocal = false;                         // false: _rotation is in the world
};

// Keeps its object upright: it goes on facing where it faces, but never leans to a side.
class FixLookRotation : public Component
{
public:
    enum class Axis { X, Y, Z };

private:
    void LateUpdate() override;
    Axis _look = Axis::Y;                                // the world's axis that counts as up
};

// Turns its object towards a target, without looking up or down.
class LookAtTarget : public Component
{
public:
    const Ref<SceneObject>& Target() const { return _target; }
    void SetTarget(Ref<SceneObject> value);

private:
    void Update() override;
    Ref<SceneObject> _target;
};

// Switches its object off at the start in one of three cases.
class RandomActive : public Component
{
    void Started() override;
};

}
