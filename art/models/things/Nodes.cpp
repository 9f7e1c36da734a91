/*
 * Builds what players gather from, in a fresh and a used state, and lists both under names that
 * differ by an ending. A flag picks the state within one function, so both share their colours and
 * base; the dry tree has three states and an enum instead. Iron, coal and alloy share one rock
 * builder and hand it a function that makes a single piece. Small helpers add cut ends and sticks.
 * The number given to Begun is fixed for each model, and draws from dice depend on their order, so
 * a new draw changes what comes after it.
 */
#include "art/models/creatures/Bloom.h"
#include "art/models/plants/Wilds.h"

// Things that players gather from, each as it is found and as it is left ("-used"). Scenery is covered with moss, soil and ash; these show what is fresh: cut
// wood, broken stone, ore that catches the light. So they are seen at a glance, and each by a colour and an outline of its own.
namespace art {
namespace {

const vec3 freshWood = Hex(0xE0BE8A), bark = Hex(0x9A6B45);

// The cut end of a limb, seen from `out`.
void AddCut(Shape& m, vec3 at, vec3 out, float size, int sides, vec3 color)
{
    // The slanted helper vector keeps the cross product from vanishing when a limb points straight
    // up; for that case it gives (-0.1, 0, 0.1). It would vanish for a direction along the helper
    // itself. The direction must have length 1, or the disc becomes an ellipse.
    vec3 x = glm::normalize(glm::cross(vec3(0.1f, 1, 0.1f), out)), y = glm::cross(out, x);
    // The disc floats 0.012 before the end of the limb, so the two surfaces do not fight for the
    // same place.
    std::vector<vec3> corners{at + out * 0.012f};
    std::vector<ivec3> faces;
    for (int i = 0; i < sides; i++)
    {
        float angle = 6.2831853f * (float(i) + 0.5f) / float(sides);
        corners.push_back(corners[0] + (x * std::cos(angle) + y * std::sin(angle)) * size);
        // A fan round corner 0. The remainder leads the last triangle back to the first corner:
        // with six sides it is 0, 6, 1. The order makes the faces look along the given direction.
        faces.push_back({0, 1 + i, 1 + (i + 1) % sides});
    }
    m.Add(corners, faces, Paint(color));
}

// A stick with pale ends.
void AddStick(Shape& m, vec3 from, vec3 to, float thick, vec3 color)
{
    // The middle is raised by 0.05, so a stick is slightly bowed. Its two ends must not be the
    // same point.
    vec3 way = glm::normalize(to - from), middle = mix(from, to, 0.5f) + vec3(0, 0.05f, 0);
    m.Loft({{from, thick, thick}, {middle, thick * 0.9f, thick * 0.9f}, {to, thick * 0.7f, thick * 0.7f}}, 6, Paint(color, color * 0.75f).Soft(0.3f), {0.1f, 1, 0.1f}, false);
    // The cuts have the radii of the loft's end rings, full and 0.7 of the thickness. Change one
    // and the other must follow, or a rim shows.
    AddCut(m, from, -way, thick, 6, freshWood);
    AddCut(m, to, way, thick * 0.7f, 6, freshWood);
}

// Windfall, fallen crosswise.
Shape Branches(bool used)
{
    Shape m = Begun(8);
    for (int i = 0; i < (used ? 3 : 9); i++)
    {
        // Fresh sticks turn by 0.72 radians and rise by 0.055 each, from 0.08 to 0.52, which piles
        // them crosswise. Those left behind are short and all lie at 0.04.
        float turn = float(i) * 0.72f, half = used ? 0.26f : m.dice(0.6f, 0.85f), y = used ? 0.04f : 0.08f + 0.055f * float(i), aside = m.dice(-0.25f, 0.25f);
        // The shift runs at right angles to the stick, so it moves sideways in the heap and not
        // along its own length.
        vec3 way(std::cos(turn) * half, used ? 0 : m.dice(-0.1f, 0.16f), std::sin(turn) * half), at(-std::sin(turn) * aside, y, std::cos(turn) * aside);
        AddStick(m, at - way, at + way, used ? 0.03f : m.dice(0.055f, 0.085f), bark * m.dice(0.95f, 1.25f));
        // Forks grow on sticks 0, 2, 4, 6 and 8 of the fresh heap alone.
        if (used || i % 2) continue;
        vec3 fork = at + way * 0.3f;                     // a fork that sticks out of the heap
        // Swapping x and z with one sign changed gives a direction square to the stick as seen
        // from above; the 0.36 lifts the fork's end out of the heap.
        vec3 end = fork + vec3(way.z * 0.5f, 0.36f, -way.x * 0.5f);
        AddStick(m, fork, end, 0.036f, bark * 1.15f);
        for (int k = 0; k < 3; k++)                      // its last leaves
        {
            float leafTurn = m.dice(0, 360), tilt = m.dice(30, 100);
            m.In(Move(mix(fork, end, 0.5f + 0.2f * float(k))) * Turn(tilt, leafTurn), [&] { m.Add({{-0.05f, 0, 0}, {0.05f, 0, 0}, {0, 0.17f, 0}}, {{0, 1, 2}},
                 Paint(Hex(0xD08A3C)).Leaf(0.5f).Jitter(0.15f), true); });
        }
    }
    m.Bake(true, 0.5f);
    return m;
}

// Stones that frost has split: light, sharp, without moss.
Shape Rubble(bool used)
{
    Shape m = Begun(21);
    const vec3 fresh = Hex(0xC3C6C6);
    if (!used)
        for (vec4 stone : {vec4(-0.3f, 0.17f, 0.05f, 0.42f), vec4(0.34f, 0.14f, 0.16f, 0.34f), vec4(0.08f, 0.12f, -0.36f, 0.3f), vec4(0.02f, 0.55f, 0.1f, 0.3f)})
        {
            // The first three numbers of an entry are the place, the fourth is the size.
            float size = stone.w, turn = m.dice(0, 360), tilt = m.dice(-25, 25);
            m.In(Move(vec3(stone)) * Turn(tilt, turn, tilt), [&] { m.Block({0, 0, 0}, {size, size * 0.72f, size * 0.8f}, Paint(fresh, fresh * 0.78f).Jitter(0.06f), size * 0.26f, {0.8f, 0.86f}); });
        }
    for (int i = 0; i < 8; i++)
    {
        // Around a fresh heap the shards lie outside the big stones, from 0.65 on. When those are
        // gone, the shards fill the place where they stood.
        float turn = float(i) * 0.8f, out = used ? m.dice(0.1f, 0.55f) : m.dice(0.65f, 0.85f), s = m.dice(0.05f, 0.11f);
        // The middle is at 0.3 of the size and the half height is 0.7, so a shard of size 0.1
        // reaches about 0.04 into the ground and does not seem to float.
        m.Lump({std::cos(turn) * out, s * 0.3f, std::sin(turn) * out}, {s, s * 0.7f, s}, 0, Paint(fresh * 0.95f, fresh * 0.7f).Soft(0), 0.2f);
    }
    m.Bake(true, 0.7f);
    return m;
}

// Round stones that are picked up by hand. They lie side by side, so that nobody takes them for a heap that needs a pick.
Shape Cobbles(bool used)
{
    Shape m = Begun(23);
    const vec3 light = Hex(0xA3998A), dark = Hex(0x81766A);
    if (!used)
        for (vec4 stone : {vec4(-0.36f, 0.12f, 0.08f, 0.3f), vec4(0.3f, 0.11f, 0.2f, 0.27f), vec4(0.1f, 0.1f, -0.36f, 0.25f), vec4(-0.06f, 0.08f, 0.5f, 0.2f), vec4(0.62f, 0.07f, -0.2f, 0.17f)})
            m.Lump(vec3(stone), {stone.w, stone.w * 0.62f, stone.w * 0.84f}, 1, Paint(mix(light, dark, m.dice()), dark * 0.8f).Soft(0.1f), 0.1f);
    for (int i = 0; i < 6; i++)
    {
        const float turn = float(i) * 1.1f, out = m.dice(0.5f, 0.85f), s = m.dice(0.05f, 0.09f);
        m.Lump({std::cos(turn) * out, s * 0.3f, std::sin(turn) * out}, {s, s * 0.7f, s}, 0, Paint(light, dark * 0.8f).Soft(0), 0.2f);
    }
    m.Bake(true, 0.7f);
    return m;
}

// A tall grass with plumes; cut, it is stubble.
Shape Fibre(bool used)
{
    Shape m = Begun(5);
    if (used) AddBlades(m, 26, 0.3f, 0.13f, 0.03f, Hex(0xD9C88A), Hex(0x8C8450));
    else AddBlades(m, 34, 0.2f, 0.85f, 0.035f, Hex(0xD3C86E), Hex(0x7E8A42));
    for (int i = 0; i < 8 && !used; i++)
    {
        float turn = float(i) * 2.4f, out = i ? m.dice(0.25f, 0.5f) : 0.05f, high = m.dice(1.05f, 1.35f);
        vec3 way(std::cos(turn), 0, std::sin(turn)), top = way * out + vec3(0, high, 0);
        m.Loft({{way * 0.08f, 0.014f, 0.014f}, {top, 0.01f, 0.01f}}, 3, Paint(Hex(0xC2B25E)), {0, 0, 1}, false);
        // The plume begins 0.16 below the stalk's end, is widest at it and then leans outward to a
        // fine point 0.32 higher. The first plume stands near the middle and fills the gap in the
        // ring.
        m.Loft({{top - way * 0.05f - vec3(0, 0.16f, 0), 0.03f, 0.03f}, {top, 0.085f, 0.085f}, {top + way * 0.1f + vec3(0, 0.2f, 0), 0.05f, 0.05f},
               {top + way * 0.2f + vec3(0, 0.32f, 0), 0.005f, 0.005f}}, 5,
               Paint(Hex(0xF6EBC4), Hex(0xE2CC8C)).Soft(0.6f).Leaf(0.5f), {0, 0, 1}, false);
    }
    return m;
}

Shape Berries(bool used)
{
    Shape m = Begun(58);
    for (int i = 0; i < 4; i++)
    {
        float turn = float(i) * 2.1f, out = i ? 0.34f : 0;
        m.Lump({std::cos(turn) * out, i ? 0.38f : 0.56f, std::sin(turn) * out}, vec3(0.42f, 0.38f, 0.42f) * m.dice(0.88f, 1.1f), i ? 0 : 1,
               Paint(Hex(0x6B9450), tint::darkLeaf).Soft(0.5f).Leaf(0.45f), 0.14f);
    }
    // Remembers where the bush's body ends in the list of triangles. It must be read before the
    // leaves are added, because the berries look for their place on the body and not on a leaf or
    // on another berry.
    const size_t lumps = m.triangles.size();
    m.Leaves(0, 130, 0.2f, Paint(Hex(0x7FA85C), Hex(0x47703F)).Leaf(0.5f).Jitter(0.1f), 0.5f, 0.5f);
    for (int bunch = 0; bunch < (used ? 0 : 14); bunch++)                // all round, more of them above
    {
        // The share of height runs from 0.12 to about 0.86 and so stays below 1, as the root
        // needs. Together with the flat part it makes a direction of length 1.
        float turn = float(bunch) * 2.4f, up = 0.12f + 0.8f * float(bunch) / 14, flat = std::sqrt(1 - up * up);
        vec3 way(std::cos(turn) * flat, up, std::sin(turn) * flat), at(0);
        // Finds the body's triangle that lies furthest in this direction, seen from a point 0.35
        // above the ground. The berries are then put 0.05 outside it, so they show among the
        // leaves.
        for (size_t i = 0; i < lumps; i++)
            if (vec3 middle = m.triangles[i].Middle() - vec3(0, 0.35f, 0); glm::dot(middle, way) > glm::dot(at, way)) at = middle;
        for (vec3 by : {vec3(0.05f, 0.05f, 0.02f), vec3(-0.04f, 0.08f, 0.03f), vec3(0, 0.01f, -0.05f)})
            m.In(Move(at + vec3(0, 0.35f, 0) + way * 0.05f + by) * Grow(0.08f), [&] {
                // Six corners and eight faces, shrunk to 0.08: a cheap berry, as there are three
                // to a bunch and fourteen bunches.
                m.Add({{0, 1, 0}, {1, 0, 0}, {0, 0, 1}, {-1, 0, 0}, {0, 0, -1}, {0, -1, 0}}, {{0, 2, 1}, {0, 3, 2}, {0, 4, 3}, {0, 1, 4}, {5, 1, 2}, {5, 2, 3}, {5, 3, 4}, {5, 4, 1}},
                      Paint(Hex(0xDC3C2C), Hex(0xA8241D)).Soft(0.8f).Glow(0.05f));
            });
    }
    m.Bake(true, 0.7f);
    return m;
}

// A trunk that lies ready: its bark still warm brown, lopped and begun.
Shape Timber(bool used)
{
    Shape m = Begun(4);
    auto disc = [&](vec3 at, vec3 way, float size) {     // cut wood with a darker heart
        AddCut(m, at, way, size, 8, freshWood);
        // AddCut moves a disc forward by 0.012 itself. The same again here puts the heart in front
        // of the pale wood instead of level with it.
        AddCut(m, at + way * 0.012f, way, size * 0.45f, 8, Hex(0xC2945E));
    };
    auto piece = [&](vec3 from, vec3 to, float w1, float w2) {
        vec3 way = glm::normalize(to - from);
        m.Loft({{from, w1, w1}, {mix(from, to, 0.5f) + vec3(0, 0.02f, 0), mix(w1, w2, 0.45f), mix(w1, w2, 0.45f)}, {to, w2, w2}},
               8, Paint(bark * 1.05f, bark * 0.62f).Soft(0.3f).Jitter(0.07f), {0.1f, 1, 0.1f}, false);
        disc(from, -way, w1);
        disc(to, way, w2);
    };
    if (!used)
    {
        piece({-1.2f, 0.3f, 0}, {0.62f, 0.27f, 0.08f}, 0.31f, 0.27f); // no longer than its body: whoever falls beside it would lie in its end
        piece({0.88f, 0.21f, -0.36f}, {1.02f, 0.21f, 0.42f}, 0.21f, 0.21f);
        // Stumps of lopped limbs. They start inside the trunk, and each leans to the side of the
        // trunk on which it stands, since its own z sets the lean.
        for (vec3 foot : {vec3(-0.7f, 0.46f, 0.16f), vec3(0.25f, 0.46f, -0.14f), vec3(0.42f, 0.46f, 0.14f)})
        {
            vec3 way = glm::normalize(vec3(0.3f, 0.8f, foot.z * 3));
            m.Loft({{foot, 0.085f, 0.085f}, {foot + way * 0.2f, 0.07f, 0.07f}}, 6, Paint(bark), {0.9f, 0.1f, 0.1f}, false);
            disc(foot + way * 0.2f, way, 0.07f);
        }
    }
    for (int i = 0; i < (used ? 16 : 6); i++)            // chips, and strips of bark
    {
        float x = m.dice(-1.2f, 1.2f), z = m.dice(-0.5f, 0.5f), turn = m.dice(0, 360), tilt = m.dice(-12, 12);
        // The first five of the sixteen pieces left behind are long strips of bark, the other
        // eleven are chips. A fresh trunk has just six chips.
        bool strip = used && i < 5;
        m.In(Move(x, 0.04f, z) * Turn(tilt, turn), [&] { m.Block({0, 0, 0}, strip ? vec3(0.34f, 0.025f, 0.08f) : vec3(0.08f, 0.02f, 0.045f), Paint(strip ? bark * 0.85f : freshWood)); });
    }
    m.Bake(true, 0.7f);
    return m;
}

// A dry tree that waits for the axe: barkless and pale among the living. It stands on a notched foot; what falls is a model of its own.
enum class DryTree { Whole, Felled, Stump };
// All three parts are built at the heights they have in the standing tree, so the felled trunk set
// on the stump's origin fits the cut. The foot belongs to the whole tree and the stump, the trunk
// with its limbs to the whole tree and the felled one, and the pale notch to all of them.
Shape Dry(DryTree part)
{
    Shape m = Begun(31);
    const Paint wood = Paint(Hex(0xCDBB9B), Hex(0x9C866A)).Soft(0.25f).Jitter(0.06f);
    const float cut = 0.5f;
    if (part != DryTree::Felled)
        m.Loft({{{0, -0.2f, 0}, 0.5f, 0.46f}, {{0, 0.14f, 0}, 0.29f, 0.28f}, {{0, cut - 0.08f, 0}, 0.24f, 0.24f}}, 7, Paint(Hex(0x8C6A4C), Hex(0x5F4838)), {0, 0, 1}, false);
    // The wood narrows from 0.24 to 0.15 at the cut, and the trunk above widens again to 0.23
    // within 0.1. The two cones together form the notch.
    m.Loft({{{0, cut - 0.08f, 0}, 0.24f, 0.24f}, {{0, cut, 0}, 0.15f, 0.15f}, {{0, cut + 0.02f, 0}, 0.14f, 0.14f}}, 7, Paint(freshWood));      // where the axe has begun
    if (part == DryTree::Stump)
    {
        m.Bake();
        return m;
    }
    m.Loft({{{0, cut, 0}, 0.15f, 0.15f}, {{0, cut + 0.1f, 0}, 0.23f, 0.23f}, {{0.1f, 2.4f, 0}, 0.17f, 0.17f}, {{0, 4, 0.1f}, 0.1f, 0.1f},
           {{0.08f, 5.2f, 0.1f}, 0.015f, 0.015f}}, 7, wood, {0, 0, 1}, false);
    for (int i = 0; i < 8; i++)
    {
        // Limbs climb from 1.5 to 4.3 while their length falls from 0.95 to 0.39, so the crown
        // becomes narrow at the top, as the trunk does.
        float turn = float(i) * 2.4f, y = 1.5f + 0.4f * float(i), length = 0.95f - 0.08f * float(i);
        AddLimb(m, {0.06f, y, 0.03f}, {std::cos(turn) * length, y + 0.3f, std::sin(turn) * length}, 0.05f, wood, 4);
    }
    m.Bake(true, 0.8f);
    return m;
}

// A rock out of which something juts; worked off, the empty hollow is left among crumbs.
Shape Ore(int seed, vec3 rock, bool used, int pieces, vec3 crumb, const std::function<void(Shape&)>& piece)
{
    // Spreads the small seeds apart: 3, 5 and 8 become 310, 512 and 815.
    Shape m = Begun(seed * 101 + 7);
    const Paint skin = Paint(rock, rock * 0.7f).Soft(0.05f).Jitter(0.06f);
    m.Lump({0, 0.2f, 0}, used ? vec3(0.78f, 0.3f, 0.7f) : vec3(0.74f, 0.72f, 0.66f), 1, skin, 0.14f);
    m.Lump({0.62f, 0.12f, 0.28f}, used ? vec3(0.3f, 0.16f, 0.3f) : vec3(0.42f, 0.36f, 0.38f), 0, skin, 0.14f);
    // A dark, flat lump that rises just above the lowered rock, 0.52 against 0.5, and reads as the
    // hollow.
    if (used) m.Lump({0, 0.42f, 0}, {0.44f, 0.1f, 0.38f}, 0, Paint(rock * 0.5f).Soft(0), 0.2f);
    else
        for (int i = 0; i < pieces; i++)
        {
            // Each piece stands 2.4 radians further round and higher up, from about 14 to 75
            // degrees for twelve of them. The half step keeps them off both limits.
            float turn = float(i) * 2.4f + 0.4f, up = mix(0.2f, 1.35f, (float(i) + 0.5f) / float(pieces));
            vec3 way(std::cos(turn) * std::cos(up), std::sin(up), std::sin(turn) * std::cos(up));
            // The pieces sit slightly inside the rock's surface, 0.7 against 0.74 in width, so
            // they seem to grow out of it. The turns make a piece's own y axis point away from the
            // rock: whatever is to jut out has to be built upward along y from 0.
            m.In(Move(vec3(0, 0.2f, 0) + way * vec3(0.7f, 0.68f, 0.62f)) * Turn(0, 90 - glm::degrees(turn)) * Turn(90 - glm::degrees(up)), [&] { piece(m); });
        }
    for (int i = 0; i < 7; i++)
    {
        float turn = float(i) * 0.9f, out = m.dice(0.8f, 1.05f), s = m.dice(0.05f, 0.1f);
        // On a fresh rock crumbs 0, 3 and 6 have the ore's colour and show what is in it. Once it
        // is used, all have that of the rock.
        m.Lump({std::cos(turn) * out, s * 0.3f, std::sin(turn) * out}, {s, s * 0.7f, s}, 0, Paint(i % 3 || used ? rock * 0.9f : crumb).Soft(0), 0.2f);
    }
    m.Bake(true, 0.8f);
    return m;
}

// Twelve rust-coloured lumps, each with a size of its own, a little flatter along the way they jut
// out.
Shape Iron(bool used)
{
    return Ore(3, Hex(0x7D726B), used, 12, Hex(0xA85030), [](Shape& m) {
        float size = m.dice(0.14f, 0.23f);
        m.Lump({0, 0, 0}, vec3(size, size * 0.8f, size), 0, Paint(Hex(0xA85030), Hex(0x6E3224)).Soft(0).Jitter(0.2f), 0.24f);
    });
}

// Ten dark blocks with broken edges, tilted and turned at random so that their flat sides catch
// the light differently, on a pale rock that sets them off.
Shape Coal(bool used)
{
    return Ore(5, Hex(0xB7B0A6), used, 10, Hex(0x1D2026), [](Shape& m) {
        float size = m.dice(0.13f, 0.21f), turn = m.dice(0, 90);
        m.In(Turn(m.dice(-20, 20), turn), [&] { m.Block({0, 0, 0}, vec3(size, size * 0.9f, size * 0.85f), Paint(Hex(0x23272F), Hex(0x14161A)).Jitter(0.2f), size * 0.22f); });
    });
}

// Blades of a cold, light metal.
Shape Alloy(bool used)
{
    return Ore(8, Hex(0x8D8172), used, 12, Hex(0xA8E0DD), [](Shape& m) {
        float length = m.dice(0.35f, 0.72f), wide = m.dice(0.06f, 0.1f);
        m.In(Turn(m.dice(-16, 16), m.dice(0, 90), m.dice(-16, 16)), [&] {
            // The blade starts 0.1 below its origin and so has its root in the rock. It is widest
            // at 0.7 of its length and then runs to a point.
            m.Loft({{{0, -0.1f, 0}, wide * 0.8f, wide * 0.8f}, {{0, length * 0.7f, 0}, wide, wide}, {{0, length, 0}, 0.008f, 0.008f}},
                   4, Paint(Hex(0xC4F0EA), Hex(0x4F9AA0)).Soft(0).Jitter(0.14f).Glow(0.06f), {0, 0, 1}, false);
        });
    });
}

// The Bloom has opened over a stump, and sweats; cut, it hangs withered.
Shape Resin(bool used)
{
    Shape m = Begun(12);
    const Paint wood = Paint(Hex(0x6B675B), Hex(0x3F4038)).Soft(0.2f);
    m.Loft({{{0, -0.2f, 0}, 0.56f, 0.5f}, {{0, 0.2f, 0}, 0.33f, 0.31f}, {{0.04f, 0.55f, 0}, 0.27f, 0.27f}}, 7, wood, {0, 0, 1});
    for (int i = 0; i < 5; i++)
    {
        float turn = float(i) * 1.26f + 0.3f;
        vec3 out(std::cos(turn), 0, std::sin(turn));
        // Five limbs leave the stump at a height of 0.42 and end 0.08 under the ground, so no end
        // is seen.
        AddLimb(m, out * 0.24f + vec3(0, 0.42f, 0), out * 0.95f - vec3(0, 0.08f, 0), 0.09f, used ? wood : Paint(tint::bloom * 0.95f, tint::bloom * 0.6f));
    }
    // Marks the first triangle of the flower for the loop over normals below; stump and limbs come
    // before it and keep theirs.
    const size_t flower = m.triangles.size();
    if (used)
        for (int i = 0; i < 7; i++)
        {
            float open = m.dice(62, 80), length = m.dice(0.6f, 0.8f);
            m.In(Move(0.04f, 0.6f, 0) * Turn(0, float(i) * 51) * Turn(open), [&] { m.Petal(length, 0.26f, 1.3f, Paint(Hex(0x8E8088), Hex(0x665A62)).Jitter(0.1f), -0.5f); });
        }
    else
    {
        auto petals = [&](int count, float open, float length, float wide, float curl, const Paint& paint) {
            for (int i = 0; i < count; i++)
            {
                // The width also serves as an offset: rings of seven with widths 0.46 and 0.3
                // start at about 24 and 15 degrees, so the inner petals do not lie exactly on the
                // outer ones.
                float turn = (float(i) + wide) * 360 / float(count) + m.dice(-8, 8), angle = open + m.dice(-7, 7);
                m.In(Move(0.04f, 0.52f, 0) * Turn(0, turn) * Turn(angle), [&] { m.Petal(length * m.dice(0.88f, 1.12f), wide, curl, paint, -0.4f); });
            }
        };
        petals(7, 52, 0.88f, 0.46f, 0.5f, Paint(tint::bloom * 1.3f, tint::bloom * 0.65f).Jitter(0.08f).Glow(0.02f));
        petals(7, 62, 0.46f, 0.3f, 0.2f, Paint(tint::bud * 1.05f, tint::bloom).Jitter(0.08f).Glow(0.25f));
        m.Lump({0.04f, 0.86f, 0}, {0.2f, 0.27f, 0.2f}, 1, Paint(Hex(0xE88FB0), tint::bud).Soft(0.9f).Glow(0.7f), 0.03f);
        for (int i = 0; i < 9; i++)                      // drops that run down
        {
            float turn = float(i) * 2.4f, out = m.dice(0.3f, 0.62f), size = m.dice(0.06f, 0.11f);
            m.Lump({std::cos(turn) * out, m.dice(0.1f, 0.34f), std::sin(turn) * out}, {size, size * 1.35f, size}, 0, Paint(tint::bud * 1.2f, tint::bud * 0.85f).Soft(0.9f).Glow(0.6f), 0.05f);
        }
    }
    // Normals of thin triangles that point down are turned up, so a petal is lit from above
    // whichever side it shows. The faces themselves stay as they are, and it is done before Bake.
    for (size_t i = flower; i < m.triangles.size(); i++)                 // petals are seen from above
        for (vec3& n : m.triangles[i].normal)
            if (n.y < 0 && m.triangles[i].thin) n = -n;
    m.Bake(true, 0.8f);
    return m;
}

}

static std::vector<Recipe> Nodes()
{
    std::vector<Recipe> recipes;
    // Ten makers give twenty recipes: node-coal and node-coal-used, for example, call the same
    // function with another flag. The capture copies the function pointer under its own name, as
    // C++17 does not let a lambda capture a structured binding directly.
    for (auto [name, make] : std::initializer_list<std::pair<const char*, Shape (*)(bool)>>{{"node-branch", Branches}, {"node-stone", Rubble}, {"node-loose-stones", Cobbles},
         {"node-fibre", Fibre}, {"node-berries", Berries}, {"node-log", Timber},
                                                                                             {"node-iron-ore", Iron}, {"node-coal", Coal}, {"node-alloy-ore", Alloy}, {"node-resin", Resin}})
        for (bool used : {false, true}) recipes.push_back({std::string(name) + (used ? "-used" : ""), [make = make, used] { return make(used); }});
    // The tree has no flag, so its three names are bound to their parts one by one. The stump
    // bears the ending that marks a used thing.
    for (auto [name, part] : {std::pair("node-tree", DryTree::Whole), {"node-tree-felled", DryTree::Felled},
         {"node-tree-used", DryTree::Stump}}) recipes.push_back({name, [part = part] { return Dry(part); }});
    return recipes;
}
const Recipes nodes(Nodes());

}
