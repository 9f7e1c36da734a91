/*
 * Grows the ground of a place as a grid of squares and colours it, drawing its random choices from
 * SharedRandom in a fixed order. BuildMesh lays out the corner heights, then the map colours, then
 * gives each square four vertices of its own in land and notes its colour in the grid.
 * CalculateWaterFilling marks the squares by water level and bends the shore, PopulateMesh hands
 * land to the renderer, and InitTerrain passes the renderer's mesh on to the collider, so it has
 * to follow PopulateMesh. LateUpdate redraws later changes, but only once the ground is shown.
 */
#include "game/world/land/TerrainGenerator.h"
#include "engine/base/Random.h"
#include "engine/physics/Collider.h"
#include "engine/picture/Camera.h"
#include "engine/picture/MeshRenderer.h"
#include "engine/picture/Particles.h"
#include "game/core/CurrentGame.h"
#include "game/world/land/ParticleGrass.h"
#include "game/world/land/Rooted.h"

namespace world {

using core::Game;

COMPONENT(TerrainGenerator, _borderColor, _waterObject, _waterMaterial, _leafsParticle, _grass)

void TerrainGenerator::Created()
{
    // The renderer is used unchecked from here on, so the object must carry one; the collider may
    // be absent.
    _meshRenderer = Object().Get<MeshRenderer>();
    _meshCollider = Object().Get<MeshCollider>();
    Game().SelfRegisterTerrain(this);
}

// ---------------------------------------------------------------- the mesh

void TerrainGenerator::BuildMesh(Ref<world::LocationSettings> ls, const BiomSettings& biom, EnviropmentObjectsGrid& grid)
{
    settings = ls;
    _grid = &grid;
    // Keeps LateUpdate from drawing while land is only half built.
    isShown = false;
    land = {};
    land.name = "generated_land";
    land.quads = ls->QuadsCount();
    land.quad = ls->QuadSize();
    land.size = ls->PlaneSize();
    land.border = ls->BorderSizeQuads();
    // One light value for each corner. The index of the first corner past the last row equals the
    // number of corners: 4 by 3 squares have 5 * 4 = 20.
    land.light.assign(land.Corner(0, land.quads.y + 1), 1);
    // Part 0 takes the inner squares and part 1 the border, because AddQuad picks the part by
    // IsBorder.
    land.parts.resize(2);
    BuildHeights();
    // Heights, colours and squares draw from the same generator one after the other, so a changed
    // order gives another land for the same seed.
    std::vector<Color> colors = BuildColors(biom);
    for (int y = 0; y < land.quads.y; y++)
        for (int x = 0; x < land.quads.x; x++)
            AddQuad(x, y, colors[size_t(y * land.quads.x + x)], biom);
    land.RecalculateNormals();
}

void TerrainGenerator::BuildHeights()
{
    Random& dice = SharedRandom();
    float offset1 = dice.Range(1.0f, 7.5f), offset2 = dice.Range(10.0f, 20.0f), wide = dice.Range(2.0f, 3.5f), narrow = dice.Range(5.0f, 6.5f);
    auto [width, depth] = land.quads;
    points.clear();
    for (int j = 0; j <= depth; j++)
        for (int i = 0; i <= width; i++)
        {
            // Both run from 0 to 1 whatever the size of the place, so a larger place has wider
            // hills, not more of them.
            float u = float(i) / float(width), v = float(j) / float(depth);
            float noise = SmoothNoise(offset1 + wide * u, offset1 + wide * v) + 2 * SmoothNoise(offset2 + narrow * u, offset2 + narrow * v);
            // The finer noise counts twice, hence the division by 3. Half of MaxHeight is then
            // taken off to centre the hills round 0: with MaxHeight 4, a noise of 2.4 gives 0.8 *
            // 4 - 2 = 1.2.
            float height = noise / 3 * settings->MaxHeight() - 0.5f * settings->MaxHeight();
            // Leaves no corner between 0.5 below the water and 0.25 above it. With water at 0, a
            // corner at 0.2 drops to -0.55, and one at 0.3 stays.
            if (settings->IsWaterEnabled() && height <= settings->WaterYPosition() + 0.25f)
                height -= 0.75f;                         // so that the shore is steep enough to be seen
            points.push_back({land.quad * float(i) - land.size.x / 2, height, land.quad * float(j) - land.size.y / 2});
        }
}

// The colour of each square. Four colours run into each other from the corners of the place, with spots of further colours among them.
std::vector<Color> TerrainGenerator::BuildColors(const BiomSettings& biom) const
{
    Random& dice = SharedRandom();
    struct Drawn { int order; Color color; };
    std::vector<Drawn> drawn;
    for (Color color : biom.CornerColors())
        drawn.push_back({dice.Range(0, 10000), color});
    // Shuffles the corner colours by the numbers they drew; equal numbers keep their order, so the
    // result depends on the seed alone.
    std::stable_sort(drawn.begin(), drawn.end(), [](const Drawn& a, const Drawn& b) { return a.order < b.order; });
    // The blend below needs four colours, so the last one is repeated: A, B becomes A, B, B, B. No
    // colours at all give four default ones.
    drawn.resize(std::max<size_t>(drawn.size(), 4), drawn.empty() ? Drawn{} : drawn.back());

    auto [width, depth] = land.quads;
    std::vector<Color> colors;
    for (int y = 0; y < depth; y++)
        for (int x = 0; x < width; x++)
        {
            // Each square is up to 1.5 percent lighter or darker than the blend, so that
            // neighbours differ a little.
            float u = float(x) / float(width), v = float(y) / float(depth), share = 1 - dice.Range(-0.015f, 0.015f);
            Color base = Lerp(Lerp(drawn[2].color, drawn[3].color, u), Lerp(drawn[0].color, drawn[1].color, u), v);
            colors.push_back({base.r * share, base.g * share, base.b * share, base.a * share});
        }
    for (int spots = dice.Range(18, 25); spots > 0; spots--)
    {
        // The middle stays a radius away from the edges. In a place too narrow for that, the upper
        // bound is raised to the radius so that the range never runs backwards, and the loops
        // below cut the spot off at the edges.
        int radius = dice.Range(8, 12), middleX = dice.Range(radius, std::max(width - radius, radius)), middleY = dice.Range(radius, std::max(depth - radius, radius));
        Color color = biom.SpotsColorGradient().At(dice.Range(0.0f, 1.0f));
        for (int y = std::max(middleY - radius, 0); y <= std::min(middleY + radius, depth - 1); y++)
            for (int x = std::max(middleX - radius, 0); x <= std::min(middleX + radius, width - 1); x++)
            {
                // Fades from 0.85 in the middle to 0 at the radius: at distance 5 of 10 it is
                // 0.425. The corners of the looped block lie beyond the radius and clamp to 0.
                float share = Clamp01((1 - Length(Vector2{float(middleX - x), float(middleY - y)}) / float(radius)) * 0.85f);
                Color& here = colors[size_t(y * width + x)];
                here = Lerp(here, color, share);
            }
    }
    return colors;
}

// The texture coordinates of a square's corners, for each of the four ways to turn its picture.
static constexpr Vector2 turns[4][4] = {{{0, 0}, {1, 0}, {0, 1}, {1, 1}}, {{1, 0}, {1, 1}, {0, 0}, {0, 1}}, {{0, 1}, {1, 1}, {0, 0}, {1, 0}}, {{1, 1}, {0, 1}, {1, 0}, {0, 0}}};

void TerrainGenerator::AddQuad(int x, int y, Color mapColor, const BiomSettings& biom)
{
    Random& dice = SharedRandom();
    const Vector3* near = &points[land.Corner(x, y)];
    const Vector3* far = &points[land.Corner(x, y + 1)];
    // SoftenShores and the triangles below count on this order: i / 2 is the step in x, i % 2 the
    // step in y.
    const Vector3 corners[4] = {near[0], far[0], near[1], far[1]};
    const Vector2* turn = turns[dice.Range(0, 4)];
    uint32_t first = uint32_t(land.vertices.size());
    float sum = 0;
    for (int i = 0; i < 4; i++)
    {
        land.vertices.push_back(corners[i]);
        land.uv.push_back(turn[i]);
        land.uv2.push_back(Vector2{corners[i].x / land.size.x, corners[i].z / land.size.y} - Vector2{0.5f, 0.5f});
        sum += corners[i].y;
    }
    // Undoes the centring of BuildHeights to get a place on the gradient: with MaxHeight 4, an
    // average height of 1 gives (1 + 2) / 4 = 0.75.
    float most = settings->MaxHeight(), share = (sum / 4 + 0.5f * most) / most;
    // A MaxHeight of 0 can end in 0 / 0, which is not a number, and then the gradient's middle
    // serves. The alpha of the height colour says how far it covers the map colour.
    Color high = biom.HeightGradient().At(std::isnan(share) ? 0.5f : share), color = Lerp(mapColor, high, Clamp01(high.a));
    land.colors.insert(land.colors.end(), 4, color);
    // About one square in ten gets one slightly darker corner; the grid below still receives the
    // even colour.
    if (dice.Range(0, 10) == 0)
    {
        Color& darker = land.colors[first + size_t(dice.Range(0, 4))];
        darker = Lerp(darker, {0, 0, 0, 1}, Clamp01(dice.Range(0.005f, 0.025f)));
    }
    EnviropmentCell cell = _grid->GetCell(x, y);
    cell.Color = color;
    _grid->SetCell(cell, x, y);
    // Reads the corners back from land, so it has to come after they were pushed.
    HideDrownedGrass(x, y);

    // Steep squares are cut into triangles along the other diagonal.
    auto isSteep = [&](int a, int b, int c) {
        auto [low, high] = std::minmax({corners[a].y, corners[b].y, corners[c].y});
        return high - low > 1;
    };
    // Corners 0 and 3 are joined by default, and 1 and 2 when either default triangle spans more
    // than 1 in height. Both ways list the corners in the same turning sense, so that the faces
    // look the same way.
    std::array<uint32_t, 6> order = isSteep(0, 1, 3) || isSteep(0, 3, 2) ? std::array<uint32_t, 6>{0, 1, 2, 2, 1, 3} : std::array<uint32_t, 6>{0, 1, 3, 0, 3, 2};
    for (uint32_t corner : order)
        land.parts[land.IsBorder(x, y)].push_back(first + corner);
}

// Given a list, std::minmax returns values and not references, so the pair outlives the list.
static std::pair<float, float> LowAndHigh(const Vector3* corners) { return std::minmax({corners[0].y, corners[1].y, corners[2].y, corners[3].y}); }

void TerrainGenerator::HideDrownedGrass(int x, int y)
{
    // One corner at or under the water is enough to hide the grass of the whole square. Nothing
    // here shows it again.
    if (_grass && settings->IsWaterEnabled() && LowAndHigh(Corners(x, y)).first <= settings->WaterYPosition())
        _grass->SetCellVisible(x, y, false);
}

// Evens out the heights along the shore, so that the waterline bends instead of following the squares.
void TerrainGenerator::SoftenShores()
{
    const int width = land.quads.x, depth = land.quads.y;
    // One height for each corner, although up to four squares have their own vertex there. Written
    // back to all of them, it leaves no gaps between the squares.
    std::vector<float> heights(land.Corner(0, depth + 1));
    for (int y = 0; y < depth; y++)
        for (int x = 0; x < width; x++)
            for (int i = 0; i < 4; i++)
                heights[land.Corner(x + i / 2, y + i % 2)] = Corners(x, y)[i].y;
    for (int pass = 0; pass < 2; pass++)
    {
        // Each pass averages the heights as they were before it; otherwise corners already changed
        // would leak into their neighbours.
        const std::vector<float> before = heights;
        // The outermost corners are left out, because they lack some of the nine heights.
        for (int y = 1; y < depth; y++)
            for (int x = 1; x < width; x++)
            {
                float sum = 0, low = before[land.Corner(x, y)], high = low;
                for (int side = 0; side < 9; side++)
                {
                    float height = before[land.Corner(x + side % 3 - 1, y + side / 3 - 1)];
                    sum += height;
                    low = std::min(low, height), high = std::max(high, height);
                }
                // Only corners with heights on both sides of the water level move. With water at
                // 0, three at -0.9 and six at 0.3 average to -0.1.
                if (low < settings->WaterYPosition() && high > settings->WaterYPosition())
                    heights[land.Corner(x, y)] = sum / 9;
            }
    }
    for (int y = 0; y < depth; y++)
        for (int x = 0; x < width; x++)
            for (int i = 0; i < 4; i++)
                Corners(x, y)[i].y = heights[land.Corner(x + i / 2, y + i % 2)];
}
void TerrainGenerator::CalculateWaterFilling()
{
    for (int y = 0; y < land.quads.y; y++)
        for (int x = 0; x < land.quads.x; x++)
        {
            auto [low, high] = LowAndHigh(Corners(x, y));
            float level = settings->WaterYPosition();
            EnviropmentCell cell = _grid->GetCell(x, y);
            // A square that merely touches the level is Coast, since both comparisons are strict.
            // The marks are made from the heights before SoftenShores changes them.
            cell.WaterFilling = low > level ? WaterFillingType::None : high < level ? WaterFillingType::Deep : WaterFillingType::Coast;
            _grid->SetCell(cell, x, y);
        }
    SoftenShores();
}

// ---------------------------------------------------------------- drawing

void TerrainGenerator::PopulateMesh()
{
    // Corners may have moved since they were built, so the bounds are measured only now.
    land.RecalculateBounds();
    DrawGround(land, _meshRenderer->OwnMesh());
    isShown = true;
    isPictureOld = false;
}
void TerrainGenerator::BuildGrass(const GrassCustomization& grassCustomization, uint32_t seed)
{
    if (_grass)
        _grass->PrepareData(grassCustomization, seed);
}

void TerrainGenerator::InitTerrain()
{
    // Takes the mesh that PopulateMesh has drawn.
    if (_meshCollider)
        _meshCollider->SetMesh(*_meshRenderer->GetMesh());
    if (Ref<Camera> camera = Game().MainCamera())
        camera->SetBackground(_borderColor);
    for (const Ref<GroundShade>& shade : FindAll<GroundShade>())
        shade->Fall(*this);
    SetLeafsVisible(true);
    SetGrassVisible(true);
    if (!_waterObject)
        return;
    _waterObject->SetActive(settings->IsWaterEnabled());
    _waterObject->SetPosition({0, settings->WaterYPosition(), 0});
    if (!settings->IsWaterEnabled())
        return;
    if (Ref<MeshRenderer> surface = _waterObject->GetInChildren<MeshRenderer>(true))
        DrawWater(land, settings->WaterYPosition(), surface->OwnMesh());
    SetWaterMaterialSettings();
}

void TerrainGenerator::SetWaterMaterialSettings()
{
    // The colours go into a copy, so the material that was set for this component keeps its own.
    // Needs _waterObject, which InitTerrain checks before it calls.
    auto material = _waterMaterial ? std::make_shared<Material>(*_waterMaterial) : std::make_shared<Material>();
    material->surface = Surface::Water;
    material->SetColor(MATERIAL_PROPERTY_WATER_COLOR, settings->WaterColor());
    material->SetColor(MATERIAL_PROPERTY_WATER_COLOR_DEPTH, settings->WaterColorDepth());
    material->SetColor(MATERIAL_PROPERTY_WATER_COLOR_FOAM, settings->WaterColorFoam());
    for (const Ref<MeshRenderer>& surface : _waterObject->GetAllInChildren<MeshRenderer>(true))
        surface->SetMaterial(material);
}
void TerrainGenerator::SetMeshVisible() { _meshRenderer->SetEnabled(false); }
void TerrainGenerator::SetLeafsVisible(bool isVisible)
{
    if (_leafsParticle)
        _leafsParticle.Object().SetActive(isVisible);
}
void TerrainGenerator::SetGrassVisible(bool isVisible)
{
    if (_grass)
        _grass.Object().SetActive(isVisible);
}

// Draws the ground anew at most once a frame, however much was coloured and darkened.
void TerrainGenerator::LateUpdate()
{
    // The mark is cleared only when the ground is shown, so a change noted earlier is not lost.
    if (isShown && std::exchange(isPictureOld, false))
        DrawGround(land, _meshRenderer->OwnMesh());
}

}
