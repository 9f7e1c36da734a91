/*
 * Generates land and checks its heights, water, things and grass, first in whole places and then
 * in a small one built from JSON. For the small place the steps have a fixed order: Build makes
 * the raw terrain, a test may then press flat areas into it, and Finish turns the result into
 * water cells, a mesh and grass. Things are placed after that, because they are tested against the
 * finished ground. The random generator, the picture quality and core::Game() are shared with
 * whatever else runs, so the seed is set for each build and the quality is put back.
 */
#include "engine/Engine.h"
#include "engine/base/Random.h"
#include "engine/object/Content.h"
#include "engine/physics/Physics.h"
#include "engine/picture/MeshRenderer.h"
#include "engine/picture/Particles.h"
#include "engine/picture/Surroundings.h"
#include "engine/picture/Texture.h"
#include "game/core/CurrentGame.h"
#include "game/places/GeneralStageManager.h"
#include "game/world/EnviropmentObject.h"
#include "game/world/land/EnviropmentManager.h"
#include "game/world/land/HideGrassArea.h"
#include "game/world/land/ParticleGrass.h"
#include "game/world/land/PrefabScatterer.h"
#include "game/world/land/TerrainGenerator.h"
#include "tests/game/player/Life.h"
#include <gtest/gtest.h>

using namespace engine;
using namespace world;
using places::GeneralStageManager;

namespace {

// A small place that is built step by step: a ground of 24 squares, trees and lilies.
class LandTest : public testing::Test
{
protected:
    SceneObject* place = nullptr;
    // Initialised before the constructor's body raises the quality, so it keeps the value that the
    // destructor has to restore.
    const Quality quality = PictureQuality();

    LandTest() { SetPictureQuality(Quality::High); }     // all blades of grass
    // Both strings are spliced into the JSON. The settings follow another member and so must begin
    // with a comma; an empty grass leaves the terrain generator without that member. A place from
    // an earlier call is destroyed first.
    void Build(const std::string& settings = {}, int seed = 1, const std::string& grass = R"("_grass": "Grass")")
    {
        if (place)
            DestroyNow(*place);
        place = LoadObjectsFrom(R"({ "name": "Place", "EnviropmentManager": {}, "GeneralStageManager": { "_locationSettings": { "LocationSettings": { "_planeSize": [24, 24])" + settings + R"( } },
              "_biom": { "BiomSettings": { "_cornerColors": [ "#404040", "#505050", "#606060", "#707070" ], "_prefabs": [
                { "ObjectType": "Tree", "TypeToPrefabArray": [ { "Prefab": "tree" } ] }, { "ObjectType": "Lily", "TypeToPrefabArray": [ { "Prefab": "lily" } ] } ] } } },
            "children": [
              { "name": "Ground", "tag": "Terrain", "MeshRenderer": {}, "MeshCollider": {}, "TerrainGenerator": { )" + grass + R"( }, "children": [
                { "name": "Grass", "active": false, "ParticleGrass": { "_terrainMeshRenderer": "..", "_particleSystemSolid": "Blades", "_among": [ { "Plants": "Reeds", "With": "Shore" } ] }, "children": [
                  { "name": "Reeds", "active": false, "Particles": { "_burst": 5000, "_life": { "from": 0, "to": 0 }, "_meshes": [ "reeds" ] } },
                  { "name": "Blades", "active": false, "Particles": { "_life": { "from": 0, "to": 0 }, "_meshes": [ "grass" ] } } ] } ] },
              { "name": "Scenery", "EnviropmentPool": { "_objectListAsset": { "EnviropmentPoolObjectList": { "_objectMap": [ "tree", "lily", "chest" ] } } }, "PoolMonitor": {}, "PrefabScatterer": {} },
              { "name": "Floor", "HideGrassArea": { "_size": [2, 2] } } ],
            "parts": { "tree": { "name": "tree", "layer": "solid", "EnviropmentObject": { "_room": 1 }, "CapsuleCollider": { "_height": 3 } }, "lily": { "name": "lily", "EnviropmentObject": {} },
              "chest": { "name": "chest", "EnviropmentShack": { "_hideGrassArea": ["."] }, "HideGrassArea": {} } } })", "/place");
        const GeneralStageManager& stage = *place->Get<GeneralStageManager>();
        // Seeded after loading and right before the generation, so that the same seed gives the
        // same land whatever was drawn before.
        SharedRandom() = Random(seed);
        Land().SetLocationSettings(stage.Location());
        Land().SetBiom(stage.Biom());
        Land().Init();
        Land().GenerateTerrain();
    }
    // Call it once the flat areas are in. The water is worked out from the final heights, and the
    // mesh, which GroundAt relies on, is filled from them too.
    void Finish()
    {
        if (Land().LocationSettings()->IsWaterEnabled())
            Terrain().CalculateWaterFilling();
        Terrain().PopulateMesh();
        Terrain().BuildGrass({.SolidAmount = 2000}, 5);
        Terrain().InitTerrain();
    }
    ~LandTest() override
    {
        SetPictureQuality(quality);
        if (place)
            DestroyNow(*place);
    }
    EnviropmentManager& Land() { return *place->Get<EnviropmentManager>(); }
    static TerrainGenerator& Terrain() { return *core::Game().Terrain; }
    static PrefabScatterer& Scatterer() { return *core::Game().Scatterer; }
    static float GroundAt(float x, float z)
    {
        Vector3 point, normal;
        core::Game().Enviropment->TryGetTerrainPointAndNormal({x, 0, z}, point, normal);
        return point.y;
    }
    // How many plants of that kind there are, after some frames: only one kind grows in each.
    int Grown(const std::string& plants)
    {
        // With two kinds of plants and one of them growing in each frame, three frames reach both.
        for (int i = 0; i < 3; i++)
            RunFrame(0.02f);
        return place->FindPart("Ground/Grass/" + plants)->Get<Particles>()->Count();
    }
};

