#include "engine/animation/Placing.h"
#include <algorithm>

namespace engine {

using namespace person;

// The left or right side of a person: its rows in the pose, and its bones.
struct PersonSide
{
    const Skeleton& skeleton;
    const float* rows;
    const float* weights;
    PlacedBody& body;
    int firstBone;
    float out;                                           // -1 on the left, 1 on the right

    const Skeleton::Joint& Joint(SideBone bone) const { return skeleton.joints[firstBone + bone]; }
    PlacedBone& Bone(SideBone bone) const { return body.bones[firstBone + bone]; }
    void Put(SideBone bone, Quaternion turn) const
    {
        const PlacedBone& on = body.bones[Joint(bone).parent];
        Bone(bone) = {on.at + on.turn * Joint(bone).at, turn};
    }
    float Metres(SideRow row) const { return rows[row] / 100 * skeleton.scale; }
};

static void PlaceArm(const PersonSide& side, float shrug, const SecondGrip& grip, const PlacedBone& held)
{
    const float* rows = side.rows;
    const Quaternion chest = side.body.bones[Chest].turn;
    float swing = rows[ArmSwing] * ToRadians, aside = rows[ArmOut] * ToRadians, elbow = rows[ArmElbow] * ToRadians, out = side.out;
    Vector3 dir{out * std::sin(aside), -std::cos(aside) * std::cos(swing), std::cos(aside) * std::sin(swing)};

    // The shoulder rises with the arm, and moves ahead when the arm points there.
    float raised = std::acos(std::clamp(-Dot(dir, chest * Vector3{0, 1, 0}), -1.f, 1.f)) * ToDegrees;
    float lift = std::clamp(raised - 50, 0.f, 120.f) * 0.2f + shrug, ahead = 18 * Dot(dir, chest * Vector3{0, 0, 1}) * std::min(1.f, raised / 60);
    side.Put(Shoulder, chest * About({0, 1, 0}, -out * ahead) * About({0, 0, 1}, out * lift));
    side.Put(Arm, {});

    Vector3 root = side.Bone(Arm).at, upper = side.Joint(Forearm).at, lower = side.Joint(Hand).at;
    Vector3 back{0, -std::sin(swing), -std::cos(swing)}, wide = Vector3{out, 0, 0} - dir * (out * dir.x);
    Vector3 pole = back * std::cos(elbow) + Normalized(wide) * std::sin(elbow);
    Vector3 goal = root + dir * ((Length(upper) + Length(lower)) * std::min(rows[ArmReach] / 100, 0.995f));
    Limb arm = Reach(root, goal, pole, upper, lower, false);
    if (grip.share > 0) // the palm, not the wrist, is at the second grip of the tool
    {
        Vector3 free = arm.end + arm.lower * side.Joint(Grip).at, palm = held.at + held.turn * grip.at;
        arm = Reach(root, Lerp(free, palm, grip.share), pole, upper, lower + side.Joint(Grip).at, false);
    }
    side.Bone(Arm).turn = arm.upper;
    side.Put(Forearm, arm.lower);
    Quaternion own = Turned(-rows[HandTip], out * rows[HandTurn], out * rows[HandRoll]);
    side.Put(Hand, grip.share < 0.5f ? Slerp(arm.lower, own, side.weights[HandTip]) : arm.lower);
    side.Put(Grip, side.Bone(Hand).turn);
}

static void PlaceLeg(const PersonSide& side)
{
    const float* rows = side.rows;
    const Skeleton& skeleton = side.skeleton;
    float out = side.out, heel = rows[FootHeel], up = side.Metres(FootUp), yaw = out * rows[FootTurn];
    Vector3 rest = side.Joint(Foot).rest, ankle{0, rest.y, 0};
    Vector3 pivot{0, 0, Lerp(skeleton.heel, skeleton.ball, Smooth(-8, 8, heel))}; // the foot rolls from heel to ball
    Quaternion flat = About({0, 1, 0}, yaw), roll = flat * About({1, 0, 0}, heel);
    Vector3 sole{rest.x + out * side.Metres(FootOut), up, rest.z + side.Metres(FootAhead)};
    Vector3 goal = sole + flat * pivot + roll * (ankle - pivot);

    side.Put(Thigh, {});
    Vector3 pole = side.body.bones[Hips].turn * (About({0, 1, 0}, yaw / 2 + out * rows[FootKnee]) * Vector3{0, 0, 1});
    Limb leg = Reach(side.Bone(Thigh).at, goal, pole, side.Joint(Shin).at, side.Joint(Foot).at, true);
    side.body.missed = std::max(side.body.missed, leg.missed);
    side.Bone(Thigh).turn = leg.upper;
    side.Put(Shin, leg.lower);
    side.Put(Foot, roll);
    // Toes only bend as far as there is room above the ground.
    float free = std::asin(Clamp01(up / 0.09f)) * ToDegrees;
    side.Put(Toes, flat * About({1, 0, 0}, heel <= 0 ? heel : Lerp(std::min(heel, free), heel, Smooth(90, 130, heel))));
}

// Bends everything above the hips, with what the hands hold.
static void Bow(PlacedBody& body, float degrees)
{
    const Quaternion turn = About({1, 0, 0}, degrees);
    const Vector3 waist = body.bones[Belly].at;
    auto bow = [&](int first, int last) {
        for (PlacedBone* bone = body.bones + first; bone <= body.bones + last; bone++) *bone = {waist + turn * (bone->at - waist), turn * bone->turn};
    };
    body.bones[Belly].turn = About({1, 0, 0}, degrees / 2) * body.bones[Belly].turn;
    bow(Chest, Head);
    for (int side : {MiddleBones, MiddleBones + SideBones}) bow(side + Shoulder, side + Grip);
}

void PlacePerson(const Skeleton& skeleton, const BodyPose& pose, SecondGrip grip, float bow, PlacedBody& body)
{
    constexpr float Sinks = 0.3f, Back = 0.15f, Share = 0.3f; // metres that the hips go down and back; the share of the bend that the hips take
    const float* v = pose.value;
    float unit = skeleton.scale / 100, low = std::sin(std::max(bow, 0.f) * ToRadians) * skeleton.scale;
    Quaternion hips = Turned(v[HipsBow] + bow * Share, v[HipsTurn], v[HipsLean]);
    Quaternion chest = Turned(v[ChestBow], v[ChestTurn], v[ChestLean]), head = Turned(v[HeadBow], v[HeadTurn], v[HeadLean]);
    body.bones[Hips] = {skeleton.joints[Hips].at + Vector3{v[HipsRight], v[HipsUp], v[HipsAhead]} * unit, hips};
    body.bones[Hips].at -= Vector3{0, Sinks, Back} * low; // for low targets, he bends his knees
    const Quaternion trunk[] = {hips, Slerp(hips, chest, 0.5f), chest, Slerp(chest, head, 0.5f), head};
    for (int i = Belly; i <= Head; i++)
    {
        const PlacedBone& on = body.bones[i - 1];
        body.bones[i] = {on.at + on.turn * skeleton.joints[i].at, trunk[i]};
    }

    PersonSide left{skeleton, v + FirstSide, pose.weight + FirstSide, body, MiddleBones, -1};
    PersonSide right{skeleton, v + FirstSide + SideRows, pose.weight + FirstSide + SideRows, body, MiddleBones + SideBones, 1};
    PlaceArm(right, v[ChestShrug], {}, {});
    PlaceArm(left, v[ChestShrug], grip, right.Bone(Grip)); // after the right one, whose tool it may hold, too
    if (bow != 0) Bow(body, bow);
    PlaceLeg(left);
    PlaceLeg(right);
}

}
