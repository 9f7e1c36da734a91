#pragma once
#include "game/quests/QuestBehaviour.h"
#include "game/quests/marks/ArrowSlot.h"

namespace config { class BaseItemModel; }
namespace player { class InventoryItem; class ItemAsset; class ItemsInspector; }
namespace windows { class BaseCellComponent; }

// Tasks about the player's items.
namespace quests {

// Runs while the player has a suitable item, and waits otherwise.
class InspectInventoryQBehaviour : public QuestBehaviour
{
public:
    InspectInventoryQBehaviour();
    ~InspectInventoryQBehaviour() override;
    void Begin() override;
    void End() override;
    bool TestStageManager() override;
    bool TestConditions() override;

protected:
    virtual bool IsItemCompatable(const player::InventoryItem& item) const = 0;
    // Whether there is a suitable item, so that the task can run.
    virtual bool HasAny() const;
    // Called when the player's items have changed, and there still is a suitable one.
    virtual void OnItemUpdated() {}

    // Finds the suitable items. Exists from TestConditions until End.
    std::unique_ptr<player::ItemsInspector> _itemInspector;

private:
    void OnContentChanged();
};

// Use one of several items, as soon as that does any good. Arrows lead from the inventory button to the item's cell, and then to the use button.
class UseItemQBehaviour : public InspectInventoryQBehaviour
{
public:
    void Begin() override;
    void End() override;
    void OnTrigger(QuestTriggerType type, const QuestTriggerArgs& args) override;
    bool TestConditions() override;
    bool IsPossible() const override { return !_useItems.empty(); }

protected:
    void Created() override;
    void LateUpdate() override;
    bool IsItemCompatable(const player::InventoryItem& item) const override;
    void OnItemUpdated() override;

    std::vector<const config::BaseItemModel*> _useItems;

private:
    void OnSelectChange(Ref<windows::BaseCellComponent> cell);
    void DrawItemArrow();

    std::vector<int> _useItemIds;
    std::string tagBtnInventory = "bag", tagBtnUse = "use";
    Vector3 offsetBtnInventory{-32, 0, 0}, offsetBtnUse{32, 0, 0}, offsetItem{32, 0, 0};
    Vector3 rotationBtnInventory{0, 0, -90}, rotationBtnUse{0, 0, -90}, rotationItem{0, 0, 90};
    Ref<windows::BaseCellComponent> _selectedItem;
    ArrowSlot _arrowInventory, _arrowUse, _arrowItem;
    bool _isSelect = false;                              // whether a suitable item is selected
};

// Eat any food.
class UseFoodQBehaviour : public UseItemQBehaviour
{
    void Created() override;
};

}
