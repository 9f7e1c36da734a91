#pragma once
#include "engine/object/SceneObject.h"
#include "engine/physics/Rigidbody.h"
#include "engine/physics/Shape.h"
#include <btBulletDynamicsCommon.h>

// The physics library's side of a moving body. For this folder's own .cpp files.
namespace engine {

class Collider;

inline btVector3 To(Vector3 v) { return {v.x, v.y, v.z}; }
inline btQuaternion To(Quaternion q) { return {q.x, q.y, q.z, q.w}; }
inline Vector3 From(const btVector3& v) { return {v.x(), v.y(), v.z()}; }
inline Quaternion From(const btQuaternion& q) { return {q.x(), q.y(), q.z(), q.w()}; }
inline btTransform PoseOf(const SceneObject& object) { return btTransform(To(object.Rotation()), To(object.Position())); }
btTransform PoseOf(const Shape& shape);
inline bool IsSame(const btTransform& a, const btTransform& b)
{
    return (a.getOrigin() - b.getOrigin()).length2() < 1e-8f && (a.getBasis()[0] - b.getBasis()[0]).length2() + (a.getBasis()[1] - b.getBasis()[1]).length2() < 1e-6f;
}
std::unique_ptr<btCollisionShape> LibraryShape(const Shape& shape, bool moves);
btDiscreteDynamicsWorld& LibraryWorld();

struct MovingBody
{
    struct Part { Collider* collider; Shape built; btTransform pose; std::unique_ptr<btCollisionShape> shape; };

    Rigidbody* owner;
    std::vector<Part> parts;                             // poses are under the object
    btCompoundShape form;
    std::unique_ptr<btRigidBody> body;
    btTransform left = btTransform::getIdentity();       // where the physics left the object
    btTransform before = left, now = left;               // where the last two steps put it
    btVector3 center{0, 0, 0};                           // of mass, under the object
    int depth = 0;
    btTransform restsAt = btTransform::getIdentity();    // where a limb has hardly moved from, and for how long
    float restsFor = 0, awakeFor = 0;
    bool isStale = true;                                 // its form is to be made anew

    // Makes the library's body out of the owner's colliders, as they stand now; it keeps its speed.
    void Build();
    void TakeOut();
    void ApplyGravity() { if (body) body->setGravity(owner->UsesGravity() ? btVector3(0, -9.81f, 0) : btVector3(0, 0, 0)); }
    // Puts the object there.
    void Leave(const btTransform& pose);
    // Limbs that lie against each other push for ever; who stays in place rests nonetheless.
    void NoteRest();
    // One of its colliders has another size or place in it than when it was built.
    bool HasOtherForm() const;
};

}
