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
    int mass = 0, count = 0;                             // its weight when one is drawn, and how many pieces it gives
    const T& GetItem() const { return item; }
};
// What can be drawn for some of a box's slots.
template<class T> struct LootSlot
{
    int minSlot = 0, maxSlot = 0;                        // maxSlot itself doesn't belong to them, unless both are the same
    std::vector<LootItem<T>> loot;
    bool OnRange(int slot) const { return minSlot == maxSlot ? slot == minSlot : minSlot <= slot && slot < maxSlot; }
};

// Something that the shop sells: its looks, its price, and the product that stands for it in the purse. When the player gets that product, its items
// come by mail.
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
    // Empty when it isn't sold for coins, or not for real money.
    std::string GetCurrencyCost() const;
    std::string GetRealCost() const;
    std::vector<player::Ingredient> GetShowItemList() const;
    // All items that are, or can be, in it.
    virtual std::vector<player::Ingredient> GetItemList() const { return {}; }

    std::string uid;
    Sprite icon;
    std::string localizationKey;                         // its texts are KEY.name, .description and .ribbon
    std::string product, virtualPurchase, realPurchase;  // uids; without a purchase of one kind it isn't sold in that way
    bool sale = false;
    int limit = 0;
    CellTypes type{};
    Color saleColor{0, 0, 0, 0};
    std::string saleText;
    std::vector<LootItem<int>> showItems;                // the items that its cell in the shop shows

protected:
    std::string TextOf(std::string_view which) const;
};

// A pack with fixed items.
class FixedSettings : public ShopCellSettings
{
public:
    std::vector<player::Ingredient> GetItemList() const override;

    std::vector<LootItem<int>> itemList;
};

// A loot box. It comes by mail as an item, and what lies in it is drawn when it is opened.
class LootboxSettings : public ShopCellSettings
{
public:
    std::string GetTitle() const { return TextOf(".title"); }
    std::string GetMore() const { return TextOf(".more"); }
    int GetCount() const { return count; }
    // All that can be drawn, each item once.
    std::vector<player::Ingredient> GetItemList() const override;
    // The item that is the box.
    const config::BaseItemModel& LootItem() const;
    shop::LootItem<const config::BaseItemModel*> GetItemAsset() const { return {&LootItem(), 0, 1}; }
    // Draws what lies in one box. Throws std::out_of_range when a slot has no list.
    std::vector<shop::LootItem<const config::BaseItemModel*>> GetLoot() const;
    // Opens one of the boxes, and returns what lies in it. Coins go into the purse, everything else into the mail.
    std::vector<player::Ingredient> OpenOne(player::InventoryItem& boxes) const;

    int slots = 0;                                       // how many items are drawn
    int lootboxItem = 0;
    int count = 1;                                       // boxes in one purchase
    Ref<SceneObject> prefabBox;                          // the model that falls and opens
    std::vector<LootSlot<int>> lootList;                 // for each slot the first list that covers it is used
};

// The loot boxes, by the names that the game's data has for them.
class LootboxPresets : public Asset
{
public:
    // None when there is no such box.
    Ref<LootboxSettings> GetLootbox(std::string_view uid) const;
    std::vector<Ref<LootboxSettings>> lootboxes;
};

}
