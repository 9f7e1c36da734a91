/*
 * Turns taps and drags on an item into selecting, using and moving it. Drags report to the shared
 * Inventory state, and their end can still count as a tap. In a window, two quick taps go through
 * Use() to the cell's OnDoubleClick(). On the belt a single tap acts at once, unless the player is
 * busy with an item or an action.
 */
#include "game/windows/cells/CommonItemComponent.h"
#include "game/actors/PlayerController.h"
#include "game/actors/actions/ActionController.h"
#include "game/core/CurrentGame.h"
#include "game/core/input/InputManager.h"
#include "game/core/tools/SrvLogger.h"
#include "game/player/PlayerManager.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/EquipableItems.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/windows/cells/BaseCellComponent.h"

namespace windows {

using namespace player;
using core::Game;
using core::SrvLogger;

COMPONENT(CommonItemComponent)
COMPONENT(BeltItemComponent)

void CommonItemComponent::OnDragStart()
{
    windows::Inventory::SetSelected(nullptr);
    windows::Inventory::SetDragged(CellComponent);
    _startDraggingTime = Time();
    CellComponent->CanPutInvoke(true);
    SrvLogger::PostSoundEventGlobal("UI_Inventory_Take");
}
// Both limits must hold: 0.06 seconds and 12 units select the cell, 0.06 seconds and 30 units
// don't.
void CommonItemComponent::OnDragEnd(Pointer& pointer)
{
    // A very short drag is meant as a tap.
    if (Time() - _startDraggingTime < TIME_FOR_CLICK && Distance(pointer.position, pointer.start) < DISTANCE_FOR_CLICK)
        windows::Inventory::SetSelected(CellComponent);
    windows::Inventory::SetDragged(nullptr);
    CellComponent->CanPutInvoke(false);
    SrvLogger::PostSoundEventGlobal("UI_Inventory_Put");
}

void CommonItemComponent::OnPointerClick()
{
    if (IsDragging || !IsReal())
        return;
    // A tap on the selected cell deselects it, so slow taps switch the selection on and off.
    windows::Inventory::SetSelected(windows::Inventory::Selected() == CellComponent ? nullptr : CellComponent);
    if (!IsDoubleClick())
        return;
    // Needed if the cell was selected before the double tap: the first tap then deselected it and
    // the second selected it again.
    windows::Inventory::SetSelected(nullptr);
    Use("inventory");
}
bool CommonItemComponent::IsDoubleClick()
{
    bool isSecond = _firstClickTime && Time() - *_firstClickTime <= TIME_FOR_DOUBLECLICK;
    // Cleared after a pair, so three taps at 10.0, 10.3 and 10.6 make one double tap and a new
    // first tap. A tap that comes too late, say at 10.9 after 10.0, counts as a first one itself.
    _firstClickTime = isSecond ? std::nullopt : std::optional(Time());
    return isSecond;
}
void CommonItemComponent::Use(std::string_view source)
{
    const ItemAsset& asset = Item->ItemAsset();                  // kept, because Item may be another one afterwards
    // OnDoubleClick() must stand first: it does the work for items that aren't usable too, and
    // IsUsable() only decides whether analytics hears of it.
    if (CellComponent->OnDoubleClick() && asset.IsUsable())
        services::AnalyticsHelper::Inventory::item_use(asset.GetElementName(), true, source);
}

// ---- on the belt
void BeltItemComponent::OnPointerClick(Pointer&)
{
    // Reads and clears the flag in one step, so a long press swallows one click and not the next.
    if (std::exchange(_isLongClick, false) || !IsReal())
        return;
    const ItemAsset& asset = Item->ItemAsset();
    // A container goes to Use() below, even if its asset is equipable as well.
    bool isContainer = dynamic_cast<const ContainerItemAsset*>(&asset);
    if (Item->CanEquip() && !CanEquipNow())
        return;
    if (auto* equipable = dynamic_cast<const EquipableItemAsset*>(&asset); equipable && !isContainer)
        CellComponent->GetContainer()->Swap(CellComponent->GetCellIndex(), The<PlayerManager>().Inventory().Equipment(), int(equipable->EquipmentSlot()));
    else if (isContainer || asset.IsUsable())
        Use("belt");
}
// Weapons and tools can't be changed while the player uses one.
bool BeltItemComponent::CanEquipNow() const
{
    const ItemAsset& asset = Item->ItemAsset();
    if (dynamic_cast<const WeaponItemAsset*>(&asset) && Game().InputManager->IsAttackButtonPressed)
        return false;
    if (dynamic_cast<const ToolItemAsset*>(&asset) && Game().InputManager->IsWorkButtonPressed)
        return false;
    Ref<actors::PlayerController> body = The<PlayerManager>().Controller();
    Ref<actors::ActionController> actions = body ? body.Object().Get<actors::ActionController>() : nullptr;
    // Without a body or an action controller nothing can be in progress, so equipping is allowed.
    return !actions || !actions->HasAction();
}

}
