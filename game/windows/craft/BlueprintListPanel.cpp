#include "game/windows/craft/BlueprintListPanel.h"
#include "engine/base/ColorNames.h"
#include "game/core/CurrentGame.h"
#include "game/player/PlayerManager.h"
#include "game/player/craft/NewBlueprintInspector.h"
#include "game/player/inventory/AtHand.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/EquipableItems.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/player/numbers/ActorAttributes.h"
#include "game/quests/QuestsProxy.h"
#include "game/save/PlayerDataDb.h"
#include "game/ui/cells/Inventory.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/toasts/Answers.h"
#include "game/ui/toasts/NotificationHelper.h"

namespace windows {

using config::BlueprintTypes;
using config::CraftPlaceTypes;
using config::ElementTypes;
using player::CraftBlueprintAsset;

COMPONENT(CraftFilter, toggleSelected, mark, _kinds)
COMPONENT(CraftItem, panelNeedLevel, imageNeedMachine, quality)
COMPONENT(CraftScrollAdapter)
COMPONENT(BlueprintListPanel, scroll, filters)

static player::PlayerManager& Player() { return The<player::PlayerManager>(); }
static player::NewBlueprintInspector& News() { return Player().NewBlueprintInspector(); }
static std::string MadeAt(CraftPlaceTypes place) { return Format(save::PP::MADE_RECIPES, place); }
static std::string LackingAt(CraftPlaceTypes place) { return Format(save::PP::LACKING_RECIPE, place); }
static int Task() { return core::Game().Quests ? core::Game().Quests->GetCurrentQuestId() : -1; }

// ---------------------------------------------------------------- tabs
void CraftFilter::Created()
{
    for (ElementTypes kind : _kinds)
        filterType = ElementTypes(int(filterType) | int(kind));
    toggleSelected->OnRefused.Add(this, &CraftFilter::OnRefused);
}
// Where the best of it is made that he can make by now.
void CraftFilter::OnRefused()
{
    const std::vector<const CraftBlueprintAsset*> made = The<player::ItemsDatabase>().GetBlueprintList(filterType);
    const auto best = std::ranges::max_element(made, {}, [level = Player().LevelAttribute().CurrentValue()](const CraftBlueprintAsset* each) {
        return each->GetLevel() <= level ? each->GetLevel() : -each->GetLevel();
    });
    if (best != made.end())
        ui::NotificationHelper::PushInfoUI("notify.ui.craft.nothing_here", ui::Localization::Get(Format("window.craft.at.{0}", (*best)->GetCraftPlace())));
}
void CraftFilter::Show(bool isSelected)
{
    toggleSelected->SetOnQuietly(isSelected);
    RefreshMark();
}
void CraftFilter::SetInteractable(bool locked)
{
    BaseFilterComponent::SetInteractable(locked);
    RefreshMark();
}
void CraftFilter::RefreshMark() { mark.Object().SetActive(GetInteractable() && News().HasFilterCraft(filterType, BlueprintTypes::Craft, _craftPlace)); }

// ---------------------------------------------------------------- cells
void CraftItem::Created() { btnClick->Subscribe({this, &CraftItem::OnChoose}); }
void CraftItem::SetModel(CraftModel& model)
{
    Hide();
    _model = model;
    model.OnSelect.Add(this, &CraftItem::SetSelected);
    Show(model.Blueprint, model.CraftPlace);
    SetSelected(model.Selected);
    _seen = &model.Blueprint;
    ui::Inventory::SwitchVisibleCraftModel(*_seen, true);
}
void CraftItem::Hide()
{
    if (Ref<CraftModel> former = std::exchange(_model, nullptr))
        former->OnSelect.Remove(this, &CraftItem::SetSelected);
    if (const CraftBlueprintAsset* seen = std::exchange(_seen, nullptr))
    {
        if (imageNotifyNew->ActiveSelf())                        // its mark was there to be seen
            News().RemoveId(seen->GetId());
        ui::Inventory::SwitchVisibleCraftModel(*seen, false);
    }
    DisablePopup();
}
void CraftItem::Refresh()
{
    if (_model)
        Show(_model->Blueprint, _model->CraftPlace);
}
void CraftItem::Show(const CraftBlueprintAsset& blueprint, CraftPlaceTypes place)
{
    Set(blueprint);
    labelName->SetText(blueprint.GetLocalizedName());
    bool isReached = Player().LevelAttribute().CurrentValue() >= blueprint.GetLevel(), isHere = blueprint.GetCraftPlace() == place;
    quality->Show(blueprint.GetTarget().GetRarity());
    canvasGroup->SetOpacity(isReached && isHere ? 1 : 0.55f);
    canvasGroup->SetScale(isReached ? 1 : 0.75f);                // its top is free for the level
    labelName->SetColor(ColorOf(isReached && isHere ? "text" : "off"));
    panelNeedLevel->SetActive(!isReached);
    imageNeedMachine->SetActive(isReached && !isHere);
    imageNotifyNew->SetActive(News().HasId(blueprint.GetId(), BlueprintTypes::Craft));
}
void CraftItem::OnChoose()
{
    if (!_model)
        return;
    News().RemoveId(_model->Blueprint.GetId());
    imageNotifyNew->SetActive(false);
    _model->OnClick(*_model);
}

// ---------------------------------------------------------------- the panel
void BlueprintListPanel::Open(CraftPlaceTypes bench)
{
    constexpr double AWhile = 300;                               // seconds
    if (_bench != bench || UnscaledTime() - closed > AWhile)
        _own = {};
    if (std::exchange(_bench, bench) != bench)
        _selected = {};
    opened = UnscaledTime();
    _made = The<save::PlayerDataDb>().GetObject<std::vector<int>>(MadeAt(bench));
    for (const Ref<CraftFilter>& tab : filters)
    {
        tab->SetCraftPlace(bench);
        tab->Show(false);
        tab->SetInteractable(The<player::ItemsDatabase>().GetBlueprintList(bench, tab->GetFilterType()).empty());
    }
}
void BlueprintListPanel::Subscribe(Handler<const CraftBlueprintAsset&> onBlueprintSelect, Handler<ElementTypes> onFilterSelect)
{
    _onBlueprintSelect = onBlueprintSelect;
    _onFilterSelect = onFilterSelect;
    for (const Ref<CraftFilter>& tab : filters)
        tab->Subscribe({this, &BlueprintListPanel::OnFilterChange});
}
void BlueprintListPanel::UnsubscribeAll()
{
    _onBlueprintSelect = {};
    for (const Ref<CraftFilter>& tab : filters)
        tab->Unsubscribe();
}
void BlueprintListPanel::Show(CraftFilter& wanted, const CraftBlueprintAsset* sought)
{
    scroll->Initialize({this, &BlueprintListPanel::GenerateModel});
    _sought = sought && sought->GetCraftPlace() == _bench ? sought : nullptr;
    auto has = [this](const CraftFilter& tab) {
        const std::vector<const CraftBlueprintAsset*> made = The<player::ItemsDatabase>().GetBlueprintList(_bench, tab.GetFilterType());
        return std::ranges::find(made, _sought) != made.end();
    };
    CraftFilter* tab = &wanted;
    for (const Ref<CraftFilter>& each : filters)
        if (_sought ? has(*each) : Worth(*each) > Worth(*tab))
            tab = each.Get();
    tab->Show(true);
    SetFilter(tab->GetFilterType());
}
// Nor anything as new that is worn or worked with in its place.
static bool HasNone(const player::ItemAsset& wanted)
{
    auto place = [](const player::ItemAsset& asset) {
        auto* worn = dynamic_cast<const player::EquipableItemAsset*>(&asset);
        auto* tool = dynamic_cast<const player::ToolItemAsset*>(&asset);
        return std::pair(worn ? int(worn->EquipmentSlot()) : -1, tool ? int(tool->ToolType()) : -1);
    };
    return Player().Inventory().FindItemsInAllStorages([&](const player::InventoryItem& item) {
        const player::ItemAsset& owned = item.ItemAsset();
        return &owned == &wanted || (wanted.IsEquipable() && place(owned) == place(wanted) && owned.GetLevel() >= wanted.GetLevel());
    }).empty();
}
void BlueprintListPanel::Remember(const CraftBlueprintAsset& made, bool isForTask)
{
    KeepLookedAt(nullptr);
    _own = {};
    if (isForTask)
        return;
    std::erase(_made, made.GetId());
    _made.push_back(made.GetId());
    The<save::PlayerDataDb>().SetObject(MadeAt(_bench), _made);
}
void BlueprintListPanel::KeepLookedAt(const CraftBlueprintAsset* recipe)
{
    const bool isLacking = recipe && recipe->GetCraftPlace() == _bench && recipe->GetLevel() <= Player().LevelAttribute().CurrentValue() && !player::MissingAtHand(recipe->GetIngredients()).empty();
    The<save::PlayerDataDb>().SetObject(LackingAt(_bench), isLacking ? std::vector{recipe->GetId(), Task()} : std::vector<int>());
}
const CraftBlueprintAsset* BlueprintListPanel::LookedAt(bool isSinceTask) const
{
    const auto kept = The<save::PlayerDataDb>().GetObject<std::vector<int>>(LackingAt(_bench));
    const auto& recipes = The<player::ItemsDatabase>().BlueprintItems();
    const auto recipe = kept.size() == 2 && (!isSinceTask || kept[1] == Task()) ? recipes.find(kept[0]) : recipes.end();
    return recipe != recipes.end() ? recipe->second : nullptr;
}
BlueprintListPanel::Reasons BlueprintListPanel::WhyChosen(const CraftBlueprintAsset& recipe) const
{
    const int level = recipe.GetLevel();
    if (recipe.GetCraftPlace() != _bench || level > Player().LevelAttribute().CurrentValue())
        return {};
    if (!player::MissingAtHand(recipe.GetIngredients()).empty())
        return {.Newest = level};
    const auto made = std::ranges::find(_made, recipe.GetId());
    const player::ItemAsset& target = recipe.GetTarget();
    const bool isAgain = made != _made.end() && target.IsStackable();
    return {isAgain ? int(made - _made.begin()) + 1 : 0, HasNone(target) ? level : 0, target.IsEquipable() ? 0 : level, level};
}
std::tuple<bool, bool, bool, int, bool, bool, int> BlueprintListPanel::Worth(const CraftFilter& tab) const
{
    const std::vector<const CraftBlueprintAsset*> made = The<player::ItemsDatabase>().GetBlueprintList(_bench, tab.GetFilterType());
    Reasons most;
    for (const CraftBlueprintAsset* each : made)
    {
        const Reasons reasons = WhyChosen(*each);
        most.Again = std::max(most.Again, reasons.Again);
        most.Lacked = std::max(most.Lacked, reasons.Lacked);
        most.Newest = std::max(most.Newest, reasons.Newest);
    }
    const bool isLast = most.Again > 0 && most.Again == int(_made.size());
    return {!made.empty(), tab.GetFilterType() == _own, isLast, most.Lacked, News().HasFilterCraft(tab.GetFilterType(), BlueprintTypes::Craft, _bench), tab.GetFilterType() == _selected, most.Newest};
}
void BlueprintListPanel::Refresh()
{
    for (const Ref<CraftItem>& cell : scroll.Object().GetAllInChildren<CraftItem>())
        cell->Refresh();
    RefreshMarks();
}
void BlueprintListPanel::Release()
{
    closed = UnscaledTime();
    scroll->ResetData(0);
    _blueprints.clear();
    _onBlueprintSelect = {};
    _onFilterSelect = {};
}

void BlueprintListPanel::SetFilter(ElementTypes filter)
{
    scroll->ClearSelected();
    _selected = filter;
    const player::ItemsDatabase& items = The<player::ItemsDatabase>();
    _blueprints = _bench == CraftPlaceTypes::Backpack ? items.GetBlueprintList(filter) : items.GetBlueprintList(_bench, filter);
    std::ranges::stable_partition(_blueprints, [this](const CraftBlueprintAsset* each) { return each->GetCraftPlace() == _bench; });
    scroll->ResetData(int(_blueprints.size()));
    RefreshMarks();
    _first = 0;
    if (_blueprints.empty())
        return;
    const auto sought = std::ranges::find(_blueprints, _sought);
    const auto first = sought != _blueprints.end() ? sought : std::ranges::max_element(_blueprints, {}, [this](const CraftBlueprintAsset* each) { return WhyChosen(*each); });
    _first = size_t(first - _blueprints.begin());
    _onBlueprintSelect(*_blueprints[_first]);
    scroll->Show(int(_first));
    scroll->SetSelected(*scroll->Data[int(_first)]);
}
std::shared_ptr<CraftModel> BlueprintListPanel::GenerateModel(int index)
{
    return std::make_shared<CraftModel>(*_blueprints[size_t(index)], _bench, Handler<CraftModel&>(this, &BlueprintListPanel::OnClick));
}
static auto HasId(int blueprintId)
{
    return [=](const CraftBlueprintAsset* each) { return each->GetId() == blueprintId; };
}
Ref<CraftFilter> BlueprintListPanel::TabOf(int blueprintId) const
{
    for (const Ref<CraftFilter>& tab : filters)
        if (std::ranges::any_of(The<player::ItemsDatabase>().GetBlueprintList(_bench, tab->GetFilterType()), HasId(blueprintId)))
            return tab;
    return nullptr;
}
bool BlueprintListPanel::Bring(int blueprintId)
{
    constexpr double Unseen = 0.3;                               // seconds
    const Ref<CraftFilter> tab = TabOf(blueprintId);
    if (!tab || _sought || UnscaledTime() > opened + Unseen)
        return bool(tab);
    for (const Ref<CraftFilter>& each : filters)
        each->Show(each == tab);
    if (tab->GetFilterType() != _selected)
        SetFilter(tab->GetFilterType());
    const int place = int(std::ranges::find_if(_blueprints, HasId(blueprintId)) - _blueprints.begin());
    scroll->ScrollTo(place);
    Choose(*scroll->Data[place]);
    return true;
}
void BlueprintListPanel::OnFilterChange(ElementTypes filter)
{
    if (filter == _selected)
        return;
    _own = filter;
    _onFilterSelect(filter);
    SetFilter(filter);
    const bool hasOne = Get() && Get()->GetTarget().IsEquipable() && !HasNone(Get()->GetTarget()); // he hasn't chosen it, and won't fetch parts for another one
    KeepLookedAt(hasOne ? nullptr : Get());
}
void BlueprintListPanel::OnClick(CraftModel& model)
{
    ui::ForgetAnswer();
    Choose(model);
    KeepLookedAt(&model.Blueprint);
}
void BlueprintListPanel::Choose(CraftModel& model)
{
    _onBlueprintSelect(model.Blueprint);
    scroll->SetSelected(model);
    RefreshMarks();
}
void BlueprintListPanel::RefreshMarks()
{
    for (const Ref<CraftFilter>& tab : filters)
        tab->RefreshMark();
}

}
