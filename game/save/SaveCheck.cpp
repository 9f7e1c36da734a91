/*
 * Decides whether a save can be played, and throws a DatabaseError with the fault Damaged when it
 * can't. CheckDatabase looks at the file itself, CheckAgainstCopy compares its columns with those
 * of the copy, and MakePlayable runs the migrations before it checks columns and containers. The
 * list of columns comes from a fresh database in memory, which is made from the template and
 * migrated in the same way. CheckAgainstCopy puts the copy through the other two checks before it
 * refuses a save.
 */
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
    // The 1 ends the check at the first error. A sound database gives the single row "ok".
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
        // When REINDEX merely fails, `found` still holds the first finding, and the save is
        // refused with it below.
        if (error.Fault() != DatabaseFault::Failed)
            throw;
    }
    if (found != "ok")
        Refuse(found);
}

namespace {
// Saves have these tables from the first time at home on.
constexpr BuildingTable::Form house[] = {BuildingTable::Floors, BuildingTable::Walls, BuildingTable::Machines};
bool IsOfHouse(std::string_view table)
{
    return std::any_of(std::begin(house), std::end(house), [&](const BuildingTable::Form& form) { return form.name == table; });
}

struct TableColumn { std::string table, name; };
// All columns that the game uses.
const std::vector<TableColumn>& AllColumns()
{
    static const std::vector<TableColumn> columns = [] {
        Database fresh = Database::InMemory(ReadResource("data.buf"));
        DataBaseRebuilder(fresh).Start();
        // Created here so that their columns are in the list too. MakePlayable accepts a save that
        // lacks such a table as a whole.
        for (const BuildingTable::Form& form : house)
            fresh.Execute(form.Creation());
        std::vector<TableColumn> all;
        for (Row row : fresh.Query("SELECT Made.name, Columns.name FROM sqlite_master Made, pragma_table_info(Made.name) Columns"))
            all.push_back({row.Get<std::string>(0), row.Get<std::string>(1)});
        return all;
    }();
    return columns;
}
// Names the first column that the save lacks of those that it must have; empty when it has them all. SQLite itself finds nothing wrong with a column whose
// name is damaged.
template<class F> std::string Missing(Database& save, F mustHave)
{
    for (const TableColumn& column : AllColumns())
        if (!HasColumn(save, column.table, column.name) && mustHave(column))
            return Format("it lacks the column {1} of the table {0}", column.table, column.name);
    return "";
}
}

void CheckAgainstCopy(Database& save, const std::string& path)
{
    std::string missing;
    try
    {
        // The copy on disk stays as it is: MakePlayable changes what it is given, and therefore
        // gets a duplicate in memory.
        Database file(path, Database::Mode::ReadOnly);
        missing = Missing(save, [&](const TableColumn& column) { return HasColumn(file, column.table, column.name); });
        if (missing.empty())
            return;
        Database copy = Database::InMemory(file.Bytes());
        CheckDatabase(copy);
        MakePlayable(copy);
    }
    catch (const DatabaseError& error) { return LogWarning(Format("the copy of the save can't be used: {0}", error.what())); }
    // Stands outside the try block, where its DatabaseError would be caught and only logged.
    Refuse(missing);
}

void MakePlayable(Database& save)
{
    DataBaseRebuilder(save).Start();
    // Runs after the migrations, which may have added columns. A house table that exists must have
    // all of its columns.
    if (std::string missing = Missing(save, [&](const TableColumn& column) { return !IsOfHouse(column.table) || HasTable(save, column.table); }); !missing.empty())
        Refuse(missing);
    struct Container { const char* key; int leastCells; std::optional<ContainerType> type; };
    // Pockets need at least 1 cell and equipment 7, whatever their type. Mail may have 0 cells,
    // but must be of the type Mail.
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
