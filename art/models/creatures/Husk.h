#pragma once
#include "art/models/creatures/Creatures.h"

namespace art {

// The build of a person whom the Bloom has taken. The numbers are factors on a usual person.
struct Frame
{
    float shoulders = 1, belly = 1, limbs = 1;           // breadth
    float arms = 1.08f;                                  // length
    float stoop = 0.09f;                                 // how many metres the neck is ahead of the hips
    vec3 skin = Hex(0x9AA08F), shirt = Hex(0x7D8478), legs = Hex(0x67636A);
    bool face = true, boots = false;
};

// A bent body in rags, on the skeleton of people. Each corner is moved by one joint.
class Husk
{
public:
    Husk(const Frame& frame, int tier);

    Shape shape;
    // The parts that `add` adds are moved by that joint; their origin is its place.
    template<class F> void On(const std::string& joint, F add) { shape.On(joint, [&] { add(shape); }); }
    Shape Finish(float size = 1);

private:
    Frame frame;
    int tier;
    void Stand(), Trunk(), Legs(), Arms(), Head();
};

}
