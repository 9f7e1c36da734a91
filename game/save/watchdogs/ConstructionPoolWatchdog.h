#pragma once
#include "game/save/tables/BuildingDb.h"
#include "game/save/watchdogs/PoolWatchdog.h"

namespace save {

// Beside the pool of what is built at home: each kind is saved in a table of its own.
class ConstructionPoolWatchdog : public KeepablePoolWatchdogComponent
{
public:
    void AddClientData(WatchdogClientComponent& client) override;
    void UpdateClientData(WatchdogClientComponent& client) override;
    void DeleteClientData(WatchdogClientComponent& client) override;
    Ref<WatchdogClientComponent> GetClientFromCache(int64_t) const override { return nullptr; }

protected:
    void AddClientToCache(WatchdogClientComponent&) override {}
    void RemoveClientFromCache(WatchdogClientComponent&) override {}

private:
    BuildingTable& TableOf(const WatchdogClientComponent& client);
    std::unique_ptr<BuildingDataDb> tables;              // from the first piece on
};

}
