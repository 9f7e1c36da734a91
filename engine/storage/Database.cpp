/*
 * Wraps a connection to SQLite: opens a file or a copy of bytes in memory, runs SQL, lets a
 * caller's function decide what statements may do, and undoes transactions that weren't committed.
 * Failures of SQLite are thrown as DatabaseError, except in destructors. Connections are opened
 * without SQLite's own mutex, so two threads must not use the same one at once.
 */
#include "engine/storage/Database.h"
#include <sqlite3.h>

namespace engine {

void Database::Closer::operator()(sqlite3* connection) const
{
    sqlite3_set_authorizer(connection, nullptr, nullptr); // since statements may exist longer than the authoriser
    // Unlike sqlite3_close, this accepts statements that are still open: the connection then lasts
    // until the last of them is finalized.
    sqlite3_close_v2(connection);
}

Database::Database(const std::string& path, Mode mode)
{
    int flags = mode == Mode::ReadOnly ? SQLITE_OPEN_READONLY
        : mode == Mode::Write ? SQLITE_OPEN_READWRITE : SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE;
    sqlite3* opened = nullptr;
    int result = sqlite3_open_v2(path.c_str(), &opened, flags | SQLITE_OPEN_NOMUTEX, nullptr);
    // Owned before the checks, since SQLite usually gives a connection even when opening fails. It
    // holds the error, and must still be closed.
    connection.reset(opened);
    if (!opened) throw std::bad_alloc();
    if (result != SQLITE_OK) throw DatabaseError(opened);
    // SQLite reads the file only when it is first needed. With this, a file that is no database
    // fails here and not at some later statement.
    Execute("PRAGMA schema_version");
}

Database Database::InMemory(std::string_view bytes)
{
    Database made(":memory:");
    // Must come from SQLite's own allocator, since the flags below let SQLite enlarge and free it.
    // It also frees it when sqlite3_deserialize fails, so the error path must not.
    auto* copy = static_cast<unsigned char*>(sqlite3_malloc64(bytes.size()));
    if (!copy) throw std::bad_alloc();
    std::ranges::copy(bytes, copy);
    if (bytes.size() > 19) copy[18] = copy[19] = 1; // 1: without a write-ahead log. The bytes may come from a file that had one, but in memory there is none
    const auto size = sqlite3_int64(bytes.size());
    if (sqlite3_deserialize(made.Connection(), "main", copy, size, size, SQLITE_DESERIALIZE_FREEONCLOSE | SQLITE_DESERIALIZE_RESIZEABLE) != SQLITE_OK)
        throw DatabaseError(made.Connection());
    made.Execute("PRAGMA schema_version");
    return made;
}

sqlite3* Database::Connection() const
{
    if (!connection) throw DatabaseError(DatabaseFault::Failed, "the database is closed");
    return connection.get();
}

// Runs the statements one by one and drops their rows. When the second of three fails, the first
// stays done, unless a transaction undoes it, and the third isn't run.
void Database::Execute(std::string_view sql)
{
    sqlite3* raw = Connection();
    while (!sql.empty())
        if (sqlite3_stmt* statement = PrepareNext(raw, sql))
        {
            while (sqlite3_step(statement) == SQLITE_ROW) {}
            // Returns the error of the last step too, so the loop above needs no check, and the
            // statement is already freed when this throws.
            if (sqlite3_finalize(statement) != SQLITE_OK) throw DatabaseError(raw);
        }
}

int64_t Database::LastRowId() const { return sqlite3_last_insert_rowid(Connection()); }
std::string Database::Bytes() const
{
    sqlite3_int64 size = 0;
    // With flags of 0 SQLite makes a copy, which has to be given back with sqlite3_free.
    std::unique_ptr<unsigned char, decltype(&sqlite3_free)> bytes(sqlite3_serialize(Connection(), "main", &size, 0), sqlite3_free);
    return bytes ? std::string(reinterpret_cast<char*>(bytes.get()), size_t(size)) : throw DatabaseError(connection.get());
}
bool Database::IsInTransaction() const { return !sqlite3_get_autocommit(Connection()); }

namespace {
// SQLite puts different things in the two texts, depending on the code. For ALTER TABLE and
// functions the name comes second, so it is moved to the front, where the name of a table is for
// the other actions on tables.
DatabaseAction ActionOf(int code, const char* first, const char* second)
{
    using A = DatabaseAction;
    auto text = [](const char* value) { return value ? std::string_view(value) : std::string_view(); };
    auto action = [&](A::Kind kind) { return A{kind, text(first), text(second)}; };
    switch (code)
    {
    // SQLITE_SELECT comes without texts, so a function that decides by table must expect a Read
    // with empty names.
    case SQLITE_SELECT: case SQLITE_READ: return action(A::Read);
    case SQLITE_INSERT: return action(A::Insert);
    case SQLITE_UPDATE: return action(A::Update);
    case SQLITE_DELETE: return action(A::Delete);
    case SQLITE_CREATE_TABLE: return action(A::CreateTable);
    case SQLITE_CREATE_INDEX: return action(A::CreateIndex);
    case SQLITE_DROP_TABLE: return action(A::DropTable);
    case SQLITE_DROP_INDEX: return action(A::DropIndex);
    case SQLITE_ALTER_TABLE: return {A::AlterTable, text(second), {}}; // the first text is the name of the database
    case SQLITE_FUNCTION: return {A::Function, text(second), {}};
    case SQLITE_PRAGMA: return action(A::Pragma);
    case SQLITE_ATTACH: case SQLITE_DETACH: return action(A::Attach);
    default: return action(A::Other);
    }
}
// SQLite calls it while it prepares a statement, not while that runs. One refusal makes the whole
// statement fail to prepare.
int Authorise(void* mayDo, int code, const char* first, const char* second, const char*, const char*)
{
    auto& ask = *static_cast<std::function<bool(const DatabaseAction&)>*>(mayDo);
    return ask(ActionOf(code, first, second)) ? SQLITE_OK : SQLITE_DENY;
}
}

void Database::SetAuthoriser(std::function<bool(const DatabaseAction&)> mayDo)
{
    sqlite3* raw = Connection();
    auto next = mayDo ? std::make_unique<std::function<bool(const DatabaseAction&)>>(std::move(mayDo)) : nullptr;
    // SQLite gets the new function before the old one is destroyed in the next line, so it holds
    // no pointer to a dead one. An empty `mayDo` removes the check.
    sqlite3_set_authorizer(raw, next ? Authorise : nullptr, next.get());
    authoriser = std::move(next);
}

// Transactions can't be nested, since SQLite refuses a BEGIN inside another. If it throws, the
// destructor doesn't run, and there is nothing to undo.
Transaction::Transaction(Database& database) : database(database) { database.Execute("BEGIN"); }
Transaction::~Transaction()
{
    // After some errors, such as a full disk, SQLite has already undone everything.
    if (open && database.IsOpen() && !sqlite3_get_autocommit(database.Connection()))
        sqlite3_exec(database.Connection(), "ROLLBACK", nullptr, nullptr, nullptr);
}
void Transaction::Commit()
{
    database.Execute("COMMIT");
    // Reached only when COMMIT worked. If it throws, for example because the database is busy,
    // `open` stays as it was and the destructor rolls back.
    open = false;
}

}
