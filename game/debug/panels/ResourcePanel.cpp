/*
 * Shows the items of one tab as cells, and gives the player the item whose cell is touched. Open
 * collects the items and finds the template for the cells, then Show selects a tab and fills one
 * cell for each item that fits. When the tab changes, RefreshItems puts all cells into the waiting
 * queue and fills them again, copying the template only when the queue runs out. Subscribing comes
 * after showing, because it reaches only the cells that exist by then.
 */
#include "game/debug/panels/ResourcePanel.h"
#include "game/core/settings/Const.h"
#include "game/player/PlayerManager.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/ItemsDatabase.h"

namespace debug {

COMPONENT(ResourceFiltersView, filters)
COMPONENT(ResourceItemsView)
COMPONENT(ResourcePanelView, filtersView, itemsView)

using config::ElementTypes;
using player::ItemAsset;

// ---------------------------------------------------------------- tabs

ElementTypes ResourceFiltersView::Select(int filterNumber)
{
    // Counts from 0, and at() throws for a number without a tab.
    windows::CraftFilter& tab = *filters.at(size_t(filterNumber));
    tab.SetSelect(true);
    return tab.GetFilterType();
}
void ResourceFiltersView::Subscribe(Handler<ElementTypes> refreshAction)
{
    for (const Ref<windows::CraftFilter>& tab : filters)
        tab->Subscribe(refreshAction);
}
void ResourceFiltersView::Unsubscribe()
{
    for (const Ref<windows::CraftFilter>& tab : filters)
        tab->Unsubscribe();
}

// ---------------------------------------------------------------- things

void ResourceItemsView::Initialize(const std::vector<int>& blackList)
{
    items.clear();
    unusedItems.clear();
    allItems.clear();
    // Items of kind None are left out because they have no bits, and so would pass the test in
    // Show for every tab.
    for (const auto& [id, item] : The<player::ItemsDatabase>().Items())
        if (item->GetModel()->baseType != ElementTypes::None && std::ranges::find(blackList, id) == blackList.end())
            allItems.push_back(item);
    // Put in order once here, as Show walks the list as it stands.
    allItems = player::ItemsDatabase::Order(std::move(allItems));
}
void ResourceItemsView::Open(const BaseDebugPanel::CellTemplates& cellTemplates, const std::vector<int>& blackList)
{
    Initialize(blackList);
    auto model = std::ranges::find_if(cellTemplates, [](const Ref<BaseDebug>& cell) { return cell->CellTypes == CellTypes::Item; });
    cellTemplate = model == cellTemplates.end() ? nullptr : *model;
}

// Shows the items whose kinds are all among these.
void ResourceItemsView::Show(ElementTypes type)
{
    // Clears the tab's bits from the item's kind, and the item fits if nothing is left. With kind
    // 6 and tab 7, 6 & ~7 is 0 and the item is shown. With tab 2, 6 & ~2 is 4 and it isn't.
    for (const ItemAsset* item : allItems)
        if ((int(item->GetModel()->baseType) & ~int(type)) == 0)
            GetItem().Show(std::make_shared<ItemDebugConfig>(*item, CellTypes::Item));
}
void ResourceItemsView::RefreshItems(ElementTypes type)
{
    // Unsubscribe empties onItemClick, so it is copied first. Subscribe comes last, so that cells
    // newly made by Show get the handler too.
    ItemClick kept = onItemClick;
    Unsubscribe();
    Hide();
    Show(type);
    Subscribe(kept);
}
ItemDebugCell& ResourceItemsView::GetItem()
{
    // A new cell goes into `items` at once, so that the list holds the cells in use as well as the
    // waiting ones.
    if (unusedItems.empty())
        return *items.emplace_back(dynamic_cast<ItemDebugCell*>(Copy(cellTemplate, &Object()).Get()));
    // Hide fills the queue in the order of `items`, so taking from the front gives the first item
    // the first cell again. If 5 cells wait and 3 are needed, the last 2 stay hidden.
    Ref<ItemDebugCell> waiting = unusedItems.front();
    unusedItems.pop_front();
    waiting.Object().SetActive(true);
    return *waiting;
}

void ResourceItemsView::Subscribe(ItemClick newClick)
{
    onItemClick = newClick;
    for (const Ref<ItemDebugCell>& cell : items)
        cell->Subscribe({this, &ResourceItemsView::OnCellClick});
}
void ResourceItemsView::Unsubscribe()
{
    onItemClick = {};
    for (const Ref<ItemDebugCell>& cell : items)
        cell->Unsubscribe();
}
void ResourceItemsView::OnCellClick(BaseDebug& cell)
{
    // A cell without a config has no item to give, so its click is ignored.
    if (std::shared_ptr config = static_cast<ItemDebugCell&>(cell).Config())
        onItemClick(config->Item);
}

void ResourceItemsView::Hide()
{
    // `items` also holds the cells that already wait. Without this they would be queued twice, and
    // one cell would be filled for two items.
    unusedItems.clear();
    for (const Ref<ItemDebugCell>& cell : items)
    {
        cell->Hide();
        cell.Object().SetActive(false);
        unusedItems.push_back(cell);
    }
}
void ResourceItemsView::Release()
{
    for (const Ref<ItemDebugCell>& cell : items)
        cell->Release();
    items.clear();
}

// ---------------------------------------------------------------- the panel

static std::vector<int> GetBlackList() { return {std::begin(core::Const::ITEMS_APART), std::end(core::Const::ITEMS_APART)}; }

void ResourcePanelView::Open(Ref<BasePanelConfigurator> configurator, const CellTemplates& cellTemplates)
{
    BaseDebugPanel::Open(configurator, cellTemplates);
    itemsView->Open(cellTemplates, GetBlackList());
}
void ResourcePanelView::Show()
{
    BaseDebugPanel::Show();
    // The panel starts with the second tab, and the kinds that Select returns decide which items
    // are shown.
    itemsView->Show(filtersView->Select(1));
}
void ResourcePanelView::Subscribe()
{
    BaseDebugPanel::Subscribe();
    // The tabs call the item list directly, so a change of tab doesn't pass through this panel.
    filtersView->Subscribe({itemsView.Get(), &ResourceItemsView::RefreshItems});
    itemsView->Subscribe({this, &ResourcePanelView::OnItemClick});
}
void ResourcePanelView::Unsubscribe()
{
    BaseDebugPanel::Unsubscribe();
    filtersView->Unsubscribe();
    itemsView->Unsubscribe();
}
void ResourcePanelView::Hide()
{
    // Hide walks over `items`, which Release empties, so Hide has to come first.
    itemsView->Hide();
    itemsView->Release();
    BaseDebugPanel::Hide();
}
void ResourcePanelView::OnItemClick(const ItemAsset& item) { The<player::PlayerManager>().Inventory().InstantiateItem(item, item.GetStackSize(), 1, false); }

}
