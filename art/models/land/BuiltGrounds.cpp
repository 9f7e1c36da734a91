#include "art/models/Parts.h"
#include "art/models/land/Land.h"
#include <fstream>
#include <nlohmann/json.hpp>
#include <set>

// The ground of the built places: level land in their own colours, and what people have laid on it. Both are darker beneath things. Which
// things stand there is read from the places' scenes. Here x runs to the right and z ahead, as in the engine.
namespace art {
namespace {

// ---- where things stand
using Cells = std::set<std::pair<int, int>>;             // half a metre wide

void Collect(const nlohmann::json& object, mat4 where, Cells& cells, std::vector<Spot>& spots)
{
    auto number = [&](const char* list, size_t i) { return object.contains(list) ? object[list][i].get<float>() : 0.0f; };
    float size = object.contains("scale") && object["scale"].is_number() ? object["scale"].get<float>() : 1;
    where = where * Move(number("position", 0), number("position", 1), number("position", 2)) * Turn(0, number("angles", 1)) * Grow(size);
    std::string name = object.value("mesh", "");         // models that need this land themselves are named in the MeshRenderer, so that they are left out here
    if (name.starts_with("tree") || name.starts_with("birch") || name.starts_with("fir") || name.starts_with("dead-tree"))
        spots.push_back({vec2(where[3].x, where[3].z), 1.9f, 0.5f});
    else if (!name.empty())
    {
        for (const Triangle& t : Made(name).triangles)
        {
            vec3 p[3];
            for (int k = 0; k < 3; k++) p[k] = vec3(where * vec4(-t.place[k].x, t.place[k].y, t.place[k].z, 1));
            float low = std::min({p[0].y, p[1].y, p[2].y}), high = std::max({p[0].y, p[1].y, p[2].y});
            if (t.thin || t.glow > 0 || low > 0.8f || high < 0.09f) continue;
            const float step = 0.35f / std::max({0.35f, glm::distance(p[0], p[1]), glm::distance(p[0], p[2])});
            for (float a = 0; a <= 1; a += step)
                for (float b = 0; a + b <= 1; b += step)
                    if (vec3 at = p[0] + (p[1] - p[0]) * a + (p[2] - p[0]) * b; at.y < 0.9f) cells.insert({int(std::floor(at.x * 2)), int(std::floor(at.z * 2))});
        }
    }
    if (object.contains("children"))
        for (const auto& child : object["children"]) Collect(child, where, cells, spots);
}
std::vector<Spot> SpotsOf(const std::string& scene)
{
    std::vector<Spot> spots;
    Cells cells;
    std::ifstream file(scene);
    Collect(nlohmann::json::parse(file, nullptr, true, true), mat4(1), cells, spots);
    for (auto [x, z] : cells) spots.push_back({vec2(float(x) + 0.5f, float(z) + 0.5f) / 2.0f, 1, 0.11f});
    return spots;
}

Land Site(const char* name, std::function<vec3(float, float)> tone, Land::Field height)
{
    Land land(-24, 24, -19, 26, std::move(height), std::move(tone));
    land.spots = SpotsOf(std::string("content/centres/") + name + ".json");
    return land;
}

// ---- their shapes and colours
// The height of the ground: level in the middle, with low hills around.
float Rim(float x, float z) { return 0.03f * Noise(x * 0.9f, z * 0.9f) + 1.5f * smoothstep(14.5f, 24.0f, glm::length(vec2(x, z - 0.5f))); }
float Round(float x, float z, vec2 middle, float radius) { return Way(x, z, glm::distance(vec2(x, z), middle), radius); }
vec3 Grass(float x, float z, vec3 green, vec3 dry) { return UnderWood(Meadow(x, z, green, dry), x, z, 14); }

// ---- the petrol station: green up to the plates, and a road that runs on level
vec3 StationTone(float x, float z)
{
    float edge = std::max(std::abs(x) - 12.5f, std::abs(z + 0.2f) - 8.6f);
    return mix(Grass(x, z, tint::grass, mix(tint::grass, tint::dryGrass, 0.5f)), Hex(0x7F7F62), Way(x, z, edge, 0.2f) * 0.6f);
}
float StationHeight(float x, float z) { return Rim(x, z) * smoothstep(2.2f, 5.0f, std::abs(z + 11.3f)); }

// ---- the camp: dry grass, bare where people walked
float Trodden(float x, float z)
{
    float path = z < 1 ? Way(x, z, x - 0.6f * std::sin(z * 0.5f), 0.9f) : 0;
    return std::max({path, Round(x, z, {0, 0.6f}, 3.1f), Round(x, z, {0.3f, 6.3f}, 2.9f) * 0.8f});
}
vec3 CampTone(float x, float z)
{
    return mix(Grass(x, z, mix(tint::grass, tint::dryGrass, 0.6f), Hex(0xC4AE68)), Hex(0xB0926A), Trodden(x, z) * 0.9f);
}

// ---- the cargo: the plane ploughed from the lower left to the upper right and threw up earth at both sides
float Furrow(float x, float z) { return (z - 1.2f - x * 0.2f) * 0.98f; }
vec3 CargoTone(float x, float z)
{
    float soil = std::max(Way(x, z, Furrow(x, z), 4.2f) * 0.8f, Round(x, z, {1, -6}, 2.4f) * 0.6f), burnt = Way(x, z, Furrow(x, z), 2.9f);
    vec3 color = mix(Grass(x, z, mix(tint::grass, tint::leaf, 0.4f), tint::grass), tint::soil * 1.02f, soil);
    return mix(color, Hex(0x54463C), burnt * (0.7f + 0.3f * Noise(x * 0.7f, z * 0.7f)));
}
float CargoHeight(float x, float z)
{
    float away = std::abs(Furrow(x, z)) + 0.4f * Noise(x * 0.6f, z * 0.6f);
    return Rim(x, z) + 0.1f * smoothstep(1.3f, 0.0f, std::abs(away - 4.1f)) * smoothstep(13.0f, 10.0f, std::abs(x));
}

// ---- the settlement: a street, a lane, and the square where they meet
float Street(float x, float z) { return std::max({Way(x, z, x, 1.9f), Way(x, z, z + 3.6f, 1.5f), Round(x, z, {0, -3.6f}, 4.2f)}); }
vec3 SettlementTone(float x, float z)
{
    return mix(Grass(x, z, mix(tint::grass, tint::stone, 0.25f), mix(tint::dryGrass, tint::autumn, 0.25f)), Hex(0x7C776C), Street(x, z) * 0.95f);
}

// ---- the mine: slate and dust, black along the rails and round the coal, red where ore lay
vec3 MineTone(float x, float z)
{
    float rails = Way(x, z, x - 1.3f * smoothstep(-4.5f, -8.0f, z), 0.7f);
    vec3 color = mix(Hex(0x70757A), Hex(0x948470), smoothstep(-0.1f, 0.6f, Clouds(x * 0.25f, z * 0.25f + 5)));
    color = mix(color, Hex(0x3E4044), std::max(Round(x, z, {-7, 3.5f}, 2.6f), rails * 0.55f));
    color = mix(color, Hex(0x94573C), Round(x, z, {7.5f, -3.5f}, 2.2f) * 0.6f);
    return mix(color, mix(tint::darkLeaf, tint::soil, 0.5f), smoothstep(14.0f, 19.0f, glm::length(vec2(x, z))) * 0.8f);
}

// Each of these is read and computed only once.
const Land& StationLand() { static const Land land = Site("station", StationTone, StationHeight); return land; }
const Land& CampLand() { static const Land land = Site("camp", CampTone, Rim); return land; }
const Land& CargoLand() { static const Land land = Site("cargo", CargoTone, CargoHeight); return land; }
const Land& SettlementLand() { static const Land land = Site("settlement", SettlementTone, Rim); return land; }
const Land& MineLand() { static const Land land = Site("mine", MineTone, Rim); return land; }

// ---- what was laid on the ground
// Darkens a flat thing beneath others, as the ground around it.
Shape Laid(Shape m, const Land& land)
{
    for (Triangle& t : m.triangles)
        for (int k = 0; k < 3; k++) t.shade[k] *= land.Shade({-t.place[k].x, t.place[k].z});
    m.land = land.Covers();
    return m;
}

// Concrete plates of 2.46 m with green between them, lines for cars, and the road before them.
const Recipes stationPlates("station-plates", [] {
    Shape m = Begun(71);
    constexpr float step = 2.46f;
    auto plate = [&](float x, float z, float half, vec3 color) {
        for (int i = 0; i < 4; i++)                      // quarters, so that shade falls softly on them
            m.In(
                Move(x, 0.0f, z) * Turn(0, 90 * float(i)), [&] {
                    m.Add({{0, 0.035f, 0}, {half, 0.035f, 0}, {half, 0.035f, half}, {0, 0.035f, half}}, {{0, 2, 1}, {0, 3, 2}}, Paint(color).Soft(0).Jitter(0.015f));
                });
    };
    for (int i = -5; i <= 5; i++)
        for (int k = -3; k <= 3; k++)
        {
            float x = step * float(i), z = step * float(k), worn = Noise(float(i) * 0.9f, float(k) * 0.8f);
            if (std::abs(i) + std::abs(k) > 7 || m.dice() < 0.07f) continue;
            vec3 color = mix(mix(tint::concrete * 0.96f, Hex(0x9A8268), 0.5f * smoothstep(0.1f, 0.6f, worn)), Hex(0x84876A), 0.5f * smoothstep(0.0f, -0.5f, worn));
            m.In(Move(0, m.dice(0, 0.012f), 0), [&] { plate(x, z, step * 0.482f, color * m.dice(0.9f, 1.05f)); });
        }
    for (int i = -20; i <= 20; i++)                      // the road, worn at its edges
        for (int k = 0; k < 3; k++)
            if (k == 1 || m.dice() > 0.05f) plate(0.95f * float(i), -10.05f - 1.2f * float(k), 0.6f, Hex(0x5E615E) * m.dice(0.97f, 1.03f));
    auto line = [&](float x, float z, float half, vec3 color)
    {
        m.Add({{x - half, 0.055f, z - 0.06f}, {x + half, 0.055f, z - 0.06f}, {x + half, 0.055f, z + 0.06f}, {x - half, 0.055f, z + 0.06f}}, {{0, 2, 1}, {0, 3, 2}},
              Paint(color).Soft(0));
    };
    for (int i = 0; i < 9; i++) if (i != 5) line(-9.2f + 2.3f * float(i), -5.2f, 0.62f, Hex(0xD9C26A));
    for (int i = 0; i < 11; i++) line(-17 + 3.4f * float(i), -11.25f, 0.8f, Hex(0xD8D2BE));
    for (int i = 0; i < 6; i++)                          // cracks right across it
        for (vec2 at(-14 + 5.3f * float(i) + m.dice(-1, 1), -9.5f); at.y > -13;)
        {
            vec2 to = at + vec2(m.dice(-0.5f, 0.5f), -m.dice(0.35f, 0.7f));
            m.Add({{at.x - 0.05f, 0.052f, at.y}, {at.x + 0.05f, 0.052f, at.y}, {to.x + 0.05f, 0.052f, to.y}, {to.x - 0.05f, 0.052f, to.y}}, {{0, 1, 2}, {0, 2, 3}},
                  Paint(Hex(0x5F6B41)).Soft(0));
            at = to;
        }
    return Laid(m, StationLand());
});

// The cobbles that are left of the street.
Shape Cobbles()
{
    Shape m = Begun(72);
    for (float z = -13; z < 12; z += 0.52f)
        for (float x = -11; x < 11; x += 0.62f)
        {
            float at = x + m.dice(-0.05f, 0.05f) + (int(std::floor(z / 0.52f)) & 1 ? 0.31f : 0), there = Street(at, z);
            if (there < 0.55f || Clouds(at * 0.45f, z * 0.45f) > 0.38f) continue;
            float w = m.dice(0.26f, 0.295f), d = m.dice(0.215f, 0.24f), y = 0.04f + m.dice(0, 0.02f);
            vec3 color = mix(Hex(0x9A948A), Hex(0x8A7468), m.dice(0, 0.6f)) * m.dice(0.84f, 1.06f);
            m.Add({{-at - w, y, z - d}, {-at + w, y, z - d}, {-at + w, y, z + d}, {-at - w, y, z + d}}, {{0, 2, 1}, {0, 3, 2}}, Paint(color).Soft(0).Jitter(0.02f));
        }
    return Laid(m, SettlementLand());
}

}

const Recipes builtGrounds{{{"station-ground", [] { return StationLand().Ground(0.6f); }},
            {"camp-ground", [] { return CampLand().Ground(0.6f); }},
            {"cargo-ground", [] { return CargoLand().Ground(0.6f); }},
            {"settlement-ground", [] { return SettlementLand().Ground(0.6f); }}, {"settlement-cobbles", Cobbles},
            {"mine-ground", [] { return MineLand().Ground(0.6f); }}}};

static std::vector<Painting> BuiltPaintings()
{
    // Grass grows in the joints between plates, too.
    auto joints = [](float x, float z) {
        auto near = [](float v) { return std::abs(v / 2.46f - std::floor(v / 2.46f) - 0.5f) > 0.44f; };
        bool onPlates = std::abs(x) < 13.4f && std::abs(z) < 8.5f, onRoad = z < -9.3f && z > -13.1f;
        return onRoad ? 0.0f : !onPlates ? 0.8f : near(x + 1.23f) || near(z + 1.23f) ? 0.75f : 0.0f;
    };
    auto some = [](float x, float z, float from, float to) { return smoothstep(from, to, Clouds(x * 0.3f + 5, z * 0.3f)); };
    const Land &station = StationLand(), &camp = CampLand(), &cargo = CargoLand(), &settlement = SettlementLand(), &mine = MineLand();
    return {
        station.Growth("station-grass", -0.1f, [=](float x, float z) { return joints(x, z); }),
        station.Growth("station-pebbles", -0.2f, [=](float x, float z) { return 0.1f * some(x, z, 0, 0.5f); }),
        camp.Growth("camp-grass", -0.1f, [=](float x, float z) { return (1 - Trodden(x, z)) * some(x, z, 0.6f, -0.2f); }),
        camp.Growth("camp-dry", -0.1f, [=](float x, float z) { return (1 - Trodden(x, z)) * (0.2f + 0.8f * some(x, z, -0.2f, 0.4f)); }),
        cargo.Growth("cargo-grass", -0.1f, [=](float x, float z) { return smoothstep(3.4f, 5.0f, std::abs(Furrow(x, z))) * some(x, z, 0.7f, -0.2f); }),
        cargo.Growth("cargo-pebbles", -0.2f, [=](float x, float z) { return smoothstep(5.0f, 3.0f, std::abs(Furrow(x, z))) * 0.5f; }),
        settlement.Growth("settlement-grass", -0.1f, [=](float x, float z) { return std::max(1 - Street(x, z), 0.07f) * some(x, z, 0.7f, -0.3f); }),
        settlement.Growth("settlement-leaves", -1, [=](float x, float z) { return 0.12f + 0.88f * some(x, z, 0, 0.5f); }),
        mine.Growth("mine-pebbles", -0.2f, [=](float x, float z) { return 0.15f + 0.6f * some(x, z, 0, 0.4f); }),
        mine.Growth("mine-dry", 0, [=](float x, float z) { return smoothstep(6.0f, 12.0f, glm::length(vec2(x, z))) * some(x, z, 0, 0.4f); }),
    };
}
const Paintings builtPaintings(BuiltPaintings);

}
