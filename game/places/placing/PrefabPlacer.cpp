/*
 * Puts one prefab, drawn by weight, into the place and then removes the placer. Started decides
 * whether to place at all, Place draws the prefab and the rotation, and PlaceThere takes the
 * object from its pool under the right saving rule. Listeners hear of the result first, and then a
 * kept object joins its group. PrefabPlacerArea only replaces the choice of position.
 */
#include "game/places/placing/PrefabPlacer.h"
#include "engine/base/Random.h"
#include "engine/object/Content.h"
#include "engine/physics/Physics.h"
#include "game/actors/enemies/EnemyManager.h"
#include "game/core/CurrentGame.h"
#include "game/core/tools/RangeList.h"
#include "game/interaction/watchdogs/PoolWatchdog.h"
#include "game/places/KeepableStageManager.h"
#include "game/places/placing/PoolObjectParent.h"
#include "game/world/EnviropmentObject.h"
#include "game/world/land/EnviropmentManager.h"
#include "game/world/land/PrefabScatterer.h"

namespace places {

using core::Game;
using world::EnviropmentManager;
using world::EnviropmentObject;
using world::PrefabScatterer;

// Templates of what can be gathered.
static const bool added = (AddKit("/nodes"), true);

COMPONENT(PrefabPlacer, _spawnChance, _config, _randomRotation, _withTerrainTest, _needKeep, _recreatable, _parent, _listeners, _watchdogClientParams)
COMPONENT(PrefabPlacerArea, extents)

void PrefabPlacer::Started()
{
    Ref<KeepableStageManager> stage = Game().GetStage<KeepableStageManager>();
    // On a restored visit a placer that isn't _recreatable takes its whole object away, whereas
    // Place removes just the component.
    if (_recreatable || (stage && stage->NeedGenerateNewEnvironment() && stage->IsSaveableStage()))
        Place();
    else
        Destroy(Object());
}

void PrefabPlacer::Place()
{
    Random& dice = SharedRandom();
    Ref<SceneObject> placed;
    // If this draw fails, placed stays null: no listener is called and no group is joined, but the
    // placer is still removed.
    if (dice.Value() <= _spawnChance)
    {
        core::RangeList<const PrefabPlacerConfig*> choice;
        for (const PrefabPlacerConfig& each : _config)
            choice.Add(each.Weight, &each);
        if (choice.IsEmpty())
            return;
        // The list holds pointers into _config, which must not change until the pick has been
        // used. With weights of 3 and 1, the first is picked about three times in four.
        const PrefabPlacerConfig& pick = *choice.Evalute(dice.Value());
        Quaternion rotation = _randomRotation ? Rotation(0, dice.Range(0.0f, 360.0f), 0) : Object().Rotation();
        placed = PlaceThere(*pick.Prefab, GetPosition(), rotation);
    }
    Ref<interaction::WatchdogClientComponent> client = placed ? placed->Get<interaction::WatchdogClientComponent>() : nullptr;
    if (placed)
        for (const Ref<IPlacePrefabListener>& listener : _listeners)
            listener->OnPrefabPlaced(*placed);
    // A thing that isn't kept doesn't join the group, even if _parent is set.
    if (client && _needKeep && _parent)
        _parent->Associate(*client);
    Destroy(*this);
}
// Takes the object out of its pool. `_needKeep` decides whether it is saved, whatever its watchdog does with others.
Ref<SceneObject> PrefabPlacer::PlaceThere(const core::PoolableObject& prefab, Vector3 position, Quaternion rotation)
{
    const Ref<EnviropmentObject> plant = prefab.Object().Get<EnviropmentObject>();
    // This test comes before anything is taken from a pool, so there is nothing to give back if it
    // fails. A prefab without EnviropmentObject asks for a room of 0.
    if (_withTerrainTest && Game().Scatterer && !Game().Scatterer->HasRoom(position, plant ? plant->Room() : 0))
        return nullptr;
    core::IPoolIdentifier key = prefab.GetPrefabPoolIdentifier();
    bool isEnemy = Game().Enemys && Game().Enemys->Pool() && Game().Enemys->Pool()->TestID(key);
    SceneObject* pool = isEnemy ? &Game().Enemys->Pool().Object() : Game().Scatterer && Game().Scatterer->Pool() ? &Game().Scatterer->Pool().Object() : nullptr;
    // It must live until the function returns, since the object is placed in the return statement.
    // It stays empty if there is no pool or the place isn't saved.
    std::optional<interaction::ScopedSaving> saving;
    if (Ref<GeneralStageManager> stage = Game().GetStage<GeneralStageManager>(); pool && stage && stage->IsSaveableStage())
        saving.emplace(*pool, _needKeep);
    if (!_watchdogClientParams.empty())
        key = core::PoolIdentifierWithParams(key, Value::List(_watchdogClientParams.begin(), _watchdogClientParams.end()));
    EnviropmentManager& place = *Game().Enviropment;
    return _withTerrainTest ? place.PlacePrefabWithTerrainTest(key, position, rotation, _needKeep) : place.PlacePrefabSimple(key, position, rotation, _needKeep);
}

Vector3 PrefabPlacerArea::GetPosition() const
{
    Vector3 place;
    // Tries up to StopCount points. If none lies over floor, the last one is used all the same.
    for (int i = 0; i < StopCount; i++)
    {
        float x = SharedRandom().Range(-extents.x, extents.x), z = SharedRandom().Range(-extents.y, extents.y);
        place = Object().WorldMatrix().Point({x, 0, z});
        // The ray starts 10 above the point and is 20 long, so it finds floor up to 10 above or
        // below. The hit only confirms the point: the height returned is that of the rectangle,
        // not of the floor.
        if (RayHit hit = Raycast({place + Vector3{0, 10, 0}, {0, -1, 0}}, 20); hit && PrefabScatterer::IsFloor(hit.collider.Object()))
            break;
    }
    return place;
}

}
