#pragma once
#include "engine/canvas/drawing/Sprite.h"
#include "game/Game.h"
#include "game/player/items/Ingredient.h"
#include "game/shop/CellTypes.h"

namespace config { class BaseItemModel; }
namespace player { class InventoryItem; }

namespace shop {

template<class T> struct LootItem
{
    T item{};
    int mass = 0, count = 0;                             // its chance against the others, and how many there are
    const T& GetItem() const { return item; }
};
// What can lie in some places of a box.
template<class T> struct LootSlot
{
    int minSlot = 0, maxSlot = 0;                        // the last one doesn't belong to it, unless both are the same
    std::vector<LootItem<T>> loot;
    bool OnRange(int slot) const { return minSlot == maxSlot ? slot == minSlot : minSlot <= slot && slot < maxSlot; }
};

// Something that the shop sells: how it looks, what it costs, and which product stands for it. Whoever gets that product finds its things
// in the mail.
class ShopCellSettings : public Asset
{
public:
    const std::string& GetUid() const { return uid; }
    Sprite GetIcon() const { return icon; }
    int GetLimit() const { return limit; }
    bool IsSale() const { return sale; }
    std::string GetName() const;
    std::string GetDescription() const;
    std::string GetRibbon() const;
    std::string GetSale() const;
    bool IsRibbon() const { return !GetRibbon().empty(); }
    bool IsBuyCurrency() const { return !virtualPurchase.empty(); }
    bool IsBuyReal() const { return !realPurchase.empty(); }
    // Empty for what isn't sold so.
    std::string GetCurrencyCost() const;
    std::string GetRealCost() const;
    std::vector<player::Ingredient> GetShowItemList() const;
    // All that is, or can be, in it.
    virtual std::vector<player::Ingredient> GetItemList() const { return {}; }

    std::string uid;
    Sprite icon;
    std::string localizationKey;                         // its texts are KEY.name, .description and .ribbon
    std::string product, virtualPurchase, realPurchase;  // uids; it is sold for what isn't empty
    bool sale = false;
    int limit = 0;
    CellTypes type{};
    Color saleColor{0, 0, 0, 0};
    std::string saleText;
    std::vector<LootItem<int>> showItems;                // those that a cell has room for

protected:
    std::string TextOf(std::string_view which) const;
};

// A pack whose things are known.
class FixedSettings : public ShopCellSettings
{
public:
    std::vector<player::Ingredient> GetItemList() const override;

    std::vector<LootItem<int>> itemList;
};

// A box: it comes into the mail as a thing of its own, and chance decides what lies in it when it is opened.
class LootboxSettings : public ShopCellSettings
{
public:
    std::string GetTitle() const { return TextOf(".title"); }
    std::string GetMore() const { return TextOf(".more"); }
    int GetCount() const { return count; }
    // Each thing once.
    std::vector<player::Ingredient> GetItemList() const override;
    // The box itself.
    const config::BaseItemModel& LootItem() const;
    shop::LootItem<const config::BaseItemModel*> GetItemAsset() const { return {&LootItem(), 0, 1}; }
    // What lies in one. Throws std::out_of_range when a place of it has no list.
    std::vector<shop::LootItem<const config::BaseItemModel*>> GetLoot() const;
    // Takes one of the boxes, and gives what lies in it: coins are in the purse then, all else in the mail.
    std::vector<player::Ingredient> OpenOne(player::InventoryItem& boxes) const;

    int slots = 0;                                       // how many things one yields
    int lootboxItem = 0;
    int count = 1;                                       // boxes in one purchase
    Ref<SceneObject> prefabBox;                          // the model that falls and opens
    std::vector<LootSlot<int>> lootList;                 // the first that has a slot counts for it
};

// The boxes of the game's data, by the names that it gives them.
class LootboxPresets : public Asset
{
public:
    // None when there is none.
    Ref<LootboxSettings> GetLootbox(std::string_view uid) const;
    std::vector<Ref<LootboxSettings>> lootboxes;
};

}
