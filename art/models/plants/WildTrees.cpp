/*
 * Builds the trees of the wilder woods: aspens, maples, pines, oaks, burnt trees, bog trees and
 * willows. The builders share two helpers: AddLimb makes a tapering branch, and AddCrown covers a
 * list of balls with leaves and adds a plain crown for the distance. A leafy tree grows its trunk,
 * collects balls at the ends of its boughs or along its stem, passes them to AddCrown and is baked
 * last. Lean is worked into boughs and crown by hand, so a change to a trunk has to be carried
 * over to them.
 */
#include "art/models/plants/Wilds.h"

namespace art {

// The middle hangs below the straight line by 0.12 of the length, so a limb of length 2 sags by
// 0.24. Thickness falls to 0.7 at the middle and 0.2 at the end.
void AddLimb(Shape& m, vec3 from, vec3 to, float thick, const Paint& bark, int sides)
{
    vec3 middle = mix(from, to, 0.5f) - vec3(0, 0.12f * glm::length(to - from), 0);
    m.Loft({{from, thick, thick}, {middle, thick * 0.7f, thick * 0.7f}, {to, thick * 0.2f, thick * 0.2f}}, sides, bark, {0.31f, 0.2f, 0.93f}, false);
}

// Adds two crowns in the same place: lumps with leaves for near trees, and slightly larger bare
// lumps for far ones. `flat` scales the height of the balls, so below 1 they become plates.
void AddCrown(Shape& m, const std::vector<Ball>& balls, vec3 light, vec3 dark, int leaves, float size, float flat)
{
    // Marks where this crown begins, so that trunk, limbs and an earlier crown keep their own
    // settings. Oak depends on this, as it calls the function twice.
    const size_t first = m.triangles.size();
    for (const Ball& ball : balls)
        m.Lump(ball.center, vec3(1, flat, 1) * ball.radius, 1, Paint(mix(light, dark, 0.42f), dark * 0.85f).Soft(0.5f).Leaf(0.5f), 0.1f);
    m.Leaves(first, leaves, size, Paint(light * 1.06f, mix(dark, light, 0.12f)).Leaf(0.6f).Jitter(0.08f), 0.42f, 1, balls);
    // Must come before the far crown is added, or those lumps would be marked as near too.
    m.Show(first, Seen::Near);
    // The dice are put back at the end, so whatever the far crown draws has no effect on the rest
    // of the tree. It can be changed without altering the near shape.
    const Dice before = m.dice;
    const size_t simple = m.triangles.size();            // the crown for far trees: as large and as bright, but without leaves
    // The added radius makes up for the missing leaves, which stick out of the near lumps. With
    // size 0.5 it is 0.15.
    for (const Ball& ball : balls)
        m.Lump(ball.center, vec3(1, flat, 1) * (ball.radius + 0.3f * size), 0, Paint(mix(light, dark, 0.15f), mix(dark, light, 0.1f)).Soft(0.6f).Leaf(0.6f), 0.06f);
    m.Show(simple, Seen::Far);
    m.dice = before;
}

// ---- the young wood: slim, light green aspens. Maples have the same shape
static Shape Aspen(int seed, vec3 light, vec3 dark, float h)
{
    Shape m = Begun(seed * 71 + 3);
    const float lean = m.dice(-0.3f, 0.3f);
    const Paint bark = Paint(Hex(0xC9C6AE), Hex(0x8D8A70)).Soft(0.4f);
    m.Loft({{{0, -0.2f, 0}, 0.17f, 0.16f}, {{0, 0.25f, 0}, 0.1f, 0.1f}, {{lean * 0.4f, h * 0.5f, 0.05f}, 0.075f, 0.075f}, {{lean, h * 0.9f, 0}, 0.03f, 0.03f}}, 6, bark, {0, 0, 1}, false);
    std::vector<Ball> balls;
    for (int i = 0; i < 5; i++)
    {
        // t runs from 0 to exactly 1. The balls climb from 0.45h to 0.95h while their distance
        // from the stem falls from 0.34 to 0 and their radius shrinks, which makes a slim crown
        // with a point.
        float t = float(i) / 4, turn = float(i) * 2.4f + float(seed), out = 0.34f * (1 - t);
        balls.push_back({{lean * (0.5f + 0.5f * t) + std::cos(turn) * out, h * (0.45f + 0.5f * t), std::sin(turn) * out}, mix(0.68f, 0.36f, t) * m.dice(0.92f, 1.1f)});
    }
    AddCrown(m, balls, light, dark, 200, 0.32f, 1.1f);
    m.Bake(true, 1.5f, 0.9f);
    return m;
}

// ---- the dense wood: pines, whose flat crowns stand high above the spruces
static Shape Pine(int seed)
{
    Shape m = Begun(seed * 37 + 5);
    const float h = 10.4f + m.dice(0, 1.2f), lean = m.dice(-0.6f, 0.6f);
    const Paint bark = Paint(Hex(0xB3714A), Hex(0x5E4A3C)).Soft(0.3f);
    m.Loft({{{0, -0.3f, 0}, 0.42f, 0.4f}, {{0, 0.4f, 0}, 0.25f, 0.24f}, {{lean * 0.4f, h * 0.5f, 0}, 0.19f, 0.19f}, {{lean, h, 0}, 0.08f, 0.08f}}, 7, bark, {0, 0, 1}, false);
    for (int i = 0; i < 6; i++)                          // dead stubs below the crown
    {
        float turn = m.dice(0, 6.28f), y = h * m.dice(0.12f, 0.5f);
        // The sideways shift grows with height, so that the stubs follow the leaning trunk instead
        // of starting in the air.
        vec3 foot(lean * 0.4f * y / h, y, 0);
        AddLimb(m, foot, foot + vec3(std::cos(turn) * 0.6f, 0.16f, std::sin(turn) * 0.6f), 0.05f, Paint(Hex(0x7C6A5A)), 4);
    }
    std::vector<Ball> plates;
    for (int i = 0; i < 6; i++)
    {
        // The sixth plate stays close to the axis and closes the top; the five below it spread
        // widely.
        float turn = float(i) * 2.4f + float(seed), out = i == 5 ? 0.1f : m.dice(0.75f, 1.2f);
        vec3 at(lean + std::cos(turn) * out, h * 0.88f + 0.34f * float(i), std::sin(turn) * out);
        // The bough leaves the trunk half a unit below its plate, so that it rises to it from
        // beneath.
        AddLimb(m, {lean * 0.9f, at.y - 0.5f, 0}, at, 0.07f, Paint(Hex(0x9A6344)), 4);
        plates.push_back({at, m.dice(0.72f, 0.98f)});
    }
    // With 0.42 a ball of radius 0.98 is only about 0.41 high above its middle, which gives the
    // layered plates.
    AddCrown(m, plates, Hex(0x6F9160), Hex(0x35553F), 300, 0.3f, 0.42f);
    m.Bake(true, 1.8f, 0.9f);
    return m;
}

// ---- the old wood: oaks with thick trunks and roots. Their crowns are higher than the camera, so two low boughs show the colour of the leaves
static Shape Oak(int seed, vec3 light, vec3 dark)
{
    Shape m = Begun(seed * 97 + 21);
    const Paint bark = Paint(Hex(0x745A4D), Hex(0x4A3A33)).Soft(0.15f).Jitter(0.07f);
    const float lean = m.dice(-0.5f, 0.5f);
    // The trunk widens again at 7.6, from 0.4 to 0.46, to make room for the boughs that leave it
    // at 7.2.
    m.Loft({{{0, -0.3f, 0}, 0.85f, 0.76f}, {{0, 0.4f, 0}, 0.54f, 0.5f}, {{lean * 0.3f, 1.9f, 0.1f}, 0.44f, 0.42f}, {{lean * 0.7f, 5, 0}, 0.4f, 0.36f},
           {{lean, 7.6f, 0}, 0.46f, 0.4f}}, 8, bark, {0, 0, 1}, false);
    for (int i = 0; i < 6; i++)
    {
        float turn = float(i) * 1.05f + m.dice(-0.25f, 0.25f), far = m.dice(1.1f, 1.6f);
        vec3 out(std::cos(turn), 0, std::sin(turn));
        // A root starts inside the trunk at 0.62, runs low along the ground and ends 0.12 below
        // it, so that its tip is out of sight.
        m.Loft({{out * 0.3f + vec3(0, 0.62f, 0), 0.22f, 0.22f}, {out * far * 0.6f + vec3(0, 0.13f, 0), 0.17f, 0.14f}, {out * far - vec3(0, 0.12f, 0), 0.05f, 0.05f}}, 5, bark, {0.1f, 1, 0.1f}, false);
    }
    // The first ball is the top of the crown and has no bough of its own. The five others are
    // spread round it, a little lower.
    std::vector<Ball> balls{{{lean, 10.8f, 0}, 1.5f}};
    for (int i = 0; i < 5; i++)
    {
        float turn = float(i) * 1.26f + float(seed), out = m.dice(1.5f, 2.0f);
        vec3 at(lean + std::cos(turn) * out, m.dice(9.6f, 10.2f), std::sin(turn) * out);
        AddLimb(m, {lean * 0.9f, 7.2f, 0}, at, 0.2f, bark);
        balls.push_back({at, m.dice(1.1f, 1.35f)});
    }
    // Few but large leaves are enough for this high crown. The low boughs below get more and
    // smaller ones, since they are seen from close by.
    AddCrown(m, balls, light, dark, 90, 0.5f, 0.72f);
    // The list is used again for the low boughs. Without this the second AddCrown would build the
    // high crown twice.
    balls.clear();
    for (int i = 0; i < 2; i++)
    {
        // 2.8 radians apart puts the two boughs on nearly opposite sides, and the seed turns the
        // pair.
        float turn = float(seed) * 2 + float(i) * 2.8f, y = 2.4f + 0.5f * float(i);
        vec3 foot(lean * y / 8, y - 0.5f, 0), at = foot + vec3(std::cos(turn) * 1.5f, 0.8f, std::sin(turn) * 1.5f);
        AddLimb(m, foot, at, 0.13f, bark);
        balls.push_back({at, m.dice(0.55f, 0.7f)});
    }
    AddCrown(m, balls, light, dark, 110, 0.34f, 0.72f);
    m.Bake(true, 2, 0.95f);
    return m;
}

// ---- the burnt wood: black trunks with bare branches
static Shape Burnt(int seed)
{
    Shape m = Begun(seed * 61 + 7);
    const Paint coal = Paint(Hex(0x35302E), Hex(0x1F1C1C)).Soft(0.1f).Jitter(0.14f);
    const float h = m.dice(3.6f, 6.2f), lean = m.dice(-0.7f, 0.7f), w = m.dice(0.2f, 0.28f);
    m.Loft({{{0, -0.2f, 0}, w * 2, w * 1.8f}, {{0, 0.4f, 0}, w * 1.1f, w}, {{lean * 0.3f, h * 0.5f, 0.1f}, w * 0.75f, w * 0.7f},
           {{lean * 0.8f, h * 0.88f, 0}, w * 0.45f, w * 0.45f}, {{lean, h, 0.1f}, 0.02f, 0.02f}},
           6, coal, {0, 0, 1}, false);
    for (int i = 0; i < 7; i++)
    {
        // Branches sit from 0.3h to 0.9h and get shorter toward the top. The 2.4 radians between
        // them spread them round the trunk without rows.
        float t = 0.3f + 0.1f * float(i), turn = float(i) * 2.4f + float(seed), length = mix(1.5f, 0.5f, t) * m.dice(0.6f, 1.2f);
        vec3 foot(lean * t * 0.9f, h * t, 0.05f), way(std::cos(turn), 0.45f, std::sin(turn)), end = foot + way * length;
        AddLimb(m, foot, end, w * 0.36f, coal, 4);
        // Only branches 1, 3 and 5 fork. The twig starts at 0.6 of the branch and leaves it
        // sideways and upward.
        if (i % 2) AddLimb(m, mix(foot, end, 0.6f), mix(foot, end, 0.6f) + vec3(way.z, 0.9f, -way.x) * length * 0.4f, w * 0.16f, coal, 3);
    }
    // Laid after the branches, so that they get their ash as well as the trunk.
    m.Cover(0, Hex(0x8E8984), 0.72f, 0.6f);              // ash on what looks up
    m.Bake(true, 0.9f);
    return m;
}

// A burnt fir: a trunk with bare branches, and brown needles left in two places.
static Shape BurntFir(int seed)
{
    Shape m = Begun(seed * 43 + 9);
    const float h = m.dice(5.6f, 7.6f);
    const Paint coal = Paint(Hex(0x38332F), Hex(0x1F1C1C)).Soft(0.1f).Jitter(0.14f);
    m.Loft({{{0, -0.3f, 0}, 0.34f, 0.32f}, {{0, 0.4f, 0}, 0.19f, 0.18f}, {{0, h, 0}, 0.02f, 0.02f}}, 6, coal, {0, 0, 1}, false);
    for (int i = 0; i < 16; i++)
    {
        // Sixteen branches from 0.16h to 0.91h; the mean of their range of length falls with
        // height, which keeps the outline of a fir.
        float t = 0.16f + 0.05f * float(i), turn = float(i) * 2.4f, length = mix(1.35f, 0.25f, t) * m.dice(0.5f, 1.1f);
        vec3 foot(0, h * t, 0);
        // The end lies 0.3 of the length lower than the foot, so the branches hang. They are
        // straight, unlike those of AddLimb.
        m.Loft({{foot, 0.045f, 0.045f}, {foot + vec3(std::cos(turn) * length, -0.3f * length, std::sin(turn) * length), 0.012f, 0.012f}}, 3, coal, {0, 1, 0.1f}, false);
    }
    // The remains sit at 0.5h and 0.7h, and the upper one is narrower: 0.5 against 0.7.
    for (int i = 0; i < 2; i++) m.Skirt(h * (0.5f + 0.2f * float(i)), 0.8f, 0.7f - 0.2f * float(i), 5, Paint(Hex(0x5A4334), Hex(0x2E2825)).Soft(0.1f).Jitter(0.1f), 0.5f);
    m.Bake(true, 0.9f);
    return m;
}

// ---- the marsh: dead alders with hanging moss
static void AddBeards(Shape& m, vec3 from, vec3 to, int count)
{
    for (int i = 0; i < count; i++)
    {
        // The limb is divided into `count` equal parts and a beard falls within the middle of its
        // own part, so beards don't bunch up. With 7 the first lies between 0.03 and 0.11. A count
        // of 0 adds nothing, as the division is inside the loop.
        vec3 top = mix(from, to, (float(i) + m.dice(0.2f, 0.8f)) / float(count));
        float length = m.dice(0.45f, 1.25f), turn = m.dice(0, 180), wide = m.dice(0.05f, 0.11f);
        vec3 color = mix(Hex(0xA3AE8A), Hex(0x7B8C66), m.dice());
        m.In(Move(top) * Turn(0, turn), [&] {
            // The strip narrows from its upper edge to one point at -length. The uneven corners
            // and small shifts in z keep it from looking like a flat ribbon.
            m.Add({{-wide, 0.03f, 0}, {wide, 0.03f, 0}, {wide * 0.7f, -length * 0.5f, 0.05f}, {-wide * 0.6f, -length * 0.45f, 0}, {wide * 0.1f, -length, 0.02f}},
                  {{0, 1, 2}, {0, 2, 3}, {3, 2, 4}}, Paint(color, color * 0.72f).Leaf(0.5f).Jitter(0.1f), true);
        });
    }
}
static Shape BogTree(int seed)
{
    Shape m = Begun(seed * 29 + 17);
    const Paint bark = Paint(Hex(0x77756A), Hex(0x45463D)).Soft(0.2f);
    // The seed decides the side and the dice only the amount. As that is at least 0.5, no such
    // tree stands upright.
    const float lean = (seed % 2 ? 1.0f : -1.0f) * m.dice(0.5f, 1.1f);
    m.Loft({{{0, -0.4f, 0}, 0.7f, 0.62f}, {{0, 0.4f, 0}, 0.3f, 0.28f}, {{lean * 0.35f, 1.8f, 0.1f}, 0.22f, 0.21f}, {{lean, 3.6f, 0}, 0.12f, 0.12f},
           {{lean * 1.1f, 4.6f, 0.2f}, 0.02f, 0.02f}}, 7, bark, {0, 0, 1}, false);
    for (int i = 0; i < 5; i++)                          // it stands on its roots
    {
        float turn = float(i) * 1.26f;
        vec3 out(std::cos(turn), 0, std::sin(turn));
        // The roots leave the trunk at 0.7 and end 0.25 below the ground, so the tree seems to
        // stand on stilts.
        AddLimb(m, out * 0.12f + vec3(0, 0.7f, 0), out * m.dice(0.8f, 1.15f) - vec3(0, 0.25f, 0), 0.13f, bark);
    }
    for (int i = 0; i < 6; i++)
    {
        float t = 0.45f + 0.09f * float(i), turn = float(i) * 2.4f + float(seed), length = m.dice(1.0f, 1.7f);
        vec3 foot(lean * t * t, 4 * t, 0.05f), end = foot + vec3(std::cos(turn), 0.35f, std::sin(turn)) * length;
        AddLimb(m, foot, end, 0.08f, bark, 4);
        // The beards start at 0.15 of the branch, so that none hangs inside the trunk.
        AddBeards(m, mix(foot, end, 0.15f), end, 7);
    }
    m.Bake(true, 1.2f, 0.9f);
    return m;
}

// A low round willow, grey-green.
static Shape Sallow(int seed)
{
    Shape m = Begun(seed * 83 + 1);
    std::vector<Ball> balls;
    const Paint bark(Hex(0x7F7C6C), Hex(0x5F6152));
    m.Loft({{{0, -0.2f, 0}, 0.24f, 0.22f}, {{0, 0.3f, 0}, 0.15f, 0.14f}, {{0, 0.75f, 0}, 0.13f, 0.12f}}, 6, bark);
    for (int i = 0; i < 5; i++)
    {
        // Stem 0 goes straight up to 1.9 and forms the top; the other four lean out by 0.62 and
        // end lower, which rounds the bush.
        float turn = float(i) * 1.5f + float(seed), out = i ? 0.62f : 0;
        vec3 at(std::cos(turn) * out, i ? m.dice(1.1f, 1.5f) : 1.9f, std::sin(turn) * out);
        // The stems start at 0.65, below the top of the short trunk at 0.75, so that their joints
        // are hidden in it.
        AddLimb(m, {0, 0.65f, 0}, at, 0.1f, bark);
        balls.push_back({at, m.dice(0.55f, 0.72f)});
    }
    AddCrown(m, balls, Hex(0x8FA37A), Hex(0x4C6655), 230, 0.34f);
    m.Bake(true, 1.3f, 0.9f);
    return m;
}

const Recipes aspen("aspen", 3, [](int i) { return Aspen(i, Hex(0xA5B953), Hex(0x5C7F3F), 4.6f + 0.5f * float(i)); });
const Recipes aspenGold("aspen-gold", [] { return Aspen(4, Hex(0xE0B548), Hex(0xA9803A), 4.8f); });
const Recipes pine("pine", 3, Pine);
const Recipes oak("oak", 3, [](int i) { return Oak(i, i == 1 ? Hex(0xB35A32) : Hex(0x9E4331), i == 1 ? Hex(0x74342A) : Hex(0x5F2A27)); });
// The seeds start at 7, clear of those of the aspens, so a maple isn't a recoloured copy of one.
// It is also lower: 3.2, 3.6 and 4.0 for indices 0 to 2.
const Recipes maple("maple", 3, [](int i) { return Aspen(i + 7, i == 1 ? Hex(0xB9652F) : Hex(0xA3432E), i == 1 ? Hex(0x7A3A28) : Hex(0x652B27), 3.2f + 0.4f * float(i)); });
const Recipes burntTree("burnt-tree", 3, Burnt);
const Recipes burntFir("burnt-fir", 2, BurntFir);
const Recipes bogTree("bog-tree", 3, BogTree);
const Recipes sallow("sallow", 2, Sallow);

}
