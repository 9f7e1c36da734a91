#pragma once
#include "game/debug/cells/DebugCells.h"
#include "game/debug/panels/BaseDebugPanel.h"
#include "game/windows/craft/BlueprintListPanel.h"
#include <deque>

namespace debug {

// Everything that can be held, kind by kind. A touch gives a whole stack of it.
using ResourcePanelConfigurator = EmptyPanelConfigurator<PanelTypes::Resource>;

// The tabs.
class ResourceFiltersView : public View
{
public:
    // The kinds that this tab shows from now on.
    config::ElementTypes Select(int filterNumber);
    void Subscribe(Handler<config::ElementTypes> refreshAction);
    void Unsubscribe();

    std::vector<Ref<windows::CraftFilter>> filters;
};

// The things of a tab. Cells that it doesn't need wait for the next tab.
class ResourceItemsView : public Component
{
public:
    using ItemClick = Handler<const player::ItemAsset&>;

    void Open(const BaseDebugPanel::CellTemplates& cellTemplates, const std::vector<int>& blackList);
    void Show(config::ElementTypes type);
    // Another tab.
    void RefreshItems(config::ElementTypes type);
    void Subscribe(ItemClick onItemClick);
    void Unsubscribe();
    void Hide();
    void Release();

private:
    void Initialize(const std::vector<int>& blackList);
    ItemDebugCell& GetItem();
    void OnCellClick(BaseDebug& cell);

    Ref<BaseDebug> cellTemplate;
    std::vector<Ref<ItemDebugCell>> items;                       // all that were made
    std::deque<Ref<ItemDebugCell>> unusedItems;
    std::vector<const player::ItemAsset*> allItems;
    ItemClick onItemClick;
};

class ResourcePanelView : public BaseDebugPanel
{
public:
    void Open(Ref<BasePanelConfigurator> configurator, const CellTemplates& cellTemplates) override;
    void Show() override;
    void Subscribe() override;
    void Unsubscribe() override;
    void Hide() override;

    Ref<ResourceFiltersView> filtersView;
    Ref<ResourceItemsView> itemsView;

private:
    void OnItemClick(const player::ItemAsset& item);
};

}
