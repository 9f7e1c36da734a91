/*
 * Describes two lands by functions of x and z: how high the ground is, what colour it has and
 * where things grow. In each land the same Path goes into all three, so the way is level, bare and
 * trodden in the same places; change it there and the rest follows. The Land objects are made once
 * and serve both the ground meshes and the paintings of growth.
 */
#include "art/models/Land.h"

// The lands of the game's hand-made places.
namespace art {
namespace {

vec3 Meadow(float x, float z)
{
    // The yard's dry grass is painted from this same noise, so it grows where the ground is dry in
    // colour; keep the numbers alike in both.
    float n = Clouds(x * 0.22f + 3, z * 0.22f);
    vec3 color = mix(tint::grass * 0.92f, tint::dryGrass * 0.96f, smoothstep(0.0f, 0.55f, n));
    // With its larger edge first, smoothstep falls as n rises: 0 at 0.05, half at -0.2 and 1 at
    // -0.45.
    color = mix(color, tint::leaf * 1.05f, smoothstep(0.05f, -0.45f, n) * 0.7f);
    return mix(color, tint::soil * 0.9f, smoothstep(9.0f, 16.0f, glm::length(vec2(x, z))) * 0.35f);
}
vec3 Trodden(vec3 color, float share, float x, float z)
{
    return mix(color, mix(tint::soil, tint::dryGrass, 0.35f), share * smoothstep(-0.6f, 0.1f, Noise(x * 1.3f, z * 1.3f)));
}

// ---- home: a yard before the bunker, which lies in its hill
namespace yard {
// 1 on the way that leads out of the lift.
float Path(float x, float z) { return smoothstep(1.7f, 0.6f, std::abs(x + 0.5f * std::sin(z * 0.35f) * smoothstep(3.0f, -2.0f, z))) * smoothstep(5.5f, 4.0f, z); }
float Height(float x, float z)
{
    float hills = 0.14f * Clouds(x * 0.16f, z * 0.16f) + 0.04f * Noise(x * 0.9f, z * 0.9f) + 1.3f * smoothstep(10.0f, 22.0f, glm::length(vec2(x, z * 0.9f)));
    // On the way and within 4 metres of (0, 1) nine tenths of the bumps are taken out: a height of
    // 0.1 becomes 0.028.
    float ground = mix(hills, 0.02f, std::max(Path(x, z), smoothstep(9.0f, 4.0f, glm::length(vec2(x, z - 1)))) * 0.9f);
    float hill = 2.9f * smoothstep(1.0f, 0.25f, glm::length(vec2(x / 8.2f, (z - 8.2f) / 5.2f)));
    // Takes the hill away, but not the ground below it, where |x| < 2.7 and z < 7.8. At x = 0, z =
    // 6 nothing of the hill is left, while at x = 4, z = 8.2 it is about 2.2 metres high.
    float cut = smoothstep(3.1f, 2.7f, std::abs(x)) * smoothstep(8.4f, 7.8f, z);                 // the bunker's room
    return ground + hill * (1 - cut) * smoothstep(3.6f, 5.4f, z);
}
vec3 Tone(float x, float z) { return Trodden(Meadow(x, z), Path(x, z) * 0.85f, x, z); }
const Land& Ground()
{
    static const Land land{"content/places/yard.json", -22, 22, -24, 24, Height, Tone};
    return land;
}
}

// ---- the first forest: a glade with a way through it
namespace wood {
float Path(float x, float z) { return smoothstep(1.3f, 0.4f, std::abs(x - 2.2f * std::sin(z * 0.22f))); }
float Height(float x, float z)
{
    float hills = 0.45f * Clouds(x * 0.12f + 7, z * 0.12f) + 0.06f * Noise(x * 0.9f, z * 0.9f) + 1.2f * smoothstep(13.0f, 22.0f, glm::length(vec2(x, z)));
    // The way keeps 0.4 of the height, so it still follows the land instead of lying level as in
    // the yard.
    return mix(hills, hills * 0.4f, Path(x, z));
}
// The shift by 30 gives other patches than in the yard. It also moves the middle from which Meadow
// measures, so most of the wood gets the full share of soil.
vec3 Tone(float x, float z) { return Trodden(Meadow(x + 30, z) * vec3(0.94f, 0.97f, 0.92f), Path(x, z) * 0.75f, x, z); }
const Land& Ground()
{
    static const Land land{"content/places/forest-1.json", -25, 25, -27, 27, Height, Tone};
    return land;
}
}

}

std::vector<Recipe> Places() { return {{"yard-ground", [] { return yard::Ground().Ground(); }}, {"wood-ground", [] { return wood::Ground().Ground(); }}}; }

std::vector<Painting> PlacePaintings()
{
    // The comparison counts as 0 or 1 and keeps plants out of the bunker's room, much as `cut`
    // does with the hill.
    auto inYard = [](float x, float z) { return (1 - yard::Path(x, z)) * float(std::abs(x) > 2.9f || z < 3.4f); };
    auto inWood = [](float x, float z) { return 1 - wood::Path(x, z); };
    // These hide the namespaces of the same names, yet yard::Path still works, since a name before
    // :: is never looked up as a variable.
    const Land &yard = yard::Ground(), &wood = wood::Ground();
    return {
        yard.Growth("yard-grass", -0.1f, [=](float x, float z) { return inYard(x, z) * smoothstep(0.6f, -0.3f, Clouds(x * 0.3f, z * 0.3f)); }),
        yard.Growth("yard-dry", -0.1f, [=](float x, float z) { return inYard(x, z) * smoothstep(0.0f, 0.5f, Clouds(x * 0.22f + 3, z * 0.22f)); }),
        yard.Growth("yard-flowers", 0.3f, [=](float x, float z) { return inYard(x, z) * smoothstep(0.2f, 0.5f, Noise(x * 0.5f + 9, z * 0.5f)); }),
        yard.Growth("yard-pebbles", -0.2f, [=](float x, float z) { return yard::Path(x, z) * 0.2f; }),
        wood.Growth("wood-grass", -0.1f, [=](float x, float z) { return inWood(x, z) * smoothstep(0.5f, -0.3f, Clouds(x * 0.3f + 5, z * 0.3f)); }),
        wood.Growth("wood-fern", -0.1f, [=](float x, float z) { return inWood(x, z) * smoothstep(0.1f, 0.4f, Noise(x * 0.35f, z * 0.35f + 4)); }),
        wood.Growth("wood-leaves", -1, [=](float x, float z) { return 0.15f + 0.85f * smoothstep(0.2f, 0.6f, Noise(x * 0.3f + 2, z * 0.3f)); }),
    };
}

}
