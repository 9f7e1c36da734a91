#pragma once
#include "game/save/RowNumber.h"
#include "game/save/tables/LocationDbWrapper.h"

namespace save {

// Scenery and other things that stand in a place. Rotations are in degrees.
struct EnvironmentDb
{
    static void GetRecords(const ILocationDataRepository::CreateMethod& createMethod, int location);
    // Returns the new row's number.
    static int AddRecord(std::string_view prefab, Vector3 position, Vector3 rotation, int location, std::span<const Value> paramSet);
    // Only the parameters can change: things never move.
    static void UpdateRecord(int id, std::span<const Value> paramSet);
    static void DeleteRecord(int id);
    static void DeleteRecordsByLocation(int location);

    static inline RowNumber rowNumber{"Environment", "Id"};
};

// The field "rotation" is a vector.
class EnvironmentDbWrapper : public LocationDbWrapper<EnvironmentDb>
{
public:
    static constexpr const char* PREFAB_NAME_FIELD = "prefab_name";
    int64_t AddRecord(const LocationData& data) override;
};

}
