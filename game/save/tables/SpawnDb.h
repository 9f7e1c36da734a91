#pragma once
#include "game/save/RowNumber.h"
#include "game/save/tables/LocationDbWrapper.h"

namespace save {

// Creatures in places. They only turn about the vertical axis, by an angle in degrees.
struct SpawnDb
{
    static void GetRecords(const ILocationDataRepository::CreateMethod& createMethod, int location);
    // Returns the new row's number.
    static int AddRecord(std::string_view spawnName, Vector3 position, float angle, int location, std::span<const Value> paramSet);
    // Only the parameters can change, not the position.
    static void UpdateRecord(int id, std::span<const Value> paramSet);
    static void DeleteRecord(int id);
    static void DeleteRecordsByLocation(int location);

    static inline RowNumber rowNumber{"Spawns", "Id"};
};

// The field "rotation" is a single number, the angle.
class SpawnDbWrapper : public LocationDbWrapper<SpawnDb>
{
public:
    static constexpr const char* SPAWN_NAME_FIELD = "spawn_name";
    int64_t AddRecord(const LocationData& data) override;
};

}
