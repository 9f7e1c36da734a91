/*
 * Builds a dark blue evening in which a row of walkers, a hare and a deer make for the lit door of
 * a bunker, while a traveller stands beside the path. Hill shapes the ground round the bunker, and
 * one path function serves both the soil's colour and the gap in the grass, so the two stay
 * together. Put takes its height from the ground, whereas halos and lamps need theirs given.
 * Ground and grass come after the things, whose spots they read.
 */
#include "art/pictures/Scenes.h"
#include "art/pictures/Stage.h"
#include "art/pictures/props/Props.h"

namespace art {

// The hill that the bunker stands in, its front at z = 0.
static float Hill(float x, float z)
{
    // Cuts a notch for the bunker: within 2.5 metres of the middle the slope starts at z = -3,
    // beyond 3.1 already at -0.6. It takes 2.2 metres to reach the top, so at x = 0 and z = -4.1
    // the hill is half of 2.9 high. To the sides it runs out at 7.5.
    float foot = mix(-3.0f, -0.6f, smoothstep(2.5f, 3.1f, std::abs(x)));
    return 2.9f * smoothstep(foot, foot - 2.2f, z) * smoothstep(7.5f, 2.6f, std::abs(x));
}

// They come once more, and nobody stops them: the door is open.
void Homeward(Stage& s)
{
    s.dice.Seed(83);
    // Distance from the middle of a path that winds up to 0.9 metres to either side.
    auto way = [](float x, float z) { return std::abs(x - 0.9f * std::sin(z * 0.22f)); };
    // The last part lifts the land into a rim, from 16 metres round the point (0, 6) outwards.
    s.height = [](float x, float z) { return Hill(x, z) + 0.12f * Clouds(x * 0.3f, z * 0.3f) + 4 * smoothstep(16.0f, 60.0f, glm::length(vec2(x, z - 6))); };
    s.tone = [=](float x, float z) {
        vec3 c = mix(tint::grass * 0.5f, tint::dryGrass * 0.46f, smoothstep(0.0f, 0.5f, Clouds(x * 0.3f + 3, z * 0.3f)));
        // Bare soil within 0.6 metres of the path's middle, none from 1.5 on, and it fades out at
        // the bunker's front.
        return mix(c, tint::soil * 0.7f, smoothstep(1.5f, 0.6f, way(x, z)) * smoothstep(-0.5f, 0.5f, z));
    };
    s.Look({3.4f, 2.5f, 17.5f}, {0.1f, 1.25f, 0}, 31);
    s.Sun({-0.6f, 0.6f, 0.3f}, Hex(0xA9BEE8), 0.9f, 16);
    s.Breathe({.sky = Seen(0x3B4C70), .ground = Seen(0x2C3344), .fill = Seen(0x2A3450), .fillFrom = {-0.4f, 0.5f, 0.6f}, .rim = 1.3f,
               .fog = Seen(0x31466A), .fogToSun = Seen(0x4C6288), .fogStart = 14, .fogEnd = 60, .fogMost = 0.92f, .fogHeight = 20, .exposure = 1.15f,
               .vignette = 0.55f, .grade = 0.6f}, {0, 0, 4});
    s.Sky([](vec3 d, vec3 fog) { return Ramp(d.y, {{0.02f, fog}, {0.2f, mix(fog, Hex(0x24335A), 0.6f)}, {0.7f, Hex(0x141D38)}}); });
    const std::vector<Model> firs = Family("fir", 4);
    s.Put(Make(Known("bunker")), {0, 0});
    s.Lamp({0, 1.5f, 0.9f}, 8, Hex(0xFFC27A), 3.2f);
    s.Halo({0, 1.4f, 0.4f}, 2.6f, Hex(0xFFB45E), 0.5f);
    s.Pool({0, 0.06f, 2.2f}, {2.2f, 3.0f}, Hex(0xFFC27A), 0.3f);

    // all of them go the same way, quite straight
    struct Guest { const char* name; vec2 at; float turn; };
    // Listed from the door outwards. `turn` is how many degrees each strays from the straight way.
    const Guest guests[] = {{"walker-2", {0.35f, 0.9f}, 4}, {"walker-3", {-0.35f, 2.5f}, -3}, {"heavy-walker-3", {0.5f, 4.3f}, 3}, {"hare-2", {1.5f, 5.2f}, 0},
                            {"walker-4", {-0.9f, 6.3f}, -5}, {"walker-1", {-2.9f, 8.2f}, -14}};
    for (const Guest& guest : guests)
    {
        // 180 turns the back to the viewer and the face to the door. The last one stands far to
        // the left, and its 166 leads it in towards the middle.
        s.Put(Ready(guest.name), guest.at, {.yaw = 180 + guest.turn, .shade = 0.9f});
        // A halo's height is absolute, so the ground's is added here. It hangs 0.3 metres nearer
        // to the viewer, or the body would hide part of it.
        s.Halo({guest.at.x, s.height(guest.at.x, guest.at.y) + 1.2f, guest.at.y + 0.3f}, 0.9f, tint::bud, 0.14f);
    }
    // From its place out on the right, 212 degrees points it straight at the door.
    s.Put(Make(TakenDeer()), {4.3f, 6.4f}, {.yaw = 212, .shade = 1.2f});
    s.Halo({4.3f, 1.5f, 6.7f}, 1.3f, tint::bud, 0.24f);
    const Stance greeting{.chest = {0, 0, 0}, .head = {0, 24, 0}, .left = {{8, 0, 10}, 14}, .right = {{20, 0, 14}, 60}, .leftLeg = {{2, 8, 4}, 4}, .rightLeg = {{-2, 8, 5}, 4}};
    s.Put(Make(Traveller(greeting)), {2.5f, 1.9f}, {.yaw = -35, .shade = 0.8f});
    s.Put(Make(Lantern()), {2.9f, 2.9f}, {.scale = 1.4f, .shade = 0.4f});
    s.Halo({2.9f, 0.35f, 3.0f}, 1.0f, Hex(0xFF9A48), 0.5f);
    // Set half a metre in front of the lantern, to light the sides that the viewer sees.
    s.Lamp({2.9f, 0.8f, 3.4f}, 3.6f, Hex(0xFFB46C), 2.0f);

    for (int i = 0; i < 90; i++)
    {
        float z = s.dice(-46, 6), x = s.dice(-1, 1) * (15 + std::abs(z) * 0.7f);
        // Leaves out the hill and the clearing before it: nothing within 7.5 metres of the middle
        // unless it is more than 12 behind the front.
        if (std::abs(x) > 7.5f || z < -12) s.PutAny(firs, {x, z}, {0.85f, 1.4f}, 2, vec3(0.75f));
    }
    s.Ground({-14, 14}, {-8, 17}, 0.3f);
    s.Ground({-90, 90}, {-110, 17}, 2.5f, 0.5f);
    // Either 1 or 0: grass keeps off the path, out of the bunker's width behind z = 0.4, and off
    // the dark spots. That last part needs the things to stand already.
    auto land = [&](float x, float z) { return way(x, z) > 1.5f && (z > 0.4f || std::abs(x) > 3.4f) && s.IsFree(x, z, -0.1f) ? 1.0f : 0.0f; };
    s.Plant({.models = Family("grass", 4), .count = 7000, .area = {-11, 11, -3, 16}, .size = {0.7f, 1.4f},
             .chance = [&](float x, float z) { return land(x, z); }, .tint = [](float, float) { return vec3(0.5f, 0.6f, 0.72f); }});
    for (int i = 0; i < 70; i++)                         // the Bloom lets go of them
        s.Halo({s.dice(-2.4f, 2.4f), s.dice(0.3f, 4), s.dice(0, 11)}, s.dice(0.015f, 0.045f), Hex(0xE88AC0), 0.8f);
    // Low puffs, faint enough that the walkers show through where several overlap.
    for (int i = 0; i < 16; i++) s.Mist({s.dice(-9, 9), 0.4f, s.dice(-1, 9)}, s.dice(1, 2.4f), Hex(0x6E85AC), 0.06f);
}

}
