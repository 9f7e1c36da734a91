#pragma once
#include "game/windows/cells/Inventory.h"
#include "game/windows/things/BaseItem.h"

namespace windows {

// What lies in a cell. It can be carried to another one: a drag takes it, unless it goes along a list that can be scrolled. Then it takes it
// after a short rest. Whatever ends the drag, it comes back to its cell.
class BaseItemComponent : public BaseItem
{
public:
    // Some thing begins being carried, or no longer is: meanwhile things don't take touches, so that drops reach the cells below them.
    static inline Event<bool> OnItemDragged;

    void Initialize(BaseCellComponent& cell) { CellComponent = cell; }
    // Without a stack, it isn't there.
    void Show(const player::ItemPtr& item);
    void Hide();
    // Another stack lies in its cell now.
    void Replace(const player::ItemPtr& item);
    // Lets go of its cell; what it draws stays.
    void Release() override;

    void SetSelected(Ref<BaseCellComponent> cell);
    void SetDrag(Ref<BaseCellComponent> cell);
    // Ends carrying, wherever it is.
    void ResetDrag();
    // Its cell hides while it may be under a finger: it goes home, and the finger's later events do nothing.
    void CancelDrag() { if (IsDragging) ResetDrag(); }

    void OnBeginDrag(Pointer& pointer) override;
    void OnDrag(Pointer& pointer) override;
    void OnEndDrag(Pointer& pointer) override;
    void OnPointerClick(Pointer& pointer) override;
    void FocusChanged(bool focused) override;
    void Paused(bool paused) override { BaseItem::Paused(paused); }
    // It was dropped on that cell.
    virtual void OnDrop(Ref<player::ContainerModel> container, int cellIndex);
    virtual void OnDragStart() = 0;
    virtual void OnDragEnd(Pointer& pointer) = 0;
    virtual void OnPointerClick() = 0;
    virtual void OnItemUpdate(player::InventoryItem& item);
    virtual void OnAnyDragged(bool any);

    Ref<Rect> backgroundRaycaster;                               // what takes touches
    Ref<Gauge> imageDurability;
    Ref<SceneObject> panelDurability, imageSelected;
    Ref<SceneObject> panelItem;                                  // below a real thing; may be none
    Vector2 dragSize{104, 104};                                  // while it is carried

protected:
    bool IsReal() const { return Item && !Item->IsEmpty(); }

    Ref<BaseCellComponent> CellComponent;
    player::ItemPtr Item;
    bool IsDragging = false;

private:
    bool BelongsToList(const Pointer& pointer) const;
    bool IsCarried() const;
    void GoHome();
    void Follow(const Pointer& pointer);
    void ShowDurability();

    player::ItemPtr _carried;                                    // what the finger took: if another stack comes into the cell, it stays there
};

}
