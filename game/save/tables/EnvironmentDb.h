#pragma once
#include "game/save/RowNumber.h"
#include "game/save/tables/ILocationDataRepository.h"

namespace save {

// Scenery and other things that stand in a place. Rotations are in degrees.
struct EnvironmentDb
{
    static void GetRecords(const ILocationDataRepository::CreateMethod& createMethod, int location);
    // Gives the new row's number.
    static int AddRecord(std::string_view prefab, Vector3 position, Vector3 rotation, int location, std::span<const Value> paramSet);
    // Where it stands never changes.
    static void UpdateRecord(int id, std::span<const Value> paramSet);
    static void DeleteRecord(int id);
    static void DeleteRecordsByLocation(int location);

    static inline RowNumber rowNumber{"Environment", "Id"};
};

// Its fields: "rowid", "prefab_name", "position", "rotation" (degrees), "location" and "params" (a list, or none).
class EnvironmentDbWrapper : public ILocationDataRepository
{
public:
    static constexpr const char *ROWID_FIELD = "rowid", *PREFAB_NAME_FIELD = "prefab_name", *POSITION_FIELD = "position",
                                *ROTATION_FIELD = "rotation", *LOCATION_FIELD = "location", *PARAMS_FIELD = "params";

    void GetRecords(const CreateMethod& createMethod, int location) override { EnvironmentDb::GetRecords(createMethod, location); }
    int64_t AddRecord(const LocationData& data) override;
    void UpdateRecord(const LocationData& data) override;
    void DeleteRecord(const LocationData& data) override;
    void DeleteRecordsByLocation(const LocationData& data) override;
};

}
