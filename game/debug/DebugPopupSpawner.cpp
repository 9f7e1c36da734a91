/*
 * Fills a list with the names that can be placed for the chosen type, and puts the selected one
 * into the world before the player. Showing a type drops the old subscriptions, reloads the list,
 * sets the controls and subscribes again, in that order. The choice whether creatures act outlives
 * hiding and applies to creatures placed later. Pools, player and land may be absent, in which
 * case the actions do nothing or the list stays empty.
 */
#include "game/debug/DebugPopupSpawner.h"
#include "game/actors/PlayerController.h"
#include "game/actors/creatures/EnemyController.h"
#include "game/actors/enemies/EnemyManager.h"
#include "game/actors/targets/ITarget.h"
#include "game/core/CurrentGame.h"
#include "game/core/pools/PoolsManager.h"
#include "game/player/PlayerManager.h"
#include "game/player/loot/LootManager.h"
#include "game/world/land/EnviropmentManager.h"
#include "game/world/land/PrefabScatterer.h"

namespace debug {

COMPONENT(DebugPopupSpawner, spawner, content, spawnButton, attackPlayerButton, toggleEnemyLogic)

using core::Game;
using core::StringPoolIdentifier;

// Can be none, so callers test it before use.
static Ref<actors::PlayerController> Person() { return The<player::PlayerManager>().Controller(); }

// toggleEnemyLogic goes off when it is hidden. That isn't the tester's choice, so nothing may be subscribed to it by then.
void DebugPopupSpawner::ShowSpawner(SpawnerTypes type)
{
    selectedSpawnerType = type;
    Unsubscribe();
    spawner->Object().SetActive(type != SpawnerTypes::None);
    if (type == SpawnerTypes::None)
        return;
    LoadSpawner();
    bool isForMobs = type == SpawnerTypes::Mobs;
    toggleEnemyLogic->Object().SetActive(isForMobs);
    attackPlayerButton->SetActive(isForMobs);
    // Brings the toggle back to the kept choice. It happens before Subscribe, so OnEnemyLogic
    // isn't called for a change that the tester didn't make.
    if (isForMobs && enemyLogicToggle)
        toggleEnemyLogic->Select();
    Subscribe();
}
void DebugPopupSpawner::Subscribe()
{
    spawnButton->Subscribe({this, &DebugPopupSpawner::OnSpawn});
    toggleEnemyLogic->Subscribe({this, &DebugPopupSpawner::OnEnemyLogic});
    attackPlayerButton->Subscribe({this, &DebugPopupSpawner::OnAttackPlayer});
}
void DebugPopupSpawner::Unsubscribe()
{
    // ShowSpawner calls this each time, so showing one type after another doesn't leave a button
    // with two handlers, which would place two objects for one press.
    spawnButton->UnsubscribeAll();
    toggleEnemyLogic->UnsubscribeAll();
    attackPlayerButton->UnsubscribeAll();
}

void DebugPopupSpawner::LoadSpawner()
{
    // Stays empty when the pool for the type isn't there; SetOptions then also clears the names of
    // the type shown before.
    std::vector<std::string> names;
    if (selectedSpawnerType == SpawnerTypes::Mobs && Game().Enemys && Game().Enemys->Pool())
        names = Game().Enemys->Pool()->Keys();
    if (selectedSpawnerType == SpawnerTypes::GameObjects && Game().Scatterer && Game().Scatterer->Pool())
        names = Game().Scatterer->Pool()->Keys();
    // These are names of loot lists, not of prefabs, unlike the keys of the two pools above.
    if (selectedSpawnerType == SpawnerTypes::Containers)
        for (const auto& [name, list] : Game().LootManager().LootListMap)
            names.push_back(name);
    content->SetOptions(names);
}

void DebugPopupSpawner::OnSpawn()
{
    constexpr float distance = 5;                                // metres in front of the player
    Ref<actors::PlayerController> person = Person();
    // The test for an empty list also protects the index into the options below.
    if (content->Options().empty() || !person || !Game().Enviropment)
        return;
    // All loot lists have the same chest.
    std::string id = selectedSpawnerType == SpawnerTypes::Containers ? "basic1" : content->Options()[size_t(content->Value())];
    SceneObject& from = person.Object();
    // Can give none, so the result is tested before a creature is looked for on it.
    Ref<SceneObject> placed = Game().Enviropment->PlacePrefabWithTerrainTest(StringPoolIdentifier(id), from.Position() + from.Forward() * distance, from.Rotation());
    Ref<actors::Spawn> creature = placed ? placed->Get<actors::Spawn>() : nullptr;
    // OnEnemyLogic reached only the creatures of that moment, so one that is placed while the
    // logic is off has to be stopped here.
    if (creature && !enemyLogicToggle)
        creature->Controller()->SetActive(false);
}
void DebugPopupSpawner::OnEnemyLogic(bool isActive)
{
    // Stored even when there is no enemy manager, because OnSpawn and ShowSpawner read it later.
    enemyLogicToggle = isActive;
    if (Ref<actors::EnemyManager> enemies = Game().Enemys)
        enemies->SetAllSpawnsActive(isActive);
}
void DebugPopupSpawner::OnAttackPlayer()
{
    Ref<core::PoolMonitor> monitor = The<core::PoolsManager>().GetMonitor<core::EnemyPool>();
    Ref<actors::ICombatTarget> target = Person() ? Person().Object().GetInChildren<actors::ICombatTarget>() : nullptr;
    if (!monitor || !target)
        return;
    // The loop runs over a copy, so that it doesn't depend on the pool's own list staying
    // unchanged while creatures are given their target.
    for (const Ref<actors::Spawn>& creature : monitor->GetActiveObjects<actors::Spawn>().Copy())
        if (auto* controller = dynamic_cast<actors::EnemyController*>(creature->Controller().Get()))
            controller->SetManhuntTarget(target, true);
}

}
