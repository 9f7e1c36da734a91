#pragma once

namespace services {

// What a video can be watched for. The remote settings know them by these numbers.
enum class AdPlacement { AdLootbox = 0, MapEnergy = 5, CraftBoost = 10, CraftSlot = 11 };

}
