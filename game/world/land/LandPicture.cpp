/*
 * Turns a Land, whose squares have four vertices each, into the meshes that are drawn. DrawGround
 * first works out one Corner for each grid point, with place, normal, colour and shade, and then
 * builds two triangles per square from them. DrawWater samples the ground on a finer grid and
 * makes surface only where water stands or nearly does. Both take heights from Land::Height, so
 * the Land must be complete before, and both replace what the target mesh held in the arrays they
 * fill.
 */
#include "game/world/land/LandPicture.h"
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"

namespace world {

// Interpolates between the four corners of the square.
float Land::Height(Vector2 place) const
{
    Vector2 at = (place + size / 2) / quad;
    // Clamping the square and the shares below gives places beyond the edge the height of the
    // nearest edge.
    int x = std::clamp(FloorToInt(at.x), 0, quads.x - 1), y = std::clamp(FloorToInt(at.y), 0, quads.y - 1);
    const Vector3* corners = &vertices[Quad(x, y)];
    float u = Clamp01(at.x - float(x)), v = Clamp01(at.y - float(y));
    return Lerp(Lerp(corners[0].y, corners[2].y, u), Lerp(corners[1].y, corners[3].y, u), v);
}

namespace {

struct Corner
{
    Vector3 place, normal;
    Color color;
    uint8_t shade;
};

// The mean colour of the squares that meet in that corner.
Color ColorAt(const Land& land, int x, int y)
{
    float r = 0, g = 0, b = 0, count = 0;
    for (int side = 0; side < 4; side++)
    {
        // Bit 0 of `side` steps one square left, bit 1 one square nearer.
        int quadX = x - (side & 1), quadY = y - (side >> 1);
        if (quadX < 0 || quadY < 0 || quadX >= land.quads.x || quadY >= land.quads.y)
            continue;
        // Each square adds the vertex that touches the corner. For side 3 that is the square at (x
        // - 1, y - 1) and its vertex 3, right far.
        Color color = land.colors[land.Quad(quadX, quadY) + size_t(2 * (side & 1) + (side >> 1))];
        r += color.r, g += color.g, b += color.b, count++;
    }
    return {r / count, g / count, b / count};
}

// The same between the corners.
Color ColorBetween(const Land& land, Vector2 place)
{
    const Vector2 at = (place + land.size / 2) / land.quad;
    const int x = std::clamp(FloorToInt(at.x), 0, land.quads.x - 1), y = std::clamp(FloorToInt(at.y), 0, land.quads.y - 1);
    const float u = Clamp01(at.x - float(x)), v = Clamp01(at.y - float(y));
    return Lerp(Lerp(ColorAt(land, x, y), ColorAt(land, x + 1, y), u), Lerp(ColorAt(land, x, y + 1), ColorAt(land, x + 1, y + 1), u), v);
}

// A corner of the mesh that is drawn. All but those at the edge are shifted a little, so that one sees no grid.
Corner CornerAt(const Land& land, int x, int y)
{
    Vector2 at = Vector2{float(x), float(y)} * land.quad - land.size / 2;
    // Points on the edge stay put, so the outline remains straight and as large as the land.
    if (x > 0 && y > 0 && x < land.quads.x && y < land.quads.y)
        at += Vector2{SmoothNoise(at.x / 0.7f + 13.3f, at.y / 0.7f) - 0.5f, SmoothNoise(at.x / 0.7f, at.y / 0.7f + 41.7f) - 0.5f} * land.quad * 0.8f;
    Vector2 right{land.quad / 2, 0}, ahead{0, land.quad / 2};
    // The slope comes from heights half a square to either side, hence the distance of one whole
    // square as y.
    Vector3 normal = Normalized(Vector3{land.Height(at - right) - land.Height(at + right), land.quad, land.Height(at - ahead) - land.Height(at + ahead)});
    // Light never falls below a quarter, so the darkest shade is 63 of 255. The colour is that of
    // the unshifted corner.
    return {{at.x, land.Height(at), at.y}, normal, ColorAt(land, x, y), uint8_t(std::max(land.light[land.Corner(x, y)], 0.25f) * 255)};
}

}

void DrawGround(const Land& land, Mesh& to)
{
    std::vector<Corner> corners;
    corners.reserve(land.light.size());
    for (int y = 0; y <= land.quads.y; y++)
        for (int x = 0; x <= land.quads.x; x++)
            corners.push_back(CornerAt(land, x, y));
    // Six vertices per square, none shared, because each triangle has a brightness and a normal of
    // its own.
    size_t count = land.vertices.size() / 4 * 6;
    to.name = land.name;
    to.vertices.resize(count);
    to.normals.resize(count);
    to.colors.resize(count);
    to.finish.resize(count);
    to.uv2.resize(count);
    to.parts.assign(2, {});
    // The seed is fixed, so drawing the same land again gives the same pattern of brightness.
    Random dice(7);
    uint32_t next = 0;
    // The ground beyond the border is darker, to show that the place ends there.
    auto add = [&](bool isBorder, const Corner& a, const Corner& b, const Corner& c) {
        Vector3 face = Normalized(Cross(b.place - a.place, c.place - a.place));
        float brightness = dice.Range(0.965f, 1.035f) * (isBorder ? 0.8f : 1);
        for (const Corner* corner : {&a, &b, &c})
        {
            // Part 0 holds the ground within, part 1 the border.
            to.parts[isBorder].push_back(next);
            to.vertices[next] = corner->place;
            // Mixing in the triangle's own normal lets its facets show through the smooth shading.
            to.normals[next] = Normalized(face * 0.4f + corner->normal * 0.6f);
            to.colors[next] = {corner->color.r * brightness, corner->color.g * brightness, corner->color.b * brightness, 1};
            to.finish[next] = {corner->shade};
            to.uv2[next++] = {corner->place.x / land.size.x + 0.5f, corner->place.z / land.size.y + 0.5f};
        }
    };
    for (int y = 0; y < land.quads.y; y++)
        for (int x = 0; x < land.quads.x; x++)
        {
            const Corner *a = &corners[land.Corner(x, y)], *b = a + 1, *d = &corners[land.Corner(x, y + 1)], *c = d + 1;
            // The diagonal changes from square to square: b to d at (0, 0), a to c at (1, 0).
            bool rising = (x + y) & 1;
            bool isBorder = land.IsBorder(x, y);
            add(isBorder, *a, *d, rising ? *c : *b);
            add(isBorder, rising ? *a : *b, rising ? *c : *d, rising ? *b : *c);
        }
    to.RecalculateBounds();
    to.Changed();
}

void DrawWater(const Land& land, float level, Mesh& to)
{
    const float step = land.quad * 0.4f;
    const Cell cells{CeilToInt(land.size.x / step), CeilToInt(land.size.y / step)};
    // The last column and row are cut off at the land's edge. At 27 m and steps of 0.4 m there are
    // 68 cells, the last half as wide.
    auto place = [&](int x, int y) { return Vector2{std::min(float(x) * step, land.size.x), std::min(float(y) * step, land.size.y)} - land.size / 2; };
    std::vector<float> depths;
    for (int y = 0; y <= cells.y; y++)
        for (int x = 0; x <= cells.x; x++)
            depths.push_back(level - land.Height(place(x, y)));
    // 1 where all water near is shallow. Puddles and narrow streams get no foam there, as one would see nothing else of them.
    auto shallowness = [&](int x, int y) {
        constexpr int Near = 3;                          // cells
        constexpr float Shallow = 0.08f, Deep = 0.2f;    // metres
        float deepest = 0;
        for (int nearY = std::max(y - Near, 0); nearY <= std::min(y + Near, cells.y); nearY++)
            for (int nearX = std::max(x - Near, 0); nearX <= std::min(x + Near, cells.x); nearX++)
                deepest = std::max(deepest, depths[size_t(nearY * (cells.x + 1) + nearX)]);
        // Up to 0.08 m this gives 1, at 0.14 m a half, from 0.2 m on 0.
        return Clamp01((Deep - deepest) / (Deep - Shallow));
    };
    std::vector<int> known(depths.size(), -1);           // the vertex at each corner
    auto corner = [&](int x, int y) {
        size_t at = size_t(y * (cells.x + 1) + x);
        // A vertex is made when the first cell needs it and is shared by its neighbours. It lies
        // at y 0; `level` enters only through the depths.
        if (known[at] < 0)
        {
            known[at] = int(to.vertices.size());
            to.vertices.push_back({place(x, y).x, 0, place(x, y).y});
            to.normals.push_back({0, 1, 0});
            to.colors.push_back(ColorBetween(land, place(x, y)));
            // The last value grows with depth and is full from 0.625 m on; corners on dry land get
            // 0.
            to.finish.push_back({255, 0, uint8_t(shallowness(x, y) * 255), uint8_t(Clamp01(depths[at] * 1.6f) * 255)});
        }
        return uint32_t(known[at]);
    };
    // The arrays must be empty before the first call of `corner`, which takes its indices from
    // their size.
    to.vertices.clear(), to.normals.clear(), to.colors.clear(), to.finish.clear();
    to.parts.assign(1, {});
    for (int y = 0; y < cells.y; y++)
        for (int x = 0; x < cells.x; x++)
        {
            const float* depth = &depths[size_t(y * (cells.x + 1) + x)];
            // A cell is left out only if all four corners lie more than 4 cm above the water, so
            // the surface runs on a little under the shore.
            if (std::max({depth[0], depth[1], depth[cells.x + 1], depth[cells.x + 2]}) < -0.04f)
                continue;
            uint32_t a = corner(x, y), b = corner(x + 1, y), c = corner(x + 1, y + 1), d = corner(x, y + 1);
            to.parts[0].insert(to.parts[0].end(), {a, c, b, a, d, c});
        }
    to.RecalculateBounds();
    to.Changed();
}

}
