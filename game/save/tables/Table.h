#pragma once
#include "game/core/Dependency.h"
#include "game/core/tools/FastFormat.h"
#include "game/save/DataBaseManager.h"

// Common parts of the classes for the save's tables. These read at once, and queue what they write.
namespace save {

// Calls back with the columns of the row; false, with a line in the log, when they can't be read.
template<class... T> bool ReportRow(Row row, std::string_view query, const std::function<void(T...)>& callback)
{
    std::optional<std::tuple<T...>> columns;
    try
    {
        [&]<size_t... I>(std::index_sequence<I...>) { columns.emplace(Column<T>(row, int(I))...); }(std::index_sequence_for<T...>());
    }
    catch (const std::logic_error& error)
    {
        LogError(Format("a saved row is left out: {0} ({1})", error.what(), query));
        return false;
    }
    if (callback)
        std::apply(callback, std::move(*columns));
    return true;
}
// Calls back for each row that can be read. There are none while the save rests: a place may still be loading after the old game has ended.
template<class... T> void ReadRows(std::string_view query, const std::function<void(T...)>& callback)
{
    if (The<DataBaseManager>().IsResting())
        return;
    for (Row row : The<DataBaseManager>().ExecuteQueryCommand(query))
        ReportRow(row, query, callback);
}
// Calls back for the first row; false when there is none, or it can't be read.
template<class... T> bool ReadRow(std::string_view query, const std::function<void(T...)>& callback)
{
    Statement rows = The<DataBaseManager>().ExecuteQueryCommand(query);
    return rows.Next() && ReportRow(rows.Current(), query, callback);
}
inline void Queue(std::string statement) { The<DataBaseManager>().ExecuteCommand(std::move(statement)); }

}
