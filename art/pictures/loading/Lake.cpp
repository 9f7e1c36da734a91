/*
 * Fills the Stage it is handed with one scene and leaves the drawing to the caller. The distance
 * function shore carries the layout: ground height, ground colour, firs and reeds are all decided
 * by it. The height function is set before objects, ground and water are added. Random values come
 * from the stage's seeded dice, so one more draw in the middle shifts those after it.
 */
#include "art/pictures/Scenes.h"
#include "art/pictures/Stage.h"
#include "art/pictures/props/Props.h"

namespace art {

// A lake before sunrise, with a boat, and a lantern at the end of a jetty.
void Lake(Stage& s)
{
    s.dice.Seed(81);
    // Distance from (-3, -9) with x shrunk to 0.55, so its contours are ellipses: a value of 22
    // lies 22 units away in z but 40 in x (22 / 0.55). The noise bends the outline.
    auto shore = [](float x, float z) { return glm::length(vec2((x + 3) * 0.55f, z + 9)) + 1.2f * Noise(x * 0.2f, z * 0.2f); };
    // The bed lies at -1.7 up to a distance of 19.5, land begins at 22 and hills at 28. Where
    // Clouds gives 0, the slope crosses height 0 at about 21.3. The capture is by copy because the
    // stage outlives this call.
    s.height = [=](float x, float z) {
        float d = shore(x, z);
        return mix(-1.7f, 0.4f + 0.25f * Clouds(x * 0.2f, z * 0.2f), smoothstep(19.5f, 22.0f, d)) +
               16 * smoothstep(28.0f, 110.0f, d) * (0.45f + 0.9f * Clouds(x * 0.022f, z * 0.022f));
    };
    s.tone = [=](float x, float z) {
        float n = Clouds(x * 0.25f + 3, z * 0.25f);
        vec3 c = mix(tint::grass * 0.7f, tint::dryGrass * 0.7f, smoothstep(0.0f, 0.5f, n));
        return mix(c, mix(Hex(0xCDB98A), tint::soil, 0.4f) * 0.8f, smoothstep(22.2f, 21.0f, shore(x, z)));
    };
    s.Look({-2.6f, 2.1f, 9.5f}, {-0.6f, 1.42f, 0}, 36);
    s.Sun({-0.62f, 0.14f, -0.8f}, Hex(0xFFC2A1), 1.1f, 16);
    s.Breathe({.sky = Seen(0x5F7D99), .ground = Seen(0x394855), .fill = Seen(0x394C63), .fillFrom = {-0.3f, 0.5f, 0.8f}, .rim = 1.3f,
               .fog = Seen(0x5F8196), .fogToSun = Seen(0x71909F), .fogStart = 12, .fogEnd = 95, .fogMost = 0.93f, .fogHeight = 30, .exposure = 1.2f,
               .vignette = 0.56f, .grade = 0.75f}, {0, 0, 0});
    s.Sky([](vec3 d, vec3 fog) {
        // The cosine between the view and the sun, both laid flat; x and z repeat those given to
        // Sun. The cube narrows the warm part: 45 degrees away, 0.71 becomes 0.35.
        float g = std::max(glm::dot(glm::normalize(vec3(d.x, 0, d.z)), glm::normalize(vec3(-0.62f, 0, -0.8f))), 0.0f);
        const float q = g * g * g;
        return Ramp(d.y, {{0.02f, mix(fog * 1.1f, Hex(0xFFC08A) * 1.3f, q)},
                          {0.11f, mix(Hex(0x9FC3CC) * 1.02f, Hex(0xFFDDB8) * 1.2f, q)},
                          {0.24f, mix(Hex(0x7FAEC0), Hex(0xC4D6D2) * 1.05f, q)},
                          {0.45f, Hex(0x4C86A4)},
                          {0.9f, Hex(0x2A5F80)}});
    });
    const std::vector<Model> firs = Family("fir", 4);
    for (int i = 0; i < 7; i++)
        s.Pool({-17 + 0.7f * float(i), 0.02f, -23 + 3.1f * float(i)}, {s.dice(3, 5) * (1 - 0.08f * float(i)), 1.1f}, Hex(0xFFD2A4),
               0.34f - 0.04f * float(i));
    s.Pool({-2.6f, 0.03f, 8.4f}, {17, 7.6f}, Hex(0x0C2028), 0.8f, false);
    const float yaw = 62;
    const vec3 root(6.6f, 0.36f, 1.6f), dir(-std::sin(glm::radians(yaw)), 0, -std::cos(glm::radians(yaw))), end = root + dir * 8.7f;
    s.Place(Make(Jetty()), Move(root) * Turn(0, yaw));
    for (int i = 0; i < 5; i++)
        for (float q : {-0.78f, 0.78f})
        {
            // (dir.z, 0, -dir.x) is at right angles to dir, which gives a pair of points 0.78 to
            // either side of the jetty's middle line.
            vec3 c = root + dir * (0.6f + 2.1f * float(i)) + vec3(dir.z, 0, -dir.x) * q;
            s.stones.push_back({{c.x, c.z}, 0.1f, 0});
        }
    const vec3 boat(-4.6f, -0.16f, -6.6f);
    s.Place(Make(Boat()), Move(boat) * Turn(0, 74));
    for (float q : {-1.1f, -0.4f, 0.3f, 1.0f}) s.stones.push_back({{boat.x + q * std::sin(glm::radians(74.0f)), boat.z + q * std::cos(glm::radians(74.0f))}, 0.42f, 0});
    const vec3 lantern = end - dir * 0.25f + vec3(0, 0.04f, 0);
    s.Place(Make(Lantern()), Move(lantern));
    s.Halo(lantern + vec3(0, 0.2f, -0.12f), 1.6f, Hex(0xFF9440), 0.55f);
    s.Halo(lantern + vec3(0, 0.2f, -0.1f), 0.45f, Hex(0xFFCF90), 0.7f);
    s.Lamp(lantern + vec3(0, 0.75f, 0.2f), 4.2f, Hex(0xFFBD78), 3.2f);
    for (int i = 0; i < 12; i++)
    {
        // The streak runs in plan from the lantern towards (-2.6, 9.5), the first point given to
        // Look. If that point moves, these two numbers must follow.
        const float z = lantern.z + 0.55f + 0.36f * float(i);
        s.Pool({mix(lantern.x, -2.6f, (z - lantern.z) / (9.5f - lantern.z)) + s.dice(-0.06f, 0.06f), 0.015f, z}, {s.dice(0.2f, 0.42f), 0.2f}, Hex(0xFF5200),
               0.75f - 0.055f * float(i));
    }
    for (int i = 0; i < 170; i++)
    {
        // Dividing by 0.55 undoes the squeeze in shore, so d is the distance there before noise.
        // The noise can still bring a tree too near, hence the second test below.
        float a = s.dice(3.0f, 6.6f), d = s.dice(22.6f, 50), x = -3 + std::cos(a) * d / 0.55f, z = -9 + std::sin(a) * d;
        if (shore(x, z) > 22.4f && z < 0 && Noise(x * 0.075f + 3, z * 0.05f) > -0.05f && !(x > -34 && x < -15))
            s.PutAny(firs, {x, z}, {0.6f, 1.75f}, 2);
    }
    s.Ground({-44, 40}, {-36, 12}, 0.7f);
    s.Ground({-200, 200}, {-260, 14}, 7, 0.7f);

    s.Water({-42, 38}, {-34, 12}, 0.36f, Hex(0x42362E));
    auto reeds = [&](float x, float z) {
        vec3 from = vec3(x, 0, z) - root;
        // dir has length 1, so this cross product is the distance from the jetty's line, continued
        // beyond both ends.
        bool isByJetty = std::abs(from.x * dir.z - from.z * dir.x) < 1.3f;
        return shore(x, z) > 20 && shore(x, z) < 21.6f && !isByJetty ? smoothstep(-0.3f, 0.2f, Noise(x * 0.5f, z * 0.5f)) : 0;
    };
    s.Plant({.models = Family("reeds", 3), .count = 900, .area = {4, 13, -5, 7}, .size = {0.8f, 1.3f}, .chance = reeds, .shadow = true});
    for (int i = 0; i < 60; i++) s.Mist({s.dice(-34, 26), 0.3f + s.dice(0, 0.6f), s.dice(-29, -9)}, s.dice(1.8f, 4.0f), Hex(0xC4CCD0), 0.06f);
}

}
