#include "game/windows/building/BuildingWindowController.h"
#include "game/actors/PlayerController.h"
#include "game/interaction/behaviours/ElevatorInteractionBehaviour.h"
#include "game/interaction/building/BuildingManager.h"
#include "tests/game/GameTest.h"

namespace windows {

class BuildingWindow : public GameTest
{
protected:
    static void Build(std::string_view name, Vector3 at)
    {
        interaction::BuildingManager& house = *core::Game().GetStage<world::HomeStageManagerBase>()->Buildings();
        for (const auto& [id, plan] : The<player::ItemsDatabase>().BlueprintBuildings())
            if (plan->GetBuilding().Prefab() && plan->GetBuilding().Prefab()->Name() == name)
            {
                ASSERT_TRUE(house.SelectBlueprint(*plan, at)) << name;
                house.MoveCurrentSelected(at);
                house.PlaceCurrentPrefab(false, true);
            }
    }
    // Where he is after he has built, when he begins there.
    static Vector3 After(Vector3 from)
    {
        actors::PlayerController& player = *actors::PlayerController::Current();
        player.Warp(from, {0, 0, 1});
        ui::WindowsManager::Open<BuildingWindowController>();
        Pass(0.5f);
        ui::WindowsManager::Back();
        Pass(0.5f);
        return player.Object().Position();
    }
};

TEST_F(BuildingWindow, WhoHasBuiltHimselfInIsLetOut)
{
    constexpr Vector3 cell{-5, 0, 0};
    Launch();
    Enter();
    Build("wood-floor", cell);
    for (Vector3 side : {Vector3{1.25f, 0, 0}, {-1.25f, 0, 0}, {0, 0, -1.25f}})
        Build("wood-wall", cell + side);
    Pass(1);
    EXPECT_LT(Distance(After(cell), cell), 0.5f) << "one side is open";
    Build("wood-wall", cell + Vector3{0, 0, 1.25f});
    Pass(1);
    const Vector3 lift = Find<interaction::ElevatorInteractionBehaviour>()->PlayerFollowTransform()->Position();
    EXPECT_LT(Distance(After(cell), lift), 0.5f);
}

}
