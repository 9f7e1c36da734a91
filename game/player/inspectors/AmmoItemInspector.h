/*
 * Puts an ammunition view over another inspector, which it owns. The general queries go to that
 * inspector unchanged, while the ammunition methods add a filter for the chosen asset. Until
 * SetAmmoAsset is called the empty asset is set.
 */
#pragma once
#include "game/player/inspectors/IItemInspector.h"

namespace player {

// Finds the ammunition for the present weapon.
class AmmoItemInspector : public Mortal, public IAmmoItemInspector
{
public:
    explicit AmmoItemInspector(std::unique_ptr<IItemInspector> itemInspector);

    // Set: the player isn't told when the last piece is used up.
    bool IsMuted = false;

    const ItemAsset& AmmoAsset() const override { return *_ammoAsset; }
    void SetAmmoAsset(const ItemAsset& value) override;
    bool HasAmmo() const override;
    ItemPtr FindAmmoItem() const override;
    int GetAmount() const override;
    void UseAmmo(int count) override;

    bool IsItemCompatable(const InventoryItem& item) const override { return _itemInspector->IsItemCompatable(item); }
    std::vector<ItemPtr> GetAllItems(const Predicate& predicate) const override { return _itemInspector->GetAllItems(predicate); }
    ItemPtr FindCompatableItem(const Predicate& predicate, const Order& order) const override { return _itemInspector->FindCompatableItem(predicate, order); }
    bool HasCompatableItem(const Predicate& predicate = {}) const override { return _itemInspector->HasCompatableItem(predicate); }

private:
    bool IsAmmo(const InventoryItem& item) const;
    void ItemInspector_ContentChangedEvent(InventoryItem& item);

    std::unique_ptr<IItemInspector> _itemInspector;
    // Not owned: the asset has to live as long as it is set here. Never null, since it is only
    // ever taken from a reference.
    const ItemAsset* _ammoAsset;
    // What HasAmmo gave at the last content change or change of asset; the event is raised on a
    // difference from it.
    bool _previousHasAmmo = false;
};

}
