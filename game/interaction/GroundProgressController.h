#pragma once
#include "game/Game.h"

namespace engine { class DecalRenderer; }

namespace interaction {

// A circle on the ground that fills, to warn of what happens there when it is full.
class GroundProgressController : public Component
{
public:
    void SetColor(Color value);
    // The reach of what it warns of, in metres. The circle is drawn a little larger: who stands outside of its line isn't touched by it.
    float Radius() const;
    void SetRadius(float value);
    // 0…1
    float Progress() const { return _progress; }
    void SetProgress(float value);

private:
    void Enabled() override { SetProgress(0); }

    static constexpr float Line = 0.9f, Breadth = 0.35f; // where the line is in the border's picture; metres from the middle of a body to its skin
    Ref<DecalRenderer> _projectorBorder, _projectorFill;
    float _progress = 0;
};

}
