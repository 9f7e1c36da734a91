/*
 * Builds a ruined roadside stop: station, pumps, sign and car. Each builder seeds its own dice,
 * puts hard parts together from blocks and lofts, bakes them, and where plants grow adds leaves
 * and vines afterwards. Blocks take a centre and half sizes, and In places a group of parts in a
 * frame of its own, which can be nested. Plates covers the three roof surfaces of the station. The
 * final list gives the shapes their names.
 */
#include "art/models/Kit.h"

namespace art {

// Lays nx by nz plates over an area of half size hx by hz. For hx = 3.62 and nx = 6 the first
// centre is at x = -3.02, and the factor 0.97 leaves gaps of about 0.036 between neighbours. gone
// is the share of plates that are missing.
static void Plates(Shape& m, float hx, float hz, int nx, int nz, vec3 c, float gone)
{
    for (int i = 0; i < nx; i++)
        for (int k = 0; k < nz; k++)
        {
            // Adding the roof's size to the coordinates gives roofs of different size different
            // stains.
            float n = Noise(float(i) * 0.9f + hx * 7, float(k) * 0.8f + hz);
            if (m.dice() < gone)
            {
                // A missing plate leaves a thin dark slab, lower than the others, so the hole does
                // not show the bare roof.
                m.Block({-hx + hx * 2 / float(nx) * (float(i) + 0.5f), 0.0f, -hz + hz * 2 / float(nz) * (float(k) + 0.5f)},
                        {hx / float(nx) * 0.97f, 0.012f, hz / float(nz) * 0.97f}, Paint(Hex(0x2A2A28)));
                continue;
            }
            // Noise above 0.2 pulls the colour towards brown, noise below 0.1 towards green. The
            // second smoothstep has its higher edge first, so it grows as n falls: at n = -0.2 it
            // is 0.5 and mixes in 0.225 of the green.
            vec3 q = mix(mix(c, Hex(0x8A6248), 0.3f * smoothstep(0.2f, 0.6f, n)), Hex(0x727A58), 0.45f * smoothstep(0.1f, -0.5f, n));
            // Each plate is lifted and tilted a little by the dice.
            m.In(Move(-hx + hx * 2 / float(nx) * (float(i) + 0.5f), 0.035f + m.dice(0, 0.025f), -hz + hz * 2 / float(nz) * (float(k) + 0.5f))
                     * Turn(m.dice(-1.6f, 1.6f), 0, m.dice(-1.2f, 1.2f)), [&] {
                m.Block({0, 0, 0}, {hx / float(nx) * 0.97f, 0.025f, hz / float(nz) * 0.985f}, Paint(q * m.dice(0.88f, 1.06f)).Jitter(0.03f));
            });
        }
}

// The shop at the back left, the roof over the pumps half fallen; its front towards +z.
static Shape GasStation()
{
    Shape m;
    // One run of dice serves the whole station, so a draw added in the middle changes what is
    // drawn after it.
    m.dice.Seed(21);
    const vec3 white = Hex(0xCFC8B6), band = Hex(0x3F7F86), dark = Hex(0x2B3338);
    // shop: 7 x 4 m
    m.In(Move(-4.6f, 0, -3.2f), [&] {
        // Reaches from -0.02 to 0.38: a little into the ground, and over the foot of the walls,
        // which start at 0.3.
        m.Block({0, 0.18f, 0}, {3.7f, 0.2f, 2.3f}, Paint(tint::concrete * 0.85f, tint::concrete * 0.6f), 0.04f);
        m.Block({0, 1.75f, -1.95f}, {3.4f, 1.45f, 0.12f}, Paint(white * 0.9f, white * 0.62f), 0.02f);
        for (float x : {-1.0f, 1.0f}) m.Block({x * 3.35f, 1.75f, 0}, {0.12f, 1.45f, 2.0f}, Paint(white, white * 0.62f), 0.02f);
        m.Block({0, 0.72f, 1.9f}, {3.4f, 0.42f, 0.1f}, Paint(white * 0.92f, Hex(0x8A8270)), 0.02f); // under the windows
        for (float x : {-3.3f, -1.65f, 0.25f, 1.75f, 3.3f}) m.Block({x, 1.75f, 1.9f}, {0.09f, 1.45f, 0.12f}, Paint(white, white * 0.7f), 0.02f);
        // A solid box that ends at z = 1.7, behind the glass at 1.86. The openings look into
        // darkness and no room has to be built.
        m.Block({0, 1.6f, 0.2f}, {3.2f, 1.25f, 1.5f}, Paint(dark * 0.55f)); // dark inside
        // Corners run counterclockwise seen from +z, the side the glass is looked at from. Keep
        // that order when moving them.
        m.Add({{-3.2f, 1.2f, 1.86f}, {-2.4f, 1.2f, 1.86f}, {-3.2f, 2.9f, 1.86f}, {-2.2f, 2.9f, 1.86f}}, {{0, 1, 2}, {1, 3, 2}},
              Paint(Hex(0x7FA3A8), Hex(0x4F6E74)).Soft(0)); // glass left standing
        m.Add({{0.35f, 1.2f, 1.86f}, {1.65f, 1.2f, 1.86f}, {0.35f, 2.0f, 1.86f}, {1.1f, 1.5f, 1.86f}}, {{0, 3, 2}, {0, 1, 3}},
              Paint(Hex(0x7FA3A8), Hex(0x4F6E74)).Soft(0));
        // The door is drawn from x = 0 to 0.9, so the turn swings it about its edge and not about
        // its middle.
        m.In(Move(-0.72f, 0.35f, 1.95f) * Turn(0, -62), [&] {
            m.Block({0.45f, 1.05f, 0}, {0.45f, 1.05f, 0.04f}, Paint(band * 0.9f, band * 0.55f), 0.015f);
        });
        m.Block({0, 3.3f, 0}, {3.75f, 0.16f, 2.35f}, Paint(Hex(0x9C9686), Hex(0x7F7969)), 0.04f);
        // The slab below ends at 3.46, so the plates lie just on top of it.
        m.In(Move(0, 3.47f, 0), [&] { Plates(m, 3.62f, 2.22f, 6, 3, Hex(0x979180), 0.04f); });
        m.Block({0, 3.3f, 2.36f}, {3.78f, 0.24f, 0.05f}, Paint(band * 1.1f, band * 0.85f), 0.02f);
        // Stands 0.02 further out than the band behind it, so the two fronts do not fall into one
        // plane.
        m.Block({0, 3.08f, 2.38f}, {3.78f, 0.05f, 0.05f}, Paint(Hex(0xD9C26A)), 0.01f);
        for (int i = 0; i < 3; i++) m.Block({-1.9f + 0.9f * float(i), 3.62f, -0.8f}, {0.3f, 0.2f, 0.3f}, Paint(tint::metal, tint::rust * 0.8f), 0.03f);
    });
    // roof over the pumps: the far part stands on pillars, the near part has come down
    const Paint pil(white * 0.97f, tint::rust * 0.75f);
    // The pillars end at 3.95, while the underside of the roof is at about 3.85. The roof's tilt
    // shifts that by some 0.05 at the pillars, so both still reach into it.
    for (float x : {1.6f, 5.6f}) m.Block({x, 1.95f, -3.2f}, {0.16f, 2.0f, 0.16f}, pil, 0.03f);
    m.In(Move(3.6f, 4.05f, -3.1f) * Turn(0, 0, -1.5f), [&] {
        m.Block({0, 0, 0}, {3.5f, 0.2f, 1.6f}, Paint(Hex(0xB5AF9E), Hex(0x8E8878)), 0.04f);
        m.In(Move(0, 0.2f, 0), [&] { Plates(m, 3.42f, 1.55f, 6, 2, Hex(0xA29B8A), 0.08f); });
        // Bands go on three sides only. The side towards +z is the broken edge, where the loop
        // below leaves six rusty bars of uneven length sticking out.
        m.Block({0, 0, -1.62f}, {3.52f, 0.26f, 0.05f}, Paint(band * 1.05f), 0.02f);
        m.Block({3.52f, 0, 0}, {0.05f, 0.26f, 1.66f}, Paint(band * 1.05f), 0.02f);
        m.Block({-3.52f, 0, 0}, {0.05f, 0.26f, 1.66f}, Paint(band), 0.02f);
        for (int i = 0; i < 6; i++)
            m.Block({-3 + 1.15f * float(i), m.dice(-0.06f, 0.05f), 1.72f + m.dice(0, 0.12f)}, {0.03f, 0.03f, 0.25f + m.dice(0, 0.2f)}, Paint(tint::rust));
    });
    // The turn of -63 degrees points local +x downward, so the end with the band is near the
    // ground and the end without one is up.
    m.In(Move(8.05f, 2.05f, -2.3f) * Turn(4, -8, -63), [&] { // what came down leans at the right
        m.Block({0, 0, 0}, {2.05f, 0.12f, 1.6f}, Paint(Hex(0xA29B8A), Hex(0x7E7868)), 0.03f);
        m.In(Move(0, 0.13f, 0), [&] { Plates(m, 1.98f, 1.52f, 5, 3, Hex(0xB5AE9C), 0.12f); });
        for (float z : {-1.0f, 1.0f}) m.Block({0, 0, z * 1.62f}, {2.07f, 0.24f, 0.05f}, Paint(band * 1.05f), 0.02f);
        m.Block({2.07f, 0, 0}, {0.05f, 0.24f, 1.66f}, Paint(band), 0.02f);
    });
    // Baked before the plants are added, so this pass works on the building alone.
    m.Bake(true, 1.5f, 0.9f);
    // what grows on it
    m.LeafHeap({-6.6f, 3.5f, -4.1f}, {1.5f, 0.55f, 1.0f}, 150), m.LeafHeap({-4.9f, 3.5f, -4.6f}, {1.1f, 0.4f, 0.7f}, 80),
        m.LeafHeap({1.6f, 4.25f, -3.9f}, {1.4f, 0.4f, 0.75f}, 120), m.LeafHeap({-7.9f, 0.7f, -2.0f}, {0.7f, 1.0f, 1.2f}, 90),
        m.LeafHeap({-8.1f, 2.0f, -3.2f}, {0.55f, 1.1f, 1.0f}, 80);
    // These points are in the station's frame, not the shop's. The shop's band has its front at
    // 2.41 - 3.2 = -0.79, so vines at z = -0.78 hang just before it.
    m.Vines({-8.3f, 3.35f, -0.78f}, {-5.4f, 3.35f, -0.78f}, 40, 1.7f), m.Vines({-3.6f, 3.2f, -0.78f}, {-0.9f, 3.2f, -0.78f}, 18, 0.9f),
        m.Vines({0.1f, 4.2f, -1.45f}, {3.2f, 4.1f, -1.45f}, 34, 1.5f), m.Vines({0.0f, 4.2f, -4.4f}, {0.0f, 4.2f, -1.6f}, 22, 1.6f),
        m.Vines({1.42f, 3.7f, -3.1f}, {1.78f, 3.7f, -3.0f}, 14, 3.3f), m.Vines({-1.0f, 3.3f, -5.0f}, {-1.0f, 3.3f, -1.0f}, 24, 1.4f);
    m.LeafHeap({-7.6f, 1.6f, -0.95f}, {0.75f, 1.5f, 0.35f}, 170), m.LeafHeap({-7.4f, 3.45f, -1.3f}, {1.2f, 0.35f, 0.7f}, 110),
        m.LeafHeap({-1.15f, 0.7f, -0.9f}, {0.5f, 0.7f, 0.4f}, 70), m.LeafHeap({5.6f, 0.8f, -3.1f}, {0.45f, 0.9f, 0.4f}, 70),
        m.LeafHeap({5.6f, 2.6f, -3.15f}, {0.3f, 1.1f, 0.28f}, 70), m.LeafHeap({6.2f, 4.25f, -3.2f}, {1.0f, 0.3f, 0.9f}, 100),
        m.LeafHeap({8.7f, 0.9f, -0.6f}, {0.8f, 0.9f, 0.6f}, 90);
    m.Vines({-5.2f, 3.2f, -0.78f}, {-3.8f, 3.2f, -0.78f}, 22, 1.5f), m.Vines({3.3f, 4.1f, -1.45f}, {7.0f, 4.0f, -1.45f}, 46, 1.3f);
    return m;
}

static Shape Pump(int seed, bool fallen)
{
    Shape m;
    m.dice.Seed(uint32_t(seed));
    // An odd seed gives the reddish pump, an even one the pale pump.
    const vec3 red = seed % 2 ? Hex(0x8F5644) : Hex(0xB3A992);
    // Read from right to left: the pump is shifted down, tipped by 82 degrees, then raised so that
    // it lies on the ground. mat4(1) leaves it standing.
    m.In(fallen ? Move(0, 0.3f, 0) * Turn(0, 20, 82) * Move(0, -0.2f, 0) : mat4(1), [&] {
        m.Block({0, 0.78f, 0}, {0.36f, 0.78f, 0.24f}, Paint(red * 1.06f, tint::rust * 0.8f), 0.05f, {0.94f, 0.94f});
        m.Block({0, 1.68f, 0}, {0.4f, 0.16f, 0.27f}, Paint(Hex(0xD6CDB8)), 0.05f);
        m.Block({0, 1.18f, 0.235f}, {0.24f, 0.16f, 0.02f}, Paint(Hex(0x23292C)), 0.015f);
        m.Block({0, 0.8f, 0.24f}, {0.24f, 0.12f, 0.015f}, Paint(Hex(0xD9C26A)), 0.01f);
        for (float x : {-1.0f, 1.0f})
        {
            m.Block({x * 0.38f, 1.0f, 0.02f}, {0.03f, 0.13f, 0.06f}, Paint(tint::dryGrass * 0.4f), 0.01f);
            // The hose sags from its holder at 1.0 down to 0.3 and comes back up to 0.72.
            m.Loft({{{x * 0.42f, 1.0f, 0.05f}, 0.022f, 0.022f},
                    {{x * 0.56f, 0.5f, 0.12f}, 0.022f, 0.022f},
                    {{x * 0.5f, 0.3f, 0.1f}, 0.022f, 0.022f},
                    {{x * 0.4f, 0.72f, 0.08f}, 0.022f, 0.022f}},
                   5, Paint(Hex(0x2A2C2E)));
        }
    });
    m.Bake(true, 0.5f);
    return m;
}

// Tall sign with an arrow, no letters.
static Shape Signpost()
{
    Shape m;
    m.dice.Seed(4);
    // The posts end at 4.9, inside the board, which is thicker than they are and hides their tops.
    for (float x : {-1.0f, 1.0f}) m.Block({x * 0.62f, 2.4f, 0}, {0.09f, 2.5f, 0.09f}, Paint(tint::metal, tint::rust * 0.85f), 0.02f);
    m.In(Move(0, 4.5f, 0) * Turn(0, 0, -5), [&] {
        m.Block({0, 0.35f, 0}, {1.05f, 0.8f, 0.16f}, Paint(Hex(0xD9C26A), Hex(0xB99A4C)), 0.07f);
        // The arrow lies 0.015 in front of the board. Its four triangles all run counterclockwise
        // seen from +z.
        m.Add({{-0.05f, 0.9f, 0.175f},
               {0.42f, 0.22f, 0.175f},
               {0.08f, 0.26f, 0.175f},
               {0.1f, -0.25f, 0.175f},
               {-0.4f, 0.42f, 0.175f},
               {-0.06f, 0.4f, 0.175f}},
              {{0, 5, 2}, {0, 2, 1}, {5, 4, 3}, {5, 3, 2}}, Paint(Hex(0x35585C)).Soft(0));
        m.Block({0, -0.85f, 0}, {0.95f, 0.22f, 0.13f}, Paint(Hex(0xCFC8B6), Hex(0x9A917C)), 0.04f);
    });
    m.Bake(true, 0.8f);
    m.Vines({-0.75f, 3.9f, 0.12f}, {-0.5f, 3.9f, 0.12f}, 14, 3.4f);
    m.LeafHeap({-0.65f, 0.35f, 0.05f}, {0.55f, 0.5f, 0.5f}, 60);
    return m;
}

// Looks towards +z.
static Shape Car(vec3 paint, int seed)
{
    Shape m;
    m.dice.Seed(uint32_t(seed * 3 + 1));
    const vec3 old = mix(paint, tint::rust, 0.55f) * 0.85f, glass = Hex(0x33444A);
    const Paint body(paint * 1.04f, old);
    // Three overlapping boxes: the hull from 0.4 to 0.8, then the bonnet and the longer rear part,
    // both sunk into its top.
    m.Block({0, 0.6f, 0}, {0.86f, 0.2f, 2.08f}, Paint(paint, old), 0.09f),
        m.Block({0, 0.80f, 1.28f}, {0.8f, 0.1f, 0.76f}, Paint(paint * 1.06f, paint * 0.95f), 0.07f),
        m.Block({0, 0.82f, -0.5f}, {0.83f, 0.12f, 1.5f}, Paint(paint * 1.04f, paint * 0.9f), 0.06f);
    // The cabin is one block of glass whose top is shrunk to 0.84. Roof and posts laid over it
    // leave the windows.
    m.Block({0, 1.16f, -0.52f}, {0.76f, 0.26f, 1.36f}, Paint(glass * 1.3f, glass * 0.8f), 0.0f, {0.84f, 0.84f});
    m.Block({0, 1.45f, -0.52f}, {0.68f, 0.045f, 1.18f}, Paint(paint * 1.08f, paint * 0.9f), 0.03f);
    // The posts follow the slope of the glass: their upper ends use the same 0.84 about the
    // cabin's middle at z = -0.52, so z = 0.87 becomes 0.65 at the top. Change both together.
    for (float x : {-1.0f, 1.0f})
        for (float z : {0.87f, 0.05f, -0.9f, -1.87f})
            m.Loft({{{x * 0.77f, 0.9f, z}, 0.05f, 0.05f}, {{x * 0.65f, 1.43f, -0.52f + (z + 0.52f) * 0.84f}, 0.04f, 0.04f}}, 4, Paint(paint));
    for (float x : {-1.0f, 1.0f})
    {
        // A wheel is lofted along y, and the turn of 90 degrees lays its axle along x. With radius
        // 0.34 and centre at 0.31 it sinks 0.03 into the ground. The hub is 0.02 longer than the
        // tyre on each side.
        for (float z : {1.32f, -1.28f})
            m.In(Move(x * 0.78f, 0.31f, z) * Turn(0, 0, 90), [&] {
                m.Loft({{{0, -0.11f, 0}, 0.3f, 0.3f}, {{0, -0.08f, 0}, 0.34f, 0.34f}, {{0, 0.08f, 0}, 0.34f, 0.34f}, {{0, 0.11f, 0}, 0.3f, 0.3f}}, 10,
                       Paint(Hex(0x2B2B2C)));
                m.Loft({{{0, -0.13f, 0}, 0.17f, 0.17f}, {{0, 0.13f, 0}, 0.17f, 0.17f}}, 8, Paint(Hex(0x8D8678), tint::rust));
            });
        m.Block({x * 0.865f, 0.74f, -0.02f}, {0.012f, 0.2f, 0.014f}, Paint(old * 0.6f)),
            m.Block({x * 0.865f, 0.74f, -0.96f}, {0.012f, 0.2f, 0.014f}, Paint(old * 0.6f)),
            m.Block({x * 0.87f, 0.56f, 0}, {0.012f, 0.03f, 1.9f}, Paint(Hex(0xCFC8B6), old));
        // Lamps are centred on the hull's ends at z = 2.08 and -2.08, so half of their depth
        // stands out.
        m.Block({x * 0.58f, 0.68f, 2.08f}, {0.16f, 0.08f, 0.03f}, Paint(Hex(0xE3DBC2)), 0.015f),
            m.Block({x * 0.66f, 0.7f, -2.08f}, {0.1f, 0.09f, 0.03f}, Paint(Hex(0x8E2F26)), 0.015f);
    }
    m.Block({0, 0.46f, 2.1f}, {0.86f, 0.06f, 0.06f}, Paint(tint::metal * 1.15f, tint::rust), 0.02f),
        m.Block({0, 0.46f, -2.1f}, {0.86f, 0.06f, 0.06f}, Paint(tint::metal * 1.15f, tint::rust), 0.02f),
        m.Block({0, 0.68f, 2.07f}, {0.38f, 0.07f, 0.03f}, Paint(Hex(0x2E3335)));
    m.Bake(true, 0.7f);
    // Leaves lie on the bonnet, on the roof and against a rear wheel; they come after Bake here
    // too.
    m.LeafHeap({0.25f, 0.93f, 1.25f}, {0.62f, 0.2f, 0.6f}, 70), m.LeafHeap({-0.3f, 1.5f, -1.0f}, {0.45f, 0.14f, 0.55f}, 60),
        m.LeafHeap({-0.95f, 0.4f, -1.2f}, {0.35f, 0.5f, 0.7f}, 60);
    m.Vines({0.7f, 1.45f, -1.6f}, {0.72f, 1.45f, 0.2f}, 14, 0.7f);
    return m;
}

// The pump seeds also choose the colours: 1 and 3 are reddish, 2 is pale.
std::vector<Recipe> Station()
{
    return {
        {"gas-station", GasStation},
        {"pump", [] { return Pump(1, false); }},
        {"pump-2", [] { return Pump(2, false); }},
        {"pump-fallen", [] { return Pump(3, true); }},
        {"signpost", Signpost},
        {"car", [] { return Car(Hex(0x6F8E93), 1); }},
    };
}

}
