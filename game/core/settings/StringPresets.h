#pragma once
#include "game/Game.h"

namespace player { enum class ItemRarity; }

namespace core {

class StringPresets : public Asset
{
public:
    // The key of its name.
    const std::string& GetRarity(player::ItemRarity rarity) const;

    std::string regularKey, rareKey, epicKey, legendaryKey;
};

}
