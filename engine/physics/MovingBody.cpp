/*
 * Builds the library's counterpart of a Rigidbody and sets up the one library world that all
 * bodies share. Build gathers the colliders of the owner as parts, joins them into one form round
 * their common centre, and makes a new body that keeps the old velocity. The library places a body
 * by that centre and the game by the origin of its object, so each pose that crosses over is
 * shifted by `center`. Leave writes a pose to the object and remembers it in `left`, by which
 * Build and Dynamics notice moves from elsewhere.
 */
#include "engine/physics/MovingBody.h"
#include "engine/frame/Clock.h"
#include "engine/physics/Dynamics.h"
#include "engine/physics/Physics.h"
#include "engine/physics/TriangleMesh.h"
#include <BulletCollision/CollisionDispatch/btCollisionObjectWrapper.h>
#include <BulletCollision/CollisionShapes/btConvexHullShape.h>
#include <BulletCollision/CollisionShapes/btScaledBvhTriangleMeshShape.h>
#include <BulletCollision/CollisionShapes/btShapeHull.h>
#include <BulletCollision/CollisionShapes/btTriangleShape.h>

namespace engine {

btTransform PoseOf(const Shape& shape)
{
    const Vector3* a = shape.axes;
    // The matrix is given row by row, so the axes of the shape become its columns.
    return btTransform({a[0].x, a[1].x, a[2].x, a[0].y, a[1].y, a[2].y, a[0].z, a[1].z, a[2].z}, To(shape.center));
}
struct LayerFilter : btOverlapFilterCallback
{
    bool needBroadphaseCollision(btBroadphaseProxy* a, btBroadphaseProxy* b) const override
    {
        auto layer = [](btBroadphaseProxy* proxy) { return static_cast<btCollisionObject*>(proxy->m_clientObject)->getUserIndex(); };
        auto trunk = [](btBroadphaseProxy* proxy) { return static_cast<btCollisionObject*>(proxy->m_clientObject)->getUserPointer(); };
        // Neighbours have no trunk. Their null pointers must not count as equal, hence the first
        // test.
        if (trunk(a) && trunk(a) == trunk(b)) return false; // limbs of the same body overlap at their joints
        return (a->m_collisionFilterGroup & b->m_collisionFilterMask) && (b->m_collisionFilterGroup & a->m_collisionFilterMask) && LayersMeet(layer(a), layer(b));
    }
};
// Pushes bodies that are stuck in the ground upwards. The library itself would push them to the nearer side, which can be below the ground.
static bool LiftOutOfGround(btManifoldPoint& contact, const btCollisionObjectWrapper* one, int, int, const btCollisionObjectWrapper* other, int, int)
{
    if (one->getCollisionShape()->getShapeType() == TRIANGLE_SHAPE_PROXYTYPE) std::swap(one, other);
    if (other->getCollisionShape()->getShapeType() != TRIANGLE_SHAPE_PROXYTYPE || !one->getCollisionShape()->isConvex()) return false;
    auto& triangle = static_cast<const btTriangleShape&>(*other->getCollisionShape());
    btVector3 up;
    triangle.calcNormal(up);
    up = other->getWorldTransform().getBasis() * up;
    // Only for triangles within 60 degrees of level, as the cosine of 60 is 0.5, and only when the
    // contact's normal points below the surface.
    if (up.y() < 0.5f || contact.m_normalWorldOnB.dot(up) >= 0) return false;
    auto& form = static_cast<const btConvexShape&>(*one->getCollisionShape());
    // A vector times a matrix multiplies by the transpose, which turns the downward direction into
    // the space of the body. The result is its deepest point below the triangle.
    btVector3 lowest = one->getWorldTransform() * form.localGetSupportingVertex(-up * one->getWorldTransform().getBasis());
    // Negative below the surface: a point 0.2 under it gives -0.2, and subtracting `up` times that
    // puts the other contact point exactly on the plane.
    contact.m_distance1 = up.dot(lowest - other->getWorldTransform() * triangle.m_vertices1[0]);
    contact.m_normalWorldOnB = up;
    contact.m_positionWorldOnA = lowest;
    contact.m_positionWorldOnB = lowest - up * contact.m_distance1;
    // The library works out the contact anew from these local points in later steps, so they must
    // match the changed world points.
    contact.m_localPointA = one->getCollisionObject()->getWorldTransform().invXform(contact.m_positionWorldOnA);
    contact.m_localPointB = other->getCollisionObject()->getWorldTransform().invXform(contact.m_positionWorldOnB);
    return true;
}
// Memory for the contacts of a few bodies; more is added when it is needed. With the library's default of 4,096, the first body that falls would take long.
static btDefaultCollisionConstructionInfo FewContacts()
{
    btDefaultCollisionConstructionInfo few;
    few.m_defaultMaxPersistentManifoldPoolSize = few.m_defaultMaxCollisionAlgorithmPoolSize = 256;
    return few;
}
struct Library
{
    btDefaultCollisionConfiguration configuration{FewContacts()};
    btCollisionDispatcher dispatcher{&configuration};
    btDbvtBroadphase broadphase;
    btSequentialImpulseConstraintSolver solver;
    // Declared after the four members whose addresses it takes, so that they exist before it.
    btDiscreteDynamicsWorld world{&dispatcher, &broadphase, &solver, &configuration};
    LayerFilter filter;
    Library()
    {
        broadphase.getOverlappingPairCache()->setOverlapFilterCallback(&filter);
        world.getSolverInfo().m_erp = 0.1f; // corrects joints slowly; otherwise limbs that lie on each other tremble for ever
        gDeactivationTime = 0.7f; // seconds that a body lies still before it sleeps
        gContactAddedCallback = LiftOutOfGround;
    }
};
btDiscreteDynamicsWorld& LibraryWorld() { static Library& library = *new Library; return library.world; } // never destroyed, since some bodies end very late

std::unique_ptr<btCollisionShape> LibraryShape(const Shape& shape, bool moves)
{
    if (shape.kind == Shape::Kind::Sphere) return std::make_unique<btSphereShape>(shape.radius);
    // The library wants the length of the straight part alone, and `extents.y` is half of it: 0.5
    // becomes 1.
    if (shape.kind == Shape::Kind::Capsule) return std::make_unique<btCapsuleShape>(shape.radius, shape.extents.y * 2);
    if (shape.kind == Shape::Kind::Box) return std::make_unique<btBoxShape>(To(shape.extents));
    // The tree is borrowed from the mesh and only scaled, so the mesh must outlive this shape.
    if (!moves) return std::make_unique<btScaledBvhTriangleMeshShape>(shape.mesh->Tree(), To(shape.extents));
    // A moving mesh is replaced by its convex hull with a small number of corners.
    constexpr float margin = 0.01f;
    auto all = std::make_unique<btConvexHullShape>();
    for (Vector3 point : shape.mesh->Points()) all->addPoint(To(Scale(point, shape.extents)), false);
    // Adding points with `false` puts off the bounding box, which is then worked out once for all
    // of them.
    all->recalcLocalAabb();
    all->setMargin(0);
    btShapeHull hull(all.get());
    // Fewer than four corners enclose no volume; then the hull of all points stays. The stride is
    // given because a btVector3 is larger than its three coordinates.
    if (hull.buildHull(0) && hull.numVertices() > 3) all = std::make_unique<btConvexHullShape>(&hull.getVertexPointer()->x(), hull.numVertices(), int(sizeof(btVector3)));
    all->setMargin(margin);
    return all;
}

void MovingBody::TakeOut()
{
    // Colliders must forget this body before it goes or is built again, since Dynamics follows
    // their `carrier`.
    for (Part& part : parts) part.collider->Placed().carrier = nullptr;
    parts.clear();
    if (!body) return;
    // Constraints refer to the body, so they leave the world before it does. Step fastens them
    // again after the next Build.
    Dynamics::Untie(*this);
    LibraryWorld().removeRigidBody(body.get());
}
void MovingBody::Build()
{
    btVector3 velocity{0, 0, 0}, turning{0, 0, 0};
    // Read before the old body is replaced, so that a change of shape doesn't stop a moving body.
    if (body) velocity = body->getLinearVelocity(), turning = body->getAngularVelocity();
    TakeOut();
    isStale = false;
    btTransform shown = PoseOf(owner->Object()), toObject = shown.inverse();
    // If the object is still where the physics left it, `now` stays. The shown pose may lie
    // between two steps because of Smooth, and taking it would set the body back a little.
    if (!body || !IsSame(shown, left)) now = shown;      // it is new, or something else has moved it
    left = shown;
    btVector3 middle{0, 0, 0};
    float volume = 0;
    for (const Ref<Collider>& collider : owner->Object().GetAllInChildren<Collider>())
    {
        Collider::Placement& placed = collider->Placed();
        // Leaves out colliders below a nested Rigidbody, which belong to that one.
        if (!placed.leaf || collider->IsTrigger() || collider->Body().Get() != owner || !Dynamics::DoesHold(placed.layer)) continue;
        placed.carrier = this;
        const Shape& shape = placed.shape;
        parts.push_back({collider.Get(), shape, toObject * PoseOf(shape), LibraryShape(shape, true)});
        Box bounds = BoundsOf(shape);
        // Each part weighs as much as its bounding box is large, and the lower limit lets flat
        // parts count too. Boxes of volume 1 at x = 0 and 3 at x = 4 put the centre at x = 3.
        float share = std::max(bounds.extents.x * bounds.extents.y * bounds.extents.z, 1e-6f);
        middle += (toObject * To(bounds.center)) * share;
        volume += share;
    }
    center = volume > 0 ? middle / volume : middle;
    while (form.getNumChildShapes()) form.removeChildShapeByIndex(0);
    for (Part& part : parts)
    {
        btTransform pose = part.pose;
        // The library turns a body about the origin of its form, so the parts are moved until the
        // centre of mass lies there.
        pose.setOrigin(pose.getOrigin() - center);
        form.addChildShape(pose, part.shape.get());
    }
    // The library takes a mass of 0 for a body that can't move, so the mass has a lower limit.
    float mass = std::max(owner->_mass, 1e-3f);
    // Used as it stands for a body without parts. An inertia of 0 would keep it from turning.
    btVector3 inertia{mass * 0.01f, mass * 0.01f, mass * 0.01f};
    if (!parts.empty()) form.calculateLocalInertia(mass, inertia);

    btRigidBody::btRigidBodyConstructionInfo info(mass, nullptr, &form, inertia);
    info.m_additionalDamping = Dynamics::IsTied(*owner); // only for limbs, which tremble otherwise; other bodies would fall over too slowly
    info.m_rollingFriction = info.m_spinningFriction = 0.02f; // with more, a body could stay upright on its tip
    info.m_linearSleepingThreshold = 0.2f;
    info.m_angularSleepingThreshold = Dynamics::IsTied(*owner) ? 1.5f : 0.3f;
    body = std::make_unique<btRigidBody>(info);
    body->setWorldTransform(now * btTransform(btMatrix3x3::getIdentity(), center));
    body->setInterpolationWorldTransform(body->getWorldTransform());
    body->setLinearVelocity(velocity);
    body->setAngularVelocity(turning);
    body->setDamping(owner->_drag, owner->_angularDrag);
    body->setUserIndex(owner->Object().Layer());
    Rigidbody* trunk = owner;
    // Climbs from joint to joint to the body that hangs on no other, so that all limbs get the
    // same pointer for LayerFilter. The fixed count ends the search even if joints form a circle.
    for (int i = 0; i < 32; i++)
        if (Ref<Joint> joint = trunk->Object().Get<Joint>(); joint && joint->_connected) trunk = joint->_connected.Get();
    body->setUserPointer(trunk);
    if (!parts.empty()) // so that a fast body doesn't fall through thin ground
    {
        btVector3 low, high;
        form.getAabb(btTransform::getIdentity(), low, high);
        float thinnest = std::min({high.x() - low.x(), high.y() - low.y(), high.z() - low.z()});
        // Half the thinnest side is how far the body may move in a step before the library sweeps
        // a sphere along its way. A plank 0.2 thick gives 0.1, and a sphere of radius 0.05.
        body->setCcdMotionThreshold(thinnest / 2);
        body->setCcdSweptSphereRadius(thinnest / 4);
    }
    // Set before the body is added, because adding would otherwise give it the gravity of the
    // world.
    body->setFlags(body->getFlags() | BT_DISABLE_WORLD_GRAVITY);
    LibraryWorld().addRigidBody(body.get());
    ApplyGravity();
}
void MovingBody::Leave(const btTransform& pose)
{
    SceneObject& object = owner->Object();
    object.SetRotation(From(pose.getRotation()));
    object.SetPosition(From(pose.getOrigin()));
    // Read back from the object instead of copied from `pose`, so that rounding on the way isn't
    // taken for a move by something else.
    left = PoseOf(object);
}
void MovingBody::NoteRest()
{
    constexpr float near = 0.03f, straight = 0.15f;      // metres, radians; these grow the longer it has been moving
    const btTransform& now = body->getWorldTransform();
    // The slack grows by 0.6 for each second awake. After 5 seconds it is 4, which allows 0.12
    // metres and 0.6 radians. Step sets `awakeFor` to 0 once the body sleeps.
    float slack = 1 + 0.6f * (awakeFor += FixedDeltaTime);
    if ((now.getOrigin() - restsAt.getOrigin()).length() > near * slack || now.getRotation().angleShortestPath(restsAt.getRotation()) > straight * slack)
    {
        restsAt = now;
        restsFor = 0;
    }
    else if ((restsFor += FixedDeltaTime) > gDeactivationTime) body->setActivationState(WANTS_DEACTIVATION);
}
bool MovingBody::HasOtherForm() const
{
    // Parts are compared in the space of the object, so moving the whole body doesn't count, but
    // moving or scaling a collider on a child does.
    btTransform toObject = PoseOf(owner->Object()).inverse();
    for (const Part& part : parts)
    {
        const Shape &now = part.collider->Placed().shape, &then = part.built;
        btTransform pose = toObject * PoseOf(now);
        // Lengths are squared here: 1e-5 means about 3 millimetres. Two rows of the rotation are
        // enough, since they determine the third.
        if (!(now.extents == then.extents) || std::abs(now.radius - then.radius) > 1e-4f || (pose.getOrigin() - part.pose.getOrigin()).length2() > 1e-5f
            || (pose.getBasis()[0] - part.pose.getBasis()[0]).length2() + (pose.getBasis()[1] - part.pose.getBasis()[1]).length2() > 1e-4f) return true;
    }
    return false;
}

}
