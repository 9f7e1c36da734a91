#pragma once
#include "game/windows/cells/BaseItemComponent.h"

namespace windows {

// A place in a container. The window's container component takes it from the UIPool, binds it, shows and hides it as often as it likes.
class BaseCellComponent : public ui::UIPoolObject, public IDrop, public IClick
{
public:
    // A thing begins or ends being carried: from which container and cell, and whether it begins. Each cell in view says whether it can lie there.
    static inline Event<Ref<player::ContainerModel>, int, bool> DragItemEvent;

    virtual void Initialize(BaseItemComponent* item, int cellIndex);
    // None: a locked cell.
    virtual void Show(Ref<player::ContainerModel> container);
    void Hide();
    // Lets go of its item component and its place.
    void Release() override;
    virtual void Subscribe() {}
    virtual void Unsubscribe() {}

    const Ref<BaseItemComponent>& GetItemComponent() const { return ItemComponent; }
    const Ref<player::ContainerModel>& GetContainer() const { return Container; }
    int GetCellIndex() const { return CellIndex; }
    // Empty for a cell that its container doesn't have.
    player::ItemPtr GetItem() const;

    // ---- what is done with it
    virtual void CanPutInvoke(bool isDragged);
    // Its thing was dropped on another cell.
    virtual void OnDrop(Ref<player::ContainerModel> container, int cellIndex) = 0;
    // These say whether something was done.
    virtual bool OnDoubleClick() { return OnUse(); }
    virtual bool OnButtonUse() { return OnUse(); }
    virtual bool OnUse() = 0;
    virtual void OnCellChange(int cellIndex, player::InventoryItem& item);
    // Something was dropped here.
    void OnDrop(Pointer& pointer) override;
    // A locked one says what opens it, and what is chosen comes into an empty one. Things take their touches themselves.
    void OnPointerClick(Pointer& pointer) override;
    // Nothing is carried any more: no cell offers itself.
    static void ResetDrag() { DragItemEvent.Raise(nullptr, 0, false); }

    Ref<Image> emptySlotImage;                                   // what belongs here; seen when it has a picture
    Ref<SceneObject> imageDropSlot, imageLockIcon, imageBack;    // the thing that is carried can lie here; the cell is locked

protected:
    void SetState(const player::ItemPtr& item);

    Ref<BaseItemComponent> ItemComponent;
    Ref<player::ContainerModel> Container;
    int CellIndex = -1;
    bool IsLocked = false;

private:
    void Created() override { Part<Rect>(*imageDropSlot)->SetOrder(1); } // over what lies here
    void OnDragItem(Ref<player::ContainerModel> source, int sourceCell, bool isDragged);
    bool ShowsEmptySlot() const;
};

}
