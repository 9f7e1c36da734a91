/*
 * Hands settings and pushes on to the physics library's body and reads its motion back. `moving`
 * is set only while Dynamics moves the body. Calls that need the library's body get it from
 * Moving, which may build it anew, and without one they do nothing or return zero or false. A
 * Joint keeps its settings and is removed and added again when it gets another connection. At the
 * end, the work of a fixed step is registered with the phases of the frame.
 */
#include "engine/physics/Rigidbody.h"
#include "engine/frame/Frame.h"
#include "engine/physics/Contacts.h"
#include "engine/physics/Dynamics.h"
#include "engine/physics/MovingBody.h"
#include "engine/physics/Space.h"

namespace engine {

void Rigidbody::Enabled() { Dynamics::Add(*this); }
void Rigidbody::Disabled() { Dynamics::Remove(*this); }
void Rigidbody::SetKinematic(bool value)
{
    if (_isKinematic == value) return;
    _isKinematic = value;
    if (value) Dynamics::Remove(*this);
    else if (IsOn()) Dynamics::Add(*this);
}
void Rigidbody::SetUsesGravity(bool value)
{
    _useGravity = value;
    if (moving) moving->ApplyGravity();
}
void Rigidbody::SetMass(float value)
{
    if (_mass == value) return;
    _mass = value;
    // Only marks the body. Moving builds it again when it is next asked for, so several changes in
    // a row cost one Build.
    if (moving) moving->isStale = true;
}
void Rigidbody::SetDrag(float moves, float turning)
{
    _drag = moves;
    _angularDrag = turning;
    if (moving && moving->body) moving->body->setDamping(moves, turning);
}
// The library's body, up to date; a null pointer while it is kinematic or switched off.
btRigidBody* Rigidbody::Moving() const
{
    if (!moving) return nullptr;
    Space::Sync();
    if (moving->isStale) moving->Build();
    return moving->body.get();
}
Vector3 Rigidbody::CenterOfMass() const
{
    if (!Moving()) return {};
    // The scale of the object is divided out, so the result is in its own units: 2 metres at a
    // scale of 4 give 0.5.
    Vector3 center = From(moving->center), size = Object().Scale();
    return {center.x / size.x, center.y / size.y, center.z / size.z};
}
Vector3 Rigidbody::Velocity() const
{
    btRigidBody* body = Moving();
    return body ? From(body->getLinearVelocity()) : Vector3{};
}
void Rigidbody::SetVelocity(Vector3 value)
{
    btRigidBody* body = Moving();
    if (!body) return;
    body->setLinearVelocity(To(value));
    // The library doesn't move a sleeping body, so without this the new velocity would have no
    // effect until something else wakes it.
    body->activate();
}
Vector3 Rigidbody::AngularVelocity() const
{
    btRigidBody* body = Moving();
    return body ? From(body->getAngularVelocity()) * ToDegrees : Vector3{};
}
void Rigidbody::SetAngularVelocity(Vector3 value)
{
    btRigidBody* body = Moving();
    if (!body) return;
    body->setAngularVelocity(To(value * ToRadians));
    body->activate();
}
void Rigidbody::AddImpulse(Vector3 impulse)
{
    btRigidBody* body = Moving();
    if (!body) return;
    body->applyCentralImpulse(To(impulse));
    body->activate();
}
void Rigidbody::AddImpulse(Vector3 impulse, Vector3 point)
{
    btRigidBody* body = Moving();
    if (!body) return;
    // The library wants the offset from the centre of mass along the world's axes, not a point in
    // the world.
    body->applyImpulse(To(impulse), To(point) - body->getCenterOfMassPosition());
    body->activate();
}
bool Rigidbody::IsAsleep() const
{
    btRigidBody* body = Moving();
    return body && !body->isActive();
}

void Joint::Connect(Ref<Rigidbody> other, Vector3 anchor, Vector3 axis)
{
    _connected = other;
    _anchor = anchor;
    _axis = axis;
    hangsInTheWorld = !other;
    if (!IsOn()) return;
    Dynamics::Remove(*this);
    Dynamics::Add(*this);
}
void Joint::Enabled() { Dynamics::Add(*this); }
void Joint::Disabled() { Dynamics::Remove(*this); }

COMPONENT(Rigidbody, _mass, _drag, _angularDrag, _useGravity, _isKinematic)
COMPONENT(Joint, _connected, _anchor, _axis, _swing, _twist)

// In each fixed step, bodies move first, and then triggers report.
static const bool steps = [] {
    AddToPhase(Phase::Physics, [] {
        Space::Sync();
        Dynamics::Step();
        // The bodies may have moved their objects, so Space has to catch up before Contacts looks
        // at them.
        Space::Sync();
        Contacts::Step();
    });
    AddToPhase(Phase::Navigation, Dynamics::Smooth);
    return true;
}();

}
