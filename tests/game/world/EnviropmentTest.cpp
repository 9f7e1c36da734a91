/*
 * Checks the arithmetic of the land: how many squares it has, how far one may go, the nearest
 * points inside and outside, and the random choice of a water cell. The tests share one settings
 * object, which is rewritten and handed to the land again for each size.
 */
#include "engine/Engine.h"
#include "engine/base/Random.h"
#include "engine/object/Content.h"
#include "game/world/land/EnviropmentManager.h"
#include <gtest/gtest.h>

using namespace engine;
using namespace world;

namespace {

// The settings are loaded once and changed in place, so a later call also changes what an earlier
// one returned.
Ref<LocationSettings> Lie(Vector2 plane, float quad, int border)
{
    static Ref<LocationSettings> settings = LoadObjectsFrom(R"({ "EnviropmentManager": { "_locationSettings": { "LocationSettings": {} } } })", "land")->Get<EnviropmentManager>()->LocationSettings();
    settings->_planeSize = plane;
    settings->_quadSize = quad;
    settings->_borderSizeQuads = border;
    return settings;
}

class EnviropmentTest : public testing::Test
{
protected:
    SceneObject* place = LoadObjectsFrom(R"({ "EnviropmentManager": {} })", "place");
    EnviropmentManager& land = *place->Get<EnviropmentManager>();
    ~EnviropmentTest() override { DestroyNow(*place); }
};

}

TEST_F(EnviropmentTest, EndsOneSquareBeforeItsBorder)
{
    struct Case { Vector2 plane; float quad; int border; Cell quads; Vector2 extents; };
    // The second case: 25 / 2 = 12.5 and 27 / 2 = 13.5 squares, rounded to the even 12 and 14.
    // Half of 12 squares of size 2 is 12; less border and one more square, 2 * 2, that leaves 8.
    for (const Case& each : {Case{{30, 30}, 2, 0, {15, 15}, {13, 13}}, {{25, 27}, 2, 1, {12, 14}, {8, 10}}, {{40, 40}, 1, 5, {40, 40}, {14, 14}}})
    {
        land.SetLocationSettings(Lie(each.plane, each.quad, each.border));
        EXPECT_EQ(land.LocationSettings()->QuadsCount(), each.quads);
        EXPECT_EQ(land.LocationSettings()->LocationLocalExtents(), each.extents);
        EXPECT_EQ(land.ObjectGrid()->Width, each.quads.x);
        EXPECT_TRUE(land.IsPointInLocationBoundaries({each.extents.x, 3, -each.extents.y}));
        EXPECT_FALSE(land.IsPointInLocationBoundaries({0, 0, each.extents.y + 0.1f}));
    }
}

TEST_F(EnviropmentTest, KnowsTheNearestWayInAndOut)
{
    land.SetLocationSettings(Lie({40, 40}, 1, 5));
    EXPECT_EQ(land.ClampPoint({99, 2, -3}), (Vector3{14, 2, -3}));
    // The second argument moves the limit on each axis: 14 - 1 = 13 for x, 14 + 2 = 16 for z.
    EXPECT_EQ(land.ClampPoint({99, 2, -99}, {-1, 2}), (Vector3{13, 2, -16}));
    EXPECT_EQ(land.GetNearestExitPoint({3, 1, -5}), (Vector3{3, 1, -18}));
    EXPECT_EQ(land.GetNearestExitPoint({-6, 1, 2}), (Vector3{-18, 1, 2}));
    // Both sides are equally near here, and z wins.
    EXPECT_EQ(land.GetNearestExitPoint({4, 1, 4}), (Vector3{4, 1, 18}));
}

TEST_F(EnviropmentTest, FindsWaterOnlyWhereNothingStands)
{
    EnviropmentObjectsGrid grid({5, 4});
    Random before = SharedRandom();
    Cell cell{9, 9};
    grid.SetCell({CellType::Tree, WaterFillingType::Deep}, 1, 1);
    grid.SetCell({CellType::Empty, WaterFillingType::Deep}, 5, 1); // outside
    EXPECT_FALSE(grid.GetRandomWaterCell(WaterFillingType::Deep, cell));
    EXPECT_EQ(cell, Cell{});
    // A search that finds nothing must draw no random number, or all that is generated after it
    // would change.
    EXPECT_EQ(SharedRandom(), before);
    grid.SetCell({CellType::Empty, WaterFillingType::Deep}, 4, 0);
    EXPECT_TRUE(grid.GetRandomWaterCell(WaterFillingType::Deep, cell));
    // Cells are answered from the middle of the grid: 4 - 5 / 2 = 2 and 0 - 4 / 2 = -2, in whole
    // numbers.
    EXPECT_EQ(cell, (Cell{2, -2}));
}
