/*
 * Runs the SQLite wrapper against a real database file and checks stored values, transactions,
 * faults and the authoriser. The fixture removes the file before and after each test, so a test
 * starts without a database; all of them use the same path and so can't run side by side. Failing
 * actions go as lambdas through FaultOf, which turns the thrown DatabaseError into a fault to
 * compare.
 */
#include "engine/storage/Database.h"
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>
#include <thread>

using namespace engine;

namespace {

struct DatabaseTest : testing::Test
{
    std::string path = testing::TempDir() + "database-test.db";
    DatabaseTest() { std::filesystem::remove(path); }
    ~DatabaseTest() { std::filesystem::remove(path); }

    // Other exceptions pass through to the test framework. The {} at the end may equal the
    // expected fault, so it is ADD_FAILURE that makes the test fail when nothing was thrown.
    static DatabaseFault FaultOf(const std::function<void()>& action)
    {
        try { action(); }
        catch (const DatabaseError& error) { return error.Fault(); }
        ADD_FAILURE() << "nothing was thrown";
        return {};
    }
};

TEST_F(DatabaseTest, ValuesComeBackAsTheyWent)
{
    enum class Kind { Meat = 7 };
    Database database(path);
    database.Execute("CREATE TABLE Items (Id INTEGER PRIMARY KEY, Name TEXT, Share TEXT, Kind INT, Left REAL); -- and a comment\n");
    // 1 << 40 doesn't fit into 32 bits, so a shortened row id would show. The quote and the
    // semicolon travel as a bound value and never become SQL.
    database.Execute("INSERT INTO Items VALUES (?, ?, ?, ?, ?)", int64_t(1) << 40, "Ann's ham; DROP TABLE Items", "1.50", Kind::Meat, nullptr);
    EXPECT_EQ(database.LastRowId(), int64_t(1) << 40);
    Statement insert = database.Prepare("INSERT INTO Items (Name, Left) VALUES (?, ?)");
    // A default string_view has a null data pointer and must read back as an empty string. SQLite
    // gives both new rows an Id one above the largest, so ORDER BY Id keeps the order of
    // insertion.
    insert.Run(std::string_view(), 0.25f);
    insert.Run("rope", std::optional<double>());

    std::vector<std::string> names;
    for (Row row : database.Query("SELECT Name FROM Items WHERE Id > ? ORDER BY Id", 0)) names.push_back(row.Get<std::string>(0));
    EXPECT_EQ(names, (std::vector<std::string>{"Ann's ham; DROP TABLE Items", "", "rope"}));

    struct { int64_t id; std::string name; float share; Kind kind; std::optional<float> left; } item;
    for (Row row : database.Query("SELECT * FROM Items LIMIT 1"))
    {
        row.Read(item.id, item.name, item.share, item.kind, item.left);
        EXPECT_EQ(row.Columns(), 5);
        EXPECT_EQ(row.Name(4), "Left");
        EXPECT_EQ(row.Get<DatabaseValue>(4), DatabaseValue());
        EXPECT_EQ(row.Get<DatabaseValue>(2), DatabaseValue("1.50"));
    }
    EXPECT_EQ(item.share, 1.5f);
    EXPECT_EQ(item.kind, Kind::Meat);
    EXPECT_FALSE(item.left);
    // MAX over no rows still yields one row holding NULL, so nullopt stands for that NULL here.
    EXPECT_EQ(database.First<int>("SELECT MAX(Id) FROM Items WHERE Id < 0"), std::nullopt);
    EXPECT_EQ(database.First<int>("SELECT Count(*) FROM Items"), 3);
}

TEST_F(DatabaseTest, TransactionOnAWorkerIsAllOrNothing)
{
    Database database(path);
    database.Execute("CREATE TABLE T (A INT UNIQUE)");
    auto write = [&](std::vector<int> values)
    {
        std::string message;
        std::thread([&]
        {
            try
            {
                Transaction transaction(database);
                for (int value : values) database.Execute("INSERT INTO T VALUES (" + std::to_string(value) + ");");
                transaction.Commit();
            }
            catch (const DatabaseError& error) { message = error.what(); }
        }).join();
        return message;
    };
    EXPECT_EQ(write({1, 2}), "");
    // 3 goes in, 1 collides with a row of the first call and 4 is never tried. If 3 stayed, the
    // sum below would be 11 instead of 1 + 2 + 5 = 8.
    EXPECT_EQ(write({3, 1, 4}), "UNIQUE constraint failed: T.A");
    EXPECT_EQ(write({5}), "");
    EXPECT_EQ(database.First<int>("SELECT SUM(A) FROM T"), 8);
}

TEST_F(DatabaseTest, FaultsAreToldApart)
{
    {
        Database database(path), other(path);
        // In exclusive mode the lock taken by CREATE TABLE outlasts the statement, so the other
        // connection, and even the opening of a third, finds the file busy.
        database.Execute("PRAGMA locking_mode=EXCLUSIVE; CREATE TABLE T (A)");
        EXPECT_EQ(FaultOf([&] { other.Execute("INSERT INTO T VALUES (1)"); }), DatabaseFault::Busy);
        EXPECT_EQ(FaultOf([&] { Database third(path); }), DatabaseFault::Busy);
        EXPECT_EQ(FaultOf([&] { database.Execute("SELECT 1; SELEKT 2"); }), DatabaseFault::Failed);
        // 13 characters, a zero and 12 more make 26. Cut at the zero, the text would be a valid
        // DELETE of every row, so it has to fail as a whole.
        EXPECT_EQ(FaultOf([&] { database.Execute(std::string_view("DELETE FROM T\0 WHERE A = 1", 26)); }), DatabaseFault::Failed);
        EXPECT_EQ(FaultOf([&] { database.Execute("INSERT INTO T VALUES (?)", 1, 2); }), DatabaseFault::Failed);
        database.Close();
        EXPECT_EQ(FaultOf([&] { database.Execute("SELECT 1"); }), DatabaseFault::Failed);
    }
    EXPECT_EQ(FaultOf([&] { Database(path, Database::Mode::ReadOnly).Execute("DROP TABLE T"); }), DatabaseFault::Refused);
    std::ofstream(path) << std::string(5000, 'x');
    EXPECT_EQ(FaultOf([&] { Database database(path); }), DatabaseFault::Damaged);
    std::filesystem::remove(path);
    EXPECT_EQ(FaultOf([&] { Database database(path, Database::Mode::Write); }), DatabaseFault::Refused);
}

TEST_F(DatabaseTest, AuthoriserDecidesAboutEveryAction)
{
    Database database(path);
    database.Execute("CREATE TABLE Player (A); CREATE TABLE Other (A)");
    database.SetAuthoriser([](const DatabaseAction& action)
    {
        return action.kind == DatabaseAction::Read || (action.kind == DatabaseAction::Insert && action.name == "Player");
    });
    database.Execute("INSERT INTO Player SELECT A FROM Other");
    // The load_extension case inserts into the permitted table, yet the function call inside it is
    // refused.
    for (const char* refused : {"INSERT INTO Other VALUES (1)", "DROP TABLE Player", "ATTACH 'x.db' AS x", "PRAGMA journal_mode=OFF",
             "INSERT INTO Player VALUES (load_extension('x'))", "ALTER TABLE Player ADD B"})
        EXPECT_EQ(FaultOf([&] { database.Execute(refused); }), DatabaseFault::Refused) << refused;
    EXPECT_EQ(FaultOf([&] { database.Prepare("SELECT 1; SELECT 2"); }), DatabaseFault::Failed);
    database.SetAuthoriser(nullptr);
    database.Execute("DROP TABLE Player");
}

}
