/*
 * Adds the choice of tools to an inspector that it owns, and takes account of what is held in the
 * weapon slot. The general queries and the content event go straight through; only the two tool
 * methods bring rules of their own.
 */
#pragma once
#include "game/player/inspectors/IItemInspector.h"

namespace player {

struct IEquipment;

// Finds the tools that somebody can work with.
class ToolInspector : public Mortal, public IToolInspector
{
public:
    // `equipment`: where the owner holds a tool.
    ToolInspector(std::unique_ptr<IItemInspector> itemInspector, Ref<IEquipment> equipment);

    ItemPtr FindCompatableTool(ToolType type, int minToolTier) const override;
    bool HasCompatableTool(ToolType type, int minToolTier) const override;

    bool IsItemCompatable(const InventoryItem& item) const override { return _itemInspector->IsItemCompatable(item); }
    std::vector<ItemPtr> GetAllItems(const Predicate& predicate) const override { return _itemInspector->GetAllItems(predicate); }
    ItemPtr FindCompatableItem(const Predicate& predicate, const Order& order) const override { return _itemInspector->FindCompatableItem(predicate, order); }
    bool HasCompatableItem(const Predicate& predicate = {}) const override { return _itemInspector->HasCompatableItem(predicate); }

private:
    // Needed because listeners subscribe to this object's event, not to that of the wrapped
    // inspector.
    void ItemInspector_ContentChangedEvent(InventoryItem& item) { ContentChangedEvent.Raise(item); }

    // Decides which items are searched at all; the tool methods only narrow them down.
    std::unique_ptr<IItemInspector> _itemInspector;
    // Not owned, and may be empty: then FindCompatableTool goes straight to the wrapped inspector.
    Ref<IEquipment> _equipment;
};

}
