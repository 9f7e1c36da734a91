/*
 * Shapes a clearing from a few functions of x and z: the line of the stream, the path and the
 * yard. Height and Tone build the ground from them and the growth chances ask them again, so
 * moving the stream or the path moves bed, colours and plants together. The one Land made from
 * them is built on first use and shared by ground, water and growth.
 */
#include "art/models/land/Land.h"

// The land of the playground's clearing: low hills, a stream, a path.
namespace art {
namespace {

constexpr float WaterLevel = -0.36f;

float Stream(float z) { return 5.3f + 1.7f * std::sin(z * 0.27f - 0.5f) + z * 0.12f; }
// How far a point is from the middle of the stream: below 1 it lies in the stream, at 1 the bank begins.
float Bank(float x, float z) { return std::abs(x - Stream(z)) / (1.05f + 0.32f * std::sin(z * 0.62f - 1)); }
// 1 on the path from the hut past the fire to the front.
float Path(float x, float z) { return smoothstep(0.95f, 0.25f, std::abs(x + 1.1f + 0.9f * std::sin(z * 0.4f + 0.6f) + z * 0.36f)) * smoothstep(7.0f, 5.0f, z); }
// 1 where people sit and work.
float Yard(float x, float z) { return smoothstep(2.1f, 0.5f, glm::length(vec2(x + 1.2f, (z - 0.3f) * 1.1f)) + 0.6f * Clouds(x * 0.5f, z * 0.5f)); }

float Height(float x, float z)
{
    float hills = 0.16f * Clouds(x * 0.16f, z * 0.16f) + 0.05f * Noise(x * 0.9f, z * 0.9f);
    hills += 1.1f * smoothstep(8.0f, 20.0f, glm::length(vec2(x, z * 0.9f)));
    float flat = std::max(Yard(x, z), smoothstep(4.0f, 2.4f, glm::length(vec2(x + 4.9f, z - 5.6f))));                    // fire and hut stand level
    // Where flat is 1, only 15% of the hills is left: a rise of 0.25 becomes 0.08.
    hills = mix(hills, 0.05f, flat * 0.85f);
    // The bed lies at -0.85 up to a Bank of 0.25, and full land starts at 1.55. With hills at 0
    // the ground crosses WaterLevel at a Bank of about 0.97, so the water's edge nearly agrees
    // with Bank's 1. Whoever changes one of these numbers has to check the others.
    return mix(-0.85f, hills, smoothstep(0.25f, 1.55f, Bank(x, z)));
}

vec3 Tone(float x, float z)
{
    const float bank = Bank(x, z);
    // Each mix below covers the ones before it. The stream comes last, so that its sand and soil
    // hide meadow, path and yard.
    vec3 color = Meadow(x, z, tint::grass * 0.92f, tint::dryGrass * 0.96f);
    color = mix(color, mix(tint::soil, tint::dryGrass, 0.6f), std::max(Path(x, z) * 0.8f, Yard(x, z) * 0.75f) * smoothstep(-0.6f, 0.1f, Noise(x * 1.3f, z * 1.3f)));
    color = mix(color, tint::soil * 0.9f, smoothstep(7.0f, 13.0f, glm::length(vec2(x, z))) * 0.35f);
    color = mix(color, tint::sand * 0.95f, smoothstep(1.55f, 1.15f, bank));
    return mix(color, tint::soil * 0.8f, smoothstep(0.9f, 0.4f, bank));
}

const Land& TheClearing()
{
    static const Land land{"content/playground/clearing.json", -19, 21, -12, 30, Height, Tone};
    return land;
}

Shape Water() { return TheClearing().Water(WaterLevel, -2, 16, -12, 27, 0.2f, Hex(0xA48E66)); }

}

const Recipes clearingModels{{{"clearing-ground", [] { return TheClearing().Ground(); }}, {"clearing-water", Water}}};

static std::vector<Painting> ClearingPaintings()
{
    // 1.55 is where Height reaches full land, so what uses this stays off the slope of the bank.
    // Leaves, pebbles and reeds ask Bank themselves.
    auto open = [](float x, float z) { return (1 - Path(x, z)) * (1 - Yard(x, z)) * float(Bank(x, z) > 1.55f); };
    auto paint = [](std::string name, float gap, std::function<float(float, float)> chance) { return TheClearing().Growth(name, gap, chance); };
    return {
        paint("clearing-grass", -0.1f, [=](float x, float z) { return open(x, z) * smoothstep(0.55f, -0.35f, Clouds(x * 0.3f, z * 0.3f)); }),
        paint("clearing-dry", -0.1f, [=](float x, float z) { return open(x, z) * smoothstep(0.05f, 0.5f, Clouds(x * 0.22f + 3, z * 0.22f)); }),
        paint("clearing-fern", 0.6f, [=](float x, float z) { return glm::length(vec2(x, z)) > 4.6f ? open(x, z) * 0.6f : 0; }),
        paint("clearing-flowers", 0.35f, [=](float x, float z) { return open(x, z) * smoothstep(0.15f, 0.5f, Noise(x * 0.5f + 9, z * 0.5f)); }),
        paint("clearing-leaves", -1, [=](float x, float z) { return Bank(x, z) > 1.4f ? smoothstep(1.1f, 0.3f, std::min(glm::distance(vec2(x, z), vec2(2.6f, 3.4f)) / 3.2f, glm::distance(vec2(x, z), vec2(-1, 8.5f)) / 3.4f)) + 0.05f : 0; }),
        paint("clearing-pebbles", -0.2f, [=](float x, float z) { float b = Bank(x, z); return b > 1 && b < 1.75f ? 0.9f : std::max(Path(x, z), Yard(x, z)) * 0.12f; }),
        paint("clearing-reeds", -0.1f, [=](float x, float z) { float b = Bank(x, z); return b > 1.05f && b < 1.65f ? smoothstep(-0.2f, 0.3f, Noise(x * 0.5f, z * 0.5f)) * (x < Stream(z) ? 1.0f : 0.4f) : 0; }),
    };
}
const Paintings clearingPaintings(ClearingPaintings);

}
