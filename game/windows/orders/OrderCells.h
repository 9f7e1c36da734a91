#pragma once
#include "game/ui/widgets/SimpleButton.h"
#include "game/windows/cells/BaseContainerComponent.h"
#include "game/windows/cells/CommonItemComponent.h"

namespace orders { class CollectableContainer; }

namespace windows {

// The item in a cell of an order, with its amount and the required amount.
class CollectableItemComponent : public CommonItemComponent
{
public:
    void SetReceipt(const player::Ingredient& value) { _receipt = value; }

    void OnItemUpdate(player::InventoryItem& item) override;
    void OnBeginDrag(Pointer& pointer) override;
    void OnDragStart() override;
    void OnDragEnd(Pointer& pointer) override;
    // A double tap gives the item back. It can't be selected, since nothing else can be done with it.
    void OnPointerClick() override;
    // An empty cell says what belongs there.
    void OnPointerClick(Pointer& pointer) override;
    void OnLongPress() override;
    void OnAnyDragged(bool any) override;

    Ref<Label> labelReceiptCount;                                // the required amount; labelCount shows the current one
    Ref<SceneObject> imageComplete;                              // shown when the amount is enough

private:
    void ShowCount();
    player::Ingredient _receipt;
};

// A cell for one line of an order. While it is empty, it shows the required item.
class CollectableCellComponent : public CachedCellComponent
{
public:
    using CachedCellComponent::Initialize;
    virtual void Initialize(const player::Ingredient& line, int index);
    void Show(Ref<player::ContainerModel> container) override;
    // The container of the order; empty when the cell has another kind of container.
    orders::CollectableContainer* Order() const;
    // Whether the player can take the item out again.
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

// Shows the lines of an order in cells that its window has chosen.
class CollectableContainerComponent : public BaseContainerComponent
{
public:
    using OnContent = Handler<player::InventoryItem&>;           // gets the item that is now in a cell
    using OnTransfer = Handler<bool, player::InventoryItem&>;    // gets whether the item was put in (true) or taken out (false)
    void Initialize(const std::vector<Ref<CollectableCellComponent>>& cells, Ref<player::ContainerModel> container, const std::vector<player::Ingredient>& receipt,
                    OnContent onContentChange, OnTransfer onItemTransfer);
    void Initialize(Ref<player::ContainerModel> container) override;
    void Show() override;
    void Hide() override;
    void Subscribe() override;
    void Unsubscribe() override;

    Ref<ui::SimpleButton> btnPutIn;                              // puts in all required items that the player has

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

// ---- the cells of the lift, which are locked when it can't go any deeper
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
    bool _isLock = false;                                        // locked in any case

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
