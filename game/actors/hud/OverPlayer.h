#pragma once
#include "engine/canvas/layout/Rect.h"

namespace actors {

// Puts a part that stands in the middle of the canvas so many units over the player's head; without a player it stays.
void PlaceOverPlayer(Rect& part, float height);

}
