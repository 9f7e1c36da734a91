/*
 * Builds the wreck of a cargo plane and its load. Body, nose, tail, wing and scrap are models of
 * their own. Hull gives the body and the torn edge of the nose their round outline, AddStripe
 * recolours part of a finished loft, and AddFin and AddCorrugated make plates and folded walls.
 * Each maker begins a Shape with a seed, adds its parts, bakes it and returns it, with leaf heaps
 * and vines added after the bake. Freight and containers have variants, which the table at the end
 * names.
 */
#include "art/models/Parts.h"

// A cargo plane that came down in the wood, and what it carried. It lies along x with its belly in the earth; the side towards z is
// torn open, so that one sees who walks in it.
namespace art {
namespace {

const vec3 skin = Hex(0xB9C2C3), worn = Hex(0x78848A), primer = Hex(0x98A671), stripe = Hex(0x3D6480), brick = Hex(0xA2573F), dark = Hex(0x2B3338);
// The axis lies lower than the radius is long, so the belly reaches 1.05 - 1.6 = -0.55, below the
// ground, while the top is at 2.65.
constexpr float Radius = 1.6f, Middle = 1.05f;

// A point on the hull: 0 degrees is towards z, 90 on top.
vec3 Hull(float x, float degrees, float radius = Radius)
{
    float a = glm::radians(degrees);
    return {x, Middle + radius * std::sin(a), radius * std::cos(a)};
}

// The middle of the hull, 8 m long. It is open above, so that one can see who walks through it.
const Recipes planeBody("plane-body", [] {
    Shape m = Begun(41);
    const int columns = 12;
    std::vector<std::vector<vec3>> outside, inside;
    for (int i = 0; i <= columns; i++)
    {
        // At the first and last column the far wall begins 30 degrees further down, so the ends
        // look torn.
        float x = 4 - 8 * float(i) / columns, torn = i == 0 || i == columns ? 30.0f : 0.0f;
        // The skin starts around 118 degrees, just past the top, and runs down the far side and
        // under the belly to about 329, where it ends at 1.05 - 1.6 * 0.515 = 0.23 m.
        float far = 118 + 16 * Noise(float(i) * 0.9f, 3) + torn, near = 329 - 5 * Noise(float(i) * 1.1f, 8); // no higher than a step
        std::vector<vec3> out, in;
        for (int k = 0; k <= 7; k++)
        {
            float angle = mix(far, near, float(k) / 7);
            out.push_back(Hull(x + 0.1f * Noise(float(i), float(k)), angle));
            // The same noise shifts both skins along x, so their edges tear alike, 7 cm apart.
            // Inserting at the front reverses the row, which turns the faces AddSheet makes
            // towards the inside.
            in.insert(in.begin(), Hull(x + 0.1f * Noise(float(i), float(k)), angle, Radius - 0.07f));
        }
        outside.push_back(out);
        inside.push_back(in);
    }
    AddSheet(m, outside, Paint(skin, worn).Soft(0.2f).Jitter(0.04f));
    AddSheet(m, inside, Paint(primer * 1.1f, primer * 0.72f).Soft(0.2f).Jitter(0.06f));
    for (int i = 0; i < 7; i++)                          // ribs, some broken
    {
        float x = -3.6f + 1.2f * float(i);
        // A whole rib takes ten steps of 14.5 degrees, from 130 over the top to -15, and so spans
        // the open side. Rib 2 breaks off after three steps at 86.5 degrees, rib 5 after five at
        // 57.5.
        int to = i == 2 ? 3 : i == 5 ? 5 : 10;
        for (int k = 0; k < to; k++)
            Rod(m, Hull(x, 130 - 14.5f * float(k), Radius - 0.03f), Hull(x, 130 - 14.5f * float(k + 1), Radius - 0.03f), 0.055f, Paint(primer * 1.08f, worn));
    }
    Rod(m, Hull(-3.6f, 96), Hull(-1.3f, 94), 0.045f, Paint(worn));
    Rod(m, Hull(0, 96), Hull(3.7f, 95), 0.045f, Paint(worn));
    // The windows fall between the ribs on the far wall. Their middle is 0.72 above the axis and
    // 1.36 behind it, about 28 degrees up, so leaning them by 27 lays them along the skin.
    for (int i = 0; i < 6; i++)
        m.In(Move(-3.1f + 1.2f * float(i), Middle + 0.72f, -1.36f) * Turn(-27), [&] { m.Block({0, 0, 0}, {0.17f, 0.21f, 0.03f}, Paint(Hex(0x9DB7BC)), 0.02f); });
    for (int i = 0; i < 10; i++)                         // floor
        if (i != 6) m.Block({-3.6f + 0.8f * float(i), 0.17f, 0}, {0.385f, 0.03f, 1.15f}, Paint(Hex(0x8F8A7C) * m.dice(0.85f, 1.08f)));
    m.Bake(true, 1.2f, 0.85f);
    // Leaves and vines come after Bake, so that step does not touch them.
    m.LeafHeap({3.4f, 0.5f, -1.7f}, {0.9f, 0.7f, 0.5f}, 70);
    m.Vines({-3.9f, 2.3f, -1.0f}, {-1.0f, 2.4f, -1.0f}, 14, 1.2f);
    return m;
});

// Colours one side of a loft all along it.
void AddStripe(Shape& m, size_t first, int rings, int sides, int side)
{
    for (int i = 0; i + 1 < rings; i++)
        for (size_t k = 0; k < 2; k++)
            for (vec3& color : m.triangles[first + size_t(i * sides + side) * 2 + k].color) color = stripe * 1.1f;
}

// The cockpit, its nose towards x.
const Recipes planeNose("plane-nose", [] {
    Shape m = Begun(42);
    const Ring rings[] = {{{0, Middle, 0}, 1.6f, 1.6f},
                          {{1.0f, Middle, 0}, 1.58f, 1.58f},
                          {{2.0f, Middle - 0.08f, 0}, 1.36f, 1.4f},
                          {{2.9f, Middle - 0.25f, 0}, 0.95f, 1.0f},
                          {{3.5f, Middle - 0.38f, 0}, 0.42f, 0.42f}};
    // Ring 3 ends this loft and begins the next, so hull and tip meet without a gap. Ring 0 has
    // the size of the body but writes the radius out as 1.6, so it must change along with Radius.
    size_t hull = m.Loft({rings[0], rings[1], rings[2], rings[3]}, 12, Paint(skin * 1.02f, worn).Soft(0.25f), {0, 1, 0}, false);
    // Of 12 sides, 5 and 11 lie opposite each other, which gives a stripe on both flanks.
    for (int side : {5, 11}) AddStripe(m, hull, 4, 12, side);
    m.Loft({rings[3], rings[4]}, 12, Paint(stripe * 1.1f, stripe * 0.8f).Soft(0.25f), {0, 1, 0});
    AddTube(m, {{0.05f, Middle, 0, 1.5f}, {0.1f, Middle, 0, 1.5f}}, 12, Paint(Hex(0x3B4034)));        // dark inside
    auto on = [&](float share, float degrees) {          // a little above the skin, between the third ring and the fourth
        float a = glm::radians(degrees), wide = mix(rings[2].width, rings[3].width, share) + 0.06f, high = mix(rings[2].depth, rings[3].depth, share) + 0.06f;
        return mix(rings[2].center, rings[3].center, share) + vec3(0, std::sin(a) * high, std::cos(a) * wide);
    };
    for (int i = 0; i < 5; i++)                          // the pilots' windows
        for (float rim : {0.0f, 1.0f})
        {
            // `rim` 0 is the frame and 1 the glass, set in by 3 degrees on each side: window 0 has
            // a frame from 22 to 47 and glass from 25 to 44. Both lie on the same curve, but a
            // flat piece over a smaller angle cuts less deep into it, so the glass stays in front
            // of its frame.
            float from = 22 + 28 * float(i) + rim * 3, to = from + 25 - rim * 6, low = 0.04f + rim * 0.08f, high = 0.72f - rim * 0.08f;
            m.Add({on(low, from), on(high, from), on(high, to), on(low, to)}, {{0, 1, 2}, {0, 2, 3}},
                  Paint(rim > 0 ? (i == 3 ? dark * 0.7f : Hex(0x4E6F7A)) : worn * 0.85f).Soft(0));
        }
    for (int i = 0; i < 9; i++)                          // torn edge
    {
        // Nine shards, 40 degrees apart and 32 wide, with their tips 0.2 to 0.7 m behind the edge.
        float a = 40 * float(i) + 10;
        m.Add({Hull(0.02f, a - 16), Hull(0.02f, a + 16), Hull(-m.dice(0.2f, 0.7f), a + 5, m.dice(1.45f, 1.75f))}, {{0, 1, 2}}, Paint(skin * 0.92f).Soft(0));
    }
    AddRubble(m, {2.6f, 0, 0.9f}, {1.6f, 0.9f}, 12, 0.2f, tint::soil * 0.95f);
    m.Bake(true, 1);
    m.LeafHeap({0.5f, 2.6f, -0.5f}, {0.7f, 0.25f, 0.5f}, 60);
    return m;
});

// A plate with the outline of a wing or fin.
void AddFin(Shape& m, const std::vector<vec2>& outline, float half, const Paint& paint)
{
    std::vector<vec3> corners;
    std::vector<ivec3> faces;
    const int n = int(outline.size());
    for (float z : {half, -half})
        for (vec2 p : outline) corners.push_back({p.x, p.y, z});
    // The first n corners are the plate towards z, the next n the one behind. With four corners
    // the front fan is 0 1 2 and 0 2 3, and the back one 4 6 5 and 4 7 6, turned round to look the
    // other way.
    for (int i = 1; i + 1 < n; i++) faces.insert(faces.end(), {{0, i, i + 1}, {n, n + i + 1, n + i}});
    for (int i = 0; i < n; i++)
    {
        int k = (i + 1) % n;
        faces.insert(faces.end(), {{i, n + i, k}, {k, n + i, n + k}});
    }
    m.Add(corners, faces, Paint(paint).Soft(0.05f));
}

// The landmark: the tail, thrown on its side, its fin pointing at whoever comes.
const Recipes planeTail("plane-tail", [] {
    Shape m = Begun(43);
    // Everything in this frame is built as if the tail stood upright; this one turn throws it on
    // its side.
    m.In(Move(0, 0.15f, 0) * Turn(-62, 0, 4), [&] {
        size_t hull =
            m.Loft({{{-2.6f, 1.0f, 0}, 1.45f, 1.45f}, {{-0.8f, 1.15f, 0}, 1.2f, 1.2f}, {{1.2f, 1.4f, 0}, 0.78f, 0.78f}, {{2.9f, 1.62f, 0}, 0.3f, 0.36f}}, 12,
                   Paint(skin, worn).Soft(0.25f), {0, 1, 0});
        for (int side : {5, 11}) AddStripe(m, hull, 4, 12, side);
        // The dark disc lies 2 to 6 cm beyond the end of the hull and is 12 cm smaller all round,
        // so a rim of skin stays visible.
        AddTube(m, {{-2.62f, 1.0f, 0, 1.33f}, {-2.66f, 1.0f, 0, 1.33f}}, 12, Paint(Hex(0x3B4034)));
        const vec2 foot(0.1f, 2.2f), tip(1.9f, 5.0f), end(2.9f, 5.0f), heel(2.75f, 1.8f);
        // Cuts the fin across between two shares of its height, 0 at the root and 1 at the tip. A
        // cut at 0.42 runs from (2.81, 3.14) on the rear edge to (0.86, 3.38) on the front one.
        // Neighbouring bands must use the same share, or a gap opens between the colours.
        auto band = [&](float from, float to, const Paint& paint, float half) {
            AddFin(m, {mix(heel, end, from), mix(heel, end, to), mix(foot, tip, to), mix(foot, tip, from)}, half, paint);
        };
        band(0, 0.42f, Paint(skin * 1.03f, worn), 0.1f);
        band(0.42f, 0.62f, Paint(brick * 1.1f), 0.095f);
        band(0.62f, 1, Paint(stripe * 1.15f, stripe), 0.09f);
        // AddFin draws in x and y, so a quarter turn is needed to lay this plate flat, pointing
        // away from z.
        m.In(Move(1.3f, 1.5f, -0.4f) * Turn(-90), [&] { AddFin(m, {{1.5f, 0}, {1.5f, 2.3f}, {0.9f, 2.3f}, {-0.2f, 0}}, 0.07f, Paint(skin, worn)); });
        // The stump on the other side is 1.1 m long where the whole one has 2.3, and 98 degrees
        // instead of 90 leave it bent out of level.
        m.In(Move(1.3f, 1.5f, 0.4f) * Turn(98), [&] {    // broken off
            AddFin(m, {{1.5f, 0}, {1.5f, 0.7f}, {0.9f, 1.1f}, {0.5f, 0.6f}, {-0.2f, 0}}, 0.07f, Paint(skin * 0.95f, worn));
        });
        auto rim = [](float x, float angle) { return vec3(x, 1 + 1.45f * std::sin(angle), 1.45f * std::cos(angle)); };
        // Eight shards, an eighth of a turn apart. `rim` repeats the middle and radius of the
        // first ring of the hull, so they sit on its edge.
        for (float a = 0; a < 6.2f; a += 0.785f)         // torn edge
            m.Add({rim(-2.6f, a), rim(-2.6f, a + 0.6f), rim(-2.6f - m.dice(0.2f, 0.8f), a + 0.2f)}, {{0, 1, 2}}, Paint(skin * 0.9f).Soft(0));
    });
    m.Bake(true, 1.1f);
    m.LeafHeap({-1.8f, 0.5f, -1.2f}, {0.9f, 0.7f, 0.6f}, 60);
    return m;
});

// 7 m of wing with its engine; the propeller has dug in.
const Recipes planeWing("plane-wing", [] {
    Shape m = Begun(44);
    m.In(Move(0, 0.28f, 0) * Turn(-5, 0, 4), [&] {
        // The plates are drawn upright and laid flat by this turn, so y in the outlines becomes
        // the depth of the wing. The coloured bands are 1 cm thicker than the wing and a little
        // wider; at equal size their faces would flicker through it.
        m.In(Turn(90), [&] {
            AddFin(m, {{-3.6f, -1.1f}, {3.6f, -0.55f}, {3.6f, 0.55f}, {-3.6f, 1.1f}}, 0.13f, Paint(skin * 1.03f, worn));
            AddFin(m, {{2.5f, -0.66f}, {3.1f, -0.61f}, {3.1f, 0.61f}, {2.5f, 0.66f}}, 0.14f, Paint(brick * 1.1f));
            AddFin(m, {{3.1f, -0.61f}, {3.65f, -0.56f}, {3.65f, 0.56f}, {3.1f, 0.61f}}, 0.14f, Paint(stripe * 1.15f));
        });
        for (float x : {-2.4f, -1.2f, 0.9f, 1.9f}) m.Block({x, 0.14f, -0.2f}, {0.02f, 0.012f, 0.8f}, Paint(worn * 0.85f));
        m.Block({0.9f, 0.14f, -0.62f}, {1.1f, 0.014f, 0.02f}, Paint(worn * 0.85f));
        m.Loft({{{-0.8f, 0.12f, -1.2f}, 0.28f, 0.24f},
                {{-0.8f, 0.16f, -0.3f}, 0.46f, 0.42f},
                {{-0.8f, 0.16f, 1.4f}, 0.52f, 0.5f},
                {{-0.8f, 0.16f, 1.65f}, 0.42f, 0.42f}},
               10, Paint(skin * 0.95f, worn * 0.9f).Soft(0.25f), {0, 1, 0});
        AddTube(m, {{-0.8f, 0.16f, 1.62f, 0.36f}, {-0.8f, 0.16f, 1.68f, 0.36f}}, 10, Paint(dark));
        AddTube(m, {{-0.8f, 0.16f, 1.66f, 0.2f}, {-0.8f, 0.16f, 2.05f, 0.05f}}, 8, Paint(brick));
        // The blades stand at 20, 140 and 260 degrees. The hub is about 0.44 m up and a blade 1.43
        // long, so the one at 140 points down into the earth, and it is the one bent by 35
        // degrees.
        for (int i = 0; i < 3; i++)
            m.In(Move(-0.8f, 0.16f, 1.82f) * Turn(0, 0, 120 * float(i) + 20), [&] {
                m.In(Turn(i == 1 ? 35.0f : -4.0f, 18), [&] { m.Block({0, 0.75f, 0}, {0.1f, 0.68f, 0.02f}, Paint(Hex(0x4A4E50)), 0, {0.7f, 1}); });
            });
    });
    m.Bake(true, 0.8f);
    m.LeafHeap({-3.3f, 0.35f, -0.9f}, {0.8f, 0.45f, 0.5f}, 60);
    return m;
});

// Folded steel, along x from `from` to `to`.
void AddCorrugated(Shape& m, float from, float to, float low, float high, float z, const Paint& paint)
{
    std::vector<std::vector<vec3>> rows(2);
    // Each fold takes four steps, two in front and two 5 cm back, and there are two folds at
    // least. A wall of 3.8 m has int(12.67) = 12 folds and 48 steps. A multiple of four lets both
    // ends finish in front.
    const int folds = std::max(2, int((to - from) / 0.3f)) * 4;
    for (int i = 0; i <= folds; i++)
    {
        // Going from `to` back to `from`, with the upper row first, makes the faces look towards
        // z. For other directions the caller turns the frame.
        float x = mix(to, from, float(i) / float(folds)), deep = i % 4 < 2 ? 0.0f : -0.05f;
        rows[0].push_back({x, high, z + deep});
        rows[1].push_back({x, low, z + deep});
    }
    AddSheet(m, rows, Paint(paint).Soft(0));
}

// A container of 3.8 by 2 m. The open one has lost its roof and half of its front, and its doors are wide open.
Shape Container(vec3 color, bool open, int seed)
{
    Shape m = Begun(seed);
    const vec3 old = mix(color, tint::rust, 0.5f) * 0.85f;
    const Paint sides(color, old), frame(color * 0.85f, old * 0.8f);
    const float x = 1.9f, z = 1, high = 2.05f;
    m.Block({0, 0.08f, 0}, {x, 0.07f, z}, frame);
    // The open container keeps only its two rear posts and, below, the rear rail; `b` is 1 on the
    // side towards z.
    for (float a : {-1.0f, 1.0f})
        for (float b : {-1.0f, 1.0f})
            if (!open || b < 0) m.Block({a * (x - 0.06f), high / 2, b * (z - 0.06f)}, {0.07f, high / 2, 0.07f}, frame);
    for (float b : {-1.0f, 1.0f})
        if (!open || b < 0) m.Block({0, high, b * (z - 0.05f)}, {x, 0.07f, 0.07f}, Paint(color * 1.08f));
    // The half turn makes the rear wall look away from z, which is why the open container gets a
    // second sheet in front of it that looks into the room.
    m.In(Turn(0, 180), [&] { AddCorrugated(m, -x, x, 0.1f, high, z - 0.04f, sides); });
    if (open)
    {
        m.Block({0, 0.16f, 0}, {x - 0.1f, 0.02f, z - 0.08f}, Paint(Hex(0x8A7458)));
        // Two stumps of the front remain, 0.75 and 0.5 m high, with an opening of 1.6 m between
        // them.
        AddCorrugated(m, -x, -0.7f, 0.1f, 0.75f, z - 0.02f, sides);
        AddCorrugated(m, 0.9f, x, 0.1f, 0.5f, z - 0.02f, sides);
        AddCorrugated(m, -x, x, 0.1f, high, -z + 0.12f, Paint(color * 0.8f, old * 0.8f));
    }
    else
    {
        AddCorrugated(m, -x, x, 0.1f, high, z, sides);
        m.In(Move(0, high + 0.02f, 0) * Turn(-90), [&] { AddCorrugated(m, -x, x, -z, z, 0, Paint(color * 1.08f)); });
        for (int i = 0; i < 4; i++) m.Block({-1.2f + 0.34f * float(i), 1.35f, z + 0.015f}, {i == 3 ? 0.07f : 0.13f, 0.17f, 0.01f}, Paint(Hex(0xE0DACA)));
    }
    m.In(Turn(0, -90), [&] { AddCorrugated(m, -z, z, 0.1f, high, x, sides); });
    // The origin of this frame is the hinge at the corner, and the leaf reaches from there to the
    // middle of the end wall. Turning the frame therefore swings the door about its edge; at 0
    // degrees both leaves meet with a gap of 4 cm.
    for (float side : {-1.0f, 1.0f})                     // doors at the end towards x
        m.In(Move(x, 0, side * z) * Turn(0, open ? side * 118 : 0), [&] {
            m.Block({0, high / 2 + 0.05f, -side * z / 2}, {0.04f, high / 2 - 0.05f, z / 2 - 0.02f}, Paint(color * 0.95f, old));
            for (float b : {0.25f, 0.7f}) Rod(m, {0.07f, 0.15f, -side * b}, {0.07f, high, -side * b}, 0.025f, Paint(tint::metal * 1.2f, tint::rust));
        });
    m.Cover(0, tint::rust, 0.9f, 0.3f);
    m.Bake(true, 0.9f);
    return m;
}

// A parachute on the ground, with its lines towards z. People can walk over it.
const Recipes parachute("parachute", [] {
    Shape m = Begun(46);
    const int gores = 16;
    // Even seams reach only 0.82 as far out, which gives the rim its points. The number of gores
    // must be even, so that seam 16 falls on seam 0 and the cloth closes.
    auto at = [](int gore, float away) {
        float a = 6.2831853f * float(gore) / gores, wave = gore & 1 ? 1.0f : 0.82f;
        float x = std::cos(a) * 2.7f * away * wave, z = std::sin(a) * 2.1f * away * wave;
        // A low dome around (-0.7, -0.5), plus folds that are strongest halfway out: 12 cm up on
        // odd seams and 2.4 cm down on even ones, and nothing at the middle or the rim.
        float puff = 0.16f * std::max(0.0f, 1 - glm::length(vec2(x + 0.7f, z + 0.5f)) / 2.0f) + 0.12f * (gore & 1 ? 1.0f : -0.2f) * away * (1 - away) * 4;
        return vec3(x, std::max(0.04f, 0.1f + puff - 0.08f * away), z);
    };
    for (int i = 0; i < gores; i++)
    {
        const vec3 color = i % 4 < 2 ? Hex(0xE9E2CC) : brick * 1.1f;
        const float rings[] = {0, 0.3f, 0.6f, 0.85f, 1};
        // At the middle both inner corners are the same point, so the first of the two triangles
        // has no area and the second fills the piece.
        for (int k = 0; k + 1 < 5; k++)
            m.Add({at(i, rings[k]), at(i + 1, rings[k]), at(i + 1, rings[k + 1]), at(i, rings[k + 1])}, {{0, 1, 2}, {0, 2, 3}}, Paint(color).Soft(0).Jitter(0.05f));
        // Gores 1, 4, 7, 10 and 13 keep their lines, which run together near z = 3.7.
        if (i % 3 == 1) Rod(m, at(i, 1), {0.4f + m.dice(-0.1f, 0.1f), 0.35f, 3.7f}, 0.014f, Paint(Hex(0xD8CCB0)), 3);
    }
    m.Bake(true, 0.8f, 0.7f);
    return m;
});

// Boxes under a net on a pallet, hip high.
Shape Freight(int seed)
{
    Shape m = Begun(seed * 13);
    for (int i = 0; i < 5; i++) m.Block({-0.64f + 0.32f * float(i), 0.1f, 0}, {0.13f, 0.025f, 0.7f}, Paint(Hex(0x9A7250) * m.dice(0.85f, 1.1f)));
    for (float z : {-0.55f, 0.55f}) m.Block({0, 0.04f, z}, {0.76f, 0.04f, 0.06f}, Paint(Hex(0x6F5138)));
    const vec3 colors[] = {Hex(0xB08F62), stripe, Hex(0x7F8468), Hex(0xB08F62), brick};
    for (int i = 0; i < 5; i++)
    {
        // The lowest bits of i put four boxes in the corners, and the fifth goes on top. `h` is
        // half a height, so a lower box ends at 0.13 + 2h, between 0.61 and 0.73, and the fifth
        // starts at 0.72.
        float x = i < 4 ? (i & 1 ? 0.36f : -0.36f) : m.dice(-0.2f, 0.2f), z = i < 4 ? (i & 2 ? 0.32f : -0.32f) : 0, low = i < 4 ? 0.13f : 0.72f, h = m.dice(0.24f, 0.3f);
        m.In(Move(x, low + h, z) * Turn(0, m.dice(-5, 5)), [&] {
            // Adding the seed shifts the colours, so stacks with different seeds do not begin with
            // the same entry.
            m.Block({0, 0, 0}, {0.33f, h, 0.29f}, Paint(colors[(i + seed) % 5], colors[(i + seed) % 5] * 0.7f), 0.02f);
            m.Block({0, 0, 0.295f}, {0.33f, 0.04f, 0.01f}, Paint(Hex(0xE0DACA)));
        });
    }
    // Each cord goes up the front and then leans back over the top box, drawing in towards the
    // middle.
    for (float x : {-0.45f, 0.0f, 0.45f})
    {
        Rod(m, {x, 0.1f, 0.68f}, {x * 0.8f, 0.75f, 0.66f}, 0.016f, Paint(Hex(0xC7B28C)), 3);
        Rod(m, {x * 0.8f, 0.75f, 0.66f}, {x * 0.6f, 1.3f, 0.3f}, 0.016f, Paint(Hex(0xC7B28C)), 3);
    }
    m.Bake(true, 0.5f);
    return m;
}

// A piece of the hull, stuck in the earth with its green inside to the camera.
const Recipes planeScrap("plane-scrap", [] {
    Shape m = Begun(48);
    for (int layer = 0; layer < 2; layer++)              // the inside, and the skin behind it
    {
        std::vector<std::vector<vec3>> rows;
        for (int i = 0; i < 5; i++)
        {
            std::vector<vec3> row;
            for (int k = 0; k < 4; k++)
            {
                float x = 0.75f - 0.37f * float(i), torn = k == 3 ? 0.22f * Noise(float(i) * 1.7f, 4) : 0;
                // Mirroring x on the second layer reverses the rows, so the skin looks away from
                // the camera while the inside looks towards it. The squared term bends the piece
                // forward: from -0.42 at the foot, which is 5 cm in the ground, to 0.165 at the
                // upper edge.
                row.push_back({layer ? -x : x, -0.05f + 0.34f * float(k) + torn, -0.42f + 0.13f * float(k * k) * 0.5f - 0.05f * float(layer)});
            }
            rows.push_back(row);
        }
        AddSheet(m, rows, layer ? Paint(skin, worn).Soft(0.1f) : Paint(primer * 1.1f, primer * 0.7f).Soft(0.1f));
    }
    for (float x : {-0.55f, 0.0f, 0.55f}) Rod(m, {x, 0, -0.36f}, {x, 0.85f, 0.12f}, 0.045f, Paint(worn * 1.1f));
    AddRubble(m, {0, 0, 0.2f}, {1.1f, 0.5f}, 9, 0.13f, worn);
    m.Bake(true, 0.6f);
    return m;
});

// A sack of post that burst: letters which never arrived.
const Recipes lettersModel("letters", [] {
    Shape m = Begun(49);
    // clang-format off
    const Ring sack[] = {{{-0.6f, 0.14f, 0}, 0.16f, 0.1f},     {{-0.42f, 0.24f, 0}, 0.34f, 0.25f},   {{-0.12f, 0.25f, 0}, 0.35f, 0.26f},
                         {{0.1f, 0.24f, 0.02f}, 0.33f, 0.25f}, {{0.36f, 0.17f, 0.05f}, 0.2f, 0.17f}, {{0.58f, 0.16f, 0.08f}, 0.3f, 0.16f}};
    // clang-format on
    const Paint canvas = Paint(Hex(0xD8C8A4), Hex(0x94835F)).Soft(0.35f);
    // The three lofts share rings 2 and 3, so canvas and stripe join without gaps. Ring 4 is the
    // narrow neck and ring 5 the wider mouth, which stays open because the last loft has no caps.
    m.Loft({sack[0], sack[1], sack[2]}, 8, canvas, {0, 1, 0});
    m.Loft({sack[2], sack[3]}, 8, Paint(stripe * 1.1f, stripe * 0.7f).Soft(0.35f), {0, 1, 0}, false);
    m.Loft({sack[3], sack[4], sack[5]}, 8, canvas, {0, 1, 0}, false);
    for (int i = 0; i < 34; i++)
    {
        // The sideways spread grows with the distance, so the letters fan out from the mouth of
        // the sack at x = 0.58.
        float away = m.dice(0.05f, 1), x = 0.62f + 1.5f * away + m.dice(-0.2f, 0.2f), z = 0.1f + m.dice(-0.9f, 0.9f) * away;
        m.In(Move(x, 0.05f + m.dice(0, 0.04f), z) * Turn(m.dice(-12, 12), m.dice(0, 360)), [&] {
            // Wound as 0 2 1, the faces look up. The stamp below is 6 mm higher for the same
            // reason as other stacked pieces: level with the paper it would flicker.
            m.Add({{-0.11f, 0, -0.07f}, {0.11f, 0, -0.07f}, {0.11f, 0, 0.07f}, {-0.11f, 0, 0.07f}}, {{0, 2, 1}, {0, 3, 2}},
                  Paint(i % 5 ? Hex(0xF0E8D2) : Hex(0xC9B98A)).Soft(0));
            m.Add({{0.05f, 0.006f, -0.055f}, {0.095f, 0.006f, -0.055f}, {0.095f, 0.006f, -0.01f}, {0.05f, 0.006f, -0.01f}}, {{0, 2, 1}, {0, 3, 2}},
                  Paint(i & 1 ? brick : stripe).Soft(0));
        });
    }
    m.Bake(true, 0.3f);
    return m;
});

}

// The number is the seed for each model. For freight it also picks the first colour; for
// containers the flag decides between the whole and the broken one.
const Recipes cargoModels{{
    {"freight", [] { return Freight(1); }},
    {"freight-2", [] { return Freight(3); }},
    {"container", [] { return Container(Hex(0x4A7189), false, 1); }},
    {"container-red", [] { return Container(Hex(0xA2573F), false, 2); }},
    {"container-open", [] { return Container(Hex(0x6F8A62), true, 3); }},
    {"container-open-2", [] { return Container(Hex(0xA2573F), true, 4); }},
}};

}
