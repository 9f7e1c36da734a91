/*
 * Compares the game's save database with plain SQLite calls on 20,000 rows: dumping them,
 * restoring them and reading some into records. A save is built in a folder of its own and closed,
 * and its file is copied, so that both sides work on the same rows through separate files. The
 * dump taken before the closing is what the second comparison restores, while the plain side
 * writes texts that were read from the copy. In the end both databases are closed, the folder is
 * deleted and the former data folder is set again.
 */
#include "benches/Compare.h"
#include "engine/storage/Files.h"
#include "game/core/Dependency.h"
#include "game/save/DataBaseManager.h"
#include "game/save/tables/EnvironmentDb.h"
#include <filesystem>
#include <sqlite3.h>

using namespace engine;
using save::DataBaseManager;

namespace {
const std::string folder = "build/bench-tables";
// The order matters: the restoring below picks the number of columns by the index in this list.
const char* const tables[] = {"Environment", "Items", "ItemsToContainers"};

struct Thing { std::string name; int id; Vector3 position, rotation; Value::List params; };

sqlite3* Open(const std::string& path)
{
    sqlite3* raw = nullptr;
    sqlite3_open(path.c_str(), &raw);
    return raw;
}
// Gives null when the text can't be compiled. The caller has to finalize the statement.
sqlite3_stmt* Prepare(sqlite3* raw, const std::string& text)
{
    sqlite3_stmt* statement = nullptr;
    sqlite3_prepare_v2(raw, text.c_str(), -1, &statement, nullptr);
    return statement;
}
// The pointer belongs to SQLite and is valid only until the next step or the end of the statement,
// so copy what has to stay.
const char* Text(sqlite3_stmt* statement, int column) { return reinterpret_cast<const char*>(sqlite3_column_text(statement, column)); }
// Calls `each` for every column of every row, as a text.
template<class F> void ReadAll(sqlite3* raw, const std::string& table, F each)
{
    sqlite3_stmt* rows = Prepare(raw, "SELECT * FROM " + table);
    while (sqlite3_step(rows) == SQLITE_ROW)
        for (int i = 0; i < sqlite3_column_count(rows); i++)
            each(Text(rows, i), sqlite3_column_bytes(rows, i));
    sqlite3_finalize(rows);
}
// strtof leaves end at the character after each number, and + 1 skips that one separator, whatever
// it is. The text must hold three numbers, as nothing checks for its end.
Vector3 ReadVector(const char* text)
{
    char* end;
    Vector3 value;
    value.x = strtof(text, &end);
    value.y = strtof(end + 1, &end);
    value.z = strtof(end + 1, &end);
    return value;
}
// Splits at colons and keeps each piece as a text, numbers too: "100:abc" gives "100" and "abc".
// An empty text gives one empty piece.
Value::List ReadParams(const char* text)
{
    Value::List params;
    for (const char* end; (end = strchr(text, ':')); text = end + 1)
        params.emplace_back(std::string(text, end));
    params.emplace_back(std::string(text));
    return params;
}
}

