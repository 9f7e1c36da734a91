/*
 * Plays random moves on a real inventory and keeps its own account of how many pieces of each item
 * there should be. Play picks a move, which changes the inventory and enters in the account what
 * it should add or take, and then Check compares this with what the cells hold. Now and then
 * Restart reloads the game and compares containers, stacks and database rows with those before.
 * Nothing is thrown when something is wrong: the differences go into the public counters and
 * texts, for the caller to read after Play.
 */
#pragma once
#include "engine/base/Text.h"
#include "game/core/Dependency.h"
#include "game/player/containers/ResizableContainer.h"
#include "game/player/equipment/FakeEquipment.h"
#include "game/player/inspectors/AmmoItemInspector.h"
#include "game/player/items/EquipableItems.h"
#include "tests/game/player/AnyRow.h"
#include "tests/game/player/Bags.h"
#include <set>

// Moves, splits, merges, sorts, wears, loses and restarts at random, and counts along what has to be there. Every move is checked.
class RandomMoves
{
public:
    // Sorts the items into three lists, from which the moves choose. Being stackable is asked
    // first, so packs holds only containers that don't stack. The lists follow the order of the
    // database, so a seed repeats the same moves only while that order stays.
    explicit RandomMoves(Bags& bags, int seed) : bags(bags), random(seed)
    {
        for (auto& [id, asset] : The<player::ItemsDatabase>().Items())
            if (id != 0 && id != 1 && id != 10001)
                (asset->IsStackable() ? stackable : dynamic_cast<const player::ContainerItemAsset*>(asset) ? packs : single).push_back(asset);
        // The shared generator starts as a copy in the same state, so what the game draws from it
        // follows from the seed too. After this the two go their own ways.
        SharedRandom() = random;
        for (Container* container : Containers()) // a new game has some things already
            for (const player::ItemPtr& item : container->GetItems())
                Expect(item->ItemAsset(), item->Amount());
        for (int i = 0; i < 3; i++)
            AddStore();
    }

    int lost = 0, doubled = 0;              // pieces
    std::vector<std::string> faults;        // the first few
    int statements = 0;                     // the most SQL statements for one move. Moves from the mail, and those that replace or take off a backpack, aren't counted, as they need more

    void Play(int moves)
    {
        // The weights are relative and add up to 91, so about 40 of 91 moves are swaps and one in
        // 91 is a death.
        static constexpr struct { int weight; const char* name; void (RandomMoves::*run)(); } kinds[]{
            {40, "swap", &RandomMoves::Swap}, {8, "wear", &RandomMoves::Wear}, {8, "give", &RandomMoves::Give}, {6, "take", &RandomMoves::Take}, {6, "split", &RandomMoves::Split},
            {4, "mail", &RandomMoves::Write}, {4, "use", &RandomMoves::Use}, {4, "wear out", &RandomMoves::WearOut}, {3, "sort", &RandomMoves::Sort}, {2, "spend", &RandomMoves::Spend},
            {2, "store", &RandomMoves::FillStore}, {2, "destroy", &RandomMoves::Destroy}, {1, "new store", &RandomMoves::ChangeStores}, {1, "die", &RandomMoves::Die}};
        for (int i = 0; i < moves; i++)
        {
            const auto& kind = AnyRow(kinds, random);
            // Set before the move runs, so that faults found in it carry its number and name. The
            // number goes on over several calls of Play.
            move = Format("move {0}, {1}", ++count, kind.name);
            (this->*kind.run)();
            Check();
            // Range leaves out its upper end, so this is one chance in 400 after each move.
            if (random.Range(0, 400) == 0)
                Restart();
        }
    }

private:
    using Container = player::ContainerModel;
    using Type = player::ContainerType;
    // A place and what lies there. The item is null when the chosen container was empty, and the
    // moves have to ask for that before they use it.
    struct Cell { Container* container; int id; player::ItemPtr item; };

