#include "art/models/Kit.h"

namespace art {

// A rock with a small one at its foot, and a third one when the seed is odd. `cover` is the colour of the moss or ash on top.
static Shape Rock(int seed, float w, float h, vec3 stone, std::optional<vec3> cover)
{
    Shape m = Begun(seed * 331 + 3);
    const vec3 c = stone * mix(vec3(1), vec3(1.05f, 1, 0.93f), m.dice());
    m.Lump({0, h * 0.28f, 0}, {w, h * 0.75f, w * m.dice(0.7f, 0.95f)}, 1, Paint(c * 1.05f, c * 0.72f).Soft(0.05f).Jitter(0.06f), 0.17f);
    if (seed % 2)
        m.In(Turn(0, m.dice(0, 360), m.dice(-15, 15)), [&] {
            m.Lump({w * 0.75f, h * 0.1f, w * 0.2f}, {w * 0.55f, h * 0.42f, w * 0.5f}, 1, Paint(c, c * 0.7f).Soft(0.05f), 0.18f);
        });
    m.Lump({-w * 0.85f, h * 0.03f, w * 0.55f}, {w * 0.26f, h * 0.2f, w * 0.22f}, 0, Paint(c * 0.95f, c * 0.7f).Soft(0), 0.15f);
    if (cover) m.Cover(0, *cover, 0.57f, 0.9f);
    m.Bake();
    return m;
}

// Small stones on the ground, in colours between `light` and `dark`.
static Shape Pebbles(int seed, int count, float spread, float largest, vec3 light, vec3 dark)
{
    Shape m = Begun(seed * 19 + 3);
    for (int i = 0; i < count; i++)
    {
        float s = m.dice(0.05f, largest), x = m.dice(-spread, spread), z = m.dice(-spread, spread);
        m.Lump({x, s * 0.3f, z}, {s, s * 0.62f, s * 0.83f}, 0, Paint(mix(light, dark, m.dice()), dark * 0.82f).Soft(0.08f), 0.17f);
    }
    m.Bake(true, 0.3f);
    return m;
}

const vec3 moss = Hex(0x6F8449);
const Recipes stones{{
    {"stone", [] { return Rock(1, 1.0f, 1.25f, tint::stone, moss); }},
    {"stone-2", [] { return Rock(2, 0.7f, 0.8f, tint::stone, moss); }},
    {"stone-3", [] { return Rock(3, 0.45f, 0.5f, tint::stone, {}); }},
}};
const Recipes stoneBurnt("stone-burnt", 2, [](int i) { return Rock(i + 5, 0.82f, 0.78f, Hex(0x5D5856), Hex(0x9A948E)); });
const Recipes pebbles("pebbles", 4, [](int i) { return Pebbles(i, 5, 0.5f, 0.16f, tint::stone * 1.12f, tint::stone * 0.85f); });
const Recipes scree("scree", 3, [](int i) { return Pebbles(i + 2, 9, 0.8f, 0.2f, Hex(0xAA9C84), Hex(0x8C867F)); });
const Recipes gravel("gravel", 3, [](int i) { return Pebbles(i + 2, 5, 0.7f, 0.2f, Hex(0xAA9C84), Hex(0x8C867F)); }); // light, since thousands of them cover the ground

}