// All that stands in a place, and its ground.
struct Sight
{
    std::vector<std::string> things;
    std::vector<Vector3> ground;
    // The ground is compared number by number with no tolerance: the same seed has to give the
    // very same heights, not similar ones.
    bool operator==(const Sight&) const = default;
};
Sight Grow(const std::string& name, int seed)
{
    const Quality quality = PictureQuality();
    SetPictureQuality(Quality::Low);                     // fewer blades of grass
    SceneObject* place = LoadObjectsFrom(R"({ "like": "/places/)" + name + R"(", "Nursery": { "_seed": )" + std::to_string(seed) + " } }", "/grown");
    // Active grass is the sign that the generation has come to its end. The limit, 400 frames of
    // 0.02 or 8 seconds of game time, keeps a place that never gets there from hanging the test.
    for (int i = 0; i < 400 && !core::Game().Terrain->Grass().Object().IsActive(); i++)
        RunFrame(0.02f);
    for (int i = 0; i < 40; i++)
        RunFrame(0.02f);
    Sight seen;
    for (const Ref<EnviropmentObject>& thing : place->GetAllInChildren<EnviropmentObject>())
        for (const Ref<SceneObject>& part : thing.Object().GetAllInChildren<SceneObject>())
        {
            // Written as text with six decimals, so each part is compared by its name and position
            // together.
            Vector3 at = part->Position();
            seen.things.push_back(part->Name() + " " + std::to_string(at.x) + " " + std::to_string(at.y) + " " + std::to_string(at.z));
        }
    // Copies the vertices, as the mesh may go with the place that is destroyed next.
    seen.ground = core::Game().Terrain.Object().Get<MeshRenderer>()->GetMesh()->vertices;
    DestroyNow(*place);
    SetPictureQuality(quality);
    return seen;
}

}

// ---------------------------------------------------------------- whole places

class GrownPlace : public player::Life
{
protected:
    // Generates the place anew, as at a first visit.
    Sight Grow(const std::string& name, int seed)
    {
        // Without a new start the second growth could come from what the first visit left behind.
        StartAnew();
        // The colons are needed: the method hides the free function of the same name and would
        // call itself.
        return ::Grow(name, seed);
    }
};
class GrownPlaces : public GrownPlace, public testing::WithParamInterface<const char*>
{};
TEST_P(GrownPlaces, GrowTheSameFromTheSameSeed)
{
    Sight seen = Grow(GetParam(), 3);
    // Two empty places would be equal as well, so the place must first prove that it holds
    // something.
    EXPECT_GT(seen.things.size(), 500);
    EXPECT_EQ(Grow(GetParam(), 3), seen);
}
TEST_F(GrownPlace, IsAnotherOneWithAnotherSeed) { EXPECT_NE(Grow("forest-1", 3).things, Grow("forest-1", 4).things); }
INSTANTIATE_TEST_SUITE_P(, GrownPlaces, testing::Values("forest-1", "forest-2", "forest-3", "forest-4", "stone-waste", "marsh", "gas-station", "camp", "cargo", "settlement", "mine"), [](const auto& info) {
    std::string name = info.param;
    // Test names may hold only letters, digits and underscores, so forest-1 becomes forest1.
    std::erase(name, '-');
    return name;
});