    // ---- random choices
    template<class T> auto& Any(T& list) { return list[random.Range(0, int(list.size()))]; }
    // Asked for at each use and not kept, since a restart may put another inventory in its place.
    player::Inventory& Things() { return bags.Inventory(); }
    // Lists the saved containers first and the temporary ones after them. The pointers are good
    // for the current move only, as moves may destroy containers and a restart replaces them.
    std::vector<Container*> Containers()
    {
        std::vector<Container*> all;
        for (player::IItemsRepository* repository : {&Things().PermanentRepository(), &Things().TemporaryRepository()})
            for (const Ref<Container>& container : repository->GetContainers())
                all.push_back(container.Get());
        return all;
    }
    // A random cell of a random container, with an item unless the container is empty.
    Cell AnyStack()
    {
        // The container is drawn first and the stack second, so a lone stack in a small store is
        // chosen as often as a whole full bag together.
        std::vector<Container*> all = Containers();
        Container* container = Any(all);
        std::vector<player::ItemPtr> items = container->GetItems();
        if (items.empty())
            return {container, 0, nullptr};
        player::ItemPtr item = Any(items);
        return {container, container->GetCell(*item), item};
    }
    const player::ItemAsset& AnyAsset()
    {
        // Half of the draws give a stackable item, three in ten a single one and two in ten a
        // pack. Only the first eight stackable items are used, so that the same ones keep meeting
        // and can merge. There have to be at least eight of them, and neither of the other lists
        // may be empty.
        int kind = random.Range(0, 10);
        return *(kind < 5 ? stackable[random.Range(0, 8)] : kind < 8 ? Any(single) : Any(packs));
    }
    static bool IsPack(const player::InventoryItem& item) { return dynamic_cast<const player::ContainerItemAsset*>(&item.ItemAsset()); }

    // ---- checks
    void Expect(const player::ItemAsset& asset, int more) { expected[asset.GetId()] += more; }
    // Takes the content of a container off the account, and must run while the items can still be
    // read, before it is destroyed. Null is allowed, as the player's list of containers may have
    // gaps.
    void ForgetAll(Container* container)
    {
        if (container)
            for (const player::ItemPtr& item : container->GetItems())
                Expect(item->ItemAsset(), -item->Amount());
    }
    // Keeps the first five texts only, as one mistake tends to cause many more, and the first ones
    // lead closest to it.
    void Fault(const std::string& text)
    {
        if (faults.size() < 5)
            faults.push_back(move + ": " + text);
    }
    // Walks over the cells by number and not over GetItems(), so that what a cell shows can also
    // be compared with what GetCell() says about its item.
    void Check()
    {
        std::map<int, int> found;
        std::vector<const void*> stacks;
        for (Container* container : Containers())
            for (int i = 0; i < container->Size(); i++)
            {
                player::ItemPtr item = (*container)[i];
                if (item == player::InventoryItem::GetEmpty())
                    continue;
                stacks.push_back(item.get());
                found[item->ItemAsset().GetId()] += item->Amount();
                if (item->Amount() <= 0 || item->IsBroken() || container->GetCell(*item) != i)
                    Fault(Format("{0} in cell {1} of {2}", item->ToString(), i, container->Type()));
            }
        // Once sorted, equal addresses lie side by side, and a pair of them means that one stack
        // object is in two cells, where its pieces would be counted twice.
        std::sort(stacks.begin(), stacks.end());
        if (std::adjacent_find(stacks.begin(), stacks.end()) != stacks.end())
            Fault("a stack lies in two cells");
        // Where 5 pieces are expected and 3 are found, 2 are added to lost, and in the other
        // direction to doubled. Asking found for an item that is gone adds an entry of 0, which
        // the next loop has to pass over.
        for (auto& [id, amount] : expected)
            if (int difference = found[id] - amount)
            {
                (difference < 0 ? lost : doubled) += std::abs(difference);
                Fault(Format("{0} of {1} in place of {2}", found[id], id, amount));
            }
        for (auto& [id, amount] : found)
            if (amount && !expected.contains(id))
                doubled += amount, Fault(Format("{0} of {1} from nowhere", amount, id));
        // What was found becomes the new account, so a mistake is counted in the move that made it
        // and not again in all that follow.
        expected = found;
    }
    // Checks the listeners to worn things, what inspectors have counted, and which backpacks are open.
    void CheckListeners()
    {
        int tools = 0, ammo = 0;
        // A worn backpack's container has the same UUID as the backpack, so the worn packs
        // together with pockets and equipment give exactly the containers the player should have.
        std::set<Guid> open{Things().Pockets().UUID(), Things().Equipment().UUID()}, there;
        for (Container* container : Containers())
        {
            if (container->Type() == Type::PlayerProperty)
                there.insert(container->UUID());
            for (const player::ItemPtr& item : container->GetItems())
            {
                bool isPlayers = container->Type() == Type::PlayerProperty, isTool = dynamic_cast<const player::ToolItemAsset*>(&item->ItemAsset());
                tools += isPlayers && isTool;
                ammo += isPlayers && dynamic_cast<const player::AmmoItemAsset*>(&item->ItemAsset());
                // A breakable item has one listener wherever it lies, and a tool among the
                // player's things has a second. More would mean that a move subscribed twice,
                // fewer that it forgot one.
                if (int listeners = item->OnBrokeDownEvent.Count(); item->ItemAsset().IsBreackable() && listeners != 1 + (isPlayers && isTool))
                    Fault(Format("{0} listen to {1} in {2}", listeners, item->ToString(), container->Type()));
                if (container == &Things().Equipment() && IsPack(*item))
                    open.insert(item->UUID());
            }
        }
        auto all = [](const player::InventoryItem&) { return true; };
        // The inspectors keep their lists up to date by events, so they are compared with a count
        // made by looking at each stack.
        if (int known = int(Things().ToolsInspector().GetAllItems(all).size()); known != tools)
            Fault(Format("{0} tools are known, and {1} are there", known, tools));
        if (int known = int(Things().AmmoInspector().GetAllItems(all).size()); known != ammo)
            Fault(Format("{0} stacks of ammunition are known, and {1} are there", known, ammo));
        if (open != there)
            Fault(Format("{0} containers of the player in place of {1}", there.size(), open.size()));
    }

