/*
 * Checks how the shop moves money and goods: the purse's counts and triggers, products added
 * beside the catalogue, prices, packs and loot boxes. Purchases for money go through Buy, which
 * lets the test market answer and collects the answer in `answers`, while purchases for coins go
 * straight to the merchant. Both end in the purse or in the mail, where the tests count what came.
 * The market is reset around each test and has started before its body runs.
 */
#include "game/player/numbers/ActorAttributes.h"
#include "game/run/GameSaveInfo.h"
#include "tests/game/shop/Purse.h"

namespace shop {

TEST_F(Purse, CoinsComeAndGo)
{
    const MerchantProduct& coins = Shop().MoneyProduct();
    MerchantInventory& purse = Shop().Inventory();
    std::vector<int> seen;
    // The trigger is told the new count, not the change, so 50 pieces less 20 and then less 30
    // give 50, 30, 0.
    auto trigger = purse.AddTrigger(coins, {&caller, [&](const MerchantProduct&, int count) { seen.push_back(count); }});
    EXPECT_FALSE(purse.Contains(coins));
    Told();
    purse.Give(coins, 50);
    EXPECT_EQ(Told(), "purchases_hc+50 hard_currency=50 ");
    // A negative gift is ignored, so the rows below start from 50: 51 is too much, 0 and -1 are
    // refused, 20 and 30 empty the purse, and then even 1 is too much.
    purse.Give(coins, -3);
    for (auto [count, isPaid] : {std::pair{51, false}, {0, false}, {-1, false}, {20, true}, {30, true}, {1, false}})
        EXPECT_EQ(Shop().TakeCurrency("reset", "perq_list", count), isPaid) << count;
    EXPECT_EQ(seen, (std::vector{50, 30, 0}));
    // The count is 0 here, yet the product stays known to the purse, unlike before the first gift.
    EXPECT_TRUE(purse.Contains(coins));
    purse.RemoveTrigger(trigger);
    purse.Give(coins, INT_MAX);
    purse.Give(coins, 5);
    EXPECT_EQ(Shop().MoneyCount(), INT_MAX) << "it is full, and doesn't turn over";
    EXPECT_EQ(seen.size(), 3u);
    EXPECT_EQ(run::GameSaveInfo::GetInfo().Money, INT_MAX);
}

TEST_F(Purse, ProductsCanBeAddedBesideTheCatalogue)
{
    DynamicProducts products(Shop().Products());
    EXPECT_EQ(&products.Add("token"), &products.Add("token"));
    products.Add(std::string(MerchantProduct::Money));
    EXPECT_EQ(products.Get("money"), &Shop().MoneyProduct()) << "the catalogue's comes first";
    // Adding "token" twice made one product, so one is removed.
    EXPECT_EQ(products.Remove("token"), 1);
    EXPECT_TRUE(!products.Get("token") && !products.Contains("token") && products.Contains("money"));
}

// If the player can't pay the whole price, he pays nothing and gets nothing.
TEST_F(Purse, APriceIsPaidWholeOrNotAtAll)
{
    MerchantProduct coins = Shop().MoneyProduct(), stamps{"stamps"};
    MerchantInventory& purse = Shop().Inventory();
    purse.Set(coins, 50);
    purse.Set(stamps, 1);
    // All rows share one purse, so their order matters. In the first, each 30 would fit into 50
    // but 60 doesn't; in the second the coins suffice and the stamps don't. The third takes 20 +
    // 20 coins and the only stamp, and the empty price takes nothing.
    struct { std::vector<Valuable> price; int coins, stamps; } cases[]{
        {{{coins, 30}, {coins, 30}}, 50, 1},
        {{{coins, 30}, {stamps, 2}}, 50, 1},
        {{{coins, 20}, {stamps, 1}, {coins, 20}}, 10, 0},
        {{}, 10, 0}};
    for (auto& [price, coinsLeft, stampsLeft] : cases)
    {
        bool isPaid = Shop().Merchant().Buy({"x", {{MerchantProduct{"x"}, 1}}, {price}});
        // A row that leaves 50 coins is one that was refused, except that an empty price is always
        // paid.
        EXPECT_EQ(isPaid, price.empty() || coinsLeft != 50) << price.size();
        EXPECT_EQ(purse.Count(coins), coinsLeft);
        EXPECT_EQ(purse.Count(stamps), stampsLeft);
    }
    // Two of the four rows were paid, and each gave one piece.
    EXPECT_EQ(purse.Count(MerchantProduct{"x"}), 2);
}

// Every pack of the game, for coins and for money: what it shows lies in the mail or in the purse, and the next run still has it.
TEST_F(Purse, EachPackComes)
{
    auto settingsOf = [](const std::string& uid) { return Settings<ShopCellSettings>("/shop/" + uid); };
    auto check = [&](const std::string& uid, int coinsBefore) {
        SCOPED_TRACE(uid);
        Ref<ShopCellSettings> settings = settingsOf(uid);
        ASSERT_TRUE(settings);
        Things expected;
        int coins = 0;
        // A loot box comes to the mail unopened, as its own item, so its contents are not expected
        // there.
        if (auto* box = dynamic_cast<const LootboxSettings*>(settings.Get()))
            expected[box->lootboxItem] = box->count;
        else
            for (const player::Ingredient& thing : settings->GetItemList())
                (thing.Item->GetId() == 50008 ? coins : expected[thing.Item->GetId()]) += thing.Count;
        // The whole mail is compared, so a surplus thing fails too. That is why the loops empty
        // the mail after each pack.
        EXPECT_EQ(Mail(), expected);
        EXPECT_EQ(Shop().MoneyCount() - coinsBefore, coins);
    };
    for (const Goods& goods : Shop().PurchasesReal().All())
    {
        int before = Shop().MoneyCount();
        Buy(goods.Uid().c_str());
        check(goods.Uid(), before);
        EXPECT_EQ(settingsOf(goods.Uid())->GetRealCost(), Format("{0:f2} $", goods.Price()));
        EmptyMail();
    }
    EXPECT_EQ(answers, std::vector(Shop().PurchasesReal().All().size(), Response::Ok));
    for (const MerchantPurchase& purchase : Shop().PurchasesVirtual().All())
    {
        // With exactly the price in the purse the first purchase leaves 0, which is the former
        // count that `check` is given below, and the second purchase can't be paid.
        Shop().Inventory().Set(Shop().MoneyProduct(), purchase.Price());
        EXPECT_TRUE(Shop().Merchant().Buy(purchase.Uid()));
        EXPECT_FALSE(Shop().Merchant().Buy(purchase.Uid()));
        check(purchase.Uid(), 0);
        EXPECT_EQ(settingsOf(purchase.Uid())->GetCurrencyCost(), ToText(purchase.Price()));
        EmptyMail();
    }
    Buy("hunter");
    Buy("coins-2");
    Things mail = Mail();
    int coins = Shop().MoneyCount();
    Continue();
    EXPECT_EQ(Mail(), mail);
    EXPECT_EQ(Shop().MoneyCount(), coins);
}

TEST_F(Purse, BoxesHoldWhatTheyShow)
{
    for (const char* uid : {"supply-crate", "sealed-crate"})
    {
        SCOPED_TRACE(uid);
        Ref<LootboxSettings> box = Settings<LootboxPresets>("/shop/boxes")->GetLootbox(uid);
        ASSERT_TRUE(box);
        EXPECT_EQ(dynamic_cast<const config::SpecialModel&>(box->LootItem()).lootbox, box);
        std::set<int> shown, seen;
        for (const player::Ingredient& thing : box->GetItemList())
            EXPECT_TRUE(shown.insert(thing.Item->GetId()).second) << "it shows each thing once";
        for (int i = 0; i < 300; i++)
        {
            // No two draws happen at the same device time.
            SetDeviceTime(DeviceTime() + TimeSpan::FromMilliseconds(1));
            auto loot = box->GetLoot();
            EXPECT_EQ(int(loot.size()), box->slots);
            for (const auto& thing : loot)
                seen.insert(thing.item->id);
        }
        // Equality works both ways: nothing comes that isn't shown, and within 300 draws
        // everything shown has come.
        EXPECT_EQ(seen, shown);
    }
    LootboxSettings box;
    box.slots = 3;
    box.lootList = {{0, 2, {{20010, 1, 1}}}, {0, 1, {{20020, 1, 1}}}};
    // These two rows don't suffice for three slots, and the draw throws instead of returning fewer
    // things.
    EXPECT_THROW(box.GetLoot(), std::out_of_range);
    box.lootList.push_back({2, 2, {{20020, 1, 1}, {20030, 0, 1}}});
    std::vector<int> ids;
    for (const auto& thing : box.GetLoot())
        ids.push_back(thing.item->id);
    EXPECT_EQ(ids, (std::vector{20010, 20010, 20020}));
}

}
