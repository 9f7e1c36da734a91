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
    Failed,  // a wrong statement, or a broken rule of a table
    Disk,    // it is full, or fails: what was to be written is fine, and may be written later
    Busy,    // another program holds the file: it is fine, and may be free later
    Damaged, // the file is no database, or a broken one
    Refused, // the authoriser or the file's rights say no
};

class DatabaseError : public std::runtime_error
{
public:
    DatabaseError(DatabaseFault fault, const std::string& message) : std::runtime_error(message), fault(fault) {}
    // What the connection's last call failed with.
    explicit DatabaseError(sqlite3* connection);
    DatabaseFault Fault() const { return fault; }

private:
    DatabaseFault fault;
};

// Nothing (NULL), a whole number, a fraction or a text, as the file holds it.
using DatabaseValue = std::variant<std::monostate, int64_t, double, std::string>;

// The row that a statement stands on; good until the statement moves on. Values are converted to what is asked for, as
// SQLite does it: the text "1.50" reads as 1.5, NULL as 0 or an empty text.
class Row
{
public:
    explicit Row(sqlite3_stmt* statement) : statement(statement) {}

    int Columns() const;
    std::string_view Name(int column) const;
    bool IsNull(int column) const;
    // Whether the file holds a whole number there, and no text that looks like one.
    bool IsWhole(int column) const;
    // Numbers, enumerations, texts and optionals (nothing for NULL). A string_view is as short-lived as the row.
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

// Prepares the first statement of the text and takes it off; none when only blanks and comments are left.
sqlite3_stmt* PrepareNext(sqlite3* connection, std::string_view& sql);

// One prepared statement, to run or read again and again with other values:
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

    // Starts anew with these values for the question marks, in order.
    template<class... T> Statement& Bind(const T&... values)
    {
        Reset();
        int place = 0;
        (BindValue(++place, values), ...);
        CheckPlaces(place);
        return *this;
    }
    // Binds, and runs to the end.
    template<class... T> void Run(const T&... values)
    {
        Bind(values...);
        while (Next()) {}
    }
    // The same with a list of texts.
    void RunList(std::span<const std::string_view> values);
    // Moves to the next row; false after the last, when the statement stands before its first row again.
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
    // Throws unless the statement has as many question marks.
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
