#pragma once
#include "game/player/items/Ingredient.h"
#include "game/quests/kinds/ItemQuests.h"
#include "game/quests/marks/WayMarks.h"

namespace config { class BaseBlueprintModel; class CraftBlueprintModel; }
namespace player { class CraftBlueprintAsset; }
namespace windows { class BuildFilter; class BuildItem; class CraftItem; class CraftWindowView; }
namespace world { class StageManager; }

// Tasks about making and building.
namespace quests {

enum class RecipeType { Item, Building };

// Waits until the player is far enough for one of some recipes, and has all that it takes: in his bags, and in his boxes too, where it is made. Who has one already isn't asked for it.
class UseRecipeQBehaviour : public InspectInventoryQBehaviour
{
public:
    bool TestConditions() override;
    int FromLevel() const override;
    std::string Awaits() const override;
    bool IsBegun() const override;
    // Nor does he go the same long way again for what the last one has taken, while there is something else to do.
    bool IsTrifle() const override;
    bool LeadsTo(const std::vector<player::Ingredient>& things) const override;
    std::vector<player::Ingredient> Spends() const override;
    bool IsFor(int made) const override { return Makes(made) || InspectInventoryQBehaviour::IsFor(made); }
    std::string SayCost() const override;
    std::string Subject() const override;
    const std::vector<const config::BaseBlueprintModel*>& Blueprints() const { return _blueprints; }

protected:
    void Created() override;
    bool IsItemCompatable(const player::InventoryItem& item) const override;
    std::vector<save::ContainerType> Places() const override;
    void OnItemUpdated() override;
    // It takes a bench, or the building window.
    virtual bool IsMadeAtHome() const = 0;
    // One of what they make, of its kind, or something better.
    virtual bool HasOne() = 0;
    // Also while another one collects the same.
    virtual bool IsUrgent() const { return false; }
    // Whoever was just asked for it hears what he has instead.
    virtual void TellOfBetter() const {}
    // Then nobody asks any more.
    bool IsOverWithOne();
    std::vector<player::Ingredient> MissingThings() const;
    // All that it takes to get one by that.
    virtual std::vector<player::Ingredient> Takes(const config::BaseBlueprintModel& blueprint) const;
    // With what is still missing.
    TipWords Words() const override;
    virtual std::vector<std::string> Missing() const;
    bool IsOurs(int blueprintId) const { return std::ranges::find(_blueprintIds, blueprintId) != _blueprintIds.end(); }
    // Whether one of them makes that.
    bool Makes(int itemId) const;
    bool IsTooYoung() const;

private:
    int LowestLevel() const;
    std::string SpellLevel() const;
    int Count(const player::ItemAsset& item) const;
    bool IsCovered(const std::vector<player::Ingredient>& ingredients) const;
    bool IsAnyCovered() const;

    std::vector<int> _blueprintIds;
    RecipeType _type = RecipeType::Item;
    std::vector<const config::BaseBlueprintModel*> _blueprints;
    std::vector<std::vector<player::Ingredient>> _ingridientsArrayMap; // of each of them, as last tested
};

// Make one, by hand or at a bench. Arrows lead from the craft button to the recipe, which is chosen already, and to the button that makes it;
// at a bench, the last one points at the button that takes it. Where it isn't made there are none. While a bench makes it, other tasks come first.
class CraftItemQBehaviour : public UseRecipeQBehaviour
{
public:
    void Begin() override;
    void End() override;
    void OnTrigger(QuestTriggerType type, const QuestTriggerArgs& args) override;
    // Benches stand at home.
    bool TestStageManager() override;
    bool TestConditions() override;
    bool IsDue() const override;
    bool IsReady() override;
    bool IsNeedless() const override;
    bool HasItsParts() const override { return making != Making::None; }
    // The bench that makes it, at home.
    Ref<SceneObject> Goal() const override { return bench; }
    void SetPropsVisible(bool isVisible) override { marks.SetVisible(isVisible); }
    std::string SayWhatIsMade() const override;
    // The thing itself, and what it still takes. Nothing while a bench makes it.
    std::vector<player::Ingredient> Wants() const override;
    // He can make it by now, and would lack bars or planks for it that he has together, or if it is a tool, also those that he has yet to make.
    bool Misses(const std::vector<player::Ingredient>& spent) const;

protected:
    TipWords Words() const override;
    std::vector<std::string> Missing() const override;

private:
    enum class Making { None, Going, Done };
    bool HasOne() override;
    void TellOfBetter() const override;
    // Not one that is nearly broken. None: he has none.
    const player::ItemAsset* FindOne() const;
    // Another quality of it, or something better.
    bool IsAsGood(const player::ItemAsset& thing) const;
    bool IsOne(const player::ItemAsset& thing) const;
    bool IsMadeAtHome() const override { return !IsMadeByHand(); }
    bool IsItemCompatable(const player::InventoryItem& item) const override;
    void OnItemUpdated() override;
    const config::CraftBlueprintModel& Recipe() const;
    bool IsMadeByHand() const;
    bool IsOfUse() const;
    // It takes what he has together for the lift.
    bool HasToWait() const;
    bool IsForLater() const;
    // A weapon or a coat, after the last night.
    bool ArmsForNobody() const;
    // For what is made by hand.
    bool HasRoom() const;
    // When the player is at home; far from there, once.
    void LookAtBenches();
    bool HasAny() const override;
    void LookAtOrders();
    bool IsMadeMeanwhile() const;
    std::string SpellOrdered() const;
    void LateUpdate() override;
    void ClearAll();
    void OnSwitchVisibleModel(const player::CraftBlueprintAsset& blueprint, bool isVisible);
    void DrawRecipeArrow();
    // What other orders have made is none of this task's business.
    void DrawTakeArrow(const windows::CraftWindowView& window);

