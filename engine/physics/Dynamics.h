#pragma once
#include "engine/physics/Rigidbody.h"

class btTypedConstraint;

namespace engine {

class Collider;

// Moves all rigid bodies with the physics library. That only knows the colliders near moving bodies, so that a world at rest costs nothing. Only for the files in
// this folder.
class Dynamics
{
public:
    static void Add(Rigidbody& body);
    static void Remove(Rigidbody& body);
    static void Add(Joint& joint);
    static void Remove(Joint& joint);
    // To call when a collider of a body was added or has changed: the body gets its new shape.
    static void PartsChanged(Collider& collider);
    // To call before and after a collider moves: sleeping bodies beside it wake up.
    static void SolidMoved(Collider& collider);
    // To call before a collider is switched off or destroyed.
    static void Forget(Collider& collider);
    // Removes the joints of a body, which are made again together with it.
    static void Untie(MovingBody& body);
    // Whether bodies collide with this layer (see SetLayersThatHold).
    static bool DoesHold(int layer);
    static bool IsTied(const Rigidbody& body);
    static void Step();
    // Frames and fixed steps have different lengths. This puts bodies between their last two positions in each frame, so that they move smoothly.
    static void Smooth();

private:
    static void Fasten(btRigidBody& limb, btRigidBody& other, Joint& joint, std::unique_ptr<btTypedConstraint>& constraint);
};

}
