/*
 * Fills a place with nature when it is launched: drawn anew, loaded from the database, or loaded
 * and then topped up. The nature settings and areas in the environment manager and the scatterer
 * are shared state. ScatterNature and ScatterUniqueNature set both before they ask for objects, so
 * these steps have to run one after another. Each draws a queue of kinds, hands it to
 * CreateEnviropment and waits a frame. The keepable classes use the same path for new nature and
 * otherwise go through RestoreEnvironment.
 */
#include "game/places/placing/NatureScatterers.h"
#include "engine/base/Random.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/pools/PoolsManager.h"
#include "game/core/times/Age.h"
#include "game/core/tools/RangeList.h"
#include "game/places/KeepableStageManager.h"
#include "game/run/Runner.h"
#include "game/save/PlayerDataDb.h"
#include "game/save/tables/EnvironmentDb.h"
#include "game/world/land/EnviropmentManager.h"
#include "game/world/land/PrefabScatterer.h"

namespace places {

using namespace world;
using core::Game;

COMPONENT(NatureScattererGeneralStageManagerComponent, _nature, _prefabScatterAreas, _uniqueResourcesNature, _uniqueResourcePrefabScatterAreas)
COMPONENT(NatureScattererKeepableStageManagerComponent)
COMPONENT(NatureScattererHomeStageManagerComponent, _resourceRespawnConfig, _prefabRespawnAreas)
COMPONENT(NatureScattererTemporaryStageManagerComponent, keepableObjects)

// ---------------------------------------------------------------- new nature

void NatureScattererGeneralStageManagerComponent::Init(StageManager& stageManager)
{
    StageManagerComponentBase::Init(stageManager);
    // An ordinary restored visit doesn't pass through ScatterNature, so its nature and areas are
    // set here.
    Game().Enviropment->SetNature(_nature);
    Game().Scatterer->SetPrefabScatterAreas(_prefabScatterAreas);
}

NatureScattererGeneralStageManagerComponent::Queue NatureScattererGeneralStageManagerComponent::CreateInitResourceQueue(const NatureSettings& settings)
{
    // The draw is held at 0 or above before the cast, since a negative int would become a huge
    // size_t. A total of 0 gives an empty queue, without even the least amounts.
    size_t total = size_t(std::max(SharedRandom().Range(settings.DensityMin(), settings.DensityMax() + 1), 0));
    if (total == 0)
        return {};
    Queue queue;
    core::RangeList<const NatureObject*> kinds;
    for (const NatureObject& each : settings.ObjectsConfig())
    {
        // The least amounts go in whatever the total is: with a total of 5 and least amounts of 4
        // and 3, the queue holds 7 and nothing more is drawn.
        queue.insert(queue.end(), size_t(std::max(each.MinAmount, 0)), each.Type);
        kinds.Add(each.Weigth, &each);
    }
    // A MaxAmount of 0 sets no limit, even with HasMaxAmount. Counting goes by Type, so entries
    // with the same Type share one count.
    auto isEnough = [&](const NatureObject& kind) {
        return kind.HasMaxAmount && kind.MaxAmount > 0 && std::count(queue.begin(), queue.end(), kind.Type) >= kind.MaxAmount;
    };
    auto isOpen = [&](const NatureObject& kind) { return kind.Weigth > 0 && !isEnough(kind); };
    // A kind that is full stays in the draw, and its picks are thrown away. Without the test for
    // an open kind the loop might never end: with a total of 10 and two kinds limited to 3 and 4,
    // it stops at 7.
    while (queue.size() < total && std::any_of(settings.ObjectsConfig().begin(), settings.ObjectsConfig().end(), isOpen))
        if (const NatureObject* pick = kinds.Evalute(SharedRandom().Value()); !isEnough(*pick))
            queue.push_back(pick->Type);
    std::stable_sort(queue.begin(), queue.end());
    return queue;
}

Routine NatureScattererGeneralStageManagerComponent::Scatter()
{
    if (_nature && !_prefabScatterAreas.empty())
        co_await ScatterNature(_prefabScatterAreas);
    if (_uniqueResourcesNature && !_uniqueResourcePrefabScatterAreas.empty())
        co_await ScatterUniqueNature();
}

Routine NatureScattererGeneralStageManagerComponent::ScatterNature(const std::vector<Box>& prefabScatterAreas)
{
    Game().Enviropment->SetNature(_nature);
    Game().Scatterer->SetPrefabScatterAreas(prefabScatterAreas);
    co_await ScatterEnvironmentObjects(*_nature, nullptr);
}

Routine NatureScattererGeneralStageManagerComponent::ScatterUniqueNature()
{
    Game().Enviropment->SetNature(_uniqueResourcesNature);
    // One queue is drawn for all kinds and then split by kind. What it holds of kinds without an
    // area is not placed.
    Queue queue = CreateInitResourceQueue(*_uniqueResourcesNature), done;
    for (const BoundsForUniqueResource& first : _uniqueResourcePrefabScatterAreas)
    {
        // A kind with several areas is handled once, at its first entry, with all of its areas
        // together.
        if (std::find(done.begin(), done.end(), first.Type) != done.end())
            continue;
        done.push_back(first.Type);
        std::vector<Box> areas;
        // Box takes half sizes, so an Extents of 10 becomes 5 to either side of Center.
        for (const BoundsForUniqueResource& each : _uniqueResourcePrefabScatterAreas)
            if (each.Type == first.Type)
                areas.push_back({each.Center, each.Extents / 2});
        Game().Scatterer->SetPrefabScatterAreas(std::move(areas));
        // This may be empty. It is still passed as a pointer, because a null one would make
        // ScatterEnvironmentObjects draw a new queue of all kinds.
        Queue ofKind(size_t(std::count(queue.begin(), queue.end(), first.Type)), first.Type);
        co_await ScatterEnvironmentObjects(*_uniqueResourcesNature, &ofKind);
    }
}

Routine NatureScattererGeneralStageManagerComponent::ScatterEnvironmentObjects(const NatureSettings& settings, const Queue* resourceQueue)
{
    Game().Enviropment->CreateEnviropment(resourceQueue ? *resourceQueue : CreateInitResourceQueue(settings));
    co_await NextFrame();
}

// ---------------------------------------------------------------- saved nature

KeepableStageManager& NatureScattererKeepableStageManagerComponent::Stage() const { return dynamic_cast<KeepableStageManager&>(*_stageManager); }
bool NatureScattererKeepableStageManagerComponent::IsNeedGenerateNewEnvironment() const { return Stage().NeedGenerateNewEnvironment(); }

Routine NatureScattererKeepableStageManagerComponent::Scatter()
{
    if (!IsNeedGenerateNewEnvironment())
    {
        co_await RestoreEnvironment();
        co_return;
    }
    // The old records go first, so that none of them stays under this location's id beside the new
    // nature.
    save::EnvironmentDb::DeleteRecordsByLocation(int(Stage().DataBaseId()));
    co_await NatureScattererGeneralStageManagerComponent::Scatter();
}
Routine NatureScattererKeepableStageManagerComponent::RestoreEnvironment()
{
    EnviropmentManager& place = *Game().Enviropment;
    Game().Scatterer->Load(Stage().DataBaseId(), *place.LocationSettings(), *place.ObjectGrid());
    co_await NextFrame();
}

Routine NatureScattererHomeStageManagerComponent::RestoreEnvironment()
{
    // Loading has to come first: the respawn queue counts what is active in the pool, and would
    // otherwise replace things that are merely not loaded yet.
    co_await NatureScattererKeepableStageManagerComponent::RestoreEnvironment();
    save::PlayerDataDb& player = The<save::PlayerDataDb>();
    const DateTime today = DeviceTime().ToLocal().Date();
    if (!Game().Runner->IsFirstRun())
    {
        // Only the date counts, not the hour, so a second visit on the same day adds nothing. A
        // visit at night leaves the stored date alone, and the next one by day still gets its
        // respawn.
        if (Stage().StageType() != StageType::Night && today > core::GetPast(player, save::PP::LAST_RESOURSES_RESP_TIME, {}, today).Date())
        {
            Game().Enviropment->CreateEnviropment(CreateRespawnResourceQueue());
            player.SetDateTime(save::PP::LAST_RESOURSES_RESP_TIME, today);
        }
        co_await NextFrame();
        co_return;
    }
    if (_nature && !_prefabScatterAreas.empty())
        co_await ScatterNature(_prefabRespawnAreas);
    if (_uniqueResourcesNature && !_uniqueResourcePrefabScatterAreas.empty())
        co_await ScatterUniqueNature();
    // The first run counts as today's respawn.
    player.SetDateTime(save::PP::LAST_RESOURSES_RESP_TIME, today);
    co_await NextFrame();
}

NatureScattererHomeStageManagerComponent::Queue NatureScattererHomeStageManagerComponent::CreateRespawnResourceQueue() const
{
    Queue queue;
    Ref<core::PoolMonitor> monitor = The<core::PoolsManager>().GetMonitor<core::EnviropmentPool>();
    if (!_resourceRespawnConfig || !monitor)
        return queue;
    for (const NatureObject& each : _resourceRespawnConfig->ObjectsConfig())
    {
        std::optional<std::vector<core::IPoolIdentifier>> ids = Game().Enviropment->Biom()->GetPrefabIDsByType(each.Type);
        if (!ids || ids->empty())
            continue;
        // With a MinAmount of 5 and 3 active objects, 2 are queued. With 7 active it comes to -2,
        // which is raised to 0 before the cast.
        int missing = each.MinAmount;
        for ([[maybe_unused]] core::PoolableObject& there : monitor->GetActiveObjects(*ids))
            missing--;
        queue.insert(queue.end(), size_t(std::max(missing, 0)), each.Type);
    }
    return queue;
}

Routine NatureScattererTemporaryStageManagerComponent::Scatter()
{
    // This happens on restored visits too. A PrefabPlacer that starts then and isn't _recreatable
    // destroys its object instead of placing something.
    for (const Ref<SceneObject>& object : keepableObjects)
        object->SetActive(true);
    co_await NatureScattererKeepableStageManagerComponent::Scatter();
}

}
