/*
 * Builds the models of the traps and of the turret, and names them in Recipes objects. A trap with
 * two states has one function that takes the state, and Traps() turns each such function into two
 * recipes. Inside a function the order matters: Bake works on what the shape holds by then, so
 * leaves, venom and small lights that should stay out of it are added afterwards. Flames and the
 * turret's head are models of their own, whose positions must agree with the model they belong to.
 */
#include "art/models/Parts.h"

// Traps, armed and sprung. A trap fills about 1.2 m; what must be seen at night shines a little.
namespace art {
namespace {

// For models that are baked as a whole. It has to be the last step, as parts added later would
// miss the Bake.
Shape Done(Shape m)
{
    m.Bake(true, 0.4f);
    return m;
}

Shape Spikes(bool sprung)
{
    Shape m = Begun(3);
    for (float z : {-0.36f, 0.0f, 0.36f}) Rod(m, {-0.6f, 0.06f, z}, {0.6f, 0.06f, z}, 0.07f, 0.07f, 5, Paint(stuff::wood.dark, tint::soil * 0.6f));
    // Four spikes to a row, on the three rods laid above, with three in the last row. i = 5 is
    // column 1 of row 1, at x -0.16 and z 0; the outer rows are shifted by 0.04 so that the spikes
    // do not stand in straight files.
    for (int i = 0; i < 11; i++)
    {
        vec3 at(-0.48f + 0.32f * float(i % 4) + (i > 3 && i < 8 ? 0.0f : 0.04f), 0.04f, -0.36f + 0.36f * float(i / 4));
        // When sprung, only i = 0, 3, 6 and 9 stay whole and the other seven are stumps. Both
        // branches draw one length, which keeps the later draws in step, so a spike leans the same
        // way in both states.
        float high = sprung && i % 3 ? m.dice(0.14f, 0.26f) : m.dice(0.52f, 0.74f);
        // The lean grows with the distance from the middle and points outwards: at z 0.36 it is
        // 14.4 degrees, give or take 8.
        m.In(Move(at) * Turn(at.z * 40 + m.dice(-8, 8), 0, -at.x * 40 + m.dice(-8, 8)), [&] {
            vec3 color = stuff::wood.base * m.dice(0.9f, 1.1f);
            Rod(m, {0, 0, 0}, {0, high * 0.6f, 0}, 0.055f, 0.05f, 5, Paint(color, color * 0.7f), false);
            // A broken spike ends blunt, 0.03 wide instead of 0.002, and shows raw wood instead of
            // bone.
            float tip = sprung && i % 3 ? 0.03f : 0.002f;
            Rod(m, {0, high * 0.6f, 0}, {0, high, 0}, 0.05f, tip, 5, Paint(sprung && i % 3 ? Hex(0xB98F62) : stuff::bone.light).Soft(0.1f), false);
        });
    }
    // The broken tips, lying almost flat at 84 degrees. The second half of the condition keeps the
    // loop from running at all while the trap is armed.
    for (int i = 0; i < 3 && sprung; i++)
        m.In(Move(-0.5f + 0.45f * float(i), 0.06f, 0.55f - 0.1f * float(i)) * Turn(84, 40 + 70 * float(i)), [&] {
            Rod(m, {0, 0, 0}, {0, 0.3f, 0}, 0.045f, 0.002f, 5, Paint(stuff::bone.base));
        });
    return Done(m);
}

// A ring of straight rods in the plane y = 0, turned about its own middle. With 12 sides each rod
// spans 30 degrees and ends where the next begins, so the open ends meet and need no caps.
void Loop(Shape& m, vec3 middle, float radius, const mat4& turn, int sides = 12)
{
    for (int i = 0; i < sides; i++)
    {
        float a = 6.2832f * float(i) / float(sides), b = a + 6.2832f / float(sides);
        m.In(Move(middle) * turn, [&] {
            Rod(m, {std::cos(a) * radius, 0, std::sin(a) * radius}, {std::cos(b) * radius, 0, std::sin(b) * radius}, 0.025f, 0.025f, 4,
                Paint(stuff::straw.light * 1.05f, stuff::straw.base), false);
        });
    }
}
// A bent sapling holds the rope; sprung, it stands up again.
Shape Snare(bool sprung)
{
    Shape m = Begun(5);
    // Both lists need the same layout, because the code below takes the last ring as the tip that
    // holds the rope and sets the leaves between rings 1 and 2.
    const std::vector<Ring> bent = {{{-0.55f, -0.1f, 0}, 0.05f, 0.05f}, {{-0.62f, 0.55f, 0}, 0.042f, 0.042f}, {{-0.34f, 1.0f, 0}, 0.032f, 0.032f}, {{0.1f, 0.86f, 0}, 0.014f, 0.014f}},
                            upright = {{{-0.5f, -0.1f, 0}, 0.05f, 0.05f}, {{-0.46f, 0.7f, 0}, 0.042f, 0.042f}, {{-0.36f, 1.4f, 0}, 0.032f, 0.032f}, {{-0.16f, 1.9f, 0}, 0.014f, 0.014f}};
    const std::vector<Ring>& sapling = sprung ? upright : bent;
    m.Loft(sapling, 5, Paint(tint::wood, tint::wood * 0.7f));
    vec3 top = sapling.back().center, loop = sprung ? vec3(-0.14f, 1.0f, 0) : vec3(0.2f, 0.05f, 0);
    // When sprung, the rope ends at y 1.2, just over the top of the upright loop, which is at 1.0
    // + 0.17.
    Rod(m, top, loop + vec3(sprung ? 0 : -0.06f, sprung ? 0.2f : 0, 0), 0.014f, 0.014f, 4, Paint(stuff::straw.light), false);
    // A quarter turn about x stands the flat ring up; the armed one stays on the ground between
    // two pegs.
    if (sprung) Loop(m, loop, 0.17f, Turn(90));
    else
    {
        Loop(m, loop, 0.36f, mat4(1));
        for (float z : {-0.34f, 0.34f}) Rod(m, {0.2f, -0.05f, z}, {0.2f, 0.2f, z}, 0.03f, 0.025f, 5, Paint(stuff::wood.light, stuff::wood.dark));
    }
    m.Bake(true, 0.4f);
    // Remembers where the leaves begin, so that Lighten bends only their normals and not those of
    // the wood and rope. It must be read after the last part that is not a leaf and before the
    // first Petal.
    size_t leaves = m.triangles.size();
    for (int i = 0; i < 5; i++)
        m.In(Move(mix(sapling[1].center, sapling[2].center, 0.25f * float(i))) * Turn(60, 140 * float(i)), [&] {
            m.Petal(0.2f, 0.1f, 0.6f, Paint(tint::grass * 1.1f, tint::leaf).Leaf(0.4f));
        });
    for (int i = 0; i < 7 && !sprung; i++)               // and leaves hide it
        m.In(Move(0.2f + m.dice(-0.25f, 0.25f), 0.02f, m.dice(-0.25f, 0.25f)) * Turn(m.dice(70, 88), m.dice(0, 360)), [&] {
            m.Petal(0.17f, 0.12f, 0.2f, Paint(i & 1 ? tint::autumn : Hex(0xD9A23F)).Leaf(0.3f));
        });
    Lighten(m, leaves);
    return m;
}

Shape JawTrap(bool sprung)
{
    Shape m = Begun(7);
    const Paint iron(stuff::iron.base, stuff::iron.dark);
    // Degrees by which each jaw is raised from the ground: 16 is nearly flat, 82 nearly closed.
    const float radius = 0.52f, lift = sprung ? 82.0f : 16.0f;
    // Everything below is written with the hinge along z; this quarter turn about y lays it along
    // x, and the chain with it.
    m.at = Turn(0, 90);
    for (float side : {-1.0f, 1.0f})                     // both jaws turn about z
        m.In(Move(0, 0.08f, 0) * Turn(0, 0, side * lift), [&] {
            constexpr int Count = 7;
            for (int i = 0; i < Count; i++)
            {
                // Each jaw is a half circle cut in 7 pieces, with a tooth in the middle of each.
                // For i = 3 the angles run from 1.346 to 1.795, so that tooth sits at 1.571, the
                // point farthest from the hinge.
                float a = 3.1416f * float(i) / Count, b = 3.1416f * float(i + 1) / Count, middle = (a + b) / 2;
                auto out = [side](float angle) { return vec3(side * std::sin(angle), 0, std::cos(angle)); };
                Rod(m, out(a) * radius, out(b) * radius, 0.035f, 0.035f, 4, iron);
                // The teeth point up from the flat jaw, and so towards the other jaw once theirs
                // is raised.
                m.Loft({{out(middle) * radius, 0.07f, 0.035f}, {out(middle) * (radius - 0.03f) + vec3(0, 0.24f, 0), 0.003f, 0.003f}}, 4,
                       Paint(stuff::iron.light * 1.2f, stuff::iron.base).Soft(0), {1, 0, 0}, false);
            }
        });
    m.Block({0, 0.05f, 0}, {0.05f, 0.025f, 0.62f}, iron);
    // The plate in the middle: its top sinks from 0.12 to 0.08 when it has been stepped on.
    Rod(m, {0, 0.07f, 0}, {0, sprung ? 0.08f : 0.12f, 0}, 0.17f, 0.15f, 8, Paint(Hex(0xB5482F), Hex(0x7E3020)));
    for (float z : {-0.56f, 0.56f}) m.Block({0, 0.09f, z}, {0.13f, 0.05f, 0.06f}, Paint(stuff::iron.dark));
    // The chain: every second link is turned by 90 degrees, as links hang in one another.
    for (int i = 0; i < 5; i++)
        m.In(Move(0.06f * float(i), 0.025f, 0.7f + 0.075f * float(i)) * Turn(0, 35, i & 1 ? 90.0f : 0), [&] {
            m.Block({0, 0, 0}, {0.035f, 0.012f, 0.055f}, Paint(stuff::iron.base));
        });
    return Done(m);
}

// Its flames are a model of their own; when its gas is used up it has none.
Shape FlameTrap(bool sprung)
{
    Shape m = Begun(9);
    m.Block({0, 0.1f, 0}, {0.58f, 0.12f, 0.4f}, Paint(stuff::iron.base, stuff::iron.dark), 0.02f);
    for (int i = 0; i < 7; i++) m.Block({-0.45f + 0.15f * float(i), 0.235f, 0}, {0.03f, 0.018f, 0.33f}, Paint(stuff::iron.dark * 0.85f));
    // The nozzles, with their tops at y 0.32. The flames model repeats these three x values and
    // begins at 0.3, just inside the nozzles, so move both together.
    for (float x : {-0.38f, 0.0f, 0.38f}) Rod(m, {x, 0.2f, 0}, {x, 0.32f, 0}, 0.1f, 0.075f, 7, Paint(tint::rust, tint::rust * 0.7f));
    m.Block({0, 0.1f, 0.41f}, {0.42f, 0.045f, 0.012f}, Paint(tint::sign));
    // Empty, the bottle lies on its side; its middle is then raised to 0.13, which is its radius,
    // so that it rests on the ground.
    m.In(sprung ? Move(0.66f, 0.13f, -0.2f) * Turn(90, 20) : Move(0.62f, 0.02f, -0.2f), [&] { // the gas
        m.Loft({{{0, 0, 0}, 0.13f, 0.13f}, {{0, 0.4f, 0}, 0.13f, 0.13f}, {{0, 0.48f, 0}, 0.05f, 0.05f}}, 7, Paint(Hex(0xB5532F), Hex(0x8A3F25)));
    });
    return Done(m);
}
const Recipes flames("flame-trap-flames", [] {
    Shape m = Begun(9);
    // With a count of 1 each nozzle gets only the middle flame, 0.2 high.
    for (float x : {-0.38f, 0.0f, 0.38f}) AddFlames(m, {x, 0.3f, 0}, 0.2f, 1);
    return m;
});

Shape Mine()
{
    Shape m = Begun(11);
    m.Loft({{{0, 0, 0}, 0.42f, 0.42f}, {{0, 0.1f, 0}, 0.44f, 0.44f}, {{0, 0.17f, 0}, 0.37f, 0.37f}}, 12, Paint(stuff::green.light, stuff::green.dark));
    Rod(m, {0, 0.17f, 0}, {0, 0.22f, 0}, 0.24f, 0.21f, 10, Paint(stuff::green.base, stuff::green.dark));
    for (int i = 0; i < 4; i++)
    {
        // Four prongs a quarter turn apart, starting at 45 degrees. They reach y 0.33, above the
        // red button, which ends at 0.28.
        float a = float(i) * 1.5708f + 0.785f;
        Rod(m, {std::cos(a) * 0.31f, 0.15f, std::sin(a) * 0.31f}, {std::cos(a) * 0.31f, 0.33f, std::sin(a) * 0.31f}, 0.028f, 0.022f, 5, Paint(stuff::iron.light));
    }
    // The button glows and is added after this, so the Bake leaves it as it is.
    m.Bake(true, 0.4f);
    Rod(m, {0, 0.22f, 0}, {0, 0.28f, 0}, 0.13f, 0.1f, 8, Paint(Hex(0xF05A40)).Glow(0.45f));
    return m;
}

// A tank with three nozzles, and a lump of venom on top. When the trap is sprung, only a little of that is left.
Shape VenomTrap(bool sprung)
{
    Shape m = Begun(13);
    const vec3 venom = Hex(0x9CCB4A);
    m.Loft({{{0, 0, 0}, 0.34f, 0.34f}, {{0, 0.06f, 0}, 0.34f, 0.34f}, {{0, 0.08f, 0}, 0.27f, 0.27f}, {{0, 0.5f, 0}, 0.27f, 0.27f}, {{0, 0.58f, 0}, 0.18f, 0.18f}}, 9,
           Paint(stuff::iron.light, stuff::iron.dark));
    // A painted band around the tank. Its radius is 0.008 more than the tank's 0.27, as two
    // surfaces in the same place would flicker; both have 9 sides, so their faces line up.
    Rod(m, {0, 0.2f, 0}, {0, 0.4f, 0}, 0.278f, 0.278f, 9, Paint(tint::sign), false);
    for (int i = 0; i < 3; i++)
    {
        // A third of a turn between nozzles, the first towards z.
        float a = float(i) * 2.094f + 1.57f;
        vec3 out(std::cos(a), 0, std::sin(a));
        Rod(m, out * 0.16f + vec3(0, 0.55f, 0), out * 0.34f + vec3(0, 0.68f, 0), 0.045f, 0.05f, 5, Paint(stuff::iron.dark));
        Rod(m, out * 0.34f + vec3(0, 0.66f, 0), out * 0.42f + vec3(0, 0.74f, 0), 0.075f, 0.085f, 6, Paint(stuff::iron.dark * 0.8f));
    }
    m.Bake(true, 0.4f);
    // The tank ends at y 0.58. Armed, the lump reaches 0.64 + 0.15 = 0.79; sprung, only 0.56 +
    // 0.06 = 0.62, so just a rim of it shows.
    m.Lump({0, sprung ? 0.56f : 0.64f, 0}, vec3(0.17f, sprung ? 0.06f : 0.15f, 0.17f), 1, Paint(venom, venom * 0.7f).Glow(sprung ? 0.15f : 0.4f).Soft(0.6f), 0.04f);
    return m;
}

// The foot of the turret; its head turns about y, 0.86 m high, with the muzzle towards z.
const Recipes turretModel("turret", [] {
    Shape m = Begun(15);
    for (int i = 0; i < 3; i++)
    {
        float a = float(i) * 2.094f + 1.57f;
        vec3 out(std::cos(a), 0, std::sin(a));
        // The three legs meet at y 0.68 inside the column, which spans 0.5 to 0.84 and hides the
        // joint.
        Rod(m, out * 0.62f + vec3(0, 0.02f, 0), vec3(0, 0.68f, 0), 0.05f, 0.06f, 5, Paint(stuff::steel.base, stuff::steel.dark));
        Rod(m, out * 0.62f, out * 0.62f + vec3(0, 0.05f, 0), 0.13f, 0.1f, 6, Paint(stuff::iron.dark));
    }
    Rod(m, {0, 0.5f, 0}, {0, 0.84f, 0}, 0.1f, 0.15f, 8, Paint(stuff::steel.base, stuff::steel.dark));
    return Done(m);
});
// Written around its own axis of turning, with y 0 at the bottom of the head, so whoever places it
// has to add the height of the foot.
const Recipes turretHead("turret-head", [] {
    Shape m = Begun(17);
    m.Block({0, 0.2f, -0.04f}, {0.21f, 0.19f, 0.3f}, Paint(stuff::steel.light * 0.85f, stuff::steel.dark), 0.04f, {0.85f, 0.9f});
    for (float x : {-0.225f, 0.225f}) m.In(Move(x, 0.2f, 0.0f) * Turn(30), [&] { m.Block({0, 0, 0}, {0.012f, 0.14f, 0.045f}, Paint(tint::sign)); });
    m.Block({0.29f, 0.14f, -0.06f}, {0.08f, 0.12f, 0.16f}, Paint(stuff::green.base, stuff::green.dark), 0.02f);         // its belt
    for (float x : {-0.07f, 0.07f})
    {
        Rod(m, {x, 0.2f, 0.22f}, {x, 0.2f, 0.82f}, 0.036f, 0.032f, 6, Paint(stuff::iron.dark));
        Rod(m, {x, 0.2f, 0.76f}, {x, 0.2f, 0.86f}, 0.052f, 0.052f, 6, Paint(stuff::iron.dark * 0.75f));
    }
    Rod(m, {-0.12f, 0.36f, -0.2f}, {-0.12f, 0.62f, -0.22f}, 0.012f, 0.008f, 4, Paint(stuff::iron.light));
    m.Bake(false, 0.3f);
    // Added after the Bake, like the other small lights.
    m.Lump({0, 0.36f, 0.2f}, vec3(0.055f), 0, Paint(Hex(0xFF5A3C)).Glow(1), 0);                                        // its eye
    return m;
});

}

static std::vector<Recipe> Traps()
{
    // The table works because all five functions have the same signature. One more row gives two
    // more recipes, such as "snare" and "snare-sprung"; the mine has one state and stands outside
    // the table.
    struct Trap { std::string name; Shape (*make)(bool sprung); };
    const Trap traps[] = {{"spikes", Spikes}, {"snare", Snare}, {"jaw-trap", JawTrap}, {"flame-trap", FlameTrap}, {"venom-trap", VenomTrap}};
    std::vector<Recipe> recipes = {{"mine", Mine}};
    for (const Trap& trap : traps)
    {
        // Capturing by value copies the Trap, so the recipe still works when the local table is
        // gone.
        recipes.push_back({trap.name, [=] { return trap.make(false); }});
        recipes.push_back({trap.name + "-sprung", [=] { return trap.make(true); }});
    }
    return recipes;
}
const Recipes traps(Traps());

}
