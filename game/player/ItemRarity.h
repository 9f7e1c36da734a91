/*
 * Ranks rarity from Regular, which is 0, up to Legendary, which is 3.
 */
#pragma once

namespace player {

enum class ItemRarity { Regular, Rare, Epic, Legendary };

}
