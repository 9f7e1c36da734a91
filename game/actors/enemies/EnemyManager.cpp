/*
 * Creates enemies in waves inside given boxes, keeps the list of those that count, and tells
 * listeners when it changes. StartSpawner spreads the waves over time in a coroutine,
 * SpawnImmediately makes them in a single call; both go through Take, CreateSpawnInBounds and Pop.
 * The list _spawns ties it together: Pop adds to it, OnDead takes from it, and WaitUntilCleared
 * watches it to end a wave. IsPaused holds back the next timed wave until then. EnemySpawnArea
 * fills its place through SpawnImmediately when it is created.
 */
#include "game/actors/enemies/EnemyManager.h"
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "engine/navigation/Navigation.h"
#include "game/actors/ActorController.h"
#include "game/actors/MovementModules.h"
#include "game/actors/modules/CombatModules.h"
#include "game/core/CurrentGame.h"
#include "game/core/tools/RangeList.h"
#include "game/interaction/watchdogs/PoolWatchdog.h"
#include "game/player/loot/LootManager.h"
#include "game/world/land/EnviropmentManager.h"

namespace actors {

using core::Game;
using world::EnviropmentManager;

COMPONENT(EnemyManager)
COMPONENT(EnemySpawnArea, _bounds, _spawnConfigID, _needSave, _hasLoot)

void EnemyManager::Created()
{
    pool = Object().Get<core::EnemyPool>();
    _watchdog = Object().Get<interaction::KeepablePoolWatchdogComponent>();
    Game().SelfRegisterEnemys(this);
}

// ---------------------------------------------------------------- wave by wave

bool EnemyManager::Take(SpawnQueue queue)
{
    // An empty queue is turned down before anything is changed, so the former queue and totals
    // stay.
    if (queue.SpawnAmountTotal() == 0)
        return false;
    _spawnQueue = std::make_shared<SpawnQueue>(std::move(queue));
    amountTotal = _spawnQueue->SpawnAmountTotal();
    healthTotal = _spawnQueue->SpawnHPTotal();
    return true;
}
void EnemyManager::StartSpawner(std::vector<Box> boxes, SpawnQueue queue)
{
    if (!Take(std::move(queue)))
        return OnSpawnFinished();
    IsSpawnQueueCompleted = false;
    _spawnCoroutine = Start(SpawnCoroutine(std::move(boxes)));
}
void EnemyManager::StopSpawner()
{
    if (!_spawnCoroutine.IsRunning())
        return;
    _spawnCoroutine.Stop();
    OnSpawnFinished();
}
void EnemyManager::OnSpawnFinished()
{
    _spawnCoroutine = {};
    IsSpawnQueueCompleted = true;
}

static core::StringPoolIdentifier KeyOf(const config::BaseEnemyModel& enemy) { return core::StringPoolIdentifier(enemy.prefabId); }

// The boxes are taken by value, because the coroutine goes on over many frames, long after the
// caller's vector may be gone.
Routine EnemyManager::SpawnCoroutine(std::vector<Box> boxes)
{
    // Its own share of the queue keeps the waves alive, even if Take puts another queue into
    // _spawnQueue meanwhile.
    const std::shared_ptr<const SpawnQueue> queue = _spawnQueue;
    for (int wave = 0; wave < queue->WavesCount(); wave++)
    {
        // From the second wave on, this waits for the one before: OnWaveSpawnComplete sets
        // IsPaused, and WaitUntilCleared takes it back when nobody is left.
        co_await Until([this] { return !IsPaused; });
        OnNextWaveStartEvent.Raise(wave);
        for (const SubWave& part : (*queue)[wave].SubWaveArray)
        {
            if (part.Delay > 0)
                co_await Seconds(part.Delay);
            co_await Until([this] { return !IsPaused; });
            for (const config::BaseEnemyModel* enemy : part.EnemyModelArray)
            {
                // At the limit the rest of this part is dropped, not put off, and the next part
                // begins. With a limit of 10 and 10 alive, nobody more comes from it. A negative
                // limit means none.
                if (EnemyLimit >= 0 && SpawnAmountAlive() >= EnemyLimit)
                    break;
                CreateSpawnInBounds(boxes, KeyOf(*enemy));
                // Even without a delay only one enemy is made per frame, which spreads the cost of
                // a large part.
                if (part.PerSpawnDelay > 0)
                    co_await Seconds(part.PerSpawnDelay);
                else
                    co_await NextFrame();
            }
        }
        OnWaveSpawnComplete(wave, boxes);
    }
    // Says that all have been created, not that all are dead: the last wave may still be alive.
    OnSpawnFinished();
}
// Knows no delays, pauses or limit and never gives up control between two enemies. EnemySpawnArea
// relies on this, as it changes shared settings for the length of the call.
void EnemyManager::SpawnImmediately(const std::vector<Box>& boxes, SpawnQueue queue)
{
    if (!Take(std::move(queue)))
        return;
    for (int wave = 0; wave < _spawnQueue->WavesCount(); wave++)
    {
        OnNextWaveStartEvent.Raise(wave);
        for (const SubWave& part : (*_spawnQueue)[wave].SubWaveArray)
            for (const config::BaseEnemyModel* enemy : part.EnemyModelArray)
                CreateSpawnInBounds(boxes, KeyOf(*enemy));
        OnWaveSpawnComplete(wave, boxes);
    }
    OnSpawnFinished();
}

void EnemyManager::OnWaveSpawnComplete(int waveIndex, const std::vector<Box>& boxes)
{
    IsPaused = true;
    Start(WaitUntilCleared(waveIndex, boxes));
}
Routine EnemyManager::WaitUntilCleared(int waveIndex, std::vector<Box> boxes)
{
    // Read before the first wait, while _spawnQueue is still the queue that this wave came from.
    const bool isNight = _spawnQueue->SpawnType() == config::SpawnTypes::Bunker;
    for (co_await NextFrame(); !_spawns.empty(); co_await NextFrame()) // waits a frame first, since the last wave isn't complete before that
        if (isNight)
            BringHeldUp(boxes);
    OnWaveClearedEvent.Raise(waveIndex);
    IsPaused = false;
}
// The night lasts until all are dead, and nobody should have to look for the last one. So who is held up out there, for whatever reason, comes anew from another side,
// where the player doesn't see him appear.
void EnemyManager::BringHeldUp(const std::vector<Box>& boxes)
{
    constexpr float Head = 1.5f;                         // metres
    for (const Ref<Spawn>& spawn : _spawns)
    {
        const std::optional<Vector3> entrance = spawn && spawn->IsHeldUp() ? FindEntrance(boxes) : std::nullopt;
        // Both feet and head must be out of the picture. If either would be seen, the creature
        // stays where it is, and the next frame tries again with another random place.
        if (!entrance || IsInPicture(*entrance) || IsInPicture(*entrance + Vector3{0, Head, 0}))
            continue;
        // Action and movement are ended before the jump, or they would go on from the old place.
        // The position is remembered after it, so that the new place counts.
        spawn->Controller()->BreakAction(true);
        spawn->Controller()->MovementModule()->BreakMoving();
        spawn->Controller()->MovementModule()->Warp(*entrance);
        spawn->RememberSpawnPosition();
    }
}

// ---------------------------------------------------------------- one enemy

// Whether an enemy can come from there: not out of water, nor from between things so close together that no way leads out.
static bool IsOpen(Vector3 place)
{
    Ref<EnviropmentManager> surroundings = Game().Enviropment;
    // Where there are no settings for the land, nothing can be checked, and each place counts as
    // open.
    if (!surroundings || !surroundings->LocationSettings())
        return true;
    return !surroundings->LocationSettings()->IsUnderWater(place) && FindPath(place, surroundings->GetNearestExitPoint(place)).status == PathStatus::Complete;
}
// A random free place within the boxes, where a larger box counts for more. If no way leads out of any that it tries, it gives the last one. Empty when nothing is free.
std::optional<Vector3> EnemyManager::FindEntrance(const std::vector<Box>& boxes) const
{
    core::RangeList<const Box*> byArea;
    // The weight is the floor area plus 1: a box of 20 by 30 counts 601, one of 10 by 6 counts 61.
    // The 1 keeps a tiny box, whose area rounds to 0, in the draw.
    for (const Box& box : boxes)
        byArea.Add(RoundToInt(box.Size().x * box.Size().z) + 1, &box);
    constexpr int Tries = 11;
    std::optional<Vector3> found;
    // Ends at the first open place or after 11 tries. A zero vector stands for nothing found and
    // doesn't wipe out an earlier find. With no boxes the loop never starts, so the empty list
    // isn't asked for one.
    for (int i = 0; i < Tries && !boxes.empty() && !(found && IsOpen(*found)); i++)
        if (const Vector3 place = core::CurrentGame::Utils::FindFreePointOnTerrainSurface(*byArea.Evalute(SharedRandom().Value()), Object().WorldMatrix()); place != Vector3{})
            found = place;
    return found;
}
void EnemyManager::CreateSpawnInBounds(const std::vector<Box>& boxes, const core::IPoolIdentifier& key)
{
    const Quaternion turn = Rotation(0, SharedRandom().Range(0.0f, 360.0f), 0);
    // No free place means no enemy and no word about it; the warning is only for a place that was
    // found and a key for which Pop gave nothing.
    if (const std::optional<Vector3> place = FindEntrance(boxes); place && !Pop(key, *place, turn))
        LogWarning("there is no creature \"" + key.ToString() + "\" in content/enemies.json");
}

// The one way into _spawns, for new enemies and saved ones alike. Null when there is no pool or it
// has nothing for the key.
Ref<SceneObject> EnemyManager::Pop(const core::IPoolIdentifier& key, Vector3 position, Quaternion rotation)
{
    Ref<Spawn> spawn = pool ? pool->Pop<Spawn>(key, position, rotation) : nullptr;
    if (!spawn)
        return nullptr;
    if (Ref<ActorController> actor = spawn->Controller())
    {
        actor->OnActorDeadEvent.Remove(this, &EnemyManager::OnDead); // it may have gone back to its pool alive, and still have this listener
        actor->OnActorDeadEvent.Add(this, &EnemyManager::OnDead);
        actor->SetActive(true);
    }
    spawn->RememberSpawnPosition();
    // Added before the events, so that the number alive which listeners get includes the new one.
    _spawns.push_back(spawn);
    OnSpawnAmountChangedEvent.Raise(SpawnAmountAlive(), SpawnAmountTotal(), true, spawn.Object());
    OnEnemySpawnedEvent.Raise(*spawn);
    return &spawn.Object();
}
// The enemy doesn't count any more, but its body stays.
void EnemyManager::OnDead(ActorController& actor)
{
    actor.OnActorDeadEvent.Remove(this, &EnemyManager::OnDead);
    // Entries whose object is gone are swept out too. The event comes afterwards, with the number
    // already lowered.
    std::erase_if(_spawns, [&](const Ref<Spawn>& spawn) { return !spawn || &spawn.Object() == &actor.Object(); });
    OnSpawnAmountChangedEvent.Raise(SpawnAmountAlive(), SpawnAmountTotal(), false, actor.Object());
}

// ---------------------------------------------------------------- all of them

void EnemyManager::Load(save::DatabaseLocation location)
{
    // Set even without a watchdog. From then on, an EnemySpawnArea that needs saving creates
    // nothing, or its enemies could stand there twice.
    isLoaded = true;
    if (_watchdog)
        _watchdog->Load([this](const std::string& name, int, Vector3 position, Vector3 angles, const Value::List&) { Pop(core::StringPoolIdentifier(name), position, Rotation(angles)); }, location);
}
void EnemyManager::SetAllSpawnsActive(bool active)
{
    if (!active)
        _spawnCoroutine.Stop();
    // Goes through a copy, since switching an actor may call listeners that change _spawns during
    // the loop.
    for (const Ref<Spawn>& spawn : std::vector(_spawns))
        if (Ref<ActorController> actor = spawn ? spawn->Controller() : nullptr)
            actor->SetActive(active);
}
void EnemyManager::ReleaseAll()
{
    StopSpawner();
    // The list is emptied before the first release, so whatever a release sets off finds no
    // half-released enemies in it.
    for (const Ref<Spawn>& spawn : std::exchange(_spawns, {}))
        if (spawn)
            spawn->Release();
}
void EnemyManager::ResetSpawnsPositions()
{
    for (const Ref<Spawn>& spawn : _spawns)
        if (spawn)
        {
            spawn->WarpToSpawnPoint();
            spawn.Object().SetRotation(Rotation(0, SharedRandom().Range(0.0f, 360.0f), 0));
        }
}

// The kinds of enemies follow from the place's seed, but not where they stand.
void EnemySpawnArea::Created()
{
    Ref<EnemyManager> enemies = Game().Enemys;
    if (!enemies || (_needSave && enemies->IsLoaded()))
        return;
    // Made before SharedRandom is exchanged, so the kinds don't depend on the clock that seeds the
    // places.
    SpawnQueue queue = SpawnQueue::OfPlace(_spawnConfigID);
    const interaction::ScopedSaving saving(enemies.Object(), _needSave);
    bool hadLoot = std::exchange(Game().LootManager().IsReserveLoot, _hasLoot);
    // Places and turns are drawn from a generator seeded by the clock. Putting the old one back
    // afterwards lets the shared sequence go on as if nothing had been drawn, so later results
    // from the seed don't shift with the number of enemies.
    Random shared = std::exchange(SharedRandom(), Random(int32_t(DeviceTime().ToLocal().Ticks())));
    enemies->SpawnImmediately(_bounds, std::move(queue));
    SharedRandom() = shared;
    Game().LootManager().IsReserveLoot = hadLoot;
}

}
