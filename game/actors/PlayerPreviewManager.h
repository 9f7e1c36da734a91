#pragma once
#include "game/Game.h"

namespace actors {

// Has the player stand somewhere beside the world, as windows show him. Nobody makes one yet.
class PlayerPreviewManager : public Component
{
public:
    // What he stands on; turning it turns him.
    SceneObject& PlayerPreviewTransform() const { return *_playerPreviewPosition; }

    Ref<SceneObject> _playerPreviewPosition;
};

}
