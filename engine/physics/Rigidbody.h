#pragma once
#include "engine/object/Component.h"
#include <memory>
#include <optional>

class btRigidBody;

namespace engine {

struct MovingBody;

// Lets an object fall, roll and be pushed, with the solid colliders on it and below it. The physics moves the object then;
// moving it by hand puts the body there. A kinematic one stays where its object is, and pushes others.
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
    // The share of its speed, and of its turning, that it loses in a second.
    void SetDrag(float moving, float turning);
    // A point under its object: the middle of its colliders.
    Vector3 CenterOfMass() const;

    // Metres a second; zero while it is kinematic.
    Vector3 Velocity() const;
    void SetVelocity(Vector3 value);
    // Degrees a second about each axis.
    Vector3 AngularVelocity() const;
    void SetAngularVelocity(Vector3 value);
    // A push at once, at its centre of mass or at a point in the world. Nothing while it is kinematic.
    void AddImpulse(Vector3 impulse);
    void AddImpulse(Vector3 impulse, Vector3 point);
    // It has come to rest, until something touches it.
    bool IsAsleep() const;

private:
    friend class Dynamics;
    friend struct MovingBody;
    void Enabled() override;
    void Disabled() override;
    btRigidBody* Moving() const;

    float _mass = 1, _drag = 0, _angularDrag = 0.05f;
    bool _useGravity = true, _isKinematic = false;
    MovingBody* moving = nullptr;                        // while the physics moves it
};

// Ties the body of its object to another, or to the world: a limb of a fallen body. It holds while the physics moves both.
class Joint : public Component
{
public:
    // To another body, or to the world; the point and the way along the limb are under this object.
    void Connect(Ref<Rigidbody> other, Vector3 anchor, Vector3 axis);
    const Ref<Rigidbody>& Other() const { return _connected; }
    // How its object is turned against the other one in the middle of its limits, when that was said.
    const std::optional<Quaternion>& Middle() const { return middle; }
    // How far it bends to each side, and turns about itself, in degrees; and how it is turned against the other body in the middle
    // of that: without a word as it is when the two are let go. From the next connection on.
    void SetLimits(float swing, float twist, std::optional<Quaternion> straight = {}) { _swing = swing, _twist = twist, middle = straight; }

private:
    friend class Dynamics;
    friend struct MovingBody;
    void Created() override { hangsInTheWorld = !_connected; }
    void Enabled() override;
    void Disabled() override;

    bool hangsInTheWorld = false;                        // said once: the death of the other body ties nothing to the world
    Ref<Rigidbody> _connected;                           // none: the world
    Vector3 _anchor;                                     // the point that both share, under this object
    Vector3 _axis{0, 1, 0};                              // along the limb, under this object
    float _swing = 40, _twist = 20;
    std::optional<Quaternion> middle;
};

}
