/*
 * Turns a height function and a colour function into a mesh of the ground, a sheet of water and
 * textures for plants. A scene's objects are first read into spots, which darken the ground and
 * keep plants away, and into stones, which make the water shallow. Ground and Water both pass Grid
 * a callback that fills in a triangle or refuses it. Places are kept in the land's own x and z,
 * but a vertex gets -x, so code that reads a vertex back must turn the sign again.
 */
#include "art/models/land/Land.h"
#include <algorithm>
#include <fstream>
#include <nlohmann/json.hpp>

namespace art {
namespace {

// How many metres the shade of each thing reaches, for a scale of 1.
float ShadeOf(const std::string& mesh)
{
    // The first fitting prefix wins, so "stone-3" and "stone-2" must stand before "stone", or they
    // would reach 1.9 m.
    constexpr std::pair<const char*, float> reach[] = {{"tree", 2.1f}, {"fir", 2.1f}, {"birch", 1.6f}, {"dead-tree", 1.2f}, {"hut", 3.3f}, {"bunker", 4.2f}, {"stone-3", 0.9f}, {"stone-2", 1.5f}, {"stone", 1.9f},
                                                       {"bush", 1.1f}, {"log", 1.1f}, {"stump", 0.9f}, {"fire", 0.8f}, {"man", 0.6f}, {"crate", 1.0f}, {"barrel", 0.7f}, {"firewood", 0.8f}, {"hare", 0.5f}, {"deer", 0.8f}};
    for (auto [name, radius] : reach)
        if (mesh.starts_with(name)) return radius;
    return 0;
}

// Children count their position from their parent's: one at (1, -1) in a parent at (2, 3) gets (3,
// 2).
void ReadSpots(const nlohmann::json& object, vec2 origin, std::vector<Spot>& spots, std::vector<Spot>& stones)
{
    vec2 at = origin;
    if (object.contains("position")) at += vec2(object["position"][0].get<float>(), object["position"][2].get<float>());
    float size = !object.contains("scale") ? 1 : object["scale"].is_number() ? object["scale"].get<float>() : object["scale"][0].get<float>();
    std::string mesh = object.value("mesh", "");
    if (float reach = ShadeOf(mesh); reach > 0) spots.push_back({at, reach * size, 0.5f});
    // Here the radius is that of the stone itself, not of its shade. Strength is 0 since Water
    // reads only place and radius.
    if (mesh.starts_with("stone")) stones.push_back({at, (mesh == "stone" ? 0.8f : mesh == "stone-2" ? 0.6f : 0.4f) * size, 0});
    if (object.contains("children"))
        for (const auto& child : object["children"]) ReadSpots(child, at, spots, stones);
}

}

// Clouds at 0.05 give plain green. Above that the meadow dries, fully at 0.6; below, up to 70% of
// a darker, cooler green is mixed in.
vec3 Meadow(float x, float z, vec3 green, vec3 dry)
{
    float n = Clouds(x * 0.22f + 3, z * 0.22f);
    return mix(mix(green, dry, smoothstep(0.05f, 0.6f, n)), green * vec3(0.78f, 0.93f, 0.96f), smoothstep(0.05f, -0.45f, n) * 0.7f);
}
vec3 UnderWood(vec3 meadow, float x, float z, float wide)
{
    return mix(meadow, mix(tint::darkLeaf, tint::soil, 0.4f), smoothstep(wide - 1, wide + 4, glm::length(vec2(x, z))) * 0.72f);
}
// Only `aside` measures distance; x and z just feed the noise that frays the edge. Without noise,
// a half of 1.05 gives 1 up to 0.75 and 0 from 1.45, falling because the larger edge comes first.
float Way(float x, float z, float aside, float half)
{
    return smoothstep(half + 0.4f, half - 0.3f, std::abs(aside) + 0.5f * Noise(x * 0.8f, z * 0.8f) + 0.22f * Noise(x * 2.3f, z * 2.3f));
}

Land::Land(float left, float right, float front, float back, Field height, std::function<vec3(float, float)> tone)
    : left(left), right(right), front(front), back(back), height(std::move(height)), tone(std::move(tone)) {}
Land::Land(const std::string& scene, float left, float right, float front, float back, Field height, std::function<vec3(float, float)> tone)
    : Land(left, right, front, back, std::move(height), std::move(tone))
{
    std::ifstream file(scene);
    ReadSpots(nlohmann::json::parse(file, nullptr, true, true), vec2(0), spots, stones);
}

float Land::Shade(vec2 at) const
{
    float shade = 1;
    for (const Spot& spot : spots)
        if (float d = glm::distance(at, spot.at); d < spot.radius)
        {
            // Halfway out, near is 0.5 and a strength of 0.5 leaves 0.75 of the light. Overlapping
            // spots multiply, so two such leave 0.56.
            float near = 1 - d / spot.radius;
            shade *= 1 - spot.strength * near * near * (3 - 2 * near);
        }
    return shade;
}
bool IsFree(const std::vector<Spot>& spots, vec2 at, float gap)
{
    // A shade of 2.1 m blocks 0.945 m plus the gap; a negative gap lets plants closer.
    return std::none_of(spots.begin(), spots.end(), [&](const Spot& spot) { return glm::distance(at, spot.at) < spot.radius * 0.45f + gap; });
}

Shape Land::Grid(float fromX, float toX, float fromZ, float toZ, float step, float waver,
                 const std::function<bool(Shape&, const std::array<vec2, 3>&, Triangle&)>& corner) const
{
    Shape m = Begun(77);
    m.land = Covers();
    int columns = int((toX - fromX) / step), rows = int((toZ - fromZ) / step);
    // Depends on i and k alone, so neighbouring cells get the very same corner and no cracks open.
    auto place = [&](int i, int k) {
        float x = fromX + float(i) * step + Noise(float(i) * 1.7f, float(k) * 2.3f) * waver * step, z = fromZ + float(k) * step + Noise(float(i) * 2.9f + 40, float(k) * 1.3f) * waver * step;
        return vec2(x, z);
    };
    for (int k = 0; k < rows; k++)
        for (int i = 0; i < columns; i++)
        {
            vec2 a = place(i, k), b = place(i + 1, k), c = place(i + 1, k + 1), d = place(i, k + 1);
            std::array<std::array<vec2, 3>, 2> halves;
            // The diagonal alternates like a chessboard, so the net shows no common slant.
            if ((i + k) & 1) halves = {{{a, b, c}, {a, c, d}}};
            else halves = {{{a, b, d}, {b, c, d}}};
            for (const auto& half : halves)
            {
                Triangle t;
                if (corner(m, half, t)) m.triangles.push_back(t);
            }
        }
    return m;
}

Shape Land::Ground(float step) const
{
    return Grid(left, right, front, back, step, 0.3f, [&](Shape& m, const std::array<vec2, 3>& places, Triangle& t) {
        float brightness = 1 + m.dice(-0.035f, 0.035f);
        for (size_t k = 0; k < 3; k++) t.place[k] = vec3(-places[k].x, height(places[k].x, places[k].y), places[k].y);
        vec3 face = glm::normalize(glm::cross(t.place[1] - t.place[0], t.place[2] - t.place[0]));
        // Waver can turn a triangle over. That must be put right before the corners are coloured,
        // since they read their places back from it.
        if (face.y < 0)
        {
            std::swap(t.place[1], t.place[2]);
            face = -face;
        }
        for (int k = 0; k < 3; k++)
        {
            float x = -t.place[k].x, z = t.place[k].z, e = 0.2f;
            // The slope in x has the opposite sign to that in z because the mesh mirrors x.
            vec3 round = glm::normalize(vec3(height(x + e, z) - height(x - e, z), 2 * e, height(x, z - e) - height(x, z + e)));
            t.normal[k] = glm::normalize(mix(face, round, 0.6f));
            t.color[k] = tone(x, z) * brightness;
            t.shade[k] = Shade({x, z});
        }
        return true;
    });
}

Shape Land::Water(float level, float fromX, float toX, float fromZ, float toZ, float step, vec3 bed) const
{
    return Grid(fromX, toX, fromZ, toZ, step, 0, [&](Shape&, const std::array<vec2, 3>& places, Triangle& t) {
        bool any = false;
        for (size_t k = 0; k < 3; k++)
        {
            vec2 p = places[k];
            float depth = level - height(p.x, p.y);
            // Asked before the stones lower the depth, so a stone leaves no hole in the water.
            any |= depth > -0.04f;
            for (const Spot& stone : stones) depth = std::min(depth, (glm::distance(p, stone.at) - stone.radius) * 0.9f + 0.02f);
            t.place[k] = vec3(-p.x, level, p.y);
            t.normal[k] = vec3(0, 1, 0);
            t.color[k] = bed;
            t.depth[k] = glm::clamp(depth * 1.6f, 0.0f, 1.0f);
        }
        return any;
    });
}

Painting Land::Growth(const std::string& name, float gap, Field chance) const
{
    // The lambda keeps `this`, so the land must outlive the painting and stay where it is.
    return {name, 160, 168, [this, gap, chance](float u, float v) {
                float x = mix(left, right, u), z = mix(front, back, v);
                vec3 color = mix(vec3(1), glm::min(tone(x, z) * 1.7f, vec3(1)), 0.5f);
                float near = mix(0.12f, 1.0f, smoothstep(16.0f, 9.0f, glm::length(vec2(x, z - 2))));   // fewer plants far from the middle, where fog hides them
                return vec4(color, IsFree(spots, {x, z}, gap) ? chance(x, z) * near : 0);
            }};
}

}
