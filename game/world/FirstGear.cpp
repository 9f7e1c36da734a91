/*
 * When the place is activated, looks through what the player has on him and creates a tool and a
 * weapon where either is missing. Without an inventory it does nothing.
 */
#include "game/world/FirstGear.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/EquipableItems.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/save/ContainerType.h"

namespace world {

COMPONENT(FirstGear, _tool, _weapon)

// On him: what lies in chests can't be reached yet.
static bool HasAny(bool isTool)
{
    // A tool is a weapon asset that is a tool asset too; as a weapon counts only one that is not.
    // So a tool alone doesn't stand in for a weapon, and one visit can bring both.
    auto fits = [isTool](const player::InventoryItem& item) {
        return dynamic_cast<const player::WeaponItemAsset*>(&item.ItemAsset()) && isTool == bool(dynamic_cast<const player::ToolItemAsset*>(&item.ItemAsset()));
    };
    return !core::Game().Inventory->FindItems(fits, std::array{save::ContainerType::PlayerProperty}).empty();
}
void FirstGear::OnStageActivated(bool isActive)
{
    if (!isActive || !core::Game().Inventory)
        return;
    auto give = [](int id, bool inHand) { core::Game().Inventory->InstantiateItem(*The<player::ItemsDatabase>().Items().at(id), 1, 1, inHand); };
    if (!HasAny(true))
        give(_tool, false);
    if (!HasAny(false))
        give(_weapon, true);
}

}
