/*
 * Builds what stands in rooms: beds, seats, cupboards and their doors, tables, stoves, radios and
 * potted plants. Builders with parameters serve several models, and the table at the end picks
 * materials and variants for them; the armchair and the plants are recipes of their own. A builder
 * begins a shape, adds parts and bakes it, often through Done. Lit windows, lamps on the radio and
 * blossoms are added after the bake, so the order of these steps matters.
 */
#include "art/models/Parts.h"

// Furniture.
namespace art {
namespace {

// Takes the shape by value, bakes it and hands it back as the builder's last step. Parts that Bake
// must not touch can't go this way: their builders call Bake themselves and add them afterwards.
Shape Done(Shape m, float reach = 0.5f)
{
    m.Bake(true, reach);
    return m;
}

// A bed, 2 m long, with its head at the back. `soft`: how thick the mattress is.
Shape Bed(const Stuff& frame, const Stuff& blanket, float soft, bool bars)
{
    Shape m = Begun(3);
    AddLegs(m, 0.5f, 0.96f, 0.34f, 0.05f, Paint(frame.dark));
    m.Block({0, 0.28f, 0}, {0.54f, 0.07f, 1.0f}, Paint(frame.base, frame.dark));
    for (float end : {-1.0f, 1.0f})
    {
        // The head is at z = -1 and gets the high end, 0.98 against 0.6 at the foot.
        float high = end < 0 ? 0.98f : 0.6f;
        // From 0.04 below the ground to 0.04 above `high`, so that the posts stand out over the
        // top rail.
        for (float x : {-0.5f, 0.5f}) m.Block({x, high / 2, end}, {0.05f, high / 2 + 0.04f, 0.05f}, Paint(frame.light, frame.dark));
        if (bars) for (int i = 0; i < 4; i++) m.Block({-0.3f + 0.2f * float(i), high * 0.62f, end}, {0.018f, high * 0.32f, 0.018f}, Paint(frame.light));
        else m.Block({0, high * 0.62f, end}, {0.46f, high * 0.28f, 0.03f}, Paint(frame.base));
        m.Block({0, high - 0.04f, end}, {0.5f, 0.035f, 0.045f}, Paint(frame.light));
    }
    // The mattress starts at 0.32, a little inside the frame, whose top is 0.35, and ends at 0.36
    // + soft. That is 0.46 for a `soft` of 0.1 and 0.56 for 0.2. Blanket, fold and pillow add
    // `soft` to their heights as well, so they rise with it.
    m.Block({0, 0.34f + soft / 2, 0}, {0.49f, soft / 2 + 0.02f, 0.95f}, Paint(stuff::linen.light), 0.04f);
    // Wider and higher than the mattress by a little, so that it wraps it. It begins at z = -0.46
    // and leaves the end with the pillow bare.
    m.Block({0, 0.37f + soft / 2, 0.24f}, {0.53f, soft / 2 + 0.045f, 0.7f}, Paint(blanket.base * 1.05f, blanket.dark), 0.05f);
    m.Block({0, 0.42f + soft, -0.36f}, {0.535f, 0.03f, 0.12f}, Paint(blanket.light), 0.015f);                  // turned back
    m.In(Move(0, 0.45f + soft, -0.7f) * Turn(-10), [&] { m.Block({0, 0, 0}, {0.34f, 0.075f, 0.17f}, Paint(Hex(0xF1E9D6), Hex(0xD8CCB0)), 0.05f); });
    return Done(m);
}

Shape Chair(const Stuff& stuff, const Stuff& seat)
{
    Shape m = Begun(5);
    AddLegs(m, 0.21f, 0.2f, 0.44f, 0.032f, Paint(stuff.dark));
    m.Block({0, 0.47f, 0}, {0.27f, 0.04f, 0.26f}, Paint(seat.light, seat.base), 0.015f);
    // The back is built upright and then tilted about a point inside the seat. The posts start
    // 0.04 below that point, so no gap opens between seat and back.
    m.In(Move(0, 0.5f, -0.23f) * Turn(-8), [&] {
        for (float x : {-0.22f, 0.22f}) m.Block({x, 0.28f, 0}, {0.032f, 0.32f, 0.032f}, Paint(stuff.base, stuff.dark));
        for (float y : {0.22f, 0.47f}) m.Block({0, y, 0}, {0.22f, 0.075f, 0.025f}, Paint(seat.light, seat.base));
    });
    return Done(m, 0.4f);
}
const Recipes armchair("armchair", [] {
    Shape m = Begun(5);
    const Stuff& cloth = stuff::green;
    m.Block({0, 0.27f, 0.02f}, {0.44f, 0.18f, 0.4f}, Paint(cloth.base, cloth.dark), 0.05f);
    m.Block({0, 0.49f, 0.08f}, {0.3f, 0.08f, 0.33f}, Paint(cloth.light * 1.08f, cloth.base), 0.05f);
    for (float x : {-0.42f, 0.42f}) m.Block({x, 0.42f, 0.04f}, {0.11f, 0.28f, 0.4f}, Paint(cloth.light, cloth.dark), 0.06f);
    m.In(Move(0, 0.42f, -0.33f) * Turn(-9), [&] { m.Block({0, 0.36f, 0}, {0.44f, 0.42f, 0.12f}, Paint(cloth.light, cloth.dark), 0.09f); });
    // The legs are 0.12 high and the body starts at 0.09, so their tops are hidden in it.
    AddLegs(m, 0.36f, 0.32f, 0.12f, 0.045f, Paint(stuff::wood.dark));
    // a cushion
    m.In(Move(0.02f, 0.66f, -0.14f) * Turn(-20, 0, 8), [&] { m.Block({0, 0.06f, 0}, {0.19f, 0.17f, 0.06f}, Paint(Hex(0xC98A4A), Hex(0xA9683A)), 0.05f); });
    return Done(m);
});

// A cupboard of wood or a locker of steel, without its two doors.
Shape Cupboard(const Stuff& stuff, const Stuff& trim)
{
    Shape m = Begun(5);
    const Paint side(stuff.base * 0.95f, stuff.dark);
    for (float x : {-0.52f, 0.52f}) m.Block({x, 0.88f, 0}, {0.035f, 0.86f, 0.3f}, side);
    m.Block({0, 0.88f, -0.28f}, {0.52f, 0.86f, 0.025f}, Paint(mix(stuff.dark, stuff.base, 0.3f)));
    // The tops of the shelves are at 0.11, 0.65 and 1.15. The things below are placed by those
    // numbers, so a shelf can't be moved without them.
    for (float y : {0.08f, 0.62f, 1.12f}) m.Block({0, y, 0}, {0.5f, 0.03f, 0.28f}, Paint(stuff.base));
    m.Block({0, 1.76f, 0.01f}, {0.6f, 0.05f, 0.36f}, Paint(stuff.light * 1.05f, stuff.base), 0.015f);
    m.Block({0, 0.03f, 0}, {0.56f, 0.05f, 0.31f}, Paint(stuff.dark * 0.9f));
    m.Block({-0.25f, 0.76f, 0}, {0.13f, 0.11f, 0.12f}, Paint(trim.light, trim.base), 0.02f);                   // what is left in it
    // `stuff` alone is the parameter here, but before `::` a variable's name is passed over, so
    // `stuff::blue` still means the namespace.
    Rod(m, {0.22f, 0.65f, 0}, {0.22f, 0.9f, 0}, 0.09f, 0.08f, 6, Paint(stuff::blue.light, stuff::blue.dark));
    Rod(m, {0.1f, 1.16f, 0.02f}, {0.1f, 1.3f, 0.02f}, 0.1f, 0.11f, 6, Paint(stuff::linen.light));
    return Done(m, 0.4f);
}
// A door of it, with the hinge at the engine's left. Turned by 180 degrees, it is the other door.
Shape CupboardLeaf(const Stuff& stuff, bool steel)
{
    Shape m = Begun(5);
    // Reaches from x = -0.515 to -0.005, so the origin is the hinge. The parts are centred on z =
    // 0 and stick out on both sides; that is why half a turn gives a second door with the same
    // front.
    m.Block({-0.26f, 0.88f, 0}, {0.255f, 0.8f, 0.02f}, Paint(stuff.base, stuff.dark * 1.15f));
    if (steel)
        for (int i = 0; i < 4; i++) m.Block({-0.26f, 1.22f + 0.08f * float(i), 0}, {0.14f, 0.014f, 0.028f}, Paint(stuff.dark * 0.8f));
    else
        for (float y : {0.44f, 1.2f}) m.Block({-0.26f, y, 0}, {0.17f, 0.31f, 0.032f}, Paint(stuff.light, stuff.base * 1.05f));
    // Near the free edge, far from the hinge.
    m.Block({-0.45f, 0.86f, 0}, {0.025f, 0.05f, 0.055f}, Paint(tint::sign));
    return Done(m, 0.2f);
}

Shape Table(const Stuff& top, const Stuff& legs, float half)
{
    Shape m = Begun(8);
    AddLegs(m, half - 0.1f, 0.33f, 0.72f, 0.05f, Paint(legs.base, legs.dark));
    // Compares addresses, not colours: only the very object stuff::wood gets boards, and a copy of
    // it would get a plain slab. So `top` has to stay a reference.
    if (&top == &stuff::wood) AddBoards(m, {0, 0.76f, 0}, {half, 0.04f, 0.45f}, half > 0.8f ? 7 : 4, top);
    else m.Block({0, 0.76f, 0}, {half, 0.045f, 0.45f}, Paint(mix(top.base, top.light, 0.15f), top.base * 0.85f), 0.02f);
    m.Block({0, 0.66f, 0}, {half - 0.1f, 0.05f, 0.33f}, Paint(legs.dark));
    // The same limit as for the boards above: 1.05 is a long table and 0.55 a small one. What
    // stands on either starts at 0.8, the upper side of the boards.
    if (half > 0.8f)                                     // laid for two
        for (float x : {-0.45f, 0.45f})
        {
            Rod(m, {x, 0.8f, 0.18f}, {x, 0.83f, 0.18f}, 0.1f, 0.14f, 8, Paint(Hex(0xE8DFC9)));
            Rod(m, {x + 0.24f, 0.8f, 0.06f}, {x + 0.24f, 0.9f, 0.06f}, 0.04f, 0.045f, 6, Paint(Hex(0xB5532F)));
        }
    else
    {
        Rod(m, {0.14f, 0.8f, -0.08f}, {0.14f, 0.84f, -0.08f}, 0.08f, 0.06f, 7, Paint(stuff::iron.dark));                // an oil lamp
        // The glass fills the space between the foot, which ends at 0.84, and the cap, which
        // starts at 1.0.
        m.Loft({{{0.14f, 0.84f, -0.08f}, 0.05f, 0.05f}, {{0.14f, 0.92f, -0.08f}, 0.065f, 0.065f}, {{0.14f, 1.0f, -0.08f}, 0.045f, 0.045f}}, 7,
               Paint(Hex(0xFFC46A), tint::ember).Glow(0.45f).Soft(0.6f));
        Rod(m, {0.14f, 1.0f, -0.08f}, {0.14f, 1.06f, -0.08f}, 0.065f, 0.025f, 7, Paint(stuff::iron.dark));
        m.In(Move(-0.2f, 0.81f, 0.12f) * Turn(0, 20), [&] { m.Block({0, 0.02f, 0}, {0.13f, 0.025f, 0.1f}, Paint(stuff::blue.base)); });
    }
    return Done(m);
}

Shape Stove(bool lit)
{
    Shape m = Begun(4);
    const Paint iron(stuff::iron.base * 0.95f, stuff::iron.dark * 0.9f);
    AddLegs(m, 0.34f, 0.24f, 0.18f, 0.045f, Paint(stuff::iron.dark * 0.8f));
    m.Block({0, 0.5f, 0}, {0.42f, 0.33f, 0.32f}, iron, 0.03f);
    m.Block({0, 0.86f, 0}, {0.49f, 0.035f, 0.38f}, Paint(stuff::iron.light * 0.85f, stuff::iron.base), 0.012f);
    // Starts at 0.88, inside the top plate, which ends at 0.895. The wider ring at 1.8 is the
    // hood.
    m.Loft({{{-0.22f, 0.88f, -0.16f}, 0.095f, 0.095f}, {{-0.22f, 1.75f, -0.16f}, 0.095f, 0.095f}, {{-0.22f, 1.8f, -0.16f}, 0.14f, 0.14f},
           {{-0.22f, 1.88f, -0.16f}, 0.1f, 0.1f}}, 7, Paint(stuff::iron.dark, stuff::iron.dark * 0.85f));
    // a kettle
    m.Loft({{{0.18f, 0.89f, 0.04f}, 0.14f, 0.14f}, {{0.18f, 1.04f, 0.04f}, 0.15f, 0.15f}, {{0.18f, 1.1f, 0.04f}, 0.05f, 0.05f}}, 8, Paint(Hex(0xB5532F), Hex(0x8A3F25)));
    Rod(m, {0.32f, 0.95f, 0.04f}, {0.42f, 1.06f, 0.04f}, 0.03f, 0.018f, 5, Paint(Hex(0xB5532F)));
    m.Block({0, 0.48f, 0.33f}, {0.25f, 0.19f, 0.02f}, Paint(stuff::iron.dark * 0.8f), 0.01f);
    m.Bake(true, 0.5f);
    // Added after Bake, so the fire keeps the colours given here. The layers step outwards so that
    // none hides the next: the door's face is at z = 0.35, the window's at 0.36 and that of the
    // bars at 0.372.
    m.Block({0, 0.48f, 0.352f}, {0.19f, 0.125f, 0.008f}, lit ? Paint(Hex(0xFFC05A), Hex(0xFF6A22)).Glow(0.6f) : Paint(Hex(0x26211F)));
    for (float x : {-0.06f, 0.06f}) m.Block({x, 0.48f, 0.364f}, {0.014f, 0.13f, 0.008f}, Paint(stuff::iron.dark * 0.8f));
    return m;
}

// ---- the radio: on a crate, with its aerial up; or as it was found

Shape Radio(bool works)
{
    Shape m = Begun(6);
    AddBoards(m, {0, 0.24f, 0}, {0.46f, 0.24f, 0.28f}, 4, stuff::wood);
    m.Block({0, 0.5f, 0}, {0.5f, 0.03f, 0.32f}, Paint(stuff::wood.dark));
    // The set is built as if it stood on the ground and is lifted onto the lid of the crate, whose
    // top is at 0.53. Only the broken one is turned and tipped.
    m.In(Move(0, 0.53f, 0) * Turn(0, works ? 0.0f : 9, works ? 0.0f : -5), [&] {
        vec3 shell = works ? stuff::green.base * 1.1f : mix(stuff::green.dark, tint::rust, 0.35f);
        m.Block({0, 0.23f, 0}, {0.42f, 0.23f, 0.2f}, Paint(shell, shell * 0.75f), 0.025f);
        m.Block({0.18f, 0.24f, 0.2f}, {0.16f, 0.16f, 0.012f}, Paint(Hex(0x2B2F31)));                           // the speaker
        for (int i = 0; i < 3; i++) m.Block({0.18f, 0.15f + 0.09f * float(i), 0.215f}, {0.14f, 0.014f, 0.006f}, Paint(shell * 1.25f));
        for (float x : {-0.27f, -0.1f}) Rod(m, {x, 0.12f, 0.2f}, {x, 0.12f, 0.24f}, 0.05f, 0.045f, 7, Paint(tint::sign));
        if (works)
        {
            Rod(m, {-0.34f, 0.44f, -0.1f}, {-0.42f, 1.5f, -0.1f}, 0.018f, 0.01f, 4, Paint(stuff::iron.light));
            m.Lump({-0.42f, 1.52f, -0.1f}, vec3(0.045f), 0, Paint(Hex(0xD0503A)), 0);
        }
        else                                             // a bent aerial, and wires that hang out
        {
            m.Loft({{{-0.34f, 0.44f, -0.1f}, 0.018f, 0.018f}, {{-0.36f, 0.78f, -0.1f}, 0.016f, 0.016f}, {{-0.72f, 0.66f, 0.06f}, 0.01f, 0.01f}}, 4, Paint(stuff::iron.base));
            m.Block({-0.18f, 0.31f, 0.2f}, {0.15f, 0.08f, 0.014f}, Paint(Hex(0x1B1D1E)));
            for (int i = 0; i < 3; i++)
            {
                vec3 color = i == 0 ? Hex(0xC64B35) : i == 1 ? Hex(0x5FA8D3) : tint::sign;
                // The wires start within the dark opening, which spans x from -0.33 to -0.03, at
                // -0.28, -0.18 and -0.08. They come forward first and then hang down to 0.12, 0.18
                // and 0.24, so their ends don't line up.
                float x = -0.28f + 0.1f * float(i);
                m.Loft({{{x, 0.33f, 0.2f}, 0.014f, 0.014f}, {{x + 0.03f, 0.42f, 0.32f}, 0.014f, 0.014f},
                       {{x - 0.03f, 0.12f + 0.06f * float(i), 0.36f}, 0.014f, 0.014f}}, 4, Paint(color), {1, 0, 0});
            }
        }
    });
    // its cover lies on the ground
    if (!works) m.In(Move(0.42f, 0.03f, 0.5f) * Turn(0, 35), [&] { m.Block({0, 0, 0}, {0.15f, 0.015f, 0.11f}, Paint(stuff::green.base)); });
    m.Bake(true, 0.5f);
    if (works)
    {
        // Out here the heights are those of the whole model: 0.84 is 0.53 for the crate plus 0.31,
        // where the broken set has its dark opening. This fits because a working set isn't turned;
        // if the set is moved, these two parts must be moved by hand.
        m.Block({-0.18f, 0.84f, 0.205f}, {0.15f, 0.075f, 0.012f}, Paint(Hex(0xFFC46A)).Glow(0.7f));
        m.Lump({0.36f, 0.94f, 0.19f}, vec3(0.03f), 0, Paint(Hex(0x8FE07A)).Glow(1), 0);
    }
    return m;
}

// ---- plants

void Pot(Shape& m, float size)
{
    Rod(m, {0, 0, 0}, {0, 0.32f * size, 0}, 0.2f * size, 0.28f * size, 8, Paint(stuff::clay.base, stuff::clay.dark));
    Rod(m, {0, 0.3f * size, 0}, {0, 0.4f * size, 0}, 0.32f * size, 0.32f * size, 8, Paint(stuff::clay.light));
    // The soil ends at 0.415 and the rim at 0.4, times `size`, so the soil shows. Plants start at
    // about 0.4, which hides their lower ends in it.
    Rod(m, {0, 0.39f * size, 0}, {0, 0.415f * size, 0}, 0.28f * size, 0.26f * size, 8, Paint(tint::soil * 0.6f));
}
// Leaves that bend outwards.
void Tuft(Shape& m, vec3 at, int count, float length, float width, float stand, const Paint& paint)
{
    // Remembers where this tuft begins, so that Lighten doesn't start at the pot or at tufts added
    // before.
    size_t first = m.triangles.size();
    for (int i = 0; i < count; i++)
    {
        // The leaves are spread evenly round the circle and then shifted by up to 12 degrees.
        // `stand` is the tilt away from upright, and `lean` varies it: 42 gives 29 to 50 degrees.
        float way = 360.0f * float(i) / float(count) + m.dice(-12, 12), grow = m.dice(0.8f, 1.15f), lean = m.dice(0.7f, 1.2f);
        m.In(Move(at) * Turn(stand * lean, way), [&] { m.Petal(length * grow, width, 0.9f, paint.Leaf(0.4f)); });
    }
    Lighten(m, first);
}
const Recipes flowerPot("flower-pot", [] {
    Shape m = Begun(9);
    Pot(m, 1);
    Tuft(m, {0, 0.4f, 0}, 7, 0.42f, 0.18f, 42, Paint(tint::grass * 1.05f, tint::leaf));
    // The pot and its leaves are baked here; the flowers come later and stay out of it.
    m.Bake(true, 0.4f);
    for (int i = 0; i < 6; i++)
    {
        // 1.047 is a sixth of a turn. Flower 0 stands in the middle and the others take the places
        // from 60 to 300 degrees, so the place at 0 stays free.
        float a = float(i) * 1.047f, away = i ? 0.19f : 0;
        // The middle flower is at 0.86 - 0.06 + 0.12 = 0.92. Round it, odd ones are at 0.93 and
        // even ones at 0.8.
        vec3 head(std::cos(a) * away, 0.86f + (i & 1 ? 0.07f : -0.06f) + (i ? 0 : 0.12f), std::sin(a) * away);
        Rod(m, {0, 0.4f, 0}, head, 0.012f, 0.01f, 3, Paint(tint::leaf), false);
        vec3 color = i % 3 == 0 ? Hex(0xF2C14E) : i % 3 == 1 ? Hex(0xE8DFC9) : Hex(0xD0604A);
        m.Loft({{head - vec3(0, 0.03f, 0), 0.02f, 0.02f}, {head + vec3(0, 0.02f, 0), 0.1f, 0.1f}, {head + vec3(0, 0.03f, 0), 0.02f, 0.02f}}, 6, Paint(color, color * 0.85f));
        m.Lump(head + vec3(0, 0.035f, 0), {0.035f, 0.02f, 0.035f}, 0, Paint(Hex(0x8A4E2A)), 0);
    }
    return m;
});
const Recipes tallPlant("tall-plant", [] {
    Shape m = Begun(11);
    Pot(m, 1.05f);
    Tuft(m, {0, 0.42f, 0}, 7, 0.95f, 0.24f, 38, Paint(tint::grass * 1.08f, tint::leaf * 0.95f));
    // Fewer, longer leaves that stand steeper fill the middle of the outer ring.
    Tuft(m, {0, 0.42f, 0}, 5, 1.3f, 0.24f, 15, Paint(tint::grass * 1.2f, tint::leaf));
    return Done(m);
});
const Recipes herbBed("herb-bed", [] {
    Shape m = Begun(13);
    AddBoards(m, {0, 0.19f, 0}, {0.86f, 0.19f, 0.38f}, 1, stuff::wood);
    m.Block({0, 0.37f, 0}, {0.8f, 0.03f, 0.32f}, Paint(tint::soil * 0.6f));
    for (float z : {-0.36f, 0.36f}) m.Block({0, 0.36f, z}, {0.9f, 0.05f, 0.05f}, Paint(stuff::wood.light));
    for (float x : {-0.86f, 0.86f}) m.Block({x, 0.36f, 0}, {0.05f, 0.05f, 0.4f}, Paint(stuff::wood.light));
    for (int i = 0; i < 8; i++)
    {
        // Two rows of four: i % 4 gives x from -0.6 to 0.6, and the first four go to the back. 0.4
        // is the top of the soil.
        vec3 at(-0.6f + 0.4f * float(i % 4), 0.4f, i < 4 ? -0.15f : 0.15f);
        // Chosen by the column, so both plants of a column have the same green.
        vec3 green = i % 4 == 1 ? Hex(0x7E9A7A) : i % 4 == 3 ? Hex(0x8FA94E) : tint::grass;
        // Odd plants are taller and steeper, even ones low and spread out.
        Tuft(m, at, 5, i % 2 ? 0.42f : 0.3f, 0.14f, i % 2 ? 22.0f : 46.0f, Paint(green * 1.1f, tint::leaf));
    }
    m.Bake(true, 0.4f);
    return m;
});
const Recipes bloomPot("bloom-pot", [] {
    Shape m = Begun(15);
    Pot(m, 1);
    Rod(m, {0, 0.4f, 0}, {0.03f, 0.66f, 0}, 0.04f, 0.035f, 5, Paint(tint::bloom * 0.8f));
    Tuft(m, {0, 0.4f, 0}, 5, 0.3f, 0.13f, 55, Paint(tint::leaf, tint::darkLeaf));
    m.Bake(true, 0.4f);
    // Taken after Bake and before the petals, so that Lighten begins with the first petal and
    // leaves pot and stem alone.
    size_t bloom = m.triangles.size();
    m.In(Move(0.03f, 0.66f, 0), [&] {
        // Seven outer petals lie flatter, 51.4 degrees apart, which is 360 / 7. The other five
        // stand steeper, 72 apart; their count goes on from i = 7, which only shifts where that
        // ring begins.
        for (int i = 0; i < 12; i++)                     // wide open: it does no harm any more
            m.In(Turn(i < 7 ? 64.0f : 34.0f, float(i) * (i < 7 ? 51.4f : 72.0f)), [&] {
                m.Petal(i < 7 ? 0.44f : 0.36f, 0.24f, -0.5f, Paint(tint::bloom * 1.35f, tint::bloom * 0.75f).Jitter(0.08f));
            });
    });
    Lighten(m, bloom);
    // Comes after Lighten, so the glowing middle keeps its own shades.
    m.Lump({0.03f, 0.76f, 0}, {0.1f, 0.11f, 0.1f}, 0, Paint(tint::bud * 1.1f, tint::bud * 0.8f).Soft(0.8f).Glow(0.6f), 0.05f);
    return m;
});

}

using namespace stuff;
// The materials are handed over as the objects in `stuff` themselves. Table relies on that to tell
// wood from the rest.
const Recipes rooms{{
    {"bed", [] { return Bed(wood, blue, 0.1f, false); }},
    {"soft-bed", [] { return Bed(wood, leather, 0.2f, false); }},
    {"iron-bed", [] { return Bed(steel, green, 0.16f, true); }},
    {"chair", [] { return Chair(wood, wood); }},
    {"steel-chair", [] { return Chair(steel, leather); }},
    {"cupboard", [] { return Cupboard(wood, clay); }},
    {"cupboard-leaf", [] { return CupboardLeaf(wood, false); }},
    {"locker", [] { return Cupboard(steel, green); }},
    {"locker-leaf", [] { return CupboardLeaf(steel, true); }},
    {"table", [] { return Table(wood, wood, 0.55f); }},
    {"stone-table", [] { return Table(stone, wood, 0.55f); }},
    {"long-table", [] { return Table(wood, wood, 1.05f); }},
    {"steel-table", [] { return Table(steel, wood, 1.05f); }},
    {"alloy-table", [] { return Table(alloy, iron, 1.05f); }},
    {"stove", [] { return Stove(true); }},
    {"stove-out", [] { return Stove(false); }},
    {"radio", [] { return Radio(true); }},
    {"broken-radio", [] { return Radio(false); }},
}};

}
