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
    // Whether there is something new behind it.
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
    // The open one; None when there is none.
    config::FilterTypes GetFilter() const;
    void SelectFilter(config::FilterTypes type);
    // Some of what was new is no news any more.
    void RefreshMarks();

    std::vector<Ref<BuildFilter>> filters;
    Ref<BuildFilter> defaultFilter;                      // open at first
};

// ---- the recipes of one tab
struct BuildingModel : ui::SelectableModel
{
    const player::BuildBlueprintAsset& Blueprint;
    Handler<BuildingModel&> OnClick;

    BuildingModel(const player::BuildBlueprintAsset& blueprint, Handler<BuildingModel&> onClick) : Blueprint(blueprint), OnClick(onClick) {}
};

class BuildIngredientItem : public BaseIngredientItem {};

// Its row: what is built, how many stand already, and what it takes. What comes with a later level is pale.
class BuildItem : public BaseBlueprintItem, public ui::IViewHolder<BuildingModel>
{
public:
    void SetModel(BuildingModel& model) override;
    void Hide() override;
    // None while it is out of view.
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
    // `onCancelClick`: the chosen one was touched again.
    void Subscribe(Handler<const player::BuildBlueprintAsset&> onSelect, Handler<> onCancelClick, Handler<> onItemSelect);
    void UnsubscribeAll() override;
    // Floors first, then furniture and what stands between them.
    void BuildReceipts(std::vector<const player::BuildBlueprintAsset*> blueprints);
    void Deselect() { scroll->ClearSelected(); }
    // Into view, with some room below it, when it is in this tab.
    void Bring(int blueprintId);
    // What there is has changed.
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

// A card with two texts that content may use.
class BuildBlueprintInfo : public ui::UIPoolObject
{
public:
    void Set(const std::string& title, const std::string& description);
    Ref<Label> _titleText, _descriptionText;
};

}
