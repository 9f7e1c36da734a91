#pragma once
#include "game/interaction/watchdogs/PoolWatchdog.h"
#include "game/save/tables/BuildingDb.h"

namespace building {

// Beside the pool of what is built at home: each kind is saved in a table of its own.
class ConstructionPoolWatchdog : public interaction::KeepablePoolWatchdogComponent
{
public:
    void AddClientData(interaction::WatchdogClientComponent& client) override;
    void UpdateClientData(interaction::WatchdogClientComponent& client) override;
    void DeleteClientData(interaction::WatchdogClientComponent& client) override;
    Ref<interaction::WatchdogClientComponent> GetClientFromCache(int64_t) const override { return nullptr; }

protected:
    void AddClientToCache(interaction::WatchdogClientComponent&) override {}
    void RemoveClientFromCache(interaction::WatchdogClientComponent&) override {}

private:
    save::BuildingTable& TableOf(const interaction::WatchdogClientComponent& client);
    std::unique_ptr<save::BuildingDataDb> tables;        // from the first piece on
};

}
