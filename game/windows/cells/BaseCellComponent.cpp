/*
 * Ties one cell on the screen to one index of a container and keeps its picture, lock and drop
 * mark up to date. Initialize supplies the item component, then Show reads the item and listens to
 * the container and to the drags of all cells, until Hide undoes this. Clicks and drops end in
 * OnDrop of the side that gives the item, with this cell's container and index as the target.
 */
#include "game/windows/cells/BaseCellComponent.h"
#include "game/player/inventory/Inventory.h"
#include "game/ui/toasts/NotificationHelper.h"

namespace windows {

using player::ItemPtr;
using ui::NotificationHelper;

COMPONENT(BaseCellComponent, emptySlotImage, imageDropSlot, imageLockIcon, imageBack)

void BaseCellComponent::Initialize(BaseItemComponent* item, int cellIndex)
{
    ItemComponent = item;
    CellIndex = cellIndex;
    item->Initialize(*this);
}
ItemPtr BaseCellComponent::GetItem() const { return Container ? (*Container)[CellIndex] : nullptr; }

// Needs a Hide before the next Show: Hide takes the listener off the container held at that time,
// so a replaced container would keep its own.
void BaseCellComponent::Show(Ref<player::ContainerModel> container)
{
    Container = container;
    ItemPtr item = GetItem();
    ItemComponent->Show(item);
    SetState(item);
    DragItemEvent.Add(this, &BaseCellComponent::OnDragItem);
    if (Container)
        Container->CellContentChanged.Add(this, &BaseCellComponent::OnCellChange);
}
void BaseCellComponent::Hide()
{
    // Stops listening before CancelDrag, so that a drag event raised meanwhile can't light the
    // drop mark again.
    DragItemEvent.Remove(this, &BaseCellComponent::OnDragItem);
    ItemComponent->CancelDrag();
    ItemComponent->Hide();
    imageDropSlot->SetActive(false);
    // Has to run while Container is still set, as ShowsEmptySlot reads the item through it.
    emptySlotImage.Object().SetActive(ShowsEmptySlot());
    if (Container)
        Container->CellContentChanged.Remove(this, &BaseCellComponent::OnCellChange);
    Container = nullptr;
}
void BaseCellComponent::Release()
{
    ItemComponent->Release();
    ItemComponent = nullptr;
    Container = nullptr;
    CellIndex = -1;
}

bool BaseCellComponent::ShowsEmptySlot() const
{
    ItemPtr item = GetItem();
    return emptySlotImage->Shown() && item && item->IsEmpty();
}
void BaseCellComponent::SetState(const ItemPtr& item)
{
    // Null means that the container has no such cell. A free cell has an item too, one whose
    // IsEmpty() is true, and isn't locked.
    IsLocked = !item;
    emptySlotImage.Object().SetActive(ShowsEmptySlot());
    imageLockIcon->SetActive(IsLocked);
    imageBack->SetActive(IsLocked);
}
void BaseCellComponent::OnCellChange(int cellIndex, player::InventoryItem&)
{
    // The container reports changes of all its cells: cell 3 ignores a change in cell 5.
    if (cellIndex != CellIndex)
        return;
    ItemPtr item = GetItem();
    ItemComponent->Replace(item);
    SetState(item);
}

void BaseCellComponent::CanPutInvoke(bool isDragged) { DragItemEvent.Raise(Container, CellIndex, isDragged); }
void BaseCellComponent::OnDragItem(Ref<player::ContainerModel> source, int sourceCell, bool isDragged)
{
    imageDropSlot->SetActive(isDragged && Container && source && Container->CanSwap(CellIndex, *source, sourceCell));
    emptySlotImage.Object().SetActive(ShowsEmptySlot());
}
void BaseCellComponent::OnPointerClick(Pointer&)
{
    if (IsLocked)
        return NotificationHelper::PushInfoUI("notify.ui.cell.locked");
    const Ref<BaseCellComponent> chosen = Inventory::Selected();
    if (!chosen || chosen == this)
        return;
    Inventory::SetSelected(nullptr);
    chosen->OnDrop(Container, CellIndex);
}
void BaseCellComponent::OnDrop(Pointer& pointer)
{
    Ref<BaseItemComponent> item = pointer.dragged ? pointer.dragged->Get<BaseItemComponent>() : nullptr;
    // An item let go over its own cell is left alone.
    if (!IsLocked && item && item != ItemComponent)
        item->OnDrop(Container, CellIndex);
}

}
