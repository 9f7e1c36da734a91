/*
 * Sends saves of older forms, and saves with odd contents, through the migration and checks what
 * arrives. A test writes into the database file directly or through Save(), and has the save
 * opened anew. After Restart it is the first query that opens and migrates it, so a LogCapture
 * made between the two still gets the migration's messages. FirstRow and Schema turn the result
 * into texts to compare. Only the TEST_P, which runs once for each file in old/, may call
 * GetParam; the TEST_F tests have no parameter.
 */
#include "game/core/Dependency.h"
#include "game/save/tables/BuildingDb.h"
#include "tests/game/save/SaveTest.h"
#include "tests/game/services/Told.h"

namespace save {

// The folder old/ has a save of each older version, as an SQL script. Behind "-->" there are queries, and the first row that each must give after the migration.
class MigrationTest : public SaveTest, public testing::WithParamInterface<std::string>
{
protected:
    // Joins the columns with "|", so 100, Home and -777 give 100|Home|-777. No row gives an empty
    // text, just as a row with one empty value does.
    std::string FirstRow(std::string_view query)
    {
        Statement rows = Save().ExecuteQueryCommand(query);
        std::string text;
        if (rows.Next())
            for (int i = 0; i < rows.Current().Columns(); i++)
                text += (i ? "|" : "") + rows.Current().Get<std::string>(i);
        return text;
    }
    // Every column and index, whatever a table's text looks like.
    std::string Schema()
    {
        // A column appears as table, place and name, such as Player.0Key. So its place counts, but
        // its type and default don't. Sorting makes the order in which the tables were created
        // irrelevant. Indexes without sql are those that SQLite makes itself for a key or UNIQUE.
        return FirstRow("SELECT group_concat(it, '; ') FROM (SELECT m.name || '.' || c.cid || c.name AS it FROM sqlite_master m JOIN pragma_table_info(m.name) c "
                        "WHERE m.type = 'table' AND m.name NOT LIKE 'sqlite%' AND m.name != 'BuildingFurniture' UNION ALL SELECT name FROM sqlite_master WHERE type = 'index' AND sql NOT NULL ORDER BY 1)");
    }
};

TEST_P(MigrationTest, ValuesOfAnOldSaveArrive)
{
    std::string fresh = Schema();
    Save().DeleteDataBaseFile();
    std::string script = Folder("tests/game/save/old").Read(GetParam());
    Database(path).Execute(script);
    std::filesystem::copy(path, path + ".last");
    LogCapture log;
    int expected = 0;
    for (const std::string& line : Split(script, '\n'))
        if (line.starts_with("--> "))
        {
            // The last ": " parts query and answer, so the query may hold one but the answer may
            // not. "--> SELECT 1: 1" gives the 8 characters from place 4 as the query, and 1 as
            // the answer.
            size_t answer = line.rfind(": ");
            std::string query = line.substr(4, answer - 4);
            EXPECT_EQ(FirstRow(query), line.substr(answer + 2)) << query;
            expected++;
        }
    // A script whose marks aren't found would otherwise pass without one query.
    EXPECT_GT(expected, 5);
    EXPECT_EQ(Schema(), fresh);

    // When the save is opened again, nothing may change.
    std::string before = Folder(folder).Read("data.buf");
    Restart();
    Save().DBConnection();
    Save().Close();
    EXPECT_EQ(Folder(folder).Read("data.buf"), before);
    EXPECT_TRUE(log.Lines().empty()) << log.Lines()[0];
}
// A directory lists its files in no fixed order, hence the sorting. The path is relative, so the
// tests must run from the folder that holds tests/, or the iterator throws.
std::vector<std::string> OldSaves()
{
    std::vector<std::string> names;
    for (auto& file : std::filesystem::directory_iterator("tests/game/save/old"))
        names.push_back(file.path().filename());
    std::sort(names.begin(), names.end());
    return names;
}
// The first character of the file names the test: 1-home-only.sql gives Form1. GoogleTest needs
// unique names, so a file beginning with 10 would clash with that one.
INSTANTIATE_TEST_SUITE_P(Old, MigrationTest, testing::ValuesIn(OldSaves()), [](auto& info) { return "Form" + std::string(1, info.param[0]); });

TEST_F(MigrationTest, FailedStepIsLoggedAndTheOthersGoOn)
{
    Save().ExecuteCommandImmediate("ALTER TABLE Items ADD Odd TEXT; DROP TABLE Timers; DELETE FROM Entitys WHERE ParamName = 'durFix'");
    Restart();
    LogCapture log;
    EXPECT_EQ(Save().ExecuteQueryScalar<int>("SELECT COUNT(*) FROM Timers"), 0);
    // One line for the one step that failed. Timers, dropped above, can be counted again, so the
    // failure didn't end the migration.
    ASSERT_EQ(log.Lines().size(), 1u);
    EXPECT_TRUE(log.Has("V122FixItemDurability changed nothing"));
}

// Saves of 25 December had 83 tasks, and 140 later on; then 64, in the order of play. Since then they name them.
TEST_F(MigrationTest, TasksStayDoneUnderTheirNames)
{
    // Each task has its place in the lists of 83 and 140, then its place in the list of 64. So
    // bench is digit 14 in the long ones and 15 in the short one, where place 67 of win-night-39
    // wouldn't even exist.
    const std::map<std::string, std::pair<size_t, size_t>> done = {{"first-chest", {0, 0}}, {"bench", {14, 15}}, {"stone-bench", {32, 39}}, {"see-forest-2", {54, 18}}, {"win-night-39", {67, 63}}};
    for (size_t all : {83, 140, 64})
    {
        std::string digits(all, '0');
        for (const auto& [name, places] : done)
            digits[all > 64 ? places.first : places.second] = '1';
        // Without quests_order the tasks have no names in the save, so in each round the number of
        // digits must tell which list they follow.
        Save().ExecuteCommandImmediate(Format("DELETE FROM Player WHERE Key = 'quests_order'; REPLACE INTO Player VALUES ('quests', '{0}'), ('quests_showed', '{0}')", digits).c_str());
        Restart();
        auto saved = [this](const char* key) { return FirstRow(Format("SELECT Value FROM Player WHERE Key = '{0}'", key)); };
        const std::vector<std::string> names = Split(saved("quests_order"), ' ');
        EXPECT_EQ(names.size(), 64u);
        std::set<std::string> kept;
        for (size_t i = 0; i < names.size(); i++)
            if (saved("quests")[i] == '1')
                kept.insert(names[i]);
        // Set and map are both sorted by name, so they can be compared side by side.
        EXPECT_TRUE(std::ranges::equal(kept, done, {}, {}, [](const auto& each) { return each.first; })) << all;
        EXPECT_EQ(saved("quests"), saved("quests_showed"));
    }
}

// The oldest saves had twelve tasks. Two of these don't exist any more.
TEST_F(MigrationTest, ANamedTaskStaysHoweverManyThereAre)
{
    // The ones at places 7 and 8, counted from 0, mark h and i as done. With names there, the
    // number of digits must not lead to another list.
    Save().ExecuteCommandImmediate("REPLACE INTO Player VALUES ('quests', '000000011000'), ('quests_order', 'a b c d e f g h i j k l')");
    Restart();
    EXPECT_EQ(FirstRow("SELECT Value FROM Player WHERE Key = 'quests'"), "000000011000");
}

// Things in a chest that stands nowhere would be lost sooner or later.
TEST_F(MigrationTest, ChestsStandSomewhereOrTheirThingsComeByMail)
{
    MachineDb();
    const char* lost = "SELECT COUNT(*) FROM Container WHERE ContainerType = 5 AND UUID NOT IN (SELECT Guid FROM BuildingFurniture)";
    EXPECT_EQ(FirstRow(lost), "0") << "in a new game";
    // The axe and the logs lie in cells 0 and 2, and no item made here has the id in cell 1. They
    // must arrive in the mail, the container of type 15, moved together into cells 0 and 1 with a
    // size of 2.
    Save().ExecuteCommandImmediate("INSERT INTO Container VALUES ('lost', 3, 5); INSERT INTO Items VALUES ('axe', 30010, 1, '0.50'), ('logs', 20040, 7, '1.00');"
                                   "INSERT INTO ItemsToContainers VALUES ('lost', 0, 'axe'), ('lost', 1, '00000000-0000-0000-0000-000000000000'), ('lost', 2, 'logs')");
    Restart();
    EXPECT_EQ(FirstRow(lost), "0");
    EXPECT_EQ(FirstRow("SELECT Size, group_concat(CellID || ':' || ItemID) FROM Container c JOIN ItemsToContainers ON ContainerUUID = c.UUID JOIN Items i ON ItemUUID = i.UUID WHERE ContainerType = 15"),
              "2|0:30010,1:20040");

    // Also when the mail has things beyond its last cell.
    Save().ExecuteCommandImmediate("INSERT INTO Container VALUES ('lost', 1, 5); INSERT INTO Items VALUES ('stone', 20010, 1, '1.00'); INSERT INTO ItemsToContainers VALUES ('lost', 0, 'stone');"
                                   "UPDATE Container SET Size = 1 WHERE ContainerType = 15");
    Restart();
    LogCapture log;
    EXPECT_EQ(FirstRow(lost), "0");
    // The mail held two things at a size of 1, so cell 1 was beyond its end. Both stay, the stone
    // joins them, and the size becomes 3.
    EXPECT_EQ(FirstRow("SELECT Size, Count(*) FROM Container c JOIN ItemsToContainers ON ContainerUUID = c.UUID WHERE ContainerType = 15"), "3|3");
    EXPECT_TRUE(log.Lines().empty()) << log.Lines()[0];
}

// An order whose box isn't of its kind, or too large, would keep the game from starting.
TEST_F(MigrationTest, BoxesStayWhatTheyAreWhateverAWrongByteSays)
{
    const std::string equipment = " WHERE UUID = (SELECT Value FROM Player WHERE Key = 'equipment_uuid')";
    Save().ExecuteCommandImmediate("UPDATE Container SET Size = 'x'" + equipment);
    // The order says BOX and the container box, so they belong together only if case doesn't
    // count. The size must shrink to 2, the number of cells that have rows, and the type go from
    // 31 to 30.
    Save().ExecuteCommandImmediate("INSERT INTO Collectable VALUES ('order', 'BOX', 200101, 1, 1); INSERT INTO Container VALUES ('box', 2000000000, 31);"
                                   "INSERT INTO ItemsToContainers VALUES ('box', 0, '00000000-0000-0000-0000-000000000000'), ('box', 1, '00000000-0000-0000-0000-000000000000')");
    Restart();
    EXPECT_EQ(FirstRow("SELECT Size, ContainerType FROM Container WHERE UUID = 'box'"), "2|30");
    EXPECT_EQ(FirstRow("SELECT Size FROM Container" + equipment), "7");
}
TEST_F(MigrationTest, EveryCellOfTheLargestBoxIsThere)
{
    // Only cell 0 has a row. The migration must add the other 9998 and keep the size.
    Save().ExecuteCommandImmediate("INSERT INTO Container VALUES ('box', 9999, 1); INSERT INTO ItemsToContainers VALUES ('box', 0, '00000000-0000-0000-0000-000000000000')");
    Restart();
    EXPECT_EQ(FirstRow("SELECT COUNT(*), MAX(CellID) FROM ItemsToContainers WHERE ContainerUUID = 'box'"), "9999|9998");
}

TEST_F(MigrationTest, MovedMailIsReportedOnceTheGameRuns)
{
    services::ToldService& analytics = services::BindTold();
    Database(path).Execute(Folder("tests/game/save/old").Read("4-old-mine-cart.sql"));
    Save().DBConnection();
    // The mail was moved when the save was opened, but the reports wait: none may come yet, and
    // both come with the next RunFrame.
    RunFrame(2);
    EXPECT_EQ(analytics.Take(), "");
    RunFrame(1);
    EXPECT_EQ(analytics.Take(), R"(container_index_error{"type":"Mail","size":"10","index":"5"} container_index_error{"type":"Mail","size":"10","index":"12"} )");
    core::Dependency::CreateDependencies({}, [] {});
}

// Only the odd values are lost, and the game can begin.
TEST_F(MigrationTest, OddValuesOfAnOldSaveHoldUpNothing)
{
    std::string old = Folder("tests/game/save/old").Read("1-home-only.sql");
    // A level of 10.5 must count like 10 and give 3, and an empty one gives 1. The seed 4294967295
    // is 2^32 - 1, which as a signed 32-bit integer is -1. An empty date must not keep the
    // location from arriving.
    struct { const char *value, *odd, *query, *arrived; } cases[] = {
        {"'level', '10'", "'level', '10.5'", "SELECT Value FROM Player WHERE Key = 'elevator_level'", "3"},
        {"'level', '10'", "'level', ''", "SELECT Value FROM Player WHERE Key = 'elevator_level'", "1"},
        {"'first_run_date', '5248971418427387904'", "'first_run_date', ''", "SELECT Id, Name, RSeed FROM Locations", "100|Home|-777"},
        {"'hlrs', '-777'", "'hlrs', '4294967295'", "SELECT Id, Name, RSeed FROM Locations", "100|Home|-1"},
        {"'health', '80'", "'health', '57.5'", "SELECT Value FROM Player WHERE Key = 'is_dead'", "0"},
        {"'is_dead', '0'", "'is_dead', 'False'", "SELECT Value FROM Player WHERE Key = 'is_dead'", "False"},
    };
    for (auto& [value, odd, query, arrived] : cases)
    {
        SCOPED_TRACE(odd);
        Save().DeleteDataBaseFile();
        // If the piece weren't there, the unchanged old save would be tested instead.
        ASSERT_NE(old.find(value), old.npos);
        Database(path).Execute(Replace(old, value, odd));
        LogCapture log;
        EXPECT_EQ(FirstRow(query), arrived);
        EXPECT_EQ(FirstRow("SELECT Name FROM Timers"), "energy_et") << "what comes later has run, too";
        EXPECT_TRUE(log.Lines().empty()) << log.Lines()[0];
        ASSERT_TRUE(Save().LoadFromDump(Save().CreateDump().value())) << "what can be played can be kept elsewhere";
    }
}

// Also a version that is newer than the game.
TEST_F(MigrationTest, OddValueDoesNotKeepThePlayerOut)
{
    for (const char* version : {"99.5.1", "99-beta"})
    {
        Save().ExecuteCommandImmediate(Format("UPDATE Entitys SET Value = '{0}' WHERE ParamName = 'Version'", version));
        // The second round finds the row and the index of the first, hence OR IGNORE and IF NOT
        // EXISTS.
        Save().ExecuteCommandImmediate("INSERT OR IGNORE INTO Player VALUES ('kept', '5'); CREATE INDEX IF NOT EXISTS Newer ON Player (Value) WHERE Value > 5");
        Restart();
        LogCapture log;
        EXPECT_EQ(Save().ExecuteQueryScalar<int>("SELECT Value FROM Player WHERE Key = 'kept'"), 5);
        EXPECT_EQ(Save().ExecuteQueryScalar<std::string>("SELECT Value FROM Entitys WHERE ParamName = 'Version'"), version);
        // Only 99-beta makes the step fail and be logged. In both cases the version stays as
        // written and the save can be used.
        EXPECT_EQ(log.Has("UpdateVersionDBR changed nothing"), std::string_view(version).ends_with("beta"));
    }
}

TEST_F(MigrationTest, NewPlayerIsWell)
{
    Save().ExecuteCommandImmediate("INSERT INTO Player VALUES ('is_dead', '0')");
    Restart();
    EXPECT_EQ(Save().ExecuteQueryScalar<int>("SELECT Value FROM Player WHERE Key = 'is_dead'"), 0);
}

}
