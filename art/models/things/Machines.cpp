/*
 * Builds the models of the workbenches, the bonfire and the furnace out of simple solids, and
 * lists each maker under a name. A maker begins a Shape, adds blocks, rods, lofts and lumps, bakes
 * it and returns it. Flames, embers, cloth and water are added after Bake, so that call does not
 * work on them; keep this order. Fire and furnace are functions with a flag, which the last table
 * binds twice, lit and out. A block's size counts from its middle outward: at height 0.78 with
 * 0.09 it ends at 0.87, and what stands on it starts there.
 */
#include "art/models/Parts.h"

// Benches and fires, where things are made. Each has a tall part by which one knows it from 15 metres away. Names with "-out" are models without fire.
namespace art {
namespace {

// A seven-sided rod of bark with a thin pale disc at both ends. The discs reach 0.004 past the
// bark along the log, so that the cut wood is not buried in the rod. The two ends must differ: the
// direction is normalised, and a length of zero has none.
void Log(Shape& m, vec3 from, vec3 to, float radius)
{
    vec3 way = glm::normalize(to - from);
    Rod(m, from, to, radius, radius * 0.95f, 7, Paint(tint::wood * 0.95f, tint::soil * 0.8f), false);
    for (vec3 end : {from, to}) Rod(m, end - way * 0.004f, end + way * 0.004f, radius * 0.98f, radius * 0.98f, 7, Paint(Hex(0xD0AC7C)));
}

// Stones round a fire, and a pot over it.
Shape Bonfire(bool lit)
{
    Shape m = Begun(5);
    for (int i = 0; i < 9; i++)
    {
        // Nine steps of 0.698 radians make 6.282, one full turn, so the ring closes. A single draw
        // scales the whole stone, which keeps its proportions.
        float a = float(i) * 0.698f;
        m.Lump({std::cos(a) * 0.62f, 0.07f, std::sin(a) * 0.62f}, vec3(0.16f, 0.14f, 0.15f) * m.dice(0.85f, 1.2f), 0,
               Paint(tint::stone, tint::stone * 0.6f).Soft(0.05f), 0.15f);
    }
    Rod(m, {0, 0, 0}, {0, 0.04f, 0}, 0.54f, 0.4f, 9, Paint(Hex(0x2B2320)));
    // Five sticks, 72 degrees apart, start 0.4 from the middle and lean inward by 62 degrees. With
    // a length of 0.52 each ends about 0.06 past the middle and 0.32 high, so they cross under the
    // pot, whose bottom is at 0.92.
    for (int i = 0; i < 5; i++)
        m.In(Move(0, 0.08f, 0) * Turn(0, float(i) * 72) * Move(0, 0, 0.4f) * Turn(-62), [&] {
            Rod(m, {0, 0, 0}, {0, 0.52f, 0}, 0.065f, 0.05f, 5, lit ? Paint(Hex(0x3A2820), Hex(0xFF7A2A) * 0.8f) : Paint(stuff::wood.base, Hex(0x2F2825)));
        });
    // Three poles cross here. Each goes on past this point by a tenth of its length, up to a
    // height of 1.925, so their ends spread above the rope as tied poles do. Rope and chain hang
    // on the same point; move it and they follow, but the pot does not.
    const vec3 top(0, 1.75f, 0);
    for (int i = 0; i < 3; i++)
    {
        float a = float(i) * 2.094f + 0.5f;
        vec3 foot(std::cos(a) * 0.86f, 0, std::sin(a) * 0.86f);
        Rod(m, foot, top + (top - foot) * 0.1f, 0.04f, 0.028f, 5, Paint(stuff::wood.base, stuff::wood.dark));
    }
    m.Lump(top, vec3(0.075f), 0, Paint(tint::rope), 0.1f);
    Rod(m, {0, 1.15f, 0}, top, 0.01f, 0.01f, 3, Paint(stuff::iron.dark), false);
    m.Loft({{{0, 0.92f, 0}, 0.13f, 0.13f}, {{0, 0.99f, 0}, 0.2f, 0.2f}, {{0, 1.14f, 0}, 0.19f, 0.19f}, {{0, 1.18f, 0}, 0.215f, 0.215f}}, 8,
           Paint(stuff::iron.base * 0.75f, Hex(0x6A3A22)));
    // The food is a disc that ends at 1.19, just above the pot's last ring at 1.18 and inside its
    // width of 0.215. Lower down it would sink into the pot.
    Rod(m, {0, 1.16f, 0}, {0, 1.19f, 0}, 0.18f, 0.17f, 8, Paint(Hex(0xB5652F)));
    m.Bake(true, 0.4f);
    // Both kinds of glow come after Bake. The embers lie on a spiral: each is 2.4 radians further
    // round, close to the golden angle, and 0.05 further out, so nine of them spread from the
    // middle to 0.4 without forming rows.
    if (lit) AddFlames(m, {0, 0.06f, 0}, 0.9f, 6);
    else                                                 // embers under the ash
        for (int i = 0; i < 9; i++)
            m.Lump({std::cos(float(i) * 2.4f) * 0.05f * float(i), 0.05f, std::sin(float(i) * 2.4f) * 0.05f * float(i)}, {0.07f, 0.035f, 0.07f}, 0, Paint(Hex(0xE8642A)).Glow(0.45f), 0.3f);
    return m;
}

// A log in the vice, and the saw in it.
const Recipes woodBench("wood-bench", [] {
    Shape m = Begun(4);
    AddBoards(m, {0, 0.82f, 0}, {0.95f, 0.05f, 0.4f}, 5, stuff::wood);
    AddLegs(m, 0.78f, 0.28f, 0.78f, 0.065f, Paint(stuff::wood.dark * 1.1f));
    m.Block({0, 0.24f, 0}, {0.82f, 0.03f, 0.3f}, Paint(stuff::wood.dark));
    Log(m, {0.14f, 1.03f, -0.36f}, {0.14f, 1.03f, 0.42f}, 0.17f);
    // The jaws stand 0.21 to either side of the log's middle at x 0.14. Less their half width of
    // 0.05 that leaves 0.16, so they bite 0.01 into a log of radius 0.17. Change the log's radius
    // or place and the jaws must move too.
    for (float x : {-0.07f, 0.35f}) m.Block({x, 0.92f, 0}, {0.05f, 0.06f, 0.3f}, Paint(stuff::wood.dark));
    // The blade is thin along z, the way the log runs, so it cuts across it. Its middle lies a
    // little below the log's top at 1.2, which puts part of it in the wood.
    m.In(Move(0.2f, 1.13f, 0.12f) * Turn(0, 0, -24), [&] { // a broad blade, a handle at its end
        m.Block({-0.08f, 0.06f, 0}, {0.46f, 0.09f, 0.012f}, Paint(stuff::iron.light * 1.15f, stuff::iron.base));
        m.Block({0.48f, 0.08f, 0}, {0.1f, 0.13f, 0.04f}, Paint(Hex(0xB5532F)), 0.03f);
    });
    m.Block({-0.66f, 0.96f, 0.12f}, {0.12f, 0.09f, 0.09f}, Paint(Hex(0xB5532F), Hex(0x8A3F25)), 0.02f);        // a box of nails
    // Three billets at x -0.45, -0.13 and 0.19. Their undersides are at 0.26 and the shelf ends at
    // 0.27, so the small random turn leaves no gap below them.
    for (int i = 0; i < 3; i++)
        m.In(Move(-0.45f + 0.32f * float(i), 0.33f, 0) * Turn(0, m.dice(-6, 6)), [&] {
            m.Block({0, 0, 0}, {0.14f, 0.07f, 0.34f}, Paint(stuff::wood.light * m.dice(0.85f, 1.05f)));
        });
    m.Lump({0.2f, 0.01f, 0.52f}, {0.3f, 0.05f, 0.18f}, 1, Paint(Hex(0xC7A677)), 0.2f);                       // sawdust
    m.Bake(true, 0.5f);
    return m;
});

// An anvil and a grindstone on a slab of stone.
const Recipes stoneBench("stone-bench", [] {
    Shape m = Begun(9);
    // Two stones to a pillar, the lower one wider by 0.02. They are 0.34 tall and set 0.35 apart,
    // which leaves a thin joint; the upper one ends at 0.70, just inside the slab that begins at
    // 0.69.
    for (float x : {-0.62f, 0.62f})
        for (int i = 0; i < 2; i++)
            m.Block({x, 0.18f + 0.35f * float(i), 0}, {0.2f + 0.02f * float(1 - i), 0.17f, 0.34f},
                    Paint(stuff::stone.base * m.dice(0.85f, 1.05f), stuff::stone.dark), 0.03f);
    m.Block({0, 0.78f, 0}, {1.0f, 0.09f, 0.44f}, Paint(stuff::stone.base * 1.08f, stuff::stone.base * 0.9f), 0.035f);
    m.In(Move(-0.45f, 0.87f, 0), [&] {                     // the anvil, its horn to the left
        const Paint iron(stuff::iron.base, stuff::iron.dark);
        m.Block({0, 0.07f, 0}, {0.16f, 0.07f, 0.14f}, iron, 0, {0.6f, 0.6f});
        m.Block({0, 0.22f, 0}, {0.24f, 0.085f, 0.12f}, Paint(stuff::iron.light, stuff::iron.dark), 0.015f);
        // The horn runs along x from 0.22 to 0.5, while its half width shrinks from 0.1 to 0.01.
        // It starts inside the anvil's face, which reaches 0.24, so the joint stays covered.
        m.Loft({{{0.22f, 0.24f, 0}, 0.1f, 0.06f}, {{0.5f, 0.28f, 0}, 0.01f, 0.01f}}, 6, iron, {0, 1, 0});
        m.In(Move(-0.02f, 0.34f, 0) * Turn(0, 35), [&] {
            m.Block({0, 0.04f, 0}, {0.13f, 0.05f, 0.055f}, Paint(stuff::iron.dark * 1.1f));
            m.Block({0, 0.04f, 0.24f}, {0.022f, 0.022f, 0.24f}, Paint(stuff::wood.light));
        });
    });
    for (float z : {-0.1f, 0.1f})
        m.In(Move(0.5f, 0.87f, z), [&] { m.Block({0, 0.16f, 0}, {0.09f, 0.2f, 0.03f}, Paint(stuff::wood.base, stuff::wood.dark), 0, {0.6f, 1}); });
    Rod(m, {0.5f, 1.2f, -0.075f}, {0.5f, 1.2f, 0.075f}, 0.36f, 0.36f, 12, Paint(Hex(0xB59A80), Hex(0x8E7C6A)).Soft(0.1f));
    // The axle lies at 1.2, just under the tops of the two posts at 1.23, and sticks out on both
    // sides. At z 0.24 it ends inside the crank, which spans 0.23 to 0.27.
    Rod(m, {0.5f, 1.2f, -0.2f}, {0.5f, 1.2f, 0.24f}, 0.035f, 0.035f, 5, Paint(stuff::iron.dark));
    m.Block({0.5f, 1.1f, 0.25f}, {0.025f, 0.13f, 0.02f}, Paint(stuff::iron.dark));
    m.Bake(true, 0.5f);
    return m;
});

// A dummy that wears what is being made.
const Recipes armourBench("armour-bench", [] {
    Shape m = Begun(6);
    // The table is shifted to x 0.2 to leave room for the dummy at its left. The legs follow that
    // shift: -0.48 and 0.88 are 0.2 less and plus 0.68.
    AddBoards(m, {0.2f, 0.8f, 0}, {0.8f, 0.045f, 0.38f}, 4, stuff::wood);
    for (float x : {-0.48f, 0.88f})
        for (float z : {-0.27f, 0.27f}) m.Block({x, 0.38f, z}, {0.055f, 0.38f, 0.055f}, Paint(stuff::wood.dark * 1.1f));
    // All numbers in here are those of the dummy before it grows by 1.16 from its foot on the
    // ground. The head's middle at 1.58 thus ends up at about 1.83, which makes the dummy the tall
    // part of this bench.
    m.In(Move(-0.92f, 0, 0) * Grow(1.16f), [&] {
        Rod(m, {0, 0, 0}, {0, 0.06f, 0}, 0.26f, 0.22f, 6, Paint(stuff::wood.dark));
        Rod(m, {0, 0.05f, 0}, {0, 0.9f, 0}, 0.045f, 0.045f, 5, Paint(stuff::wood.base));
        m.Loft({{{0, 0.74f, 0}, 0.26f, 0.2f}, {{0, 0.98f, 0}, 0.22f, 0.16f}, {{0, 1.28f, 0}, 0.3f, 0.2f}, {{0, 1.42f, 0}, 0.24f, 0.15f}, {{0, 1.47f, 0}, 0.09f, 0.09f}}, 8,
               Paint(stuff::leather.light, stuff::leather.base * 0.9f).Soft(0.2f));
        m.Loft({{{0, 0.98f, 0}, 0.225f, 0.165f}, {{0, 1.06f, 0}, 0.225f, 0.165f}}, 8, Paint(stuff::leather.dark * 0.8f), {0, 0, 1}, false);
        for (float x : {-1.0f, 1.0f})
            for (int i = 0; i < 2; i++)
                m.In(Move(x * (0.25f + 0.07f * float(i)), 1.39f - 0.07f * float(i), 0) * Turn(0, 0, -x * (22 + 24 * float(i))), [&] {
                    m.Block({0, 0, 0}, {0.1f, 0.02f, 0.17f - 0.02f * float(i)}, Paint(i ? stuff::iron.base : stuff::iron.light), 0.015f);
                });
        m.Block({0, 1.19f, 0.185f}, {0.15f, 0.11f, 0.02f}, Paint(stuff::iron.light), 0.015f);
        m.Lump({0, 1.58f, 0}, {0.11f, 0.14f, 0.12f}, 1, Paint(stuff::linen.light, stuff::linen.base), 0);
    });
    // a helmet
    m.Loft({{{0.62f, 0.84f, 0}, 0.19f, 0.2f}, {{0.62f, 0.95f, 0}, 0.185f, 0.195f}, {{0.62f, 1.08f, 0}, 0.11f, 0.12f}, {{0.62f, 1.12f, 0}, 0.02f, 0.02f}}, 8,
           Paint(stuff::iron.light * 1.05f, stuff::iron.base));
    // a roll of leather
    Rod(m, {-0.2f, 0.93f, -0.14f}, {0.32f, 0.93f, -0.14f}, 0.09f, 0.09f, 7, Paint(stuff::leather.light));
    m.Block({0.0f, 0.855f, 0.14f}, {0.22f, 0.012f, 0.17f}, Paint(stuff::leather.base * 1.05f));
    m.Bake(true, 0.5f);
    return m;
});

// Blades and a gun on the board behind it.
const Recipes weaponBench("weapon-bench", [] {
    Shape m = Begun(3);
    const Paint iron(stuff::iron.base, stuff::iron.dark);
    m.Block({0, 0.82f, 0.06f}, {0.98f, 0.05f, 0.4f}, Paint(stuff::steel.base * 0.95f, stuff::steel.dark), 0.015f);
    for (float x : {-0.7f, 0.7f}) m.Block({x, 0.39f, 0.06f}, {0.22f, 0.39f, 0.34f}, iron);
    // The pedestals end at z 0.40 and the drawer fronts at 0.422, so the fronts stand out a
    // little. They are 0.18 tall and 0.23 apart, which shows a gap between them.
    for (float x : {-0.7f, 0.7f})
        for (int i = 0; i < 3; i++) m.Block({x, 0.17f + 0.23f * float(i), 0.41f}, {0.18f, 0.09f, 0.012f}, Paint(i == 1 ? Hex(0xB5532F) : stuff::iron.light));
    AddBoards(m, {0, 1.36f, -0.32f}, {0.95f, 0.46f, 0.035f}, 6, stuff::wood);
    for (float x : {-0.93f, 0.93f}) m.Block({x, 1.3f, -0.3f}, {0.045f, 0.54f, 0.05f}, iron);
    // Five triangles round a raised middle point, all facing forward. There is no back to it,
    // since the blade hangs close before the boards; one that can be seen from behind would need
    // more faces.
    auto blade = [&](float x, vec3 color) {
        m.In(Move(x, 1.4f, -0.27f), [&] {
            m.Add({{-0.05f, -0.12f, 0.01f}, {0.05f, -0.12f, 0.01f}, {0.05f, 0.24f, 0.01f}, {0, 0.36f, 0.01f}, {-0.05f, 0.24f, 0.01f}, {0, 0, 0.035f}},
                  {{0, 1, 5}, {1, 2, 5}, {2, 3, 5}, {3, 4, 5}, {4, 0, 5}}, Paint(color).Soft(0));
            m.Block({0, -0.15f, 0.02f}, {0.1f, 0.02f, 0.02f}, Paint(tint::sign));
            m.Block({0, -0.25f, 0.02f}, {0.024f, 0.09f, 0.02f}, Paint(stuff::leather.dark));
        });
    };
    blade(-0.68f, stuff::iron.light * 1.15f);
    blade(-0.42f, stuff::steel.light);
    m.In(Move(0.28f, 1.42f, -0.26f) * Turn(0, 0, 12), [&] {
        m.Block({0.22f, 0.02f, 0}, {0.34f, 0.025f, 0.025f}, Paint(stuff::iron.dark * 0.8f));
        m.Block({-0.1f, 0, 0}, {0.16f, 0.05f, 0.03f}, Paint(stuff::iron.base));
        // This turn adds to the one around it, so the stock drops by 24 degrees in all, against 12
        // for the barrel.
        m.In(Move(-0.33f, -0.05f, 0) * Turn(0, 0, 12), [&] { m.Block({0, 0, 0}, {0.13f, 0.06f, 0.028f}, Paint(stuff::wood.light)); });
    });
    m.Block({-0.6f, 0.95f, 0.2f}, {0.1f, 0.1f, 0.13f}, Paint(Hex(0xB5532F), Hex(0x8A3F25)), 0.02f);            // a vice that holds a barrel
    Rod(m, {-0.6f, 1.04f, 0.0f}, {-0.6f, 1.04f, 0.52f}, 0.03f, 0.03f, 6, Paint(stuff::iron.light));
    for (int i = 0; i < 4; i++) Rod(m, {0.3f + 0.09f * float(i), 0.87f, 0.2f}, {0.3f + 0.09f * float(i), 0.98f, 0.2f}, 0.028f, 0.025f, 5, Paint(Hex(0xD9A23F)));
    m.Bake(true, 0.5f);
    return m;
});

// A cloth that gathers rain in a tub.
const Recipes waterBench("water-bench", [] {
    Shape m = Begun(7);
    m.Loft({{{0, 0.14f, 0}, 0.44f, 0.44f}, {{0, 0.5f, 0}, 0.5f, 0.5f}, {{0, 0.72f, 0}, 0.52f, 0.52f}}, 12, Paint(stuff::wood.light, stuff::wood.dark).Soft(0.1f));
    // The hoops widen with height as the tub does. At 0.25 the hoop has a radius of 0.475 where
    // the tub has about 0.458; a change to the tub's rings can swallow them.
    for (float y : {0.25f, 0.56f}) Rod(m, {0, y, 0}, {0, y + 0.06f, 0}, 0.475f + 0.1f * (y - 0.25f), 0.485f + 0.1f * (y - 0.25f), 12, Paint(stuff::iron.base), false);
    for (int i = 0; i < 3; i++)
        m.Lump({std::cos(float(i) * 2.1f) * 0.34f, 0.07f, std::sin(float(i) * 2.1f) * 0.34f}, {0.15f, 0.1f, 0.15f}, 0, Paint(tint::stone, tint::stone * 0.7f), 0.12f);
    const float reach = 0.78f;
    std::vector<vec3> cloth = {{0, 1.12f, 0}};
    for (int i = 0; i < 8; i++)
    {
        // Eight points of the cloth's edge, 45 degrees apart. The even ones are high, at 1.72, and
        // tied to a post; the odd ones hang between them, lower and drawn in to 0.7. The middle
        // lies lowest, at 1.12, so rain runs there.
        float a = float(i) * 0.7854f + 0.3927f, far = i & 1 ? 0.7f : 1.0f;
        cloth.push_back({std::cos(a) * reach * far, i & 1 ? 1.47f : 1.72f, std::sin(a) * reach * far});
        if (i & 1) continue;
        Rod(m, {std::cos(a) * (reach + 0.06f), 0, std::sin(a) * (reach + 0.06f)}, {std::cos(a) * reach, 1.8f, std::sin(a) * reach}, 0.04f, 0.032f, 5,
            Paint(stuff::wood.base, stuff::wood.dark));
        m.Lump(cloth.back(), vec3(0.06f), 0, Paint(tint::rope), 0);
    }
    std::vector<ivec3> faces;
    // Corner 0 is the middle and corner i + 1 the edge point i; the remainder closes the circle,
    // so the last face is 0, 1, 8. The next point comes before the present one to make the faces
    // look upward.
    for (int i = 0; i < 8; i++) faces.push_back({0, (i + 1) % 8 + 1, i + 1});
    Rod(m, {0, 0.68f, 0}, {0, 0.76f, 0}, 0.54f, 0.54f, 12, Paint(stuff::wood.light * 1.05f), false);
    m.Bake(true, 0.5f);
    Lighten(m, m.Add(cloth, faces, Paint(stuff::linen.light * 1.05f, stuff::linen.base).Soft(0.2f), true));
    // The water ends at 0.735, above the tub's last ring at 0.72 and below the rim at 0.76, so it
    // is seen but does not overflow.
    Rod(m, {0, 0.7f, 0}, {0, 0.735f, 0}, 0.53f, 0.53f, 12, Paint(Hex(0x4E9DB3)).Soft(0.8f));
    Rod(m, {0, 0.73f, 0}, {0, 1.1f, 0}, 0.012f, 0.02f, 4, Paint(Hex(0x9AD3DE)).Glow(0.12f), false);
    return m;
});

// A dome of stones with fire in its mouth.
Shape Furnace(bool lit)
{
    Shape m = Begun(12);
    for (int row = 0; row < 4; row++)
        for (int i = 0; i < 8; i++)
        {
            const float radius[] = {0.72f, 0.7f, 0.58f, 0.38f}, high[] = {0.16f, 0.47f, 0.78f, 1.04f};
            float a = (float(i) + 0.5f * float(row & 1)) * 0.7854f + 1.5708f;
            vec3 at(std::cos(a) * radius[row], high[row], std::sin(a) * radius[row]), size(radius[row] * 0.4f, 0.17f, 0.16f);
            vec3 color = mix(stuff::stone.base, Hex(0xA08D7C), m.dice()) * m.dice(0.82f, 1.08f);
            // Leaves the mouth open: one stone is missing in the lowest row and two in the one
            // above, at x -0.27 and 0.27. The colour is drawn before this test, so a wider or
            // narrower mouth does not shift the draws for the stones that remain.
            if (row < 2 && at.z > 0.45f && std::abs(at.x) < 0.3f) continue;
            // Turns the stone's thin side outward, wherever it stands on the circle. The two upper
            // rows also lean inward, by 22 and 44 degrees, and so close the dome.
            m.In(Move(at) * Turn(0, 90 - glm::degrees(a)) * Turn(row > 1 ? -22.0f * float(row - 1) : 0), [&] {
                m.Block({0, 0, 0}, size, Paint(color, color * 0.8f), 0, {0.9f, 0.85f});
            });
        }
    // A dark core behind the stones. It fills the joints between them, and it is what one sees in
    // the mouth when there is no fire.
    m.Lump({0, 0.55f, 0}, {0.62f, 0.55f, 0.6f}, 1, Paint(Hex(0x3A322E)), 0);
    for (float x : {-0.34f, 0.34f}) m.Block({x, 0.34f, 0.68f}, {0.1f, 0.34f, 0.12f}, Paint(stuff::stone.light, stuff::stone.base));
    m.Block({0, 0.76f, 0.66f}, {0.48f, 0.1f, 0.15f}, Paint(stuff::stone.light * 1.05f, stuff::stone.base), 0.02f);
    Rod(m, {0, 1.0f, -0.1f}, {0, 1.95f, -0.1f}, 0.26f, 0.18f, 7, Paint(stuff::stone.base * 0.95f, stuff::stone.dark * 1.05f).Soft(0.05f));
    Rod(m, {0, 1.9f, -0.1f}, {0, 2.02f, -0.1f}, 0.235f, 0.235f, 7, Paint(stuff::stone.dark));
    // coal
    for (int i = 0; i < 5; i++) m.Lump({0.72f + m.dice(-0.14f, 0.14f), 0.08f, 0.72f + m.dice(-0.14f, 0.14f)}, vec3(0.11f), 0, Paint(Hex(0x2C3033), Hex(0x1C1F22)), 0.2f);
    m.Bake(true, 0.5f);
    if (!lit) return m;
    // The glowing plate ends at z 0.62, in front of the dark core, and is 0.01 wider on each side
    // than the gap between the door posts, so its edges are hidden.
    m.Block({0, 0.3f, 0.56f}, {0.25f, 0.28f, 0.06f}, Paint(Hex(0xFFB04A), Hex(0xFF5E1E)).Glow(0.7f));
    AddFlames(m, {0, 0.08f, 0.66f}, 0.46f, 3);
    return m;
}

}

// Each entry holds a function and no finished shape, so filling the table builds nothing. The flag
// is fixed here, and callers need to know just the name.
const Recipes machines{{
    {"bonfire", [] { return Bonfire(true); }},
    {"bonfire-out", [] { return Bonfire(false); }},
    {"furnace", [] { return Furnace(true); }},
    {"furnace-out", [] { return Furnace(false); }},
}};

}
