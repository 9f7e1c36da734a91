/*
 * Declares the watchdogs that save things row by row. The base does the saving and the lookup by
 * row number. A subclass says which table it uses, through Created, EntityType and NameField, and
 * in what form a rotation is stored, through RotationOf.
 */
#pragma once
#include "game/interaction/watchdogs/PoolWatchdog.h"
#include "game/save/tables/EntitysDb.h"

namespace things {

// Saves in a table that has a row for each thing of each place.
class LocationPoolWatchdog : public interaction::KeepablePoolWatchdogComponent
{
public:
    void AddClientData(interaction::WatchdogClientComponent& client) override;
    void UpdateClientData(interaction::WatchdogClientComponent& client) override;
    void DeleteClientData(interaction::WatchdogClientComponent& client) override;
    Ref<interaction::WatchdogClientComponent> GetClientFromCache(int64_t dataBaseRowId) const override;
    // The type of its rows in EntitysDb.
    virtual save::EntityDbType EntityType() const = 0;

protected:
    void AddClientToCache(interaction::WatchdogClientComponent& client) override;
    void RemoveClientFromCache(interaction::WatchdogClientComponent& client) override;
    // Must name a field of the table that Created has set, since AddClientData writes the thing's
    // ID under it.
    virtual const char* NameField() const = 0;
    virtual Value RotationOf(const SceneObject& object) const = 0;

private:
    save::LocationData Fields(interaction::WatchdogClientComponent& client) const;
    // Holds only clients that have a row, so -1 is never a key.
    std::unordered_map<int64_t, Ref<interaction::WatchdogClientComponent>> _dbId2WatchdogClientCache;
};

class EnemyPoolWatchdog : public LocationPoolWatchdog
{
    void Created() override;
    save::EntityDbType EntityType() const override { return save::EntityDbType::SPN; }
    const char* NameField() const override;
    // Only the turn about y is kept; a tilt isn't saved.
    Value RotationOf(const SceneObject& object) const override { return object.Angles().y; }
};
class EnviropmentPoolWatchdog : public LocationPoolWatchdog
{
    void Created() override;
    save::EntityDbType EntityType() const override { return save::EntityDbType::ENV; }
    const char* NameField() const override;
    Value RotationOf(const SceneObject& object) const override { return object.Angles(); }
};

}
