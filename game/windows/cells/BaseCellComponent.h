#pragma once
#include "game/windows/cells/BaseItemComponent.h"

namespace windows {

// A cell of a container on the screen. The BaseContainerComponent takes it from the UIPool, initializes it, and shows and hides it with the window.
class BaseCellComponent : public ui::UIPoolObject, public IDrop, public IClick
{
public:
    // Raised when an item begins or ends being dragged: its container, its cell, and whether it begins. Each cell in view shows whether the item can be put there.
    static inline Event<Ref<player::ContainerModel>, int, bool> DragItemEvent;

    virtual void Initialize(BaseItemComponent* item, int cellIndex);
    // Without a container the cell is locked.
    virtual void Show(Ref<player::ContainerModel> container);
    void Hide();
    // Forgets its item component and its place in the container.
    void Release() override;
    virtual void Subscribe() {}
    virtual void Unsubscribe() {}

    const Ref<BaseItemComponent>& GetItemComponent() const { return ItemComponent; }
    const Ref<player::ContainerModel>& GetContainer() const { return Container; }
    int GetCellIndex() const { return CellIndex; }
    // Empty when the container doesn't have this cell; then it is locked.
    player::ItemPtr GetItem() const;

    // ---- touches
    virtual void CanPutInvoke(bool isDragged);
    // Called when the item of this cell was dropped on that one.
    virtual void OnDrop(Ref<player::ContainerModel> container, int cellIndex) = 0;
    // These are true when something was done with the item.
    virtual bool OnDoubleClick() { return OnUse(); }
    virtual bool OnButtonUse() { return OnUse(); }
    virtual bool OnUse() = 0;
    virtual void OnCellChange(int cellIndex, player::InventoryItem& item);
    // Called when an item was dropped on this cell.
    void OnDrop(Pointer& pointer) override;
    // A locked cell tells how to get more cells; the selected item moves into an empty one. Touches on an item go to its component instead.
    void OnPointerClick(Pointer& pointer) override;
    // Tells all cells that no item is dragged any more.
    static void ResetDrag() { DragItemEvent.Raise(nullptr, 0, false); }

    Ref<Image> emptySlotImage;                                   // what belongs into this cell; shown while it is empty
    Ref<SceneObject> imageDropSlot, imageLockIcon, imageBack;    // shown when the dragged item can be put here; shown when the cell is locked

protected:
    void SetState(const player::ItemPtr& item);

    Ref<BaseItemComponent> ItemComponent;
    Ref<player::ContainerModel> Container;
    int CellIndex = -1;
    bool IsLocked = false;

private:
    void Created() override { Part<Rect>(*imageDropSlot)->SetOrder(1); } // above the item
    void OnDragItem(Ref<player::ContainerModel> source, int sourceCell, bool isDragged);
    bool ShowsEmptySlot() const;
};

}
