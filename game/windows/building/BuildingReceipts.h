#pragma once
#include "game/config/balance/Construction.h"
#include "game/ui/UIPool.h"
#include "game/ui/scroll/ScrollAdapters.h"
#include "game/ui/scroll/Selection.h"
#include "game/ui/widgets/BaseFilterComponent.h"
#include "game/windows/things/BaseBlueprintItem.h"
#include "game/windows/things/BaseIngredientItem.h"

namespace player { class BuildBlueprintAsset; }

namespace windows {

// ---- the tabs
class BuildFilter : public ui::BaseFilterComponent<config::FilterTypes>
{
public:
    void Show(bool isSelected) override;
    // Shows the mark when the tab has new recipes.
    void RefreshMark();
};
class BuildingFilters : public View, public ui::IUnsubscribe
{
public:
    void Show();
    void Hide();
    void Subscribe(Handler<config::FilterTypes> onSelect);
    void UnsubscribeAll() override;
    config::FilterTypes GetDefault() const { return defaultFilter->GetFilterType(); }
    // The next two stand ready: nothing in the game uses them yet. The type of the open tab is FilterTypes::None when no tab is open.
    config::FilterTypes GetFilter() const;
    // Opens a tab.
    void SelectFilter(config::FilterTypes type);
    // Call when the player has looked at a new recipe.
    void RefreshMarks();

    std::vector<Ref<BuildFilter>> filters;
    Ref<BuildFilter> defaultFilter;                      // the tab that is open at first
};

// ---- the recipes of one tab
struct BuildingModel : ui::SelectableModel
{
    const player::BuildBlueprintAsset& Blueprint;
    Handler<BuildingModel&> OnClick;

    BuildingModel(const player::BuildBlueprintAsset& blueprint, Handler<BuildingModel&> onClick) : Blueprint(blueprint), OnClick(onClick) {}
};

class BuildIngredientItem : public BaseIngredientItem {};

// The row of a recipe: the building, how many of them the player has, and the material. Recipes for a higher level are pale.
class BuildItem : public BaseBlueprintItem, public ui::IViewHolder<BuildingModel>
{
public:
    void SetModel(BuildingModel& model) override;
    void Hide() override;
    // Empty while the row is out of view.
    const player::BuildBlueprintAsset* Shown() const { return _model ? &_model->Blueprint : nullptr; }

    Color countNormal, countLimit;
    Ref<Label> labelBenchCount;
    std::vector<Ref<BuildIngredientItem>> items;

private:
    void Created() override;
    void Refresh();
    void OnChoose();

    Ref<BuildingModel> _model;
};

class BuildingScrollAdapter : public ui::SimpleScrollAdapter<BuildingModel>, public ui::Selection<BuildingModel>
{
    void Free(SceneObject& cell) override { cell.Get<BuildItem>()->Hide(); }
};

class BuildingReceipts : public View, public ui::IUnsubscribe
{
public:
    // `onCancelClick` is called when the selected recipe was touched again, `onItemSelect` after each touch.
    void Subscribe(Handler<const player::BuildBlueprintAsset&> onSelect, Handler<> onCancelClick, Handler<> onItemSelect);
    void UnsubscribeAll() override;
    // Shows these recipes, sorted by the place that they need: floors first.
    void BuildReceipts(std::vector<const player::BuildBlueprintAsset*> blueprints);
    void Deselect() { scroll->ClearSelected(); }
    // Scrolls until the recipe and the one below it are in view. Does nothing when it is in another tab.
    void Bring(int blueprintId);
    // Call when the player's material or buildings have changed.
    void Refresh() { scroll->Rebind(); }
    void Hide();

    Ref<BuildingScrollAdapter> scroll;

private:
    std::shared_ptr<BuildingModel> GenerateModel(int index);
    void OnClick(BuildingModel& model);

    std::vector<const player::BuildBlueprintAsset*> _blueprints;
    Handler<const player::BuildBlueprintAsset&> _onBlueprintSelect;
    Handler<> _onCancelClick, _onItemSelect;
};

// A card with two texts. Stands ready: nothing in the game uses it yet.
class BuildBlueprintInfo : public ui::UIPoolObject
{
public:
    void Set(const std::string& title, const std::string& description);
    Ref<Label> _titleText, _descriptionText;
};

}
