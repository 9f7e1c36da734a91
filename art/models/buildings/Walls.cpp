/*
 * Builds each piece of wall in wood, stone and steel, and the floors that go with them. A Kind
 * holds the functions and colours of one material; Wall, Window, Door and the ruins call its fill
 * for the stretches between the posts and then hand the shape to Between, which bakes it and adds
 * the posts. Walls() turns each kind into a list of named recipes. Floors lay their own surface
 * and finish through Slab. Sizes derive from the cell, so that neighbouring pieces meet without
 * gaps.
 */
#include "art/models/Parts.h"

// Walls, windows, doors, floors and ruins, in cells of 2.5 m. A piece of wall runs along x from post to post and stands on the edge of a
// cell; "-half" pieces are for walls that stand in the middle of one. Walls end at chest height: the camera looks over them.
namespace art {
namespace {

constexpr float Half = 1.25f, Gap = 0.6f, Pane = 0.5f;   // half of a cell, of a doorway, of a window

// ---- posts

// Neighbours have their posts in the same place. Posts look the same from all four sides, without anything random, so that one can't see which is in front;
// of different kinds, a stone post hides one of steel, and steel hides wood.
void Square(Shape& m, float x, float from, float to, float half, float top, vec3 color)
{
    // Block returns the index of its first triangle, so the loop below repaints just this post.
    // The last pair is the ratio of top to bottom: a post of 0.105 that ends at 0.1 gets 0.952.
    size_t first = m.Block({x, (from + to) / 2, 0}, {half, (to - from) / 2, half}, Paint(color).Jitter(0), 0, {top / half, top / half});
    for (size_t i = first; i < m.triangles.size(); i++)
        for (int k = 0; k < 3; k++) m.triangles[i].shade[k] = smoothstep(-0.5f, 0.7f, m.triangles[i].place[k].y);
}
void WoodPost(Shape& m, float x, float height)
{
    // Post sizes are chosen so that the stronger material hides the weaker. Wood is at most 0.113
    // thick and 1.41 high, the shaft of steel 0.12 and 1.43, stone about 0.2 and 1.48. Keep that
    // order when changing one of them.
    Square(m, x, -0.2f, height, 0.105f, 0.1f, stuff::wood.base * 0.95f);
    Square(m, x, height, height + 0.13f, 0.1f, 0.005f, stuff::wood.light * 1.1f);
    // The rope, like the caps and bands of the other kinds, is left out up to a height of 1, which
    // covers the stumps of ruins at 0.55.
    if (height > 1) Square(m, x, height - 0.3f, height - 0.19f, 0.113f, 0.113f, tint::rope);
}
void StonePost(Shape& m, float x, float height)
{
    Square(m, x, -0.2f, height, 0.2f, 0.18f, stuff::stone.base * 1.02f);
    if (height > 1) Square(m, x, height - 0.02f, height + 0.08f, 0.23f, 0.2f, stuff::stone.light);
}
void SteelPost(Shape& m, float x, float height)
{
    // A concrete foot, which must stay inside the stone post too: 0.19 against 0.2 at the bottom.
    Square(m, x, -0.2f, 0.22f, 0.19f, 0.16f, tint::concrete);
    Square(m, x, 0.2f, height + 0.05f, 0.12f, 0.12f, stuff::steel.dark * 1.1f);
    if (height > 1) Square(m, x, height - 0.1f, height, 0.13f, 0.13f, tint::sign);
}

// ---- stretches of wall, from here to there along x

void Stake(Shape& m, vec3 foot, float half, float height, float lean, bool broken)
{
    vec3 color = mix(stuff::wood.base * 0.94f, Hex(0x86745F), m.dice(0, 0.8f)) * m.dice(0.88f, 1.08f);
    m.In(Move(foot) * Turn(0, 0, lean), [&] {
        // Reaches from 0.1 below the ground to exactly `height`, where the tip begins.
        m.Block({0, height / 2 - 0.05f, 0}, {half, height / 2 + 0.05f, 0.045f}, Paint(color, color * 0.66f).Jitter(0.03f));
        // A whole stake has a centred point, 0.13 high, or nearly flat when it is short enough to
        // stand under a window sill. A broken one gets a point off to one side at a random height.
        float tip = broken ? half * m.dice(-0.9f, 0.9f) : 0, rise = broken ? m.dice(0.08f, 0.2f) : height > 0.8f ? 0.13f : 0.01f;
        // Four corners and one tip make four triangles. There is no underside, as the stake closes
        // it. Broken wood is shown in a bright, fresh colour.
        m.Add({{-half, height, -0.045f}, {half, height, -0.045f}, {half, height, 0.045f}, {-half, height, 0.045f}, {tip, height + rise, 0}},
              {{1, 0, 4}, {2, 1, 4}, {3, 2, 4}, {0, 3, 4}},
              Paint(broken ? Hex(0xDDBE8F) : color * 1.22f).Soft(0));
    });
}
void WoodFill(Shape& m, float from, float to, float height, bool worn)
{
    // A whole wall of 2.5 gives nine stakes, 0.278 apart. Short stretches still get at least two.
    int count = std::max(2, int((to - from) / 0.27f + 0.5f));
    const float wide = (to - from) / float(count);
    const bool low = height < 0.8f;                      // under a window, or what is left of a wall
    for (int i = 0; i < count; i++)
    {
        // In a worn wall every fourth stake is broken, starting with the third: of nine, numbers 2
        // and 6, counted from 0. In a low one all are broken, but they keep their height, since
        // the wall is already a remnant.
        bool broken = worn && (low || i % 4 == 2);
        // Low stakes may be shorter but never taller than asked, so that they don't poke through
        // the sill above.
        float high = broken && !low ? height * m.dice(0.35f, 0.6f) : height + m.dice(-0.07f, low ? 0.0f : 0.05f);
        vec3 foot(from + wide * (float(i) + 0.5f), 0, m.dice(-0.015f, 0.015f));
        Stake(m, foot, wide * 0.465f, high, worn && i % 4 == 0 ? m.dice(3, 7) : m.dice(-1.2f, 1.2f), broken);
    }
    float middle = (from + to) / 2, half = (to - from) / 2;
    for (float y : {0.3f, 0.76f})
        if (y < height * 0.8f)
            m.In(Move(middle, y * height / 1.2f, 0) * Turn(0, 0, worn && y > 0.5f ? 5.0f : 0), [&] {
                m.Block({0, 0, 0}, {half, 0.055f, 0.08f}, Paint(stuff::wood.base * 0.78f, stuff::wood.dark * 0.9f));
            });
}

// A hewn beam: its edges are cut off towards both faces of the wall.
void Hewn(Shape& m, vec3 center, vec3 half, const Paint& paint)
{
    // Three rings of four corners: 0 to 3 at the back, 4 to 7 in the middle at full size, 8 to 11
    // at the front. The outer rings are 0.035 smaller on each side, which gives the slanted edges.
    // Half sizes in x and y must be larger than that, or the faces turn inside out.
    std::vector<vec3> corners;
    for (float z : {-1.0f, 0.0f, 1.0f})
    {
        float inset = z == 0 ? 0 : 0.035f;
        for (vec2 c : {vec2(-1, -1), vec2(1, -1), vec2(1, 1), vec2(-1, 1)}) corners.push_back(center + vec3(c.x * (half.x - inset), c.y * (half.y - inset), z * half.z));
    }
    std::vector<ivec3> faces = {{0, 2, 1}, {0, 3, 2}, {8, 9, 10}, {8, 10, 11}};
    for (int ring : {0, 4})
        for (int i = 0; i < 4; i++)
        {
            // Joins each ring to the next one, four corners further on. The modulo leads the last
            // corner back to the first.
            int a = ring + i, b = ring + (i + 1) % 4;
            faces.insert(faces.end(), {{a, b, b + 4}, {a, b + 4, a + 4}});
        }
    m.Add(corners, faces, paint.Soft(0));
}
// Takes two draws from the dice, so each call also changes what is drawn after it.
vec3 StoneColor(Shape& m) { return mix(stuff::stone.base, Hex(0xA19A8C), m.dice(0, 0.8f)) * m.dice(0.86f, 1.1f); }
void StoneFill(Shape& m, float from, float to, float height, bool worn)
{
    // Rows are stretched to fill the height: 1.15 gives three of 0.383. A wall lower than 0.72 has
    // a single row.
    const int rows = std::max(1, int(height / 0.36f));
    const float high = height / float(rows);
    // A dark core, thinner than the stones, stops one from seeing through the joints. In a worn
    // wall it is lower, so that it doesn't stand where stones are missing.
    m.Block({(from + to) / 2, height * (worn ? 0.3f : 0.47f) - 0.1f, 0}, {(to - from) / 2, height * (worn ? 0.3f : 0.47f), 0.09f}, Paint(stuff::stone.dark * 0.7f));
    for (int row = 0; row < rows; row++)
    {
        // Odd rows have longer stones, four instead of five in a whole wall, so the joints of
        // neighbouring rows don't line up.
        int count = std::max(1, int((to - from) / (row & 1 ? 0.62f : 0.5f) + 0.5f));
        std::vector<float> ends = {from};
        // A joint moves by at most a fifth of a stone. Neighbouring joints therefore keep at least
        // 0.6 of a stone between them and stay in order.
        for (int i = 1; i < count; i++) ends.push_back(from + (to - from) * (float(i) + m.dice(-0.2f, 0.2f)) / float(count));
        ends.push_back(to);
        for (int i = 0; i < count; i++)
        {
            // A worn wall keeps just every third stone of the top row, so 0 and 3 of five, and
            // loses number 1 of four in the row below. With a single row the second rule never
            // applies.
            bool gone = worn && (row == rows - 1 ? i % 3 != 0 : row == rows - 2 && i % 3 == 1);
            float half = (ends[size_t(i) + 1] - ends[size_t(i)]) / 2, x = ends[size_t(i)] + half;
            vec3 color = StoneColor(m);
            if (!gone) Hewn(m, {x, high * (float(row) + 0.5f), m.dice(-0.01f, 0.01f)}, {half - 0.008f, high / 2 - 0.008f, 0.15f}, Paint(color, color * 0.86f).Jitter(0.03f));
            else
                m.In(Move(x + m.dice(-0.15f, 0.15f), 0.1f, (i + row) & 1 ? 0.42f : -0.4f) * Turn(m.dice(-20, 20), m.dice(0, 90), m.dice(-15, 15)), [&] {
                    Hewn(m, vec3(0), {half * 0.75f, high * 0.4f, 0.13f}, Paint(color, color * 0.8f));
                });
        }
    }
}

void SteelFill(Shape& m, float from, float to, float height, bool worn)
{
    const float middle = (from + to) / 2, half = (to - from) / 2;
    const int count = std::max(1, int((to - from) / 0.62f + 0.5f));
    // Half the width of a plate, so the middle of plate i lies 2i + 1 of these from the start. A
    // whole wall has four plates, with a `wide` of 0.3125.
    const float wide = half / float(count);
    for (int i = 0; i < count; i++)                      // plates, riveted to a frame
    {
        float x = from + wide * float(2 * i + 1);
        // Worn walls have plate 1 bent out of line and narrower at the bottom or top by the taper
        // below; it carries no spikes, as they would float beside it.
        bool bent = worn && i % 3 == 1;
        vec3 color = mix(stuff::steel.base, tint::metal, m.dice(0.2f, 0.7f)) * m.dice(0.92f, 1.08f);
        Paint paint = Paint(color, mix(color, tint::rust, worn ? 0.75f : 0.15f) * 0.8f).Jitter(0.03f);
        m.In(Move(x, 0.1f, 0) * Turn(bent ? 14.0f : 0, 0, bent ? 6.0f : 0), [&] {
            m.Block({0, height / 2 - 0.08f, 0}, {wide * 0.95f, height / 2 - 0.06f, 0.035f}, paint, 0, {bent ? 0.8f : 1, 1});
        });
        if (height > 1 && !bent)                         // and spikes
            for (float side : {-0.5f, 0.5f})
                m.Loft({{{x + side * wide, height, 0}, 0.06f, 0.03f}, {{x + side * wide, height + 0.17f, 0}, 0.004f, 0.004f}}, 4, Paint(stuff::steel.light).Soft(0),
                       {0, 0, 1}, false);
    }
    // The frame's two rails are thicker than the plates and so hold them visibly on both sides.
    for (float y : {0.14f, height - 0.03f}) m.Block({middle, y, 0}, {half, 0.05f, 0.07f}, Paint(stuff::steel.dark * 1.05f, stuff::steel.dark * 0.8f));
    if (height > 1) m.Block({middle, height * 0.56f, 0}, {half, 0.03f, 0.055f}, Paint(worn ? tint::rust : tint::sign * 0.95f));
}

// ---- what the three are made of

struct Kind
{
    std::string name;
    // Also serves as the mark of the material: Leaf and Rubble compare it with SteelPost,
    // StonePost and WoodPost. A new kind that borrows one of these functions is treated as that
    // material there.
    void (*post)(Shape& m, float x, float height);
    void (*fill)(Shape& m, float from, float to, float height, bool worn);
    // depth must match what fill builds, such as 0.15 for stone, because shutters hang just in
    // front of it.
    float height, postHeight, depth;                     // depth: half of it
    Stuff frame;                                         // round windows and doors
    vec3 shutter;
};
// Must stay above `walls`, whose initialiser runs through this table, and must live as long as the
// recipes, which keep references to its entries.
const Kind kinds[] = {
    {"wood", WoodPost, WoodFill, 1.2f, 1.28f, 0.08f, {stuff::wood.dark, Hex(0xB08A62), stuff::wood.light}, tint::door},
    {"stone", StonePost, StoneFill, 1.15f, 1.4f, 0.15f, {stuff::wood.dark, stuff::wood.base * 0.86f, stuff::wood.base}, Hex(0x7A5238)},
    {"steel", SteelPost, SteelFill, 1.22f, 1.38f, 0.07f, {stuff::steel.dark, stuff::steel.dark * 1.1f, stuff::steel.base}, Hex(0x6F94AD)},
};

// A piece of wall between its posts. The posts are added last, so that the rest doesn't shade them.
Shape Between(const Kind& kind, float from, float to, Shape m, float height = 0)
{
    // The posts set their own shade, and a Bake after them would spoil the likeness of
    // neighbouring posts. So builders call this last and don't bake themselves. A height of 0
    // means the kind's own; ruins pass 0.55.
    m.Bake(true, 0.6f);
    for (float x : {from, to}) kind.post(m, x, height > 0 ? height : kind.postHeight);
    return m;
}
Shape Wall(const Kind& kind, int seed, bool worn)
{
    Shape m = Begun(seed);
    kind.fill(m, -Half, Half, kind.height, worn);
    return Between(kind, -Half, Half, m);
}

void Frame(Shape& m, const Kind& kind, float x, float from, float to, float half)
{
    const Paint paint(kind.frame.base, kind.frame.base * 0.8f);
    // x is half the distance between the posts' middles. The lintel starts slightly below `to` and
    // overhangs, so it covers their upper ends.
    for (float side : {-1.0f, 1.0f}) m.Block({side * x, (from + to) / 2, 0}, {half, (to - from) / 2, half + 0.03f}, paint);
    m.Block({0, to + half * 0.8f, 0}, {x + half + 0.07f, half * 0.9f, half + 0.06f}, Paint(kind.frame.light, kind.frame.base));
}

Shape Window(const Kind& kind, bool worn)
{
    Shape m = Begun(11);
    const float sill = 0.68f, top = 1.72f;
    // Only the left stretch shows wear; the right one and the part below the window stay whole.
    kind.fill(m, -Half, -Pane, kind.height, worn);
    kind.fill(m, Pane, Half, kind.height, false);
    // Ends 0.06 below the sill's middle. Short stakes add a tip of 0.01 and come to 0.63, just
    // under the sill's lower edge at 0.635.
    kind.fill(m, -Pane, Pane, sill - 0.06f, false);
    Frame(m, kind, Pane, 0, top, 0.06f);
    m.Block({0, sill, 0}, {Pane + 0.1f, 0.045f, 0.19f}, Paint(kind.frame.light, kind.frame.base));
    m.Block({0, (sill + top) / 2, 0}, {0.022f, (top - sill) / 2, 0.022f}, Paint(kind.frame.light));
    m.Block({0, (sill + top) / 2 + 0.1f, 0}, {Pane, 0.022f, 0.022f}, Paint(kind.frame.light));
    for (float side : {-1.0f, 1.0f})                     // shutters, open; one hangs when it was struck
        m.In(Move(side * (Pane + 0.09f), sill + 0.07f, kind.depth + 0.03f) * Turn(0, -side * 14, worn && side > 0 ? -17.0f : 0), [&] {
            m.Block({side * 0.22f, 0.48f, 0}, {0.21f, 0.47f, 0.025f}, Paint(kind.shutter, kind.shutter * 0.8f));
            for (float y : {0.16f, 0.8f}) m.Block({side * 0.22f, y, 0}, {0.19f, 0.04f, 0.04f}, Paint(kind.shutter * 0.72f));
        });
    return Between(kind, -Half, Half, m);
}

Shape Door(const Kind& kind, bool worn)
{
    Shape m = Begun(13);
    kind.fill(m, -Half, -Gap, kind.height, worn);
    kind.fill(m, Gap, Half, kind.height, worn);
    // Posts 0.08 thick on either side at 0.6 leave an opening of 1.04, into which Leaf fits. The
    // leaf is a recipe of its own, so it isn't part of this shape.
    Frame(m, kind, Gap, -0.1f, 2.1f, 0.08f);
    m.Block({0, 0.03f, 0}, {Gap, 0.06f, 0.17f}, Paint(stuff::stone.light * 0.95f, stuff::stone.base));
    return Between(kind, -Half, Half, m);
}
// The leaf of a door. Its hinge is the origin, and it reaches 1.04 m to the engine's right.
Shape Leaf(const Kind& kind)
{
    Shape m = Begun(17);
    const float wide = 1.02f, high = 1.96f;
    // Steel gets a smooth leaf of one colour, without gaps, and a wheel. The others get boards
    // with gaps, a brace and a knob on each side.
    const bool plate = kind.post == SteelPost;
    for (int i = 0; i < 5; i++)
    {
        vec3 color = kind.shutter * (plate ? 1 : m.dice(0.88f, 1.1f));
        m.Block({-wide * (float(i) + 0.5f) / 5, 0.1f + high / 2, 0}, {wide / 10 * (plate ? 1 : 0.94f), high / 2, 0.032f}, Paint(color, color * 0.78f).Jitter(0.02f));
    }
    for (float y : {0.4f, 1.68f}) m.Block({-wide / 2, y, 0}, {wide / 2 - 0.03f, 0.06f, 0.05f}, Paint(plate ? tint::sign : kind.shutter * 0.7f));
    if (plate)                                           // a wheel to lock it
        for (int i = 0; i < 3; i++)
            m.In(Move(-wide / 2, 1.08f, 0) * Turn(0, 0, 60 * float(i)), [&] { m.Block({0, 0, 0}, {0.2f, 0.025f, 0.075f}, Paint(stuff::steel.dark)); });
    else
    {
        m.In(Move(-wide / 2, 1.04f, 0) * Turn(0, 0, -49), [&] { m.Block({0, 0, 0}, {0.72f, 0.05f, 0.045f}, Paint(kind.shutter * 0.75f)); });
        for (float z : {-0.06f, 0.06f}) m.Lump({-wide + 0.1f, 1.02f, z}, vec3(0.045f), 0, Paint(tint::sign), 0);
    }
    // Bakes itself, since a leaf has no posts and doesn't go through Between.
    m.Bake(true, 0.4f);
    return m;
}

void Rubble(Shape& m, const Kind& kind)
{
    for (int i = 0; i < 6; i++)
        m.In(Move(-1.0f + 0.4f * float(i), 0.07f, m.dice(-0.4f, 0.4f)) * Turn(m.dice(-8, 12), m.dice(0, 180), m.dice(-10, 10)), [&] {
            vec3 color = mix(kind.frame.base, kind.frame.dark, m.dice()) * m.dice(0.9f, 1.1f);
            // Stone falls as hewn blocks, wood as narrow boards and steel as wider sheets, of
            // which numbers 1 and 4 are rusty.
            if (kind.post == StonePost) Hewn(m, vec3(0, 0.03f, 0), vec3(0.2f, 0.12f, 0.15f) * m.dice(0.7f, 1.2f), Paint(StoneColor(m)));
            else m.Block({0, 0, 0}, {m.dice(0.3f, 0.55f), 0.03f, kind.post == WoodPost ? 0.1f : 0.22f},
                         Paint(kind.post == WoodPost ? color : i % 3 == 1 ? tint::rust * 0.65f : color), 0, {0.9f, 0.6f});
        });
}
Shape Ruin(const Kind& kind)
{
    Shape m = Begun(29);
    // Two stumps of different height leave the middle open from -0.5 to 0.45. Both are under 0.8,
    // so WoodFill breaks every stake in them.
    kind.fill(m, -Half, -0.5f, 0.5f, true);
    kind.fill(m, 0.45f, Half, 0.38f, true);
    Rubble(m, kind);
    return Between(kind, -Half, Half, m, 0.55f);
}
// A broken door, whose leaf lies in the opening.
Shape DoorRuin(const Kind& kind)
{
    Shape m = Begun(31);
    kind.fill(m, -Half, -Gap, 1, true);
    kind.fill(m, Gap, Half, 0.7f, true);
    // The fallen leaf is built lying flat, boards side by side along z, and then tilted a little
    // as a whole.
    m.In(Move(0, 0.1f, 0.1f) * Turn(3, 8, 5), [&] {
        for (int i = 0; i < 5; i++)
            m.Block({m.dice(-0.06f, 0.06f), 0, 0.2f * (float(i) - 2)}, {m.dice(0.8f, 0.96f), 0.03f, 0.094f}, Paint(kind.shutter * m.dice(0.88f, 1.1f), kind.shutter * 0.78f));
        for (float x : {-0.6f, 0.55f}) m.Block({x, 0.045f, 0}, {0.06f, 0.03f, 0.47f}, Paint(kind.shutter * 0.7f));
    });
    return Between(kind, -Half, Half, m, 0.55f);
}

// ---- floors: 7 cm high, flush with their neighbours

Shape Slab(Shape m, vec3 color)
{
    // The ground under each floor: its top at 0.04 lies below the surface pieces and shows dark in
    // their joints. It fills the cell exactly, so neighbours meet. Surface pieces have to be in
    // the shape already, because it is baked here.
    m.Block({0, -0.04f, 0}, {Half, 0.08f, Half}, Paint(color).Jitter(0.02f));
    m.Bake(true, 0.15f, 0.7f);
    return m;
}
// The planks of each quarter run across those of the next, so that the floor looks the same however it is turned.
const Recipes woodFloor("wood-floor", [] {
    constexpr int Planks = 4;
    constexpr float Width = Half / Planks;
    Shape m = Begun(8);
    for (float x : {-0.5f, 0.5f})
        for (float z : {-0.5f, 0.5f})
            m.In(Move(x * Half, 0.035f, z * Half) * Turn(0, x * z > 0 ? 0 : 90), [&] {
                for (int i = 0; i < Planks; i++)
                {
                    vec3 color = mix(Hex(0x9A8066), Hex(0x8D8170), m.dice()) * m.dice(0.88f, 1.06f);
                    m.Block({Width * (float(i) + 0.5f) - Half / 2, 0, 0}, {Width / 2 - 0.006f, 0.035f, Half / 2 - 0.006f}, Paint(color).Jitter(0.02f));
                }
            });
    return Slab(m, stuff::wood.dark * 0.75f);
});
const Recipes stoneFloor("stone-floor", [] {
    constexpr int Count = 4;
    Shape m = Begun(6);
    vec2 net[Count + 1][Count + 1];
    for (int i = 0; i <= Count; i++)
        for (int k = 0; k <= Count; k++)
        {
            // Both numbers are drawn even where one isn't used. A corner moves by 0.13 at most on
            // a grid of 0.625, so no stone can fold over.
            float x = m.dice(-0.13f, 0.13f), z = m.dice(-0.13f, 0.13f);
            // The remainder is 0 for the first and last line of the net, which keeps the outer
            // edge straight and flush with the next cell.
            net[i][k] = vec2(i % Count ? x : 0, k % Count ? z : 0) + vec2(i, k) * (2 * Half / Count) - vec2(Half);
        }
    for (int i = 0; i < Count; i++)
        for (int k = 0; k < Count; k++)
        {
            const vec2 around[] = {net[i][k], net[i][k + 1], net[i + 1][k + 1], net[i + 1][k]}, middle = (around[0] + around[1] + around[2] + around[3]) / 4.0f;
            std::vector<vec3> corners;
            for (float y : {0.03f, 0.075f})
                for (vec2 c : around)
                {
                    // The upper ring is drawn further towards the middle than the lower one, so
                    // the sides slant and leave a joint.
                    vec2 at = mix(c, middle, y > 0.05f ? 0.075f : 0.03f);
                    corners.push_back({at.x, y, at.y});
                }
            vec3 color = StoneColor(m) * 1.03f;
            // Top and four sides. The underside is left out, because the lower ring at 0.03 lies
            // inside the slab.
            m.Add(corners, {{4, 5, 6}, {4, 6, 7}, {0, 1, 5}, {0, 5, 4}, {1, 2, 6}, {1, 6, 5}, {2, 3, 7}, {2, 7, 6}, {3, 0, 4}, {3, 4, 7}},
                  Paint(color).Soft(0).Jitter(0.025f));
        }
    return Slab(m, stuff::stone.dark * 0.85f);
});
const Recipes steelFloor("steel-floor", [] {
    Shape m = Begun(4);
    for (float x : {-1.0f, 1.0f})
        for (float z : {-1.0f, 1.0f})
        {
            vec3 color = mix(stuff::steel.base, tint::metal, m.dice(0.4f, 0.8f)) * m.dice(0.92f, 1.04f);
            m.Block({x * Half / 2, 0.05f, z * Half / 2}, {Half / 2 - 0.014f, 0.02f, Half / 2 - 0.014f}, Paint(color).Jitter(0.02f));
            for (int i = 0; i < 4; i++)                  // treads
                m.In(Move(x * Half / 2, 0.072f, z * Half / 2) * Turn(0, x * z * 45), [&] {
                    m.Block({-0.3f + 0.2f * float(i), 0, 0}, {0.018f, 0.008f, 0.3f}, Paint(color * 1.25f));
                });
        }
    return Slab(m, stuff::steel.dark * 0.7f);
});

}

static std::vector<Recipe> Walls()
{
    std::vector<Recipe> recipes;
    for (const Kind& kind : kinds)
    {
        // Joins the kind's name and the part, as in "stone-window-worn". Each kind gets ten
        // recipes: three pieces in two states, the leaf and three ruins.
        auto add = [&](const std::string& part, std::function<Shape()> make) { recipes.push_back({kind.name + part, std::move(make)}); };
        for (bool worn : {false, true})                  // from half health on
        {
            const std::string state = worn ? "-worn" : "";
            // The kind is captured by reference, which holds because the table is static; `worn`
            // is a loop variable and must be copied. Worn walls have a seed of their own.
            add("-wall" + state, [&kind, worn] { return Wall(kind, worn ? 23 : 7, worn); });
            add("-window" + state, [&kind, worn] { return Window(kind, worn); });
            add("-door" + state, [&kind, worn] { return Door(kind, worn); });
        }
        add("-door-leaf", [&kind] { return Leaf(kind); });
        add("-ruin", [&kind] { return Ruin(kind); });
        // A destroyed window leaves the same ruin as a wall, but under its own name, so that it
        // can be looked up like the others.
        add("-window-ruin", [&kind] { return Ruin(kind); });
        add("-door-ruin", [&kind] { return DoorRuin(kind); });
    }
    return recipes;
}
const Recipes walls(Walls());

}
