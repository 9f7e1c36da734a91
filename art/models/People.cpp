/*
 * Gives the recipes for three people and for the things they hold. A person is a Look in which
 * only some fields are set, the rest keeping their defaults; Figure turns it into a finished
 * shape. A tool is a function that adds its parts upright to an empty shape, and Held wraps it
 * with the seed, the turn and the shade that all tools share.
 */
#include "art/models/Figure.h"

namespace art {

static Look Man()
{
    Look look;
    look.coat = Hex(0xDD9F36);                           // the player's, and nobody else's
    look.scarf = Hex(0x55727A);
    look.girth = 1.06f;
    return look;
}

static Look Woman()
{
    Look look;
    look.skin = Hex(0xB88263);
    look.hair = Hex(0x6B3320);
    // The same coat as in Man, so a change of that colour has to be made in both.
    look.coat = Hex(0xDD9F36);
    look.scarf = Hex(0x8C3F38);
    look.legs = Hex(0x5B4E48);
    look.skirt = true;
    look.hairstyle = Hair::Tail;
    look.girth = 0.92f;
    look.height = 0.97f;
    return look;
}

static Look Survivor()
{
    Look look;
    look.skin = Hex(0x9C6B4C);
    look.hair = Hex(0x2B2522);
    look.coat = Hex(0x7A6C55);
    look.legs = Hex(0x665B4C);
    look.boots = Hex(0x3E342C);
    look.poncho = true;
    look.pack = false;
    look.hairstyle = Hair::Hat;
    return look;
}

// ---- what hands hold: the handle along z, the edge or muzzle towards -y

static Shape Held(const std::function<void(Shape&)>& add)
{
    Shape m;
    m.dice.Seed(5);
    // Turns y to z, and z to -y: a point (0, 0.6, 0.07) of a tool ends at (0, -0.07, 0.6). It must
    // be set before `add`, since it places only new parts.
    m.at = Turn(90);                                     // written upright: y along the handle, z towards the edge
    add(m);
    m.at = mat4(1);
    // Comes last, as the shade is worked out from the triangles that are there. The reach is 0.3
    // metres instead of the usual 1.1.
    m.Bake(false, 0.3f);
    return m;
}

static void Axe(Shape& m)
{
    m.Loft({{{0, -0.26f, 0}, 0.024f, 0.03f}, {{0, 0.1f, 0.01f}, 0.02f, 0.026f}, {{0, 0.6f, 0}, 0.022f, 0.028f}}, 6, Paint(Hex(0xA87B4E)), {0, 0, 1});
    m.Block({0, 0.55f, 0.02f}, {0.034f, 0.055f, 0.06f}, Paint(tint::metal * 0.8f), 0.012f);
    // A wedge from four corners at z = 0.07 to an edge at z = 0.24, which widens from 0.1 to 0.24
    // metres. Its back has no faces, since it lies inside the block, whose front is at z = 0.08.
    m.Add({{-0.028f, 0.5f, 0.07f}, {0.028f, 0.5f, 0.07f}, {0.028f, 0.6f, 0.07f}, {-0.028f, 0.6f, 0.07f}, {0, 0.42f, 0.24f}, {0, 0.66f, 0.24f}},
          {{0, 1, 4}, {3, 5, 2}, {0, 4, 5}, {0, 5, 3}, {1, 2, 5}, {1, 5, 4}}, Paint(Hex(0x9DA7AC) * 1.1f).Soft(0));
}

static void Bow(Shape& m)
{
    m.Loft({{{0, -0.62f, -0.2f}, 0.012f, 0.012f}, {{0, -0.4f, 0.02f}, 0.022f, 0.022f}, {{0, 0, 0.09f}, 0.028f, 0.03f}, {{0, 0.4f, 0.02f}, 0.022f, 0.022f}, {{0, 0.62f, -0.2f}, 0.012f, 0.012f}},
           5, Paint(Hex(0x9A6B3F)), {1, 0, 0});
    // The string runs between the two tips of the stave, so its ends must move with them. It needs
    // no caps: at 0.004 it is thinner than the tips, which hide its ends.
    m.Loft({{{0, 0.62f, -0.2f}, 0.004f, 0.004f}, {{0, -0.62f, -0.2f}, 0.004f, 0.004f}}, 3, Paint(Hex(0xD8CFB8)), {1, 0, 0}, false);
}

static void Torch(Shape& m)
{
    m.Loft({{{0, -0.2f, 0}, 0.022f, 0.022f}, {{0, 0.36f, 0}, 0.03f, 0.03f}}, 5, Paint(tint::wood));
    m.Loft({{{0, 0.3f, 0}, 0.05f, 0.05f}, {{0, 0.44f, 0}, 0.055f, 0.055f}}, 6, Paint(Hex(0x4A3A30)));
    // Starts 2 centimetres below the top of the dark part, at 0.44, so that no gap shows between
    // them.
    m.Loft({{{0, 0.42f, 0}, 0.06f, 0.06f}, {{0.01f, 0.54f, 0}, 0.075f, 0.075f}, {{-0.02f, 0.76f, 0.02f}, 0.008f, 0.008f}}, 6, Paint(Hex(0xFFD27A), Hex(0xFF8A2A)).Soft(0.6f).Glow(1));
}

static void Rifle(Shape& m)
{
    m.Block({0, 0.12f, 0}, {0.022f, 0.2f, 0.035f}, Paint(tint::wood), 0.01f);
    m.Block({0, -0.18f, -0.04f}, {0.024f, 0.14f, 0.05f}, Paint(tint::wood * 0.9f), 0.01f);
    m.Loft({{{0, 0.2f, 0.015f}, 0.014f, 0.014f}, {{0, 0.72f, 0.015f}, 0.012f, 0.012f}}, 5, Paint(tint::metal * 0.7f));
}

static void Spear(Shape& m)
{
    m.Loft({{{0, -1.0f, 0}, 0.022f, 0.022f}, {{0.02f, 0, 0.01f}, 0.024f, 0.024f}, {{0, 0.72f, 0}, 0.02f, 0.02f}}, 5, Paint(Hex(0x8F6B48)));
    // Overlaps the shaft, which ends at 0.72. Four sides and flat faces give the head its sharp
    // edges.
    m.Loft({{{0, 0.68f, 0}, 0.034f, 0.034f}, {{0, 0.74f, 0}, 0.04f, 0.03f}, {{0, 1.02f, 0}, 0.003f, 0.003f}}, 4, Paint(Hex(0x9DA7AC)).Soft(0));
}

std::vector<Recipe> People()
{
    return {
        {"man", [] { return Figure(Man()).Finish(); }},
        {"woman", [] { return Figure(Woman()).Finish(); }},
        {"survivor", [] { return Figure(Survivor()).Finish(); }},
        {"axe", [] { return Held(Axe); }},
        {"bow", [] { return Held(Bow); }},
        {"torch", [] { return Held(Torch); }},
        {"rifle", [] { return Held(Rifle); }},
        {"spear", [] { return Held(Spear); }},
    };
}

}
