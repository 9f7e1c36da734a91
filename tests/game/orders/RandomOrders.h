/*
 * Plays random steps on seven askers' orders and keeps its own account of how many pieces and
 * coins must exist. A step adds to or subtracts from expected what it creates or uses up; mere
 * moves between containers change nothing there. After each step Check() counts the real contents
 * of the repository and the purse and notes the differences as lost or doubled. Orders and the
 * chest are looked up by identity each time, because Restart() ends the game and begins it again
 * in the middle of a run.
 */
#pragma once
#include "engine/base/Text.h"
#include "game/orders/CollectableActions.h"
#include "game/player/containers/IItemsRepository.h"
#include "tests/game/player/AnyRow.h"
#include "tests/game/player/Living.h"
#include <map>

// Hands in, takes back, works, completes, draws new offers and restarts at random, and counts along what has to be there. Every step is checked.
class RandomOrders
{
public:
    // The player needs a purse.
    RandomOrders(player::Living& life, int seed) : life(life), random(seed)
    {
        // The game's shared generator starts from the same seed, so that its own draws repeat as
        // well. It is a copy; from here on the two run independently.
        SharedRandom() = random;
        chest = Things().PermanentRepository().AddContainer<Container>(40, player::ContainerType::Storage).UUID();
        for (int family : {trades, trades, trades, lift, radio, gate, gate})
            Add(family);
        // The account begins with what is there after the setup, so the player's first belongings
        // don't count as doubled.
        expected = Found();
    }

    int lost = 0, doubled = 0;              // pieces
    int completed = 0;                      // orders
    std::vector<std::string> faults;        // the first few

    void Play(int steps)
    {
        // The weights add up to 80: a quarter of the steps hand something in, and a restart comes
        // about once in 80 steps, so some nine times in a run of 700.
        static constexpr struct { int weight; const char* name; void (RandomOrders::*run)(); } kinds[]{
            {20, "hand in", &RandomOrders::HandIn}, {8, "fill", &RandomOrders::Fill}, {14, "take back", &RandomOrders::TakeBack}, {8, "process", &RandomOrders::Process},
            {8, "wait", &RandomOrders::Wait}, {16, "complete", &RandomOrders::Complete}, {5, "another", &RandomOrders::Another}, {1, "restart", &RandomOrders::Restart}};
        for (int i = 0; i < steps; i++)
        {
            const auto& kind = AnyRow(kinds, random);
            // Set before the step runs, because Restart() can report a fault itself.
            step = Format("step {0}, {1}", ++count, kind.name);
            (this->*kind.run)();
            Check();
        }
    }

private:
    using Container = player::ContainerModel;
    using Status = orders::CollectableStatus;
    using Order = orders::ICollectable;
    // Coins is no item but a key of its own for the purse, in the same maps as the things.
    static constexpr int trades = 200301, lift = 200101, radio = 200001, gate = 200002, Coins = -1;
    struct Asker { Guid uuid; int family; };

    player::Inventory& Things() { return life.Player().Inventory(); }
    static orders::CollectableManager& Orders() { return The<orders::CollectableManager>(); }
    Container& Chest() { return *Things().PermanentRepository().GetContainer<Container>(chest); }
    void Add(int family)
    {
        askers.push_back({Guid::New(), family});
        Orders().GetCollectable(askers.back().uuid, family)->Start();
    }
    // Gives a reference, as Complete() puts a new asker in the same place. The upper bound of
    // Range is exclusive, which makes the size a valid limit.
    Asker& AnyAsker() { return askers[random.Range(0, int(askers.size()))]; }
    // The family is needed when the asker has no order yet; later the identity finds whatever
    // order has taken its place.
    static Order& Of(const Asker& asker) { return *Orders().GetCollectable(asker.uuid, asker.family); }

    // ---- the count
    std::map<int, int> Found()
    {
        // Takes in each container of the repository, order cells and mail included, so a piece
        // that merely changes its place leaves the sum as it was.
        std::map<int, int> found{{Coins, The<shop::Store>().MoneyCount()}};
        for (const Ref<Container>& container : Things().PermanentRepository().GetContainers())
            for (const player::ItemPtr& item : container->GetItems())
                found[item->ItemAsset().GetId()] += item->Amount();
        return found;
    }
    // The texts stop at five, while lost and doubled go on counting.
    void Fault(const std::string& text)
    {
        if (faults.size() < 5)
            faults.push_back(step + ": " + text);
    }
    void Check()
    {
        std::map<int, int> found = Found();
        // Gives expected an entry for whatever was found, so that a thing out of nowhere is
        // compared with 0 and counts as doubled. The other way round, found[id] yields 0 for what
        // has vanished altogether.
        for (auto& [id, amount] : found)
            expected.try_emplace(id, 0);
        for (auto& [id, amount] : expected)
            if (int difference = found[id] - amount)
            {
                (difference < 0 ? lost : doubled) += std::abs(difference);
                Fault(Format("{0} of {1} in place of {2}", found[id], id, amount));
            }
        // Goes on from the real state, otherwise one fault would be counted again after each later
        // step.
        expected = found;
        // Empty cells share one item object; an amount written to it would show up in all of them.
        if (player::InventoryItem::GetEmpty()->Amount() != 0)
            Fault("empty cells hold something");
    }

