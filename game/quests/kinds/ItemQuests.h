#pragma once
#include "game/quests/QuestBehaviour.h"
#include "game/quests/marks/ArrowSlot.h"

namespace config { class BaseItemModel; }
namespace player { class InventoryItem; class ItemAsset; class ItemsInspector; }
namespace windows { class BaseCellComponent; }

// Tasks about what the player carries.
namespace quests {

// Waits until the player has something that fits, and again when the last of it is gone.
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
    // Else the task waits.
    virtual bool HasAny() const;
    // Something has changed, and there is still some.
    virtual void OnItemUpdated() {}

    // The player's things that fit; there from the test until the end.
    std::unique_ptr<player::ItemsInspector> _itemInspector;

private:
    void OnContentChanged();
};

// Use one of some things, as soon as that does any good. Arrows lead from the bag's button over the thing's cell to the button that uses it.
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
    bool _isSelect = false;                              // one that fits is chosen
};

// Eat, whatever it is.
class UseFoodQBehaviour : public UseItemQBehaviour
{
    void Created() override;
};

}
