#pragma once
#include "engine/canvas/Graphic.h"
#include "game/core/MBSingleton.h"

namespace actors {

// Colours the edges of its place; the middle stays clear.
class EdgeGlow : public Graphic
{
public:
    void Draw(Painter& to, Area area) override;

private:
    Color _color;
    float _depth = 120;
};

// The edges of the screen turn red when the player is hurt. Touches go through it.
class PlayerDamageUI : public core::MBSingleton<PlayerDamageUI>
{
public:
    // Flashes, unless `delta`, the loss of health, is 0. Has no effect while it flashes.
    void startAnim(int delta, float value);

private:
    void OnSingletonAwake() override { canvas->SetOpacity(0); }
    void Fade();

    Ref<Rect> canvas;
    Tween seq;
};

}
