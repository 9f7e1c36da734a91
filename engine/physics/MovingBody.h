#pragma once
#include "engine/object/SceneObject.h"
#include "engine/physics/Rigidbody.h"
#include "engine/physics/Shape.h"
#include <btBulletDynamicsCommon.h>

// A rigid body in the physics library. Only for the .cpp files in this folder.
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
    std::vector<Part> parts;                             // with poses relative to the object
    btCompoundShape form;
    std::unique_ptr<btRigidBody> body;
    btTransform left = btTransform::getIdentity();       // where the physics put the object last
    btTransform before = left, now = left;               // its poses after the last two steps
    btVector3 center{0, 0, 0};                           // centre of mass, relative to the object
    int depth = 0;
    btTransform restsAt = btTransform::getIdentity();    // the pose near which a limb has been for `restsFor` seconds
    float restsFor = 0, awakeFor = 0;
    bool isStale = true;                                 // its shape has to be made again

    // Makes the library's body from the owner's present colliders. It keeps its velocity.
    void Build();
    void TakeOut();
    void ApplyGravity() { if (body) body->setGravity(owner->UsesGravity() ? btVector3(0, -9.81f, 0) : btVector3(0, 0, 0)); }
    // Moves the object to that pose.
    void Leave(const btTransform& pose);
    // Lets a limb sleep that has hardly moved for a while. The library doesn't do it, since limbs that touch push each other for ever.
    void NoteRest();
    // Whether one of its colliders has another size or place in it than at the last Build.
    bool HasOtherForm() const;
};

}
