#pragma once
#include <string_view>

// The keys of conditions under which a modifier of a property counts, with their names in the game's data.
namespace config::PropertyFilterKey {

inline constexpr int ITEM_ID = 1000, ACTOR_ID = 1100, IS_MELE = 1200, EQUIPMENT_SLOT = 1300, MOVEMENT_TYPE = 1400, IS_SPECIAL = 1500, RESOURCE_ID = 1600,
                     BLUEPRINT_ID = 1700, CRAFT_PLACE = 1800, USE_AS_TOOL = 1900, ITEM_SOURCE_LOOT = 2000;

// Finds a key by its name: "is_mele" is IS_MELE. Throws std::out_of_range for an unknown name.
int ConvertFilterNameToId(std::string_view name);

}
