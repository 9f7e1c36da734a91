/*
 * Shapes a hill with a recess for the bunker, then changes a local copy of the bunker's mesh
 * before it is placed. The lantern's light, the smoke and the rain are separate effects laid over
 * that. Hill feeds the stage's height function, which later gives the lantern's glow its height,
 * so the order of setup matters.
 */
#include "art/pictures/Scenes.h"
#include "art/pictures/Stage.h"
#include "art/pictures/props/Props.h"

namespace art {

// The hill that the bunker stands in, its front at z = 0.
static float Hill(float x, float z)
{
    // The slope starts further back in the middle than at the sides, which leaves room for the
    // bunker. At x = 0 the hill is 0 as far as z = -3 and reaches 2.9 at z = -5.2; from 3.1
    // sideways it starts at z = -0.6 already.
    float foot = mix(-3.0f, -0.6f, smoothstep(2.5f, 3.1f, std::abs(x)));
    return 2.9f * smoothstep(foot, foot - 2.2f, z) * smoothstep(7.5f, 2.6f, std::abs(x));
}

// Shown after a lost night: the broken lift, which can be mended.
void LostNight(Stage& s)
{
    s.dice.Seed(101);
    s.height = [](float x, float z) { return Hill(x, z) + 0.12f * Clouds(x * 0.3f, z * 0.3f) + 5 * smoothstep(14.0f, 60.0f, glm::length(vec2(x, z - 4))); };
    s.tone = [](float x, float z) {
        float n = Clouds(x * 0.3f + 3, z * 0.3f);
        vec3 c = mix(tint::grass * 0.72f, tint::dryGrass * 0.7f, smoothstep(0.0f, 0.5f, n));
        return mix(c, mix(tint::soil * 0.62f, tint::soil * 0.8f, 0.5f + 0.6f * n), smoothstep(6.5f, 3.0f, glm::length(vec2(x, z - 2)) + n));
    };
    s.Look({5.0f, 2.7f, 13.6f}, {0.25f, 1.02f, 0}, 33);
    s.Sun({0.55f, 0.42f, 0.42f}, Hex(0xEDF5FF), 0.712f, 13);
    s.Breathe({.sky = Seen(0x697C8E), .ground = Seen(0x3E434A), .fill = Seen(0x3E4855), .fillFrom = {-0.6f, 0.4f, 0.5f}, .rim = 0.9f,
               .fog = Seen(0x8CA0A9), .fogToSun = Seen(0xBEC4BE), .fogStart = 7, .fogEnd = 34, .fogMost = 0.95f, .fogHeight = 16, .exposure = 1.05f,
               .vignette = 0.55f, .grade = 0.6f}, {0, 0, 2});
    s.Sky([](vec3 d, vec3 fog) {
        return Ramp(
            d.y,
            {{0.02f, fog * 1.05f}, {0.10f, mix(fog, Hex(0xF0E6D0), 0.5f) * 1.15f}, {0.24f, Hex(0xA3B3BA) * 1.05f}, {0.45f, Hex(0x7C909C)}, {0.9f, Hex(0x5A6E7C)}});
    });
    const std::vector<Model> firs = Family("fir", 4);
    Shape bunker = Known("bunker");
    // Taking the bright triangles out removes the lamp's own surface; the loop after it only
    // darkens what is left.
    std::erase_if(bunker.triangles, [](const Triangle& t) { return t.glow > 0.9f; });
    // the lift has no power: its light is out, and it is dark within
    for (Triangle& t : bunker.triangles)
    {
        vec3 middle = t.Middle();
        // The test uses the triangle's middle, so a triangle that straddles the door frame is
        // darkened as a whole or not at all. The factor applies to the shade stored for its
        // corners, not to its colour.
        if (middle.z < -0.05f && std::abs(middle.x) < 1.4f && middle.y < 2.6f)
            for (float& a : t.shade) a *= 0.35f;
    }
    s.Put(Make(bunker), {0, 0});
    s.spots.push_back({{0, 0}, 3.2f, 0.5f});

    s.Place(Make(BentGate()), Move(-0.55f, 0.12f, 0.55f) * Turn(-24, 20));
    s.Put(Make(ClawMarks()), {0, 0});
    const std::vector<Model> walls = Family("fence-planks", 3);
    s.Put(walls[0], {-4.4f, 2.9f}, {.yaw = 62, .tint = vec3(0.8f), .shade = 1.1f});
    s.Place(walls[1], Move(-3.4f, 0.12f, 5.3f) * Turn(-81.4f, 28.6f), vec3(0.7f));
    s.Place(walls[2], Move(4.2f, -0.1f, 1.6f) * Turn(28.6f, -63), vec3(0.75f));
    s.Put(Make(Toolbox()), {1.35f, 2.6f}, {.yaw = 24, .scale = 1.3f, .shade = 0.5f});
    s.Put(Make(Lantern()), {0.78f, 2.75f}, {.scale = 1.4f, .shade = 0.4f});
    // The halos and the lamp take absolute heights, so the ground below the lantern is added by
    // hand.
    const float low = s.height(0.78f, 2.75f);
    s.Halo({0.78f, low + 0.25f, 2.5f}, 1.7f, Hex(0xFF8A34), 0.55f);
    s.Halo({0.78f, low + 0.25f, 2.55f}, 0.45f, Hex(0xFFBE78), 0.6f);
    s.Lamp({0.78f, low + 0.7f, 3.0f}, 4.2f, Hex(0xFFAD63), 3.0f);
    const Model sprout = Make(Sprout(3));
    s.Put(sprout, {-1.75f, 0.35f}, {.scale = 0.9f});
    s.Put(sprout, {-2.1f, 0.8f}, {.yaw = 99, .scale = 0.55f});
    s.Halo({-1.7f, 0.75f, 0.4f}, 0.7f, tint::bud, 0.3f);
    for (int i = 0; i < 70; i++)
    {
        float z = s.dice(-46, -4), x = s.dice(-1, 1) * (12 + std::abs(z) * 0.9f);
        // Nearer than z = -12 the firs keep 5 units away from the middle, so that none stands in
        // the bunker or before it.
        if (std::abs(x) > 5 || z < -12) s.PutAny(firs, {x, z}, {0.85f, 1.35f}, 2);
    }
    s.Ground({-13, 13}, {-8, 12.2f}, 0.3f);
    s.Ground({-90, 90}, {-110, 12}, 2.5f, 0.5f);

    auto land = [&](float x, float z) {
        // Bare ground reaches about 4.5 units from (0, 2), with a ragged edge from the noise. The
        // second condition keeps grass out of the bunker's front, where |x| is at most 3.4 and z
        // at most 0.4.
        return glm::length(vec2(x, z - 2)) > 4.5f + Noise(x, z) && (z > 0.4f || std::abs(x) > 3.4f) && s.IsFree(x, z, -0.1f) ? 1.0f : 0.0f;
    };
    s.Plant({.models = Family("grass", 4), .count = 6000, .area = {-10, 10, -3, 11.5f}, .size = {0.7f, 1.4f},
             .chance = [&](float x, float z) { return land(x, z); }, .tint = [](float, float) { return vec3(0.85f); }});
    s.Plant({.models = Family("grass-dry", 4), .count = 1200, .area = {-10, 10, -3, 11.5f}, .size = {0.7f, 1.3f},
             .chance = [&](float x, float z) { return land(x, z) * 0.7f; }, .tint = [](float, float) { return vec3(0.85f); }});
    s.Plant({.models = Family("pebbles", 4), .count = 40, .area = {-5, 5, 0, 4.5f}, .size = {0.5f, 1.1f},
             .chance = [&](float, float) { return 0.7f; }, .tint = [](float, float) { return vec3(0.85f); }, .shadow = true});
    for (int i = 0; i < 22; i++)
    {
        // t runs from 0 to 21/22. The puffs climb from 3.4 to about 8.2, grow from 0.4 to 1.8 and
        // thin out from 0.4 to 0.02; dividing by 22 and not 21 keeps the last one from vanishing
        // entirely.
        float t = float(i) / 22;
        s.Mist({-0.6f + t * 2.6f + s.dice(-0.2f, 0.2f), 3.4f + t * 5, -1.6f}, 0.4f + t * 1.5f, Hex(0x3E4549), 0.4f * (1 - t));
    }
    for (int i = 0; i < 90; i++)
    {
        vec3 drop(s.dice(-6, 8), s.dice(0.5f, 6), s.dice(0, 9));
        s.Beam(drop + vec3(0.04f, 0.5f, 0), drop, 0.006f, Hex(0xDCE4E8), 0.3f);
    }
}

}
