#pragma once
#include "game/Game.h"

namespace engine { class DecalRenderer; }

namespace interaction {

// A circle on the ground that fills: when it is full, one shouldn't stand in it.
class GroundProgressController : public Component
{
public:
    void SetColor(Color value);
    // In metres.
    float Radius() const;
    void SetRadius(float value);
    // 0…1
    float Progress() const { return _progress; }
    void SetProgress(float value);

private:
    void Enabled() override { SetProgress(0); }

    Ref<DecalRenderer> _projectorBorder, _projectorFill;
    float _progress = 0;
};

}
