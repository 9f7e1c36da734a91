#pragma once
#include "art/models/Kit.h"

// Models that only pictures need.
namespace art {

// One of the game's own models, to be changed before it is drawn.
Shape Known(const std::string& name);
// Darkens a shape as in a room: only that share of the light from all sides reaches it.
Shape Indoors(Shape shape, float share);

// A small town, and clouds above it.
Shape House(int seed), Church(), Cloud(int seed);
// The inside of the bunker, with the hatch and the lift.
Shape HatchRoom(), HatchLid(), Ladder(float h), Bunk(), Shelf(), LiftFromWithin(), BentGate();
// A wall with a window, and what was scratched into walls.
Shape Marks(int days), Drawing(), ClawMarks(), WindowWall();
// Things that people have left behind.
Shape Backpack(), Lantern(), Mug(), Toolbox(), Fence(int seed), Jetty(), Boat();
// The Bloom, young and on an animal.
Shape Sprout(int seed), TakenDeer(), Shoots();

// How somebody stands: degrees off their rest about x, y and z, where positive bends ahead and outwards; elbows and knees bend one way.
struct Arm { vec3 shoulder{0}; float elbow = 12; };
struct Leg { vec3 thigh{0}; float knee = 4, foot = 0; };
struct Stance { vec3 chest{0}, head{0}; Arm left, right; Leg leftLeg, rightLeg; };
// What somebody has put on, by the names of its models.
using Worn = std::vector<std::string>;
// The player, who may be either of the two: the hood hides the face. Others wear other coats.
constexpr unsigned PlayersCoat = 0xDD9F36;
Shape Traveller(const Stance& stance, const Worn& worn = {}, unsigned coat = PlayersCoat);

}
