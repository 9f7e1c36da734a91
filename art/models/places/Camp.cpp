/*
 * Builds the models of the camp. Each maker begins a Shape with a seed, adds cloth, poles and
 * blocks, bakes it and returns it. Single models are registered by name where they are written;
 * those with variants are plain functions, named in the table at the end. The mast and its
 * pennants are two models that both take the stakes from PennantStake, so they fit together only
 * when placed at the same spot and turned alike.
 */
#include "art/models/Parts.h"
#include <algorithm>

// A travellers' camp: pale canvas, lashed poles, strings of pennants. Whoever pitched it left in a hurry.
namespace art {
namespace {

const vec3 canvas = Hex(0xD8C8A4), shade = Hex(0xA08C68), brick = Hex(0xA2573F), sea = Hex(0x4E7F80), pole = Hex(0x9A7250), rope = Hex(0xC7B28C);

// A ridge tent, 2.8 by 3.6 m and 1.8 m high, open in front; the band along its foot tells its owner.
Shape Tent(vec3 band, int seed)
{
    Shape m = Begun(seed);
    const float half = 1.4f, length = 1.75f, ridge = 1.8f;
    std::vector<std::vector<vec3>> cloth;
    for (int i = 0; i < 5; i++)
    {
        // Rows 1 and 3 hang 7 cm lower and a little narrower. The two end rows and the middle one
        // keep their full height, so the back wall meets the ridge at exactly 1.8.
        float z = -length + length * 2 * float(i) / 4, sag = i % 2 ? 0.07f : 0;
        std::vector<vec3> row;
        for (vec2 p : {vec2(1.05f, 0.3f), vec2(0.62f, 0.92f), vec2(0, ridge), vec2(-0.62f, 0.92f), vec2(-1.05f, 0.3f)})
            row.push_back({p.x * half * (1 - sag), p.y - sag, z});
        cloth.push_back(row);
    }
    AddSheet(m, cloth, Paint(canvas * 1.05f, shade).Soft(0.15f).Jitter(0.04f));
    for (float side : {1.0f, -1.0f})                     // the band, and the ropes to their pegs
        for (int i = 0; i + 1 < 5; i++)
        {
            // The cloth ends at x = 1.05 * 1.4 = 1.47 and y = 0.3. The band starts on the ground
            // at 1.596 and leans in by 0.13, so its upper edge comes to 1.466 and 0.31, right
            // where the cloth begins.
            vec3 a(side * 1.14f * half, 0, -length + length * 0.5f * float(i)), b = a + vec3(0, 0, length * 0.5f), up(-side * 0.13f, 0.31f, 0);
            m.Add({a, b, b + up, a + up}, {{0, 1, 2}, {0, 2, 3}}, Paint(band, band * 0.75f).Soft(0));
            // Ropes go only to rows 0 and 2, at z = -1.75 and 0. They start at the bend of the
            // cloth, x = 0.62 * 1.4 and y = 0.92, and rows 1 and 3 sag away from that point.
            if (i % 2) continue;
            const vec3 peg = a + vec3(side * 0.75f, 0, 0);
            Rod(m, {side * 0.62f * half, 0.92f, a.z}, peg + vec3(0, 0.08f, 0), 0.016f, Paint(rope), 3);
            Rod(m, peg - vec3(side * 0.03f, 0.1f, 0), peg + vec3(side * 0.03f, 0.14f, 0), 0.03f, Paint(pole), 4);
        }
    m.Add({{-1.05f * half, 0, -length}, {1.05f * half, 0, -length}, {0, ridge, -length}}, {{0, 2, 1}}, Paint(canvas * 0.9f, shade * 0.8f).Soft(0));
    m.Add({{-0.9f * half, 0.02f, 0.5f}, {0.9f * half, 0.02f, 0.5f}, {0, 1.5f, 0.5f}}, {{0, 1, 2}}, Paint(Hex(0x3A322A)).Soft(0));                   // dark inside
    for (float side : {1.0f, -1.0f})                     // flaps, thrown open
        m.Add({{side * 1.05f * half, 0.02f, length}, {0, ridge, length}, {side * 1.0f, 0.9f, length + 0.28f}, {side * 1.5f, 0.05f, length + 0.55f}},
              {{0, 1, 2}, {0, 2, 3}}, Paint(canvas * 1.08f, canvas * 0.8f).Soft(0));
    Rod(m, {0, 0, length + 0.03f}, {0.04f, ridge + 0.25f, length + 0.03f}, 0.04f, Paint(pole), 5);
    Rod(m, {0, 0, -length}, {0, ridge + 0.2f, -length}, 0.04f, Paint(pole), 5);
    m.Block({0.62f, 1.05f, -0.6f}, {0.2f, 0.02f, 0.2f}, Paint(sea));
    m.Bake(true, 0.9f);
    return m;
}

// The same tent after a fight: it has fallen down.
const Recipes tentFallen("tent-fallen", [] {
    Shape m = Begun(8);
    std::vector<std::vector<vec3>> cloth;
    for (int i = 0; i < 7; i++)
    {
        std::vector<vec3> row;
        for (int k = 0; k < 7; k++)
        {
            // `edge` counts the grid steps to the nearest border; 0 marks the rim, which stays on
            // the ground.
            float x = 1.6f - 3.2f * float(k) / 6, z = -1.8f + 3.6f * float(i) / 6, edge = std::min({float(i), float(k), float(6 - i), float(6 - k)});
            // Axes turned to follow the fallen ridge: `along` grows towards the raised end,
            // `aside` runs across. At i = 1, k = 1 the point is x = 1.07, z = -1.2, so along is
            // 1.6, aside 0.13 and the lift 1.12 * 0.89, about 1 m. It fades to nothing 1.2 m to
            // either side.
            float along = 0.6f * x - 0.8f * z, aside = 0.8f * x + 0.6f * z;          // the ridge pole still lifts one end
            float y = edge < 0.5f ? 0.01f : 0.16f + 0.1f * Noise(x * 1.9f, z * 1.7f) + std::max(0.0f, 0.45f + 0.42f * along) * std::max(0.0f, 1 - std::abs(aside) / 1.2f);
            row.push_back({x + 0.2f * Noise(z * 2, x), y, z + 0.2f * Noise(x * 2, z + 5)});
        }
        cloth.push_back(row);
    }
    AddSheet(m, cloth, Paint(canvas * 1.08f, canvas * 0.85f).Soft(0.15f));
    // Has to run before the poles are added, as it goes over all triangles in the shape. Leaving
    // the noise aside, triangles in the outer ring of cells have their middle at 0.78 or more of
    // the half width and those further in at 0.56 or less, so 0.74 parts them.
    for (Triangle& t : m.triangles)                      // the band along its foot
        if (vec3 p = t.Middle(); std::max(std::abs(p.x) / 1.6f, std::abs(p.z) / 1.8f) > 0.74f)
            for (vec3& color : t.color) color = brick * 0.95f;
    Rod(m, {0.85f, 0, -1.15f}, {0.95f, 1.75f, -1.35f}, 0.04f, Paint(pole), 5);
    Rod(m, {-1.9f, 0.06f, 1.2f}, {-0.2f, 0.1f, 2.1f}, 0.04f, Paint(pole), 5);
    m.Bake(true, 0.8f);
    return m;
});

// Hoops over 6 by 4 m, the cloth left only on the far half: one sees who stands in it.
const Recipes campHall("camp-hall", [] {
    Shape m = Begun(15);
    // The angle starts at the foot towards z and ends at the far one: 0 gives z = 2.1, a quarter
    // turn the top at y = 2.7, and 3.14 gives z = -2.1.
    auto hoop = [](float x, float angle) { return vec3(x, 0.1f + 2.6f * std::sin(angle), 2.1f * std::cos(angle)); };
    // The fourth hoop has lost its first three pieces, so it begins only at 3/8 of the half
    // circle, or 1.18.
    for (int i = 0; i < 5; i++)
        for (int k = 0; k < 8; k++)
            if (i != 3 || k > 2)
                Rod(m, hoop(-3 + 1.5f * float(i), 3.14159f * float(k) / 8), hoop(-3 + 1.5f * float(i), 3.14159f * float(k + 1) / 8), 0.05f, Paint(pole * 1.05f),
                        5);
    // The lower bar stops at x = 0, because the next hoop is broken off at that angle; the upper
    // one finds all five hoops and runs the full length.
    for (float angle : {0.9f, 1.5f})                     // high enough to walk in below them
        Rod(m, hoop(-3, angle), hoop(angle < 1 ? 0 : 3, angle), 0.04f, Paint(pole * 0.95f), 5);
    std::vector<std::vector<vec3>> cloth;
    for (int i = 0; i < 9; i++)
    {
        std::vector<vec3> row;
        // The cloth climbs from the far foot at 3.14 to about 1.75, just short of the top, and
        // leaves the side towards z open. Even rows fall on the hoops and are pushed out by 2
        // percent; odd rows lie between hoops and are drawn in, so the cloth sags there.
        float x = 3 - 0.75f * float(i), torn = 1.75f + 0.25f * Noise(float(i) * 1.3f, 2);
        for (int k = 0; k < 6; k++) row.push_back(hoop(x, mix(3.14f, torn, float(k) / 5)) * (i % 2 ? 0.98f : 1.02f));
        cloth.push_back(row);
    }
    AddSheet(m, cloth, Paint(canvas * 1.05f, shade * 0.9f).Soft(0.2f).Jitter(0.04f));
    for (int i = 0; i < 8; i++)                          // its lower hem
        m.Block({-2.63f + 0.75f * float(i), 0.3f, -2.02f}, {0.36f, 0.27f, 0.02f}, Paint(i & 1 ? canvas : brick, (i & 1 ? canvas : brick) * 0.75f));
    m.Bake(true, 1);
    return m;
});

vec3 PennantStake(int i)
{
    // The stakes stand at 45, 135, 225 and 315 degrees on an ellipse. The point returned is where
    // the string is tied, 1.5 m up; stake 0 comes to about x = 3.5, z = 2.8.
    const float a = 0.785f + 1.5708f * float(i);
    return {std::cos(a) * 4.9f, 1.5f, std::sin(a) * 3.9f};
}
// The landmark: lashed poles, and four stakes 5 m away.
const Recipes campMast("camp-mast", [] {
    Shape m = Begun(5);
    for (int i = 0; i < 3; i++)
    {
        // Each pole leans across the middle to the opposite side. They meet the axis at 0.75 /
        // 0.87 of their height, about 3.8 m, and the rope is wound just below.
        float a = float(i) * 2.094f + 0.4f;
        Rod(m, {std::cos(a) * 0.75f, 0, std::sin(a) * 0.75f}, {-std::cos(a) * 0.12f, 4.4f, -std::sin(a) * 0.12f}, 0.075f, Paint(pole, tint::soil * 0.8f), 6);
    }
    AddTube(m, {{0, 3.3f, 0, 0.2f}, {0, 3.6f, 0, 0.18f}}, 7, Paint(rope));
    AddTube(m, {{0, 1.35f, 0, 0.62f}, {0, 1.42f, 0, 0.62f}}, 9, Paint(pole * 1.1f));   // a shelf with a lantern
    // Multiplying by (1, 0, 1) drops the tie point to the ground for the foot; the head stands 0.1
    // above the tie.
    for (int i = 0; i < 4; i++)
        Rod(m, PennantStake(i) * vec3(1, 0, 1), PennantStake(i) + vec3(0, 0.1f, 0), 0.05f, Paint(pole, tint::soil * 0.8f), 5);
    m.Bake(true, 0.5f);
    // Added after Bake, so that step does not touch the lantern. Its foot is the top of the shelf,
    // at 1.42.
    AddTube(m, {{0, 1.42f, 0, 0.1f}, {0, 1.72f, 0, 0.08f}}, 6, Paint(Hex(0xFF8A38)).Glow(0.36f));
    return m;
});
// Strings of pennants, which run down from the mast to the stakes.
const Recipes campPennants("camp-pennants", [] {
    Shape m = Begun(5);
    const vec3 colors[] = {brick, canvas * 1.1f, sea, canvas * 1.1f};
    for (int i = 0; i < 4; i++)
    {
        const vec3 top(0, 3.9f, 0), stake = PennantStake(i);
        // A straight line with a sag that vanishes at both ends. Halfway down it is (3.9 + 1.5) /
        // 2 - 0.55 = 2.15 m up.
        auto at = [&](float share) { return mix(top, stake, share) - vec3(0, 0.55f * std::sin(share * 3.14159f), 0); };
        const int count = 13;
        for (int k = 0; k < count; k++)
        {
            vec3 from = at(float(k) / count), to = at(float(k + 1) / count);
            Rod(m, from, to, 0.014f, Paint(rope), 3);
            vec3 low = mix(from, to, 0.5f) + vec3(m.dice(-0.06f, 0.06f), -0.36f, m.dice(-0.06f, 0.06f));
            // The piece next to the mast stays bare, and a low roll leaves a gap further down.
            // Adding i shifts the colours from string to string.
            if (k > 0 && m.dice() > 0.08f) m.Add({mix(from, to, 0.1f), mix(from, to, 0.9f), low}, {{0, 1, 2}}, Paint(colors[(k + i) % 4]).Soft(0).Leaf(0.4f), true);
        }
    }
    m.Bake(true, 0.5f);
    return m;
});

// A wall of sandbags, 2.2 m long and as high as a hip.
Shape Sandbags(bool bent)
{
    Shape m = Begun(bent ? 3 : 2);
    for (int row = 0; row < 3; row++)
        for (int i = 0; i < 5 - (row == 2); i++)
        {
            // The second layer is shifted by 0.45 of a step, so its joints do not lie over those
            // below. In the bent wall the bag at 0.89 moves back by 0.42 * 0.89 * 0.89 = 0.33 m
            // and turns by 34 degrees, close to the slope of the curve there.
            float along = -0.95f + 0.46f * (float(i) + (row % 2 ? 0.45f : 0)), bow = bent ? 0.42f * along * along : 0;
            m.In(Move(along, 0.14f + 0.24f * float(row), -bow) * Turn(0, (bent ? along * 38 : 0) + m.dice(-5, 5), m.dice(-3, 3)), [&] {
                m.Loft({{{-0.28f, 0, 0}, 0.1f, 0.07f}, {{-0.16f, 0, 0}, 0.19f, 0.14f}, {{0.16f, 0.01f, 0}, 0.19f, 0.14f}, {{0.28f, 0, 0}, 0.1f, 0.07f}}, 6,
                       Paint(Hex(0xC4B38A) * m.dice(0.88f, 1.08f), Hex(0x8A7A5C)).Soft(0.45f), {0, 1, 0});
            });
        }
    m.Bake(true, 0.4f);
    return m;
}

// Striped cloth between stakes, 3 m long: low enough to look over.
Shape Windbreak(vec3 stripe)
{
    Shape m = Begun(11);
    // 9.4 is almost three times pi, so the cloth makes one and a half waves and crosses the middle
    // line at each third of its length, which is where the four stakes stand.
    auto at = [](float share) { return vec3(-1.5f + 3 * share, 0, 0.35f * std::sin(share * 9.4f)); };
    for (int i = 0; i < 12; i++)
    {
        vec3 a = at(float(i) / 12), b = at(float(i + 1) / 12), up(0, 1.05f, 0);
        vec3 color = i % 4 < 2 ? canvas * 1.05f : stripe;
        m.Add({a + vec3(0, 0.08f, 0), b + vec3(0, 0.08f, 0), b + up, a + up}, {{0, 1, 2}, {0, 2, 3}}, Paint(color, color * 0.74f).Soft(0));
    }
    for (int i = 0; i < 4; i++) Rod(m, at(float(i) / 3), at(float(i) / 3) + vec3(0.02f, 1.25f, 0), 0.035f, Paint(pole, tint::soil * 0.8f), 5);
    m.Bake(true, 0.5f);
    return m;
}

// A field bed with a blanket thrown back.
const Recipes cot("cot", [] {
    Shape m = Begun(2);
    for (float x : {-0.38f, 0.38f}) Rod(m, {x, 0.4f, -0.95f}, {x, 0.4f, 0.95f}, 0.035f, Paint(pole), 5);
    // Both values of x at one z make a pair of legs that cross under the bed.
    for (float z : {-0.75f, 0.0f, 0.75f})
        for (float x : {-1.0f, 1.0f}) Rod(m, {x * 0.36f, 0.4f, z}, {-x * 0.36f, 0, z}, 0.025f, Paint(pole * 0.85f));
    m.Block({0, 0.4f, 0}, {0.37f, 0.03f, 0.93f}, Paint(canvas, shade));
    m.Block({0, 0.47f, 0.35f}, {0.41f, 0.05f, 0.5f}, Paint(brick, brick * 0.75f), 0.03f);
    m.Block({0.04f, 0.47f, -0.72f}, {0.26f, 0.06f, 0.15f}, Paint(canvas * 1.12f), 0.03f);
    m.Bake(true, 0.4f);
    return m;
});

// Where they planned the next day: a board on trestles with a map, mugs and a radio.
const Recipes campTable("camp-table", [] {
    Shape m = Begun(6);
    for (int i = 0; i < 4; i++) m.Block({0, 0.76f, -0.36f + 0.24f * float(i)}, {0.95f, 0.025f, 0.115f}, Paint(pole * m.dice(0.95f, 1.2f)));
    for (float x : {-0.7f, 0.7f})
        for (float z : {-1.0f, 1.0f}) Rod(m, {x, 0.75f, z * 0.1f}, {x, 0, z * 0.4f}, 0.03f, Paint(pole * 0.8f));
    // Each layer of the map ends a few millimetres above the one below, because faces at the same
    // height would flicker through each other.
    m.In(Move(0.1f, 0.795f, 0.02f) * Turn(0, 12), [&] {
        m.Block({0, 0, 0}, {0.42f, 0.008f, 0.3f}, Paint(Hex(0xE0D3AE)));
        m.Block({-0.08f, 0.01f, 0.03f}, {0.2f, 0.006f, 0.13f}, Paint(tint::grass * 1.1f));
        m.Block({0.1f, 0.012f, -0.02f}, {0.03f, 0.006f, 0.26f}, Paint(Hex(0x5F93A0)));
    });
    m.Block({-0.68f, 0.91f, -0.12f}, {0.19f, 0.13f, 0.1f}, Paint(sea * 0.9f, sea * 0.6f), 0.02f);
    Rod(m, {-0.55f, 1, -0.12f}, {-0.38f, 1.5f, -0.2f}, 0.012f, Paint(tint::metal), 3);
    for (vec2 p : {vec2(0.72f, 0.2f), vec2(0.62f, -0.24f)}) AddTube(m, {{p.x, 0.78f, p.y, 0.05f}, {p.x, 0.89f, p.y, 0.05f}}, 7, Paint(brick * 1.1f));
    m.Bake(true, 0.5f);
    return m;
});

// A cart on two wheels, still loaded.
const Recipes cartModel("cart", [] {
    Shape m = Begun(13);
    const Paint board(pole * 1.1f, pole * 0.75f);
    // Only the bed, its shafts and its load are tipped. The wheels are added outside this frame,
    // 0.5 m up with a radius of 0.5, so they just touch the ground.
    m.In(Move(0, 0.62f, 0) * Turn(9), [&] {
        m.Block({0, 0, 0}, {0.7f, 0.05f, 1.15f}, board);
        for (float x : {-0.7f, 0.7f}) m.Block({x, 0.2f, 0}, {0.03f, 0.17f, 1.15f}, board);
        m.Block({0, 0.2f, -1.12f}, {0.7f, 0.17f, 0.03f}, board);
        for (float x : {-0.55f, 0.55f}) Rod(m, {x, 0, 1.1f}, {x * 0.9f, 0.02f, 2.5f}, 0.04f, board);
        m.Lump({-0.15f, 0.35f, -0.5f}, {0.5f, 0.36f, 0.45f}, 1, Paint(canvas, shade).Soft(0.4f), 0.08f);
        m.Lump({0.2f, 0.28f, 0.35f}, {0.42f, 0.27f, 0.42f}, 1, Paint(sea, sea * 0.65f).Soft(0.4f), 0.08f);
        AddTube(m, {{-0.65f, 0.42f, 0.78f, 0.15f}, {0.6f, 0.42f, 0.82f, 0.15f}}, 8, Paint(brick, brick * 0.7f));
    });
    for (float x : {-0.84f, 0.84f})
    {
        // The smaller a disc is, the further it sticks out on both sides, so all three show as
        // rings.
        AddTube(m, {{x - 0.04f, 0.5f, 0, 0.5f}, {x + 0.04f, 0.5f, 0, 0.5f}}, 12, Paint(pole * 0.7f));
        AddTube(m, {{x - 0.06f, 0.5f, 0, 0.37f}, {x + 0.06f, 0.5f, 0, 0.37f}}, 12, Paint(pole * 1.15f));
        AddTube(m, {{x - 0.09f, 0.5f, 0, 0.1f}, {x + 0.09f, 0.5f, 0, 0.1f}}, 6, Paint(tint::rust));
    }
    m.Bake(true, 0.6f);
    return m;
});

// A line with washing that nobody took down.
const Recipes washingModel("washing", [] {
    Shape m = Begun(4);
    for (float x : {-1.6f, 1.6f}) Rod(m, {x, 0, 0}, {x * 1.02f, 1.85f, 0}, 0.045f, Paint(pole, tint::soil * 0.8f), 5);
    // 2.56 is 1.6 squared: the line sags by 0.14 m in the middle and not at all at x = 1.6 or
    // -1.6.
    auto at = [](float x) { return vec3(x, 1.75f - 0.14f * (1 - x * x / 2.56f), 0); };
    for (int i = 0; i < 4; i++) Rod(m, at(-1.6f + 0.8f * float(i)), at(-0.8f + 0.8f * float(i)), 0.014f, Paint(rope), 3);
    const vec3 colors[] = {canvas * 1.12f, sea, Hex(0x8B8A6C), canvas, brick};
    for (int i = 0; i < 5; i++)
    {
        // `w` is half a width. Pieces hang 0.58 m apart and are at most 0.5 wide on the line, so
        // neighbours keep clear of each other.
        float x = -1.25f + 0.58f * float(i), w = m.dice(0.17f, 0.25f), drop = m.dice(0.5f, 0.85f), blow = m.dice(0.05f, 0.22f);
        m.Add({at(x - w), at(x + w), at(x + w) + vec3(0.02f, -drop * 0.5f, blow * 0.3f), at(x - w) + vec3(0, -drop * 0.5f, blow * 0.5f),
               at(x + w) + vec3(0, -drop, blow), at(x - w) + vec3(0.03f, -drop * 0.95f, blow * 1.3f)},
              {{0, 2, 1}, {0, 3, 2}, {3, 4, 2}, {3, 5, 4}}, Paint(colors[i], colors[i] * 0.85f).Soft(0.1f).Leaf(0.3f));
    }
    m.Bake(true, 0.5f);
    return m;
});

// 2.4 m of boards laid over mud.
Shape Duckboard(int seed)
{
    Shape m = Begun(seed * 7);
    for (float z : {-0.3f, 0.3f}) m.Block({0, 0.025f, z}, {1.2f, 0.02f, 0.04f}, Paint(pole * 0.6f));
    // A low roll leaves a board out. The others are 0.19 m wide and 0.24 apart, which leaves gaps
    // of 5 cm.
    for (int i = 0; i < 10; i++)
        if (m.dice() > 0.07f)
            m.In(Move(-1.08f + 0.24f * float(i), 0.06f, m.dice(-0.05f, 0.05f)) * Turn(0, m.dice(-4, 4)), [&] {
                m.Block({0, 0, 0}, {0.095f, 0.018f, 0.5f}, Paint(mix(pole, Hex(0x9C8F7A), m.dice(0, 0.8f)) * m.dice(0.85f, 1.12f)));
            });
    m.Bake(true, 0.2f, 0.6f);
    return m;
}

}

// The tents differ in band and seed, the sandbags in their bend, the windbreaks in colour and the
// duckboards only in the seed.
const Recipes campModels{{
    {"tent", [] { return Tent(brick, 1); }},
    {"tent-2", [] { return Tent(sea, 2); }},
    {"sandbags", [] { return Sandbags(false); }},
    {"sandbags-bent", [] { return Sandbags(true); }},
    {"windbreak", [] { return Windbreak(brick); }},
    {"windbreak-2", [] { return Windbreak(sea); }},
    {"duckboard", [] { return Duckboard(1); }},
    {"duckboard-2", [] { return Duckboard(2); }},
}};

}
