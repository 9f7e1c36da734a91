#pragma once
#include "engine/canvas/layout/Rect.h"

namespace windows {

// Where somebody is seen on the canvas, from head to foot, however near the camera is.
Area WhereSeen(const SceneObject& somebody);
// Puts a part that stands in the middle of the canvas so many units over the player's head; without a player it stays.
void PlaceOverPlayer(Rect& part, float height);

}
