#pragma once
#include "engine/base/Color.h"
#include "engine/canvas/drawing/Area.h"
#include "engine/canvas/drawing/Sprite.h"
#include "engine/canvas/letters/Font.h"
#include "engine/picture/Quads.h"
#include <array>
#include <span>

namespace engine {

// What a widget inherits from those above it.
struct Pen
{
    Vector2 origin;                              // its upper left corner on the canvas
    Area clip;                                   // nothing is drawn outside
    Color ink;                                   // for texts and signs without a colour of their own
    float opacity = 1;
    // Something above is turned or scaled: what was drawn goes through this.
    struct Turn { float xx = 1, xy = 0, yx = 0, yy = 1; Vector2 shift; bool operator==(const Turn&) const = default; } turn;
    bool turned = false;

    Vector2 Turned(Vector2 pixel) const
    {
        return {turn.xx * pixel.x + turn.xy * pixel.y + turn.shift.x, turn.yx * pixel.x + turn.yy * pixel.y + turn.shift.y};
    }
    // Turns and scales about a point, all in pixels.
    void Add(float degrees, float scale, Vector2 about);
};

// Writes the quads of what is drawn, as crisp as the screen allows: edges lie on whole pixels. Places and sizes are in units of the canvas.
class Painter
{
public:
    // Pixels a unit; where the quads go.
    Painter(float scale, std::vector<QuadVertex>& to) : scale(scale), to(to) {}

    const Pen& Holds() const { return pen; }
    void Take(const Pen& value);
    float Scale() const { return scale; }

    void Box(Area area, Color color);
    void Rounded(Area area, float radius, Color color);
    // Its left edge alone, as wide as the radius.
    void LeftEdge(Area area, float radius, Color color);
    // A line along the inside of a rounded box.
    void Frame(Area area, float radius, float line, Color color);
    // Rounded boxes in a row.
    void Dashes(Area area, float line, Color color);
    // The left share of a sprite, for pictures that fill.
    void Picture(Area area, Sprite sprite, Color color, float share = 1);
    // Glyphs from one up to another, the first at x; outline is the width of a line round them, which is drawn alone.
    void Letters(const GlyphRun& run, size_t from, size_t to, float x, float baseline, float size, bool bold, Color color, float outline = 0);
    // A smooth line through points.
    void Line(std::span<const Vector2> points, float width, Color color);
    // A part of a ring, in shares of the way round from the top, clockwise.
    void Arc(Vector2 middle, float radius, float width, float from, float to, Color color);

    struct Corner { Vector2 place; float u = 0, v = 0; };    // pixels, texels

private:
    void Add(std::array<Corner, 4> quad, uint32_t color);
    void Quad(float left, float top, float right, float bottom, AtlasSpot spot, uint32_t color);
    void Corners(Area area, AtlasSpot spot, int corner, Color color, bool hollow, bool leftOnly);
    uint32_t Ink(Color color) const;
    float Pixel(float units) const
    {
        float pixels = units * scale;
        return float(int(pixels < 0 ? pixels - 0.5f : pixels + 0.5f)); // as std::round, without its call
    }

    Pen pen;
    struct { float left, top, right, bottom; } clip{}; // the pen's, in pixels
    float scale;
    std::vector<QuadVertex>& to;
};

}
