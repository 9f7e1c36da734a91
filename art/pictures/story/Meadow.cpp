/*
 * Builds a view from an open lift over a meadow, with a winding path, trees, animals and an
 * overgrown church far off. The functions for height and tone come first, then the things that
 * stand on the ground, then the ground and the plants, and at last light and dust. The same
 * winding line colours the path and keeps it free of plants. Random places come from dice seeded
 * at the start, so the order of the draws is part of the picture.
 */
#include "art/pictures/Scenes.h"
#include "art/pictures/Stage.h"
#include "art/pictures/props/Props.h"

namespace art {

// The player looks out of the open lift: plants have grown over the world.
void Meadow(Stage& s)
{
    s.dice.Seed(61);
    // Distance in x from the winding middle of the path, which swings 1.6 to each side.
    auto way = [](float x, float z) { return std::abs(x - 1.6f * std::sin(z * 0.16f)); };
    // Three parts are added: small bumps, hills behind z -22 and banks on both sides. Where
    // smoothstep gets the larger edge first, it rises as z falls. From z 0 towards the eye all
    // three are 0, so the ground there is flat at -0.02, just below the lift's floor.
    s.height = [](float x, float z) {
        return 0.25f * Clouds(x * 0.2f, z * 0.2f) * smoothstep(-1.0f, -5.0f, z) - 0.02f +
               7 * smoothstep(-22.0f, -80.0f, z) * (0.6f + 0.5f * Clouds(x * 0.03f, z * 0.03f)) +
               1.6f * smoothstep(4.0f, 12.0f, std::abs(x)) * smoothstep(0.0f, -4.0f, z);
    };
    // Takes its own copy of way, because s.tone lives on after this function returns. The soil is
    // strongest within 0.4 of the path's middle and gone at 1.1.
    s.tone = [=](float x, float z) {
        float n = Clouds(x * 0.25f + 3, z * 0.25f);
        vec3 c = mix(tint::grass * 1.02f, tint::dryGrass * 1.02f, smoothstep(0.05f, 0.55f, n));
        return mix(c, mix(tint::soil, tint::grass, 0.45f), smoothstep(1.1f, 0.4f, way(x, z)) * 0.6f);
    };
    s.Look({-0.3f, 1.62f, 6.1f}, {0.02f, 1.20f, 0}, 31);
    s.Sun({-0.26f, 0.44f, -0.80f}, Hex(0xFFF5D2), 3.1f, 15);
    s.Breathe({.sky = Seen(0x95ADB1), .ground = Seen(0x788058), .fill = Seen(0x515C51), .fillFrom = {0.5f, 0.4f, 0.5f}, .rim = 1.2f,
               .fog = Seen(0xA9CDB4), .fogToSun = Seen(0xDDE8BC), .fogStart = 11, .fogEnd = 70, .fogMost = 0.94f, .fogHeight = 20, .exposure = 1.14f,
               .vignette = 0.5f, .grade = 0.65f}, {0, 0, -4});
    s.Sky([](vec3 d, vec3 fog) { return Ramp(d.y, {{0.03f, fog}, {0.16f, mix(fog, Hex(0xBFE0DC), 0.8f)}, {0.5f, Hex(0x8CC0D0)}}); });
    const std::vector<Model> firs = Family("fir", 4);
    const std::vector<Model> trees = Family("tree", 3);
    s.Put(Make(Indoors(LiftFromWithin(), 0.55f)), {0, 0}, {.lift = 0.02f});
    const Stance looking{.chest = {-2, 0, 0}, .head = {-8, 12, 0}, .left = {{4, 0, 9}, 12}, .right = {{26, 0, 10}, 30},
                         .leftLeg = {{8, 8, 3}, 8}, .rightLeg = {{-5, 10, 4}, 5, 5}};
    s.Put(Make(Indoors(Traveller(looking, {"hiking-pack"}), 0.75f)), {0.12f, 0.36f}, {.yaw = 180, .lift = 0.02f});
    // Each entry is x, z, an index into trees and a scale. The index has to stay below the number
    // of trees.
    const vec4 leafy[] = {{-6.6f, -8, 0, 1}, {7.2f, -10, 1, 1.1f}, {-9.5f, -14, 2, 1.1f}, {10.5f, -16, 0, 1.15f},
                          {-4.9f, -20, 1, 1}, {5.6f, -22, 2, 1.1f}, {4.9f, -6.2f, 2, 0.8f}};
    for (vec4 t : leafy) s.Put(trees[size_t(t.z)], {t.x, t.y}, {.yaw = t.x * 50, .scale = t.w, .tint = {s.dice(0.92f, 1), 1, 0.9f}, .shade = 2.2f});
    for (int i = 0; i < 46; i++)
    {
        float z = s.dice(-70, -20), x = s.dice(-1, 1) * (8 - z * 0.7f);
        // Keeps a lane open along x = 0.09 * z, 3.2 wide on each side. At z -50 its middle is x
        // -4.5, so a fir at x -6 is dropped: it is only 1.5 away.
        if (std::abs(x) > 4 && (z < -72 || std::abs(x + 0.09f * -z) > 3.2f))
            s.PutAny(firs, {x, z}, {0.9f, 1.4f}, 2);
    }
    s.Put(Ready("deer-3"), {-1.7f, -13.5f}, {.yaw = 70, .shade = 1});
    s.Put(Ready("hare-1"), {-0.95f, -3.4f}, {.yaw = 60, .scale = 1.2f, .shade = 0.5f});

    Shape church = Church();
    // What glows is taken out before Make, so that no light burns in the ruin.
    std::erase_if(church.triangles, [](const Triangle& t) { return t.glow > 0.5f; });
    church.Cover(0, Hex(0x6F8449), 0.3f, 0.9f);
    // Colours each corner by its own place, so the green runs smoothly across a triangle. Noise of
    // 0 or less leaves the colour as it was, 0.5 or more gives 75 % green.
    for (auto& t : church.triangles)
        for (int k = 0; k < 3; k++) t.color[k] = mix(t.color[k], Hex(0x6F8449), 0.75f * smoothstep(0.0f, 0.5f, Noise(t.place[k].x * 0.5f, t.place[k].y * 0.35f)));
    s.Put(Make(church), {-3.6f, -128}, {.yaw = 24, .scale = 0.82f, .lift = -3});
    for (int i = 0; i < 14; i++)
        s.PutAny(firs, {-14 + 1.5f * float(i) + s.dice(-0.5f, 0.5f), -112 + s.dice(-5, 5)}, {0.7f, 1.15f});
    s.Ground({-16, 16}, {-26, -0.1f}, 0.42f);
    s.Ground({-90, 90}, {-140, -6}, 3.5f, 0.6f);

    const vec4 near(-10, 10, -18, -0.4f);
    // The chance for all plants below: 0 where the place isn't free or within 0.25 of the path's
    // middle, and full from 0.8 on. It holds references to locals, so it can only be used while
    // this function runs.
    auto land = [&](float x, float z) { return s.IsFree(x, z, -0.1f) ? smoothstep(0.25f, 0.8f, way(x, z)) : 0.0f; };
    s.Plant({.models = Family("grass", 4), .count = 11000, .area = near, .size = {0.7f, 1.6f},
             .chance = [&](float x, float z) { return land(x, z) * smoothstep(0.7f, -0.3f, Clouds(x * 0.3f, z * 0.3f)); },
             .tint = [](float, float) { return vec3(0.80f, 0.92f, 0.72f); }});
    s.Plant({.models = Family("flower", 3), .count = 700, .area = near, .size = {1, 1.5f},
             .chance = [&](float x, float z) { return land(x, z) * smoothstep(-0.1f, 0.4f, Noise(x * 0.5f + 9, z * 0.5f)); }});
    s.Plant({.models = Family("flower-yellow", 3), .count = 260, .area = near, .size = {1, 1.5f},
             .chance = [&](float x, float z) { return land(x, z) * smoothstep(0.0f, 0.5f, Noise(x * 0.6f, z * 0.6f + 5)); }});
    // The comparison counts as 1 or 0: ferns stay 2.4 away from the middle, bushes 4, which keeps
    // the view open.
    s.Plant({.models = Family("fern", 4), .count = 130, .area = near, .size = {0.9f, 1.4f},
             .chance = [&](float x, float z) { return land(x, z) * (std::abs(x) > 2.4f); }, .shadow = true});
    s.Plant({.models = Family("bush", 4), .count = 26, .area = near, .size = {0.8f, 1.3f},
             .chance = [&](float x, float z) { return land(x, z) * (std::abs(x) > 4); }, .shadow = true});
    for (int i = 0; i < 5; i++)
    {
        vec3 foot(-1.0f + 0.6f * float(i), 0, 1.6f + s.dice(-0.5f, 0.8f));
        // Each beam runs on a little past its foot at height 0, so its end doesn't show above the
        // floor.
        s.Beam(foot + s.ToSun() * 6.0f, foot - s.ToSun() * 0.3f, s.dice(0.2f, 0.5f), Hex(0xFFF6D0), 0.1f);
    }
    s.Halo({0.1f, 1.5f, -1.2f}, 3.4f, Hex(0xD8F0B0), 0.20f);
    for (int i = 0; i < 60; i++) s.Halo({s.dice(-3, 3), s.dice(0.2f, 3), s.dice(-7, 2)}, s.dice(0.01f, 0.028f), Hex(0xFFF2B8), 0.8f);
}

}
