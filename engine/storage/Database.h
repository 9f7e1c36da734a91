#pragma once
#include "engine/storage/Statement.h"
#include <functional>
#include <memory>

namespace engine {

// One thing that a statement is going to do, for SetAuthoriser. Names that it doesn't have are empty.
struct DatabaseAction
{
    enum Kind { Read, Insert, Update, Delete, CreateTable, CreateIndex, DropTable, DropIndex, AlterTable, Function, Pragma, Attach /* or detach */, Other };
    Kind kind;
    std::string_view name;   // the table, index, function or pragma
    std::string_view detail; // the column, the table of an index, or the value of a pragma
};

// An SQLite file. All functions throw DatabaseError when they fail. Several threads can use it, but not at the same time.
//     database.Execute("UPDATE Player SET Value = ? WHERE Key = ?", 5, "level");
//     for (Row row : database.Query("SELECT Key, Value FROM Player"))
//         values[row.Get<std::string>(0)] = row.Get<int>(1);
class Database
{
public:
    enum class Mode { ReadOnly, Write, Create };

    // Opens the file and reads its head, so that this already throws when it is damaged or locked.
    explicit Database(const std::string& path, Mode mode = Mode::Create);
    // A database in memory, with the content of such a file.
    static Database InMemory(std::string_view bytes);
    // Closes the file as soon as all its statements are destroyed.
    void Close() { connection.reset(); }
    bool IsOpen() const { return connection != nullptr; }

    // Runs all statements in the text.
    void Execute(std::string_view sql);
    // Runs one statement with a value for each question mark.
    template<class First, class... T> void Execute(std::string_view sql, const First& first, const T&... values) { Prepare(sql).Run(first, values...); }
    // Runs one statement, whose rows are read with a loop.
    template<class... T> Statement Query(std::string_view sql, const T&... values)
    {
        Statement statement = Prepare(sql);
        statement.Bind(values...);
        return statement;
    }
    // The first column of the first row; nothing when there is no row, or the value is NULL.
    template<class T, class... V> std::optional<T> First(std::string_view sql, const V&... values)
    {
        Statement statement = Query(sql, values...);
        return statement.Next() ? statement.Current().Get<std::optional<T>>(0) : std::nullopt;
    }
    // Throws when there is more than one statement in the text.
    Statement Prepare(std::string_view sql) { return Statement(Connection(), sql); }

    int64_t LastRowId() const;
    // The content of the file after the last commit. Don't read the file in another way while it is open: that would remove its lock.
    std::string Bytes() const;
    bool IsInTransaction() const;
    // Sets a function that is called when a statement is prepared, for everything that this is going to do. When it returns false, the statement is refused. An empty
    // function allows everything.
    void SetAuthoriser(std::function<bool(const DatabaseAction&)> mayDo);

private:
    friend class Transaction;
    struct Closer { void operator()(sqlite3* connection) const; };
    sqlite3* Connection() const;

    std::unique_ptr<sqlite3, Closer> connection;
    std::unique_ptr<std::function<bool(const DatabaseAction&)>> authoriser;
};

// Makes several statements succeed or fail together: without Commit, its destructor undoes all that was run since it began.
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
