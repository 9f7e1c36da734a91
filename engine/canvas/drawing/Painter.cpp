/*
 * Turns boxes, frames, pictures, letters and lines, given in canvas units, into textured quads in
 * pixels, which are appended to `to`. Take comes first for each widget: it sets the pen and the
 * clip area that later calls use for opacity, turning and cutting. Shapes find their texels in the
 * shared atlas and go through Quad, which writes simple ones itself and hands the rest to Add;
 * Line calls Add directly. Hidden quads are written too, so that a canvas can often overwrite one
 * widget in place.
 */
#include "engine/canvas/drawing/Painter.h"

namespace engine {

// The new turn acts before those that the pen already has, so parts turn inside their turned
// parents. The shift is then chosen so that `about`, in pixels, lands where it did before.
// Starting without a turn, 90 degrees, scale 2 and about (100, 50) give the shift (200, -150).
void Pen::Add(float degrees, float scale, Vector2 about)
{
    float c = std::cos(degrees * ToRadians) * scale, s = std::sin(degrees * ToRadians) * scale;
    Vector2 to = turned ? Turned(about) : about;
    turn = {turn.xx * c + turn.xy * s, turn.xy * c - turn.xx * s, turn.yx * c + turn.yy * s, turn.yy * c - turn.yx * s, {}};
    turn.shift = {to.x - turn.xx * about.x - turn.xy * about.y, to.y - turn.yx * about.x - turn.yy * about.y};
    turned = true;
}

// Steps of a texture coordinate per texel, in the numbers that vertices have. `stepsDown` changes when the atlas grows.
static constexpr int StepsAcross = 65536 / Atlas::Side;
// Set by Take for all painters: 32 while the atlas has 2048 rows, 16 once it has 4096.
static int stepsDown = StepsAcross;

void Painter::Take(const Pen& value)
{
    stepsDown = 65536 / Atlas::Shared().Picture()->Height();
    pen = value;
    clip = {Pixel(pen.clip.x), Pixel(pen.clip.y), Pixel(pen.clip.Right()), Pixel(pen.clip.Bottom())};
}
// Multiplied by the opacity, as the texels of the atlas are: a red of 1 with opacity 0.5 under a
// pen of 0.5 becomes 0.25.
uint32_t Painter::Ink(Color color) const
{
    float a = color.a * pen.opacity;
    return Packed({color.r * a, color.g * a, color.b * a, a});
}

// Rounds to the nearest step. The limit keeps 65536 from wrapping round to 0.
static uint16_t Texel(float place, int steps) { return uint16_t(std::min(place * float(steps) + 0.5f, 65535.f)); }

// Cuts a polygon along a line, and keeps the part where `side` isn't negative. Returns the number of its corners.
template<class F> static int CutAlong(const std::array<Painter::Corner, 8>& from, int count, std::array<Painter::Corner, 8>& to, F side)
{
    // A cut adds at most one corner to a convex polygon, so a quad has at most 8 after four cuts,
    // as many as the arrays hold.
    int kept = 0;
    for (int i = 0; i < count; i++)
    {
        const Painter::Corner &a = from[i], &b = from[(i + 1) % count];
        float da = side(a.place), db = side(b.place);
        if (da >= 0) to[kept++] = a;
        if ((da >= 0) != (db >= 0))
        {
            // The signs differ here, so the divisor can't be 0. With da = 3 and db = -1, the new
            // corner lies 3/4 of the way from a to b.
            float share = da / (da - db);
            to[kept++] = {a.place + (b.place - a.place) * share, a.u + (b.u - a.u) * share, a.v + (b.v - a.v) * share};
        }
    }
    return kept;
}
// Quads are cut at the edges of the clip area here, not by the graphics card, so that a whole canvas is one draw call.
void Painter::Add(std::array<Corner, 4> quad, uint32_t color)
{
    if (pen.turned)
        for (Corner& corner : quad) corner.place = pen.Turned(corner.place);
    auto [left, top, right, bottom] = clip;
    auto vertex = [color](const Corner& c) { return QuadVertex{c.place.x, c.place.y, Texel(c.u, StepsAcross), Texel(c.v, stepsDown), color}; };
    int beyond[4] = {};                          // how many corners lie outside of each edge
    for (const Corner& c : quad)
    {
        beyond[0] += left > c.place.x, beyond[1] += c.place.x > right;
        beyond[2] += top > c.place.y, beyond[3] += c.place.y > bottom;
    }
    // A hidden quad keeps its place in the list, so that it can be written there when it becomes visible.
    if (beyond[0] == 4 || beyond[1] == 4 || beyond[2] == 4 || beyond[3] == 4)
    {
        to.resize(to.size() + 4);
        return;
    }
    if (!(beyond[0] | beyond[1] | beyond[2] | beyond[3]))
    {
        const QuadVertex written[4] = {vertex(quad[0]), vertex(quad[1]), vertex(quad[2]), vertex(quad[3])};
        to.insert(to.end(), written, written + 4);
        return;
    }
    std::array<Corner, 8> a, b;
    std::copy(quad.begin(), quad.end(), a.begin());
    int count = CutAlong(a, 4, b, [left = left](Vector2 p) { return p.x - left; });
    count = CutAlong(b, count, a, [right = right](Vector2 p) { return right - p.x; });
    count = CutAlong(a, count, b, [top = top](Vector2 p) { return p.y - top; });
    count = CutAlong(b, count, a, [bottom = bottom](Vector2 p) { return bottom - p.y; });
    // A turned quad can pass by a corner of the clip area without lying wholly beyond one edge.
    // Then nothing is left of it, and it keeps its place like other hidden quads.
    if (count < 3)
    {
        to.resize(to.size() + 4);
        return;
    }
    // Splits the polygon into quads around corner 0. Five corners give 0 1 2 3 and 0 3 4 4, the
    // latter a triangle. Eight give three quads, so a widget that is cut differently may outgrow
    // its old place, and WriteAgain returns false.
    for (int i = 1; i + 1 < count; i += 2)
        for (int corner : {0, i, i + 1, std::min(i + 2, count - 1)}) to.push_back(vertex(a[corner]));
}
void Painter::Quad(float left, float top, float right, float bottom, AtlasSpot spot, uint32_t color)
{
    if (!pen.turned && left >= clip.left && right <= clip.right && top >= clip.top && bottom <= clip.bottom) // true for most
    {
        // Needs no limit, since Atlas::Add keeps pictures short of the far edges. x = 10 and width
        // = 5 give 320 and 480.
        auto u0 = uint16_t(spot.x * StepsAcross), u1 = uint16_t((spot.x + spot.width) * StepsAcross);
        auto v0 = uint16_t(spot.y * stepsDown), v1 = uint16_t((spot.y + spot.height) * stepsDown);
        const QuadVertex written[4] = {{left, top, u0, v0, color}, {right, top, u1, v0, color}, {right, bottom, u1, v1, color}, {left, bottom, u0, v1, color}};
        to.insert(to.end(), written, written + 4);
        return;
    }
    float u0 = spot.x, v0 = spot.y, u1 = float(spot.x + spot.width), v1 = float(spot.y + spot.height);
    Add({{{{left, top}, u0, v0}, {{right, top}, u1, v0}, {{right, bottom}, u1, v1}, {{left, bottom}, u0, v1}}}, color);
}

// ---- boxes
struct CornerLook
{
    uint16_t radius, line;                       // 1/16 pixel; a line of 0: filled
    bool operator==(const CornerLook&) const = default;
};
}
template<> struct std::hash<engine::CornerLook>
{
    // Each number keeps its own 16 bits, so different looks have different hashes.
    size_t operator()(const engine::CornerLook& c) const { return size_t(c.radius) << 16 | c.line; }
};
namespace engine {

// How much of the pixel at (x, y) is covered by a rounded box that begins at (edge, edge).
static float Cover(float radius, float edge, float x, float y)
{
    // The way to the centre of the corner's circle, 0 past it. The edge fades over one pixel: with
    // radius 8 and edge 0, the point (2.5, 2.5) is 7.78 away from the centre and gets 8 - 7.78 +
    // 0.5 = 0.72.
    float dx = std::max(0.f, edge + radius - x), dy = std::max(0.f, edge + radius - y);
    if (dx == 0 && dy == 0) return 1;
    return std::clamp(radius - std::sqrt(dx * dx + dy * dy) + 0.5f, 0.f, 1.f);
}
// A picture of four corners and the middle between them, made for this radius in pixels.
static AtlasSpot CornersOf(float radius, float line, int& corner)
{
    static AtlasIndex<CornerLook, AtlasSpot> known;
    corner = std::max(1, int(std::ceil(std::max(radius, line))));
    CornerLook look{uint16_t(radius * 16), uint16_t(line * 16)};
    if (const AtlasSpot* spot = known.Find(look)) return *spot;
    int side = 2 * corner + 1;
    std::vector<uint32_t> texels;
    for (int y = 0; y < side; y++)
        for (int x = 0; x < side; x++)
        {
            // Measured from the nearer side, so that one formula gives all four corners.
            float px = float(std::min(x, side - 1 - x)) + 0.5f, py = float(std::min(y, side - 1 - y)) + 0.5f;
            float cover = Cover(radius, 0, px, py);
            // A frame is the box without a smaller box that begins one line width further in.
            if (line > 0) cover -= Cover(std::max(0.f, radius - line), line, px, py);
            // The same byte in all four channels is white multiplied by its opacity, as Atlas::Add
            // requires. Half covered gives 0x80808080.
            texels.push_back(uint32_t(std::clamp(cover, 0.f, 1.f) * 255 + 0.5f) * 0x01010101u);
        }
    // An empty spot from a full atlas is kept, too. Find forgets it once the atlas is emptied, and
    // the picture is made again.
    return known.Keep(look, Atlas::Shared().Add(side, side, texels.data()));
}
void Painter::Corners(Area area, AtlasSpot spot, int corner, Color color, bool hollow, bool leftOnly)
{
    float x[4] = {Pixel(area.x), 0, 0, Pixel(area.Right())}, y[4] = {Pixel(area.y), 0, 0, Pixel(area.Bottom())};
    // Corners that meet in the middle, as in a circle, are cut there: where two overlapped, a transparent colour would be drawn twice.
    auto split = [corner](float (&edges)[4]) {
        // With corners of 8, a width of 100 has edges at 0, 8, 92, 100 and texels at 0, 8, 9, 17:
        // the single middle texel is stretched. A width of 15 has edges at 0, 7, 7, 15, and its
        // empty middle is skipped below.
        int size = int(edges[3] - edges[0]), first = std::min(corner, size / 2), last = std::min(corner, size - first);
        edges[1] = edges[0] + float(first), edges[2] = edges[3] - float(last);
        return std::array{0, first, 2 * corner + 1 - last, 2 * corner + 1};
    };
    const std::array<int, 4> across = split(x), down = split(y);
    uint32_t ink = Ink(color);
    for (int row = 0; row < 3; row++)
        for (int column = 0; column < (leftOnly ? 1 : 3); column++)
        {
            if (x[column + 1] <= x[column] || y[row + 1] <= y[row] || (hollow && row == 1 && column == 1)) continue;
            Quad(x[column], y[row], x[column + 1], y[row + 1],
                 {uint16_t(spot.x + across[column]), uint16_t(spot.y + down[row]), uint16_t(across[column + 1] - across[column]), uint16_t(down[row + 1] - down[row])}, ink);
        }
}
void Painter::Box(Area area, Color color)
{
    int corner;
    AtlasSpot spot = CornersOf(0, 0, corner); // the middle one of 3 × 3 full texels: otherwise neighbouring pictures would show at the edges
    Quad(Pixel(area.x), Pixel(area.y), Pixel(area.Right()), Pixel(area.Bottom()), {uint16_t(spot.x + 1), uint16_t(spot.y + 1), 1, 1}, Ink(color));
}
void Painter::Rounded(Area area, float radius, Color color)
{
    float width = Pixel(area.Right()) - Pixel(area.x), height = Pixel(area.Bottom()) - Pixel(area.y);
    // At most half of the shorter side, in whole pixels: 15 for a height of 31.
    float r = std::min(radius * scale, std::floor(std::min(width, height) / 2));
    if (r <= 0) return Box(area, color);
    int corner;
    AtlasSpot spot = CornersOf(r, 0, corner);
    Corners(area, spot, corner, color, false, false);
}
// Draws only the left column of the nine pieces, a strip that is at most as wide as the corner and
// as high as the area.
void Painter::LeftEdge(Area area, float radius, Color color)
{
    int corner;
    AtlasSpot spot = CornersOf(radius * scale, 0, corner);
    Corners(area, spot, corner, color, false, true);
}
void Painter::Frame(Area area, float radius, float line, Color color)
{
    int corner;
    // At least one pixel, since a thin line could round to 0, which means filled to CornersOf.
    AtlasSpot spot = CornersOf(radius * scale, std::max(1.f, std::round(line * scale)), corner);
    Corners(area, spot, corner, color, true, false);
}
void Painter::Dashes(Area area, float line, Color color)
{
    constexpr float dash = 10, step = 16, corner = 6;
    auto places = [](float length) {             // the dashes are spread evenly between the corners
        // From the start of the first dash to the start of the last. A length of 200 leaves 178,
        // which makes 11 steps and 12 dashes, the last from 184 to 194.
        float room = length - 2 * corner - dash;
        int steps = std::max(1, int(std::round(room / step)));
        std::vector<float> starts;
        for (int i = 0; i <= steps; i++) starts.push_back(corner + room * float(i) / float(steps));
        return starts;
    };
    for (float x : places(area.width))
    {
        Box({area.x + x, area.y, dash, line}, color);
        Box({area.x + x, area.Bottom() - line, dash, line}, color);
    }
    for (float y : places(area.height))
    {
        Box({area.x, area.y + y, line, dash}, color);
        Box({area.Right() - line, area.y + y, line, dash}, color);
    }
}

// ---- pictures and letters
void Painter::Picture(Area area, Sprite sprite, Color color, float share)
{
    // The size is converted by itself, not from the far edges, so a picture has the same size in
    // pixels wherever it stands.
    float width = Pixel(area.width), height = Pixel(area.height), x = Pixel(area.x), y = Pixel(area.y);
    AtlasSpot spot = SpotOf(sprite, height);
    if (!spot.width || share <= 0) return;
    // Texels and quad are shortened alike, so a share of 0.25 shows the left quarter instead of
    // squeezing the picture.
    spot.width = uint16_t(std::round(float(spot.width) * std::min(share, 1.f)));
    Quad(x, y, x + std::round(width * std::min(share, 1.f)), y + height, spot, Ink(color));
}
void Painter::Letters(const GlyphRun& run, size_t from, size_t end, float x, float baseline, float size, bool bold, Color color, float outline)
{
    // Places count from the first glyph drawn, so that a piece from the middle of a run also
    // begins at `x`.
    float pixels = size * scale, left = x * scale, first = from < run.glyphs.size() ? run.glyphs[from].x : 0;
    int y = int(std::round(baseline * scale));
    uint32_t ink = Ink(color);
    for (size_t i = from; i < end; i++)
    {
        float at = left + (run.glyphs[i].x - first) * pixels + 0.125f; // rounds to the nearest quarter of a pixel
        // 10.3 becomes 10.425 above, which gives pixel 10 and quarter 1. The quad stays on whole
        // pixels, and the quarter selects the picture of the letter.
        int whole = int(std::floor(at)), quarter = int((at - float(whole)) * 4);
        const LetterPicture& letter = PictureOf({run.glyphs[i].id, uint16_t(std::lround(pixels * 64)), uint16_t(std::lround(outline * scale * 64)), uint8_t(quarter), bold});
        if (!letter.spot.width) continue;
        float px = float(whole + letter.left), py = float(y - letter.top);
        Quad(px, py, px + letter.spot.width, py + letter.spot.height, letter.spot, ink);
    }
}

// ---- lines
// A cross-section of a line with soft edges, which is stretched along the line.
static AtlasSpot LineCut(float width, int& texels)
{
    static AtlasIndex<uint32_t, AtlasSpot> known;
    // Leaves room for a soft edge on both sides. A width of 2.5 has 5 texels, covered by 0, 0.75,
    // 1, 0.75 and 0.
    texels = int(std::ceil(width)) + 2;
    uint32_t key = uint32_t(width * 16);
    if (const AtlasSpot* spot = known.Find(key)) return *spot;
    std::vector<uint32_t> cut;
    for (int row = 0; row < 3; row++)
        for (int i = 0; i < texels; i++)
            cut.push_back(uint32_t(std::clamp(width / 2 - std::abs(float(i) + 0.5f - float(texels) / 2) + 0.5f, 0.f, 1.f) * 255 + 0.5f) * 0x01010101u);
    return known.Keep(key, Atlas::Shared().Add(texels, 3, cut.data()));
}
void Painter::Line(std::span<const Vector2> points, float width, Color color)
{
    if (points.size() < 2) return;
    int texels;
    AtlasSpot spot = LineCut(std::max(1.f, width * scale), texels);
    uint32_t ink = Ink(color);
    // The middle of the three equal rows, so that neighbours in the atlas don't show.
    float u0 = spot.x, u1 = float(spot.x + spot.width), v = float(spot.y) + 1.5f;
    // The last point then repeats the first, and both ends take their direction from the pieces on
    // either side, which closes the ring without a gap.
    bool closed = Distance(points.front(), points.back()) < 0.01f;
    auto direction = [&](size_t i) { return Normalized(points[i + 1] - points[i]); };
    Vector2 left, right;
    for (size_t i = 0; i < points.size(); i++)
    {
        // Neighbouring pieces share their corners, which lie halfway between both directions.
        Vector2 before = i ? direction(i - 1) : closed ? direction(points.size() - 2) : direction(0);
        Vector2 after = i + 1 < points.size() ? direction(i) : closed ? direction(0) : before;
        Vector2 along = Normalized(before + after), side{-along.y, along.x};
        // Corners lie further out at a bend, so that the line keeps its width: at a right angle,
        // 2.5 becomes 2.5 / 0.707 = 3.54. The limit of 0.3 stops sharp bends from growing long
        // spikes.
        float half = float(texels) / 2 / std::max(0.3f, Dot(along, after));
        Vector2 l = points[i] * scale - side * half, r = points[i] * scale + side * half;
        if (i) Add({{{left, u0, v}, {right, u1, v}, {r, u1, v}, {l, u0, v}}}, ink);
        left = l, right = r;
    }
}
void Painter::Arc(Vector2 middle, float radius, float width, float from, float end, Color color)
{
    if (end <= from) return;
    // `from` and `end` are shares of a full turn. Larger circles get more pieces, 16 to 72 for a
    // full turn: half a ring with a radius of 40 pixels has 20.
    int pieces = std::max(1, int(std::ceil((end - from) * std::clamp(radius * scale, 16.f, 72.f))));
    static std::vector<Vector2> points;                  // static to keep its memory, since rings are drawn in every frame
    points.clear();
    for (int i = 0; i <= pieces; i++)
    {
        float angle = (from + (end - from) * float(i) / float(pieces)) * 2 * Pi;
        // 0 is at the top and the angle grows clockwise, as y points down: 0.25 is on the right.
        points.push_back(middle + Vector2{std::sin(angle), -std::cos(angle)} * radius);
    }
    Line(points, width, color);
}

}
