/*
 * Translates the names of filter conditions into their ids by going through one small table. Names
 * must match exactly, capitals included. A new key needs both its constant in the header and its
 * row here.
 */
#include "game/config/balance/PropertyFilterKey.h"
#include <stdexcept>
#include <string>

namespace config::PropertyFilterKey {

static constexpr struct { std::string_view name; int id; } keys[] = {
    {"item_id", ITEM_ID}, {"actor_id", ACTOR_ID}, {"is_mele", IS_MELE}, {"equip_slot", EQUIPMENT_SLOT}, {"movement_type", MOVEMENT_TYPE},
    {"is_special", IS_SPECIAL}, {"resource_id", RESOURCE_ID}, {"blueprint_id", BLUEPRINT_ID}, {"craft_place", CRAFT_PLACE},
    {"use_as_tool", USE_AS_TOOL}, {"item_source_loot", ITEM_SOURCE_LOOT}};

int ConvertFilterNameToId(std::string_view name)
{
    for (auto& key : keys)
        if (key.name == name)
            return key.id;
    throw std::out_of_range("no filter is called \"" + std::string(name) + "\"");
}

}
