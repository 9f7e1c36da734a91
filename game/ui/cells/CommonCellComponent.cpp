/*
 * Handles clicks, drops and uses on cells that show a container's items, and tells the player why
 * a move was refused. A drop asks the source container with CanSwap before it calls Swap. A use
 * chooses by the item's asset type between placing, using, taking off and putting on. In a loot
 * window a double click sends the item to the side where it isn't yet, the box being
 * ui::Inventory::LootContainer.
 */
#include "game/ui/cells/CommonCellComponent.h"
#include "game/core/tools/SrvLogger.h"
#include "game/actors/PlayerController.h"
#include "game/player/PlayerManager.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/EquipableItems.h"
#include "game/player/items/UsableItems.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/bag/InventoryWindowController.h"
#include "game/windows/hud/GameWindowController.h"
#include "game/world/Here.h"

namespace ui {

using namespace player;

COMPONENT(CommonCellComponent)
COMPONENT(BeltCellComponent)
COMPONENT(CachedCellComponent, cachedItem)
COMPONENT(LootEnemyCellComponent)
COMPONENT(LootInventoryCellComponent)

static player::Inventory& Things() { return The<PlayerManager>().Inventory(); }

// Compares by address: only the player's own Equipment container counts as worn, and a null
// container doesn't.
static bool IsWorn(const Ref<ContainerModel>& container) { return container && container.Get() == &Things().Equipment(); }
static void TellWhatFor(int slot) { NotificationHelper::PushInfoUI(Format("notify.ui.cell.worn.{0}", slot)); }

void CommonCellComponent::OnPointerClick(Pointer& pointer)
{
    // With a cell already selected, the click goes on to the base class even on a worn slot.
    // Without one it only explains the slot.
    if (!ui::Inventory::Selected() && IsWorn(Container))
        return TellWhatFor(CellIndex);
    BaseCellComponent::OnPointerClick(pointer);
}
void CommonCellComponent::OnDrop(Ref<ContainerModel> container, int cellIndex)
{
    // container and cellIndex are where the drag began, Container and CellIndex are this cell.
    // Items can trade places, so the refusal may also come from the item that lies here.
    if (!container->CanSwap(cellIndex, *Container, CellIndex))
    {
        if (Container->Type() == ContainerType::Corp && !container->IsCellEmpty(cellIndex))
            return NotificationHelper::PushInfoUI("notify.ui.box.closed");
        if (IsWorn(container))
            return TellWhatFor(cellIndex);
        // If the drag began on the belt, this cell's item would have to go there. The belt_only
        // text appears when that item can be neither equipped nor used.
        const ItemAsset& asset = GetItem()->ItemAsset();
        const bool isForBelt = container != Things().Belt() || asset.IsEquipable() || asset.IsUsable();
        return NotificationHelper::PushInfoUI(isForBelt ? "notify.ui.cell.other" : "notify.ui.cell.belt_only");
    }
    container->Swap(cellIndex, *Container, CellIndex);
    core::SrvLogger::PostSoundEventGlobal("UI_Inventory_Swap");
}

bool CommonCellComponent::OnUse()
{
    ItemPtr item = GetItem();
    if (!item || item->IsEmpty())
        return false;
    const ItemAsset& asset = item->ItemAsset();
    // Tested before IsUsable, so a trap goes to PlaceTrap even when its asset also counts as
    // usable.
    if (dynamic_cast<const TrapItemAsset*>(&asset))
        return PlaceTrap(*item);
    if (asset.IsUsable())
    {
        asset.Use(*item);
        return true;
    }
    // Comes after the usable check: a usable item in a worn slot is used, not taken off.
    if (Container.Get() == &Things().Equipment())
        return TakeOff(asset);
    auto* equipable = dynamic_cast<const EquipableItemAsset*>(&asset);
    if (!equipable)
        return false;
    // The slot's number is also its cell index in the Equipment container.
    const int slot = int(equipable->EquipmentSlot());
    if (!Things().Equipment().CanSwap(slot, *Container, CellIndex))
        NotificationHelper::PushInfoUI("notify.ui.cell.other");
    Things().Equipment().Swap(slot, *Container, CellIndex);
    return true;
}
// In the place where the player stands: the window makes room for it.
bool CommonCellComponent::PlaceTrap(InventoryItem& trap)
{
    if (world::IsIn(world::StageType::Map))
        return false;
    WindowsManager::BackToSelectWindow<windows::GameWindowController>();
    PlayerManager& player = The<PlayerManager>();
    if (player.Controller() && player.Controller()->IsOn())
        player.StartAction(trap.ItemAsset().GetUseAction(trap));
    return true;
}
bool CommonCellComponent::TakeOff(const ItemAsset& asset)
{
    ItemLocation free = Things().GetFreeCell(asset, WindowsManager::IsActive<windows::InventoryWindowController>());
    if (!free.Container)
        NotificationHelper::PushInfoUI("notify.ui.no_space");
    // Swap gives -1 on failure. A lack of room counts as handled, since the player has just been
    // told.
    return !free.Container || free.Container->Swap(free.CellId, *Container, CellIndex) != -1;
}

void BeltCellComponent::OnPointerClick(Pointer& pointer)
{
    CommonCellComponent::OnPointerClick(pointer);
    if (!IsLocked)
        NotificationHelper::PushInfoUI("notify.ui.cell.belt");
}

// The passed item component is ignored; the cell works with its own cachedItem.
void CachedCellComponent::Initialize(BaseItemComponent*, int cellIndex) { CommonCellComponent::Initialize(cachedItem.Get(), cellIndex); }

// An order takes only what it asks for, and says itself that it wants things whole. After the last night the lift has none.
static void TellWhatStays(const Ref<ContainerModel>& box, const ItemAsset& asset, int moved)
{
    if (box && box->Type() == ContainerType::Corp)
        return NotificationHelper::PushInfoUI("notify.ui.box.closed");
    // If 4 of 10 logs were moved, moved is 4 and the text is that of a full box. With moved at 0,
    // only a Collectable box or no box at all gets past this line.
    if (moved > 0 || (box && box->Type() != ContainerType::Collectable))
        return NotificationHelper::PushInfoUI("notify.ui.box.full");
    if (!box || box->GetSuitableCells(asset).empty())
        NotificationHelper::PushInfoUI("notify.ui.box.not_needed");
}
// Beside a box one doesn't see what one wears.
static void TellWorn(const InventoryItem& item)
{
    if (Things().Equipment().GetCell(item) < 0)
        return;
    const bool isHeld = dynamic_cast<const WeaponItemAsset*>(&item.ItemAsset());
    NotificationHelper::PushInfoUI(isHeld ? "notify.ui.item_next" : "notify.ui.item_put_on", item.ItemAsset().GetLocalizedName());
}
// To the other side of the window.
static bool SendOver(BaseCellComponent& cell)
{
    ItemPtr item = cell.GetItem();
    if (!item || item->IsEmpty())
        return false;
    ContainerModel& from = *cell.GetContainer();
    // The cell's container gives the direction: from the loot box to the player, from elsewhere
    // into the box. Without a box the first branch runs too, with moved at 0.
    if (Ref<ContainerModel> box = ui::Inventory::LootContainer; box.Get() != &from)
    {
        const ItemAsset& asset = item->ItemAsset();
        // Initialised from left to right, so amount is read before SwapItem can change it.
        const int amount = item->Amount(), moved = box ? player::Inventory::SwapItem(from, *box, *item, false) : 0;
        if (moved < amount)
            TellWhatStays(box, asset, moved);
    }
    else
    {
        if (!Things().PutOnLarger(from, cell.GetCellIndex()))
            Things().SwapInto(from, *item, false, true);
        // Asked after the move, because only then is it known whether the item landed in
        // Equipment.
        TellWorn(*item);
    }
    return true;
}
bool LootEnemyCellComponent::OnDoubleClick() { return SendOver(*this); }
bool LootInventoryCellComponent::OnDoubleClick() { return SendOver(*this); }

}
