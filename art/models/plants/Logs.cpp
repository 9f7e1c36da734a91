/*
 * Builds the dead wood of the forest floor. A builder starts a Shape from a seed, joins rings and
 * lumps into it, bakes it and hands it back, and the tables at the end tie names to such builders.
 * Order counts: moss or ash is laid on what is already there, so the sawn faces of a log come
 * after it, and Bake comes last.
 */
#include "art/models/plants/Wilds.h"

// Fallen trees, logs and stumps.
namespace art {

static Shape Stump(int seed)
{
    Shape m = Begun(seed);
    m.Loft({{{0, -0.1f, 0}, 0.46f, 0.42f}, {{0, 0.12f, 0}, 0.3f, 0.28f}, {{0, 0.42f, 0}, 0.26f, 0.26f}}, 8, Paint(tint::wood * 0.8f, tint::soil * 0.6f),
           {0, 0, 1}, false);
    m.Loft({{{0, 0.42f, 0}, 0.26f, 0.26f}, {{0, 0.45f, 0}, 0.21f, 0.21f}}, 8, Paint(Hex(0xCFAE80)));
    // Starts at 0.452, just above the top of the cut at 0.45, so that the two flat surfaces don't
    // coincide and flicker.
    m.Loft({{{0, 0.452f, 0}, 0.1f, 0.1f}, {{0, 0.456f, 0}, 0.09f, 0.09f}}, 8, Paint(Hex(0xA98355)));
    m.Bake();
    return m;
}

// A trunk that lies. What has grown or dropped on it covers `most` of whatever looks up by more than `bare`.
struct Lying { int seed; float half, thick; vec3 bark, cover; float bare, most; bool sawn = false; };
static Shape Log(const Lying& log)
{
    Shape m = Begun(log.seed);
    const float half = log.half, w = log.thick, end = log.sawn ? 0.78f : 0.6f;
    // A sawn log lies on the ground: with its centre at 0.9w and a radius of about w, only 0.1w is
    // sunk. An unsawn one has its centre at 0.5w and sinks by half its radius.
    const vec3 from(-half, w * (log.sawn ? 0.9f : 0.5f), 0.1f), to(half, w * (log.sawn ? 0.74f : 0.2f), 0.12f);
    m.Loft({{from, w * 1.1f, w}, {{-half * 0.3f, w * (log.sawn ? 0.92f : 0.62f), -0.05f}, w, w}, {{half * 0.5f, w * (log.sawn ? 0.84f : 0.5f), 0}, w * 0.85f, w * 0.85f}, {to, w * end, w * end}}, 8,
           Paint(log.bark, log.bark * 0.6f).Soft(0.3f), {0, 1, 0});
    for (int i = 0; i < 3; i++)
    {
        float x = half * m.dice(-0.7f, 0.8f), z = m.dice(-0.5f, 0.5f);
        m.Loft({{{x, w, 0}, 0.06f, 0.06f}, {{x + 0.15f, w + 0.42f, z}, 0.02f, 0.02f}}, 4, Paint(log.bark * 0.9f));
    }
    m.Cover(0, log.cover, log.bare, log.most);
    if (log.sawn)                                        // fresh wood at both ends
        for (vec3 cut : {from, to})
        {
            // `from` has the negative x, so the sign tells the ends apart: with half 1.3 and thick
            // 0.23 the left disc gets radius 0.23 and is pushed out by -0.015, away from the
            // trunk.
            float r = cut.x < 0 ? w : w * end, out = cut.x < 0 ? -0.015f : 0.015f;
            m.Loft({{cut, r * 0.98f, r * 0.94f}, {cut + vec3(out, 0, 0), r * 0.84f, r * 0.8f}}, 8, Paint(Hex(0xC6A274)), {0, 1, 0});
        }
    m.Bake();
    return m;
}

// What a storm lifts out of the ground: a wall of roots and soil, its trunk behind it.
static Shape RootPlate(int seed)
{
    Shape m = Begun(seed * 67 + 5);
    const Paint soil = Paint(Hex(0x6B5140), Hex(0x4A3A2F)).Soft(0.15f).Jitter(0.08f), root = Paint(Hex(0x8C6E52), Hex(0x5B4636));
    m.Lump({0, 0.8f, 0}, {1.15f, 1.1f, 0.3f}, 1, soil, 0.16f);
    for (int i = 0; i < 9; i++)
    {
        // The angles run from 0.35 to 2.83 radians, so the roots fan out over the upper half only.
        float turn = 0.35f + float(i) * 0.31f, out = m.dice(1.3f, 1.75f);
        AddLimb(m, {std::cos(turn) * 0.5f, 0.8f + std::sin(turn) * 0.5f, -0.2f}, {std::cos(turn) * out, 0.8f + std::sin(turn) * out * 0.85f, m.dice(-0.5f, -0.1f)}, 0.1f, root, 4);
    }
    m.Loft({{{0, 0.75f, 0.1f}, 0.34f, 0.34f}, {{0.1f, 0.5f, 1.6f}, 0.27f, 0.27f}, {{0, 0.24f, 3.4f}, 0.2f, 0.2f}}, 8, Paint(Hex(0x7A5C46), Hex(0x4F3D31)).Soft(0.3f), {0, 1, 0});
    m.Cover(0, Hex(0x6F8B45), 0.5f, 0.85f);
    m.Bake();
    return m;
}

const Recipes logs{{{"stump", [] { return Stump(3); }}, {"log", [] { return Log({4, 1.3f, 0.23f, tint::wood * 0.85f, Hex(0x6F8449), 0.5f, 0.8f, true}); }}}};
const Recipes mossLog("moss-log", 2, [](int i) { return Log({i * 11 + 9, 1.7f + 0.4f * float(i), 0.29f, Hex(0x6B5443), Hex(0x566F38), 0.12f, 0.9f}); });
const Recipes burntLog("burnt-log", 2, [](int i) { return Log({i * 11 + 42, 1.6f + 0.5f * float(i), 0.27f, Hex(0x37322F), Hex(0x8E8984), 0.12f, 0.55f}); });
const Recipes rootPlate("root-plate", 2, RootPlate);

}
