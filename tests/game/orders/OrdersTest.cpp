/*
 * Takes orders through their whole course against the running game and its save: cells that accept
 * what a receipt asks for, work that needs time, rewards, replacement by another order, and
 * restarts. The fixture finds an order by its asker's identity and fills its cells; the tests then
 * compare status, cells, mail and purse with the row in the Collectable table. Continue() goes
 * through another start of the game, while GoOn() moves the clock within the same one, so orders
 * are fetched anew after Continue(). The last test leaves the choice of steps to RandomOrders and
 * judges its totals.
 */
#include "game/config/balance/DataBase.h"
#include "game/core/tools/RangeList.h"
#include "game/orders/Collectable.h"
#include "game/orders/ModelProvider.h"
#include "game/save/tables/CollectableDb.h"
#include "tests/game/orders/RandomOrders.h"
#include "tests/game/player/Held.h"
#include "tests/game/player/Life.h"
#include <random>

namespace orders {

using namespace places;
using player::ContainerModel;
using player::ContainerType;
using player::Ingredient;
using Status = CollectableStatus;

class Orders : public player::Life
{
protected:
    static constexpr int Branch = 20010, Log = 20040, Radio = 200001, Gate = 200002, Trades = 200301, Lift = 200101;
    // googletest builds a new fixture object for each test, so each one asks under an identity of
    // its own.
    const Guid asker = Guid::New();

