/*
 * Narrows a wrapped inspector's items down to the ammunition of the present weapon, and reports
 * when it runs out or is there again. SetAmmoAsset chooses the asset, and the counting and finding
 * methods filter the wrapped inspector's items by its id. Content changes are passed on first and
 * then compared with the remembered state, so AmmoStateChangedEvent comes only when that state
 * flips.
 */
#include "game/player/inspectors/AmmoItemInspector.h"
#include "game/player/items/ItemAsset.h"
#include "game/ui/languages/Spelling.h"
#include "game/ui/toasts/NotificationHelper.h"

namespace player {

AmmoItemInspector::AmmoItemInspector(std::unique_ptr<IItemInspector> itemInspector) : _itemInspector(std::move(itemInspector)), _ammoAsset(&ItemAsset::GetEmpty())
{
    _itemInspector->ContentChangedEvent.Add(this, &AmmoItemInspector::ItemInspector_ContentChangedEvent);
}
void AmmoItemInspector::SetAmmoAsset(const ItemAsset& value)
{
    if (_ammoAsset == &value)
        return;
    _ammoAsset = &value;
    // Taken anew for the new asset, so that the next content change isn't compared with the old
    // weapon's ammunition.
    _previousHasAmmo = HasAmmo();
}
bool AmmoItemInspector::IsAmmo(const InventoryItem& item) const { return item.ItemAsset().GetId() == _ammoAsset->GetId(); }
bool AmmoItemInspector::HasAmmo() const { return _ammoAsset->GetId() != 0 && GetAmount() > 0; }
int AmmoItemInspector::GetAmount() const
{
    int amount = 0;
    for (const ItemPtr& item : GetAllItems([this](const InventoryItem& item) { return IsAmmo(item); }))
        amount += item->Amount();
    return amount;
}
ItemPtr AmmoItemInspector::FindAmmoItem() const
{
    ItemPtr item;
    if (_ammoAsset->GetId() != 0)
        item = FindCompatableItem([this](const InventoryItem& item) { return IsAmmo(item); }, &InventoryItem::Amount);
    // The search may give null; UseAmmo calls the result at once, so null becomes the empty item
    // here.
    return item ? item : InventoryItem::GetEmpty();
}
void AmmoItemInspector::UseAmmo(int count)
{
    ItemPtr item = HasAmmo() ? FindAmmoItem() : InventoryItem::GetEmpty();
    if (item->IsEmpty())
        return;
    item->SetAmount(item->Amount() - count);
    if (!IsMuted && !HasAmmo())
        ui::NotificationHelper::PushErrorUI("notify.ui.need_item", ui::SpellName(_ammoAsset->GetNameKey(), 0));
}
void AmmoItemInspector::ItemInspector_ContentChangedEvent(InventoryItem& item)
{
    ContentChangedEvent.Raise(item);
    bool hasAmmo = HasAmmo();
    // exchange stores the new state and gives the old one: from 5 to 3 pieces both are true and
    // nothing is raised, from 3 to 0 false is raised.
    if (std::exchange(_previousHasAmmo, hasAmmo) != hasAmmo)
        AmmoStateChangedEvent.Raise(hasAmmo);
}

}
