/*
 * Builds a stooping human figure whose proportions come from a Frame and whose colours and growths
 * come from the tier. The constructor does all the modelling: it darkens the colours, moves the
 * joints, then adds trunk, legs, arms and head. Callers may add more before Finish, which bakes,
 * scales and moves the shape out.
 */
#include "art/models/creatures/Husk.h"
#include "art/models/Skeletons.h"

namespace art {

Husk::Husk(const Frame& f, int tier) : frame(f), tier(tier)
{
    // Changes the Husk's own copy of the frame, and must come first because all parts read their
    // colours from it. Tier 1 multiplies by 1.06, tier 5 by 0.66. Boots keep their colour.
    for (vec3* color : {&frame.skin, &frame.shirt, &frame.legs}) *color = Dim(*color, tier);
    shape.dice.Seed(uint32_t(31 + tier));
    // Joints are placed before any part is added, so that the limbs are attached to the changed
    // body.
    Stand();
    Trunk();
    Legs();
    Arms();
    Head();
}

// Moves the joints of a usual person to their places in this body.
void Husk::Stand()
{
    Shape& m = shape;
    m.joints = ReadSkeleton("person");
    const float s = frame.stoop;
    // Returns a reference, so that assigning to it moves the joint itself.
    auto joint = [&](const std::string& name) -> vec3& { return m.joints[size_t(m.JointNumber(name))].at; };
    joint("chest").z += 0.3f * s;
    // The stoop carries the upper body forwards and down, more the higher the joint. At 0.2 the
    // neck goes 0.2 forwards and 0.07 down, the head 0.3 and 0.14.
    joint("neck") += vec3(0, -0.35f * s, s);
    joint("head") += vec3(0, -0.7f * s, 1.5f * s);
    for (const char* side : {".l", ".r"})
    {
        auto of = [&](const char* name) -> vec3& { return joint(std::string(name) + side); };
        of("shoulder") += vec3(0, -0.25f * s, 0.7f * s);
        // `arm` keeps the moved place, from which forearm, hand and grip are measured straight
        // down. With arms of 1.2 the forearm joint lies 0.336 below it.
        vec3 arm = of("arm") = of("arm") * vec3(frame.shoulders, 1, 1) + vec3(0, -0.3f * s, 0.7f * s);
        of("forearm") = arm - vec3(0, 0.28f, 0) * frame.arms;
        of("hand") = arm - vec3(0, 0.53f, 0) * frame.arms;
        // The last 0.08 isn't scaled, so the grip keeps its distance to the hand whatever the
        // length of the arms.
        of("grip") = arm - vec3(0, 0.53f * frame.arms + 0.08f, 0);
        // A wide belly sets the legs apart: 1 leaves them in place, 1.4 moves them to 1.22 times
        // their distance from the middle.
        for (const char* leg : {"thigh", "shin", "foot", "toes"}) of(leg).x *= 0.45f + 0.55f * frame.belly;
    }
}

void Husk::Trunk()
{
    Shape& m = shape;
    const float s = frame.stoop, wide = frame.shoulders, belly = frame.belly;
    // The upper rings repeat the shifts from Stand: the last one lies 0.35 * s lower and s
    // forwards, just as the neck joint does. Change both together, or the neck comes off the
    // trunk.
    size_t first = m.Loft({{{0, 0.84f, 0}, 0.15f * belly, 0.125f * belly}, {{0, 0.95f, 0.1f * (belly - 1)}, 0.178f * belly, 0.14f * belly}, {{0, 1.09f, 0.1f * s + 0.12f * (belly - 1)}, 0.165f * belly, 0.135f * belly},
            {{0, 1.27f, 0.4f * s}, 0.2f * mix(wide, belly, 0.3f), 0.15f * mix(wide, belly, 0.5f)}, {{0, 1.4f - 0.2f * s, 0.65f * s}, 0.185f * wide, 0.125f * wide}, {{0, 1.475f - 0.35f * s, s}, 0.075f, 0.075f}},
           9, Paint(frame.shirt * 1.08f, frame.shirt * 0.76f).Soft(0.3f).Jitter(0.07f));
    // Tier 1 has a share of 0 and tier 5 one of 0.6. The hem is added afterwards and so keeps the
    // colour of the shirt.
    Creep(m, first, 0.15f * float(tier - 1));
    m.Skirt(0.76f, 0.3f, 0.24f * belly, 7, Paint(frame.shirt * 0.9f, frame.shirt * 0.68f).Jitter(0.1f), 0.1f);           // torn hems
    // Counts from the trunk's first triangle, so it covers the hem too, which hangs below 1.0 and
    // follows the hips.
    m.Hang(first, [&](vec3 p) { return p.y < 1.0f ? "hips" : p.y < 1.12f ? "belly" : "chest"; });
}

void Husk::Legs()
{
    // Legs take on only 70% of the limbs' thickness: 1.5 gives 1.35.
    const float w = mix(1.0f, frame.limbs, 0.7f);
    const Paint cloth(frame.legs, frame.legs * 0.75f), skin(frame.skin * 0.95f, frame.skin * 0.62f), foot = frame.boots ? Paint(Hex(0x37322F)) : Paint(frame.skin * 0.6f);
    for (const char* side : {".l", ".r"})
    {
        On(std::string("thigh") + side, [&](Shape& m) {
            // Limb parts are measured from their joint, unlike the trunk, which uses heights above
            // the ground.
            m.Loft({{{0, 0.05f, 0}, 0.1f * w, 0.11f * w}, {{0, -0.2f, 0.015f}, 0.088f * w, 0.094f * w}, {{0, -0.46f, 0.01f}, 0.074f * w, 0.078f * w}}, 6, cloth);
        });
        On(std::string("shin") + side, [&](Shape& m) {
            // The second letter of the side tells left from right: the left shin is clothed, the
            // right one bare.
            m.Loft({{{0, 0.04f, 0.006f}, 0.066f * w, 0.07f * w}, {{0, -0.13f, -0.012f}, 0.066f * w, 0.074f * w}, {{0, -0.39f, 0}, 0.046f * w, 0.05f * w}}, 6, side[1] == 'l' ? cloth : skin);
        });
        On(std::string("foot") + side, [&](Shape& m) {
            m.Loft({{{0, -0.03f, -0.09f}, 0.045f * w, 0.04f}, {{0, -0.025f, 0}, 0.06f * w, 0.056f}, {{0, -0.055f, 0.17f}, 0.058f * w, 0.025f}}, 6, foot, {0, 1, 0});
        });
    }
}

void Husk::Arms()
{
    const float w = frame.limbs, l = frame.arms;
    const Paint sleeve(frame.shirt, frame.shirt * 0.7f), skin(frame.skin, frame.skin * 0.7f);
    for (float x : {1.0f, -1.0f})
    {
        const std::string side = x > 0 ? ".l" : ".r";
        On("arm" + side, [&](Shape& m) {
            m.Loft({{{-x * 0.05f, 0.045f, 0}, 0.06f * w, 0.065f * w}, {{0, 0, 0}, 0.076f * w, 0.08f * w}, {{0, -0.29f * l, 0}, 0.052f * w, 0.056f * w}}, 6, sleeve);
        });
        On("forearm" + side, [&](Shape& m) {             // one sleeve is torn off
            m.Loft({{{0, 0.03f, 0}, 0.05f * w, 0.053f * w}, {{0, -0.08f * l, 0}, 0.055f * w, 0.06f * w}, {{0, -0.25f * l, 0}, 0.038f * w, 0.042f * w}}, 6, x > 0 ? sleeve : skin);
        });
        On("hand" + side, [&](Shape& m) {
            m.Loft({{{0, 0.02f, 0}, 0.038f * w, 0.045f * w}, {{0, -0.07f, 0.005f}, 0.045f * w, 0.065f * w}, {{0, -0.12f, 0.012f}, 0.03f * w, 0.05f * w}}, 5, skin);
            // Three claws side by side across the hand, longer with the tier: they reach 0.108
            // down at tier 1 and 0.14 at tier 5.
            for (int i = -1; i <= 1; i++) AddThorn(m, {0, -0.1f, 0.04f * float(i) * w}, {-x * 0.03f, -0.1f - 0.008f * float(tier), 0.03f * float(i)}, 0.017f * w, Paint(Hex(0x3A2F38)));
        });
    }
}

void Husk::Head()
{
    On("neck", [&](Shape& m) { m.Loft({{{0, -0.05f, -0.02f}, 0.07f, 0.07f}, {{0, 0.1f, 0.035f}, 0.058f, 0.06f}}, 6, Paint(frame.skin * 0.8f), {0, 0, 1}, false); });
    // Without a face the neck is still made, but nothing is put on the head joint.
    if (!frame.face) return;
    On("head", [&](Shape& m) {
        size_t first = m.Loft({{{0, -0.03f, 0.06f}, 0.058f, 0.05f}, {{0, 0.02f, 0.045f}, 0.1f, 0.105f}, {{0, 0.13f, 0.02f}, 0.128f, 0.142f}, {{0, 0.25f, 0.005f}, 0.126f, 0.14f}, {{0, 0.33f, -0.01f}, 0.06f, 0.07f}},
                              8, Paint(frame.skin * 1.12f, frame.skin * 0.85f).Soft(0.45f).Jitter(0.04f));
        // Done before mouth, eyes and brow are added, so that these keep their own colours.
        Creep(m, first, 0.15f * float(tier - 1));
        m.Block({0, 0.012f, 0.142f}, {0.042f, 0.016f, 0.014f}, Paint(Hex(0x251B22)));                                    // the mouth hangs open
        for (float x : {-1.0f, 1.0f}) m.Block({x * 0.054f, 0.13f, 0.146f}, {0.024f, 0.019f, 0.014f}, Paint(tint::bud * 1.3f).Glow(1));
        m.Block({0, 0.165f, 0.15f}, {0.095f, 0.013f, 0.02f}, Paint(frame.skin * 0.6f));
    });
}

Shape Husk::Finish(float size)
{
    // Baked at the modelled size and scaled afterwards, joints included, so the arguments of Bake
    // mean the same for every `size`.
    shape.Bake(true, 0.5f, 0.85f);
    Enlarge(shape, size);
    Enliven(shape);
    return std::move(shape);
}

}
