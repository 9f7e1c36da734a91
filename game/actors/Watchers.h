#pragma once
#include "game/Game.h"
#include <optional>
#include <span>

// Past those who would notice the player.
namespace actors {

struct Watcher
{
    Vector3 At;
    float Sees = 0;                                      // so near nobody may come, in metres
};
// Whoever walks there comes too near to one of them. What is free when he sets out stays so on the way.
bool IsWatched(std::span<const Watcher> watchers, Vector3 from, Vector3 to);
// Where he has to pass to come round them to one of those places, of which the first come first. None: no way leads there.
std::optional<Vector3> WayRound(std::span<const Watcher> watchers, Vector3 from, std::span<const Vector3> places);

}
