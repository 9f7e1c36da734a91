/*
 * Builds the low growth and litter of the ground: tufts, leaves, bushes, ferns, flowers, moss and
 * the like. A builder seeds a Shape, scatters parts with the dice that the Shape carries, and
 * returns it; the tables at the end choose seeds, sizes and colours. Bushes, mushrooms, moss and
 * thorns are baked. The others return without Bake, and several of them bend their normals upward
 * by hand once their parts are in place. Since the dice run on from part to part, an added or
 * removed draw changes whatever is drawn after it.
 */
#include "art/models/plants/Wilds.h"

namespace art {

// Adds one thin triangle per blade to a Shape that may already hold other parts, which is how
// Reeds and Tussock use it. It draws from m.dice, so the result also depends on what was drawn
// before the call.
void AddBlades(Shape& m, int count, float spread, float height, float width, vec3 tip, vec3 root)
{
    for (int i = 0; i < count; i++)
    {
        float turn = m.dice(0, 6.28f), from = m.dice(0, spread), length = height * m.dice(0.6f, 1.1f), out = length * m.dice(0.2f, 0.6f);
        // The foot is sunk by 0.03 so that no gap shows on uneven ground, and `side` is level and
        // at right angles to the lean. A blade of length 0.3 with out 0.12 ends 0.27 above the
        // ground and 0.12 from its foot.
        vec3 way(std::cos(turn), 0, std::sin(turn)), foot = way * from - vec3(0, 0.03f, 0), end = foot + way * out + vec3(0, length, 0), side = vec3(-way.z, 0, way.x) * width;
        Triangle t;
        t.thin = true;
        t.leaf = 0.5f;
        // The triangle goes straight into m.triangles below, so the frame set by m.In has to be
        // applied here. Without m.at the blades of Tussock would not be raised onto their hump.
        t.place[0] = vec3(m.at * vec4(foot - side, 1)), t.place[1] = vec3(m.at * vec4(foot + side, 1)), t.place[2] = vec3(m.at * vec4(end, 1));
        for (int k = 0; k < 3; k++)
        {
            // The normal looks mostly up instead of across the blade, so that a tuft takes light
            // much as the ground does and doesn't flicker between bright and dark blades. It is
            // not put through m.at; a plain move, as in Tussock, leaves it right.
            t.normal[k] = glm::normalize(vec3(way.x * 0.25f, 1, way.z * 0.25f));
            t.color[k] = k == 2 ? tip * m.dice(0.9f, 1.12f) : root;
            // Corner 2 is the tip. The darker feet stand for the shadow inside the tuft, as
            // Blades, Reeds and Tussock return without a Bake.
            t.shade[k] = k == 2 ? 1.0f : 0.62f;
        }
        m.triangles.push_back(t);
    }
}
// A tuft of blades.
static Shape Blades(int seed, int count, float spread, float height, float width, vec3 tip, vec3 root)
{
    Shape m = Begun(seed * 41 + 1);
    AddBlades(m, count, spread, height, width, tip, root);
    return m;
}

// Small leaves, needles or flakes lying flat.
static Shape Litter(int seed, const std::vector<vec3>& colors, int count, float size, float long_ = 1)
{
    Shape m = Begun(seed * 71 + 13);
    for (int i = 0; i < count; i++)
    {
        float x = m.dice(-0.65f, 0.65f), z = m.dice(-0.65f, 0.65f), tilt = m.dice(-14, 14), turn = m.dice(0, 360);
        // Read from right to left: the leaf is sized, spun in its own plane, laid flat by the
        // quarter turn with up to 14 degrees of tilt, then moved. `long_` stretches one axis and
        // shrinks the other, so the area stays the same: needles of 0.045 with 2.2 become 0.099 by
        // 0.02.
        m.In(Move(x, 0.025f, z) * Turn(90 + tilt) * Turn(0, 0, turn) * Grow(size * long_, size / long_, size), [&] {
            // The colours are dealt in turn, not drawn, so they come out evenly mixed. `colors`
            // must not be empty, or the remainder would divide by zero.
            m.Add({{-1, 0, 0}, {0, -0.85f, 0}, {1.2f, 0, 0}, {0, 0.9f, 0}}, {{0, 1, 2}, {0, 2, 3}}, Paint(colors[size_t(i) % colors.size()]).Jitter(0.12f).Leaf(0.3f), true);
        });
    }
    // Setting y to 1 turns even a normal that looks down upward, and keeping 0.4 of x and z leaves
    // a little difference between leaves. The vector can't be zero, so normalize is well defined.
    for (Triangle& t : m.triangles)
        for (vec3& n : t.normal) n = glm::normalize(vec3(n.x * 0.4f, 1, n.z * 0.4f));
    return m;
}

// Four overlapping lumps form the body, loose leaves cover it, and berries are set on the lumps at
// the end.
static Shape Bush(int seed, vec3 light, vec3 dark, bool berries)
{
    Shape m = Begun(seed * 57 + 1);
    for (int i = 0; i < 4; i++)
    {
        float a = float(i) * 1.9f + float(seed);
        // `i > 0` is 0 for the first lump, which puts it in the middle; the other three stand 0.34
        // away from it.
        m.Lump({std::cos(a) * 0.34f * float(i > 0), 0.42f + 0.1f * float(i % 2), std::sin(a) * 0.34f * float(i > 0)},
               vec3(0.42f, 0.4f, 0.42f) * m.dice(0.85f, 1.15f), i ? 0 : 1, Paint(light, dark).Soft(0.5f).Leaf(0.45f), 0.14f);
    }
    // Taken before Leaves adds its triangles, so that berries are placed on the lumps and not on
    // single leaves.
    const size_t last = m.triangles.size();
    m.Leaves(0, 150, 0.2f, Paint(light * 1.1f, dark * 0.95f).Leaf(0.5f).Jitter(0.1f), 0.5f, 0.5f);
    if (berries)
        for (int i = 0; i < 26; i++)
        {
            // The factor stays below 1, which keeps the index under `last`. The triangle is copied
            // because Lump appends to m.triangles, and a reference could dangle when the vector
            // grows.
            auto t = m.triangles[size_t(m.dice(0, 0.999f) * float(last))];
            vec3 n = t.normal[0];
            // A face that looks down is refused and the count is taken back, so the bush still
            // ends up with 26 berries. The loop relies on the lumps having faces that pass.
            if (n.y < -0.1f)
            {
                --i;
                continue;
            }
            // The centre lies 0.07 off the face and the radius is 0.055, so the berry clears the
            // lump by about 0.015 and isn't swallowed by it.
            m.Lump((t.place[0] + t.place[1] + t.place[2]) / 3.0f + n * 0.07f, vec3(0.055f), 0, Paint(Hex(0xD23B2E)).Soft(0.8f).Glow(0.04f), 0);
        }
    m.Bake(true, 0.7f);
    return m;
}

// Nine fronds at steps of 40 degrees close the circle; the 12 degrees of play on either side keep
// it from looking regular.
static Shape Fern(int seed, vec3 light, vec3 dark)
{
    Shape m = Begun(seed * 97 + 1);
    for (int i = 0; i < 9; i++)
        m.In(Turn(0, float(i) * 40 + m.dice(-12, 12)) * Turn(m.dice(28, 52)), [&] {
            m.Petal(m.dice(0.55f, 0.85f), 0.17f, m.dice(0.7f, 1.3f), Paint(light, dark).Soft(0.4f).Leaf(0.5f).Jitter(0.08f), -0.3f);
        });
    // A normal that looks down gets the larger lift: -1 becomes 1.4 before it is normalized, so
    // undersides are lit from above too. The shade follows height, from 0.45 at the ground to full
    // light at about 0.39.
    for (auto& t : m.triangles)
        for (int k = 0; k < 3; k++)
            t.normal[k] = glm::normalize(t.normal[k] + vec3(0, t.normal[k].y < 0 ? 2.4f : 0.8f, 0)), t.shade[k] = glm::clamp(0.45f + t.place[k].y * 1.4f, 0.4f, 1.0f);
    return m;
}

static Shape Flower(int seed, vec3 c)
{
    // The dice of the returned Shape run on, so the heads below continue the sequence of the tuft.
    // Blades are at most 0.22 long, so the heads at 0.2 to 0.32 stand among and above their tips.
    Shape m = Blades(seed, 9, 0.13f, 0.2f, 0.028f, tint::grass * 1.1f, tint::leaf * 0.8f);
    for (int i = 0; i < 4; i++)
    {
        vec3 p(m.dice(-0.16f, 0.16f), m.dice(0.2f, 0.32f), m.dice(-0.16f, 0.16f));
        m.In(Move(p), [&] { m.Lump({0, 0, 0}, vec3(0.05f, 0.03f, 0.05f), 0, Paint(c).Soft(0.5f).Leaf(0.6f), 0.1f); });
    }
    return m;
}

static Shape Mushrooms(int seed)
{
    Shape m = Begun(seed);
    for (int i = 0; i < 4; i++)
    {
        float x = m.dice(-0.2f, 0.2f), z = m.dice(-0.2f, 0.2f), h = m.dice(0.08f, 0.18f);
        m.Loft({{{x, 0, z}, 0.025f, 0.025f}, {{x, h, z}, 0.02f, 0.02f}}, 5, Paint(Hex(0xE4DAC2)));
        // The cap begins at height h, where the stem ends, and closes to a radius of 0.02 within
        // 0.06.
        m.Loft({{{x, h, z}, 0.08f, 0.08f}, {{x, h + 0.03f, z}, 0.07f, 0.07f}, {{x, h + 0.06f, z}, 0.02f, 0.02f}}, 6, Paint(Hex(0xC98A4B)));
    }
    m.Bake(true, 0.3f);
    return m;
}

static Shape Reeds(int seed)
{
    Shape m = Begun(seed * 3 + 1);
    AddBlades(m, 9, 0.16f, 0.95f, 0.035f, tint::dryGrass * 1.1f, tint::leaf);
    for (int i = 0; i < 3; i++)
    {
        vec3 p(m.dice(-0.15f, 0.15f), m.dice(0.75f, 1.05f), m.dice(-0.15f, 0.15f));
        // The foot has half the sideways offset of the top, so the stalks spread from the middle
        // of the tuft. The brown head then encloses the top, from 0.08 below p to 0.1 above it.
        m.Loft({{{p.x * 0.5f, 0, p.z * 0.5f}, 0.012f, 0.012f}, {p, 0.01f, 0.01f}}, 3, Paint(tint::dryGrass), {0, 0, 1}, false);
        m.Loft({{p - vec3(0, 0.08f, 0), 0.03f, 0.03f}, {p + vec3(0, 0.1f, 0), 0.026f, 0.026f}}, 5, Paint(Hex(0x6B4630)));
    }
    return m;
}

// A cushion that lies on ground, roots and stones.
static Shape Moss(int seed, vec3 light, vec3 dark)
{
    Shape m = Begun(seed * 17 + 2);
    for (int i = 0; i < 4; i++)
    {
        float size = m.dice(0.16f, 0.36f), x = m.dice(-0.4f, 0.4f), z = m.dice(-0.4f, 0.4f);
        // The centre is at ground level, so the lower half is buried and the cushion rises by only
        // 0.38 of its size, about 0.14 for the largest.
        m.Lump({x, 0, z}, {size, size * 0.38f, size * 0.9f}, 0, Paint(light, dark).Soft(0.7f).Leaf(0.2f), 0.12f);
    }
    m.Bake(true, 0.4f);
    return m;
}

// Grey twigs without a leaf.
static Shape Thorn(int seed)
{
    Shape m = Begun(seed * 23 + 4);
    const Paint twig = Paint(Hex(0xA4937A), Hex(0x6A5D4E)).Jitter(0.1f);
    for (int i = 0; i < 9; i++)
    {
        // 2.4 radians is close to the golden angle, so that successive twigs don't line up.
        float turn = float(i) * 2.4f, length = m.dice(0.5f, 0.95f);
        vec3 way(std::cos(turn) * 0.8f, m.dice(0.5f, 1.1f), std::sin(turn) * 0.8f), end = way * length;
        // The tip is pushed sideways, at right angles to the twig as seen from above. The fork
        // below bends to the opposite side.
        m.Loft({{{0, 0, 0}, 0.035f, 0.035f}, {end * 0.6f, 0.022f, 0.022f}, {end + vec3(way.z, 0.1f, -way.x) * 0.12f, 0.004f, 0.004f}}, 3, twig, {0.3f, 0.2f, 0.93f}, false);
        vec3 fork = end * 0.55f;
        m.Loft({{fork, 0.018f, 0.018f}, {fork + vec3(-way.z, 0.7f, way.x) * 0.36f, 0.003f, 0.003f}}, 3, twig, {0.3f, 0.2f, 0.93f}, false);
    }
    m.Bake(true, 0.4f);
    return m;
}

// A hump of sedge between puddles.
static Shape Tussock(int seed)
{
    Shape m = Begun(seed * 31 + 6);
    m.Lump({0, 0, 0}, {0.42f, 0.3f, 0.4f}, 1, Paint(Hex(0x6D7A45), Hex(0x3E4733)).Soft(0.6f), 0.12f);
    // The feet start at about 0.17, since AddBlades sinks them by 0.03. Even 0.3 from the middle
    // the hump is about 0.2 high, so they stay hidden in it.
    m.In(Move(0, 0.2f, 0), [&] { AddBlades(m, 34, 0.3f, 0.62f, 0.035f, Hex(0xB9B36A), Hex(0x5F7040)); });
    return m;
}

static Shape Lilies(int seed)
{
    Shape m = Begun(seed * 47 + 8);
    for (int i = 0; i < 6; i++)
    {
        float size = m.dice(0.14f, 0.27f), x = m.dice(-0.6f, 0.6f), z = m.dice(-0.6f, 0.6f), turn = m.dice(0, 6.28f);
        std::vector<vec3> corners{{x, 0.02f, z}};
        std::vector<ivec3> faces;
        for (int k = 0; k < 8; k++)                      // one eighth is missing
        {
            // 0.78 radians is about an eighth of a circle. Eight rim points give seven triangles,
            // and the gap between the last and the first is the notch of the leaf.
            float angle = turn + 0.78f * float(k);
            corners.push_back({x + std::cos(angle) * size, 0.03f, z + std::sin(angle) * size});
            // Corner 0 is the centre, so rim point k has index k + 1. This order of corners makes
            // the face look up: k = 1 gives {0, 2, 1}.
            if (k) faces.push_back({0, k + 1, k});
        }
        m.Add(corners, faces, Paint(mix(Hex(0x7C9A4C), Hex(0x4D7A50), m.dice())).Soft(0.2f).Jitter(0.08f), true);
        if (i == 0)
            for (int k = 0; k < 7; k++)                  // its flower
                m.In(Move(x, 0.05f, z) * Turn(0, float(k) * 51) * Turn(58), [&] { m.Petal(0.2f, 0.11f, -0.5f, Paint(Hex(0xF8F1E0), Hex(0xE9D79A)).Soft(0.6f).Leaf(0.6f), -0.3f); });
    }
    // Runs after the flower is added, so its petals are turned toward the sky together with the
    // pads.
    for (Triangle& t : m.triangles)
        for (vec3& n : t.normal) n = glm::normalize(vec3(n.x * 0.4f, 1, n.z * 0.4f));
    return m;
}

// The first green after a fire.
static Shape Sprout(int seed)
{
    Shape m = Begun(seed * 59 + 3);
    for (int i = 0; i < 6; i++)
    {
        float turn = float(i) * 60 + m.dice(-15, 15), open = m.dice(25, 55), length = m.dice(0.18f, 0.34f);
        m.In(Turn(0, turn) * Turn(open), [&] { m.Petal(length, 0.09f, 0.7f, Paint(Hex(0xA9C45C), Hex(0x5F7F3C)).Soft(0.4f).Leaf(0.6f), -0.3f); });
    }
    for (Triangle& t : m.triangles)
        for (vec3& n : t.normal) n = glm::normalize(n + vec3(0, n.y < 0 ? 2.4f : 0.8f, 0));
    return m;
}

// Embers that still glow in a crack of the ash.
static Shape Embers(int seed)
{
    // Litter has already turned its normals up when it returns. The coals come later and keep the
    // round normals of their lumps.
    Shape m = Litter(seed, {Hex(0x2A2625), Hex(0x3B3532), Hex(0x8E8984)}, 12, 0.075f);
    for (int i = 0; i < 4; i++)
    {
        float x = m.dice(-0.25f, 0.25f), z = m.dice(-0.25f, 0.25f);
        m.Lump({x, 0.02f, z}, {0.055f, 0.03f, 0.04f}, 0, Paint(Hex(0xF08A3C)).Glow(0.5f), 0.2f);
    }
    return m;
}

// The kinds of grass start their seeds at 0, 9, 20, 30, 40 and 50. With at most four variants of
// each, no two of them share a scatter; keep that distance for a new kind.
const Recipes grassModels("grass", 4, [](int i) { return Blades(i, 9, 0.13f, 0.3f, 0.028f, Hex(0x8FA65C), Hex(0x56743F)); });
const Recipes grassDry("grass-dry", 4, [](int i) { return Blades(i + 9, 9, 0.13f, 0.42f, 0.028f, Hex(0xC9B873), Hex(0x7E7F45)); });
const Recipes fern("fern", 4, [](int i) { return Fern(i, tint::leaf * 1.25f, tint::darkLeaf); });
const Recipes leavesModels("leaves", 4, [](int i) { return Litter(i, {tint::autumn, Hex(0xC98A3A), tint::autumn * 0.8f, tint::dryGrass * 1.05f}, 14, 0.055f); });
const Recipes bush("bush", 4, [](int i) { return Bush(i, tint::grass * 0.95f, tint::darkLeaf, false); });
const Recipes bushBerries("bush-berries", 3, [](int i) { return Bush(i + 5, tint::leaf * 1.2f, tint::darkLeaf, true); });
const Recipes flower("flower", 3, [](int i) { return Flower(i, Hex(0xE9E2CC)); });
const Recipes flowerYellow("flower-yellow", 3, [](int i) { return Flower(i + 4, Hex(0xD9C26A)); });
const Recipes reeds("reeds", 3, Reeds);
const Recipes mushrooms("mushrooms", 2, [](int i) { return Mushrooms(i * 3 + 2); });
const Recipes moss("moss", 3, [](int i) { return Moss(i, Hex(0x8DA350), Hex(0x4E6B3C)); });
const Recipes needlesModels("needles", 3, [](int i) { return Litter(i, {Hex(0x8C6542), Hex(0x6F5038), Hex(0xA07A4C)}, 16, 0.045f, 2.2f); });
const Recipes redLeaves("red-leaves", 3, [](int i) { return Litter(i, {Hex(0xB5482A), Hex(0xC8612F), Hex(0x8E3327), Hex(0xD08A3C)}, 15, 0.08f); });
const Recipes ashModels("ash", 3, [](int i) { return Litter(i, {Hex(0x3A3533), Hex(0xA39D96), Hex(0x54504D), Hex(0x8A847E)}, 14, 0.05f); });
const Recipes embers("embers", 2, Embers);
const Recipes sprout("sprout", 3, Sprout);
const Recipes thorn("thorn", 3, Thorn);
// Index 1 gets the yellower light, so that one variant stands out from its neighbours.
const Recipes bushRust("bush-rust", 3, [](int i) { return Bush(i, i == 1 ? Hex(0xB98A3C) : Hex(0xA8552F), Hex(0x5E3A2C), false); });
const Recipes fernRust("fern-rust", 3, [](int i) { return Fern(i, Hex(0xB9803F), Hex(0x70482C)); });
const Recipes grassStraw("grass-straw", 3, [](int i) { return Blades(i + 20, 8, 0.14f, 0.34f, 0.026f, Hex(0xD8C38A), Hex(0x9C8557)); });
const Recipes grassMoss("grass-moss", 3, [](int i) { return Blades(i + 30, 8, 0.13f, 0.26f, 0.03f, Hex(0x76975A), Hex(0x41623F)); });
const Recipes grassRust("grass-rust", 3, [](int i) { return Blades(i + 40, 8, 0.13f, 0.36f, 0.027f, Hex(0xC98F4A), Hex(0x7A5634)); });
const Recipes sedgeModels("sedge", 3, [](int i) { return Blades(i + 50, 9, 0.13f, 0.46f, 0.03f, Hex(0xA3AA62), Hex(0x4D6442)); });
const Recipes tussock("tussock", 3, Tussock);
const Recipes lilies("lilies", 3, Lilies);

}
