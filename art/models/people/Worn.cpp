/*
 * Builds the meshes of dressed people and of the caps, coats, leggings, boots, packs and belts
 * that go on them, and lists each under a name with a function that makes it. A wearable starts
 * from a Fitting, a body emptied of triangles that keeps its joints, and a function such as Cap or
 * Coat hangs parts on those joints by tier. Bare cuts the player's body into four parts by joint.
 * Wearing lays a piece over one of these, which works because body and piece are built from the
 * same Look and share their joint numbers.
 */
#include "art/models/creatures/Creatures.h"
#include "art/models/Parts.h"
#include "art/models/people/Figure.h"

// What people put on, each piece by itself and on the same skeleton, so that any mixture can be worn over any body.
// Pieces leave the coat's sleeves and hem free: the player stays yellow in every armour, and other survivors don't.
namespace art {
namespace {

// The colours of a tier's gear, and of its trimmings.
struct Gear { vec3 light, dark, trim; };
// The dark tone is 70% of the material's dark and 30% of its base, so shaded sides keep some of
// the material's own colour.
Gear Of(const Stuff& stuff, uint32_t trim) { return {stuff.light, mix(stuff.dark, stuff.base, 0.3f), Hex(trim)}; }
// Indexed by tier - 1, so a tier must be from 1 to 5; 0 would read before the array.
const Gear tiers[] = {Of(stuff::straw, 0x6E5A38), Of(stuff::leather, 0xDFD2B6), Of(stuff::iron, 0x8E4A2E), Of(stuff::steel, 0x33506A), Of(stuff::alloy, 0xD2F5EC)};

// Gives the build for both the drawn body and the armour's Fitting. Change girth or height here
// and both follow; change them anywhere else and the armour no longer fits.
Look BodyOf(bool woman)
{
    Look look;
    look.girth = woman ? 0.92f : 1.06f;
    if (!woman) return look;
    look.skin = Hex(0xB88263);
    look.hair = Hex(0x6B3320);
    look.scarf = Hex(0x8C3F38);
    look.legs = Hex(0x5B4E48);
    look.hairstyle = Hair::Tail;
    look.height = 0.97f;
    return look;
}
// The four colours replace those from BodyOf, while legs, boots, hairstyle and size stay as BodyOf
// gives them.
Shape Somebody(bool woman, uint32_t coat, uint32_t scarf, uint32_t hair, uint32_t skin)
{
    Look look = BodyOf(woman);
    look.coat = Hex(coat);
    look.scarf = Hex(scarf);
    look.hair = Hex(hair);
    look.skin = Hex(skin);
    // The look must be complete here, since the constructor takes it and later changes to the
    // local `look` don't reach the figure.
    Figure figure(look);
    // The coat's skirt hangs on the hips and below on both legs, so that it opens with each step. It shows under every armour.
    const float g = look.girth, length = woman ? 0.37f : 0.28f, flare = woman ? 0.31f : 0.275f;
    // Remembers where the skirt's triangles begin, so that Hang below gives new joints to the
    // skirt alone and leaves the rest of the body as it is.
    const size_t skirt = figure.shape.triangles.size();
    figure.At("hips", Figure::Waist, [&] {
        figure.shape.Loft({{{0, 0.005f, 0}, 0.196f * g, 0.16f * g}, {{0, -0.05f, 0}, 0.24f * g, 0.205f * g}, {{0, -0.13f, 0}, 0.254f * g, 0.212f * g},
                                   {{0, -length, 0}, flare * g, flare * 0.78f * g}}, 12,
                          Paint(look.coat, look.coat * 0.76f), {0, 0, 1}, false);
    });
    // The skirt was added on the hips; this divides its corners. Its rings lie at 0.995, 0.94,
    // 0.86 and 0.99 - length, all times the height. With the limit at 0.85 the upper three stay on
    // the hips, and only the lowest ring, at 0.71 for a man or 0.62 for a woman, goes to the thigh
    // on its side. The limit is scaled by the height too, or it would cut a shorter body at
    // another ring.
    figure.shape.Hang(skirt, [&](vec3 p) { return p.y > 0.85f * look.height ? "hips" : Figure::Of("thigh", p.x > 0 ? 1.0f : -1.0f); });
    // Finish moves the shape out of the figure, so it must be the last use of it.
    return figure.Finish();
}

// A piece of armour, made to fit a body that isn't drawn. `g` is the body's girth.
struct Fitting
{
    Figure figure;
    float g;
    // Only the triangles are cleared. The joints must stay, because At looks them up by name and
    // the finished piece refers to them by number.
    explicit Fitting(bool woman) : figure(BodyOf(woman)), g(BodyOf(woman).girth) { figure.shape.triangles.clear(); }

