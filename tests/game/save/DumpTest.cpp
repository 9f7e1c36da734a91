/*
 * Checks that a save written out by CreateDump as one JSON text comes back whole through
 * LoadFromDump. A dump holds a version and the lists schema, indexes and data: the SQL that makes
 * the tables and indexes, and for each table its rows as texts of SQL values. The tests change the
 * save by commands that run at once or wait for OnLateUpdate, load a dump and compare a new one
 * with the expected text. A load that succeeds drops the waiting commands; one that is refused
 * keeps both them and the save.
 */
#include "engine/base/Json.h"
#include "game/save/tables/BuildingDb.h"
#include "tests/game/save/SaveTest.h"

namespace save {

class DumpTest : public SaveTest
{
protected:
    // A save with something in every table.
    std::string Rich()
    {
        // The values try what a dump must escape: a single quote for SQL, a double quote and a
        // line break for JSON, a NULL, and a table name with a space and a quote in it. The row
        // 'frame' is the counter for HostileTextChangesNothingAndSaysWhy.
        Save().ExecuteCommandImmediate("INSERT INTO Player VALUES ('name', 'Ann O''Hara \"A\" \n Ä'), ('none', NULL), ('frame', '0');"
                                       "INSERT INTO Spawns VALUES (7, 'wolf', '1:0:1', '90.00', '100', NULL); INSERT INTO Timers VALUES ('a', '5');"
                                       "CREATE TABLE \"My \"\"table\" (\"a b\" REAL); INSERT INTO \"My \"\"table\" VALUES (1.5)");
        return Save().CreateDump().value();
    }
};

TEST_F(DumpTest, SaveComesBackWhole)
{
    std::string text = Rich();
    std::optional<Json> document = Json::Parse(text);
    EXPECT_EQ((*document)["version"].Text(), "0.1");
    EXPECT_EQ((*document)["schema"].Items().size(), (*document)["data"].Items().size());
    Save().DeleteDataBaseFile();
    Save().ExecuteCommandImmediate("CREATE TABLE GoneAfterwards (A)");
    // This row is still waiting when the dump is loaded. The load must discard it, or OnLateUpdate
    // would add it to the loaded save and the texts would differ.
    Save().ExecuteCommand("INSERT INTO Player VALUES ('queued', '1')");
    ASSERT_TRUE(Save().LoadFromDump(text));
    Save().OnLateUpdate();
    EXPECT_EQ(Save().CreateDump(), text);
    EXPECT_EQ(Save().ExecuteQueryScalar<std::string>("SELECT Value FROM Player WHERE Key = 'name'"), "Ann O'Hara \"A\" \n Ä");
    EXPECT_EQ(Save().TryExecuteQueryScalar<std::string>("SELECT Value FROM Player WHERE Key = 'none'"), "") << "nothing comes back as an empty text";
}

// With odd values, and with SQLite's own tables.
TEST_F(DumpTest, WhateverCanBePlayedComesBack)
{
    Save().ExecuteCommandImmediate("INSERT OR REPLACE INTO Player VALUES ('health', '57.5'), ('is_dead', 'False'), ('level', NULL), ('elevator_level', NULL); ANALYZE");
    std::string text = Save().CreateDump().value();
    EXPECT_EQ(text.find("sqlite_stat"), text.npos);
    // The table goes into schema and data alike, so both lists stay equally long. SQLite refuses
    // to create a table whose name begins with sqlite_, so a load that ran this statement as it
    // stands would fail.
    std::string older = Replace(text, "\"schema\":[", "\"schema\":[\"CREATE TABLE sqlite_stat1(tbl,idx,stat)\",");
    older = Replace(older, "\"data\":[", "\"data\":[{\"sqlite_stat1\":[\"('Player','','4')\"]},");
    for (const std::string& each : {text, older})
    {
        ASSERT_TRUE(Save().LoadFromDump(each));
        EXPECT_EQ(Save().ExecuteQueryScalar<std::string>("SELECT Value FROM Player WHERE Key = 'health'"), "57.5");
    }
}

// The copy belongs to the former save, which has a house.
TEST_F(DumpTest, TheFormerSavesCopyDoesNotComeBack)
{
    const std::string text = Rich();
    BuildingDataDb();
    Save().KeepCopy();
    ASSERT_TRUE(Save().LoadFromDump(text));
    Restart();
    EXPECT_EQ(Save().CreateDump(), text);
}

TEST_F(DumpTest, OldSaveIsBroughtUpToDate)
{
    Save().DeleteDataBaseFile();
    Database(path).Execute(Folder("tests/game/save/old").Read("1-home-only.sql"));
    // The dump that the version would have written.
    Database old(path);
    Json schema, tables;
    for (Row row : old.Query("SELECT name, sql FROM sqlite_master WHERE type = 'table' AND name != 'sqlite_sequence'"))
    {
        schema.Add(row.Get<std::string>(1));
        // A table without rows never reaches Add, so its list is made beforehand.
        Json rows{Json::List()};
        for (Row r : old.Query("SELECT * FROM " + row.Get<std::string>(0)))
        {
            std::string text;
            // Each value becomes a quoted text: level and 10 give ('level','10'). A quote inside a
            // value is doubled, as SQL wants it.
            for (int i = 0; i < r.Columns(); i++)
                text += (i ? ",'" : "('") + Replace(r.Get<std::string>(i), "'", "''") + "'";
            rows.Add(text + ")");
        }
        tables.Add(Json().Set(row.Get<std::string>(0), rows));
    }
    std::string text = Json().Set("version", "0.1").Set("schema", schema).Set("indexes", Json::List()).Set("data", tables).ToText();
    old.Close();
    Save().DeleteDataBaseFile();
    ASSERT_TRUE(Save().LoadFromDump(text));
    EXPECT_EQ(Save().ExecuteQueryScalar<int>("SELECT Value FROM Player WHERE Key = 'elevator_level'"), 3);
    EXPECT_EQ(Save().ExecuteQueryScalar<std::string>("SELECT Prefabs FROM Environment"), "pine");
}

TEST_F(DumpTest, HostileTextChangesNothingAndSaysWhy)
{
    std::string good = Rich();
    // Gives the good dump with one piece exchanged. The piece must be there: otherwise the text
    // would stay good, and the case would prove nothing.
    auto with = [&](std::string_view what, std::string_view other) {
        EXPECT_NE(good.find(what), good.npos) << what;
        return Replace(good, what, other);
    };
    struct { std::string text, reason; } cases[] = {
        {with("CREATE TABLE Player (", "CREATE TABLE X (A); DROP TABLE IF EXISTS Player; CREATE TABLE Player ("), "more than one statement"},
        {with("CREATE TABLE Player (", "ATTACH '" + folder + "/evil' AS evil; -- ("), "it holds \"ATTACH"},
        {with("CREATE UNIQUE INDEX E1", "CREATE TRIGGER T AFTER INSERT ON Player BEGIN DELETE FROM Player; END; --"), "it holds \"CREATE TRIGGER"},
        {with("{\"Player\":", "{\"Player VALUES ('a', 'b'); DROP TABLE Items; --\":"), "no such table"},
        {with("{\"Timers\":", "{\"Player\":"), "\"Player\" twice"},
        {with("('name',", "('name',load_extension('x'),"), "no list of texts"},
        {with("('name',", "('name'||"), "no list of texts"},
        {with("('name',", "('name','x',"), "2 columns but 3 values"},
        {good.substr(0, good.size() / 2), "cut off"},
        {"", "cut off"},
        {R"-({"version":"0.1","schema":["CREATE TABLE Other (A)"],"indexes":[],"data":[]})-", "no save of this game"},
        {with("('pockets_uuid',", "('pockets',"), "lacks the container that \"pockets_uuid\" names"},
    };
    for (auto& [text, reason] : cases)
    {
        LogCapture log;
        // This is only queued. After the refused load the dump must equal the former one, and
        // OnLateUpdate must then still run the command, so frame is 1 after the first case and 12
        // after the twelfth.
        Save().ExecuteCommand("UPDATE Player SET Value = Value + 1 WHERE Key = 'frame'");
        EXPECT_FALSE(Save().LoadFromDump(text)) << reason;
        EXPECT_TRUE(log.Has(reason)) << reason << ": " << (log.Lines().empty() ? "" : log.Lines()[0]);
        EXPECT_EQ(Save().CreateDump(), good);
        Save().OnLateUpdate(); // the game goes on
        good = Save().CreateDump().value();
    }
    EXPECT_EQ(Save().ExecuteQueryScalar<int>("SELECT Value FROM Player WHERE Key = 'frame'"), int(std::size(cases)));
    EXPECT_FALSE(std::filesystem::exists(folder + "/evil"));
    Restart();
    EXPECT_EQ(Save().CreateDump(), good);
    // A refused load may not leave a working file behind either.
    EXPECT_EQ(std::distance(std::filesystem::directory_iterator(folder), {}), 2) << "the save and its journal";
}

}
