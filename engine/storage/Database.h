#pragma once
#include "engine/storage/Statement.h"
#include <functional>
#include <memory>

namespace engine {

// One thing that a statement is about to do. Names are empty where they make no sense.
struct DatabaseAction
{
    enum Kind { Read, Insert, Update, Delete, CreateTable, CreateIndex, DropTable, DropIndex, AlterTable, Function, Pragma, Attach /* or detach */, Other };
    Kind kind;
    std::string_view name;   // of the table, index, function or pragma
    std::string_view detail; // the column, an index's table, a pragma's value
};

// One SQLite file. Everything throws DatabaseError when it fails. A database may be used by several threads, one at a time.
//     database.Execute("UPDATE Player SET Value = ? WHERE Key = ?", 5, "level");
//     for (Row row : database.Query("SELECT Key, Value FROM Player"))
//         values[row.Get<std::string>(0)] = row.Get<int>(1);
class Database
{
public:
    enum class Mode { ReadOnly, Write, Create };

    // Reads the file's head too, so that a damaged or busy file is known at once.
    explicit Database(const std::string& path, Mode mode = Mode::Create);
    // One in memory that begins with such a file's bytes.
    static Database InMemory(std::string_view bytes);
    // Frees the file once the last statement is gone.
    void Close() { connection.reset(); }
    bool IsOpen() const { return connection != nullptr; }

    // Runs every statement of the text, in order.
    void Execute(std::string_view sql);
    // Runs one statement with a value for each question mark.
    template<class First, class... T> void Execute(std::string_view sql, const First& first, const T&... values) { Prepare(sql).Run(first, values...); }
    // One statement whose rows are read with a loop.
    template<class... T> Statement Query(std::string_view sql, const T&... values)
    {
        Statement statement = Prepare(sql);
        statement.Bind(values...);
        return statement;
    }
    // The first column of the first row; nothing when there is no row, or NULL in it.
    template<class T, class... V> std::optional<T> First(std::string_view sql, const V&... values)
    {
        Statement statement = Query(sql, values...);
        return statement.Next() ? statement.Current().Get<std::optional<T>>(0) : std::nullopt;
    }
    // Refuses a text with more than one statement.
    Statement Prepare(std::string_view sql) { return Statement(Connection(), sql); }

    int64_t LastRowId() const;
    // The whole file, as it was committed last. To read it in any other way would take its lock off.
    std::string Bytes() const;
    bool IsInTransaction() const;
    // Asked about everything that a statement will do, when it is prepared; it is refused at the first "false". None allows all.
    void SetAuthoriser(std::function<bool(const DatabaseAction&)> mayDo);

private:
    friend class Transaction;
    struct Closer { void operator()(sqlite3* connection) const; };
    sqlite3* Connection() const;

    std::unique_ptr<sqlite3, Closer> connection;
    std::unique_ptr<std::function<bool(const DatabaseAction&)>> authoriser;
};

// All or nothing: what was run since is undone when this goes before Commit.
class Transaction
{
public:
    explicit Transaction(Database& database);
    ~Transaction();
    Transaction(const Transaction&) = delete;
    Transaction& operator=(const Transaction&) = delete;

    void Commit();

private:
    Database& database;
    bool open = true;
};

}
