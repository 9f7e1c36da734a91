#pragma once
#include "game/Game.h"

namespace actors {

// Whoever walks straight at a trunk, a rock or some bushes goes around, when that is hardly longer, and comes out of the corners between
// them; before a wall one stands, or slides along it, but never back to where it is open.
class Detour
{
public:
    // How he moves on from there who wants to move like that.
    Vector3 Lead(Vector3 place, Vector3 velocity);

private:
    static std::optional<Vector3> Behind(Vector3 place, Vector3 way);

    std::optional<Vector3> goal;                         // behind what he goes around
    Vector3 wanted;                                      // which way he wanted to go then
};

}
