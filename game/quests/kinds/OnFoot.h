#pragma once
#include "game/Game.h"
#include <vector>

namespace quests {

// How far it is round what stands between.
float WayOnFoot(Vector3 here, Vector3 there);
// To which the player has the shortest way. None: there is none of them.
Ref<SceneObject> NearestOnFoot(std::vector<Ref<SceneObject>> things);

}
