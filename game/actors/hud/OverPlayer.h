#pragma once
#include "engine/canvas/layout/Rect.h"

namespace actors {

// Moves `part`, whose place is measured from the middle of the canvas, to `height` canvas units above the player's head. Without a player it stays
// where it is.
void PlaceOverPlayer(Rect& part, float height);

}
