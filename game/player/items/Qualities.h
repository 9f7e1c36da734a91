#pragma once
#include <string>

namespace config { class BaseElementModel; }

namespace player {

// The name in the present language, with the quality as a number, such as "Bow II"; the first quality has none. So things of several qualities can be
// told apart.
std::string NameWithQuality(const config::BaseElementModel& thing);
// The same with the name for that amount: "Logs" in place of "Log".
std::string NameWithQuality(const config::BaseElementModel& thing, int amount);

}
