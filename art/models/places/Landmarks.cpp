/*
 * Puts together one small model for each place marker out of blocks, lumps, lofted tubes and
 * hand-set triangles. A Recipes object ties a name to a lambda that fills a Shape and returns it.
 * The lambdas capture nothing, because the paints, the ring of tree positions and the helpers
 * AddHouse and Grove stand at namespace level and are shared. Where Bake is called here it comes
 * last, once the pieces are in. Blocks are given by centre and half size, so one that stands on
 * the ground has its centre at its half height.
 */
#include "art/models/land/Country.h"
#include "art/models/creatures/Bloom.h"
#include "art/models/plants/Wilds.h"

// The places as they look on the map: small, each with one thing by which players know it.
namespace art {
namespace {

const Paint roof = Paint(Hex(0x9C5A3C), Hex(0x7C4632)).Jitter(0.08f), wall = Paint(Hex(0xCDBFA3), Hex(0xA39680)), wood = Paint(tint::wood, tint::wood * 0.7f);

// Here at is a spot on the ground (x and z), and half.y is half the height of the walls. The roof,
// door and chimney are worked out from half, so one call with another size still gives a house
// that fits together.
void AddHouse(Shape& m, vec2 at, float turn, vec3 half, const Paint& tiles)
{
    m.In(Move(at.x, 0, at.y) * Turn(0, turn), [&] {
        m.Block({0, half.y, 0}, half, wall);
        // The eaves reach 18% past the walls in x and 14% in z. The rise of the roof follows the
        // width: with half (0.55, 0.42, 0.75) the walls end at 0.84 and the ridge lies at 0.84 +
        // 0.52 = 1.36.
        float x = half.x * 1.18f, y = half.y * 2, z = half.z * 1.14f, top = y + half.x * 0.95f;
        // Points 0 to 3 are the eaves, 4 and 5 the ends of the ridge. The triangles are two slopes
        // and two gables, wound anticlockwise as seen from outside; there is no underside. The
        // eaves start 0.05 below the top of the walls so that no slit shows between them.
        m.Add({{-x, y - 0.05f, -z}, {x, y - 0.05f, -z}, {x, y - 0.05f, z}, {-x, y - 0.05f, z}, {0, top, -z}, {0, top, z}}, {{0, 3, 5}, {0, 5, 4}, {1, 4, 5}, {1, 5, 2}, {0, 4, 1}, {3, 2, 5}}, tiles);
        m.Block({0, half.y * 0.75f, half.z}, {half.x * 0.24f, half.y * 0.75f, 0.03f}, Paint(Hex(0x4A3B32)));
        // The chimney runs from 0.32 below the ridge to 0.12 above it, halfway out on one slope.
        m.Block({half.x * 0.5f, top - 0.1f, -half.z * 0.4f}, {0.07f, 0.22f, 0.07f}, Paint(Hex(0x8C6A5C)));
    });
}

const Recipes markStation("mark-gas-station", [] {
    Shape m = Begun(2);
    m.Block({0, 0.02f, 0}, {2.2f, 0.04f, 1.7f}, Paint(tint::concrete * 0.9f));
    m.Block({-1.0f, 0.5f, -0.7f}, {0.95f, 0.5f, 0.6f}, Paint(Hex(0xC9C4B4), Hex(0x9B978A)));
    m.Block({-1.0f, 1.05f, -0.7f}, {1.05f, 0.07f, 0.7f}, Paint(Hex(0x3F8C86)));
    // The posts are 1.4 high and the canopy begins at 1.35, so they end inside it.
    for (float x : {0.3f, 1.5f}) m.Block({x, 0.7f, 0.35f}, {0.06f, 0.7f, 0.06f}, Paint(tint::metal));
    m.Block({0.9f, 1.45f, 0.35f}, {1.15f, 0.1f, 0.75f}, Paint(Hex(0xD4CFBF)));
    // A stripe round the canopy: 0.03 larger to each side but thinner, so its faces never lie in
    // the same plane as the canopy's.
    m.Block({0.9f, 1.45f, 0.35f}, {1.18f, 0.045f, 0.78f}, Paint(Hex(0xC4533A)));
    for (float x : {0.6f, 1.2f}) m.Block({x, 0.3f, 0.35f}, {0.13f, 0.3f, 0.1f}, Paint(Hex(0xC4533A), Hex(0x8E3B2C)));
    m.Block({-1.9f, 1.1f, 0.9f}, {0.05f, 1.1f, 0.05f}, Paint(tint::metal));                       // its sign stands higher than all else
    m.Block({-1.9f, 2.35f, 0.9f}, {0.42f, 0.34f, 0.07f}, Paint(Hex(0xD9C26A)));
    // The sign's front is at z 0.97. This plate spans 0.96 to 1.0, so it is sunk a little and
    // still stands out.
    m.Block({-1.9f, 2.35f, 0.98f}, {0.17f, 0.2f, 0.02f}, Paint(Hex(0xC4533A)));
    m.Bake(true, 0.8f);
    return m;
});

const Recipes markCamp("mark-camp", [] {
    Shape m = Begun(3);
    // Each tent is x, z, turn in degrees and a number. That number only picks the cloth: tent 1 is
    // green, the others are sand.
    for (vec4 tent : {vec4(-0.9f, 0.3f, 25, 0), vec4(0.9f, 0.35f, -30, 1), vec4(0.05f, -0.95f, 90, 2)})
        m.In(Move(tent.x, 0, tent.y) * Turn(0, tent.z), [&] {
            vec3 cloth = tent.w == 1 ? Hex(0x7C8C5A) : Hex(0xC9B791);
            // The front gable, points 3, 2 and 5, is left out on purpose of the dark opening
            // below, which fills that end.
            m.Add({{-0.55f, 0, -0.7f}, {0.55f, 0, -0.7f}, {0.55f, 0, 0.7f}, {-0.55f, 0, 0.7f}, {0, 0.85f, -0.62f}, {0, 0.85f, 0.62f}},
                  {{0, 3, 5}, {0, 5, 4}, {1, 4, 5}, {1, 5, 2}, {0, 4, 1}}, Paint(cloth, cloth * 0.75f));
            // The middle of the opening lies deeper than its sides, at z 0.62 against 0.66, so it
            // reads as a fold and not as a flat wall.
            m.Add({{-0.5f, 0, 0.66f}, {0, 0, 0.62f}, {0, 0.82f, 0.6f}, {0.5f, 0, 0.66f}}, {{0, 1, 2}, {1, 3, 2}}, Paint(Hex(0x4A3F36)));
        });
    // The stones are one radian apart. Six of them nearly close the circle of 6.28, with a
    // slightly wider gap after the last.
    for (int i = 0; i < 6; i++) m.Lump({std::cos(float(i)) * 0.2f, 0.04f, 0.5f + std::sin(float(i)) * 0.2f}, vec3(0.07f), 0, Paint(tint::stone));
    m.Lump({0, 0.2f, 0.5f}, {0.12f, 0.26f, 0.12f}, 0, Paint(Hex(0xFFB04A), Hex(0xF0702A)).Glow(0.8f), 0.2f);
    m.Loft({{{1.5f, 0, -0.6f}, 0.035f, 0.035f}, {{1.5f, 2, -0.6f}, 0.03f, 0.03f}}, 4, wood);
    m.Add({{1.5f, 1.95f, -0.6f}, {1.5f, 1.35f, -0.6f}, {2.25f, 1.62f, -0.5f}}, {{0, 1, 2}}, Paint(Hex(0xC4533A)));
    m.Bake(true, 0.7f);
    return m;
});

// The cargo: crates under a parachute that is still coming down.
const Recipes markCargo("mark-cargo", [] {
    Shape m = Begun(4);
    m.Block({0, 0.42f, 0}, {0.62f, 0.42f, 0.5f}, Paint(Hex(0x6C7F70), Hex(0x4C5B50)), 0.04f);
    m.Block({0.95f, 0.24f, 0.5f}, {0.3f, 0.24f, 0.28f}, wood, 0.03f);
    m.Block({0, 0.42f, 0}, {0.64f, 0.07f, 0.52f}, Paint(Hex(0xD9C26A)));
    const vec3 middle(-0.5f, 2.1f, -0.6f);
    // Point 0 is the crown of the parachute. Each pass of the loop then adds two points, so side i
    // has its upper point at 1 + 2i and its rim point at 2 + 2i. The triangles further down rely
    // on this order.
    std::vector<vec3> corners{middle + vec3(0, 0.72f, 0)};
    for (int i = 0; i < 12; i++)
    {
        // 0.5236 radians are 30 degrees, a twelfth of a turn.
        float turn = 0.5236f * float(i);
        corners.push_back(middle + vec3(std::cos(turn) * 0.85f, 0.42f, std::sin(turn) * 0.85f));
        // Every second rim point hangs 0.12 lower, which gives the edge its scallops.
        corners.push_back(middle + vec3(std::cos(turn) * 1.25f, i % 2 ? -0.1f : 0.02f, std::sin(turn) * 1.25f));
        // Sides 0, 3, 6 and 9 get a cord from the top of the large crate, at 0.84. It ends at
        // corners.back(), so it must come after the rim point is pushed.
        if (i % 3 == 0) m.Loft({{{0, 0.84f, 0}, 0.012f, 0.012f}, {corners.back(), 0.012f, 0.012f}}, 3, Paint(Hex(0xE9E2CC)), {0.3f, 0.1f, 1}, false);
    }
    for (int i = 0; i < 12; i++)
    {
        // The remainder joins the last side to the first: for i = 11, a is 23 and b is 1.
        int a = 1 + 2 * i, b = 1 + 2 * ((i + 1) % 12);
        // One triangle goes up to the crown and two fill the strip down to the rim. Naming b
        // before a turns the faces upwards.
        m.Add(corners, {{0, b, a}, {a, b, b + 1}, {a, b + 1, a + 1}}, Paint(i % 2 ? Hex(0xE9E2CC) : Hex(0xC4533A)).Leaf(0.5f));
    }
    m.Bake(true, 0.7f);
    return m;
});

const Recipes markSettlement("mark-settlement", [] {
    Shape m = Begun(5);
    AddHouse(m, {-1.5f, 0.7f}, 15, {0.55f, 0.42f, 0.75f}, roof);
    AddHouse(m, {0.1f, 1.3f}, -8, {0.5f, 0.4f, 0.65f}, Paint(Hex(0x5F7480), Hex(0x495A64)));
    AddHouse(m, {1.7f, 0.6f}, -24, {0.55f, 0.42f, 0.7f}, roof);
    AddHouse(m, {-1.0f, -1.3f}, 80, {0.5f, 0.4f, 0.7f}, Paint(Hex(0x6F7F5A), Hex(0x55634A)));
    AddHouse(m, {1.0f, -1.2f}, 100, {0.6f, 0.5f, 0.85f}, roof);
    // The legs close in from 0.3 to 0.21 on their way up and end at 1.6, just inside the tank that
    // starts at 1.55.
    for (vec2 leg : {vec2(-0.3f, -0.3f), vec2(0.3f, -0.3f), vec2(0.3f, 0.3f), vec2(-0.3f, 0.3f)})
        m.Loft({{{2.6f + leg.x, 0, -0.5f + leg.y}, 0.04f, 0.04f}, {{2.6f + leg.x * 0.7f, 1.6f, -0.5f + leg.y * 0.7f}, 0.04f, 0.04f}}, 4, Paint(tint::metal * 0.9f), {0, 0, 1}, false);
    m.Loft({{{2.6f, 1.55f, -0.5f}, 0.42f, 0.42f}, {{2.6f, 2.25f, -0.5f}, 0.42f, 0.42f}, {{2.6f, 2.6f, -0.5f}, 0.03f, 0.03f}}, 8, Paint(tint::rust, tint::rust * 0.8f));
    m.Bake(true, 0.9f);
    return m;
});

// The mine: its timber entrance in the hill, rails, and the wheel above the shaft.
const Recipes markMine("mark-mine", [] {
    Shape m = Begun(6);
    const Paint rock = Paint(Hex(0x9A958C), Hex(0x6E6A64)).Soft(0.05f).Jitter(0.06f);
    m.Lump({0.3f, 0.35f, -1.1f}, {2.0f, 1.7f, 1.15f}, 1, rock, 0.13f);
    m.Lump({-1.4f, 0.2f, -0.7f}, {0.9f, 0.9f, 0.8f}, 1, rock, 0.13f);
    // At this point the Shape holds only the two lumps of the hill. Timber, rails and wheel are
    // added after it, so keep new rock above this line and new woodwork below.
    m.Cover(0, Hex(0x6F8449), 0.7f, 0.8f);
    // The dark block ends at z 0.25 and the posts at 0.35. It sits back between them and looks
    // like a hole.
    m.Block({0, 0.5f, -0.05f}, {0.46f, 0.52f, 0.3f}, Paint(Hex(0x1E1B1A)).Jitter(0));
    for (float x : {-0.52f, 0.52f}) m.Block({x, 0.55f, 0.26f}, {0.09f, 0.58f, 0.09f}, wood);
    m.Block({0, 1.16f, 0.26f}, {0.74f, 0.1f, 0.12f}, Paint(tint::wood * 1.15f));
    for (float x : {-0.17f, 0.17f}) m.Block({x, 0.04f, 1.0f}, {0.025f, 0.03f, 0.95f}, Paint(tint::metal * 0.8f));
    for (int i = 0; i < 6; i++) m.Block({0, 0.015f, 0.35f + 0.28f * float(i)}, {0.3f, 0.02f, 0.06f}, wood);
    m.Block({0, 0.34f, 1.35f}, {0.26f, 0.18f, 0.34f}, Paint(tint::rust, tint::rust * 0.7f), 0, {1.2f, 1.15f});
    // The load reaches 0.62 while the cart ends at 0.52, so only its top shows.
    m.Lump({0, 0.5f, 1.35f}, {0.22f, 0.12f, 0.3f}, 0, Paint(Hex(0x24262B)).Jitter(0.15f), 0.2f);
    for (vec2 leg : {vec2(-0.4f, -0.35f), vec2(0.4f, -0.35f), vec2(0.4f, 0.35f), vec2(-0.4f, 0.35f)})
        m.Loft({{{1.75f + leg.x, 0, 0.5f + leg.y}, 0.055f, 0.055f}, {{1.75f + leg.x * 0.3f, 2.3f, 0.5f + leg.y * 0.3f}, 0.045f, 0.045f}}, 4, wood, {0, 0, 1}, false);
    // The wheel is built lying flat round y and then tipped by 90 degrees, so that it stands
    // upright on the legs. The hub is 0.02 thicker on both sides and therefore stays visible.
    m.In(Move(1.75f, 2.35f, 0.5f) * Turn(90), [&] {
        m.Loft({{{0, -0.05f, 0}, 0.4f, 0.4f}, {{0, 0.05f, 0}, 0.4f, 0.4f}}, 10, Paint(tint::rust * 1.1f));
        m.Loft({{{0, -0.07f, 0}, 0.1f, 0.1f}, {{0, 0.07f, 0}, 0.1f, 0.1f}}, 6, Paint(tint::metal));
    });
    m.Bake(true, 0.9f);
    return m;
});

const Recipes markWaste("mark-stone-waste", [] {
    Shape m;
    m.Add(Crag(3, 1.2f, 4.4f), Move(0, 0, -0.2f) * Grow(0.72f));
    // The factors apply from right to left: the crag shrinks, then turns, then moves, so the move
    // itself is not scaled.
    m.Add(Crag(1, 1.2f, 3), Move(1.3f, 0, 0.8f) * Turn(0, 70) * Grow(0.5f));
    return m;
});

const Recipes markMarsh("mark-marsh", [] {
    Shape m = Begun(8);
    const Paint dead = Paint(Hex(0x77776A), Hex(0x4A4C42));
    // Each tree is x, height and lean; both stand at z -0.4. The lean grows with height, half of
    // it midway and 1.6 times at the tip, so the trunk bends: the first goes from x -0.9 over
    // -1.05 to -1.38.
    for (vec3 tree : {vec3(-0.9f, 2.2f, -0.3f), vec3(0.95f, 2.6f, 0.25f)})
    {
        m.Loft({{{tree.x, -0.1f, -0.4f}, 0.22f, 0.2f}, {{tree.x + tree.z * 0.5f, tree.y * 0.5f, -0.4f}, 0.12f, 0.12f},
               {{tree.x + tree.z * 1.6f, tree.y, -0.4f}, 0.02f, 0.02f}}, 5, dead, {0, 0, 1}, false);
        for (int i = 0; i < 4; i++)
        {
            float turn = float(i) * 1.7f, y = tree.y * (0.45f + 0.12f * float(i));
            vec3 foot(tree.x + tree.z * 0.6f, y, -0.4f), end = foot + vec3(std::cos(turn) * 0.65f, 0.25f, std::sin(turn) * 0.65f);
            m.Loft({{foot, 0.055f, 0.055f}, {end, 0.015f, 0.015f}}, 3, dead, {0.1f, 1, 0.2f}, false);
            // The vines start 40% of the way along the branch, which keeps them off the trunk.
            m.Vines(mix(foot, end, 0.4f), end, 2, 0.6f, 0.13f);
        }
    }
    m.In(Move(0, 0.12f, 0.45f), [&] { AddBloom(m, 0.95f, 7, 3); });
    m.Bake(true, 0.8f);
    return m;
});

// A grove that stands out of the wood around it. Each tree: x, z, size.
Shape Grove(const std::vector<vec3>& trees, const std::function<Shape(int)>& tree)
{
    Shape m;
    // The second number of a tree is its z on the ground. The index goes to the callback, which
    // may pick kind and colour by it, and also turns each tree by a further 77 degrees so that
    // like shapes don't face the same way.
    for (size_t i = 0; i < trees.size(); i++) m.Add(tree(int(i)), Move(trees[i].x, 0, trees[i].y) * Turn(0, float(i) * 77) * Grow(trees[i].z));
    return m;
}
// The order counts, since recipes choose by index. Moving an entry changes which spot gets which
// tree.
const std::vector<vec3> ring{{0, -0.2f, 2.1f}, {-1.2f, 0.3f, 1.6f}, {1.15f, 0.35f, 1.7f}, {-0.5f, 1.2f, 1.3f}, {0.7f, 1.25f, 1.2f}, {-1.5f, -0.9f, 1.5f}, {1.4f, -0.9f, 1.5f}, {0, -1.5f, 1.8f}};

// Trees 1, 4 and 7 become firs, tree 6 the single one in autumn colour, and 0, 2, 3 and 5 are
// green.
const Recipes markYoungWood("mark-forest-1", [] {
    return Grove(ring, [](int i) { return i % 3 == 1 ? SmallFir(i, tint::darkLeaf, tint::leaf * 1.1f) : i == 6 ? SmallTree(i, Hex(0xD9A23F),
                 Hex(0xA96A2C)) : SmallTree(i, Hex(0xA5B953), Hex(0x5C7F3F)); });
});
const Recipes markDenseWood("mark-forest-2", [] {
    Shape m = Grove(ring, [](int i) { return SmallFir(i, Hex(0x2C4A41), Hex(0x4F7A5E)); });
    // The logs lie from z 1.9 to 3.0, in front of the foremost trunk at 1.25. The lower two have
    // their centre at 0.17, equal to their radius, so they rest on the ground.
    for (vec3 log : {vec3(-0.28f, 0.17f, 0), vec3(0.28f, 0.17f, 0), vec3(0, 0.46f, 0)})
        m.Loft({{{log.x, log.y, 1.9f}, 0.17f, 0.17f}, {{log.x, log.y, 3.0f}, 0.17f, 0.17f}}, 7, Paint(Hex(0xC08A58), Hex(0x7C5438)), {0, 1, 0});
    return m;
});
// The third forest: one oak that is higher than all others.
const Recipes markOldWood("mark-forest-3", [] {
    Shape m = Grove({{-1.7f, 0.5f, 1.3f}, {1.8f, 0.3f, 1.4f}, {-0.9f, -1.6f, 1.4f}, {1.0f, -1.5f, 1.3f}}, [](int i) { return SmallTree(i, i == 1 ? Hex(0xC8722F) : Hex(0xA8482C), Hex(0x6E2B26)); });
    // Grove starts from a plain Shape without Begun, so the dice are set here, before the oak is
    // added.
    m.dice.Seed(9);
    m.Loft({{{0, -0.1f, 0}, 0.5f, 0.45f}, {{0, 0.5f, 0}, 0.26f, 0.25f}, {{0.1f, 1.5f, 0}, 0.24f, 0.24f}}, 7, Paint(Hex(0x6A5248), Hex(0x43352F)), {0, 0, 1}, false);
    // Each ball is a centre and a radius, flattened to 72% in height. The highest ends at 2.5 +
    // 0.72 = 3.22.
    for (vec4 ball : {vec4(0, 2.5f, 0, 1.0f), vec4(-0.95f, 2.0f, 0.25f, 0.75f), vec4(0.95f, 2.05f, 0.2f, 0.78f), vec4(0.1f, 1.95f, 0.85f, 0.66f), vec4(0, 2.0f, -0.85f, 0.7f)})
        m.Lump(vec3(ball), vec3(ball.w, ball.w * 0.72f, ball.w), 1, Paint(Hex(0xBC4B2B), Hex(0x7A2C26)).Soft(0.4f).Leaf(0.4f).Jitter(0.09f), 0.12f);
    return m;
});
const Recipes markBurntWood("mark-forest-4", [] {
    Shape m = Grove(ring, [](int i) { return SmallPole(i, Hex(0x2E2A29)); });
    for (int i = 0; i < 7; i++)
    {
        // 2.4 radians is close to the golden angle, so the embers spread without forming rows
        // while their distance grows from 0.3 to 1.5.
        float turn = float(i) * 2.4f, out = 0.3f + 0.2f * float(i);
        m.Lump({std::cos(turn) * out, 0.03f, std::sin(turn) * out}, {0.13f, 0.05f, 0.1f}, 0, Paint(Hex(0xE0642A)).Glow(0.4f), 0.2f);
    }
    return m;
});

}

}
