/*
 * Builds the taken animals, and the crawler, which is a person on a beast's skeleton. Each builder
 * first gives Beast the places of its joints, then adds trunk, neck, head and growths to them,
 * then the limbs, and returns what Finish gives. Parts are placed in the coordinates of the whole
 * creature, not from the joint, so a joint that is moved needs its parts moved by hand as well.
 * The crawler has two helpers of its own for limbs, where the others call Legs. The Recipes at the
 * end give each builder its name and lowest tier.
 */
#include "art/models/creatures/Beast.h"

// Four-legged creatures that the Bloom has taken.
namespace art {

// A hump of sacks, a swollen throat, and branches that hang full of buds instead of antlers. It carries its head low.
static Shape VenomDeer(int tier)
{
    // A copy, so the common deer keeps its own build. Only neck, head, jaw and ear are placed
    // anew, to carry the head low; the skull, boughs and ears further down are set round these
    // places and have to follow them.
    Build build = deerBuild;
    build.neck = {0, 1.08f, 0.44f};
    build.head = {0, 1.2f, 0.82f};
    build.jaw = {0, 1.17f, 0.9f};
    build.ear = {0.075f, 1.29f, 0.79f};
    Beast b(build, 12);
    const vec3 hide = Dim(Hex(0x8FA05C), tier - 1), low = Dim(Hex(0x5E6B45), tier - 1);
    const Paint coat(hide * 1.05f, low), branch(tint::bloom * 1.2f, Hex(0x5B4738));
    const float way = Way(tier, 3), size = 0.85f + 0.3f * way;
    b.OnBack([&](Shape& m) {
        size_t first = m.Loft({{{0, 0.98f, -0.64f}, 0.07f, 0.09f}, {{0, 0.98f, -0.5f}, 0.15f, 0.19f}, {{0, 1.02f, -0.2f}, 0.15f, 0.21f}, {{0, 1.06f, 0.12f}, 0.19f, 0.28f},
            {{0, 1.02f, 0.38f}, 0.16f, 0.22f}, {{0, 1.06f, 0.52f}, 0.08f, 0.11f}}, 8, coat, {0, 1, 0});
        // Creep is given the start of the trunk and is called before the sacks are added, so it
        // has the trunk alone to work on. Keep it right after the Loft.
        Creep(m, first, 0.2f + 0.25f * way);
        // The first three numbers are the place of a sack, the fourth its radius before it is
        // multiplied by size. The order matters, as lower tiers take only the first ones.
        const vec4 sacks[] = {{0.02f, 1.36f, 0.12f, 0.2f}, {0.14f, 1.25f, -0.12f, 0.15f}, {-0.13f, 1.27f, -0.08f, 0.16f}, {0.04f, 1.25f, -0.34f, 0.14f}, {-0.16f, 1.2f, 0.26f, 0.12f}, {0.17f, 1.16f, 0.28f, 0.12f}};
        // Tier 3 shows four sacks and tier 4 all six. Tier 5 would ask for eight, and the second
        // test stops the loop at the end of the array. Sacks with an even number glow a little.
        for (int i = 0; i < 2 + 2 * (tier - 2) && i < 6; i++)
            m.Lump(vec3(sacks[i]), vec3(sacks[i].w) * size, 0, Paint(tint::bud * 0.92f, tint::bloom).Soft(0.5f).Glow(i % 2 ? 0 : 0.1f), 0.08f);
        if (tier >= 4) m.In(Move(0, 1.3f, -0.42f) * Turn(-30), [&] { AddBloom(m, 0.3f + 0.1f * way, 5, 3); });
    });
    b.On("neck", [&](Shape& m) {
        // The neck begins inside the trunk and ends at z 0.82, behind the start of the skull at
        // 0.76, so that no gap shows when the joints turn.
        m.Loft({{{0, 1.04f, 0.34f}, 0.12f, 0.17f}, {{0, 1.13f, 0.6f}, 0.085f, 0.11f}, {{0, 1.22f, 0.82f}, 0.065f, 0.075f}}, 7, coat, {0, 1, 0}, false);
        m.Lump({0, 0.98f, 0.64f}, vec3(0.12f, 0.13f, 0.15f) * size, 0, Paint(tint::bud, tint::bud * 0.8f).Soft(0.6f).Glow(0.25f), 0.05f);
    });
    b.On("head", [&](Shape& m) {
        m.Loft({{{0, 1.22f, 0.76f}, 0.05f, 0.05f}, {{0, 1.25f, 0.85f}, 0.09f, 0.09f}, {{0, 1.19f, 0.98f}, 0.066f, 0.066f}, {{0, 1.1f, 1.13f}, 0.042f, 0.04f}}, 7, Paint(hide * 1.1f, low), {0, 1, 0});
        AddEyes(m, {0.085f, 1.25f, 0.9f}, 0.026f, takenEye);
        // The boughs are built round the top of the skull, so that Grow makes them larger without
        // lifting them off it.
        m.In(Move(0, 1.3f, 0.8f) * Grow(size), [&] {
            for (float x : {1.0f, -1.0f})
            {
                // Draws one bough in three rings, from its foot over a bend to its tip, and hangs
                // a bud there. All places are given for positive x, and side mirrors them.
                auto bough = [&](vec3 from, vec3 by, vec3 to, float w, float fruit) {
                    const vec3 side(x, 1, 1);
                    m.Loft({{from * side, w, w}, {by * side, w * 0.9f, w * 0.9f}, {to * side, w * 0.5f, w * 0.5f}}, 4, branch, {0.2f, 0.3f, 1}, false);
                    // The bud's middle is one fruit below the tip, but it is 1.4 times as high as
                    // it is wide, so its top covers the tip. With 0.065 the middle is at 0.195 and
                    // the top at 0.286, over a tip at 0.26.
                    m.Lump((to - vec3(0, fruit, 0)) * side, vec3(fruit, fruit * 1.4f, fruit), 0, Paint(tint::bud).Soft(0.6f).Glow(0.35f), 0);
                };
                bough({0.03f, 0, 0}, {0.28f, 0.42f, -0.1f}, {0.6f, 0.26f, 0.02f}, 0.042f, 0.065f);
                // This bough and the next one start on the line of the first, at nearly half and
                // at about 0.7 of the way to its bend. If the first is moved, their feet have to
                // move too.
                bough({0.14f, 0.2f, -0.05f}, {0.24f, 0.36f, 0.2f}, {0.36f, 0.16f, 0.36f}, 0.032f, 0.055f);
                if (tier >= 4) bough({0.2f, 0.3f, -0.08f}, {0.36f, 0.5f, -0.3f}, {0.54f, 0.3f, -0.44f}, 0.034f, 0.06f);
            }
        });
    });
    // The roll of 96 degrees, mirrored by x, lays the ears out to the sides and slightly down
    // instead of up.
    b.OnBoth("ear", [&](Shape& m, float x) { m.In(Move(x * 0.07f, 1.29f, 0.79f) * Turn(-14, 0, -x * 96), [&] { m.Loft({{{0, 0, 0}, 0.02f, 0.018f}, {{0, 0.09f, 0}, 0.045f, 0.02f},
        {{0, 0.2f, 0}, 0.004f, 0.004f}}, 4, Paint(low)); }); });
    b.On("tail", [&](Shape& m) { m.Loft({{{0, 1.08f, -0.62f}, 0.035f, 0.02f}, {{0, 0.9f, -0.69f}, 0.03f, 0.02f}}, 4, Paint(low)); });
    b.Legs(0.062f, coat, Paint(low, low * 0.55f), Feet::Hooves);
    return b.Finish(0.98f + 0.14f * way);
}

// Somebody's dog once: bald and lean, a high back, a wheel of petals round its neck.
static Shape Hound(int tier)
{
    // The middle of the skull in the creature's coordinates. It is near the head joint in the list
    // below but is not read from it, so the two are changed together.
    const vec3 skull(0, 1.0f, 0.74f);
    // The joints are matched by their position in this list, not by name, so their order must be
    // kept. Those with an x other than 0 are given for the left side.
    Beast b({{0, 0.84f, -0.42f}, {0, 0.88f, -0.2f}, {0, 0.82f, 0.2f}, {0, 0.84f, 0.4f}, {0, 0.98f, 0.66f}, {0, 0.94f, 0.78f}, {0, 0.82f, -0.54f}, {0, 0.66f, -0.8f}, {0.06f, 1.08f, 0.7f},
        {0.095f, 0.74f, 0.28f}, {0.1f, 0.76f, -0.42f}}, 14);
    const vec3 hide = Dim(Hex(0xC19C74), tier - 2), low = hide * 0.6f;
    // This kind starts at tier 2 while its way counts from 3, so the value is kept from going
    // below zero; otherwise the lowest tier could get parts smaller than their base sizes.
    const float way = std::max(Way(tier, 3), 0.0f);
    b.OnBack([&](Shape& m) {
        size_t first = m.Loft({{{0, 0.78f, -0.6f}, 0.06f, 0.07f}, {{0, 0.82f, -0.47f}, 0.12f, 0.15f}, {{0, 0.93f, -0.2f}, 0.078f, 0.085f}, {{0, 0.83f, 0.1f}, 0.125f, 0.2f},
            {{0, 0.78f, 0.3f}, 0.135f, 0.23f}, {{0, 0.84f, 0.46f}, 0.07f, 0.1f}}, 8, Paint(hide * 1.05f, low), {0, 1, 0});
        Creep(m, first, 0.08f + 0.35f * way);
        for (int i = 0; i < 4; i++)                      // ribs
            for (float x : {-1.0f, 1.0f}) m.Block({x * 0.122f, 0.82f, 0.02f + 0.08f * float(i)}, {0.014f, 0.1f, 0.013f}, Paint(hide * 1.25f, hide * 0.9f));
        // Three thorns at tier 2, then two more per tier up to nine at 5. Each sits 0.07 behind
        // the last and slightly lower, along the back.
        for (int i = 0; i < 5 + 2 * (tier - 3); i++) AddThorn(m, {0, 0.97f - 0.008f * float(i), -0.02f - 0.07f * float(i)}, {0, 0.13f + 0.1f * way, -0.09f}, 0.028f, darkThorn);
    });
    b.On("neck", [&](Shape& m) {
        m.Loft({{{0, 0.82f, 0.32f}, 0.085f, 0.12f}, {{0, 0.92f, 0.54f}, 0.062f, 0.075f}, {{0, 1.0f, 0.7f}, 0.055f, 0.06f}}, 7, Paint(hide, low), {0, 1, 0}, false);
        // 6, 8, 10 or 12 petals for tiers 2 to 5. The number has to stay even: the tilt changes
        // between 54 and 84 degrees from petal to petal, and an odd number would put two alike
        // side by side where the wheel closes.
        const int petals = 8 + 2 * (tier - 3);
        m.In(Move(0, 0.93f, 0.54f) * Turn(58), [&] {
            for (int i = 0; i < petals; i++)
                m.In(Turn(0, 360.0f * float(i) / float(petals)) * Turn(i % 2 ? 54.0f : 84.0f), [&] { m.Petal(0.36f + 0.14f * way, 0.24f + 0.05f * way, 0.3f, Paint(tint::bud * 1.05f,
                    tint::bloom * 1.1f).Soft(0.3f).Glow(0.12f).Jitter(0.08f), -0.4f); });
        });
    });
    // Skull, jaw and ears are all built in this one space, though different joints move them, so
    // they keep fitting together when the head is shifted, turned or made larger here.
    const mat4 face = Move(skull) * Turn(16) * Grow(1.12f);
    b.On("head", [&](Shape& m) {
        m.In(face, [&] {
            m.Loft({{{0, 0, -0.1f}, 0.06f, 0.06f}, {{0, 0.015f, -0.01f}, 0.09f, 0.085f}, {{0, 0, 0.09f}, 0.065f, 0.06f}, {{0, -0.03f, 0.34f}, 0.026f, 0.024f}}, 7, Paint(hide * 1.12f, low * 1.2f), {0, 1, 0});
            AddEyes(m, {0.06f, 0.035f, 0.07f}, 0.022f, takenEye);
            for (float x : {-1.0f, 1.0f}) AddThorn(m, {x * 0.025f, -0.03f, 0.3f}, {0, -0.07f, 0.01f}, 0.014f, ivory);
        });
    });
    b.On("jaw", [&](Shape& m) { m.In(face, [&] { m.Loft({{{0, -0.05f, 0.05f}, 0.045f, 0.025f}, {{0, -0.07f, 0.29f}, 0.022f, 0.012f}}, 5, Paint(low), {0, 1, 0}); }); });
    b.OnBoth("ear", [&](Shape& m, float x) { m.In(face * Move(x * 0.055f, 0.07f, -0.03f) * Turn(-40, 0, -x * 38), [&] { m.Loft({{{0, -0.01f, 0}, 0.03f, 0.018f}, {{0, 0.12f, 0}, 0.003f, 0.003f}}, 4, Paint(low)); }); });
    size_t tail = b.shape.Loft({{{0, 0.84f, -0.54f}, 0.034f, 0.034f}, {{0, 0.7f, -0.74f}, 0.026f, 0.026f}, {{0, 0.62f, -0.96f}, 0.016f, 0.016f},
        {{0, 0.7f, -1.12f}, 0.004f, 0.004f}}, 5, Paint(hide * 0.8f, tint::bloom), {0, 1, 0});
    // Ties each corner of the tail to a joint by its z: the rings at -0.54 and -0.74 go with the
    // tail, those at -0.96 and -1.12 with its tip, so it bends between the second and third ring.
    // It has to come before Legs, since it covers what was added from the tail on.
    b.shape.Hang(tail, [](vec3 p) { return p.z > -0.78f ? "tail" : "tailtip"; });
    b.Legs(0.062f, Paint(hide, hide * 0.8f), Paint(hide * 0.75f, low * 0.7f), Feet::Paws);
    return b.Finish(0.98f + 0.13f * way);
}

// A heavy body whose growths are stacked on the shoulders. Flowers are two at tier 3, three at 4
// and four at 5, and mother-bear uses the same builder at tier 5.
static Shape VenomBear(int tier)
{
    Beast b({{0, 0.95f, -0.66f}, {0, 0.94f, -0.35f}, {0, 1.02f, 0.25f}, {0, 1.1f, 0.66f}, {0, 1.16f, 0.98f}, {0, 1.1f, 1.16f}, {0, 1.06f, -1.02f}, {0, 1.0f, -1.12f}, {0.16f, 1.36f, 1.04f},
        {0.25f, 0.84f, 0.46f}, {0.25f, 0.84f, -0.66f}}, 6);
    // Three furs for tiers 3 to 5, found at tier - 3; a lower tier would read before the array.
    const uint32_t furs[] = {0x7A553D, 0x5C4237, 0x413238};
    const vec3 fur = Hex(furs[tier - 3]), dark = fur * 0.6f;
    const float way = Way(tier, 3);
    b.OnBack([&](Shape& m) {
        size_t first = m.Loft({{{0, 0.92f, -1.04f}, 0.15f, 0.17f}, {{0, 0.93f, -0.86f}, 0.36f, 0.37f}, {{0, 0.9f, -0.4f}, 0.43f, 0.44f}, {{0, 0.99f, 0.12f}, 0.43f, 0.51f},
            {{0, 1.1f, 0.5f}, 0.37f, 0.45f}, {{0, 1.1f, 0.74f}, 0.22f, 0.28f}}, 10, Paint(fur * 1.08f, dark * 1.05f).Soft(0.5f), {0, 1, 0});
        Creep(m, first, 0.12f + 0.4f * way);
        // The hump takes on more of the Bloom's colour as way grows: 0.3 of it when way is 0, 0.55
        // when it is 0.5.
        m.Lump({0, 1.42f, 0.3f}, {0.27f, 0.2f, 0.33f}, 1, Paint(mix(fur * 1.12f, tint::bloom, 0.3f + 0.5f * way), fur * 0.9f), 0.08f);
        const float size = 0.42f + 0.2f * way;
        m.In(Move(0.2f, 1.5f, 0.24f) * Turn(0, 0, -30), [&] { AddBloom(m, size, 6, 3); });
        m.In(Move(-0.2f, 1.46f, 0.02f) * Turn(-8, 0, 26), [&] { AddBloom(m, size * 0.85f, 5, 6); });
        if (tier >= 4) m.In(Move(0.26f, 1.24f, -0.46f) * Turn(-14, 0, -38), [&] { AddBloom(m, size * 0.75f, 5, 8); });
        if (tier >= 5) m.In(Move(-0.24f, 1.22f, -0.6f) * Turn(-20, 0, 34), [&] { AddBloom(m, size * 0.7f, 5, 9); });
        // None at tier 3, three at 4, six at 5. i % 2 * 2 - 1 gives -1 and 1 in turn, so the
        // thorns stand left and right of the spine by 0.1 as they go back.
        for (int i = 0; i < 3 * (tier - 3); i++) AddThorn(m, {0.1f * float(i % 2 * 2 - 1), 1.36f - 0.02f * float(i), -0.1f - 0.13f * float(i)}, {0, 0.26f, -0.1f}, 0.06f, darkThorn);
    });
    b.On("neck", [&](Shape& m) { m.Loft({{{0, 1.1f, 0.5f}, 0.3f, 0.35f}, {{0, 1.14f, 0.82f}, 0.24f, 0.27f}, {{0, 1.16f, 1.0f}, 0.18f, 0.2f}}, 8, Paint(fur * 1.05f, dark), {0, 1, 0}, false); });
    // As with the hound, one space for skull, jaw and ears. The 1.14 enlarges all of them about
    // this point, so the numbers inside are smaller than what is seen.
    const mat4 face = Move(0, 1.18f, 1.08f) * Turn(8) * Grow(1.14f);
    b.On("head", [&](Shape& m) {
        m.In(face, [&] {
            m.Loft({{{0, 0, -0.18f}, 0.13f, 0.13f}, {{0, 0.03f, -0.02f}, 0.195f, 0.185f}, {{0, 0, 0.14f}, 0.15f, 0.145f}, {{0, -0.04f, 0.22f}, 0.09f, 0.08f},
                {{0, -0.055f, 0.42f}, 0.05f, 0.04f}}, 9, Paint(fur * 1.12f, dark * 1.3f), {0, 1, 0});
            m.Block({0, -0.03f, 0.42f}, {0.042f, 0.03f, 0.025f}, Paint(Hex(0x1D1716)));
            AddEyes(m, {0.1f, 0.05f, 0.185f}, 0.027f, takenEye);
        });
    });
    b.On("jaw", [&](Shape& m) {
        m.In(face, [&] {
            m.Loft({{{0, -0.09f, 0.12f}, 0.1f, 0.05f}, {{0, -0.115f, 0.26f}, 0.07f, 0.034f}, {{0, -0.112f, 0.39f}, 0.045f, 0.02f}}, 6, Paint(fur * 0.9f, dark), {0, 1, 0});
            for (float x : {-1.0f, 1.0f}) AddThorn(m, {x * 0.04f, -0.1f, 0.36f}, {x * 0.01f, 0.08f, 0.01f}, 0.016f, ivory);
        });
    });
    b.OnBoth("ear", [&](Shape& m, float x) { m.In(face, [&] { m.Lump({x * 0.15f, 0.18f, -0.04f}, {0.07f, 0.075f, 0.035f}, 0, Paint(fur * 0.9f, dark), 0.04f); }); });
    b.On("tail", [&](Shape& m) { m.Lump({0, 1.06f, -1.08f}, vec3(0.08f), 0, Paint(fur), 0.1f); });
    b.Legs(0.172f, Paint(fur, dark * 1.2f).Soft(0.5f), Paint(fur * 0.82f, dark * 0.9f), Feet::Paws);
    // Three claws for each front paw, 0.08 apart and 0.28 ahead of the joint. Both sides read the
    // left paw's place and mirror its x, which fits only as long as the two paws stand level with
    // each other.
    b.OnBoth("paw", [&](Shape& m, float x) { for (int i = -1; i <= 1; i++) AddThorn(m, vec3(b.At("paw.l").x * x + 0.08f * float(i), 0.07f, b.At("paw.l").z + 0.28f), {0, -0.05f, 0.13f + 0.05f * way}, 0.03f, ivory); });
    return b.Finish(0.94f + 0.16f * way);
}

// The crawler's arms stand out like a spider's.
static void CrawlerArms(Beast& b, int tier, vec3 skin, vec3 shirt)
{
    const float way = Way(tier, 1), w = 0.058f + 0.016f * way;
    // Both are given for the left arm and mirrored by out. The elbow is farther out than the
    // wrist, 0.41 against 0.32, which makes the spider's bend.
    const vec3 elbow(0.41f, 0.42f, 0.04f), wrist(0.32f, 0.1f, 0.16f);
    // The sides are std::string and not plain literals, because "arm" + side would not compile
    // with two literals.
    for (const std::string side : {".l", ".r"})
    {
        // The shoulder is read from the joint and so already has the sign of its side. Only
        // offsets from it are multiplied by out; doing that to the shoulder itself would move the
        // right arm over to the left.
        const vec3 out(side == ".l" ? 1 : -1, 1, 1), shoulder = b.At("arm" + side);
        // Build has no place in its list for these bent arms, so the elbow and wrist joints are
        // set by hand to the same points that the lofts below use. Without it the arms would bend
        // beside their visible elbows.
        b.shape.joints[size_t(b.shape.JointNumber("forearm" + side))].at = elbow * out;
        b.shape.joints[size_t(b.shape.JointNumber("paw" + side))].at = wrist * out;
        // The first ring is 0.07 inside the shoulder, within the trunk, and the forearm below
        // starts a little above the elbow, so both joints can turn without a gap.
        b.On("arm" + side, [&](Shape& m) { m.Loft({{shoulder - vec3(0.07f, 0, 0) * out, w * 1.1f, w * 1.2f}, {shoulder, w * 1.4f, w * 1.45f}, {elbow * out, w * 0.95f, w * 0.95f}}, 6, Paint(shirt, shirt * 0.8f), {0, 0, 1}); });
        b.On("forearm" + side, [&](Shape& m) { m.Loft({{(elbow + vec3(0, 0.03f, 0)) * out, w * 0.95f, w}, {mix(elbow, wrist, 0.4f) * out, w * 1.1f, w * 1.15f}, {wrist * out, w * 0.68f, w * 0.72f}},
            6, Paint(skin * 1.05f, skin * 0.75f), {0, 0, 1}); });
        b.On("paw" + side, [&](Shape& m) {
            m.Loft({{(wrist + vec3(0, 0.02f, -0.05f)) * out, w * 0.75f, w * 0.7f}, {(wrist + vec3(0, -0.04f, 0.06f)) * out, w * 1.7f, w * 0.6f},
                {(wrist + vec3(0, -0.065f, 0.13f)) * out, w * 1.4f, w * 0.4f}}, 6, Paint(skin * 1.05f, skin * 0.8f), {0, 1, 0});
            for (int i = -1; i <= 1; i++) AddThorn(m, (wrist + vec3(0.055f * float(i), -0.055f, 0.11f)) * out, vec3(0.05f * float(i), -0.025f, 0.15f + 0.07f * way) * out, 0.027f, Paint(Hex(0x3A2F38)));
        });
    }
}
// One of its legs trails behind it, the other has become roots.
static void CrawlerLegs(Beast& b, int tier, vec3 skin)
{
    const float way = Way(tier, 1);
    Shape& m = b.shape;
    // Remembers where the legs begin, for the Hang at the end. Everything added to the shape
    // between the two lines is moved by the tail's joints.
    size_t legs = m.triangles.size();
    const Paint cloth(Dim(Hex(0x6A5F58), tier), Dim(Hex(0x4C4440), tier));
    m.Loft({{{-0.08f, 0.15f, -0.46f}, 0.095f, 0.09f}, {{-0.14f, 0.1f, -0.7f}, 0.078f, 0.076f}, {{-0.13f, 0.08f, -0.9f}, 0.066f, 0.064f}}, 6, cloth, {0, 1, 0});
    m.Loft({{{-0.13f, 0.08f, -0.86f}, 0.055f, 0.052f}, {{-0.21f, 0.06f, -1.2f}, 0.042f, 0.042f}}, 6, Paint(skin * 0.95f, skin * 0.7f), {0, 1, 0});
    m.Loft({{{-0.2f, 0.06f, -1.16f}, 0.056f, 0.05f}, {{-0.25f, 0.05f, -1.36f}, 0.05f, 0.036f}}, 6, Paint(Hex(0x3B322C)), {0, 1, 0});
    m.Loft({{{0.08f, 0.15f, -0.46f}, 0.095f, 0.09f}, {{0.14f, 0.1f, -0.68f}, 0.085f, 0.08f}}, 6, cloth, {0, 1, 0});
    // tier / 2 is a whole-number division: three roots at tier 1, four at 2 and 3, five at 4 and
    // 5.
    for (int i = 0; i < 3 + tier / 2; i++)
    {
        // Bend and reach are drawn anew for each root, so no two need be alike. A reach of 1 puts
        // the tip at z -1.14, while the foot at -0.64 stays inside the stump, which ends at -0.68.
        float x = 0.09f + 0.035f * float(i), bend = m.dice(-0.05f, 0.18f), reach = m.dice(0.75f, 1.1f) * (1 + 0.35f * way);
        m.Loft({{{x, 0.11f, -0.64f}, 0.045f, 0.045f}, {{x * 1.3f, 0.05f, -0.64f - 0.22f * reach}, 0.034f, 0.034f},
            {{x * 1.4f + bend, 0.025f, -0.64f - 0.5f * reach}, 0.004f, 0.004f}}, 4, Paint(tint::bloom * 1.1f, tint::bloom * 0.65f).Jitter(0.1f), {0, 1, 0}, false);
    }
    // The legs are dragged and take no steps, so the two tail joints move them. The border of
    // -0.84 is the z of the eighth place in Crawler's list; change both together.
    m.Hang(legs, [](vec3 p) { return p.z > -0.84f ? "tail" : "tailtip"; });
}
// The crawler: a person who walks on arms that are too long.
static Shape Crawler(int tier)
{
    // Its hips are on the ground, but the joint that moves them is as high as a wolf's, so that its steps are as long.
    Beast b({{0, 0.66f, -0.36f}, {0, 0.6f, -0.16f}, {0, 0.58f, 0.1f}, {0, 0.65f, 0.2f}, {0, 0.75f, 0.29f}, {0, 0.7f, 0.33f}, {0, 0.18f, -0.5f}, {0, 0.1f, -0.84f}, {0.1f, 0.82f, 0.28f},
        {0.21f, 0.59f, 0.1f}, {0.12f, 0.6f, -0.36f}}, 23);
    // One shirt for each tier from 1 to 5, as with the walker.
    const uint32_t shirts[] = {0x8C8A72, 0x80705F, 0x5E707A, 0x76606C, 0x605866};
    const vec3 skin = Dim(Hex(0xA6AD98), tier), shirt = Dim(Hex(shirts[tier - 1]), tier);
    const float way = Way(tier, 1);
    b.OnBack([&](Shape& m) {
        size_t first = m.Loft({{{0, 0.12f, -0.56f}, 0.1f, 0.08f}, {{0, 0.19f, -0.38f}, 0.16f, 0.12f}, {{0, 0.35f, -0.14f}, 0.165f, 0.125f}, {{0, 0.55f, 0.06f}, 0.235f, 0.15f},
            {{0, 0.64f, 0.17f}, 0.12f, 0.1f}}, 8, Paint(shirt * 1.1f, shirt * 0.7f), {0, 1, 0});
        Creep(m, first, 0.1f + 0.4f * way);
        const int bones = 4 + tier;                      // the spine stands out
        for (int i = 0; i < bones; i++)
        {
            // Goes from 0 up to just under 1, so the row stops short of its lowest point. At tier
            // 1 there are five bones, and the last, at 0.8, sits at y 0.354 and z -0.248.
            float down = float(i) / float(bones);
            AddThorn(m, {0, 0.69f - 0.42f * down, 0.04f - 0.36f * down}, vec3(0, 0.09f, -0.09f) * (1 + 1.3f * way), 0.034f + 0.012f * way, tier < 3 ? Paint(skin * 1.2f, skin * 0.8f) : ivory);
        }
        m.In(Move(0.08f, 0.32f, -0.32f) * Turn(-34, 0, -20), [&] { AddBloom(m, 0.2f + 0.28f * way, 5, 4); });
        if (tier >= 3) m.In(Move(-0.13f, 0.62f, -0.02f) * Turn(-34, 0, 24), [&] { AddBloom(m, 0.14f + 0.22f * way, 5, 6); });
    });
    b.On("neck", [&](Shape& m) { m.Loft({{{0, 0.6f, 0.13f}, 0.065f, 0.065f}, {{0, 0.76f, 0.29f}, 0.056f, 0.056f}}, 6, Paint(skin * 0.8f), {0, 0, 1}, false); });
    b.On("head", [&](Shape& m) {
        m.In(Move(0, 0.75f, 0.3f), [&] {
            size_t first = m.Loft({{{0, -0.08f, 0.06f}, 0.06f, 0.055f}, {{0, -0.03f, 0.05f}, 0.1f, 0.105f}, {{0, 0.07f, 0.02f}, 0.13f, 0.145f}, {{0, 0.18f, 0}, 0.125f, 0.14f},
                {{0, 0.26f, -0.01f}, 0.055f, 0.065f}}, 8, Paint(skin * 1.12f, skin * 0.85f).Soft(0.45f));
            // There is no base amount here, unlike on the trunk, so where way is 0 the head gets a
            // Creep of 0.
            Creep(m, first, 0.45f * way);
            for (float x : {-1.0f, 1.0f}) m.Block({x * 0.054f, 0.08f, 0.15f}, {0.024f, 0.019f, 0.014f}, Paint(tint::bud * 1.3f).Glow(1));
            m.Block({0, 0.115f, 0.153f}, {0.095f, 0.013f, 0.02f}, Paint(skin * 0.6f));
        });
    });
    b.On("jaw", [&](Shape& m) { m.Loft({{{0, 0.705f, 0.3f}, 0.085f, 0.05f}, {{0, 0.675f, 0.43f}, 0.06f, 0.032f}}, 6, Paint(skin * 0.85f), {0, 1, 0}); });
    // These two calls stand in for Legs: the arms carry the body and the legs trail. CrawlerLegs
    // comes last, and its Hang starts from its own first triangle, so it leaves the arms as they
    // are.
    CrawlerArms(b, tier, skin, shirt);
    CrawlerLegs(b, tier, skin);
    return b.Finish(0.98f + 0.18f * way);
}

// The lowest tiers must fit the builders: VenomBear reads furs[tier - 3] and so cannot start below
// 3, while Hound is made to bear 2. Mother-bear is the venom bear of tier 5, passed through Lead.
const Recipes venomDeer(InTiers("venom-deer", 3, VenomDeer)), venomBear(InTiers("venom-bear", 3, VenomBear)), crawler(InTiers("crawler", 1, Crawler)),
              hound(InTiers("hound", 2, Hound)), motherBear(InTiers("mother-bear", 5, [](int tier) { return Lead(VenomBear(tier)); }));

}
