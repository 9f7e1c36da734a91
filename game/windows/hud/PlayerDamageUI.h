#pragma once
#include "engine/canvas/Graphic.h"
#include "game/core/MBSingleton.h"

namespace windows {

// Colours the edges of its place; the middle stays clear.
class EdgeGlow : public Graphic
{
public:
    // Most at that side, right and down being positive; zero: all round.
    Vector2 Side() const { return side; }
    void SetSide(Vector2 toward) { Set(side, toward); }
    void Draw(Painter& to, Area area) override;

private:
    Color _color;
    float _depth = 120;
    Vector2 side;
};

// The edges of the screen turn red when the player is hurt. Touches go through it.
class PlayerDamageUI : public core::MBSingleton<PlayerDamageUI>
{
public:
    // How much it hurt. While it flashes, more pain doesn't show.
    void startAnim(int delta, float value);
    // They turn red where the next pain comes from: whoever strikes may stand behind a panel, or outside the picture. Zero: from nowhere.
    void SetWay(Vector3 toStriker);

private:
    void OnSingletonAwake() override { canvas->SetOpacity(0); }
    void Fade();

    Ref<Rect> canvas;
    Ref<EdgeGlow> glow;
    Tween seq;
};

}
