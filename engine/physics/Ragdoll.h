#pragma once
#include "engine/object/Component.h"

namespace engine {

class Rigidbody;
class SkinnedRenderer;

// Lets a dead body fall. It makes limbs below its object: children with the names of bones, each with a Rigidbody, a collider and a Joint to the next
// one. Limbs that content has already made only get what they lack. At first they are kinematic, with colliders switched off, and follow the
// animation. To let the body fall, switch on the colliders of all limbs, and make all of them not kinematic: then the mesh follows them.
class Ragdoll : public Component
{
public:
    // All limbs, parents before those that hang on them.
    const std::vector<Ref<Rigidbody>>& Limbs() const { return limbs; }

private:
    void Created() override;
    void Disabled() override { isLoose = hasCalmed = false; } // to be ready for the next fall
    void LateUpdate() override;
    void MakeLimb(int joint, const Box& flesh);

    float _thickest = 10;                                // metres from the middle of a limb: petals and spikes beyond that don't belong to its collider

    Ref<SkinnedRenderer> renderer;
    std::vector<Ref<Rigidbody>> limbs;
    std::vector<int> limbOf;                             // the limb of each joint of the skeleton; -1: it has none, and moves with its parent
    std::vector<Matrix> held;                            // the pose of joints without a limb, relative to their parents
    bool isLoose = false, hasCalmed = false;
};

}
