#pragma once
#include "game/player/containers/ContainerModel.h"
#include <limits>

namespace player {

// Grows by a cell when something finds no room.
class ResizableContainer : public ContainerModel
{
public:
    int MaxSize = std::numeric_limits<int>::max();

    bool CanResize() const { return Size() < MaxSize; }
    // Gives the first new cell; −1 when it can't grow.
    int Expand(int cellsCount = 1);
    // Takes off the last cells, which must be empty. One stays.
    void Decrease(int cellsCount);
    int GetSuitableCell(const ItemAsset& asset, int& countAvailable, std::span<const int> excludeCells = {}) override;
};

// Where purchases and rewards arrive. It has as many cells as stacks: what is taken out leaves no gap.
class Mail : public ResizableContainer
{
public:
    using ResizableContainer::InstantiateItem;
    // It chooses the cell itself.
    ItemPtr InstantiateItem(int cellId, const ItemAsset& asset, int count = 1, float durabilityNormalized = 1) override;
    // On top of a stack that has room, and the rest as one stack, however large.
    ItemPtr AddLootbox(const ItemAsset& asset, int count = 1);
    // As new stacks.
    void AddResources(const ItemAsset& asset, int count = 1);
    void OnSwapped(const ItemPtr& mine, int myCellId, const ItemPtr& others, int otherCellId, ContainerModel& other) override;
};

}
