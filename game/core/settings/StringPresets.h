#pragma once
#include "game/Game.h"

namespace core {

enum class ItemRarity;

class StringPresets : public Asset
{
public:
    // The text key of a rarity's name.
    const std::string& GetRarity(ItemRarity rarity) const;

    std::string regularKey, rareKey, epicKey, legendaryKey;
};

}
