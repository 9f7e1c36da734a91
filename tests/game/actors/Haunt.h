/*
 * Builds a small walkable place with borders, enemies and scenery, hands over the settings of the
 * raiders and starts the stage so that they come. `Build` has to run first, then `Open`; `Close`
 * takes down the place and the connection manager, and the destructor does so if nobody has
 * before.
 */
#pragma once
#include "engine/base/Json.h"
#include "engine/base/Text.h"
#include "engine/navigation/NavigationSurface.h"
#include "game/actors/ghosts/EnemyFakePvpController.h"
#include "game/actors/ghosts/PvpManager.h"
#include "game/actors/ghosts/PvpManagerStageComponent.h"
#include "game/core/connection/ConnectionManager.h"
#include "game/core/pools/Pools.h"
#include "game/core/pools/PoolsManager.h"
#include "game/core/times/TimeProviders.h"
#include "game/places/placing/SceneBorders.h"
#include "game/world/land/EnviropmentManager.h"
#include "tests/game/player/Living.h"

namespace actors {

// A level place to which other raiders come. It needs a player. Benchmarks use it, too.
class Haunt
{
public:
    // `size`: metres from side to side on which one can walk. Raiders appear within a metre of (0, 4).
    void Build(float size)
    {
        // `{0}` is `size` + 14, because the border takes 14 quads of 0.5 metres, which is 7
        // metres, on either side: for a `size` of 20, the ground is 34 metres broad. Doubled
        // braces come out of `Format` as single ones.
        place = LoadObjectsFrom(Format(R"({{ "name": "Place", "StageManager": {{}}, "AutoWorkStageComponent": {{}}, "NavigationSurface": {{ "_layers": ["ground"] }},
            "PvpManagerStageComponent": {{ "_spawnAreas": [ {{ "center": [0, 5, 4], "extents": [1, 10, 1] }} ] }},
            "EnviropmentManager": {{ "_locationSettings": {{ "LocationSettings": {{ "_planeSize": [{0}, {0}], "_quadSize": 0.5, "_borderSizeQuads": 14 }} }} }},
            "children": [ {{ "name": "Ground", "tag": "Terrain", "BoxCollider": {{ "_center": [0, -0.5, 0], "_size": [{0}, 1, {0}] }} }}, {{ "like": "borders" }}, {{ "like": "/effects" }}, {{ "like": "/enemies" }},
              {{ "name": "Scenery", "EnviropmentPool": {{ "_objectListAsset": {{ "EnviropmentPoolObjectList": {{ "_objectMap": [ "/found:chest", "/places/bunker:branch" ] }} }} }}, "PoolMonitor": {{}}, "EnviropmentPoolWatchdog": {{}} }} ] }})", size + 14), "/haunt");
        place->Get<NavigationSurface>()->BuildNow();
        place->GetInChildren<places::SceneBordersController>()->Resize(*place->Get<world::EnviropmentManager>()->LocationSettings());
        core::Dependency::Bind<PvpManager>("others");
    }
    ~Haunt() { Close(); }
    void Close()
    {
        if (!place)
            return;
        // Reached through the place, so it has to come before the place is destroyed.
        Others().OnStageSceneUnload();
        // `place` is already null while the objects go, and a second `Close` returns at once.
        DestroyNow(*std::exchange(place, nullptr));
        DestroyNow(The<core::ConnectionManager>().Object());
        // Lets go of the object just destroyed, so that nobody gets it as the instance later.
        core::ConnectionManager::SetInstance(nullptr);
    }

    SceneObject& Place() { return *place; }
    PvpManagerStageComponent& Others() { return *place->Get<PvpManagerStageComponent>(); }
    static Ref<core::PoolableObject> Put(const char* what, Vector3 at) { return The<core::PoolsManager>().GetPool<core::EnviropmentPool>()->Pop(core::StringPoolIdentifier(what), at, {}); }
    static void SetOnline() { The<core::ConnectionManager>().SetProvider(std::make_unique<core::MockTimeProvider>()); }

    // Lets `count` raiders come, one every `interval` seconds. `kind`: further fields of their GhostModel, as JSON.
    void Open(int count, const std::string& kind = "", int interval = 3, int interactionTime = 2)
    {
        // `kind` follows the last field directly, so it must begin with a comma unless it is
        // empty. If the text can't be read, `model` is empty and `value()` below throws.
        std::optional<config::PvpModel> model = ReadJson<config::PvpModel>(Format(R"({{ "Locations": [ {{ "StageId": 11, "MobCount": {0}, "SpawnInterval": {1}, "ItemDamageMin": 0.1, "ItemDamageMax": 0.1, "Mobs": {{ "7": 1 }} }} ],
            "Heals": [ {{ "HealId": 1, "HealValues": [20] }} ], "Names": ["Brook"], "Loots": [ {{ "LootTierId": 1, "EquipTier": 1, "AxeChance": 1, "Slots": {{ "MinValue": 2 }} }} ],
            "Ghosts": [ {{ "GhostId": 7, "InteractionTime": {3}, "ExpFactor": 2, "Level": {{ "MaxRange": 1, "MinValue": 30 }}, "Inventory": {{ "LootTierId": 1, "EquipChance": 1, "SlotWeight": 0.1 }}{2} }} ] }})", count, interval, kind, interactionTime));
        // The settings must be there before the stage is started below.
        core::Dependency::Set<PvpManager>(std::make_unique<PvpManager>(model.value()));
        RunFrame(0.02f);
        place->Get<world::StageManager>()->Init(int(core::StageIDs::Cargo));
        place->Get<world::StageManager>()->OnLaunchCompleteEvent.Raise();
        Others().OnStageActivated(true);
    }

private:
    // Null before `Build` and after `Close`; `Place`, `Others` and `Open` dereference it, so they
    // belong in between.
    SceneObject* place = nullptr;
};

}
