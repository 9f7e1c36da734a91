#pragma once
#include "game/config/balance/Item.h"
#include "game/core/settings/ItemRarity.h"
#include "game/player/items/ItemKinds.h"

namespace actors { class ActorAction; }

// All that can be held, built and made. ItemsDatabase makes one asset for each element of the game's data. Assets never change, live as long as the game,
// and are compared by their addresses.
namespace player {

class InventoryItem;
struct IOnUseBehaviour;

// A kind of item. Buildings and recipes are such kinds, too, so that lists and messages can show all of them in the same way.
//     if (auto* tool = dynamic_cast<const ToolItemAsset*>(&item))  …  tool->WorkActionInfo()
class ItemAsset
{
public:
    // Without a model the item has no id, no name and no use.
    explicit ItemAsset(const config::BaseElementModel* model);
    virtual ~ItemAsset();
    ItemAsset(const ItemAsset&) = delete;
    ItemAsset& operator=(const ItemAsset&) = delete;

    // The kind of the item in empty cells.
    static const ItemAsset& GetEmpty();
    static bool IsEmpty(const ItemAsset& asset) { return &asset == &GetEmpty(); }

    // ---- values of its model
    virtual std::string ToString() const;
    virtual int GetId() const;
    virtual const config::BaseElementModel* GetModel() const { return itemModel; }
    virtual Sprite GetSprite() const;
    virtual std::string GetNameKey() const;
    virtual std::string GetElementName() const;
    virtual std::string GetDescriptionKey() const;
    virtual std::string GetLocalizedName() const;
    virtual std::string GetLocalizedDescription() const;
    virtual int GetStackSize() const;
    virtual int GetSort() const;
    virtual int GetTier() const;
    virtual int GetDurability() const;
    virtual core::ItemRarity GetRarity() const;
    virtual int GetLevel() const;
    virtual bool IsEquipable() const;
    virtual bool IsStackable() const;
    virtual bool IsBreackable() const;
    virtual bool IsUsable() const;
    // Whether using it now would help the player.
    virtual bool IsNeeded() const { return IsUsable(); }
    // The durability that one use costs.
    int Deterioration() const { return 1; }
    bool Equals(const config::BaseItemModel& model) const { return itemModel == &model; }

    // ---- using a stack of it
    // The action in which the player uses it; empty for items that are used at once, or not at all.
    virtual std::shared_ptr<actors::ActorAction> GetUseAction(InventoryItem& item) const;
    virtual void Use(InventoryItem& item) const;
    // The effect of using it. Call Use instead, which checks whether that is possible now.
    virtual void OnUse(InventoryItem& item) const;

protected:
    // Its model; an empty element when it has none.
    const config::BaseElementModel& Element() const;
    // Its model if that is an item; otherwise empty.
    const config::BaseItemModel* Item() const;

    const config::BaseElementModel* itemModel;
    std::unique_ptr<IOnUseBehaviour> _onUseBahaviour;       // empty for most items
};

}
