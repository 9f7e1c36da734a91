/*
 * Decides by the asset's id alone whether an item is the endless one.
 */
#include "game/player/inspectors/InfinityItemInspector.h"
#include "game/player/items/ItemAsset.h"

namespace player {

bool InfinityItemInspector::IsItemCompatable(const InventoryItem& item) const { return item.ItemAsset().GetId() == _itemAsset.GetId(); }

}
