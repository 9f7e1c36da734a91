#pragma once
#include "game/Game.h"

namespace world {

// Gives its object the rotation of the game's camera.
class CameraBillboard : public Component
{
public:
    static constexpr bool UpdatesLast = true;

private:
    void Enabled() override;
    void LateUpdate() override;
    Ref<SceneObject> _cameraTransform;
};

}
