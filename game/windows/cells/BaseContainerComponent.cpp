/*
 * Builds the cells that show a container and passes show, hide and subscribe calls on to them.
 * Initialize stores the container and lets CreateCells of the layout decide on the cells: two
 * layouts draw them from the UIPool through Resize, the third uses cells already placed in the
 * window. Hide the cells before Release, because releasing a cell forgets its container without
 * removing its listeners.
 */
#include "game/windows/cells/BaseContainerComponent.h"
#include "engine/base/Text.h"
#include "game/core/Dependency.h"
#include "game/ui/UIManager.h"

namespace windows {

using player::ContainerModel;
using ui::UIManager;
using ui::UIPool;

COMPONENT(BaseContainerComponent, cellPrefab, itemPrefab)
COMPONENT(DynamicContainerComponent, minCellsCount)
COMPONENT(FixedContainerComponent, cellsCount)
COMPONENT(SortedContainerComponent, cells)

void BaseContainerComponent::Initialize(Ref<ContainerModel> container)
{
    Container = container;
    CreateCells();
}
BaseCellComponent& BaseContainerComponent::CreateCellComponent(int cellId)
{
    UIPool& pool = The<UIManager>().UIPool();
    BaseCellComponent& cell = *pool.Pop<BaseCellComponent>(cellPrefab->GetPrefabPoolIdentifier(), &Object());
    cell.Initialize(pool.Pop<BaseItemComponent>(itemPrefab->GetPrefabPoolIdentifier(), &cell.Object()).Get(), cellId);
    return cell;
}
void BaseContainerComponent::ReleaseCellComponent(BaseCellComponent& cell)
{
    UIPool& pool = The<UIManager>().UIPool();
    // Fetched before Release, which clears the cell's reference to it; otherwise the item couldn't
    // go back to the pool.
    Ref<BaseItemComponent> item = cell.GetItemComponent();
    cell.Release();
    pool.Push(*item);
    pool.Push(cell);
}

// ---- common to all layouts
void CellsContainerComponent::Show()
{
    for (const Ref<BaseCellComponent>& cell : _cells)
        cell->Show(Container);
}
void CellsContainerComponent::Hide()
{
    for (const Ref<BaseCellComponent>& cell : _cells)
        cell->Hide();
}
void CellsContainerComponent::Subscribe()
{
    for (const Ref<BaseCellComponent>& cell : _cells)
        cell->Subscribe();
}
void CellsContainerComponent::Unsubscribe()
{
    for (const Ref<BaseCellComponent>& cell : _cells)
        cell->Unsubscribe();
}
void CellsContainerComponent::Release()
{
    Container = nullptr;
    Resize(0);
}
void CellsContainerComponent::SwitchContainer(Ref<ContainerModel> container)
{
    // Hide comes first so that the cells stop listening to the old container.
    Hide();
    Initialize(container);
    Show();
}
void CellsContainerComponent::Resize(size_t count)
{
    // A new cell gets the current size as its index, and cells leave from the back, so _cells[i]
    // shows index i. Growing from 3 to 5 adds cells 3 and 4.
    while (_cells.size() < count)
        _cells.push_back(CreateCellComponent(int(_cells.size())));
    while (_cells.size() > count)
    {
        ReleaseCellComponent(*_cells.back());
        _cells.pop_back();
    }
}

// ---- the three layouts
void DynamicContainerComponent::CreateCells() { Resize(size_t(std::max({Container ? Container->Size() : 0, minCellsCount, 0}))); }

void FixedContainerComponent::CreateCells()
{
    // The first call always passes, as there are no cells yet. With 20 cells, a cellsCount of 24
    // throws.
    if (!_cells.empty() && _cells.size() != size_t(cellsCount))
        throw std::logic_error("Different sizes of container is not supported, please use another implementation");
    Resize(size_t(cellsCount));
}

void SortedContainerComponent::CreateCells()
{
    // SwitchContainer gets here again, and without this each cell would be listed twice.
    _cells.clear();
    // The keys are sorted as text, "10" before "5", so a position in _cells isn't the index in the
    // container.
    for (const auto& [index, cell] : cells)
    {
        // BaseCellComponent::Initialize needs a real item component, so cells used here must
        // override it.
        cell->Initialize(nullptr, ParseInt(index).value());
        _cells.push_back(cell);
    }
}
void SortedContainerComponent::Release()
{
    Container = nullptr;
    // These cells belong to the window, so they are released but not pushed to the pool, as
    // Resize(0) would do.
    for (const Ref<BaseCellComponent>& cell : _cells)
        cell->Release();
}

}
