#include "game/player/inventory/Surplus.h"
#include "game/player/containers/Wear.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/EquipableItems.h"

namespace player {

// Tools by what they work on, weapons by whether they shoot.
static std::pair<bool, int> KindOf(const WeaponItemAsset& weapon)
{
    const auto* tool = dynamic_cast<const ToolItemAsset*>(&weapon);
    return {tool != nullptr, tool ? int(tool->ToolType()) : int(weapon.IsAmmoRequired())};
}
// Of two that are alike one is still the better one.
static auto Worth(const InventoryItem& item)
{
    const float left = item.DurabilityNormalized();
    return std::tuple(left > NearlyBroken, item.ItemAsset().GetLevel(), left, &item);
}
bool IsSurplus(const Inventory& things, const InventoryItem& item)
{
    const auto* gear = dynamic_cast<const EquipableItemAsset*>(&item.ItemAsset());
    const auto* weapon = dynamic_cast<const WeaponItemAsset*>(gear);
    if (!weapon)
        return gear && !things.Equipment()[gear->EquipmentSlot()]->IsEmpty();
    const bool isTool = dynamic_cast<const ToolItemAsset*>(weapon);
    const auto isBetter = [&](const InventoryItem& other) {
        const auto* rival = dynamic_cast<const WeaponItemAsset*>(&other.ItemAsset());
        const bool isTooWeak = isTool && other.ItemAsset().GetLevel() < item.ItemAsset().GetLevel(); // harder things need this one, as long as it lasts
        return rival && KindOf(*rival) == KindOf(*weapon) && !isTooWeak && Worth(other) > Worth(item);
    };
    const size_t enough = isTool ? 1 : 2;
    return things.FindItems(isBetter, std::array{ContainerType::PlayerProperty}).size() >= enough;
}

}
