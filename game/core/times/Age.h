#pragma once
#include "game/Game.h"

namespace core {

class IDataService;

// How old is something that is kept with a date? The device's clock may have been a year ahead when that was written. Such a date counts
// as of now, here and where it is kept: from here on it ages, and nothing stands still until its year has come.

// Says whether it lay ahead: then whoever keeps it writes it down again.
bool BringBack(DateTime& date, DateTime now);
// A date out of the player's or the device's values.
DateTime GetPast(IDataService& values, const std::string& key, DateTime otherwise = {}, DateTime now = DeviceTime());

}
