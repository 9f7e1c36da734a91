#pragma once
#include "game/windows/cells/BaseCellComponent.h"

namespace windows {

// Things are used, put on, taken off and moved from it.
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

// Stands in its window by hand, with an item component of its own: the places of what one wears, the lines of an order.
class CachedCellComponent : public CommonCellComponent
{
public:
    void Initialize(BaseItemComponent* item, int cellIndex) override;
    Ref<BaseItemComponent> cachedItem;
};

// In windows with two sides a double tap sends a thing over to the other one.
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