    // ---- steps
    // Hands in something that an order asks for, out of the chest. There is always some of it there.
    void HandIn()
    {
        Order& order = Of(AnyAsker());
        const auto& receipt = order.GetModel().GetReceipt();
        auto [item, wanted] = receipt[random.Range(0, int(receipt.size()))];
        Container& from = Chest();
        // Clears the chest when it gets crowded. The amount has to be subtracted before
        // DestroyItem, as it is read from the cell.
        if (from.GetEmptyCells().size() < 10)
            for (int cell = 0; cell < from.Size(); cell++)
                expected[from[cell]->ItemAsset().GetId()] -= from[cell]->Amount(), from.DestroyItem(cell);
        // Between 1 and 24 pieces. InstantiateItem leaves in rest what found no room, and just the
        // difference came into being.
        int number = random.Range(1, 25), rest = number;
        from.InstantiateItem(*item, rest);
        expected[item->GetId()] += number - rest;
        // Both cells are drawn at random, so wrong things, empty cells and full lines are tried
        // too. A refused or partial swap needs no entry in the account. The last argument is true
        // in three of four cases.
        order.GetContainer().GetContainer().Swap(random.Range(0, int(receipt.size())), from, random.Range(0, from.Size()), random.Range(0, 4) > 0);
    }
    void Fill()
    {
        Order& order = Of(AnyAsker());
        int cell = 0;
        for (auto [item, wanted] : order.GetModel().GetReceipt())
        {
            // The cells follow the order of the receipt's lines. With 12 wanted and 5 there, 7 are
            // added; a line that holds more than it needs gets nothing.
            int had = order.GetContainer().GetContainer()[cell++]->Amount(), number = std::max(0, wanted - had), rest = number;
            order.GetContainer().GetContainer().InstantiateItem(*item, rest);
            expected[item->GetId()] += number - rest;
        }
    }
    // Tried in any status, also while the work goes on and nothing may come out. It goes half the
    // time to the player's own things and otherwise to a random chest cell, which may be occupied.
    void TakeBack()
    {
        Order& order = Of(AnyAsker());
        Container& cells = order.GetContainer().GetContainer();
        const int cell = random.Range(0, int(order.GetModel().GetReceipt().size()));
        if (random.Range(0, 2))
            Things().SwapInto(cells, *cells[cell], false, false);
        else
            Chest().Swap(random.Range(0, Chest().Size()), cells, cell, random.Range(0, 4) > 0);
    }
    void Process()
    {
        if (Order& order = Of(AnyAsker()); order.GetStatus() == Status::Started && order.GetContainer().IsComplete())
            order.Process();
    }
    void Wait()
    {
        // From 0 to 89 minutes, so work and offers can run out here or not.
        SetDeviceTime(DeviceTime() + TimeSpan::FromMinutes(random.Range(0, 90)));
        RunFrame(1);
        RunFrame(1);
    }
    // Completes an order, if its window would allow that.
    void Complete()
    {
        Asker& asker = AnyAsker();
        Order& order = Of(asker);
        const Status status = order.GetStatus();
        // Processed and PendingComplete pass without a look at the cells, since Process() begins
        // the work on complete containers only.
        if (status == Status::None || status == Status::Completed || (status == Status::Started && !order.GetContainer().IsComplete()))
            return;
        // Entered before Complete(), while the order still shows the model whose receipt is used
        // up and whose goods are given.
        for (auto [item, wanted] : order.GetModel().GetReceipt())
            expected[item->GetId()] -= wanted;
        for (const auto& action : order.GetModel().GetActions())
            if (auto* goods = dynamic_cast<orders::ItemAction*>(action.get()))
                for (auto [item, given] : goods->GetResult())
                {
                    auto* special = dynamic_cast<const config::SpecialModel*>(item->GetModel());
                    // Coins among the goods go into the purse, so they are entered under its key
                    // and not under their item id.
                    expected[special && special->specialType == config::SpecialTypes::Money ? Coins : item->GetId()] += given;
                }
        {
            LogCapture nothingToReplace;
            order.Complete();
        }
        completed++;
        // These two families aren't moved on by Another(), so a new asker replaces the finished
        // one. The assignment comes first, and Of() then already sees the new identity.
        if (asker.family == radio || asker.family == gate)
            asker = {Guid::New(), asker.family}, Of(asker).Start();
        EmptyMail();
    }
    // Keeps the mail from growing without end through a long run; what is thrown away is taken off
    // the account first.
    void EmptyMail()
    {
        player::Mail& mail = Things().Mail();
        if (mail.Size() < 40)
            return;
        for (int cell = 0; cell < mail.Size(); cell++)
            expected[mail[cell]->ItemAsset().GetId()] -= mail[cell]->Amount(), mail.DestroyItem(cell);
        Things().PermanentRepository().UpdateContainer(mail);
    }
    // Starts the next order in place of this one. What was handed in goes over to it.
    void Another()
    {
        Asker& asker = AnyAsker();
        if (asker.family == trades)
            Orders().GetNextByMass(Of(asker), trades)->Start();
        else if (asker.family == lift && Of(asker).GetModel().GetLevel() < 39)
            Orders().GetNext(Of(asker))->Start();
        EmptyMail();
    }

    // ---- restarts
    std::string Known()
    {
        std::string all;
        for (const Asker& asker : askers)
        {
            Order& order = Of(asker);
            all += Format("{0} {1} {2} ", order.GetModel().GetId(), order.GetStatus(), order.GetRepeats());
            for (int cell = 0; cell < 10; cell++)
                all += Format("{0} ", order.GetContainer().GetContainer()[cell]->Amount());
        }
        return all;
    }
    // The clock stands still in between, so nothing may differ afterwards. Known() covers the
    // orders, and the Check() that follows covers everything else the player has.
    void Restart()
    {
        std::string before = Known();
        life.End();
        life.Begin();
        if (std::string after = Known(); after != before)
            Fault(before + "became " + after);
    }

    player::Living& life;
    Random random;
    // An identity and no pointer, since the container object doesn't outlast a restart.
    Guid chest;
    std::vector<Asker> askers;
    int count = 0;
    std::string step;
    std::map<int, int> expected;            // pieces by item, and coins
};
