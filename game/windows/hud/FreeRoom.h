#pragma once
#include "engine/canvas/drawing/Area.h"
#include "game/Game.h"

// Room on the canvas for the buttons over a piece of the house.
namespace windows {

// A box in the world, on the canvas.
Area WhereSeen(const Box& box);
bool IsCovering(const Area& area, const std::vector<Area>& kept);
// The nearest place on the screen for the middle of a box of that size where it covers none of them; nothing when there is none. Rather higher than lower,
// and not far from where it is now.
std::optional<Vector2> FindRoom(const std::vector<Area>& kept, Vector2 wanted, Vector2 now, Vector2 half);

}
