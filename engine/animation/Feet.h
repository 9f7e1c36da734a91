#pragma once
#include "engine/animation/Skeleton.h"

namespace engine {

// Walks a person another way than he faces: hips and feet turn towards it, or step backwards. Degrees to the right.
void StepAside(const Skeleton& skeleton, BodyPose& pose, float angle);

// The ground under a body, seen from there: how much higher it lies, and how steeply it rises to the right and ahead.
struct Underfoot
{
    float height = 0, right = 0, ahead = 0;
    float At(float x, float z) const { return height + right * x + ahead * z; }
};
// Lets a body that was posed for level ground stand on this one.
void StandOn(const Skeleton& skeleton, BodyPose& pose, const Underfoot& ground);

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
