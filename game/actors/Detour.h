#pragma once
#include "game/Game.h"

namespace actors {

// Whoever is held up, and doesn't get on obliquely either, goes round what stands there, when he needn't go farther than two metres aside and one back for that.
// He keeps to that way until he can go straight on or the stick turns. Before a wall one stands, or slides along it.
class Detour
{
public:
    // How he moves on from there who wants to move like that.
    Vector3 Lead(Vector3 place, Vector3 velocity);

private:
    std::optional<Vector3> goal;                         // beyond what he goes round
    Vector3 wanted;                                      // which way he wanted to go then
};

}
