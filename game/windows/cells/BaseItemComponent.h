#pragma once
#include "game/windows/cells/Inventory.h"
#include "game/windows/things/BaseItem.h"

namespace windows {

// The item in a cell. It can be dragged to another cell. In a list that can be scrolled, a drag along the list scrolls it, unless the finger has rested
// on the item for a moment before. However the drag ends, this component returns to its cell.
class BaseItemComponent : public BaseItem
{
public:
    // Raised when any item begins or ends being dragged. Meanwhile items take no touches, so that the cells below them get the drop.
    static inline Event<bool> OnItemDragged;

    void Initialize(BaseCellComponent& cell) { CellComponent = cell; }
    // Without an item the component is hidden.
    void Show(const player::ItemPtr& item);
    void Hide();
    // Call when there is another item in the cell.
    void Replace(const player::ItemPtr& item);
    // Forgets its cell. What it shows stays.
    void Release() override;

    void SetSelected(Ref<BaseCellComponent> cell);
    void SetDrag(Ref<BaseCellComponent> cell);
    // Ends dragging, and returns to the cell.
    void ResetDrag();
    // For a cell that is being hidden, maybe while its item is dragged: the item returns, and the finger's later events do nothing.
    void CancelDrag() { if (IsDragging) ResetDrag(); }

    void OnBeginDrag(Pointer& pointer) override;
    void OnDrag(Pointer& pointer) override;
    void OnEndDrag(Pointer& pointer) override;
    void OnPointerClick(Pointer& pointer) override;
    void FocusChanged(bool focused) override;
    void Paused(bool paused) override { BaseItem::Paused(paused); }
    // Called when this item was dropped on that cell.
    virtual void OnDrop(Ref<player::ContainerModel> container, int cellIndex);
    virtual void OnDragStart() = 0;
    virtual void OnDragEnd(Pointer& pointer) = 0;
    virtual void OnPointerClick() = 0;
    virtual void OnItemUpdate(player::InventoryItem& item);
    virtual void OnAnyDragged(bool any);

    Ref<Rect> backgroundRaycaster;                               // takes the touches
    Ref<Gauge> imageDurability;
    Ref<SceneObject> panelDurability, imageSelected;
    Ref<SceneObject> panelItem;                                  // only shown for an item; can be none
    Vector2 dragSize{104, 104};                                  // its size while it is dragged, in canvas units

protected:
    bool IsReal() const { return Item && !Item->IsEmpty(); }

    Ref<BaseCellComponent> CellComponent;
    player::ItemPtr Item;
    bool IsDragging = false;

private:
    bool BelongsToList(const Pointer& pointer) const;
    bool IsCarried() const;
    void ReturnToCell();
    void Follow(const Pointer& pointer);
    void ShowDurability();

    player::ItemPtr _carried;                                    // the item that is being dragged; if the cell gets another item meanwhile, that isn't dragged
};

}
