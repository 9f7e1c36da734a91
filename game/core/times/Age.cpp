/*
 * Pulls dates that lie ahead of the present back to it, and writes to the stored values only when
 * a date was changed.
 */
#include "game/core/times/Age.h"
#include "game/core/data/IDataService.h"

namespace core {

bool ClampToNow(DateTime& date, DateTime now)
{
    if (date <= now)
        return false;
    date = now;
    return true;
}
DateTime GetPast(IDataService& values, const std::string& key, DateTime otherwise, DateTime now)
{
    DateTime date = values.GetDateTime(key, otherwise);
    if (ClampToNow(date, now))
        values.SetDateTime(key, date);
    return date;
}

}
