/*
 * Builds the view out of an open lift into a cave with a shining pool. Nearly everything is placed
 * from the pool's centre: the basin and its colours, the ring of rocks and growths, and the lamp,
 * halos and beams over the water. The ground's shape and colours are set first, because things ask
 * for their height there, and rocks and growths come before the ground that they darken.
 */
#include "art/pictures/Scenes.h"
#include "art/pictures/Stage.h"
#include "art/pictures/props/Props.h"

namespace art {

// The lift opens at the bottom: a spring, brighter than any lamp.
void Spring(Stage& s)
{
    s.dice.Seed(71);
    const vec2 pool(0.4f, -9);
    // Shrinking x makes the pool an oval, a third wider than it is deep: 3.4 here means 3.4 metres
    // along z but 4.5 along x.
    auto fromPool = [=](float x, float z) { return glm::length(vec2((x - pool.x) * 0.75f, z - pool.y)); };
    s.height = [=](float x, float z) {
        float wall = smoothstep(7.5f, 14.0f, glm::length(vec2(x * 0.95f, z + 8)));
        // A basin 0.7 deep, rough ground and a wall 11 metres high. The factors with z fade
        // roughness and wall to nothing near the lift, so that it stands on level ground.
        return -0.7f * smoothstep(3.4f, 2.2f, fromPool(x, z)) + 0.22f * Clouds(x * 0.4f, z * 0.4f) * smoothstep(-0.6f, -2.5f, z) + 11 * wall * smoothstep(-0.5f, -3.0f, z);
    };
    s.tone = [=](float x, float z) { return mix(Hex(0x8FB9C4), Hex(0x4A5470), smoothstep(2.5f, 8.0f, fromPool(x, z))) * (0.8f + 0.3f * Clouds(x * 0.6f, z * 0.6f)); };
    s.Look({-0.3f, 1.62f, 6.1f}, {0.02f, 1.20f, 0}, 31);
    s.Sun({0.05f, 0.75f, -0.55f}, Hex(0xBFF2FF), 1.1f, 15);
    s.Breathe({.sky = Seen(0x3E5A74), .ground = Seen(0x3F6F80), .fill = Seen(0x2A3850), .fillFrom = {0.1f, 0.2f, -0.9f}, .rim = 1.8f,
               .fog = Seen(0x27405C), .fogToSun = Seen(0x6FB9C9), .fogStart = 11, .fogEnd = 40, .fogMost = 0.8f, .fogHeight = 30, .exposure = 1.15f,
               .vignette = 0.55f, .grade = 0.6f}, {0, 0, -4});
    // The direction is ignored: behind the cave there is just darkened fog.
    s.Sky([](vec3, vec3 fog) { return fog * 0.7f; });
    s.Put(Make(Indoors(LiftFromWithin(), 0.45f)), {0, 0}, {.lift = 0.02f});
    const Stance looking{.chest = {-2, 0, 0}, .head = {6, -10, 0}, .left = {{4, 0, 9}, 12}, .right = {{12, 0, 10}, 20}, .leftLeg = {{4, 8, 3}, 6}, .rightLeg = {{-3, 10, 4}, 5, 3}};
    // Has the same lift as the cabin, to stand on its floor, and turns its back to the viewer to
    // look out at the pool.
    s.Put(Make(Indoors(Traveller(looking, {"expedition-pack"}), 0.7f)), {-0.62f, 0.36f}, {.yaw = 176, .lift = 0.02f});

    const std::vector<Model> crags = Family("crag", 4), growths = Family("growth", 2);
    for (int i = 0; i < 26; i++)
    {
        float turn = s.dice(0, 6.28f), away = s.dice(5.2f, 9);
        vec2 at = pool + vec2(std::cos(turn) * away, std::sin(turn) * away * 0.8f);
        // Rocks that would come nearer to the lift than z = -3.2 are left out, as they would block
        // the view of the spring.
        if (at.y < -3.2f)
            s.PutAny(crags, at, {0.3f, 0.7f}, 1, Hex(0x8A97B5));
    }
    for (int i = 0; i < 9; i++)
    {
        // Nine steps of 0.7 radians, from 0.5 to 6.1, go almost once round. The radii of 4.9 and
        // 3.7 lie just outside the basin's edge.
        float turn = 0.5f + 0.7f * float(i);
        s.PutAny(growths, pool + vec2(std::cos(turn) * 4.9f, std::sin(turn) * 3.7f), {0.45f, 0.8f}, 0.6f);
    }
    s.Ground({-16, 16}, {-26, -0.1f}, 0.35f);
    // The rectangle has to hold the whole basin, which reaches from about -4.1 to 4.9 in x and
    // from -12.4 to -5.6 in z.
    s.Water({-5, 6}, {-13, -5}, 0.35f, Hex(0x9FF4F0));

    const vec3 source(pool.x, 0.1f, pool.y);
    s.Lamp(source + vec3(0, 1.2f, 0.6f), 11, Hex(0x8FF6FF), 3.4f);
    s.Lamp({0, 1.6f, -1.2f}, 4, Hex(0x9BEFFF), 0.9f);
    s.Pool(source, {4.6f, 3.3f}, Hex(0x8FFFF2), 0.55f);
    s.Halo(source + vec3(0, 0.5f, 0), 4.5f, Hex(0x5FD8E8), 0.26f);
    s.Halo(source + vec3(0, 0.1f, 0), 2.2f, Hex(0xD8FFF6), 0.55f);
    for (int i = 0; i < 9; i++)
    {
        vec3 foot = source + vec3(s.dice(-2.8f, 2.8f), 0, s.dice(-1.6f, 1.6f));
        // Rises 4 to 7 metres from the water and leans by at most half a metre.
        s.Beam(foot + vec3(s.dice(-0.5f, 0.5f), s.dice(4, 7), 0), foot, s.dice(0.2f, 0.7f), Hex(0x9CF5F0), 0.09f);
    }
    // Drifting specks from the pool to the cabin, about three in ten of them in the colour of the
    // buds.
    for (int i = 0; i < 110; i++)
        s.Halo({s.dice(-3.4f, 3.6f), s.dice(0.1f, 3.4f), s.dice(-11, 1.5f)}, s.dice(0.012f, 0.034f), s.dice() < 0.3f ? tint::bud : Hex(0xC4FFF4), 0.8f);
}

}
