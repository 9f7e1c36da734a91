#pragma once
#include "game/Game.h"

namespace core {

class IDataService;

// Dates that are stored, to know later how much time has passed. The device's clock may have been ahead when one was written. Such a date is replaced by
// the present time, also where it is stored: otherwise nothing would happen until the clock reaches it.

// Replaces a date that lies in the future by `now`. Returns whether it did: then the caller stores it again.
bool ClampToNow(DateTime& date, DateTime now);
// Reads a date out of stored values, and replaces it there when it lies in the future.
DateTime GetPast(IDataService& values, const std::string& key, DateTime otherwise = {}, DateTime now = DeviceTime());

}
