#include "engine/storage/Statement.h"
#include <cerrno>
#include <sqlite3.h>

namespace engine {

namespace {
// Whether a file can't be opened because of its path or its permissions, and not because of a full disk or too many open files.
bool IsRefusal(int error) { return error == EACCES || error == EPERM || error == EROFS || error == ENOENT || error == EISDIR; }

DatabaseFault FaultOf(sqlite3* connection)
{
    // A refused function and a damaged head of the file have the same error code as a wrong statement, so the message decides.
    const std::string_view message = sqlite3_errmsg(connection);
    if (message.starts_with("not authorized")) return DatabaseFault::Refused;
    if (message == "unsupported file format") return DatabaseFault::Damaged;
    switch (sqlite3_errcode(connection) & 0xff) // the upper bits have details that callers don't need
    {
    case SQLITE_BUSY: case SQLITE_LOCKED: return DatabaseFault::Busy;
    case SQLITE_CORRUPT: case SQLITE_NOTADB: return DatabaseFault::Damaged;
    case SQLITE_FULL: case SQLITE_IOERR: case SQLITE_NOMEM: return DatabaseFault::Disk;
    case SQLITE_AUTH: case SQLITE_PERM: case SQLITE_READONLY: return DatabaseFault::Refused;
    case SQLITE_CANTOPEN: return IsRefusal(sqlite3_system_errno(connection)) ? DatabaseFault::Refused : DatabaseFault::Disk;
    default: return DatabaseFault::Failed;
    }
}
}

DatabaseError::DatabaseError(sqlite3* connection) : DatabaseError(FaultOf(connection), sqlite3_errmsg(connection)) {}

int Row::Columns() const { return sqlite3_column_count(statement); }
std::string_view Row::Name(int column) const { return sqlite3_column_name(statement, column); }
bool Row::IsNull(int column) const { return sqlite3_column_type(statement, column) == SQLITE_NULL; }
bool Row::IsWhole(int column) const { return sqlite3_column_type(statement, column) == SQLITE_INTEGER; }
int64_t Row::Whole(int column) const { return sqlite3_column_int64(statement, column); }
double Row::Fraction(int column) const { return sqlite3_column_double(statement, column); }
std::string_view Row::Text(int column) const
{
    const unsigned char* text = sqlite3_column_text(statement, column);
    return {reinterpret_cast<const char*>(text), size_t(sqlite3_column_bytes(statement, column))};
}
DatabaseValue Row::Value(int column) const
{
    switch (sqlite3_column_type(statement, column))
    {
    case SQLITE_NULL: return {};
    case SQLITE_INTEGER: return Whole(column);
    case SQLITE_FLOAT: return Fraction(column);
    default: return std::string(Text(column));
    }
}

sqlite3_stmt* PrepareNext(sqlite3* connection, std::string_view& sql)
{
    // SQLite would take the zero byte for the end of the text, and ignore what follows.
    if (sql.find('\0') != sql.npos) throw DatabaseError(DatabaseFault::Failed, "a statement with a zero byte");
    sqlite3_stmt* statement = nullptr;
    const char* rest = nullptr;
    if (sqlite3_prepare_v2(connection, sql.data(), int(sql.size()), &statement, &rest) != SQLITE_OK)
        throw DatabaseError(connection);
    sql.remove_prefix(rest - sql.data());
    return statement;
}

Statement::Statement(sqlite3* connection, std::string_view sql) : Statement()
{
    std::string_view rest = sql;
    statement = PrepareNext(connection, rest);
    if (!statement) throw DatabaseError(DatabaseFault::Failed, "no statement in \"" + std::string(sql) + "\"");
    if (sqlite3_stmt* second = rest.empty() ? nullptr : PrepareNext(connection, rest))
    {
        sqlite3_finalize(second);
        throw DatabaseError(DatabaseFault::Failed, "more than one statement in \"" + std::string(sql) + "\"");
    }
}
Statement::~Statement() { sqlite3_finalize(statement); }

void Statement::RunList(std::span<const std::string_view> values)
{
    Reset();
    for (size_t i = 0; i < values.size(); i++) BindText(int(i) + 1, values[i]);
    CheckPlaces(int(values.size()));
    while (Next()) {}
}
bool Statement::Next()
{
    int result = sqlite3_step(statement);
    if (result == SQLITE_ROW) return true;
    if (result == SQLITE_DONE)
    {
        sqlite3_reset(statement);
        return false;
    }
    DatabaseError error(sqlite3_db_handle(statement));
    sqlite3_reset(statement);
    throw error;
}

void Statement::Reset() { sqlite3_reset(statement); }
void Statement::CheckPlaces(int given) const
{
    int wanted = sqlite3_bind_parameter_count(statement);
    if (given != wanted)
        throw DatabaseError(DatabaseFault::Failed, std::to_string(given) + " values for " + std::to_string(wanted) + " places in \""
            + sqlite3_sql(statement) + "\"");
}
// Errors are ignored here: too many values are reported by CheckPlaces.
void Statement::BindNull(int place) { sqlite3_bind_null(statement, place); }
void Statement::BindWhole(int place, int64_t value) { sqlite3_bind_int64(statement, place, value); }
void Statement::BindFraction(int place, double value) { sqlite3_bind_double(statement, place, value); }
void Statement::BindText(int place, std::string_view value)
{
    // The data of an empty view can be a null pointer, which would be bound as NULL.
    sqlite3_bind_text64(statement, place, value.data() ? value.data() : "", value.size(), SQLITE_TRANSIENT, SQLITE_UTF8);
}

}