// ---------------------------------------------------------------- the ground

TEST_F(LandTest, IsFlattenedRoundASpotAndComesBackToItsHills)
{
    // With a maximum height of 0 there are no hills, and each height below comes from the flat
    // spot alone.
    Build(R"(, "_maxHeight": 0)");
    Terrain().AddFlatSpot({0, 0, 0}, 2, 2, 1);
    Finish();
    EXPECT_NEAR(GroundAt(0.1f, 0.1f), 2, 0.01f);
    // On the slope: 4 is 2 past the flat part, and the slope is 3 long, so a third of the height 2
    // is left, about 0.67. At 7 the slope is over.
    EXPECT_NEAR(GroundAt(0, 4), 2 * (1 - 2.0f / 3), 0.15f);
    EXPECT_NEAR(GroundAt(0, 7), 0, 0.01f);
}

TEST_F(LandTest, FlatRectanglesTurnAndOnlyColourWhenTheyShould)
{
    Build(R"(, "_maxHeight": 0)");
    Random before = SharedRandom();
    Color colour = Land().ObjectGrid()->GetCell(12, 12).Color;
    // Long in z, 8 against 1. The turn by 90 degrees lays it along x, so the ground sinks at x = 6
    // and stays level at z = 6.
    Box bed{{0, 0, 0}, {1, 10, 8}};
    Terrain().AddFlatRectangle(bed, 90, -1, 1);
    // Without a gradient the rectangle may change heights only. A random number drawn for a colour
    // that isn't used would shift all that is generated later.
    EXPECT_EQ(SharedRandom(), before);
    EXPECT_EQ(Land().ObjectGrid()->GetCell(12, 12).Color, colour);
    core::Gradient mud{{{0, {0.4f, 0.2f, 0, 1}}, {1, {0.4f, 0.2f, 0, 0}}}};
    Terrain().AddFlatRectangle(bed, 90, -1, 1, &mud);
    // Cell 12 of 24 lies at the middle of the place, where the gradient is still opaque and its
    // red of 0.4 replaces the old colour.
    EXPECT_NEAR(Land().ObjectGrid()->GetCell(12, 12).Color.r, 0.4f, 0.01f);
    Finish();
    EXPECT_NEAR(GroundAt(6, 0), -1, 0.05f);
    EXPECT_NEAR(GroundAt(0, 6), 0, 0.01f);
}

TEST_F(LandTest, KnowsWhereItIsWet)
{
    Build(R"(, "_maxHeight": 0, "_isWaterEnabled": true, "_waterYPosition": -0.5)");
    Terrain().AddFlatRectangle({{0, 0, 0}, {3, 10, 3}}, 0, -1, 1);
    Finish();
    const EnviropmentObjectsGrid& grid = *Land().ObjectGrid();
    // A cell's index is its position plus 12, half the width. So 12 is the middle of the bed,
    // which at -1 lies under the water at -0.5; 15 begins at x = 3, on its edge, and 20 at x = 8,
    // on dry land.
    EXPECT_EQ(grid.GetCell(12, 12).WaterFilling, WaterFillingType::Deep);
    EXPECT_EQ(grid.GetCell(15, 12).WaterFilling, WaterFillingType::Coast);
    EXPECT_EQ(grid.GetCell(20, 12).WaterFilling, WaterFillingType::None);

    // Trees keep their feet dry, lilies swim, and what belongs to the shore doesn't care.
    core::StringPoolIdentifier tree("tree"), lily("lily");
    EXPECT_FALSE(Land().PlacePrefabWithTerrainTest(tree, {0.5f, 0, 0.5f}, {}));
    const LocationSettings& settings = *Land().LocationSettings();
    Ref<SceneObject> swims = Scatterer().PlasePrefabWithTerrainTest(lily, {0.5f, 0, 0.5f}, {}, settings, *Land().ObjectGrid(), WaterFillingType::Deep);
    ASSERT_TRUE(swims);
    // The lily is put on the surface, not on the bed at -1.
    EXPECT_EQ(swims->Position().y, -0.5f);
    // A lily is entered as Tree too: the type tells that the cell is taken, not by which plant.
    EXPECT_EQ(grid.GetCell(12, 12).Type, CellType::Tree);
    EXPECT_TRUE(Scatterer().PlasePrefabWithTerrainTest(lily, {1.5f, 0, 0.5f}, {}, settings, *Land().ObjectGrid(), WaterFillingType::Coast));
    EXPECT_EQ(Scatterer().TestTerrain({2, 0, 2}, 0.3f, true), PlacingProblemType::Water);
    EXPECT_EQ(Scatterer().TestTerrain({8, 0, 8}, 0.3f, true), PlacingProblemType::None);
    EXPECT_TRUE(Land().PlacePrefabWithTerrainTest(core::StringPoolIdentifier("chest"), {8.5f, 0, 0.5f}, {}));
    EXPECT_EQ(grid.GetCell(20, 12).Type, CellType::Brick) << "no reed grows up through a chest";
}

