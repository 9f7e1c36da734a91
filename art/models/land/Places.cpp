/*
 * Lays out a yard and says what grows in it. Bare is the common mask: it flattens the ground in
 * Height, colours it as earth and keeps grass off, so a change to the path moves all three. Ground
 * builds the land once, on the first call, and both the mesh and the plant textures use that one.
 */
#include "art/models/land/Land.h"

// The land of the places that are made by hand.
namespace art {
namespace {

using tint::earth, tint::sand;
const vec3 bed = Hex(0xA48E66);

// ---- home: a yard before the bunker, which lies in its hill
namespace yard {
// 1 on the path out of the lift, and round the fire.
float Bare(float x, float z)
{
    float way = Way(x, z, x + 0.5f * std::sin(z * 0.35f) * smoothstep(3.0f, -2.0f, z), 1.05f) * smoothstep(5.5f, 4.0f, z);
    return std::max(way, Way(x, z, glm::length(vec2(x + 2.6f, z + 2.4f)), 1.7f));
}
float Height(float x, float z)
{
    float hills = 0.14f * Clouds(x * 0.16f, z * 0.16f) + 0.04f * Noise(x * 0.9f, z * 0.9f) + 1.3f * smoothstep(10.0f, 22.0f, glm::length(vec2(x, z * 0.9f)));
    // On fully bare ground, and within 4 m of (0, 1), hills count for a tenth only: 0.12 becomes
    // 0.03.
    float ground = mix(hills, 0.02f, std::max(Bare(x, z), smoothstep(9.0f, 4.0f, glm::length(vec2(x, z - 1)))) * 0.9f);
    float hill = 2.9f * smoothstep(1.0f, 0.25f, glm::length(vec2(x / 8.2f, (z - 8.2f) / 5.2f)));
    float cut = smoothstep(3.1f, 2.7f, std::abs(x)) * smoothstep(8.4f, 7.8f, z);                 // the bunker's room
    return ground + hill * (1 - cut) * smoothstep(3.6f, 5.4f, z);
}
const Land& Ground()
{
    // Static, since the paintings of Growth keep a pointer to it. C++ also builds it just once
    // when threads ask together.
    static const Land land{"content/places/yard.json", -23, 23, -18, 26, Height, [](float x, float z) { return mix(UnderWood(Meadow(x, z), x, z, 11), earth, Bare(x, z) * 0.9f); }};
    return land;
}
}
}

const Recipes placesModels{{{"yard-ground", [] { return yard::Ground().Ground(0.6f); }}}};

static std::vector<Painting> PlacePaintings()
{
    auto inYard = [](float x, float z) { return (1 - yard::Bare(x, z)) * float(std::abs(x) > 2.9f || z < 3.4f); };
    const Land& yard = yard::Ground();
    // Dry grass uses the same clouds as Meadow, so it stands where the ground is dry. Pebbles
    // gather at the edges of bare ground: from 0.95 on, their chance is cut to 0.12.
    return {
        yard.Growth("yard-grass", -0.1f, [=](float x, float z) { return inYard(x, z) * smoothstep(0.7f, -0.2f, Clouds(x * 0.3f, z * 0.3f)); }),
        yard.Growth("yard-dry", -0.1f, [=](float x, float z) { return inYard(x, z) * smoothstep(0.1f, 0.5f, Clouds(x * 0.22f + 3, z * 0.22f)); }),
        yard.Growth("yard-flowers", 0.3f, [=](float x, float z) { return inYard(x, z) * smoothstep(0.2f, 0.5f, Noise(x * 0.5f + 9, z * 0.5f)); }),
        yard.Growth("yard-pebbles", -0.2f, [=](float x, float z) { float bare = yard::Bare(x, z); return bare * (bare < 0.95f ? 1 : 0.12f); }),
    };
}
const Paintings placePaintings(PlacePaintings);

}
