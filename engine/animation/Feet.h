#pragma once
#include "engine/animation/Skeleton.h"

namespace engine {

// Walks a person another way than he faces: hips and feet turn towards it, or step backwards. Degrees to the right.
void StepAside(const Skeleton& skeleton, BodyPose& pose, float angle);

// Keeps standing feet where they stand on the ground while the body moves, turns, or fades to another clip.
class Feet
{
public:
    // Changes the rows of the feet. `body` is where the body stands, x and z, and `turn` the way it faces, in degrees.
    void Plant(const Skeleton& skeleton, BodyPose& pose, Vector2 body, float turn, float seconds);
    // The body was put somewhere else: the feet come along.
    void Forget() { *this = {}; }

private:
    struct Foot
    {
        bool stands = false;
        Vector2 place, from, behind;                     // on the ground; where a step began; how far it still has to catch up
        float angle = 0, fromAngle = 0, twist = 0;
        float step = -1;                                 // 0…1 of a step; -1: none
    };
    Foot feet[4];
};

}