// ---------------------------------------------------------------- what stands there

TEST_F(LandTest, ThingsKeepTheirDistanceAndAreCounted)
{
    // Low hills, so the trees also have to find their places on uneven ground.
    Build(R"(, "_maxHeight": 0.5)");
    Finish();
    NatureSettings none;
    // Empty settings keep the nature from adding kinds of its own, so the counts below concern
    // what is asked for.
    Land().SetNature(none);
    Scatterer().SetPrefabScatterAreas({{{0, 5, 0}, {8, 10, 8}}});
    Land().CreateEnviropment(std::vector(12, EnviropmentObjectType::Tree));
    Land().CreateEnviropment({EnviropmentObjectType::Berry}); // the land knows none
    std::vector<Ref<EnviropmentObject>> trees = place->GetAllInChildren<EnviropmentObject>();
    // Not all 12 have to find room, but with too few the distances below would say little.
    EXPECT_GT(trees.size(), 9);
    EXPECT_EQ(Land().EnviropmentObjectTypeMap().at(EnviropmentObjectType::Tree), int(trees.size()));
    // Each pair is compared once. Every tree has a room of 1, so two of them must be at least 1 +
    // 1 = 2 apart.
    for (size_t i = 0; i < trees.size(); i++)
        for (size_t k = 0; k < i; k++)
            EXPECT_GE(Distance(trees[i].Object().Position(), trees[k].Object().Position()), 2);
    EXPECT_EQ(Scatterer().TestTerrain(trees[0].Object().Position(), 0.3f, false), PlacingProblemType::OtherObject);
    EXPECT_FALSE(Land().PlacePrefabWithTerrainTest(core::StringPoolIdentifier("tree"), trees[0].Object().Position(), {}));
}

TEST_F(LandTest, NothingGrowsBesideAPost)
{
    Build();
    Finish();
    NatureSettings none;
    Land().SetNature(none);
    // 6 by 12 thin posts, 1 apart, fill the half where x is negative. A tree with a room of 1
    // doesn't fit between them, so all have to stand on the other side. A test of the trunk alone
    // could slip through.
    for (int x = -6; x < 0; x++)
        for (int z = -6; z < 6; z++)
            LoadObjectsFrom(R"({ "name": "Post", "layer": "solid", "CapsuleCollider": { "_center": [0, 1, 0], "_radius": 0.05, "_height": 2 } })", "post", place)->SetPosition({float(x) + 0.2f, 0, float(z) + 0.2f});
    Scatterer().SetPrefabScatterAreas({{{0, 5, 0}, {6, 10, 6}}});
    Land().CreateEnviropment(std::vector(12, EnviropmentObjectType::Tree));
    const std::vector<Ref<EnviropmentObject>> trees = place->GetAllInChildren<EnviropmentObject>();
    EXPECT_GT(trees.size(), 4);
    for (const Ref<EnviropmentObject>& tree : trees)
        EXPECT_GT(tree.Object().Position().x, 0);
}

// A kind that swims, where no water lies within reach, must not keep the place from growing.
TEST_F(LandTest, WaterThatIsElsewhereStopsNothing)
{
    Build(R"(, "_maxHeight": 0, "_isWaterEnabled": true, "_waterYPosition": -0.5)");
    Terrain().AddFlatRectangle({{0, 0, 0}, {1, 10, 1}}, 0, -1, 1);
    Finish();
    NatureSettings nature;
    nature._objectsAmountsConfig = {{.Type = EnviropmentObjectType::Lily, .InWater = WaterFillingType::Deep}};
    Land().SetNature(nature);
    // This area reaches from 7 to 11 on both axes, while the only pond is in the middle of the
    // place. So no try can succeed, and the search has to give up by itself.
    Scatterer().SetPrefabScatterAreas({{{9, 5, 9}, {2, 10, 2}}});
    Land().CreateEnviropment(std::vector(3, EnviropmentObjectType::Lily));
    EXPECT_TRUE(place->GetAllInChildren<EnviropmentObject>().empty());
}

