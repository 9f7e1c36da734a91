#pragma once
#include <string>
#include <string_view>
#include <vector>

// The parts of a body that a clip moves, as rows of numbers: centimetres and degrees. All angles are measured against the
// ground and the way one faces, never against the bone below. art/clips/clips.md says what each means.
namespace engine {

// A thing is no body: its clips turn up to seven parts, which are found by their names.
enum class BodyKind { Person, Animal, Thing };

namespace person {
enum Row { HipsRight, HipsUp, HipsAhead, HipsBow, HipsTurn, HipsLean, ChestBow, ChestTurn, ChestLean, ChestShrug, HeadBow, HeadTurn, HeadLean };
enum SideRow { ArmSwing, ArmOut, ArmReach, ArmElbow, HandTip, HandTurn, HandRoll, HandPin, FootOut, FootUp, FootAhead, FootHeel, FootTurn, FootKnee };
inline constexpr int FirstSide = HeadLean + 1, SideRows = FootKnee + 1, Rows = FirstSide + 2 * SideRows;
}
namespace animal {
enum Row { HipsRight, HipsUp, HipsAhead, HipsBow, HipsTurn, HipsLean, ChestRight, ChestUp, ChestBow, ChestTurn, ChestLean, NeckBow, NeckTurn,
           HeadBow, HeadTurn, HeadLean, JawOpen, TailUp, TailTurn, TipUp, TipTurn, EarsBack };
enum SideRow { ForeOut, ForeUp, ForeAhead, ForeHeel, ForeKnee, HindOut, HindUp, HindAhead, HindHeel, HindKnee };
inline constexpr int FirstSide = EarsBack + 1, SideRows = HindKnee + 1, Rows = FirstSide + 2 * SideRows;
}
namespace thing {
enum PartRow { Right, Up, Ahead, Bow, Turn, Lean };
inline constexpr int PartRows = Lean + 1;
inline constexpr std::string_view Parts[] = {"Lid", "Leaf", "Left", "Right", "Wheel", "Arm", "Load"};
}
inline constexpr int MostRows = animal::Rows > person::Rows ? animal::Rows : person::Rows;

struct RowInfo
{
    std::string name;                                    // "arm.l swing"
    float rest = 0;                                      // where it is when no clip says anything
    bool flips = false;                                  // changes its sign when left and right are swapped
    bool travels = false;                                // written as on the ground: a round later it is a stride further
    bool hold = false;                                   // the angle of a hand: counts only as far as clips have it
    bool isLeg = false;                                  // hips and legs: what carries the body over the ground
    int twin = 0;                                        // the same row of the other side; its own in the middle of the body
};
const std::vector<RowInfo>& Rows(BodyKind kind);
// -1: there is none of that name.
int FindRow(BodyKind kind, std::string_view name);

// A moment of a body: one number a row, and how far clips have said it. Blending is averaging these numbers.
struct BodyPose
{
    float value[MostRows], weight[MostRows];
};
BodyPose RestPose(BodyKind kind);
// What the upper pose doesn't say stays as it lies below. `shares` may weaken it row by row.
void Lay(BodyKind kind, BodyPose& below, const BodyPose& above, float share, const float* shares = nullptr);
// From one pose to another, 0…1.
void Mix(BodyKind kind, BodyPose& pose, const BodyPose& to, float share);
// Left and right swapped.
BodyPose Mirrored(BodyKind kind, const BodyPose& pose);

}
