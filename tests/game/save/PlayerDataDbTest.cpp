/*
 * Checks that PlayerDataDb, which keeps values by key in the table Player, gives back what was set
 * and isn't stopped by old or odd contents. A setter's value can be read at once, while its
 * command waits in the save's queue. Restart gets the queue written, and puts a new PlayerDataDb
 * in place of the former, so that the getters after it show what the table really holds. Rows that
 * a test adds by SQL are there before its first getter.
 */
#include "game/core/Dependency.h"
#include "game/save/PlayerDataDb.h"
#include "tests/game/save/SaveTest.h"

namespace save {

class PlayerDataDbTest : public SaveTest
{
protected:
    // Ask for it anew after each Restart: a reference kept from before would point to the object
    // that was replaced.
    PlayerDataDb& Player() { return The<PlayerDataDb>(); }
    void Restart()
    {
        SaveTest::Restart();
        PlayerDataDb::SetInstance(std::make_unique<PlayerDataDb>());
    }
    void SetUp() override { SaveTest::SetUp(); Restart(); }
    void TearDown() override
    {
        PlayerDataDb::SetInstance(nullptr);              // it would go on with these values
        SaveTest::TearDown();
    }
};

TEST_F(PlayerDataDbTest, EveryKindOfValueComesBack)
{
    DateTime utc = DateTime::Of(2031, 4, 5, 6, 7, 8, DateTimeKind::Utc);
    // With a third column, an INSERT that doesn't name its columns would fail for want of a value.
    Save().ExecuteCommandImmediate("ALTER TABLE Player ADD COLUMN Since TEXT"); // as a newer game may leave it
    EXPECT_EQ(Player().GetInt("number", 7), 7);
    Player().SetInt("number", -5);
    Player().SetLong("long", int64_t(1) << 40);
    Player().SetFloat("float", 0.1f);
    Player().SetBool("bool", true);
    Player().SetString("name", "Ann O'Hara; DROP TABLE Player");
    Player().SetDateTime("date", utc);
    Player().SetVector3("place", {1, 2.5f, -3});
    Player().SetObject("open", std::map<int, bool>{{3, true}, {5, false}});
    Restart();
    EXPECT_EQ(Player().GetInt("number"), -5);
    EXPECT_EQ(Player().GetLong("long"), int64_t(1) << 40);
    // Compared without tolerance, so the stored text needs enough digits to give the very same
    // float.
    EXPECT_EQ(Player().GetFloat("float"), 0.1f);
    EXPECT_EQ(Player().GetString("bool"), "True");
    EXPECT_TRUE(Player().GetBool("bool"));
    EXPECT_EQ(Player().GetString("name"), "Ann O'Hara; DROP TABLE Player");
    EXPECT_EQ(Player().GetDateTime("date"), utc);
    EXPECT_EQ(Player().GetDateTime("date").Kind(), DateTimeKind::Utc);
    EXPECT_EQ(Player().GetVector3("place"), Vector3(1, 2.5f, -3));
    EXPECT_EQ(Player().GetString("open"), R"({"3":true,"5":false})");
    EXPECT_EQ((Player().GetObject<std::map<int, bool>>("open").at(3)), true);
    Player().Delete("number");
    EXPECT_FALSE(Player().Has("number"));
    Restart();
    EXPECT_FALSE(Player().Has("number"));
}

TEST_F(PlayerDataDbTest, ValueOfALostFrameIsWrittenTheNextTime)
{
    Player().SetInt("new", 1);
    // The broken command costs the whole frame, and with it the row for "new". The next SetInt
    // must still create the row: an UPDATE alone would find none and change nothing.
    Save().ExecuteCommand("BROKEN");
    EXPECT_THROW(Save().OnLateUpdate(), DatabaseError);
    Player().SetInt("new", 2);
    Restart();
    EXPECT_EQ(Player().GetInt("new"), 2);
}

TEST_F(PlayerDataDbTest, OldFormsAreTakenOver)
{
    Save().ExecuteCommandImmediate("INSERT INTO Player VALUES ('pcx', '1.5'), ('pcy', '2'), ('pca', '90'), ('ilcda', '1')");
    // pcx and pcy become the first and third component with 0 between them, and pca becomes the
    // second component of the rotation.
    EXPECT_EQ(Player().GetVector3(PP::PLAYER_CORP_POSITION), Vector3(1.5f, 0, 2));
    EXPECT_EQ(Player().GetVector3(PP::PLAYER_CORP_ROTATION), Vector3(0, 90, 0));
    EXPECT_FALSE(Player().Has("ilcda"));
    Restart();
    EXPECT_EQ(Save().ExecuteQueryScalar<int>("SELECT COUNT(*) FROM Player WHERE Key IN ('pcx', 'pcy', 'pca', 'ilcda')"), 0);
}

TEST_F(PlayerDataDbTest, OddNumbersAreNumbers)
{
    // An empty text and NULL both count as no value, so the caller's default comes back.
    Save().ExecuteCommandImmediate("INSERT INTO Player VALUES ('exp', ''), ('health', NULL), ('first_run_date', '')");
    EXPECT_EQ(Player().GetInt("exp", 7), 7);
    EXPECT_EQ(Player().GetInt("health", 100), 100);
    EXPECT_EQ(Player().GetDateTime("first_run_date", DateTime(5)), DateTime(5));
}

// All values are stored as texts. Each text is read as an integer, a fraction and a boolean, with the defaults 7, 0.5 and true for what can't be read so.
TEST_F(PlayerDataDbTest, AValueThatCannotBeReadIsAsGoodAsNone)
{
    // The last field counts the reads, out of three, that fall back to the default. "True" is 1
    // and true but no fraction, so it has 1. Numbers beyond the range of int stop at its limits:
    // 4294967295 gives INT_MAX. As booleans, the numbers here other than 1 are false, without a
    // message.
    struct Case { const char* text; int whole; float fraction; bool answer; int unreadable; };
    for (auto [text, whole, fraction, answer, unreadable] : {
             Case{"abc", 7, 0.5f, true, 3}, {"x", 7, 0.5f, true, 3}, {"12;34", 7, 0.5f, true, 3}, {"nan", 7, 0.5f, true, 3},
             {"True", 1, 0.5f, true, 1}, {"false", 0, 0.5f, false, 1}, {"1", 1, 1, true, 0}, {"0", 0, 0, false, 0},
             {"10.5", 10, 10.5f, false, 0}, {"4294967295", INT_MAX, 4294967295.f, false, 0}, {"-1e30", INT_MIN, -1e30f, false, 0}, {"inf", INT_MAX, 0.5f, false, 1}})
    {
        SCOPED_TRACE(text);
        Player().SetString("value", text);
        LogCapture log;
        EXPECT_EQ(Player().GetInt("value", 7), whole);
        EXPECT_EQ(Player().GetFloat("value", 0.5f), fraction);
        EXPECT_EQ(Player().GetBool("value", true), answer);
        EXPECT_EQ(log.Lines().size(), size_t(unreadable)) << "the log names each";
    }
    Player().SetString("value", "x");
    EXPECT_EQ(Player().GetObject<std::vector<int>>("value", {7}), std::vector<int>{7});
    EXPECT_EQ(Player().GetVector3("value", {1, 2, 3}), Vector3(1, 2, 3));
    EXPECT_EQ(Player().GetDateTime("value", DateTime(5)), DateTime(5));
}

TEST_F(PlayerDataDbTest, KeyThatIsThereTwiceDoesNotStopTheGame)
{
    Database(path).Execute(Folder("tests/game/save/old").Read("1-home-only.sql") + "INSERT INTO Player VALUES ('level', '99');");
    LogCapture log;
    // The script's own row with 10 comes before the added 99, and the first one wins.
    EXPECT_EQ(Player().GetInt(PP::PLAYER_LEVEL), 10);
    EXPECT_TRUE(log.Has("\"level\" is there twice"));
    Player().SetInt(PP::PLAYER_LEVEL, 11);
    Restart();
    // The second row must not come through again once a new value is written.
    EXPECT_EQ(Player().GetInt(PP::PLAYER_LEVEL), 11);
}

}