    std::string tagBtnCrafting = "craft", tagBtnCraft = "make";
    Vector3 offsetBtnCrafting{-32, 0, 0}, offsetBtnCraft{32, 0, 0}, offsetItem{32, 0, 0}, offsetBtnTake{-60, -22, 0};
    Vector3 rotationCrafting{0, 0, -90}, rotationBtnCraft{0, 0, 90}, rotationItem{0, 0, -90}, rotationBtnTake{0, 0, -45};
    ArrowSlot _arrowCrafting, _arrowCraft, _arrowItem, _arrowTake;
    bool isBrought = false;                              // the recipe into view, since the window was opened
    bool isMadeHere = false;                             // by hand, or at the bench of that window
    Making making = Making::None;                        // by a bench, as last seen: what it takes is spent then
    const player::CraftBlueprintAsset* ordered = nullptr; // there
    Ref<world::StageManager> askedIn;                    // the place far from home where it last looked
    bool isBusy = false;                                 // no bench takes another order, as last seen
    WayMarks marks;                                      // they lead to that bench
    Ref<SceneObject> bench;                              // where it lies ready, or else one that could make it
    std::optional<bool> hasBench;                        // as last seen, or as the house was saved
};

// Make a belt, once what heals lies only in the bags. It takes a moment, and may save him in the next fight, so it comes between.
class MakeBeltQBehaviour : public CraftItemQBehaviour
{
public:
    bool TestConditions() override { return CraftItemQBehaviour::TestConditions() && IsMissed(); }
    bool IsDue() const override { return IsMissed() && CraftItemQBehaviour::IsDue(); }
    bool IsQuick() const override { return true; }
    // He has all that it takes, and nobody is after him.
    bool IsReady() override;

private:
    // Grass grows everywhere.
    bool IsUrgent() const override { return true; }
    static bool IsMissed();
};

// Build one. Arrows lead from the building button over the tab and the recipe to the button that places it.
class BuildQBehaviour : public UseRecipeQBehaviour
{
public:
    void Begin() override;
    void End() override;
    void OnTrigger(QuestTriggerType type, const QuestTriggerArgs& args) override;
    bool TestStageManager() override;
    bool TestConditions() override { return UseRecipeQBehaviour::TestConditions() && !HasToWait(); }
    bool IsDue() const override { return UseRecipeQBehaviour::IsDue() && !HasToWait(); }
    // After the last night he furnishes his house.
    bool IsForLooks() const override;
    bool IsFor(int made) const override;
    // One also looks up there what it still takes.
    void PointInWindow() override;
    void StopPointing() override { ClearAll(); }

private:
    // It takes what the lift still lacks, or what he had better make something else of; or it is a door without walls.
    bool HasToWait() const;
    // A door alone keeps nobody out. Far from home: as he left it.
    bool LacksWalls() const;
    // What stands could become one, once the floor there is better. Far from home: as he left it.
    bool AwaitsFloor() const;
    // With that floor.
    std::vector<player::Ingredient> Takes(const config::BaseBlueprintModel& blueprint) const override;
    TipWords Words() const override;
    // That building, or something better.
    bool IsOne(int buildingId) const;
    // Those, or so many of their kind that no more may stand: nobody takes one down for it.
    bool HasOne() override;
    bool IsMadeAtHome() const override { return true; }
    void LateUpdate() override;
    void ClearAll();
    void DrawRecipeArrow();

    std::string _floorFirstLocalizationKey, _floorTooLocalizationKey; // of what is said then; while something is missing for both
    mutable bool awaitsFloor = false;                    // as last seen
    mutable int walls = 0;                               // as last seen, or as the house was saved
    std::string tagBtnBuilding = "build", tagBtnPlace = "put-down", tagBtnFilter;
    Vector3 offsetBtnBuilding{-32, 0, 0}, offsetBtnPlace{32, 0, 0}, offsetItem{0, 64, 0}, offsetBtnFilter{0, 50, 0};
    Vector3 rotationBtnBuilding{0, 0, -90}, rotationBtnPlace{0, 0, 90}, rotationItem{0, 0, 180}, rotationBtnFilter{0, 0, 180};
    bool _waitsForLift = false;                          // one can do without it
    ArrowSlot _arrowBuilding, _arrowBuild, _arrowItem, _arrowFilter;
    Ref<windows::BuildFilter> _craftFilterTab;           // the tab to choose, once it was seen
    Ref<windows::BuildItem> _item;                       // the row of the recipe
    bool isInView = false;                               // the recipe was brought there, since its tab was opened
    bool isHouseSearched = false;                        // what is built later tells it itself
};

}
