/*
 * Changes where the feet of a pose are, to suit the way a body moves and the ground below it. Its
 * functions turn rows into metres with the scale of the skeleton, work out the place of each foot,
 * and write that back as rows. StepAside and StandOn need only the pose, while Plant also
 * remembers each foot from call to call, so each body needs its own Feet. Plant takes a foot as
 * lifted by its height row, so heights that StandOn has already added would count as lifting.
 */
#include "engine/animation/Feet.h"
#include "engine/animation/Placing.h"

namespace engine {

// The rows of a foot in a pose, and its bone in the skeleton.
struct FootRows { int out, up, ahead, turn, bone; };
static constexpr FootRows PersonFoot(int side)
{
    int row = person::FirstSide + side * person::SideRows;
    return {row + person::FootOut, row + person::FootUp, row + person::FootAhead, row + person::FootTurn, person::MiddleBones + side * person::SideBones + person::Foot};
}
// Relies on the rows for out, up and ahead following each other from `first`. The -1 tells Plant
// that there is no row for turning the foot.
static constexpr FootRows AnimalFoot(int side, animal::SideRow first, animal::SideBone bone)
{
    int row = animal::FirstSide + side * animal::SideRows + first;
    return {row, row + 1, row + 2, -1, animal::MiddleBones + side * animal::SideBones + bone};
}
static constexpr FootRows personFeet[] = {PersonFoot(0), PersonFoot(1)};
// The forefeet must come first, since Plant moves the first two by `forepaw` and the others by
// `hindpaw`.
static constexpr FootRows animalFeet[] = {
    AnimalFoot(0, animal::ForeOut, animal::Paw), AnimalFoot(1, animal::ForeOut, animal::Paw), AnimalFoot(0, animal::HindOut, animal::Hock), AnimalFoot(1, animal::HindOut, animal::Hock)};

static constexpr float StepSeconds = 0.16f, StepHeight = 6, Standing = 0.004f; // centimetres; metres above the ground
static constexpr float StepsBeyond = 0.10f, StepsAtOnceBeyond = 0.22f;         // metres from its place until a foot steps; 30 degrees count like 0.1

void StepAside(const Skeleton& skeleton, BodyPose& pose, float angle)
{
    constexpr float MostTwist = 65;                      // degrees between hips and chest
    bool back = std::abs(angle) > 100;
    // 150 degrees to the right become -30: the hips turn 30 degrees to the left, and the feet step
    // backwards.
    if (back) angle -= std::copysign(180.f, angle);
    float twist = std::clamp(angle, -MostTwist, MostTwist), unit = skeleton.scale / 100;
    // The feet move along the whole angle even where the twist stops at 65 degrees, as at 90.
    Vector3 way = About({0, 1, 0}, angle) * Vector3{0, 0, back ? -1.f : 1.f};
    pose.value[person::HipsTurn] += twist;
    for (const FootRows& foot : personFeet)
    {
        float &out = pose.value[foot.out], &ahead = pose.value[foot.ahead];
        Vector3 rest = skeleton.joints[foot.bone].rest;
        float side = rest.x < 0 ? -1 : 1;
        Vector3 place = About({0, 1, 0}, twist) * Vector3{rest.x + side * out * unit, 0, 0} + way * (ahead * unit);
        // The row counts outwards from the rest position, so the sign changes for the foot with
        // negative x.
        out = (place.x - rest.x) * side / unit;
        ahead = place.z / unit;
        pose.value[foot.turn] += side * twist;
    }
}

void StandOn(const Skeleton& skeleton, BodyPose& pose, const Underfoot& ground)
{
    bool isPerson = skeleton.kind == BodyKind::Person;
    // `lowest` starts at the ground below the body, so the hips don't rise when both feet stand
    // higher.
    float unit = skeleton.scale / 100, lowest = ground.height, pitch = std::atan(ground.ahead) * ToDegrees;
    for (const FootRows& foot : isPerson ? std::span<const FootRows>(personFeet) : animalFeet)
    {
        Vector3 rest = skeleton.joints[size_t(foot.bone)].rest;
        float height = ground.At(rest.x + std::copysign(pose.value[foot.out] * unit, rest.x), rest.z + pose.value[foot.ahead] * unit);
        // With a slope of 0.2 to the right and feet 0.1 m to each side, one foot rises by 2 cm and
        // the other sinks by 2 cm at scale 1, and so the hips sink by 2 cm.
        pose.value[foot.up] += height / unit;
        if (isPerson) pose.value[foot.up + 2] -= pitch;  // the heel, so that the sole lies on the slope
        lowest = std::min(lowest, height);
    }
    if (isPerson)                                        // the hips sink until the lower foot reaches the ground; the trunk stays upright
    {
        pose.value[person::HipsUp] += lowest / unit;
        return;
    }
    pose.value[animal::HipsUp] += ground.At(0, skeleton.joints[animal::Hips].rest.z) / unit;
    pose.value[animal::ChestUp] += ground.At(0, skeleton.joints[animal::Chest].rest.z) / unit;
    for (int row : {animal::HipsBow, animal::ChestBow, animal::NeckBow}) pose.value[row] -= pitch;
}

void Feet::Plant(const Skeleton& skeleton, BodyPose& pose, Vector2 body, float turn, float seconds)
{
    bool isPerson = skeleton.kind == BodyKind::Person;
    std::span<const FootRows> rows = isPerson ? std::span<const FootRows>(personFeet) : animalFeet;
    float c = std::cos(turn * ToRadians), n = std::sin(turn * ToRadians), unit = skeleton.scale / 100;
    size_t stepping = 0;
    // Steps already under way count from the start, so that at most half of the feet begin one for
    // a small gap.
    for (size_t i = 0; i < rows.size(); i++) stepping += feet[i].step >= 0;
    for (size_t i = 0; i < rows.size(); i++)
    {
        Foot& foot = feet[i];
        float none = 0;
        float &out = pose.value[rows[i].out], &up = pose.value[rows[i].up], &ahead = pose.value[rows[i].ahead];
        float& toes = rows[i].turn < 0 ? none : pose.value[rows[i].turn];
        Vector3 rest = skeleton.joints[rows[i].bone].rest;
        if (!isPerson) rest.z += i < 2 ? skeleton.forepaw : skeleton.hindpaw; // paws turn about the point on which they stand
        float side = rest.x < 0 ? -1 : 1;
        Vector2 local{rest.x + side * out * unit, rest.z + ahead * unit};
        // From the body to the world: at a turn of 90 degrees, what is ahead lies towards positive
        // x. The end of the loop turns it back.
        Vector2 goal = body + Vector2{c * local.x + n * local.y, -n * local.x + c * local.y}, now;
        float aim = turn + side * toes, angle;
        // A finished step goes on into the branches below in the same call. Since `behind` is
        // cleared, the foot then stands exactly at its goal.
        if (foot.step >= 0 && (foot.step += seconds / StepSeconds) >= 1)
        {
            foot.step = -1;
            foot.behind = {};
            foot.twist = 0;
        }
        if (foot.step >= 0)                              // it makes a step to where the clip wants it
        {
            float t = foot.step * foot.step * (3 - 2 * foot.step);
            now = Lerp(foot.from, goal, t);
            angle = Lerp(foot.fromAngle, aim, t);
            // The arc is highest in the middle of the step: 4 * 6 * 0.5 * 0.5 = 6 cm. A clip that
            // lifts the foot higher wins.
            up = std::max(up, 4 * StepHeight * foot.step * (1 - foot.step));
        }
        else if (up * unit > Standing)                   // the clip lifts it, and it moves to where the clip wants it meanwhile
        {
            if (foot.stands)
            {
                foot.behind = foot.place - goal;
                foot.twist = foot.angle - aim;
            }
            // The gap shrinks to 37% in 0.05 s, however long the frames are.
            float left = std::exp(-seconds / 0.05f);
            foot.stands = false;
            foot.behind *= left;
            foot.twist *= left;
            now = goal + foot.behind;
            angle = aim + foot.twist;
        }
        else                                             // it stands until the body is too far away
        {
            if (!foot.stands)
            {
                // The rest of the gap goes into the new place, so the foot doesn't jump when it
                // comes down.
                foot.stands = true;
                foot.place = goal + foot.behind;
                foot.angle = aim + foot.twist;
            }
            now = foot.place;
            angle = foot.angle;
            // 0.08 m and 15 degrees make 0.13 at scale 1: enough for a step, unless half of the
            // feet are stepping already.
            float gap = Length(goal - foot.place) / skeleton.scale + std::abs(aim - foot.angle) / 300;
            if (gap > StepsAtOnceBeyond || (gap > StepsBeyond && stepping < rows.size() / 2))
            {
                foot.step = 0;
                foot.from = foot.place;
                foot.fromAngle = foot.angle;
                foot.stands = false;
                stepping++;
            }
        }
        toes = side * (angle - turn);
        now -= body;
        out = (c * now.x - n * now.y - rest.x) * side / unit;
        ahead = (n * now.x + c * now.y - rest.z) / unit;
    }
}

}
