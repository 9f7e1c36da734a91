/*
 * Ranks items by rarity; ColorPresets uses the numbers as indices of its sprites, so their order
 * matters.
 */
#pragma once

namespace core {

enum class ItemRarity { Regular, Rare, Epic, Legendary };

}
