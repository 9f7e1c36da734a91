/*
 * Builds the three kinds of fence and registers them before main. Each builder gets its shape from
 * Begun, adds rails and uprights with small random faults, and bakes at the end; wire gets vines
 * after that. The Recipes constants at the bottom exist for what their constructors do, so
 * removing one removes its models although no code here reads it.
 */
#include "art/models/Parts.h"

// Fences, 2.5 m long: of planks, of pickets, of wire. What a player builds himself are walls.
namespace art {
namespace {

const vec3 plank = Hex(0x9A7250);

// A fence of high, pointed boards.
Shape PlankFence(int seed)
{
    Shape m = Begun(seed * 31 + 7);
    const int n = 9;
    for (int i = 0; i < n; i++)
    {
        // h is half the height. A board with h = 1.02 stands from 0 to 2.04, and its point adds
        // 0.17.
        float w = 2.28f / n, x = -1.14f + w * (float(i) + 0.5f), h = 1.02f + m.dice(-0.07f, 0.09f);
        vec3 c = mix(plank, Hex(0x8C7B66), m.dice(0, 0.7f)) * m.dice(0.86f, 1.1f);
        m.In(Move(x, h, m.dice(-0.02f, 0.02f)) * Turn(0, 0, m.dice(-1.5f, 1.5f)), [&] {
            // Half width 0.46 of the spacing of 0.253, which leaves gaps of about 0.02.
            m.Block({0, 0, 0}, {w * 0.46f, h, 0.045f}, Paint(c, c * 0.62f).Jitter(0.04f), 0.014f);
            const float e = w * 0.46f;
            // Four triangles from the board's top edge to one point. The order of their corners
            // makes them face outward; there is no base, as the board covers it.
            m.Add({{-e, h, -0.045f}, {e, h, -0.045f}, {e, h, 0.045f}, {-e, h, 0.045f}, {0, h + 0.17f, 0}}, {{1, 0, 4}, {2, 1, 4}, {3, 2, 4}, {0, 3, 4}},
                  Paint(c * 1.15f).Soft(0));
        });
    }
    for (float y : {0.55f, 1.6f}) m.Block({0, y, -0.1f}, {1.2f, 0.07f, 0.05f}, Paint(plank * 0.8f, plank * 0.6f), 0.015f);
    // At 25 degrees the brace climbs from about 0.58 to 1.56, so it runs from the lower rail to
    // the upper one.
    m.In(Move(0, 1.07f, -0.1f) * Turn(0, 0, 25), [&] { m.Block({0, 0, 0}, {1.16f, 0.055f, 0.035f}, Paint(plank * 0.72f), 0.012f); });
    m.Bake(true, 0.6f);
    return m;
}

Shape PicketFence(int seed)
{
    Shape m = Begun(seed);
    const vec3 white = Hex(0xDCD4C0);
    // The rails span the full 2.5, so fences placed end to end join.
    for (float y : {0.28f, 0.68f}) m.Block({0, y, -0.04f}, {1.25f, 0.035f, 0.025f}, Paint(white * 0.85f));
    for (int i = 0; i < 11; i++)
    {
        // About one picket in eight is missing.
        if (m.dice() < 0.12f) continue;
        float high = 0.46f + m.dice(-0.03f, 0.03f);
        // Of the rest, about one in seven may lean by up to 16 degrees; the others stay within 2.
        m.In(Move(-1.13f + 0.226f * float(i), high, 0) * Turn(m.dice(-3, 3), 0, m.dice() < 0.15f ? m.dice(-16, 16) : m.dice(-2, 2)), [&] {
            m.Block({0, 0, 0}, {0.07f, high, 0.02f}, Paint(white * m.dice(0.9f, 1.06f), white * 0.68f));
            m.Add({{-0.07f, high, 0.02f}, {0.07f, high, 0.02f}, {0, high + 0.1f, 0}}, {{0, 1, 2}}, Paint(white * 1.06f).Soft(0));
        });
    }
    m.Bake(true, 0.4f);
    return m;
}

// 2.5 m of welded bars, 1.8 m high. A fallen fence leans on plants.
Shape WireFence(bool fallen)
{
    Shape m = Begun(fallen ? 7 : 3);
    const Paint steel(tint::metal * 1.1f, tint::rust * 0.85f);
    auto panel = [&] {
        for (float y : {0.12f, 1.0f, 1.78f}) Rod(m, {-1.22f, y, 0}, {1.22f, y, 0}, 0.03f, steel);
        for (int i = 0; i < 11; i++)
        {
            // Bar 6 is left out, which makes a hole, and bars 5 and 7 beside it are bent. A fallen
            // panel also loses bars 2 and 10.
            if (i == 6 || (fallen && i % 4 == 2)) continue;
            float x = -1.1f + 0.22f * float(i), bend = i == 5 || i == 7 ? 0.1f : 0;
            Rod(m, {x, 0.1f, 0}, {x + bend, 1.8f, bend}, 0.018f, steel, 3);
        }
    };
    // Only the panel tips over, its top ending about 0.77 above the ground. The posts are drawn
    // outside this frame and stay upright, the right one broken off at 1.1.
    m.In(fallen ? Move(0, 0.05f, 0.3f) * Turn(-66, 0, 3) : mat4(1), panel);
    for (float x : {-1.25f, 1.25f}) Rod(m, {x, -0.1f, 0}, {x, fallen && x > 0 ? 1.1f : 2, 0}, 0.055f, Paint(tint::metal, tint::rust), 5);
    m.Bake(true, 0.4f, 0.6f);
    m.Vines({-1.2f, 1.75f, 0.04f}, {-0.3f, 1.75f, 0.04f}, 9, 1.5f);
    return m;
}

}

// The picket seeds are 1 and 5. The planks are numbered by the constructor: fence-planks,
// fence-planks-2, fence-planks-3.
const Recipes fencePlanks("fence-planks", 3, PlankFence), fencePicket("fence-picket", 2, [](int i) { return PicketFence(1 + 4 * i); });
const Recipes fenceWire("fence-wire", [] { return WireFence(false); }), fallenFence("fence-wire-fallen", [] { return WireFence(true); });

}
