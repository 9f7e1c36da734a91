#pragma once
#include "game/save/RowNumber.h"
#include "game/save/tables/ILocationDataRepository.h"

namespace save {

// A piece of the player's house as it was saved. Cells are texts such as "3:-1"; walls stand between two.
struct SavedBrick
{
    int ID = 0, BuildID = 0, Angle = 0;
    std::string Cell, SecondCell;
    Value::List Params;
};

// A table with the house's pieces of one kind. When the table is missing, it is created with the pieces that a new home has.
class BuildingTable : public ILocationDataRepository
{
public:
    struct Form
    {
        const char* name;
        const char* columns;                             // beside "ID", "BuildID" and "Angle"
        const char* firstRows;                           // a resource
        std::string Creation() const;
    };
    static constexpr Form Floors{"BuildingFloor", "'Cell' TEXT NOT NULL", "floorInit"};
    static constexpr Form Walls{"BuildingWall", "'Cell_0' TEXT NOT NULL, 'Cell_1' TEXT NOT NULL, 'Heals' INTEGER NOT NULL", "wallInit"};
    static constexpr Form Machines{"BuildingFurniture", "'Cell' TEXT NOT NULL, 'Heals' INTEGER NOT NULL, 'Guid' TEXT", "furnitureInit"};

    static constexpr const char *ROWID_FIELD = "id", *BUILDING_ID_FIELD = "config_id", *CELL_FIELD = "cell", *CELL1_FIELD = "cell1", *CELL2_FIELD = "cell2", *ROTATION_FIELD = "rotation",
                                *PARAMS_FIELD = "params";

    // Reads the pieces in the order in which they were built. Rows that can't be read are left out, but not deleted.
    virtual std::vector<SavedBrick> Load() const = 0;

    // Does nothing: home calls Load instead.
    void GetRecords(const CreateMethod&, int) override {}
    int64_t AddRecord(const LocationData& data) override;
    void UpdateRecord(const LocationData& data) override;
    void DeleteRecord(const LocationData& data) override;
    // Deletes all rows, since there is only one home.
    void DeleteRecordsByLocation(const LocationData&) override;

protected:
    BuildingTable(const Form& form, RowNumber& rowNumber);
    virtual std::string Statement(bool isNew, int id, const LocationData& data) const = 0;

private:
    const char* const name;
    RowNumber& rowNumber;
};

class FloorDb : public BuildingTable
{
public:
    FloorDb() : BuildingTable(Floors, rowNumber) {}
    std::vector<SavedBrick> Load() const override;

private:
    std::string Statement(bool isNew, int id, const LocationData& data) const override;
    static inline RowNumber rowNumber{Floors.name, "ID"};
};

// Walls, windows, doors and ruins. Their parameter is their health.
class WallDb : public BuildingTable
{
public:
    WallDb() : BuildingTable(Walls, rowNumber) {}
    std::vector<SavedBrick> Load() const override;

private:
    std::string Statement(bool isNew, int id, const LocationData& data) const override;
    static inline RowNumber rowNumber{Walls.name, "ID"};
};

// Machines and furniture. Their parameters are a Guid, such as that of their container, and their health or the number of orders that they take.
class MachineDb : public BuildingTable
{
public:
    MachineDb() : BuildingTable(Machines, rowNumber) {}
    std::vector<SavedBrick> Load() const override;

private:
    std::string Statement(bool isNew, int id, const LocationData& data) const override;
    static inline RowNumber rowNumber{Machines.name, "ID"};
};

// The tables of the whole house.
struct BuildingDataDb
{
    FloorDb _floors;
    WallDb _walls;
    MachineDb _machines;
    // Pieces that carry others come first: floors, then walls, then furniture.
    std::vector<SavedBrick> Load() const;
};

}
