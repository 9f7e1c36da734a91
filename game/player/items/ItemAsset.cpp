/*
 * Answers questions about an item from its model, with fallbacks so that callers needn't check for
 * a missing one. General values come through Element(), which replaces a missing model with an
 * empty element; values that need an item model come through Item(), which may be null. Using an
 * item goes through Use, which picks either the attached behaviour or the virtual OnUse.
 */
#include "game/player/items/ItemAsset.h"
#include "engine/base/Text.h"
#include "game/player/items/Qualities.h"
#include "game/player/items/use/IOnUseBehaviour.h"

namespace player {

ItemAsset::ItemAsset(const config::BaseElementModel* model) : itemModel(model) {}
// Defined here because the header just declares IOnUseBehaviour, and the unique pointer needs the
// complete type to delete it.
ItemAsset::~ItemAsset() = default;

const ItemAsset& ItemAsset::GetEmpty()
{
    // Both are made once, as IsEmpty compares with the asset's address; the model comes first
    // because the asset keeps a pointer to it.
    static const config::EmptyItemModel nothing;
    static const ItemAsset _emptyItemAsset(&nothing);
    return _emptyItemAsset;
}
const config::BaseElementModel& ItemAsset::Element() const
{
    static const config::EmptyElementModel none;
    return itemModel ? *itemModel : none;
}
const config::BaseItemModel* ItemAsset::Item() const { return dynamic_cast<const config::BaseItemModel*>(itemModel); }

std::string ItemAsset::ToString() const { return Format("[{0}] {1}", GetId(), GetLocalizedName()); }
int ItemAsset::GetId() const { return Element().id; }
Sprite ItemAsset::GetSprite() const { return Element().getSprite(); }
std::string ItemAsset::GetNameKey() const { return Element().getNameKey(); }
std::string ItemAsset::GetElementName() const { return Element().getElementName(); }
std::string ItemAsset::GetDescriptionKey() const { return Element().getDescriptionKey(); }
std::string ItemAsset::GetLocalizedName() const { return NameWithQuality(Element()); }
std::string ItemAsset::GetLocalizedDescription() const { return Element().getLocalizedDescription(); }
int ItemAsset::GetSort() const { return Element().sortingOrder; }
int ItemAsset::GetTier() const { return Element().tier; }
int ItemAsset::GetLevel() const { return Element().level; }

int ItemAsset::GetStackSize() const { return Item() ? Item()->stack : 1; }
int ItemAsset::GetDurability() const { return Item() ? Item()->maxDurability : 1; }
// Rarity counts one lower than quality: quality 3 becomes rarity 2.
core::ItemRarity ItemAsset::GetRarity() const { return Item() ? core::ItemRarity(int(Item()->quality) - 1) : core::ItemRarity::Regular; }
bool ItemAsset::IsEquipable() const { return Item() && Item()->isEquippable(); }
bool ItemAsset::IsStackable() const { return Item() && Item()->isStackable(); }
bool ItemAsset::IsBreackable() const { return Item() && Item()->isBreakable(); }
bool ItemAsset::IsUsable() const { return Item() && Item()->isUsable(); }

std::shared_ptr<actors::ActorAction> ItemAsset::GetUseAction(InventoryItem&) const { return nullptr; }
void ItemAsset::Use(InventoryItem& item) const
{
    if (!IsUsable())
        return;
    // A behaviour that can't act now doesn't block the use; OnUse gets its turn instead.
    if (_onUseBahaviour && _onUseBahaviour->CanUse())
        _onUseBahaviour->OnUse(item);
    else
        OnUse(item);
}
void ItemAsset::OnUse(InventoryItem&) const {}

}
