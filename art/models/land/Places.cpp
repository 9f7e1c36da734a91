#include "art/models/land/Land.h"

// The lands of the game's hand-made places.
namespace art {
namespace {

using tint::earth, tint::sand;
const vec3 bed = Hex(0xA48E66);

// ---- home: a yard before the bunker, which lies in its hill
namespace yard {
// 1 on the way that leads out of the lift, and round the fire.
float Bare(float x, float z)
{
    float way = Way(x, z, x + 0.5f * std::sin(z * 0.35f) * smoothstep(3.0f, -2.0f, z), 1.05f) * smoothstep(5.5f, 4.0f, z);
    return std::max(way, Way(x, z, glm::length(vec2(x + 2.6f, z + 2.4f)), 1.7f));
}
float Height(float x, float z)
{
    float hills = 0.14f * Clouds(x * 0.16f, z * 0.16f) + 0.04f * Noise(x * 0.9f, z * 0.9f) + 1.3f * smoothstep(10.0f, 22.0f, glm::length(vec2(x, z * 0.9f)));
    float ground = mix(hills, 0.02f, std::max(Bare(x, z), smoothstep(9.0f, 4.0f, glm::length(vec2(x, z - 1)))) * 0.9f);
    float hill = 2.9f * smoothstep(1.0f, 0.25f, glm::length(vec2(x / 8.2f, (z - 8.2f) / 5.2f)));
    float cut = smoothstep(3.1f, 2.7f, std::abs(x)) * smoothstep(8.4f, 7.8f, z);                 // the bunker's room
    return ground + hill * (1 - cut) * smoothstep(3.6f, 5.4f, z);
}
const Land& Ground()
{
    static const Land land{"content/places/yard.json", -23, 23, -18, 26, Height, [](float x, float z) { return mix(UnderWood(Meadow(x, z), x, z, 11), earth, Bare(x, z) * 0.9f); }};
    return land;
}
}

// ---- the map: everything between the places, small and seen from above
namespace country {
constexpr float WaterLevel = -0.2f;
float Bank(float x, float z) { return std::abs(x - 0.4f - 1.3f * std::sin(z * 0.24f + 0.5f) - 0.12f * z) / 0.75f; }
float Road(float x, float z)
{
    constexpr vec2 bends[] = {{-6.6f, -2.6f}, {-4.4f, -4.0f}, {-1.6f, -3.0f}, {1.8f, -2.6f}, {4.2f, -3.8f}, {6.6f, -2.2f}};        // from home over the brook to the forest
    constexpr vec2 on[] = {{-5.2f, -3.6f}, {-9.8f, 1.0f}, {-8.6f, 5.4f}, {-5.6f, 8.6f}}, out[] = {{6.6f, -2.6f}, {11.0f, 0.6f}, {10.4f, 5.6f}, {8.2f, 8.8f}};
    float nearest = 100;
    auto follow = [&](const auto& line) {
        for (size_t i = 0; i + 1 < std::size(line); i++)
        {
            vec2 way = line[i + 1] - line[i], from = vec2(x, z) - line[i];
            nearest = std::min(nearest, glm::length(from - way * glm::clamp(glm::dot(from, way) / glm::dot(way, way), 0.0f, 1.0f)));
        }
    };
    follow(bends);
    follow(on);
    follow(out);
    return smoothstep(0.55f, 0.3f, nearest + 0.12f * Noise(x * 1.7f, z * 1.7f));
}
float Height(float x, float z)
{
    float hills = 0.35f * Clouds(x * 0.14f + 3, z * 0.14f) + 2.2f * smoothstep(11.0f, 19.0f, z + 0.15f * std::abs(x));
    hills = mix(hills * smoothstep(0.8f, 3.5f, Bank(x, z)), 0.0f, smoothstep(3.4f, 2.2f, glm::length(vec2(x + 6.8f, z))));           // the bunker stands level
    return mix(-0.6f, hills, smoothstep(0.6f, 1.4f, Bank(x, z)));
}
vec3 Tone(float x, float z)
{
    vec3 color = mix(Meadow(x * 1.6f + 8, z * 1.6f), tint::leaf * 1.1f, smoothstep(4.2f, 3.0f, glm::length(vec2(x - 6.8f, z - 0.4f))) * 0.7f);
    color = mix(color, mix(earth, sand, 0.5f), Road(x, z));
    return mix(color, sand * 0.95f, smoothstep(1.7f, 1.3f, Bank(x, z)));
}
const Land& Ground()
{
    static const Land land{"content/places/map.json", -34, 34, -12, 32, Height, Tone};
    return land;
}
}

}

const Recipes placesModels{{{"yard-ground", [] { return yard::Ground().Ground(0.6f); }},
            {"map-ground", [] { return country::Ground().Ground(0.8f); }},
            {"map-water", [] { return country::Ground().Water(country::WaterLevel, -4, 7, -12, 22, 0.25f, bed); }}}};

static std::vector<Painting> PlacePaintings()
{
    auto inYard = [](float x, float z) { return (1 - yard::Bare(x, z)) * float(std::abs(x) > 2.9f || z < 3.4f); };
    const Land& yard = yard::Ground();
    return {
        yard.Growth("yard-grass", -0.1f, [=](float x, float z) { return inYard(x, z) * smoothstep(0.7f, -0.2f, Clouds(x * 0.3f, z * 0.3f)); }),
        yard.Growth("yard-dry", -0.1f, [=](float x, float z) { return inYard(x, z) * smoothstep(0.1f, 0.5f, Clouds(x * 0.22f + 3, z * 0.22f)); }),
        yard.Growth("yard-flowers", 0.3f, [=](float x, float z) { return inYard(x, z) * smoothstep(0.2f, 0.5f, Noise(x * 0.5f + 9, z * 0.5f)); }),
        yard.Growth("yard-pebbles", -0.2f, [=](float x, float z) { float bare = yard::Bare(x, z); return bare * (bare < 0.95f ? 1 : 0.12f); }),
    };
}
const Paintings placePaintings(PlacePaintings);

}
