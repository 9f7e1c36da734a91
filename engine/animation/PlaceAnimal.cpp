/*
 * Turns the rows of an animal's pose into places and rotations of its bones. PlaceAnimal works
 * outwards from the hips, with ears and legs last, because a bone's place is calculated from its
 * parent in the same PlacedBody. Hips, chest and head get their rotations straight from the rows,
 * and Span fits the belly between the first two. PlaceLeg goes the other way: it finds where the
 * paw should be, and lets Reach bend the leg to get there.
 */
#include "engine/animation/Placing.h"
#include <algorithm>

namespace engine {

using namespace animal;

// A leg: its five rows in the pose, and its three bones.
struct AnimalLeg
{
    // Points to the first of them, so the Fore names also serve as offsets for a hind leg:
    // ForeHeel is 3, and 3 rows after HindOut comes HindHeel.
    const float* rows;                                   // out, up, ahead, heel, knee
    int upper;                                           // the first of its bones
    float out;
    bool fore;
};

static void PlaceLeg(const Skeleton& skeleton, const AnimalLeg& leg, Quaternion trunk, float lying, PlacedBody& body)
{
    auto rest = [&](int bone) { return skeleton.joints[leg.upper + bone].rest; };
    auto put = [&](int bone, Quaternion turn) {
        const PlacedBone& on = body.bones[skeleton.joints[leg.upper + bone].parent];
        body.bones[leg.upper + bone] = {on.at + on.turn * skeleton.joints[leg.upper + bone].at, turn};
    };
    float unit = skeleton.scale / 100, out = leg.out;
    put(0, {});
    Vector3 ankle = rest(2), top = rest(0), toe{ankle.x, 0, ankle.z + (leg.fore ? skeleton.forepaw : skeleton.hindpaw)};
    Vector3 goal = toe + Vector3{out * leg.rows[ForeOut], leg.rows[ForeUp], leg.rows[ForeAhead]} * unit;
    // A reference, since the shift below must also move the bones that hang on this one.
    Vector3& root = body.bones[leg.upper].at;
    if (leg.fore) root.z += 0.22f * std::clamp(goal.z - toe.z, -0.35f * skeleton.scale, 0.35f * skeleton.scale); // the shoulder moves a little with the paw

    // The last bone is tilted with the leg; less, the more the animal lies on its side.
    float slant = std::atan2(root.z - goal.z, std::max(0.1f, root.y - goal.y)) - std::atan2(top.z - toe.z, top.y);
    // A leg slanted 20 degrees more than at rest adds 10 degrees to a fore paw and 12 to a hind
    // one, while the animal leans by 15 degrees or less.
    float tipped = Smooth(15, 75, std::abs(lying)), heel = leg.rows[ForeHeel] + slant * ToDegrees * (leg.fore ? 0.5f : 0.6f) * (1 - tipped);
    // At a lean of 45 degrees, `tipped` is 0.5 and the paw tips by 22.5; from 75 on, it tips by
    // the whole lean.
    Quaternion flat = About({0, 0, 1}, -lying * tipped), turn = flat * About({1, 0, 0}, heel);
    Vector3 tip{0, 0, Lerp(-skeleton.toe, skeleton.toe, Smooth(-8, 8, heel))};  // the paw rolls over its toes or its heel
    Vector3 end = goal + flat * tip + turn * (ankle - toe - tip);
    Vector3 pole = trunk * (About({0, 1, 0}, out * leg.rows[ForeKnee]) * Vector3{0, 0, leg.fore ? -1.f : 1.f});

    Limb limb = Reach(root, end, pole, skeleton.joints[leg.upper + 1].at, skeleton.joints[leg.upper + 2].at, !leg.fore);
    body.missed = std::max(body.missed, limb.missed);
    // Must be set before the next bone is put, whose place depends on this rotation.
    body.bones[leg.upper].turn = limb.upper;
    put(1, limb.lower);
    put(2, turn);
}

// Calculates the rotation of the belly, which connects hips and chest, since clips move these two separately.
static Quaternion Span(const Skeleton& skeleton, const float* v, const PlacedBone& hips, Quaternion chest)
{
    Vector3 from = hips.at + hips.turn * skeleton.joints[Belly].at, span = skeleton.joints[Chest].at, rest = skeleton.joints[Chest].rest;
    float length = Length(span), unit = skeleton.scale / 100;
    // The limits leave at least 1 - 0.36 - 0.5625 = 0.0775 of the squared length for the way
    // ahead, so the belly points forwards however far the rows move the chest.
    float x = std::clamp(rest.x + v[ChestRight] * unit - from.x, -0.6f * length, 0.6f * length);
    float y = std::clamp(rest.y + v[ChestUp] * unit - from.y, -0.75f * length, 0.75f * length);
    Vector3 along = Normalized(Vector3{x, y, std::sqrt(std::max(0.01f, length * length - x * x - y * y))});
    Vector3 side = Slerp(hips.turn, chest, 0.5f) * Vector3{1, 0, 0};
    return Aim(span, along, Normalized(side - along * Dot(side, along)));
}

void PlaceAnimal(const Skeleton& skeleton, const BodyPose& pose, float bow, PlacedBody& body)
{
    const float* v = pose.value;
    auto put = [&](int bone, Quaternion turn) {
        const PlacedBone& on = body.bones[skeleton.joints[bone].parent];
        body.bones[bone] = {on.at + on.turn * skeleton.joints[bone].at, turn};
    };
    Quaternion hips = Turned(v[HipsBow], v[HipsTurn], v[HipsLean]);
    Quaternion chest = Turned(v[ChestBow], v[ChestTurn], v[ChestLean]), head = Turned(v[HeadBow] + bow, v[HeadTurn], v[HeadLean]);
    body.bones[Hips] = {skeleton.joints[Hips].at + Vector3{v[HipsRight], v[HipsUp], v[HipsAhead]} * (skeleton.scale / 100), hips};
    put(Belly, Span(skeleton, v, body.bones[Hips], chest));
    put(Chest, chest);
    // `bow` bends only neck and head; the trunk stays as the pose has it.
    put(Neck, Turned(v[NeckBow] + bow, v[NeckTurn], 0) * Slerp({}, chest, 0.5f));
    put(Head, head);
    put(Jaw, head * About({1, 0, 0}, v[JawOpen]));
    Quaternion tail = hips * Turned(v[TailUp], v[TailTurn], 0);
    put(Tail, tail);
    put(TailTip, tail * Turned(v[TipUp], v[TipTurn], 0));
    for (int side = 0; side < 2; side++)
    {
        int first = MiddleBones + side * SideBones;
        const float* rows = v + FirstSide + side * SideRows;
        float out = side ? 1.f : -1.f;
        put(first + Ear, head * About({1, 0, 0}, -v[EarsBack]));
        PlaceLeg(skeleton, {rows + ForeOut, first + Arm, out, true}, chest, v[ChestLean], body);
        PlaceLeg(skeleton, {rows + HindOut, first + Thigh, out, false}, hips, v[HipsLean], body);
    }
}

}
