#include "engine/base/Text.h"
#include "engine/script/Script.h"
#include "game/actors/PlayerController.h"
#include "game/actors/enemies/EnemyManager.h"
#include "game/actors/ghosts/PvpManagerStageComponent.h"
#include "game/building/BuildingManager.h"
#include "game/core/CurrentGame.h"
#include "game/core/pools/PoolableObject.h"
#include "game/core/pools/Pools.h"
#include "game/home/HomeStageManager.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/things/ResourceInteractionController.h"
#include "game/world/Here.h"
#include "game/world/land/EnviropmentManager.h"

// "put walker-1 0 -4" puts a creature or a thing there at once. Each of these functions returns whether it knows the name.
namespace debug {

struct There { Vector3 place; std::optional<float> turn; }; // degrees

// "rival-1" is the first other raider of this place.
static bool PutRival(const std::string& name, const There& there)
{
    constexpr std::string_view Rival = "rival-";
    const Ref<actors::PvpManagerStageComponent> others = name.starts_with(Rival) ? world::StageComponentHere<actors::PvpManagerStageComponent>() : nullptr;
    if (others)
        others->Pop(core::IntPoolIdentifier(int(ScriptNumber(name.substr(Rival.size()))) - 1), there.place);
    return bool(others);
}
// A living creature. It looks at the player if the step doesn't say how it is turned.
static bool PutCreature(const std::string& name, const There& there)
{
    const core::StringPoolIdentifier creature(name);
    const Ref<actors::EnemyManager> creatures = core::Game().Enemys;
    if (!creatures || !creatures->Pool() || !creatures->Pool()->TestID(creature))
        return false;
    const Vector3 player = actors::PlayerController::Current().Object().Position();
    return bool(creatures->Pop(creature, there.place, there.turn ? Rotation(0, *there.turn, 0) : LookRotation(player - there.place)));
}
// A piece of the house. It costs nothing, but must stand where players could build it after clearing the ground.
static bool PutPiece(const std::string& name, const There& there)
{
    const auto& plans = The<player::ItemsDatabase>().BlueprintBuildings();
    const auto plan = std::ranges::find_if(plans, [&](const auto& each) { return each.second->GetBuilding().Prefab() && each.second->GetBuilding().Prefab()->Name() == name; });
    const Ref<home::HomeStageManagerBase> home = core::Game().GetStage<home::HomeStageManagerBase>();
    if (plan == plans.end() || !home || !home->Buildings())
        return false;
    building::BuildingManager& house = *home->Buildings();
    if (!house.SelectBlueprint(*plan->second, there.place))
        throw std::runtime_error("there is no room for it");
    house.MoveCurrentSelected(there.place);
    if (const Vector3 nearest = house.CurrentSelection().Object().Position(); Distance(nearest, there.place) > 0.1f)
        throw std::runtime_error(Format("it can't stand there, but at {0:0.##} {1:0.##}", nearest.x, nearest.z));
    for (const Ref<things::ResourceInteractionController>& each : FindAll<things::ResourceInteractionController>())
        if (Distance(each.Object().Position(), there.place) < 2.6f)
            each.Object().GetInParents<core::PoolableObject>()->Release();
    if (house.HasBlockerSelected(true))
        throw std::runtime_error("something is in its way");
    house.PlaceCurrentPrefab(false, true);
    return true;
}
// A new trap, ready to work.
static bool PutTrap(const std::string& name, const There& there)
{
    const Ref<world::EnviropmentManager> place = core::Game().Enviropment;
    return place && place->PlacePrefabWithTerrainTest(core::PoolIdentifierWithParams(core::StringPoolIdentifier(name), {"1"}), there.place, {});
}

static Routine Put(ScriptWords words)
{
    const There there{{ScriptNumber(words[1]), 0, ScriptNumber(words[2])}, words.size() > 3 ? std::optional(ScriptNumber(words[3])) : std::nullopt};
    if (std::ranges::none_of(std::array{PutRival, PutCreature, PutPiece, PutTrap}, [&](auto put) { return put(words[0], there); }))
        throw std::invalid_argument("no \"" + words[0] + "\" can be put here");
    co_return;
}

static const bool added = (AddScriptStep("put WHAT X Z [TURN]", Put), true);

}
