#pragma once
#include "game/Game.h"

namespace home {

// Something is there only once the lift has arrived: the light of the spring shines up.
class ThereAfterLastNight : public Component
{
    void Enabled() override;

    Ref<SceneObject> _what;
};

}
