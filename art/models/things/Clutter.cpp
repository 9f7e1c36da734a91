/*
 * Builds the clutter that lies about: barrels, a pallet, tyres, a cone, firewood, a guidepost and
 * a crate. Each model is a recipe, a name with a lambda that puts the shape together from simple
 * parts and bakes it. The crate differs: it is joined from two finished models that it asks for by
 * name.
 */
#include "art/models/Kit.h"

namespace art {

static const vec3 plank = Hex(0x9A7250), pale = Hex(0xB08A62), iron = Hex(0x59636A);

static Shape Barrel(vec3 c)
{
    Shape m;
    // The radius jumps from 0.3 to 0.325 and back within 0.06 of height, at 0.3 and again at 0.6:
    // these are the two hoops.
    m.Loft({{{0, 0, 0}, 0.29f, 0.29f},
            {{0, 0.03f, 0}, 0.31f, 0.31f},
            {{0, 0.28f, 0}, 0.3f, 0.3f},
            {{0, 0.3f, 0}, 0.325f, 0.325f},
            {{0, 0.33f, 0}, 0.3f, 0.3f},
            {{0, 0.57f, 0}, 0.3f, 0.3f},
            {{0, 0.6f, 0}, 0.325f, 0.325f},
            {{0, 0.63f, 0}, 0.3f, 0.3f},
            {{0, 0.87f, 0}, 0.31f, 0.31f},
            {{0, 0.9f, 0}, 0.29f, 0.29f}},
           10, Paint(c, mix(c, tint::rust, 0.7f)).Soft(0.3f));
    m.Cover(0, tint::rust, 0.75f, 0.5f);
    m.Bake(true, 0.5f);
    return m;
}

const Recipes pallet("pallet", [] {
    Shape m = Begun(2);
    // The centres are 0.2 apart and a slat is 0.16 wide, which leaves gaps of 0.04.
    for (int i = 0; i < 6; i++) m.Block({-0.5f + 0.2f * float(i), 0.14f, 0}, {0.08f, 0.018f, 0.55f}, Paint(pale * m.dice(0.75f, 1.05f)), 0.008f);
    for (float z : {-0.45f, 0.0f, 0.45f}) m.Block({0, 0.07f, z}, {0.58f, 0.05f, 0.05f}, Paint(plank * 0.7f));
    m.Bake(true, 0.3f);
    return m;
});

const Recipes tyres("tyres", [] {
    Shape m = Begun(2);
    auto ring = [&](mat4 at) {
        m.In(at, [&] {
            std::vector<vec3> v;
            std::vector<ivec3> f;
            const int n = 12, q = 6;
            for (int i = 0; i < n; i++)
                for (int k = 0; k < q; k++)
                {
                    float a = 6.2831853f * float(i) / n, b = 6.2831853f * float(k) / q;
                    // `a` goes round the tyre and `b` round its tube. The radius stays within 0.2
                    // to 0.4 and the height within 0 to 0.22, hence the steps of 0.22 in the stack
                    // below.
                    float R = 0.3f + 0.1f * std::cos(b);
                    v.push_back({std::cos(a) * R, 0.11f + 0.11f * std::sin(b), std::sin(a) * R});
                }
            for (int i = 0; i < n; i++)
                for (int k = 0; k < q; k++)
                {
                    // Both directions wrap by modulo, so the last ring joins the first: i = 11
                    // takes c and d from ring 0.
                    int a = i * q + k, b = i * q + (k + 1) % q, c = (i + 1) % n * q + k, d = (i + 1) % n * q + (k + 1) % q;
                    f.push_back({a, b, c}), f.push_back({b, d, c});
                }
            m.Add(v, f, Paint(Hex(0x3A3B3C), Hex(0x2A2A2B)).Soft(0.4f));
        });
    };
    // The last tyre is rolled by 74 degrees and then turned by 20. Its pivot is at 0.36 because
    // its lowest point then comes to about 0.006, just on the ground.
    ring(Move(0, 0, 0)), ring(Move(0.05f, 0.22f, 0.03f)), ring(Move(0.02f, 0.44f, 0)), ring(Move(0.75f, 0, 0.25f)),
        ring(Move(0.62f, 0.36f, -0.32f) * Turn(0, 20) * Turn(0, 0, 74));
    m.Bake(true, 0.4f);
    return m;
});

const Recipes cone("cone", [] {
    Shape m;
    m.Block({0, 0.02f, 0}, {0.17f, 0.02f, 0.17f}, Paint(Hex(0xC05A30)), 0.01f);
    m.Loft({{{0, 0.04f, 0}, 0.12f, 0.12f}, {{0, 0.22f, 0}, 0.08f, 0.08f}}, 8, Paint(Hex(0xD0673A)));
    m.Loft({{{0, 0.22f, 0}, 0.08f, 0.08f}, {{0, 0.34f, 0}, 0.055f, 0.055f}}, 8, Paint(Hex(0xE6DFD0)));
    m.Loft({{{0, 0.34f, 0}, 0.055f, 0.055f}, {{0, 0.5f, 0}, 0.022f, 0.022f}}, 8, Paint(Hex(0xD0673A)));
    m.Bake(true, 0.3f);
    return m;
});

const Recipes firewood("firewood", [] {
    Shape m = Begun(6);
    for (int i = 0; i < 6; i++)
    {
        // Three logs, then two, then one. Half a place of shift per layer puts them over the
        // hollows: z is -0.19, 0 and 0.19, then -0.095 and 0.095, then 0. Neighbours in two layers
        // are about 0.182 apart, just more than two radii of 0.09.
        int layer = i < 3 ? 0 : i < 5 ? 1 : 2, place = i < 3 ? i : i < 5 ? i - 3 : 0;
        vec3 at(m.dice(-0.04f, 0.04f), 0.09f + 0.155f * float(layer), 0.19f * float(place) + 0.095f * float(layer) - 0.19f);
        m.In(Move(at) * Turn(0, m.dice(-3, 3)), [&] {
            m.Loft({{{-0.42f, 0, 0}, 0.09f, 0.09f}, {{0.42f, 0, 0}, 0.085f, 0.085f}}, 7, Paint(tint::wood * 0.9f, tint::soil * 0.7f), {0, 1, 0});
            for (float end : {-1.0f, 1.0f})
                m.Loft({{{0.42f * end, 0, 0}, 0.075f, 0.075f}, {{0.428f * end, 0, 0}, 0.07f, 0.07f}}, 7, Paint(Hex(0xC6A274)), {0, 1, 0});
        });
    }
    m.Bake(true, 0.3f);
    return m;
});

// Two boards on a post: one to either side of the way.
const Recipes guidepost("guidepost", [] {
    Shape m = Begun(12);
    m.Loft({{{0, -0.2f, 0}, 0.09f, 0.09f}, {{0.02f, 1, 0}, 0.075f, 0.075f}, {{-0.01f, 2.05f, 0}, 0.065f, 0.065f}}, 6, Paint(tint::wood * 0.85f, tint::soil * 0.7f), {0, 0, 1});
    auto board = [&](float y, float turn, float side) {
        m.In(Move(0, y, 0) * Turn(0, turn, 3 * side), [&] {
            m.Block({0.22f * side, 0, 0.09f}, {0.42f, 0.13f, 0.025f}, Paint(tint::wood * 1.2f, tint::wood).Jitter(0.08f), 0.01f);
            // The tip is a square on its corner, half sunk in the board's end. Half its diagonal
            // is 0.092 * 1.414 = 0.13, the board's half height, so the edges meet.
            m.In(Move(0.64f * side, 0, 0.09f) * Turn(0, 0, 45), [&] { m.Block({0, 0, 0}, {0.092f, 0.092f, 0.024f}, Paint(tint::wood * 1.2f, tint::wood)); });
            m.Block({0.22f * side, 0.01f, 0.12f}, {0.26f, 0.022f, 0.006f}, Paint(Hex(0xD9C26A)));
        });
    };
    board(1.78f, 12, 1);
    board(1.42f, -14, -1);
    m.Bake();
    return m;
});

const Recipes furniture{{
    {"crate", [] {                                       // a box that nobody opens
         Shape m;
         m.Add(Made("box"), Grow(1.15f));
         // The hinge of "box": its rim is at 0.04 + 2 * 0.3 and its back at -0.4. Grow stands on
         // the left, so it scales this offset too. A change to the size of "box" must be repeated
         // here.
         m.Add(Made("box-lid"), Grow(1.15f) * Move(0, 0.64f, -0.4f));
         return m;
     }},
    {"barrel", [] { return Barrel(Hex(0x4F7378)); }},
    {"barrel-red", [] { return Barrel(Hex(0xA25A3A)); }},
}};

}
