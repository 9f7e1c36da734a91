/*
 * Turns the data of packs and loot boxes into texts, prices and lists of items, and opens the
 * boxes. Items are kept as ids and looked up in ItemsDatabase; the lists leave out ids that it
 * doesn't have. Opening a box goes through GetLoot, which draws for one slot after the other, and
 * then OpenOne, which takes the box away, gives coins to the Store and other items to the mail,
 * and saves.
 */
#include "game/shop/ShopCellSettings.h"
#include "game/config/balance/DataBase.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/tools/RangeList.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/save/DataBaseManager.h"
#include "game/shop/MarketController.h"
#include "game/shop/Store.h"
#include "game/ui/languages/Localization.h"

namespace shop {

using player::Ingredient;
using player::ItemsDatabase;
using Thing = const config::BaseItemModel*;

ASSET(ShopCellSettings, uid, icon, localizationKey, product, virtualPurchase, realPurchase, sale, limit, type, saleColor, saleText, showItems)
ASSET(FixedSettings, itemList)
ASSET(LootboxSettings, slots, lootboxItem, count, prefabBox, lootList)
ASSET(LootboxPresets, lootboxes)

// ---------------------------------------------------------------- words and prices

std::string ShopCellSettings::TextOf(std::string_view which) const { return ui::Localization::Get(localizationKey + std::string(which)); }
std::string ShopCellSettings::GetName() const { return TextOf(".name"); }
std::string ShopCellSettings::GetDescription() const { return TextOf(".description"); }
std::string ShopCellSettings::GetRibbon() const { return TextOf(".ribbon"); }
// Unlike the other texts, saleText is a whole key of its own, so localizationKey isn't put before
// it.
std::string ShopCellSettings::GetSale() const { return saleText.empty() ? "" : ui::Localization::Get(saleText); }

// The uid must be one that the Store's purchases have, because the result of Get is used at once.
std::string ShopCellSettings::GetCurrencyCost() const { return IsBuyCurrency() ? ToText(The<Store>().PurchasesVirtual().Get(virtualPurchase)->Price()) : ""; }
std::string ShopCellSettings::GetRealCost() const { return IsBuyReal() ? The<Store>().Market().Price(*The<Store>().PurchasesReal().Get(realPurchase)) : ""; }

// ---------------------------------------------------------------- things

static bool Exists(const LootItem<int>& loot) { return The<ItemsDatabase>().Items().contains(loot.item); }
// Only for loot that has passed Exists, since at() needs an id that is there.
static Ingredient IngredientOf(const LootItem<int>& loot) { return {The<ItemsDatabase>().Items().at(loot.item), loot.count}; }
// Keeps the order and any duplicates. The result is shorter than the list when ids are unknown.
static std::vector<Ingredient> IngredientsOf(const std::vector<LootItem<int>>& list)
{
    std::vector<Ingredient> things;
    for (const LootItem<int>& loot : list)
        if (Exists(loot))
            things.push_back(IngredientOf(loot));
    return things;
}
std::vector<Ingredient> ShopCellSettings::GetShowItemList() const { return IngredientsOf(showItems); }
std::vector<Ingredient> FixedSettings::GetItemList() const { return IngredientsOf(itemList); }
// An item that several lists contain is shown with the count of its first entry: 2 pieces in the
// first list and 5 in a later one give one entry of 2. If the box's own item is unknown, the
// result is empty.
std::vector<Ingredient> LootboxSettings::GetItemList() const
{
    std::vector<Ingredient> things;
    if (!Exists({lootboxItem}))
        return things;
    for (const LootSlot<int>& slot : lootList)
        for (const shop::LootItem<int>& loot : slot.loot)
            if (Exists(loot) && std::none_of(things.begin(), things.end(), [&](const Ingredient& known) { return known.Item->GetId() == loot.item; }))
                things.push_back(IngredientOf(loot));
    return things;
}

static Thing ModelOf(int id) { return The<ItemsDatabase>().Source().Items().at(id); }
const config::BaseItemModel& LootboxSettings::LootItem() const { return *ModelOf(lootboxItem); }

std::vector<LootItem<Thing>> LootboxSettings::GetLoot() const
{
    std::vector<shop::LootItem<Thing>> drawn;
    // One generator serves all slots of a call. Seeded anew for each slot, slots drawn within the
    // same tick would start from the same number.
    Random random(int32_t(DeviceTime().Ticks()));        // not the shared generator, which worlds are made from
    for (int slot = 0; slot < slots; slot++)
    {
        // With lists for 0 to 2 and 2 to 2, slots 0 and 1 use the first list. Slot 2 is outside
        // it, because its end doesn't count, and uses the second.
        auto list = std::find_if(lootList.begin(), lootList.end(), [&](const LootSlot<int>& one) { return one.OnRange(slot); });
        if (list == lootList.end())
            throw std::out_of_range(Format("Lootbox not contains lootlist to slot {0}.", slot));
        core::RangeList<shop::LootItem<int>> chances;
        // An unknown item is left out together with its weight, so the others share its chance:
        // weights 1, 1 and 2 without the last one leave two even chances.
        for (const shop::LootItem<int>& loot : list->loot)
            if (Exists(loot))
                chances.Add(loot.mass, loot);
        // Such a slot gives nothing, so a box can hold fewer things than it has slots.
        if (chances.IsEmpty())
            continue;
        shop::LootItem<int> picked = chances.Evalute(random.Value());
        drawn.push_back({ModelOf(picked.item), picked.mass, picked.count});
    }
    return drawn;
}

std::vector<Ingredient> LootboxSettings::OpenOne(player::InventoryItem& boxes) const
{
    std::vector<Ingredient> things;                      // drawn first, so that a box with wrong lists isn't lost
    for (const shop::LootItem<Thing>& loot : GetLoot())
        things.push_back({The<ItemsDatabase>().Items().at(loot.item->id), loot.count});
    // The caller passes a stack with at least one box; the amount isn't tested here.
    boxes.SetAmount(boxes.Amount() - 1);
    // Hands out from the last thing to the first, while the returned list keeps the order of the
    // slots. The test comes before the decrement, so an empty list makes no pass.
    for (size_t i = things.size(); i-- > 0;)
        if (auto* special = dynamic_cast<const config::SpecialModel*>(things[i].Item->GetModel()); special && special->specialType == config::SpecialTypes::Money)
            The<Store>().GiveCurrency("lootbox", uid, things[i].Count);
        else
            core::Game().Inventory->Mail().AddResources(*things[i].Item, things[i].Count);
    // GiveCurrency has saved too if there were coins, but things mailed after them, or a box
    // without coins, need this save.
    The<save::DataBaseManager>().SaveGameData();
    return things;
}

Ref<LootboxSettings> LootboxPresets::GetLootbox(std::string_view uid) const
{
    for (const Ref<LootboxSettings>& box : lootboxes)
        if (box && box->uid == uid)
            return box;
    return nullptr;
}

}
