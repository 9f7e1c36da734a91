/*
 * Builds small props in metres, chiefly from blocks, given by centre and half size, and from
 * lofts, which run a skin through rings along a path. Each method fills an empty shape part by
 * part and returns it, and where Bake is called it comes last, once all parts are in. The boat's
 * hull is the one part laid out corner by corner. Where a method rolls dice it seeds them first,
 * so the same call gives the same prop.
 */
#include "art/pictures/props/Props.h"

// Things that people have left behind.
namespace art {

static const vec3 plank = Hex(0x9A7250), iron = Hex(0x59636A);

Shape Backpack()
{
    Shape m;
    const vec3 roll = Hex(0xDD9F36);                     // the coat, rolled up
    const vec3 g = Hex(0x7C8A5C);
    // The second triple is half the size: this body is centred at y = 0.235 with 0.225 above and
    // below, so it stands from 0.01 to 0.46.
    m.Block({0, 0.235f, 0}, {0.175f, 0.225f, 0.105f}, Paint(g * 1.05f, Hex(0x5C6745)), 0.045f, {0.88f, 0.9f});
    m.Block({0, 0.155f, 0.115f}, {0.12f, 0.095f, 0.035f}, Paint(Hex(0x8C9A6B), Hex(0x69764C)), 0.02f);
    m.Block({0, 0.425f, 0.005f}, {0.165f, 0.04f, 0.115f}, Paint(Hex(0x6B5E3E)), 0.02f);
    for (float x : {-0.08f, 0.08f})
    {
        m.Block({x, 0.33f, 0.108f}, {0.014f, 0.12f, 0.012f}, Paint(Hex(0x57432F)));
        m.Block({x, 0.28f, 0.122f}, {0.021f, 0.018f, 0.008f}, Paint(Hex(0xC9B27A)));
    }
    m.Loft({{{-0.26f, 0.515f, 0}, 0.07f, 0.07f}, {{0.26f, 0.515f, 0}, 0.07f, 0.07f}}, 9, Paint(roll * 1.05f, roll * 0.78f), {0, 1, 0});
    for (float x : {-0.14f, 0.14f})
        m.Loft({{{x - 0.016f, 0.515f, 0}, 0.077f, 0.077f}, {{x + 0.016f, 0.515f, 0}, 0.077f, 0.077f}}, 9, Paint(Hex(0x57432F)), {0, 1, 0}, false);
    for (float x : {-1.0f, 1.0f})
        m.Loft({{{x * 0.1f, 0.42f, -0.1f}, 0.022f, 0.01f},
                {{x * 0.14f, 0.34f, -0.2f}, 0.022f, 0.01f},
                {{x * 0.15f, 0.12f, -0.19f}, 0.022f, 0.01f},
                {{x * 0.12f, 0.05f, -0.1f}, 0.02f, 0.01f}},
               4, Paint(Hex(0x57432F)), {1, 0, 0});
    m.Loft({{{0.2f, 0.2f, 0.02f}, 0.045f, 0.045f}, {{0.2f, 0.3f, 0.02f}, 0.05f, 0.05f}}, 8, Paint(Hex(0x9DA7AC), Hex(0x7B858A)));
    m.Bake(true, 0.4f);
    return m;
}

// A burning lantern, 0.36 m high.
Shape Lantern()
{
    Shape m;
    const vec3 c = Hex(0x59636A);
    m.Loft({{{0, 0, 0}, 0.1f, 0.1f}, {{0, 0.05f, 0}, 0.1f, 0.1f}, {{0, 0.08f, 0}, 0.07f, 0.07f}}, 8, Paint(c, c * 0.7f));
    for (int i = 0; i < 4; i++)
    {
        float a = 1.57f * float(i) + 0.78f;
        m.Loft({{{std::cos(a) * 0.075f, 0.07f, std::sin(a) * 0.075f}, 0.007f, 0.007f}, {{std::cos(a) * 0.075f, 0.25f, std::sin(a) * 0.075f}, 0.007f, 0.007f}}, 4,
               Paint(c));
    }
    m.Loft({{{0, 0.24f, 0}, 0.085f, 0.085f}, {{0, 0.28f, 0}, 0.07f, 0.07f}, {{0, 0.31f, 0}, 0.03f, 0.03f}}, 8, Paint(c, c * 0.8f));
    for (int i = 0; i < 6; i++)
    {
        // Six steps of 0.52 make 3.12, just short of half a turn, so the handle arches from x =
        // 0.09 to about -0.09, and each piece starts where the last one ended.
        float a = 0.52f * float(i), b = a + 0.52f;
        m.Loft({{{std::cos(a) * 0.09f, 0.27f + std::sin(a) * 0.12f, 0}, 0.006f, 0.006f}, {{std::cos(b) * 0.09f, 0.27f + std::sin(b) * 0.12f, 0}, 0.006f, 0.006f}}, 4,
               Paint(c), {0, 0, 1}, false);
    }
    m.Loft({{{0, 0.08f, 0}, 0.055f, 0.055f}, {{0, 0.15f, 0}, 0.066f, 0.066f}, {{0, 0.24f, 0}, 0.05f, 0.05f}}, 8,
               Paint(Hex(0xFFA04E), Hex(0xFF7A2E)).Glow(0.62f).Soft(0.5f));
    return m;
}

Shape Mug()
{
    Shape m;
    m.Loft({{{0, 0, 0}, 0.045f, 0.045f}, {{0, 0.1f, 0}, 0.05f, 0.05f}}, 9, Paint(Hex(0xC9C2B0), Hex(0x8E8878)));
    m.Loft({{{0.05f, 0.08f, 0}, 0.01f, 0.01f}, {{0.085f, 0.05f, 0}, 0.01f, 0.01f}, {{0.05f, 0.02f, 0}, 0.01f, 0.01f}}, 4, Paint(Hex(0xB9B2A0)), {0, 0, 1});
    return m;
}

Shape Toolbox()
{
    Shape m;
    m.dice.Seed(2);
    m.Block({0, 0.12f, 0}, {0.26f, 0.12f, 0.13f}, Paint(Hex(0x5E8488), Hex(0x3F5D62)), 0.02f);
    for (float x : {-0.2f, 0.2f}) m.Block({x, 0.3f, 0}, {0.015f, 0.08f, 0.015f}, Paint(iron));
    m.Loft({{{-0.2f, 0.38f, 0}, 0.018f, 0.018f}, {{0.2f, 0.38f, 0}, 0.018f, 0.018f}}, 6, Paint(plank), {0, 1, 0});
    // The tool is built upright about its own origin and then tipped by 74 degrees as one piece,
    // so shaft and head stay joined.
    m.In(Move(0.05f, 0.26f, 0.02f) * Turn(0, 12, 74), [&] {
        m.Loft({{{0, -0.2f, 0}, 0.016f, 0.016f}, {{0, 0.12f, 0}, 0.016f, 0.016f}}, 5, Paint(Hex(0xC6A274)));
        m.Block({0, 0.15f, 0}, {0.07f, 0.03f, 0.03f}, Paint(tint::metal * 1.2f), 0.01f);
    });
    m.Bake(true, 0.3f);
    return m;
}

// A fence, 2.4 m along x.
Shape Fence(int seed)
{
    Shape m;
    m.dice.Seed(uint32_t(seed * 13 + 1));
    const vec3 c = Hex(0x857868);
    // There is a post at the left end only. Pieces set 2.4 apart close each other, and the last
    // one in a row ends without a post.
    m.Block({-1.2f, 0.55f, 0}, {0.06f, 0.65f, 0.06f}, Paint(c, c * 0.6f), 0.015f);
    for (float y : {0.5f, 0.95f})
        m.In(Move(0, y, 0.05f) * Turn(0, 0, m.dice(-3, 3)), [&] { m.Block({0, 0, 0}, {1.24f, 0.06f, 0.025f}, Paint(c * m.dice(0.9f, 1.1f), c * 0.8f), 0.01f); });
    m.Bake(true, 0.4f);
    return m;
}

// A jetty, 1.5 m wide, from z = 0 to z = -9, with its boards at y = 0.
Shape Jetty()
{
    Shape m;
    m.dice.Seed(12);
    // Boards are 0.27 deep at steps of 0.3, which leaves gaps of about 0.03. Two are left out as
    // holes, near z = -5.25 and z = -7.35.
    for (int i = 0; i < 30; i++)
        if (i != 17 && i != 24)
            m.In(Move(m.dice(-0.04f, 0.04f), m.dice(-0.012f, 0.012f), -0.15f - 0.3f * float(i)) * Turn(0, m.dice(-2, 2), m.dice(-1.5f, 1.5f)), [&] {
                vec3 c = mix(plank, Hex(0x8F8A7C), m.dice(0.2f, 0.9f)) * m.dice(0.8f, 1.05f);
                m.Block({0, 0, 0}, {0.75f, 0.03f, 0.135f}, Paint(c, c * 0.8f).Jitter(0.04f), 0.01f);
            });
    // Five pairs of posts, from z = -0.6 to -9. The limit of -9.2 lies beyond the last pair, so
    // rounding in the repeated subtraction can't drop it.
    for (float z = -0.6f; z > -9.2f; z -= 2.1f)
        for (float x : {-0.78f, 0.78f})
        {
            const float h = m.dice(0.3f, 0.6f);
            m.Loft({{{x, -1.6f, z}, 0.09f, 0.09f}, {{x, h, z}, 0.08f, 0.08f}}, 6, Paint(Hex(0x7E7566), Hex(0x4F4A42)));
        }
    // The beams' tops are at -0.1 + 0.07 = -0.03, just where the boards' undersides are.
    for (float x : {-0.6f, 0.6f}) m.Block({x, -0.1f, -4.5f}, {0.05f, 0.07f, 4.5f}, Paint(plank * 0.6f));
    m.Bake(false, 0.4f);
    return m;
}

// A boat, 3 m along z, with its bow towards -z and its keel at y = 0.
Shape Boat()
{
    Shape m;
    m.dice.Seed(3);
    // Five cross sections from stern to bow: z, half width, and height of the upper edge. The
    // three arrays go together by index, and the loops below count on five entries.
    const float z[] = {1.5f, 0.8f, -0.2f, -1, -1.6f}, w[] = {0.5f, 0.64f, 0.62f, 0.42f, 0.03f}, h[] = {0.5f, 0.48f, 0.47f, 0.55f, 0.7f};
    std::vector<vec3> v;
    std::vector<ivec3> f;
    for (int i = 0; i < 5; i++)
    {
        v.push_back({-w[i], h[i], z[i]});
        v.push_back({-w[i] * 0.68f, 0.08f, z[i]});
        v.push_back({w[i] * 0.68f, 0.08f, z[i]});
        v.push_back({w[i], h[i], z[i]});
    }
    for (int i = 0; i < 4; i++)
        for (int k = 0; k < 3; k++)
        {
            // Each section has four corners, so corner k of section i is i * 4 + k, and three
            // strips join two sections: left side, floor, right side. For i = 1 and k = 2 the
            // strip uses corners 6, 7, 10 and 11.
            int a = i * 4 + k;
            f.push_back({a, a + 4, a + 1});
            f.push_back({a + 1, a + 4, a + 5});
        }
    // Two triangles close the stern. The bow, only 0.06 wide, is left without.
    f.push_back({0, 1, 2});
    f.push_back({0, 2, 3});
    m.Add(v, f, Paint(Hex(0x6F9296), Hex(0x41595C)).Soft(0.15f).Jitter(0.05f));
    for (int i = 0; i < 4; i++)
        for (float s : {-1.0f, 1.0f})
            m.Loft({{{s * w[i], h[i], z[i]}, 0.035f, 0.03f}, {{s * w[i + 1], h[i + 1], z[i + 1]}, 0.035f, 0.03f}}, 4, Paint(Hex(0xB99A70)), {0, 1, 0});
    for (float q : {0.9f, -0.3f}) m.Block({0, 0.34f, q}, {0.45f, 0.025f, 0.13f}, Paint(Hex(0xB08A62)), 0.01f);
    m.Loft({{{0.2f, 0.5f, 1.3f}, 0.022f, 0.022f}, {{-0.1f, 0.46f, -0.9f}, 0.02f, 0.02f}}, 5, Paint(Hex(0xC6A878)), {0, 1, 0});
    m.Block({-0.13f, 0.46f, -1.1f}, {0.07f, 0.012f, 0.22f}, Paint(Hex(0xC6A878)));
    m.Bake(false, 0.5f);
    return m;
}

}
