/*
 * Connects the lines of an order with cells on the screen. The container component pairs each cell
 * with the receipt line of the same index, listens to the order's container while it is shown, and
 * hands content changes and transfers to the callbacks it was given. Cells ask the order whether
 * an item may be taken out again, and their item components draw the amount against the
 * requirement. The lift's variants wrap the same calls and drop input while a cell is locked.
 */
#include "game/windows/orders/OrderCells.h"
#include "game/core/CurrentGame.h"
#include "game/core/settings/ColorPresets.h"
#include "game/core/tools/SrvLogger.h"
#include "game/orders/CollectableContainer.h"
#include "game/player/PlayerManager.h"
#include "game/player/inventory/AtHand.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/ItemAsset.h"
#include "game/ui/toasts/NotificationHelper.h"

namespace windows {

using namespace player;

COMPONENT(CollectableItemComponent, labelReceiptCount, imageComplete)
COMPONENT(CollectableCellComponent)
COMPONENT(CollectableContainerComponent, btnPutIn)
COMPONENT(ElevatorItemComponent)
COMPONENT(ElevatorCellComponent, imageLock, _isLock)
COMPONENT(ElevatorContainerComponent)

// ---------------------------------------------------------------- CollectableItemComponent

void CollectableItemComponent::OnItemUpdate(InventoryItem& item)
{
    CommonItemComponent::OnItemUpdate(item);
    ShowCount();
    backgroundRaycaster->SetTouchable(!IsDragging);              // also without an item, to tell what belongs there
}
void CollectableItemComponent::ShowCount()
{
    // Without a real item the amount counts as 0, so an empty cell still shows its requirement.
    // With 3 of 5 the labels read "3" and "/5" and the mark stays hidden; from 5 on it is shown.
    const int amount = IsReal() ? Item->Amount() : 0;
    SetCount(ToText(amount));
    labelCount->SetColor(core::Game().Presets().ColorPresets->GetTextColorByCount(amount, _receipt.Count));
    labelReceiptCount->SetText(Format("/{0}", _receipt.Count));
    imageComplete->SetActive(amount >= _receipt.Count);
}
void CollectableItemComponent::OnAnyDragged(bool any)
{
    CommonItemComponent::OnAnyDragged(any);
    backgroundRaycaster->SetTouchable(!IsDragging);              // while it is dragged, it would cover the cell below the finger
}

void CollectableItemComponent::OnBeginDrag(Pointer& pointer)
{
    // An item that can't be taken out must not start its own drag. The cast is to a reference, so
    // this item component has to sit in a CollectableCellComponent; another kind of cell would
    // throw.
    if (dynamic_cast<CollectableCellComponent&>(*CellComponent).CanTake())
        CommonItemComponent::OnBeginDrag(pointer);
    else
        InfoPointer::OnBeginDrag(pointer);                       // passes the drag on to the list
}
void CollectableItemComponent::OnDragStart()
{
    CommonItemComponent::OnDragStart();
    // What moves with the finger is just an amount, so the requirement, its colour and the mark
    // are taken away here. OnDragEnd brings them back through ShowCount.
    labelReceiptCount->SetText("");
    labelCount->SetColor(core::Game().Presets().ColorPresets->GetTextNormalColor());
    imageComplete->SetActive(false);
}
void CollectableItemComponent::OnDragEnd(Pointer& pointer)
{
    CommonItemComponent::OnDragEnd(pointer);
    // The selection is cleared once the base class has finished the drag, because items in an
    // order are not meant to stay selected.
    windows::Inventory::SetSelected(nullptr);
    ShowCount();
}
void CollectableItemComponent::OnPointerClick()
{
    if (!IsDragging && IsReal() && IsDoubleClick())
        Use("inventory");
}
void CollectableItemComponent::OnPointerClick(Pointer& pointer)
{
    // Only a short tap on a cell without a real item gets this answer; a long press is answered by
    // OnLongPress.
    if (!IsReal() && !_isLongClick && _receipt.Item)
        SayItemInfo(*_receipt.Item);
    CommonItemComponent::OnPointerClick(pointer);
}
void CollectableItemComponent::OnLongPress()
{
    if (_receipt.Item && !ItemAsset::IsEmpty(*_receipt.Item))
        ShowItemInfo(*_receipt.Item);
}

// ---------------------------------------------------------------- CollectableCellComponent

void CollectableCellComponent::Initialize(const Ingredient& line, int index)
{
    // There is no container yet; the cell gets it in Show. Until then Order() finds nothing and
    // CanTake() is false.
    CachedCellComponent::Initialize(nullptr, index);
    _receipt = line;
    emptySlotImage->SetSprite(line.Item->GetSprite());
}
void CollectableCellComponent::Show(Ref<ContainerModel> container)
{
    // The item component needs the requirement before the base Show hands over the container,
    // since ShowCount compares the amount with it.
    dynamic_cast<CollectableItemComponent&>(*ItemComponent).SetReceipt(_receipt);
    CachedCellComponent::Show(container);
}
orders::CollectableContainer* CollectableCellComponent::Order() const { return dynamic_cast<orders::CollectableContainer*>(Container.Get()); }
// False for a container that isn't an order. Otherwise the order must allow taking in general, and
// its callback must also agree for this particular cell.
bool CollectableCellComponent::CanTake() const { return Order() && Order()->IsTake() && Order()->CanTakeItemOutOfCellCallback(CellIndex); }

void CollectableCellComponent::CanPutInvoke(bool isDragged)
{
    ItemPtr item = GetItem();
    // The base class is told true only if something is being dragged and this cell holds an item
    // that may leave it; otherwise it gets false, which also covers the end of a drag.
    CachedCellComponent::CanPutInvoke(isDragged && CanTake() && item && !item->IsEmpty());
}
void CollectableCellComponent::OnDrop(Ref<ContainerModel> container, int cellIndex)
{
    if (ItemPtr item = GetItem(); item && !item->IsEmpty())
        CachedCellComponent::OnDrop(container, cellIndex);
}
bool CollectableCellComponent::OnDoubleClick()
{
    ItemPtr item = GetItem();
    if (!item || item->IsEmpty())
        return false;
    if (CanTake())
        return GiveBack();
    // The cell holds something, but the order keeps it, so the player is told why the double tap
    // did nothing.
    ui::NotificationHelper::PushInfoUI("notify.refillable_loot.blocked");
    return false;
}
bool CollectableCellComponent::OnUse()
{
    GiveBack();
    core::SrvLogger::PostSoundEventGlobal("UI_Inventory_Swap");
    return false;
}
bool CollectableCellComponent::GiveBack()
{
    ItemPtr item = GetItem();
    if (item && !item->IsEmpty())
        The<PlayerManager>().Inventory().SwapInto(*Container, *item, false, true);
    return true;
}

// ---------------------------------------------------------------- CollectableContainerComponent

void CollectableContainerComponent::Initialize(const std::vector<Ref<CollectableCellComponent>>& cells, Ref<ContainerModel> container, const std::vector<Ingredient>& receipt,
                                               OnContent onContentChange, OnTransfer onItemTransfer)
{
    _cells = cells;
    _receipt = receipt;
    _onContentChange = onContentChange;
    _onItemTransfer = onItemTransfer;
    // Must come last, because the virtual Initialize(container) reads _cells and _receipt. In the
    // lift this call lands in the override, which also sets the locks.
    Initialize(container);
}
void CollectableContainerComponent::Initialize(Ref<ContainerModel> container)
{
    Container = container;
    // Cell i gets line i, so the receipt needs at least as many lines as there are cells.
    // CentralPanel keeps to this by never choosing more cells than lines.
    for (size_t i = 0; i < _cells.size(); i++)
        _cells[i]->Initialize(_receipt[i], int(i));
}
void CollectableContainerComponent::Show()
{
    // Both handlers stay on the container until Hide removes them, so each Show needs its Hide
    // before another container is set; otherwise the old one would keep calling this component.
    Container->CellContentChanged.Add(this, &CollectableContainerComponent::OnCellContent);
    Container->ContainerItemEvent.Add(this, &CollectableContainerComponent::OnItem);
    for (const Ref<CollectableCellComponent>& cell : _cells)
        cell->Show(Container);
    BaseContainerComponent::Show();
}
void CollectableContainerComponent::Hide()
{
    // Hide can come before a container was ever set; the cells are hidden in any case.
    if (Container)
    {
        Container->CellContentChanged.Remove(this, &CollectableContainerComponent::OnCellContent);
        Container->ContainerItemEvent.Remove(this, &CollectableContainerComponent::OnItem);
    }
    for (const Ref<CollectableCellComponent>& cell : _cells)
        cell->Hide();
    BaseContainerComponent::Hide();
}
void CollectableContainerComponent::Subscribe()
{
    for (const Ref<CollectableCellComponent>& cell : _cells)
        cell->Subscribe();
    btnPutIn->Subscribe({this, &CollectableContainerComponent::OnPutInClick});
}
void CollectableContainerComponent::Unsubscribe()
{
    for (const Ref<CollectableCellComponent>& cell : _cells)
        cell->Unsubscribe();
    btnPutIn->UnsubscribeAll();
}
void CollectableContainerComponent::OnPutInClick()
{
    int moved = 0;
    // Offers each non-empty item from the bags at hand to the order and adds up the results. A
    // single success is enough for the sound; the message appears only if the total is not above
    // 0.
    for (const Ref<ContainerModel>& bag : player::BagsAtHand())
        for (const ItemPtr& item : bag->GetItems())
            if (!item->IsEmpty())
                moved += player::Inventory::SwapItem(*bag, *Container, *item, false);
    if (moved > 0)
        core::SrvLogger::PostSoundEventGlobal("UI_Inventory_Swap");
    else
        ui::NotificationHelper::PushInfoUI("notify.ui.need_resources");
}

// ---------------------------------------------------------------- the cells of the lift

void ElevatorItemComponent::OnDrop(Ref<ContainerModel> container, int cellIndex)
{
    if (!_isCap)
        CollectableItemComponent::OnDrop(container, cellIndex);
}
void ElevatorCellComponent::SetLock(bool value)
{
    // The lock image takes the place of the item. The item component gets the flag too, because it
    // receives drops of its own. _isLock is left alone, so SetLock(false) doesn't open a cell that
    // is locked in any case.
    isCap = value;
    imageLock->SetActive(value);
    ItemComponent.Object().SetActive(!value);
    dynamic_cast<ElevatorItemComponent&>(*ItemComponent).SetLock(value);
}
void ElevatorCellComponent::Show(Ref<ContainerModel> container)
{
    CollectableCellComponent::Show(container);
    // Applied again after the base Show, so that the item stays hidden behind the lock whatever
    // the base class has switched on. The picture of the required item goes as well, since a
    // capped lift asks for nothing.
    SetLock(isCap);
    if (isCap)
        emptySlotImage.Object().SetActive(false);
}
void ElevatorCellComponent::OnPointerClick(Pointer& pointer)
{
    if (!IsShut())
        CollectableCellComponent::OnPointerClick(pointer);
}
void ElevatorCellComponent::OnDrop(Pointer& pointer)
{
    if (!IsShut())
        CollectableCellComponent::OnDrop(pointer);
}
void ElevatorCellComponent::OnDrop(Ref<ContainerModel> container, int cellIndex)
{
    if (!IsShut())
        CollectableCellComponent::OnDrop(container, cellIndex);
}
void ElevatorContainerComponent::Initialize(Ref<ContainerModel> container)
{
    CollectableContainerComponent::Initialize(container);
    // Reads _isCap, so SetCap has to be called before Initialize. All cells of this container must
    // be ElevatorCellComponents, or the cast throws.
    for (const Ref<CollectableCellComponent>& cell : _cells)
        dynamic_cast<ElevatorCellComponent&>(*cell).SetLock(_isCap);
}

}
