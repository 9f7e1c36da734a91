/*
 * Lets a day pass at home and checks that what can be gathered grows again, but not where floors
 * were built meanwhile. The test clears the place, builds, moves the device's clock and arrives
 * anew, in that order. Then it builds over a lying branch, which has to end up in the inventory.
 */
#include "game/core/pools/PoolableObject.h"
#include "game/interaction/ResourceInteractionController.h"
#include "game/interaction/building/BuildingManager.h"
#include "game/player/inventory/Inventory.h"
#include "game/save/Whereabouts.h"
#include "tests/game/GameTest.h"

class HomeGrowthTest : public GameTest
{
protected:
    using Resource = interaction::ResourceInteractionController;

    void TearDown() override
    {
        GameTest::TearDown();
        SetDeviceTime({});
    }
    static interaction::BuildingManager& House() { return *Engine().GetStage<world::HomeStageManagerBase>()->Buildings(); }
    // A plan may have no prefab, so that is tested before the name. Throwing spares the callers a
    // null check.
    static const player::BuildBlueprintAsset& Floor()
    {
        for (const auto& [id, plan] : The<player::ItemsDatabase>().BlueprintBuildings())
            if (plan->GetBuilding().Prefab() && plan->GetBuilding().Prefab()->Name() == "wood-floor")
                return *plan;
        throw std::runtime_error("there is no floor");
    }
    // All that can be gathered within a floor there.
    static int CountOn(Vector3 floor)
    {
        // Height is ignored. Floors are tried 2.5 apart, so 1.2 to each side stays just within the
        // half, 1.25, and doesn't count what lies on a neighbour.
        return int(std::ranges::count_if(FindAll<Resource>(), [&](const Ref<Resource>& each) {
            Vector3 way = each.Object().Position() - floor;
            return std::abs(way.x) < 1.2f && std::abs(way.z) < 1.2f;
        }));
    }
};

TEST_F(HomeGrowthTest, AllComesBackBesideTheHouseAndLeavesRoomToBuild)
{
    SetDeviceTime(DateTime::Of(2031, 4, 5, 10));
    Launch();
    Enter();
    // With everything released first, whatever is found after the day must have come back.
    for (const Ref<Resource>& each : FindAll<Resource>())
        each.Object().Get<core::PoolableObject>()->Release();
    std::vector<Vector3> floors;
    for (float x : {-7.5f, -5.f, 5.f, 7.5f})
        for (float z : {-7.5f, -5.f, -2.5f})
            if (House().SelectBlueprint(Floor(), {x, 0, z}))
            {
                House().MoveCurrentSelected({x, 0, z});
                // Read back after the move instead of taking x and z, as the house decides where
                // the floor really goes.
                floors.push_back(House().CurrentSelection().Object().Position());
                House().PlaceCurrentPrefab(false, true);
            }
    // Of 12 spots tried at least 9 must have worked, or the check for free floors would prove
    // little.
    ASSERT_GT(floors.size(), 8u);

    SetDeviceTime(DeviceTime() + TimeSpan::FromDays(1));
    The<save::Whereabouts>().GoInto(core::StageIDs::Home);
    Runner()->ResetCurrentScene();
    Runner()->ExitStage();
    Arrive(2);
    EXPECT_EQ(FindAll<Resource>().size(), 18u);
    for (Vector3 floor : floors)
        EXPECT_EQ(CountOn(floor), 0) << floor.x << " " << floor.z;

    // Whoever builds where something lies has it afterwards.
    for (const Ref<Resource>& each : FindAll<Resource>())
        if (each.Object().Name() == "branch" && House().SelectBlueprint(Floor(), each.Object().Position()))
        {
            House().MoveCurrentSelected(each.Object().Position());
            const Vector3 at = House().CurrentSelection().Object().Position();
            const int lying = CountOn(at);
            if (lying > 0 && !House().HasBlockerSelected(true))
            {
                const size_t before = FindAll<Resource>().size();
                House().ReleaseCorpsOnSelected();
                House().PlaceCurrentPrefab(false, true);
                EXPECT_LT(FindAll<Resource>().size(), before);
                EXPECT_TRUE(Engine().Inventory->HasItem(20010));
                return;
            }
            // Gives up this spot before the next branch is tried with a selection of its own.
            House().CancelCurrentSelection();
        }
    // Reached when no branch could be built over, so that the second half can't pass without
    // having checked anything.
    FAIL() << "no branch lies where a floor could be";
}
