#pragma once
#include "game/core/pools/ObjectPoolBase.h"
#include "game/interaction/watchdogs/WatchdogClientComponent.h"
#include "game/save/DatabaseLocation.h"
#include "game/save/tables/ILocationDataRepository.h"

namespace interaction {

// Stands beside a pool. Lets the WatchdogClientComponent of each object that comes out make its model.
class PoolWatchdogComponentBase : public Component
{
protected:
    void Created() override { _pool = Object().Get<core::ObjectPoolBase>(); }
    void Enabled() override;
    void Disabled() override;
    virtual void ConstructPoolObject(const core::IPoolIdentifier& poolIdentifier, WatchdogClientComponent& client);
    virtual void DeconstructPoolObject(WatchdogClientComponent& client) { client.CleanUp(); }

private:
    Ref<core::ObjectPoolBase> _pool;
    void OnActiveCountChanged(bool isAdded, core::PoolableObject& poolableObject, const core::IPoolIdentifier& poolIdentifier);
};

enum class SaveDataMode { SaveOnCreate, SaveOnRequest };

// Also saves the objects: keeps a row for each of them, and brings them back when their place is loaded.
class KeepablePoolWatchdogComponent : public PoolWatchdogComponentBase
{
public:
    // Has to take the saved object out of the pool again. The rotation is in degrees.
    using CreateCallback = std::function<void(const std::string& prefabName, int dataBaseId, Vector3 position, Vector3 rotation, const Value::List& data)>;

    // Whether objects that come out from now on are saved, with what lies in them.
    bool NeedSaveData() const { return _needSaveData; }
    void SetNeedSaveData(bool value);
    void SetMode(SaveDataMode mode) { _mode = mode; }
    // The place to which the objects belong.
    save::DatabaseLocation Location() const { return location; }
    void SetLocation(save::DatabaseLocation value) { location = value; }
    // Where the rows are kept. Without a repository nothing is saved.
    void SetRepository(std::unique_ptr<save::ILocationDataRepository> value) { repository = std::move(value); }

    // Brings back all saved objects of a place.
    void Load(const CreateCallback& createCallback, save::DatabaseLocation newLocation);
    // Brings back one object: the first that the callback takes out of the pool.
    void ProccessRecord(const std::string& prefabName, int dataBaseId, Vector3 position, Vector3 rotation, const Value::List& data, const CreateCallback& createCallback);

    virtual void AddClientData(WatchdogClientComponent& client) = 0;
    virtual void UpdateClientData(WatchdogClientComponent& client) = 0;
    virtual void DeleteClientData(WatchdogClientComponent& client) = 0;
    // The object of a saved row, or none.
    virtual Ref<WatchdogClientComponent> GetClientFromCache(int64_t dataBaseRowId) const = 0;

protected:
    save::ILocationDataRepository* Repository() const { return repository.get(); }
    virtual void AddClientToCache(WatchdogClientComponent& client) = 0;
    virtual void RemoveClientFromCache(WatchdogClientComponent& client) = 0;
    void ConstructPoolObject(const core::IPoolIdentifier& poolIdentifier, WatchdogClientComponent& client) override;
    void DeconstructPoolObject(WatchdogClientComponent& client) override;

private:
    struct WatchdogableObjectData { int DataBaseId; const Value::List& Data; };
    bool _needSaveData = false;
    save::DatabaseLocation location{};
    std::unique_ptr<save::ILocationDataRepository> repository;
    SaveDataMode _mode = SaveDataMode::SaveOnCreate;
    std::optional<WatchdogableObjectData> pending;       // the saved values of the object that is being brought back
};

// As long as this exists, it decides whether what comes out of a pool is saved. Then that is as before. Has no effect on a pool without a watchdog.
class ScopedSaving
{
public:
    ScopedSaving(SceneObject& pool, bool isSaved);
    ~ScopedSaving();
    ScopedSaving(const ScopedSaving&) = delete;
    ScopedSaving& operator=(const ScopedSaving&) = delete;

private:
    const Ref<KeepablePoolWatchdogComponent> watchdog;
    const bool before;
};

}