// ---------------------------------------------------------------- grass

TEST_F(LandTest, GrassThatWasHiddenTwiceHasToBeShownTwice)
{
    Build(R"(, "_maxHeight": 0)");
    Finish();
    ParticleGrass& grass = *Terrain().Grass();
    grass.Show();
    auto count = [&] { return Grown("Blades"); };
    const int all = count();
    EXPECT_GT(all, 500);
    const HideGrassArea& floor = *place->FindPart("Floor")->Get<HideGrassArea>();
    floor.SetGrassVisible(false);
    int left = count();
    EXPECT_LT(left, all);
    EXPECT_GT(left, all * 0.9f) << "nine squares of 576";
    // Hiding is counted for each square, so that two things on one spot don't uncover it when just
    // one of them goes. Two hides and one show leave one hide.
    floor.SetGrassVisible(false);
    floor.SetGrassVisible(true);
    EXPECT_EQ(count(), left);
    // Hiding the blades doesn't take the square: it still counts as empty for whatever wants to
    // stand there.
    EXPECT_EQ(Land().ObjectGrid()->GetCell(12, 12).Type, CellType::Empty);
    floor.SetGrassVisible(true);
    EXPECT_EQ(count(), all);
    // A show too many must not be saved up. If the count fell below zero, the next hide would only
    // bring it back to zero and the blades would stay.
    floor.SetGrassVisible(true);
    floor.SetGrassVisible(false);
    EXPECT_EQ(count(), left) << "there is nothing greener than green";
}

TEST_F(LandTest, NoReedsGrowInWhatStandsAtTheShore)
{
    Build(R"(, "_maxHeight": 0, "_isWaterEnabled": true, "_waterYPosition": -0.5)");
    Terrain().AddFlatRectangle({{0, 0, 0}, {3, 10, 3}}, 0, -1, 1, nullptr, false, 0.5f);
    Finish();
    Terrain().Grass()->Show();
    // Proves first that reeds grow on this shore, or their absence after the hiding would mean
    // nothing.
    EXPECT_GT(Grown("Reeds"), 10);
    std::vector<Cell> all;
    for (int x = 0; x < 24; x++)
        for (int y = 0; y < 24; y++)
            all.push_back({x, y});
    Land().SetGrassVisible(false, all);
    EXPECT_EQ(Grown("Reeds"), 0);
}

// Such a place has nobody who could hide it.
TEST_F(LandTest, GrowsWithoutGrass)
{
    // The empty last argument leaves out the grass. Finish still asks for blades to be built, and
    // the floor still asks to hide them; both have to cope with there being none.
    Build(R"(, "_maxHeight": 1, "_isWaterEnabled": true, "_waterYPosition": -0.2)", 1, "");
    core::Gradient mud{{{0, {0.4f, 0.2f, 0, 1}}, {1, {0.4f, 0.2f, 0, 0}}}};
    Terrain().AddFlatRectangle({{0, 0, 0}, {3, 10, 3}}, 0, -1, 1, &mud, true, 0.5f);
    Finish();
    place->FindPart("Floor")->Get<HideGrassArea>()->SetGrassVisible(false);
    EXPECT_EQ(Land().ObjectGrid()->GetCell(12, 12).Type, CellType::Brick);
    // The bed wins over the hills, which may be up to 1 high here.
    EXPECT_NEAR(GroundAt(0, 0), -1, 0.05f);
}

TEST_F(LandTest, BatchedGrassTakesOnAQuarterOfTheGround)
{
    EnviropmentGrass& grass = Create("grass").Add<EnviropmentGrass>();
    auto mesh = std::make_shared<Mesh>();
    mesh->colors = {{200 / 255.f, 100 / 255.f, 40 / 255.f, 1}};
    // Three quarters of each channel are left: 200 becomes 150 or 0x96, 100 becomes 75 or 0x4B, 40
    // becomes 30 or 0x1E, and the full alpha becomes 191 or 0xBF. Red is in the lowest byte, so
    // the number reads backwards.
    EXPECT_EQ(Packed(grass.PrepareMeshForBatch(mesh)->colors[0]), 0xBF'1E'4B'96u);
    DestroyNow(grass.Object());
}
