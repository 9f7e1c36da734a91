/*
 * Hands a pose to the code for its kind of body, and solves limbs of two bones as triangles. Reach
 * finds the middle joint with the law of cosines, from both bone lengths and the distance to the
 * goal, and Aim then turns each bone onto its side of the triangle.
 */
#include "engine/animation/Placing.h"
#include <algorithm>

namespace engine {

Quaternion Aim(Vector3 rest, Vector3 to, Vector3 hinge)
{
    rest = Normalized(rest);
    Vector3 x{1, 0, 0};
    return FromAxes(hinge, to, Cross(hinge, to)) * Inverse(FromAxes(x, rest, Cross(x, rest)));
}

Limb Reach(Vector3 root, Vector3 goal, Vector3 pole, Vector3 first, Vector3 second, bool knee)
{
    float a = Length(first), b = Length(second), way = Length(goal - root), full = way / (a + b);
    Vector3 dir = way > 1e-5f ? (goal - root) / way : Vector3{0, -1, 0};
    // A goal at exactly full length gives about 0.992. The curve starts at 0.98 with slope 1, and
    // stays below 0.998.
    if (full > 0.98f) full = 0.98f + 0.018f * (1 - std::exp((0.98f - full) / 0.018f)); // a limb gets straight slowly, so that knees don't snap
    float length = full * (a + b), least = std::abs(a - b) + 0.01f, missed = way - length;
    // Both formulas agree at 2 * least, and at 0 the length is still `least`.
    if (length < 2 * least) length = least + length * length / (4 * least);            // it doesn't fold up suddenly, either
    pole = Normalized(pole - dir * Dot(pole, dir));
    float along = (a * a - b * b + length * length) / (2 * length), aside = std::sqrt(std::max(0.f, a * a - along * along));
    Vector3 joint = root + dir * along + pole * aside, end = root + dir * length, hinge = Normalized(Cross(pole, dir)) * (knee ? 1.f : -1.f);
    return {Aim(first, Normalized(joint - root), hinge), Aim(second, Normalized(end - joint), hinge), end, missed};
}

PlacedBody PlaceBody(const Skeleton& skeleton, const BodyPose& pose, SecondGrip grip, float bow)
{
    PlacedBody body;
    if (skeleton.kind == BodyKind::Person) PlacePerson(skeleton, pose, grip, bow, body);
    else PlaceAnimal(skeleton, pose, bow, body);
    return body;
}

}
