/*
 * Declares pools that save things with their place, name and rotation, and finds a client again by
 * the id of its row. The base class does the work on rows and cache, and leaves open what differs
 * between tables: the type under which parameters stand, the name field and the form of the
 * rotation. Enemies and the environment fill these in.
 */
#pragma once
#include "game/save/tables/EntitysDb.h"
#include "game/save/watchdogs/PoolWatchdog.h"

namespace save {

// Saves in a table that has a row for each thing of each place.
class LocationPoolWatchdog : public KeepablePoolWatchdogComponent
{
public:
    void AddClientData(WatchdogClientComponent& client) override;
    void UpdateClientData(WatchdogClientComponent& client) override;
    void DeleteClientData(WatchdogClientComponent& client) override;
    Ref<WatchdogClientComponent> GetClientFromCache(int64_t dataBaseRowId) const override;
    // What the parameters of its rows stand under.
    virtual EntityDbType EntityType() const = 0;

protected:
    void AddClientToCache(WatchdogClientComponent& client) override;
    void RemoveClientFromCache(WatchdogClientComponent& client) override;
    virtual const char* NameField() const = 0;
    virtual Value RotationOf(const SceneObject& object) const = 0;

private:
    LocationData Fields(WatchdogClientComponent& client) const;
    std::unordered_map<int64_t, Ref<WatchdogClientComponent>> _dbId2WatchdogClientCache;
};

class EnemyPoolWatchdog : public LocationPoolWatchdog
{
    void Created() override;
    EntityDbType EntityType() const override { return EntityDbType::SPN; }
    const char* NameField() const override;
    // One number, the angle about y; an enemy's x and z angles aren't passed on.
    Value RotationOf(const SceneObject& object) const override { return object.Angles().y; }
};
class EnviropmentPoolWatchdog : public LocationPoolWatchdog
{
    void Created() override;
    EntityDbType EntityType() const override { return EntityDbType::ENV; }
    const char* NameField() const override;
    // The whole of Angles(), so a reader of these rows can't expect the single number that
    // EnemyPoolWatchdog gives.
    Value RotationOf(const SceneObject& object) const override { return object.Angles(); }
};

}
