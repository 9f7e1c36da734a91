/*
 * Chooses a tool of a given type and least tier, with the equipment looked at before the wrapped
 * inspector's items. Fits makes the test that the tool searches share, and IsBetter ranks what
 * passes it. Content changes of the wrapped inspector are passed on as this inspector's own.
 */
#include "game/player/inspectors/ToolInspector.h"
#include "game/player/equipment/IEquipment.h"
#include "game/player/inspectors/Search.h"
#include "game/player/items/EquipableItems.h"

namespace player {

static IItemInspector::Predicate Fits(ToolType type, int minToolTier)
{
    // Copies type and tier, since the predicate is used after Fits has returned.
    return [=](const InventoryItem& item) {
        auto* tool = dynamic_cast<const ToolItemAsset*>(&item.ItemAsset());
        // `tool` is null for all that isn't a tool, so it has to be tested first.
        return tool && !item.IsBroken() && tool->ToolType() == type && tool->GetTier() >= minToolTier;
    };
}
// The highest tier comes first, and of equal ones the most worn.
static bool IsBetter(const ItemPtr& a, const ItemPtr& b)
{
    // The minus sign turns the tier round, so that the smallest pair is the best. Tier 2 with
    // durability 5, tier 3 with 80 and tier 3 with 20 give (-2, 5), (-3, 80) and (-3, 20); the
    // last is the smallest.
    return std::pair(-a->ItemAsset().GetTier(), a->Durability()) < std::pair(-b->ItemAsset().GetTier(), b->Durability());
}

ToolInspector::ToolInspector(std::unique_ptr<IItemInspector> itemInspector, Ref<IEquipment> equipment) : _itemInspector(std::move(itemInspector)), _equipment(equipment)
{
    _itemInspector->ContentChangedEvent.Add(this, &ToolInspector::ItemInspector_ContentChangedEvent);
}
ItemPtr ToolInspector::FindCompatableTool(ToolType type, int minToolTier) const
{
    IItemInspector::Predicate fits = Fits(type, minToolTier);
    // A held tool that fits wins even over a higher tier elsewhere, so the player's own choice
    // stands.
    if (_equipment)
        if (ItemPtr held = (*_equipment)[EquipmentSlot::Weapon]; fits(*held))
            return held;
    std::vector<ItemPtr> tools = GetAllItems([&](const InventoryItem& item) { return IsUsable(item) && fits(item); });
    auto best = std::min_element(tools.begin(), tools.end(), IsBetter);
    // min_element gives the end for an empty list, which must not be dereferenced. The result is
    // then null, not the empty item.
    return best == tools.end() ? nullptr : *best;
}
bool ToolInspector::HasCompatableTool(ToolType type, int minToolTier) const { return HasCompatableItem(Fits(type, minToolTier)); }

}
