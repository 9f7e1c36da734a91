#pragma once
#include "game/save/RowNumber.h"
#include "game/save/tables/ILocationDataRepository.h"

namespace save {

// Creatures that are in a place. They only turn about the vertical axis, by an angle in degrees.
struct SpawnDb
{
    static void GetRecords(const ILocationDataRepository::CreateMethod& createMethod, int location);
    // Gives the new row's number.
    static int AddRecord(std::string_view spawnName, Vector3 position, float angle, int location, std::span<const Value> paramSet);
    // Where it appeared never changes.
    static void UpdateRecord(int id, std::span<const Value> paramSet);
    static void DeleteRecord(int id);
    static void DeleteRecordsByLocation(int location);

    static inline RowNumber rowNumber{"Spawns", "Id"};
};

// Its fields: "rowid", "spawn_name", "position", "rotation" (one angle), "location" and "params" (a list, or none).
class SpawnDbWrapper : public ILocationDataRepository
{
public:
    static constexpr const char *ROWID_FIELD = "rowid", *SPAWN_NAME_FIELD = "spawn_name", *POSITION_FIELD = "position",
                                *ROTATION_FIELD = "rotation", *LOCATION_FIELD = "location", *PARAMS_FIELD = "params";

    void GetRecords(const CreateMethod& createMethod, int location) override { SpawnDb::GetRecords(createMethod, location); }
    int64_t AddRecord(const LocationData& data) override;
    void UpdateRecord(const LocationData& data) override;
    void DeleteRecord(const LocationData& data) override;
    void DeleteRecordsByLocation(const LocationData& data) override;
};

}
