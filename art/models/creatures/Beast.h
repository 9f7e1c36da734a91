#pragma once
#include "art/models/creatures/Creatures.h"

namespace art {

// The places of an animal's joints. `ear`, `shoulder` and `hip` are on the left side; the legs follow from shoulder and hip.
struct Build { vec3 hips, belly, chest, neck, head, jaw, tail, tailTip, ear, shoulder, hip; };

enum class Feet { Hooves, Paws };

inline const Build deerBuild{{0, 1.0f, -0.42f}, {0, 0.98f, -0.2f}, {0, 1.0f, 0.2f}, {0, 1.1f, 0.42f}, {0, 1.5f, 0.62f}, {0, 1.49f, 0.72f}, {0, 1.12f, -0.62f}, {0, 1.05f, -0.67f}, {0.07f, 1.6f, 0.59f},
    {0.12f, 0.93f, 0.34f}, {0.125f, 0.96f, -0.42f}};

inline const Paint darkEye = Paint(Hex(0x1C1614)), takenEye = Paint(tint::bud * 1.3f).Glow(1), wolfEye = Paint(Hex(0xFFC44A)).Glow(0.9f);
// Adds both eyes; `at` is the place of the left one.
void AddEyes(Shape& m, vec3 at, float size, const Paint& paint);

// An animal on the skeleton of four-legged creatures. The origin of all parts is the ground between its feet; each part is moved by one joint.
class Beast
{
public:
    Beast(const Build& build, int seed);

    Shape shape;
    // On adds parts to one joint. OnBoth does so on both sides: x is 1 on the left and -1 on the right, and the joint's name gets ".l" or ".r".
    template<class F> void On(const std::string& joint, F add)
    {
        uint8_t before = shape.bone;
        shape.bone = uint8_t(shape.JointNumber(joint));
        add(shape);
        shape.bone = before;
    }
    template<class F> void OnBoth(const std::string& joint, F add)
    {
        for (float x : {1.0f, -1.0f}) On(joint + (x > 0 ? ".l" : ".r"), [&](Shape& m) { add(m, x); });
    }
    // Adds parts along the back. Each corner is moved by hips, belly or chest, whichever is nearest.
    template<class F> void OnBack(F add)
    {
        size_t first = shape.triangles.size();
        add(shape);
        HangOnBack(first);
    }
    vec3 At(const std::string& joint) const { return shape.joints[size_t(shape.JointNumber(joint))].at; }
    void Legs(float thick, const Paint& top, const Paint& low, Feet feet);
    Shape Finish(float size = 1);

private:
    void HangOnBack(size_t first);
};

}
