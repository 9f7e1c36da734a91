#include "art/models/Kit.h"

namespace art {

static Shape Rock(int seed, float w, float h, bool moss)
{
    Shape m;
    m.dice.Seed(uint32_t(seed * 331 + 3));
    const vec3 c = tint::stone * mix(vec3(1), vec3(1.05f, 1, 0.93f), m.dice());
    m.Lump({0, h * 0.28f, 0}, {w, h * 0.75f, w * m.dice(0.7f, 0.95f)}, 1, Paint(c * 1.05f, c * 0.72f).Soft(0.05f).Jitter(0.06f), 0.17f);
    if (seed % 2)
        m.In(Turn(0, m.dice(0, 360), m.dice(-15, 15)), [&] {
            m.Lump({w * 0.75f, h * 0.1f, w * 0.2f}, {w * 0.55f, h * 0.42f, w * 0.5f}, 1, Paint(c, c * 0.7f).Soft(0.05f), 0.18f);
        });
    m.Lump({-w * 0.85f, h * 0.03f, w * 0.55f}, {w * 0.26f, h * 0.2f, w * 0.22f}, 0, Paint(c * 0.95f, c * 0.7f).Soft(0), 0.15f);
    if (moss) m.Cover(0, Hex(0x6F8449), 0.58f, 0.9f);
    m.Bake();
    return m;
}

static Shape Pebbles(int seed)
{
    Shape m;
    m.dice.Seed(uint32_t(seed * 19 + 3));
    for (int i = 0; i < 5; i++)
    {
        float s = m.dice(0.05f, 0.16f);
        m.Lump({m.dice(-0.5f, 0.5f), s * 0.3f, m.dice(-0.5f, 0.5f)}, {s, s * 0.6f, s * 0.85f}, 0,
               Paint(tint::stone * m.dice(0.85f, 1.12f), tint::stone * 0.7f).Soft(0.1f), 0.15f);
    }
    m.Bake(true, 0.3f);
    return m;
}

const Recipes stones{{
    {"stone", [] { return Rock(1, 1.0f, 1.25f, true); }},
    {"stone-2", [] { return Rock(2, 0.7f, 0.8f, true); }},
    {"stone-3", [] { return Rock(3, 0.45f, 0.5f, false); }},
    {"pebbles", [] { return Pebbles(0); }},
    {"pebbles-2", [] { return Pebbles(1); }},
    {"pebbles-3", [] { return Pebbles(2); }},
    {"pebbles-4", [] { return Pebbles(3); }},
}};

}
