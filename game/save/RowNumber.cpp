/*
 * Raises the counter with std::max, so that a smaller maximum, or a query that fails, leaves the
 * last number standing.
 */
#include "game/save/RowNumber.h"
#include "engine/base/Text.h"

namespace save {

void RowNumber::Raise(Database& save)
{
    try { last = std::max(last, save.First<int>(Format("SELECT MAX({0}) FROM {1}", column, table)).value_or(0)); }
    catch (const DatabaseError& error) { LogError(Format("{0} is numbered from {1} on: {2}", table, last, error.what())); }
}

}
