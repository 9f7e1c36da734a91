/*
 * Runs the fixed step of the physics and carries poses between objects and the library. Between
 * steps, changes only mark bodies as stale, drop neighbours or wake sleeping bodies. Step then
 * rebuilds what is stale, takes over poses that something else has set, fastens joints, fetches
 * the colliders nearby, simulates, and writes the poses back. Smooth later places objects between
 * the last two results. The order matters: joints need built bodies, and parents must be written
 * before the objects below them.
 */
#include "engine/physics/Dynamics.h"
#include "engine/frame/Clock.h"
#include "engine/physics/MovingBody.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Space.h"

namespace engine {

// `object` is declared after `shape`, so it is destroyed first, while the shape it points to still
// exists.
struct Neighbour
{
    std::unique_ptr<btCollisionShape> shape;
    std::unique_ptr<btCollisionObject> object;
    int neededAt = 0;
};
static std::vector<std::unique_ptr<MovingBody>> bodies;  // those of parent objects before those below them
static std::map<uint32_t, Neighbour> neighbours;         // colliders near moving bodies, by their numbers
// `constraint` is null until Step finds the bodies it needs, and again after Untie. The tie itself
// stays until its joint is removed.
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
    // Asks for joints, not for constraints, because Build needs the answer before Step has
    // fastened anything. Both ends of a joint count as tied.
    return std::any_of(ties.begin(), ties.end(), [&](const Tie& tie) { return &tie.joint->Object() == &body.Object() || tie.joint->_connected.Get() == &body; });
}
static void Wake(const Box& box)
{
    for (auto& moving : bodies)
    {
        // A body that was added since the last step has no library body yet.
        if (!moving->body || moving->body->isActive()) continue;
        btVector3 min, max;
        moving->body->getAabb(min, max);
        if (Box::Between(From(min), From(max)).Intersects({box.center, box.extents + Vector3{0.1f, 0.1f, 0.1f}})) moving->body->activate();
    }
}

// ---- joints
void Dynamics::Fasten(btRigidBody& limb, btRigidBody& other, Joint& joint, std::unique_ptr<btTypedConstraint>& constraint)
{
    // The frame of the joint, seen from both bodies: its origin is the anchor, and x points along the limb.
    btTransform place(To(FromTo({1, 0, 0}, joint._axis)), To(joint._anchor)), inWorld = PoseOf(joint.Object()) * place;
    inWorld.setOrigin(To(joint.Object().WorldMatrix().Point(joint._anchor)));
    // Both frames come from one frame in the world, so the anchors coincide at the start. The
    // library's transforms lie at the centre of mass, which is why they are used here and not the
    // poses of the objects.
    btTransform onLimb = limb.getWorldTransform().inverse() * inWorld, onOther = other.getWorldTransform().inverse() * inWorld;
    // With a given middle, the limits count from that rotation instead of the one that the limb
    // happens to have now.
    if (joint.middle) onOther.setRotation(To(*joint.middle) * place.getRotation());
    auto cone = std::make_unique<btConeTwistConstraint>(limb, other, onLimb, onOther);
    cone->setLimit(joint._swing * ToRadians, joint._swing * ToRadians, joint._twist * ToRadians, 1, 0.3f);
    // The second argument turns off collisions between the two joined bodies.
    LibraryWorld().addConstraint(cone.get(), true);
    constraint = std::move(cone);
}

// ---- colliders near moving bodies
static void TakeNeighbour(uint32_t number)
{
    auto found = neighbours.find(number);
    if (found == neighbours.end()) return;
    // The world holds a plain pointer, so the object must leave it before the entry is erased.
    LibraryWorld().removeCollisionObject(found->second.object.get());
    neighbours.erase(found);
}
static void Need(Collider& collider, int step)
{
    Neighbour& neighbour = neighbours[collider.Placed().number];
    neighbour.neededAt = step;
    // A known neighbour only gets its step renewed. Its pose isn't updated here, which is why
    // SolidMoved throws the entry away.
    if (neighbour.object) return;
    const Shape& shape = collider.Placed().shape;
    neighbour.shape = LibraryShape(shape, false);
    neighbour.object = std::make_unique<btCollisionObject>();
    neighbour.object->setCollisionShape(neighbour.shape.get());
    neighbour.object->setWorldTransform(PoseOf(shape));
    neighbour.object->setUserIndex(collider.Placed().layer);
    // Makes the library call LiftOutOfGround for contacts with this mesh.
    if (shape.kind == Shape::Kind::Mesh) neighbour.object->setCollisionFlags(neighbour.object->getCollisionFlags() | btCollisionObject::CF_CUSTOM_MATERIAL_CALLBACK);
    // The mask leaves out the static group, so neighbours are never paired with each other.
    LibraryWorld().addCollisionObject(neighbour.object.get(), btBroadphaseProxy::StaticFilter, btBroadphaseProxy::AllFilter ^ btBroadphaseProxy::StaticFilter);
}

static LayerMask holding;
void SetLayersThatHold(LayerMask layers) { holding = layers; }
bool Dynamics::DoesHold(int layer) { return holding.Has(layer); }

