#pragma once
#include "engine/animation/Skeleton.h"

namespace engine {

// Changes the pose of somebody who walks in another direction than he faces: hips and feet turn there, or step backwards. The angle is in degrees to the right.
void StepAside(const Skeleton& skeleton, BodyPose& pose, float angle);

// The ground below a body: its height above the position of the body in metres, and its slopes to the right and ahead (1: 45 degrees up).
struct Underfoot
{
    float height = 0, right = 0, ahead = 0;
    float At(float x, float z) const { return height + right * x + ahead * z; }
};
// Changes a pose for level ground so that the body stands on this ground.
void StandOn(const Skeleton& skeleton, BodyPose& pose, const Underfoot& ground);

// Keeps standing feet in their places on the ground while the body moves, turns, or fades to another clip, and makes steps when they are too far away.
class Feet
{
public:
    // Changes the feet in the pose. `body` is the position of the body (x and z), and `turn` the direction that it faces, in degrees.
    void Plant(const Skeleton& skeleton, BodyPose& pose, Vector2 body, float turn, float seconds);
    // To call when the body was put somewhere else: the feet then begin there.
    void Forget() { *this = {}; }

private:
    struct Foot
    {
        bool stands = false;
        Vector2 place, from, behind;                     // the foot on the ground; where its step began; how far it is behind what the clip wants
        float angle = 0, fromAngle = 0, twist = 0;
        float step = -1;                                 // how much of a step is done, 0…1; -1: it makes none
    };
    Foot feet[4];
};

}
