#pragma once
#include "game/ui/widgets/SimpleButton.h"
#include "game/windows/cells/BaseContainerComponent.h"
#include "game/windows/cells/CommonItemComponent.h"

namespace orders { class CollectableContainer; }

namespace windows {

// What lies in a cell of an order, of how much is asked for.
class CollectableItemComponent : public CommonItemComponent
{
public:
    void SetReceipt(const player::Ingredient& value) { _receipt = value; }

    using CommonItemComponent::OnPointerClick;
    void OnItemUpdate(player::InventoryItem& item) override;
    void OnBeginDrag(Pointer& pointer) override;
    void OnDragStart() override;
    void OnDragEnd(Pointer& pointer) override;
    // Two taps give it back. None chooses it: nothing else can be done with it.
    void OnPointerClick() override;
    void OnLongPress() override;
    void OnAnyDragged(bool any) override;

    Ref<Label> labelReceiptCount;                                // labelCount says how much is there
    Ref<SceneObject> imageComplete;                              // that is enough

private:
    void ShowCount();
    player::Ingredient _receipt;
};

// One line of what is asked for. It shows the thing that is missing.
class CollectableCellComponent : public CachedCellComponent
{
public:
    using CachedCellComponent::Initialize;
    virtual void Initialize(const player::Ingredient& line, int index);
    void Show(Ref<player::ContainerModel> container) override;
    // The order; none for a container of another kind.
    orders::CollectableContainer* Order() const;
    // Whether the order gives back what lies here.
    bool CanTake() const;

    void CanPutInvoke(bool isDragged) override;
    using CachedCellComponent::OnDrop;
    void OnDrop(Ref<player::ContainerModel> container, int cellIndex) override;
    bool OnDoubleClick() override;
    bool OnUse() override;

private:
    bool GiveBack();
    player::Ingredient _receipt;
};

// The lines of an order, in cells that its window has chosen.
class CollectableContainerComponent : public BaseContainerComponent
{
public:
    using OnContent = Handler<player::InventoryItem&>;           // what lies in a cell now
    using OnTransfer = Handler<bool, player::InventoryItem&>;    // it was put in, or taken out
    void Initialize(const std::vector<Ref<CollectableCellComponent>>& cells, Ref<player::ContainerModel> container, const std::vector<player::Ingredient>& receipt,
                    OnContent onContentChange, OnTransfer onItemTransfer);
    void Initialize(Ref<player::ContainerModel> container) override;
    void Show() override;
    void Hide() override;
    void Subscribe() override;
    void Unsubscribe() override;

    Ref<ui::SimpleButton> btnPutIn;                              // fills all lines, as far as what is at hand goes

protected:
    void CreateCells() override {}
    std::vector<Ref<CollectableCellComponent>> _cells;

private:
    void OnPutInClick();
    void OnCellContent(int cell, player::InventoryItem&) { _onContentChange(*(*Container)[cell]); }
    void OnItem(player::InventoryItem& item, player::ContainerItemEventType type) { _onItemTransfer(type == player::ContainerItemEventType::Add, item); }

    OnContent _onContentChange;
    OnTransfer _onItemTransfer;
    std::vector<player::Ingredient> _receipt;
};

// ---- those of the lift: once it is as deep as it can go, they are locked
class ElevatorItemComponent : public CollectableItemComponent
{
public:
    void SetLock(bool isCap) { _isCap = isCap; }
    void OnDrop(Ref<player::ContainerModel> container, int cellIndex) override;

private:
    bool _isCap = false;
};
class ElevatorCellComponent : public CollectableCellComponent
{
public:
    void SetLock(bool value);
    void Show(Ref<player::ContainerModel> container) override;
    void OnPointerClick(Pointer& pointer) override;
    void OnDrop(Pointer& pointer) override;
    void OnDrop(Ref<player::ContainerModel> container, int cellIndex) override;
    bool OnDoubleClick() override { return !IsShut() && CollectableCellComponent::OnDoubleClick(); }
    bool OnUse() override { return !IsShut() && CollectableCellComponent::OnUse(); }

    Ref<SceneObject> imageLock;
    bool _isLock = false;                                        // always

private:
    bool IsShut() const { return _isLock || isCap; }
    bool isCap = false;
};
class ElevatorContainerComponent : public CollectableContainerComponent
{
public:
    using CollectableContainerComponent::Initialize;
    void Initialize(Ref<player::ContainerModel> container) override;
    void SetCap(bool isCap) { _isCap = isCap; }

private:
    bool _isCap = false;
};

}
