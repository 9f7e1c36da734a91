/*
 * Keeps the amount and wear of a stack and reports when they are set. The setters call handlers
 * that may take the stack out of its cell before they return. A backpack or belt also has a
 * container in the permanent repository, tied to it by the Guid they share: Equip finds or makes
 * it, and Unequip destroys it.
 */
#include "game/player/containers/InventoryItem.h"
#include "engine/base/Numbers.h"
#include "game/core/CurrentGame.h"
#include "game/core/settings/Const.h"
#include "game/player/containers/IItemsRepository.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/EquipableItems.h"

namespace player {

InventoryItem::InventoryItem(const player::ItemAsset& asset, int count, float durabilityNormalized, const Guid& uuid) : uuid(uuid), itemAsset(asset), _amount(count)
{
    int whole = asset.GetDurability();
    // A durability of 50 and a share of 0.5 give 25; a share above 1 gives 50.
    _durability = asset.IsBreackable() ? std::clamp(RoundToInt(float(whole) * durabilityNormalized), 0, whole) : whole;
}
const ItemPtr& InventoryItem::GetEmpty()
{
    static const ItemPtr empty = std::make_shared<InventoryItem>(player::ItemAsset::GetEmpty(), 0, 1, Guid());
    return empty;
}

void InventoryItem::SetAmount(int value)
{
    if (IsEmpty())
        return LogError("an empty cell can't have an amount");
    ItemPtr alive = weak_from_this().lock(); // keeps the stack, which may leave its cell in this call
    // Called while Amount() is still the old one: on the way from 7 to 4 it gets −3.
    ItemAmountChangedCallback(*this, value - _amount);
    _amount = value;
    ItemDataChangedCallback(*this);
}
void InventoryItem::SetDurability(int value)
{
    if (IsEmpty())
        return LogError("an empty cell can't wear out");
    ItemPtr alive = weak_from_this().lock();
    _durability = std::clamp(value, 0, itemAsset.GetDurability());
    // Raised before the data handler, so that listeners hear of the break before that handler can
    // take the stack out of its cell.
    if (IsBroken())
        OnBrokeDownEvent.Raise(*this);
    ItemDataChangedCallback(*this);
}

// Goes by the item and not by the amount: a used-up stack isn't empty in this sense.
bool InventoryItem::IsEmpty() const { return itemAsset.GetId() == core::Const::ITEM_NOTHING; }
bool InventoryItem::IsStackFull() const { return !IsEmpty() && AmountToFull() == 0; }
int InventoryItem::AmountToFull() const { return itemAsset.GetStackSize() - _amount; }
bool InventoryItem::CanEquip() const { return itemAsset.IsEquipable(); }
bool InventoryItem::IsBroken() const { return _durability <= 0 && itemAsset.IsBreackable(); }
float InventoryItem::DurabilityNormalized() const
{
    int whole = itemAsset.GetDurability();
    // An item without durability counts as whole, which also avoids a division by 0.
    return whole > 0 ? float(_durability) / float(whole) : 1;
}

std::string InventoryItem::ToString() const
{
    if (IsEmpty())
        return "Empty";
    std::string text = itemAsset.GetLocalizedName();
    if (itemAsset.GetRarity() != core::ItemRarity::Regular)
        text += Format(" [{0}] ", itemAsset.GetRarity());
    if (_amount >= 2)
        text += Format(" ({0})", _amount);
    return text;
}

void ContainerInventoryItem::Equip()
{
    IItemsRepository& repository = core::Game().Inventory->PermanentRepository();
    // At least 1, because InitContainer throws when a container of this type has no cells.
    const int cells = std::max(dynamic_cast<const ContainerItemAsset&>(ItemAsset()).CellsCount(), 1);
    // A container that is still there is used again with its contents, and one with more cells
    // than the asset asks for keeps them.
    Container = repository.GetContainer<ContainerModel>(UUID());
    if (!Container)
        Container = repository.AddContainer<ContainerModel>(UUID(), cells, ContainerType::PlayerProperty);
    else if (Container->Size() < cells)                  // the game's data has given it more since
        repository.Expand(*Container, cells - Container->Size());
}
void ContainerInventoryItem::Unequip()
{
    // Container is cleared before the cells are destroyed, so a second call finds nothing to do.
    if (Ref<ContainerModel> cells = std::exchange(Container, nullptr))
        cells->Destroy();
}

}
