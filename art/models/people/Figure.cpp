/*
 * Builds a person out of lofts, blocks and lumps, in proportions set by a Look. The constructor
 * does it all: it seeds the dice and reads the skeleton, then lets each method add its part to the
 * shared shape. At places a part on the joint that carries it; where one piece spans several
 * joints, Hang afterwards shares out its triangles by their position. Measures multiplied by girth
 * grow with a stout figure, while boots, cuffs and neck keep their size.
 */
#include "art/models/people/Figure.h"
#include "art/models/Skeletons.h"

namespace art {

Figure::Figure(const Look& look) : look(look)
{
    // Seed and joints come first: HairCap throws the dice, and the parts below are bound to joints
    // by name. The seed depends on the hairstyle alone, so the same look gives the same shape.
    shape.dice.Seed(17 + uint32_t(look.hairstyle));
    shape.joints = ReadSkeleton("person", look.height);
    Legs();
    Trunk();
    Coat();
    Face();
    Hairs();
    Arms();
}

void Figure::Legs()
{
    Shape& m = shape;
    const float g = look.girth;
    for (float side : {1.0f, -1.0f})
    {
        // Each joint counts from the one above: knee at 0.49, ankle at 0.10.
        vec3 hip(side * 0.105f * g, 0.91f, 0), knee = hip - vec3(0, 0.42f, 0), ankle = knee - vec3(0, 0.39f, 0);
        // The thigh ends 0.03 below the knee and the shin starts 0.05 above it. This overlap hides
        // the joint when it bends.
        At(Of("thigh", side), hip, [&] {
            m.Loft({{{0, 0.08f, 0}, 0.05f * g, 0.06f * g}, {{0, 0, 0}, 0.098f * g, 0.1f * g}, {{0, -0.1f, 0.005f}, 0.1f * g, 0.1f * g},
                    {{0, -0.3f, 0.012f}, 0.088f * g, 0.09f * g}, {{0, -0.45f, 0.01f}, 0.078f * g, 0.08f * g}}, 7, Paint(look.legs, look.legs * 0.82f));
        });
        At(Of("shin", side), knee, [&] {
            m.Loft({{{0, 0.05f, 0.005f}, 0.08f * g, 0.085f * g}, {{0, -0.12f, -0.01f}, 0.084f * g, 0.09f * g}, {{0, -0.24f, -0.005f}, 0.068f * g, 0.072f * g}},
                   7, Paint(look.legs * 0.92f, look.legs * 0.72f));
            // The shaft of the boot is wider than the shin, 0.088 against 0.068 at girth 1, so the
            // trousers end inside it.
            m.Loft({{{0, -0.2f, -0.005f}, 0.092f, 0.096f}, {{0, -0.24f, -0.005f}, 0.088f, 0.092f}, {{0, -0.38f, 0}, 0.074f, 0.08f}}, 7, Paint(look.boots, look.boots * 0.8f));
        });
        size_t boot = m.triangles.size();
        At(Of("foot", side), ankle, [&] {
            m.Loft({{{0, -0.035f, -0.105f}, 0.055f, 0.05f}, {{0, -0.03f, -0.05f}, 0.072f, 0.075f}, {{0, -0.045f, 0.08f}, 0.074f, 0.058f},
                    {{0, -0.062f, 0.17f}, 0.062f, 0.036f}, {{0, -0.068f, 0.2f}, 0.035f, 0.02f}}, 7, Paint(look.boots * 1.08f, look.boots * 0.6f), {0, 1, 0});
            // The underside comes to 0.10 - 0.084 - 0.016 = 0, the ground.
            m.Block({0, -0.084f, 0.045f}, {0.072f, 0.016f, 0.145f}, Paint(look.boots * 0.5f), 0.01f);
        });
        // Runs after boot and sole are both in, so both can bend at the toes. The limit scales
        // with look.height: for a height of 0.9 it is 0.117.
        m.Hang(boot, [&](vec3 p) { return Of(p.z > 0.13f * look.height ? "toes" : "foot", side); });
    }
    At("hips", {0, 0.93f, 0}, [&] {
        m.Loft({{{0, -0.1f, 0}, 0.15f * g, 0.12f * g}, {{0, -0.02f, 0}, 0.19f * g, 0.14f * g}, {{0, 0.1f, 0}, 0.15f * g, 0.11f * g}}, 8, Paint(look.legs));
    });
}

void Figure::Trunk()
{
    Shape& m = shape;
    const float g = look.girth, hem = -0.13f, flare = 1.08f;
    const vec3 dark = look.coat * 0.68f;
    size_t first = m.triangles.size();
    At("chest", Waist, [&] {
        // The last ring leaves out girth, so the collar fits the neck of any figure.
        m.Loft({{{0, hem, 0}, 0.205f * g * flare, 0.165f * g * flare}, {{0, hem + 0.05f, 0}, 0.212f * g * flare, 0.172f * g * flare},
                {{0, 0.04f, 0}, 0.178f * g, 0.142f * g}, {{0, 0.2f, 0.005f}, 0.2f * g, 0.155f * g}, {{0, 0.36f, 0}, 0.225f * g, 0.15f * g},
                {{0, 0.44f, -0.005f}, 0.18f * g, 0.12f * g}, {{0, 0.495f, 0}, 0.085f, 0.08f}}, 10, Paint(look.coat * 1.03f, dark).Soft(0.3f));
    });
    // The coat is one piece without seams, so its triangles are shared out by height: below 1.0 to
    // the hips, below 1.1 to the belly, the rest to the chest.
    m.Hang(first, [&](vec3 p) { return p.y < 1.0f * look.height ? "hips" : p.y < 1.1f * look.height ? "belly" : "chest"; });
}

void Figure::Coat()
{
    Shape& m = shape;
    const float g = look.girth;
    At("belly", Waist, [&] {
        m.Loft({{{0, 0.005f, 0}, 0.193f * g, 0.158f * g}, {{0, 0.055f, 0}, 0.19f * g, 0.155f * g}}, 10, Paint(Hex(0x4C382A)), {0, 0, 1}, false);
        m.Block({0, 0.03f, 0.16f * g}, {0.03f, 0.026f, 0.012f}, Paint(Hex(0xC9B27A)), 0.008f);
    });
    At("hips", Waist, [&] {
        for (float x : {-1.0f, 1.0f}) m.Block({x * 0.115f * g, -0.03f, 0.162f * g}, {0.05f, 0.045f, 0.016f}, Paint(look.coat * 0.86f), 0.01f);
    });
    At("chest", Waist, [&] {
        m.Block({0, 0.25f, 0.152f * g}, {0.011f, 0.17f, 0.014f}, Paint(look.coat * 0.55f));
        m.Loft({{{0, 0.44f, -0.005f}, 0.135f, 0.125f}, {{0, 0.5f, -0.012f}, 0.118f, 0.112f}, {{0, 0.545f, -0.02f}, 0.128f, 0.12f}}, 9,
               Paint(look.scarf, look.scarf * 0.8f), {0, 0, 1}, false);
        if (!look.hoodUp) m.Lump({0, 0.43f, -0.16f}, {0.13f, 0.1f, 0.07f}, 0, Paint(look.coat * 0.92f, look.coat * 0.68f), 0.06f);
    });
}

void Figure::Face()
{
    Shape& m = shape;
    const vec3 skin = look.skin;
    // The neck stays outside Grow, yet reaches 0.08 up, past the enlarged chin at 0.035 * 1.17 =
    // 0.041.
    At("neck", Head, [&] { m.Loft({{{0, -0.06f, 0}, 0.07f, 0.072f}, {{0, 0.08f, 0.005f}, 0.068f, 0.07f}}, 7, Paint(skin * 0.85f), {0, 0, 1}, false); });
    At("head", Head, [&] {
        m.In(Grow(1.17f), [&] {                          // heads are a little larger than life: faces read from afar
            m.Loft({{{0, 0.035f, 0.03f}, 0.055f, 0.05f}, {{0, 0.07f, 0.022f}, 0.098f, 0.098f}, {{0, 0.15f, 0.008f}, 0.122f, 0.127f},
                    {{0, 0.235f, 0}, 0.124f, 0.132f}, {{0, 0.3f, -0.008f}, 0.094f, 0.102f}, {{0, 0.33f, -0.01f}, 0.04f, 0.045f}}, 9, Paint(skin * 1.04f, skin * 0.9f).Soft(0.5f).Jitter(0.02f));
            m.Block({0, 0.155f, 0.138f}, {0.018f, 0.03f, 0.022f}, Paint(skin * 1.02f), 0.01f, {0.6f, 0.5f});
            m.Block({0, 0.098f, 0.118f}, {0.028f, 0.006f, 0.012f}, Paint(skin * 0.6f));
            for (float x : {-1.0f, 1.0f})
            {
                m.Block({x * 0.047f, 0.188f, 0.118f}, {0.0125f, 0.017f, 0.012f}, Paint(Hex(0x2A2320)));
                m.Block({x * 0.05f, 0.226f, 0.12f}, {0.026f, 0.008f, 0.012f}, Paint(look.hair * 0.8f));
                m.Lump({x * 0.122f, 0.17f, 0}, {0.018f, 0.034f, 0.024f}, 0, Paint(skin * 0.95f), 0);
            }
        });
    });
}

// Hair like a cap, which hangs lower at the back.
void Figure::HairCap(float front, float back, const Paint& paint)
{
    constexpr int Sides = 10;
    const float radius[] = {0.138f, 0.128f, 0.066f};
    std::vector<vec3> corners;
    std::vector<ivec3> faces;
    for (int ring = 0; ring < 3; ring++)
        for (int i = 0; i < Sides; i++)
        {
            float angle = 6.2831853f * float(i) / Sides, ahead = std::cos(angle);
            // Only the lowest ring follows the hairline: with 0.252 and 0.09 it lies at 0.252 in
            // front, about 0.12 at the sides and 0.09 behind.
            const float height[] = {mix(back, front, smoothstep(-0.3f, 0.75f, ahead)), 0.285f, 0.345f};
            corners.push_back({std::sin(angle) * radius[ring], height[ring] + shape.dice(-0.008f, 0.012f), ahead * radius[ring] * 1.04f - 0.004f});
        }
    // The crown is corner 30, behind three rings of ten; the faces below name it as 3 * Sides.
    corners.push_back({0, 0.372f, -0.01f});
    for (int i = 0; i < Sides; i++)
    {
        // Wraps round, so side 9 joins side 0 and the cap closes.
        int next = (i + 1) % Sides;
        for (int ring = 0; ring < 2; ring++)
        {
            int a = ring * Sides + i, b = ring * Sides + next;
            faces.insert(faces.end(), {{a, b, a + Sides}, {b, b + Sides, a + Sides}});
        }
        faces.push_back({2 * Sides + i, 2 * Sides + next, 3 * Sides});
    }
    shape.Add(corners, faces, paint);
}

void Figure::Hairs()
{
    Shape& m = shape;
    const Paint hair = Paint(look.hair * 1.15f, look.hair * 0.8f).Soft(0.25f).Jitter(0.08f);
    // Run below inside the same Grow(1.17f) as the face; with another factor the hair would float
    // off the head or sink into it.
    auto add = [&] {
        switch (look.hairstyle)
        {
        case Hair::None: break;
        case Hair::Short:
            HairCap(0.252f, 0.09f, hair);
            m.Lump({0.02f, 0.305f, 0.075f}, {0.1f, 0.045f, 0.07f}, 1, hair, 0.05f);
            if (look.beard)
                m.Loft({{{0, 0.018f, 0.04f}, 0.045f, 0.04f}, {{0, 0.05f, 0.035f}, 0.094f, 0.096f}, {{0, 0.112f, 0.02f}, 0.118f, 0.124f}}, 9, Paint(look.hair, look.hair * 0.75f), {0, 0, 1}, false);
            break;
        // Must stay the last case while it declares `tail`: C++ forbids a later label to jump past
        // that initialisation.
        case Hair::Tail:
            HairCap(0.262f, 0.07f, hair);
            for (float x : {-1.0f, 1.0f}) m.Loft({{{x * 0.128f, 0.22f, 0.05f}, 0.022f, 0.03f}, {{x * 0.135f, 0.08f, 0.055f}, 0.012f, 0.02f}}, 5, hair);
            // The tail of hair, which mustn't touch any coat.
            const size_t tail = m.Lump({-0.015f, 0.25f, -0.165f}, {0.052f, 0.052f, 0.045f}, 0, Paint(Hex(0x9C4A38)), 0);
            m.Loft({{{0, 0.25f, -0.14f}, 0.04f, 0.04f}, {{-0.05f, 0.25f, -0.245f}, 0.074f, 0.062f}, {{-0.12f, 0.1f, -0.29f}, 0.074f, 0.06f}, {{-0.17f, -0.02f, -0.285f}, 0.012f, 0.012f}}, 6, hair, {1, 0, 0});
            for (size_t i = tail; i < m.triangles.size(); i++) m.triangles[i].loose = true;
            break;
        }
    };
    At("head", Head, [&] { m.In(Grow(1.17f), add); });
}

void Figure::Arms()
{
    Shape& m = shape;
    const float g = look.girth;
    const vec3 dark = look.coat * 0.68f;
    for (float x : {1.0f, -1.0f})
    {
        At(Of("arm", x), Shoulder(x), [&] {
            // The first ring lies 0.05 towards the body, so the sleeve starts inside the coat and
            // closes the shoulder.
            m.Loft({{{-x * 0.05f, 0.052f, 0}, 0.03f, 0.045f}, {{-x * 0.016f, 0.03f, 0}, 0.066f * g, 0.076f * g}, {{x * 0.002f, -0.03f, 0}, 0.083f * g, 0.087f * g},
                    {{0, -0.13f, 0}, 0.075f * g, 0.077f * g}, {{0, -0.3f, 0}, 0.062f * g, 0.065f * g}}, 7, Paint(look.coat * 1.02f, dark * 1.1f));
        });
        At(Of("forearm", x), Elbow(x), [&] {
            m.Loft({{{0, 0.04f, 0}, 0.064f * g, 0.067f * g}, {{0, -0.1f, 0.004f}, 0.064f * g, 0.066f * g}, {{0, -0.215f, 0}, 0.055f, 0.058f}}, 7,
                   Paint(look.coat * 0.98f, dark * 1.05f));
            // The cuff covers the end of the sleeve at -0.215 and the top of the hand at about
            // -0.212.
            m.Loft({{{0, -0.195f, 0}, 0.063f, 0.066f}, {{0, -0.235f, 0}, 0.063f, 0.066f}}, 7, Paint(look.coat * 0.72f));
        });
        const Paint skin(look.skin);
        At(Of("hand", x), Elbow(x) - vec3(0, 0.25f, 0), [&] {
            m.In(Grow(1.28f), [&] {                      // hands are larger than life, too
                m.Loft({{{0, 0.03f, 0}, 0.03f, 0.035f}, {{0, -0.025f, 0}, 0.036f, 0.052f}, {{0, -0.085f, 0.006f}, 0.034f, 0.05f}, {{0, -0.12f, 0.012f}, 0.024f, 0.036f}}, 6, skin);
                // The thumb sits ahead of the palm; -x leans it towards the body on either side.
                m.Loft({{{-x * 0.01f, -0.01f, 0.045f}, 0.018f, 0.018f}, {{-x * 0.022f, -0.065f, 0.07f}, 0.014f, 0.014f}}, 5, skin);
            });
        });
    }
}

}
