#pragma once
#include "game/player/containers/ContainerModel.h"
#include <limits>

namespace player {

// A container that grows by a cell when something finds no room.
class ResizableContainer : public ContainerModel
{
public:
    int MaxSize = std::numeric_limits<int>::max();

    bool CanResize() const { return Size() < MaxSize; }
    // Returns the first new cell; −1 when it can't grow.
    int Expand(int cellsCount = 1);
    // Removes cells at the end, which must be empty. One always stays.
    void Decrease(int cellsCount);
    int GetSuitableCell(const ItemAsset& asset, int& countAvailable, std::span<const int> excludeCells = {}) override;
};

// The mail, where purchases and rewards arrive. It has a cell for each stack, and no empty ones.
class Mail : public ResizableContainer
{
public:
    using ResizableContainer::InstantiateItem;
    // Ignores `cellId`, and takes an empty cell.
    ItemPtr InstantiateItem(int cellId, const ItemAsset& asset, int count = 1, float durabilityNormalized = 1) override;
    // Adds boxes to a stack that has room. The rest becomes one stack, however large.
    ItemPtr AddLootbox(const ItemAsset& asset, int count = 1);
    // Adds the pieces as new stacks.
    void AddResources(const ItemAsset& asset, int count = 1);
    void OnSwapped(const ItemPtr& mine, int myCellId, const ItemPtr& others, int otherCellId, ContainerModel& other) override;
};

}
