#pragma once
#include "game/Game.h"

namespace actors {

// How he moves on who wants to move like that from there: whoever walks straight at a trunk or a rock goes round it, when that is hardly longer, but never back.
// Before a wall one stands, or slides along it.
Vector3 PastWhatIsNarrow(Vector3 place, Vector3 velocity);

}
