/*
 * Lists the recipes for a bench under a row of tabs and reports which one the player picks. Open
 * sets the bench and locks tabs; Show then picks a tab and ends in SetFilter, which loads the
 * recipes, selects one and reports it. The scroll fills its cells from models that GenerateModel
 * makes out of the loaded list, and a click on a cell goes back through its model to the panel.
 * New-recipe marks are read from a shared inspector, so they are redrawn after an id is removed
 * there.
 */
#include "game/windows/craft/BlueprintListPanel.h"
#include "engine/base/ColorNames.h"
#include "game/player/PlayerManager.h"
#include "game/player/craft/NewBlueprintInspector.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/player/numbers/ActorAttributes.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/windows/cells/Inventory.h"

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

// ---------------------------------------------------------------- tabs
void CraftFilter::Created()
{
    // The kinds are combined as bit flags into one filter: kinds with the values 1 and 4 give 5.
    for (ElementTypes kind : _kinds)
        filterType = ElementTypes(int(filterType) | int(kind));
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
void CraftFilter::OnPointerClick(Pointer&)
{
    if (!GetInteractable())
        ui::NotificationHelper::PushInfoUI("notify.ui.craft.none_here");
}
void CraftFilter::RefreshMark() { mark.Object().SetActive(GetInteractable() && News().HasFilterCraft(filterType, BlueprintTypes::Craft, _craftPlace)); }

// ---------------------------------------------------------------- cells
void CraftItem::Created() { btnClick->Subscribe({this, &CraftItem::OnChoose}); }
void CraftItem::SetModel(CraftModel& model)
{
    // A cell can be used again for another recipe, so the former model must be let go first.
    // Otherwise its OnSelect would still change this cell, and the former recipe would stay
    // reported as visible.
    Hide();
    _model = model;
    model.OnSelect.Add(this, &CraftItem::SetSelected);
    Show(model.Blueprint, model.CraftPlace);
    // OnSelect tells only of later changes, so the present state is taken over here.
    SetSelected(model.Selected);
    _seen = &model.Blueprint;
    Inventory::SwitchVisibleCraftModel(*_seen, true);
}
void CraftItem::Hide()
{
    // Both pointers are emptied as they are read, so a second Hide, or one on a cell that had no
    // model, neither removes nor reports again.
    if (Ref<CraftModel> former = std::exchange(_model, nullptr))
        former->OnSelect.Remove(this, &CraftItem::SetSelected);
    if (const CraftBlueprintAsset* seen = std::exchange(_seen, nullptr))
        Inventory::SwitchVisibleCraftModel(*seen, false);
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
    // A reached recipe of another bench gets opacity 0.6 at full size, with the machine image. One
    // that isn't reached is also shrunk to 0.75 and shows only the level, even when it needs
    // another bench too.
    bool isReached = blueprint.IsReached(), isHere = blueprint.GetCraftPlace() == place;
    quality->Show(blueprint.GetTarget().GetRarity());
    canvasGroup->SetOpacity(isReached && isHere ? 1 : 0.6f);
    canvasGroup->SetScale(isReached ? 1 : 0.75f);                // leaves room for the level above it
    labelName->SetColor(ColorOf(isReached && isHere ? "text" : "off"));
    panelNeedLevel->SetActive(!isReached);
    imageNeedMachine->SetActive(isReached && !isHere);
    imageNotifyNew->SetActive(News().HasId(blueprint.GetId(), BlueprintTypes::Craft));
}
void CraftItem::OnChoose()
{
    if (!_model)
        return;
    // The id must go before OnClick runs, because the panel's OnClick redraws the tab marks and
    // would otherwise still count this recipe as new.
    News().RemoveId(_model->Blueprint.GetId());
    imageNotifyNew->SetActive(false);
    _model->OnClick(*_model);
}

// ---------------------------------------------------------------- the panel
void BlueprintListPanel::Open(CraftPlaceTypes bench)
{
    _bench = bench;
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
void BlueprintListPanel::Show(CraftFilter& usual, const CraftBlueprintAsset* chosen)
{
    scroll->Initialize({this, &BlueprintListPanel::GenerateModel});
    // With a chosen recipe, the meant tab is the one for _selected, which Release leaves as it is;
    // without one, an unlocked tab will do. `usual` wins when it fits, and is also the fallback
    // when no tab does.
    const auto isMeant = [&](const CraftFilter& tab) { return chosen ? tab.GetFilterType() == _selected : tab.GetInteractable(); };
    const auto first = std::ranges::find_if(filters, [&](const Ref<CraftFilter>& each) { return isMeant(*each); });
    CraftFilter& tab = isMeant(usual) || first == filters.end() ? usual : **first;
    tab.Show(true);
    SetFilter(tab.GetFilterType(), chosen);
}
void BlueprintListPanel::Refresh()
{
    for (const Ref<CraftItem>& cell : scroll.Object().GetAllInChildren<CraftItem>())
        cell->Refresh();
    RefreshMarks();
}
void BlueprintListPanel::Release()
{
    scroll->ResetData(0);
    _blueprints.clear();
    _onBlueprintSelect = {};
    _onFilterSelect = {};
}

void BlueprintListPanel::SetFilter(ElementTypes filter, const CraftBlueprintAsset* chosen)
{
    scroll->ClearSelected();
    _selected = filter;
    const player::ItemsDatabase& items = The<player::ItemsDatabase>();
    _blueprints = _bench == CraftPlaceTypes::Backpack ? items.GetBlueprintList(filter) : items.GetBlueprintList(_bench, filter);
    // A null or unknown recipe isn't found, so the first one is taken; a recipe found at index 3
    // makes _first 3.
    const auto place = std::ranges::find(_blueprints, chosen);
    _first = place != _blueprints.end() ? place - _blueprints.begin() : 0;
    if (Get())
        News().RemoveId(Get()->GetId());                 // it is selected, so the player sees it at once
    scroll->ResetData(int(_blueprints.size()));
    RefreshMarks();
    // An empty tab reports nothing, so the owner must ask Get() to learn of it.
    if (_blueprints.empty())
        return;
    _onBlueprintSelect(*Get());
    scroll->Show(int(_first));
    scroll->SetSelected(*scroll->Data[int(_first)]);
}
std::shared_ptr<CraftModel> BlueprintListPanel::GenerateModel(int index)
{
    return std::make_shared<CraftModel>(*_blueprints[size_t(index)], _bench, Handler<CraftModel&>(this, &BlueprintListPanel::OnClick));
}
// Asks by bench even for Backpack, unlike SetFilter, so a recipe that needs a real bench has no
// tab there.
Ref<CraftFilter> BlueprintListPanel::TabOf(int blueprintId) const
{
    const auto isIt = [=](const CraftBlueprintAsset* each) { return each->GetId() == blueprintId; };
    for (const Ref<CraftFilter>& tab : filters)
        if (std::ranges::any_of(The<player::ItemsDatabase>().GetBlueprintList(_bench, tab->GetFilterType()), isIt))
            return tab;
    return nullptr;
}
void BlueprintListPanel::OnFilterChange(ElementTypes filter)
{
    // Without this, a click on the open tab would put the selection back to the first recipe.
    if (filter == _selected)
        return;
    _onFilterSelect(filter);
    SetFilter(filter);
}
void BlueprintListPanel::OnClick(CraftModel& model)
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
