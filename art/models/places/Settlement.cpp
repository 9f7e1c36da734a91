/*
 * Builds the ruins of a lived-in street: two houses, a fallen clock tower head, and the furniture
 * and street things around them. A Recipes constant pairs a name with a function that starts a
 * Shape, adds parts in metres, calls Bake and returns the shape. Ground is y = 0, and +z is the
 * side towards the street. Shapes that use chance start with Begun and a seed and then draw from
 * m.dice in turn, so a draw added in the middle changes what comes after it. Leaves and vines are
 * added after Bake, once the solid parts are finished.
 */
#include "art/models/Parts.h"

// Streets where people lived: walls in faded colours under the open sky, and their things still in the rooms.
namespace art {
namespace {

// Base colours shared by the shapes below. They are scaled where they are used, so that one change
// here shifts walls, rubble and wood together.
const vec3 plaster = Hex(0xD2C4A4), brick = Hex(0x9A5846), tile = Hex(0xA8603F), copper = Hex(0x6FA08F), board = Hex(0x8F6E50), dark = Hex(0x2E3033);

// Tiles on battens, along x, sloping down towards z.
void AddRoof(Shape& m, float wide, int rows)
{
    // Rows lie 0.38 apart, but a tile is 0.44 long, so each row laps the next by 0.06. Across,
    // tiles are 0.4 wide in steps of 0.42; a width of 2.9 gives seven, and odd rows shift by 0.1
    // to break the joints. A tile is missing with a chance of 0.05, or 0.45 in the last row, which
    // makes the lower edge ragged.
    for (int row = 0; row < rows; row++)
        for (float x = -wide / 2; x < wide / 2 - 0.1f; x += 0.42f)
            if (m.dice() > 0.05f + 0.1f * float(row == rows - 1) * 4)
                m.In(Move(x + 0.21f + (row & 1 ? 0.1f : 0), 0.05f, 0.2f + 0.38f * float(row)) * Turn(5, 0, m.dice(-3, 3)), [&] {
                    m.Block({0, 0, 0}, {0.2f, 0.03f, 0.22f}, Paint(tile * m.dice(0.8f, 1.12f)));
                });
    // Five battens, a quarter of the width apart. The extra 0.01 keeps the last one when the float
    // sum ends slightly above wide / 2. For three rows they run from z = -0.15 to 1.55, past the
    // last tiles at 1.18, so bare ends show.
    for (float x = -wide / 2; x <= wide / 2 + 0.01f; x += wide / 4)
        m.Block({x, -0.05f, 0.2f * float(rows) + 0.1f}, {0.05f, 0.06f, 0.2f * float(rows) + 0.25f}, Paint(board, board * 0.7f));
}

// Lays a floor of boards over an area given by its half sizes, centred on the origin, with the
// boards' tops at y = 0.12.
void AddBoards(Shape& m, vec2 half)
{
    // Boards are 0.26 wide in steps of 0.28, which leaves a gap of 0.02. Each row is two boards
    // that meet at x = 0, and the factor 0.985 opens a seam there: for a half width of 3.2 each
    // board is 3.152 long instead of 3.2. About one in twelve is missing.
    for (float z = -half.y + 0.14f; z < half.y; z += 0.28f)
        for (float side : {-1.0f, 1.0f})
            if (m.dice() > 0.08f) m.Block({side * half.x / 2, 0.1f, z}, {half.x / 2 * 0.985f, 0.02f, 0.13f}, Paint(board * m.dice(0.8f, 1.12f)));
}

// A frame with bars, and perhaps a shutter that hangs.
void AddWindow(Shape& m, float left, float low, float right, float high, vec3 paint, bool shutter)
{
    // The corners are turned into a centre and half sizes, which is what Block takes. The opening
    // -2.2, 0.95, -1.1, 2.15 gives a centre of (-1.65, 1.55) and halves of 0.55 and 0.6.
    float x = (left + right) / 2, y = (low + high) / 2, w = (right - left) / 2, h = (high - low) / 2;
    for (float side : {-1.0f, 1.0f})
    {
        // The bars are centred on the edges of the opening, so they hide the cut in the wall. Each
        // is 0.05 longer than the opening at both ends, so that the corners close.
        m.Block({x + side * w, y, 0}, {0.05f, h + 0.05f, 0.15f}, Paint(paint));
        m.Block({x, y + side * h, 0}, {w + 0.05f, 0.05f, 0.15f}, Paint(paint * 1.05f));
    }
    m.Block({x, y, 0}, {0.03f, h, 0.03f}, Paint(paint));
    // The block sits beside the origin of its own frame, not on it: with w = 0.55 it reaches from
    // 0.03 to 0.58. The turns therefore swing it about its edge, like a shutter on a hinge, and
    // not about its middle.
    if (shutter) m.In(Move(right + 0.04f, y, 0.14f) * Turn(0, -12, -7), [&] { m.Block({w * 0.55f, 0, 0}, {w * 0.5f, h, 0.03f}, Paint(copper * 0.95f, copper * 0.7f)); });
}

// A house of 6.6 by 5 m with two rooms. The far walls stand; those towards the street are only as high as the window sills.
const Recipes housePlaster("house-plaster", [] {
    Shape m = Begun(51);
    const vec3 paper = Hex(0x86A39A), rose = Hex(0xB98E72);
    // WallPaint takes front, back and core. A wall that isn't turned has its front towards +z. The
    // far walls therefore show paper in front, to the room, and plaster behind, while the street
    // walls below need the two swapped.
    const WallPaint left{Paint(paper * 1.08f, paper * 0.8f), Paint(plaster, plaster * 0.7f), Paint(brick)}, right{Paint(rose * 1.08f, rose * 0.8f), left.back, left.core};
    const WallPaint front{Paint(plaster, plaster * 0.72f), Paint(paper, paper * 0.8f), Paint(brick)};
    m.Block({0, 0.02f, 0}, {3.45f, 0.09f, 2.65f}, Paint(tint::stone * 0.9f, tint::stone * 0.6f));
    AddBoards(m, {3.2f, 2.4f});
    // The walls start at 0.08, a little below the slab's top at 0.11, so no gap shows at their
    // feet.
    m.In(Move(0, 0.08f, -2.45f), [&] {
        // The points are x and height along the top edge, and the second list holds the openings.
        // AddWindow below gets the same four numbers as the opening, so change both together. This
        // wall ends at the point (0.2, 2.75) where the next begins; the paper changes there
        // without a step.
        AddWall(m, {{-3.3f, 2.7f}, {-2.6f, 2.75f}, {0.2f, 2.75f}}, {{-2.2f, 0.95f, -1.1f, 2.15f}}, left);
        AddWall(m, {{0.2f, 2.75f}, {0.9f, 3.5f}, {1.6f, 3.45f}, {1.9f, 2.5f}, {2.5f, 2.3f}, {2.7f, 1.5f}, {3.3f, 1.2f}}, {{1.1f, 0.95f, 2.1f, 2.15f}}, right);
        AddWindow(m, -2.2f, 0.95f, -1.1f, 2.15f, Hex(0xE4DAC2), true);
        AddWindow(m, 1.1f, 0.95f, 2.1f, 2.15f, Hex(0xE4DAC2), false);
        for (float x : {-2.75f, -0.35f}) m.Block({x, 1.6f, 0.14f}, {0.2f, 0.24f, 0.02f}, Paint(Hex(0xC9B98A)));
    });
    // Turned by 90, a wall's own x runs towards -z and its front looks to +x. The first point is
    // thus the street end, 0.55 high, and the last is the far corner, where 2.7 meets the height
    // of the back wall. Here the front is the room side.
    m.In(Move(-3.3f, 0.08f, 0) * Turn(0, 90), [&] { AddWall(m, {{-2.45f, 0.55f}, {-1.4f, 0.7f}, {-1.1f, 1.5f}, {0.2f, 1.7f}, {0.5f, 2.6f}, {2.45f, 2.7f}}, {}, left); });
    m.In(Move(3.3f, 0.08f, 0) * Turn(0, 90), [&] {
        // On this side +x is outdoors, so the front takes the plaster and the back the rose paper
        // of the right room.
        AddWall(m, {{-2.45f, 0.35f}, {-0.6f, 0.55f}, {0.7f, 0.6f}, {1.0f, 1.1f}, {2.45f, 1.2f}}, {}, {left.back, right.front, left.core});
    });
    // The wall between the rooms: z is -1.2 minus its own x, so it runs from -0.3 to -2.4 and ends
    // at the far wall. Its front looks into the right room and its back into the left, so each
    // side gets that room's paper.
    m.In(Move(0.2f, 0.08f, -1.2f) * Turn(0, 90), [&] {
        AddWall(m, {{-0.9f, 0.5f}, {-0.4f, 1.1f}, {0, 1.2f}, {0.3f, 2.3f}, {1.2f, 2.7f}}, {}, {right.front, left.front, left.core}, 0.16f);
    });
    // The two low pieces leave 1.8 m open between x = -1.1 and 0.7, which is the way in.
    m.In(Move(0, 0.08f, 2.45f), [&] {
        AddWall(m, {{-3.3f, 0.6f}, {-2.4f, 0.5f}, {-1.6f, 0.72f}, {-1.1f, 0.4f}}, {}, front);
        AddWall(m, {{0.7f, 0.7f}, {1.4f, 0.45f}, {2.2f, 0.55f}, {3.3f, 0.3f}}, {}, front);
    });
    // This covers only the left room, from x = -3.15 to -0.25, and leaves the right one open to
    // the sky.
    m.In(Move(-1.7f, 2.78f, -2.6f) * Turn(30), [&] { AddRoof(m, 2.9f, 3); });
    AddRubble(m, {2.6f, 0.1f, -1.8f}, {0.9f, 0.8f}, 18, 0.15f, brick);
    AddRubble(m, {3.5f, 0, 2.3f}, {0.8f, 0.7f}, 12, 0.14f, brick);
    m.Bake(true, 1.3f, 0.9f);
    m.LeafHeap({-3.5f, 0.8f, -0.6f}, {0.4f, 0.9f, 1.1f}, 80);
    // The vines start at the wall's top edge, about 2.75 + 0.08, and at a z just in front of the
    // wall, so they hang inside the room. If the wall's points change, these must follow.
    m.Vines({-3.2f, 2.8f, -2.28f}, {-2.3f, 2.8f, -2.28f}, 12, 1.6f);
    m.LeafHeap({1.2f, 3.5f, -2.5f}, {0.6f, 0.25f, 0.35f}, 50);
    return m;
});

// Brick, 5.4 by 4.6 m: a kitchen with its chimney, and stairs that lead to no upper floor.
const Recipes houseBrick("house-brick", [] {
    Shape m = Begun(52);
    const vec3 ochre = Hex(0xC2A266);
    // The same coat turned inside out. It serves the walls whose front looks outdoors: the one at
    // +x and those on the street side.
    const WallPaint coat{Paint(ochre * 1.05f, ochre * 0.75f), Paint(brick * 1.06f, brick * 0.7f), Paint(brick * 1.15f)}, out{coat.back, coat.front, coat.core};
    m.Block({0, 0.02f, 0}, {2.85f, 0.09f, 2.45f}, Paint(tint::stone * 0.9f, tint::stone * 0.6f));
    // Tiles of 0.75 by 0.74 with joints of 0.02, in two colours like a chessboard by the parity of
    // i + k. About one in eight is missing and shows the slab.
    for (int i = 0; i < 7; i++)
        for (int k = 0; k < 6; k++)
            if (m.dice() > 0.12f)
                m.Block({-2.3f + 0.77f * float(i), 0.1f, -1.9f + 0.76f * float(k)}, {0.375f, 0.02f, 0.37f},
                        Paint(((i + k) & 1 ? Hex(0xC9BFA8) : Hex(0x8A5A4A)) * m.dice(0.88f, 1.05f)));
    m.In(Move(0, 0.08f, -2.25f), [&] {
        AddWall(m, {{-2.7f, 1.1f}, {-2.2f, 1.3f}, {-1.9f, 2.2f}, {-1.2f, 2.4f}, {-0.9f, 3.0f}, {2.7f, 3.1f}}, {{-0.4f, 0.95f, 0.7f, 2.1f}}, coat);
        AddWindow(m, -0.4f, 0.95f, 0.7f, 2.1f, Hex(0x9DB3A8), false);
    });
    m.In(Move(2.7f, 0.08f, 0) * Turn(0, 90), [&] { AddWall(m, {{-2.25f, 0.5f}, {-1.2f, 0.8f}, {-0.9f, 1.7f}, {0.4f, 2.1f}, {0.7f, 3.0f}, {2.25f, 3.1f}}, {}, out); });
    m.In(Move(-2.7f, 0.08f, 0) * Turn(0, 90), [&] { AddWall(m, {{-2.25f, 0.3f}, {-0.4f, 0.6f}, {0.8f, 0.5f}, {1.1f, 1.0f}, {2.25f, 1.1f}}, {}, coat); });
    m.In(Move(0, 0.08f, 2.25f), [&] {
        AddWall(m, {{-2.7f, 0.35f}, {-1.5f, 0.62f}, {-0.8f, 0.5f}}, {}, out);
        AddWall(m, {{1.0f, 0.5f}, {1.6f, 0.75f}, {2.7f, 0.55f}}, {}, out);
    });
    // Seven steps that climb towards +x. The centre height equals the half height, so each is a
    // solid block from the ground: the last, at x = 0.4, is 0.28 high, and the first, at x = 2.2,
    // is 1.84. Each rises 0.26 over 0.3.
    for (int i = 0; i < 7; i++)
        m.Block({2.2f - 0.3f * float(i), 0.14f + 0.13f * float(6 - i), -1.7f}, {0.15f, 0.14f + 0.13f * float(6 - i), 0.42f}, Paint(board * 1.1f, board * 0.7f));
    m.Block({-1.55f, 0.55f, -1.85f}, {0.5f, 0.5f, 0.36f}, Paint(Hex(0xB0A58E), Hex(0x7F7564)), 0.03f);                       // hearth and chimney
    // The opening is a dark plate that stands 0.03 in front of the hearth's face at z = -1.49, so
    // the two don't share a plane.
    m.Block({-1.55f, 0.45f, -1.48f}, {0.26f, 0.24f, 0.02f}, Paint(dark));
    // It starts at 0.95, inside the hearth that ends at 1.05, and narrows a little towards its top
    // at 2.95.
    m.Block({-1.55f, 1.95f, -1.98f}, {0.3f, 1.0f, 0.24f}, Paint(brick * 0.95f, brick * 0.75f), 0, {0.94f, 0.94f});
    AddRubble(m, {-2.9f, 0, -1.6f}, {0.8f, 0.9f}, 16, 0.15f, brick);
    m.Bake(true, 1.3f, 0.9f);
    m.LeafHeap({2.9f, 0.7f, 0.2f}, {0.4f, 0.8f, 1.0f}, 80);
    m.LeafHeap({1.9f, 3.1f, -2.3f}, {0.9f, 0.28f, 0.35f}, 60);
    m.Vines({-0.9f, 3.05f, -2.1f}, {2.6f, 3.1f, -2.1f}, 26, 1.0f);
    return m;
});

// The landmark: the head of the clock tower, fallen into the square; it stopped at ten past four.
const Recipes fallenClock("fallen-clock", [] {
    Shape m = Begun(53);
    // The head is built upright in its own frame, and this one transform tips it over. The rubble
    // is added outside of it, so that it stays flat on the ground.
    m.In(Move(0, 0.75f, 0) * Turn(-34, 12, 7), [&] {
        m.Block({0, 0.4f, -1.1f}, {1.3f, 1.45f, 1.05f}, Paint(brick * 1.08f, brick * 0.8f), 0.03f);
        // Corner stones, wide and narrow in turn. The centres shift with the widths, 1.14 + 0.2
        // and 1.2 + 0.14, so that both end at 1.34, just outside the brick at 1.3, and only the
        // inner edges are toothed.
        for (float x : {-1.0f, 1.0f})
            for (int i = 0; i < 6; i++)
                m.Block({x * (i & 1 ? 1.14f : 1.2f), -0.82f + 0.49f * float(i), -0.06f}, {i & 1 ? 0.2f : 0.14f, 0.22f, 0.08f}, Paint(plaster * m.dice(0.9f, 1.08f)));
        m.Block({0, 1.92f, -1.1f}, {1.5f, 0.12f, 1.22f}, Paint(plaster * 1.05f, plaster * 0.85f), 0.03f);
        // The rim is wider than the face, but the face comes further forward: it ends at z = 0.06,
        // and the rim at 0.03.
        AddTube(m, {{0, 0.45f, -0.1f, 1.06f}, {0, 0.45f, 0.03f, 1.06f}}, 20, Paint(copper * 0.9f));
        AddTube(m, {{0, 0.45f, 0, 0.95f}, {0, 0.45f, 0.06f, 0.95f}}, 20, Paint(Hex(0xF0E8D2)).Soft(0));
        // Each mark is made at twelve and then turned about the centre by 30 degrees a step. Every
        // third is thicker.
        for (int i = 0; i < 12; i++)
            m.In(Move(0, 0.45f, 0.07f) * Turn(0, 0, 30 * float(i)), [&] { m.Block({0, 0.78f, 0}, {i % 3 ? 0.03f : 0.05f, 0.1f, 0.01f}, Paint(dark)); });
        // Negative turns go clockwise here. The hour hand stands at 4 * 30 + 5 = 125 degrees for
        // ten past four, the minute hand at 10 * 6 = 60. Both reach a little past the centre, and
        // each lies further out than what is under it: 0.07 for the marks, 0.09 and 0.1 for the
        // hands.
        m.In(Move(0, 0.45f, 0.09f) * Turn(0, 0, -125), [&] { m.Block({0, 0.22f, 0}, {0.055f, 0.3f, 0.012f}, Paint(dark)); });
        m.In(Move(0, 0.45f, 0.1f) * Turn(0, 0, -60), [&] { m.Block({0, 0.32f, 0}, {0.035f, 0.42f, 0.012f}, Paint(dark)); });
        const vec3 top(0.5f, 3.5f, -1.3f);               // its copper hat, pushed aside
        const vec3 foot[] = {{-1.35f, 2.04f, 0.05f}, {1.35f, 2.04f, 0.05f}, {1.35f, 2.04f, -2.25f}, {-1.35f, 2.04f, -2.25f}};
        // One triangle for each side, from a foot corner to the next and up to the top. The
        // remainder by 4 closes the ring, and going round in one direction makes every side face
        // outwards.
        for (int i = 0; i < 4; i++) m.Add({foot[i], foot[(i + 1) % 4], top}, {{0, 1, 2}}, Paint(copper * (i & 1 ? 0.85f : 1.08f)).Soft(0));
    });
    AddRubble(m, {-1.6f, 0, 0.3f}, {1.1f, 1.1f}, 26, 0.24f, brick);
    AddRubble(m, {1.7f, 0, -0.3f}, {1.0f, 1.2f}, 22, 0.22f, brick);
    AddRubble(m, {0, 0, 0.8f}, {2.3f, 0.8f}, 20, 0.13f, plaster * 0.9f);
    m.Bake(true, 1.1f, 0.9f);
    m.LeafHeap({-1.9f, 0.45f, -1.4f}, {0.8f, 0.6f, 0.6f}, 60);
    return m;
});

const Recipes piano("piano", [] {
    Shape m = Begun(54);
    const Paint wood(Hex(0x6F4634), Hex(0x452C24));
    m.Block({0, 0.62f, -0.14f}, {0.78f, 0.62f, 0.17f}, wood, 0.02f);
    m.Block({0, 0.7f, 0.18f}, {0.78f, 0.05f, 0.19f}, wood);
    for (float x : {-0.72f, 0.72f}) m.Block({x, 0.33f, 0.26f}, {0.05f, 0.33f, 0.05f}, wood);
    // One pale slab stands for all white keys. The dark ones sink 0.005 into its top at 0.78 and
    // keep to its rear part.
    m.Block({0, 0.765f, 0.2f}, {0.68f, 0.015f, 0.13f}, Paint(Hex(0xF0E8D2)));
    for (int i = 0; i < 9; i++) m.Block({-0.6f + 0.15f * float(i), 0.785f, 0.13f}, {0.03f, 0.01f, 0.07f}, Paint(dark));
    m.Block({0.1f, 1.0f, 0.05f}, {0.2f, 0.13f, 0.012f}, Paint(Hex(0xE4DAC2)));
    // A stool, turned a little away from the piano. Its leg ends at 0.45, inside the seat that
    // begins at 0.44.
    m.In(Move(0.15f, 0, 0.85f) * Turn(0, 20), [&] {
        AddTube(m, {{0, 0.44f, 0, 0.2f}, {0, 0.5f, 0, 0.2f}}, 8, Paint(brick));
        Rod(m, {0, 0, 0}, {0, 0.45f, 0}, 0.05f, wood, 5);
    });
    m.Bake(true, 0.4f);
    return m;
});

const Recipes armchairOld("armchair-old", [] {
    Shape m;
    const vec3 cloth = Hex(0x5F8079);
    m.Block({0, 0.24f, 0}, {0.42f, 0.18f, 0.4f}, Paint(cloth, cloth * 0.6f), 0.05f);
    m.Block({0, 0.45f, 0.05f}, {0.3f, 0.06f, 0.33f}, Paint(cloth * 1.18f), 0.04f);
    // The back is turned about its own middle, so its top leans away by about 0.07 and its foot
    // comes forward into the seat.
    m.In(Move(0, 0.65f, -0.36f) * Turn(-9), [&] { m.Block({0, 0, 0}, {0.42f, 0.42f, 0.1f}, Paint(cloth * 1.08f, cloth * 0.75f), 0.06f); });
    for (float x : {-0.42f, 0.42f}) m.Block({x, 0.42f, 0.02f}, {0.09f, 0.22f, 0.4f}, Paint(cloth * 1.12f, cloth * 0.65f), 0.05f);
    m.Bake(true, 0.4f);
    return m;
});

const Recipes bath("bath", [] {
    Shape m;
    const Paint enamel(Hex(0xEDE8DA), Hex(0xB9B4A6));
    // The outer skin runs upwards and ends in the rim, drawn in to 0.8 by 0.36. The inner one
    // below starts with that same size and goes down, so the two meet and the wall looks thick.
    m.Loft({{{0, 0.12f, 0}, 0.55f, 0.26f}, {{0, 0.32f, 0}, 0.76f, 0.36f}, {{0, 0.58f, 0}, 0.86f, 0.42f}, {{0, 0.6f, 0}, 0.8f, 0.36f}}, 12, Paint(enamel).Soft(0.3f),
           {0, 0, 1}, false);
    m.Loft({{{0, 0.59f, 0}, 0.8f, 0.36f}, {{0, 0.3f, 0}, 0.66f, 0.3f}}, 12, Paint(Hex(0xC2BDAE), Hex(0x9AA08F)).Soft(0.2f), {0, 0, 1}, false);
    // The water must stay within the basin. At a height of 0.4 the inner skin is about 0.71 by
    // 0.32, and the water is 0.7 by 0.32; if its level changes, its size has to follow.
    m.Loft({{{0, 0.4f, 0}, 0.7f, 0.32f}, {{0, 0.42f, 0}, 0.71f, 0.32f}}, 12, Paint(Hex(0x5F7F5B)), {0, 0, 1});                // rainwater with algae
    for (float x : {-0.45f, 0.45f}) m.Block({x, 0.07f, 0}, {0.05f, 0.08f, 0.2f}, Paint(Hex(0xB99A5A)));
    Rod(m, {0.78f, 0.55f, 0}, {0.78f, 0.95f, 0}, 0.025f, Paint(Hex(0xB99A5A)));
    m.Bake(true, 0.4f);
    return m;
});

const Recipes dresser("dresser", [] {
    Shape m = Begun(55);
    const vec3 wood = Hex(0x9A7453);
    m.Block({0, 0.5f, 0}, {0.55f, 0.48f, 0.24f}, Paint(wood, wood * 0.65f), 0.02f);
    m.Block({0, 1.0f, 0}, {0.6f, 0.03f, 0.28f}, Paint(wood * 1.15f));
    for (int i = 0; i < 3; i++)
    {
        // The middle drawer is pulled out. Half of out goes into the centre and half into the
        // depth, so the back stays at z = 0.23 inside the body while the front moves from 0.27 to
        // 0.45. The knobs move by the whole of it.
        float out = i == 1 ? 0.2f : 0.02f;
        m.Block({0, 0.24f + 0.27f * float(i), 0.24f + out / 2}, {0.49f, 0.115f, out / 2 + 0.01f}, Paint(wood * 1.12f, wood * 0.85f));
        for (float x : {-0.2f, 0.2f}) m.Block({x, 0.24f + 0.27f * float(i), 0.26f + out}, {0.04f, 0.02f, 0.02f}, Paint(Hex(0xD0B878)));
    }
    m.Block({0.05f, 0.56f, 0.33f}, {0.3f, 0.06f, 0.08f}, Paint(plaster * 1.08f));
    m.In(Move(-0.15f, 1.28f, -0.1f) * Turn(-8, 0, 4), [&] {
        m.Block({0, 0, 0}, {0.25f, 0.27f, 0.02f}, Paint(Hex(0xC9B98A)));
        m.Block({0, 0, 0.02f}, {0.2f, 0.22f, 0.01f}, Paint(Hex(0x9DB7BC)));
    });
    m.Bake(true, 0.4f);
    return m;
});

// A street lamp that leans over the street, and doesn't work any more.
const Recipes streetLamp("street-lamp", [] {
    Shape m;
    const Paint iron(Hex(0x4F6660), Hex(0x39443F));
    AddTube(m, {{0, 0, 0, 0.16f}, {0, 0.35f, 0, 0.13f}, {0, 0.4f, 0, 0.07f}}, 8, iron);
    // The post starts at 0.35, inside the foot that ends at 0.4, then bends over towards +x as it
    // thins.
    AddTube(m, {{0, 0.35f, 0, 0.065f}, {0.12f, 1.7f, 0, 0.055f}, {0.6f, 2.75f, 0, 0.045f}, {1.0f, 2.95f, 0, 0.04f}}, 6, iron);
    m.In(Move(1.05f, 2.82f, 0) * Turn(0, 0, -28), [&] {
        AddTube(m, {{0, 0.16f, 0, 0.05f}, {0, 0.04f, 0, 0.24f}}, 8, iron);
        AddTube(m, {{0, 0.04f, 0, 0.17f}, {0, -0.22f, 0, 0.1f}}, 8, Paint(Hex(0xD8D3BE), Hex(0x9DA89C)));
    });
    m.Bake(true, 0.5f);
    m.Vines({-0.05f, 1.6f, 0.06f}, {0.12f, 1.7f, 0.06f}, 8, 1.5f);
    return m;
});

// Two swings, one chain torn.
const Recipes swing("swing", [] {
    Shape m;
    const Paint red(Hex(0xB2624A), Hex(0x7E4536));
    // The legs of each pair meet at the beam's height and spread to 0.7 on both sides at the
    // ground.
    for (float x : {-1.5f, 1.5f})
        for (float z : {-0.7f, 0.7f}) Rod(m, {x * 1.08f, 0, z}, {x, 2.1f, 0}, 0.06f, red, 6);
    Rod(m, {-1.6f, 2.1f, 0}, {1.6f, 2.1f, 0}, 0.06f, Paint(Hex(0x4E7F80)), 6);
    const Paint chain(tint::metal * 1.1f);
    for (float x : {-0.95f, -0.45f}) Rod(m, {x, 2.08f, 0}, {x, 0.5f, 0.28f}, 0.016f, chain, 3);
    m.In(Move(-0.7f, 0.48f, 0.28f) * Turn(10), [&] { m.Block({0, 0, 0}, {0.27f, 0.025f, 0.12f}, Paint(board * 1.15f)); });
    Rod(m, {0.45f, 2.08f, 0}, {0.5f, 0.45f, 0.05f}, 0.016f, chain, 3);
    // The seat hangs by one end. Turned by -62, its left end comes to about (0.49, 0.46), where
    // the one chain above ends at (0.5, 0.45). Move the chain or the seat only together.
    m.In(Move(0.62f, 0.22f, 0.05f) * Turn(0, 0, -62), [&] { m.Block({0, 0, 0}, {0.27f, 0.025f, 0.12f}, Paint(board * 1.15f)); });
    m.Bake(true, 0.5f);
    return m;
});

const Recipes parkBench("park-bench", [] {
    Shape m = Begun(56);
    for (int i = 0; i < 3; i++) m.Block({0, 0.44f, -0.12f + 0.14f * float(i)}, {0.85f, 0.022f, 0.06f}, Paint(copper * m.dice(0.85f, 1.02f)));
    // The upper slat is 0.17 higher and 0.04 further back, which follows the lean of 14 degrees:
    // 0.17 * tan(14) is about 0.042. The supports below have the same turn.
    for (int i = 0; i < 2; i++)
        m.In(Move(0, 0.66f + 0.17f * float(i), -0.26f - 0.04f * float(i)) * Turn(-14), [&] {
            m.Block({0, 0, 0}, {0.85f, 0.065f, 0.02f}, Paint(copper * m.dice(0.9f, 1.05f)));
        });
    for (float x : {-0.66f, 0.66f})
    {
        m.Block({x, 0.21f, 0}, {0.04f, 0.21f, 0.22f}, Paint(dark * 1.4f, dark));
        m.In(Move(x, 0.62f, -0.26f) * Turn(-14), [&] { m.Block({0, 0, 0}, {0.035f, 0.27f, 0.03f}, Paint(dark * 1.4f)); });
    }
    m.Bake(true, 0.4f);
    return m;
});

// A greenhouse, 3 by 2 m, with few panes left. Its tomatoes are green, since red ones would look like berries that can be picked.
const Recipes greenhouse("greenhouse", [] {
    Shape m = Begun(58);
    const Paint frame(Hex(0xDCD4C0), Hex(0xA8A08C)), glass(Hex(0xA9C4C0), Hex(0x7FA09C));
    // Half the length, half the width, and the heights of the eaves and the ridge. All the bars
    // and panes are placed from these.
    const float x = 1.5f, z = 1, eaves = 1.25f, top = 1.95f;
    for (float side : {-z, z}) m.Block({0, 0.14f, side}, {x, 0.16f, 0.07f}, Paint(brick, brick * 0.7f));
    // Only the end at -x has a low wall; the other stays open.
    m.Block({-x, 0.14f, 0}, {0.07f, 0.16f, z}, Paint(brick, brick * 0.7f));
    for (int i = 0; i < 5; i++)
    {
        float along = -x + 0.75f * float(i);
        for (float side : {-z, z})
        {
            Rod(m, {along, 0.2f, side}, {along, eaves, side}, 0.04f, frame, 3);
            if (i != 3 || side < 0) Rod(m, {along, eaves, side}, {along, top, 0}, 0.035f, frame, 3);
            // A pane spans from this bar to the next, so the last bar has none. The remainder
            // picks bays 0 and 3 on the far side and bay 2 on the near one.
            if (i < 4 && (i + (side > 0)) % 3 == 0)      // a pane that isn't broken
                m.Add({{along, eaves, side}, {along + 0.75f, eaves, side}, {along + 0.75f, top, 0}, {along, top, 0}}, {{0, 1, 2}, {0, 2, 3}}, Paint(glass).Soft(0));
        }
    }
    for (float side : {-z, z}) Rod(m, {-x, eaves, side}, {x, eaves, side}, 0.035f, frame);
    Rod(m, {-x, top, 0}, {x, top, 0}, 0.04f, frame);
    m.Bake(true, 0.6f);
    for (float row : {-0.55f, 0.5f}) m.LeafHeap({-0.1f, 0.55f, row}, {1.15f, 0.55f, 0.3f}, 45);
    // The fruits sit just outside the near face of the leaves, at z = 0.82 for the row that ends
    // at 0.8 and -0.2 for the one that ends at -0.25. Deeper in, the leaves would hide them.
    for (int i = 0; i < 9; i++)
    {
        float along = m.dice(-1.1f, 1), high = m.dice(0.45f, 0.95f);
        m.Lump({along, high, i & 1 ? 0.82f : -0.2f}, vec3(0.065f), 0, Paint(Hex(0xB4BE6A)).Soft(0.7f), 0.1f);
    }
    return m;
});

const Recipes letterbox("letterbox", [] {
    Shape m;
    m.Block({0, 0.5f, 0}, {0.045f, 0.5f, 0.045f}, Paint(board, board * 0.7f));
    // The box leans with its slot and flag as one, while the post stays upright. The box reaches
    // down to about 0.97 and hides the post's end at 1.0.
    m.In(Move(0, 1.1f, 0) * Turn(0, 0, 7), [&] {
        m.Block({0, 0, 0}, {0.16f, 0.13f, 0.26f}, Paint(Hex(0x4E7F80), Hex(0x38605F)), 0.04f);
        m.Block({0, 0.03f, 0.26f}, {0.1f, 0.02f, 0.01f}, Paint(dark));
        m.Block({0.18f, 0.1f, -0.05f}, {0.015f, 0.1f, 0.05f}, Paint(Hex(0xB2624A)));
    });
    m.Bake(true, 0.3f);
    return m;
});

// A board with notes about missing people.
const Recipes noticeBoard("notice-board", [] {
    Shape m = Begun(57);
    for (float x : {-0.75f, 0.75f}) m.Block({x, 0.9f, 0}, {0.05f, 0.9f, 0.05f}, Paint(board, board * 0.65f));
    m.Block({0, 1.2f, 0}, {0.72f, 0.45f, 0.03f}, Paint(Hex(0xA58660), Hex(0x86694B)));
    m.In(Move(0, 1.78f, 0.04f) * Turn(20), [&] { m.Block({0, 0, 0}, {0.9f, 0.03f, 0.17f}, Paint(copper, copper * 0.8f)); });
    for (int i = 0; i < 11; i++)
    {
        // Six notes in the upper row and five below, by remainder and whole division: note 7 is in
        // column 1 of row 1, at x = -0.33 and y = 1.04.
        float x = -0.55f + 0.22f * float(i % 6), y = 1.4f - 0.36f * float(i / 6), turn = m.dice(-14, 14), w = m.dice(0.07f, 0.1f);
        m.In(Move(x, y, 0.04f) * Turn(m.dice(-14, 0), 0, turn), [&] {
            m.Add({{-w, -0.14f, 0}, {w, -0.14f, 0}, {w, 0.12f, 0}, {-w, 0.12f, 0}}, {{0, 1, 2}, {0, 2, 3}}, Paint(i % 4 == 1 ? Hex(0xC9B98A) : Hex(0xEDE6D4)).Soft(0));
            // Every third note carries a picture. It lies 0.006 in front of the paper, since two
            // flat faces in one plane would flicker.
            if (i % 3 == 0)
                m.Add({{-w * 0.6f, -0.02f, 0.006f}, {w * 0.6f, -0.02f, 0.006f}, {w * 0.6f, 0.09f, 0.006f}, {-w * 0.6f, 0.09f, 0.006f}}, {{0, 1, 2}, {0, 2, 3}},
                      Paint(Hex(0x7F8A86)).Soft(0));
        });
    }
    m.Bake(true, 0.4f);
    return m;
});

}

const Recipes settlement{{
}};

}
