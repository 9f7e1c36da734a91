#pragma once
#include "game/Game.h"

namespace player { class PlayerMeshCombiner; }

namespace actors {

// The player, as he stands in a window: with what he really wears.
class PlayerPreviewController : public Component
{
public:
    void Construct(player::PlayerMeshCombiner& playerMeshCombiner);
};

}
