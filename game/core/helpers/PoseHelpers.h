// Stands ready: nothing in the game uses it yet.
#pragma once
#include "game/Game.h"

// For whoever builds places by hand: components that hold an object where it is, turn it, or leave it out now and then. Angles are in degrees.
namespace core {

// Goes with its parent, but doesn't turn with it.
class KeepPositionAndRotation : public Component
{
    void Update() override;
    Vector3 _position, _rotation;                        // from the parent; in the world
};

// Stands turned that way in the world when it comes, however its parent is turned.
class SetGlobalRotation : public Component
{
    void Created() override { Object().SetAngles(rotation); }
    Vector3 rotation;
};

// Stays under its parent as it is, whatever moves it.
class FixLocalTransform : public Component
{
    void LateUpdate() override;
    Vector3 _localPosition, _rotation, _scale{1, 1, 1};
    bool _rotationLocal = false;                         // else it is turned that way in the world
};

// Keeps looking where it looks, but never leans to a side.
class FixLookRotation : public Component
{
public:
    enum class Axis { X, Y, Z };

private:
    void LateUpdate() override;
    Axis _look = Axis::Y;                                // of the world, that is up for the look
};

// Turns towards somebody, but neither up nor down.
class LookAtTarget : public Component
{
public:
    const Ref<SceneObject>& Target() const { return _target; }
    // Turns at once.
    void SetTarget(Ref<SceneObject> value);

private:
    void Update() override;
    Ref<SceneObject> _target;
};

// One of three isn't there.
class RandomActive : public Component
{
    void Started() override;
};

}
