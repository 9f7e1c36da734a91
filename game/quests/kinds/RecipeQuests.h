#pragma once
#include "game/quests/kinds/ItemQuests.h"
#include "game/things/BenchOrders.h"

namespace player { class BlueprintAsset; class CraftBlueprintAsset; }
namespace windows { class BuildFilter; class BuildItem; class CraftItem; class CraftWindowView; }

// Tasks about making and building.
namespace quests {

enum class RecipeType { Item, Building };

// Waits until the player has the level for one of several recipes, and all its material in his bags or boxes. Is completed when he already has what they make.
class UseRecipeQBehaviour : public InspectInventoryQBehaviour
{
public:
    bool TestConditions() override;
    bool IsPossible() const override { return !_blueprints.empty(); }
    int FromLevel() const override;
    bool IsNext() const override { return IsReached(); }
    std::string Subject() const override;
    std::vector<player::Ingredient> Needs() const override;
    // Without those that the game's data lacks or hides.
    const std::vector<const player::BlueprintAsset*>& Blueprints() const { return _blueprints; }

protected:
    void Created() override;
    bool IsItemCompatable(const player::InventoryItem& item) const override;
    bool HasAny() const override;
    // Whether the player has something that the recipes make.
    virtual bool HasOne() = 0;
    bool IsOurs(int blueprintId) const { return std::ranges::find(_blueprintIds, blueprintId) != _blueprintIds.end(); }

private:
    std::vector<int> _blueprintIds;
    RecipeType _type = RecipeType::Item;
    std::vector<const player::BlueprintAsset*> _blueprints;
};

// Make what one of the recipes makes, by hand or at a bench. Arrows lead from the craft button to the recipe and to the button that makes it; at a bench, then
// to the button that takes it. At other benches there are no arrows. While a bench is making it, other tasks come first.
class CraftItemQBehaviour : public UseRecipeQBehaviour
{
public:
    void Begin() override;
    void End() override;
    void OnTrigger(QuestTriggerType type, const QuestTriggerArgs& args) override;
    // True at home, where the benches are, and for things that are made by hand also elsewhere.
    bool TestStageManager() override;
    bool TestConditions() override;
    bool IsPossible() const override { return UseRecipeQBehaviour::IsPossible() && things::IsMadeAnywhere(Place()); }
    bool IsNext() const override;
    std::vector<player::Ingredient> Needs() const override;
    // The bench, when the player has all material.
    Ref<SceneObject> Goal() const override;

private:
    bool HasOne() override;
    config::CraftPlaceTypes Place() const;
    bool IsOne(const player::ItemAsset& thing) const;
    // A bench's order for what the recipes make. Its material has already been spent.
    std::optional<things::Ordered> Ordered() const;
    bool IsMade() const;
    std::string WhatToSay() const override;
    bool IsMadeByHand() const;
    void LateUpdate() override;
    void ClearAll();
    void OnSwitchVisibleModel(const player::CraftBlueprintAsset& blueprint, bool isVisible);
    void DrawRecipeArrow();
    // Points at the button that takes what this recipe has made. Other orders are ignored.
    void DrawTakeArrow(const windows::CraftWindowView& window, int recipe);

    std::string tagBtnCrafting = "craft", tagBtnCraft = "make";
    Vector3 offsetBtnCrafting{-32, 0, 0}, offsetBtnCraft{32, 0, 0}, offsetItem{32, 0, 0}, offsetBtnTake{-60, -22, 0};
    Vector3 rotationCrafting{0, 0, -90}, rotationBtnCraft{0, 0, 90}, rotationItem{0, 0, -90}, rotationBtnTake{0, 0, -45};
    ArrowSlot _arrowCrafting, _arrowCraft, _arrowItem, _arrowTake;
};

// Build what one of the recipes builds, or something better of its kind. Arrows lead from the building button to the tab, to the recipe, and to the button that
// places it.
class BuildQBehaviour : public UseRecipeQBehaviour
{
public:
    void Begin() override;
    void End() override;
    void OnTrigger(QuestTriggerType type, const QuestTriggerArgs& args) override;
    bool TestStageManager() override;

private:
    // Whether one of the recipes builds this, or something worse of its kind.
    bool IsOne(int buildingId) const;
    bool HasOne() override;
    void LateUpdate() override;
    void ClearAll();
    void DrawRecipeArrow();

    std::string tagBtnBuilding = "build", tagBtnPlace = "put-down", tagBtnFilter;
    Vector3 offsetBtnBuilding{-32, 0, 0}, offsetBtnPlace{32, 0, 0}, offsetItem{0, 64, 0}, offsetBtnFilter{0, 50, 0};
    Vector3 rotationBtnBuilding{0, 0, -90}, rotationBtnPlace{0, 0, 90}, rotationItem{0, 0, 180}, rotationBtnFilter{0, 0, 180};
    ArrowSlot _arrowBuilding, _arrowBuild, _arrowItem, _arrowFilter;
    Ref<windows::BuildFilter> _craftFilterTab;           // the tab of the recipe, once it was seen
    Ref<windows::BuildItem> _item;                       // the row of the recipe
    bool isInView = false;                               // whether the recipe was scrolled into view since its tab was opened
    bool isHouseSearched = false;                        // the saved house is only searched once; OnTrigger hears of later buildings
};

}
