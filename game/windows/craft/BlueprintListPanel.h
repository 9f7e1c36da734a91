#pragma once
#include "engine/canvas/widgets/Plate.h"
#include "game/config/balance/Item.h"
#include "game/ui/scroll/ScrollAdapters.h"
#include "game/ui/scroll/Selection.h"
#include "game/ui/things/BaseBlueprintItem.h"
#include "game/ui/widgets/BaseFilterComponent.h"

namespace player { class CraftBlueprintAsset; enum class ItemRarity; }

namespace windows {

// A tab of recipes, for the kinds of things that they make.
class CraftFilter : public ui::BaseFilterComponent<config::ElementTypes>
{
public:
    void Show(bool isSelected) override;
    void SetInteractable(bool locked) override;
    void SetCraftPlace(config::CraftPlaceTypes place) { _craftPlace = place; }
    // Whether there is something new behind it. A locked one leads nowhere.
    void RefreshMark();

private:
    void Created() override;
    void OnRefused();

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
class CraftItem : public ui::BaseBlueprintItem, public ui::IViewHolder<CraftModel>
{
public:
    void SetModel(CraftModel& model) override;
    void Hide() override;
    // None while it is out of view.
    const player::CraftBlueprintAsset* Shown() const { return _seen; }

    Ref<SceneObject> panelNeedLevel, imageNeedMachine;           // what is missing: a level, or another bench
    Ref<Plate> frame;                                            // these two tell the quality of what is made
    Ref<Image> mark;
    std::vector<Sprite> _marks;                                  // from rare on

private:
    void Created() override;
    void Show(const player::CraftBlueprintAsset& blueprint, config::CraftPlaceTypes place);
    void ShowQuality(player::ItemRarity rarity);
    void OnChoose();

    Ref<CraftModel> _model;
    const player::CraftBlueprintAsset* _seen = nullptr;          // whoever points at recipes knows that it is in view
};

class CraftScrollAdapter : public ui::GridScrollAdapter<CraftModel>, public ui::Selection<CraftModel>
{
    void Free(SceneObject& cell) override { cell.Get<CraftItem>()->Hide(); }
};

// Tabs, and the recipes of one of them. What can't be made here or yet is pale.
class BlueprintListPanel : public View, public ui::IUnsubscribe
{
public:
    // By hand one sees the recipes of all places, but tabs with nothing to make by hand are locked.
    void Open(config::CraftPlaceTypes bench);
    void Subscribe(Handler<const player::CraftBlueprintAsset&> onBlueprintSelect, Handler<config::ElementTypes> onFilterSelect);
    void UnsubscribeAll() override;
    // The tab that matters most now; that one, when none matters more.
    void Show(CraftFilter& wanted);
    void Release();
    // That recipe comes into view, in its tab, and is chosen. False, and nothing happens, when it isn't made here.
    bool Bring(int blueprintId);
    // The recipe to begin with: the newest that the player lacks and can make at once, or the first. None when there is none.
    const player::CraftBlueprintAsset* Get() const { return _blueprints.empty() ? nullptr : _blueprints[_first]; }

    Ref<CraftScrollAdapter> scroll;
    std::vector<Ref<CraftFilter>> filters;

private:
    void SetFilter(config::ElementTypes filter);
    // What can be made now comes first, the newest before all; then what another bench makes, and last what is still to come.
    void OrderBlueprints();
    std::shared_ptr<CraftModel> GenerateModel(int index);
    // Of what the player lacks and can make here at once; else 0.
    int LackedLevel(const player::CraftBlueprintAsset& recipe) const;
    // First the newest of that, then news, then where he was the last time, then the newest.
    std::tuple<int, bool, bool, int> Worth(const CraftFilter& tab) const;
    void RefreshMarks();
    void OnFilterChange(config::ElementTypes filter);
    void OnClick(CraftModel& model);

    std::vector<const player::CraftBlueprintAsset*> _blueprints;
    size_t _first = 0;
    config::CraftPlaceTypes _bench{};
    config::ElementTypes _selected{};
    Handler<const player::CraftBlueprintAsset&> _onBlueprintSelect;
    Handler<config::ElementTypes> _onFilterSelect;
};

}
