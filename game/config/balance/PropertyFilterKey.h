#pragma once
#include <string_view>

// Where a modifier of a property counts: each kind of question has a key, which the game's data calls by name.
namespace config::PropertyFilterKey {

inline constexpr int ITEM_ID = 1000, ACTOR_ID = 1100, IS_MELE = 1200, EQUIPMENT_SLOT = 1300, MOVEMENT_TYPE = 1400, IS_SPECIAL = 1500, RESOURCE_ID = 1600,
                     BLUEPRINT_ID = 1700, CRAFT_PLACE = 1800, USE_AS_TOOL = 1900, ITEM_SOURCE_LOOT = 2000;

// "is_mele" is IS_MELE. Throws std::out_of_range for a name that no key has.
int ConvertFilterNameToId(std::string_view name);

}
