/*
 * Models the rooms and fittings from blocks, lofted tubes and hand-built faces. Each function
 * returns a Shape of its own around a local origin, and placing it is left to the caller. Where
 * small random differences are wanted the shape seeds its own dice first, so its look doesn't
 * depend on the others. Sizes that have to fit between shapes, such as the lid and the hole, are
 * plain numbers in both places.
 */
#include "art/pictures/props/Props.h"

// The inside of the bunker: its room, beds and shelf, the hatch and the lift.
namespace art {

static const vec3 plank = Hex(0x9A7250), iron = Hex(0x59636A);

// A room of concrete, open towards +z, with a round hole in its ceiling at 4.2 m.
Shape HatchRoom()
{
    Shape m;
    m.dice.Seed(3);
    const vec3 c = Hex(0x8E948F);
    const float y = 4.2f, r = 0.95f;
    constexpr int n = 24;
    // Joins each ring of n corners with the next one.
    auto bands = [&](const std::vector<std::function<vec3(vec2 way)>>& rings, const Paint& paint) {
        std::vector<vec3> corners;
        std::vector<ivec3> faces;
        for (const auto& ring : rings)
            for (int i = 0; i < n; i++) corners.push_back(ring({std::cos(6.2831853f * float(i) / n), std::sin(6.2831853f * float(i) / n)}));
        // Stops one ring before the end, because each corner is joined with the one n places
        // further on. Three rings make 2 * 24 squares, or 96 triangles.
        for (int a = 0; a + n < int(corners.size()); a++)
        {
            // Closes the ring: the last corner's neighbour is the first one of the same ring.
            // Corner 23 joins with 0 and corner 47 with 24, while 24 simply goes on to 25.
            int b = (a + 1) % n ? a + 1 : a + 1 - n;
            faces.insert(faces.end(), {{a, b, a + n}, {b, b + n, a + n}});
        }
        m.Add(corners, faces, paint);
    };
    auto round = [](float radius, float height) { return [=](vec2 way) { return vec3(way.x * radius, height, way.y * radius); }; };
    // Stretches a direction until its larger part is 7, which turns the circle into a square. At
    // 45 degrees both parts become 7, exactly a corner. That only works while n is a multiple of
    // 8; otherwise the ceiling's corners would be cut off.
    auto square = [=](vec2 way) { return round(7 / std::max(std::abs(way.x), std::abs(way.y)), y)(way); };
    bands({round(r, y), round(r * 2.1f, y), square}, Paint(c * 0.9f).Soft(0).Jitter(0.03f));
    bands({round(r, y + 0.2f), round(r, y)}, Paint(Hex(0x9DA6A6), Hex(0x70797B)).Soft(0.2f));
    bands({round(9, y + 0.2f), round(r, y + 0.2f)}, Paint(c));                                 // keeps the daylight out
    m.Block({0, -0.05f, 0}, {7, 0.05f, 7}, Paint(c * 0.62f));
    // This dark slab stands just behind the blocks of the back wall and shows through their
    // joints.
    m.Block({0, 2.1f, -1.75f}, {7, 2.2f, 0.06f}, Paint(c * 0.3f));
    for (float x : {-1.0f, 1.0f}) m.Block({x * 3.8f, 2.1f, 2}, {0.06f, 2.2f, 5}, Paint(c * 0.3f));
    // Odd rows are shifted by about half a block, as in a brick wall. The sizes are half sizes:
    // 0.61 against a step of 1.25 leaves a joint of 0.03, and 0.53 against 1.08 leaves 0.02.
    for (int i = -3; i <= 3; i++)
        for (int k = 0; k < 4; k++)
            m.Block({float(i) * 1.25f + (k & 1 ? 0.6f : 0), 0.55f + 1.08f * float(k), -1.55f}, {0.61f, 0.53f, 0.12f},
                    Paint(c * m.dice(0.84f, 1.02f), c * 0.75f).Jitter(0.02f), 0.02f);
    for (float x : {-1.0f, 1.0f})
        for (int i = 0; i < 4; i++)
            for (int k = 0; k < 4; k++)
                m.Block({x * 3.6f, 0.55f + 1.08f * float(k), -1 + 1.4f * float(i)}, {0.12f, 0.53f, 0.69f}, Paint(c * m.dice(0.84f, 1.02f), c * 0.75f).Jitter(0.02f),
                        0.02f);
    for (float x : {-1.5f, -1.72f, 1.9f}) m.Loft({{{x, 0, -1.34f}, 0.06f, 0.06f}, {{x, 4.2f, -1.34f}, 0.06f, 0.06f}}, 7, Paint(iron * 1.1f, tint::rust * 0.8f));
    m.Loft({{{-3.5f, 3.7f, -1.3f}, 0.09f, 0.09f}, {{3.5f, 3.7f, -1.3f}, 0.09f, 0.09f}}, 7, Paint(iron), {0, 1, 0});
    for (int i = 0; i < n; i++)
    {
        float a = 6.2831853f * (float(i) + 0.5f) / n;
        // Turn takes degrees, hence 57.3. The angle is negated because a runs from x towards z,
        // while a positive turn about y goes the other way. n is even, so the two colours still
        // alternate where the ring closes.
        m.In(Move(std::cos(a) * r * 1.14f, y - 0.02f, std::sin(a) * r * 1.14f) * Turn(0, -a * 57.3f), [&] {
            m.Block({0, 0, 0}, {0.08f, 0.025f, 0.122f}, i & 1 ? Paint(Hex(0x2E2F30)) : Paint(Hex(0xB39248)));
        });
    }
    m.Bake(false, 1.6f, 0.9f);
    return m;
}

// The lid of the hatch. Its hinge is the origin; it lies towards -x, with its wheel below.
Shape HatchLid()
{
    Shape m;
    const int n = 18;
    const vec3 c(-1.0f, 0, 0);
    // The middle is 1 unit from the hinge. With a radius of 1.04 the lid is wider than the hole of
    // 0.95 in HatchRoom and rests on its edge, while the plug added next, at most 0.86, fits into
    // it.
    m.Loft({{c, 1.04f, 1.04f}, {c + vec3(0, 0.06f, 0), 1.04f, 1.04f}, {c + vec3(0, 0.16f, 0), 0.75f, 0.75f}}, n, Paint(Hex(0x7B868A), Hex(0x59636A)));
    m.Loft({{c - vec3(0, 0.07f, 0), 0.74f, 0.74f}, {c, 0.86f, 0.86f}}, n, Paint(Hex(0x8C979B), Hex(0x76828A)));
    // Read from the right: the bar is moved 0.52 outwards, turned to its place among the six and
    // then carried to the lid's middle.
    for (int i = 0; i < 6; i++)
        m.In(Move(c) * Turn(0, float(i) * 60) * Move(0.52f, -0.085f, 0), [&] { m.Block({0, 0, 0}, {0.2f, 0.025f, 0.045f}, Paint(Hex(0x6C7780)), 0.01f); });
    const vec3 w = c - vec3(0, 0.2f, 0);
    for (int i = 0; i < 12; i++)
    {
        // 0.5236 is 30 degrees, so twelve straight pieces close the wheel's rim, each starting
        // where the one before it ends.
        float a = 0.5236f * float(i), b = a + 0.5236f;
        m.Loft({{w + vec3(std::cos(a), 0, std::sin(a)) * 0.3f, 0.03f, 0.03f}, {w + vec3(std::cos(b), 0, std::sin(b)) * 0.3f, 0.03f, 0.03f}}, 6, Paint(Hex(0xC9A548)),
               {0, 1, 0}, false);
    }
    for (float a : {0.0f, 2.09f, 4.19f})
        m.Loft({{c - vec3(0, 0.05f, 0), 0.03f, 0.03f}, {w + vec3(std::cos(a) * 0.3f, 0, std::sin(a) * 0.3f), 0.022f, 0.022f}}, 5, Paint(Hex(0xA98B45)), {0, 1, 0},
               false);
    m.Block({-0.03f, 0.02f, 0}, {0.12f, 0.06f, 0.26f}, Paint(iron), 0.02f);
    m.Bake(false, 0.4f);
    return m;
}

Shape Ladder(float h)
{
    Shape m;
    for (float x : {-0.24f, 0.24f}) m.Loft({{{x, 0, 0}, 0.025f, 0.025f}, {{x, h, 0}, 0.025f, 0.025f}}, 6, Paint(Hex(0x8D979B), Hex(0x59636A)));
    // Rungs start at 0.3 and stay below h: a ladder of 2 gets six, the last at 1.85. With h of 0.3
    // or less there are only the two rails.
    for (float y = 0.3f; y < h; y += 0.31f) m.Loft({{{-0.24f, y, 0}, 0.018f, 0.018f}, {{0.24f, y, 0}, 0.018f, 0.018f}}, 6, Paint(Hex(0x97A1A4)), {0, 1, 0}, false);
    return m;
}

// Two beds, 2 m along x.
Shape Bunk()
{
    Shape m;
    m.dice.Seed(2);
    for (float x : {-1.0f, 1.0f})
        for (float z : {-0.38f, 0.38f}) m.Loft({{{x, 0, z}, 0.03f, 0.03f}, {{x, 1.75f, z}, 0.03f, 0.03f}}, 5, Paint(iron * 1.1f, iron * 0.7f));
    for (float y : {0.42f, 1.42f})
    {
        m.Block({0, y, 0}, {1, 0.03f, 0.39f}, Paint(iron * 0.8f), 0.01f);
        m.Block({0, y + 0.09f, 0}, {0.97f, 0.07f, 0.37f}, Paint(Hex(0xB9A88A), Hex(0x8D7F67)), 0.03f);
        // Only the lower bed is made up; the upper one gets just a bundle. Layers overlap slightly
        // in height so that no gap shows between them.
        if (y < 1)
        {
            m.Block({-0.25f, y + 0.17f, 0.02f}, {0.72f, 0.04f, 0.385f}, Paint(Hex(0x5E7F80), Hex(0x48645F)), 0.03f);
            m.Block({0.76f, y + 0.2f, 0}, {0.17f, 0.06f, 0.27f}, Paint(Hex(0xD8CCB0)), 0.035f);
        }
        else
            m.Block({0.5f, y + 0.19f, 0}, {0.3f, 0.07f, 0.3f}, Paint(Hex(0x8B8A5C), Hex(0x6B6C48)), 0.03f);
    }
    m.Bake(true, 0.5f);
    return m;
}

// Two boards with tins on a wall at z = 0.
Shape Shelf()
{
    Shape m;
    m.dice.Seed(5);
    for (float y : {0.0f, 0.5f})
    {
        m.Block({0, y, 0.13f}, {0.62f, 0.02f, 0.14f}, Paint(plank, plank * 0.8f), 0.008f);
        // The step is at least 0.13 and a tin is 0.1 wide, so neighbours can't touch.
        for (float x = -0.5f; x < 0.55f; x += m.dice(0.13f, 0.2f))
        {
            // Cutting off the fraction gives 0 to 4, which stays within the five colours. 0 means
            // an empty place, about one in five, so the first colour is never used. The height is
            // drawn even then, which keeps the sequence of draws alike for both cases.
            const int k = int(m.dice(0, 4.9f));
            const vec3 c[] = {Hex(0x9DA7AC), Hex(0xB58A58), Hex(0x7F9A8C), Hex(0xC9BFA6), Hex(0x8A7460)};
            float h = m.dice(0.1f, 0.2f);
            if (k) m.Loft({{{x, y + 0.02f, 0.14f}, 0.05f, 0.05f}, {{x, y + 0.02f + h, 0.14f}, 0.05f, 0.05f}}, 8, Paint(c[k], c[k] * 0.75f));
        }
    }
    for (float x : {-0.56f, 0.56f}) m.Block({x, 0.25f, 0.03f}, {0.02f, 0.3f, 0.03f}, Paint(plank * 0.7f));
    m.Bake(false, 0.3f);
    return m;
}

// The lift as seen from inside. It opens 2.6 m wide at z = 0; the cage is towards +z.
Shape LiftFromWithin()
{
    Shape m;
    m.dice.Seed(4);
    const Paint bar(iron * 0.95f, iron * 0.7f);
    m.Block({0, -0.06f, 3.2f}, {1.75f, 0.06f, 3.4f}, Paint(iron * 0.8f), 0.02f);
    for (int i = 0; i < 9; i++) m.Block({0, 0.006f, 0.35f + 0.7f * float(i)}, {1.72f, 0.008f, 0.02f}, Paint(iron * 0.6f));
    m.Block({0, 2.78f, 3.2f}, {1.75f, 0.1f, 3.4f}, Paint(iron * 0.6f), 0.02f);
    // Both sides come from the same numbers, mirrored by x.
    for (float x : {-1.0f, 1.0f})
    {
        m.Block({x * 1.95f, 1.35f, 3.2f}, {0.18f, 1.5f, 3.4f}, Paint(tint::concrete * 0.55f));
        for (int i = 0; i < 8; i++) m.Block({x * 1.66f, 1.35f, 0.3f + 0.82f * float(i)}, {0.035f, 1.4f, 0.035f}, bar);
        for (float y : {0.55f, 1.05f, 2.05f}) m.Block({x * 1.66f, y, 3.2f}, {0.025f, 0.03f, 3.3f}, bar);
        // Pieces with a half height of 0.2 at steps of 0.4 meet without a gap, from the floor to
        // 2.8.
        for (int i = 0; i < 7; i++) m.Block({x * 1.5f, 0.2f + 0.4f * float(i), -0.02f}, {0.09f, 0.2f, 0.06f}, i & 1 ? Paint(Hex(0x2E2F30)) : Paint(Hex(0xD9B04A)));
        // The bars stand close together and alternate in depth, like a folded gate; the crossed
        // pairs below join them at six heights.
        for (int i = 0; i < 4; i++) m.Block({x * (1.38f - 0.05f * float(i)), 1.35f, 0.12f + 0.05f * float(i & 1)}, {0.012f, 1.33f, 0.014f}, bar);
        for (int k = 0; k < 6; k++)
            for (float d : {-1.0f, 1.0f})
                m.In(Move(x * 1.3f, 0.38f + 0.42f * float(k), 0.15f) * Turn(0, 0, d * 62), [&] { m.Block({0, 0, 0}, {0.16f, 0.01f, 0.01f}, bar); });
        m.Block({x * 3.3f, 1.6f, -0.1f}, {1.75f, 2.4f, 0.3f}, Paint(tint::concrete * 0.8f, tint::concrete * 0.5f));
    }
    m.Block({0, 3.2f, -0.1f}, {1.75f, 0.55f, 0.3f}, Paint(tint::concrete * 0.8f, tint::concrete * 0.6f));
    for (int i = 0; i < 8; i++) m.Block({-1.4f + 0.4f * float(i), 0.0f, -0.16f}, {0.2f, 0.02f, 0.14f}, i & 1 ? Paint(Hex(0x2E2F30)) : Paint(Hex(0xD9B04A)));
    m.Block({1.5f, 1.25f, 0.62f}, {0.07f, 0.17f, 0.1f}, Paint(Hex(0x8F9A9D)), 0.015f);
    m.Lump({1.42f, 1.32f, 0.62f}, vec3(0.035f), 0, Paint(Hex(0x9FE08A)).Glow(0.9f), 0);
    m.Bake(false, 1.4f, 0.9f);
    return m;
}

// The lift's gate with bent bars, after a lost night.
Shape BentGate()
{
    Shape m;
    m.dice.Seed(8);
    for (int i = 0; i < 7; i++)
    {
        // b is how far the bar bows out of the gate's plane, to the front or the back. The top
        // sinks by the same amount, so a bent bar doesn't look stretched: for i = 2, b is 0.24 and
        // the bar ends at 1.46 and not 1.7.
        float x = -0.6f + 0.2f * float(i), b = 0.25f * std::sin(float(i) * 0.9f);
        m.Loft({{{x, 0, 0}, 0.022f, 0.022f}, {{x + b * 0.3f, 0.8f, b}, 0.022f, 0.022f}, {{x + m.dice(-0.1f, 0.1f), 1.7f - std::abs(b), b * 0.5f}, 0.022f, 0.022f}},
               5, Paint(iron * 1.0f, iron * 0.7f));
    }
    // The crossbars sag towards the middle and bulge by 0.2, so they don't lie flat either.
    for (float y : {0.3f, 1.2f})
        m.Loft({{{-0.64f, y, 0}, 0.025f, 0.025f}, {{0, y - 0.08f, 0.2f}, 0.025f, 0.025f}, {{0.64f, y + 0.05f, 0.02f}, 0.025f, 0.025f}}, 5,
               Paint(iron * 0.9f, iron * 0.7f), {0, 1, 0});
    m.Bake(true, 0.3f);
    return m;
}

}
