#pragma once
#include "game/Game.h"

namespace engine { class DecalRenderer; }

namespace places {

// Blood on the ground: it spreads slowly, and is gone once nobody looks.
class BloodSplashController : public Component
{
    void Enabled() override;
    void Disabled() override;
    void Update() override;
    void SetSize(float value);

    Ref<DecalRenderer> _projection;
    Tween spreading;
    float shown = 1;
};

}
