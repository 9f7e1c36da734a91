/*
 * Builds fuel pumps and an abandoned car, and registers them under the names by which they are
 * asked for. A builder seeds the shape's dice first, adds the solid parts, and calls Bake when
 * they are in their final position. Leaves and vines on the car follow after that.
 */
#include "art/models/Kit.h"

namespace art {

static void Plates(Shape& m, float hx, float hz, int nx, int nz, vec3 c, float gone)
{
    for (int i = 0; i < nx; i++)
        for (int k = 0; k < nz; k++)
        {
            float n = Noise(float(i) * 0.9f + hx * 7, float(k) * 0.8f + hz);
            if (m.dice() < gone)
            {
                m.Block({-hx + hx * 2 / float(nx) * (float(i) + 0.5f), 0.0f, -hz + hz * 2 / float(nz) * (float(k) + 0.5f)},
                        {hx / float(nx) * 0.97f, 0.012f, hz / float(nz) * 0.97f}, Paint(Hex(0x2A2A28)));
                continue;
            }
            vec3 q = mix(mix(c, Hex(0x8A6248), 0.3f * smoothstep(0.2f, 0.6f, n)), Hex(0x727A58), 0.45f * smoothstep(0.1f, -0.5f, n));
            m.In(Move(-hx + hx * 2 / float(nx) * (float(i) + 0.5f), 0.035f + m.dice(0, 0.025f), -hz + hz * 2 / float(nz) * (float(k) + 0.5f))
                     * Turn(m.dice(-1.6f, 1.6f), 0, m.dice(-1.2f, 1.2f)), [&] {
                m.Block({0, 0, 0}, {hx / float(nx) * 0.97f, 0.025f, hz / float(nz) * 0.985f}, Paint(q * m.dice(0.88f, 1.06f)).Jitter(0.03f));
            });
        }
}

static Shape Pump(int seed, bool fallen)
{
    Shape m;
    // A fixed seed gives the same pump each time it is built.
    m.dice.Seed(uint32_t(seed));
    // The seed also chooses the colour: pumps 1 and 3 are red, pump 2 is pale.
    const vec3 red = seed % 2 ? Hex(0x8F5644) : Hex(0xB3A992);
    // Transforms apply from right to left. A fallen pump is first lowered by 0.2, then tipped by
    // 82 degrees and turned a little, then lifted by 0.3 so that its side rests near the ground. A
    // standing one uses the identity.
    m.In(fallen ? Move(0, 0.3f, 0) * Turn(0, 20, 82) * Move(0, -0.2f, 0) : mat4(1), [&] {
        m.Block({0, 0.78f, 0}, {0.36f, 0.78f, 0.24f}, Paint(red * 1.06f, tint::rust * 0.8f), 0.05f, {0.94f, 0.94f});
        m.Block({0, 1.68f, 0}, {0.4f, 0.16f, 0.27f}, Paint(Hex(0xD6CDB8)), 0.05f);
        m.Block({0, 1.18f, 0.235f}, {0.24f, 0.16f, 0.02f}, Paint(Hex(0x23292C)), 0.015f);
        m.Block({0, 0.8f, 0.24f}, {0.24f, 0.12f, 0.015f}, Paint(Hex(0xD9C26A)), 0.01f);
        for (float x : {-1.0f, 1.0f})
        {
            m.Block({x * 0.38f, 1.0f, 0.02f}, {0.03f, 0.13f, 0.06f}, Paint(tint::dryGrass * 0.4f), 0.01f);
            // The hose is one loft through four points: from the nozzle at 1.0 down to 0.3 and
            // back up to 0.72, so that it hangs in a loop.
            m.Loft({{{x * 0.42f, 1.0f, 0.05f}, 0.022f, 0.022f},
                    {{x * 0.56f, 0.5f, 0.12f}, 0.022f, 0.022f},
                    {{x * 0.5f, 0.3f, 0.1f}, 0.022f, 0.022f},
                    {{x * 0.4f, 0.72f, 0.08f}, 0.022f, 0.022f}},
                   5, Paint(Hex(0x2A2C2E)));
        }
    });
    // Outside the transform, so that a fallen pump is shaded as it lies and not as it stood.
    m.Bake(true, 0.5f);
    return m;
}

// Looks towards +z.
static Shape Car(vec3 paint, int seed)
{
    Shape m;
    m.dice.Seed(uint32_t(seed * 3 + 1));
    // `old` is the paint mixed with 55% rust and darkened; it goes to the lower or worn end of the
    // body's colours.
    const vec3 old = mix(paint, tint::rust, 0.55f) * 0.85f, glass = Hex(0x33444A);
    const Paint body(paint * 1.04f, old);
    m.Block({0, 0.6f, 0}, {0.86f, 0.2f, 2.08f}, Paint(paint, old), 0.09f),
        m.Block({0, 0.80f, 1.28f}, {0.8f, 0.1f, 0.76f}, Paint(paint * 1.06f, paint * 0.95f), 0.07f),
        m.Block({0, 0.82f, -0.5f}, {0.83f, 0.12f, 1.5f}, Paint(paint * 1.04f, paint * 0.9f), 0.06f);
    // The cabin is one solid block in the colour of glass, narrowed to 0.84 at the top. Nothing
    // can be seen inside.
    m.Block({0, 1.16f, -0.52f}, {0.76f, 0.26f, 1.36f}, Paint(glass * 1.3f, glass * 0.8f), 0.0f, {0.84f, 0.84f});
    m.Block({0, 1.45f, -0.52f}, {0.68f, 0.045f, 1.18f}, Paint(paint * 1.08f, paint * 0.9f), 0.03f);
    for (float x : {-1.0f, 1.0f})
        for (float z : {0.87f, 0.05f, -0.9f, -1.87f})
            m.Loft({{{x * 0.77f, 0.9f, z}, 0.05f, 0.05f}, {{x * 0.65f, 1.43f, -0.52f + (z + 0.52f) * 0.84f}, 0.04f, 0.04f}}, 4, Paint(paint));
    for (float x : {-1.0f, 1.0f})
    {
        for (float z : {1.32f, -1.28f})
            m.In(Move(x * 0.78f, 0.31f, z) * Turn(0, 0, 90), [&] {
                m.Loft({{{0, -0.11f, 0}, 0.3f, 0.3f}, {{0, -0.08f, 0}, 0.34f, 0.34f}, {{0, 0.08f, 0}, 0.34f, 0.34f}, {{0, 0.11f, 0}, 0.3f, 0.3f}}, 10,
                       Paint(Hex(0x2B2B2C)));
                m.Loft({{{0, -0.13f, 0}, 0.17f, 0.17f}, {{0, 0.13f, 0}, 0.17f, 0.17f}}, 8, Paint(Hex(0x8D8678), tint::rust));
            });
        // Door seams stand just outside the body, whose side is at 0.86. Placed flush they would
        // vanish in it.
        m.Block({x * 0.865f, 0.74f, -0.02f}, {0.012f, 0.2f, 0.014f}, Paint(old * 0.6f)),
            m.Block({x * 0.865f, 0.74f, -0.96f}, {0.012f, 0.2f, 0.014f}, Paint(old * 0.6f)),
            m.Block({x * 0.87f, 0.56f, 0}, {0.012f, 0.03f, 1.9f}, Paint(Hex(0xCFC8B6), old));
        m.Block({x * 0.58f, 0.68f, 2.08f}, {0.16f, 0.08f, 0.03f}, Paint(Hex(0xE3DBC2)), 0.015f),
            m.Block({x * 0.66f, 0.7f, -2.08f}, {0.1f, 0.09f, 0.03f}, Paint(Hex(0x8E2F26)), 0.015f);
    }
    m.Block({0, 0.46f, 2.1f}, {0.86f, 0.06f, 0.06f}, Paint(tint::metal * 1.15f, tint::rust), 0.02f),
        m.Block({0, 0.46f, -2.1f}, {0.86f, 0.06f, 0.06f}, Paint(tint::metal * 1.15f, tint::rust), 0.02f),
        m.Block({0, 0.68f, 2.07f}, {0.38f, 0.07f, 0.03f}, Paint(Hex(0x2E3335)));
    m.Bake(true, 0.7f);
    // The heaps rest on the bonnet at about 0.9, on the roof at about 1.5 and against a rear
    // wheel, so they move with those heights.
    m.LeafHeap({0.25f, 0.93f, 1.25f}, {0.62f, 0.2f, 0.6f}, 70), m.LeafHeap({-0.3f, 1.5f, -1.0f}, {0.45f, 0.14f, 0.55f}, 60),
        m.LeafHeap({-0.95f, 0.4f, -1.2f}, {0.35f, 0.5f, 0.7f}, 60);
    m.Vines({0.7f, 1.45f, -1.6f}, {0.72f, 1.45f, 0.2f}, 14, 0.7f);
    return m;
}

// Each name is tied to fixed arguments, so the variants differ by seed, by colour and by whether
// the pump has fallen.
const Recipes stationModels{{
    {"pump", [] { return Pump(1, false); }},
    {"pump-2", [] { return Pump(2, false); }},
    {"pump-fallen", [] { return Pump(3, true); }},
    {"car", [] { return Car(Hex(0x6F8E93), 1); }},
}};

}
