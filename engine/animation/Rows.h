#pragma once
#include <string>
#include <string_view>
#include <vector>

// What a clip can move, as rows of numbers in centimetres and degrees. Angles are measured against the ground and the direction that the body faces,
// not against the next bone. art/clips/clips.md explains each row.
namespace engine {

// Clips of a thing move up to seven parts of it, which are found by their names (thing::Parts).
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
    float rest = 0;                                      // its value when no clip sets it
    bool flips = false;                                  // changes its sign when left and right are swapped
    bool travels = false;                                // clips write it as a movement over the ground: after each round it is a stride further
    bool hold = false;                                   // the angle of a hand, which only counts as much as clips set it
    bool isLeg = false;                                  // belongs to hips or legs
    int twin = 0;                                        // the same row of the other side; for the middle of the body, itself
};
const std::vector<RowInfo>& Rows(BodyKind kind);
// The number of the row; -1 when there is none of that name.
int FindRow(BodyKind kind, std::string_view name);

// A pose: the value of each row, and how much clips have set it, 0…1. Poses are blended by averaging these numbers.
struct BodyPose
{
    float value[MostRows], weight[MostRows];
};
BodyPose RestPose(BodyKind kind);
// Puts a pose over another one. Rows that it doesn't set stay as they are. `share` is how much of it counts, and `shares` the same for each row.
void Lay(BodyKind kind, BodyPose& below, const BodyPose& above, float share, const float* shares = nullptr);
// Changes a pose towards another one; with a share of 1, it becomes that.
void Mix(BodyKind kind, BodyPose& pose, const BodyPose& to, float share);
// The pose with left and right swapped.
BodyPose Mirrored(BodyKind kind, const BodyPose& pose);

}
