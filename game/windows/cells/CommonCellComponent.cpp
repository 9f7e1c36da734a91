/*
 * Decides what happens to a cell's item when it is dropped, used or tapped twice. OnUse() tries
 * the cases in a fixed order: trap, usable item, worn item, equipable item. Items are moved by
 * asking the containers to swap two places, named by container and index. In windows with two
 * containers, SendOver() finds the direction from the container the cell belongs to.
 */
#include "game/windows/cells/CommonCellComponent.h"
#include "game/actors/PlayerController.h"
#include "game/core/tools/SrvLogger.h"
#include "game/player/PlayerManager.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/EquipableItems.h"
#include "game/player/items/UsableItems.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/world/Here.h"

namespace windows {

// Declarations are enough, as these classes only serve as template arguments that name a window.
class GameWindowController;
class InventoryWindowController;

using namespace player;
using ui::WindowsManager;

COMPONENT(CommonCellComponent)
COMPONENT(CachedCellComponent, cachedItem)
COMPONENT(LootEnemyCellComponent)
COMPONENT(LootInventoryCellComponent)

static player::Inventory& Things() { return The<PlayerManager>().Inventory(); }

void CommonCellComponent::OnDrop(Ref<ContainerModel> container, int cellIndex)
{
    // The parameters name the cell the item was dropped on; Container and CellIndex are the place
    // it came from.
    container->Swap(cellIndex, *Container, CellIndex);
    core::SrvLogger::PostSoundEventGlobal("UI_Inventory_Swap");
}

bool CommonCellComponent::OnUse()
{
    ItemPtr item = GetItem();
    if (!item || item->IsEmpty())
        return false;
    const ItemAsset& asset = item->ItemAsset();
    // Comes before IsUsable(), so that a trap is placed in the world even if its asset also counts
    // as usable.
    if (dynamic_cast<const TrapItemAsset*>(&asset))
        return PlaceTrap(*item);
    if (asset.IsUsable())
    {
        asset.Use(*item);
        return true;
    }
    // Comes before the equipable case: a worn item is equipable too, and would otherwise be
    // swapped within the equipment instead of taken off.
    if (Container.Get() == &Things().Equipment())
        return TakeOff(asset);
    auto* equipable = dynamic_cast<const EquipableItemAsset*>(&asset);
    if (!equipable)
        return false;
    Things().Equipment().Swap(int(equipable->EquipmentSlot()), *Container, CellIndex);
    return true;
}
// Closes all windows, and lets the player place the trap where he stands.
bool CommonCellComponent::PlaceTrap(InventoryItem& trap)
{
    if (world::IsIn(world::StageType::Map))
        return false;
    WindowsManager::BackToSelectWindow<GameWindowController>();
    PlayerManager& player = The<PlayerManager>();
    // The result is true even if the player can't start the action now, since the windows have
    // been closed already.
    if (player.Controller() && player.Controller()->IsOn())
        player.StartAction(trap.ItemAsset().GetUseAction(trap));
    return true;
}
bool CommonCellComponent::TakeOff(const ItemAsset& asset)
{
    ItemLocation free = Things().GetFreeCell(asset, WindowsManager::IsActive<InventoryWindowController>());
    return !free.Container || free.Container->Swap(free.CellId, *Container, CellIndex) != -1;
}

// Ignores the component handed in and uses the one placed with the cell.
void CachedCellComponent::Initialize(BaseItemComponent*, int cellIndex) { CommonCellComponent::Initialize(cachedItem.Get(), cellIndex); }

// Moves the item of a cell to the other side of the window.
static bool SendOver(BaseCellComponent& cell)
{
    ItemPtr item = cell.GetItem();
    if (!item || item->IsEmpty())
        return false;
    ContainerModel& from = *cell.GetContainer();
    if (windows::Inventory::LootContainer.Get() == &from)
        Things().SwapInto(from, *item, false, true);
    else if (windows::Inventory::LootContainer)
        player::Inventory::SwapItem(from, *windows::Inventory::LootContainer, *item, false);
    // Also true when there is no loot container and nothing was moved: it only tells that the cell
    // held an item.
    return true;
}
// Both sides share one function, since it tells them apart by their container.
bool LootEnemyCellComponent::OnDoubleClick() { return SendOver(*this); }
bool LootInventoryCellComponent::OnDoubleClick() { return SendOver(*this); }

}
