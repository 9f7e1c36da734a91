#pragma once
#include "game/interaction/watchdogs/PoolWatchdog.h"
#include "game/save/tables/BuildingDb.h"

namespace building {

// Saves the pieces of the construction pool. Floors, walls and furniture have a table each.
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
    std::unique_ptr<save::BuildingDataDb> tables;        // made for the first piece
};

}
