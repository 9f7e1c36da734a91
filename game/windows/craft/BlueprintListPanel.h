#pragma once
#include "game/config/balance/Item.h"
#include "game/ui/scroll/ScrollAdapters.h"
#include "game/ui/scroll/Selection.h"
#include "game/ui/widgets/BaseFilterComponent.h"
#include "game/windows/craft/QualityFrame.h"
#include "game/windows/things/BaseBlueprintItem.h"

namespace player { class CraftBlueprintAsset; }

namespace windows {

// A tab for the recipes of certain kinds of items.
class CraftFilter : public ui::BaseFilterComponent<config::ElementTypes>, public IClick
{
public:
    void Show(bool isSelected) override;
    void SetInteractable(bool locked) override;
    void SetCraftPlace(config::CraftPlaceTypes place) { _craftPlace = place; }
    // Shows the mark when the tab has new recipes and isn't locked.
    void RefreshMark();

private:
    void Created() override;
    // A locked tab tells why it is locked.
    void OnPointerClick(Pointer&) override;

    std::vector<config::ElementTypes> _kinds;
    config::CraftPlaceTypes _craftPlace{};
};

// A recipe in the list.
struct CraftModel : ui::SelectableModel
{
    const player::CraftBlueprintAsset& Blueprint;
    config::CraftPlaceTypes CraftPlace;                          // where the player makes things now
    Handler<CraftModel&> OnClick;

    CraftModel(const player::CraftBlueprintAsset& blueprint, config::CraftPlaceTypes place, Handler<CraftModel&> onClick)
        : Blueprint(blueprint), CraftPlace(place), OnClick(onClick) {}
};

// The cell of a recipe.
class CraftItem : public BaseBlueprintItem, public ui::IViewHolder<CraftModel>
{
public:
    void SetModel(CraftModel& model) override;
    void Hide() override;
    // Call when the player's level has changed.
    void Refresh();
    // Empty while the cell is out of view.
    const player::CraftBlueprintAsset* Shown() const { return _seen; }

    Ref<SceneObject> panelNeedLevel, imageNeedMachine;           // shown when the recipe needs a higher level, and when it needs another bench
    Ref<QualityFrame> quality;

private:
    void Created() override;
    void Show(const player::CraftBlueprintAsset& blueprint, config::CraftPlaceTypes place);
    void OnChoose();

    Ref<CraftModel> _model;
    const player::CraftBlueprintAsset* _seen = nullptr;          // the recipe that was last reported to Inventory::SwitchVisibleCraftModel
};

class CraftScrollAdapter : public ui::GridScrollAdapter<CraftModel>, public ui::Selection<CraftModel>
{
    void Free(SceneObject& cell) override { cell.Get<CraftItem>()->Hide(); }
};

// The tabs, and the recipes of one of them, sorted by level. Recipes for another bench or a higher level are pale.
class BlueprintListPanel : public View, public ui::IUnsubscribe
{
public:
    // CraftPlaceTypes::Backpack shows the recipes of all benches, but locks the tabs in which nothing is made by hand.
    void Open(config::CraftPlaceTypes bench);
    void Subscribe(Handler<const player::CraftBlueprintAsset&> onBlueprintSelect, Handler<config::ElementTypes> onFilterSelect);
    void UnsubscribeAll() override;
    // Opens the tab that was open last, with the recipe that was selected there. Without one, opens `usual`, or the first tab that isn't locked.
    void Show(CraftFilter& usual, const player::CraftBlueprintAsset* chosen);
    // Call when the player's level has changed.
    void Refresh();
    void Release();
    // The tab with this recipe; none when it isn't made here.
    Ref<CraftFilter> TabOf(int blueprintId) const;
    // The recipe that is selected when the tab opens; empty when the tab has no recipes.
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
