#include "game/save/SaveCheck.h"
#include "engine/storage/Files.h"
#include "game/save/ContainerType.h"
#include "game/save/PP.h"
#include "game/save/migrations/DataBaseRebuilder.h"
#include "game/save/migrations/MigrationTools.h"
#include "game/save/tables/BuildingDb.h"

namespace save {

static void Refuse(const std::string& why) { throw DatabaseError(DatabaseFault::Damaged, why); }

void CheckDatabase(Database& save)
{
    if (!HasTable(save, "Player"))
        Refuse("it is no save of this game");
    auto look = [&] { return save.First<std::string>("PRAGMA integrity_check(1)").value_or(""); };
    std::string found;
    try { found = look(); }
    catch (const DatabaseError& error)
    {
        if (error.Fault() != DatabaseFault::Failed)
            throw;
        return; // a newer version of the game may have left something that this one can't check
    }
    if (found == "ok")
        return;
    // Perhaps only an index is damaged, which can be built again from its table.
    try
    {
        save.Execute("REINDEX");
        found = look();
    }
    catch (const DatabaseError& error)
    {
        if (error.Fault() != DatabaseFault::Failed)
            throw;
    }
    if (found != "ok")
        Refuse(found);
}

// Checks that all columns exist. SQLite finds nothing wrong with a damaged name of a column, but the game couldn't find the column.
static void CheckColumns(Database& save)
{
    Database fresh = Database::InMemory(ReadResource("data.buf"));
    DataBaseRebuilder(fresh).Start();
    for (const BuildingTable::Form& house : {BuildingTable::Floors, BuildingTable::Walls, BuildingTable::Machines})
        if (HasTable(save, house.name))                  // from the first time at home on
            fresh.Execute(house.Creation());
    for (Row row : fresh.Query("SELECT Made.name, Columns.name FROM sqlite_master Made, pragma_table_info(Made.name) Columns"))
        if (!HasColumn(save, row.Get<std::string_view>(0), row.Get<std::string_view>(1)))
            Refuse(Format("its table {0} lacks the column {1}", row.Get<std::string_view>(0), row.Get<std::string_view>(1)));
}

void CheckPlayable(Database& save)
{
    CheckColumns(save);
    struct Container { const char* key; int leastCells; std::optional<ContainerType> type; };
    constexpr Container needed[] = {{PP::POCKETS_UUID, 1, {}}, {PP::EQUIPMENT_UUID, 7, {}}, {PP::MAIL_UUID, 0, ContainerType::Mail}};
    for (const auto& [key, leastCells, type] : needed)
    {
        Statement found = save.Query("SELECT Size, ContainerType FROM Container WHERE UUID = ? COLLATE NOCASE", PlayerValue<std::string>(save, key).value_or(""));
        if (!found.Next())
            Refuse(Format("it lacks the container that \"{0}\" names", key));
        try
        {
            if (Column<int>(found.Current(), 0) < leastCells || (type && Column<ContainerType>(found.Current(), 1) != *type))
                Refuse(Format("the container that \"{0}\" names is too small, or another one", key));
        }
        catch (const std::invalid_argument& error) { Refuse(Format("the container that \"{0}\" names can't be read: {1}", key, error.what())); }
    }
}

}
