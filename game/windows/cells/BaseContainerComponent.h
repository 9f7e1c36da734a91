#pragma once
#include "game/windows/cells/CommonCellComponent.h"

namespace windows {

// Lays a container out as cells. A window calls Initialize when it opens, Show and Subscribe when it is shown, Unsubscribe and Hide when it isn't.
class BaseContainerComponent : public Component
{
public:
    // None: nothing, or locked cells.
    virtual void Initialize(Ref<player::ContainerModel> container);
    virtual void Release() { Container = nullptr; }
    virtual void Show() { Object().SetActive(true); }
    virtual void Hide() { Object().SetActive(false); }
    virtual void Subscribe() = 0;
    virtual void Unsubscribe() = 0;
    // Another one, while the window is open: a new backpack, the next box.
    virtual void SwitchContainer(Ref<player::ContainerModel> container) { Container = container; }
    const Ref<player::ContainerModel>& GetContainer() const { return Container; }

    // Templates of the UIPool.
    Ref<BaseCellComponent> cellPrefab;
    Ref<BaseItemComponent> itemPrefab;

protected:
    virtual BaseCellComponent& CreateCellComponent(int cellId);
    virtual void ReleaseCellComponent(BaseCellComponent& cell);
    virtual void CreateCells() = 0;

    Ref<player::ContainerModel> Container;
};

// What the three layouts have in common.
class CellsContainerComponent : public BaseContainerComponent
{
public:
    // Gives its cells back.
    void Release() override;
    void Show() override;
    void Hide() override;
    void Subscribe() override;
    void Unsubscribe() override;
    void SwitchContainer(Ref<player::ContainerModel> container) override;
    const std::vector<Ref<BaseCellComponent>>& Cells() const { return _cells; }

protected:
    // To so many cells of the pool.
    void Resize(size_t count);

    std::vector<Ref<BaseCellComponent>> _cells;
};

// As many cells as the container has, and at least so many: the others are locked, as are all of them without a container.
class DynamicContainerComponent : public CellsContainerComponent
{
public:
    int minCellsCount = -1;

protected:
    void CreateCells() override;
};

// Always so many cells: those that the container doesn't have are locked.
class FixedContainerComponent : public CellsContainerComponent
{
public:
    int cellsCount = 0;

protected:
    // Throws std::logic_error when it was given another number meanwhile.
    void CreateCells() override;
};

// Cells that stand in the window by hand, by their place in the container: { "0": "head", "5": "backpack" }
class SortedContainerComponent : public CellsContainerComponent
{
public:
    void Release() override;
    std::map<std::string, Ref<CachedCellComponent>> cells;

protected:
    void CreateCells() override;
};

}