    template<class F> void At(const std::string& joint, vec3 place, F add) { figure.At(joint, place, [&] { add(figure.shape); }); }
    // The joint is the chest but the origin is the waist, so heights in Coat and Pack count from
    // 0.99: a y of 0.4 is 1.39 on the body, before its height is applied.
    template<class F> void Chest(F add) { At("chest", Figure::Waist, add); }
    // Sizes in Cap are multiplied by 1.17 about the head's origin, then by the body's height. A y
    // of 0.2 there ends up 0.234 above the origin at 1.49.
    template<class F> void Head(F add) { At("head", Figure::Head, [&](Shape& m) { m.In(Grow(1.17f), [&] { add(m); }); }); }
    // Adds parts to both arms; x is 1 on the left and -1 on the right.
    template<class F> void Arms(const char* part, F add)
    {
        // Only "arm" starts at the shoulder; any other part name starts at the elbow. `add` runs
        // once for each side and must mirror its own offsets and turns with x.
        for (float x : {1.0f, -1.0f}) At(Figure::Of(part, x), std::string(part) == "arm" ? figure.Shoulder(x) : figure.Elbow(x), [&](Shape& m) { add(m, x); });
    }
    template<class F> void Legs(const char* part, F add)
    {
        // Heights of the hip, knee and ankle ends of the leg. Any name but "thigh" and "shin" gets
        // the 0.1 of the foot. Like the shoulders, the legs stand further apart on a wider body.
        const float down = std::string(part) == "thigh" ? 0.91f : std::string(part) == "shin" ? 0.49f : 0.1f;
        for (float x : {1.0f, -1.0f}) At(Figure::Of(part, x), {x * 0.105f * g, down, 0}, [&](Shape& m) { add(m, x); });
    }
};

// Head gear for tiers 1 to 5; `default` is tier 5. Sizes don't use the girth, so both bodies get
// the same cap apart from the scale of their height.
void Cap(Fitting& f, int tier)
{
    const Gear& s = tiers[tier - 1];
    const Paint main(s.light * 1.05f, s.dark);
    f.Head([&](Shape& m) {
        // All caps cover the hair completely.
        auto bowl = [&](float low, float wide, float top, const Paint& paint) {
            // Goes straight up to 55% of the height, narrows at 86% and almost closes at the top.
            // With low 0.2 and top 0.39 the rings lie at 0.2, 0.305, 0.363 and 0.4. It is slightly
            // deeper than wide, since heads are longer from front to back.
            m.Loft({{{0, low, 0}, wide, wide * 1.06f}, {{0, mix(low, top, 0.55f), 0.002f}, wide, wide * 1.07f}, {{0, mix(low, top, 0.86f), 0}, wide * 0.76f, wide * 0.86f},
                {{0, top + 0.01f, -0.01f}, wide * 0.2f, wide * 0.24f}}, 9, paint.Soft(0.3f));
        };
        switch (tier)
        {
        case 1:                                          // a pointed hat of reed
            m.Loft({{{0, 0.235f, 0}, 0.29f, 0.29f}, {{0, 0.25f, 0}, 0.28f, 0.28f}, {{0, 0.36f, 0}, 0.12f, 0.12f}, {{0, 0.43f, -0.01f}, 0.012f, 0.012f}}, 12, main.Soft(0.1f).Jitter(0.1f));
            // The band must follow the slope of the hat and lie just outside it. At 0.3 the cone's
            // radius is about 0.207 and the band's 0.208; at 0.322 they are about 0.175 and 0.178.
            // If the cone changes, the band has to change with it.
            m.Loft({{{0, 0.3f, 0}, 0.208f, 0.208f}, {{0, 0.322f, 0}, 0.178f, 0.178f}}, 12, Paint(s.trim), {0, 0, 1}, false);
            break;
        case 2:                                          // a lined cap with flaps over the ears
            bowl(0.2f, 0.158f, 0.39f, main);
            // The lining is 0.006 wider than the bowl's 0.158 at its lower edge, so it shows as a
            // rim instead of sinking into the cap.
            m.Loft({{{0, 0.19f, 0}, 0.164f, 0.17f}, {{0, 0.245f, 0}, 0.168f, 0.175f}}, 9, Paint(s.trim, s.trim * 0.8f).Jitter(0.1f), {0, 0, 1}, false);
            for (float x : {-1.0f, 1.0f}) m.Block({x * 0.152f, 0.12f, -0.01f}, {0.018f, 0.085f, 0.055f}, Paint(s.dark * 1.2f), 0, {1, 1.2f});
            break;
        case 3:                                          // a pot with a brim
            bowl(0.2f, 0.158f, 0.4f, main);
            m.Loft({{{0, 0.215f, 0}, 0.235f, 0.24f}, {{0, 0.235f, 0}, 0.17f, 0.176f}}, 10, Paint(s.light * 0.85f, s.dark * 0.8f).Soft(0));
            m.Block({0, 0.3f, 0}, {0.016f, 0.1f, 0.15f}, Paint(s.trim), 0, {1, 0.4f});
            break;
        case 4:                                          // covers neck and cheeks, with a comb
            bowl(0.19f, 0.163f, 0.41f, main);
            // The rings are set back on z, so the guard hangs lower behind the neck and stays
            // clear of the face.
            m.Loft({{{0, 0.03f, -0.075f}, 0.175f, 0.13f}, {{0, 0.2f, -0.025f}, 0.166f, 0.15f}}, 9, Paint(s.light * 0.9f, s.dark), {0, 0, 1}, false);
            m.Block({0, 0.375f, -0.01f}, {0.02f, 0.075f, 0.17f}, Paint(s.light * 1.1f, s.dark), 0, {0.7f, 0.75f});
            m.Block({0, 0.235f, 0.165f}, {0.12f, 0.02f, 0.025f}, Paint(s.trim));
            break;
        default:                                         // edges, a visor, two fins that rise behind
            bowl(0.17f, 0.166f, 0.4f, main);
            m.Loft({{{0, 0.02f, -0.06f}, 0.18f, 0.15f}, {{0, 0.19f, -0.02f}, 0.17f, 0.16f}}, 7, Paint(s.dark * 1.2f, s.dark * 0.8f).Soft(0), {0, 0, 1}, false);
            m.Block({0, 0.2f, 0.15f}, {0.125f, 0.04f, 0.035f}, Paint(s.trim, s.light), 0.012f);
            // The move comes first in the product, so each fin turns about its own foot at the
            // side of the helmet. The sideways lean is multiplied by -x to make the two mirror
            // each other.
            for (float x : {-1.0f, 1.0f}) m.In(Move(x * 0.165f, 0.24f, -0.03f) * Turn(-58, 0, -x * 10), [&] { m.Block({0, 0.06f, 0}, {0.018f, 0.12f, 0.05f}, Paint(s.light * 1.1f, s.dark), 0, {1, 0.3f}); });
        }
    });
}

// The shoulders of a coat, which are larger in higher tiers.
void Shoulders(Fitting& f, int tier)
{
    const Gear& s = tiers[tier - 1];
    const float g = f.g;
    const Paint main(s.light, s.dark);
    f.Arms("arm", [&](Shape& m, float x) {
        // The base radius before girth grows from 0.108 at tier 2 to 0.132 at tier 5. Coat doesn't
        // call this for tier 1.
        const float w = (0.092f + 0.008f * float(tier)) * g;
        if (tier == 2) m.Lump({x * 0.01f, 0.015f, 0}, {w, w * 0.75f, w}, 0, main, 0.02f);
        else
            for (int i = 0; i < 2; i++)
                m.In(Move(x * (0.01f + 0.016f * float(i)), 0.055f - 0.058f * float(i), 0) * Turn(0, 0, -x * (16 + 14 * float(i))), [&] {
                    // Two plates overlap like scales. The first sits on top, tilted by 16 degrees
                    // and lighter; the second lies 0.058 lower and 0.016 further out, tilted by
                    // 30, so that its edge shows below the first.
                    m.Loft({{{0, -0.045f, 0}, w * 1.18f, w * 1.2f}, {{0, 0.01f, 0}, w, w * 1.05f}, {{0, 0.045f, 0}, w * 0.4f, w * 0.5f}},
                        tier == 5 ? 6 : 8, i ? main : Paint(s.light * 1.1f, s.dark * 1.1f).Soft(tier == 4 ? 0.5f : 0));
                });
        if (tier == 5) m.In(Move(x * 0.05f, 0.09f, 0) * Turn(0, 0, -x * 26), [&] { m.Block({0, 0.045f, 0}, {0.02f, 0.075f, 0.09f}, Paint(s.trim, s.light), 0, {1, 0.3f}); });
    });
    // The guard covers only 0.11 to 0.2 below the elbow, and the sleeve shows above it.
    if (tier >= 3) f.Arms("forearm", [&](Shape& m, float) { m.Loft({{{0, -0.11f, 0.002f}, 0.079f * g, 0.081f * g}, {{0, -0.2f, 0}, 0.068f * g, 0.07f * g}}, 7, main, {0, 0, 1}); });
}

void Coat(Fitting& f, int tier)
{
    const Gear& s = tiers[tier - 1];
    const float g = f.g;
    const Paint main(s.light, s.dark);
    // A shell around the trunk, open at the sleeves.
    auto shell = [&](Shape& m, float low, float high, float out, const Paint& paint) {
        auto ring = [&](float y) {
            // Half the trunk's width at height y, in four straight pieces that meet without a
            // step: 0.228 at -0.14, 0.18 at the waist (0.04), 0.202 at 0.2, 0.226 at the chest
            // (0.36) and 0.12 at 0.48. At y = 0.3 it gives 0.202 + 0.024 * 0.1 / 0.16 = 0.217.
            // When changing a value, change it in both pieces that share it.
            float wide = y < 0.04f ? mix(0.228f, 0.18f, (y + 0.14f) / 0.18f) : y < 0.2f ? mix(0.18f, 0.202f, (y - 0.04f) / 0.16f) : y < 0.36f ? mix(0.202f, 0.226f, (y - 0.2f) / 0.16f) : mix(0.226f, 0.12f, (y - 0.36f) / 0.12f);
            // `out` is the gap to the body and is added to width and depth alike. The depth is
            // otherwise 74% of the width, with a little extra near the neck.
            return Ring{{0, y, 0}, (wide + out) * g, (wide * 0.74f + out + (y > 0.4f ? 0.02f : 0)) * g};
        };
        // Only four heights are sampled, so a bend of the profile between two rings is cut
        // straight. From 0 to 0.44 they are 0, 0.145, 0.308 and 0.44, which passes over the waist
        // at 0.04.
        m.Loft({ring(low), ring(mix(low, high, 0.33f)), ring(mix(low, high, 0.7f)), ring(high)}, 10, paint, {0, 0, 1}, false);
    };
    f.Chest([&](Shape& m) {
        switch (tier)
        {
        case 1:                                          // a mantle and an apron of reed
            shell(m, 0.05f, 0.4f, 0.016f, main.Jitter(0.12f));
            m.Loft({{{0, 0.555f, -0.01f}, 0.12f, 0.11f}, {{0, 0.515f, 0}, 0.25f * g, 0.185f}, {{0, 0.44f, 0}, 0.345f * g, 0.23f},
                {{0, 0.31f, 0}, 0.375f * g, 0.255f}}, 12, Paint(s.light * 1.08f, s.dark * 1.1f).Jitter(0.12f), {0, 0, 1}, false);
            // Flattens the round skirt to 70% from front to back, to match a trunk that is wider
            // than it is deep.
            m.In(Grow(1, 1, 0.7f), [&] { m.Skirt(0.22f, 0.22f, 0.41f * g, 14, Paint(s.light, s.dark).Jitter(0.12f), 0.05f); });
            m.Loft({{{0, 0.17f, 0}, 0.222f * g, 0.18f * g}, {{0, 0.2f, 0}, 0.224f * g, 0.182f * g}}, 10, Paint(s.trim), {0, 0, 1}, false);
            break;
        case 2:                                          // a jerkin with a fur collar
            shell(m, 0, 0.44f, 0.018f, main);
            m.Block({0, 0.2f, 0.182f * g}, {0.014f, 0.2f, 0.014f}, Paint(s.dark * 0.6f));
            for (float y : {0.07f, 0.19f, 0.31f}) m.Block({0, y, 0.19f * g}, {0.05f, 0.013f, 0.014f}, Paint(s.trim));
            m.Loft({{{0, 0.4f, -0.01f}, 0.2f * g, 0.165f * g}, {{0, 0.47f, -0.015f}, 0.21f * g, 0.175f * g},
                {{0, 0.53f, -0.02f}, 0.13f, 0.12f}}, 9, Paint(s.trim * 1.05f, s.trim * 0.75f).Jitter(0.12f).Soft(0.1f), {0, 0, 1}, false);
            break;
        case 3:                                          // hammered plates, tied on
            shell(m, 0.11f, 0.4f, 0.026f, main.Soft(0.1f).Jitter(0.08f));
            // The straps use the same profile as the plate but stand out by 0.031 instead of
            // 0.026; with equal values the two surfaces would fight for the same place.
            for (float y : {0.13f, 0.3f}) shell(m, y, y + 0.03f, 0.031f, Paint(s.trim));
            m.Block({0, 0.24f, 0.19f * g}, {0.09f, 0.1f, 0.022f}, Paint(s.light * 1.12f, s.dark * 1.2f), 0.015f);
            break;
        case 4:                                          // smooth, with a collar and plates over the hips
            shell(m, 0.13f, 0.42f, 0.03f, main.Soft(0.5f).Jitter(0.03f));
            m.Loft({{{0, 0.4f, 0}, 0.17f * g, 0.15f * g}, {{0, 0.5f, 0}, 0.155f * g, 0.14f * g}}, 9, Paint(s.light * 1.05f, s.dark), {0, 0, 1}, false);
            m.Block({0, 0.24f, 0.195f * g}, {0.016f, 0.14f, 0.016f}, Paint(s.trim));
            for (float x : {-1.0f, 1.0f}) m.In(Move(x * 0.222f * g, -0.05f, 0) * Turn(0, 0, x * 12), [&] { m.Block({0, 0, 0}, {0.014f, 0.08f, 0.1f}, Paint(s.light * 0.95f, s.dark), 0, {1, 0.85f}); });
            break;
        default:                                         // edges everywhere, lit seams, a ridge down the back
            shell(m, 0.13f, 0.43f, 0.036f, Paint(s.light * 0.95f, s.dark).Soft(0));
            m.Loft({{{0, 0.4f, -0.01f}, 0.18f * g, 0.16f * g}, {{0, 0.54f, -0.04f}, 0.2f * g, 0.17f * g}}, 7, Paint(s.light * 1.1f, s.dark).Soft(0), {0, 0, 1}, false);
            m.Block({0, 0.27f, 0.2f * g}, {0.1f, 0.085f, 0.024f}, Paint(s.dark * 1.1f), 0.02f, {1.25f, 1});
            m.Block({0, 0.3f, 0.222f * g}, {0.055f, 0.014f, 0.012f}, Paint(s.trim).Glow(0.35f));
            for (float x : {-1.0f, 1.0f}) m.In(Move(x * 0.232f * g, -0.06f, 0) * Turn(0, 0, x * 16), [&] { m.Block({0, 0, 0}, {0.016f, 0.11f, 0.1f}, Paint(s.light, s.dark), 0, {1, 0.6f}); });
        }
    });
    // Tier 1 needs none: its mantle reaches 0.375 of the girth to the side, well past the shoulder
    // joints at 0.215.
    if (tier > 1) Shoulders(f, tier);
}

void Leggings(Fitting& f, int tier)
{
    const Gear& s = tiers[tier - 1];
    const float g = f.g;
    // From tier 3 on, `under` is the dark cloth of the leg and the metal is laid on it as separate
    // plates.
    const Paint main(s.light, s.dark), under(s.dark * 0.9f, s.dark * 0.65f);
    f.Legs("thigh", [&](Shape& m, float x) {
        // Ends at -0.42, which is the height of the knee (0.91 - 0.42 = 0.49). The shin's tube
        // starts 0.06 above the knee, and this overlap keeps the leg closed when it bends.
        m.Loft({{{0, 0.02f, 0.002f}, 0.106f * g, 0.108f * g}, {{0, -0.16f, 0.01f}, 0.108f * g, 0.112f * g}, {{0, -0.42f, 0.01f}, 0.089f * g, 0.091f * g}}, 7, tier < 3 ? main : under, {0, 0, 1}, false);
        if (tier == 1) m.In(Move(0, -0.42f, 0), [&] { m.Skirt(0, 0.14f, 0.13f, 7, Paint(s.light * 1.1f, s.dark).Jitter(0.12f), 0.04f); });
        if (tier == 2) m.Block({x * 0.08f, -0.12f, 0.05f}, {0.045f, 0.06f, 0.055f}, Paint(s.dark * 1.3f), 0.012f);
        if (tier >= 3) m.Block({x * 0.02f, -0.31f, 0.1f * g}, {0.066f * g, 0.1f, 0.022f}, Paint(s.light * 1.05f, s.dark * 1.1f), 0.012f, {1.1f, 1});
    });
    f.Legs("shin", [&](Shape& m, float) {
        m.Loft({{{0, 0.06f, 0.005f}, 0.086f * g, 0.091f * g}, {{0, -0.1f, -0.008f}, 0.089f * g, 0.094f * g},
            {{0, -0.2f, -0.005f}, 0.084f * g, 0.088f * g}}, 7, tier < 3 ? Paint(s.light * 0.92f, s.dark * 0.9f) : under, {0, 0, 1}, false);
        if (tier == 2) m.Block({0, 0.01f, 0.085f * g}, {0.05f, 0.055f, 0.014f}, Paint(s.trim * 0.8f));
        // Knee caps grow with the tier: 0.9, 0.98 and 1.06 times the base size for tiers 3, 4 and
        // 5.
        if (tier >= 3) m.Lump({0, 0.015f, 0.07f * g}, vec3(0.066f, 0.07f, 0.05f) * (0.9f + 0.08f * float(tier - 3)), 0, Paint(s.light * 1.15f, s.dark * 1.2f).Soft(0), 0.02f);
        if (tier == 5) AddThorn(m, {0, 0.03f, 0.1f}, {0, 0.13f, 0.05f}, 0.035f, Paint(s.trim, s.light));
    });
}

// Sizes here leave out the girth, so the shaft has to be wide enough for the larger body.
void Boots(Fitting& f, int tier)
{
    const Gear& s = tiers[tier - 1];
    const Paint main(s.light, s.dark), sole(s.dark * 0.5f);
    f.Legs("shin", [&](Shape& m, float) {
        // From tier 2 on the shaft begins at -0.17 and overlaps the leggings, which end at -0.2.
        // Its radius of at least 0.108 clears their 0.084 to 0.088 times the girth there. The tier
        // 1 shoe is lower and leaves part of the shin free.
        const float top = tier == 1 ? -0.27f : -0.17f, wide = 0.1f + 0.004f * float(tier);
        m.Loft({{{0, top, -0.005f}, wide, wide * 1.05f}, {{0, -0.3f, 0}, 0.088f, 0.094f}, {{0, -0.4f, 0}, 0.08f, 0.086f}}, 7, tier < 3 ? main : Paint(s.dark * 0.95f, s.dark * 0.7f), {0, 0, 1}, false);
        if (tier == 1) for (float y : {-0.29f, -0.35f}) m.Loft({{{0, y, 0}, 0.1f, 0.105f}, {{0, y - 0.02f, 0}, 0.1f, 0.105f}}, 7, Paint(s.trim), {0, 0, 1}, false);
        if (tier == 2) m.Loft({{{0, -0.21f, -0.005f}, 0.112f, 0.118f}, {{0, -0.15f, -0.005f}, 0.116f, 0.122f}}, 7, Paint(s.trim, s.trim * 0.8f).Jitter(0.12f));
        if (tier >= 3) m.Block({0, -0.27f, 0.088f}, {0.052f, 0.11f, 0.022f}, Paint(s.light * 1.08f, s.dark * 1.2f), 0.012f, {tier == 5 ? 1.4f : 1.15f, 1});
    });
    f.Legs("foot", [&](Shape& m, float x) {
        // Loft returns the number of its first triangle. It is kept so that Hang below also takes
        // in the sole and the toe cap, which are added after it.
        size_t first = m.Loft({{{0, -0.035f, -0.115f}, 0.06f, 0.055f}, {{0, -0.025f, -0.04f}, 0.08f, 0.084f}, {{0, -0.042f, 0.09f}, 0.082f, 0.064f}, {{0, -0.062f, 0.215f}, 0.05f, 0.032f}}, 7, main, {0, 1, 0});
        m.Block({0, -0.084f, 0.05f}, {0.078f, 0.018f, 0.16f}, sole);
        if (tier >= 3) m.Block({0, -0.035f, 0.155f}, {0.07f, 0.035f, 0.065f}, Paint(s.light * 1.15f, s.dark * 1.2f), 0.015f, {0.8f, 0.7f});
        // Corners further forward than 0.14 follow the toes. The toe cap runs from about 0.09 to
        // 0.22, so its rear stays with the foot while its front bends with the step.
        m.Hang(first, [&](vec3 p) { return Figure::Of(p.z > 0.14f ? "toes" : "foot", x); });
    });
}

// ---- backpacks and belts

void Pack(Fitting& f, int tier)
{
    const vec3 cloths[] = {Hex(0xC0B56E), Hex(0x9A5632), Hex(0x6B8450), Hex(0x5F7C93), Hex(0x3F8278)};
    const vec3 cloth = cloths[tier - 1], strap = Hex(0x57432F);
    // `way` runs from 0 at tier 1 to 1 at tier 5 in quarters. The sizes are half sizes: a tier 5
    // pack is 0.19, 0.29 and 0.135 from its centre to its faces.
    const float way = float(tier - 1) / 4, wide = 0.135f + 0.055f * way, high = 0.15f + 0.14f * way, deep = 0.085f + 0.05f * way;
    // `back` is the depth of the pack's centre. Subtracting `deep` keeps the inner face at -0.16
    // of the girth for every tier, so larger packs grow away from the body and not into it.
    // `middle` rises with `high`: the bottom only goes from 0.06 to 0.04, while the top goes from
    // 0.36 to 0.62.
    const float back = -0.16f * f.g - deep, front = 0.172f * f.g, middle = 0.21f + 0.12f * way;
    f.Chest([&](Shape& m) {
        for (float x : {-1.0f, 1.0f})
            m.Loft({{{x * 0.11f, 0.1f, front}, 0.022f, 0.013f}, {{x * 0.12f, 0.34f, front}, 0.022f, 0.013f}, {{x * 0.12f, 0.47f, 0.06f}, 0.022f, 0.016f},
                {{x * 0.11f, 0.42f, -0.12f}, 0.022f, 0.014f}}, 4, Paint(strap), {1, 0, 0}, false);
        // A bedroll lying across the pack. Its two straps sit at 55% of the half length and are
        // 10% thicker than the roll, so that they show around it.
        auto roll = [&](float y, float half, float thick, const Paint& paint) {
            m.Loft({{{-half, y, back}, thick, thick}, {{half, y, back}, thick, thick}}, 8, paint, {0, 1, 0});
            for (float x : {-0.55f, 0.55f}) m.Loft({{{x * half - 0.015f, y, back}, thick * 1.1f, thick * 1.1f}, {{x * half + 0.015f, y, back}, thick * 1.1f, thick * 1.1f}}, 8, Paint(strap), {0, 1, 0}, false);
        };
        if (tier == 1)                                   // a basket
        {
            m.Loft({{{0, 0.06f, back}, 0.1f, 0.08f}, {{0, 0.22f, back}, 0.145f, 0.115f}, {{0, 0.39f, back}, 0.165f, 0.13f}}, 9, Paint(cloth * 1.05f, cloth * 0.7f).Soft(0.1f).Jitter(0.14f));
            // The hoops widen with the basket. The upper one has a radius of 0.15 + 0.07 * 0.2 =
            // 0.164 where the basket is about 0.163 wide.
            for (float y : {0.17f, 0.37f}) m.Loft({{{0, y, back}, 0.15f + 0.07f * (y - 0.17f), 0.12f + 0.06f * (y - 0.17f)},
                {{0, y + 0.03f, back}, 0.155f + 0.07f * (y - 0.17f), 0.125f + 0.06f * (y - 0.17f)}}, 9, Paint(strap * 1.2f), {0, 0, 1}, false);
            m.Lump({0, 0.4f, back}, {0.12f, 0.05f, 0.09f}, 0, Paint(tint::grass * 1.1f, tint::leaf), 0.2f);
            return;
        }
        m.Block({0, middle, back}, {wide, high, deep}, Paint(cloth, cloth * 0.72f), 0.04f, {0.9f, 0.9f});
        m.Block({0, middle + high, back - 0.005f}, {wide * 0.97f, 0.035f, deep * 1.08f}, Paint(cloth * 0.68f), 0.015f);
        m.Block({0, middle - high * 0.35f, back - deep - 0.02f}, {wide * 0.68f, high * 0.42f, 0.035f}, Paint(cloth * 1.14f, cloth * 0.85f), 0.015f);
        if (tier == 2) for (float x : {-1.0f, 1.0f}) m.Block({x * 0.06f, middle + 0.02f, back - deep - 0.012f}, {0.014f, high * 0.8f, 0.01f}, Paint(Hex(0xD9C9A0)));
        // The roll's centre is 0.1 above the pack. At tier 3 it is 0.067 thick, so its underside
        // is at 0.033 and rests in the lid, whose top is at 0.035.
        if (tier >= 3) roll(middle + high + 0.1f, 0.2f + 0.08f * way, 0.06f + 0.014f * way, Paint(Hex(0xC7B28C)));
        if (tier >= 4)                                   // a frame, and pockets at the sides
            for (float x : {-1.0f, 1.0f})
            {
                // The posts stand at the inner face, next to the wearer's back, and rise 0.14
                // above the pack to hold the roll.
                m.Loft({{{x * (wide + 0.015f), middle - high, back + deep}, 0.013f, 0.013f}, {{x * (wide + 0.015f), middle + high + 0.14f, back + deep}, 0.013f, 0.013f}}, 4, Paint(tint::metal * 1.3f));
                m.Block({x * (wide + 0.04f), middle - high * 0.4f, back}, {0.045f, high * 0.45f, deep * 0.7f}, Paint(cloth * 0.85f, cloth * 0.6f), 0.015f);
            }
        if (tier == 5)                                   // a tent below, a lamp and an aerial
        {
            roll(middle - high - 0.06f, 0.24f, 0.062f, Paint(Hex(0x8C9A86)));
            m.Loft({{{wide, middle + high, back}, 0.01f, 0.01f}, {{wide + 0.06f, middle + high + 0.55f, back - 0.05f}, 0.004f, 0.004f}}, 4, Paint(Hex(0x2E3438)));
            m.Block({-wide - 0.07f, middle + high * 0.5f, back - 0.02f}, {0.035f, 0.05f, 0.035f}, Paint(Hex(0xFFD78C)).Glow(0.7f), 0.01f);
        }
    });
}

void Belt(Fitting& f, int tier)
{
    // There are only four belts, so the tier must be from 1 to 4; Worn skips tier 5.
    const vec3 bands[] = {Hex(0xBDB26A), Hex(0x8C4A2B), Hex(0x4F6339), Hex(0x465C6B)};
    const vec3 band = bands[tier - 1];
    const float g = f.g, wide = 0.202f * g, deep = 0.168f * g, half = tier == 1 ? 0.022f : 0.032f;
    f.At("belly", Figure::Waist, [&](Shape& m) {
        m.Loft({{{0, 0.03f - half, 0}, wide, deep}, {{0, 0.03f, 0}, wide * 1.02f, deep * 1.02f}, {{0, 0.03f + half, 0}, wide * 0.99f, deep * 0.99f}}, 10, Paint(band, band * 0.8f), {0, 0, 1}, false);
        if (tier == 1)                                   // a knot with loose ends
        {
            m.Lump({0.03f, 0.03f, deep}, vec3(0.035f), 0, Paint(band), 0.1f);
            for (float x : {0.0f, 0.06f}) m.Loft({{{x, 0.02f, deep}, 0.014f, 0.014f}, {{x * 1.4f, -0.17f, deep + 0.02f}, 0.012f, 0.012f}}, 4, Paint(band * 0.9f));
            return;
        }
        m.Block({0, 0.03f, deep + 0.01f}, {0.036f, 0.032f, 0.014f}, Paint(tier == 4 ? Hex(0xB9D3E6) : Hex(0xD2BC82)));
        for (int i = 0; i < tier; i++)                   // as many pouches as it carries
        {
            // Angles go around the body from the front, which stays free for the buckle. Two
            // pouches sit at -62 and 62; three at 52, 180 and 308; four at 52, 137, 223 and 308.
            // Tier 1 has returned above, so the division by tier - 1 is never by zero.
            float turn = tier == 2 ? (i ? 62.0f : -62.0f) : 52 + 256 * float(i) / float(tier - 1);
            // Pushes the pouch out and then turns it about the body, so it faces outward. The
            // distance follows the oval of the belt: at 180 degrees the cosine is -1 and it is
            // deep + 0.03, while towards the sides it nears wide + 0.03.
            m.In(Turn(0, turn) * Move(0, 0.005f, std::abs(std::cos(glm::radians(turn))) * (deep - wide) + wide + 0.03f), [&] {
                m.Block({0, -0.02f, 0}, {0.05f, 0.06f, 0.035f}, Paint(band * 1.15f, band * 0.8f), 0.012f);
                m.Block({0, 0.025f, 0.006f}, {0.054f, 0.022f, 0.036f}, Paint(band * 0.75f));
            });
        }
        if (tier >= 3) m.In(Move(-wide - 0.02f, -0.02f, 0.05f) * Turn(16), [&] { m.Block({0, -0.07f, 0}, {0.016f, 0.11f, 0.016f}, Paint(tint::wood * 1.1f)); m.Block({0, 0.04f, 0.01f},
            {0.022f, 0.025f, 0.055f}, Paint(tint::metal * 1.2f)); });
    });
}

// ---- the player's body in four parts, each bare and in every piece of armour: the game puts them together to what is worn

Shape Player(bool woman) { return woman ? Somebody(true, 0xDD9F36, 0x8C3F38, 0x6B3320, 0xB88263) : Somebody(false, 0xDD9F36, 0x55727A, 0x4A3324, 0xC99673); }
// Compares beginnings, so both "thigh.l" and "thigh.r" count as legs. A joint that matches no name
// belongs to the body, and a new joint of the head or legs has to be added here.
const char* PartOf(const std::string& joint)
{
    for (const char* name : {"head", "neck"}) if (joint.starts_with(name)) return "head";
    for (const char* name : {"thigh", "shin"}) if (joint.starts_with(name)) return "legs";
    for (const char* name : {"foot", "toes"}) if (joint.starts_with(name)) return "feet";
    return "body";
}
Shape Bare(bool woman, const std::string& part)
{
    // Both bodies are built once, at the first call, and indexed by `woman`. Each call works on a
    // copy, so these stay whole.
    static const Shape bodies[] = {Player(false), Player(true)};
    Shape shape = bodies[woman];
    // The joint of the first corner decides for the whole triangle. A triangle that spans two
    // parts therefore goes to exactly one, and the four parts together give the body without gaps
    // or doubles.
    std::erase_if(shape.triangles, [&](const Triangle& t) { return PartOf(shape.joints[t.bone[0]].name) != part; });
    return shape;
}

// Makes a list of 112 recipes: 6 people, 8 bare parts, 80 for armour (each piece alone and worn,
// for two bodies), 10 packs and 8 belts. Shapes are built only when a recipe's function is called.
std::vector<Recipe> Worn()
{
    std::vector<Recipe> recipes = {
        {"man", [] { return Player(false); }},
        {"woman", [] { return Player(true); }},
        {"survivor-man", [] { return Somebody(false, 0x5F7476, 0x9C4A38, 0x2B2522, 0x9C6B4C); }},
        {"survivor-man-2", [] { return Somebody(false, 0x6D6A58, 0x4F5F49, 0xA9A199, 0xC99673); }},
        {"survivor-woman", [] { return Somebody(true, 0x6B7358, 0xB9A88A, 0x2B2522, 0xD2A27F); }},
        {"survivor-woman-2", [] { return Somebody(true, 0x76605A, 0x5F7889, 0xB08A54, 0x8A5C41); }},
    };
    // Each call starts from a new Fitting, because Finish moves its shape out.
    auto piece = [](bool woman, void (*make)(Fitting&, int), int tier) {
        Fitting fitting(woman);
        make(fitting, tier);
        return fitting.figure.Finish();
    };
    // The man's piece has the plain name and the woman's ends in "-woman". The recipes capture by
    // value, since they outlive this function and its locals.
    auto add = [&](const std::string& name, void (*make)(Fitting&, int), int tier) {
        for (bool woman : {false, true})
            recipes.push_back({woman ? name + "-woman" : name, [=] { return piece(woman, make, tier); }});
    };
    // Adds the piece alone and also on the bare part it covers, such as "man-in-iron-cap". `part`
    // must be one of PartOf's four names, or the body beneath comes out empty.
    auto addArmour = [&](const std::string& name, void (*make)(Fitting&, int), int tier, const char* part) {
        add(name, make, tier);
        for (bool woman : {false, true})
            recipes.push_back({(woman ? "woman-in-" : "man-in-") + name, [=] { return Wearing(woman, part, piece(woman, make, tier)); }});
    };
    for (bool woman : {false, true})
        for (const char* part : {"head", "body", "legs", "feet"})
            recipes.push_back({(woman ? "woman-" : "man-") + std::string(part), [=] { return Bare(woman, part); }});
    const char* sets[] = {"fibre", "leather", "iron", "steel", "alloy"};
    const char* packs[] = {"fibre-pack", "leather-pack", "hiking-pack", "field-pack", "expedition-pack"};
    const char* belts[] = {"rope-belt", "leather-belt", "tool-belt", "field-belt"};
    for (int tier = 1; tier <= 5; tier++)
    {
        const std::string set = sets[tier - 1];
        addArmour(set + "-cap", Cap, tier, "head");
        addArmour(set + "-coat", Coat, tier, "body");
        addArmour(set + "-leggings", Leggings, tier, "legs");
        addArmour(set + "-boots", Boots, tier, "feet");
        add(packs[tier - 1], Pack, tier);
        if (tier < 5) add(belts[tier - 1], Belt, tier);
    }
    return recipes;
}
const Recipes worn(Worn());

}

Shape Wearing(bool woman, const std::string& part, const Shape& worn)
{
    // `worn` must be made for the same body as `woman` says, or girth and height won't match.
    Shape shape = Bare(woman, part);
    // This applies to all four parts, not only to the head. The recipes that call Bare directly
    // keep their loose triangles.
    std::erase_if(shape.triangles, [](const Triangle& t) { return t.loose; });       // it is under the cap
    // The triangles are copied with their joint numbers, which are read against the joints of
    // `shape`. This holds only while both come from a Figure with the same order of joints.
    shape.triangles.insert(shape.triangles.end(), worn.triangles.begin(), worn.triangles.end());
    return shape;
}

}
