/*
 * Lays out a scene around a winding road. The function road gives the distance from the road's
 * middle, and the ground's height and colour as well as the grass, leaves and ferns ask it where
 * the road ends. The birches need a position and not a distance, so they work out the bend for
 * themselves.
 */
#include "art/pictures/Scenes.h"
#include "art/pictures/Stage.h"
#include "art/pictures/props/Props.h"

namespace art {

// A road in autumn, and a car that nobody came back for.
void Road(Stage& s)
{
    s.dice.Seed(71);
    // The distance is taken along x, not square to the road. The middle swings 2.2 units either
    // way around x = 0.9: it is 0.9 at z = 6 and about -1.3 at z = -16.4.
    auto road = [](float x, float z) { return std::abs(x - 0.9f - 2.2f * std::sin((z - 6) * 0.07f)); };
    s.height = [=](float x, float z) {
        return 0.9f * smoothstep(2.6f, 7.0f, road(x, z)) + 0.2f * Clouds(x * 0.2f, z * 0.2f) * smoothstep(2.2f, 3.0f, road(x, z)) +
               5 * smoothstep(-30.0f, -90.0f, z);
    };
    s.tone = [=](float x, float z) {
        float n = Clouds(x * 0.3f + 3, z * 0.3f), q = road(x, z);
        vec3 c = mix(tint::dryGrass * 0.95f, mix(tint::soil, tint::autumn, 0.3f), smoothstep(-0.1f, 0.6f, n));
        vec3 t = mix(Hex(0x75757A), Hex(0x84817A), 0.5f + 0.5f * n);
        // The noise shifts the edge of the surface, which otherwise fades out between 2.05 and
        // 2.25.
        return mix(c, t, smoothstep(2.25f, 2.05f, q + 0.25f * Noise(x * 1.6f, z * 1.6f)));
    };
    s.Look({1.5f, 2.0f, 12}, {0.2f, 1.3f, 0}, 34);
    s.Sun({-0.62f, 0.40f, -0.50f}, Hex(0xFFD89D), 3.4f, 18);
    s.Breathe({.sky = Seen(0x8090A5), .ground = Seen(0x726651), .fill = Seen(0x515C6C), .fillFrom = {0.4f, 0.4f, 0.8f}, .rim = 1,
               .fog = Seen(0xB9BCB2), .fogToSun = Seen(0xF2D69C), .fogStart = 6, .fogEnd = 42, .fogMost = 0.96f, .fogHeight = 18, .exposure = 1.05f,
               .vignette = 0.5f, .grade = 0.8f}, {0, 0, 0});
    s.Sky([](vec3 d, vec3 fog) { return Ramp(d.y, {{0.03f, fog}, {0.12f, mix(fog, Hex(0xFFF0CC), 0.5f) * 1.08f}, {0.34f, Hex(0xBBD0D2)}, {0.8f, Hex(0x84A9BC)}}); });
    const std::vector<Model> firs = Family("fir", 4);
    const std::vector<Model> birches = Family("birch", 3);
    s.Put(Ready("car"), {-1.75f, -0.4f}, {.yaw = 28, .lift = -0.12f, .shade = 2.3f});
    s.Put(Ready("crow"), {-1.65f, -0.7f}, {.yaw = 100, .scale = 1.2f, .lift = 1.38f});

    for (int i = 0; i < 34; i++)
    {
        // Trees alternate between the sides, and x repeats the bend from road, so both formulas
        // must change together. For i = 0, z is 5 and the middle 0.75, which puts the tree between
        // x = -5.75 and -2.85.
        float z = 5 - 1.5f * float(i), side = i & 1 ? 1.0f : -1.0f, x = 0.9f + 2.2f * std::sin((z - 6) * 0.07f) + side * s.dice(3.6f, 6.5f);
        s.PutAny(birches, {x, z}, {0.95f, 1.3f}, 1.6f, vec3(1, s.dice(0.86f, 1), 0.85f));
    }
    for (int i = 0; i < 40; i++)
    {
        float z = s.dice(-50, -4), x = (i & 1 ? 1.0f : -1.0f) * s.dice(9, 24);
        s.PutAny(firs, {x, z}, {0.9f, 1.3f}, 2);
    }
    s.Put(Ready("deer-3"), {1.55f, -6.4f}, {.yaw = -100, .shade = 1});
    s.Ground({-14, 14}, {-30, 12}, 0.35f);
    s.Ground({-80, 80}, {-130, 12}, 3, 0.5f);

    // The cracks across the road rely on z starting at -20: 40 is added there so that fmod gets a
    // positive number. A negative one would leave a negative remainder, which is below 0.16 for
    // any such z and would mark it all as cracked.
    const vec4 near(-10, 11, -20, 11);
    // also where the road has cracked: along its middle, and across it every few metres
    auto cracked = [&](float x, float z) { return std::abs(road(x, z) - 0.05f) < 0.04f || std::fmod(z + 40, 3.4f) < 0.16f; };
    s.Plant({.models = Family("grass-dry", 4), .count = 6000, .area = near, .size = {0.6f, 1.2f},
             .chance = [&](float x, float z) { return road(x, z) > 2.1f ? 1.0f : cracked(x, z) ? 0.5f : 0.0f; }});
    s.Plant({.models = Family("grass", 4), .count = 7000, .area = near, .size = {0.7f, 1.3f},
             .chance = [&](float x, float z) { return road(x, z) > 2.0f ? 0.7f : 0.0f; }});
    s.Plant({.models = Family("leaves", 4), .count = 1500, .area = near, .size = {0.8f, 1.3f},
             .chance = [&](float x, float z) { return z > 3.0f ? 0.08f : road(x, z) > 1.2f ? 0.8f : 0.35f; }});
    s.Plant({.models = Family("fern", 4), .count = 120, .area = near, .size = {0.8f, 1.3f},
             .chance = [&](float x, float z) { return road(x, z) > 2.8f ? 1.0f : 0.0f; },
             .tint = [](float, float) { return vec3(1, 0.74f, 0.45f); }, .shadow = true});
    for (int i = 0; i < 8; i++)
    {
        vec3 foot(-5 + 1.7f * float(i), 0, -7 + s.dice(-4, 6));
        s.Beam(foot + s.ToSun() * 12.0f, foot, s.dice(0.4f, 1), Hex(0xFFE2A6), 0.13f);
    }
    for (int i = 0; i < 50; i++) s.Halo({s.dice(-5, 5), s.dice(1.9f, 5), s.dice(-8, 4)}, s.dice(0.01f, 0.03f), Hex(0xFFDD9A), 0.7f);
}

}
