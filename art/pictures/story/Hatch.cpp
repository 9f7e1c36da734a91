/*
 * Fills a Stage with one picture: a climber on a ladder below a tilted lid, in cold light from
 * above and the warm glow of a lantern. The sun is set before the beams and the dust, because both
 * are laid out along s.ToSun(). The dice are seeded first and drawn in a fixed order, so one more
 * draw in the middle changes the random details that follow it.
 */
#include "art/pictures/Scenes.h"
#include "art/pictures/Stage.h"
#include "art/pictures/props/Props.h"

namespace art {

// A loop over the pipe at the wall, on which something hangs.
static Shape Loop()
{
    Shape m;
    constexpr int n = 7;
    const vec2 way[n] = {{0, -0.24f}, {0.11f, -0.08f}, {0.115f, 0.04f}, {0, 0.12f}, {-0.115f, 0.04f}, {-0.11f, -0.08f}, {0, -0.24f}};
    // Seven points give six pieces. The first and last points are equal, which closes the loop,
    // and the x of a point is used as z, so the loop lies in the plane x = 0.
    for (int i = 0; i + 1 < n; i++)
        m.Loft({{{0, way[i].y, way[i].x}, 0.012f, 0.012f}, {{0, way[i + 1].y, way[i + 1].x}, 0.012f, 0.012f}}, 5, Paint(Hex(0xC9B48A)));
    return m;
}

// Down into the bunker, while the lid closes.
void Hatch(Stage& s)
{
    s.dice.Seed(41);
    s.tone = [](float, float) { return tint::concrete * 0.5f; };
    s.Look({0.95f, 1.1f, 4.5f}, {0.16f, 3.60f, 0}, 33);
    s.Sun({-0.78f, 0.60f, 0.10f}, Hex(0xE4F2FF), 6.0f, 6);
    s.Breathe({.sky = Seen(0x394C56), .ground = Seen(0x364348), .fill = Seen(0x243039), .fillFrom = {0.2f, 0.9f, 0.3f}, .rim = 2.0f,
               .fog = Seen(0x10181C), .fogToSun = Seen(0x1E2C33), .fogStart = 6, .fogEnd = 20, .fogMost = 0.6f, .fogHeight = 40, .exposure = 1.2f,
               .vignette = 0.6f, .grade = 0.8f}, {0, 0, 0});
    s.Sky([](vec3 d, vec3) {
        float n = Clouds(d.x * 5 + 2, d.z * 5 + 1);
        return mix(mix(Hex(0x8E7FA8), Hex(0xB9AECB), smoothstep(-0.3f, 0.5f, n)), Hex(0xF2E6F2), smoothstep(-0.1f, -0.8f, d.x)) * 1.15f;
    });
    s.Put(Make(HatchRoom()), {0, 0});
    s.Place(Make(HatchLid()), Move(1.0f, 4.46f, 0) * Turn(0, 0, -24));
    s.Put(Make(Ladder(4.5f)), {0.12f, -0.62f});
    const Stance climbing{.chest = {-6, -4, 0}, .head = {-30, 8, 0}, .left = {{172, 0, -2}, 4}, .right = {{60, 0, 12}, 84},
                          .leftLeg = {{64, 6, 5}, 70, 4}, .rightLeg = {{12, 6, 5}, 20, 4}};
    s.Put(Make(Traveller(climbing, {"hiking-pack"})), {0.12f, -0.2f}, {.yaw = 180, .lift = 2.6f});
    for (int i = 0; i < 7; i++)
    {
        // The seven beams start along a slanted edge, from x -0.82, z -0.5 to x -0.52, z 0.46.
        vec3 edge(-0.82f + 0.05f * float(i), 4.42f, -0.5f + 0.16f * float(i));
        s.Beam(edge + s.ToSun() * 0.3f, edge - s.ToSun() * 5.2f, s.dice(0.12f, 0.30f), Hex(0xCFE0EE), 0.11f);
    }
    for (int i = 0; i < 46; i++)
    {
        // A start at lid height is moved away from the sun by up to 4.4, so the dust hangs along
        // the light and not beside it.
        vec3 dust = vec3(s.dice(-0.8f, -0.3f), 4.4f, s.dice(-0.5f, 0.5f)) - s.ToSun() * s.dice(0, 4.4f);
        s.Halo(dust, s.dice(0.005f, 0.014f), Hex(0xDCEBFF), 0.9f);
    }
    for (int i = 0; i < 34; i++)
    {
        vec3 drop(s.dice(-0.95f, -0.35f), s.dice(2.4f, 4.6f), s.dice(-0.6f, 0.6f));
        s.Beam(drop + vec3(-0.03f, 0.2f, 0), drop, 0.005f, Hex(0xE6C8E6), 0.6f);
    }
    // Loop, lantern, glow and lamp are all placed from this point, so they move together when it
    // changes.
    const vec3 hook(0.5f, 3.7f, -1.3f);
    s.Place(Make(Loop()), Move(hook));
    s.Place(Make(Lantern()), Move(hook - vec3(0, 0.62f, 0)));
    s.Halo(hook + vec3(0, -0.46f, -0.06f), 0.85f, Hex(0xFF9038), 0.55f);
    s.Halo(hook + vec3(0, -0.46f, -0.04f), 0.28f, Hex(0xFFC080), 0.6f);
    s.Lamp(hook + vec3(0.1f, -0.5f, 0.35f), 2.0f, Hex(0xFFB46C), 2.8f);
    s.Put(Make(Shoots()), {0, 0});
    s.Halo({-0.82f, 4.4f, 0.12f}, 0.45f, tint::bud, 0.35f);
}

}
