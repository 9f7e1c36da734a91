#pragma once
#include "engine/base/Guid.h"
#include "engine/base/Text.h"
#include "engine/base/Value.h"
#include "engine/storage/Database.h"
#include "game/Game.h"

namespace save {

// Reads a column as T. Numbers and Guids may be stored as text. NULL, an empty text and an infinite float are the number 0. Any other text throws std::invalid_argument.
template<class T> T Column(Row row, int column);

// The first column of a query's first row; nothing when there is no row, or NULL in it.
template<class T, class... V> std::optional<T> Scalar(Database& database, std::string_view sql, const V&... values)
{
    Statement statement = database.Query(sql, values...);
    return statement.Next() && !statement.Current().IsNull(0) ? std::optional(Column<T>(statement.Current(), 0)) : std::nullopt;
}

template<> int64_t Column(Row row, int column);
template<> int Column(Row row, int column);
template<> bool Column(Row row, int column);                 // true only for 1
template<> float Column(Row row, int column);
template<> Guid Column(Row row, int column);
template<> std::string Column(Row row, int column);
template<> Vector3 Column(Row row, int column);
template<> Value::List Column(Row row, int column);          // the texts between colons; NULL is one empty text
template<class T> T Column(Row row, int column)
{
    static_assert(std::is_enum_v<T>);
    return T(Column<int>(row, column));
}

}
