/*
 * Lets a group of computer-driven raiders into a stage, one at a time. Once the stage has
 * launched, Init looks up the settings of the place and Generate takes the bodies from the pool,
 * under a switched-off parent. Update counts down the interval, finds a free point and hands the
 * next number to Pop, which moves that body into the world. _enemys keeps the whole group until
 * the scene is unloaded, while _spawnedEnemys shrinks through Remove as raiders die or leave.
 */
#include "game/actors/ghosts/PvpManagerStageComponent.h"
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "game/actors/MovementModules.h"
#include "game/actors/ghosts/EnemyFakePvpController.h"
#include "game/actors/ghosts/PvpManager.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/connection/ConnectionManager.h"
#include "game/core/pools/PoolsManager.h"
#include "game/core/settings/PrefabPresets.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/world/land/EnviropmentManager.h"

namespace actors {

using core::Game;

COMPONENT(PvpManagerStageComponent, _spawnAreas)

// ---------------------------------------------------------------- making them

void PvpManagerStageComponent::Started()
{
    if (Ref<world::StageManager> stage = Game().StageManager)
        stage->OnLaunchCompleteEvent.Add(this, &PvpManagerStageComponent::Init);
}
void PvpManagerStageComponent::Init()
{
    Ref<PvpManager> manager = core::Dependency::Get<PvpManager>();
    const Location* location = manager && _stageManager ? manager->GetLocation(core::StageIDs(_stageManager->StageID())) : nullptr;
    // Past this line _spawnAreas has at least one entry and _locationModel gets a value;
    // FindSpawnPosition relies on both. With nobody in _enemys, Update returns at once.
    if (!location || _spawnAreas.empty())
        return;
    _locationModel = *location;
    IsPaused = true;
    // Puts a generator seeded by the clock in place and saves the old one with its state, to be
    // put back below. A return between the two would leave the wrong one in use.
    Random shared = std::exchange(SharedRandom(), Random(int32_t(DeviceTime().Ticks())));
    if (!_ghostsParent)
        _ghostsParent = Create("GhostsParent", &Object());
    _ghostsParent->SetActive(false);
    _currentEnemyIndex = 0;
    Generate(*_locationModel);
    SharedRandom() = shared;                             // the place is generated as if there were no raiders
    untilNext = float(_locationModel->SpawnInterval.TotalSeconds());
    _activateTime = Time();
}
// Makes the raiders of that place, switched off. Those that the settings don't allow are left out.
void PvpManagerStageComponent::Generate(const Location& location)
{
    constexpr Vector3 outOfSight{500, 0, 0};
    Ref<core::CompositeObjectPool> people = The<core::PoolsManager>().GetPool<core::CompositeObjectPool>();
    for (int i = 0; people && i < location.MobCount; i++)
    {
        std::shared_ptr<Ghost> ghost = The<PvpManager>().GenerateGhost(location.Id);
        if (!ghost)
            continue;
        // The number is the count so far, not i, so a ghost or body that can't be had leaves no
        // gap: with MobCount 4 and a failure at i = 1, the keys are 0, 1 and 2. Update needs this,
        // since it uses its index as the key and stops at the size of the map.
        int number = int(_enemys.size());
        core::IPoolIdentifier id = Game().Presets().PrefabPresets->GetFakePlayerPoolId(ghost->GetGender(), {number, Ref<Ghost>(*ghost)});
        Ref<core::PoolableObject> body = people->Pop(id, outOfSight, {}, false, _ghostsParent.Get());
        if (Ref<EnemyFakePvpController> controller = body ? body.Object().Get<EnemyFakePvpController>() : nullptr)
            _enemys[core::IntPoolIdentifier(number)] = controller;
    }
}

std::vector<Ref<EnemyFakePvpController>> PvpManagerStageComponent::Everybody() const
{
    std::vector<Ref<EnemyFakePvpController>> all;
    for (const auto& [id, ghost] : _enemys)
        if (ghost)
            all.push_back(ghost);
    return all;
}

// ---------------------------------------------------------------- they come one by one

void PvpManagerStageComponent::Update()
{
    if (_currentEnemyIndex >= int(_enemys.size()) || IsPaused || core::ConnectionManager::Status() != core::ConnectionStatus::Online)
        return;
    untilNext -= DeltaTime();
    if (untilNext > 0)
        return;
    // Set anew before the search, so a failed search costs a whole interval: at 30 seconds the
    // same raider is tried again 30 seconds later, not in the next frame.
    untilNext = float(_locationModel->SpawnInterval.TotalSeconds());
    const Vector3 place = FindSpawnPosition();
    if (place == Vector3{})
        return;                                          // no free place now: he comes later
    OnNextWaveStartEvent.Raise(_currentEnemyIndex + 1);
    // The event counts from 1, the key from 0. The index moves on even when Pop returns nothing,
    // so a raider whose body is gone can't hold up those after him.
    Pop(core::IntPoolIdentifier(_currentEnemyIndex), place);
    _currentEnemyIndex++;
}
Vector3 PvpManagerStageComponent::FindSpawnPosition() const
{
    // SpawnPoint counts from 1, and 0 means an area at random. A number beyond the list falls back
    // to the last area: with two areas, 4 gives index 3, which min cuts to 1.
    int last = int(_spawnAreas.size()) - 1, area = int(_locationModel->SpawnPoint) - 1;
    if (area < 0)
        area = SharedRandom().Range(0, last + 1);
    return core::CurrentGame::Utils::FindFreePointOnTerrainSurface(_spawnAreas[size_t(std::min(area, last))], Game().Enviropment.Object().WorldMatrix());
}

Ref<SceneObject> PvpManagerStageComponent::Pop(const core::IPoolIdentifier& id, Vector3 position)
{
    Ref<EnemyFakePvpController> ghost = _enemys.contains(id) ? _enemys.at(id) : nullptr;
    if (!ghost)
        return nullptr;
    SceneObject& body = ghost.Object();
    body.SetParent(&Game().Enviropment.Object());
    body.SetPosition(position);                          // Warp works only when he is switched on
    body.SetActive(true);
    ghost->SetActive(true);
    ghost->MovementModule()->Warp(position);
    ghost->OnSpawn();
    ghost->OnActorDeadEvent.Add(this, &PvpManagerStageComponent::OnDead);
    // Goes into the list before the event, so that the alive count includes him: the third of
    // five, with nobody gone yet, is reported as 3 of 5.
    _spawnedEnemys.push_back(ghost);
    OnSpawnAmountChangedEvent.Raise(SpawnAmountAlive(), SpawnAmountTotal(), true, body);
    const Ghost& who = *ghost->GhostModel();
    services::AnalyticsHelper::Pvp::pvp_mob_spawned(who.Id, who.ILvl, who.ILvlPlayer, who.ILvlFact, RoundToInt(Time() - _activateTime), _currentEnemyIndex);
    return body;
}

// ---------------------------------------------------------------- they go

void PvpManagerStageComponent::Remove(SceneObject& ghost)
{
    std::erase_if(_spawnedEnemys, [&](const Ref<EnemyFakePvpController>& each) { return !each || &each.Object() == &ghost; });
    OnSpawnAmountChangedEvent.Raise(SpawnAmountAlive(), SpawnAmountTotal(), false, ghost);
}
void PvpManagerStageComponent::Push(SceneObject& go)
{
    go.SetParent(_ghostsParent.Get());
    if (Ref<EnemyFakePvpController> ghost = go.Get<EnemyFakePvpController>())
        ghost->OnActorDeadEvent.Remove(this, &PvpManagerStageComponent::OnDead);
    Remove(go);
}
// Leaves the body where it is and keeps him in _enemys, so the total and Everybody still include
// him; just the alive count drops.
void PvpManagerStageComponent::OnDead(ActorController& actor)
{
    actor.OnActorDeadEvent.Remove(this, &PvpManagerStageComponent::OnDead);
    Remove(actor.Object());
}

void PvpManagerStageComponent::SetAllSpawnsActive(bool isActive)
{
    // Loops over a copy, since switching a raider may set off handlers that end in Remove, which
    // would change the list under the loop.
    for (const Ref<EnemyFakePvpController>& ghost : std::vector(_spawnedEnemys))
        if (ghost)
            ghost->SetActive(isActive);
}
void PvpManagerStageComponent::OnStageActivated(bool isActive)
{
    IsPaused = !isActive;
    SetAllSpawnsActive(isActive);
}
void PvpManagerStageComponent::OnStageSceneUnload()
{
    SetAllSpawnsActive(true);
    _spawnedEnemys.clear();
    // Gives back the whole group, also those still waiting or dead. The member is emptied first,
    // so code called by Release finds no raiders here.
    for (const auto& [id, ghost] : std::exchange(_enemys, {}))
        if (Ref<core::PoolableObject> body = ghost ? ghost.Object().Get<core::PoolableObject>() : nullptr)
            body->Release();
}

}
