/*
 * Runs the tasks that ask the player to make a thing or to build something, from the choice of
 * usable recipes to the arrows on the screen. Created has to fill the list of recipes first, since
 * the other methods read it and several take its front element. TestConditions then completes the
 * task, if he already has a result, or says whether it may run. While it runs, Begin and End
 * connect it with the inventory's events, LateUpdate moves the arrows, and OnTrigger completes it.
 * Once a bench has an order, that order decides what is needed, where to go and where the arrow
 * points.
 */
#include "game/quests/kinds/RecipeQuests.h"
#include "game/config/balance/DataBase.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/player/PlayerManager.h"
#include "game/player/inspectors/ItemsInspector.h"
#include "game/player/inventory/AtHand.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/BlueprintAsset.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/player/numbers/ActorAttributes.h"
#include "game/quests/QuestsManager.h"
#include "game/save/tables/BuildingDb.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/building/BuildingControls.h"
#include "game/windows/cells/Inventory.h"
#include "game/windows/craft/CraftWindowController.h"
#include "game/world/Here.h"

namespace windows { class BuildingWindowController; class GameWindowController; class MapWindowController; }

namespace quests {

using ui::WindowsManager;

COMPONENT(UseRecipeQBehaviour, _blueprintIds, _type)
COMPONENT(CraftItemQBehaviour, tagBtnCrafting, tagBtnCraft, offsetBtnCrafting, offsetBtnCraft, offsetItem, rotationCrafting, rotationBtnCraft, rotationItem)
COMPONENT(BuildQBehaviour, tagBtnBuilding, tagBtnPlace, tagBtnFilter, offsetBtnBuilding, offsetBtnPlace, offsetItem, offsetBtnFilter, rotationBtnBuilding, rotationBtnPlace, rotationItem,
          rotationBtnFilter)

// ---------------------------------------------------------------- UseRecipeQBehaviour

void UseRecipeQBehaviour::Created()
{
    // Keeps the order of _blueprintIds, so the front recipe is the first listed one that exists
    // and is shown. Other ids are skipped silently; when none is left, IsPossible is false and
    // whatever reads front() mustn't be called.
    auto find = [this](const auto& recipes) {
        for (int id : _blueprintIds)
            if (recipes.contains(id) && recipes.at(id)->IsShow())
                _blueprints.push_back(recipes.at(id));
    };
    if (_type == RecipeType::Item)
        find(The<player::ItemsDatabase>().BlueprintItems());
    else
        find(The<player::ItemsDatabase>().BlueprintBuildings());
}
// Completes the task when the player already has one.
bool UseRecipeQBehaviour::TestConditions()
{
    // The level is asked first, so the inherited conditions aren't evaluated for a player who is
    // too low.
    if (!HasOne())
        return IsReached() && InspectInventoryQBehaviour::TestConditions();
    // Returns false after this, so that a task that is already completed isn't started as well.
    Model->SetCompleted(false);
    return false;
}
int UseRecipeQBehaviour::FromLevel() const
{
    // The easiest recipe counts: levels 7 and 4 give 4, unless the inherited level is higher.
    // Without recipes the start value stays, a level beyond reach.
    int lowest = std::numeric_limits<int>::max();
    for (const player::BlueprintAsset* blueprint : _blueprints)
        lowest = std::min(lowest, blueprint->GetLevel());
    return std::max(lowest, InspectInventoryQBehaviour::FromLevel());
}
std::string UseRecipeQBehaviour::Subject() const { return _blueprints.front()->GetLocalizedName(); }
// The material for the first recipe for which the player has everything, or else for the first one.
std::vector<player::Ingredient> UseRecipeQBehaviour::Needs() const
{
    const auto covered = std::ranges::find_if(_blueprints, [](const player::BlueprintAsset* each) { return player::MissingOwned(PartsFor(*each)).empty(); });
    return PartsFor(covered == _blueprints.end() ? *_blueprints.front() : **covered);
}
// Needs has already picked a fully covered recipe if there is one, so nothing missing here means
// that one of the recipes can be made, not just the first.
bool UseRecipeQBehaviour::HasAny() const { return player::MissingOwned(Needs()).empty(); }
bool UseRecipeQBehaviour::IsItemCompatable(const player::InventoryItem& item) const
{
    // Items are compared by the address of their asset. A part of any of the recipes fits, also of
    // one that Needs doesn't choose.
    return std::ranges::any_of(_blueprints, [&item](const player::BlueprintAsset* each) { return std::ranges::count(each->GetIngredients(), &item.ItemAsset(), &player::Ingredient::Item) > 0; });
}

// ---------------------------------------------------------------- CraftItemQBehaviour

// Whether one of the recipes makes this thing, in any rarity.
bool CraftItemQBehaviour::IsOne(const player::ItemAsset& thing) const
{
    return std::ranges::any_of(Blueprints(), [&thing](const player::BlueprintAsset* each) { return each->GetNameKey() == thing.GetNameKey(); });
}
void CraftItemQBehaviour::OnTrigger(QuestTriggerType type, const QuestTriggerArgs& args)
{
    // For this trigger args.Id is read as the id of an item, not of a recipe.
    if (type == QuestTriggerType::CraftItem && IsOne(*The<player::ItemsDatabase>().Items().at(args.Id)))
        Model->SetCompleted(false);
}
bool CraftItemQBehaviour::HasOne()
{
    return !core::Game().Inventory->FindItemsInAllStorages([this](const player::InventoryItem& item) { return IsOne(item.ItemAsset()); }).empty();
}
std::optional<things::Ordered> CraftItemQBehaviour::Ordered() const
{
    // The first order that fits is taken and later ones are passed over. It is copied out, since
    // the list ends with this call.
    const std::vector<things::Ordered> all = things::AllOrdered();
    const auto ordered = std::ranges::find_if(all, [this](const things::Ordered& each) { return IsOne(each.Recipe->GetTarget()); });
    return ordered == all.end() ? std::nullopt : std::optional(*ordered);
}
bool CraftItemQBehaviour::IsMade() const
{
    const std::optional<things::Ordered> ordered = Ordered();
    // One finished piece is enough, even if the rest of the order is still to come.
    return ordered && ordered->Done > 0;
}
std::string CraftItemQBehaviour::WhatToSay() const { return IsMade() ? "quest.made" : UseRecipeQBehaviour::WhatToSay(); }
std::vector<player::Ingredient> CraftItemQBehaviour::Needs() const { return Ordered() ? std::vector<player::Ingredient>() : UseRecipeQBehaviour::Needs(); }
// No order yet: true. Ordered with Done at 0: false. Done at 1 or more: true again. The inherited
// check holds in each case.
bool CraftItemQBehaviour::IsNext() const { return UseRecipeQBehaviour::IsNext() && (!Ordered() || IsMade()); }
// After the player has ordered it, the task still runs while the bench's window is open.
bool CraftItemQBehaviour::TestConditions() { return UseRecipeQBehaviour::TestConditions() && (IsNext() || WindowsManager::IsActive<windows::CraftWindowController>()); }
Ref<SceneObject> CraftItemQBehaviour::Goal() const
{
    // The order's own bench goes before any other of its kind, because the thing has to be taken
    // there. Without an order, the inherited goal leads to the material until nothing is lacking.
    if (const std::optional<things::Ordered> ordered = Ordered())
        return ordered->Bench;
    return Lacks().Things.empty() ? things::BenchFor(Place()) : UseRecipeQBehaviour::Goal();
}
// The first recipe stands for all of them. The cast throws for a recipe of a building and front()
// needs a filled list, so IsPossible and IsMadeByHand check the list before they ask.
config::CraftPlaceTypes CraftItemQBehaviour::Place() const { return dynamic_cast<const player::CraftBlueprintAsset&>(*Blueprints().front()).GetCraftPlace(); }
bool CraftItemQBehaviour::IsMadeByHand() const { return !Blueprints().empty() && Place() == config::CraftPlaceTypes::Backpack; }
// By hand, things can be made wherever the player has all material with him.
bool CraftItemQBehaviour::TestStageManager()
{
    return world::IsIn(world::StageType::Home) || (IsMadeByHand() && UseRecipeQBehaviour::TestStageManager() && player::MissingAtHand(Needs()).empty());
}
static Ref<windows::CraftWindowView> CraftWindow() { return WindowsManager::GetWindow(*classOf<windows::CraftWindowView>).Object().Get<windows::CraftWindowView>(); }
void CraftItemQBehaviour::Begin()
{
    // Both handlers are bound to this object, so End has to remove exactly these two; otherwise
    // the events would still call a task that has ended.
    windows::Inventory::OnReceiptSelect.Add(this, &CraftItemQBehaviour::ClearAll);
    windows::Inventory::OnSwitchVisibleModel.Add(this, &CraftItemQBehaviour::OnSwitchVisibleModel);
    UseRecipeQBehaviour::Begin();
}
void CraftItemQBehaviour::End()
{
    windows::Inventory::OnReceiptSelect.Remove(this, &CraftItemQBehaviour::ClearAll);
    windows::Inventory::OnSwitchVisibleModel.Remove(this, &CraftItemQBehaviour::OnSwitchVisibleModel);
    ClearAll();
    UseRecipeQBehaviour::End();
}
void CraftItemQBehaviour::ClearAll() { _arrowCrafting.Clear(), _arrowCraft.Clear(), _arrowItem.Clear(), _arrowTake.Clear(); }
// The cell of the recipe has come into view or left it, so the arrow must be drawn anew.
void CraftItemQBehaviour::OnSwitchVisibleModel(const player::CraftBlueprintAsset& blueprint, bool)
{
    // Clearing is enough: DrawRecipeArrow does nothing while an arrow stands, and with the slot
    // empty the next LateUpdate looks for a cell again.
    if (IsOurs(blueprint.GetId()))
        _arrowItem.Clear();
}

void CraftItemQBehaviour::LateUpdate()
{
    if (IsMadeByHand() && (WindowsManager::IsActive<windows::GameWindowController>() || WindowsManager::IsActive<windows::MapWindowController>()))
        _arrowCrafting.Draw(Manager(), tagBtnCrafting, {offsetBtnCrafting, rotationCrafting});
    else
        _arrowCrafting.Clear();
    if (!WindowsManager::IsActive<windows::CraftWindowController>())
    {
        // These three point into the craft window and would have no target once it is closed.
        _arrowCraft.Clear(), _arrowItem.Clear(), _arrowTake.Clear();
        return;
    }
    Ref<windows::CraftWindowView> window = CraftWindow();
    if (const std::optional<things::Ordered> ordered = Ordered())
    {
        _arrowCraft.Clear(), _arrowItem.Clear();
        return DrawTakeArrow(*window, ordered->Recipe->GetId());
    }
    _arrowTake.Clear();
    if (!window->frameBlueprintList->TabOf(Blueprints().front()->GetId()))
        return;                                          // it is made at another bench
    // The arrow goes to the recipe until one of the task's recipes is chosen, then to the button
    // that makes it. Choosing a foreign recipe leads back to the first step.
    const player::CraftBlueprintAsset* chosen = window->GetSelectedBlueprint();
    if (chosen && IsOurs(chosen->GetId()))
    {
        _arrowItem.Clear();
        _arrowCraft.Draw(Manager(), tagBtnCraft, {offsetBtnCraft, rotationBtnCraft});
        return;
    }
    _arrowCraft.Clear();
    DrawRecipeArrow();
}
void CraftItemQBehaviour::DrawTakeArrow(const windows::CraftWindowView& window, int recipe)
{
    // Without a button there is no arrow. LateUpdate comes here again and again, so the arrow is
    // only drawn when its target has changed.
    const Ref<ui::SimpleButton> button = window.frameCraftQueue->TakeButton(recipe);
    Ref<Rect> place = button ? Part<Rect>(button.Object()) : nullptr;
    if (!place)
        _arrowTake.Clear();
    else if (_arrowTake.Target() != place)
        _arrowTake.Draw(Manager(), *place, {offsetBtnTake, rotationBtnTake});
}
void CraftItemQBehaviour::DrawRecipeArrow()
{
    if (_arrowItem)
        return;
    // Of the cells in view the lowest recipe id wins, whatever the order of FindAll: with 12 and 9
    // on the screen it is 9.
    Ref<windows::CraftItem> first;
    for (const Ref<windows::CraftItem>& cell : FindAll<windows::CraftItem>())
        if (cell->Shown() && IsOurs(cell->Shown()->GetId()) && (!first || cell->Shown()->GetId() < first->Shown()->GetId()))
            first = cell;
    // Without a cell the arrow points at the tab of the first recipe. If that tab is open already,
    // nothing is drawn until a cell comes into view.
    const Ref<windows::CraftFilter> tab = first ? nullptr : CraftWindow()->frameBlueprintList->TabOf(Blueprints().front()->GetId());
    if (first || (tab && !tab->IsSelected()))
        _arrowItem.DrawFramed(Manager(), *Part<Rect>(first ? first.Object() : tab.Object()), {offsetItem, rotationItem});
}

// ---------------------------------------------------------------- BuildQBehaviour

static const config::BaseConstructModel& Construction(int id) { return *The<player::ItemsDatabase>().Buildings().at(id)->GetModel(); }
bool BuildQBehaviour::IsOne(int buildingId) const
{
    // Same kind and at least the same level: if a recipe builds level 2, a level 3 of that
    // constructionType counts and a level 1 doesn't.
    const config::BaseConstructModel& built = Construction(buildingId);
    return std::ranges::any_of(Blueprints(), [&built](const player::BlueprintAsset* each) {
        const config::BaseConstructModel& wanted = Construction(each->GetModel()->target.id);
        return built.constructionType == wanted.constructionType && built.level >= wanted.level;
    });
}
bool BuildQBehaviour::HasOne()
{
    // exchange returns the former value: the first call gets false and goes on to search, later
    // ones get true and stop here.
    if (std::exchange(isHouseSearched, true))
        return false;
    // contains goes before IsOne, because Construction uses at, which throws for an id that the
    // database lacks.
    return std::ranges::any_of(save::BuildingDataDb().Load(), [this](const save::SavedBrick& saved) { return The<player::ItemsDatabase>().Buildings().contains(saved.BuildID) && IsOne(saved.BuildID); });
}
bool BuildQBehaviour::TestStageManager() { return world::IsIn(world::StageType::Home); }
void BuildQBehaviour::OnTrigger(QuestTriggerType type, const QuestTriggerArgs& args)
{
    if (type == QuestTriggerType::Build && IsOne(args.Id))
        Model->SetCompleted(false);
}
void BuildQBehaviour::Begin()
{
    // Only the choice of a recipe is listened to; rows that scroll away are noticed by LateUpdate
    // through _item.
    windows::Inventory::OnReceiptSelect.Add(this, &BuildQBehaviour::ClearAll);
    UseRecipeQBehaviour::Begin();
}
void BuildQBehaviour::End()
{
    windows::Inventory::OnReceiptSelect.Remove(this, &BuildQBehaviour::ClearAll);
    ClearAll();
    UseRecipeQBehaviour::End();
}
void BuildQBehaviour::ClearAll() { _arrowBuilding.Clear(), _arrowBuild.Clear(), _arrowItem.Clear(), _arrowFilter.Clear(); }

void BuildQBehaviour::LateUpdate()
{
    if (WindowsManager::IsActive<windows::GameWindowController>())
        _arrowBuilding.Draw(Manager(), tagBtnBuilding, {offsetBtnBuilding, rotationBtnBuilding});
    else
        _arrowBuilding.Clear();
    if (!WindowsManager::IsActive<windows::BuildingWindowController>())
    {
        // Forgetting the tab and the scrolling makes the next opening start from the first step
        // again.
        _craftFilterTab = nullptr;
        isInView = false;
        _arrowFilter.Clear(), _arrowItem.Clear(), _arrowBuild.Clear();
        return;
    }
    // Until the arrow has found its target by tag, the tab is unknown and counts as not selected.
    // The target then supplies _craftFilterTab, so that IsSelected can be asked from the next call
    // on.
    if (!_craftFilterTab || !_craftFilterTab->IsSelected())
    {
        isInView = false;
        _arrowItem.Clear(), _arrowBuild.Clear();
        _arrowFilter.Draw(Manager(), tagBtnFilter, {offsetBtnFilter, rotationBtnFilter});
        if (_arrowFilter)
            _craftFilterTab = _arrowFilter.Target().Object().Get<windows::BuildFilter>();
        return;
    }
    _arrowFilter.Clear();
    // Scrolls to the recipe once after the tab was opened. Doing so each time would pull the list
    // back whenever the player scrolls.
    if (!std::exchange(isInView, true))
        Find<windows::BuildingReceipts>()->Bring(Blueprints().front()->GetId());
    // The row has left the view, or shows another recipe now.
    if (_item && !(_item->Shown() && _item->Shown()->GetId() == Blueprints().front()->GetId()))
    {
        // Both are dropped together: with the arrow still set, DrawRecipeArrow would return before
        // it looks for the new row.
        _item = nullptr;
        _arrowItem.Clear();
    }
    if (_item && _item->IsSelected())
    {
        _arrowItem.Clear();
        if (const Ref<windows::BuildingControls> controls = Find<windows::BuildingControls>(); controls && controls->btnBuild->Interactable())
            _arrowBuild.Draw(Manager(), tagBtnPlace, {offsetBtnPlace, rotationBtnPlace});
        else
            _arrowBuild.Clear();                         // above it stands what is wrong
        return;
    }
    _arrowBuild.Clear();
    DrawRecipeArrow();
}
void BuildQBehaviour::DrawRecipeArrow()
{
    if (_arrowItem)
        return;
    // Only the front recipe is looked for, the one that Bring scrolls to. If no row shows it,
    // nothing is drawn and the next LateUpdate tries again.
    for (const Ref<windows::BuildItem>& row : FindAll<windows::BuildItem>())
        if (row->Shown() && row->Shown()->GetId() == Blueprints().front()->GetId())
        {
            _item = row;
            return _arrowItem.DrawFramed(Manager(), *Part<Rect>(row.Object()), {offsetItem, rotationItem});
        }
}

}
