/*
 * Builds plant-like growths from lofted tubes, petals and lumps, and puts some of them on a deer.
 * Parts are made around the origin and moved into place through the shape's current matrix, m.at,
 * which has to be set back to identity before parts in plain coordinates follow. Each shape seeds
 * its own dice, so it comes out the same in each run.
 */
#include "art/models/creatures/Bloom.h"
#include "art/pictures/props/Props.h"

// The Bloom, young and on an animal.
namespace art {

// A young growth out of the ground.
Shape Sprout(int seed)
{
    Shape m;
    m.dice.Seed(uint32_t(seed * 5 + 1));
    // Each root starts below the ground, arches to 0.06 and dips under again at -0.12, so neither
    // end shows.
    for (int i = 0; i < 4; i++)
    {
        float a = m.dice(0, 6.28f), d = m.dice(0.1f, 0.4f);
        m.Loft({{{0, -0.1f, 0}, 0.05f, 0.05f},
                {{std::cos(a) * d * 0.7f, 0.06f, std::sin(a) * d * 0.7f}, 0.03f, 0.03f},
                {{std::cos(a) * d * 1.3f, -0.12f, std::sin(a) * d * 1.3f}, 0.006f, 0.006f}},
               5, Paint(tint::bloom, tint::bloom * 0.6f));
    }
    m.Loft({{{0, -0.1f, 0}, 0.06f, 0.06f}, {{0.03f, 0.25f, 0}, 0.04f, 0.04f}, {{0, 0.5f, 0}, 0.035f, 0.035f}}, 6, Paint(tint::bloom * 1.1f, tint::bloom * 0.6f));
    // The stem ends at 0.5; starting the head at 0.46 sinks it into the stem, so the tilt opens no
    // gap.
    m.at = Move(0, 0.46f, 0) * Turn(8, 0, -8);
    m.Loft({{{0, 0, 0}, 0.035f, 0.035f}, {{0, 0.07f, 0}, 0.085f, 0.085f}, {{0, 0.12f, 0}, 0.07f, 0.07f}}, 7, Paint(tint::bloom * 0.95f, tint::bloom * 0.6f));
    for (int i = 0; i < 8; i++)
        m.In(Turn(0, float(i) * 45 + m.dice(-8, 8)) * Turn(i & 1 ? 24 : 40) * Move(0, 0.05f, 0),
             [&] { m.Petal(i & 1 ? 0.46f : 0.38f, 0.2f, -0.5f, Paint(tint::bloom * 1.3f, tint::bloom * 0.66f).Soft(0.3f).Jitter(0.08f).Glow(0.03f), -0.5f); });
    m.Lump({0, 0.17f, 0}, {0.062f, 0.1f, 0.062f}, 0, Paint(tint::bud * 1.15f, tint::bud * 0.85f).Soft(0.8f).Glow(0.8f), 0.1f);
    m.at = mat4(1);
    m.Bake(true, 0.4f);
    return m;
}

// Recolours a deer's mesh corner by corner and then adds blooms and shoots. The order matters: the
// loop runs over all triangles, so growths added earlier would be dulled like the coat.
Shape TakenDeer()
{
    Shape m = Known("deer-3");
    m.dice.Seed(6);
    for (auto& t : m.triangles)
        for (int k = 0; k < 3; k++)
        {
            vec3 p = t.place[k], dull = mix(t.color[k], vec3(0.40f, 0.38f, 0.34f), 0.35f) * 0.72f;
            // The growth spreads more with height and towards the rear (lower z). Without noise, a
            // corner at y = 1.2, z = -0.12 gets 0.09 and is taken by about 0.47, while one at y =
            // 0.3, z = 0.3 gets -0.5 and keeps its dull colour.
            float taken = smoothstep(-0.1f, 0.3f, Noise(p.x * 4 + 3, (p.y + p.z) * 3) + p.y * 0.5f - 0.55f - p.z * 0.35f);
            t.color[k] = mix(dull, tint::bloom * 0.85f, taken * 0.85f);
        }
    auto bloom = [&](vec3 p, vec3 a, float size, int n, int seed) {
        m.at = Move(p) * Turn(a.x, a.y, a.z);
        AddBloom(m, size, n, seed);
        m.at = mat4(1);
    };
    bloom({0.02f, 1.2f, -0.12f}, {-12, 0, -6}, 0.62f, 7, 3);
    bloom({0.13f, 1.14f, 0.2f}, {16, 0, -34}, 0.36f, 6, 5);
    bloom({-0.12f, 1.14f, -0.4f}, {-24, 0, 30}, 0.42f, 6, 8);
    bloom({0, 1.34f, 0.5f}, {-40, 0, 8}, 0.3f, 5, 9);
    bloom({0.19f, 0.92f, -0.2f}, {0, 0, -82}, 0.26f, 5, 11);
    const vec3 legs[] = {{0.12f, 0, 0.36f}, {-0.12f, 0, 0.3f}, {0.125f, 0, -0.42f}, {-0.125f, 0, -0.5f}};
    for (int i = 0; i < 9; i++)                          // shoots that climb up its legs
    {
        float turn = m.dice(0, 6.28f), away = m.dice(0.25f, 0.6f), height = m.dice(0.5f, 0.85f);
        // A point at the given reach around one leg. Raising the angle by 2 and then 4 radians
        // while the reach shrinks to 0.06 winds the shoot around the leg. With nine shoots on four
        // legs, the first leg gets three.
        auto round = [&](float more, float reach, float up) { return legs[i % 4] + vec3(std::cos(turn + more) * reach, up, std::sin(turn + more) * reach); };
        m.Loft({{round(0, away, -0.05f), 0.045f, 0.045f}, {round(0, away / 2, 0.16f), 0.036f, 0.036f},
                {round(2, 0.06f, height * 0.55f), 0.028f, 0.028f}, {round(4, 0.07f, height), 0.006f, 0.006f}}, 5, Paint(tint::bloom * 1.15f, tint::bloom * 0.7f).Glow(0.04f), {0.2f, 0.1f, 1});
    }
    for (float x : {-1.0f, 1.0f}) m.Lump({x * 0.078f, 1.565f, 0.7f}, vec3(0.026f), 0, Paint(tint::bud * 1.3f).Glow(1), 0);
    return m;
}

// Shoots that reach over the edge of the hatch.
Shape Shoots()
{
    Shape m;
    m.dice.Seed(5);
    for (int i = 0; i < 6; i++)
    {
        const float turn = 2.45f + 0.27f * float(i), length = 0.28f + 0.12f * float(i * 7 % 4);
        const vec3 out(std::cos(turn), 0, std::sin(turn)), side(-out.z, 0, out.x);
        std::vector<Ring> rings;
        for (int k = 0; k < 8; k++)
        {
            // The shoot lies flat for the first quarter and then drops. Its distance shrinks from
            // 1.25 to about 0.92, inside the hole of radius 0.95 in HatchRoom, whose upper edge is
            // at 4.4. The longest, 0.64, ends at about 3.7.
            float t = float(k) / 7, fall = std::max(t - 0.25f, 0.0f) / 0.75f, thick = 0.05f * (1 - t * 0.92f), away = 1.25f - 0.34f * smoothstep(0.0f, 0.35f, t) + 0.05f * fall;
            rings.push_back({out * away + side * (0.05f * std::sin(t * 7 + float(i))) + vec3(0, 4.47f - length * fall * 1.2f, 0), thick, thick});
        }
        m.Loft(rings, 6, Paint(tint::bloom * 1.25f, tint::bloom * 0.85f).Glow(0.06f).Soft(0.6f), {0.31f, 0.22f, 1});
    }
    m.at = Move(-0.93f, 4.46f, 0.12f) * Turn(0, 0, 60);
    AddBloom(m, 0.3f, 6, 4);
    m.at = mat4(1);
    return m;
}

}