    // The flag has to be set before the base class sets up the game, or it would come too late for
    // it.
    void SetUp() override
    {
        hasPurse = true;
        Life::SetUp();
    }
    static CollectableManager& All() { return The<CollectableManager>(); }
    // The id counts while the asker has no order yet; afterwards the identity alone finds it.
    // AnOnlyOfferBeginsAnew relies on that: it starts Order(Trades) and then says plain Order(),
    // although the default is Radio.
    ICollectable& Order(int id = Radio) { return *All().GetCollectable(asker, id); }
    static ContainerModel& CellsOf(const ICollectable& order) { return order.GetContainer().GetContainer(); }
    // The pair is copied out of the receipt on purpose: InstantiateItem lowers the count it is
    // given to what found no room, and the model's own numbers must stay as they are.
    static void Fill(const ICollectable& order)
    {
        for (auto [item, count] : order.GetModel().GetReceipt())
            CellsOf(order).InstantiateItem(*item, count);
    }
    static const player::ItemAsset& Thing(int id) { return *Items().Items().at(id); }
    // Three cells with the goods in the first, which leaves cells 1 and 2 free as targets for
    // moves.
    ContainerModel& Chest(int item, int count, float durability = 1)
    {
        auto& chest = Player().Inventory().PermanentRepository().AddContainer<ContainerModel>(3, ContainerType::Storage);
        chest.InstantiateItem(0, Thing(item), count, durability);
        return chest;
    }
    std::string Mail() { return Held(Player().Inventory().Mail()); }
    // Its row: model, status and repeats.
    std::string Row(const Guid& uuid)
    {
        // group_concat puts commas between rows, so a second row for the same asker would also
        // break the comparison. In the texts compared below, status 0 is None, 1 Started, 2
        // Processed, 3 PendingComplete and 4 Completed.
        return Saved<std::string>(Format("SELECT group_concat(ReceiptId || ' ' || Status || ' ' || Count) FROM Collectable WHERE UUID = '{0}'", uuid.ToText()));
    }
    void GoOn(double seconds)
    {
        SetDeviceTime(DeviceTime() + TimeSpan::FromSeconds(seconds));
        Pass(2);
    }
};

// ---------------------------------------------------------------- cells

TEST_F(Orders, ACellTakesWhatItsLineAsksFor)
{
    constexpr int Pick = 30060;
    // The case with durability 0.8 would prove nothing for a thing that can't wear.
    ASSERT_TRUE(Thing(Pick).IsBreackable());
    // In moved, -1 stands for a refusal. The field left is what remains in the chest, in the form
    // that Held() writes: id, x, amount and a space.
    struct Case { const char* what; int asked, wanted; bool isOverflow, isTake; int offered, count; float durability; int moved; const char* left; };
    static constexpr Case cases[]{
        {"no more than it asks for", Branch, 12, false, true, Branch, 20, 1, 12, "20010x8 "},
        {"all of it", Branch, 12, true, true, Branch, 20, 1, 20, ""},
        {"nothing else", Branch, 12, false, true, Log, 20, 1, -1, "20040x20 "},
        {"a whole tool", Pick, 1, false, true, Pick, 1, 1, 1, ""},
        {"no worn tool", Pick, 1, false, true, Pick, 1, 0.8f, -1, "30060x1 "}};
    for (const Case& c : cases)
    {
        auto& cells = Player().Inventory().PermanentRepository().AddContainer<CollectableContainer>(10, ContainerType::Collectable);
        cells.Initialize({{&Thing(c.asked), c.wanted}}, c.isOverflow, c.isTake);
        ContainerModel& chest = Chest(c.offered, c.count, c.durability);
        // A refused swap must also leave the chest untouched, since the same pile is offered to
        // the right cell next.
        EXPECT_EQ(cells.Swap(1, chest, 0), -1) << "there is no second line";
        // Asked before the real swap, because that one takes the pile away.
        EXPECT_EQ(cells.CanSwap(0, chest, 0), c.moved > 0) << c.what;
        // With 12 asked for and 20 offered, a line without overflow moves 12 and leaves 8; with
        // overflow it moves the whole 20.
        EXPECT_EQ(cells.Swap(0, chest, 0), c.moved) << c.what;
        EXPECT_EQ(Held(chest), c.left) << c.what;
        // A refusal gives -1, which is below the wanted amount, so the same comparison also covers
        // the cases that must stay incomplete.
        EXPECT_EQ(cells.IsComplete(), c.moved >= c.wanted) << c.what;
        EXPECT_FALSE(cells.IsSpaceContains(Thing(Log), 1));
    }
}
TEST_F(Orders, AFullLineStaysWhenNothingIsGivenBack)
{
    auto& cells = Player().Inventory().PermanentRepository().AddContainer<CollectableContainer>(10, ContainerType::Collectable);
    // The last argument is false here: what fills its line can't be taken out again.
    cells.Initialize({{&Thing(Branch), 12}}, false, false);
    ContainerModel& chest = Chest(Branch, 20);
    // Moves the 20 branches from cell 0 to cell 1, so that cell 0 is free for what comes back.
    chest.Swap(1, chest, 0);
    cells.InstantiateItem(0, Thing(Branch), 5);
    // 5 of 12 is an unfinished line, and such a line still gives its things back.
    EXPECT_EQ(chest.Swap(0, cells, 0), 5) << "it can still be corrected";
    cells.Swap(0, chest, 1);
    // Cell 2 of the chest is empty, so the 0 comes from the full line and not from a lack of room.
    EXPECT_EQ(chest.Swap(2, cells, 0), 0);
    EXPECT_EQ(Held(cells), "20010x12 ");
    cells.SpendReceipt();
    EXPECT_TRUE(cells.IsClear());
}

// ---------------------------------------------------------------- the life of an order

TEST_F(Orders, WorkGoesOnWhileTheGameIsClosed)
{
    Order().Start();
    Fill(Order());
    const std::string held = Held(CellsOf(Order()));
    // The absence of 50 seconds below must end while the work is still going on.
    ASSERT_GT(Order().GetModel().GetProcessTime(), TimeSpan::FromSeconds(60));
    Order().Process();
    EXPECT_EQ(Row(asker), "200001 2 1");

    Continue(50);
    EXPECT_EQ(Order().GetStatus(), Status::Processed);
    EXPECT_EQ(Held(CellsOf(Order())), held);
    // Process time less the rest of the timer is the time worked, which has to match the 50
    // seconds of absence; one second is allowed for the start itself.
    EXPECT_NEAR((Order().GetModel().GetProcessTime() - Order().GetProcessTimer()->LoopRest()).TotalSeconds(), 50, 1);

    Continue(3600);
    EXPECT_EQ(Order().GetStatus(), Status::PendingComplete);
    EXPECT_FALSE(Order().GetProcessTimer());
    EXPECT_EQ(Row(asker), "200001 3 1");
    // A further start without any absence must not move the finished work on or begin it again.
    Continue();
    EXPECT_EQ(Order().GetStatus(), Status::PendingComplete);
}
TEST_F(Orders, OnceTheWorkBeginsNothingComesOut)
{
    Order(Gate).Start();
    Fill(Order(Gate));
    ContainerModel& cells = CellsOf(Order(Gate));
    const std::string held = Held(cells);
    // Tries to move the first cell into the player's own things; whether it worked shows in
    // Held(cells).
    auto take = [&] { Player().Inventory().SwapInto(cells, *cells[0], false, false); };
    // This first attempt has to succeed, otherwise the later ones would pass without proving
    // anything.
    take();
    EXPECT_NE(Held(cells), held) << "until then it does";
    // Puts back what was just taken, as the work is to begin with full cells.
    Fill(Order(Gate));
    Order(Gate).Process();
    take();
    EXPECT_EQ(Held(cells), held);
    GoOn(3600);
    EXPECT_EQ(Order(Gate).GetStatus(), Status::PendingComplete);
    take();
    EXPECT_EQ(Held(cells), held);
}
TEST_F(Orders, ATradeCanBeMadeThreeTimes)
{
    constexpr int fibreForFood = 200301;
    std::string story;
    Mortal me;
    // The listener is registered under me, which is declared after story and therefore destroyed
    // before it.
    All().OnCollectableChange.Add({&me, [&](ICollectable& order) { story += Format("{0}{1} ", order.GetStatus(), order.GetRepeats()); }});
    Order(fibreForFood).Start();
    // The second Start() must be silent: the story below has a single Started3.
    Order(fibreForFood).Start();
    // This hour has to show in the life timer at the end, where less than 3.1 hours may be left.
    GoOn(3600);
    const auto* goods = dynamic_cast<const ItemAction*>(Order(fibreForFood).GetModel().GetActions()[0].get());
    ASSERT_TRUE(goods);
    const auto [food, count] = goods->GetResult().at(0);
    for (int i = 1; i <= 3; i++)
    {
        Fill(Order(fibreForFood));
        Order(fibreForFood).Complete();
        EXPECT_TRUE(Order(fibreForFood).GetContainer().IsClear());
        // The reward can lie in several piles, so they are added up by item. The mail isn't
        // emptied between rounds: a reward of 2 would give 2, 4 and then 6.
        int mailed = 0;
        for (const player::ItemPtr& item : Player().Inventory().Mail().GetItems())
            mailed += &item->ItemAsset() == food ? item->Amount() : 0;
        EXPECT_EQ(mailed, count * i);
    }
    // One entry for the start and one for each completion; the repeats go down 3, 2, 1, 0, and the
    // status changes with the last one.
    EXPECT_EQ(story, "Started3 Started2 Started1 Completed0 ");
    EXPECT_EQ(Row(asker), "200301 4 0");
    EXPECT_LT(Order(fibreForFood).GetLifeTimer()->LoopRest().TotalHours(), 3.1) << "filling it gives no more time";
    Continue();
    EXPECT_EQ(Order(fibreForFood).GetStatus(), Status::Completed);
    EXPECT_TRUE(Order(fibreForFood).GetLifeTimer());
    GoOn(4 * 3600);
    Continue();
    EXPECT_FALSE(Order(fibreForFood).GetLifeTimer()) << "a trader who is sold out asks for something else then, also after another start";
}

// ---------------------------------------------------------------- rewards

TEST_F(Orders, EveryRewardIsGivenOnce)
{
    config::CollectableModel data;
    data.repeatCount = 1;
    using config::ActionType;
    // Six entries give five actions. Of the money, "7" and " +5 " count, blanks and sign included,
    // while "much" adds nothing, hence 12 in the end.
    data.Rewards = {{ActionType::Money, "7"}, {ActionType(9), "1"}, {ActionType::Items, "999999"}, {ActionType::HomeBuild, "radio"}, {ActionType::Money, " +5 "}, {ActionType::Money, "much"}};
    Model model(data, {});
    EXPECT_EQ(model.GetActions().size(), 5u);
    // Built by hand with one repeat left, so a single Complete() finishes it. The entries that
    // can't be carried out mustn't keep the others from being given.
    Collectable order(asker, Guid::New(), Status::Started, model, 1, {});
    const int before = The<shop::Store>().MoneyCount();
    LogCapture log;
    order.Complete();
    EXPECT_TRUE(log.Has("doesn't say which"));
    EXPECT_EQ(The<shop::Store>().MoneyCount(), before + 12);
    EXPECT_EQ(order.GetStatus(), Status::Completed);
}
TEST_F(Orders, CoinsGoIntoThePurseAndThingsIntoTheMail)
{
    config::ReceiptModel goods;
    // Coins are recognised by their model and not by a fixed id, as ItemAction has to tell them
    // from other things.
    auto coins = std::ranges::find_if(Items().Items(), [](const auto& entry) {
        auto* special = dynamic_cast<const config::SpecialModel*>(entry.second->GetModel());
        return special && special->specialType == config::SpecialTypes::Money;
    });
    ASSERT_NE(coins, Items().Items().end());
    goods.resources = {{coins->first, 50}, {Branch, 3}};
    ItemAction action;
    action.Data = &goods;
    const int before = The<shop::Store>().MoneyCount();
    const std::string mailed = Mail();
    action.Complete(nullptr);
    EXPECT_EQ(The<shop::Store>().MoneyCount(), before + 50);
    EXPECT_EQ(Mail(), mailed + "20010x3 ");
}

// ---------------------------------------------------------------- another one takes its place

TEST_F(Orders, WhatAFormerOfferHeldComesByMail)
{
    Order(Trades).Start();
    const Guid container = Order(Trades).GetContainer().GetUuid();
    // A copy, because the model it comes from belongs to the order that is about to be replaced.
    const Ingredient line = Order(Trades).GetModel().GetReceipt()[0];
    CellsOf(Order(Trades)).InstantiateItem(0, *line.Item, 7);
    const std::string mailed = Mail();
    int changes = 0;
    Mortal me;
    // Added after Start(), so it would count changes caused by the replacement alone.
    All().OnCollectableChange.Add({&me, [&](ICollectable&) { changes++; }});

    // former is initialised before next, which already uses it. Afterwards the same asker leads to
    // the new order, which keeps the container's identity but none of its contents.
    Ref<ICollectable> former = Order(Trades), next = All().GetNextByMass(*former, Trades);
    EXPECT_EQ(next.Get(), &Order(Trades));
    EXPECT_EQ(next->GetStatus(), Status::None);
    EXPECT_EQ(changes, 0);
    EXPECT_EQ(Mail(), mailed + Format("{0}x7 ", line.Item->GetId()));
    EXPECT_TRUE(next->GetContainer().IsClear());
    EXPECT_EQ(next->GetContainer().GetUuid(), container);
    EXPECT_EQ(Row(asker), Format("{0} 0 3", next->GetModel().GetId()));
    // The former order is still there right after the replacement and is gone once a frame has
    // run.
    RunFrame(0.02f);
    EXPECT_FALSE(former);
}
TEST_F(Orders, WhereNothingFollowsThePresentOneStays)
{
    Order().Start();
    Fill(Order());
    LogCapture log;
    EXPECT_EQ(All().GetNext(Order()).Get(), &Order());
    EXPECT_TRUE(log.Lines().empty()) << "the last night is no error";
    EXPECT_TRUE(Order().GetContainer().IsComplete());
    // A new asker with 999 as third argument still gets the model of the given id.
    EXPECT_EQ(All().GetCollectable(Guid::New(), Lift, 999)->GetModel().GetId(), Lift);
}
TEST_F(Orders, AnOnlyOfferBeginsAnew)
{
    constexpr int family = 1;                            // has no orders of its own
    // Three rounds, one for each repeat. Nothing needs to be fetched by id here, since the asker
    // already has his order.
    for (Order(Trades).Start(); Order().GetStatus() != Status::Completed; Order().Complete())
        Fill(Order());
    EXPECT_TRUE(All().HasOther(Order(), Trades));
    EXPECT_FALSE(All().HasOther(Order(), family));
    // Without a candidate the same model comes back, with its repeats at 3 again instead of 0.
    Ref<ICollectable> next = All().GetNextByMass(Order(), family);
    next->Start();
    EXPECT_EQ(Row(asker), Format("{0} 1 3", Trades));
}
TEST_F(Orders, TheNextIsDrawnByWeight)
{
    config::ElementList<config::CollectableModel> sources;
    // These become ids 1 to 5. The first three belong to base 1, the last two to base 2.
    for (int mass : {1, 0, 3, 2, 2})
    {
        config::CollectableModel& model = sources.Add();
        model.id = int(sources.size());
        model.baseCollectable = model.id > 3 ? 2 : 1;
        model.mass = mass;
    }
    ModelProvider models(sources, {});
    std::map<int, int> drawn;
    for (int i = 0; i < 200; i++)
    {
        SetDeviceTime(DeviceTime() + TimeSpan::FromSeconds(0.37));
        // Model 1 is the present one and model 2 has weight 0, which leaves 3 as the one possible
        // result.
        EXPECT_EQ(models.GetNextByMass(*models.GetModel(1), 1)->GetId(), 3) << "the second weighs nothing";
        drawn[models.GetNextByMass(*models.GetModel(1), 2)->GetId()]++;
    }
    // Equal weights let 100 of 200 be expected for each, with a standard deviation of about 7, so
    // chance practically doesn't reach 50.
    EXPECT_GT(drawn[4], 50);
    EXPECT_GT(drawn[5], 50);
}

// ---------------------------------------------------------------- the save

TEST_F(Orders, AnOrderThatTheGameNoLongerKnowsStopsNothing)
{
    const Guid other = Guid::New(), container = Guid::New();
    All().GetCollectable(other, Gate)->Start();
    // The container gets a known identity, so that the record written next can point to it.
    Player().Inventory().PermanentRepository().AddContainer<CollectableContainer>(container, 10, ContainerType::Collectable).InstantiateItem(0, Thing(Branch), 9);
    save::CollectableDb::AddRecord(asker, container, 299999, int(Status::Started), 2);
    {
        LogCapture log;
        Continue();
        EXPECT_TRUE(log.Has("299999"));
    }
    EXPECT_EQ(All().GetCollectableStatus(Gate), Status::Started) << "the others are there";
    EXPECT_EQ(Row(asker), "299999 1 2");
    // An empty receipt could pass for a fulfilled one; it must not, or the unknown order could be
    // completed.
    EXPECT_FALSE(All().GetCollectable(asker, 299999)->GetContainer().IsComplete()) << "it asks for nothing, and is never filled";

    const std::string mailed = Mail();
    Order(Trades).Start();                               // somebody still asks under that identity
    // The 9 branches were held for the unknown order and come by mail once a known one takes its
    // place.
    EXPECT_EQ(Mail(), mailed + "20010x9 ");
    EXPECT_EQ(Row(asker), "200301 1 3");
}
TEST_F(Orders, NothingIsEverLostOrDoubled)
{
    // A new seed at each run, unless SEED gives one. A failure prints its seed, with which the
    // same run can be repeated.
    int seed = int(std::random_device()());
    if (const char* given = getenv("SEED"))
        seed = atoi(given);
    RandomOrders orders(*this, seed);
    orders.Play(700);
    // Guards against a run that finds no fault because hardly an order was completed.
    EXPECT_GT(orders.completed, 10);
    EXPECT_TRUE(orders.faults.empty() && orders.lost + orders.doubled == 0)
        << "SEED=" << seed << ": " << orders.lost << " lost, " << orders.doubled << " doubled\n" << Join(orders.faults, "\n");
}

}
