/*
 * Sets up a small clearing whose middle is kept bright while ground and plants darken around it. A
 * line through the scene, x + 0.3z = 0.4, is used twice: the ground colour turns to soil along it
 * and the plant chance drops to nothing there. Objects that are placed with a full matrix take
 * their height from the stage's height function, so that has to be set first.
 */
#include "art/pictures/Scenes.h"
#include "art/pictures/Stage.h"
#include "art/pictures/props/Props.h"

namespace art {

// Shown after a death: the player's things, which he can fetch.
void LeftBehind(Stage& s)
{
    s.dice.Seed(91);
    s.height = [](float x, float z) {
        return 0.22f * Clouds(x * 0.25f, z * 0.25f) + 1.6f * smoothstep(5.0f, 14.0f, glm::length(vec2(x, z + 1))) + 5 * smoothstep(20.0f, 80.0f, -z);
    };
    s.tone = [](float x, float z) {
        float n = Clouds(x * 0.3f + 3, z * 0.3f);
        vec3 c = mix(tint::grass * 0.8f, tint::dryGrass * 0.82f, smoothstep(0.0f, 0.5f, n));
        // The soil is strongest within 0.4 of the line and gone at 1.0. The last factor dims the
        // ground from 1.1 to 3.2 units around (0.1, 0); the tint for plants further down repeats
        // these distances so that both darken together.
        return mix(c, tint::soil * 0.75f, smoothstep(1.0f, 0.4f, std::abs(x + 0.3f * z - 0.4f)) * 0.5f) *
               mix(1.05f, 0.62f, smoothstep(1.1f, 3.2f, glm::length(vec2(x - 0.1f, z))));
    };
    s.Look({0.4f, 1.3f, 5.6f}, {0.0f, 0.27f, 0}, 31);
    s.Sun({-0.60f, 0.52f, 0.42f}, Hex(0xFFCF99), 3.4f, 10);
    s.Breathe({.sky = Seen(0x516985), .ground = Seen(0x394348), .fill = Seen(0x39485F), .fillFrom = {0.6f, 0.4f, 0.5f}, .rim = 1.6f,
               .fog = Seen(0x46606E), .fogToSun = Seen(0x8C8A80), .fogStart = 4, .fogEnd = 24, .fogMost = 0.95f, .fogHeight = 16, .exposure = 1.12f,
               .vignette = 0.6f, .grade = 0.85f}, {0, 0, 0});
    s.Sky([](vec3 d, vec3 fog) { return Ramp(d.y, {{0.03f, fog}, {0.4f, Hex(0x415666)}, {0.9f, Hex(0x2A3B4C)}}); });
    const std::vector<Model> firs = Family("fir", 4);
    const std::vector<Model> trees = Family("tree", 3);
    s.Put(Ready("stump"), {0.62f, -0.42f}, {.yaw = 24, .scale = 1.3f, .shade = 0.9f});
    s.Place(Make(Backpack()), Move(0.08f, s.height(0.08f, 0.1f) - 0.02f, 0.1f) * Turn(-11.5f, 20.6f, 5.7f) * Grow(1.35f));
    s.spots.push_back({{0.08f, 0.1f}, 0.8f, 0.5f});
    s.Put(Ready("crow"), {-1.25f, 0.35f}, {.yaw = 70, .scale = 1.15f, .lift = 0.03f});
    Shape axe;
    axe.Loft({{{0, 0, 0}, 0.022f, 0.028f}, {{0, 0.9f, 0}, 0.02f, 0.026f}}, 6, Paint(Hex(0xA87B4E)));
    axe.Block({0, 0.05f, 0.02f}, {0.03f, 0.05f, 0.06f}, Paint(tint::metal * 0.9f), 0.01f);
    // The blade is a wedge: corners 0 to 3 form its base at z = 0.075 and corners 4 and 5 its
    // taller cutting edge at z = 0.24. The base has no faces because the block before it reaches z
    // = 0.08 and covers it.
    axe.Add({{-0.022f, 0, 0.075f}, {0.022f, 0, 0.075f}, {0.022f, 0.1f, 0.075f}, {-0.022f, 0.1f, 0.075f}, {0, -0.08f, 0.24f}, {0, 0.14f, 0.24f}},
           {{0, 1, 4}, {3, 5, 2}, {0, 4, 5}, {0, 5, 3}, {1, 2, 5}, {1, 5, 4}}, Paint(Hex(0x7C878C)).Soft(0));
    // The height is read at (0.62, -0.42), where the stump stands, and not below the axe itself.
    // Moving the stump means changing this line too.
    s.Place(Make(axe), Move(0.72f, s.height(0.62f, -0.42f) + 0.63f, -0.38f) * Turn(-35.5f, -108.9f), vec3(1), false);
    for (int i = 0; i < 44; i++)
    {
        // z is drawn first because the spread in x grows with it: up to 12 to either side at z =
        // -10, and 25.2 at z = -32.
        float z = s.dice(-32, -9.5f), x = s.dice(-1, 1) * (6 - z * 0.6f);
        s.PutAny(firs, {x, z}, {0.9f, 1.3f}, 2);
    }
    s.Put(trees[0], {-4.6f, -3.4f}, {.yaw = 40, .shade = 2});
    s.Put(trees[1], {5.2f, -4.4f}, {.yaw = 140, .shade = 2});
    s.Ground({-10, 10}, {-14, 5.4f}, 0.25f);
    s.Ground({-60, 60}, {-90, 5}, 3, 0.5f);

    const vec4 near(-6, 6, -9, 4.6f);
    auto tone = [](float x, float z) {
        return vec3(1, 1, 0.95f) * mix(1.0f, 0.60f, smoothstep(1.1f, 3.2f, glm::length(vec2(x - 0.1f, z))));
    };
    auto land = [&](float x, float z) { return s.IsFree(x, z, -0.12f) ? smoothstep(0.3f, 0.9f, std::abs(x + 0.3f * z - 0.4f)) : 0.0f; };
    s.Plant({.models = Family("grass", 4), .count = 7000, .area = near, .size = {0.5f, 1.1f},
             .chance = [&](float x, float z) { return land(x, z) * smoothstep(0.6f, -0.3f, Clouds(x * 0.3f, z * 0.3f)); }, .tint = tone});
    // The same clouds, offset by 3, mix dry grass into the ground colour, so these blades thicken
    // where the ground is already dry.
    s.Plant({.models = Family("grass-dry", 4), .count = 1600, .area = near, .size = {0.5f, 1.0f},
             .chance = [&](float x, float z) { return land(x, z) * smoothstep(0.0f, 0.5f, Clouds(x * 0.3f + 3, z * 0.3f)); }, .tint = tone});
    // The comparison counts as 0 or 1 and keeps ferns out of the middle four units.
    s.Plant({.models = Family("fern", 4), .count = 60, .area = near, .size = {0.7f, 1.1f},
             .chance = [&](float x, float z) { return land(x, z) * (std::abs(x) > 2); }, .tint = tone, .shadow = true});
    s.Plant({.models = Family("leaves", 4), .count = 60, .area = near, .size = {0.6f, 1}, .chance = [&](float, float) { return 0.7f; }, .tint = tone});
    for (int i = 0; i < 4; i++)
    {
        vec3 foot(-0.5f + 0.4f * float(i), 0, s.dice(-0.4f, 0.3f));
        s.Beam(foot + s.ToSun() * 7.0f, foot - s.ToSun() * 0.2f, s.dice(0.2f, 0.5f), Hex(0xFFDCA0), 0.14f);
    }
    for (int i = 0; i < 30; i++) s.Halo({s.dice(-1.6f, 1.6f), s.dice(0.1f, 2), s.dice(-1, 1.4f)}, s.dice(0.006f, 0.016f), Hex(0xFFDFA0), 0.8f);
    for (int i = 0; i < 16; i++) s.Mist({s.dice(-9, 9), 0.5f + s.dice(0, 0.5f), s.dice(-13, -8)}, s.dice(1.2f, 2.4f), Hex(0x9FB4BC), 0.16f);
}

}
