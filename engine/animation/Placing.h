#pragma once
#include "engine/animation/Skeleton.h"

namespace engine {

// The pose of a bone, seen from the point on the ground between the feet.
struct PlacedBone
{
    Vector3 at;                                          // metres
    Quaternion turn;
};
struct PlacedBody
{
    PlacedBone bones[MostBones];
    float missed = 0;                                    // how many metres a foot is away from where the pose wants it, because the leg is too short
};
// Where the left hand holds a tool that is in the right hand: a point seen from the right grip, and how much it does so, 0…1.
struct SecondGrip
{
    Vector3 at;
    float share = 0;
};

// Calculates the bones for a pose. `bow` bends the upper body by so many degrees down (or up, below 0), since in clips all blows go straight ahead.
PlacedBody PlaceBody(const Skeleton& skeleton, const BodyPose& pose, SecondGrip grip = {}, float bow = 0);

// ---- used by PlacePerson and PlaceAnimal
struct Limb
{
    Quaternion upper, lower;
    Vector3 end;
    float missed;
};
// Calculates a limb of two bones that reaches from `root` to `goal`. The joint between them is on the side of `pole`. An elbow bends backwards, a knee forwards.
Limb Reach(Vector3 root, Vector3 goal, Vector3 pole, Vector3 first, Vector3 second, bool knee);
// The rotation of a bone whose child is in the direction `rest`, so that it is in the direction `to`, with the axis of the joint along `hinge`.
Quaternion Aim(Vector3 rest, Vector3 to, Vector3 hinge);
// Like RotationAbout, but only for axes of length 1.
inline Quaternion About(Vector3 axis, float degrees)
{
    float half = degrees * ToRadians / 2, s = std::sin(half);
    return {axis.x * s, axis.y * s, axis.z * s, std::cos(half)};
}
inline Quaternion Turned(float bow, float turn, float lean) { return About({0, 1, 0}, turn) * About({1, 0, 0}, bow) * About({0, 0, 1}, -lean); }
inline float Smooth(float from, float to, float x)
{
    float t = Clamp01((x - from) / (to - from));
    return t * t * (3 - 2 * t);
}
void PlacePerson(const Skeleton& skeleton, const BodyPose& pose, SecondGrip grip, float bow, PlacedBody& body);
void PlaceAnimal(const Skeleton& skeleton, const BodyPose& pose, float bow, PlacedBody& body);

}