    // ---- moves
    void Swap()
    {
        Cell from = AnyStack();
        std::vector<Container*> all = Containers();
        // In two of three moves the target is any container, which may be the same one again, and
        // otherwise it is surely the same.
        Container* to = random.Range(0, 3) ? Any(all) : from.container;
        // Containers without cells are passed over, as there would be no cell to draw. From an
        // empty container any cell will do, so swapping nothing is tried as well.
        if (to->Size() > 0 && from.container->Size() > 0)
            Move(*to, random.Range(0, to->Size()), *from.container, from.item ? from.id : random.Range(0, from.container->Size()));
    }
    void Move(Container& to, int cell, Container& from, int fromCell)
    {
        // Decided before the swap, because it looks at the two cells as they are now, and
        // afterwards they hold other things.
        bool isUsual = to.Type() != Type::Mail && from.Type() != Type::Mail && (!IsPack(*from[fromCell]) || (from[fromCell]->Amount() == 1 && !IsPack(*to[cell])));
        size_t before = bags.Save().QueuedCount();
        // The flag is true in three of four swaps. What the queue has grown by is the number of
        // statements this move needed.
        to.Swap(cell, from, fromCell, random.Range(0, 4) > 0);
        if (isUsual)
            statements = std::max(statements, int(bags.Save().QueuedCount() - before));
    }
    void Wear()
    {
        Cell from = AnyStack();
        // In the equipment the number of the cell is the number of the slot, so a thing goes to
        // the one cell meant for it.
        if (auto* worn = from.item ? dynamic_cast<const player::EquipableItemAsset*>(&from.item->ItemAsset()) : nullptr; worn && worn->EquipmentSlot() != player::EquipmentSlot::None)
            Move(Things().Equipment(), int(worn->EquipmentSlot()), *from.container, from.id);
    }
    void Give()
    {
        const player::ItemAsset& asset = AnyAsset();
        int number = random.Range(1, asset.GetStackSize() * 3);
        // InstantiateItem returns what found no room. If 10 are given and 3 come back, only 7 are
        // entered in the account.
        Expect(asset, number - Things().InstantiateItem(asset, number, random.Range(0.3f, 1.0f), random.Range(0, 2)));
    }
    void Take()
    {
        // Nothing is entered here or in Split, since moving and dividing must leave the number of
        // pieces as it is.
        if (Cell from = AnyStack(); from.item)
            Things().SwapInto(*from.container, *from.item, random.Range(0, 2), false);
    }
    void Split()
    {
        // A stack of 5 gives away 1 to 4 pieces, so both parts are left with something.
        if (Cell from = AnyStack(); from.item && from.item->Amount() > 1)
            Things().SplitItemsStack(*from.container, from.id, random.Range(1, from.item->Amount()), random.Range(0, 2));
    }
    void Write()
    {
        player::Mail& mail = Things().Mail();
        // Keeps the mail from growing without end. A drawn cell may be empty, and then Remove
        // changes nothing and the loop draws again.
        while (mail.FilledCellsCount() > 30)
            Remove(mail, random.Range(0, mail.Size()));
        mail.Swap(0, mail, 1);                                   // the mail leaves no gaps
        const player::ItemAsset& asset = AnyAsset();
        int number = random.Range(1, asset.GetStackSize() * 4);
        // The mail has room for everything, so unlike in Give the whole number is entered.
        Expect(asset, number);
        if (random.Range(0, 2)) mail.AddLootbox(asset, number);
        else mail.AddResources(asset, number);
    }
    void Use()
    {
        Cell from = AnyStack();
        if (!from.item || IsPack(*from.item))
            return;
        // The whole stack may be used up. It has to leave its cell then, as Check reports any
        // stack with an amount of 0.
        int used = random.Range(1, from.item->Amount() + 1);
        Expect(from.item->ItemAsset(), -used);
        from.item->SetAmount(from.item->Amount() - used);
    }
    void WearOut()
    {
        Cell from = AnyStack();
        if (!from.item || !from.item->ItemAsset().IsBreackable())
            return;
        from.item->SetDurability(from.item->Durability() - random.Range(1, 100));
        // A broken thing has to disappear from its container with its whole amount, which can
        // still be read here because from.item holds on to it.
        if (from.item->IsBroken())
            Expect(from.item->ItemAsset(), -from.item->Amount());
    }
    void Sort()
    {
        std::vector<Container*> all = Containers();
        // Equipment isn't sorted by itself, because there the cell says where a thing is worn.
        if (random.Range(0, 2)) Things().Sort(random.Range(0, 2));
        else if (Container* container = Any(all); container != &Things().Equipment()) container->Sort();
    }
    void Spend()
    {
        // Taken from the same eight items that AnyAsset uses, so there is a good chance that the
        // player has some.
        const player::ItemAsset& asset = *stackable[random.Range(0, 8)];
        int number = random.Range(1, 50), there = 0;
        for (const player::ItemPtr& item : Things().FindItemsInAllStorages([&](const player::InventoryItem& item) { return &item.ItemAsset() == &asset; }))
            there += item->Amount();
        player::Ingredient line{&asset, number};
        Things().WithdrawResourcesInAllStorage({&line, 1});
        // No more can be taken than there was before the call, so asking for 50 with 20 there
        // lowers the account by 20.
        Expect(asset, -std::min(number, there));
    }
    void Remove(Container& container, int cell)
    {
        // The item is remembered first, because the container may refuse to give it up. It is
        // taken off the account only if the cell no longer holds it.
        player::ItemPtr item = container[cell];
        container.DestroyItem(cell);
        if (container[cell] != item)
            Expect(item->ItemAsset(), -item->Amount());
    }
    void Destroy()
    {
        if (Cell from = AnyStack(); from.item)
            Remove(*from.container, from.id);
    }
    void FillStore()
    {
        std::vector<Container*> all = Containers();
        Container* store = Any(all);
        // The player's own containers and the mail are filled by Give and Write.
        if (store->Type() == Type::PlayerProperty || store->Type() == Type::Mail)
            return;
        const player::ItemAsset& asset = AnyAsset();
        int number = random.Range(1, asset.GetStackSize() * 2), rest = number;
        store->InstantiateItem(asset, rest);
        // InstantiateItem lowers rest to what didn't fit, so the difference is what really went
        // in.
        Expect(asset, number - rest);
        if (auto* trolley = dynamic_cast<player::ResizableContainer*>(store))
        {
            // Sorting closes the gaps before the store gives up as many cells as are empty. A full
            // store keeps its size, and one without any items may be left with no cells at all.
            trolley->Sort();
            trolley->Decrease(int(trolley->GetEmptyCells().size()));
        }
    }
    void AddStore()
    {
        player::IItemsRepository &saved = Things().PermanentRepository(), &passing = Things().TemporaryRepository();
        int size = random.Range(1, 15);
        // Two in five stores are temporary and have to be gone after a restart, while the others
        // are saved and must come back. The sizes go from 1 to 14, so that small stores soon run
        // full.
        switch (random.Range(0, 5))
        {
        case 0: passing.AddContainer<Container>(size, Type::External); break;
        case 1: passing.AddContainer<player::FakeEquipment>(size, Type::None); break;
        case 2: saved.AddContainer<player::ResizableContainer>(size, Type::Refillable).MaxSize = 15; break;
        default: saved.AddContainer<Container>(size, Type::Storage);
        }
    }
    void ChangeStores()
    {
        AddStore();
        std::vector<Container*> all = Containers();
        std::erase_if(all, [](Container* container) { return container->Type() == Type::PlayerProperty || container->Type() == Type::Mail; });
        // Each call adds a store, and one goes only when there are more than six, so their number
        // doesn't grow forever. Bodies left by Die may be chosen too.
        if (all.size() <= 6)
            return;
        Container* gone = Any(all);
        ForgetAll(gone);
        gone->Destroy();
    }
    // The player dies. Checks that his body has all of his things that weren't stolen, if it has room for them.
    void Die()
    {
        // With 5 to 29 cells the body is sometimes too small for everything, and then it is right
        // that things are lost.
        auto& corpse = Things().PermanentRepository().AddContainer<Container>(random.Range(5, 30), Type::Corp);
        // Half of the deaths steal nothing, since only then can a missing piece be told from a
        // stolen one.
        const float stealChance = random.Range(0, 2) ? 0 : random.Value();
        const auto before = expected;
        int stacks = 0;
        // The player's things are first taken off the account altogether, and later what lies in
        // the body is added again, so the account ends with what was really kept. The stacks are
        // counted before they move, as afterwards it can't be seen whether there was room.
        for (Container* container : Things().GetContainers())
            if (container)
                stacks += container->FilledCellsCount(), ForgetAll(container);
        Things().MovePlayerAssets(corpse, stealChance);
        Things().DestroyPlayerAssets();
        for (const player::ItemPtr& item : corpse.GetItems())
            Expect(item->ItemAsset(), item->Amount());
        // More than before is a fault in any case. Less is one only if nothing could be stolen and
        // the body had a cell for each stack.
        for (auto& [id, amount] : before)
            if (expected[id] > amount || (expected[id] < amount && stealChance == 0 && stacks <= corpse.Size()))
                Fault(Format("{0} of {1} in place of {2}", expected[id], id, amount));
    }

