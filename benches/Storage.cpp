/*
 * Runs the same work through the engine's Database and through plain SQLite calls, each on its own
 * table in memory, to show what the wrapper costs. The first comparison writes 1,000 rows on both
 * sides. The second reads them back, so it needs the first to have run.
 */
#include "benches/Compare.h"
#include "engine/storage/Database.h"
#include <sqlite3.h>

using namespace engine;

namespace {
// The fields stand in the order of the table's columns, which both ways of reading rely on.
struct Thing { int id; std::string name; float x, y, z; int64_t time; };
}

BENCH(storage)
{
    Database database(":memory:");
    database.Execute("CREATE TABLE Things (Id INTEGER PRIMARY KEY, Name TEXT, X TEXT, Y REAL, Z REAL, Time INT)");
    sqlite3* raw = nullptr;
    sqlite3_open(":memory:", &raw);
    sqlite3_exec(raw, "CREATE TABLE Things (Id INTEGER PRIMARY KEY, Name TEXT, X TEXT, Y REAL, Z REAL, Time INT)", nullptr, nullptr, nullptr);

    std::vector<std::string> texts;
    // The ids are the same in every repetition, so REPLACE keeps the table at 1,000 rows however
    // often the statements run.
    for (int i = 0; i < 1000; i++)
        texts.push_back("INSERT OR REPLACE INTO Things VALUES ('" + std::to_string(i) + "', 'thing number " + std::to_string(i) + "', '1.50', 2.5, 3.5, 123456789012);");
    bench::Compare("1,000 statements in a transaction", 1.3, [&]
    {
        Transaction transaction(database);
        for (const std::string& text : texts)
            database.Execute(text);
        transaction.Commit();
    }, [&]
    {
        sqlite3_exec(raw, "BEGIN", nullptr, nullptr, nullptr);
        for (const std::string& text : texts)
        {
            sqlite3_stmt* statement;
            // The length includes the closing zero, which spares SQLite a copy of the text.
            sqlite3_prepare_v2(raw, text.c_str(), int(text.size()) + 1, &statement, nullptr);
            sqlite3_step(statement);
            sqlite3_finalize(statement);
        }
        sqlite3_exec(raw, "COMMIT", nullptr, nullptr, nullptr);
    }, 41);

    bench::Compare("2,000 rows into records", 1.5, [&]
    {
        std::vector<Thing> things;
        // Two passes over 1,000 rows give the 2,000.
        for (int i = 0; i < 2; i++)
            for (Row row : database.Query("SELECT * FROM Things"))
            {
                Thing& thing = things.emplace_back();
                row.Read(thing.id, thing.name, thing.x, thing.y, thing.z, thing.time);
            }
        bench::Use(things);
    }, [&]
    {
        std::vector<Thing> things;
        for (int i = 0; i < 2; i++)
        {
            sqlite3_stmt* statement;
            sqlite3_prepare_v2(raw, "SELECT * FROM Things", -1, &statement, nullptr);
            // SQLite's text pointer is valid only until the next step; the record's std::string
            // copies it before that.
            while (sqlite3_step(statement) == SQLITE_ROW)
                things.push_back({sqlite3_column_int(statement, 0), reinterpret_cast<const char*>(sqlite3_column_text(statement, 1)),
                    float(sqlite3_column_double(statement, 2)), float(sqlite3_column_double(statement, 3)),
                    float(sqlite3_column_double(statement, 4)), sqlite3_column_int64(statement, 5)});
            sqlite3_finalize(statement);
        }
        bench::Use(things);
    }, 41);
    sqlite3_close(raw);
}
