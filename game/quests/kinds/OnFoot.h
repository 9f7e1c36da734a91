#pragma once
#include "game/Game.h"
#include <vector>

namespace quests {

// How far it is round what stands between. What can't be reached is farther than all else in a place.
float WayOnFoot(Vector3 here, Vector3 there);
// Whoever follows an arrow isn't turned round for a few steps: others seem so many times as far as what it leads to already.
constexpr float WorthTurning = 1.5f;
// To which the player has the shortest way. None: there is none of them.
Ref<SceneObject> NearestOnFoot(std::vector<Ref<SceneObject>> things, const Ref<SceneObject>& former = nullptr);

}