    // ---- restarts
    // The content of each saved cell, as text. Durability has two decimals, as in the save.
    std::map<std::pair<Guid, int>, std::pair<std::string, float>> Kept()
    {
        // Durability is kept apart from the text, so that it can be compared with a tolerance
        // while the rest has to be the same letter for letter.
        std::map<std::pair<Guid, int>, std::pair<std::string, float>> cells;
        for (const Ref<Container>& container : Things().PermanentRepository().GetContainers())
            for (int i = 0; i < container->Size(); i++)
            {
                player::ItemPtr item = (*container)[i];
                cells[{container->UUID(), i}] = {Format("{0} {1} {2} {3}", container->Type(), item->UUID().ToText(), item->ItemAsset().GetId(), item->Amount()), item->DurabilityNormalized()};
            }
        return cells;
    }
    int Rows(const char* table) { return bags.Save().ExecuteQueryScalar<int>(std::string("SELECT COUNT(*) FROM ") + table); }
    void Restart()
    {
        // The listeners are checked before the restart as well, so that a mistake made by an
        // earlier move isn't blamed on the loading.
        CheckListeners();
        auto before = Kept();
        int containers = int(Things().PermanentRepository().GetContainers().size()), stacks = 0;
        for (auto& [cell, what] : before)
            stacks += what.first.find("00000000-0000-0000-0000-000000000000") == std::string::npos;
        // Temporary containers aren't saved, so their content is expected to be gone and has to
        // leave the account before the next Check.
        for (const Ref<Container>& container : Things().TemporaryRepository().GetContainers())
            ForgetAll(container.Get());
        // Four of five times the game continues, and otherwise it is restarted by the other way.
        random.Range(0, 5) ? bags.Continue() : bags.Restart();
        move += ", restart";
        // There is one row for each saved container, one in ItemsToContainers for each cell, even
        // an empty one, and one in Items for each stack. More rows would mean that something
        // removed was left behind in the save.
        if (Rows("Container") != containers || Rows("ItemsToContainers") != int(before.size()) || Rows("Items") != stacks)
            Fault(Format("{0}/{1}/{2} rows in place of {3}/{4}/{5}", Rows("Container"), Rows("ItemsToContainers"), Rows("Items"), containers, before.size(), stacks));
        auto after = Kept();
        // Two decimals in the save may shift the durability by up to about 0.01, so 0.02 leaves
        // room for the rounding and still shows a real change.
        for (auto& [cell, what] : before)
            if (auto now = after.find(cell); now == after.end() || now->second.first != what.first || std::abs(now->second.second - what.second) > 0.02f)
                Fault(Format("cell {0} had {1}, and has {2}", cell.second, what.first, now == after.end() ? "gone" : now->second.first));
        // Compares the account with what was loaded, and then the listeners, as loading has to
        // connect each of them anew.
        Check();
        CheckListeners();
    }

    Bags& bags;
    // Used for the choices of the moves only, and therefore apart from the shared generator, so
    // that the game's own draws don't change which move comes next.
    Random random;
    int count = 0;
    std::string move;
    std::vector<const player::ItemAsset*> stackable, single, packs;
    std::map<int, int> expected;            // pieces by item
};
