/*
 * Changes the arrays of the ground in place: AddFlatSpot and AddFlatRectangle move vertices,
 * AddColorSpot changes corner colours, and Darken lowers the light at the corners.
 * AddFlatRectangle can also recolour the cells of the grid and hide grass on them. AddColorSpot
 * and Darken set isPictureOld after their changes. LightAt reads the light back, from which
 * ParticleGrass works out where shade plants grow.
 */
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "game/core/CurrentGame.h"
#include "game/world/land/ParticleGrass.h"
#include "game/world/land/TerrainGenerator.h"

// Changes to the finished ground: paths, rivers and yards are flattened into it, and things colour and darken it.
namespace world {

COMPONENT(TerrainColorChanger, _terrainChangeColor, _terrainChangeCellsRadius)

void TerrainGenerator::AddFlatSpot(Vector3 worldPosition, float height, int radiusCells, int cellsLerp)
{
    // Vertices are compared in the ground's own space, and height has to be given in that space
    // too.
    Vector3 middle = Object().FromWorld().Point(worldPosition);
    // The slope begins at radius and is `way` wide. With squares of 1 metre, radiusCells 3 and
    // cellsLerp 2 it runs from 3 to 8 metres, and halfway, at 5.5, half of the old difference in
    // height is left.
    float radius = land.quad * float(radiusCells), way = radius + land.quad * float(cellsLerp);
    for (Vector3& vertex : land.vertices)
    {
        float distance = Distance(middle, vertex);
        if (distance <= radius)
            vertex.y = height;
        else if (distance <= radius + way)
            vertex.y = height + (vertex.y - height) * Clamp01((distance - radius) / way);
    }
}

void TerrainGenerator::AddFlatRectangle(const Box& bounds, float boundsRotationY, float height, int cellsLerp, const core::Gradient* colorChange, bool hideGrass, float minLerpFactor)
{
    Box outer = bounds;
    // Grows only sideways. Vertices above or below the height range of the box stay as they are.
    outer.extents += Vector3{1, 0, 1} * (land.quad * float(cellsLerp));
    const float fall = land.quad * float(cellsLerp * cellsLerp);
    const Quaternion turn = Rotation(0, boundsRotationY, 0);
    // The squared half diagonal of the outer box, so isFar never drops a place that some rotation
    // could bring inside.
    const float reach = outer.extents.x * outer.extents.x + outer.extents.z * outer.extents.z;
    auto isFar = [&](Vector3 place) { return SquaredLength(Vector2{place.x - bounds.center.x, place.z - bounds.center.z}) > reach; };
    // Turns the place about the middle instead of the box, so that the tests can use a box along
    // the axes.
    auto turned = [&](Vector3 place) { return turn * (place - bounds.center) + bounds.center; };
    // 0 inside, rising to 1 outside. It compares squared distances: with squares of 1 metre and
    // cellsLerp 2, fall is 4, so 1 metre outside gives 0.25 and 2 metres give 1. Without a slope,
    // fall is 0 and the edge is sharp, which also avoids a division by zero.
    auto outside = [&](Vector3 place) { return fall > 0 ? Clamp01(bounds.SquaredDistance(place) / fall) : bounds.Contains(place) ? 0.0f : 1.0f; };
    for (Vector3& vertex : land.vertices)
    {
        if (isFar(vertex))
            continue;                                    // the quick test first: nearly all vertices are far away
        Vector3 place = turned(vertex);
        if (!outer.Contains(place))
            continue;
        // Smooths both ends of the slope: t = 0.25 keeps about 0.16 of the old height.
        float t = outside(place), share = t * t * (3 - 2 * t);
        vertex.y = vertex.y * share + height * (1 - share);
    }
    if (!colorChange)
        return;
    for (int y = 0; y < land.quads.y; y++)
        for (int x = 0; x < land.quads.x; x++)
        {
            const Vector3* corners = Corners(x, y);
            if (isFar(corners[0]) && isFar(corners[3]) && isFar(corners[1]) && isFar(corners[2]))
                continue;
            Box around = Box::Between(corners[0], corners[0]);
            for (int i = 1; i < 4; i++)
                around.Encapsulate(corners[i]);
            Vector3 place = turned(around.center);
            if (!outer.Contains(place))
                continue;
            // Inside the box drawn is exactly 1, so the colour is even there. At t = 0.5 it lies
            // between 0.5 and 1, so the square takes between a quarter and all of color.a, which
            // frays the edge.
            float t = outside(place), drawn = SharedRandom().Range(1 - t, 1.0f);
            Color color = colorChange->At(t);
            EnviropmentCell cell = _grid->GetCell(x, y);
            // The alpha of the gradient is only the strength; the cell itself is blended towards a
            // full colour.
            cell.Color = Lerp(cell.Color, color.WithAlpha(1), Clamp01(drawn * drawn * color.a));
            _grid->SetCell(cell, x, y);
            std::fill_n(&land.colors[land.Quad(x, y)], 4, cell.Color);
            if (!_grass)
                continue;
            // One corner at the water's height or below is enough to hide the grass.
            if (settings->IsWaterEnabled() && around.Min().y <= settings->WaterYPosition())
                _grass->SetCellVisible(x, y, false);
            else if (hideGrass)
                _grass->SetCellVisible(x, y, drawn < minLerpFactor);
        }
}

void TerrainGenerator::AddColorSpot(Vector3 worldPosition, Color color, int radiusCells)
{
    Vector3 place = Object().FromWorld().Point(worldPosition);
    int middleX = TruncToInt((place.x + land.size.x / 2) / land.quad), middleY = TruncToInt((place.z + land.size.y / 2) / land.quad);
    // Covers 2 * radiusCells - 1 squares each way: a radius of 3 gives 5. A radius of 0 gives
    // none, so the division below never meets it.
    for (int y = middleY - radiusCells + 1; y < middleY + radiusCells; y++)
        for (int x = middleX - radiusCells + 1; x < middleX + radiusCells; x++)
        {
            float strength = color.a * (1 - Length(Vector2{float(middleX - x), float(middleY - y)}) / float(radiusCells));
            // Near the middle at most half of the strength is lost, farther out up to all of it,
            // so the spot has a firm core and a ragged rim. It is drawn before the test for the
            // edge of the grid, so a spot uses equally many random numbers everywhere.
            float loss = SharedRandom().Range(0.0f, strength > 0.75f * color.a ? strength * 0.5f : strength);
            if (!_grid || !_grid->Has(x, y))
                continue;
            for (size_t i = 0; i < 4; i++)
            {
                Color& corner = land.colors[land.Quad(x, y) + i];
                corner = Lerp(corner, color, Clamp01(strength - loss));
            }
        }
    isPictureOld = true;
}
void TerrainColorChanger::Started()
{
    if (Ref<TerrainGenerator> land = core::Game().Terrain)
        land->AddColorSpot(Object().Position(), _terrainChangeColor, _terrainChangeCellsRadius);
}

void TerrainGenerator::Darken(Vector3 worldPosition, float radius, float strength)
{
    if (land.light.empty())
        return;
    Vector3 place = Object().FromWorld().Point(worldPosition);
    Vector2 at = Vector2{place.x + land.size.x / 2, place.z + land.size.y / 2} / land.quad;
    // No point is farther than about 0.71 from the nearest corner of its square, which is why 0.8
    // is enough.
    float reach = std::max(radius / land.quad, 0.8f);    // squares; far enough to reach at least one corner
    // Corners run from 0 up to and including quads, one more than there are squares.
    for (int y = std::max(CeilToInt(at.y - reach), 0); y <= std::min(FloorToInt(at.y + reach), land.quads.y); y++)
        for (int x = std::max(CeilToInt(at.x - reach), 0); x <= std::min(FloorToInt(at.x + reach), land.quads.x); x++)
        {
            float share = Clamp01(1 - Length(at - Vector2{float(x), float(y)}) / reach);
            // Multiplies, so spots that overlap add up in any order without going below 0: at the
            // middle, a strength of 0.5 leaves half the light, and a second such call a quarter.
            land.light[land.Corner(x, y)] *= 1 - strength * share * share * (3 - 2 * share);
        }
    isPictureOld = true;
}
float TerrainGenerator::LightAt(int x, int y) const
{
    // Outside the ground there is full light, and so no shade plants.
    if (x < 0 || y < 0 || x >= land.quads.x || y >= land.quads.y)
        return 1;
    return (land.light[land.Corner(x, y)] + land.light[land.Corner(x + 1, y)] + land.light[land.Corner(x, y + 1)] + land.light[land.Corner(x + 1, y + 1)]) / 4;
}

}
