/*
 * Draws the recipe list of the building window with its tabs, rows and marks for new recipes.
 * BuildReceipts sorts the recipes and gives the scroll their number; GenerateModel then makes a
 * model for an index, and a BuildItem row binds itself to that model. A touch travels from the row
 * through the model to BuildingReceipts::OnClick, which selects or deselects and tells the window.
 * Tabs and rows read the same inspector of new blueprints, so after a recipe loses its mark the
 * tabs need RefreshMarks.
 */
#include "game/windows/building/BuildingReceipts.h"
#include "game/building/BuildingManager.h"
#include "game/core/CurrentGame.h"
#include "game/home/HomeStageManager.h"
#include "game/player/PlayerManager.h"
#include "game/player/craft/NewBlueprintInspector.h"
#include "game/player/items/BlueprintAsset.h"
#include "game/ui/toasts/NotificationHelper.h"

namespace windows {

using config::BlueprintTypes;
using player::BuildBlueprintAsset;

COMPONENT(BuildFilter, toggleSelected, filterType, mark)
COMPONENT(BuildingFilters, filters, defaultFilter)
COMPONENT(BuildIngredientItem)
COMPONENT(BuildItem, countNormal, countLimit, labelBenchCount, items)
COMPONENT(BuildingScrollAdapter)
COMPONENT(BuildingReceipts, scroll)
COMPONENT(BuildBlueprintInfo, _titleText, _descriptionText)

static player::PlayerManager& Player() { return The<player::PlayerManager>(); }
static player::NewBlueprintInspector& News() { return Player().NewBlueprintInspector(); }

// ---------------------------------------------------------------- tabs
void BuildFilter::Show(bool isSelected)
{
    toggleSelected->SetOnQuietly(isSelected);
    RefreshMark();
}
void BuildFilter::RefreshMark() { mark.Object().SetActive(News().HasFilterBuild(filterType, BlueprintTypes::Build)); }

// Opens on the default tab each time, whatever was selected before.
void BuildingFilters::Show()
{
    for (const Ref<BuildFilter>& tab : filters)
        tab->Show(tab == defaultFilter);
}
void BuildingFilters::Hide()
{
    for (const Ref<BuildFilter>& tab : filters)
        tab->Show(false);
}
void BuildingFilters::Subscribe(Handler<config::FilterTypes> onSelect)
{
    for (const Ref<BuildFilter>& tab : filters)
        tab->Subscribe(onSelect);
}
void BuildingFilters::UnsubscribeAll()
{
    for (const Ref<BuildFilter>& tab : filters)
        tab->Unsubscribe();
}
config::FilterTypes BuildingFilters::GetFilter() const
{
    // Gives None when no tab is on, as after Hide.
    auto open = std::ranges::find_if(filters, [](const Ref<BuildFilter>& tab) { return tab->IsSelected(); });
    return open == filters.end() ? config::FilterTypes::None : (*open)->GetFilterType();
}
void BuildingFilters::SelectFilter(config::FilterTypes type)
{
    // Stops at the first tab of this type; a type without a tab changes nothing.
    for (const Ref<BuildFilter>& tab : filters)
        if (tab->GetFilterType() == type)
            return tab->SetSelect(true);
}
void BuildingFilters::RefreshMarks()
{
    for (const Ref<BuildFilter>& tab : filters)
        tab->RefreshMark();
}

// ---------------------------------------------------------------- rows
void BuildItem::Created() { btnClick->Subscribe({this, &BuildItem::OnChoose}); }
void BuildItem::SetModel(BuildingModel& model)
{
    // A row can be given another model, so it first leaves the former one; otherwise the selection
    // of the old recipe would still colour this row.
    Hide();
    _model = model;
    model.OnSelect.Add(this, &BuildItem::SetSelected);
    Refresh();
    // OnSelect reports changes from now on, so the present state has to be taken over by hand.
    SetSelected(model.Selected);
}
void BuildItem::Hide()
{
    // Works on a row without a model too, which is why SetModel can call it the first time.
    if (Ref<BuildingModel> former = std::exchange(_model, nullptr))
        former->OnSelect.Remove(this, &BuildItem::SetSelected);
    DisablePopup();
}
void BuildItem::Refresh()
{
    const BuildBlueprintAsset& blueprint = _model->Blueprint;
    const config::BaseConstructModel& building = *blueprint.GetBuilding().GetModel();
    Set(building::BuildingManager::PlanOf(blueprint));
    const bool isReached = blueprint.IsReached();
    canvasGroup->SetOpacity(isReached ? 1 : 0.8f);               // more opaque than the icon, as its texts must be readable
    Part<Rect>(imageIcon.Object())->SetOpacity(isReached ? 1 : 0.6f);
    labelNeedLevel.Object().SetActive(!isReached);
    imageNotifyNew->SetActive(News().HasId(blueprint.GetId(), BlueprintTypes::Build));

    // A maxCount of 0 means there is no limit to show, so the count is hidden even for a reached
    // recipe.
    labelBenchCount.Object().SetActive(isReached && building.maxCount > 0);
    labelBenchCount.Object().Parent()->SetActive(!isReached || building.maxCount > 0); // without both labels, the name has the whole row
    if (Ref<home::HomeStageManagerBase> home = core::Game().GetStage<home::HomeStageManagerBase>(); home && home->Buildings())
    {
        const int count = home->Buildings()->GetFurnitureCount(building.constructionType);
        labelBenchCount->Say("window.building.count", count, building.maxCount);
        // Reaching the limit already changes the colour: 2 of 2 takes countLimit, 1 of 2
        // countNormal.
        labelBenchCount->SetColor(count >= building.maxCount ? countLimit : countNormal);
    }
    const std::vector<player::Ingredient> parts = blueprint.GetIngredients();
    // Rows change recipes, so spare slots are hidden to remove ingredients of the previous one.
    for (size_t i = 0; i < items.size(); i++)
        if (i < parts.size())
            items[i]->Set(parts[i], 1);
        else
            items[i]->Hide();
}
void BuildItem::OnChoose()
{
    if (!_model)
        return;
    // A recipe above the player's level just tells which level it needs. It isn't selected and
    // keeps its mark as new.
    if (!_model->Blueprint.IsReached())
        return ui::NotificationHelper::PushInfoUI("notify.ui.need_level", _model->Blueprint.GetLevel());
    News().RemoveId(_model->Blueprint.GetId());
    // Nothing redraws the row here, so its own mark is switched off directly.
    imageNotifyNew->SetActive(false);
    _model->OnClick(*_model);
}

// ---------------------------------------------------------------- the list
void BuildingReceipts::Subscribe(Handler<const BuildBlueprintAsset&> onSelect, Handler<> onCancelClick, Handler<> onItemSelect)
{
    _onBlueprintSelect = onSelect;
    _onCancelClick = onCancelClick;
    _onItemSelect = onItemSelect;
}
void BuildingReceipts::UnsubscribeAll()
{
    _onBlueprintSelect = {};
    _onCancelClick = _onItemSelect = {};
}
void BuildingReceipts::BuildReceipts(std::vector<const BuildBlueprintAsset*> blueprints)
{
    _blueprints = std::move(blueprints);
    // The stable sort groups recipes by place type and keeps the caller's order within each group.
    std::ranges::stable_sort(_blueprints, {}, &BuildBlueprintAsset::GetPlaceType);
    // The old selection belongs to models of the former list, so it is dropped before the new rows
    // are made.
    scroll->ClearSelected();
    scroll->Initialize({this, &BuildingReceipts::GenerateModel});
    scroll->ResetData(int(_blueprints.size()));
    scroll->ScrollTo(0);
}
void BuildingReceipts::Bring(int blueprintId)
{
    const auto it = std::ranges::find(_blueprints, blueprintId, &BuildBlueprintAsset::GetId);
    // An id outside the current list, for example one from another tab, leaves the list where it
    // is.
    if (it == _blueprints.end())
        return;
    const int place = int(it - _blueprints.begin());
    // Showing the next row first leaves the neighbour in sight as well. Of 10 recipes, place 3
    // shows row 4 and then 3; for place 9 the limit gives row 9 both times.
    scroll->Show(std::min(place + 1, scroll->Count() - 1));
    scroll->Show(place);
}
void BuildingReceipts::Hide()
{
    scroll->ClearSelected();
    // The rows go before the recipes, because GenerateModel reads _blueprints by index.
    scroll->ResetData(0);
    _blueprints.clear();
}
std::shared_ptr<BuildingModel> BuildingReceipts::GenerateModel(int index)
{
    // The model refers to the recipe itself and not to a copy; OnClick relies on this when it
    // finds the row by address.
    return std::make_shared<BuildingModel>(*_blueprints[size_t(index)], Handler<BuildingModel&>(this, &BuildingReceipts::OnClick));
}
void BuildingReceipts::OnClick(BuildingModel& model)
{
    if (scroll->SetSelected(model))
    {
        scroll->Show(int(std::ranges::find(_blueprints, &model.Blueprint) - _blueprints.begin())); // he must see what it costs. The row stays under his finger
        _onBlueprintSelect(model.Blueprint);
    }
    else                                                         // a second touch on the same recipe
    {
        scroll->ClearSelected();
        _onCancelClick();
    }
    // Runs after selecting and after cancelling alike.
    _onItemSelect();
}

void BuildBlueprintInfo::Set(const std::string& title, const std::string& description)
{
    _titleText->SetText(title);
    _descriptionText->SetText(description);
    Object().SetActive(true);
}

}
