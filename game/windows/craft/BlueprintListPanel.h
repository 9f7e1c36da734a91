#pragma once
#include "game/config/balance/Item.h"
#include "game/ui/scroll/ScrollAdapters.h"
#include "game/ui/scroll/Selection.h"
#include "game/ui/widgets/BaseFilterComponent.h"
#include "game/windows/craft/QualityFrame.h"
#include "game/windows/things/BaseBlueprintItem.h"

namespace player { class CraftBlueprintAsset; }

namespace windows {

// A tab of recipes, for the kinds of things that they make.
class CraftFilter : public ui::BaseFilterComponent<config::ElementTypes>, public IClick
{
public:
    void Show(bool isSelected) override;
    void SetInteractable(bool locked) override;
    void SetCraftPlace(config::CraftPlaceTypes place) { _craftPlace = place; }
    // Whether there is something new behind it. A locked one leads nowhere.
    void RefreshMark();

private:
    void Created() override;
    // A locked one says why.
    void OnPointerClick(Pointer&) override;

    std::vector<config::ElementTypes> _kinds;
    config::CraftPlaceTypes _craftPlace{};
};

// A recipe of the list.
struct CraftModel : ui::SelectableModel
{
    const player::CraftBlueprintAsset& Blueprint;
    config::CraftPlaceTypes CraftPlace;                          // where the player is
    Handler<CraftModel&> OnClick;

    CraftModel(const player::CraftBlueprintAsset& blueprint, config::CraftPlaceTypes place, Handler<CraftModel&> onClick)
        : Blueprint(blueprint), CraftPlace(place), OnClick(onClick) {}
};

// Its cell.
class CraftItem : public BaseBlueprintItem, public ui::IViewHolder<CraftModel>
{
public:
    void SetModel(CraftModel& model) override;
    void Hide() override;
    // After the player's level.
    void Refresh();
    // None while it is out of view.
    const player::CraftBlueprintAsset* Shown() const { return _seen; }

    Ref<SceneObject> panelNeedLevel, imageNeedMachine;           // what is missing: a level, or another bench
    Ref<QualityFrame> quality;

private:
    void Created() override;
    void Show(const player::CraftBlueprintAsset& blueprint, config::CraftPlaceTypes place);
    void OnChoose();

    Ref<CraftModel> _model;
    const player::CraftBlueprintAsset* _seen = nullptr;          // whoever points at recipes knows that it is in view
};

class CraftScrollAdapter : public ui::GridScrollAdapter<CraftModel>, public ui::Selection<CraftModel>
{
    void Free(SceneObject& cell) override { cell.Get<CraftItem>()->Hide(); }
};

// Tabs, and the recipes of one of them, by level. What can't be made here or yet is pale.
class BlueprintListPanel : public View, public ui::IUnsubscribe
{
public:
    // By hand one sees the recipes of all places, but tabs with nothing to make by hand are locked.
    void Open(config::CraftPlaceTypes bench);
    void Subscribe(Handler<const player::CraftBlueprintAsset&> onBlueprintSelect, Handler<config::ElementTypes> onFilterSelect);
    void UnsubscribeAll() override;
    // The recipe that was chosen before, in its tab. None: the first one of the usual tab, or of the first tab that isn't locked.
    void Show(CraftFilter& usual, const player::CraftBlueprintAsset* chosen);
    // After the player's level.
    void Refresh();
    void Release();
    // Where that recipe stands. None when it isn't made here.
    Ref<CraftFilter> TabOf(int blueprintId) const;
    // The recipe that the tab begins with. None when there is none.
    const player::CraftBlueprintAsset* Get() const { return _blueprints.empty() ? nullptr : _blueprints[size_t(_first)]; }

    Ref<CraftScrollAdapter> scroll;
    std::vector<Ref<CraftFilter>> filters;

private:
    void SetFilter(config::ElementTypes filter, const player::CraftBlueprintAsset* chosen = nullptr);
    std::shared_ptr<CraftModel> GenerateModel(int index);
    void RefreshMarks();
    void OnFilterChange(config::ElementTypes filter);
    void OnClick(CraftModel& model);

    std::vector<const player::CraftBlueprintAsset*> _blueprints;
    ptrdiff_t _first = 0;
    config::CraftPlaceTypes _bench{};
    config::ElementTypes _selected{};
    Handler<const player::CraftBlueprintAsset&> _onBlueprintSelect;
    Handler<config::ElementTypes> _onFilterSelect;
};

}
