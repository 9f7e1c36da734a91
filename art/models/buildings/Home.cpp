/*
 * Builds the shapes of a lamp, a lift, a bunker entrance, a floodlight, a log house and a shed.
 * Each recipe fills a Shape with parts and returns it. Solid parts come first, then Bake shades
 * what is there, and glowing parts, leaves and vines follow, so that they stay out of that
 * shading. Helpers such as AddCage and Planks draw into their caller's shape, which lets several
 * recipes share them. Random variation comes from the shape's own dice, so adding or moving a draw
 * changes the look of what is drawn after it.
 */
#include "art/models/Kit.h"

namespace art {

// Kept above the recipes: objects at namespace scope in one file are initialised from top to
// bottom, so these colours are ready whenever a recipe runs.
static const vec3 plank = Hex(0x9A7250), pale = Hex(0xB08A62), iron = Hex(0x59636A);

// A pole with a lantern on an arm towards +x.
const Recipes lamp("lamp", [] {
    // The pole starts 0.2 below the ground, so that uneven terrain doesn't show its end.
    Shape m;
    m.Loft({{{0, -0.2f, 0}, 0.1f, 0.1f}, {{0, 2.7f, 0}, 0.065f, 0.065f}}, 6, Paint(plank, tint::soil * 0.7f));
    m.Loft({{{-0.12f, 2.52f, 0}, 0.045f, 0.045f}, {{0.62f, 2.62f, 0}, 0.035f, 0.035f}}, 5, Paint(plank * 0.95f), {0, 1, 0});
    m.Loft({{{0, 2.1f, 0}, 0.03f, 0.03f}, {{0.36f, 2.57f, 0}, 0.025f, 0.025f}}, 4, Paint(plank * 0.8f));
    // Bake comes between wood and lantern on purpose. The lantern's parts, stacked at x = 0.55
    // from the arm at 2.6 down to 2.16, are added afterwards and keep their own paint.
    m.Bake(true, 0.5f);
    m.Loft({{{0.55f, 2.6f, 0}, 0.008f, 0.008f}, {{0.55f, 2.45f, 0}, 0.008f, 0.008f}}, 3, Paint(iron));
    m.Loft({{{0.55f, 2.47f, 0}, 0.03f, 0.03f}, {{0.55f, 2.41f, 0}, 0.13f, 0.13f}}, 6, Paint(iron * 0.8f));
    m.Loft({{{0.55f, 2.41f, 0}, 0.085f, 0.085f}, {{0.55f, 2.2f, 0}, 0.1f, 0.1f}}, 6, Paint(Hex(0xFF8A38)).Glow(0.36f).Soft(0.3f));
    m.Loft({{{0.55f, 2.2f, 0}, 0.12f, 0.12f}, {{0.55f, 2.16f, 0}, 0.1f, 0.1f}}, 6, Paint(iron * 0.8f));
    return m;
});

// ---- the lift
static void AddCage(Shape& m)
{
    // The cage is laid out in the bunker's coordinates: its middle is at z = -1.35 and it spans x
    // from -1.25 to 1.25 and z from -2.5 to -0.2. The side towards +z has no bars, since that is
    // where one enters. The bars reach from 0.1 to 2.5, so their ends sit inside the floor and the
    // roof plate.
    const Paint bar(iron * 1.1f, iron * 0.8f);
    m.Block({0, 0.14f, -1.35f}, {1.25f, 0.05f, 1.15f}, Paint(iron * 0.9f), 0.02f), m.Block({0, 2.5f, -1.35f}, {1.25f, 0.05f, 1.15f}, Paint(iron * 0.8f), 0.02f);
    for (float x : {-1.0f, 1.0f})
    {
        for (float z : {-2.4f, -1.8f, -1.2f, -0.3f}) m.Block({x * 1.2f, 1.3f, z}, {0.035f, 1.2f, 0.035f}, bar);
        for (float y : {0.75f, 1.35f}) m.Block({x * 1.2f, y, -1.35f}, {0.025f, 0.03f, 1.1f}, bar);
    }
    for (int i = 0; i < 5; i++) m.Block({-1.0f + 0.5f * float(i), 1.3f, -2.42f}, {0.025f, 1.2f, 0.025f}, bar);
    m.Block({-1.2f, 1.15f, -0.2f}, {0.07f, 0.16f, 0.05f}, Paint(Hex(0xC64B35)), 0.015f);
}
static void AddWindingTower(Shape& m)
{
    // The legs start at 3.2, a little inside the bunker's roof, whose top is at 3.25. They lean
    // inwards from x = 1.75 to 0.42, to the bearing that carries the wheel.
    for (float x : {-1.0f, 1.0f})
    {
        m.Loft({{{x * 1.75f, 3.2f, -0.6f}, 0.09f, 0.09f}, {{x * 0.42f, 4.75f, -1.4f}, 0.075f, 0.075f}}, 4, Paint(tint::rust * 0.95f, iron));
        m.Loft({{{x * 1.75f, 3.2f, -2.6f}, 0.09f, 0.09f}, {{x * 0.42f, 4.75f, -1.5f}, 0.075f, 0.075f}}, 4, Paint(tint::rust * 0.95f, iron));
        m.Loft({{{x * 1.2f, 4.05f, -0.92f}, 0.045f, 0.045f}, {{x * 1.2f, 4.05f, -2.1f}, 0.045f, 0.045f}}, 4, Paint(iron));
    }
    m.Loft({{{-1.2f, 4.05f, -0.92f}, 0.045f, 0.045f}, {{1.2f, 4.05f, -0.92f}, 0.045f, 0.045f}}, 4, Paint(iron), {0, 1, 0});
    m.Block({0, 4.8f, -1.45f}, {0.62f, 0.07f, 0.2f}, Paint(iron), 0.02f);
    for (int i = 0; i < 12; i++)
    {
        // 0.5236 is a twelfth of a full turn in radians, so twelve straight pieces from a to b
        // close the rim. Every second piece also gets a spoke, which makes six.
        float a = float(i) * 0.5236f, b = a + 0.5236f;
        vec3 c(0, 4.72f, -1.45f);
        m.Loft({{c + vec3(0, std::sin(a), std::cos(a)) * 0.62f, 0.05f, 0.05f}, {c + vec3(0, std::sin(b), std::cos(b)) * 0.62f, 0.05f, 0.05f}}, 4,
               Paint(Hex(0xC9B05A), tint::rust), {1, 0, 0});
        if (i % 2 == 0) m.Loft({{c, 0.025f, 0.025f}, {c + vec3(0, std::sin(a), std::cos(a)) * 0.6f, 0.025f, 0.025f}}, 4, Paint(iron), {1, 0, 0});
    }
    // The rope hangs at z = -0.83, which is the wheel's middle at -1.45 plus its radius of 0.62,
    // so it leaves the rim exactly at the side.
    m.Loft({{{0, 3.2f, -0.83f}, 0.022f, 0.022f}, {{0, 4.72f, -0.83f}, 0.022f, 0.022f}}, 4, Paint(Hex(0x33383B)));
}
// Apart from AddCage because it must be added after Bake. The lamp's top, 2.42 + 0.03, touches the
// underside of the cage's roof at 2.45.
static void AddCageLight(Shape& m) { m.Block({0, 2.42f, -1.35f}, {0.55f, 0.03f, 0.1f}, Paint(Hex(0xFFE0A0)).Glow(1)); }

// The lift by itself, without the bunker. The tower stands on the cage.
const Recipes lift("lift", [] {
    Shape m = Begun(9);
    // Moves the middle of the cage from z = -1.35 to the origin, so that the lift can be placed
    // and turned about its own centre.
    m.In(Move(0, 0, 1.35f), [&] {
        AddCage(m);
        // The tower was made for the bunker's roof. Lowered by 0.65, its feet at 3.2 come to 2.55,
        // the top of the cage. Narrowed to 0.7, they stand at x = 1.225, just inside the cage's
        // edge at 1.25. A change to either helper's sizes has to be repeated here.
        m.In(Move(0, -0.65f, 0) * Grow(0.7f, 1, 1), [&] { AddWindingTower(m); });
        m.Bake(true, 1.2f, 0.9f);
        AddCageLight(m);
    });
    return m;
});

// Not moved to the origin, unlike the lift: it keeps the bunker's coordinates, so at the same
// place as "bunker-shaft" it fits into the shaft.
const Recipes liftCage("lift-cage", [] {
    Shape m = Begun(9);
    AddCage(m);
    m.Bake(false, 1.6f, 0.9f);
    AddCageLight(m);
    return m;
});

// The bunker's entrance, which looks towards +z and is 5 m wide. It contains the lift's cage, or only its shaft.
static Shape Bunker(bool hasCage)
{
    Shape m = Begun(8);
    const Paint con(tint::concrete * 1.02f, tint::concrete * 0.72f), con2(tint::concrete * 0.92f, tint::concrete * 0.62f);
    // The side walls reach from x = 1.4 to 2.5, which leaves an opening 2.8 wide for a cage of
    // 2.5. Their tops at 3.0 end inside the roof slab, which begins at 2.65, so no gap can show.
    m.Block({-1.95f, 1.45f, -1.5f}, {0.55f, 1.55f, 1.5f}, con, 0.06f, {0.9f, 0.96f}),
        m.Block({1.95f, 1.45f, -1.5f}, {0.55f, 1.55f, 1.5f}, con, 0.06f, {0.9f, 0.96f});
    m.Block({0, 2.95f, -1.5f}, {2.65f, 0.3f, 1.7f}, Paint(tint::concrete * 1.08f, tint::concrete * 0.85f), 0.08f);
    m.Block({0, 1.4f, -2.8f}, {1.5f, 1.5f, 0.2f}, con2);
    for (float x : {-1.0f, 1.0f})
    {
        // The wing walls beside the entrance. The sign of x mirrors both the place and the angle.
        m.In(Move(x * 3.2f, 0.0f, -0.75f) * Turn(0, x * -24), [&] { m.Block({0, 0.75f, 0}, {1.0f, 0.95f, 0.22f}, con, 0.05f); });
    }
    // The first argument is the triangle to start from. With 0 it takes all the concrete so far;
    // threshold, stripes, cage and tower are added later and so stay without moss.
    m.Cover(0, Hex(0x66783F), 0.8f, 0.75f);              // moss
    m.Block({0, 0.03f, -0.2f}, {1.4f, 0.06f, 1.4f}, Paint(tint::concrete * 0.8f), 0.02f); // threshold with warning stripes
    // Seven stripes 0.4 wide touch each other. Even ones are yellow, so the row begins and ends
    // with yellow. They are sunk slightly into the threshold, whose top is at 0.09, so that the
    // two surfaces don't lie in one plane.
    for (int i = 0; i < 7; i++) m.Block({-1.2f + 0.4f * float(i), 0.1f, 1.03f}, {0.2f, 0.014f, 0.13f}, i & 1 ? Paint(Hex(0x2E2F30)) : Paint(Hex(0xD9B04A)));
    for (float x : {-1.0f, 1.0f})
        for (int i = 0; i < 6; i++)
            m.Block({x * 1.43f, 0.35f + 0.4f * float(i), 0.03f}, {0.055f, 0.2f, 0.03f}, i & 1 ? Paint(Hex(0x2E2F30)) : Paint(Hex(0xD9B04A)));
    // Without the cage, a nearly black plate just above the threshold makes the floor look like an
    // open shaft.
    if (hasCage)
        AddCage(m);
    else
        m.Block({0, 0.08f, -1.35f}, {1.28f, 0.015f, 1.18f}, Paint(Hex(0x0D0F11)));
    AddWindingTower(m);
    m.Bake(true, 1.6f, 0.95f);
    // Leaves and vines come after Bake, and so does the cage's light, which is left out when there
    // is no cage to hang it in.
    m.LeafHeap({-1.9f, 3.2f, -2.2f}, {0.9f, 0.3f, 0.7f}, 80), m.LeafHeap({2.2f, 3.2f, -2.5f}, {0.7f, 0.28f, 0.6f}, 60),
        m.Vines({-2.6f, 3.2f, 0.2f}, {-1.2f, 3.2f, 0.22f}, 16, 0.8f), m.Vines({1.3f, 3.2f, 0.2f}, {2.6f, 3.2f, 0.2f}, 12, 0.6f);
    if (hasCage)
        AddCageLight(m);
    return m;
}
// One builder serves both names, so that the entrance looks the same around the cage and around
// the empty shaft.
const Recipes bunkerModel("bunker", [] { return Bunker(true); }), bunkerShaft("bunker-shaft", [] { return Bunker(false); });

// The floodlight on the bunker's roof. It shines down towards +z.
const Recipes floodlight("floodlight", [] {
    Shape m;
    m.Loft({{{0, -0.2f, 0}, 0.06f, 0.06f}, {{0, 1.8f, 0}, 0.045f, 0.045f}}, 6, Paint(tint::rust * 0.95f, iron));
    // Housing and lens use the same transform but are added on either side of Bake, so that the
    // glowing lens isn't shaded. Change both together, or the lens leaves the front of its box.
    m.In(Move(0, 1.9f, 0.06f) * Turn(24), [&] { m.Block({0, 0, 0}, {0.24f, 0.17f, 0.14f}, Paint(iron * 0.7f, iron * 0.55f), 0.03f); });
    m.Bake(true, 0.5f);
    m.In(Move(0, 1.9f, 0.06f) * Turn(24), [&] { m.Block({0, 0, 0.15f}, {0.19f, 0.12f, 0.012f}, Paint(Hex(0xFFF3DC)).Glow(1)); });
    return m;
});

// Planks along x, one above the other, from `left` to `right`.
static void Planks(Shape& m, float left, float right, float from, float to, float z)
{
    // Rows are 0.24 high and the last one is cut to fit. From 0.25 to 2.3 that gives nine rows,
    // the ninth starting at 2.17 and 0.13 high. A remainder of less than 0.02 is dropped, which
    // also keeps rounding errors from adding a sliver.
    for (float y = from; y < to - 0.02f; y += 0.24f)
    {
        vec3 color = mix(plank, Hex(0x8C7B66), m.dice(0, 0.8f)) * m.dice(0.84f, 1.06f);
        float height = std::min(0.24f, to - y);
        // Each plank fills 95% of its row, which leaves a thin gap. The small random shift in z
        // keeps the wall from looking flat.
        m.Block({(left + right) / 2, y + height / 2, z + m.dice(-0.012f, 0.012f)}, {(right - left) / 2, height / 2 * 0.95f, 0.05f}, Paint(color, color * 0.86f).Jitter(0.03f));
    }
}

// A small log house, 4 by 3.2 m, with its door towards +z.
const Recipes hut("hut", [] {
    Shape m = Begun(12);
    // x and z are half the size of the house, wall is the height of the eaves and top that of the
    // ridge.
    const float x = 2, z = 1.6f, wall = 2.3f, top = 3.9f;
    for (float side : {-1.0f, 1.0f})                     // a footing of field stones
        for (int i = 0; i < 9; i++)
        {
            // Runs from -1 to 1 in steps of 0.25 and is scaled by x for the long sides and by z
            // for the short ones, so both rows reach the corners.
            float along = -1 + 0.25f * float(i);
            m.Lump({along * x, 0.1f, side * z}, vec3(0.27f, 0.2f, 0.2f) * m.dice(0.85f, 1.2f), 0, Paint(tint::stone, tint::stone * 0.65f).Soft(0.05f), 0.15f);
            m.Lump({side * x, 0.1f, along * z}, vec3(0.2f, 0.2f, 0.24f) * m.dice(0.85f, 1.2f), 0, Paint(tint::stone, tint::stone * 0.65f).Soft(0.05f), 0.15f);
        }
    m.Block({0, 1.3f, 0}, {x - 0.1f, 1.1f, z - 0.1f}, Paint(Hex(0x3A2E26)));                    // dark behind the gaps
    // Three pieces leave the doorway open from x = -0.15 to 0.95 and up to 2.12. The third is the
    // strip above the door.
    Planks(m, -x, -0.15f, 0.25f, wall, z);                                                     // front: door at the right, window at the left
    Planks(m, 0.95f, x, 0.25f, wall, z);
    Planks(m, -0.15f, 0.95f, 2.12f, wall, z);
    Planks(m, -x, x, 0.25f, wall, -z);
    for (float side : {-1.0f, 1.0f})
        m.In(Move(side * x, 0, 0) * Turn(0, 90), [&] {
            Planks(m, -z, z, 0.25f, wall, 0);
            // Each row of the gable is a call of its own with a narrower width, half of which is z
            // * (top - y) / (top - wall). At y = 2.3 that is the full 1.6, at 3.02 it is 0.88. The
            // loop stops 0.2 below the ridge.
            for (float y = wall; y < top - 0.2f; y += 0.24f)                                   // the gable
                Planks(m, -z * (top - y) / (top - wall), z * (top - y) / (top - wall), y, y + 0.24f, 0);
        });
    for (float a : {-1.0f, 1.0f})
        for (float b : {-1.0f, 1.0f}) m.Loft({{{a * x, 0, b * z}, 0.13f, 0.13f}, {{a * x, wall + 0.1f, b * z}, 0.11f, 0.11f}}, 6, Paint(plank * 0.85f, tint::soil * 0.7f));
    // door, a little open; step; window with a cross
    m.In(Move(0.92f, 0.22f, z + 0.03f) * Turn(0, 24), [&] {
        for (int i = 0; i < 5; i++) m.Block({-0.1f - 0.2f * float(i), 0.94f, 0}, {0.095f, 0.94f, 0.035f}, Paint(Hex(0x5F7F7B) * m.dice(0.85f, 1.08f), Hex(0x46605A)).Jitter(0.03f), 0.012f);
        for (float y : {0.35f, 1.5f}) m.Block({-0.5f, y, 0.045f}, {0.46f, 0.06f, 0.02f}, Paint(Hex(0x46605A)), 0.01f);
        m.Lump({-0.92f, 0.92f, 0.07f}, vec3(0.04f), 0, Paint(Hex(0xC9B27A)), 0);
    });
    // The door posts cover the ends of the planks at -0.15 and 0.95.
    for (float side : {-0.2f, 1.0f}) m.Block({side, 1.15f, z + 0.05f}, {0.07f, 1.0f, 0.08f}, Paint(pale * 0.95f, plank * 0.8f), 0.015f);
    m.Block({0.4f, 2.16f, z + 0.05f}, {0.72f, 0.07f, 0.09f}, Paint(pale), 0.015f);
    m.Block({0.4f, 0.08f, z + 0.42f}, {0.6f, 0.09f, 0.34f}, Paint(tint::stone * 1.05f, tint::stone * 0.75f), 0.03f);
    m.Block({-1.12f, 1.45f, z + 0.05f}, {0.42f, 0.36f, 0.04f}, Paint(pale), 0.015f);
    // the roof: shingles in rows, moss, a chimney of stone
    const size_t shingles = m.triangles.size();
    for (float side : {-1.0f, 1.0f})
        for (int row = 0; row < 7; row++)
            for (int i = 0; i < 9; i++)
            {
                // t is the middle of the row between ridge and eaves. Nine shingles share a length
                // of 4.7, or 0.522 each, and are 0.54 wide, so they overlap slightly. Odd and even
                // rows are shifted against each other, so that joints don't line up.
                float t = (float(row) + 0.5f) / 7, along = -x - 0.35f + (2 * x + 0.7f) * (float(i) + 0.5f) / 9 + (row & 1 ? 0.06f : -0.06f);
                vec3 at = mix(vec3(along, top + 0.08f, 0), vec3(along, wall - 0.16f, side * (z + 0.42f)), t);
                vec3 color = mix(Hex(0x7A5A44), Hex(0x8E7A63), m.dice()) * m.dice(0.82f, 1.1f);
                // The slope drops 1.84 over 2.02, about 42 degrees, so 43 lays the shingles nearly
                // along it. If top, wall or the overhang changes, this angle must follow.
                m.In(Move(at) * Turn(side * 43, 0, m.dice(-2, 2)), [&] { m.Block({0, 0.03f, 0}, {0.27f, 0.03f, 0.24f}, Paint(color).Jitter(0.04f)); });
            }
    m.Loft({{{-x - 0.42f, top + 0.12f, 0}, 0.1f, 0.1f}, {{x + 0.42f, top + 0.12f, 0}, 0.1f, 0.1f}}, 6, Paint(plank * 0.8f), {0, 1, 0});
    // Covers the shingles and the ridge log. The chimney is added below and stays bare.
    m.Cover(shingles, Hex(0x6F8449), 0.62f, 0.55f);
    for (int i = 0; i < 7; i++)
        m.Block({-1.25f + m.dice(-0.03f, 0.03f), 2.5f + 0.32f * float(i), -0.55f}, vec3(0.3f, 0.155f, 0.28f) * m.dice(0.93f, 1.04f), Paint(tint::stone * m.dice(0.8f, 1.06f), tint::stone * 0.7f), 0.04f);
    m.Block({-1.25f, 4.8f, -0.55f}, {0.36f, 0.05f, 0.34f}, Paint(tint::stone * 0.75f), 0.02f);
    m.Bake(true, 1.2f, 0.9f);
    m.LeafHeap({-2.35f, 0.5f, -0.9f}, {0.45f, 0.7f, 0.8f}, 70);
    m.LeafHeap({1.5f, 3.2f, -1.2f}, {0.8f, 0.25f, 0.5f}, 60);
    m.Vines({-2.3f, 2.25f, 2.0f}, {-1.5f, 2.2f, 2.02f}, 12, 0.8f);
    // light in the window
    for (float a : {-1.0f, 1.0f})
        for (float b : {-1.0f, 1.0f}) m.Block({-1.12f + a * 0.19f, 1.45f + b * 0.16f, z + 0.1f}, {0.165f, 0.135f, 0.012f}, Paint(Hex(0xFFC06A)).Glow(0.3f));
    return m;
});

// A shed of old planks, 3.6 by 3 m. Its doorway, towards +z, is as wide as a wooden door. The game hides the upper half when the player is inside.
constexpr float shackX = 1.8f, shackZ = 1.5f, shackDoor = 0.54f, shackCut = 1.28f, shackWall = 2.2f;
static void ShackWalls(Shape& m, float from, float to)
{
    Planks(m, -shackX, -shackDoor, from, to, shackZ), Planks(m, shackDoor, shackX, from, to, shackZ), Planks(m, -shackX, shackX, from, to, -shackZ);
    for (float side : {-1.0f, 1.0f}) m.In(Move(side * shackX, 0, 0) * Turn(0, 90), [&] { Planks(m, -shackZ, shackZ, from, to, 0); });
    // Posts reach 0.1 below and 0.06 above their part of the wall, so those of the two halves
    // overlap at the cut and no gap shows.
    for (float a : {-1.0f, 1.0f})
        for (float b : {-1.0f, 1.0f}) m.Loft({{{a * shackX, from - 0.1f, b * shackZ}, 0.1f, 0.1f}, {{a * shackX, to + 0.06f, b * shackZ}, 0.09f, 0.09f}}, 6, Paint(plank * 0.8f));
}
const Recipes shack("shack", [] {
    Shape m = Begun(14);
    for (int i = 0; i < 9; i++) m.Block({-shackX + 0.2f + 0.4f * float(i), 0.03f, 0}, {0.19f, 0.04f, shackZ}, Paint(plank * m.dice(0.68f, 0.84f)).Jitter(0.03f), 0.01f);
    ShackWalls(m, 0.08f, shackCut);
    // The door's posts and lintel belong to the lower half at full height, so the doorway keeps
    // its frame when the upper half is hidden.
    for (float a : {-1.0f, 1.0f}) m.Block({a * (shackDoor + 0.05f), 1.08f, shackZ}, {0.06f, 1.08f, 0.09f}, Paint(pale * 0.9f, plank * 0.75f), 0.012f);
    m.Block({0, 2.12f, shackZ}, {shackDoor + 0.2f, 0.08f, 0.09f}, Paint(pale * 0.9f), 0.012f);
    m.Bake(true, 1.2f, 0.9f);
    return m;
});
const Recipes shackRoof("shack-roof", [] {
    Shape m = Begun(15);
    // rise is the tangent of the slope, tan 7° = 0.123. The two must change together, or boards
    // and battens no longer lie in one plane.
    const float slope = 7, rise = 0.123f;                // falls towards the door
    ShackWalls(m, shackCut, shackWall);
    // Gives a place on the tilted roof, `over` above it. The height is 2.44 in the middle, about
    // 2.62 at the back wall and 2.26 above the door.
    auto along = [&](float x, float z, float over) { return Move(x, shackWall + 0.24f + over - z * rise, z) * Turn(slope); };
    for (float side : {-1.0f, 1.0f}) m.In(along(side * shackX, 0, -0.13f), [&] { m.Block({0, 0, 0}, {0.05f, 0.13f, shackZ}, Paint(plank * 0.8f)); });
    // Closes the gap between the top of the back wall at 2.2 and the raised edge of the roof.
    m.Block({0, shackWall + 0.2f, -shackZ}, {shackX, 0.2f, 0.05f}, Paint(plank * 0.8f));
    size_t boards = 0;
    for (int i = 0; i < 11; i++)
    {
        vec3 color = mix(Hex(0x7A5A44), Hex(0x8E7A63), m.dice()) * m.dice(0.82f, 1.08f);
        // Block returns the index of the first triangle it added. Cover starts there, so each
        // board gets its own amount of moss without touching earlier ones.
        m.In(along(-2.0f + 0.4f * float(i), 0, m.dice(0, 0.03f)), [&] { boards = m.Block({0, 0, 0}, {0.195f, 0.035f, 1.9f}, Paint(color, color * 0.8f).Jitter(0.04f), 0.01f); });
        m.Cover(boards, Hex(0x6F8449), 0.75f, m.dice(0.2f, 0.7f));
    }
    for (float z : {-1.2f, 1.1f}) m.In(along(0, z, 0.07f), [&] { m.Block({0, 0, 0}, {2.1f, 0.035f, 0.09f}, Paint(plank * 0.7f), 0.01f); });
    m.Bake(false, 0.8f);
    m.LeafHeap({-1.1f, 2.5f, 0.4f}, {0.6f, 0.16f, 0.5f}, 40);
    return m;
});

}
