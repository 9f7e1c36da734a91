#include "game/config/remote/RemoteConfig.h"
#include "game/config/remote/RemoteManager.h"
#include "game/core/Dependency.h"
#include "game/save/tables/EntitysDb.h"
#include "tests/game/GameTest.h"

using RemoteFixDatabaseTest = GameTest;

// SQL statements of the remote settings can mend a new save, and change nothing else.
TEST_F(RemoteFixDatabaseTest, ANewSaveCanBeMendedFromAfar)
{
    auto& command = The<config::RemoteConfig>().InitDbCommand;
    constexpr const char* gift = "INSERT INTO Player VALUES ('gift', '7')";
    Save().DBConnection(); // the rows of a new save are numbered already
    int row = save::EntitysDb::rowNumber.Next() + 1;
    struct Case { std::string text; int firstRun; bool gift; };
    std::vector<Case> cases{{std::string(gift) + "\n\nINSERT INTO Entitys (rowid, EntityId, EntityType, ParamName, Value) VALUES (" + ToText(row) + ", 9, 'PLR', 'gift', '')", -1, true},
                            {std::string(gift) + "\nnonsense\nDELETE FROM Player", 1, true}, // statements before the wrong one still count
                            {"ATTACH DATABASE 'other.db' AS other\n" + std::string(gift), 1, false},
                            {"PRAGMA journal_mode=OFF\n" + std::string(gift), 1, false},
                            {"BEGIN\n" + std::string(gift), 1, false}};
    for (const Case& each : cases)
    {
        SCOPED_TRACE(each.text);
        command.Set(each.text, {});
        Launch();
        EXPECT_EQ(Player().GetInt(PP::IS_FIRST_RUN, 1), each.firstRun);
        Player().SetInt("later", 5);
        save::EntitysDb::AddRecord(save::EntityDbType::PLR, "itemUnseenBpId", "1");
        RunFrame(0.05f);
        EXPECT_EQ(Save().ExecuteQueryScalar<int>("SELECT Count(*) FROM Player WHERE Key = 'later'"), 1) << "later writes go on";
        EXPECT_EQ(Save().ExecuteQueryScalar<int>("SELECT Count(*) FROM Player WHERE Key = 'gift'"), int(each.gift));
        End();
        SaveTest::TearDown();
        SaveTest::SetUp();
    }
    command.Set("", {});
}

// The start doesn't wait for a slow cloud, but the statements do their work when they come.
TEST_F(RemoteFixDatabaseTest, StatementsMayComeLate)
{
    auto& command = The<config::RemoteConfig>().InitDbCommand;
    command.Set("", {});
    Launch();
    command.Set("INSERT INTO Player VALUES ('gift', '7')", {});
    The<config::RemoteManager>().OnFetchComplete.Raise(config::FetchStatus::Success);
    EXPECT_EQ(Player().GetInt("gift"), 7);
    EXPECT_EQ(Player().GetInt(PP::IS_FIRST_RUN, 1), -1);
    command.Set("", {});
}

// A save that was mended begins as a first run once more, but isn't mended again.
TEST_F(RemoteFixDatabaseTest, AMendedSaveStaysAsItIs)
{
    auto& command = The<config::RemoteConfig>().InitDbCommand;
    command.Set("INSERT INTO Player VALUES ('gift', '7')", {});
    Launch();
    End();
    command.Set("UPDATE Player SET Value = '8' WHERE Key = 'gift'", {});
    Launch();
    EXPECT_TRUE(Runner()->IsFirstRun());
    EXPECT_EQ(Player().GetInt("gift"), 7);
    command.Set("", {});
}
