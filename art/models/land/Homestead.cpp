#include "art/models/land/Land.h"
#include "art/models/Parts.h"

// The land of two playgrounds: a garden round a house of three by two cells, and a lawn to lay things out on.
namespace art {
namespace {

// How far a place lies outside the house.
float Outside(float x, float z) { return glm::length(glm::max(glm::abs(vec2(x, z - 2.25f)) - vec2(3.75f, 2.5f), vec2(0))); }
// 1 where the ground is trodden bare: round the house, on the way out of its door, by the fire.
float Bare(float x, float z)
{
    float edge = 0.4f * Noise(x * 0.8f, z * 0.8f) + 0.2f * Noise(x * 2.3f, z * 2.3f);
    float way = std::max(std::abs(x - 0.5f * std::sin(z * 0.5f)) - 0.8f, z), fire = glm::distance(vec2(x, z), vec2(-3.1f, -3.2f)) - 1.5f;
    return smoothstep(0.45f, -0.1f, std::min({way, fire, Outside(x, z) - 0.25f}) + edge);
}
float Height(float x, float z)
{
    return 0.16f * Clouds(x * 0.2f, z * 0.2f) * smoothstep(0.5f, 4.0f, Outside(x, z)) * (1 - Bare(x, z)) + 1.5f * smoothstep(9.0f, 19.0f, glm::length(vec2(x, z - 1)));
}
vec3 Tone(float x, float z)
{
    return mix(UnderWood(Meadow(x, z), x, z, 10), tint::earth, Bare(x, z) * 0.9f) * mix(0.72f, 1.0f, smoothstep(-0.1f, 0.7f, Outside(x, z)));
}
const Land& Garden()
{
    static const Land land{-19, 19, -13, 24, Height, Tone};
    return land;
}
}

const Recipes gardenGround("garden-ground", [] { return Garden().Ground(0.45f); });
// The area in which grass grows, just below the ground. The particles of grass come out of it.
const Recipes gardenMeadow("garden-meadow", [] {
    return Garden().Grid(-14, 14, -9, 17, 0.4f, 0.3f, [](Shape&, const std::array<vec2, 3>& places, Triangle& t) {
        for (size_t k = 0; k < 3; k++)
        {
            vec2 p = places[k];
            if (Bare(p.x, p.y) > 0.25f || Outside(p.x, p.y) < 0.3f) return false;
            t.place[k] = vec3(-p.x, Height(p.x, p.y) - 0.04f, p.y);
            t.normal[k] = vec3(0, 1, 0);
            t.color[k] = tint::grass;
        }
        return true;
    });
});
// A flat lawn without details, on which things can be shown.
const Recipes lawnModel("lawn", [] {
    auto tone = [](float x, float z) { return mix(tint::grass * 0.95f, tint::dryGrass * 0.9f, 0.35f + 0.3f * Clouds(x * 0.22f, z * 0.22f)); };
    return Land{-34, 46, -14, 20, [](float, float) { return 0.0f; }, tone}.Ground(0.8f);
});

}
