#include "engine/base/Random.h"
#include "game/building/BuildingManager.h"
#include "game/home/BunkerManager.h"
#include "game/interaction/DamageableInteractionModelElement.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/player/items/BuildingAsset.h"
#include "game/run/GameEngine.h"

// What a night leaves of the house.
namespace building {

using interaction::IDamageableInteractionModelElement;

static player::HealthAttributive* HealthOf(const BrickBase& brick)
{
    auto* element = brick.Model() ? brick.Model()->GetElement<IDamageableInteractionModelElement>() : nullptr;
    return element ? &element->Health() : nullptr;
}

// The farthest first.
std::vector<Ref<BrickBase>> BuildingManager::StandingWalls(Vector3 elevatorPosition) const
{
    std::vector<Ref<BrickBase>> walls;
    for (const auto& [place, brick] : _wallMap)
        if (brick && brick->Asset && brick->Asset->Type() != BuildPlaceTypes::BrokenWall && HealthOf(*brick))
            walls.push_back(brick);
    std::ranges::stable_sort(walls, std::greater(), [&](const Ref<BrickBase>& wall) { return SquaredLength(wall.Object().Position() - elevatorPosition); });
    return walls;
}

// Whoever was still alive has struck the lift, and walls until all of their strength was spent. What stands is mended.
void BuildingManager::ProccessAfterNight(int totalEnemyAmount, int totalEnemyHP)
{
    constexpr int harmToLift = 50, farthest = 5;
    Random random(int32_t(DeviceTime().Ticks()));        // its own: the place grows out of the shared one
    Vector3 elevatorPosition;
    Ref<home::BunkerManager> bunker = The<run::GameEngine>().BunkerManager();
    if (bunker && bunker->ElevatorObject())
    {
        elevatorPosition = bunker->ElevatorObject()->Position();
        if (totalEnemyAmount > 0)
            bunker->HealthAttribute().SetCurrentValue(std::max(1, bunker->HealthAttribute().CurrentValue() - harmToLift * totalEnemyAmount));
    }
    std::vector<Ref<BrickBase>> walls = StandingWalls(elevatorPosition);
    for (int budget = totalEnemyHP; budget > 0 && !walls.empty();)
    {
        const auto pick = walls.begin() + std::min(random.Range(0, farthest), int(walls.size()) - 1);
        const int health = HealthOf(**pick)->CurrentValue();
        if (health <= budget)
        {
            Ref<BrickBase> broken = *pick;
            walls.erase(pick);
            MakeWallBroken(*broken);
        }
        budget -= health;
    }
    for (const Ref<BrickBase>& wall : walls)
        HealthOf(*wall)->Reset(true);
}

}
