#pragma once

namespace services {

// The rewards for which the player can watch a video. The remote settings use these numbers.
enum class AdPlacement { AdLootbox = 0, MapEnergy = 5, CraftBoost = 10, CraftSlot = 11 };

}
