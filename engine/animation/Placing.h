#pragma once
#include "engine/animation/Skeleton.h"

namespace engine {

struct PlacedBone
{
    Vector3 at;                                          // from the ground between the feet
    Quaternion turn;
};
struct PlacedBody
{
    PlacedBone bones[MostBones];
    float missed = 0;                                    // metres by which a foot didn't reach its place
};
// Where the left hand holds on: a point seen from the right hand's grip, and how far it holds.
struct SecondGrip
{
    Vector3 at;
    float share = 0;
};

// Turns the numbers of a pose into bones. Clips strike straight ahead: `bow` turns all that strikes so many degrees down, or up.
PlacedBody PlaceBody(const Skeleton& skeleton, const BodyPose& pose, SecondGrip grip = {}, float bow = 0);

// ---- for the bodies of each kind
struct Limb
{
    Quaternion upper, lower;
    Vector3 end;
    float missed;
};
// Two bones from a root towards a goal; the joint between them goes to the side of `pole`. An elbow bends back, a knee ahead.
Limb Reach(Vector3 root, Vector3 goal, Vector3 pole, Vector3 first, Vector3 second, bool knee);
// Turns a bone whose child lies along `rest` so that it lies along `to`, with its hinge along `hinge`.
Quaternion Aim(Vector3 rest, Vector3 to, Vector3 hinge);
// As RotationAbout, for axes of length 1.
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
