#pragma once
#include <cstdint>
#include <optional>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <variant>
#include <vector>

struct sqlite3;
struct sqlite3_stmt;

namespace engine {

enum class DatabaseFault
{
    Failed,  // a mistake in the statement, or a value that the table doesn't allow
    Disk,    // the disk is full or has failed; the same may work later
    Busy,    // another program has locked the file; the same may work later
    Damaged, // the file is no database, or is damaged
    Refused, // the authoriser doesn't allow it, or there is no permission for the file
};

class DatabaseError : public std::runtime_error
{
public:
    DatabaseError(DatabaseFault fault, const std::string& message) : std::runtime_error(message), fault(fault) {}
    // For the error of the last call on this connection.
    explicit DatabaseError(sqlite3* connection);
    DatabaseFault Fault() const { return fault; }

private:
    DatabaseFault fault;
};

// A value with the type that it has in the file: NULL, a whole number, a fraction or a text.
using DatabaseValue = std::variant<std::monostate, int64_t, double, std::string>;

// The present row of a statement. It is valid until the statement goes to the next one. Values are converted to the wanted type, as
// SQLite does it: the text "1.50" becomes 1.5, and NULL becomes 0 or an empty text.
class Row
{
public:
    explicit Row(sqlite3_stmt* statement) : statement(statement) {}

    int Columns() const;
    std::string_view Name(int column) const;
    bool IsNull(int column) const;
    // Whether the value is a whole number in the file, and not a text that looks like one.
    bool IsWhole(int column) const;
    // T can be a number, an enumeration, a text, or an optional of these, which is empty for NULL. A string_view is only valid as long as the row.
    template<class T> T Get(int column) const;
    // Fills the fields from the first columns, in order: row.Read(item.id, item.name).
    template<class... T> void Read(T&... fields) const
    {
        int column = 0;
        ((fields = Get<T>(column++)), ...);
    }

private:
    int64_t Whole(int column) const;
    double Fraction(int column) const;
    std::string_view Text(int column) const;
    DatabaseValue Value(int column) const;

    sqlite3_stmt* statement;
};

// Prepares the first statement in the text, and removes it from there. A null pointer when there are only blanks and comments left.
sqlite3_stmt* PrepareNext(sqlite3* connection, std::string_view& sql);

// A prepared statement, which can be run many times with different values:
//     Statement insert = database.Prepare("INSERT INTO Player VALUES (?, ?)");
//     insert.Run("name", "Ann");
// Rows are read with a loop: for (Row row : database.Query("SELECT Id FROM Items WHERE Cell = ?", 5)) …
class Statement
{
public:
    Statement(sqlite3* connection, std::string_view sql);
    Statement(Statement&& other) noexcept : statement(std::exchange(other.statement, nullptr)) {}
    Statement& operator=(Statement&& other) noexcept { std::swap(statement, other.statement); return *this; }
    ~Statement();

    // Starts the statement again, with these values for its question marks.
    template<class... T> Statement& Bind(const T&... values)
    {
        Reset();
        int place = 0;
        (BindValue(++place, values), ...);
        CheckPlaces(place);
        return *this;
    }
    // Binds the values, and runs the statement to its end.
    template<class... T> void Run(const T&... values)
    {
        Bind(values...);
        while (Next()) {}
    }
    // The same with a list of texts.
    void RunList(std::span<const std::string_view> values);
    // Goes to the next row. False after the last one; the next call then begins with the first row again.
    bool Next();
    Row Current() const { return Row(statement); }

    struct End {};
    struct Iterator
    {
        Statement* rows;
        bool more;
        Row operator*() const { return rows->Current(); }
        void operator++() { more = rows->Next(); }
        bool operator!=(End) const { return more; }
    };
    Iterator begin() { return {this, Next()}; }
    End end() const { return {}; }

private:
    Statement() = default;
    void Reset();
    // Throws when the statement has another number of question marks.
    void CheckPlaces(int given) const;
    void BindNull(int place);
    void BindWhole(int place, int64_t value);
    void BindFraction(int place, double value);
    void BindText(int place, std::string_view value);
    template<class T> void BindValue(int place, const T& value);

    sqlite3_stmt* statement = nullptr;
};

template<class T> struct IsOptional : std::false_type {};
template<class T> struct IsOptional<std::optional<T>> : std::true_type {};

template<class T> T Row::Get(int column) const
{
    if constexpr (IsOptional<T>::value) return IsNull(column) ? T() : T(Get<typename T::value_type>(column));
    else if constexpr (std::is_same_v<T, DatabaseValue>) return Value(column);
    else if constexpr (std::is_same_v<T, bool>) return Whole(column) != 0;
    else if constexpr (std::is_integral_v<T> || std::is_enum_v<T>) return T(Whole(column));
    else if constexpr (std::is_floating_point_v<T>) return T(Fraction(column));
    else return T(Text(column));
}

template<class T> void Statement::BindValue(int place, const T& value)
{
    if constexpr (IsOptional<T>::value) value ? BindValue(place, *value) : BindNull(place);
    else if constexpr (std::is_same_v<T, DatabaseValue>) std::visit([&](const auto& held) { BindValue(place, held); }, value);
    else if constexpr (std::is_same_v<T, std::monostate> || std::is_null_pointer_v<T>) BindNull(place);
    else if constexpr (std::is_integral_v<T> || std::is_enum_v<T>) BindWhole(place, int64_t(value));
    else if constexpr (std::is_floating_point_v<T>) BindFraction(place, value);
    else BindText(place, value);
}

}
