/*
 * Keeps the pieces of the player's house in three tables, for floors, walls and furniture.
 * BuildingTable does what they have in common: it creates a missing table, hands out row numbers
 * and queues the changes. Each kind supplies Statement, which turns a piece's data into SQL, and
 * Load, which reads the rows back as SavedBrick. Both must agree on the order of the parameters,
 * or a piece would come back changed. BuildingDataDb joins the three lists for the whole house.
 */
#include "game/save/tables/BuildingDb.h"
#include "engine/storage/Files.h"
#include "game/save/migrations/MigrationTools.h"
#include "game/save/tables/LocationDbWrapper.h"
#include "game/save/tables/Table.h"

namespace save {

namespace {
// In each pair of formats the places have the same meaning, with {0} as the ID even where it
// stands last. That is why Statement can choose either one and pass the same arguments.
const core::FastFormat addFloor("INSERT INTO BuildingFloor (ID, BuildID, Angle, Cell) VALUES ('{0}', '{1}', '{2}', '{3}');");
const core::FastFormat updateFloor("UPDATE BuildingFloor SET BuildID = '{1}', Angle = '{2}', Cell = '{3}' WHERE ID = '{0}'");
const core::FastFormat addWall("INSERT INTO BuildingWall (ID, BuildID, Angle, Cell_0, Cell_1, Heals) VALUES ('{0}', '{1}', '{2}', '{3}', '{4}', '{5}');");
const core::FastFormat updateWall("UPDATE BuildingWall SET BuildID = '{1}', Angle = '{2}', Cell_0 = '{3}', Cell_1 = '{4}', Heals = '{5}' WHERE ID = '{0}'");
const core::FastFormat addMachine("INSERT INTO BuildingFurniture (ID, BuildID, Angle, Cell, Heals, Guid) VALUES ('{0}', '{1}', '{2}', '{3}', '{4}', '{5}');");
const core::FastFormat updateMachine("UPDATE BuildingFurniture SET BuildID = '{1}', Angle = '{2}', Cell = '{3}', Heals = '{4}', Guid = '{5}' WHERE ID = '{0}'");

using Field = const char*;
int Number(const LocationData& data, Field name) { return int(NumberField(data, name)); }
// Needs the prefix save::, since the plain name means the alias above.
std::string Text(const LocationData& data, Field name) { return save::Field<std::string>(data, name); }
// Returns the parameter as text; `otherwise` when there is none.
std::string Param(const LocationData& data, size_t at, const char* otherwise)
{
    // The list may be shorter than expected: with one parameter, at = 1 fails the test 1 > 1 and
    // gives `otherwise`.
    const Value::List params = ListField(data, BuildingTable::PARAMS_FIELD);
    return params.size() > at ? params[at].ToText() : otherwise;
}
}

// ---------------------------------------------------------------- all kinds of pieces
std::string BuildingTable::Form::Creation() const
{
    // Has no IF NOT EXISTS, so it may only run after a check that the table is missing. The
    // semicolon at the end lets the first rows follow directly.
    return Format("CREATE TABLE '{0}'('ID' INTEGER PRIMARY KEY AUTOINCREMENT, 'BuildID' INTEGER NOT NULL, 'Angle' INTEGER NOT NULL, {1});", name, columns);
}
// The counter is a static member of the derived class, so all objects of one kind share it, and it
// doesn't depend on the derived object, which isn't built yet at this point.
BuildingTable::BuildingTable(const Form& form, RowNumber& rowNumber) : name(form.name), rowNumber(rowNumber)
{
    // COMMIT is appended directly to the resource's text, so the last statement in that text must
    // end with a semicolon.
    DataBaseManager& save = The<DataBaseManager>();
    // The first rows come in the same transaction: a game that is killed in between would never get them.
    if (!HasTable(save.DBConnection(), name))
        save.ExecuteCommandImmediate("BEGIN;" + form.Creation() + ReadResource(form.firstRows) + "COMMIT");
    // Comes last, when the table and its first rows exist in either case.
    rowNumber.Raise(save.DBConnection());
}
// The row's number is known at once. The row itself is written with all other changes of the frame, so that nobody pays for a piece that isn't saved.
int64_t BuildingTable::AddRecord(const LocationData& data)
{
    const int id = rowNumber.Next();
    Queue(Statement(true, id, data));
    return id;
}
// Sets all columns except ID, so the data must describe the whole piece and not just what changed:
// without its parameter, a wall's health would be written as 0.
void BuildingTable::UpdateRecord(const LocationData& data) { Queue(Statement(false, Number(data, ROWID_FIELD), data)); }
void BuildingTable::DeleteRecord(const LocationData& data) { Queue(Format("DELETE FROM {0} WHERE ID = {1}", name, Number(data, ROWID_FIELD))); }
void BuildingTable::DeleteRecordsByLocation(const LocationData&) { Queue(Format("DELETE FROM {0}", name)); }

// ---------------------------------------------------------------- each kind
std::string FloorDb::Statement(bool isNew, int id, const LocationData& data) const
{
    return (isNew ? addFloor : updateFloor).ToString(id, Number(data, BUILDING_ID_FIELD), Number(data, ROTATION_FIELD), Text(data, CELL_FIELD));
}
std::vector<SavedBrick> FloorDb::Load() const
{
    std::vector<SavedBrick> found;
    // The arguments must follow the order of the columns in the query, and their types decide how
    // each column is read. Floors have neither a second cell nor parameters.
    std::function take = [&](int id, int buildId, int angle, std::string cell) { found.push_back({id, buildId, angle, std::move(cell), "", {}}); };
    ReadRows("SELECT ID, BuildID, Angle, Cell FROM BuildingFloor ORDER BY ID", take);
    return found;
}

std::string WallDb::Statement(bool isNew, int id, const LocationData& data) const
{
    return (isNew ? addWall : updateWall)
        .ToString(id, Number(data, BUILDING_ID_FIELD), Number(data, ROTATION_FIELD), Text(data, CELL1_FIELD), Text(data, CELL2_FIELD), Param(data, 0, "0"));
}
std::vector<SavedBrick> WallDb::Load() const
{
    std::vector<SavedBrick> found;
    // Health goes back as parameter 0, where Statement looks for it.
    std::function take = [&](int id, int buildId, int angle, std::string first, std::string second, int health) {
        found.push_back({id, buildId, angle, std::move(first), std::move(second), {health}});
    };
    ReadRows("SELECT ID, BuildID, Angle, Cell_0, Cell_1, Heals FROM BuildingWall ORDER BY ID", take);
    return found;
}

std::string MachineDb::Statement(bool isNew, int id, const LocationData& data) const
{
    // The columns are in the opposite order to the parameters: the parameters {guid, 50} are
    // written as Heals 50 and Guid guid. Heals can't be null, hence the "0" when it is missing.
    return (isNew ? addMachine : updateMachine).ToString(id, Number(data, BUILDING_ID_FIELD), Number(data, ROTATION_FIELD), Text(data, CELL_FIELD), Param(data, 1, "0"), Param(data, 0, ""));
}
std::vector<SavedBrick> MachineDb::Load() const
{
    std::vector<SavedBrick> found;
    std::function take = [&](int id, int buildId, int angle, std::string cell, int health, std::string guid) {
        found.push_back({id, buildId, angle, std::move(cell), "", {std::move(guid), health}});
    };
    // Guid may be null in this table, and IFNULL turns that into an empty text.
    ReadRows("SELECT ID, BuildID, Angle, Cell, Heals, IFNULL(Guid, '') FROM BuildingFurniture ORDER BY ID", take);
    return found;
}

std::vector<SavedBrick> BuildingDataDb::Load() const
{
    std::vector<SavedBrick> all = _floors.Load();
    // The casts give both pointers one type, which the list in braces needs. Each table counts its
    // own IDs, so the same ID can occur once per kind in the result.
    for (const BuildingTable* table : {static_cast<const BuildingTable*>(&_walls), static_cast<const BuildingTable*>(&_machines)})
        std::ranges::move(table->Load(), std::back_inserter(all));
    return all;
}

}
