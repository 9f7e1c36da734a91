/*
 * Builds a frosty morning with three travellers round a fire, animals near by and a wood behind.
 * Seed, height and tone come first, since what follows draws from the dice or asks for the
 * ground's height. Camera, sun and air precede the sky, which is coloured from them. The things
 * then leave their dark spots for the ground and for the grass, which keeps off them, and smoke
 * and glitter are added last.
 */
#include "art/pictures/Scenes.h"
#include "art/pictures/Stage.h"
#include "art/pictures/props/Props.h"

namespace art {

// The morning after: white grass, a fire, and company.
void Frost(Stage& s)
{
    // A fixed seed gives the same picture each time. One more draw anywhere shifts whatever is
    // drawn after it.
    s.dice.Seed(97);
    // The edges run backwards, as the land rises away from the viewer: nothing up to z = -14, all
    // of it at -70. At z = -42 the factor is a half, which gives 2.1 metres where the large clouds
    // are 0.
    s.height = [](float x, float z) { return 0.14f * Clouds(x * 0.25f, z * 0.25f) + 7 * smoothstep(-14.0f, -70.0f, z) * (0.6f + 0.5f * Clouds(x * 0.03f, z * 0.03f)); };
    s.tone = [](float x, float z) { return mix(Hex(0xDCE6E4), mix(tint::dryGrass, Hex(0xE6EEEA), 0.55f), smoothstep(-0.1f, 0.6f, Clouds(x * 0.3f, z * 0.3f))); };
    s.Look({0.5f, 1.75f, 8.2f}, {0.1f, 1.15f, 0}, 31);
    // Stands behind the scene, about 17 degrees up, so the light comes towards the viewer and
    // shadows fall forwards.
    s.Sun({-0.55f, 0.26f, -0.62f}, Hex(0xFFDDA8), 2.7f, 12);
    s.Breathe({.sky = Seen(0x9FB4C6), .ground = Seen(0x8C949C), .fill = Seen(0x5A6678), .fillFrom = {0.5f, 0.4f, 0.5f}, .rim = 1.4f,
               .fog = Seen(0xC6D4DC), .fogToSun = Seen(0xFFE6C2), .fogStart = 9, .fogEnd = 60, .fogMost = 0.94f, .fogHeight = 20, .exposure = 1.05f,
               .vignette = 0.45f, .grade = 0.6f}, {0, 0, -2});
    s.Sky([](vec3 d, vec3 fog) { return Ramp(d.y, {{0.02f, mix(fog, Hex(0xFFE3BE), 0.45f)}, {0.16f, mix(fog, Hex(0xF4D9C4), 0.4f)}, {0.5f, Hex(0x9FBBD2)}}); });

    s.Put(Ready("bonfire"), {0.1f, -0.7f}, {.shade = 1});
    s.Halo({0.1f, 0.5f, -0.6f}, 1.2f, Hex(0xFF9440), 0.5f);
    s.Halo({0.1f, 0.4f, -0.5f}, 0.4f, Hex(0xFFD08A), 0.6f);
    // The halos are merely drawn over the picture; it takes this lamp to light the travellers and
    // the ground.
    s.Lamp({0.1f, 0.9f, 0}, 4.5f, Hex(0xFFAE66), 2.2f);
    const Stance host{.chest = {4, -4, 0}, .head = {0, 20, 0}, .left = {{6, 0, 9}, 14}, .right = {{52, -6, 6}, 58}, .leftLeg = {{3, 8, 3}, 6}, .rightLeg = {{-3, 10, 4}, 5}};
    const Stance guest{.chest = {8, 4, 0}, .head = {6, -12, 0}, .left = {{50, 8, 4}, 70}, .right = {{50, 8, 4}, 70}, .leftLeg = {{2, 6, 3}, 5}, .rightLeg = {{-2, 8, 3}, 5}};
    // The yaws turn the three towards the fire: 78 looks right, -74 looks left, and -28 looks
    // almost at the viewer from behind it.
    s.Put(Make(Traveller(host)), {-1.35f, -0.55f}, {.yaw = 78, .shade = 0.9f});
    s.Put(Make(Traveller(guest, {}, 0x7C4A3E)), {1.5f, -0.75f}, {.yaw = -74, .shade = 0.9f});
    s.Put(Make(Traveller(guest, {"hiking-pack"}, 0x56705A)), {0.95f, -2.6f}, {.yaw = -28, .shade = 0.9f});
    s.Put(Make(Mug()), {-0.75f, 0.35f}, {.yaw = 40, .scale = 1.2f, .shade = 0.2f});
    s.Put(Make(Backpack()), {2.35f, 0.1f}, {.yaw = -30, .shade = 0.6f});
    s.Put(Ready("deer-3"), {-4.6f, -9}, {.yaw = 70, .shade = 1});
    s.Put(Ready("hare-1"), {-2.6f, 0.5f}, {.yaw = 100, .scale = 1.1f, .shade = 0.4f});

    // White has to be laid on the Shape before Make. Family hands out finished meshes, which is
    // why it isn't used here.
    auto frozen = [](std::vector<const char*> names) {
        std::vector<Model> models;
        for (const char* name : names)
        {
            Shape shape = Known(name);
            shape.Cover(0, Hex(0xEFF6F8), 0.1f, 0.6f);
            models.push_back(Make(shape));
        }
        return models;
    };
    const std::vector<Model> firs = frozen({"fir", "fir-2", "fir-3", "fir-4"});
    for (int i = 0; i < 60; i++)
    {
        // The strip widens with the distance, as the view does: 16.2 metres to either side at z =
        // -9, 57 at z = -60. Hence z is drawn first.
        float z = s.dice(-60, -9), x = s.dice(-1, 1) * (9 - z * 0.8f);
        // Keeps the middle open for 26 metres behind the fire, so fewer than 60 firs may stand.
        if (std::abs(x) > 4.5f || z < -26) s.PutAny(firs, {x, z}, {0.9f, 1.4f}, 2);
    }
    s.Ground({-13, 13}, {-20, 8}, 0.4f);
    s.Ground({-90, 90}, {-120, 8}, 3.5f, 0.6f);
    // Grass leaves 1.6 metres round the fire bare and thins out in patches: full where the clouds
    // are -0.3 or less, half at 0.25, none from 0.8.
    s.Plant({.models = frozen({"grass-dry", "grass-dry-2", "grass-dry-3", "grass-dry-4"}), .count = 6000, .area = {-9, 9, -15, 6.5f}, .size = {0.5f, 1.2f},
             .chance = [&](float x, float z) { return glm::length(vec2(x, z + 0.7f)) > 1.6f && s.IsFree(x, z, -0.1f) ? smoothstep(0.8f, -0.3f, Clouds(x * 0.3f, z * 0.3f)) : 0.0f; },
             .tint = [](float, float) { return vec3(1.15f, 1.25f, 1.45f); }});
    // The smoke: twelve puffs that widen and drift as they climb, from 0.9 metres up with a radius
    // of 0.2 to 5.3 metres with 1.3.
    for (int i = 0; i < 12; i++)
        s.Mist({0.1f + 0.05f * float(i), 0.9f + 0.4f * float(i), -0.8f - 0.1f * float(i)}, 0.2f + 0.1f * float(i), Hex(0xE9EEF0), 0.12f);
    for (int i = 0; i < 90; i++) s.Halo({s.dice(-5, 5), s.dice(0.1f, 4), s.dice(-7, 4)}, s.dice(0.01f, 0.026f), Hex(0xFFF6E6), 0.8f);
}

}
