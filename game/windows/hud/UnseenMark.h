#pragma once
#include "game/Game.h"

namespace windows {

// Shown while the foe whom the player aims at hasn't seen him, and what he holds strikes harder for that.
class UnseenMark : public Component
{
    void Update() override;
    Ref<SceneObject> _mark;
};

}
