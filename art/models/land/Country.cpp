/*
 * Builds a map landscape from distance fields: ToWater, ToRoad and Within say how near a point is
 * to water, roads and places, and Height and Tone turn that into ground. Places come from the
 * map's configuration, roads are curves between them, and trees, bands and bridges are then set by
 * the same fields, so a moved place takes its surroundings along. Places, the road net and the
 * tree models are each computed once, on first use, and kept. The woods are split into nine
 * recipes that together make one continuous forest.
 */
#include "art/models/land/Country.h"
#include <algorithm>
#include <fstream>
#include <nlohmann/json.hpp>

// The whole country, small and from above: a unit of the map is a tenth of a metre. The game only has the picture of it that the build draws (art/map), so the
// water needs no waves.
namespace art {
namespace {

// Wide and Deep are half the map, so x and z run from -58 to 58. Shapes hold x mirrored: a map
// point goes in as -x, and code that reads a triangle back turns the sign again before it asks
// ToWater or Within.
constexpr float Small = 0.1f, WaterLevel = -0.2f, Wide = 58, Deep = 58;
using tint::earth, tint::sand;

// ---- what lies where
std::map<std::string, vec2> ReadPlaces()
{
    std::map<std::string, vec2> places;
    std::ifstream file("build/made/resources/Configs/Map.json");
    // Comments in the file are allowed. A missing or broken file makes parse throw.
    const nlohmann::json map = nlohmann::json::parse(file, nullptr, true, true);
    for (const auto& place : map["Locations"])
        for (const auto& point : place["Points"])
        {
            std::string name = place["Name"];
            // Points without a positive id keep the name of their location. A name that comes
            // twice keeps its last position. A point at 120, -45 ends up at 12, -4.5.
            if (int id = point["id"]; id > 0) name = "spot " + std::to_string(id);       // passing places share these
            places[name] = vec2(point["x"].get<float>(), point["y"].get<float>()) * Small;
        }
    return places;
}
vec2 PlaceOf(const std::string& name)
{
    static const std::map<std::string, vec2> places = ReadPlaces();
    // Throws for an unknown name, so the names in roads and clear, and those written out in the
    // functions below, must exist in the map.
    return places.at(name);
}

// Gives the x of the river's middle at z. Each bend holds z first and x second, and they must stay
// sorted by z, because the search stops at the first bend that isn't before z. For z = 3 that is
// the one at 6: halfway from 3.4 to 3.9 is 3.65, and the sine adds 0.13. Beyond the ends
// smoothstep holds the last x.
float River(float z)
{
    constexpr vec2 bends[] = {{-60, 1}, {-49, 7}, {-39, 2.5f}, {-30, 8}, {-21, 4.2f}, {-14, 3.6f}, {-7, 5.8f}, {0, 3.4f},
                              {6, 3.9f}, {12, 6.8f}, {19, 9.4f}, {27, 6.4f}, {35, 10.5f}, {44, 6.5f}, {60, 10}};
    size_t i = 1;
    while (i + 1 < std::size(bends) && bends[i].x < z) i++;
    return mix(bends[i - 1].y, bends[i].y, smoothstep(bends[i - 1].x, bends[i].x, z)) + 0.3f * std::sin(z * 0.9f);
}

struct Road { const char *from, *to; float bend; };      // to the left, as a share of its length
// Net, AddRoads and AddBridges all walk this list, so a new entry also keeps trees away, lowers
// the hills along it and gets its bridges.
constexpr Road roads[] = {
    {"home", "forest-1", -0.12f}, {"home", "forest-2", 0.14f}, {"home", "gas-station", 0.12f}, {"home", "forest-3", 0.1f},
    {"forest-1", "mine", -0.12f}, {"forest-1", "stone-waste", 0.12f}, {"forest-2", "forest-4", -0.16f}, {"forest-2", "spot 3", 0.1f},
    {"gas-station", "settlement", 0.1f}, {"gas-station", "spot 1", -0.14f}, {"spot 1", "marsh", 0.1f}, {"settlement", "spot 2", -0.15f},
    {"forest-3", "spot 3", 0.15f}, {"spot 2", "forest-1", 0.12f}, {"spot 1", "forest-4", -0.12f}};
// How many metres round each place stay without trees.
constexpr std::pair<const char*, float> clear[] = {
    {"home", 3.6f}, {"gas-station", 3}, {"settlement", 4.2f}, {"mine", 3}, {"spot 1", 1.9f}, {"spot 2", 1.9f}, {"spot 3", 1.9f},
    {"forest-1", 2.8f}, {"forest-2", 3.1f}, {"forest-3", 2.9f}, {"forest-4", 2.6f}, {"stone-waste", 3}, {"marsh", 2.6f}};

// A point on the road, where share 0 is near its start and 1 near its end. side is as long as way,
// so the bend scales with the road: 20 m with a bend of 0.12 swings out 2.4 m at the middle. The
// sine adds a slight wobble, which doesn't vanish at the ends.
vec2 On(const Road& road, float share)
{
    vec2 from = PlaceOf(road.from), to = PlaceOf(road.to), way = to - from, side(-way.y, way.x);
    return from + way * share + side * (road.bend * 4 * share * (1 - share) + 0.03f * std::sin(share * 14 + from.x));
}

// The distance to the nearest road, computed once for each quarter of a metre.
class Net
{
public:
    // Cells that no road comes near keep 3, so ToRoad gives at most 3, and limits compared with it
    // must stay below that.
    Net() : near(size_t(Columns * Rows), 3.0f)
    {
        for (const Road& road : roads)
        {
            // About five points for each metre, close enough together that the distance to the
            // nearest point can stand for the distance to the road.
            const int steps = int(glm::distance(PlaceOf(road.from), PlaceOf(road.to)) * 5);
            for (int i = 0; i <= steps; i++)
            {
                vec2 at = On(road, float(i) / float(steps));
                for (int row = Cell(at.y - 3, Deep); row <= Cell(at.y + 3, Deep); row++)
                    for (int column = Cell(at.x - 3, Wide); column <= Cell(at.x + 3, Wide); column++)
                        if (row >= 0 && row < Rows && column >= 0 && column < Columns)
                        {
                            float& known = near[size_t(row * Columns + column)];
                            known = std::min(known, glm::distance(at, vec2(float(column) / 4 - Wide, float(row) / 4 - Deep)));
                        }
            }
        }
    }
    float At(vec2 p) const
    {
        // The upper limit keeps the cell at 463 of 0 to 464 at most, so that the neighbours to the
        // right and below, which the mix reads, still lie in the net. Points outside the map get
        // the value at its edge.
        float x = glm::clamp((p.x + Wide) * 4, 0.0f, float(Columns) - 1.01f), y = glm::clamp((p.y + Deep) * 4, 0.0f, float(Rows) - 1.01f);
        const float* a = &near[size_t(int(y) * Columns + int(x))];
        return mix(mix(a[0], a[1], glm::fract(x)), mix(a[Columns], a[Columns + 1], glm::fract(x)), glm::fract(y));
    }

private:
    static constexpr int Columns = int(Wide * 8) + 1, Rows = int(Deep * 8) + 1;
    // With a half of 58, -58 gives 0, 0 gives 232 and 58 gives 464. Results can fall outside the
    // net near its edges, so callers check them.
    static int Cell(float at, float half) { return int((at + half) * 4); }
    std::vector<float> near;
};
float ToRoad(vec2 p)
{
    static const Net net;
    return net.At(p);
}

// River, lake with brook, and marsh pools each have their own distance, and the smallest counts.
// Inside the stretched lake and the pools it is only roughly in metres, but the sign still tells
// water from land.
float ToWater(vec2 p)                                    // metres to the shore; below 0 in the water
{
    float river = std::abs(p.x - River(p.y)) - 0.72f - 0.2f * std::sin(p.y * 0.6f);
    float lake = glm::length((p - vec2(-22, 36)) * vec2(0.8f, 1.2f)) - 5 + 1.3f * Noise(p.x * 0.3f, p.y * 0.3f);
    const float brook = mix(36.0f, 31 + 1.6f * std::sin(p.x * 0.4f), smoothstep(-22.0f, -8.0f, p.x));                     // runs out of the lake
    // The brook is cut off at the river's middle, so it flows into the river and doesn't go on
    // behind it.
    if (p.x > -20 && p.x < River(p.y)) lake = std::min(lake, std::abs(p.y - brook) - 0.32f);
    float marsh = glm::distance(p, PlaceOf("marsh")), pools = (Noise(p.x * 0.42f, p.y * 0.42f) + 0.12f) * 2.4f;          // between its own island and the plains
    // Each term lifts the pools out of the water: round the middle of the marsh, along roads, and
    // towards its rim. Beyond 13 m they add 13 in all, which leaves the plains dry.
    pools += 4 * smoothstep(8.0f, 13.0f, marsh) + 2 * smoothstep(2.4f, 1.2f, marsh) + 2 * smoothstep(1.2f, 0.4f, ToRoad(p)) + (marsh < 13 ? 0.0f : 9.0f);
    return std::min({river, lake, pools});
}

// How much a point belongs to the land of a place, 0…1.
float Within(const char* place, vec2 p, float radius)
{
    // The edges are swapped, so the value falls with distance, and it is 0.5 at the radius.
    // Without the noise, a radius of 6.5 gives 1 up to 5.3 m and 0 from 7.7 m. Clouds makes the
    // border uneven.
    return smoothstep(radius + 1.2f, radius - 1.2f, glm::distance(p, PlaceOf(place)) + 1.6f * Clouds(p.x * 0.25f, p.y * 0.25f));
}
float Mountains(vec2 p)
{
    // Below 0 inside the map and 0 at its western, eastern and northern edges. p.y is taken
    // without abs, which is why no mountains rise in the south.
    float edge = std::max(std::abs(p.x) - Wide, p.y - Deep);                           // the south lies open
    float east = smoothstep(5.0f, 9.0f, p.x - PlaceOf("mine").x + 3 * Noise(p.y * 0.2f, 3));
    // The last factor keeps mountains away from water, so the river runs through a valley and not
    // through a cliff.
    return std::max(smoothstep(-9.0f, -3.0f, edge + 2.5f * Noise(p.x * 0.12f, p.y * 0.12f)), east) * smoothstep(1.5f, 4.5f, ToWater(p));
}
float Height(float x, float z)
{
    vec2 p(x, z);
    float water = ToWater(p), hills = 0.5f * Clouds(x * 0.14f + 3, z * 0.14f) + 0.2f;
    // The highest ridges follow the lines where Noise passes 0. There the power is 1 and adds 6.5,
    // while a Noise of 0.5 leaves 0.125 and adds only 0.8.
    hills += Mountains(p) * (1.2f + 6.5f * std::pow(1 - std::abs(Noise(x * 0.13f + 5, z * 0.13f)), 3.0f) + 1.1f * Noise(x * 0.6f, z * 0.6f));
    hills += Within("stone-waste", p, 8) * 0.7f * std::abs(Noise(x * 0.5f, z * 0.5f));
    // The floor of -0.05 keeps hollows above WaterLevel, so that they don't fill with water. Land
    // then sinks to 0 at the shore and to 35% of its height along roads.
    hills = std::max(hills, -0.05f) * smoothstep(0.2f, 3.5f, water) * mix(0.35f, 1.0f, smoothstep(0.5f, 2.0f, ToRoad(p)));
    for (const char* level : {"home", "gas-station", "settlement", "mine"}) hills = mix(hills, 0.0f, smoothstep(3.6f, 2.2f, glm::distance(p, PlaceOf(level))));
    // Water is cut in last, so it also goes through levelled ground. At the shore hills are 0, and
    // the ground passes WaterLevel about 0.08 m outside the line where ToWater is 0.
    return mix(-0.6f, hills, smoothstep(-0.35f, 0.35f, water));
}
vec3 Tone(float x, float z)
{
    vec2 p(x, z);
    float n = Clouds(x * 0.3f + 3, z * 0.3f);
    vec3 color = mix(Meadow(x * 1.36f, z * 1.36f), Hex(0x54653C), Within("forest-2", p, 6.5f) * 0.8f);
    color = mix(color, Hex(0x8A5A38), Within("forest-3", p, 6.5f) * 0.85f);
    color = mix(color, Hex(0x6A635E), Within("forest-4", p, 6.5f) * 0.95f);
    color = mix(color, Hex(0xB7A27F) * (1 + 0.1f * n), Within("stone-waste", p, 9));
    color = mix(color, Hex(0x5C6843), Within("marsh", p, 9) * 0.9f);
    // Rock and the pale heights follow the finished height, so they come after the colours of the
    // places. Roads, the yard and the shore are laid over them in turn.
    float height = Height(x, z);
    color = mix(color, Hex(0x72777C) * (1 + 0.16f * n), smoothstep(1.4f, 2.6f, height));
    color = mix(color, Hex(0xC9D0D4), smoothstep(6.6f, 7.4f, height + 0.9f * n));
    color = mix(color, mix(earth, sand, 0.5f), 0.6f * smoothstep(0.75f, 0.4f, ToRoad(p) + 0.1f * Noise(x * 1.7f, z * 1.7f)));
    color = mix(color, mix(earth, sand, 0.5f), 0.85f * smoothstep(2.9f, 2.1f, glm::distance(p, vec2(0, -0.5f)) + 0.5f * Noise(x * 1.3f, z * 1.3f)));
    // In the marsh only 30% of the sand is left, so that its many pools don't get bright rims.
    return mix(color, sand * 0.95f, smoothstep(0.5f, 0.2f, ToWater(p)) * (1 - 0.7f * Within("marsh", p, 10)));
}

}

// ---- what grows there
Shape SmallFir(int seed, vec3 low, vec3 high)
{
    Shape m = Begun(seed * 7 + 3);
    for (int i = 0; i < 3; i++)
    {
        float t = float(i) / 3, radius = mix(0.62f, 0.3f, t), y = 0.25f + 0.62f * float(i), start = m.dice(0, 6);
        std::vector<vec3> corners{{0, y + 1.05f, 0}};
        std::vector<ivec3> faces;
        for (int k = 0; k < 10; k++)
        {
            float angle = start + 0.6283f * float(k), reach = radius * (k % 2 ? 0.62f : m.dice(0.9f, 1.1f));
            corners.push_back({std::cos(angle) * reach, y + (k % 2 ? 0.1f : -0.1f), std::sin(angle) * reach});
            // Corner 0 is the tip and 1 to 10 are the ring. The modulo closes it: for k = 9 the
            // face is 0, 1, 10. Odd corners are pulled in and raised, which gives the tier its
            // jagged hem.
            faces.push_back({0, 1 + (k + 1) % 10, 1 + k});
        }
        vec3 color = mix(low, high, t);
        // Add returns the index of the first new triangle, so the loop below touches this tier
        // alone.
        size_t first = m.Add(corners, faces, Paint(color * 1.05f, color * 0.8f).Soft(0.2f).Leaf(0.2f));
        for (size_t k = first; i == 1 && k < m.triangles.size(); k++) m.triangles[k].leafy = true;   // the others' shadow is enough
    }
    m.Bake(true, 0.8f, 0.8f);
    return m;
}
Shape SmallTree(int seed, vec3 light, vec3 dark)
{
    Shape m = Begun(seed * 5 + 1);
    size_t trunk = m.Loft({{{0, -0.1f, 0}, 0.08f, 0.08f}, {{0, 0.8f, 0}, 0.05f, 0.05f}}, 3, Paint(tint::wood * 0.7f), {0, 0, 1}, false);
    // This runs before the lumps are added, so that only the trunk is marked here.
    for (size_t i = trunk; i < m.triangles.size(); i++) m.triangles[i].leafy = true;
    m.Lump({0, 1.05f, 0}, {0.52f, 0.5f, 0.52f}, 0, Paint(light, dark).Soft(0.45f).Leaf(0.4f).Jitter(0.08f), 0.14f);
    m.Lump({0.24f, 1.4f, 0.14f}, {0.36f, 0.34f, 0.36f}, 0, Paint(light * 1.06f, dark).Soft(0.45f).Leaf(0.4f).Jitter(0.08f), 0.14f);
    m.Bake(true, 0.8f, 0.8f);
    return m;
}
Shape SmallPole(int seed, vec3 color)
{
    Shape m = Begun(seed * 3 + 1);
    float lean = m.dice(-0.2f, 0.2f);
    m.Loft({{{0, -0.1f, 0}, 0.11f, 0.11f}, {{lean, 1.7f, 0}, 0.01f, 0.01f}}, 4, Paint(color, color * 0.7f), {0, 0, 1}, false);
    for (int i = 0; i < 3; i++)
    {
        float turn = float(i) * 2.2f, y = 0.6f + 0.3f * float(i);
        // The branch starts on the leaning trunk: with a lean of 0.2 and y = 1.2 that is 0.14 from
        // the middle.
        m.Loft({{{lean * y / 1.7f, y, 0}, 0.05f, 0.05f}, {{std::cos(turn) * 0.4f, y + 0.25f, std::sin(turn) * 0.4f}, 0.01f, 0.01f}}, 3, Paint(color), {0.1f, 1, 0.2f}, false);
    }
    return m;
}

namespace {

Shape Tower(int seed)
{
    Shape m = Begun(seed * 9 + 1);
    float h = m.dice(0.7f, 1.7f);
    for (int i = 0; i < 3; i++)
    {
        float y = h * float(i) / 3, w = 0.5f - 0.1f * float(i);
        vec3 color = i % 2 ? Hex(0x97836C) : Hex(0xC2B091);
        // Each layer starts 0.1 below the top of the one beneath, so no gap shows between them. It
        // is also a little narrower than that top, 0.4 on 0.425, which leaves a ledge.
        m.Loft({{{0, y - 0.1f, 0}, w, w * 0.8f}, {{m.dice(-0.05f, 0.05f), y + h / 3, 0}, w * 0.85f, w * 0.7f}}, 5, Paint(color, color * 0.8f).Soft(0), {0, 0, 1}, i == 2, m.dice());
    }
    m.Bake(true, 0.8f, 0.8f);
    return m;
}

struct Kinds
{
    std::vector<Shape> firs, dark, leafy, gold, red, burnt, dead, towers;
    Kinds()
    {
        // The offsets to i keep seeds apart among kinds made by the same function, so that gold
        // trees aren't just leafy ones in another colour.
        for (int i = 0; i < 3; i++)
        {
            firs.push_back(SmallFir(i, tint::darkLeaf, tint::leaf * 1.1f));
            dark.push_back(SmallFir(i + 3, Hex(0x2C4A41), Hex(0x4F7A5E)));
            leafy.push_back(SmallTree(i, Hex(0x8FA850), tint::leaf));
            gold.push_back(SmallTree(i + 3, Hex(0xD9A23F), Hex(0xA96A2C)));
            red.push_back(SmallTree(i + 6, Hex(0xB5502C), Hex(0x74302A)));
            burnt.push_back(SmallPole(i, Hex(0x35302E)));
            dead.push_back(SmallPole(i + 3, Hex(0x7C7A6A)));
            towers.push_back(Tower(i));
        }
    }
    // The kind of trees that grow there; empty where the land stays open.
    const std::vector<Shape>* Choose(vec2 p, float chance) const
    {
        // Above 0.12 this means forest in ordinary land. The places are tested first, and the
        // first that fits decides, so their order matters where their borders overlap.
        float wood = Clouds(p.x * 0.13f + 11, p.y * 0.13f) + 0.3f * Noise(p.x * 0.6f, p.y * 0.6f) + 0.35f * Mountains(p);
        if (Within("stone-waste", p, 9) > 0.5f) return wood > 0.05f ? &towers : nullptr;
        if (Within("marsh", p, 9) > 0.5f) return wood < 0.25f ? nullptr : chance < 0.6f ? &dead : &leafy;
        if (Within("forest-4", p, 6.5f) > 0.5f) return &burnt;
        if (Within("forest-3", p, 6.5f) > 0.5f) return chance < 0.8f ? &red : &gold;
        if (Within("forest-2", p, 6.5f) > 0.5f) return &dark;
        if (Within("forest-1", p, 3.4f) > 0.5f) return chance < 0.6f ? &leafy : chance < 0.8f ? &firs : &gold;
        // Open land still gets a lone tree now and then, for the chances above 0.955.
        if (wood < 0.12f) return chance > 0.975f ? &leafy : chance > 0.955f ? &firs : nullptr;
        return chance < 0.68f ? &firs : chance < 0.8f ? &dark : chance < 0.95f ? &leafy : &gold;
    }
};

// The trees of one ninth of the country.
Shape Woods(int column, int row)
{
    static const Kinds kinds;
    Shape m;
    Dice dice;
    // Each ninth walks the whole country with this same seed and keeps only its own trees. All
    // dice must therefore be thrown before the first continue; otherwise the ninths would
    // disagree, and trees would be doubled or lost at their borders.
    dice.Seed(5);
    constexpr float step = 1.3f;
    for (float z = -Deep + 1; z < Deep - 1; z += step)
        for (float x = -Wide + 1; x < Wide - 1; x += step)
        {
            vec2 p(x + dice(-0.45f, 0.45f), z + dice(-0.45f, 0.45f));
            float chance = dice(), size = dice(0.88f, 1.32f), turn = dice(0, 360), bright = dice(0.9f, 1.08f);
            // Goes by the shifted point, not the grid point, so each tree belongs to one ninth. An
            // x of 10 gives 68 / 116 * 3 = 1.76, which is column 1.
            if (int((p.x + Wide) / (Wide * 2) * 3) != column || int((p.y + Deep) / (Deep * 2) * 3) != row) continue;
            if (ToRoad(p) < 0.85f || ToWater(p) < 0.7f) continue;
            bool isClear = std::any_of(std::begin(clear), std::end(clear), [&](auto place) {
                return glm::distance(p, PlaceOf(place.first) - vec2(0, 0.9f)) < place.second;            // one looks from the south
            });
            float height = Height(p.x, p.y);
            if (isClear || height > 2.4f) continue;
            // The turn also picks the variant: 200 degrees with three variants gives number 2.
            if (const std::vector<Shape>* kind = kinds.Choose(p, chance))
                m.Add((*kind)[size_t(turn) % kind->size()], Move(-p.x, height, p.y) * Turn(0, turn) * Grow(size), vec3(bright));
        }
    return m;
}

void AddBridges(Shape& m)
{
    for (const Road& road : roads)
        for (float share = 0; share < 1; share += 0.002f)
        {
            vec2 a = On(road, share), b = On(road, share + 0.002f);
            // A bridge is set where two neighbouring points lie on different sides of the river's
            // middle, so a road that crosses twice gets two. The brook isn't asked about and gets
            // none.
            if ((a.x < River(a.y)) == (b.x < River(b.y))) continue;
            vec2 way = glm::normalize(b - a);
            // Turns the bridge's own z along the road, with x mirrored. Its height is fixed,
            // because Height brings the land near water down to about 0.
            m.In(Move(-a.x, 0.06f, a.y) * Turn(0, glm::degrees(std::atan2(-way.x, way.y))), [&] {
                for (int i = 0; i < 8; i++) m.Block({0, 0, -1.16f + 0.33f * float(i)}, {0.5f, 0.05f, 0.13f}, Paint(tint::wood * 1.15f).Jitter(0.1f));
                for (float side : {-0.46f, 0.46f}) m.Block({side, 0.1f, 0}, {0.05f, 0.07f, 1.35f}, Paint(tint::wood * 0.85f));
            });
        }
}

// Roads are bands that follow the land, up to the bridges.
void AddRoads(Shape& m)
{
    for (const Road& road : roads)
    {
        const int steps = int(glm::distance(PlaceOf(road.from), PlaceOf(road.to)) * 1.7f);
        std::vector<vec3> edges;
        for (int i = 0; i <= steps; i++)
        {
            float share = float(i) / float(steps);
            // The direction comes from a little before and a little after. At the ends this asks
            // for shares below 0 or above 1, which On allows.
            vec2 at = On(road, share), way = glm::normalize(On(road, share + 0.01f) - On(road, share - 0.01f)), side(-way.y, way.x);
            for (float half : {-0.3f - 0.1f * m.dice(), 0.3f + 0.1f * m.dice()})
            {
                vec2 p = at + side * half;
                // Both edges are stored even where no band is drawn, so that the next piece always
                // finds the pair before it among the last four. The 0.06 lifts the band off the
                // land.
                edges.push_back({-p.x, Height(p.x, p.y) + 0.06f, p.y});
            }
            // The first point has no pair before it. Near water the band stops, which leaves room
            // for the bridge.
            if (i == 0 || ToWater(at) < 0.45f || glm::length(at) < 2.2f) continue;                     // home has a yard
            size_t first = m.Add({edges[edges.size() - 4], edges[edges.size() - 3], edges[edges.size() - 2], edges.back()}, {{0, 2, 1}, {1, 2, 3}}, Paint(mix(earth, sand, 0.55f)).Jitter(0.04f), true);
            for (; first < m.triangles.size(); first++)
                for (vec3& n : m.triangles[first].normal) n = vec3(0, 1, 0);
        }
    }
}

// The land has a fine net along shores, and a coarse one elsewhere. The coarse one goes on a little lower under the fine one, so that there is no gap between them.
void AddLand(Shape& m, vec2 from, vec2 to, bool shore)
{
    const Land land(from.x, to.x, from.y, to.y, Height, Tone);
    for (Triangle t : land.Ground(shore ? 0.45f : 1).triangles)
    {
        // The fine net keeps just the triangles whose middle is within 1.7 m of the shore. The
        // coarse one is back at full height by 1.3 m, so its sunken part stays hidden.
        if (shore && std::abs(ToWater({-t.Middle().x, t.Middle().z})) > 1.7f) continue;
        for (vec3& p : t.place) p.y -= shore ? 0 : 0.22f * smoothstep(1.3f, 0.7f, std::abs(ToWater({-p.x, p.z})));
        m.triangles.push_back(t);
    }
}

Shape Ground()
{
    Shape m;
    AddLand(m, {-Wide, -Deep}, {Wide, Deep}, false);
    // These rectangles must enclose the water they are meant for and go along when it moves. They
    // touch at x = -1 but don't overlap, since that would lay the fine net twice.
    AddLand(m, {-1, -Deep}, {14, Deep}, true);           // the river
    AddLand(m, {-31, 27}, {-1, 44}, true);               // the lake and its brook
    AddLand(m, {-56, -43}, {-26, -14}, true);            // the marsh
    const Land land(-Wide, Wide, -Deep, Deep, Height, Tone);
    for (Triangle t : land.Water(WaterLevel, -Wide + 1, Wide - 1, -Deep + 1, Deep - 1, 0.38f, sand).triangles)
    {
        for (int k = 0; k < 3; k++)                      // painted in the colours that moving water would have
        {
            float bog = Within("marsh", {-t.place[k].x, t.place[k].z}, 11), depth = t.depth[k];
            vec3 color = mix(mix(Hex(0x66A3A3), Hex(0x3A7684), smoothstep(0.1f, 0.6f, depth)), Hex(0x3E5A4E), bog * 0.85f);
            t.color[k] = mix(mix(Hex(0x9CC4BA), color, bog * 0.7f), color, smoothstep(0.0f, 0.1f, depth)) * (1 + 0.05f * Noise(t.place[k].x * 0.9f, t.place[k].z * 0.9f));
            // The depth has done its work in the colour and is cleared, so the triangle goes on
            // without it.
            t.depth[k] = 0;
        }
        m.triangles.push_back(t);
    }
    AddRoads(m);
    AddBridges(m);
    return m;
}

// A cloud for places that aren't open yet: flat below, heaped above.
Shape Cloud(int seed, float wide)
{
    Shape m = Begun(seed * 13 + 7);
    constexpr int lumps = 15;
    for (int i = 0; i < lumps; i++)
    {
        // A turn of 2.4 is close to the golden angle, and the root spreads the lumps evenly over
        // the disc, so they form no rows. They shrink outwards: with wide = 3.4 the first is about
        // 1.56 in size before the dice.
        float share = float(i) / lumps, turn = float(i) * 2.4f, out = wide * std::sqrt(share), size = wide * mix(0.46f, 0.2f, share) * m.dice(0.8f, 1.2f);
        m.Lump({std::cos(turn) * out, size * 0.3f, std::sin(turn) * out * 0.7f}, {size, size * 0.62f, size * 0.85f}, size > wide * 0.24f ? 1 : 0,
               Paint(Hex(0xC9CECF), Hex(0x9FADB6)).Soft(0.85f).Jitter(0.012f).Leaf(0.3f), 0.08f);
    }
    // What hangs below 0 is pressed to 30%, so -1 becomes -0.3, and the rest stays. This comes
    // before Bake, which then works on the final shape.
    for (Triangle& t : m.triangles)
        for (vec3& p : t.place) p.y = std::max(p.y, 0.0f) + std::min(p.y, 0.0f) * 0.3f;
    m.Bake(false, wide * 0.5f, 0.75f);
    return m;
}

}

static std::vector<Recipe> Country()
{
    std::vector<Recipe> recipes{{"country-ground", Ground}, {"cloud", [] { return Cloud(1, 3.4f); }}, {"cloud-2", [] { return Cloud(2, 4.4f); }}, {"cloud-3", [] { return Cloud(3, 2.4f); }}};
    // Names run from 1 to 9 by rows: row 1, column 2 is country-woods-6. The lambda copies both
    // numbers, since the loop variables are gone when it runs later.
    for (int row = 0; row < 3; row++)
        for (int column = 0; column < 3; column++) recipes.push_back({"country-woods-" + std::to_string(row * 3 + column + 1), [=] { return Woods(column, row); }});
    return recipes;
}
const Recipes country(Country());

}
