/*
 * Builds houses, a church and clouds. The two buildings first get walls and roofs, then a pass
 * over the triangles so far sets each corner's shade by its height, and only after that come the
 * windows and the clock, which that pass must not touch. A house's seed picks colours and wall
 * height directly, and the rest through the dice.
 */
#include "art/pictures/props/Props.h"

// A small town, and clouds above it.
namespace art {

// A house whose gables look towards +z and -z.
Shape House(int seed)
{
    Shape m;
    m.dice.Seed(uint32_t(seed * 71 + 3));
    const vec3 walls[] = {Hex(0xB9AE9C), Hex(0xA8A096), Hex(0xC0A98E), Hex(0x9FA39B)}, roofs[] = {Hex(0x6A4A40), Hex(0x4E545A), Hex(0x75523F), Hex(0x585048)};
    const float w = m.dice(2.1f, 3.1f), d = m.dice(2.6f, 4.2f), h = seed % 3 ? 2.7f : 4.6f, top = h + w * 0.82f, o = 0.3f;
    const Paint wall(walls[seed % 4], walls[seed % 4] * 0.7f);
    m.Block({0, h * 0.5f - 0.2f, 0}, {w, h * 0.5f + 0.2f, d}, wall);
    m.Add({{-w, h, d}, {w, h, d}, {0, top, d}, {-w, h, -d}, {w, h, -d}, {0, top, -d}}, {{0, 1, 2}, {4, 3, 5}}, Paint(walls[seed % 4]).Soft(0));
    // The seed must not be negative, as it indexes both lists. Halving it here gives eight
    // different pairs of wall and roof for seeds 0 to 7.
    const vec3 rc = roofs[(seed / 2) % 4];
    // The eaves drop by the roof's own slope: 0.3 beyond the wall at 0.82 a metre is about 0.25
    // below h. The ridge is raised by 0.12, which keeps the roof clear of the gables. Mirroring by
    // x reverses a triangle's winding, hence the two orders of corners.
    const float s = (top - h) / w;
    for (float x : {-1.0f, 1.0f})
        m.Add({{x * (w + o), h - o * s, d + o}, {x * (w + o), h - o * s, -d - o}, {0, top + 0.12f, d + o}, {0, top + 0.12f, -d - o}},
              {x > 0 ? ivec3(0, 1, 2) : ivec3(0, 2, 1), x > 0 ? ivec3(1, 3, 2) : ivec3(1, 2, 3)}, Paint(rc * 1.1f, rc * 0.85f).Soft(0));
    m.Block({w * 0.45f, top - 0.1f, -d * 0.4f}, {0.32f, 0.9f, 0.32f}, Paint(Hex(0x7D6A5E)));
    for (auto& t : m.triangles)
        for (int k = 0; k < 3; k++) t.shade[k] = glm::clamp(0.55f + t.place[k].y * 0.16f, 0.5f, 1.0f);
    auto pane = [&](vec3 c, vec3 half) {
        const bool on = m.dice() < 0.62f;
        m.Block(c, half, on ? Paint(Hex(0xFFB35C) * m.dice(0.8f, 1.0f)).Glow(0.72f) : Paint(Hex(0x2C353C)));
    };
    // Rows come at 1.5 and 3.6, so a house 2.7 high gets one and a house 4.6 high gets two.
    for (float y = 1.5f; y < h; y += 2.1f)
    {
        for (float x : {-1.0f, 1.0f})
        {
            pane({x * w * 0.48f, y, d}, {0.42f, 0.55f, 0.03f});
            pane({x * w, y, d * 0.45f}, {0.03f, 0.55f, 0.42f});
            pane({x * w, y, -d * 0.45f}, {0.03f, 0.55f, 0.42f});
        }
    }
    return m;
}

// A church whose tower is towards +z.
Shape Church()
{
    Shape m;
    m.dice.Seed(5);
    const vec3 c = Hex(0xB5AFA2);
    m.Block({0, 3.2f, 0}, {3.2f, 3.6f, 6}, Paint(c, c * 0.7f));
    m.Add({{-3.5f, 6.5f, 6.2f}, {3.5f, 6.5f, 6.2f}, {0, 10.4f, 6.2f}, {-3.5f, 6.5f, -6.2f}, {3.5f, 6.5f, -6.2f}, {0, 10.4f, -6.2f}},
          {{0, 1, 2}, {1, 4, 2}, {4, 5, 2}, {3, 0, 2}, {3, 2, 5}, {4, 3, 5}}, Paint(Hex(0x5A5654), Hex(0x48474A)).Soft(0));
    m.Block({0, 6.5f, 7.4f}, {1.9f, 7, 1.9f}, Paint(c * 1.05f, c * 0.68f));
    m.Add({{-2.2f, 13.4f, 5.2f}, {2.2f, 13.4f, 5.2f}, {2.2f, 13.4f, 9.6f}, {-2.2f, 13.4f, 9.6f}, {0, 21.5f, 7.4f}}, {{1, 0, 4}, {2, 1, 4}, {3, 2, 4}, {0, 3, 4}},
          Paint(Hex(0x59605F), Hex(0x45494C)).Soft(0));
    for (auto& t : m.triangles)
        for (int k = 0; k < 3; k++) t.shade[k] = glm::clamp(0.5f + t.place[k].y * 0.08f, 0.5f, 1.0f);
    m.Loft({{{0, 11, 9.25f}, 0.95f, 0.95f}, {{0, 11, 9.36f}, 0.95f, 0.95f}}, 12, Paint(Hex(0xFFD08A)).Glow(0.7f), {0, 1, 0});
    // The clock's face ends at z = 9.36 and the hands start at 9.38, so they lie in front of it.
    m.Block({0, 11.3f, 9.4f}, {0.07f, 0.34f, 0.02f}, Paint(Hex(0x3A3030)));
    m.Block({0.24f, 11, 9.4f}, {0.28f, 0.06f, 0.02f}, Paint(Hex(0x3A3030)));
    for (float x : {-1.0f, 1.0f})
        for (float z : {-3.5f, 0.0f, 3.5f}) m.Block({x * 3.22f, 3.5f, z}, {0.04f, 1.5f, 0.5f}, Paint(Hex(0xFFB35C)).Glow(0.6f));
    return m;
}

// A cloud: flat below, heaped above.
Shape Cloud(int seed)
{
    Shape m;
    m.dice.Seed(uint32_t(seed * 17 + 2));
    for (int i = 0; i < 5; i++)
        m.Lump({m.dice(-9, 9), m.dice(0, 2), m.dice(-5, 5)}, vec3(m.dice(6, 10), m.dice(2.2f, 4.2f), m.dice(5, 8)), 2,
               Paint(Hex(0x77808C), Hex(0x59616E)).Soft(0.75f).Jitter(0.02f), 0.07f);
    // What hangs below y = 0 is pressed to two fifths, so -3 becomes -1.2.
    for (auto& t : m.triangles)
        for (auto& p : t.place)
            if (p.y < 0) p.y *= 0.4f;
    return m;
}

}
