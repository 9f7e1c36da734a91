#pragma once
#include "engine/storage/Database.h"
#include "game/Game.h"

namespace save {

// Gives new rows of a table their numbers, before they are written. The numbers only rise.
class RowNumber
{
public:
    constexpr RowNumber(const char* table, const char* column) : table(table), column(column) {}
    int Next() { return ++last; }
    // Continues after the largest number in the table, when that is higher than the last one.
    void Raise(Database& save);

private:
    const char *table, *column;
    int last = 0;
};

}
