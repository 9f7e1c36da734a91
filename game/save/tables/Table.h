#pragma once
#include "game/core/tools/FastFormat.h"
#include "game/save/DataBaseManager.h"

// What the stores share. Each serves one table: it reads at once, and queues what it writes.
namespace save {

// Calls back with the columns of each row. A row that can't be read is logged and left out.
template<class... T> void ReadRows(std::string_view query, const std::function<void(T...)>& callback)
{
    for (Row row : DataBaseManager::Instance().ExecuteQueryCommand(query))
    {
        std::optional<std::tuple<T...>> columns;
        try
        {
            int column = 0;
            columns = std::tuple<T...>{Column<T>(row, column++)...};
        }
        catch (const std::invalid_argument& error)
        {
            LogError(Format("a saved row is left out: {0} ({1})", error.what(), query));
            continue;
        }
        if (callback)
            std::apply(callback, std::move(*columns));
    }
}
inline void Queue(std::string statement) { DataBaseManager::Instance().ExecuteCommand(std::move(statement)); }

}
