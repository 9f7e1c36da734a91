#pragma once
#include "game/debug/cells/DebugCells.h"
#include "game/debug/panels/BaseDebugPanel.h"
#include "game/windows/craft/BlueprintListPanel.h"
#include <deque>

namespace debug {

// All items. A touch gives the player a full stack.
using ResourcePanelConfigurator = EmptyPanelConfigurator<PanelTypes::Resource>;

// The tabs for the kinds of items.
class ResourceFiltersView : public View
{
public:
    // Selects a tab, and gives the kinds of items that it shows.
    config::ElementTypes Select(int filterNumber);
    void Subscribe(Handler<config::ElementTypes> refreshAction);
    void Unsubscribe();

    std::vector<Ref<windows::CraftFilter>> filters;
};

// The items of the selected tab. Cells that it doesn't need are kept for the next one.
class ResourceItemsView : public Component
{
public:
    using ItemClick = Handler<const player::ItemAsset&>;

    void Open(const BaseDebugPanel::CellTemplates& cellTemplates, const std::vector<int>& blackList);
    void Show(config::ElementTypes type);
    // Shows the items of another tab.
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
    std::vector<Ref<ItemDebugCell>> items;                       // all cells, also those in unusedItems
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
