#pragma once
#include "game/windows/cells/BaseCellComponent.h"

namespace windows {

// A cell whose items can be used, put on, taken off and moved.
class CommonCellComponent : public BaseCellComponent
{
public:
    using BaseCellComponent::OnDrop;
    void OnDrop(Ref<player::ContainerModel> container, int cellIndex) override;
    bool OnUse() override;

private:
    static bool PlaceTrap(player::InventoryItem& trap);
    bool TakeOff(const player::ItemAsset& asset);
};

// A cell that content has placed in a window, with its own item component: for equipment and for the lines of an order.
class CachedCellComponent : public CommonCellComponent
{
public:
    void Initialize(BaseItemComponent* item, int cellIndex) override;
    Ref<BaseItemComponent> cachedItem;
};

// For windows with two containers: a double tap moves the item to the other one.
class LootEnemyCellComponent : public CommonCellComponent
{
public:
    bool OnDoubleClick() override;
};
class LootInventoryCellComponent : public CommonCellComponent
{
public:
    bool OnDoubleClick() override;
};

}
