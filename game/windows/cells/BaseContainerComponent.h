#pragma once
#include "game/windows/cells/CommonCellComponent.h"

namespace windows {

// Shows a container as cells. Windows call Initialize when they open, Show and Subscribe when they are shown, Unsubscribe and Hide when they are hidden.
class BaseContainerComponent : public Component
{
public:
    // Without a container there are no cells, or only locked ones.
    virtual void Initialize(Ref<player::ContainerModel> container);
    virtual void Release() { Container = nullptr; }
    virtual void Show() { Object().SetActive(true); }
    virtual void Hide() { Object().SetActive(false); }
    virtual void Subscribe() = 0;
    virtual void Unsubscribe() = 0;
    // Shows another container while the window is open, such as a new backpack.
    virtual void SwitchContainer(Ref<player::ContainerModel> container) { Container = container; }
    const Ref<player::ContainerModel>& GetContainer() const { return Container; }

    // Templates from the UIPool.
    Ref<BaseCellComponent> cellPrefab;
    Ref<BaseItemComponent> itemPrefab;

protected:
    virtual BaseCellComponent& CreateCellComponent(int cellId);
    virtual void ReleaseCellComponent(BaseCellComponent& cell);
    virtual void CreateCells() = 0;

    Ref<player::ContainerModel> Container;
};

// Base of the three layouts below.
class CellsContainerComponent : public BaseContainerComponent
{
public:
    // Also gives the cells back to the pool.
    void Release() override;
    void Show() override;
    void Hide() override;
    void Subscribe() override;
    void Unsubscribe() override;
    void SwitchContainer(Ref<player::ContainerModel> container) override;
    const std::vector<Ref<BaseCellComponent>>& Cells() const { return _cells; }

protected:
    // Takes cells from the pool or gives some back, until there are this many.
    void Resize(size_t count);

    std::vector<Ref<BaseCellComponent>> _cells;
};

// As many cells as the container has, but at least minCellsCount. Cells that the container doesn't have are locked.
class DynamicContainerComponent : public CellsContainerComponent
{
public:
    int minCellsCount = -1;

protected:
    void CreateCells() override;
};

// Always cellsCount cells. Those that the container doesn't have are locked. Stands ready: nothing in the game uses it yet.
class FixedContainerComponent : public CellsContainerComponent
{
public:
    int cellsCount = 0;

protected:
    // Throws std::logic_error when cellsCount has changed while there are cells.
    void CreateCells() override;
};

// Cells that content has placed in the window, by their index in the container: { "0": "head", "5": "backpack" }
class SortedContainerComponent : public CellsContainerComponent
{
public:
    void Release() override;
    std::map<std::string, Ref<CachedCellComponent>> cells;

protected:
    void CreateCells() override;
};

}
