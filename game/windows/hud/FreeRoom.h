#pragma once
#include "engine/canvas/drawing/Area.h"
#include "game/Game.h"

// Room on the canvas for what stands over the world.
namespace windows {

// The buttons and bars of the running game.
std::vector<Area> WhereButtonsAre();
// Whether one of them lies over that place in the world.
bool IsUnderButtons(Vector3 there);
// Those near enough to matter.
std::vector<Area> WhereFoesAre();
// The nearest place for the middle of a box of that size where it covers none of them; nothing when there is none. Rather higher than lower,
// and not far from where it is now.
std::optional<Vector2> FindRoom(const std::vector<Area>& kept, Vector2 wanted, Vector2 now, Vector2 half);

}
