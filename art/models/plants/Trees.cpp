/*
 * Builds firs, spruces, broadleaf trees, birches and a dead tree. Needles makes both conifers from
 * one set of measures, and Broadleaf makes both leafy kinds, with `birch` choosing the
 * proportions. In these builders the trunk comes first, then branches or skirts, then the crown,
 * and Bake last, when the whole shape is there. The tables at the end give names to fixed seeds
 * and colours.
 */
#include "art/models/plants/Wilds.h"

namespace art {

// Skirts of needles over each other round a pole. Widths are those of the lowest and the highest skirt.
struct Conifer
{
    int seed, layers, tips;
    // `base` is the least height of the lowest skirt, to which Needles adds up to 0.4. `overlap`
    // multiplies the spacing of the layers; above 1 it makes a skirt hang over the one below and
    // hide the trunk.
    float high, base, wide, narrow, crown, overlap, droop, trunk;                              // `crown`: how far the highest skirt is below the top
    vec3 bark, root, low, top;
};
static Shape Needles(const Conifer& kind)
{
    Shape m = Begun(kind.seed);
    const float h = kind.high, base = kind.base + m.dice(0, 0.4f);
    m.Loft({{{0, -0.3f, 0}, kind.trunk * 1.8f, kind.trunk * 1.8f}, {{0, 0.5f, 0}, kind.trunk, kind.trunk}, {{0, h * 0.7f, 0}, 0.07f, 0.07f}}, 6, Paint(kind.bark, kind.root), {0, 0, 1}, false);
    for (int i = 0; i < kind.layers; i++)
    {
        // t starts at 0 and stays below 1: five layers give 0, 0.2, 0.4, 0.6 and 0.8. The power
        // 0.88 lifts the values between, 0.5 to about 0.54, so the tree narrows a little faster
        // near the ground.
        float t = float(i) / float(kind.layers), y = base + (h - base - kind.crown) * t, wide = mix(kind.wide, kind.narrow, std::pow(t, 0.88f)) * m.dice(0.93f, 1.07f);
        vec3 color = mix(kind.low, kind.top, t);
        // A tilt of up to 4 degrees on two axes keeps the skirts from looking stacked by a
        // machine.
        m.In(Turn(m.dice(-4, 4), 0, m.dice(-4, 4)), [&] {
            // For a fir with high 6.4 and base 1.05 the skirt is 5.35 / 5 * 1.75, about 1.87 high,
            // while the layers are 0.89 apart.
            size_t first = m.Skirt(y, (h - base) / float(kind.layers) * kind.overlap, wide, kind.tips, Paint(color, color * 1.27f + vec3(0.03f, 0.03f, 0.01f)).Soft(0.22f).Leaf(0.22f), kind.droop);
            // This relies on Skirt adding its triangles in pairs, with the underside second. If
            // that order changes, the wrong faces vanish from far trees.
            for (size_t k = first + 1; k < m.triangles.size(); k += 2) m.triangles[k].seen = Seen::Near;             // its underside
        });
    }
    m.Bake(true, 1.6f, 0.9f);
    return m;
}
// The seed picks the build as well as the dice: seed 1 gives six layers and a height of 7.2, seed
// 2 five layers and 8.0.
static Shape Fir(int seed)
{
    return Needles({.seed = seed * 77 + 5, .layers = 5 + seed % 2, .tips = 8, .high = 6.4f + 0.8f * float(seed % 3), .base = 1.05f, .wide = 1.75f, .narrow = 0.55f, .crown = 0.9f, .overlap = 1.75f,
                    .droop = 0.28f, .trunk = 0.17f, .bark = tint::soil * 0.95f, .root = tint::soil * 0.7f, .low = tint::darkLeaf * 0.94f, .top = tint::leaf * 1.1f});
}
// A spruce: darker and higher than a fir, and slim like a tower.
static Shape Spruce(int seed)
{
    return Needles({.seed = seed * 53 + 11, .layers = 8, .tips = 7, .high = 8.4f + 0.7f * float(seed % 3), .base = 0.95f, .wide = 1.72f, .narrow = 0.34f, .crown = 0.8f, .overlap = 1.9f,
                    .droop = 0.42f, .trunk = 0.22f, .bark = Hex(0x6B5140), .root = Hex(0x46362C), .low = Hex(0x2C4A41), .top = Hex(0x4F7A5E)});
}

static Shape Broadleaf(int seed, vec3 light, vec3 dark, bool birch, float size = 1)
{
    Shape m = Begun(seed * 131 + 9);
    const vec3 bark = birch ? Hex(0xD6D0C0) : tint::wood * 0.82f, low = birch ? Hex(0x9C9484) : tint::soil * 0.72f;
    const float h = (birch ? 4.4f : 3.6f) * size, lean = m.dice(-0.25f, 0.25f), w = (birch ? 0.17f : 0.25f) * size;
    // The last two rings run on into the crown, up to 1.25h, so that the trunk doesn't end in
    // sight below the leaves.
    const std::vector<Ring> trunk = {{{0, -0.3f, 0}, w * 2.1f, w * 1.9f},
                                     {{0, 0.28f, 0}, w * 1.2f, w * 1.15f},
                                     {{lean * 0.4f, h * 0.45f, 0.05f}, w * 0.85f, w * 0.85f},
                                     {{lean, h, lean * 0.6f}, w * 0.5f, w * 0.5f},
                                     {{lean * 1.2f, h * 1.25f, lean}, w * 0.2f, w * 0.2f}};
    m.Loft(trunk, 7, Paint(bark, low).Soft(0.3f), {0, 0, 1}, false);
    if (birch)
        for (int i = 0; i < 9; i++)
        {
            // q follows the taper of the trunk, so that the dark marks sit at its bark: at 0.8h it
            // is 0.84w. The move below follows the lean, and 57.3 turns radians into the degrees
            // that Turn takes.
            float a = m.dice(0, 6.28f), y = m.dice(0.3f, h * 0.8f), q = w * (1.12f - 0.35f * y / h);
            m.In(Move(lean * y / h * 0.85f, y, 0.03f) * Turn(0, a * 57.3f, 0), [&] { m.Block({0, 0, q}, {q * 0.5f, 0.03f, 0.015f}, Hex(0x4B443C)); });
        }
    std::vector<Ball> crown;
    const int n = birch ? 6 : 7;
    for (int i = 0; i < n; i++)
    {
        // Ball 0 sits on the axis and is raised to form the top. The others go round it in steps
        // of 2.4 radians, at four repeating heights, and the seed turns the whole ring.
        float a = float(i) * 2.4f + float(seed), k = i == 0 ? 0 : m.dice(0.7f, 1.15f) * (birch ? 0.72f : 1.05f),
              y = h * (birch ? 0.78f : 0.92f) + (birch ? 0.62f : 0.36f) * float(i % 4) + (i == 0 ? (birch ? 1.9f : 1.25f) : 0);
        crown.push_back(
            {vec3(lean + std::cos(a) * k * size, y, lean * 0.6f + std::sin(a) * k * size), (birch ? 0.74f : 0.98f) * m.dice(0.85f, 1.15f) * size});
    }
    // Only balls 1 to 3 get a visible bough. It stops at 0.8 of the way to the centre, so its thin
    // end is hidden in the leaves.
    for (size_t i = 1; i < 4 && i < crown.size(); i++)
        m.Loft({{{lean * 0.6f, h * 0.62f, 0}, w * 0.45f, w * 0.45f}, {mix(vec3(lean * 0.6f, h * 0.62f, 0), crown[i].center, 0.8f), w * 0.18f, w * 0.18f}}, 5,
               Paint(bark * 0.9f), {0.3f, 0.2f, 1}, false);
    AddCrown(m, crown, light, dark, birch ? 340 : 440, 0.36f * size);
    m.Bake(true, 2.0f, 0.95f);
    return m;
}

static Shape DeadTree(int seed)
{
    Shape m = Begun(seed * 13 + 1);
    const vec3 c = Hex(0x7C746A);
    m.Loft({{{0, -0.2f, 0}, 0.42f, 0.4f},
            {{0, 0.4f, 0}, 0.23f, 0.22f},
            {{0.1f, 2, 0.05f}, 0.17f, 0.17f},
            {{-0.05f, 3.6f, 0.1f}, 0.1f, 0.1f},
            {{0.1f, 5, 0}, 0.025f, 0.025f}},
           7, Paint(c, c * 0.65f), {0, 0, 1}, false);
    for (int i = 0; i < 6; i++)
    {
        // Higher branches are shorter: 1.5 at height 1.6, but 0.65 at 4.1.
        float a = m.dice(0, 6.28f), y = 1.6f + 0.5f * float(i), l = 1.5f - 0.17f * float(i);
        // The outer part turns by half a radian and climbs more steeply than the inner one, which
        // gives the branch its elbow.
        vec3 d(std::cos(a), 0.55f, std::sin(a)), e(std::cos(a + 0.5f), 0.9f, std::sin(a + 0.5f));
        vec3 b(0.05f, y, 0.05f);
        m.Loft({{b, 0.08f, 0.08f}, {b + d * l * 0.6f, 0.05f, 0.05f}, {b + d * l * 0.6f + e * l * 0.5f, 0.012f, 0.012f}}, 5, Paint(c * 1.05f), {0.2f, 1, 0.3f},
               false);
    }
    m.Bake(true, 0.8f);
    return m;
}

const vec3 green = Hex(0x7F9A4E), gold = Hex(0xD9A23F), brown = Hex(0xA96A2C), red = Hex(0xC9733A);
// The lambdas build a tree only when they are called. `size` scales the height of the trunk: the
// young tree has 3.6 * 0.34, about 1.22.
const Recipes trees{{
    {"tree", [] { return Broadleaf(5, green, tint::darkLeaf * 1.1f, false); }},
    {"tree-2", [] { return Broadleaf(6, green, tint::darkLeaf * 1.1f, false); }},
    {"tree-3", [] { return Broadleaf(7, green, tint::darkLeaf * 1.1f, false); }},
    {"tree-autumn", [] { return Broadleaf(11, red, Hex(0x8E4526), false, 0.95f); }},
    {"tree-young", [] { return Broadleaf(3, Hex(0x93A850), tint::leaf, false, 0.34f); }},
    {"birch", [] { return Broadleaf(0, gold, brown, true, 1.05f); }},
    {"birch-2", [] { return Broadleaf(1, gold, brown, true, 1.05f); }},
    {"birch-3", [] { return Broadleaf(2, gold, brown, true, 1.05f); }},
    {"dead-tree", [] { return DeadTree(1); }},
}};
const Recipes fir("fir", 5, Fir), spruce("spruce", 3, Spruce);

}
