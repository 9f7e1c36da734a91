/*
 * Turns taps and drags on an item into selecting, moving and using, through the shared state of
 * ui::Inventory and the cell in CellComponent. A tap toggles the selection; two quick taps clear
 * it and call the cell's OnDoubleClick. On the belt one tap is enough: the item is taken into the
 * hand, used, or remembered in next until Update finds that the player can take it.
 */
#include "game/ui/cells/CommonItemComponent.h"
#include "game/actors/actions/ActionController.h"
#include "game/core/CurrentGame.h"
#include "game/core/input/InputManager.h"
#include "game/core/tools/SrvLogger.h"
#include "game/actors/PlayerController.h"
#include "game/player/PlayerManager.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/EquipableItems.h"
#include "game/player/items/UsableItems.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/ui/cells/BaseCellComponent.h"
#include "game/ui/toasts/Answers.h"
#include "game/ui/toasts/NotificationHelper.h"

namespace ui {

using namespace player;
using core::Game;
using core::SrvLogger;

COMPONENT(CommonItemComponent)
COMPONENT(BeltItemComponent, imageSwap)

void CommonItemComponent::OnDragStart()
{
    ui::Inventory::SetSelected(nullptr);
    ui::Inventory::SetDragged(CellComponent);
    _startDraggingTime = Time();
    // OnDragEnd takes this back with false, so the two calls must stay a pair.
    CellComponent->CanPutInvoke(true);
    SrvLogger::PostSoundEventGlobal("UI_Inventory_Take");
}
void CommonItemComponent::OnDragEnd(Pointer& pointer)
{
    // A tap of a finger that slipped.
    if (Time() - _startDraggingTime < TIME_FOR_CLICK && Distance(pointer.position, pointer.start) < DISTANCE_FOR_CLICK)
        ui::Inventory::SetSelected(CellComponent);
    ui::Inventory::SetDragged(nullptr);
    CellComponent->CanPutInvoke(false);
    SrvLogger::PostSoundEventGlobal("UI_Inventory_Put");
}

void CommonItemComponent::OnPointerClick()
{
    if (IsDragging || !IsReal())
        return;
    ForgetAnswer();
    ui::Inventory::SetSelected(ui::Inventory::Selected() == CellComponent ? nullptr : CellComponent);
    if (!IsDoubleClick())
        return;
    // The two taps toggled the selection on and off, or off and on if the cell was selected
    // before. Clearing it here gives the same end in both cases.
    ui::Inventory::SetSelected(nullptr);
    Use("inventory");
}
// However long slow thumbs lie there: what counts is the pause between both.
void CommonItemComponent::OnPointerDown(Pointer& pointer)
{
    BaseItemComponent::OnPointerDown(pointer);
    _touchedAt = Time();
}
bool CommonItemComponent::IsDoubleClick()
{
    // Measures from the end of the first tap to the press of the second: a tap at 10.0, pressed
    // again at 10.2 and let go at 10.9, has a pause of 0.2.
    bool isSecond = _firstClickTime && _touchedAt - *_firstClickTime <= TIME_FOR_DOUBLECLICK;
    // A finished pair is forgotten, so a third quick tap begins a new one.
    _firstClickTime = isSecond ? std::nullopt : std::optional(Time());
    return isSecond;
}
void CommonItemComponent::Use(std::string_view source)
{
    const ItemAsset& asset = Item->ItemAsset();                  // Item may be another one afterwards
    if (CellComponent->OnDoubleClick() && asset.IsUsable())
        services::AnalyticsHelper::Inventory::item_use(asset.GetElementName(), true, source);
}

// ---- on the belt
// None for what is used there instead.
static const EquipableItemAsset* AsHeld(const ItemAsset& asset)
{
    return dynamic_cast<const ContainerItemAsset*>(&asset) ? nullptr : dynamic_cast<const EquipableItemAsset*>(&asset);
}
void BeltItemComponent::OnItemUpdate(InventoryItem& item)
{
    CommonItemComponent::OnItemUpdate(item);
    // The mark appears only on items that a tap would take into the hand.
    imageSwap->SetActive(IsReal() && AsHeld(Item->ItemAsset()));
}
void BeltItemComponent::OnPointerClick(Pointer&)
{
    // Reads and clears the flag in one step, so a long press swallows just one click.
    if (std::exchange(_isLongClick, false) || !IsReal())
        return;
    const ItemAsset& asset = Item->ItemAsset();
    if (Item->CanEquip() && !CanEquipNow())
        return TakeLater();
    if (AsHeld(asset))
        TakeIntoHand();
    else if (dynamic_cast<const ContainerItemAsset*>(&asset) || (asset.IsUsable() && IsMeant()))
        Use("belt");
}
void BeltItemComponent::TakeIntoHand()
{
    // AsHeld must not give null here. OnPointerClick and TakeLater test that, and Update acts only
    // on the item that TakeLater let through.
    const int slot = int(AsHeld(Item->ItemAsset())->EquipmentSlot());
    CellComponent->GetContainer()->Swap(CellComponent->GetCellIndex(), The<PlayerManager>().Inventory().Equipment(), slot);
}
void BeltItemComponent::TakeLater()
{
    if (!AsHeld(Item->ItemAsset()))
        return;
    next = Item;
    // A running action makes the item wait too, but without this message unless a button is
    // pressed.
    if (Game().InputManager->IsAttackButtonPressed || Game().InputManager->IsWorkButtonPressed)
        NotificationHelper::PushInfoUI("notify.ui.cell.later");
}
void BeltItemComponent::Update()
{
    // IsReal comes first, since CanEquipNow reads Item. If the cell holds another item by now,
    // next no longer matches and nothing is swapped.
    if (!IsReal() || next.lock() != Item || !CanEquipNow())
        return;
    next.reset();
    TakeIntoHand();
}
void BeltItemComponent::Disabled()
{
    CommonItemComponent::Disabled();
    next.reset();
}
bool BeltItemComponent::IsMeant()
{
    constexpr double Patience = 4;                               // seconds, as long as one reads the question
    auto* medicine = dynamic_cast<const ConsumableItemAsset*>(&Item->ItemAsset());
    const bool isWhole = The<PlayerManager>().HealthAttribute().NormalizedValue() >= 1; // then he keeps it anyway
    // The question is left for medicine that restores health, while the player is hurt and
    // IsNeeded says no.
    if (!medicine || medicine->HealthRestore() == 0 || isWhole || medicine->IsNeeded())
        return true;
    // A first tap at 100 asks and returns false; a second one before 104 returns true. That sets
    // _askedAt to -4, so Time() < 0 fails and the next tap asks anew.
    const bool isSecond = Time() < _askedAt + Patience;
    _askedAt = isSecond ? -Patience : Time();
    if (!isSecond)
        NotificationHelper::PushInfoUI("notify.ui.not_needed.much");
    return isSecond;
}
// Not in the middle of a blow.
bool BeltItemComponent::CanEquipNow() const
{
    const ItemAsset& asset = Item->ItemAsset();
    if (dynamic_cast<const WeaponItemAsset*>(&asset) && Game().InputManager->IsAttackButtonPressed)
        return false;
    if (dynamic_cast<const ToolItemAsset*>(&asset) && Game().InputManager->IsWorkButtonPressed)
        return false;
    Ref<actors::PlayerController> body = The<PlayerManager>().Controller();
    Ref<actors::ActionController> actions = body ? body.Object().Get<actors::ActionController>() : nullptr;
    // Without a body or an action controller there is no action to wait for, so equipping is
    // allowed.
    return !actions || !actions->HasAction();
}

}
