#pragma once
#include "engine/physics/Rigidbody.h"

class btTypedConstraint;

namespace engine {

class Collider;

// Moves the bodies. Only what is near a moving body takes part, so that a quiet world costs nothing. For this folder's own files.
class Dynamics
{
public:
    static void Add(Rigidbody& body);
    static void Remove(Rigidbody& body);
    static void Add(Joint& joint);
    static void Remove(Joint& joint);
    // A collider came, or changed its size or flag: its body takes its form anew.
    static void PartsChanged(Collider& collider);
    // A collider stands elsewhere: what slept beside it wakes.
    static void SolidMoved(Collider& collider);
    // It is about to go.
    static void Forget(Collider& collider);
    // The library's body will be made anew: the joints on it are, too.
    static void Untie(MovingBody& body);
    // Whether colliders of this layer hold what falls.
    static bool DoesHold(int layer);
    static bool IsTied(const Rigidbody& body);
    static void Step();
    // Frames and steps have different lengths: in every frame bodies stand between their last two places, so that none jerks.
    static void Smooth();

private:
    static void Fasten(btRigidBody& limb, btRigidBody& other, Joint& joint, std::unique_ptr<btTypedConstraint>& constraint);
};

}
