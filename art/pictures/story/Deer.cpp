/*
 * Looks from a dim room through a window at a deer outside. The wall stands at z = 0 with the
 * camera at z = 3.3, and the land lies at negative z. Indoors darkens the wall, the curtain, the
 * person and the mug, while deer, fence and firs follow one another in depth beyond the window.
 * The functions for height and tone, set first, shape and colour the land.
 */
#include "art/pictures/Scenes.h"
#include "art/pictures/Stage.h"
#include "art/pictures/props/Props.h"

namespace art {

// An animal that the Bloom has taken, seen from a dark room.
void Deer(Stage& s)
{
    s.dice.Seed(31);
    s.height = [](float x, float z) {
        // The edges run from high to low, so each step rises as z falls. Apart from the noise, the
        // land is at -0.15 by the wall, 0.62 higher from z = -4.2 on, and climbs by 3 more far
        // back.
        return -0.15f + 0.62f * smoothstep(-1.5f, -4.2f, z) + 0.2f * Clouds(x * 0.2f, z * 0.2f) * smoothstep(-1.0f, -4.0f, z) + 3 * smoothstep(-14.0f, -40.0f, z);
    };
    s.tone = [](float x, float z) {
        float n = Clouds(x * 0.3f + 3, z * 0.3f);
        return mix(tint::grass * 0.8f, tint::dryGrass * 0.85f, smoothstep(-0.2f, 0.5f, n));
    };
    s.Look({-0.15f, 1.60f, 3.3f}, {0.12f, 1.70f, 0}, 34);
    s.Sun({-0.5f, 0.55f, -0.62f}, Hex(0xF4FFEE), 1.84f, 10);
    s.Breathe({.sky = Seen(0x8C9D9D), .ground = Seen(0x5C665C), .fill = Seen(0x485151), .fillFrom = {0.3f, 0.4f, 0.8f}, .rim = 1,
               .fog = Seen(0x9DB3A6), .fogToSun = Seen(0xD9DFC0), .fogStart = 7.0f, .fogEnd = 25, .fogMost = 0.97f, .fogHeight = 16, .exposure = 1.1f,
               .vignette = 0.55f, .grade = 0.6f}, {0, 0, 2.2f});
    s.Sky([](vec3 d, vec3 fog) { return Ramp(d.y, {{0.02f, fog}, {0.4f, mix(fog, Hex(0xA9BFB9), 0.6f)}, {0.9f, Hex(0x8FA8A6)}}); });
    const std::vector<Model> firs = Family("fir", 4);
    // The lift of 0.15 cancels the land's -0.15 here, so the wall's own heights count from y = 0.
    s.Put(Make(Indoors(WindowWall(), 0.2f)), {0, 0}, {.lift = 0.15f});

    Shape curtain;
    curtain.dice.Seed(3);
    for (int i = 0; i < 7; i++)
    {
        float x = -1.62f + 0.085f * float(i);
        curtain.Loft(
            {{{x, 2.55f, 0.2f}, 0.05f, 0.03f}, {{x - 0.02f * float(i), 1.75f, 0.22f}, 0.05f, 0.035f}, {{x + 0.01f * float(i) - 0.06f, 0.75f, 0.2f}, 0.055f, 0.035f}},
            5, Paint(Hex(0x6E8480) * curtain.dice(0.85f, 1.08f), Hex(0x4F625F)));
    }
    curtain.Loft({{{-1.8f, 2.57f, 0.2f}, 0.018f, 0.018f}, {{1.9f, 2.57f, 0.2f}, 0.018f, 0.018f}}, 5, Paint(tint::wood), {0, 1, 0});
    s.Put(Make(Indoors(curtain, 0.3f)), {0, 0}, {.lift = 0.15f});
    const Stance watching{.chest = {22, -6, 0}, .head = {-20, -8, 0}, .left = {{34, 0, 12}, 62}, .right = {{74, 10, 12}, 50}};
    s.Put(Make(Indoors(Traveller(watching), 0.35f)), {-1.02f, 0.66f}, {.yaw = 166, .lift = -0.07f});
    s.Lamp({-0.62f, 2.0f, 0.22f}, 1.5f, Hex(0xEBFFEB), 1.27f);
    // The sill's top is at 1.12 - 0.03 + 0.04 = 1.13. With the land at -0.15, a lift of 1.285 sets
    // the mug on it.
    s.Put(Make(Indoors(Mug(), 0.5f)), {1.08f, 0.1f}, {.yaw = 200, .scale = 1.1f, .lift = 1.285f});
    s.Put(Make(TakenDeer()), {0.72f, -4.3f}, {.yaw = 58, .shade = 1.3f});
    // Has the deer's x and z. Halo, lamp and spores follow it, but the sprouts below repeat the
    // numbers.
    const vec3 bloom(0.72f, 1.8f, -4.3f);
    s.Halo(bloom + vec3(-0.1f, 0.2f, 0.2f), 1.5f, tint::bud, 0.28f);
    s.Lamp(bloom + vec3(-0.2f, 0.7f, 0.8f), 3.4f, Hex(0xFF72CE), 0.56f);
    s.Put(Ready("deer-3"), {4.6f, -12.5f}, {.yaw = 70, .shade = 1});
    for (int i = 0; i < 4; i++) s.Put(Make(Sprout(i + 2)), {0.7f + s.dice(-1.5f, 1.5f), -4.3f + s.dice(-1, 0.6f)}, {.yaw = float(i) * 80, .scale = s.dice(0.35f, 0.6f)});
    for (int i = 0; i < 50; i++)
    {
        vec3 spore = bloom + vec3(s.dice(-1.6f, 1.8f), s.dice(-1, 1.3f), s.dice(-1, 1));
        s.Halo(spore, s.dice(0.015f, 0.04f), Hex(0xE88AC0), 0.9f);
    }
    const Model fence = Make(Fence(1));
    // Steps of 2.4 match the fence's length, so each piece meets the next. The one at x = 2.4 is
    // left out as a gap.
    for (int i = -4; i < 5; i++)
        if (i != 1) s.Put(fence, {float(i) * 2.4f, -8.6f}, {.tint = vec3(0.9f)});
    for (int i = 0; i < 34; i++)
    {
        float x = s.dice(-16, 16), z = s.dice(-34, -13);
        s.PutAny(firs, {x, z}, {0.9f, 1.3f}, 2);
    }
    s.Ground({-14, 14}, {-20, -0.3f}, 0.4f);
    s.Ground({-60, 60}, {-80, -4}, 3, 0.5f);

    s.Plant({.models = Family("grass", 4), .count = 7000, .area = {-8, 8, -14, -1}, .size = {0.7f, 1.7f},
             .chance = [](float x, float z) { return smoothstep(0.6f, -0.3f, Clouds(x * 0.3f, z * 0.3f)); },
             .tint = [](float, float) { return vec3(0.86f, 0.86f, 0.86f); }});
    // Uses the same noise and limits as tone, so dry blades grow where the land has the dry
    // colour.
    s.Plant({.models = Family("grass-dry", 4), .count = 2500, .area = {-8, 8, -14, -1}, .size = {0.8f, 1.7f},
             .chance = [](float x, float z) { return smoothstep(-0.2f, 0.5f, Clouds(x * 0.3f + 3, z * 0.3f)); },
             .tint = [](float, float) { return vec3(0.68f, 0.78f, 0.8f); }});
    for (int i = 0; i < 20; i++) s.Mist({s.dice(-7, 7), 0.3f + s.dice(0, 0.5f), s.dice(-12, -6)}, s.dice(1, 2), Hex(0xD3DDD0), 0.09f);
}

}
