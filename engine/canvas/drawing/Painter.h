#pragma once
#include "engine/base/Color.h"
#include "engine/canvas/drawing/Area.h"
#include "engine/canvas/drawing/Sprite.h"
#include "engine/canvas/letters/Font.h"
#include "engine/picture/Quads.h"
#include <array>
#include <span>

namespace engine {

// What a widget inherits from the widgets that it lies in.
struct Pen
{
    Vector2 origin;                              // its upper left corner on the canvas
    Area clip;                                   // nothing is drawn outside of it
    Color ink;                                   // for texts and signs without a colour of their own
    float opacity = 1;
    // Rotation and scale of the widgets above it, applied to all corners, in pixels. Only used when `turned` is set.
    struct Turn { float xx = 1, xy = 0, yx = 0, yy = 1; Vector2 shift; bool operator==(const Turn&) const = default; } turn;
    bool turned = false;

    Vector2 Turned(Vector2 pixel) const
    {
        return {turn.xx * pixel.x + turn.xy * pixel.y + turn.shift.x, turn.yx * pixel.x + turn.yy * pixel.y + turn.shift.y};
    }
    // Adds a rotation and a scale about a point in pixels.
    void Add(float degrees, float scale, Vector2 about);
};

// Draws shapes, pictures and letters by writing quads. Places and sizes are in units of the canvas. Edges are moved to whole pixels, so that they are sharp.
class Painter
{
public:
    // `scale`: pixels per unit. The quads are added to `to`.
    Painter(float scale, std::vector<QuadVertex>& to) : scale(scale), to(to) {}

    const Pen& Holds() const { return pen; }
    void Take(const Pen& value);
    float Scale() const { return scale; }

    void Box(Area area, Color color);
    void Rounded(Area area, float radius, Color color);
    // Only the left edge of a rounded box, as wide as the radius.
    void LeftEdge(Area area, float radius, Color color);
    // The outline of a rounded box; the line lies inside of the area.
    void Frame(Area area, float radius, float line, Color color);
    // A dashed outline.
    void Dashes(Area area, float line, Color color);
    // A sprite, or with `share` below 1 only that much of it, from the left.
    void Picture(Area area, Sprite sprite, Color color, float share = 1);
    // The glyphs `from` to `to` (without `to`), the first one at x. With `outline` above 0, they are that much wider on each side, to lie under the letters.
    void Letters(const GlyphRun& run, size_t from, size_t to, float x, float baseline, float size, bool bold, Color color, float outline = 0);
    // A smooth line through points.
    void Line(std::span<const Vector2> points, float width, Color color);
    // A part of a ring. `from` and `to` are shares of the circle, clockwise from the top: 0.25 is on the right.
    void Arc(Vector2 middle, float radius, float width, float from, float to, Color color);

    struct Corner { Vector2 place; float u = 0, v = 0; };    // in pixels, and in texels of the atlas

private:
    void Add(std::array<Corner, 4> quad, uint32_t color);
    void Quad(float left, float top, float right, float bottom, AtlasSpot spot, uint32_t color);
    void Corners(Area area, AtlasSpot spot, int corner, Color color, bool hollow, bool leftOnly);
    uint32_t Ink(Color color) const;
    float Pixel(float units) const
    {
        float pixels = units * scale;
        return float(int(pixels < 0 ? pixels - 0.5f : pixels + 0.5f)); // like std::round, but faster
    }

    Pen pen;
    struct { float left, top, right, bottom; } clip{}; // pen.clip in pixels
    float scale;
    std::vector<QuadVertex>& to;
};

}
