/*
 * Follows a pool's active count and has the client on an object make its model when it comes out
 * and hand it back when it returns. The saving kind also ties the client to its row. Load walks
 * the rows of a place, and ProccessRecord lays one row's values in `pending` while the callback
 * takes an object out. The pool's event then leads to ConstructPoolObject, which picks them up. So
 * the callback must pop the object before it returns.
 */
#include "game/interaction/watchdogs/PoolWatchdog.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/player/loot/LootManager.h"

namespace interaction {

using save::DatabaseLocation;

COMPONENT(PoolWatchdogComponentBase)
COMPONENT(KeepablePoolWatchdogComponent)

void KeepablePoolWatchdogComponent::SetNeedSaveData(bool value)
{
    // The loot manager's switch follows the latest call, whichever watchdog it was made on.
    _needSaveData = value;
    if (Ref<core::CurrentGame> game = core::Dependency::Get<core::CurrentGame>())
        game->LootManager().UseSaveableRepository = value;
}

// ---- every watchdog
void PoolWatchdogComponentBase::Enabled() { _pool->ActiveCountChangedEvent.Add(this, &PoolWatchdogComponentBase::OnActiveCountChanged); }
void PoolWatchdogComponentBase::Disabled()
{
    if (_pool)
        _pool->ActiveCountChangedEvent.Remove(this, &PoolWatchdogComponentBase::OnActiveCountChanged);
}
void PoolWatchdogComponentBase::OnActiveCountChanged(bool isAdded, core::PoolableObject& poolableObject, const core::IPoolIdentifier& poolIdentifier)
{
    // Objects without a client pass through the pool unnoticed.
    Ref<WatchdogClientComponent> client = poolableObject.Object().Get<WatchdogClientComponent>();
    if (client && isAdded)
        ConstructPoolObject(poolIdentifier, *client);
    else if (client)
        DeconstructPoolObject(*client);
}
void PoolWatchdogComponentBase::ConstructPoolObject(const core::IPoolIdentifier& poolIdentifier, WatchdogClientComponent& client)
{
    if (const Value::List* data = poolIdentifier.Data())
        client.DefaultWithParams(*data);
    else
        client.Default();
}

// ---- watchdogs that also save
void KeepablePoolWatchdogComponent::Load(const CreateCallback& createCallback, DatabaseLocation newLocation)
{
    location = newLocation;
    if (repository)
        repository->GetRecords([&](const std::string& prefabName, int dataBaseId, Vector3 position, Vector3 rotation, const Value::List& data) {
            ProccessRecord(prefabName, dataBaseId, position, rotation, data, createCallback);
        }, int(location));
}
void KeepablePoolWatchdogComponent::ProccessRecord(const std::string& prefabName, int dataBaseId, Vector3 position, Vector3 rotation, const Value::List& data, const CreateCallback& createCallback)
{
    // Holds a reference to `data`, not a copy. That is enough because `pending` is emptied before
    // this method returns, even when the callback throws.
    pending.emplace(dataBaseId, data);
    try { createCallback(prefabName, dataBaseId, position, rotation, data); }
    catch (...) { LogFailure(Life(), "the return of " + prefabName); }
    pending.reset(); // also when no object took it: it must not go to the next one
}

void KeepablePoolWatchdogComponent::ConstructPoolObject(const core::IPoolIdentifier& poolIdentifier, WatchdogClientComponent& client)
{
    // Set before the model is made, since handing it out below can already change it and so call
    // for an update.
    client.UpdateDataCallback = {this, &KeepablePoolWatchdogComponent::UpdateClientData};
    client.DeleteDataCallback = {this, &KeepablePoolWatchdogComponent::DeleteClientData};
    // The exchange empties `pending` at once, so a second object popped by the same callback
    // counts as new. For row 7 the first object gets Restore(7, ...), and the second gets a
    // default model. While saving is off, `pending` is not looked at.
    if (std::optional<WatchdogableObjectData> record = _needSaveData ? std::exchange(pending, std::nullopt) : std::nullopt)
        client.Restore(record->DataBaseId, record->Data);
    else
        PoolWatchdogComponentBase::ConstructPoolObject(poolIdentifier, client);
    // A restored object already has its row id and is not added again. A new one has -1 and gets a
    // row here, unless the mode is SaveOnRequest.
    if (_needSaveData && _mode == SaveDataMode::SaveOnCreate && client.DataBaseRowId() == -1)
        AddClientData(client);
    AddClientToCache(client);
}
void KeepablePoolWatchdogComponent::DeconstructPoolObject(WatchdogClientComponent& client)
{
    // The client keeps its own model through CleanUp, so its row id can still be read for the
    // cache.
    client.CleanUp();
    RemoveClientFromCache(client); // its row was deleted when the object went back to its pool
}

// `before` is read from `watchdog`, so the order of the two members in the class matters. Scopes
// can nest, as the inner one gives back the outer one's value.
ScopedSaving::ScopedSaving(SceneObject& pool, bool isSaved) : watchdog(pool.Get<KeepablePoolWatchdogComponent>()), before(watchdog && watchdog->NeedSaveData())
{
    if (watchdog)
        watchdog->SetNeedSaveData(isSaved);
}
ScopedSaving::~ScopedSaving()
{
    if (watchdog)
        watchdog->SetNeedSaveData(before);
}

}
