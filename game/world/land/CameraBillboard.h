#pragma once
#include "game/Game.h"

namespace world {

// Turns as the game's camera does.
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
