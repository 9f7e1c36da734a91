/*
 * Makes the ground and the water of a clearing as two grids of triangles, and the textures that
 * say where plants and pebbles go. They ask the same functions of x and z, so a change to Stream
 * moves the bed, the colours of the bank, the water and the growth together. The scene is read
 * once, at the first call of Standing, and gives the spots that darken the ground, hold back
 * growth and make the water shallow. Triangles are stored with x negated, which Finished undoes.
 */
#include "art/models/Kit.h"
#include <algorithm>
#include <fstream>
#include <nlohmann/json.hpp>

// The land of the playground's clearing: low hills, a stream, a path. What stands there is read from its scene, so that the
// ground lies darker beneath it and water foams round stones. Places count as in the engine: x to the right, z ahead.
namespace art {
namespace {

constexpr float Left = -19, Right = 21, Front = -12, Back = 30, Step = 0.52f, WaterLevel = -0.36f;

struct Spot { vec2 at; float radius, strength; };

// How far the shade of a thing reaches, for a size of 1.
float ShadeOf(const std::string& mesh)
{
    constexpr std::pair<const char*, float> reach[] = {{"tree", 2.1f}, {"fir", 2.1f}, {"birch", 1.6f}, {"dead-tree", 1.2f}, {"hut", 3.3f}, {"stone-3", 0.9f}, {"stone-2", 1.5f}, {"stone", 1.9f},
                                                       {"bush", 1.1f}, {"log", 1.1f}, {"stump", 0.9f}, {"fire", 0.8f}, {"man", 0.6f}, {"crate", 1.0f}, {"barrel", 0.7f}, {"firewood", 0.8f}, {"hare", 0.5f}, {"deer", 0.8f}};
    for (auto [name, radius] : reach)
        if (mesh.starts_with(name)) return radius;
    return 0;
}

// Walks an object and its children. A child's place is added to its parent's, without the parent's
// turn or scale, and an object that adds no spot itself still passes its place on.
void ReadSpots(const nlohmann::json& object, vec2 origin, std::vector<Spot>& spots, std::vector<Spot>& stones)
{
    vec2 at = origin;
    if (object.contains("position")) at += vec2(object["position"][0].get<float>(), object["position"][2].get<float>());
    float size = !object.contains("scale") ? 1 : object["scale"].is_number() ? object["scale"].get<float>() : object["scale"][0].get<float>();
    std::string mesh = object.value("mesh", "");
    if (float reach = ShadeOf(mesh); reach > 0) spots.push_back({at, reach * size, 0.5f});
    if (mesh.starts_with("stone")) stones.push_back({at, (mesh == "stone" ? 0.8f : mesh == "stone-2" ? 0.6f : 0.4f) * size, 0});
    if (object.contains("children"))
        for (const auto& child : object["children"]) ReadSpots(child, at, spots, stones);
}

struct Things
{
    std::vector<Spot> spots, stones;
    Things()
    {
        std::ifstream file("content/playground/clearing.json");
        // The last argument lets the scene hold comments. Without a readable file parse throws,
        // and as the static in Standing isn't set then, the next call tries again.
        ReadSpots(nlohmann::json::parse(file, nullptr, true, true), vec2(0), spots, stones);
    }
};
const Things& Standing()
{
    static const Things things;
    return things;
}

float Stream(float z) { return 5.3f + 1.7f * std::sin(z * 0.27f - 0.5f) + z * 0.12f; }
// Along 1 the bank begins, below it there is water.
float Bank(float x, float z) { return std::abs(x - Stream(z)) / (1.05f + 0.32f * std::sin(z * 0.62f - 1)); }
// 1 on the trodden way from the hut past the fire to the front.
float Path(float x, float z) { return smoothstep(0.95f, 0.25f, std::abs(x + 1.1f + 0.9f * std::sin(z * 0.4f + 0.6f) + z * 0.36f)) * smoothstep(7.0f, 5.0f, z); }
// 1 where people sit and work.
float Yard(float x, float z) { return smoothstep(2.1f, 0.5f, glm::length(vec2(x + 1.2f, (z - 0.3f) * 1.1f)) + 0.6f * Clouds(x * 0.5f, z * 0.5f)); }

float Height(float x, float z)
{
    float hills = 0.16f * Clouds(x * 0.16f, z * 0.16f) + 0.05f * Noise(x * 0.9f, z * 0.9f);
    hills += 1.1f * smoothstep(8.0f, 20.0f, glm::length(vec2(x, z * 0.9f)));
    float flat = std::max(Yard(x, z), smoothstep(4.0f, 2.4f, glm::length(vec2(x + 4.9f, z - 5.6f))));                    // fire and hut stand level
    hills = mix(hills, 0.05f, flat * 0.85f);
    // The bed is cut last, so neither hills nor the level yard can fill the stream. Where Bank is
    // 1 and the land 0.05 high, smoothstep gives 0.61 and the ground lies at -0.30, just above
    // WaterLevel.
    return mix(-0.85f, hills, smoothstep(0.25f, 1.55f, Bank(x, z)));
}

vec3 Tone(float x, float z)
{
    const vec3 sand = Hex(0xCDB98A);
    // n takes the same clouds as "clearing-dry" below, so dry tufts stand on yellowed ground;
    // change both together.
    float n = Clouds(x * 0.22f + 3, z * 0.22f), bank = Bank(x, z);
    // Later colours cover earlier ones, so the order decides what wins: sand over path and grass,
    // the stream's soil over sand.
    vec3 color = mix(tint::grass * 0.92f, tint::dryGrass * 0.96f, smoothstep(0.0f, 0.55f, n));
    color = mix(color, tint::leaf * 1.05f, smoothstep(0.05f, -0.45f, n) * 0.7f);
    color = mix(color, mix(tint::soil, tint::dryGrass, 0.6f), std::max(Path(x, z) * 0.8f, Yard(x, z) * 0.75f) * smoothstep(-0.6f, 0.1f, Noise(x * 1.3f, z * 1.3f)));
    color = mix(color, tint::soil * 0.9f, smoothstep(7.0f, 13.0f, glm::length(vec2(x, z))) * 0.35f);
    color = mix(color, sand * 0.95f, smoothstep(1.55f, 1.15f, bank));
    return mix(color, tint::soil * 0.8f, smoothstep(0.9f, 0.4f, bank));
}

float Shade(vec2 at)
{
    float shade = 1;
    for (const Spot& spot : Standing().spots)
        if (float d = glm::distance(at, spot.at); d < spot.radius)
        {
            // At the middle of a spot of strength 0.5 the factor is 0.5, half way out 0.75; two
            // such spots, both half way out, multiply to 0.56.
            float near = 1 - d / spot.radius;
            shade *= 1 - spot.strength * near * near * (3 - 2 * near);
        }
    return shade;
}

// A grid seen from above; `corner` fills in what a corner of a triangle is like.
template<class F> Shape Grid(float left, float right, float front, float back, float step, float waver, F corner)
{
    Shape m;
    m.dice.Seed(77);
    // land is the whole clearing even for the smaller water grid, so that both get the same uv2 at
    // the same place in Finished.
    m.land = {Left, Front, Right - Left, Back - Front};
    int columns = int((right - left) / step), rows = int((back - front) / step);
    // The waver hangs on the corner's own numbers, so neighbouring cells compute the same point
    // and no gaps open.
    auto place = [&](int i, int k) {
        float x = left + float(i) * step + Noise(float(i) * 1.7f, float(k) * 2.3f) * waver * step, z = front + float(k) * step + Noise(float(i) * 2.9f + 40, float(k) * 1.3f) * waver * step;
        return vec2(x, z);
    };
    for (int k = 0; k < rows; k++)
        for (int i = 0; i < columns; i++)
        {
            vec2 a = place(i, k), b = place(i + 1, k), c = place(i + 1, k + 1), d = place(i, k + 1);
            std::array<std::array<vec2, 3>, 2> halves;
            if ((i + k) & 1) halves = {{{a, b, c}, {a, c, d}}};
            else halves = {{{a, b, d}, {b, c, d}}};
            for (const auto& half : halves)
            {
                Triangle t;
                if (!corner(m, half, t)) continue;
                m.triangles.push_back(t);
            }
        }
    return m;
}

Shape Ground()
{
    return Grid(Left, Right, Front, Back, Step, 0.3f, [](Shape& m, const std::array<vec2, 3>& places, Triangle& t) {
        float brightness = 1 + m.dice(-0.035f, 0.035f);
        for (size_t k = 0; k < 3; k++) t.place[k] = vec3(-places[k].x, Height(places[k].x, places[k].y), places[k].y);
        vec3 face = glm::normalize(glm::cross(t.place[1] - t.place[0], t.place[2] - t.place[0]));
        if (face.y < 0)
        {
            std::swap(t.place[1], t.place[2]);
            face = -face;
        }
        for (int k = 0; k < 3; k++)
        {
            // Read back from t.place, not from places, since the swap above may have changed the
            // corners' order.
            float x = -t.place[k].x, z = t.place[k].z, e = 0.2f;
            // The slope comes from the heights 0.2 to either side; its x part has the opposite
            // sign of the z part because x is mirrored.
            vec3 round = glm::normalize(vec3(Height(x + e, z) - Height(x - e, z), 2 * e, Height(x, z - e) - Height(x, z + e)));
            t.normal[k] = glm::normalize(mix(face, round, 0.6f));
            t.color[k] = Tone(x, z) * brightness;
            t.shade[k] = Shade({x, z});
        }
        return true;
    });
}

Shape Water()
{
    return Grid(-2, 16, Front, 27, 0.2f, 0, [](Shape&, const std::array<vec2, 3>& places, Triangle& t) {
        bool any = false;
        for (size_t k = 0; k < 3; k++)
        {
            vec2 p = places[k];
            float depth = WaterLevel - Height(p.x, p.y);
            // Decided before the stones lessen the depth, so the water around and under a stone
            // stays whole. The margin of 0.04 lets the edge run slightly into the bank.
            any |= depth > -0.04f;
            // At the edge of a stone the depth is at most 0.02, and this limit rises by 0.9 per
            // metre outwards, as if the bed sloped up there.
            for (const Spot& stone : Standing().stones) depth = std::min(depth, (glm::distance(p, stone.at) - stone.radius) * 0.9f + 0.02f);
            t.place[k] = vec3(-p.x, WaterLevel, p.y);
            t.normal[k] = vec3(0, 1, 0);
            t.color[k] = Hex(0xA48E66);
            t.depth[k] = glm::clamp(depth * 1.6f, 0.0f, 1.0f);
        }
        return any;
    });
}

bool IsFree(vec2 at, float gap)
{
    // A tree of size 1 keeps 2.1 * 0.45 = 0.945 clear; ferns add 0.6, while the leaves' gap of -1
    // lets them lie right up to the trunk.
    return std::none_of(Standing().spots.begin(), Standing().spots.end(), [&](const Spot& spot) { return glm::distance(at, spot.at) < spot.radius * 0.45f + gap; });
}

// Where something grows: the texture's opacity is the chance, its colour the tint.
vec4 Growth(float u, float v, const std::function<float(float x, float z)>& chance, float gap)
{
    float x = mix(Left, Right, u), z = mix(Front, Back, v);
    vec3 tone = mix(vec3(1), glm::min(Tone(x, z) * 1.7f, vec3(1)), 0.5f);
    float near = mix(0.12f, 1.0f, smoothstep(16.0f, 9.0f, glm::length(vec2(x, z - 2))));   // in the fog less will do
    return vec4(tone, IsFree({x, z}, gap) ? chance(x, z) * near : 0);
}

}

std::vector<Recipe> Clearing() { return {{"clearing-ground", Ground}, {"clearing-water", Water}}; }

std::vector<Painting> ClearingPaintings()
{
    auto open = [](float x, float z) { return (1 - Path(x, z)) * (1 - Yard(x, z)) * float(Bank(x, z) > 1.55f); };
    auto paint = [](std::string name, float gap, std::function<float(float, float)> chance) { return Painting{name, 160, 168, [=](float u, float v) { return Growth(u, v, chance, gap); }}; };
    // Leaves, pebbles and reeds don't ask open, since they may lie on the path or the bank. Reeds
    // are thinner, at 0.4, on the side where x is above Stream.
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

}
