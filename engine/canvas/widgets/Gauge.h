#pragma once
#include "engine/canvas/Graphic.h"

namespace engine {

// Base of widgets that show a number from 0 to 1.
class Gauge : public Graphic
{
public:
    float Fill() const { return _share; }
    void SetFill(float share) { Set(_share, std::isfinite(share) ? Clamp01(share) : 0); }
    // A transparent colour means that of the texts round it (Rect::SetInk).
    void SetColor(Color value) { Set(_color, value); }

protected:
    float _share = 0;
    Color _color{0, 0, 0, 0};
    Color Ink(const Painter& to) const { return _color.a > 0 ? _color : to.Holds().ink; }
};

// A track that fills from the left.
class Bar : public Gauge
{
public:
    void Draw(Painter& to, Area area) override;
private:
    Color _track{0, 0, 0, 0};
    float _rim = 2;
};

// A ring that fills clockwise from the top.
class Ring : public Gauge
{
public:
    void Draw(Painter& to, Area area) override;
private:
    float _width = 8;
    Color _track{0, 0, 0, 0};
    float _trackWidth = 10;
};

// Shows a sprite: an icon, or a sign in one colour. Its fill is how much of it is drawn, from the left.
class Image : public Gauge
{
public:
    Image() { _share = 1; _color = {1, 1, 1, 1}; }
    void SetSprite(Sprite value) { Set(_sprite, value); }
    Sprite Shown() const { return _sprite; }

    void Draw(Painter& to, Area area) override;
    NeededWidth Width() override;
    float Height(float) override { return _size; }
    bool IsTouched() const override { return _touch; }

private:
    Sprite _sprite;
    Color _outline{0, 0, 0, 0};                  // so that a sign can be seen in front of the world
    float _size = 44;                            // its height in units; 0: that of its place
    bool _touch = false;
};

}
