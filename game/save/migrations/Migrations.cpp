/*
 * Lists the steps that bring a save's SQLite tables into the form that the game reads. A step has
 * a name, a guard that asks the save whether the step is needed, and a rebuild that changes it.
 * Small functions build the guards from the name of a table, index, column or key, or from a
 * query, and Run turns plain SQL into a rebuild; longer work is left to the functions of
 * MigrationTools.h. The steps share nothing but the connection that they are given. Their order
 * matters, since later statements use tables, columns and indexes that earlier entries make.
 */
#include "game/core/tools/AppVersion.h"
#include "game/save/ContainerType.h"
#include "game/save/migrations/DataBaseRebuilder.h"
#include "game/save/migrations/MigrationTools.h"

namespace save {

namespace {
using Guard = std::function<bool(Database&)>;
using Rebuild = std::function<void(Database&)>;

// For steps that have no cheap test. Such a step must do no harm when it is repeated on a save
// that is already in order, as DROP TABLE IF EXISTS or a DELETE that finds no rows.
bool Always(Database&) { return true; }
// Keeps the pointer and not a copy of the text, as do the other guards here, so the argument has
// to outlive the guard. String literals do.
Guard NoTable(const char* name) { return [name](Database& save) { return !HasTable(save, name); }; }
// Compares the exact name, so an index that does the same work under another name doesn't count.
Guard NoIndex(const char* name) { return [name](Database& save) { return !HasIndex(save, name); }; }
// Is also true when the whole table is missing, because then no column is found. So a step that
// creates the table must stand before the one that alters it, as with Spawns: ALTER TABLE would
// fail without it.
Guard NoColumn(const char* table, const char* name) { return [table, name](Database& save) { return !HasColumn(save, table, name); }; }
// Tests for the row and not for its value: a key that holds 0 or an empty text counts as present,
// and the step is skipped.
Guard NoPlayerValue(const char* key) { return [key](Database& save) { return !HasPlayerValue(save, key); }; }
// Whether the query's result is anything but 0.
Guard Finds(const char* query) { return [query](Database& save) { return Scalar<int>(save, query).value_or(0) != 0; }; }
// Suits steps that leave a mark. V122FixItemDurability counts the durFix rows: 0 makes this true,
// then the rebuild inserts one, and from then on the count of 1 makes it false.
Guard FindsNone(const char* query) { return [query](Database& save) { return !Finds(query)(save); }; }
// The lambda keeps its own copy of the text, because MendBoxes passes the temporary result of
// Format, which is gone long before the rebuild runs. The text may hold several statements,
// separated by semicolons.
Rebuild Run(std::string statements) { return [statements](Database& save) { save.Execute(statements); }; }

// Turns the old table HomeLocation into Environment, which can hold the things of more than one
// place. Its guard also lets it run when Environment alone exists; then no statement here changes
// anything.
void MakeEnvironment(Database& save)
{
    // The case with both tables has to come first, since a rename to a name that is taken would
    // fail. Environment wins there, and the rows of HomeLocation are dropped without being copied.
    // When only HomeLocation exists, its rows are kept and all get the place '100', the same Id
    // that V019AlterLocationsAddIdDBR gives to home.
    if (HasTable(save, "HomeLocation") && HasTable(save, "Environment"))
        save.Execute("DROP TABLE HomeLocation");
    else if (HasTable(save, "HomeLocation"))
        save.Execute("ALTER TABLE HomeLocation RENAME TO Environment; ALTER TABLE Environment ADD COLUMN 'Location' TEXT; UPDATE Environment SET Location = '100'");
    // Has no effect after either branch above, since Environment exists by then.
    save.Execute("CREATE TABLE IF NOT EXISTS Environment ( 'Id' INTEGER PRIMARY KEY AUTOINCREMENT, 'Prefabs' TEXT NOT NULL, 'Value' TEXT NOT NULL, 'Angle' TEXT NOT NULL, 'Params' TEXT NOT NULL, 'Location' TEXT);");
}

// Gives "0" when the save has no version row, so that there is still a version to compare.
// V019AddUniqueIndexToEntitysTableDBR deletes the other rows of Entitys but spares the first
// version row, so this still finds it afterwards.
std::string StoredVersion(Database& save) { return Scalar<std::string>(save, "SELECT Value FROM Entitys WHERE ParamName = 'Version' AND EntityType = 'SYS'").value_or("0"); }
}

// Stands apart from the list below, which has no entry that creates Entitys although several of
// its entries read or change that table. So this one has to be applied before them. The new table
// starts with a single row, the version '1.0' under EntityId 0, which is the row that
// UpdateVersionDBR later replaces.
const Migration V018AddEntitysTableDBR = {"V018AddEntitysTableDBR", NoTable("Entitys"), Run(
    "CREATE TABLE [Entitys]([EntityId] INT NOT NULL, [EntityType] VARCHAR(3) NOT NULL, [ParamName] VARCHAR(16) NOT NULL, [Value] TEXT NOT NULL);"
    "INSERT INTO Entitys VALUES (0, 'SYS', 'Version', '1.0')")};

// Builds the list at the first call and returns the same one from then on, so the reference stays
// valid until the program ends. To add a step, put it behind those whose tables or columns it
// uses, and give it a guard that turns false once its work is done, or statements that can be
// repeated.
const std::vector<Migration>& Migrations()
{
    // Some entries depend on earlier ones. V019FixEntitysDataDBR reads Spawns.Id, which
    // V019AlterSpawnsAddIdDBR adds. V117FixQuestsRecordDBR wants a quests value of exactly 12
    // bytes and so stands before NameQuests, which takes any length. MendBoxes must correct the
    // sizes before AddLostCells counts up to the largest one. AddLostCells also needs the index
    // I2C, by which INSERT OR IGNORE skips cells that exist: a box of Size 3 with cells 0 and 2
    // has 2 rows, 3 > 2 starts the step, and only cell 1 is added.
    static const std::vector<Migration> migrations = {
        {"V018RemoveGlobalSettingsTablesDBR", Always, Run(
            "DROP TABLE IF EXISTS 'GlobalSettingsDebug'; DROP TABLE IF EXISTS 'GlobalSettingsRelease'")},
        {"V018HomeLocationTableToEnvironmentTableDBR", Finds("SELECT COUNT(*) FROM sqlite_master WHERE name IN ('HomeLocation', 'Environment')"), MakeEnvironment},
        {"V018AddSpawnTableDBR", NoTable("Spawns"), Run(
            "CREATE TABLE [Spawns]([Name] VARCHAR(32) NOT NULL,[Position] VARCHAR(24) NOT NULL,[Angle] VARCHAR(24) NOT NULL,[Location] VARCHAR(16) NOT NULL,[Params] VARCHAR(132));")},
        {"V018AddLocationsTableDBR", NoTable("Locations"), AddLocations},
        {"V018CreateContainerToLocationTableDBR", NoTable("ContainerToLocation"), Run(
            "CREATE TABLE [ContainerToLocation]([UUID] VARCHAR(36) NOT NULL, [Location] INT NOT NULL);")},

        {"V019AlterSpawnsAddIdDBR", NoColumn("Spawns", "Id"), Run(
            "ALTER TABLE Spawns RENAME TO _temp_table_;"
            "CREATE TABLE [Spawns]([Id] INTEGER PRIMARY KEY AUTOINCREMENT,[Name] VARCHAR(32) NOT NULL,[Position] VARCHAR(24) NOT NULL,[Angle] VARCHAR(24) NOT NULL,[Location] VARCHAR(16) NOT NULL,[Params] VARCHAR(132));"
            "INSERT INTO Spawns (Id, Name, Position, Angle, Location, Params) SELECT rowid, Name, Position, Angle, Location, Params FROM _temp_table_;"
            "DROP TABLE _temp_table_")},
        // Keeps only the row of home.
        {"V019AlterLocationsAddIdDBR", NoColumn("Locations", "Id"), Run(
            "ALTER TABLE Locations RENAME TO _temp_table_;"
            "CREATE TABLE [Locations]([Id] INTEGER PRIMARY KEY AUTOINCREMENT,[Name] VARCHAR(24) NOT NULL,[RSeed] VARCHAR(16) NOT NULL,[CreationTime] VARCHAR(24) NOT NULL);"
            "INSERT INTO Locations (Id, Name, RSeed, CreationTime) SELECT rowid, Name, RSeed, CreationTime FROM _temp_table_;"
            "DROP TABLE _temp_table_;"
            "UPDATE Locations SET Id = 100 WHERE Id = (SELECT MIN(Id) FROM Locations WHERE Name = 'Home');"
            "DELETE FROM Locations WHERE Id != 100")},
        {"V019AddUniqueIndexToEntitysTableDBR", NoIndex("E1"), Run(
            "DELETE FROM Entitys WHERE rowid <> (SELECT MIN(rowid) FROM Entitys WHERE EntityType = 'SYS' AND ParamName = 'Version');"
            "CREATE UNIQUE INDEX [E1] ON [Entitys] ([EntityId], [EntityType]);")},
        {"V019AddUniqueIndexToItemsToContainerTableDBR", NoIndex("I2C"), Run(
            "CREATE UNIQUE INDEX [I2C] ON [ItemsToContainers] ([ContainerUUID], [CellID]);")},
        {"V019FixEntitysDataDBR", Always, Run(
            "DELETE FROM Entitys WHERE EntityId = 200 AND EntityType = 'LOC';"
            "DELETE FROM Entitys WHERE EntityType = 'ENV' AND EntityId NOT IN (SELECT Id FROM Environment);"
            "DELETE FROM Entitys WHERE EntityType = 'SPN' AND EntityId NOT IN (SELECT Id FROM Spawns)")},

        // A place can have only one row here, and its doors need that.
        {"RemoveGrowsOfPlaces", Always, Run(
            "DELETE FROM Entitys WHERE EntityType = 'LOC' AND ParamName = 'grows'")},

        {"V114AddCollectableTable", NoTable("Collectable"), Run(
            "CREATE TABLE [Collectable]([UUID] TEXT, [ContainerUUID] TEXT, [ReceiptId] INT, [Status] INT, [Count] INT);")},

        {"V117RemoveNonexistentStorages", HasLostStorages, RemoveNonexistentStorages},
        {"V117PerquisitesTableDBR", NoTable("Perquisites"), Run(
            "CREATE TABLE [Perquisites]([PerquisiteId] INT, [IsOffer] INT);")},
        {"V117FixQuestsRecordDBR", [](Database& save) { return PlayerValue<std::string>(save, "quests").value_or("").size() == 12 && !HasPlayerValue(save, "quests_order"); }, FixQuestsRecord},
        {"V117SetBunkerInitLevel", NoPlayerValue("elevator_level"), SetBunkerInitLevel},

        {"V119AddTimersTable", NoTable("Timers"), Run(
            "CREATE TABLE [Timers]([Name] TEXT, [StartTime] TEXT);")},
        {"V119MoveTimers", Finds("SELECT COUNT(*) FROM Player WHERE Key LIKE 'TIMER_%'"), MoveTimers},

        {"V120OldMineTrolleyRestore", [](Database& save) { return OldTrolley(save).has_value(); }, RestoreOldMineTrolley},

        {"V122FixItemDurability", FindsNone("SELECT COUNT(*) FROM Entitys WHERE ParamName = 'durFix' AND EntityType = 'SYS'"), Run(
            "ALTER TABLE Items RENAME TO Items_old;"
            "CREATE TABLE [Items] ([UUID] TEXT PRIMARY KEY NOT NULL UNIQUE,[ItemID] INTEGER NOT NULL,[Amount] INTEGER NOT NULL,[Durability] TEXT NOT NULL);"
            "INSERT INTO Items SELECT * FROM Items_old;"
            "DROP TABLE Items_old;"
            "UPDATE Items SET Durability = 1;"
            "INSERT INTO Entitys VALUES ((SELECT MAX(EntityId) FROM Entitys WHERE EntityType = 'SYS') + 1, 'SYS', 'durFix', 1)")},

        {"NameQuests", [](Database& save) { return HasPlayerValue(save, "quests") && !HasPlayerValue(save, "quests_order"); }, NameQuests},
        // A player whose name is still "PLAYER#" with a number gets that number as his id.
        {"PlayerNumber", NoPlayerValue("settings_player_id"), Run(
            "INSERT INTO Player (Key, Value) SELECT 'settings_player_id', substr(Value, 8) FROM Player WHERE Key = 'settings_player_name' AND Value GLOB 'PLAYER#[0-9]*'")},
        {"PlayerHealthCheck", IsPlayerAliveWithoutHealth, MarkPlayerDead},
        {"FixMailContainersSize", IsMailTooSmall, FixMailContainerSize},
        // Repairs items whose UUID is damaged. The cell of such an item still has the right one. Without a cell, the item gets a new UUID, and is put into the mail.
        {"NameLostThings", Always, Run(
            "UPDATE Items SET UUID = coalesce((SELECT ItemUUID FROM ItemsToContainers"
            " WHERE (substr(ItemUUID, 1, 18) = substr(UUID, 1, 18) OR substr(ItemUUID, 19) = substr(UUID, 19)) AND ItemUUID NOT IN (SELECT UUID FROM Items)),"
            " lower(hex(randomblob(4)) || '-' || hex(randomblob(2)) || '-' || hex(randomblob(2)) || '-' || hex(randomblob(2)) || '-' || hex(randomblob(6))))"
            " WHERE length(CAST(UUID AS BLOB)) = 36 AND (length(replace(UUID, '-', '')) != 32 OR UUID GLOB '*[^-0-9A-Fa-f]*')")},
        // One wrong byte can make a box larger than the memory, or of another kind than its order or the trolley needs: then the game would never start again.
        {"MendBoxes", Always, Run(Format(
            "UPDATE Container SET Size = (SELECT COUNT(*) FROM ItemsToContainers WHERE ContainerUUID = UUID) WHERE Size NOT BETWEEN 0 AND {0};"
            "UPDATE Container SET ContainerType = 30 WHERE ContainerType IS NOT 30 AND UUID COLLATE NOCASE IN (SELECT ContainerUUID FROM Collectable);"
            "UPDATE Container SET ContainerType = 35 WHERE ContainerType IS NOT 35 AND UUID = '53a80c96-0db6-4eff-acc3-6cebbc4f9bf8'", MostCells))},
        // Adds cells whose rows are missing: whatever is put into them would be lost.
        {"AddLostCells", Finds("SELECT SUM(Size) > (SELECT COUNT(*) FROM ItemsToContainers JOIN Container ON UUID = ContainerUUID WHERE CellID BETWEEN 0 AND Size - 1) FROM Container"), Run(
            "INSERT OR IGNORE INTO ItemsToContainers (ContainerUUID, CellID, ItemUUID)"
            " WITH Cells (CellID) AS (SELECT 0 UNION ALL SELECT CellID + 1 FROM Cells WHERE CellID < (SELECT MAX(Size) FROM Container))"
            " SELECT UUID, CellID, '00000000-0000-0000-0000-000000000000' FROM Container JOIN Cells ON CellID < Size")},
        {"UpdateVersionDBR", [](Database& save) { return core::AppVersion(StoredVersion(save)).CompareTo(core::AppVersion(core::GameVersion)) > 0; }, [](Database& save) {
            // REPLACE removes the old row through the unique index E1 on EntityId and EntityType.
            // Without that index, a second version row would be added beside the old one.
            save.Execute("REPLACE INTO Entitys (EntityId, EntityType, ParamName, Value) VALUES (0, 'SYS', 'Version', ?)", core::GameVersion); }},
    };
    return migrations;
}

}
