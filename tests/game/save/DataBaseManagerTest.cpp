/*
 * Checks how the save data.buf is written, mended and replaced without losing what the player has
 * done. ExecuteCommand lets statements wait until OnLateUpdate commits them as one frame, while
 * ExecuteCommandImmediate doesn't wait for that. The first query opens the file, or makes a new
 * one with its tables. KeepCopy asks for a copy named ".last", which takes the place of a spoiled
 * save when it is opened; TakeLoss then tells once what was lost. While the disk refuses to write,
 * play goes on, and WhyUnsaved names the reason.
 */
#include "engine/frame/Task.h"
#include "engine/storage/Preferences.h"
#include "game/player/PlayerManager.h"
#include "game/save/SaveFile.h"
#include "game/save/tables/BuildingDb.h"
#include "tests/game/save/SaveTest.h"
#include <fstream>

namespace save {

using DataBaseManagerTest = SaveTest;

TEST_F(DataBaseManagerTest, FrameIsCommittedWholeOrNotAtAll)
{
    Save().TryReconnect();
    Save().ExecuteCommand("INSERT INTO Player VALUES ('a', '1')");
    EXPECT_EQ(Save().ExecuteQueryScalar<int>("SELECT Count(*) FROM Player WHERE Key = 'a'"), 0) << "not yet committed";
    Save().ExecuteCommandImmediate("INSERT INTO Player VALUES ('b', '2')");
    Save().OnLateUpdate();
    Save().ExecuteCommand("UPDATE Player SET Value = '3' WHERE Key = 'a'");
    Save().ExecuteCommand("INSERT INTO Nowhere VALUES (1)");
    Save().ExecuteCommand("UPDATE Player SET Value = '3' WHERE Key = 'b'");
    try { Save().OnLateUpdate(); FAIL(); }
    catch (const DatabaseError& error) { EXPECT_STREQ(error.what(), "no such table: Nowhere"); }
    // 'a' is still 1 and 'b' still 2. The update before the broken statement is undone, or the sum
    // would be 5, and the one after it has not run either.
    EXPECT_EQ(Save().ExecuteQueryScalar<int>("SELECT SUM(Value) FROM Player WHERE Key IN ('a', 'b')"), 3);
    Save().ExecuteCommand("UPDATE Player SET Value = '5' WHERE Key = 'a'");
    Save().OnLateUpdate();
    // 5 + 2: the next frame is committed as usual, and the broken one is not tried again, which
    // would have made 'b' a 3.
    EXPECT_EQ(Save().ExecuteQueryScalar<int>("SELECT SUM(Value) FROM Player WHERE Key IN ('a', 'b')"), 7);
}

TEST_F(DataBaseManagerTest, WhatIsWrittenBeforeTheFirstLookIsKept)
{
    Save().ExecuteCommand("INSERT INTO Player VALUES ('a', '1')");
    // Opening the save must not throw away what has been waiting since before there was a
    // connection.
    Save().TryReconnect();
    Save().OnLateUpdate();
    EXPECT_EQ(Save().ExecuteQueryScalar<int>("SELECT Count(*) FROM Player WHERE Key = 'a'"), 1);
}

TEST_F(DataBaseManagerTest, FlushLeavesOutOnlyWhatIsBroken)
{
    Save().DBConnection();
    for (const char* text : {"INSERT INTO Player VALUES ('a', '1')", "BROKEN", "INSERT INTO Player VALUES ('b', '2')"})
        Save().ExecuteCommand(text);
    LogCapture log;
    // In OnLateUpdate a broken statement takes its whole frame along. Flush logs it, drops it
    // alone, and leaves its two neighbours to be committed with the frame.
    Save().Flush();
    EXPECT_TRUE(log.Has("(BROKEN)"));
    EXPECT_EQ(Save().ExecuteQueryScalar<int>("SELECT Count(*) FROM Player WHERE Key IN ('a', 'b')"), 0);
    Save().OnLateUpdate();
    EXPECT_EQ(Save().ExecuteQueryScalar<int>("SELECT Count(*) FROM Player WHERE Key IN ('a', 'b')"), 2);
}

TEST_F(DataBaseManagerTest, QuittingKeepsTheLastWritesAndANewGameDoesNot)
{
    LogCapture log;
    Save().DBConnection();
    // There are two broken ones, so that a quitting game has to go on after a second failure as
    // well.
    for (const char* text : {"INSERT INTO Player VALUES ('a', '1')", "BROKEN", "BROKEN TOO", "INSERT INTO Player VALUES ('b', '2')"})
        Save().ExecuteCommand(text);
    Restart();
    EXPECT_EQ(Save().ExecuteQueryScalar<int>("SELECT Count(*) FROM Player WHERE Key IN ('a', 'b')"), 2);

    Save().ExecuteCommand("DELETE FROM Player");
    // Drop forgets what is waiting, here the DELETE, so both rows are still found when the next
    // query opens the save again.
    Save().Close(DataBaseManager::Waiting::Drop);
    EXPECT_FALSE(Save().TestConnection());
    EXPECT_EQ(Save().ExecuteQueryScalar<int>("SELECT Count(*) FROM Player WHERE Key IN ('a', 'b')"), 2);

    Save().DeleteDataBaseFile();
    EXPECT_FALSE(std::filesystem::exists(path));
    EXPECT_EQ(Save().ExecuteQueryScalar<int>("SELECT Count(*) FROM Player WHERE Key IN ('a', 'b')"), 0);
    // An empty table and no error: the query after the deletion has made a new save with all its
    // tables, not just an empty file.
    EXPECT_EQ(Save().ExecuteQueryScalar<int>("SELECT Count(*) FROM Timers"), 0);
}

// The player goes to a place, home, and there again while the disk is full. He must find what he has left there, and keep it when there is room again.
TEST_F(DataBaseManagerTest, PlayGoesOnWhileTheDiskIsFull)
{
    LogCapture log;
    auto count = [&] { return Save().ExecuteQueryScalar<int>("SELECT Count(*) FROM Player WHERE Key IN ('a', 'b', 'c')"); };
    auto write = [&](const std::string& value) { Save().ExecuteCommand("INSERT INTO Player VALUES (" + value + ")"); };
    Save().DBConnection();
    std::optional<FullDisk> disk(std::in_place);
    write("'a', '1'");
    // This doesn't throw, although the disk has no room: a frame that can't be stored is kept,
    // unlike one with a broken statement.
    Save().OnLateUpdate();
    write("'b', '1'");
    Save().ExecuteCommand("BROKEN");
    bool isThrown = false;
    try { Save().OnLateUpdate(); }
    catch (const DatabaseError&) { isThrown = true; }
    Save().ExecuteCommandImmediate("INSERT INTO Player VALUES ('c', '1')");
    // Asked before the room comes back, since afterwards the answer may change with the next try.
    const Unsaved why = Save().WhyUnsaved();
    disk = {};
    EXPECT_EQ(why, Unsaved::Failed);
    EXPECT_TRUE(isThrown);
    // These are 'a' and 'c'. 'b' shared its frame with the broken statement and is gone, so it is
    // written anew below.
    EXPECT_EQ(count(), 2) << "a broken write takes its own frame along, but no other";

    // Storing is not tried again in every frame, so some time has to pass before the next attempt.
    RunFrame(4);
    Save().OnLateUpdate();
    EXPECT_EQ(Save().WhyUnsaved(), Unsaved::No);
    write("'b', '1'");
    Save().OnLateUpdate();
    Restart();
    // Only a new start shows that all three rows are in the file, and not merely in the memory of
    // the running game.
    EXPECT_EQ(count(), 3);
}

TEST_F(DataBaseManagerTest, QuittingKeepsWhatTheDiskHadNoRoomFor)
{
    LogCapture log;
    Save().DBConnection();
    {
        FullDisk disk;
        Save().ExecuteCommand("INSERT INTO Player VALUES ('a', '1')");
        Save().OnLateUpdate();
    }
    // There is room again, but no frame has passed since. Quitting itself has to make the last
    // attempt.
    Restart();
    EXPECT_EQ(Save().ExecuteQueryScalar<int>("SELECT Count(*) FROM Player WHERE Key = 'a'"), 1);
}

TEST_F(DataBaseManagerTest, WhoeverMayNotSaveIsTold)
{
    LogCapture log;
    Save().DBConnection();
    {
        FullDisk disk;
        Save().ExecuteCommandImmediate("INSERT INTO Player VALUES ('level', '7')");
    }
    SetDataFolder("/sys"); // where not even root may write
    Save().OnLateUpdate();
    // A folder that may not be written to is told apart from a full disk, which gives Failed. The
    // row waits in memory all the while, and reaches the file when the right folder is back.
    EXPECT_EQ(Save().WhyUnsaved(), Unsaved::Refused);
    SetDataFolder(folder);
    Restart();
    EXPECT_EQ(Save().ExecuteQueryScalar<int>("SELECT Value FROM Player WHERE Key = 'level'"), 7);
}

TEST_F(DataBaseManagerTest, WhatIsNoSaveIsKeptAside)
{
    LogCapture log;
    // A new save has 1 here, so this tells that the game has begun anew. As the first query after
    // a change to the file, it also opens the save.
    auto elevator = [&] { return Save().ExecuteQueryScalar<int>("SELECT Value FROM Player WHERE Key = 'elevator_level'"); };
    std::ofstream(path) << std::string(5000, 'x');
    EXPECT_EQ(elevator(), 1);
    // All 5000 bytes are still there, so the strange file was moved away and not overwritten.
    EXPECT_EQ(std::filesystem::file_size(path + ".broken1"), 5000u);

    Save().DeleteDataBaseFile();
    // A sound database without the game's tables is no save either.
    Database(path).Execute("CREATE TABLE Other (A)");
    EXPECT_EQ(elevator(), 1);
    EXPECT_TRUE(std::filesystem::exists(path + ".broken2"));

    Save().Close();
    std::ofstream(path) << "x";
    std::ofstream(path + ".last") << "x";
    EXPECT_EQ(elevator(), 1);
    // Now the copy is useless as well. Both files are set aside, as .broken3 and .broken4, and
    // nothing of the former game is left to go back to.
    EXPECT_EQ(Save().TakeLoss(), DataBaseManager::Loss::Everything);
    EXPECT_TRUE(std::filesystem::exists(path + ".broken4"));
    EXPECT_EQ(log.Lines().size(), 4u);
}

TEST_F(DataBaseManagerTest, SpoiledSaveGoesBackToItsLastStart)
{
    using File = std::fstream;
    // Each way of spoiling works on a closed file, some on its bytes and some with SQL that leaves
    // a sound database. The latter show that a save must also have the game's tables and the
    // containers that every player needs.
    struct { const char* how; void (*spoil)(const std::string& path); } cases[] = {
        {"emptied", [](const std::string& path) { std::filesystem::resize_file(path, 0); }},
        {"cut off", [](const std::string& path) { std::filesystem::resize_file(path, std::filesystem::file_size(path) / 2); }},
        {"zeroed", [](const std::string& path) { File(path, std::ios::in | std::ios::out) << std::string(std::filesystem::file_size(path), '\0'); }},
        {"damaged far behind the head", [](const std::string& path) {
            File file(path, std::ios::in | std::ios::out);
            file.seekp(std::filesystem::file_size(path) - 100000);
            file << std::string(50000, 'x'); }},
        {"four bytes of its last page, which still tells how many rows it has", [](const std::string& path) {
            File file(path, std::ios::in | std::ios::out);
            // With pages of 4096 bytes this is the last one. Its first 8 bytes, the head of a
            // leaf, are spared; what is overwritten are the places of its first rows.
            file.seekp(std::filesystem::file_size(path) - 4096 + 8);
            file << "\xff\xff\xff\xff"; }},
        {"a byte of its head, which tells the file's format", [](const std::string& path) {
            File file(path, std::ios::in | std::ios::out);
            // Bytes 44 to 47 hold the schema's format with the lowest byte last. SQLite knows
            // formats up to 4, so it refuses a 9.
            file.seekp(47);
            file << '\x09'; }},
        {"a letter of a column's name", [](const std::string& path) { Database(path).Execute("ALTER TABLE Items RENAME Durability TO Durabilitz"); }},
        {"a letter of a column's name in the house", [](const std::string& path) { Database(path).Execute("ALTER TABLE BuildingFloor RENAME Cell TO Celk"); }},
        {"without the player's pockets", [](const std::string& path) { Database(path).Execute("DELETE FROM Container WHERE UUID = (SELECT Value FROM Player WHERE Key = 'pockets_uuid')"); }},
        {"without a mail", [](const std::string& path) { Database(path).Execute("UPDATE Player SET Value = 'abc' WHERE Key = 'mail_uuid'"); }},
        {"with a chest for a mail", [](const std::string& path) { Database(path).Execute("UPDATE Container SET ContainerType = 1 WHERE ContainerType = 15"); }},
        {"with five pieces of equipment", [](const std::string& path) { Database(path).Execute("UPDATE Container SET Size = 5 WHERE UUID = (SELECT Value FROM Player WHERE Key = 'equipment_uuid')"); }},
    };
    for (auto& [how, spoil] : cases)
    {
        SCOPED_TRACE(how);
        Save().DeleteDataBaseFile();
        Save().ExecuteCommandImmediate("INSERT INTO Player VALUES ('level', '7')");
        // Makes the tables of the house, which one of the cases needs in order to rename a column
        // there.
        BuildingDataDb();
        // 2000 rows with 200 characters each make about 400 KB, so that damage 100000 bytes before
        // the end lies in the midst of the file.
        Save().ExecuteCommandImmediate("INSERT INTO Items SELECT 'k' || Id, 1, 1, hex(zeroblob(100)) FROM (WITH RECURSIVE N (Id) AS (SELECT 1 UNION ALL SELECT Id + 1 FROM N WHERE Id < 2000) SELECT Id FROM N)");
        Restart();
        Save().DBConnection();
        Save().KeepCopy();
        for (int times = 0; times < 2; times++)          // the copy that takes its place has a copy again
        {
            // The copy was made while the level was 7. Reading 7 after the damage thus proves that
            // the copy is in use, and not a mended save with its 8.
            Save().ExecuteCommandImmediate("UPDATE Player SET Value = '8' WHERE Key = 'level'");
            Save().Close();
            spoil(path);
            LogCapture log;
            EXPECT_EQ(Save().ExecuteQueryScalar<int>("SELECT Value FROM Player WHERE Key = 'level'"), 7);
            EXPECT_EQ(Save().ExecuteQueryScalar<int>("SELECT Count(*) FROM Items WHERE UUID LIKE 'k%'"), 2000);
            EXPECT_EQ(log.Lines().size(), 1u);
            EXPECT_EQ(Save().TakeLoss(), DataBaseManager::Loss::SinceTheCopy);
            EXPECT_EQ(Save().TakeLoss(), DataBaseManager::Loss::None) << "it is told once";
        }
    }
}

// Otherwise the game would make such a table anew, and empty.
TEST_F(DataBaseManagerTest, NothingIsLostWithTheNameOfATableOrAColumn)
{
    BuildingDataDb();
    std::vector<std::pair<std::string, std::string>> columns;
    // Gives a row for each column of each table but SQLite's own, with the columns of a table one
    // after another.
    for (Row row : Save().ExecuteQueryCommand("SELECT Made.name, Columns.name FROM sqlite_master Made, pragma_table_info(Made.name) Columns WHERE Made.type = 'table' AND Made.name NOT LIKE 'sqlite_%'"))
        columns.emplace_back(row.Get<std::string>(0), row.Get<std::string>(1));
    EXPECT_GT(columns.size(), 40u);
    std::vector<std::string> changes;
    for (const auto& [table, column] : columns)
    {
        // The table's own renaming is added once, before its columns: Player gives Player to
        // Playerz, then Key to Keyz and Value to Valuez. The space after the name keeps a table
        // from being taken for another whose name only begins like it, as Items and
        // ItemsToContainers do.
        if (changes.empty() || !changes.back().starts_with("ALTER TABLE " + table + " "))
            changes.push_back(Format("ALTER TABLE {0} RENAME TO {0}z", table));
        changes.push_back(Format("ALTER TABLE {0} RENAME {1} TO {1}z", table, column));
    }
    Save().KeepCopy();
    const std::string before = Save().CreateDump().value();
    for (const std::string& change : changes)
    {
        SCOPED_TRACE(change);
        Save().Close();
        Database(path).Execute(change);
        LogCapture log;
        // Reading the dump opens the save and brings back the copy. The next round therefore
        // starts from a whole file, and the changes don't add up.
        EXPECT_EQ(Save().CreateDump(), before);
        EXPECT_EQ(Save().TakeLoss(), DataBaseManager::Loss::SinceTheCopy);
    }
}
TEST_F(DataBaseManagerTest, ASaveThatLacksATableStaysWhenItsCopyIsWorse)
{
    Save().ExecuteCommandImmediate("INSERT INTO Player VALUES ('level', '7')");
    Save().KeepCopy();
    Save().Close();
    Database(path).Execute("ALTER TABLE Timers RENAME TO Timerz");
    // Without any container the copy lacks even the player's pockets, which weighs more than the
    // missing table of timers.
    Database(path + ".last").Execute("DELETE FROM Container");
    LogCapture log;
    EXPECT_EQ(Save().ExecuteQueryScalar<int>("SELECT Value FROM Player WHERE Key = 'level'"), 7);
    // The level is 7 in the copy too, so it is this answer that shows which of the two was kept.
    EXPECT_EQ(Save().TakeLoss(), DataBaseManager::Loss::None);
}

// SQLite itself reads only the statements there. What lies in the tables is fine.
TEST_F(DataBaseManagerTest, ADamagedListOfTablesLosesNothing)
{
    BuildingDataDb();
    const std::string before = Save().CreateDump().value();
    Save().Close();
    // The texts keep their bytes and only change their type to BLOB, which a comparison with
    // ordinary text no longer matches. writable_schema is needed because SQLite otherwise refuses
    // to change this table.
    Database(path).Execute("PRAGMA writable_schema = ON; UPDATE sqlite_master SET name = CAST(name AS BLOB), type = CAST(type AS BLOB), sql = CAST(sql AS BLOB)"
                           " WHERE type = 'table' AND name NOT LIKE 'sqlite_%'");
    LogCapture log;
    // This opens the damaged save and asks for the house again. If its tables were not recognised,
    // new ones would be made and the dump would differ.
    BuildingDataDb();
    EXPECT_EQ(Save().CreateDump(), before);
    EXPECT_EQ(Save().TakeLoss(), DataBaseManager::Loss::None);
}

// Otherwise a new player could be without his first chest for ever.
TEST_F(DataBaseManagerTest, AGameThatIsKilledWhileItsHouseIsMadeHasAWholeOne)
{
    const std::string killed = folder + "/killed";
    // SQLite asks the authoriser while it prepares a statement, so the copy is taken just before
    // something is put into Machines. It holds what a game killed at that moment would leave on
    // the disk. If this happens several times, the last copy counts.
    Save().DBConnection().SetAuthoriser([&](const DatabaseAction& action) {
        if (action.kind == DatabaseAction::Insert && action.name == BuildingTable::Machines.name)
            std::filesystem::copy_file(path, killed, std::filesystem::copy_options::overwrite_existing);
        return true;
    });
    const size_t pieces = BuildingDataDb().Load().size();
    Save().Close();
    std::filesystem::rename(killed, path);
    // The number of pieces is the same, whether the house is found whole in the file or has to be
    // made from the beginning. A half-made one would be taken for finished and stay so.
    EXPECT_EQ(BuildingDataDb().Load().size(), pieces);
}

// SQLite opens such a file for reading only.
TEST_F(DataBaseManagerTest, AHeadThatForbidsWritingIsMended)
{
    Save().DBConnection();
    Save().Close();
    {
        std::fstream file(path, std::ios::in | std::ios::out);
        // Byte 18 is the version needed for writing, where SQLite knows 1 and 2. The one for
        // reading, in byte 19, is left alone, so the file still opens.
        file.seekp(18);
        file << '\x09';
    }
    Save().ExecuteCommandImmediate("INSERT INTO Player VALUES ('level', '7')");
    Restart();
    EXPECT_EQ(Save().ExecuteQueryScalar<int>("SELECT Value FROM Player WHERE Key = 'level'"), 7);
}

TEST_F(DataBaseManagerTest, ASaveWhoseColumnsAreWrittenOtherwiseIsPlayedOn)
{
    Save().ExecuteCommandImmediate("INSERT INTO Player VALUES ('level', '7')");
    Save().ExecuteCommandImmediate("INSERT INTO Locations (Id, Name, RSeed, CreationTime) VALUES (101, 'Forest', '1', '1')");
    // SQLite doesn't tell capitals from small letters in column names, so every query still finds
    // these columns. A check that compared the names letter by letter would call the save spoiled
    // and go back to a copy.
    Save().ExecuteCommandImmediate("ALTER TABLE ItemsToContainers RENAME CellID TO CellId");
    Save().ExecuteCommandImmediate("ALTER TABLE Locations RENAME Id TO ID");
    Restart();
    EXPECT_EQ(Save().ExecuteQueryScalar<int>("SELECT COUNT(*) FROM Locations WHERE Id = 101"), 1);
    EXPECT_EQ(Save().ExecuteQueryScalar<int>("SELECT Value FROM Player WHERE Key = 'level'"), 7);
    EXPECT_EQ(Save().TakeLoss(), DataBaseManager::Loss::None);
}

// The damaged index is made anew from its table.
TEST_F(DataBaseManagerTest, NothingIsLostByADamagedIndex)
{
    Save().ExecuteCommandImmediate("INSERT INTO Player VALUES ('level', '7')");
    const int page = Save().ExecuteQueryScalar<int>("SELECT rootpage FROM sqlite_master WHERE type = 'index' AND tbl_name = 'Player'");
    const int size = Save().ExecuteQueryScalar<int>("PRAGMA page_size");
    ASSERT_GT(page, 0);
    Save().Close();
    {
        std::fstream file(path, std::ios::in | std::ios::out);
        // Pages count from 1, so page * size is where this one ends. Page 3 of 4096 bytes reaches
        // from 8192 to 12287, and the letter goes to 12285. SQLite fills a page from its end, so
        // this hits an entry of the index and not unused room.
        file.seekp(page * size - 3);
        file << 'x';
    }
    LogCapture log;
    EXPECT_EQ(Save().ExecuteQueryScalar<int>("SELECT Value FROM Player WHERE Key = 'level'"), 7);
    EXPECT_EQ(Save().ExecuteQueryScalar<std::string>("PRAGMA integrity_check"), "ok");
    EXPECT_EQ(Save().TakeLoss(), DataBaseManager::Loss::None);
}

// A save that opens, but doesn't get the player anywhere, must not take the place of one that does.
TEST_F(DataBaseManagerTest, OpeningASaveLeavesTheCopyAsItIs)
{
    // The copy is written by a worker, after a frame has ended. Without both steps the file could
    // still be the former one.
    auto copy = [&] {
        Save().OnLateUpdate();
        WaitForWorkers();
        return Folder(folder).Read("data.buf.last");
    };
    Save().DBConnection();
    Save().KeepCopy();
    const std::string good = copy();
    Save().ExecuteCommandImmediate("INSERT INTO Player VALUES ('a', '1')");
    Restart();
    Save().DBConnection();
    // Further below the same 601 seconds are enough for a new copy. Here they are not, because
    // KeepCopy has not been called since the restart.
    RunFrame(601);
    EXPECT_EQ(copy(), good);
    Save().KeepCopy();
    const std::string next = copy();
    EXPECT_NE(next, good);

    Save().ExecuteCommandImmediate("INSERT INTO Player VALUES ('b', '1')");
    // The new row alone doesn't renew the copy; that takes another call or, once KeepCopy has been
    // called, enough time.
    EXPECT_EQ(copy(), next);
    RunFrame(601);
    EXPECT_NE(copy(), next) << "who stays where he is for days goes back by minutes, too";
}

TEST_F(DataBaseManagerTest, OldJournalIsNotRolledBackIntoANewSave)
{
    {
        // What a killed game leaves behind: a journal with pages of its save.
        Database old(path);
        // With room for a single page in memory, SQLite has to write changed pages to the file
        // before the commit, and their former contents to the journal. The last BEGIN stays open,
        // so that the journal is still there when it is copied.
        old.Execute("PRAGMA cache_size = 1; CREATE TABLE T (A); BEGIN; INSERT INTO T SELECT zeroblob(3000) FROM sqlite_master, sqlite_master; COMMIT; BEGIN");
        for (int i = 0; i < 50; i++)
            old.Execute("INSERT INTO T VALUES (zeroblob(3000)); UPDATE T SET A = zeroblob(2000)");
        std::filesystem::copy(path + "-journal", folder + "/journal");
        EXPECT_GT(std::filesystem::file_size(folder + "/journal"), 1000u);
    }
    std::filesystem::remove(path);
    // A journal belongs to a file by its name alone. SQLite would put the old pages into the new
    // save that is made at this path.
    std::filesystem::rename(folder + "/journal", path + "-journal");
    EXPECT_EQ(Save().ExecuteQueryScalar<int>("SELECT Value FROM Player WHERE Key = 'elevator_level'"), 1);
    EXPECT_FALSE(std::filesystem::exists(path + ".broken1"));
}

TEST_F(DataBaseManagerTest, LockedSaveStays)
{
    Save().DBConnection();
    Save().Close();
    {
        Database other(path);
        other.Execute("BEGIN EXCLUSIVE");
        // A save that another program has locked is not a spoiled one. Opening it must fail and
        // leave the file where it is, instead of setting it aside and beginning anew.
        EXPECT_THROW(Save().DBConnection(), DatabaseError);
        EXPECT_THROW(Save().ExecuteQueryCommand("SELECT 1"), DatabaseError);
    }
    EXPECT_EQ(Save().ExecuteQueryScalar<int>("SELECT Value FROM Player WHERE Key = 'elevator_level'"), 1);
    EXPECT_FALSE(std::filesystem::exists(path + ".broken1"));
}

TEST_F(DataBaseManagerTest, LeavingTheScreenWritesEverything)
{
    SceneObject& object = Create("committer");
    object.Add<player::PlayerManager>();
    Save().DBConnection();
    Save().ExecuteCommand("INSERT INTO Player VALUES ('a', '1')");
    StoredPreferences().Set("volume", 3);
    // No frame ends here and nobody saves the preferences, so the pause alone has to write both. A
    // phone may end a paused game without another word.
    TellPaused(true);
    EXPECT_EQ(Save().ExecuteQueryScalar<int>("SELECT Value FROM Player WHERE Key = 'a'"), 1);
    // A second object reads the file itself; StoredPreferences() would give the 3 from memory.
    EXPECT_EQ(Preferences("preferences.json").Get<int>("volume"), 3);
    TellPaused(false);
    DestroyNow(object);
}

TEST_F(DataBaseManagerTest, WriteProtectedSaveGoesOn)
{
    using std::filesystem::perms;
    Save().DBConnection();
    Save().Close();
    std::filesystem::permissions(path, perms::owner_read);
    Save().DBConnection();
    // The game gives itself the right to write again, instead of treating the save as lost.
    EXPECT_EQ(std::filesystem::status(path).permissions(), perms::owner_read | perms::owner_write);
}

TEST_F(DataBaseManagerTest, SecondGameDoesNotDisturbTheFirst)
{
    Save().DBConnection();
    Restart();
    Save().DBConnection(); // which has nothing to write
    DataBaseManager second;
    // The first game has only opened the save, yet already keeps it for itself. Otherwise both
    // could play on the same file, and each would overwrite the other.
    EXPECT_THROW(second.DBConnection(), DatabaseError);
    Save().ExecuteCommand("INSERT INTO Player VALUES ('a', '1')");
    Save().OnLateUpdate();
    EXPECT_EQ(Save().ExecuteQueryScalar<int>("SELECT Value FROM Player WHERE Key = 'a'"), 1);

    LogCapture log;
    FullDisk disk;
    Save().ExecuteCommandImmediate("UPDATE Player SET Value = '2' WHERE Key = 'a'");
    Save().OnLateUpdate();
    EXPECT_EQ(Save().WhyUnsaved(), Unsaved::Failed);
    EXPECT_THROW(second.DBConnection(), DatabaseError) << "the first one will put its own in the file's place";
}

// Half a frame may have been written to the save, and only the journal can undo that.
TEST_F(DataBaseManagerTest, ASaveKeepsItsJournalUntilTheNextOneIsOnTheDisk)
{
    std::ofstream(path) << "former";
    std::ofstream(path + "-journal") << "journal";
    std::filesystem::create_symlink("/dev/null", path + ".next.new"); // which takes everything, and can't keep it
    // The next save is first written under the name .next.new. As that fails, neither the former
    // save nor its journal may have been touched.
    EXPECT_THROW(WriteSave(path, "next"), FileError);
    EXPECT_EQ(Folder(folder).Read("data.buf"), "former");
    EXPECT_EQ(Folder(folder).Read("data.buf-journal"), "journal");
    WriteSave(path, "next");
    EXPECT_EQ(Folder(folder).Read("data.buf"), "next");
    EXPECT_FALSE(std::filesystem::exists(path + "-journal"));

    // A file called .next is complete, since an unfinished one has the longer name. MakeSave can
    // therefore finish the exchange at the next start.
    std::ofstream(path + ".next") << "the one after that"; // then the game was killed
    MakeSave(path);
    EXPECT_EQ(Folder(folder).Read("data.buf"), "the one after that");
    EXPECT_FALSE(std::filesystem::exists(path + ".next"));
}

// Otherwise the copy could take the place of the loaded save, which may lack what the former player had.
TEST_F(DataBaseManagerTest, TheFormerPlayersCopyIsGoneBeforeALoadedSaveTakesItsPlace)
{
    std::ofstream(path) << "former";
    std::ofstream(path + ".last") << "its copy";
    // The loaded save only lies ready here. The former one stays in place until MakeSave exchanges
    // them.
    LoadSave(path, "loaded");
    std::filesystem::create_directories(path + ".next/full");   // so that it can't go on, as if the game were killed
    EXPECT_ANY_THROW(MakeSave(path));
    EXPECT_EQ(Folder(folder).Read("data.buf"), "former");
    // The copy went first, before the step that failed. In the other order a kill in between would
    // leave the loaded save beside a stranger's copy.
    EXPECT_FALSE(std::filesystem::exists(path + ".last"));
    std::filesystem::remove_all(path + ".next");
    MakeSave(path);
    EXPECT_EQ(Folder(folder).Read("data.buf"), "loaded");
    MakeSave(path);
    // With nothing lying ready the second call changes nothing, and data.buf is the only file
    // left.
    EXPECT_EQ(std::distance(std::filesystem::directory_iterator(folder), {}), 1);
}

TEST_F(DataBaseManagerTest, ColumnTexts)
{
    using D = DataBaseManager;
    EXPECT_EQ(D::Vector3ToString({1, 2.5f, -3}), "1.00:2.50:-3.00");
    EXPECT_EQ(D::FloatToString(-0.25f), "-0.25");
    // A single number is the height y, and two are x and z on the ground. From the fourth on they
    // are ignored, but an empty part is an error and not a zero.
    EXPECT_EQ(D::StringToVector3("1.50"), Vector3(0, 1.5f, 0));
    EXPECT_EQ(D::StringToVector3("1:2"), Vector3(1, 0, 2));
    EXPECT_EQ(D::StringToVector3("1:2:3:4"), Vector3(1, 2, 3));
    EXPECT_THROW(D::StringToVector3("1::3"), std::invalid_argument);
    EXPECT_THROW(D::StringToFloat(""), std::invalid_argument);
}

}