// ---- changes
void Dynamics::Add(Rigidbody& owner)
{
    if (owner.moving || owner._isKinematic) return;
    auto moving = std::make_unique<MovingBody>();
    moving->owner = &owner;
    // Counts the object itself too: 1 without a parent, 2 for a direct child. Inserting before the
    // first deeper body keeps parents in front.
    for (SceneObject* o = &owner.Object(); o; o = o->Parent()) moving->depth++;
    owner.moving = moving.get();
    auto after = std::find_if(bodies.begin(), bodies.end(), [&](auto& b) { return b->depth > moving->depth; });
    bodies.insert(after, std::move(moving));
}
void Dynamics::Remove(Rigidbody& owner)
{
    if (!owner.moving) return;
    // Must come before the erasing, since colliders and the library still point to this body.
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
    // The carrier is asked before the trigger flag: a collider that has just become a trigger must
    // still leave the body that carried it.
    if (collider.Placed().carrier) collider.Placed().carrier->isStale = true;
    else if (collider.IsTrigger()) return;
    else if (Ref<Rigidbody> body = collider.Body(); body && body->moving) body->moving->isStale = true;
}
void Dynamics::SolidMoved(Collider& collider)
{
    TakeNeighbour(collider.Placed().number); // if it is still near a body, the next step adds it again
    if (!bodies.empty() && !collider.IsTrigger() && !collider.Placed().carrier && DoesHold(collider.Placed().layer)) Wake(BoundsOf(collider.Placed().shape));
}
void Dynamics::Forget(Collider& collider)
{
    TakeNeighbour(collider.Placed().number);
    if (MovingBody* carrier = collider.Placed().carrier)
    {
        carrier->isStale = true;
        // The form holds plain pointers to the shapes of the parts, so the shape is taken out
        // before erasing the part frees it.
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
        // `left` is the pose that was last written to the object. Any difference means that
        // something else has moved it; the body then jumps there and keeps its velocity.
        if (IsSame(now, moving->left)) continue;
        moving->left = moving->now = now; // moved by something else than the physics
        moving->body->setWorldTransform(now * btTransform(btMatrix3x3::getIdentity(), moving->center));
        moving->body->activate();
    }
    for (Tie& tie : ties)
    {
        // A joint whose bodies aren't all there yet is tried again in each step.
        if (tie.constraint) continue;
        Joint& joint = *tie.joint;
        Ref<Rigidbody> own = joint.Object().GetInParents<Rigidbody>();
        if (!own || !own->moving || (!joint.hangsInTheWorld && (!joint._connected || !joint._connected->moving))) continue;
        Fasten(*own->moving->body, joint.hangsInTheWorld ? btTypedConstraint::getFixedBody() : *joint._connected->moving->body, joint, tie.constraint);
    }
    for (auto& moving : bodies)
    {
        if (!moving->body->isActive()) continue;
        // The box is stretched by the way of one step, so that a fast body finds what it is about
        // to reach. At 10 m/s and 0.02 s that is 0.2 m.
        btVector3 low, high, way = moving->body->getLinearVelocity() * FixedDeltaTime;
        moving->body->getAabb(low, high);
        Box around = Box::Between(From(low), From(high));
        around.Encapsulate(around.Min() + From(way));
        around.Encapsulate(around.Max() + From(way));
        around.extents += {0.1f, 0.1f, 0.1f};
        Space::Near(around, true, false, holding, [](Collider& collider) { if (!collider.Placed().carrier) Need(collider, step); });
    }
    for (auto now = neighbours.begin(); now != neighbours.end();)
    {
        uint32_t number = now->first;
        // Kept for a while, to spare a body that goes back and forth the rebuilding. Last needed
        // in step 100, a neighbour stays through step 149 and goes in step 150. The iterator moves
        // on first, because TakeNeighbour erases the entry.
        bool isNeeded = now++->second.neededAt + 50 > step;
        if (!isNeeded) TakeNeighbour(number);
    }
    // With 0 substeps the library makes exactly one step of the given length and doesn't divide
    // the time itself.
    LibraryWorld().stepSimulation(FixedDeltaTime, 0);
    for (auto& moving : bodies)
        if (!moving->body->isActive()) moving->awakeFor = 0;
        else if (moving->body->getNumConstraintRefs()) moving->NoteRest();
    for (auto& moving : bodies) // parents first, since they move the objects below them
    {
        moving->before = moving->now;
        // A sleeping body is still written when its object stands elsewhere, for example where
        // Smooth left it or where a parent has carried it.
        if (!moving->body->isActive() && IsSame(PoseOf(moving->owner->Object()), moving->now)) continue;
        moving->now = moving->body->getWorldTransform() * btTransform(btMatrix3x3::getIdentity(), -moving->center);
        moving->Leave(moving->now);
    }
}
void Dynamics::Smooth()
{
    static std::vector<MovingBody*> between;
    between.clear();
    // All bodies are chosen before the first one is placed. Placing a parent moves the objects
    // below it, which would then look as if something else had moved them.
    for (auto& moving : bodies)                          // without those that something else has moved since
        if (moving->body && !IsSame(moving->before, moving->now) && IsSame(PoseOf(moving->owner->Object()), moving->left)) between.push_back(moving.get());
    double steps = Time() / 0.02;
    // At 1.01 s, 50.5 steps give a share of 0.5. At 49.996 steps the tolerance already counts step
    // 50, and the share of -0.004 becomes 0; without it, it would be 0.996.
    float share = Clamp01(float(steps - std::floor(steps + 0.005))); // share of the time to the next step, with the same tolerance as in RunFrame
    for (MovingBody* moving : between)
    {
        btTransform pose(moving->before.getRotation().slerp(moving->now.getRotation(), share), moving->before.getOrigin().lerp(moving->now.getOrigin(), share));
        if (!IsSame(pose, moving->left)) moving->Leave(pose);
    }
}

}
