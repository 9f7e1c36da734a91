/*
 * Builds small ground plants from code and offers them as named recipes. Every plant draws on dice
 * seeded from a number, so a seed gives the same plant each time. Tuft writes its triangles by
 * hand, and Flower and Reeds start from a Tuft and add heads or stalks; the others use lumps,
 * petals, lofts or flat leaves. The last function sorts the builders into families of variants,
 * and a shape is made only when its recipe is called.
 */
#include "art/models/Kit.h"

namespace art {

// Nine blades of one triangle each. With h = 0.3 a blade is 0.165 to 0.33 long and leans outward
// by 0.25 to 0.65 of its length.
static Shape Tuft(int seed, vec3 tip, vec3 root, float h)
{
    Shape m;
    m.dice.Seed(uint32_t(seed * 41 + 1));
    for (int i = 0; i < 9; i++)
    {
        float a = m.dice(0, 6.28f), d = m.dice(0, 0.13f), l = h * m.dice(0.55f, 1.1f), o = m.dice(0.25f, 0.65f) * l;
        // The foot b is sunk 0.03 below the ground, e is the tip, and s is half the width, at
        // right angles to the lean.
        vec3 b(std::cos(a) * d, -0.03f, std::sin(a) * d), e = b + vec3(std::cos(a) * o, l, std::sin(a) * o), s = vec3(-std::sin(a), 0, std::cos(a)) * 0.028f;
        Triangle t;
        t.thin = true;
        t.leaf = 0.5f;
        t.place[0] = b - s, t.place[1] = b + s, t.place[2] = e;
        // The three corners share one nearly upright normal, whichever way the blade faces. Corner
        // 2 is the tip and gets the full shade.
        for (int k = 0; k < 3; k++)
            t.normal[k] = glm::normalize(vec3(std::cos(a) * 0.25f, 1, std::sin(a) * 0.25f)), t.color[k] = k == 2 ? tip * m.dice(0.9f, 1.12f) : root,
            t.shade[k] = k == 2 ? 1.0f : 0.62f;
        m.triangles.push_back(t);
    }
    return m;
}

static Shape Bush(int seed, vec3 light, vec3 dark, bool berries)
{
    Shape m;
    m.dice.Seed(uint32_t(seed * 57 + 1));
    for (int i = 0; i < 4; i++)
    {
        float a = float(i) * 1.9f + float(seed);
        // Lump 0 stays in the middle because i > 0 is 0 there. The other three go round it 1.9
        // radians apart, at heights 0.52, 0.42 and 0.52.
        m.Lump({std::cos(a) * 0.34f * float(i > 0), 0.42f + 0.1f * float(i % 2), std::sin(a) * 0.34f * float(i > 0)},
               vec3(0.42f, 0.4f, 0.42f) * m.dice(0.85f, 1.15f), i ? 0 : 1, Paint(light, dark).Soft(0.5f).Leaf(0.45f), 0.14f);
    }
    // Counted before the leaves are added, so that berries are placed only on the lumps.
    const size_t last = m.triangles.size();
    m.Leaves(0, 150, 0.2f, Paint(light * 1.1f, dark * 0.95f).Leaf(0.5f).Jitter(0.1f), 0.5f, 0.5f);
    if (berries)
        for (int i = 0; i < 26; i++)
        {
            // A copy, not a reference: the Lump below adds to the same list and may move its
            // triangles. The factor 0.999 keeps the index below last.
            auto t = m.triangles[size_t(m.dice(0, 0.999f) * float(last))];
            vec3 n = t.normal[0];
            // Faces that look down get no berry. Stepping i back repeats the draw, so there are
            // still 26 berries in the end.
            if (n.y < -0.1f)
            {
                --i;
                continue;
            }
            m.Lump((t.place[0] + t.place[1] + t.place[2]) / 3.0f + n * 0.07f, vec3(0.055f), 0, Paint(Hex(0xD23B2E)).Soft(0.8f).Glow(0.04f), 0);
        }
    m.Bake(true, 0.7f);
    return m;
}

static Shape Fern(int seed)
{
    Shape m;
    m.dice.Seed(uint32_t(seed * 97 + 1));
    for (int i = 0; i < 9; i++)
        m.In(Turn(0, float(i) * 40 + m.dice(-12, 12)) * Turn(m.dice(28, 52)), [&] {
            m.Petal(m.dice(0.55f, 0.85f), 0.17f, m.dice(0.7f, 1.3f), Paint(tint::leaf * 1.25f, tint::darkLeaf).Soft(0.4f).Leaf(0.5f).Jitter(0.08f), -0.3f);
        });
    // Lifts the normals until even the undersides point up: a y of -1 becomes 1.4 before
    // normalizing. Shade grows with height, 0.73 at y = 0.2 and full from about 0.39.
    for (auto& t : m.triangles)
        for (int k = 0; k < 3; k++)
            t.normal[k] = glm::normalize(t.normal[k] + vec3(0, t.normal[k].y < 0 ? 2.4f : 0.8f, 0)), t.shade[k] = glm::clamp(0.45f + t.place[k].y * 1.4f, 0.4f, 1.0f);
    return m;
}

static Shape Flower(int seed, vec3 c)
{
    // The dice come along with the tuft, already seeded and partly used, so nothing is seeded
    // here. The blades end at 0.19 at most, below the lowest flower head at 0.2.
    Shape m = Tuft(seed, tint::grass * 1.1f, tint::leaf * 0.8f, 0.2f);
    for (int i = 0; i < 4; i++)
    {
        vec3 p(m.dice(-0.16f, 0.16f), m.dice(0.2f, 0.32f), m.dice(-0.16f, 0.16f));
        m.In(Move(p), [&] { m.Lump({0, 0, 0}, vec3(0.05f, 0.03f, 0.05f), 0, Paint(c).Soft(0.5f).Leaf(0.6f), 0.1f); });
    }
    return m;
}

static Shape Mushrooms(int seed)
{
    Shape m;
    m.dice.Seed(uint32_t(seed));
    for (int i = 0; i < 4; i++)
    {
        float x = m.dice(-0.2f, 0.2f), z = m.dice(-0.2f, 0.2f), h = m.dice(0.08f, 0.18f);
        m.Loft({{{x, 0, z}, 0.025f, 0.025f}, {{x, h, z}, 0.02f, 0.02f}}, 5, Paint(Hex(0xE4DAC2)));
        m.Loft({{{x, h, z}, 0.08f, 0.08f}, {{x, h + 0.03f, z}, 0.07f, 0.07f}, {{x, h + 0.06f, z}, 0.02f, 0.02f}}, 6, Paint(Hex(0xC98A4B)));
    }
    m.Bake(true, 0.3f);
    return m;
}

static Shape Reeds(int seed)
{
    Shape m;
    m.dice.Seed(uint32_t(seed * 3 + 1));
    // Widens the tuft by a quarter without making it taller.
    m.Add(Tuft(seed, tint::dryGrass * 1.1f, tint::leaf, 0.95f), Grow(1.25f, 1, 1.25f));
    for (int i = 0; i < 3; i++)
    {
        vec3 p(m.dice(-0.15f, 0.15f), m.dice(0.75f, 1.05f), m.dice(-0.15f, 0.15f));
        m.Loft({{{p.x * 0.5f, 0, p.z * 0.5f}, 0.012f, 0.012f}, {p, 0.01f, 0.01f}}, 3, Paint(tint::dryGrass), {0, 0, 1}, false);
        m.Loft({{p - vec3(0, 0.08f, 0), 0.03f, 0.03f}, {p + vec3(0, 0.1f, 0), 0.026f, 0.026f}}, 5, Paint(Hex(0x6B4630)));
    }
    return m;
}

// Fallen leaves, lying flat.
static Shape Litter(int seed)
{
    Shape m;
    m.dice.Seed(uint32_t(seed * 71 + 3));
    const vec3 cs[] = {tint::autumn, Hex(0xC98A3A), tint::autumn * 0.8f, tint::dryGrass * 1.05f};
    for (int i = 0; i < 14; i++)
        m.In(Move(m.dice(-0.6f, 0.6f), 0.025f, m.dice(-0.6f, 0.6f)) * Turn(90 + m.dice(-14, 14), 0, 0) * Turn(0, 0, m.dice(0, 360)), [&] {
            m.Add({{-0.05f, 0, 0}, {0, -0.045f, 0}, {0.065f, 0, 0}, {0, 0.05f, 0}}, {{0, 1, 2}, {0, 2, 3}}, Paint(cs[i % 4]).Jitter(0.12f).Leaf(0.3f),
                  true);
        });
    // Sets each normal upward whichever side of the leaf is on top: (0.6, -0.8, 0) becomes (0.24,
    // 1, 0) before normalizing.
    for (auto& t : m.triangles)
        for (auto& n : t.normal) n = glm::normalize(vec3(n.x * 0.4f, 1, n.z * 0.4f));
    return m;
}

std::vector<Recipe> Plants()
{
    std::vector<Recipe> recipes;
    // The first variant keeps the bare name and the next ones count from 2: grass, grass-2,
    // grass-3, grass-4. The lambda copies make and i because it outlives this loop.
    auto family = [&](std::string name, int count, auto make) {
        for (int i = 0; i < count; i++) recipes.push_back({i ? name + "-" + std::to_string(i + 1) : name, [=] { return make(i); }});
    };
    family("grass", 4, [](int i) { return Tuft(i, Hex(0x8FA65C), Hex(0x56743F), 0.3f); });
    // Shifted seeds; with 0 to 3 these would be the green tufts again, only taller.
    family("grass-dry", 4, [](int i) { return Tuft(i + 9, Hex(0xC9B873), Hex(0x7E7F45), 0.42f); });
    family("fern", 4, [](int i) { return Fern(i); });
    family("leaves", 4, [](int i) { return Litter(i); });
    family("bush", 4, [](int i) { return Bush(i, tint::grass * 0.95f, tint::darkLeaf, false); });
    family("bush-berries", 3, [](int i) { return Bush(i + 5, tint::leaf * 1.2f, tint::darkLeaf, true); });
    family("flower", 3, [](int i) { return Flower(i, Hex(0xE9E2CC)); });
    family("flower-yellow", 3, [](int i) { return Flower(i + 4, Hex(0xD9C26A)); });
    family("reeds", 3, [](int i) { return Reeds(i); });
    family("mushrooms", 2, [](int i) { return Mushrooms(i * 3 + 2); });
    return recipes;
}

}
