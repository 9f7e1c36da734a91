#pragma once
#include "game/Game.h"

namespace actors {

// Leads the player round small obstacles while the stick is held. It begins when he is stopped straight ahead and at 60 degrees to either side, and when there
// is a way round that goes no farther than two metres aside and one metre back. It ends when the way straight ahead is free, or the stick turns. Longer
// obstacles, such as walls, stop him, or he slides along them.
class Detour
{
public:
    // The velocity with which somebody at that place should move who wants to move with this one. They only differ on a way round.
    Vector3 Lead(Vector3 place, Vector3 velocity);

private:
    std::optional<Vector3> goal;                         // a point behind the obstacle; none: there is no way round to follow
    Vector3 wanted;                                      // where the stick pointed when the way round began
};

}
