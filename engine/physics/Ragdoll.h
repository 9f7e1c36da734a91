#pragma once
#include "engine/object/Component.h"

namespace engine {

class Rigidbody;
class SkinnedRenderer;

// Gives a skinned body limbs that can fall: children named like the joints of its skeleton, each with a body, a collider and a
// joint to the next one. Those that content has made already are completed. At first they are kinematic, their colliders are
// off, and they follow the pose; once they are let go, the pose follows them. Let all of them go together.
class Ragdoll : public Component
{
public:
    // Parents before what hangs on them.
    const std::vector<Ref<Rigidbody>>& Limbs() const { return limbs; }

private:
    void Created() override;
    void Disabled() override { isLoose = hasCalmed = false; } // the next fall begins anew
    void LateUpdate() override;
    void MakeLimb(int joint, const Box& flesh);

    float _thickest = 10;                                // metres from the middle of a limb: petals and spikes beyond that hold nobody up

    Ref<SkinnedRenderer> renderer;
    std::vector<Ref<Rigidbody>> limbs;
    std::vector<int> limbOf;                             // of each joint of the skeleton; -1: it goes with its parent
    std::vector<Matrix> held;                            // how such a joint stands under its parent
    bool isLoose = false, hasCalmed = false;
};

}
