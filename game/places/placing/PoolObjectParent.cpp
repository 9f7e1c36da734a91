/*
 * Keeps a group of pooled objects that are switched on and off together with their parent.
 * Associate takes in a newly placed object and, in a place that is saved, writes a record with the
 * group's _guid. After a restart, FindMembers reads these records and looks the objects up in
 * their pools by row number. Both ways end in Join, and ShowMembers drops stale members before it
 * switches the rest.
 */
#include "game/places/placing/PoolObjectParent.h"
#include "game/actors/ActorController.h"
#include "game/actors/enemies/Spawn.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/pools/Pools.h"
#include "game/core/pools/PoolsManager.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/interaction/watchdogs/PoolWatchdog.h"
#include "game/places/GeneralStageManager.h"
#include "game/save/tables/EntitysDb.h"

namespace places {

using namespace core;
using save::EntityDbType;
using save::EntitysDb;

// The saved records name their group by _guid alone. If it changes, the group no longer finds the
// members recorded before.
COMPONENT(PoolObjectParent, _guid)

void PoolObjectParent::NewGuid() { _guid = Guid::New().ToText(); }

// Gives null while the application quits, so that Game() isn't touched then.
static Ref<world::StageManager> CurrentStage()
{
    return CurrentGame::IsApplicationQuitting() ? nullptr : Game().StageManager;
}

void PoolObjectParent::Associate(interaction::WatchdogClientComponent& wdClient)
{
    auto* stage = dynamic_cast<GeneralStageManager*>(CurrentStage().Get());
    // A row of -1 means that there is nothing in the database to refer to. Such an object still
    // joins, but only until the restart.
    int64_t row = wdClient.DataBaseRowId();
    if (stage && stage->IsSaveableStage() && row != -1)
    {
        // The type also tells FindMembers which pool to search, so the two must agree.
        EntityDbType type = wdClient.Object().Get<actors::Spawn>() ? EntityDbType::SPN : EntityDbType::ENV;
        EntitysDb::DeleteRecords(row, type); // the record of a former object with the same row number may be left, and there can't be two
        EntitysDb::AddRecord(row, type, PARAM, _guid);
    }
    Join(wdClient);
}

// Looks for the saved members now, and again when the launch is complete: some come back only then.
void PoolObjectParent::Started()
{
    if (Ref<world::StageManager> stage = CurrentStage())
        stage->OnLaunchCompleteEvent.Add(this, &PoolObjectParent::FindMembers);
    // Searching twice makes no duplicates, since Join replaces the entry of a client it already
    // has.
    FindMembers();
}
template<class Pool> static Ref<interaction::WatchdogClientComponent> FindClient(int64_t row)
{
    Ref<Pool> pool = The<PoolsManager>().GetPool<Pool>();
    Ref<interaction::KeepablePoolWatchdogComponent> watchdog = pool ? pool.Object().template Get<interaction::KeepablePoolWatchdogComponent>() : nullptr;
    return watchdog ? watchdog->GetClientFromCache(row) : nullptr;
}
void PoolObjectParent::FindMembers()
{
    EntitysDb::GetRecordsByParamName([this](int64_t row, EntityDbType type, const std::string&, const std::string& group) {
        if (group != _guid)
            return;
        Ref<interaction::WatchdogClientComponent> client;
        if (type == EntityDbType::SPN)
            client = FindClient<EnemyPool>(row);
        if (type == EntityDbType::ENV)
            client = FindClient<EnviropmentPool>(row);
        if (client)
            Join(*client);
    }, PARAM);
}

bool PoolObjectParent::Member::IsHere() const
{
    // A pooled object can return as something else with the same client, so the model is compared
    // too. The weak pointer doesn't keep the old model alive.
    if (!client || !client->PObject() || client->Model() != life.lock())
        return false;
    auto* health = client->Model() ? client->Model()->GetElement<interaction::IDamageableInteractionModelElement>() : nullptr;
    return !health || !health->IsDead();
}
void PoolObjectParent::Join(interaction::WatchdogClientComponent& client)
{
    std::erase_if(_poolObjects, [&](const Member& member) { return member.client.Get() == &client; });
    _poolObjects.push_back({client, client.Model()});
    // What joins a hidden group is hidden at once. Nothing is switched on here.
    if (!Object().IsActive())
        client.Object().SetActive(false);
}
void PoolObjectParent::ShowMembers(bool value)
{
    // Must come before the switching: otherwise hiding the group could switch off an object that
    // has since been reused elsewhere.
    std::erase_if(_poolObjects, [](const Member& member) { return !member.IsHere(); });
    for (const Member& member : std::vector(_poolObjects)) // a copy, since an object that is switched on may add others
    {
        // Checked again, because switching on an earlier member may have removed this one.
        if (member.client)
            member.client.Object().SetActive(value);
        if (Ref<actors::ActorController> actor = value && member.client ? member.client.Object().Get<actors::ActorController>() : nullptr)
            actor->SetActive(true);
    }
}

}
