#include "engine/base/Random.h"
#include "game/building/BuildingManager.h"
#include "game/home/BunkerManager.h"
#include "game/interaction/DamageableInteractionModelElement.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/player/items/BuildingAsset.h"
#include "game/run/GameEngine.h"

// BuildingManager: what a lost night does to the house.
namespace building {

using interaction::IDamageableInteractionModelElement;

static player::HealthAttributive* HealthOf(const BrickBase& brick)
{
    auto* element = brick.Model() ? brick.Model()->GetElement<IDamageableInteractionModelElement>() : nullptr;
    return element ? &element->Health() : nullptr;
}

// All walls that aren't broken, the farthest from the lift first.
std::vector<Ref<BrickBase>> BuildingManager::StandingWalls(Vector3 elevatorPosition) const
{
    std::vector<Ref<BrickBase>> walls;
    for (const auto& [place, brick] : _wallMap)
        if (brick && brick->Asset && brick->Asset->Type() != BuildPlaceTypes::BrokenWall && HealthOf(*brick))
            walls.push_back(brick);
    std::ranges::stable_sort(walls, std::greater(), [&](const Ref<BrickBase>& wall) { return SquaredLength(wall.Object().Position() - elevatorPosition); });
    return walls;
}

// Each enemy that was still alive harms the lift. The health that they had together is how much health of walls they break; the other walls are mended.
void BuildingManager::ProccessAfterNight(int totalEnemyAmount, int totalEnemyHP)
{
    constexpr int harmToLift = 50, farthest = 5;
    Random random(int32_t(DeviceTime().Ticks()));        // not SharedRandom, from which places are generated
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
