/*
 * Builds the models of six animals out of simple solids, each part tied to the joint that moves
 * it. The five with four legs share the skeleton "animal": SetJoints has to run first, as the
 * helpers look joints up by name. Then the parts are added, and Bake finishes the shape. In all of
 * them y points up from the ground at 0, z towards the head, and positive x is the left side.
 * Parts overlap where they meet, and mirrored ones are made in loops over x = 1 and -1.
 */
#include "art/models/Growth.h"
#include "art/models/Skeletons.h"

namespace art {

// Where the joints of one kind of animal stand; the legs follow from hip and shoulder.
struct Build
{
    // The animals fill these fields by position in a braced list, so a change of order here must
    // be made in each of them. The points up to tailTip lie in the middle, at x = 0; the ear is
    // the left one.
    vec3 hips, belly, chest, neck, head, jaw, tail, tailTip, ear;
    vec3 shoulder, hip;                  // of the left side
};

// Reads the common skeleton and moves its joints to where this animal has them. The points of the
// legs aren't given one by one but worked out from shoulder and hip.
static void SetJoints(Shape& m, const Build& build)
{
    m.joints = ReadSkeleton("animal");
    auto set = [&](const std::string& joint, vec3 at) { m.joints[size_t(m.JointNumber(joint))].at = at; };
    set("hips", build.hips);
    set("belly", build.belly);
    set("chest", build.chest);
    set("neck", build.neck);
    set("head", build.head);
    set("jaw", build.jaw);
    set("tail", build.tail);
    set("tailtip", build.tailTip);
    // Multiplying by out mirrors a point of the left side: only its x changes sign.
    for (float x : {1.0f, -1.0f})
    {
        std::string side = x > 0 ? ".l" : ".r";
        // The deer's shoulder at height 0.93 puts the elbow at 0.93 * 0.65 = 0.60, 0.14 further
        // back, and the paw joint at 0.93 * 0.24 = 0.22. A taller animal thus gets longer legs of
        // the same proportions.
        vec3 out(x, 1, 1), shoulder = build.shoulder * out, hip = build.hip * out;
        set("ear" + side, build.ear * out);
        // Elbows point back, knees ahead, heels back: shares of the leg's height.
        set("arm" + side, shoulder);
        set("forearm" + side, shoulder + vec3(0, -0.35f, -0.15f) * build.shoulder.y);
        set("paw" + side, shoulder + vec3(0, -0.76f, -0.03f) * build.shoulder.y);
        set("thigh" + side, hip);
        set("shin" + side, hip + vec3(0, -0.36f, 0.12f) * build.hip.y);
        set("hock" + side, hip + vec3(0, -0.68f, -0.12f) * build.hip.y);
    }
}

// The trunk hangs on hips, belly and chest, whichever is nearest along the back.
static void HangTrunk(Shape& m, size_t first)
{
    // The borders lie at 30 and 75 percent of the way from hips to chest. For the deer, with hips
    // at -0.42 and chest at 0.2, what is behind -0.234 goes to the hips, what is ahead of 0.045 to
    // the chest, and the rest to the belly. first is where the parts to be hung begin, so this is
    // called before parts with other joints follow.
    float hips = m.joints[size_t(m.JointNumber("hips"))].at.z, chest = m.joints[size_t(m.JointNumber("chest"))].at.z;
    m.Hang(first, [=](vec3 p) { return p.z < mix(hips, chest, 0.3f) ? "hips" : p.z < mix(hips, chest, 0.75f) ? "belly" : "chest"; });
}

// Ties everything that add makes to one joint, then puts the former one back, so that later parts
// aren't tied to it by mistake. The joint must exist already, and its number has to fit into a
// byte.
template<class F> static void On(Shape& m, const std::string& joint, F add)
{
    uint8_t before = m.bone;
    m.bone = uint8_t(m.JointNumber(joint));
    add();
    m.bone = before;
}

// Makes four legs of three pieces each along the joints that SetJoints has placed. All widths are
// multiples of thick, so that one number makes the legs slender or heavy. top colours the upper
// piece, low the two below.
static void Legs(Shape& m, float thick, const Paint& top, const Paint& low, bool hoof)
{
    auto at = [&](const std::string& joint) { return m.joints[size_t(m.JointNumber(joint))].at; };
    for (float x : {1.0f, -1.0f})
        for (bool hind : {false, true})
        {
            std::string side = x > 0 ? ".l" : ".r", upper = (hind ? "thigh" : "arm") + side, middle = (hind ? "shin" : "forearm") + side, lower = (hind ? "hock" : "paw") + side;
            // a, b and c are the three joints of the leg from above. ground lies below the last
            // one at height 0, a little ahead of it, and is where hoof or paw is built.
            vec3 a = at(upper), b = at(middle), c = at(lower), ground(c.x, 0, c.z + thick * 0.35f);
            float wide = hind ? 2.1f : 1.7f;
            On(m, upper, [&] {
                // A thicker lump at the root of the leg leads over into the trunk. It is taller on
                // a hind leg, as a haunch.
                m.Lump(a + vec3(0, thick * 0.1f, 0), vec3(thick * 1.3f, thick * (hind ? 2.5f : 2.2f), thick * wide), 0, Paint(top.color, top.color * 0.92f).Soft(0.6f), 0.03f);
                m.Loft({{a + vec3(0, thick * 0.7f, 0), thick * 1.2f, thick * wide}, {mix(a, b, 0.5f), thick * 1.02f, thick * (hind ? 1.6f : 1.25f)}, {b, thick * 0.68f, thick * 0.8f}}, 6, top);
            });
            On(m, middle, [&] {
                // Begins 8 percent of the way back towards the joint above, with the widths the
                // upper piece ends with. The overlap keeps a gap from opening when the knee or
                // elbow bends.
                m.Loft({{mix(b, a, 0.08f), thick * 0.68f, thick * 0.8f}, {mix(b, c, 0.5f), thick * 0.52f, thick * 0.62f}, {c, thick * 0.46f, thick * 0.5f}}, 6, low);
            });
            On(m, lower, [&] {
                // Overlaps in the same way and stops at 80 percent of the way down; hoof or paw
                // covers the rest.
                m.Loft({{mix(c, b, 0.08f), thick * 0.46f, thick * 0.5f}, {mix(c, ground, 0.8f), thick * 0.42f, thick * 0.45f}}, 6, low);
                // A hoof is wider at the ground than at its top. A paw lies along z instead: with
                // the wolf's 0.08 it reaches from 0.048 behind ground to 0.108 ahead of it.
                if (hoof) m.Loft({{ground + vec3(0, 0, thick * 0.1f), thick * 0.62f, thick * 0.72f}, {ground + vec3(0, thick * 0.9f, 0), thick * 0.45f, thick * 0.5f}}, 6, Paint(Hex(0x2E2724)));
                else
                    m.Loft({{ground + vec3(0, thick * 0.35f, -thick * 0.6f), thick * 0.55f, thick * 0.48f}, {ground + vec3(0, thick * 0.42f, thick * 0.35f), thick * 0.75f, thick * 0.58f},
                            {ground + vec3(0, thick * 0.27f, thick * 1.35f), thick * 0.62f, thick * 0.36f}}, 6, Paint(low.color * 0.8f), {0, 1, 0});
            });
        }
}

// at is the eye of one side; the other is its mirror image.
static void Eyes(Shape& m, vec3 at, float size, const Paint& paint)
{
    for (float x : {-1.0f, 1.0f}) m.Lump({at.x * x, at.y, at.z}, vec3(size), 0, paint, 0);
}
// Hare and deer look out of dark eyes, boar and bear out of glowing ones in the colour of the
// buds. The wolf has eyes of its own.
static const Paint darkEye = Paint(Hex(0x1C1614)), takenEye = Paint(tint::bud * 1.3f).Glow(1);

// The hare doesn't use Legs: its thighs, hind feet and front legs are set by hand below. Nothing
// is tied to its neck, jaw, shins, forearms or paws, so turning one of those alone bends no part
// of its own.
static Shape Hare()
{
    Shape m;
    // A fixed seed gives the same animal at every build. One draw more or less changes what all
    // later draws return.
    m.dice.Seed(8);
    SetJoints(m, {{0, 0.17f, -0.12f}, {0, 0.18f, -0.04f}, {0, 0.2f, 0.06f}, {0, 0.24f, 0.13f}, {0, 0.3f, 0.16f}, {0, 0.29f, 0.24f}, {0, 0.17f, -0.2f}, {0, 0.18f, -0.25f}, {0.03f, 0.38f, 0.17f},
                  {0.045f, 0.18f, 0.12f}, {0.09f, 0.14f, -0.1f}});
    const vec3 fur = Hex(0xA98B66), pale = Hex(0xE0D2B8);
    const Paint coat(fur * 1.05f, pale * 0.82f);
    HangTrunk(m, m.Loft({{{0, 0.13f, -0.2f}, 0.05f, 0.05f}, {{0, 0.17f, -0.14f}, 0.105f, 0.12f}, {{0, 0.19f, -0.02f}, 0.11f, 0.135f}, {{0, 0.22f, 0.1f}, 0.085f, 0.1f}, {{0, 0.28f, 0.18f}, 0.055f, 0.06f}},
                        8, coat, {0, 1, 0}));
    On(m, "head", [&] {
        m.Loft({{{0, 0.3f, 0.12f}, 0.05f, 0.05f}, {{0, 0.335f, 0.18f}, 0.07f, 0.072f}, {{0, 0.325f, 0.25f}, 0.055f, 0.055f}, {{0, 0.305f, 0.3f}, 0.026f, 0.026f}}, 7, coat, {0, 1, 0});
        Eyes(m, {0.058f, 0.35f, 0.215f}, 0.015f, darkEye);
    });
    for (float x : {1.0f, -1.0f})
    {
        std::string side = x > 0 ? ".l" : ".r";
        On(m, "ear" + side, [&] {
            // The ear is built upright around the origin, then tilted and moved to the point that
            // SetJoints has as the ear's joint, so it turns about its root. If one of the two is
            // changed, the other must follow. The sign of x makes the ears lean apart.
            m.In(Move(x * 0.03f, 0.38f, 0.17f) * Turn(-14, 0, -x * 12), [&] {
                m.Loft({{{0, -0.02f, 0}, 0.02f, 0.014f}, {{0, 0.12f, 0}, 0.037f, 0.016f}, {{0, 0.23f, 0}, 0.026f, 0.012f}, {{0, 0.28f, 0}, 0.006f, 0.006f}}, 6, Paint(Hex(0x5B4635), fur).Soft(0.3f));
            });
        });
        On(m, "thigh" + side, [&] { m.Lump({x * 0.095f, 0.12f, -0.1f}, {0.05f, 0.1f, 0.1f}, 0, Paint(fur * 0.95f, fur * 0.8f), 0.05f); });
        // The long hind foot lies flat, from z = -0.15 to 0.05 at a height of 0.025.
        On(m, "hock" + side, [&] { m.Loft({{{x * 0.1f, 0.025f, -0.15f}, 0.026f, 0.02f}, {{x * 0.1f, 0.025f, 0.05f}, 0.028f, 0.022f}}, 5, Paint(pale * 0.9f), {0, 1, 0}); });
        On(m, "arm" + side, [&] { m.Loft({{{x * 0.045f, 0.18f, 0.12f}, 0.028f, 0.03f}, {{x * 0.045f, 0.02f, 0.15f}, 0.02f, 0.022f}}, 5, Paint(fur)); });
    }
    On(m, "tail", [&] { m.Lump({0, 0.17f, -0.23f}, vec3(0.055f), 0, Paint(Hex(0xF3ECDD)).Soft(0.6f), 0.08f); });
    m.Bake(true, 0.25f);
    return m;
}

static Shape Deer()
{
    Shape m;
    m.dice.Seed(2);
    SetJoints(m, {{0, 1.0f, -0.42f}, {0, 0.98f, -0.2f}, {0, 1.0f, 0.2f}, {0, 1.1f, 0.42f}, {0, 1.5f, 0.62f}, {0, 1.49f, 0.72f}, {0, 1.12f, -0.62f}, {0, 1.05f, -0.67f}, {0.07f, 1.6f, 0.59f},
                  {0.12f, 0.93f, 0.34f}, {0.125f, 0.96f, -0.42f}});
    const vec3 fur = Hex(0xA8744A), pale = Hex(0xDCC7A2);
    const Paint coat(fur * 1.08f, fur * 0.78f), leg(fur * 0.8f, Hex(0x5A4030)), horn(Hex(0xCDB995), Hex(0x8E7757));
    HangTrunk(m, m.Loft({{{0, 1.02f, -0.62f}, 0.07f, 0.09f}, {{0, 1.0f, -0.5f}, 0.165f, 0.19f}, {{0, 0.97f, -0.2f}, 0.185f, 0.215f}, {{0, 0.96f, 0.15f}, 0.19f, 0.225f}, {{0, 1.02f, 0.4f}, 0.15f, 0.2f}, {{0, 1.1f, 0.52f}, 0.07f, 0.1f}},
                        8, coat, {0, 1, 0}));
    // Remembers where the spots begin, since they are tied to the trunk's joints only after they
    // are made.
    size_t spots = m.triangles.size();
    // The lowest bit of i picks the side and i / 2, a whole number, the place along the back. So 4
    // and 5 are a pair at z = -0.45 + 0.13 * 2 = -0.19, and the last pair lies at 0.2. Only the
    // height is left to chance.
    for (int i = 0; i < 12; i++) m.Lump({(i & 1 ? 1.0f : -1.0f) * 0.165f, 1.08f + m.dice(-0.04f, 0.04f), -0.45f + 0.13f * float(i / 2)}, {0.018f, 0.016f, 0.022f}, 0, Paint(pale), 0);
    m.Lump({0, 1.03f, -0.6f}, {0.115f, 0.14f, 0.05f}, 0, Paint(Hex(0xF1E8D4)), 0.05f);
    // Has to happen before the neck is added. By their z, the first two pairs of spots and the
    // pale rump go to the hips, the next two pairs to the belly and the last two to the chest,
    // like the coat beneath them.
    HangTrunk(m, spots);
    On(m, "neck", [&] {
        m.Loft({{{0, 1.0f, 0.36f}, 0.12f, 0.16f}, {{0, 1.22f, 0.54f}, 0.085f, 0.11f}, {{0, 1.45f, 0.64f}, 0.068f, 0.08f}, {{0, 1.54f, 0.68f}, 0.06f, 0.06f}}, 7, Paint(fur * 1.1f, fur * 0.95f), {0, 0, 1});
    });
    On(m, "head", [&] {
        m.Loft({{{0, 1.53f, 0.56f}, 0.05f, 0.05f}, {{0, 1.56f, 0.65f}, 0.085f, 0.088f}, {{0, 1.52f, 0.78f}, 0.064f, 0.066f}, {{0, 1.47f, 0.93f}, 0.042f, 0.042f}, {{0, 1.46f, 0.96f}, 0.025f, 0.025f}}, 7, coat, {0, 1, 0});
        m.Lump({0, 1.47f, 0.965f}, {0.026f, 0.022f, 0.018f}, 0, Paint(Hex(0x2A2220)), 0);
        Eyes(m, {0.075f, 1.565f, 0.7f}, 0.017f, darkEye);
        for (float x : {1.0f, -1.0f})
        {
            // One branch through three points, given for the left side and mirrored by side. It
            // thins from w at the root to a quarter of it at the tip.
            auto antler = [&](vec3 from, vec3 by, vec3 to, float w) {
                vec3 side(x, 1, 1);
                m.Loft({{from * side, w, w}, {by * side, w * 0.8f, w * 0.8f}, {to * side, w * 0.25f, w * 0.25f}}, 5, horn, {0.2f, 0.3f, 1});
            };
            // The first is the beam, and the other three begin at points on it: 0.06, 1.66, 0.6 is
            // about a fifth of the way to its bend. When the beam is moved, they must be moved
            // along, or they float.
            antler({0.035f, 1.6f, 0.62f}, {0.16f, 1.86f, 0.5f}, {0.3f, 2.2f, 0.56f}, 0.026f);
            antler({0.06f, 1.66f, 0.6f}, {0.1f, 1.78f, 0.74f}, {0.1f, 1.92f, 0.82f}, 0.018f);
            antler({0.15f, 1.84f, 0.51f}, {0.27f, 1.92f, 0.62f}, {0.31f, 2.06f, 0.72f}, 0.018f);
            antler({0.2f, 1.95f, 0.51f}, {0.33f, 2.02f, 0.42f}, {0.42f, 2.16f, 0.4f}, 0.016f);
        }
    });
    for (float x : {1.0f, -1.0f})
        On(m, x > 0 ? "ear.l" : "ear.r", [&] {
            // Tilted by 62 degrees, so these ears stand out to the sides, where the hare's are
            // nearly upright.
            m.In(Move(x * 0.07f, 1.6f, 0.59f) * Turn(-14, 0, -x * 62), [&] { m.Loft({{{0, 0, 0}, 0.02f, 0.018f}, {{0, 0.09f, 0}, 0.045f, 0.02f}, {{0, 0.19f, 0}, 0.004f, 0.004f}}, 5, Paint(fur * 0.95f)); });
        });
    On(m, "tail", [&] { m.Loft({{{0, 1.13f, -0.62f}, 0.035f, 0.02f}, {{0, 1.0f, -0.69f}, 0.03f, 0.02f}}, 5, Paint(fur * 0.8f, pale)); });
    Legs(m, 0.064f, coat, leg, true);
    m.Bake(true, 0.6f);
    return m;
}

// Neck, head, jaw and ears are all placed from skull, so they move together when it is changed.
// The joints in SetJoints are plain numbers and have to be adjusted by hand.
static Shape Wolf()
{
    Shape m;
    m.dice.Seed(4);
    const vec3 skull(0, 0.99f, 0.76f);
    SetJoints(m, {{0, 0.74f, -0.4f}, {0, 0.76f, -0.2f}, {0, 0.76f, 0.18f}, {0, 0.82f, 0.38f}, {0, 0.97f, 0.68f}, {0, 0.93f, 0.82f}, {0, 0.8f, -0.52f}, {0, 0.58f, -0.82f}, {0.084f, 1.08f, 0.72f},
                  {0.105f, 0.62f, 0.28f}, {0.105f, 0.66f, -0.4f}});
    const vec3 fur = Hex(0x5C6167), dark = Hex(0x2F343B), pale = Hex(0xB7AF9F);
    HangTrunk(m, m.Loft({{{0, 0.76f, -0.62f}, 0.07f, 0.08f}, {{0, 0.73f, -0.48f}, 0.155f, 0.18f}, {{0, 0.78f, -0.16f}, 0.125f, 0.14f}, {{0, 0.7f, 0.16f}, 0.175f, 0.25f}, {{0, 0.74f, 0.38f}, 0.165f, 0.23f}, {{0, 0.8f, 0.5f}, 0.09f, 0.12f}},
                        9, Paint(dark * 1.05f, pale * 0.9f).Soft(0.5f), {0, 1, 0}));
    On(m, "neck", [&] {                                  // the ruff
        vec3 root(0, 0.78f, 0.3f);
        // The middle rings are shares of the way from root to skull; the one at 0.25 lies at
        // height 0.8325 and z = 0.415. The last ends at skull, within the head.
        m.Loft({{{0, 0.76f, 0.1f}, 0.13f, 0.17f}, {mix(root, skull, 0.25f), 0.205f, 0.25f}, {mix(root, skull, 0.7f), 0.185f, 0.205f}, {skull, 0.1f, 0.1f}}, 9, Paint(dark * 1.2f, pale * 0.95f).Jitter(0.08f), {0, 1, 0});
    });
    // Read from right to left: a point of the face is enlarged, tilted, then carried to skull.
    // Head, jaw and ears are drawn in this space, so their numbers are smaller than in the model.
    // The ear at x = 0.07 lands at 0.07 * 1.2 = 0.084, which is the x of its joint.
    mat4 face = Move(skull) * Turn(12) * Grow(1.2f);
    On(m, "head", [&] {
        m.In(face, [&] {
            m.Loft({{{0, 0, -0.12f}, 0.08f, 0.08f}, {{0, 0.015f, -0.02f}, 0.125f, 0.105f}, {{0, 0, 0.075f}, 0.098f, 0.082f}, {{0, -0.03f, 0.13f}, 0.056f, 0.046f}, {{0, -0.036f, 0.27f}, 0.04f, 0.03f}, {{0, -0.036f, 0.295f}, 0.022f, 0.018f}},
                   8, Paint(fur * 0.95f, pale * 1.02f), {0, 1, 0});
            m.Lump({0, -0.022f, 0.295f}, {0.026f, 0.02f, 0.018f}, 0, Paint(Hex(0x1D1A1A)), 0);
            for (float x : {-1.0f, 1.0f})
            {
                // Tufts on the cheeks: cones turned 116 degrees away from upright, so they point
                // outwards and 26 degrees below level.
                m.In(Move(x * 0.1f, -0.02f, -0.02f) * Turn(0, 0, -x * 116), [&] { m.Loft({{{0, 0, 0}, 0.05f, 0.06f}, {{0, 0.1f, -0.03f}, 0.003f, 0.003f}}, 4, Paint(pale)); });
                // Made here and not by Eyes, which only makes round ones; these are wider than
                // high.
                m.Lump({x * 0.064f, 0.034f, 0.098f}, {0.018f, 0.013f, 0.014f}, 0, Paint(Hex(0xFFC44A)).Glow(0.9f), 0);
            }
        });
    });
    // Uses the face's space but a joint of its own, so that the mouth can open without the head.
    On(m, "jaw", [&] {
        m.In(face, [&] { m.Loft({{{0, -0.055f, 0.06f}, 0.055f, 0.03f}, {{0, -0.07f, 0.15f}, 0.042f, 0.022f}, {{0, -0.068f, 0.265f}, 0.024f, 0.012f}}, 6, Paint(pale * 0.8f, fur * 0.7f), {0, 1, 0}); });
    });
    for (float x : {1.0f, -1.0f})
        On(m, x > 0 ? "ear.l" : "ear.r", [&] {
            m.In(face * Move(x * 0.07f, 0.08f, -0.035f) * Turn(-8, 0, -x * 12), [&] { m.Loft({{{0, -0.01f, 0}, 0.058f, 0.03f}, {{0, 0.06f, 0}, 0.045f, 0.022f}, {{0, 0.125f, 0}, 0.003f, 0.003f}}, 4, Paint(dark * 0.9f)); });
        });
    size_t tail = m.Loft({{{0, 0.8f, -0.5f}, 0.085f, 0.08f}, {{0, 0.72f, -0.68f}, 0.1f, 0.1f}, {{0, 0.56f, -0.85f}, 0.11f, 0.11f}, {{0, 0.38f, -0.96f}, 0.07f, 0.07f}, {{0, 0.26f, -1.0f}, 0.01f, 0.01f}},
                         7, Paint(fur * 0.85f, dark * 0.9f).Jitter(0.08f).Soft(0.4f), {0, 1, 0});
    // The tail is one piece with two joints: what lies behind z = -0.78 follows the tip, the rest
    // the root. It is hung before the legs are added, which must keep their own joints.
    m.Hang(tail, [](vec3 p) { return p.z > -0.78f ? "tail" : "tailtip"; });
    Legs(m, 0.08f, Paint(fur * 0.86f, fur * 1.12f), Paint(fur, pale), false);
    m.Bake(true, 0.5f);
    return m;
}

// The boar has no piece for the neck. Its head begins at z = 0.3, deep in the trunk and about as
// thick as the trunk's front, so the two pass into each other.
static Shape Boar()
{
    Shape m;
    m.dice.Seed(3);
    SetJoints(m, {{0, 0.64f, -0.44f}, {0, 0.64f, -0.2f}, {0, 0.7f, 0.16f}, {0, 0.68f, 0.38f}, {0, 0.64f, 0.54f}, {0, 0.46f, 0.7f}, {0, 0.72f, -0.66f}, {0, 0.6f, -0.72f}, {0.12f, 0.78f, 0.5f},
                  {0.15f, 0.52f, 0.3f}, {0.14f, 0.54f, -0.44f}});
    const vec3 fur = Hex(0x594438), dark = Hex(0x332923);
    HangTrunk(m, m.Loft({{{0, 0.62f, -0.66f}, 0.08f, 0.1f}, {{0, 0.62f, -0.52f}, 0.19f, 0.22f}, {{0, 0.62f, -0.2f}, 0.235f, 0.27f}, {{0, 0.7f, 0.16f}, 0.26f, 0.35f}, {{0, 0.7f, 0.42f}, 0.2f, 0.28f}}, 9, Paint(fur * 1.05f, dark), {0, 1, 0}));
    On(m, "head", [&] {
        m.Loft({{{0, 0.68f, 0.3f}, 0.21f, 0.28f}, {{0, 0.62f, 0.56f}, 0.165f, 0.2f}, {{0, 0.5f, 0.78f}, 0.1f, 0.115f}, {{0, 0.43f, 0.94f}, 0.066f, 0.07f}, {{0, 0.42f, 0.97f}, 0.07f, 0.075f}}, 8, Paint(fur * 1.1f, dark * 1.1f), {0, 1, 0});
        // The bare snout begins just inside the end of the head, at 0.965 against 0.97, and stands
        // out by 0.015.
        m.Loft({{{0, 0.42f, 0.965f}, 0.064f, 0.068f}, {{0, 0.417f, 0.985f}, 0.05f, 0.055f}}, 7, Paint(Hex(0xA8766A)), {0, 1, 0});
        Eyes(m, {0.122f, 0.64f, 0.66f}, 0.02f, takenEye);
        // The tusks go outwards first, then up: the tip is 0.14 above the middle point.
        for (float x : {-1.0f, 1.0f})
            m.Loft({{{x * 0.075f, 0.4f, 0.84f}, 0.022f, 0.022f}, {{x * 0.14f, 0.42f, 0.92f}, 0.02f, 0.02f}, {{x * 0.15f, 0.56f, 0.95f}, 0.003f, 0.003f}}, 5, Paint(Hex(0xEDE3CB)), {0.2f, 0.3f, 1});
    });
    for (float x : {1.0f, -1.0f})
        On(m, x > 0 ? "ear.l" : "ear.r", [&] {
            m.In(Move(x * 0.12f, 0.78f, 0.5f) * Turn(-10, 0, -x * 34), [&] { m.Loft({{{0, 0, 0}, 0.05f, 0.025f}, {{0, 0.09f, 0}, 0.048f, 0.02f}, {{0, 0.18f, 0.01f}, 0.003f, 0.003f}}, 5, Paint(dark * 1.2f)); });
        });
    size_t back = m.triangles.size();                    // bristles, and what has settled among them
    for (int i = 0; i < 15; i++)
    {
        // t runs from 0 to exactly 1, as 14 is one less than the number of bristles. The sine
        // makes them follow the arch of the back: 0.88 high at the rear, 1.03 at most near the
        // middle, 0.90 in front. x is drawn before turn, and swapping them would change every
        // bristle.
        float t = float(i) / 14, x = m.dice(-0.03f, 0.03f), turn = m.dice(-14, 14);
        m.In(Move(x, 0.84f + 0.19f * std::sin(t * 2.6f + 0.2f), mix(-0.5f, 0.5f, t)) * Turn(-34, turn), [&] { m.Loft({{{0, -0.05f, 0}, 0.04f, 0.05f}, {{0, 0.2f, 0}, 0.003f, 0.003f}}, 4, Paint(Hex(0x241D1A) * 1.2f)); });
    }
    // The growths sit on the flanks, and the tilt has the opposite sign of x, so that both blooms
    // lean outwards.
    m.In(Move(0.19f, 0.9f, 0.06f) * Turn(0, 0, -40), [&] { AddBloom(m, 0.27f, 5, 3); });
    m.In(Move(-0.17f, 0.92f, -0.18f) * Turn(-10, 0, 34), [&] { AddBloom(m, 0.2f, 5, 5); });
    m.In(Move(0.2f, 0.74f, -0.34f), [&] { AddBuds(m, 0.07f, 0.05f, 5); });
    // Ties bristles, blooms and buds to the trunk's joints by their place along the back. Tail and
    // legs come after it, as they have joints of their own.
    HangTrunk(m, back);
    On(m, "tail", [&] { m.Loft({{{0, 0.72f, -0.66f}, 0.02f, 0.02f}, {{0.03f, 0.56f, -0.76f}, 0.014f, 0.014f}}, 4, Paint(dark)); });
    Legs(m, 0.092f, Paint(fur), Paint(dark * 1.25f, dark), true);
    m.Bake(true, 0.5f);
    return m;
}

// The heaviest of the animals, built in the wolf's order: trunk, neck, then a face in its own
// space. It also carries growths on its back, like the boar.
static Shape Bear()
{
    Shape m;
    m.dice.Seed(6);
    SetJoints(m, {{0, 0.95f, -0.66f}, {0, 0.94f, -0.35f}, {0, 1.02f, 0.25f}, {0, 1.1f, 0.66f}, {0, 1.16f, 0.98f}, {0, 1.1f, 1.16f}, {0, 1.06f, -1.02f}, {0, 1.0f, -1.12f}, {0.16f, 1.36f, 1.04f},
                  {0.25f, 0.84f, 0.46f}, {0.25f, 0.84f, -0.66f}});
    const vec3 fur = Hex(0x6A4B37), dark = Hex(0x3D2B22);
    HangTrunk(m, m.Loft({{{0, 0.92f, -1.04f}, 0.15f, 0.17f}, {{0, 0.93f, -0.86f}, 0.36f, 0.37f}, {{0, 0.9f, -0.4f}, 0.43f, 0.44f}, {{0, 0.97f, 0.12f}, 0.42f, 0.48f}, {{0, 1.08f, 0.5f}, 0.37f, 0.44f}, {{0, 1.1f, 0.74f}, 0.22f, 0.28f}},
                        11, Paint(fur * 1.08f, dark * 1.05f).Soft(0.5f), {0, 1, 0}));
    // The hump over the shoulders is tied to the chest as a whole. Hung by place, its rear edge at
    // z = -0.02 would fall to the belly, whose border is at 0.0225.
    On(m, "chest", [&] { m.Lump({0, 1.36f, 0.3f}, {0.26f, 0.2f, 0.32f}, 1, Paint(fur * 1.12f, fur * 0.9f), 0.06f); });
    On(m, "neck", [&] { m.Loft({{{0, 1.1f, 0.5f}, 0.3f, 0.35f}, {{0, 1.14f, 0.82f}, 0.24f, 0.27f}, {{0, 1.16f, 1.0f}, 0.18f, 0.2f}}, 9, Paint(fur * 1.05f, dark), {0, 1, 0}); });
    // Enlarged, tilted and moved like the wolf's face, and shared by head, jaw and ears. The ears
    // at x = 0.145 come to 0.145 * 1.12 = 0.162, close to their joints at 0.16.
    mat4 face = Move(0, 1.18f, 1.08f) * Turn(8) * Grow(1.12f);
    On(m, "head", [&] {
        m.In(face, [&] {
            m.Loft({{{0, 0, -0.18f}, 0.13f, 0.13f}, {{0, 0.03f, -0.02f}, 0.195f, 0.185f}, {{0, 0, 0.14f}, 0.15f, 0.145f}, {{0, -0.04f, 0.22f}, 0.09f, 0.08f}, {{0, -0.055f, 0.4f}, 0.07f, 0.052f}, {{0, -0.055f, 0.43f}, 0.04f, 0.03f}},
                   9, Paint(fur * 1.1f, dark * 1.3f), {0, 1, 0});
            m.Lump({0, -0.03f, 0.42f}, {0.045f, 0.034f, 0.03f}, 0, Paint(Hex(0x1D1716)), 0);
            Eyes(m, {0.1f, 0.05f, 0.185f}, 0.023f, takenEye);
        });
    });
    On(m, "jaw", [&] { m.In(face, [&] { m.Loft({{{0, -0.09f, 0.12f}, 0.1f, 0.05f}, {{0, -0.115f, 0.26f}, 0.07f, 0.034f}, {{0, -0.112f, 0.39f}, 0.045f, 0.02f}}, 7, Paint(fur * 0.9f, dark), {0, 1, 0}); }); });
    for (float x : {1.0f, -1.0f})
        On(m, x > 0 ? "ear.l" : "ear.r", [&] { m.In(face, [&] { m.Lump({x * 0.145f, 0.17f, -0.04f}, {0.065f, 0.07f, 0.035f}, 0, Paint(fur * 0.9f, dark), 0.04f); }); });
    // The start of the growths, for HangTrunk below. By their middles, the bloom at z = 0.2 and
    // the buds follow the chest, the one at -0.2 the belly and the one at -0.5 the hips.
    size_t back = m.triangles.size();
    m.In(Move(0.24f, 1.44f, 0.2f) * Turn(0, 0, -32), [&] { AddBloom(m, 0.42f, 6, 3); });
    m.In(Move(-0.2f, 1.4f, -0.2f) * Turn(-8, 0, 24), [&] { AddBloom(m, 0.34f, 6, 6); });
    m.In(Move(0.3f, 1.22f, -0.5f) * Turn(-14, 0, -40), [&] { AddBloom(m, 0.25f, 5, 8); });
    m.In(Move(-0.33f, 1.15f, 0.3f), [&] { AddBuds(m, 0.1f, 0.07f, 6); });
    HangTrunk(m, back);
    On(m, "tail", [&] { m.Lump({0, 1.06f, -1.08f}, vec3(0.08f), 0, Paint(fur), 0.1f); });
    // With a thickness of 0.172 the same paw as the wolf's becomes 0.172 * 1.95 = 0.34 long.
    Legs(m, 0.172f, Paint(fur, dark * 1.2f).Soft(0.5f), Paint(fur * 0.82f, dark * 0.9f), false);
    m.Bake(true, 0.8f);
    return m;
}

// The crow calls no SetJoints, so it is one stiff shape, and On, Legs and HangTrunk, which look
// joints up, can't be used here. The flat end of its body at z = -0.3 serves as the tail.
static Shape Crow()
{
    Shape m;
    const vec3 color = Hex(0x2C2E33);
    m.Loft({{{0, 0.1f, -0.3f}, 0.05f, 0.012f}, {{0, 0.12f, -0.14f}, 0.06f, 0.05f}, {{0, 0.15f, 0}, 0.085f, 0.085f}, {{0, 0.21f, 0.1f}, 0.05f, 0.055f}}, 6, Paint(color * 1.2f, color), {0, 1, 0});
    m.Lump({0, 0.27f, 0.13f}, vec3(0.055f), 0, Paint(color * 1.15f), 0.03f);
    m.Loft({{{0, 0.265f, 0.17f}, 0.02f, 0.02f}, {{0, 0.255f, 0.26f}, 0.003f, 0.003f}}, 4, Paint(Hex(0x55565A)), {0, 1, 0});
    for (float x : {-1.0f, 1.0f}) m.Block({x * 0.03f, 0.04f, 0}, {0.008f, 0.05f, 0.008f}, Paint(color));
    m.Bake(true, 0.2f);
    return m;
}

// Nothing is modelled here: each entry pairs a name with the function that builds the shape when
// it is called. A new animal has to be added to this list.
std::vector<Recipe> Animals()
{
    return {{"hare", Hare}, {"deer", Deer}, {"wolf", Wolf}, {"boar", Boar}, {"bear", Bear}, {"crow", Crow}};
}

}