BENCH(tables)
{
    std::string former = DataFolder().Path();
    SetDataFolder(folder);
    // What an interrupted run has left would otherwise be mixed with the new rows.
    std::filesystem::remove_all(folder);
    DataBaseManager& save = The<DataBaseManager>();
    save.DBConnection();
    // Every fifth record goes to location 100, which makes the 2,000 of 10,000 that the last
    // comparison reads.
    for (int i = 0; i < 10000; i++)
        save::EnvironmentDb::AddRecord("pine", {i * 0.25f, 0, -i * 0.5f}, {0, 90, 0}, i % 5 ? 310 : 100, std::initializer_list<Value>{100, "abc"});
    for (int i = 0; i < 5000; i++)
    {
        // Made from the index, so the ids are distinct and the same in each run.
        std::string uuid = Guid{uint64_t(i), 7}.ToText();
        save.ExecuteCommand("INSERT INTO Items VALUES ('" + uuid + "', 20010, 5, '1.00')");
        save.ExecuteCommand("INSERT INTO ItemsToContainers VALUES ('" + uuid + "', 1, '" + uuid + "')");
    }
    save.OnLateUpdate();
    std::string dump = save.CreateDump().value();
    save.Close();
    // The file is copied while the save is closed, so that nothing writes to it meanwhile.
    std::filesystem::copy_file(folder + "/data.buf", folder + "/raw.buf");
    sqlite3* raw = Open(folder + "/raw.buf");
    save.DBConnection();

    bench::Compare("dump of 20,000 rows", 3, [&] { bench::Use(save.CreateDump()); }, [&] {
        size_t size = 0;
        for (const char* table : tables)
            ReadAll(raw, table, [&](const char* text, int bytes) { bench::Use(text); size += bytes; });
        bench::Use(size);
    });

    std::vector<std::vector<std::string>> values;
    // The capture makes one new list per table, once, when the lambda is created. Its reference is
    // used only during this ReadAll, so it doesn't matter that values may move its lists when it
    // grows later.
    for (const char* table : tables)
        ReadAll(raw, table, [&, &to = values.emplace_back()](const char* text, int bytes) { to.emplace_back(text, bytes); });
    bench::Compare("restoring 20,000 rows", 3, [&] { bench::Use(save.LoadFromDump(dump)); }, [&] {
        // Each repetition needs a new file, because the tables can't be created twice.
        std::filesystem::remove(folder + "/fresh.buf");
        sqlite3* fresh = Open(folder + "/fresh.buf");
        sqlite3_exec(fresh, "BEGIN", nullptr, nullptr, nullptr);
        // The comparison in ORDER BY is 0 for tables and 1 for indexes, so each table exists
        // before its indexes. Indexes that SQLite makes by itself have no sql, and sqlite_sequence
        // can't be created by hand.
        sqlite3_stmt* schema = Prepare(raw, "SELECT sql FROM sqlite_master WHERE sql NOT NULL AND name != 'sqlite_sequence' ORDER BY type = 'index'");
        while (sqlite3_step(schema) == SQLITE_ROW)
            sqlite3_exec(fresh, Text(schema, 0), nullptr, nullptr, nullptr);
        sqlite3_finalize(schema);
        for (size_t i = 0; i < values.size(); i++)
        {
            int columns = i == 0 ? 6 : i == 1 ? 4 : 3;
            std::string places = "?";
            for (int c = 1; c < columns; c++) places += ",?";
            sqlite3_stmt* insert = Prepare(fresh, std::string("INSERT INTO ") + tables[i] + " VALUES (" + places + ")");
            // The texts of a table lie in one flat list, row after row: with 4 columns, row 2
            // takes places 8 to 11.
            for (size_t at = 0; at < values[i].size(); at += columns)
            {
                // Parameters count from 1. SQLITE_STATIC makes SQLite use the texts without a
                // copy, which holds because values outlives the statement.
                for (int c = 0; c < columns; c++)
                    sqlite3_bind_text(insert, c + 1, values[i][at + c].data(), int(values[i][at + c].size()), SQLITE_STATIC);
                sqlite3_step(insert);
                sqlite3_reset(insert);
            }
            sqlite3_finalize(insert);
        }
        sqlite3_exec(fresh, "COMMIT", nullptr, nullptr, nullptr);
        sqlite3_close(fresh);
    });

    bench::Compare("2,000 rows of Environment into records", 1.5, [&] {
        std::vector<Thing> things;
        save::EnvironmentDb::GetRecords([&](std::string name, int id, Vector3 position, Vector3 rotation, Value::List params) {
            things.push_back({std::move(name), id, position, rotation, std::move(params)}); }, 100);
        bench::Use(things);
    }, [&] {
        std::vector<Thing> things;
        sqlite3_stmt* rows = Prepare(raw, "SELECT Prefabs, Id, Value, Angle, Params FROM Environment WHERE Location = '100'");
        while (sqlite3_step(rows) == SQLITE_ROW)
            things.push_back({Text(rows, 0), sqlite3_column_int(rows, 1), ReadVector(Text(rows, 2)), ReadVector(Text(rows, 3)), ReadParams(Text(rows, 4))});
        sqlite3_finalize(rows);
        bench::Use(things);
    }, 41);

    sqlite3_close(raw);
    save.Close();
    std::filesystem::remove_all(folder);
    SetDataFolder(former);
}
