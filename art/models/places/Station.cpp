/*
 * Builds a ruined petrol station piece by piece: the shop, the canopy, the sign, the kerb for the
 * pumps, shop fittings, a tank lorry, pumps and a car. Most pieces have a Recipes constant of
 * their own; pumps and the car come from functions with parameters, which the table at the end
 * gives names. The work runs in one order: seed the shape, add solid parts, call Bake, then add
 * leaves and vines where there are some. Parts that tilt together are built straight inside one
 * m.In and tilted by its transform.
 */
#include "art/models/Parts.h"

// The petrol station, in cream and sea green. Its roofs have fallen in, so that one sees who walks below them.
namespace art {
namespace {

// The station's own colours. The shop, canopy, sign, kerb, vending machine and lorry share them,
// so a change here repaints the whole place.
const vec3 cream = Hex(0xD6CDB8), band = Hex(0x3F7F86), yellow = Hex(0xD9C26A);

// The shop, 8 by 5.2 m. It has no roof, so that one sees into it over the low front. What is left of the roof leans in the far left corner.
const Recipes stationShop("station-shop", [] {
    Shape m = Begun(31);
    // Front, back and core, in that order. The core is the concrete inside the wall.
    const WallPaint coat{Paint(cream * 0.95f, cream * 0.7f), Paint(cream * 0.85f, Hex(0x8A8270)), Paint(tint::concrete * 0.8f)};
    m.Block({0, 0.03f, 0}, {4.25f, 0.09f, 2.85f}, Paint(tint::concrete * 0.9f, tint::concrete * 0.6f), 0.03f);
    for (int i = 0; i < 9; i++)                          // tiles, some gone
        for (int k = 0; k < 5; k++)
            if (m.dice() > 0.14f)
                m.Add({{-3.78f + 0.84f * float(i), 0.13f, -2.2f + 0.9f * float(k)}, {-2.98f + 0.84f * float(i), 0.13f, -2.2f + 0.9f * float(k)},
                       {-2.98f + 0.84f * float(i), 0.13f, -1.34f + 0.9f * float(k)}, {-3.78f + 0.84f * float(i), 0.13f, -1.34f + 0.9f * float(k)}},
                      {{0, 2, 1}, {0, 3, 2}}, Paint(((i + k) & 1 ? cream * 0.92f : mix(band, cream, 0.35f) * 0.9f) * m.dice(0.88f, 1.04f)).Soft(0));
    m.In(Move(0, 0.1f, -2.55f), [&] {
        AddWall(m, {{-4, 2.9f}, {1.2f, 2.9f}, {1.5f, 2.35f}, {2.2f, 2.2f}, {2.5f, 1.6f}, {4, 1.35f}}, {{-0.4f, 1.2f, 0.9f, 2.3f}}, coat);
        // A painted strip just under the top edge. It ends at x = 0.9, before the wall starts to
        // break down at 1.2, so it doesn't hang in the air.
        m.Block({-1.55f, 2.62f, 0.15f}, {2.45f, 0.16f, 0.03f}, Paint(band * 1.05f, band * 0.85f));
    });
    // After the turn the first point is the street end, so the side rises from 0.75 in front to
    // 2.9 at the far corner, the height of the back wall there.
    m.In(Move(-4, 0.1f, 0) * Turn(0, 90), [&] { AddWall(m, {{-2.6f, 0.75f}, {-1.6f, 0.9f}, {-1.3f, 1.7f}, {0.4f, 2.0f}, {0.7f, 2.9f}, {2.6f, 2.9f}}, {}, coat); });
    m.In(Move(4, 0.1f, 0) * Turn(0, 90), [&] { AddWall(m, {{-2.6f, 0.6f}, {-0.9f, 0.5f}, {0.2f, 0.95f}, {0.4f, 1.3f}, {2.6f, 1.4f}}, {}, coat); });
    m.In(Move(0, 0.1f, 2.55f), [&] {                     // the front: sills of the windows, posts, a way in
        AddWall(m, {{-4, 0.62f}, {-1.5f, 0.62f}}, {}, coat);
        AddWall(m, {{0.1f, 0.62f}, {2.4f, 0.62f}, {2.6f, 0.3f}, {4, 0.55f}}, {}, coat);
        // Each pair is x and height. Half the height is both centre and half size, so a post of
        // any height stands on the floor. The posts at -1.5 and 0.1 also frame the way in, which
        // the two sills leave open.
        for (vec2 post : {vec2(-3.9f, 2.3f), vec2(-2.7f, 1.0f), vec2(-1.5f, 2.5f), vec2(0.1f, 1.9f), vec2(3.9f, 0.9f)})
            m.Block({post.x, post.y / 2, 0}, {0.08f, post.y / 2, 0.11f}, Paint(cream, cream * 0.7f));
        // The rest of a broken pane, on the sill at 0.62 between the posts at -2.7 and -1.5. The
        // fourth corner is pulled inwards, which gives a slanting, broken edge.
        m.Add({{-2.62f, 0.62f, 0}, {-1.6f, 0.62f, 0}, {-1.6f, 1.5f, 0}, {-2.0f, 1.05f, 0}}, {{0, 1, 2}, {0, 2, 3}}, Paint(Hex(0x8FB4B8), Hex(0x5E858B)).Soft(0));
    });
    // Slab and edge strips share this frame, so they stay joined at any tilt.
    m.In(Move(-2.65f, 1.55f, -1.35f) * Turn(32, 0, -17), [&] { // what is left of the roof
        m.Block({0, 0, 0}, {1.55f, 0.11f, 1.5f}, Paint(Hex(0xA29B8A), Hex(0x7E7868)), 0.03f);
        m.Block({0, 0, 1.52f}, {1.57f, 0.24f, 0.05f}, Paint(band * 1.1f, band * 0.85f));
        m.Block({1.57f, 0, 0}, {0.05f, 0.24f, 1.5f}, Paint(band * 1.05f, band * 0.8f));
    });
    AddRubble(m, {2.6f, 0.1f, -1.7f}, {1.1f, 0.7f}, 16, 0.17f, cream * 0.85f);
    // Bake comes before the leaves, so it works on the walls, floor and rubble alone.
    m.Bake(true, 1.3f, 0.9f);
    m.LeafHeap({-3.0f, 2.1f, -1.9f}, {1.0f, 0.35f, 0.7f}, 110);
    m.LeafHeap({-4.2f, 0.7f, 0.9f}, {0.45f, 0.8f, 1.0f}, 80);
    // The line follows the back wall's top, 2.9 + 0.1, on the side of the room, and stops where
    // the painted strip ends.
    m.Vines({-4, 2.95f, -2.36f}, {0.9f, 2.95f, -2.36f}, 30, 1.2f);
    return m;
});

// The roof over the pumps, 8.4 by 4 m: a frame that can be seen through; only its far strip still has plates, one end has come down.
const Recipes stationCanopy("station-canopy", [] {
    Shape m = Begun(12);
    const Paint steel(tint::metal * 1.05f, tint::rust * 0.95f), pillar(cream, tint::rust * 0.8f);
    for (float x : {-2.6f, 2.6f}) m.Block({x, 1.75f, -0.9f}, {0.17f, 1.8f, 0.17f}, pillar, 0.03f);
    // All that still hangs is built level around y = 0 and lifted onto the pillars, whose tops are
    // at 3.55. The slight turn makes the whole frame sag to one side.
    m.In(Move(0, 3.55f, 0) * Turn(0, 0, -2), [&] {
        // The two beams at the back run the full length, but the one in front, with z > 0, stops
        // at 1.9 where the end broke off.
        for (float z : {-2.0f, -0.9f, 1.9f}) Rod(m, {-4.2f, 0, z}, {z > 0 ? 1.9f : 4.2f, 0, z}, 0.09f, steel);
        // Crossbars every 1.4. The first five, up to x = 1.4, reach the front beam. Those at 2.8
        // and 4.2 have nothing to rest on there, so they end at a random place between z = -0.7
        // and 0.4.
        for (int i = 0; i < 7; i++) Rod(m, {-4.2f + 1.4f * float(i), 0.05f, -2}, {-4.2f + 1.4f * float(i), 0.05f, i < 5 ? 1.9f : m.dice(-0.7f, 0.4f)}, 0.06f, steel);
        // The plates are centred between two crossbars, from -3.5 in steps of 1.4, and lie over
        // the far strip between the beams at -2 and -0.9. The fourth is missing, and small turns
        // make the others look loose.
        for (int i = 0; i < 6; i++)
            if (i != 3)
                m.In(Move(-3.5f + 1.4f * float(i), 0.16f, -1.45f) * Turn(m.dice(-2, 2), 0, m.dice(-2, 2)), [&] {
                    m.Block({0, 0, 0}, {0.67f, 0.04f, 0.62f}, Paint(Hex(0xB5AE9C) * m.dice(0.85f, 1.06f)));
                });
        m.Block({0, 0, -2.08f}, {4.3f, 0.27f, 0.05f}, Paint(band * 1.05f, band * 0.8f));
        m.Block({-4.28f, 0, -0.05f}, {0.05f, 0.27f, 2.05f}, Paint(band * 1.1f, band * 0.85f));
        // The front edge ends at x = 0.3, short of where its beam ends, so the bare steel sticks
        // out.
        m.Block({-2.0f, 0, 1.98f}, {2.3f, 0.27f, 0.05f}, Paint(band * 1.15f, band * 0.9f));
        m.Block({-2.0f, -0.2f, 2.0f}, {2.3f, 0.05f, 0.05f}, Paint(yellow));
    });
    // It has a frame of its own beside the canopy's, so its angle can be changed without moving
    // the rest.
    m.In(Move(3.5f, 1.72f, 1.5f) * Turn(6, -10, -56), [&] { // its end, hanging to the ground
        m.Block({0, 0, 0}, {2.0f, 0.06f, 0.95f}, Paint(Hex(0xB5AE9C), Hex(0x8E8878)), 0.02f);
        for (int i = 0; i < 3; i++) m.Block({-1.32f + 1.32f * float(i), 0.09f, 0}, {0.63f, 0.04f, 0.9f}, Paint(Hex(0xB5AE9C) * m.dice(0.86f, 1.05f)));
        m.Block({0, 0, 1}, {2.05f, 0.27f, 0.05f}, Paint(band * 1.15f, band * 0.9f));
        m.Block({0, -0.2f, 1.02f}, {2.05f, 0.05f, 0.05f}, Paint(yellow));
    });
    m.Bake(true, 1.2f, 0.8f);
    m.LeafHeap({-2.6f, 3.8f, -1.5f}, {1.2f, 0.3f, 0.6f}, 90);
    m.LeafHeap({2.6f, 0.6f, -0.9f}, {0.45f, 0.7f, 0.45f}, 60);
    m.LeafHeap({4.5f, 0.55f, 1.2f}, {0.5f, 0.55f, 0.7f}, 70);
    // These hang from the front edge and stop at 0.2, since the edge ends at 0.3. The next ones
    // hang close around the left pillar at x = -2.6.
    m.Vines({-4.2f, 3.5f, 2.05f}, {0.2f, 3.5f, 2.05f}, 26, 1.1f);
    m.Vines({-2.75f, 3.5f, -0.75f}, {-2.45f, 3.5f, -0.72f}, 12, 3.2f);
    return m;
});

// The sign by the road: one post has given way, and the panel hangs where nobody can miss it.
const Recipes stationSign("station-sign", [] {
    Shape m = Begun(6);
    m.Block({-1.15f, 2.0f, 0}, {0.12f, 2.1f, 0.12f}, Paint(tint::metal * 1.1f, tint::rust * 0.85f), 0.02f);
    // The broken post is two rods that share the point (1.25, 0.9, 0.1). Both ends must move
    // together, or the kink comes apart.
    Rod(m, {1.15f, 0, 0}, {1.25f, 0.9f, 0.1f}, 0.14f, Paint(tint::metal, tint::rust));
    Rod(m, {1.25f, 0.9f, 0.1f}, {2.0f, 0.35f, 0.9f}, 0.13f, Paint(tint::metal, tint::rust));
    // The panel and everything on it are built upright here, then tipped forward or back and
    // dropped on one side as one piece.
    m.In(Move(0, 2.25f, 0.2f) * Turn(-14, 0, -19), [&] {
        m.Block({0, 0.35f, 0}, {1.45f, 0.95f, 0.15f}, Paint(yellow * 1.04f, Hex(0xC2A552)), 0.1f);
        m.Block({0, 0.35f, 0.15f}, {1.28f, 0.78f, 0.02f}, Paint(cream * 1.03f));
        // An arrow that points up: one triangle for the head and two for the stem. It lies at z =
        // 0.18, just before the cream plate that ends at 0.17, and the corners go round so that it
        // faces +z.
        m.Add({{-0.9f, 0.42f, 0.18f},
               {0, 0.98f, 0.18f},
               {0.9f, 0.42f, 0.18f},
               {0.38f, 0.42f, 0.18f},
               {0.38f, -0.25f, 0.18f},
               {-0.38f, -0.25f, 0.18f},
               {-0.38f, 0.42f, 0.18f}},
              {{0, 2, 1}, {6, 5, 4}, {6, 4, 3}}, Paint(band, band * 0.85f).Soft(0));
        m.Block({0, -0.9f, 0}, {1.3f, 0.22f, 0.12f}, Paint(band * 1.1f, band * 0.85f), 0.04f);
        // Four small plates, 0.56 apart, from -0.84 to 0.84. The third is dark, as if it had
        // dropped out.
        for (int i = 0; i < 4; i++) m.Block({-0.84f + 0.56f * float(i), -0.9f, 0.13f}, {0.17f, 0.11f, 0.02f}, Paint(i == 2 ? Hex(0x2B3338) : cream));
    });
    m.Bake(true, 0.8f);
    m.LeafHeap({-1.15f, 0.35f, 0.05f}, {0.6f, 0.5f, 0.5f}, 70);
    m.Vines({-1.25f, 3.4f, 0.14f}, {-1.05f, 3.4f, 0.14f}, 12, 3);
    return m;
});

// A kerb with two pumps' worth of room.
const Recipes stationIsland("station-island", [] {
    Shape m = Begun(3);
    m.Block({0, 0.08f, 0}, {2.6f, 0.12f, 0.65f}, Paint(cream * 0.95f, cream * 0.7f), 0.05f);
    // Stripes of 0.56 in steps of 0.57, in two colours by turns. Nine of them end at 2.56, just
    // inside the kerb's end at 2.6, and they stand slightly out of its side.
    for (int i = 0; i < 9; i++) m.Block({-2.28f + 0.57f * float(i), 0.09f, 0.66f}, {0.28f, 0.08f, 0.015f}, Paint(i & 1 ? Hex(0x3A3B3A) : yellow));
    m.Cover(0, Hex(0x6F8449), 0.9f, 0.3f);
    m.Bake(true, 0.4f);
    return m;
});

// Shelves to look over, with what nobody wanted.
const Recipes shopShelf("shop-shelf", [] {
    Shape m = Begun(9);
    const Paint sheet(Hex(0xB9B4A6), Hex(0x857F72));
    for (float y : {0.14f, 0.52f, 0.9f}) m.Block({0, y, 0}, {1.0f, 0.025f, 0.3f}, sheet);
    for (float x : {-1.0f, 1.0f}) m.Block({x, 0.55f, 0}, {0.03f, 0.55f, 0.3f}, Paint(band, band * 0.7f));
    // A back panel at z = 0 that splits the shelves, so goods can be put on both sides.
    m.Block({0, 0.55f, 0}, {1.0f, 0.52f, 0.015f}, sheet);
    const vec3 goods[] = {Hex(0x9C4A38), Hex(0xC9B98A), Hex(0x5F7F7B), Hex(0xB98A4C)};
    for (int i = 0; i < 13; i++)
    {
        float w = m.dice(0.06f, 0.12f), h = m.dice(0.07f, 0.13f);
        // Goods stand on the boards whatever their height: a board's top is 0.165 + 0.38 * (i %
        // 3), and half the height h is added for the centre. For i = 4 that is the middle board at
        // 0.545. Odd ones go to the front, even ones to the back.
        m.Block({m.dice(-0.85f, 0.85f), (i % 3) * 0.38f + 0.165f + h, i & 1 ? 0.16f : -0.16f}, {w, h, 0.08f}, Paint(goods[i % 4] * m.dice(0.85f, 1.1f)));
    }
    m.Bake(true, 0.4f);
    return m;
});

// A machine that sold cold drinks, its door ajar.
const Recipes vending("vending", [] {
    Shape m = Begun(4);
    m.Block({0, 0.95f, 0}, {0.5f, 0.95f, 0.4f}, Paint(band * 1.12f, band * 0.6f), 0.04f);
    m.Block({-0.08f, 1.15f, 0.4f}, {0.33f, 0.6f, 0.02f}, Paint(Hex(0x2B3338)));
    // Three columns by remainder and three rows by whole division. Those with i at 0, 4 and 8 are
    // red, which makes a diagonal.
    for (int i = 0; i < 9; i++) m.Block({-0.3f + 0.22f * float(i % 3), 0.78f + 0.36f * float(i / 3), 0.43f}, {0.06f, 0.11f, 0.02f}, Paint(i % 4 ? cream : Hex(0x9C4A38)));
    m.Block({0.37f, 1.2f, 0.41f}, {0.07f, 0.18f, 0.02f}, Paint(yellow));
    m.Block({-0.05f, 0.3f, 0.41f}, {0.33f, 0.1f, 0.02f}, Paint(Hex(0x2B3338)));
    m.Bake(true, 0.5f);
    return m;
});

// A tank lorry on its side rims: the long wreck that closes the yard towards the wood.
const Recipes tanker("tanker", [] {
    Shape m = Begun(14);
    std::vector<Ring> rings;
    // The radius is 0.75 for rings more than 3 from the middle and 1.02 for the others. As the
    // rings aren't spread evenly, the tank narrows slowly from -1.1 to -3.2 but closes within 0.2
    // at the other end, behind the cab.
    for (float x : {-3.4f, -3.2f, -1.1f, 1.1f, 2.9f, 3.1f}) rings.push_back({{x, 1.55f, 0}, std::abs(x) > 3 ? 0.75f : 1.02f, std::abs(x) > 3 ? 0.75f : 1.02f});
    m.Loft(rings, 12, Paint(cream, mix(cream, tint::rust, 0.65f) * 0.8f).Soft(0.3f), {0, 1, 0});
    // Hoops with a radius of 1.05, so that they stand out from the tank's 1.02.
    for (float x : {-2.1f, 0.0f, 2.0f}) AddTube(m, {{x - 0.06f, 1.55f, 0, 1.05f}, {x + 0.06f, 1.55f, 0, 1.05f}}, 12, Paint(tint::rust * 0.9f));
    m.Block({0, 1.6f, 1.02f}, {2.9f, 0.16f, 0.03f}, Paint(band * 1.1f, band * 0.9f));
    for (float x : {-1.4f, 0.6f}) AddTube(m, {{x, 2.5f, 0, 0.26f}, {x, 2.66f, 0, 0.24f}}, 8, Paint(tint::metal));
    m.Block({0.3f, 0.5f, 0}, {4.4f, 0.13f, 0.5f}, Paint(Hex(0x4A4E50), tint::rust * 0.7f));
    // Two axles under the tank and one under the cab. The centre height equals the radius of 0.42,
    // so the wheels touch the ground.
    for (float x : {-2.7f, -1.8f, 4.0f})
        for (float z : {-0.85f, 0.85f})
            AddTube(m, {{x, 0.42f, z - 0.13f, 0.42f}, {x, 0.42f, z + 0.13f, 0.42f}}, 9, Paint(Hex(0x2F3031), Hex(0x262627)));
    m.Block({4.3f, 1.25f, 0}, {0.85f, 0.65f, 1.05f}, Paint(band * 1.05f, mix(band, tint::rust, 0.6f)), 0.09f);
    // The window block narrows upwards. Its top at 2.41 goes into the roof plate, which starts at
    // 2.37.
    m.Block({4.2f, 2.05f, 0}, {0.62f, 0.36f, 0.92f}, Paint(Hex(0x33444A)), 0.04f, {0.85f, 0.88f});
    m.Block({4.18f, 2.42f, 0}, {0.58f, 0.05f, 0.84f}, Paint(band * 1.1f, band * 0.9f), 0.02f);
    m.Cover(0, tint::rust, 0.86f, 0.3f);
    m.Bake(true, 0.9f);
    m.LeafHeap({-2.6f, 2.5f, 0}, {0.8f, 0.25f, 0.5f}, 70);
    m.Vines({-3, 2.3f, 0.75f}, {1.6f, 2.3f, 0.75f}, 22, 1.3f);
    m.LeafHeap({-3.6f, 0.5f, 0.6f}, {0.6f, 0.7f, 0.5f}, 60);
    return m;
});

// Builds a pump upright, or lying on its side when fallen is true. The seed goes to Begun.
Shape Pump(int seed, bool fallen)
{
    Shape m = Begun(seed);
    const vec3 red = Hex(0x8F5644);
    // The matrices work from right to left: the pump is first lowered by 0.2, so that it tips
    // about a point above its foot, then laid over by 82 degrees, then lifted by 0.3 so that it
    // lies on the ground and not in it. A standing pump gets the identity.
    m.In(fallen ? Move(0, 0.3f, 0) * Turn(0, 20, 82) * Move(0, -0.2f, 0) : mat4(1), [&] {
        m.Block({0, 0.78f, 0}, {0.36f, 0.78f, 0.24f}, Paint(red * 1.06f, tint::rust * 0.8f), 0.05f, {0.94f, 0.94f});
        m.Block({0, 1.68f, 0}, {0.4f, 0.16f, 0.27f}, Paint(Hex(0xD6CDB8)), 0.05f);
        m.Block({0, 1.18f, 0.235f}, {0.24f, 0.16f, 0.02f}, Paint(Hex(0x23292C)), 0.015f);
        m.Block({0, 0.8f, 0.24f}, {0.24f, 0.12f, 0.015f}, Paint(Hex(0xD9C26A)), 0.01f);
        // Both sides are the same but for the sign of x, which mirrors the holder and its hose.
        for (float x : {-1.0f, 1.0f})
        {
            m.Block({x * 0.38f, 1.0f, 0.02f}, {0.03f, 0.13f, 0.06f}, Paint(tint::dryGrass * 0.4f), 0.01f);
            // The hose is a thin loft that drops from the holder to 0.3 and rises again to 0.72,
            // so it hangs in a loop.
            m.Loft({{{x * 0.42f, 1.0f, 0.05f}, 0.022f, 0.022f},
                    {{x * 0.56f, 0.5f, 0.12f}, 0.022f, 0.022f},
                    {{x * 0.5f, 0.3f, 0.1f}, 0.022f, 0.022f},
                    {{x * 0.4f, 0.72f, 0.08f}, 0.022f, 0.022f}},
                   5, Paint(Hex(0x2A2C2E)));
        }
    });
    m.Bake(true, 0.5f);
    return m;
}

// A car that looks towards +z.
Shape Car(vec3 paint, int seed)
{
    Shape m = Begun(seed * 3 + 1);
    // Just over half rust, then darkened. It serves for the lower parts and, darker still, for the
    // seams of the doors.
    const vec3 old = mix(paint, tint::rust, 0.55f) * 0.85f, glass = Hex(0x33444A);
    const Paint body(paint * 1.04f, old);
    m.Block({0, 0.6f, 0}, {0.86f, 0.2f, 2.08f}, Paint(paint, old), 0.09f),
        m.Block({0, 0.80f, 1.28f}, {0.8f, 0.1f, 0.76f}, Paint(paint * 1.06f, paint * 0.95f), 0.07f),
        m.Block({0, 0.82f, -0.5f}, {0.83f, 0.12f, 1.5f}, Paint(paint * 1.04f, paint * 0.9f), 0.06f);
    // The cabin is one block of glass that narrows to 0.84 at the top. Roof and pillars are laid
    // over it, so they depend on these numbers.
    m.Block({0, 1.16f, -0.52f}, {0.76f, 0.26f, 1.36f}, Paint(glass * 1.3f, glass * 0.8f), 0.0f, {0.84f, 0.84f});
    m.Block({0, 1.45f, -0.52f}, {0.68f, 0.045f, 1.18f}, Paint(paint * 1.08f, paint * 0.9f), 0.03f);
    for (float x : {-1.0f, 1.0f})
        for (float z : {0.87f, 0.05f, -0.9f, -1.87f})
            m.Loft({{{x * 0.77f, 0.9f, z}, 0.05f, 0.05f}, {{x * 0.65f, 1.43f, -0.52f + (z + 0.52f) * 0.84f}, 0.04f, 0.04f}}, 4, Paint(paint));
    for (float x : {-1.0f, 1.0f})
    {
        for (float z : {1.32f, -1.28f})
            m.In(Move(x * 0.78f, 0.31f, z) * Turn(0, 0, 90), [&] {
                m.Loft({{{0, -0.11f, 0}, 0.3f, 0.3f}, {{0, -0.08f, 0}, 0.34f, 0.34f}, {{0, 0.08f, 0}, 0.34f, 0.34f}, {{0, 0.11f, 0}, 0.3f, 0.3f}}, 10,
                       Paint(Hex(0x2B2B2C)));
                // The rim is wider than the tyre, 0.13 against 0.11 to each side, so it shows as a
                // disc.
                m.Loft({{{0, -0.13f, 0}, 0.17f, 0.17f}, {{0, 0.13f, 0}, 0.17f, 0.17f}}, 8, Paint(Hex(0x8D8678), tint::rust));
            });
        // Seams and trim stick out of the body's side at 0.86 by one or two centimetres; level
        // with it they would vanish.
        m.Block({x * 0.865f, 0.74f, -0.02f}, {0.012f, 0.2f, 0.014f}, Paint(old * 0.6f)),
            m.Block({x * 0.865f, 0.74f, -0.96f}, {0.012f, 0.2f, 0.014f}, Paint(old * 0.6f)),
            m.Block({x * 0.87f, 0.56f, 0}, {0.012f, 0.03f, 1.9f}, Paint(Hex(0xCFC8B6), old));
        m.Block({x * 0.58f, 0.68f, 2.08f}, {0.16f, 0.08f, 0.03f}, Paint(Hex(0xE3DBC2)), 0.015f),
            m.Block({x * 0.66f, 0.7f, -2.08f}, {0.1f, 0.09f, 0.03f}, Paint(Hex(0x8E2F26)), 0.015f);
    }
    m.Block({0, 0.46f, 2.1f}, {0.86f, 0.06f, 0.06f}, Paint(tint::metal * 1.15f, tint::rust), 0.02f),
        m.Block({0, 0.46f, -2.1f}, {0.86f, 0.06f, 0.06f}, Paint(tint::metal * 1.15f, tint::rust), 0.02f),
        m.Block({0, 0.68f, 2.07f}, {0.38f, 0.07f, 0.03f}, Paint(Hex(0x2E3335)));
    m.Bake(true, 0.7f);
    // One heap lies on the bonnet, one on the roof and one against a rear wheel. Their heights
    // follow the tops of the blocks below, 0.9 and about 1.5.
    m.LeafHeap({0.25f, 0.93f, 1.25f}, {0.62f, 0.2f, 0.6f}, 70), m.LeafHeap({-0.3f, 1.5f, -1.0f}, {0.45f, 0.14f, 0.55f}, 60),
        m.LeafHeap({-0.95f, 0.4f, -1.2f}, {0.35f, 0.5f, 0.7f}, 60);
    m.Vines({0.7f, 1.45f, -1.6f}, {0.72f, 1.45f, 0.2f}, 14, 0.7f);
    return m;
}

}

// The names under which the pumps and the car can be had. Each entry holds a function, so a shape
// is built when that is called and not when the table is made. Another colour or pose is one more
// line here; a different seed gives it other chance details.
const Recipes stationYard{{
    {"pump", [] { return Pump(1, false); }},
    {"pump-fallen", [] { return Pump(3, true); }},
    {"car", [] { return Car(Hex(0x6F8E93), 1); }},
}};

}
