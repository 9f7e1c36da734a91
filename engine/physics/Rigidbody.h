#pragma once
#include "engine/object/Component.h"
#include <memory>
#include <optional>

class btRigidBody;

namespace engine {

struct MovingBody;

// Lets an object fall, roll and be pushed. Its shape are the solid colliders on the object and below it. The physics moves the object; when
// something else does, the body goes on from there. A kinematic body isn't moved by the physics, but pushes others.
class Rigidbody : public Component
{
public:
    bool IsKinematic() const { return _isKinematic; }
    void SetKinematic(bool value);
    bool UsesGravity() const { return _useGravity; }
    void SetUsesGravity(bool value);
    // In kilograms.
    float Mass() const { return _mass; }
    void SetMass(float value);
    // Sets the share of its velocity and of its rotation that it loses in a second.
    void SetDrag(float moving, float turning);
    // The middle of its colliders, relative to its object.
    Vector3 CenterOfMass() const;

    // In metres per second; zero while it is kinematic.
    Vector3 Velocity() const;
    void SetVelocity(Vector3 value);
    // In degrees per second about each axis.
    Vector3 AngularVelocity() const;
    void SetAngularVelocity(Vector3 value);
    // Pushes it, at its centre of mass or at a point in the world. Does nothing while it is kinematic.
    void AddImpulse(Vector3 impulse);
    void AddImpulse(Vector3 impulse, Vector3 point);
    // Whether it has come to rest. It wakes up when something touches it.
    bool IsAsleep() const;

private:
    friend class Dynamics;
    friend struct MovingBody;
    void Enabled() override;
    void Disabled() override;
    btRigidBody* Moving() const;

    float _mass = 1, _drag = 0, _angularDrag = 0.05f;
    bool _useGravity = true, _isKinematic = false;
    MovingBody* moving = nullptr;                        // a null pointer while the physics doesn't move it
};

// Connects the body of its object to another one, or to a point in the world. A Ragdoll connects limbs with it. It only works while the physics moves both.
class Joint : public Component
{
public:
    // Connects it to another body, or with none to the world. `anchor` is the common point and `axis` the direction along the limb, both relative to this object.
    void Connect(Ref<Rigidbody> other, Vector3 anchor, Vector3 axis);
    const Ref<Rigidbody>& Other() const { return _connected; }
    // Its rotation relative to the other body in the middle of its limits, if SetLimits was given one.
    const std::optional<Quaternion>& Middle() const { return middle; }
    // Sets how many degrees it can bend to each side, and turn about its axis. `straight` is its rotation relative to the other body in the middle
    // of these limits; without it, that is its rotation when the two are connected. A connection that already exists keeps its limits.
    void SetLimits(float swing, float twist, std::optional<Quaternion> straight = {}) { _swing = swing, _twist = twist, middle = straight; }

private:
    friend class Dynamics;
    friend struct MovingBody;
    void Created() override { hangsInTheWorld = !_connected; }
    void Enabled() override;
    void Disabled() override;

    bool hangsInTheWorld = false;                        // only read at the start: when the other body is destroyed, this one isn't connected to the world
    Ref<Rigidbody> _connected;                           // none: it is connected to the world
    Vector3 _anchor;                                     // the common point, relative to this object
    Vector3 _axis{0, 1, 0};                              // the direction along the limb, relative to this object
    float _swing = 40, _twist = 20;
    std::optional<Quaternion> middle;
};

}
