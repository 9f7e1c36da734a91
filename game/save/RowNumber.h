#pragma once
#include "engine/storage/Database.h"
#include "game/Game.h"

namespace save {

// Names the rows that a store adds before they reach the save. It never goes back.
class RowNumber
{
public:
    constexpr RowNumber(const char* table, const char* column) : table(table), column(column) {}
    int Next() { return ++last; }
    // To the largest one in the table, when that is higher.
    void Raise(Database& save);

private:
    const char *table, *column;
    int last = 0;
};

}
