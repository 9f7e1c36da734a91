#pragma once
#include "game/config/balance/Item.h"
#include "game/core/settings/ItemRarity.h"
#include "game/player/items/ItemKinds.h"

namespace actors { class ActorAction; }

// All that can be held, built and made, and what each thing can do. ItemsDatabase makes one asset for each element of the game's data;
// they never change, live as long as the game, and are told apart by their address.
namespace player {

class InventoryItem;
struct IOnUseBehaviour;

// One kind of thing. Constructions and recipes are such kinds, too, so that lists and messages show them all alike.
//     if (auto* tool = dynamic_cast<const ToolItemAsset*>(&item))  …  tool->WorkActionInfo()
class ItemAsset
{
public:
    // Without a model it is something without an id, a name and a use.
    explicit ItemAsset(const config::BaseElementModel* model);
    virtual ~ItemAsset();
    ItemAsset(const ItemAsset&) = delete;
    ItemAsset& operator=(const ItemAsset&) = delete;

    // What lies in an empty cell.
    static const ItemAsset& GetEmpty();
    static bool IsEmpty(const ItemAsset& asset) { return &asset == &GetEmpty(); }

    // ---- what its model says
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
    // Whether the player would get anything out of using it now.
    virtual bool IsNeeded() const { return IsUsable(); }
    // What one use costs of its durability.
    int Deterioration() const { return 1; }
    bool Equals(const config::BaseItemModel& model) const { return itemModel == &model; }

    // ---- using a stack of it
    // What the player does meanwhile; none for what is used at once or not at all.
    virtual std::shared_ptr<actors::ActorAction> GetUseAction(InventoryItem& item) const;
    virtual void Use(InventoryItem& item) const;
    // What its use does. Call Use, which knows whether that can be now.
    virtual void OnUse(InventoryItem& item) const;

protected:
    // Its model; the empty element when it has none.
    const config::BaseElementModel& Element() const;
    // Its model, when that can be held; none otherwise.
    const config::BaseItemModel* Item() const;

    const config::BaseElementModel* itemModel;
    std::unique_ptr<IOnUseBehaviour> _onUseBahaviour;       // most have none
};

}
