#pragma once
#include <string>

namespace config { class BaseElementModel; }

namespace player {

// Its name in the language that the game speaks: "Bow II"; the first bears no number. Things of several qualities lie and stand
// beside each other.
std::string NameWithQuality(const config::BaseElementModel& thing);
// Of so many: "Logs" in place of "Log".
std::string NameWithQuality(const config::BaseElementModel& thing, int amount);

}
