/*
 * Tests that a purchase gives its goods once and is then confirmed to the store, whatever goes
 * wrong in between. Purse supplies the shop, a market whose outcome and delay can be set, and the
 * list of answers. Pending shows the purchases the store hasn't had confirmed, so a test looks at
 * two things: what the player has and what is still pending. Continue plays a restart, while End
 * and Begin allow files to be changed between two runs.
 */
#include "engine/frame/Task.h"
#include "tests/game/shop/Purse.h"

namespace shop {

using Outcome = PurchasesStandIn::Outcome;

TEST_F(Purse, TheMarketAnswers)
{
    // A deferred purchase answers Deferred, but its 30 coins still arrive. Never leaves the
    // purchase of coins-1 open, which the next step after the loop needs.
    struct { Outcome outcome; std::vector<Response> answers; int coins; } cases[]{
        {Outcome::Bought, {Response::Ok}, 30},
        {Outcome::Failed, {Response::Failed}, 0},
        {Outcome::Deferred, {Response::Deferred}, 30},
        {Outcome::Never, {}, 0}};
    for (auto& [outcome, expected, coins] : cases)
    {
        SCOPED_TRACE(int(outcome));
        // The coins add up over the cases, so the difference is what counts.
        int before = Shop().MoneyCount();
        answers.clear();
        Market().outcome = outcome;
        Buy("coins-1");
        EXPECT_EQ(answers, expected);
        EXPECT_EQ(Shop().MoneyCount() - before, coins);
    }
    Market().outcome = Outcome::Bought;
    answers.clear();
    Buy("coins-1");
    EXPECT_TRUE(answers.empty()) << "the purchase before it is still open";
    Pay("coins-2");
    Buy("coins-2");
    EXPECT_EQ(answers, std::vector{Response::Ok}) << "one payment, one answer";

    answers.clear();
    {
        // The full disk has to end with this block, so that the second attempt can be noted down.
        // Both answers stay in the list: first Failed, then Ok.
        LogCapture log;
        FullDisk disk;
        Buy("coins-3");
    }
    Buy("coins-3");
    EXPECT_EQ(answers, (std::vector{Response::Failed, Response::Ok})) << "the store could note nothing down, and then it could";

    Market().isAvailable = false;
    Continue();
    Pass(0.1, 0.02f);
    answers.clear();
    Buy("coins-1");
    EXPECT_EQ(answers, std::vector{Response::InternalError});
    // A price can be shown even while the market isn't available.
    EXPECT_EQ(Shop().Market().Price(*Shop().PurchasesReal().Get("coins-1")), "0.99$");
}

TEST_F(Purse, TheFirstPaymentIsTold)
{
    // Empties what has been told so far, so that the search below sees this purchase alone.
    Told();
    Buy("coins-4");
    EXPECT_NE(Told().find("first_date_pay=05.04.2031 0:00 first_pay=5 purchases_amount+1 purchases_usd+5 last_date_pay=05.04.2031 0:00 last_pay=5 "), std::string::npos);
    Buy("coins-4");
    // The second payment must not be told as a first one again.
    EXPECT_EQ(Told().find("first_pay"), std::string::npos);
}

TEST_F(Purse, AnAnswerThatComesAfterTheGameHasEndedIsHeardAtTheNextStart)
{
    Market().delay = 5;
    Pay("coins-1");
    // The delay applies to the payment made before; from here on the market answers at once.
    Market().delay = 0;
    // The first start brings the 30 coins and the second must not bring them again.
    for (int start = 0; start < 2; start++)
    {
        Continue();
        Pass(3);
        EXPECT_EQ(Shop().MoneyCount(), 30);
        EXPECT_EQ(Pending(), R"({"paid":[],"owned":[]})");
    }
}

// For a while, the save or its copy can't be written, the game is killed, or the save is damaged. In whatever order that happens, the player must get what he has
// paid for, and only once.
TEST_F(Purse, WhatIsPaidForOutlastsEverything)
{
    // The order must match the words in the array below, which is indexed by the step.
    enum Step { Full, Room, Pay, Wait };
    std::vector<Step> steps{Full, Room, Pay, Wait};
    auto live = [&](std::span<const Step> steps, bool isCopyAlone, bool isSpoilt) {
        std::string story = Format("{0}{1}:", isCopyAlone ? "no copy, " : "", isSpoilt ? "spoilt" : "killed");
        LogCapture log;
        End();
        // Each story starts from an empty folder, so that nothing of the one before can help it or
        // harm it.
        std::filesystem::remove_all(folder);
        StartAnew();
        Pass(0.1, 0.02f);
        // A copy of the save must exist before the steps begin, since a spoilt save needs
        // something to fall back on. The workers are awaited so that it is finished.
        Save().KeepCopy();
        WaitForWorkers();
        int coins = 0;
        std::optional<FullDisk> disk;
        // A directory of this name keeps a file of the same name from being written. So the copy
        // fails while the save itself can still be stored.
        const std::string inTheWay = path + ".last.new";
        for (Step step : steps)
        {
            story += std::array{" full", " room", " pay", " wait"}[step];
            switch (step)
            {
            case Full:
                if (isCopyAlone)
                    std::filesystem::create_directory(inTheWay);
                else
                    disk.emplace(8192);                  // the store's own notes still fit
                break;
            case Room:
                // Undoes either kind of trouble; resetting an empty disk and removing a missing
                // directory do nothing.
                disk.reset();
                std::filesystem::remove(inTheWay);
                break;
            case Pay: Buy("coins-1"), coins = 30; break;
            case Wait: Pass(4); break;
            }
        }
        // Both hindrances go before the folder is copied, or the copy would fail for lack of room
        // or take the directory along.
        disk.reset();
        SCOPED_TRACE(story);
        const std::string killed = folder + "-killed";
        std::filesystem::remove(inTheWay);
        // This is how the game gets killed: the folder is copied while it still runs, and the copy
        // replaces whatever End has written on its way out.
        std::filesystem::copy(folder, killed);
        End();
        std::filesystem::remove_all(folder);
        std::filesystem::rename(killed, folder);
        if (isSpoilt)
            std::filesystem::resize_file(path, 5000);
        Begin();
        Pass(3);
        // Without a Pay step coins is 0, so the same check also finds goods that nobody has paid
        // for.
        EXPECT_EQ(Shop().MoneyCount(), coins);
        EXPECT_EQ(Pending().find("coins_1"), std::string::npos) << "the store hears of it";
    };
    // The beginnings of all 24 orders, with repetitions dropped by the set, are 4 + 12 + 24 + 24 =
    // 64 stories. Each is lived four times, 256 in all. The steps must begin in ascending order,
    // or next_permutation would stop before it has gone through them all.
    std::set<std::vector<Step>> stories;
    do
        for (auto end = steps.begin() + 1; end <= steps.end(); ++end)
            stories.emplace(steps.begin(), end);
    while (std::ranges::next_permutation(steps).found);
    for (const std::vector<Step>& story : stories)
        for (int how = 0; how < 4; how++)
            live(story, how & 1, how & 2);
}

// The goods are given in the last frame of the old game, whose writes are dropped.
TEST_F(Purse, ANewGameGetsWhatTheOldOneCouldNotWrite)
{
    bool isOver = false;
    // The first time goods are taken, the save stops writing and drops what it is given. The
    // exchange lets the second delivery, in the new game, be written as usual.
    Shop().Market().OnInventoryTake.Add({&caller, [&](const MarketUid&) {
        if (!std::exchange(isOver, true))
            Save().Rest(save::DataBaseManager::Waiting::Drop);
    }});
    Buy("coins-1");
    EXPECT_NE(Pending().find("coins_1"), std::string::npos) << "it isn't confirmed";
    Save().Wake();
    Data().Clear();
    EXPECT_EQ(Shop().MoneyCount(), 0);
    Player().InitPlayerData();
    // The purchase was still pending, so the new game gets its 30 coins and the store is then
    // told.
    Pass(3);
    EXPECT_EQ(Shop().MoneyCount(), 30);
    EXPECT_EQ(Pending(), R"({"paid":[],"owned":[]})");
}

TEST_F(Purse, WhatTheGamesDataLacksComesOnceItIsThereAgain)
{
    for (auto [pack, id] : {std::pair("hunter", 30221), {"supply-crate", 50021}})
    {
        // The item is taken out of the game's data for a while and put back from the copy. The
        // payment is answered with Ok nevertheless, and the goods wait.
        auto& things = const_cast<player::ItemsDatabase::Assets<player::ItemAsset>&>(Items().Items());
        const auto all = things;
        things.erase(id);
        answers.clear();
        Buy(pack);
        EXPECT_EQ(answers, std::vector{Response::Ok});
        EXPECT_FALSE(Mail().contains(id));
        things = all;
        // The first start puts the item in the mail; the second shows that it isn't sent twice.
        for (int start = 0; start < 2; start++)
        {
            Continue();
            Pass(0.1, 0.02f);
            EXPECT_EQ(Mail()[id], 1) << pack;
        }
    }
}

TEST_F(Purse, TheStoreIsToldAgainWhatTheSaveHasAlready)
{
    End();
    // Three cases: receipt a is noted in the save already, b is new and brings 65 coins, and c
    // belongs to a product that the game doesn't know. The game has to be ended before this, so
    // that it reads the file when it begins.
    DataFolder().Write("purchases.json", R"({"paid":[{"id":"coins_1","receipt":"a"},{"id":"coins_2","receipt":"b"},{"id":"long-gone","receipt":"c"}]})");
    Save().ExecuteCommandImmediate(R"(INSERT INTO Player VALUES ('market_receipts', '["a"]'))");
    LogCapture log(LogLevel::Error);
    Begin();
    Pass(2);
    EXPECT_EQ(Shop().MoneyCount(), 65) << "the second one alone is new";
    EXPECT_EQ(Pending(), R"({"paid":[{"id":"long-gone","receipt":"c"}],"owned":[]})") << "what the game doesn't know waits for one that does";
    // Once the store has confirmed a purchase, its receipt needn't be remembered any longer.
    EXPECT_EQ(Data().GetString("market_receipts"), "[]");
}

// Some things are bought once, and owned for good.
TEST_F(Purse, WhatIsOwnedIsNotGivenTwice)
{
    MerchantProduct coins = Shop().MoneyProduct(), map{"map"};
    MerchantProducts products;
    products._list = {coins, map};
    GoodsDataBase goods;
    // The pack holds one map, which can be owned once, and 10 coins.
    goods._list = {{"map", false, 4.5f, {{map, 1}, {coins, 10}}}};
    MarketUidsDataBase uids;
    uids._list = {{"map", {{"map", MarketPlatform::Android}}, 4.5f}};
    std::vector<Ref<ShopCellSettings>> cells;
    MarketController market(uids, std::make_unique<MockStoreProvider>());
    MerchantInventory purse(products, Data(), goods, market, cells);
    market.Initialize();
    for (int i = 0; i < 2; i++)
    {
        bool isAnswered = false;
        market.Buy(goods._list[0], {&caller, [&](const Goods&, Response response) { isAnswered = response == Response::Ok; }});
        EXPECT_TRUE(isAnswered);
        // The second purchase is answered with Ok and noted in the history, but the pack gives
        // nothing more: the coins stay at 10.
        EXPECT_EQ(purse.Count(coins), 10);
    }
    EXPECT_EQ(Data().GetObject<std::vector<PurchaseHistory>>(OM::PURCHASE_LIST).size(), 2u);
    EXPECT_EQ(market.LocalizedCurrency(goods._list[0]), "₪");
}

}
