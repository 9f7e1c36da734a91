#pragma once
#include "game/config/balance/Item.h"
#include "game/ui/scroll/ScrollAdapters.h"
#include "game/ui/scroll/Selection.h"
#include "game/ui/things/BaseBlueprintItem.h"
#include "game/ui/widgets/BaseFilterComponent.h"
#include "game/windows/craft/QualityFrame.h"

namespace player { class CraftBlueprintAsset; }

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

// Tabs, and the recipes of one of them: first what is made here, by level, so that each keeps its place. What can't be made here or yet is pale.
class BlueprintListPanel : public View, public ui::IUnsubscribe
{
public:
    // By hand one sees the recipes of all places, but tabs with nothing to make by hand are locked.
    void Open(config::CraftPlaceTypes bench);
    void Subscribe(Handler<const player::CraftBlueprintAsset&> onBlueprintSelect, Handler<config::ElementTypes> onFilterSelect);
    void UnsubscribeAll() override;
    // What he has come for, when it is made here. Else the tab that matters most now; that one, when none matters more.
    void Show(CraftFilter& wanted, const player::CraftBlueprintAsset* sought);
    // After the player's level.
    void Refresh();
    void Release();
    // That recipe comes into view, in its tab, and is chosen, unless he has come for another one, or sees one already: what is chosen stays so.
    // False when it isn't made here.
    bool Bring(int blueprintId);
    // Where it stands. None when it isn't made here.
    Ref<CraftFilter> TabOf(int blueprintId) const;
    // He makes it: what one makes again and again stays chosen, and nothing else is made by mistake. What only a task wants isn't.
    void Remember(const player::CraftBlueprintAsset& made, bool isForTask);
    // What he looked at last and lacked something for: he has gone to get that. None when he has another task since, if that matters.
    const player::CraftBlueprintAsset* LookedAt(bool isSinceTask) const;
    // The recipe to begin with. None when there is none.
    const player::CraftBlueprintAsset* Get() const { return _blueprints.empty() ? nullptr : _blueprints[_first]; }

    Ref<CraftScrollAdapter> scroll;
    std::vector<Ref<CraftFilter>> filters;

private:
    void SetFilter(config::ElementTypes filter);
    std::shared_ptr<CraftModel> GenerateModel(int index);
    // Why one begins with a recipe; the first reason counts most.
    struct Reasons
    {
        int Again = 0;                                           // how lately he made what he can make more of now
        int Lacked = 0;                                          // the level of what he can make now and has none of
        int More = 0;                                            // the same of what he has and uses up
        int Newest = 0;                                          // the level of what he may make here
        auto operator<=>(const Reasons&) const = default;
    };
    Reasons WhyChosen(const player::CraftBlueprintAsset& recipe) const;
    // Of a tab with recipes: first whether he has just chosen it himself, then whether he made something there last, then what he lacks, then news, then whether he was there the last time.
    std::tuple<bool, bool, bool, int, bool, bool, int> Worth(const CraftFilter& tab) const;
    void RefreshMarks();
    void OnFilterChange(config::ElementTypes filter);
    void OnClick(CraftModel& model);
    void Choose(CraftModel& model);
    void KeepLookedAt(const player::CraftBlueprintAsset* recipe);

    std::vector<const player::CraftBlueprintAsset*> _blueprints;
    std::vector<int> _made;                                      // here, by recipe; the last at the end
    size_t _first = 0;
    const player::CraftBlueprintAsset* _sought = nullptr;        // what he has come for
    double opened = 0, closed = 0;                               // unscaled
    config::CraftPlaceTypes _bench{};
    config::ElementTypes _selected{}, _own{};                    // _own: the tab that he chose himself, and made nothing since
    Handler<const player::CraftBlueprintAsset&> _onBlueprintSelect;
    Handler<config::ElementTypes> _onFilterSelect;
};

}
