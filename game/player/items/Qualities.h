#pragma once
#include <string>

namespace config { class BaseElementModel; }

namespace player {

// "Bow II"; the first bears no number.
std::string WithRank(const std::string& name, int rank);
// Its name in the language that the game speaks. Things of several qualities lie and stand beside each other: of two bows, the better one is bow II.
std::string NameWithQuality(const config::BaseElementModel& thing);
// Of so many: "Logs" in place of "Log".
std::string NameWithQuality(const config::BaseElementModel& thing, int amount);

}
