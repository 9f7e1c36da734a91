/*
 * Builds people overgrown by flowers. Each builder starts from the Look that Grey returns, changes
 * it where needed, makes a Figure from it, and then draws growths into the figure's shape. At ties
 * what is drawn to a named bone and gives it an origin there; Finish comes last and hands over the
 * shape. AddBloom and AddBuds make the flowers and buds that several of the builders share.
 */
#include "art/models/Figure.h"
#include "art/models/Growth.h"

namespace art {

// Draws one open flower around the current origin, facing +y. Everything scales with size.
void AddBloom(Shape& m, float size, int petals, int seed)
{
    // The shape's dice are put aside and restored at the end. A seed therefore gives the same
    // flower on whatever shape it grows, and the caller's later draws do not depend on the number
    // of petals.
    Dice before = m.dice;
    m.dice.Seed(uint32_t(seed * 911 + 7));
    m.Lump({0, 0, 0}, vec3(0.34f, 0.2f, 0.34f) * size, 0, Paint(tint::bloom * 0.8f, tint::bloom * 0.5f).Soft(0.5f), 0.2f);
    for (int i = 0; i < petals; i++)
    {
        // Petals are spread evenly and then shifted by up to 15 degrees. With seven they are 51
        // degrees apart, so neighbours keep at least 21.
        float turn = 360.0f * float(i) / float(petals) + m.dice(-15, 15), open = m.dice(22, 50);
        m.In(Turn(0, turn) * Turn(open) * Move(0, 0.05f * size, 0), [&] {
            float length = size * m.dice(0.75f, 1.2f), curl = m.dice(-0.9f, -0.3f);
            m.Petal(length, size * 0.42f, curl, Paint(tint::bloom * 1.25f, tint::bloom * 0.62f).Soft(0.3f).Jitter(0.08f).Glow(0.02f), -0.5f);
        });
    }
    // The glowing heart is drawn over the roots of the petals and hides where they meet.
    m.Lump({0, 0.2f * size, 0}, vec3(0.17f, 0.24f, 0.17f) * size, 0, Paint(tint::bud * 1.1f, tint::bud * 0.8f).Soft(0.8f).Glow(0.75f), 0.1f);
    m.dice = before;
}

// Scatters buds in a cube of half size spread. Unlike AddBloom it uses the shape's running dice,
// so the result depends on what was drawn before. Dull and glowing buds alternate, dull first:
// five give three dull and two glowing.
void AddBuds(Shape& m, float spread, float size, int count)
{
    for (int i = 0; i < count; i++)
    {
        float x = m.dice(-1, 1), y = m.dice(-1, 1), z = m.dice(-1, 1);
        m.Lump(vec3(x, y, z) * spread, vec3(size) * m.dice(0.6f, 1.2f), 0,
               i % 2 ? Paint(tint::bud).Soft(0.8f).Glow(0.6f) : Paint(tint::bloom * 1.05f, tint::bloom * 0.6f).Soft(0.5f), 0.12f);
    }
}

// The look shared by all of them. Builders that differ change the fields before they make the
// Figure.
static Look Grey(uint32_t coat, float girth, float height)
{
    Look look;
    look.skin = Hex(0x9AA08F);
    look.hair = Hex(0x3C3637);
    look.coat = Hex(coat);
    look.legs = Hex(0x4D4B50);
    look.boots = Hex(0x37322F);
    look.hairstyle = Hair::None;
    look.pack = false;
    look.taken = true;
    look.girth = girth;
    look.height = height;
    return look;
}
// For the spikes on the Warrior's club and back.
static const Paint thorn = Paint(Hex(0xD9CDBB), tint::bloom).Soft(0.1f);

// One open flower out of the shoulder.
static Shape Walker(uint32_t coat, float girth)
{
    Figure f(Grey(coat, girth, 1));
    // A reference to the figure's own shape, so whatever is added to m before Finish belongs to
    // the figure.
    Shape& m = f.shape;
    f.At("chest", f.Waist, [&] {
        m.In(Move(0.17f, 0.46f, -0.06f) * Turn(-18, 0, -38), [&] { AddBloom(m, 0.46f, 7, 4); });
        m.In(Move(-0.08f, 0.2f, -0.16f), [&] { AddBuds(m, 0.09f, 0.06f, 6); });
    });
    f.At("head", f.Head + vec3(0.094f, 0.304f, -0.023f), [&] { m.In(Turn(-10, 0, -50), [&] { AddBloom(m, 0.187f, 4, 9); }); });
    return f.Finish();
}

// The head has become a bell of petals.
static Shape Screamer()
{
    Look look = Grey(0x8D877E, 0.82f, 1.07f);
    look.skirt = true;
    look.face = false;
    Figure f(look);
    Shape& m = f.shape;
    f.At("head", f.Head + vec3(0, 0.117f, 0.023f), [&] {
        // Enlarges the whole bell about this origin, so the long petals of 0.66 come out at 0.77.
        m.In(Grow(1.17f), [&] {
            m.Lump({0, 0.12f, 0.1f}, {0.062f, 0.09f, 0.05f}, 0, Paint(tint::bud * 1.15f).Glow(1).Soft(0.6f), 0);
            for (int i = 0; i < 9; i++)
            {
                float turn = float(i) * 40;
                // Turn(90) tips the flower's axis from up to forward. The outer petals are turned
                // 20 degrees, half a step, so they stand in the gaps between the short inner ones,
                // and they open wider, 46 degrees against 34.
                m.In(Move(0, 0.1f, -0.02f) * Turn(90) * Turn(0, turn + 20) * Turn(46), [&] {
                    m.Petal(0.66f, 0.32f, 0.62f, Paint(tint::bloom * 1.3f, tint::bloom * 0.7f).Soft(0.3f).Jitter(0.09f).Glow(0.03f), 0.35f);
                });
                m.In(Move(0, 0.1f, 0.02f) * Turn(90) * Turn(0, turn) * Turn(34), [&] { m.Petal(0.36f, 0.16f, 0.5f, Paint(tint::bud * 1.05f, tint::bloom).Soft(0.3f).Glow(0.4f), 0.3f); });
            }
        });
    });
    f.At("chest", f.Waist + vec3(0, 0.28f, 0.15f), [&] { AddBuds(m, 0.08f, 0.045f, 5); });
    return f.Finish();
}

// One arm a club, plates of scrap and growth on the shoulders.
static Shape Warrior()
{
    Look look = Grey(0x5E6468, 1.42f, 1.12f);
    Figure f(look);
    Shape& m = f.shape;
    // Armour positions are multiplied by the girth so that they stay on the surface of the wide
    // body: 0.2 becomes 0.284.
    const float g = look.girth;
    f.At("forearm.r", f.Elbow(-1), [&] {
        // The rings swell from 0.1 at the elbow to about 0.24 near the end, then close to a blunt
        // tip.
        m.Loft({{{0, 0.1f, 0}, 0.1f, 0.1f}, {{0, -0.1f, 0}, 0.14f, 0.15f}, {{0, -0.34f, 0}, 0.22f, 0.23f}, {{0, -0.56f, 0.02f}, 0.24f, 0.25f}, {{0, -0.72f, 0.02f}, 0.12f, 0.13f}},
               8, Paint(tint::bloom * 0.75f, tint::bloom * 1.05f).Soft(0.15f).Jitter(0.1f));
        // Angles run 0, 127, 254, then 21, so the thorns form three groups around the club, each
        // twisting as i grows. They start 0.2 from the axis, inside the club, which hides their
        // roots.
        for (int i = 0; i < 9; i++)
            m.In(Move(0, -0.36f - 0.11f * float(i % 3), 0) * Turn(0, float(i) * 127) * Move(0, 0, 0.2f) * Turn(90), [&] { m.Loft({{{0, 0, 0}, 0.06f, 0.06f}, {{0, 0.2f, 0}, 0.004f, 0.004f}}, 5, thorn); });
        // xyz is the place of the bud and w its size.
        for (vec4 bud : {vec4(0, -0.2f, 0.16f, 0.05f), vec4(0.1f, -0.46f, 0.2f, 0.06f), vec4(-0.1f, -0.5f, 0.18f, 0.045f)}) m.Lump(vec3(bud), vec3(bud.w), 0, Paint(tint::bud).Glow(0.8f), 0);
    });
    f.At("chest", f.Waist, [&] {
        // Four plates step outward and down like scales, on the side of the club. Their tilt grows
        // from 38 to 89 degrees while they get shorter and darker.
        for (int i = 0; i < 4; i++)
            m.In(Move(-0.2f * g - 0.03f * float(i), 0.5f - 0.05f * float(i), -0.03f) * Turn(0, 0, 38 + 17 * float(i)), [&] {
                m.Block({0, 0, 0}, {0.06f, 0.035f, 0.17f - 0.015f * float(i)}, Paint(tint::bloom * (1.1f - 0.1f * float(i)), tint::bloom * 0.6f), 0.02f);
            });
        m.In(Move(0.2f * g, 0.445f, -0.01f) * Turn(0, 0, -26), [&] {
            m.Block({0.02f, 0.02f, 0}, {0.12f, 0.035f, 0.15f}, Paint(tint::rust, tint::rust * 0.7f), 0.02f);
            // Nested in the first plate's frame, so moving that plate takes this one along.
            m.In(Move(0.13f, -0.035f, 0) * Turn(0, 0, -38), [&] { m.Block({0.03f, 0.02f, 0}, {0.07f, 0.03f, 0.135f}, Paint(tint::rust * 0.85f, tint::rust * 0.6f), 0.02f); });
        });
        m.In(Move(0, 0.2f, 0.172f * g) * Turn(-6, 0, 9), [&] {                                 // a road sign for a breastplate
            m.Block({0, 0, 0}, {0.19f, 0.16f, 0.02f}, Paint(Hex(0xB9A55E), Hex(0x9C7F44)), 0.03f);
            m.Block({0, 0, 0.014f}, {0.14f, 0.028f, 0.012f}, Paint(Hex(0x3A3D40)));
            for (float x : {-1.0f, 1.0f}) m.Loft({{{x * 0.16f, 0.14f, 0}, 0.02f, 0.012f}, {{x * 0.2f, 0.3f, -0.1f}, 0.02f, 0.012f}}, 4, Paint(Hex(0x3A3530)), {1, 0, 0});
        });
        m.Lump({0, 0.44f, -0.12f}, {0.3f, 0.2f, 0.2f}, 1, Paint(tint::bloom * 0.85f, tint::bloom * 0.5f).Soft(0.2f).Jitter(0.1f), 0.14f);
        // The spikes fan out: the sideways lean goes from 30 to -30 degrees as x goes from -0.22
        // to 0.23, and all tilt backward.
        for (int i = 0; i < 6; i++)
            m.In(Move(-0.22f + 0.09f * float(i), 0.52f, -0.18f) * Turn(-40, 0, 30 - 12 * float(i)), [&] { m.Loft({{{0, 0, 0}, 0.05f, 0.05f}, {{0, 0.24f, 0}, 0.004f, 0.004f}}, 5, thorn); });
        m.In(Move(0, 0.5f, -0.18f) * Turn(-28), [&] { AddBloom(m, 0.26f, 5, 12); });
    });
    return f.Finish();
}

// Thorns for arrows on the back.
static Shape Archer()
{
    Look look = Grey(0x56605A, 0.86f, 1);
    look.hairstyle = Hair::Hood;
    look.face = false;
    Figure f(look);
    Shape& m = f.shape;
    f.At("chest", f.Waist, [&] {
        // Seven thorns side by side. The backward tilt repeats 24, 33, 42 degrees so they do not
        // form a flat row, and the sideways lean runs from 16 to -32.
        for (int i = 0; i < 7; i++)
            m.In(Move(-0.12f + 0.04f * float(i), 0.3f, -0.17f) * Turn(-24 - float(i % 3) * 9, 0, 16 - 8 * float(i)), [&] {
                m.Loft({{{0, -0.08f, 0}, 0.022f, 0.022f}, {{0, 0.32f, 0}, 0.017f, 0.017f}, {{0, 0.56f, 0}, 0.002f, 0.002f}}, 4, Paint(tint::bud * 0.95f, tint::bloom * 0.8f).Glow(0.12f));
            });
        m.In(Move(0.1f, 0.2f, 0.13f), [&] { AddBuds(m, 0.05f, 0.035f, 4); });
    });
    return f.Finish();
}

// A swollen bag on the back that will burst.
static Shape Runner()
{
    Figure f(Grey(0x8A8074, 0.84f, 0.95f));
    Shape& m = f.shape;
    f.At("chest", f.Waist + vec3(0, 0.36f, -0.26f), [&] {
        // The parts of the bag differ only in place, size, detail and glow. The largest glows
        // most.
        auto bag = [&](vec3 at, vec3 size, int detail, float glow) { m.Lump(at, size, detail, Paint(tint::bud, tint::bloom * 0.95f).Soft(0.5f).Glow(glow).Jitter(0.1f), 0.06f); };
        bag({0, 0.04f, -0.04f}, {0.27f, 0.29f, 0.26f}, 1, 0.3f);
        bag({0.2f, -0.1f, 0.02f}, vec3(0.17f), 1, 0.16f);
        bag({-0.19f, -0.04f, 0}, vec3(0.19f), 1, 0.16f);
        bag({0.05f, 0.26f, 0.05f}, vec3(0.15f), 0, 0.2f);
        // Eight petals, 45 degrees apart, start beneath the bag and hold it like a cup. They curl
        // far more than those of a bloom, -1.9 against -0.9 at most.
        for (int i = 0; i < 8; i++)
            m.In(Move(0, 0.02f, -0.03f) * Turn(0, float(i) * 45) * Move(0, -0.3f, 0.06f) * Turn(62), [&] { m.Petal(0.52f, 0.17f, -1.9f, Paint(tint::bloom, tint::bloom * 0.5f).Soft(0.2f).Jitter(0.1f), -0.4f); });
        for (int i = 0; i < 6; i++)
        {
            // 1.05 radians is about 60 degrees, so six spots close a ring on the back of the bag.
            // They are set so deep that only their outer part shows.
            float angle = 1.05f * float(i);
            m.Lump({std::cos(angle) * 0.16f, 0.05f + std::sin(angle) * 0.17f, -0.215f}, vec3(0.04f), 0, Paint(Hex(0xF08AB0)).Glow(0.5f), 0);
        }
    });
    // A second group on the same bone, with its own origin at the front.
    f.At("chest", f.Waist + vec3(0, 0.12f, 0.13f), [&] { AddBuds(m, 0.07f, 0.05f, 5); });
    return f.Finish();
}

// The walkers differ in coat and girth only. Their blooms have fixed seeds and are the same on all
// three.
std::vector<Recipe> Taken()
{
    return {
        {"walker", [] { return Walker(0x7D8478, 1); }},
        {"walker-2", [] { return Walker(0x8A6F5E, 1); }},
        {"walker-3", [] { return Walker(0x5F6F7C, 1.1f); }},
        {"screamer", Screamer},
        {"warrior", Warrior},
        {"archer", Archer},
        {"runner", Runner},
    };
}

}
