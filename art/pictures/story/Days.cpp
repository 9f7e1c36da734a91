/*
 * Sets up a room lit by a lantern: camera, light and haze first, then the walls, and then the
 * things in it. The wall's face is at z = 0, and marks, drawing and furniture are placed in front
 * of it by x and z, with lift as the height. The lantern, the floodlight beside it and its two
 * halos share one spot through separate numbers, so they have to be moved together.
 */
#include "art/pictures/Scenes.h"
#include "art/pictures/Stage.h"
#include "art/pictures/props/Props.h"

namespace art {

// Months below, counted on a wall.
void Days(Stage& s)
{
    s.dice.Seed(51);
    s.tone = [](float, float) { return tint::concrete * 0.5f; };
    s.Look({0.35f, 1.5f, 5.7f}, {0.05f, 1.30f, 0}, 33.5f);
    s.Floodlight({-1.22f, 1.16f, 1.55f}, {-0.75f, 1.32f, 0}, Hex(0xFFBB75), 3.5f, 5.2f, 136);
    s.Breathe({.sky = Seen(0x363941), .ground = Seen(0x393028), .fill = Seen(0x1C222C), .fillFrom = {0.5f, 0.5f, 0.7f}, .rim = 1,
               .fog = Seen(0x0E0F12), .fogToSun = Seen(0x0E0F12), .fogStart = 6, .fogEnd = 20, .fogMost = 0.5f, .fogHeight = 40, .exposure = 1.25f,
               .vignette = 0.6f, .grade = 0.8f}, {0, 0, 0});
    Shape room;
    room.dice.Seed(3);
    const vec3 concrete = Hex(0x9C958A);
    // Odd rows shift by 0.65, half a block, as in masonry. Half sizes of 0.645 and 0.495 in a grid
    // of 1.3 by 1 leave joints of 0.01.
    for (int i = -4; i <= 4; i++)
        for (int k = 0; k < 3; k++)
            room.Block({float(i) * 1.3f + (k & 1 ? 0.65f : 0), 0.5f + 1.0f * float(k), -0.1f}, {0.645f, 0.495f, 0.1f},
                       Paint(concrete * room.dice(0.9f, 1.04f), concrete * 0.85f).Jitter(0.02f), 0.012f);
    room.Block({0, -0.05f, 2}, {6, 0.05f, 3}, Paint(Hex(0x6E675E)));
    room.Block({0, 3.05f, 2}, {6, 0.05f, 3}, Paint(concrete * 0.6f));

    room.Loft({{{-5, 2.82f, 0.16f}, 0.06f, 0.06f}, {{5, 2.82f, 0.16f}, 0.06f, 0.06f}}, 7, Paint(tint::metal), {0, 1, 0});
    room.Loft({{{2.75f, 0, 0.12f}, 0.05f, 0.05f}, {{2.75f, 3, 0.12f}, 0.05f, 0.05f}}, 7, Paint(tint::metal, tint::rust));
    room.Bake(false, 1.2f, 0.8f);
    s.Put(Make(room), {0, 0});
    // 138 days are 27 fives and 3 strokes, in four rows. The 0.012 in z keeps the flat strips in
    // front of the wall, where equal depths would clash.
    s.Put(Make(Marks(138)), {-1.86f, 0.012f}, {.lift = 2.12f});
    s.Put(Make(Drawing()), {0.93f, 0.012f}, {.lift = 2.18f});
    const Stance scratching{.chest = {5, 10, 0}, .head = {-3, 16, 0}, .left = {{82, 4, 6}, 18}, .right = {{6, 0, 12}, 18},
                            .leftLeg = {{3, 10, 5}, 5, 2}, .rightLeg = {{-6, 14, 6}, 8, 6}};
    s.Put(Make(Traveller(scratching)), {1.13f, 0.74f}, {.yaw = 204});
    Shape table;
    table.Block({0, 0.76f, 0}, {0.62f, 0.025f, 0.34f}, Paint(Hex(0xA87B4E), Hex(0x7A5C43)), 0.01f);
    for (float x : {-0.55f, 0.55f})
        for (float z : {-0.28f, 0.28f}) table.Block({x, 0.37f, z}, {0.03f, 0.37f, 0.03f}, Paint(tint::wood * 0.7f));
    table.Bake(true, 0.5f);
    s.Put(Make(table), {-1.35f, 1.75f}, {.yaw = 4});
    // The lift of 0.785 is the table's top: 0.76 + 0.025.
    s.Put(Make(Lantern()), {-1.25f, 1.75f}, {.yaw = 20, .lift = 0.785f});
    s.Put(Make(Mug()), {-0.92f, 1.85f}, {.yaw = 40, .lift = 0.785f});

    Shape seedling;
    seedling.dice.Seed(4);
    seedling.Loft({{{0, 0, 0}, 0.05f, 0.05f}, {{0, 0.12f, 0}, 0.055f, 0.055f}}, 9, Paint(Hex(0x9DA7AC), Hex(0x6C7780)));
    // Seven leaves at steps of 51 degrees go nearly once round. They start at 0.11, just below the
    // pot's rim at 0.12.
    for (int i = 0; i < 7; i++)
        seedling.In(Move(0, 0.11f, 0) * Turn(0, float(i) * 51) * Turn(seedling.dice(14, 40)),
              [&] { seedling.Petal(seedling.dice(0.12f, 0.2f), 0.06f, 0.8f, Paint(Hex(0x9CC25A), Hex(0x6E8B4E)).Leaf(0.6f), -0.3f); });
    s.Put(Make(seedling), {-1.62f, 1.72f}, {.lift = 0.785f});
    s.Put(Make(Bunk()), {3.55f, 0.75f});
    s.Put(Make(Shelf()), {-2.9f, 0.02f}, {.lift = 1.35f});
    s.Halo({-1.25f, 0.95f, 1.58f}, 1.1f, Hex(0xFF8A34), 0.42f);
    s.Halo({-1.25f, 0.95f, 1.6f}, 0.36f, Hex(0xFFB870), 0.5f);

    s.Lamp({-1.0f, 1.6f, 2.5f}, 2.4f, Hex(0xFFB878), 0.8f);
    for (int i = 0; i < 26; i++) s.Halo({s.dice(-2, 1), s.dice(0.9f, 2.4f), s.dice(0.4f, 2)}, s.dice(0.004f, 0.01f), Hex(0xFFC890), 0.7f);
}

}
