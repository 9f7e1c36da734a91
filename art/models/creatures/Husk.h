#pragma once
#include "art/models/creatures/Creatures.h"

namespace art {

// How somebody is built whom the Bloom has taken. Shares of a usual person.
struct Frame
{
    float shoulders = 1, belly = 1, limbs = 1;           // how broad
    float arms = 1.08f;                                  // how long
    float stoop = 0.09f;                                 // metres by which the neck is ahead of the hips
    vec3 skin = Hex(0x9AA08F), shirt = Hex(0x7D8478), legs = Hex(0x67636A);
    bool face = true, boots = false;
};

// A body in rags on the skeleton of people, bent even while it stands. Each corner hangs on one joint.
class Husk
{
public:
    Husk(const Frame& frame, int tier);

    Shape shape;
    // Adds parts that hang on a joint, with its place as their origin.
    template<class F> void On(const std::string& joint, F add) { shape.On(joint, [&] { add(shape); }); }
    Shape Finish(float size = 1);

private:
    Frame frame;
    int tier;
    void Stand(), Trunk(), Legs(), Arms(), Head();
};

}
