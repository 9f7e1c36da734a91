/*
 * Keeps one count for each product among the player's values, and turns packs into mail. Giving
 * and taking both write the new count, save it and then announce it to the triggers. Giving also
 * looks for shop content with the same product and mails its items. A purchase for real money
 * comes in through OnInventoryTake, which gives the reward and then tells the offers. A price of
 * several products is checked as a whole before the first count changes.
 */
#include "game/shop/MerchantInventory.h"
#include "engine/window/Fingers.h"
#include "game/config/balance/Item.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/data/IDataService.h"
#include "game/core/settings/Const.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/save/tables/ItemsDb.h"
#include "game/services/analytics/PlayerProperties.h"
#include "game/shop/OfferManager.h"
#include "game/shop/ShopCellSettings.h"

namespace shop {

MerchantInventory::MerchantInventory(const MerchantProducts& products, core::IDataService& dataService, const GoodsDataBase& goodsDataBase, IMarketController& market,
                                     const std::vector<Ref<ShopCellSettings>>& content)
    : _merchantProducts(products), _dataService(dataService), _goodsDataBase(goodsDataBase), _content(content)
{
    market.OnInventoryTake.Add(this, &MerchantInventory::OnInventoryTake);
}

int MerchantInventory::Count(const MerchantProduct& product) const { return _dataService.GetInt(Uid(product), 0); }
// Spending the last one stores a 0 and leaves the key in place, so this stays true when Has has
// become false.
bool MerchantInventory::Contains(const MerchantProduct& product) const { return _dataService.Has(Uid(product)); }
void MerchantInventory::Set(const MerchantProduct& product, int quantity)
{
    _dataService.SetInt(Uid(product), quantity);
    _dataService.Save();
    Announce(product, quantity);
}

// ---------------------------------------------------------------- getting

void MerchantInventory::Give(const MerchantProduct& product, int quantity)
{
    if (quantity <= 0)
        return;
    // Added in 64 bits and then capped: 2,147,483,000 and 1,000 more would overflow an int, and
    // give 2,147,483,647 here.
    int count = int(std::min<int64_t>(int64_t(Count(product)) + quantity, INT_MAX));
    _dataService.SetInt(Uid(product), count);
    _dataService.Save();
    if (product.Uid() == MerchantProduct::Money)
    {
        // The first report gets the amount that came in, the second the new balance.
        services::PlayerProperties::ReportPurchaseSumHc(quantity);
        services::PlayerProperties::ReportCurrency(count);
    }
    // The first content with this product is the one delivered; empty entries in the list are
    // skipped.
    auto delivered = std::find_if(_content.begin(), _content.end(), [&](const Ref<ShopCellSettings>& settings) { return settings && settings->product == product.Uid(); });
    if (delivered != _content.end())
        CreateItems(**delivered);
    Announce(product, count);
}
void MerchantInventory::Give(const std::vector<Valuable>& valuables)
{
    for (const Valuable& valuable : valuables)
        Give(valuable.MerchantProduct, valuable.Amount);
}

// For an item that the game's data lacks: stores it in the save, but in no cell. Once the data has it again, the player gets it by mail. Coins are in the
// purse already.
static void Owe(int item, int count)
{
    if (item != core::Const::ITEM_COINS)
        save::ItemsDb::AddRecord(Guid::New(), item, count, 1);
}
void MerchantInventory::CreateItems(const ShopCellSettings& settings)
{
    Ref<player::Inventory> inventory = core::Game().Inventory;
    if (!inventory)
    {
        // Without an inventory there is no mail to put things in, so this tries again until there
        // is one. The settings are captured by reference and must outlive the wait.
        After(1, Handler<>(this, [this, &settings] { CreateItems(settings); })).SetUnscaled();
        return;
    }
    const auto& known = The<player::ItemsDatabase>().Items();
    if (auto* box = dynamic_cast<const LootboxSettings*>(&settings))
        known.contains(box->lootboxItem) ? void(inventory->Mail().AddLootbox(*known.at(box->lootboxItem), box->count)) : Owe(box->lootboxItem, box->count);
    else if (auto* pack = dynamic_cast<const FixedSettings*>(&settings))
    {
        for (const player::Ingredient& thing : pack->GetItemList())
            if (auto* special = dynamic_cast<const config::SpecialModel*>(thing.Item->GetModel()); !special || special->specialType != config::SpecialTypes::Money)
                inventory->Mail().AddResources(*thing.Item, thing.Count);
        // This pass goes by item number over the raw list, and picks out what the database doesn't
        // know. Those items are kept in the save instead of being mailed.
        for (const LootItem<int>& thing : pack->itemList)
            if (!known.contains(thing.item))
                Owe(thing.item, thing.count);
    }
}

void MerchantInventory::OnInventoryTake(const MarketUid& marketUid)
{
    const Goods* goods = _goodsDataBase.Get(marketUid.Uid());
    if (!goods)
        return;
    const MerchantProduct* owned = Find(goods->Uid());
    // Goods that aren't consumable aren't given again while the player has the product with their
    // uid. Goods without such a product have nothing to be checked against, and are given each
    // time.
    if (goods->Consumable() || !owned || !Has(*owned))
        Give(goods->Reward());
    if (Ref<OfferManager> offers = core::Dependency::Get<OfferManager>())
        offers->WritePurchaseTrigger(goods->Uid(), goods->Price());
}

// ---------------------------------------------------------------- spending

void RestAfterPurchase() { PauseTouches(0.5); }
bool MerchantInventory::Take(const MerchantProduct& product, int quantity)
{
    int count = Count(product);
    // A quantity below 1 is refused, because taking -5 would add 5.
    if (quantity < 1 || count < quantity)
        return false;
    Set(product, count - quantity);
    RestAfterPurchase();
    return true;
}
bool MerchantInventory::Take(const std::vector<Valuable>& valuables)
{
    if (!IsAffordable(valuables))
        return false;
    // Amounts of 0 or less passed the check as nothing, and the single Take refuses them, so they
    // change no count.
    for (const Valuable& valuable : valuables)
        Take(valuable.MerchantProduct, valuable.Amount);
    return true;
}
bool MerchantInventory::IsAffordable(const std::vector<Valuable>& price) const
{
    std::map<std::string_view, int64_t> sums;
    // With 100 in the purse, a price of 60 and 50 of the same product fails: the sum is 60, then
    // 110. Negative amounts count as 0, or they would make room for the others.
    for (const Valuable& valuable : price)
        if ((sums[valuable.MerchantProduct.Uid()] += std::max(valuable.Amount, 0)) > Count(valuable.MerchantProduct))
            return false;
    return true;
}

// ---------------------------------------------------------------- listeners

std::shared_ptr<MerchantInventory::Trigger> MerchantInventory::AddTrigger(const MerchantProduct& product, Handler<const MerchantProduct&, int> callback)
{
    return _triggers.emplace_back(std::make_shared<Trigger>(Trigger{product, callback}));
}
void MerchantInventory::Announce(const MerchantProduct& product, int count)
{
    // Goes through a copy, so that a callback can add or remove triggers. One that is removed
    // meanwhile stays alive, and is still called in this round.
    for (const std::shared_ptr<Trigger>& trigger : std::vector(_triggers))
        if (trigger->Target == product)
            trigger->Callback(product, count);
}

}
