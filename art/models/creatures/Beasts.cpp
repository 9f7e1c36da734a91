/*
 * Models the forest animals as recipes, one per tier, plus a single crow. Each tiered function
 * picks a fur colour by tier, turns the tier into a share from 0 to 1 that drives sizes, adds its
 * parts to a Beast joint by joint, and ends with Finish. The trunk comes first, because moss and
 * creeping colour work on ranges of triangles counted from there. Random details draw from the
 * shape's dice in the order of the calls, so a new draw changes the ones after it.
 */
#include "art/models/creatures/Beast.h"

// Animals of the forest, by tier. The shy ones grow old, with moss on their backs and larger antlers; on the others the Bloom has settled.
namespace art {

// Leaves that hang over an old back.
static void Moss(Shape& m, size_t from, size_t to, int count, float size)
{
    // Leaves are strewn over a scratch copy of the triangles from `from` up to `to`, and only the
    // leaves go back into the model.
    Shape back;
    // The dice are copied and not handed back, so moss doesn't change what the model draws
    // afterwards.
    back.dice = m.dice;
    back.triangles.assign(m.triangles.begin() + long(from), m.triangles.begin() + long(to));
    // Keeps what faces upwards, judged by the first corner: a unit normal with y of 0.35 leans
    // about 70 degrees from straight up. Flanks and belly stay bare.
    std::erase_if(back.triangles, [](const Triangle& t) { return t.normal[0].y < 0.35f; });
    // Taken after the erasing, so it marks where the new leaves begin. Copying from 0 instead
    // would double the back's own surface.
    size_t first = back.triangles.size();
    back.Leaves(0, count, size, Paint(tint::grass * 1.1f, tint::leaf).Jitter(0.12f).Leaf(0.3f), 0.5f, 0.3f);
    m.triangles.insert(m.triangles.end(), back.triangles.begin() + long(first), back.triangles.end());
}

// Takes tiers 1 to 5. The hare makes its own legs instead of calling Legs: a round thigh, a long
// flat hind foot and a thin foreleg, with nothing on the shins and forearms.
static Shape Hare(int tier)
{
    Beast b({{0, 0.17f, -0.12f}, {0, 0.18f, -0.04f}, {0, 0.2f, 0.06f}, {0, 0.24f, 0.13f}, {0, 0.3f, 0.16f}, {0, 0.29f, 0.24f}, {0, 0.17f, -0.2f}, {0, 0.18f, -0.25f}, {0.03f, 0.38f, 0.17f},
        {0.045f, 0.18f, 0.12f}, {0.09f, 0.14f, -0.1f}}, 8);
    const uint32_t furs[] = {0xB39468, 0xA07850, 0x8C6A52, 0x6F6460, 0x57524F};
    const vec3 fur = Hex(furs[tier - 1]), pale = Hex(0xE6D9C0);
    const Paint coat(fur * 1.08f, mix(pale, fur, 0.25f) * 0.85f);
    // `way` goes from 0 at tier 1 to 1 at tier 5, so the ears grow from 1 to 1.35 times their
    // length.
    const float way = Way(tier, 1), ears = 1 + 0.35f * way;
    size_t back = 0;
    b.OnBack([&](Shape& m) {
        m.Loft({{{0, 0.13f, -0.2f}, 0.05f, 0.05f}, {{0, 0.175f, -0.14f}, 0.11f, 0.13f}, {{0, 0.2f, -0.02f}, 0.115f, 0.14f}, {{0, 0.23f, 0.1f}, 0.088f, 0.105f}, {{0, 0.28f, 0.18f}, 0.055f, 0.06f}}, 8, coat, {0, 1, 0});
        // Marks the end of the bare trunk, before anything grows on it. Moss may start at 0
        // because the trunk is the first part of the model.
        back = m.triangles.size();
        // Tiers 3, 4 and 5 ask for 12, 24 and 36 leaves.
        if (tier >= 3) Moss(m, 0, back, 12 * (tier - 2), 0.1f);
        // Below tier 4 the limit is zero or negative, so nothing grows; tier 4 gets 3 fronds and
        // tier 5 gets 6. Steps of 137 degrees, close to the golden angle, keep them from lining
        // up.
        for (int i = 0; i < 3 * (tier - 3); i++)         // and a fern that took root
            m.In(Move(0, 0.3f, -0.08f) * Turn(0, float(i) * 137) * Turn(34), [&] { m.Petal(0.2f + 0.05f * way, 0.07f, 1.2f, Paint(tint::grass * 1.15f, tint::leaf).Jitter(0.1f).Leaf(0.4f)); });
    });
    b.On("head", [&](Shape& m) {
        m.Loft({{{0, 0.3f, 0.12f}, 0.05f, 0.05f}, {{0, 0.335f, 0.18f}, 0.074f, 0.076f}, {{0, 0.325f, 0.25f}, 0.058f, 0.058f}, {{0, 0.305f, 0.3f}, 0.026f, 0.026f}}, 7, coat, {0, 1, 0});
        AddEyes(m, {0.06f, 0.35f, 0.215f}, 0.016f, darkEye);
    });
    b.OnBoth("ear", [&](Shape& m, float x) {
        // Moves to the same point as the ear joint in the build, so that the ear turns about its
        // root. With age it leans further: from 12 degrees sideways at tier 1 to 28 at tier 5.
        m.In(Move(x * 0.03f, 0.38f, 0.17f) * Turn(-14 - 14 * way, 0, -x * (12 + 16 * way)) * Grow(ears), [&] {
            m.Loft({{{0, -0.02f, 0}, 0.022f, 0.014f}, {{0, 0.13f, 0}, 0.042f, 0.016f}, {{0, 0.24f, 0}, 0.028f, 0.012f}, {{0, 0.3f, 0}, 0.005f, 0.005f}}, 5, Paint(fur * 0.5f, fur).Soft(0.3f));
        });
    });
    b.OnBoth("thigh", [&](Shape& m, float x) { m.Lump({x * 0.1f, 0.12f, -0.1f}, {0.05f, 0.1f, 0.105f}, 0, Paint(fur * 0.95f, fur * 0.8f), 0.05f); });
    b.OnBoth("hock", [&](Shape& m, float x) { m.Loft({{{x * 0.1f, 0.025f, -0.15f}, 0.026f, 0.02f}, {{x * 0.1f, 0.025f, 0.06f}, 0.03f, 0.022f}}, 5, Paint(pale * 0.9f), {0, 1, 0}); });
    b.OnBoth("arm", [&](Shape& m, float x) { m.Loft({{{x * 0.045f, 0.18f, 0.12f}, 0.028f, 0.03f}, {{x * 0.045f, 0.02f, 0.15f}, 0.022f, 0.024f}}, 5, Paint(fur)); });
    b.On("tail", [&](Shape& m) { m.Lump({0, 0.17f, -0.23f}, vec3(0.06f), 0, Paint(Hex(0xF3ECDD)).Soft(0.6f), 0.08f); });
    // The scale goes from 1.05 at tier 1 to 1.57 at tier 5.
    return b.Finish(1.05f + 0.13f * float(tier - 1));
}


// Takes tiers 2 to 5; the fur table starts at tier 2, hence the index tier - 2.
static Shape Deer(int tier)
{
    Beast b(deerBuild, 2);
    const uint32_t furs[] = {0xB0784A, 0x9C6440, 0x7F523A, 0x5F463A};
    const vec3 fur = Hex(furs[tier - 2]), pale = Hex(0xDCC7A2);
    const Paint coat(fur * 1.08f, fur * 0.76f), horn(Hex(0xE0CDA6), Hex(0x8E7757));
    // The antlers grow from 0.72 to 1.34 times their modelled size, faster than the body, which
    // only goes from 0.9 to 1.1.
    const float way = Way(tier, 2), crown = 0.72f + 0.62f * way;
    b.OnBack([&](Shape& m) {
        m.Loft({{{0, 1.02f, -0.62f}, 0.07f, 0.09f}, {{0, 1.0f, -0.5f}, 0.165f, 0.19f}, {{0, 0.97f, -0.2f}, 0.185f, 0.215f}, {{0, 0.96f, 0.15f}, 0.19f, 0.225f}, {{0, 1.02f, 0.4f}, 0.15f, 0.2f},
            {{0, 1.1f, 0.52f}, 0.07f, 0.1f}}, 8, coat, {0, 1, 0});
        // Noted before the pale rump patch is added, so that no moss grows on the patch.
        size_t back = m.triangles.size();
        m.Lump({0, 1.03f, -0.6f}, {0.115f, 0.14f, 0.05f}, 0, Paint(Hex(0xF1E8D4)), 0.05f);
        // Spots for the youngest only. Odd and even numbers take opposite sides, and i / 2 drops
        // the remainder, which makes four pairs at z -0.42, -0.25, -0.08 and 0.09.
        if (tier == 2) for (int i = 0; i < 8; i++) m.Block({(i & 1 ? 1.0f : -1.0f) * 0.16f, 1.09f, -0.42f + 0.17f * float(i / 2)}, {0.02f, 0.015f, 0.022f}, Paint(pale));
        if (tier >= 4) Moss(m, 0, back, 22 * (tier - 3), 0.17f);
    });
    b.On("neck", [&](Shape& m) {                         // a mane comes with age
        // The two lower rings widen and sink with age while the upper two stay as they are, so the
        // neck still meets the head at every tier.
        m.Loft({{{0, 1.0f - 0.04f * way, 0.36f}, 0.12f + 0.05f * way, 0.16f + 0.07f * way}, {{0, 1.22f - 0.03f * way, 0.54f}, 0.085f + 0.05f * way, 0.11f + 0.07f * way},
            {{0, 1.45f, 0.64f}, 0.068f, 0.08f}, {{0, 1.54f, 0.68f}, 0.06f, 0.06f}},
               7, Paint(fur * (1.1f - 0.3f * way), fur * (0.95f - 0.4f * way)), {0, 0, 1}, false);
    });
    b.On("head", [&](Shape& m) {
        m.Loft({{{0, 1.53f, 0.56f}, 0.05f, 0.05f}, {{0, 1.56f, 0.65f}, 0.085f, 0.088f}, {{0, 1.52f, 0.78f}, 0.064f, 0.066f}, {{0, 1.47f, 0.95f}, 0.038f, 0.038f}}, 7, coat, {0, 1, 0});
        m.Block({0, 1.475f, 0.955f}, {0.026f, 0.02f, 0.014f}, Paint(Hex(0x2A2220)));
        AddEyes(m, {0.075f, 1.565f, 0.7f}, 0.018f, darkEye);
        // Antlers are modelled around their root and scaled there, so a larger crown stays seated
        // on the skull.
        m.In(Move(0, 1.6f, 0.6f) * Grow(crown), [&] {
            for (float x : {1.0f, -1.0f})
            {
                // One branch through three points, thinning to a fifth of its width at the tip.
                // The points are for the left; `side` mirrors them.
                auto antler = [&](vec3 from, vec3 by, vec3 to, float w) {
                    const vec3 side(x, 1, 1);
                    m.Loft({{from * side, w, w}, {by * side, w * 0.8f, w * 0.8f}, {to * side, w * 0.2f, w * 0.2f}}, 4, horn, {0.2f, 0.3f, 1}, false);
                };
                antler({0.035f, 0, 0.02f}, {0.18f, 0.26f, -0.1f}, {0.34f, 0.62f, -0.03f}, 0.034f);
                antler({0.06f, 0.06f, 0}, {0.1f, 0.18f, 0.14f}, {0.1f, 0.34f, 0.24f}, 0.024f);
                // Each further branch begins close to the main one, inside its thickness. Tier 2
                // has two branches a side and tier 5 has five; moving the main beam means moving
                // these starts too.
                if (tier >= 3) antler({0.17f, 0.24f, -0.09f}, {0.29f, 0.32f, 0.02f}, {0.34f, 0.48f, 0.13f}, 0.024f);
                if (tier >= 4) antler({0.22f, 0.35f, -0.09f}, {0.36f, 0.42f, -0.18f}, {0.48f, 0.58f, -0.2f}, 0.022f);
                if (tier >= 5) antler({0.28f, 0.46f, -0.07f}, {0.4f, 0.56f, 0.02f}, {0.46f, 0.74f, 0.1f}, 0.022f);
            }
        });
        // These stand outside the scaled block, in the animal's own measures, so they don't follow
        // `crown`. They fit its value at tier 5; change one and the other must be adjusted.
        if (tier >= 5) for (float x : {0.2f, -0.3f}) m.Vines({x, 1.98f, 0.5f}, {x + 0.14f, 2.12f, 0.46f}, 2, 0.32f, 0.1f);
    });
    b.OnBoth("ear", [&](Shape& m, float x) { m.In(Move(x * 0.07f, 1.6f, 0.59f) * Turn(-14, 0, -x * 62), [&] { m.Loft({{{0, 0, 0}, 0.02f, 0.018f}, {{0, 0.09f, 0}, 0.045f, 0.02f},
        {{0, 0.19f, 0}, 0.004f, 0.004f}}, 4, Paint(fur * 0.95f)); }); });
    b.On("tail", [&](Shape& m) { m.Loft({{{0, 1.13f, -0.62f}, 0.035f, 0.02f}, {{0, 1.0f, -0.69f}, 0.03f, 0.02f}}, 4, Paint(fur * 0.8f, pale)); });
    b.Legs(0.066f, coat, Paint(fur * 0.8f, Hex(0x5A4030)), Feet::Hooves);
    return b.Finish(0.9f + 0.2f * way);
}

// Takes tiers 2 to 5. Comb, flowers and ruff grow with the tier, and at tier 5 the eyes change
// colour as well.
static Shape Wolf(int tier)
{
    // Shared by the ruff, which ends here, and by the face, which is built around it, so the two
    // stay joined when it is moved.
    const vec3 skull(0, 0.99f, 0.76f);
    Beast b({{0, 0.74f, -0.4f}, {0, 0.76f, -0.2f}, {0, 0.76f, 0.18f}, {0, 0.82f, 0.38f}, {0, 0.97f, 0.68f}, {0, 0.93f, 0.82f}, {0, 0.8f, -0.52f}, {0, 0.58f, -0.82f}, {0.084f, 1.08f, 0.72f},
        {0.105f, 0.62f, 0.28f}, {0.105f, 0.66f, -0.4f}}, 4);
    const uint32_t furs[] = {0x949A9C, 0x7A8087, 0x61666F, 0x4C4E59};
    const float way = Way(tier, 2);
    const vec3 fur = Hex(furs[tier - 2]), dark = fur * 0.55f, pale = mix(Hex(0xC4BBA8), fur, 0.2f + 0.4f * way);
    b.OnBack([&](Shape& m) {
        m.Loft({{{0, 0.76f, -0.62f}, 0.07f, 0.08f}, {{0, 0.73f, -0.48f}, 0.155f, 0.18f}, {{0, 0.78f, -0.16f}, 0.125f, 0.14f}, {{0, 0.7f, 0.16f}, 0.175f, 0.25f}, {{0, 0.74f, 0.38f}, 0.165f, 0.23f},
            {{0, 0.8f, 0.5f}, 0.09f, 0.12f}},
               9, Paint(fur * 0.85f, pale * 0.9f).Soft(0.5f), {0, 1, 0});
        // Tier 2 has no thorns; tiers 3, 4 and 5 have 5, 7 and 9. They run backwards from z 0.3 in
        // steps of 0.085, and the sine makes their feet slightly uneven.
        for (int i = 0; i < (tier > 2 ? 3 + 2 * (tier - 2) : 0); i++) // a comb that bristles
            AddThorn(m, {m.dice(-0.02f, 0.02f), 0.88f + 0.02f * std::sin(float(i)), 0.3f - 0.085f * float(i)}, {0, 0.17f + 0.08f * way, -0.13f}, 0.052f, tier < 4 ? Paint(dark * 0.8f) : Paint(tint::bloom * 1.15f, dark));
        // At tier 4 `way` is about 0.67, so the size is close to 0.22; at tier 5 it is 0.36.
        if (tier >= 4) m.In(Move(0.11f, 0.9f, 0.14f) * Turn(-14, 0, -44), [&] { AddBloom(m, 0.22f + 0.14f * (way - 0.66f) * 3, 5, 4); });
        if (tier >= 5) m.In(Move(-0.1f, 0.86f, -0.3f) * Turn(-24, 0, 36), [&] { AddBloom(m, 0.26f, 5, 6); });
    });
    b.On("neck", [&](Shape& m) {                         // the ruff
        const vec3 root(0, 0.78f, 0.3f);
        const float full = 1 + 0.28f * way;
        m.Loft({{{0, 0.76f, 0.1f}, 0.13f, 0.17f}, {mix(root, skull, 0.25f), 0.205f * full, 0.25f * full}, {mix(root, skull, 0.7f), 0.185f * full, 0.205f * full}, {skull, 0.1f, 0.1f}},
            9, Paint(fur * 0.8f, pale * 0.95f).Jitter(0.1f), {0, 1, 0});
    });
    // Head, jaw and ears hang on different joints but are modelled in this one frame, so they fit
    // together at rest and scale as one.
    const mat4 face = Move(skull) * Turn(12) * Grow(1.24f);
    b.On("head", [&](Shape& m) {
        m.In(face, [&] {
            m.Loft({{{0, 0, -0.12f}, 0.08f, 0.08f}, {{0, 0.015f, -0.02f}, 0.125f, 0.105f}, {{0, 0, 0.075f}, 0.098f, 0.082f}, {{0, -0.03f, 0.13f}, 0.056f, 0.046f},
                {{0, -0.036f, 0.29f}, 0.03f, 0.024f}}, 8, Paint(fur * 0.95f, pale * 1.02f), {0, 1, 0});
            m.Block({0, -0.022f, 0.292f}, {0.024f, 0.018f, 0.014f}, Paint(Hex(0x1D1A1A)));
            AddEyes(m, {0.066f, 0.036f, 0.098f}, 0.019f, tier < 5 ? wolfEye : takenEye);
        });
    });
    b.On("jaw", [&](Shape& m) { m.In(face, [&] { m.Loft({{{0, -0.055f, 0.06f}, 0.055f, 0.03f}, {{0, -0.07f, 0.15f}, 0.042f, 0.022f}, {{0, -0.068f, 0.265f}, 0.024f, 0.012f}}, 6, Paint(pale * 0.8f, fur * 0.7f), {0, 1, 0}); }); });
    b.OnBoth("ear", [&](Shape& m, float x) { m.In(face * Move(x * 0.07f, 0.08f, -0.035f) * Turn(-8, 0, -x * 14), [&] { m.Loft({{{0, -0.01f, 0}, 0.06f, 0.03f}, {{0, 0.06f, 0}, 0.048f, 0.022f},
        {{0, 0.14f, 0}, 0.003f, 0.003f}}, 4, Paint(dark * 0.9f)); }); });
    // Added straight to the shape instead of through On, because the tail needs two joints. Loft
    // gives the number of its first triangle, and Hang assigns everything from there on.
    size_t tail = b.shape.Loft({{{0, 0.8f, -0.5f}, 0.085f, 0.08f}, {{0, 0.72f, -0.68f}, 0.1f, 0.1f}, {{0, 0.56f, -0.85f}, 0.12f, 0.12f}, {{0, 0.38f, -0.96f}, 0.07f, 0.07f},
        {{0, 0.26f, -1.0f}, 0.01f, 0.01f}}, 6, Paint(fur * 0.85f, dark * 0.9f).Jitter(0.08f).Soft(0.4f), {0, 1, 0});
    // The split lies near the tailtip joint at z -0.82: the ring at -0.68 follows the tail, the
    // one at -0.85 the tip.
    b.shape.Hang(tail, [](vec3 p) { return p.z > -0.78f ? "tail" : "tailtip"; });
    b.Legs(0.08f, Paint(fur * 0.86f, fur * 1.12f), Paint(fur, pale), Feet::Paws);
    return b.Finish(0.9f + 0.28f * way);
}

// Takes tiers 1 to 5. What the Bloom has taken adds up: buds from the start, a first flower at
// tier 2, a second at 3, creeping colour at 4, a third flower at 5.
static Shape Boar(int tier)
{
    Beast b({{0, 0.64f, -0.44f}, {0, 0.64f, -0.2f}, {0, 0.7f, 0.16f}, {0, 0.68f, 0.38f}, {0, 0.64f, 0.54f}, {0, 0.46f, 0.7f}, {0, 0.72f, -0.66f}, {0, 0.6f, -0.72f}, {0.12f, 0.78f, 0.5f},
        {0.15f, 0.52f, 0.3f}, {0.14f, 0.54f, -0.44f}}, 3);
    const uint32_t furs[] = {0x8A6448, 0x74523F, 0x5C4338, 0x473637, 0x352B33};
    const vec3 fur = Hex(furs[tier - 1]), dark = fur * 0.6f;
    const float way = Way(tier, 1), tusks = 0.75f + 0.95f * way;
    b.OnBack([&](Shape& m) {
        size_t first = m.Loft({{{0, 0.62f, -0.66f}, 0.08f, 0.1f}, {{0, 0.62f, -0.52f}, 0.19f, 0.22f}, {{0, 0.62f, -0.2f}, 0.235f, 0.27f}, {{0, 0.7f, 0.16f}, 0.26f, 0.35f},
            {{0, 0.7f, 0.42f}, 0.2f, 0.28f}}, 9, Paint(fur * 1.08f, dark), {0, 1, 0});
        // Must come before the bristles and flowers, since it recolours every triangle from
        // `first` to the end. The share is 0.225 at tier 4 and 0.3 at tier 5.
        if (tier >= 4) Creep(m, first, 0.3f * way);
        const int bristles = 7 + tier;
        for (int i = 0; i < bristles; i++)
        {
            // Runs from 0 to 1 along the back. There are at least 8 bristles, so the divisor is
            // never zero.
            float t = float(i) / float(bristles - 1);
            // The sine follows the hump: the feet stand at height 0.86 at the rump, 1.01 in the
            // middle and 0.88 at the front.
            AddThorn(m, {m.dice(-0.03f, 0.03f), 0.82f + 0.19f * std::sin(t * 2.6f + 0.2f), mix(-0.5f, 0.5f, t)}, {0, 0.15f + 0.1f * way, -0.13f},
                0.05f + 0.012f * way, tier < 4 ? Paint(dark * 0.75f, fur * 0.8f) : Paint(tint::bloom, dark * 0.7f));
        }
        if (tier >= 2) m.In(Move(0.19f, 0.9f, 0.06f) * Turn(0, 0, -40), [&] { AddBloom(m, 0.16f + 0.06f * float(tier), 5, 3); });
        if (tier >= 3) m.In(Move(-0.17f, 0.9f, -0.18f) * Turn(-10, 0, 34), [&] { AddBloom(m, 0.1f + 0.06f * float(tier), 5, 5); });
        if (tier >= 5) m.In(Move(0.16f, 0.82f, -0.42f) * Turn(-24, 0, -30), [&] { AddBloom(m, 0.34f, 5, 7); });
        m.In(Move(0.2f, 0.74f, -0.3f), [&] { AddBuds(m, 0.07f, 0.05f, std::min(tier, 3)); });
    });
    b.On("head", [&](Shape& m) {
        m.Loft({{{0, 0.68f, 0.3f}, 0.21f, 0.28f}, {{0, 0.62f, 0.56f}, 0.165f, 0.2f}, {{0, 0.5f, 0.78f}, 0.1f, 0.115f}, {{0, 0.42f, 0.97f}, 0.07f, 0.075f}}, 8, Paint(fur * 1.12f, dark * 1.1f), {0, 1, 0});
        m.Loft({{{0, 0.42f, 0.955f}, 0.07f, 0.074f}, {{0, 0.417f, 0.99f}, 0.05f, 0.055f}}, 6, Paint(Hex(0xB57F70)), {0, 1, 0});
        AddEyes(m, {0.124f, 0.64f, 0.66f}, 0.022f, tier < 2 ? darkEye : takenEye);
        // Each tusk is scaled around its root at the snout, from 0.75 times at tier 1 to 1.7 times
        // at tier 5, so it stays attached.
        for (float x : {-1.0f, 1.0f})
            m.In(Move(x * 0.075f, 0.4f, 0.84f) * Grow(tusks), [&] { m.Loft({{{0, 0, 0}, 0.03f, 0.03f}, {{x * 0.09f, 0.03f, 0.08f}, 0.027f, 0.027f},
                {{x * 0.12f, 0.2f, 0.1f}, 0.003f, 0.003f}}, 5, Paint(Hex(0xF1E7CF)), {0.2f, 0.3f, 1}); });
    });
    b.OnBoth("ear", [&](Shape& m, float x) { m.In(Move(x * 0.12f, 0.78f, 0.5f) * Turn(-10, 0, -x * 34), [&] { m.Loft({{{0, 0, 0}, 0.05f, 0.025f}, {{0, 0.09f, 0}, 0.048f, 0.02f},
        {{0, 0.18f, 0.01f}, 0.003f, 0.003f}}, 4, Paint(dark * 1.2f)); }); });
    b.On("tail", [&](Shape& m) { m.Loft({{{0, 0.72f, -0.66f}, 0.02f, 0.02f}, {{0.03f, 0.56f, -0.76f}, 0.014f, 0.014f}}, 4, Paint(dark)); });
    b.Legs(0.09f, Paint(fur), Paint(dark * 1.25f, dark), Feet::Hooves);
    return b.Finish(0.82f + 0.34f * way);
}

// The numbers here must match those given to Way and taken from the tier in the fur index. A deer
// from tier 1, for instance, would read before the start of its table.
const Recipes hare(InTiers("hare", 1, Hare)), deer(InTiers("deer", 2, Deer)), boar(InTiers("boar", 1, Boar)), wolf(InTiers("wolf", 2, Wolf));

// A single model without tiers. It uses no Beast and sets no joints, and as it skips Finish, it
// gets neither the scaling nor the faint shine of the others.
const Recipes crow("crow", [] {
    Shape m;
    const vec3 color = Hex(0x2C2E33);
    m.Loft({{{0, 0.1f, -0.3f}, 0.05f, 0.012f}, {{0, 0.12f, -0.14f}, 0.06f, 0.05f}, {{0, 0.15f, 0}, 0.085f, 0.085f}, {{0, 0.21f, 0.1f}, 0.05f, 0.055f}}, 6, Paint(color * 1.2f, color), {0, 1, 0});
    m.Lump({0, 0.27f, 0.13f}, vec3(0.055f), 0, Paint(color * 1.15f), 0.03f);
    m.Loft({{{0, 0.265f, 0.17f}, 0.02f, 0.02f}, {{0, 0.255f, 0.26f}, 0.003f, 0.003f}}, 4, Paint(Hex(0x55565A)), {0, 1, 0});
    for (float x : {-1.0f, 1.0f}) m.Block({x * 0.03f, 0.04f, 0}, {0.008f, 0.05f, 0.008f}, Paint(color));
    m.Bake(true, 0.2f);
    return m;
});

}
