/*
 * Builds the models of taken people, one function to a kind, each giving a Shape for the tier it
 * is asked for. A builder picks a Frame, makes a Husk from it and the tier, hangs its own growths
 * on named joints with On, and returns what Finish gives for a size factor that rises with the
 * tier. Parts within On are placed from the joint's own place, with y up and z ahead, so the same
 * numbers mean another spot on another joint. The Recipes at the end tie a name and a number to
 * each builder; array sizes and counts in the builders rest on that number being the lowest tier.
 */
#include "art/models/creatures/Husk.h"

// People whom the Bloom has taken. From afar one knows them by these: the walker's one flower on a bent back, the heavy one's mushrooms,
// the runner's sack, the screamer's blossom for a head, the archer's quills and bow, the warrior's club and horns, the crawler's low arms.
namespace art {

// More tiers bring more parts as well as larger ones: one flower on the back at first, one on the
// head from 2, a second on the back from 3, a thorny arm from 4 and a third on the back at 5.
static Shape Walker(int tier)
{
    // One shirt per tier, found at tier - 1, so tier has to be from 1 to 5; a sixth tier needs a
    // sixth colour.
    const uint32_t shirts[] = {0x8B917F, 0x8A7767, 0x6A7C88, 0x84717C, 0x6E6672};
    // Frame fields left out here keep their defaults, and those given have to stand in the order
    // in which Frame declares them. The limbs factor goes from 0.96 at tier 1 to 1.12 at tier 5.
    Husk body({.limbs = 0.92f + 0.04f * float(tier), .arms = 1.12f, .stoop = 0.13f, .shirt = Hex(shirts[tier - 1])}, tier);
    const float size = 0.3f + 0.07f * float(tier);
    body.On("chest", [&](Shape& m) {
        m.In(Move(0.15f, 0.2f, -0.02f) * Turn(-24, 0, -36), [&] { AddBloom(m, size, 6, 4); });
        if (tier >= 3) m.In(Move(-0.08f, 0.2f, -0.11f) * Turn(-52, 0, 14), [&] { AddBloom(m, size * 0.72f, 5, 6); });
        if (tier >= 5) m.In(Move(0.02f, 0, -0.14f) * Turn(-82), [&] { AddBloom(m, size * 0.62f, 5, 7); });
        m.In(Move(-0.03f, 0.04f, -0.12f), [&] { AddBuds(m, 0.08f, 0.055f, std::min(tier + 1, 4)); });
    });
    if (tier >= 2) body.On("head", [&](Shape& m) { m.In(Move(0.08f, 0.27f, -0.02f) * Turn(-16, 0, -40), [&] { AddBloom(m, 0.1f + 0.035f * float(tier), 4, 9); }); });
    if (tier >= 4)                                       // one arm is all thorns
        body.On("forearm.r", [&](Shape& m) {
            // The forearm hangs down from its joint, so the rings go from y 0.02 to -0.3, widest
            // in the middle.
            m.Loft({{{0, 0.02f, 0}, 0.06f, 0.065f}, {{0, -0.17f, 0}, 0.1f, 0.105f}, {{0, -0.3f, 0}, 0.05f, 0.055f}}, 6, Paint(tint::bloom, tint::bloom * 0.7f).Soft(0.15f));
            // i % 3 - 1 gives -1, 0, 1, -1, 0, so the five thorns step down the outer side in a
            // zigzag and each leans the way it is set off.
            for (int i = 0; i < 5; i++) AddThorn(m, {-0.06f, -0.05f - 0.05f * float(i), 0.03f * float(i % 3 - 1)}, {-0.13f, 0.07f, 0.05f * float(i % 3 - 1)}, 0.026f, ivory);
        });
    return body.Finish(0.97f + 0.03f * float(tier));
}

// The heavy one: mushrooms like those on trees grow out of a back as broad as a barrel, with a small head between them.
static Shape Heavy(int tier)
{
    const Frame frame{.shoulders = 1.5f, .belly = 1.75f, .limbs = 1.65f, .arms = 1.06f, .stoop = 0.2f, .shirt = Hex(0x80786F), .boots = true};
    Husk body(frame, tier);
    const float way = Way(tier, 2);
    body.On("chest", [&](Shape& m) {
        m.Lump({0, 0.08f, -0.12f}, {0.33f, 0.27f, 0.23f}, 1, Paint(tint::bloom * (0.95f - 0.15f * way), tint::bloom * 0.5f).Soft(0.2f).Jitter(0.1f), 0.1f);
        // The shelves come in pairs: i / 2 is a whole-number division that gives the row, and i %
        // 2 the side. Tier 2 has four shelves in two rows; tier 3 has five, the last one alone on
        // the right side of the back.
        const int shelves = 2 + tier;                    // flat and dark above, with a glow below the rim
        for (int i = 0; i < shelves; i++)
        {
            // The 0.06 * side in the Move below sets the two of a pair at unlike heights: in row 0
            // the one at negative x is at 0.34, its partner at 0.46. Each row is 0.19 lower,
            // farther out and a little narrower.
            const float side = i % 2 ? 1.0f : -1.0f, row = float(i / 2), wide = 0.25f + 0.07f * way - 0.02f * row;
            m.In(Move(side * (0.2f + 0.09f * row), 0.4f - 0.19f * row + 0.06f * side, -0.13f - 0.06f * row) * Turn(-12, 0, side * 9), [&] {
                // The underside and the top are two separate lofts that meet in the same ring at y
                // 0, wide * 1.15 by wide. Change that ring in both, or a gap opens at the rim.
                m.Loft({{{0, -0.07f, 0}, wide * 0.3f, wide * 0.3f}, {{0, 0, 0}, wide * 1.15f, wide}}, 8, Paint(tint::bud, tint::bloom * 0.5f).Soft(0).Glow(0.15f), {0, 0, 1}, false);
                m.Loft({{{0, 0, 0}, wide * 1.15f, wide}, {{0, 0.035f, 0}, wide * 0.8f, wide * 0.7f}, {{0, 0.05f, 0}, 0.005f, 0.005f}}, 8, Paint(tint::bloom * 1.25f, tint::bloom * 0.9f).Soft(0).Jitter(0.1f), {0, 0, 1}, false);
            });
        }
        m.In(Move(0.24f, 0.3f, 0.02f) * Turn(8, 0, -42), [&] { AddBloom(m, 0.24f + 0.14f * way, 5, 3); });
        if (tier >= 4) m.In(Move(-0.25f, 0.29f, 0.02f) * Turn(8, 0, 42), [&] { AddBloom(m, 0.38f, 5, 5); });
    });
    for (float x : {1.0f, -1.0f})                        // fists like stumps
        body.On(x > 0 ? "hand.l" : "hand.r", [&](Shape& m) { m.Lump({0, -0.06f, 0}, vec3(0.11f, 0.14f, 0.12f) * (1 + 0.25f * way), 0, Paint(tint::bloom * 0.9f, tint::bloom * 0.55f).Soft(0.1f), 0.1f); });
    // Tier 2, the lowest of this kind, gets 1.04, and tier 5 gets 1.16.
    return body.Finish(1.04f + 0.04f * float(tier - 2));
}

// The runner: the sack on its back will burst.
enum class Sacks { Closed, Swollen, Burst };
// One builder serves all three states, so that they share frame, tier steps and final size, and
// only the growths on the back differ.
static Shape Runner(int tier, Sacks sacks)
{
    const bool swollen = sacks == Sacks::Swollen, burst = sacks == Sacks::Burst;
    const Frame frame{.shoulders = 0.86f, .belly = 0.78f, .limbs = 0.86f, .stoop = 0.27f, .shirt = Hex(0x9C8C78), .legs = Hex(0x6C5A4C)};
    Husk body(frame, tier);
    // Swelling makes the whole growth 1.42 times as large, petals included, because the factor
    // goes into the Grow around it. The glow is the base that the smaller sacks take a share of.
    const float way = Way(tier, 2), size = (1.08f + 0.3f * way) * (swollen ? 1.42f : 1.0f), glow = swollen ? 0.7f : 0.08f;
    body.On("chest", [&](Shape& m) {
        m.In(Move(0, 0.2f, -0.2f) * Grow(size), [&] {
            // Every sack goes through here, so a burst runner has as many rags as it had sacks. In
            // that state detail and shine are not used; the rag hangs at 0.6 of the sack's
            // distance and is turned by its x, so a sack at 0.2 gives a rag turned by 60 degrees.
            auto bag = [&](vec3 at, float radius, int detail, float shine) {
                if (burst)                               // a rag hangs where it was
                    return m.In(Move(at * 0.6f) * Turn(70, at.x * 300), [&] { m.Petal(radius * 1.3f, radius * 0.8f, 0.6f, Paint(tint::bud * 0.5f, tint::bloom * 0.5f).Jitter(0.1f), -0.3f); });
                m.Lump(at, vec3(radius), detail, Paint(tint::bud * (swollen ? 1.1f : 0.92f), swollen ? tint::bud : tint::bloom).Soft(0.55f).Glow(shine).Jitter(0.08f), 0.06f);
            };
            bag({0, 0.06f, -0.05f}, 0.26f, 1, glow);
            bag({0.2f, -0.08f, 0}, 0.17f, 0, glow * 0.6f);
            bag({-0.19f, 0.02f, 0}, 0.18f, 0, glow * 0.6f);
            // Three sacks are there at each tier, and one more comes at 3, 4 and 5, which makes
            // six at the top.
            if (tier >= 3) bag({0.1f, 0.28f, 0.02f}, 0.15f, 0, glow * 0.7f);
            if (tier >= 4) bag({-0.14f, 0.25f, -0.06f}, 0.14f, 0, glow * 0.7f);
            if (tier >= 5) bag({0, -0.21f, -0.08f}, 0.18f, 0, glow * 0.7f);
            // Six petals stand 60 degrees apart round the foot of the sacks. The last Turn opens
            // this cup: 60 when closed, 84 when swollen, 110 when burst, so that they fold back
            // past the level.
            for (int i = 0; i < 6; i++) m.In(Turn(0, float(i) * 60) * Move(0, -0.27f, 0.06f) * Turn(swollen ? 84 : burst ? 110 : 60), [&] { m.Petal(0.5f, 0.2f, -1.9f, Paint(tint::bloom * 1.1f,
                tint::bloom * 0.5f).Soft(0.2f).Jitter(0.1f), -0.4f); });
            // Steps of 1.6 radians are close to a quarter turn, so four buds make a ring of radius
            // 0.15. The test for burst is part of the loop's condition and leaves them all out, as
            // there is no sack to carry them.
            for (int i = 0; i < 4 && !burst; i++) m.Lump({std::cos(1.6f * float(i)) * 0.15f, 0.08f + std::sin(1.6f * float(i)) * 0.15f, -0.25f}, vec3(0.045f), 0, Paint(tint::bud * 1.35f).Glow(0.25f), 0);
        });
    });
    return body.Finish(0.93f + 0.03f * float(tier - 2));
}

// The blossom takes the place of the face, which the frame turns off. The same builder also makes
// the cantor, so changes here reach both.
static Shape Screamer(int tier)
{
    const Frame frame{.shoulders = 0.84f, .belly = 0.86f, .limbs = 0.82f, .arms = 1.22f, .stoop = 0.06f, .shirt = Hex(0xA39B8E), .face = false};
    Husk body(frame, tier);
    const float way = Way(tier, 3), size = 1 + 0.28f * way;
    // Tier 3 has 7 petals, tier 4 has 9 and tier 5 has 11. The angles below are worked out from
    // this number, so the wheel stays even.
    const int petals = 7 + 2 * (tier - 3);
    body.On("head", [&](Shape& m) {
        // The wheel is built lying flat round the y axis and then tipped ahead by 62 degrees. Grow
        // stands last and so acts first: it makes the wheel larger without moving its middle.
        m.In(Move(0, 0.14f, 0.02f) * Turn(62) * Grow(size), [&] {                                  // a wheel of petals that looks ahead
            for (int i = 0; i < petals; i++)
            {
                float turn = 360.0f * float(i) / float(petals);
                m.In(Turn(0, turn) * Turn(74), [&] { m.Petal(0.6f, 0.34f, 0.45f, Paint(tint::bloom * (1.35f - 0.25f * way), tint::bloom * 0.75f).Soft(0.25f).Jitter(0.09f).Glow(0.03f), -0.35f); });
                // The small petals are half a step on, so they fill the gaps: with 7 petals a step
                // is about 51.4 degrees and the shift about 25.7. Their smaller tilt makes them
                // stand up more than the outer ones.
                m.In(Turn(0, turn + 180.0f / float(petals)) * Turn(52), [&] { m.Petal(0.34f, 0.18f, 0.3f, Paint(tint::bud * 1.1f, tint::bloom).Soft(0.3f).Glow(0.4f), -0.3f); });
            }
            m.Lump({0, -0.04f, 0}, {0.24f, 0.14f, 0.24f}, 0, Paint(tint::bloom * 0.8f, tint::bloom * 0.6f).Soft(0.3f), 0.1f);
            m.Lump({0, 0.08f, 0}, {0.13f, 0.06f, 0.13f}, 0, Paint(Hex(0x2C1226)), 0);          // the mouth
            // Steps of 1.26 radians are about a fifth of a turn. The second vector points up and
            // back to the middle, so the five thorns close over the mouth like teeth.
            for (int i = 0; i < 5; i++) AddThorn(m, vec3(std::sin(1.26f * float(i)), 1, std::cos(1.26f * float(i))) * 0.12f, vec3(-std::sin(1.26f * float(i)) * 0.05f, 0.1f, -std::cos(1.26f * float(i)) * 0.05f), 0.022f, ivory);
        });
    });
    // Hang is told only where to start, so the count is taken just before the skirt is added, and
    // Hang is called before anything else is. Parts added between the two would be tied to the
    // hips as well.
    size_t robe = body.shape.triangles.size();
    body.shape.Skirt(0.52f, 0.6f, 0.34f, 8, Paint(Dim(frame.shirt, tier) * 0.95f, Dim(frame.shirt, tier) * 0.55f).Jitter(0.08f), 0.09f);
    body.shape.Hang(robe, [](vec3) { return "hips"; });
    body.On("chest", [&](Shape& m) { m.In(Move(0, 0.1f, 0.13f), [&] { AddBuds(m, 0.08f, 0.05f, 1 + tier); }); });
    if (tier >= 4)                                       // a second, wilted wheel for a collar
        body.On("neck", [&](Shape& m) {
            // A tilt of 118 degrees is past the level, so these petals droop over the shoulders.
            // There are 7 at tier 4 and 8 at tier 5.
            for (int i = 0; i < 3 + tier; i++) m.In(Turn(0, 360.0f * float(i) / float(3 + tier)) * Turn(118), [&] { m.Petal(0.4f, 0.24f, 0.5f, Paint(tint::bloom * 0.9f, tint::bloom * 0.5f).Jitter(0.1f), 0.3f); });
        });
    return body.Finish(1.03f + 0.04f * float(tier - 3));
}

// The weapons are part of the body here: quills on the chest joint and a bow on the left grip, so
// they move with those joints and need no model of their own.
static Shape Archer(int tier)
{
    const Frame frame{.shoulders = 0.9f, .belly = 0.84f, .limbs = 0.84f, .arms = 1.14f, .stoop = 0.07f, .shirt = Hex(0x5C7358), .face = false};
    Husk body(frame, tier);
    const vec3 hood = Dim(frame.shirt, tier);
    const float way = Way(tier, 3);
    body.On("head", [&](Shape& m) {                      // a pointed hood, and nothing in it but two lights
        m.Loft({{{0, -0.1f, -0.01f}, 0.19f, 0.16f}, {{0, 0.08f, 0}, 0.165f, 0.17f}, {{0, 0.24f, -0.02f}, 0.14f, 0.15f}, {{0, 0.38f, -0.11f}, 0.05f, 0.06f}, {{0, 0.42f, -0.24f}, 0.01f, 0.01f}},
               8, Paint(hood * 1.15f, hood * 0.6f).Soft(0.25f), {0, 0, 1}, false);
        // The dark lump reaches to z 0.175 at its middle, and the lights sit at 0.168, off to the
        // sides where it is already thinner. Set deeper, they would sink into it.
        m.Lump({0, 0.11f, 0.1f}, {0.115f, 0.13f, 0.075f}, 0, Paint(Hex(0x17121B)), 0);
        for (float x : {-1.0f, 1.0f}) m.Block({x * 0.05f, 0.13f, 0.168f}, {0.022f, 0.017f, 0.014f}, Paint(tint::bud * 1.3f).Glow(1));
    });
    body.On("chest", [&](Shape& m) {
        const int quills = 5 + 2 * (tier - 3);
        for (int i = 0; i < quills; i++)                 // arrows grow in a fan
        {
            // Runs from -1 to 1 over the fan: with five quills that is -1, -0.5, 0, 0.5, 1. It
            // divides by quills - 1, so there must be at least two quills, which holds from tier
            // 3, where there are five.
            float side = float(i) / float(quills - 1) * 2 - 1;
            m.In(Move(side * 0.12f, 0.08f, -0.13f) * Turn(-26, 0, -side * 44), [&] {
                m.Loft({{{0, 0, 0}, 0.024f, 0.024f}, {{0, 0.46f + 0.12f * way, 0}, 0.02f, 0.02f}}, 4, Paint(tint::bloom * 1.1f), {0, 0, 1}, false);
                // The tip starts 0.06 below the end of the shaft, and both move up by the same
                // 0.12 * way, so they stay joined at each tier.
                m.Loft({{{0, 0.4f + 0.12f * way, 0}, 0.02f, 0.045f}, {{0, 0.62f + 0.16f * way, 0}, 0.004f, 0.006f}}, 4, Paint(tint::bud * 1.15f, tint::bud * 0.9f).Glow(0.3f));
            });
        }
        if (tier >= 4) m.In(Move(0.17f, 0.2f, 0) * Turn(0, 0, -50), [&] { AddBloom(m, 0.26f + 0.1f * way, 5, 3); });
    });
    body.On("grip.l", [&](Shape& m) {                    // the bow has grown into the hand
        // Half the length of the bow, which lies along z through the hand. All its rings and the
        // two thorns are placed by it, so it can be changed alone.
        const float l = 0.62f + 0.12f * way;
        m.Loft({{{0, 0.22f, -l}, 0.012f, 0.012f}, {{0, -0.04f, -l * 0.62f}, 0.028f, 0.028f}, {{0, -0.08f, 0}, 0.036f, 0.036f}, {{0, -0.04f, l * 0.62f}, 0.028f, 0.028f}, {{0, 0.22f, l}, 0.012f, 0.012f}},
               5, Paint(tint::bloom * 1.25f).Soft(0.2f), {1, 0, 0});
        for (float z : {-1.0f, 1.0f}) AddThorn(m, {0, -0.05f, z * l * 0.5f}, {0, -0.13f - 0.06f * way, z * 0.1f}, 0.026f, ivory);
    });
    return body.Finish(0.99f + 0.035f * float(tier - 3));
}

// Made for tiers 4 and 5, and used for the foreman too. The load is uneven on purpose of shape:
// club and bark plates on the right, road sign on the left.
static Shape Warrior(int tier)
{
    const Frame frame{.shoulders = 1.5f, .belly = 1.08f, .limbs = 1.3f, .stoop = 0.1f, .shirt = Hex(0x6D7780), .boots = true};
    Husk body(frame, tier);
    const float way = Way(tier, 4);
    body.On("forearm.r", [&](Shape& m) {                 // an arm that has become a club
        // The growth is measured from the elbow, where this joint has its origin, so a larger club
        // gets longer downwards and stays on the arm.
        m.In(Grow(1 + 0.2f * way), [&] {
            m.Loft({{{0, 0.08f, 0}, 0.1f, 0.1f}, {{0, -0.12f, 0}, 0.13f, 0.14f}, {{0, -0.36f, 0}, 0.23f, 0.24f}, {{0, -0.56f, 0.02f}, 0.23f, 0.24f}, {{0, -0.68f, 0.02f}, 0.1f, 0.11f}}, 7,
                   Paint(tint::bloom * 0.8f, tint::bloom * 1.15f).Soft(0.12f).Jitter(0.1f));
            for (int i = 0; i < 9; i++)
            {
                // Each thorn is 2.2 radians, about 126 degrees, on from the last, and the heights
                // repeat as -0.34, -0.46, -0.58, so nine thorns spread over the club without
                // forming rows. Their feet are at about 0.2 from the middle, inside its radius of
                // about 0.23, so none floats.
                float turn = 2.2f * float(i), y = -0.34f - 0.12f * float(i % 3);
                AddThorn(m, {std::sin(turn) * 0.19f, y, std::cos(turn) * 0.2f}, {std::sin(turn) * 0.2f, -0.03f, std::cos(turn) * 0.2f}, 0.055f, ivory);
            }
            m.Lump({-0.12f, -0.4f, 0.18f}, vec3(0.07f), 0, Paint(tint::bud).Glow(0.8f), 0);
            m.Lump({0.1f, -0.24f, 0.13f}, vec3(0.05f), 0, Paint(tint::bud).Glow(0.8f), 0);
        });
    });
    body.On("head", [&](Shape& m) {                      // a helmet of bark with two horns and a comb
        m.Loft({{{0, 0.16f, 0}, 0.15f, 0.165f}, {{0, 0.27f, 0}, 0.14f, 0.15f}, {{0, 0.38f, -0.02f}, 0.04f, 0.05f}}, 8, Paint(tint::bloom * 1.2f, tint::bloom * 0.75f).Soft(0.1f), {0, 0, 1}, false);
        for (float x : {-1.0f, 1.0f})
            m.Loft({{{x * 0.12f, 0.2f, 0.02f}, 0.05f, 0.05f}, {{x * (0.26f + 0.05f * way), 0.23f, 0.03f}, 0.04f, 0.04f}, {{x * (0.32f + 0.1f * way), 0.44f + 0.1f * way, 0.05f}, 0.004f, 0.004f}}, 5, ivory, {0, 0, 1});
        AddThorn(m, {0, 0.3f, 0.06f}, {0, 0.24f, -0.12f}, 0.05f, Paint(tint::bud).Glow(0.3f));
    });
    body.On("arm.l", [&](Shape& m) {                     // a dented road sign for a shoulder piece
        m.In(Move(0.03f, 0.1f, 0) * Turn(0, 0, -18), [&] {
            m.Block({0, 0, 0}, {0.15f, 0.025f, 0.17f}, Paint(tint::rust * 1.1f, tint::rust * 0.7f), 0.012f);
            m.Block({0.02f, 0.03f, 0}, {0.1f, 0.012f, 0.035f}, Paint(Hex(0xC9BFA6)));
        });
    });
    body.On("arm.r", [&](Shape& m) {                     // plates of bark over the other one
        // Four plates at tier 4 and six at tier 5. Each is farther out, lower and 17 degrees
        // steeper than the one before, from 10 degrees to 61 for the fourth, so they lap round the
        // shoulder.
        for (int i = 0; i < 4 + 2 * (tier - 4); i++)
            m.In(Move(0.05f - 0.055f * float(i), 0.11f - 0.035f * float(i), 0) * Turn(0, 0, 10 + 17 * float(i)), [&] { m.Block({0, 0, 0}, {0.07f, 0.03f, 0.17f - 0.012f * float(i)},
                Paint(tint::bloom * (1.3f - 0.1f * float(i)), tint::bloom * 0.7f)); });
    });
    body.On("chest", [&](Shape& m) {
        if (tier >= 5) m.In(Move(0.04f, 0.16f, -0.14f) * Turn(-46), [&] { AddBloom(m, 0.46f, 7, 12); });
        else m.In(Move(0.04f, 0.16f, -0.14f) * Turn(-46), [&] { AddBloom(m, 0.3f, 5, 12); });
    });
    return body.Finish(1.07f + 0.07f * way);
}

// The number is the lowest tier and must fit the builder: Walker reads shirts[tier - 1], so 1 is
// the least it can take. Foreman and cantor are the warrior and the screamer at tier 5, passed
// through Lead. Runner takes a second argument, so small lambdas fix the state of the sacks.
const Recipes walker(InTiers("walker", 1, Walker)), heavyWalker(InTiers("heavy-walker", 2, Heavy)), screamer(InTiers("screamer", 3, Screamer)),
              archer(InTiers("archer", 3, Archer)), warrior(InTiers("warrior", 4, Warrior)),
              foreman(InTiers("foreman", 5, [](int tier) { return Lead(Warrior(tier)); })), cantor(InTiers("cantor", 5, [](int tier) { return Lead(Screamer(tier)); })),
              runner(InTiers("runner", 2, [](int tier) { return Runner(tier, Sacks::Closed); })),
              swollenRunner(InTiers("runner-swollen", 2, [](int tier) { return Runner(tier, Sacks::Swollen); })),
              burstRunner(InTiers("runner-burst", 2, [](int tier) { return Runner(tier, Sacks::Burst); }));

}
