#include "art/models/Parts.h"
#include "art/models/creatures/Bloom.h"

// What stands in all built places by now: the Bloom in cracks and on walls, rubble, and broken fences.
namespace art {
namespace {

// Roots out of a crack in the ground, flat enough to be walked over, with a few open flowers.
Shape Growth(int seed, int arms, float reach)
{
    Shape m = Begun(seed * 17 + 3);
    for (int i = 0; i < arms; i++)
    {
        float angle = 6.2831853f * (float(i) + m.dice(-0.3f, 0.3f)) / float(arms), length = reach * m.dice(0.6f, 1);
        std::vector<vec3> way;
        for (int k = 0; k < 5; k++)
        {
            float along = length * float(k) / 4, bend = angle + 0.8f * Noise(float(i) * 3.1f + float(seed), along * 1.9f);
            way.push_back({std::cos(bend) * along, 0.03f + 0.05f * float(k % 2), std::sin(bend) * along});
        }
        AddRoot(m, way, 0.065f);
        if (i % 3 == 0) m.In(Move(way[3]), [&] { AddBloom(m, m.dice(0.28f, 0.38f), 4, seed + i); });
    }
    AddBloom(m, 0.55f, 7, seed);
    m.Bake(true, 0.5f);
    return m;
}

// Roots that cover a wall behind them, 2.3 m high and 3 m wide.
Shape GrowthOnWall(int seed)
{
    Shape m = Begun(seed * 29 + 5);
    for (int i = 0; i < 7; i++)
    {
        float heading = glm::radians(20 + 23 * float(i)), thick = i % 3 == 1 ? 0.085f : 0.055f;
        vec3 at(0.12f * float(3 - i), 0, 0.2f);
        std::vector<vec3> way{at};
        for (int k = 0; k < 6 && at.y < 2.2f; k++)       // each finds its own way, up rather than aside
        {
            heading = mix(heading + m.dice(-0.75f, 0.75f), 1.57f, 0.18f);
            at += vec3(std::cos(heading) * 0.34f, std::max(0.12f, std::sin(heading) * 0.4f), 0);
            way.push_back({at.x, at.y, 0.05f + 0.04f * float(k % 2)});
        }
        AddRoot(m, way, thick);
        if (i % 2 == 0) m.In(Move(way.back()) * Turn(62, m.dice(-25, 25)), [&] { AddBloom(m, m.dice(0.36f, 0.52f), 5, seed * 7 + i); });
    }
    m.In(Move(0.1f, 0.05f, 0.35f) * Turn(25), [&] { AddBloom(m, 0.6f, 7, seed); });
    m.Bake(true, 0.5f);
    return m;
}

// The heart of the Bloom: one great flower, as high as a child, on a knot of roots.
const Recipes growthHeart("growth-heart", [] {
    Shape m = Growth(9, 8, 2.5f);
    for (int i = 0; i < 8; i++)                          // the knot of roots that lifts it
    {
        float a = float(i) * 0.785f + m.dice(-0.2f, 0.2f), far = m.dice(0.55f, 0.95f), high = m.dice(0.2f, 0.34f);
        vec3 out(std::cos(a), 0, std::sin(a)), aside(-out.z, 0, out.x);
        AddTube(m,
                {{aside * 0.12f + vec3(0, 0.42f, 0), 0.13f},
                 {out * far * 0.5f + aside * 0.1f + vec3(0, high, 0), 0.11f},
                 {out * far - aside * 0.1f + vec3(0, -0.05f, 0), 0.06f}},
                5, Paint(mix(tint::bloom, tint::soil, 0.35f) * 0.8f, tint::bloom * 0.35f).Soft(0.3f).Jitter(0.12f));
    }
    for (int ring = 0; ring < 3; ring++)                 // petals: the lowest lie open, the highest still close; lit from within
        for (int i = 0; i < 8 - ring; i++)
        {
            float turn = 360.0f * (float(i) + 0.5f * float(ring)) / float(8 - ring) + m.dice(-8, 8), length = m.dice(1.1f, 1.3f) * (1.1f - 0.2f * float(ring));
            m.In(Move(0, 0.42f, 0) * Turn(0, turn) * Turn(80.0f - 25.0f * float(ring)), [&] {
                m.Petal(length, length * 0.56f, -0.7f,
                        Paint(tint::bloom * (1.35f - 0.1f * float(ring)), ring ? tint::bud * 0.8f : tint::bloom * 0.6f).Soft(0.25f).Jitter(0.09f).Glow(0.06f),
                        -0.4f);
            });
        }
    m.Lump({0, 0.62f, 0}, {0.2f, 0.32f, 0.2f}, 1, Paint(tint::bud * 1.1f, tint::bud * 0.75f).Soft(0.8f).Glow(0.65f), 0.08f);
    m.Bake(true, 0.8f);
    return m;
});

Shape Rubble(int seed, vec3 color, bool bars)
{
    Shape m = Begun(seed);
    AddRubble(m, {0, 0, 0}, {1.25f, 0.8f}, 30, 0.24f, color);
    AddRubble(m, {0.2f, 0, 0.2f}, {1.9f, 1.3f}, 14, 0.11f, color * 0.95f);
    if (bars)
        for (int i = 0; i < 4; i++)
        {
            vec3 from(m.dice(-0.7f, 0.7f), 0.2f, m.dice(-0.3f, 0.3f));
            Rod(m, from, from + vec3(m.dice(-0.6f, 0.6f), m.dice(0.5f, 0.9f), m.dice(-0.2f, 0.4f)), 0.022f, Paint(tint::rust));
        }
    m.Cover(0, Hex(0x6F8449), 0.82f, 0.5f);
    m.Bake(true, 0.6f);
    return m;
}

// A barrier of concrete, as high as a hip.
const Recipes barrier("barrier", [] {
    Shape m = Begun(2);
    m.Block({0, 0.12f, 0}, {1.1f, 0.14f, 0.3f}, Paint(tint::concrete * 0.85f, tint::concrete * 0.6f), 0.03f);
    m.Block({0, 0.55f, 0}, {1.1f, 0.32f, 0.2f}, Paint(tint::concrete * 1.05f, tint::concrete * 0.8f), 0.03f, {1, 0.6f});
    for (int i = 0; i < 9; i++)                          // a band in two colours
        if (i != 6)
            m.In(Move(-0.96f + 0.24f * float(i), 0.68f, 0.15f) * Turn(-12), [&] {
                m.Block({0, 0, 0}, {0.12f, 0.08f, 0.012f}, Paint(i & 1 ? Hex(0x4A4B48) : Hex(0xD9C26A)));
            });
    m.Cover(0, Hex(0x6F8449), 0.8f, 0.6f);
    m.Bake(true, 0.5f);
    return m;
});

// A sign that warns of the Bloom: it shows a flower.
const Recipes signWarning("sign-warning", [] {
    Shape m = Begun(5);
    Rod(m, {0, -0.1f, 0}, {0.05f, 1.75f, 0}, 0.05f, Paint(tint::metal, tint::rust), 5);
    m.In(Move(0.04f, 1.5f, 0.07f) * Turn(-6, 8, 7), [&] {
        for (float rim : {1.0f, 0.78f})
            m.Add({{-0.55f * rim, -0.3f * rim, 0.03f * (1 - rim) * 2}, {0.55f * rim, -0.3f * rim, 0.03f * (1 - rim) * 2}, {0, 0.62f * rim, 0.03f * (1 - rim) * 2}},
                  {{0, 1, 2}}, Paint(rim < 1 ? Hex(0xE4DAC2) : Hex(0xD9C26A)).Soft(0));
        for (int i = 0; i < 5; i++)
            m.In(Move(0, 0.02f, 0.03f) * Turn(0, 0, 72 * float(i)), [&] {
                m.Add({{0, 0.03f, 0}, {0.07f, 0.13f, 0}, {0, 0.24f, 0}, {-0.07f, 0.13f, 0}}, {{0, 1, 2}, {0, 2, 3}}, Paint(Hex(0x2E3033)).Soft(0));
            });
    });
    m.Bake(true, 0.4f);
    return m;
});

}

const Recipes overgrowth{{
    {"growth", [] { return Growth(1, 6, 1.5f); }},
    {"growth-2", [] { return Growth(4, 8, 1.9f); }},
    {"growth-wall", [] { return GrowthOnWall(1); }},
    {"growth-wall-2", [] { return GrowthOnWall(2); }},
    {"rubble", [] { return Rubble(5, Hex(0x96594A), false); }},
    {"rubble-grey", [] { return Rubble(8, tint::concrete * 0.9f, true); }},
}};

}
