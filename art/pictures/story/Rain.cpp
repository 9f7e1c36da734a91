/*
 * Builds a town seen from a hill, with a church in the middle of a violet downpour and grey rain
 * around it. Most things are placed from the church's position: clouds, lamps, veils, drops and
 * mist move with it. Houses go down one by one, and each try looks at the spots taken so far. The
 * height function has to be set before the sprouts, which ask it for the ground below them.
 */
#include "art/pictures/Scenes.h"
#include "art/pictures/Stage.h"
#include "art/pictures/props/Props.h"

namespace art {

// The rain comes: a small town under a cloud that is like no other.
void Rain(Stage& s)
{
    s.dice.Seed(21);
    s.height = [](float x, float z) {
        float d = glm::length(vec2(x * 0.8f, z + 10));
        // The first part is the hill under the eye: at x -2, z 66 it has its full 15.4, so the eye
        // at 18.2 is about 2.8 above it. The second part is the far hills, which fade out towards
        // z 30. The last is a knoll of 1.5 round x -4.2, z 57.5, where the sprouts stand.
        return 15.4f * smoothstep(30.0f, 62.0f, z + x * 0.12f) +
               20 * smoothstep(46.0f, 150.0f, d) * (0.6f + 0.5f * Clouds(x * 0.02f, z * 0.02f)) * smoothstep(30.0f, -10.0f, z) + 0.5f * Clouds(x * 0.1f, z * 0.1f) +
               1.5f * smoothstep(5.5f, 0.0f, glm::length(vec2(x + 4.2f, (z - 57.5f) * 1.6f)));
    };
    s.tone = [](float x, float z) {
        float n = Clouds(x * 0.08f, z * 0.08f);
        return mix(tint::grass * 0.62f, tint::darkLeaf * 0.8f, 0.5f + 0.5f * n);
    };
    s.Look({-2, 18.2f, 66}, {4, 14.5f, 0}, 37);
    s.Sun({-0.8f, 0.32f, -0.25f}, Hex(0xD6F9FF), 0.792f, 60);
    s.Breathe({.sky = Seen(0x4A586F), .ground = Seen(0x393E4C), .fill = Seen(0x394358), .fillFrom = {0.4f, 0.6f, 0.6f}, .rim = 1,
               .fog = Seen(0x46596A), .fogToSun = Seen(0xB9D3CF), .fogStart = 26, .fogEnd = 190, .fogMost = 0.94f, .fogHeight = 60, .exposure = 1.25f,
               .vignette = 0.5f, .grade = 0.8f}, {0, 0, 30});
    s.Sky([](vec3 d, vec3 fog) {
        return Ramp(d.y, {{0.0f, fog * 1.08f}, {0.05f, fog * 1.25f}, {0.14f, mix(fog * 1.1f, Hex(0x8496A4), 0.5f)}, {0.3f, Hex(0x4C5A68)}, {0.8f, Hex(0x232B36)}});
    });
    std::vector<Model> houses;
    for (int i = 0; i < 8; i++) houses.push_back(Make(House(i)));
    const std::vector<Model> firs = Family("fir", 4);
    const vec2 church(9, -12);                            // the rain falls round it
    s.Put(Make(Church()), church, {.yaw = -18, .shade = 9});
    for (int i = 0; i < 260; i++)
    {
        // The circle becomes an oval, 45 to each side in x and 30.6 in z.
        vec2 at = s.InCircle(36) * vec2(1.25f, 0.85f) + vec2(3, -10);
        // Besides the ground round the church, a slanting strip stays empty: its middle is at x 4
        // for z 0 and at x 9 for z -20.
        bool isFree = glm::distance(at, church) > 11 && std::abs(at.x - 4 + 0.25f * at.y) > 3.2f && at.y < 24;
        // Any house put down earlier can rule out this place, so 260 tries give far fewer houses.
        for (const Spot& taken : s.spots) isFree = isFree && glm::distance(at, taken.at) > 7.4f;
        if (!isFree) continue;
        // A quarter turn less 18 degrees lines a house up with the church, and askew breaks the
        // order: quarter 2 and askew 5 give 167. Houses nearer the eye are darker, down to 0.72 at
        // z 20.
        float quarter = float(int(s.dice(0, 4))), askew = s.dice(-8, 8), brightness = s.dice(0.85f, 1) * mix(1.0f, 0.72f, smoothstep(-4.0f, 20.0f, at.y));
        s.Put(houses[size_t(i % 8)], at, {.yaw = quarter * 90 - 18 + askew, .tint = vec3(brightness), .shade = 4.5f});
    }
    for (int i = 0; i < 240; i++)
    {
        float x = s.dice(-80, 80), z = s.dice(-90, 44);
        // The far sides and the back take every free place. Nearer the town only three in ten are
        // used, and the dice are drawn only if the tests before them hold.
        if (s.IsFree(x, z, 1) && (std::abs(x) > 40 || z < -36 || (std::abs(x - 6) > 14 && z < 22 && s.dice() < 0.3f)))
            s.PutAny(firs, {x, z}, {0.8f, 1.4f}, 0, vec3(0.8f));
    }
    s.Ground({-60, 60}, {-50, 66}, 1.5f);
    s.Ground({-260, 260}, {-300, 60}, 12, 2);

    const Model clouds[] = {Make(Cloud(1)), Make(Cloud(2)), Make(Cloud(3))};
    for (int i = 0; i < 110; i++)
    {
        vec2 from = s.InCircle(1);
        // The square of the distance lifts the rim by 5, so the cloud hangs lowest over the
        // middle, at 33 to 38. The y of church is a z in the world.
        vec3 at(church.x + from.x * 130, 33 + s.dice(0, 5) + glm::dot(from, from) * 5, church.y - 10 + from.y * 75);
        s.Place(clouds[i % 3], Move(at) * Turn(0, s.dice(0, 360)) * Grow(s.dice(0.9f, 1.4f)), {0.66f, 0.69f, 0.78f}, false);
    }
    s.Lamp({church.x, 27, church.y + 6}, 26, Hex(0xFF82FF), 3.7f);
    s.Lamp({church.x + 6, 13, church.y + 14}, 26, Hex(0xFF82FF), 0.34f);

    // the violet rain: veils, and drops in them; then grey rain all round, some of it near the eye
    for (int i = 0; i < 130; i++)
    {
        vec2 at = church + s.InCircle(15) * vec2(1, 0.7f);
        // A veil leans 11 over a height of 46. The drops below lean 1 over 4.2 and those near the
        // eye 0.32 over 1.4, nearly the same slant, so change them together.
        s.Beam({at.x + 9, 40, at.y}, {at.x - 2, -6, at.y}, s.dice(0.3f, 1.6f), mix(Hex(0x9A5BB0), Hex(0xE29ACB), s.dice()), 0.16f, false);
    }
    for (int i = 0; i < 260; i++)
    {
        vec2 at = church + s.InCircle(15) * vec2(1, 0.7f);
        float low = s.dice(2, 30);
        s.Beam({at.x + 1, low + 4.2f, at.y}, {at.x, low, at.y}, 0.05f, Hex(0xE88AD8), 0.4f);
    }
    for (int i = 0; i < 26; i++)
    {
        vec2 at = church + s.InCircle(46) * vec2(1, 0.6f);
        s.Beam({at.x + 9, 40, at.y}, {at.x - 2, -6, at.y}, s.dice(2, 5), Hex(0x8B97A8), 0.08f, false);
    }
    for (int i = 0; i < 150; i++)
    {
        vec3 drop(s.dice(-9, 9), s.dice(10, 24), s.dice(50, 60));
        s.Beam(drop + vec3(0.32f, 1.4f, 0), drop, 0.008f, Hex(0xC7CDDC), 0.2f);
    }
    for (int i = 0; i < 46; i++)
    {
        vec2 at = church + s.InCircle(17) * vec2(1, 0.7f);
        s.Mist({at.x, s.dice(2, 6), at.y + 3}, s.dice(3, 6), Hex(0xB777C0), 0.085f);
    }
    s.Halo({church.x, 5, church.y + 10}, 19, Hex(0x9A4FA8), 0.26f);

    // where the first drops fell yesterday
    struct Young { vec2 at; float size; };
    // The list takes its type from the first entry, so that one has to name Young.
    for (Young young : {Young{{-3.55f, 57.6f}, 1.5f}, {{-2.7f, 58.0f}, 0.8f}, {{-4.25f, 58.3f}, 0.62f}})
    {
        s.Put(Make(Sprout(young.size > 1 ? 3 : 6)), young.at, {.yaw = young.at.x * 90, .scale = young.size});
        // The flower's height grows with the sprout: at size 1.5 it is 0.975 above the ground.
        vec3 flower(young.at.x, s.height(young.at.x, young.at.y) + 0.65f * young.size, young.at.y);
        s.Halo(flower - vec3(0, 0, 0.4f), 0.8f * young.size, tint::bud, 0.34f);
        s.Lamp(flower + vec3(-0.6f, 0.7f, 0.9f), 3.6f, Hex(0xFF80CA), 0.36f);
    }
    s.Plant({.models = Family("grass", 4), .count = 6000, .area = {-13, 13, 48, 64}, .size = {0.7f, 1.3f},
             .chance = [](float x, float z) { return smoothstep(0.9f, -0.3f, Clouds(x * 0.5f, z * 0.5f)); },
             .tint = [](float, float) { return vec3(0.62f, 0.7f, 0.75f); }});
}

}
