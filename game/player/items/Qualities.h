#pragma once
#include "game/player/items/ItemKinds.h"
#include <string>

namespace config { class BaseElementModel; enum class ItemQualityTypes; }

namespace player {

// The game's data counts them from 1 on; what has none there is regular.
ItemRarity RarityOf(config::ItemQualityTypes quality);
// Its name in the language that the game speaks: "Bow II"; the first bears no number. Things of several qualities lie and stand
// beside each other.
std::string NameWithQuality(const config::BaseElementModel& thing);
// Of so many: "Logs" in place of "Log".
std::string NameWithQuality(const config::BaseElementModel& thing, int amount);

}
