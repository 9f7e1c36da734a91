#include "engine/physics/Dynamics.h"
#include "engine/frame/Clock.h"
#include "engine/physics/MovingBody.h"
#include "engine/physics/Space.h"

namespace engine {

static bool IsSame(const btTransform& a, const btTransform& b)
{
    return (a.getOrigin() - b.getOrigin()).length2() < 1e-8f && (a.getBasis()[0] - b.getBasis()[0]).length2() + (a.getBasis()[1] - b.getBasis()[1]).length2() < 1e-6f;
}

struct Neighbour
{
    std::unique_ptr<btCollisionShape> shape;
    std::unique_ptr<btCollisionObject> object;
    int neededAt = 0;
};
static std::vector<std::unique_ptr<MovingBody>> bodies;  // parents before what hangs below them
static std::map<uint32_t, Neighbour> neighbours;         // by the collider's number
struct Tie { Joint* joint; std::unique_ptr<btTypedConstraint> constraint; };
static std::vector<Tie> ties;

void Dynamics::Untie(MovingBody& moving)
{
    const btRigidBody* body = moving.body.get();
    for (Tie& tie : ties)
        if (tie.constraint && (&tie.constraint->getRigidBodyA() == body || &tie.constraint->getRigidBodyB() == body))
        {
            LibraryWorld().removeConstraint(tie.constraint.get());
            tie.constraint.reset();
        }
}
bool Dynamics::IsTied(const Rigidbody& body)
{
    return std::any_of(ties.begin(), ties.end(), [&](const Tie& tie) { return &tie.joint->Object() == &body.Object() || tie.joint->_connected.Get() == &body; });
}
static void Wake(const Box& box)
{
    for (auto& moving : bodies)
    {
        if (!moving->body || moving->body->isActive()) continue;
        btVector3 min, max;
        moving->body->getAabb(min, max);
        if (Box::Between(From(min), From(max)).Intersects({box.center, box.extents + Vector3{0.1f, 0.1f, 0.1f}})) moving->body->activate();
    }
}

// ---- ties between bodies
static void Fasten(Tie& tie, btRigidBody& limb, btRigidBody& other, const Matrix& matrix, Vector3 anchor, Vector3 axis, float swing, float twist)
{
    // Both share a point, with x along the limb; how they are turned now is the middle of what the joint allows.
    Quaternion along = FromTo({1, 0, 0}, matrix.Direction(axis));
    btTransform place(To(along), To(matrix.Point(anchor)));
    auto constraint = std::make_unique<btConeTwistConstraint>(limb, other, limb.getWorldTransform().inverse() * place, other.getWorldTransform().inverse() * place);
    constraint->setLimit(swing * ToRadians, swing * ToRadians, twist * ToRadians, 1, 0.1f);
    LibraryWorld().addConstraint(constraint.get(), true);
    tie.constraint = std::move(constraint);
}

// ---- what stands near moving bodies
static void TakeNeighbour(uint32_t number)
{
    auto found = neighbours.find(number);
    if (found == neighbours.end()) return;
    LibraryWorld().removeCollisionObject(found->second.object.get());
    neighbours.erase(found);
}
static void Need(Collider& collider, int step)
{
    Neighbour& neighbour = neighbours[collider.Placed().number];
    neighbour.neededAt = step;
    if (neighbour.object) return;
    const Shape& shape = collider.Placed().shape;
    neighbour.shape = LibraryShape(shape, false);
    neighbour.object = std::make_unique<btCollisionObject>();
    neighbour.object->setCollisionShape(neighbour.shape.get());
    neighbour.object->setWorldTransform(PoseOf(shape));
    neighbour.object->setUserIndex(collider.Placed().layer);
    LibraryWorld().addCollisionObject(neighbour.object.get(), btBroadphaseProxy::StaticFilter, btBroadphaseProxy::AllFilter ^ btBroadphaseProxy::StaticFilter);
}

// ---- what the others tell
void Dynamics::Add(Rigidbody& owner)
{
    if (owner.moving || owner._isKinematic) return;
    auto moving = std::make_unique<MovingBody>();
    moving->owner = &owner;
    for (SceneObject* o = &owner.Object(); o; o = o->Parent()) moving->depth++;
    owner.moving = moving.get();
    auto after = std::find_if(bodies.begin(), bodies.end(), [&](auto& b) { return b->depth > moving->depth; });
    bodies.insert(after, std::move(moving));
}
void Dynamics::Remove(Rigidbody& owner)
{
    if (!owner.moving) return;
    owner.moving->TakeOut();
    std::erase_if(bodies, [&](auto& b) { return b.get() == owner.moving; });
    owner.moving = nullptr;
}
void Dynamics::Add(Joint& joint) { ties.push_back({&joint, nullptr}); }
void Dynamics::Remove(Joint& joint)
{
    for (Tie& tie : ties)
        if (tie.joint == &joint && tie.constraint) LibraryWorld().removeConstraint(tie.constraint.get());
    std::erase_if(ties, [&](Tie& tie) { return tie.joint == &joint; });
}
void Dynamics::PartsChanged(Collider& collider)
{
    if (bodies.empty()) return;
    if (collider.Placed().carrier) collider.Placed().carrier->isStale = true;
    else if (collider.IsTrigger()) return;
    else if (Ref<Rigidbody> body = collider.Body(); body && body->moving) body->moving->isStale = true;
}
void Dynamics::SolidMoved(Collider& collider)
{
    TakeNeighbour(collider.Placed().number); // it comes back where it is now, if it is still near
    if (!bodies.empty() && !collider.IsTrigger() && !collider.Placed().carrier) Wake(BoundsOf(collider.Placed().shape));
}
void Dynamics::Forget(Collider& collider)
{
    TakeNeighbour(collider.Placed().number);
    if (MovingBody* carrier = collider.Placed().carrier)
    {
        carrier->isStale = true;
        for (MovingBody::Part& part : carrier->parts)
            if (part.collider == &collider) carrier->form.removeChildShape(part.shape.get());
        std::erase_if(carrier->parts, [&](MovingBody::Part& part) { return part.collider == &collider; });
        collider.Placed().carrier = nullptr;
    }
    if (!bodies.empty() && !collider.IsTrigger()) Wake(BoundsOf(collider.Placed().shape));
}

// ---- the step
void Dynamics::Step()
{
    static int step = 0;
    step++;
    if (bodies.empty())
    {
        while (!neighbours.empty()) TakeNeighbour(neighbours.begin()->first);
        return;
    }
    for (auto& moving : bodies)
    {
        if (moving->isStale || moving->HasOtherForm()) moving->Build();
        btTransform now = PoseOf(moving->owner->Object());
        if (IsSame(now, moving->left)) continue;
        moving->left = now; // moved by hand
        moving->body->setWorldTransform(now * btTransform(btMatrix3x3::getIdentity(), moving->center));
        moving->body->activate();
    }
    for (Tie& tie : ties)
    {
        if (tie.constraint) continue;
        Joint& joint = *tie.joint;
        Ref<Rigidbody> own = joint.Object().GetInParents<Rigidbody>();
        if (!own || !own->moving || (!joint.hangsInTheWorld && (!joint._connected || !joint._connected->moving))) continue;
        Fasten(tie, *own->moving->body, joint.hangsInTheWorld ? btTypedConstraint::getFixedBody() : *joint._connected->moving->body,
               joint.Object().WorldMatrix(), joint._anchor, joint._axis, joint._swing, joint._twist);
    }
    for (auto& moving : bodies)
    {
        if (!moving->body->isActive()) continue;
        btVector3 low, high, way = moving->body->getLinearVelocity() * FixedDeltaTime;
        moving->body->getAabb(low, high);
        Box around = Box::Between(From(low), From(high));
        around.Encapsulate(around.Min() + From(way));
        around.Encapsulate(around.Max() + From(way));
        around.extents += {0.1f, 0.1f, 0.1f};
        Space::Near(around, true, false, [](Collider& collider) { if (!collider.Placed().carrier) Need(collider, step); });
    }
    for (auto now = neighbours.begin(); now != neighbours.end();)
    {
        uint32_t number = now->first;
        bool isNeeded = now++->second.neededAt + 50 > step;
        if (!isNeeded) TakeNeighbour(number);
    }
    LibraryWorld().stepSimulation(FixedDeltaTime, 0);
    for (auto& moving : bodies) // parents first, since they take with them what hangs below
    {
        SceneObject& object = moving->owner->Object();
        if (!moving->body->isActive() && IsSame(PoseOf(object), moving->left)) continue;
        btTransform pose = moving->body->getWorldTransform() * btTransform(btMatrix3x3::getIdentity(), -moving->center);
        object.SetRotation(From(pose.getRotation()));
        object.SetPosition(From(pose.getOrigin()));
        moving->left = PoseOf(object);
    }
}

}
