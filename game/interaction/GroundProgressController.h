#pragma once
#include "game/Game.h"

namespace engine { class DecalRenderer; }

namespace interaction {

// A circle on the ground that fills: when it is full, one shouldn't stand in it.
class GroundProgressController : public Component
{
public:
    void SetColor(Color value);
    // In metres: how far what it warns of reaches. The line runs where nobody's skin is nearer.
    float Radius() const;
    void SetRadius(float value);
    // 0…1
    float Progress() const { return _progress; }
    void SetProgress(float value);

private:
    void Enabled() override { SetProgress(0); }

    static constexpr float Line = 0.9f, Breadth = 0.35f; // where that runs in the border's shape; metres from somebody's middle to his skin
    Ref<DecalRenderer> _projectorBorder, _projectorFill;
    float _progress = 0;
};

}
