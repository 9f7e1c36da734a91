/*
 * Computes a square piece of land from a seed and a set of measures. The constructor draws the
 * ways, the glades and the noise's offset; from then on At tells how a point lies, and Height and
 * Tone build on it, so ground, water and mask agree with each other. Places are measured from the
 * middle, from -half to half. The shade is the one thing that Darken changes later, so it must run
 * before BuildGround and Mask, which read it.
 */
#include "game/world/wild/WildLand.h"
#include "engine/base/Random.h"
#include "engine/picture/Mesh.h"
#include "engine/picture/Texture.h"

namespace world {

// Eases from 0 to 1 between the two bounds. They may be given in falling order: Smooth(1.8, 0.6,
// v) is 1 up to 0.6, a half at 1.2 and 0 from 1.8 on. They must differ, as their difference
// divides.
static float Smooth(float from, float to, float value)
{
    float t = Clamp01((value - from) / (to - from));
    return t * t * (3 - 2 * t);
}
// The larger of both distances, so that what depends on it follows the square border instead of a
// circle.
static float FromMiddle(Vector2 place) { return std::max(std::abs(place.x), std::abs(place.y)); }

// Shade cells are half a unit wide, so a half of 30 gives 120 in a row. The class must declare
// shadeCells before shade, which takes its size from it.
WildLand::WildLand(const Lay& lay, int seed) : lay(lay), shadeCells(int(lay.half * 4)), shade(size_t(shadeCells * shadeCells), 1.0f)
{
    // Adding, removing or moving a draw gives a known seed another land.
    Random dice(seed);
    start = {dice.Range(0.0f, 900.0f), dice.Range(0.0f, 900.0f)};
    float turn = dice.Range(-25.0f, 25.0f);
    // The first path has no offset and runs through the middle; the second crosses its direction
    // at 60 to 115 degrees and may pass up to 9 beside the middle.
    for (float more : {0.0f, dice.Range(60.0f, 115.0f)})
        paths.push_back({turn + more, dice.Range(2.0f, 3.5f), dice.Range(0.0f, 6.0f), more > 0 ? dice.Range(-9.0f, 9.0f) : 0});
    brook = {turn + dice.Range(-30.0f, 30.0f), dice.Range(2.0f, 4.0f), dice.Range(0.0f, 6.0f), dice.Range(8.0f, 13.0f) * (dice.Range(0, 2) ? 1.0f : -1.0f)};
    // The first glade has the greatest radius and lies in the middle, which keeps wood away from
    // there.
    glades.push_back({{0, 0}, lay.glades.y});
    for (int i = 0; i < 5; i++)
        glades.push_back({Vector2{dice.Range(-0.7f, 0.7f), dice.Range(-0.7f, 0.7f)} * lay.half, dice.Range(lay.glades.x, lay.glades.y)});
}

// ---- how it lies
float WildLand::Noise(Vector2 place, float size, float row) const
{
    // The seed's offset moves the whole pattern, and row picks a distant stretch of it. A use that
    // shares both row and size with another would rise and fall together with it.
    return SmoothNoise((place.x + start.x) / size + row * 17, (place.y + start.y) / size - row * 31);
}

float WildLand::Aside(const Way& way, Vector2 place) const
{
    // Turns the place into a part along the way and one across it. Taking off sin(phase) cancels
    // the bend where along is 0, so the way passes there at its own offset. With turn 0 and no
    // offset, the place {3, 0} is 3 away. This is measured straight across, not as the shortest
    // distance to the curve.
    float angle = way.turn * ToRadians, along = place.x * std::sin(angle) + place.y * std::cos(angle), across = place.x * std::cos(angle) - place.y * std::sin(angle);
    return std::abs(across - way.aside - way.bend * (std::sin(along * 0.13f + way.phase) - std::sin(way.phase)) - 0.8f * std::sin(along * 0.37f));
}

Site WildLand::At(Vector2 place) const
{
    Site site;
    if (lay.path > 0)
        for (const Way& way : paths)
            site.path = std::min(site.path, Aside(way, place));
    float ford = Smooth(1.8f, 0.6f, site.path);          // paths lead through water
    // Water is told as a distance from the bank: above 0 is dry, below 0 is wet. With a brook of 2
    // and noise of 0.5, its middle lies at -2; where a path crosses, the ford lifts that by 1.6 to
    // -0.4, so it is shallow.
    if (lay.brook > 0)
        site.water = Aside(brook, place) - lay.brook * (0.75f + 0.5f * Noise(place, 5, 3)) + lay.brook * 0.8f * ford;
    if (lay.pools > 0)                                   // noise seldom leaves 0.25…0.75
    {
        // More pools raise the bar that the noise must pass to stay dry: at 0.5 it is 0.48. The
        // next line lifts the middle by up to 4 to hold pools off it, and keeps whichever is
        // wetter, brook or pool.
        float hollow = 0.75f * Noise(place, 11, 4) + 0.25f * Noise(place, 4, 6) - 0.27f - 0.42f * lay.pools;
        site.water = std::min(site.water, hollow * 16 + std::max(4 - Length(place), 0.0f) + 1.4f * ford);
    }

    float thick = 0.7f * Noise(place, lay.groves, 1) + 0.3f * Noise(place, lay.groves * 0.4f, 2) + 0.12f;
    // The factors multiply, so a path, water or thin noise is each enough to clear the wood. More
    // wood lowers the bounds for the noise, from 0.72 and 0.86 at 0 to 0.22 and 0.36 at 1.
    site.wood = Smooth(0.72f - 0.5f * lay.wood, 0.86f - 0.5f * lay.wood, thick) * Smooth(lay.path * 0.8f, lay.path + 2.2f, site.path) * Smooth(0, 2, site.water);
    for (const Open& glade : glades)
        site.wood *= Smooth(glade.radius - 1.5f, glade.radius + 2, Distance(place, glade.at) + 3 * (Noise(place, 4, 5) - 0.5f));
    // The belt of wood along the border is full from 8 units before it. It comes after paths and
    // glades and takes the larger value, so neither opens a gap in it; only water does.
    float edge = Smooth(lay.half - 13, lay.half - 8, FromMiddle(place)) * Smooth(0.3f, 1.2f, site.water);
    site.wood = std::max(site.wood, edge);
    return site;
}

float WildLand::Height(Vector2 place) const
{
    Site site = At(place);
    // Noise below 0.42 gives no hill, so level ground lies between them. Small ripples and the
    // rising rim are added.
    float hills = lay.hills * 3 * std::max(Noise(place, 12, 7) - 0.42f, 0.0f) + 0.12f * (Noise(place, 1.6f, 8) - 0.5f) + lay.rim * Smooth(lay.half - 13, lay.half, FromMiddle(place));
    // The order matters: paths press the hills to 0.4 of their height, the water's surroundings
    // then flatten them to 0.04, and the bed comes last, so that neither hill nor rim lifts it.
    hills = Lerp(hills * 0.4f, hills, Smooth(0, 2.5f, site.path));
    hills = Lerp(0.04f, hills, Smooth(0, 5, site.water));
    return Lerp(WaterLevel - lay.depth, hills, Smooth(-0.9f, 0.5f, site.water));
}

Vector3 WildLand::Slope(Vector2 place, float reach) const
{
    Vector2 x{reach, 0}, z{0, reach};
    // Compares heights on both sides. With reach 0.2 and ground that rises 0.1 per unit along x,
    // this is {-0.04, 0.4, 0} before it is normalized. It costs four calls of Height.
    return Normalized(Vector3{Height(place - x) - Height(place + x), 2 * reach, Height(place - z) - Height(place + z)});
}

Color WildLand::Tone(Vector2 place, const Site& site) const
{
    // Each layer is laid over those before: patches, wood, path, shore, bed. Being last, the bed
    // also hides a path that leads through water.
    Color color = Lerp(lay.open, lay.dry, Smooth(0.8f - 0.6f * lay.patches, 1.05f - 0.6f * lay.patches, Noise(place, 5.5f, 9) + 0.15f));
    color = Lerp(color, lay.deep, site.wood * (0.65f + 0.35f * Noise(place, 3, 10)));
    float worn = site.path + 0.9f * (Noise(place, 1.4f, 11) - 0.5f) + 0.5f * (Noise(place, 0.5f, 12) - 0.5f);
    color = Lerp(color, lay.trodden, 0.85f * Smooth(lay.path + 0.35f, lay.path - 0.25f, worn));
    color = Lerp(color, lay.shore, Smooth(0.85f, 0.35f, site.water));
    return Lerp(color, lay.bed, Smooth(0, -0.3f, site.water));
}

// ---- the shade of what stands there
size_t WildLand::ShadeCell(Vector2 place) const
{
    // Two cells to a unit. Places beyond the border fall into the outermost cells: with a half of
    // 30, 30 gives 120 and is held at 119.
    auto cell = [&](float at) { return std::clamp(int((at + lay.half) * 2), 0, shadeCells - 1); };
    return size_t(cell(place.y) * shadeCells + cell(place.x));
}
void WildLand::Darken(Vector2 place, float radius, float strength)
{
    // Steps as wide as a cell leave no gaps. Shades multiply, so overlapping ones deepen each
    // other in whatever order they come. The radius must be above 0, since Smooth divides by it.
    for (float y = -radius; y <= radius; y += 0.5f)
        for (float x = -radius; x <= radius; x += 0.5f)
            shade[ShadeCell(place + Vector2{x, y})] *= 1 - strength * Smooth(radius, 0, Length(Vector2{x, y}));
}

// ---- what it is made of
void WildLand::BuildGround(Mesh& mesh) const
{
    constexpr float step = 0.9f;
    const int cells = int(2 * lay.half / step);
    struct Corner { Vector3 place, normal; Color color; uint8_t shade; };
    std::vector<Corner> corners;
    for (int k = 0; k <= cells; k++)
        for (int i = 0; i <= cells; i++)
        {
            Vector2 at{float(i) * step - lay.half, float(k) * step - lay.half};
            // Moves each corner off the grid by at most 0.4 of a step for noise from 0 to 1, so
            // neighbours can't pass each other. Height, slope and tone are then taken at the moved
            // place.
            at += (Vector2{Noise(at, 0.7f, 13), Noise(at, 0.7f, 14)} - Vector2{0.5f, 0.5f}) * step * 0.8f;
            corners.push_back({{at.x, Height(at), at.y}, Slope(at, 0.2f), Tone(at, At(at)), uint8_t(std::max(shade[ShadeCell(at)], 0.25f) * 255)});
        }
    // A fixed seed, so building again gives the same brightness to each triangle.
    Random dice(7);
    // Triangles share no vertices: each has its own brightness and a normal drawn partly towards
    // its face, which shows the facets. mesh.parts needs its first entry before this runs.
    auto add = [&](const Corner& a, const Corner& b, const Corner& c) {
        Vector3 face = Normalized(Cross(b.place - a.place, c.place - a.place));
        if (face.y < 0)
            face = -face;
        float brightness = dice.Range(0.965f, 1.035f);
        for (const Corner* corner : {&a, &b, &c})
        {
            mesh.parts[0].push_back(uint32_t(mesh.vertices.size()));
            mesh.vertices.push_back(corner->place);
            mesh.normals.push_back(Normalized(face * 0.4f + corner->normal * 0.6f));
            mesh.colors.push_back({corner->color.r * brightness, corner->color.g * brightness, corner->color.b * brightness, 1});
            mesh.finish.push_back({corner->shade});
            mesh.uv2.push_back(Vector2{corner->place.x + lay.half, corner->place.z + lay.half} / (2 * lay.half));
        }
    };
    for (int k = 0; k < cells; k++)
        for (int i = 0; i < cells; i++)
        {
            const Corner *a = &corners[size_t(k * (cells + 1) + i)], *b = a + 1, *d = a + cells + 1, *c = d + 1;
            // The diagonal changes from cell to cell like a chessboard, so the ground shows no
            // common grain.
            bool rising = (i + k) & 1;
            add(*a, *d, rising ? *c : *b);
            add(rising ? *a : *b, rising ? *c : *d, rising ? *b : *c);
        }
    mesh.RecalculateBounds();
    mesh.Changed();
}

void WildLand::BuildWater(Mesh& mesh) const
{
    constexpr float step = 0.4f;
    const int cells = int(2 * lay.half / step);
    // Kept for all corners first, as Height is costly and up to four cells ask for the same
    // corner.
    std::vector<float> depths;
    for (int k = 0; k <= cells; k++)
        for (int i = 0; i <= cells; i++)
            depths.push_back(WaterLevel - Height({float(i) * step - lay.half, float(k) * step - lay.half}));
    std::vector<int> known(depths.size(), -1);           // the vertex at each corner
    // Makes a vertex when a cell first needs it and hands out the same one afterwards, so dry
    // corners leave none behind.
    auto corner = [&](int i, int k) {
        size_t at = size_t(k * (cells + 1) + i);
        if (known[at] < 0)
        {
            known[at] = int(mesh.vertices.size());
            mesh.vertices.push_back({float(i) * step - lay.half, WaterLevel, float(k) * step - lay.half});
            mesh.normals.push_back({0, 1, 0});
            mesh.colors.push_back(lay.bed);
            // The last value tells the depth and is full from 0.625 on, as 0.625 * 1.6 = 1.
            mesh.finish.push_back({255, 0, 0, uint8_t(Clamp01(depths[at] * 1.6f) * 255)});
        }
        return uint32_t(known[at]);
    };
    for (int k = 0; k < cells; k++)
        for (int i = 0; i < cells; i++)
        {
            const float* depth = &depths[size_t(k * (cells + 1) + i)];
            // Left out only where all four corners lie more than 0.04 above the water, so the
            // sheet reaches in under the bank and leaves no gap there.
            if (std::max({depth[0], depth[1], depth[cells + 1], depth[cells + 2]}) < -0.04f)
                continue;
            uint32_t a = corner(i, k), b = corner(i + 1, k), c = corner(i + 1, k + 1), d = corner(i, k + 1);
            mesh.parts[0].insert(mesh.parts[0].end(), {a, c, b, a, d, c});
        }
    mesh.RecalculateBounds();
    mesh.Changed();
}

std::shared_ptr<Texture> WildLand::Mask(const std::function<float(const Site&, Vector2)>& chance) const
{
    const int size = int(lay.half * 2.5f);
    auto mask = std::make_shared<Texture>(size, size);
    for (int y = 0; y < size; y++)
        for (int x = 0; x < size; x++)
        {
            // Taken at the middle of each pixel; there are about 1.25 to a unit.
            Vector2 place = Vector2{float(x) + 0.5f, float(y) + 0.5f} / float(size) * (2 * lay.half) - Vector2{lay.half, lay.half};
            Site site = At(place);
            Color tone = Tone(place, site);
            // Lifts tones into 0.5 to 1, so the tint darkens by half at most: 0.2 becomes 0.67.
            auto tint = [](float value) { return 0.5f + 0.5f * std::min(value * 1.7f, 1.0f); };
            float light = shade[ShadeCell(place)] > 0.6f ? 1.0f : 0.25f;                                 // little grows under what stands there
            mask->Set(x, y, {tint(tone.r), tint(tone.g), tint(tone.b), Clamp01(chance(site, place) * light)});
        }
    return mask;
}

}
