/*
 * Checks what the containers of the player do with things: stacking, exchange, rules of their
 * owners, room, order, mail, and above all what survives a restart. Put fills a cell directly,
 * even beyond a full stack, and Cells writes a container as text, with "- " for an empty cell
 * before a filled one and nothing for those at the end. Tests that spoil the save first write out
 * what is pending, then change rows by SQL, then restart, as a pending write could otherwise undo
 * or miss the change.
 */
#include "game/core/Dependency.h"
#include "game/player/containers/LocationsDbHelper.h"
#include "game/player/containers/PlayerDataDbRepository.h"
#include "game/player/inventory/ResourceTrackingService.h"
#include "game/save/tables/ContainerToLocationDb.h"
#include "tests/game/player/BagsTest.h"

using namespace player;

struct Containers : BagsTest {};

TEST_F(Containers, StacksKeepHowWornTheyAre)
{
    // An axe lasts 80. 0.50625 of it is 40.5 and gives 40, while 0.51875 is 41.5 and gives 42:
    // halves go to the even number. More than 1 counts as whole, and 0.3 of a branch still leaves
    // 1 rather than nothing.
    struct { int id; float normalized; int durability; } cases[]{{Axe, 0.5f, 40}, {Axe, 0.50625f, 40}, {Axe, 0.51875f, 42}, {Axe, 2, 80}, {Branch, 0.3f, 1}};
    for (auto& [id, normalized, durability] : cases)
        EXPECT_EQ(InventoryItem(Asset(id), 1, normalized, Guid()).Durability(), durability) << id << " " << normalized;

    ItemPtr axe = Put(Pockets(), 0, Axe);
    Mortal listener;
    std::string story;
    // The event comes while the broken thing still lies in its cell with a durability of 0. It is
    // taken away afterwards, so listeners can still see what it was.
    axe->OnBrokeDownEvent.Add({&listener, [&](InventoryItem& item) { story += "broken " + Cells(Pockets()); EXPECT_EQ(item.Durability(), 0); }});
    axe->SetDurability(100);
    EXPECT_EQ(axe->Durability(), 80);
    axe->SetDurability(-5);
    EXPECT_EQ(story + "gone " + Cells(Pockets()), "broken 30010x1 gone ");

    // The save has two decimals: 1 of 352 would come back as nothing.
    for (auto& [id, asset] : The<ItemsDatabase>().Items())
        if (asset->GetDurability() > 300 && Pockets().IsCellEmpty(0))
            Put(Pockets(), 0, id)->SetDurability(1);
    bags->Restart();
    EXPECT_EQ(Pockets()[0]->Durability(), 1);
}

TEST_F(Containers, NothingChangesAnEmptyCell)
{
    LogCapture log;
    ItemPtr nothing = InventoryItem::GetEmpty();
    nothing->SetAmount(5);
    nothing->SetDurability(0);
    // The text is the name, an amount of 0 and a durability of 1, unchanged by the two attempts
    // above. Each of them leaves one line in the log.
    EXPECT_EQ(nothing->ToString() + ToText(nothing->Amount()) + ToText(nothing->Durability()), "Empty01");
    EXPECT_EQ(log.Lines().size(), 2u);
    EXPECT_FALSE(nothing->IsStackFull() || !nothing->IsEmpty() || !nothing->UUID().IsEmpty());
}

TEST_F(Containers, Moves)
{
    // A positive result is the amount that came. In an exchange it is what came less what went,
    // here 5 - 7 = -2. With isStack a move fills up a like stack to 20 and never puts more into an
    // empty cell. Without it the whole amount goes over, and likes are exchanged instead of
    // joined. A stack that is already too large takes nothing, but isn't cut either.
    struct { const char* what; int from, fromAmount, to, toAmount; bool isStack; int moved; const char *left, *came; } cases[]{
        {"onto its like, as far as it fits", Branch, 5, Branch, 18, true, 2, "20010x3 ", "20010x20 "},
        {"all of it", Branch, 2, Branch, 18, true, 2, "", "20010x20 "},
        {"onto a full one", Branch, 5, Branch, 20, true, 0, "20010x5 ", "20010x20 "},
        {"onto one that is too large", Branch, 5, Branch, 30, true, 0, "20010x5 ", "20010x30 "},
        {"in exchange", Branch, 5, Stone, 7, true, -2, "20020x7 ", "20010x5 "},
        {"in exchange for its like", Branch, 5, Branch, 7, false, -2, "20010x7 ", "20010x5 "},
        {"too much for one cell", Branch, 45, 0, 0, true, 20, "20010x25 ", "20010x20 "},
        {"too much, but whole", Branch, 45, 0, 0, false, 45, "", "20010x45 "},
        {"too many that don't stack", Axe, 3, 0, 0, true, 1, "30010x2 ", "30010x1 "},
        {"too many that don't stack, but whole", Axe, 3, 0, 0, false, 3, "", "30010x3 "},
    };
    for (auto& [what, from, fromAmount, to, toAmount, isStack, moved, left, came] : cases)
        for (bool isLoot : {false, true})
        {
            // Loot lies in the temporary repository and chests in the permanent one, and moves
            // must come out the same from both.
            Container &source = isLoot ? Loot(1) : Chest(1), &target = Chest(1);
            Put(source, 0, from, fromAmount);
            // An id of 0 stands for an empty target.
            if (to)
                Put(target, 0, to, toAmount);
            EXPECT_EQ(target.Swap(0, source, 0, isStack), moved) << what;
            EXPECT_EQ(Cells(source), left) << what;
            EXPECT_EQ(Cells(target), came) << what;
        }
    Put(Pockets(), 0, Branch, 7);
    // Joining a stack with itself would double or lose it.
    EXPECT_EQ(Pockets().Swap(0, Pockets(), 0), 0) << "onto itself";
    EXPECT_EQ(Cells(Pockets()), "20010x7 ");
}

TEST_F(Containers, OwnersDecideWhatGoesWhere)
{
    Container &chest = Chest(3), &loot = Loot(2);
    Put(loot, 0, Branch, 5);
    Put(loot, 1, Stone, 5);
    Put(chest, 0, Stone, 1);
    // This chest takes branches alone, and not in cell 1. What lies in cell 0 can't be taken out.
    chest.CanPutItemInCellCallback = {&chest, [](const ItemAsset& asset, int cell) { return asset.GetId() == Branch && cell != 1; }};
    chest.CanTakeItemOutOfCellCallback = {&chest, [&](int cell) { return cell != 0; }};
    EXPECT_EQ(chest.Swap(0, loot, 0), 0) << "what is there must stay";
    // The branch is refused by the cell here, and the stone by its kind in the next line.
    EXPECT_EQ(chest.Swap(1, loot, 0), 0);
    EXPECT_EQ(chest.Swap(2, loot, 1), 0);
    EXPECT_EQ(chest.Swap(2, loot, 0), 5);
    EXPECT_EQ(loot.Swap(0, chest, 2), 5) << "a cell may always be emptied, whatever the rule says";
    // The rule for taking out holds for destroying, too: the stone is still there.
    chest.DestroyItem(0);
    EXPECT_EQ(Cells(chest), "20020x1 ");
    // Asks about the container that things come from, so even a branch for a cell that would take
    // it is refused.
    chest.CanPutItemFromOtherContainerCallback = {&chest, [](Container&) { return false; }};
    EXPECT_EQ(chest.Swap(2, loot, 0), 0);
    EXPECT_THROW(Chest(0), std::invalid_argument);
}

TEST_F(Containers, KnowOnlyTheCellsOfTheirOwnThings)
{
    Container& chest = Chest(3);
    ItemPtr branch = Put(chest, 2, Branch);
    EXPECT_EQ(chest.GetCell(*branch), 2);
    // Cells are found by the very thing, not by its kind.
    EXPECT_EQ(Pockets().GetCell(*branch), -1);
    // Cells 0 and 1 are empty, but the empty item isn't looked up as if it lay there.
    EXPECT_EQ(chest.GetCell(*InventoryItem::GetEmpty()), -1);
}

TEST_F(Containers, FindRoomAndOrder)
{
    Container& chest = Chest(3);
    Put(chest, 2, Branch, 17);
    int available, count = 45;
    // A stack that has been started goes before the empty cells in front of it.
    EXPECT_EQ(chest.GetSuitableCell(Asset(Branch), available), 2);
    EXPECT_EQ(available, 3);
    // 3 more fit onto the stack of 17, and 20 into each of the two empty cells.
    EXPECT_TRUE(chest.IsSpaceContains(Asset(Branch), 43));
    EXPECT_FALSE(chest.IsSpaceContains(Asset(Branch), 44));
    // Puts in what it can, 43 of 45, leaves the rest in count, and returns -1 because something
    // was left over.
    EXPECT_EQ(chest.InstantiateItem(Asset(Branch), count), -1);
    EXPECT_EQ(Cells(chest) + ToText(count), "20010x20 20010x20 20010x20 2");

    Container& mixed = Chest(6);
    for (auto [cell, id, amount] : {std::tuple{0, Branch, 9}, {1, Axe, 1}, {2, Branch, 9}, {4, Branch, 9}, {5, Stone, 30}})
        Put(mixed, cell, id, amount);
    mixed.Sort({[](const InventoryItem& item) { return item.ItemAsset().GetId(); }}, true);
    // Three stacks of 9 make 27, so 20 and 7. The 30 stones stay one stack, as sorting joins but
    // doesn't split.
    EXPECT_EQ(Cells(mixed), "20010x20 20010x7 20020x30 30010x1 ");
    mixed.Sort();
    EXPECT_TRUE(ContainerModel::ItemSortSelector(*mixed[0]) >= ContainerModel::ItemSortSelector(*mixed[3]));

    auto& trolley = Things().PermanentRepository().AddContainer<ResizableContainer>(1, Type::Refillable);
    trolley.MaxSize = 3;
    count = 70;
    // The trolley starts with one cell and grows as things come, up to its three cells. Those hold
    // 60 of the 70.
    trolley.InstantiateItem(Asset(Branch), count);
    EXPECT_EQ(Cells(trolley) + ToText(count), "20010x20 20010x20 20010x20 10");
    EXPECT_EQ(trolley.Expand(), -1);
    trolley.DestroyItem(1);
    // Just the empty cells at the end can go. The gap in the middle keeps the size at 3 until
    // sorting moves it to the end.
    trolley.Decrease(10);
    EXPECT_EQ(trolley.Size(), 3) << "nothing falls out";
    trolley.Sort();
    trolley.Decrease(10);
    EXPECT_EQ(trolley.Size(), 2);
}

TEST_F(Containers, MailClosesItsGaps)
{
    Mail& mail = Things().Mail();
    told.Take();
    mail.AddLootbox(Asset(Branch), 15);
    mail.AddLootbox(Asset(Branch), 5);
    mail.AddLootbox(Asset(Branch), 50);
    mail.AddResources(Asset(Stone), 45);
    // Lootboxes of one kind join while they fit into a stack, so 15 and 5 make 20. The 50 remain
    // whole, though a stack holds 20. Resources are split into stacks instead: 20, 20 and 5.
    EXPECT_EQ(Cells(mail), "20010x20 20010x50 20020x20 20020x20 20020x5 ");
    std::string story = told.Take();
    EXPECT_EQ(std::count(story.begin(), story.end(), '{'), 5) << story;
    // Empties cell 2, so the last stack moves up. The next swap takes 20 of the 50 and leaves its
    // cell in place.
    Pockets().Swap(0, mail, 2);
    Pockets().Swap(1, mail, 1);
    EXPECT_EQ(Cells(mail), "20010x20 20010x30 20020x20 20020x5 ") << "what is too much for a pocket stays";
    EXPECT_EQ(mail.Size(), 4);
    bags->Restart();
    EXPECT_EQ(Cells(Things().Mail()), "20010x20 20010x30 20020x20 20020x5 ");
    // The cell that was closed mustn't leave a row behind in the save.
    EXPECT_EQ(bags->Save().ExecuteQueryScalar<int>("SELECT COUNT(*) FROM ItemsToContainers JOIN Container ON ContainerUUID = UUID WHERE ContainerType = 15"), 4);
    // Takes whole stacks, including the 30, so each round closes one cell and the loop ends.
    while (Things().Mail().Size())
        Loot(1).Swap(0, Things().Mail(), 0, false);
    bags->Restart();
    EXPECT_EQ(Things().Mail().Size(), 0);
}

TEST_F(Containers, WhatCantBeReadStaysInTheSave)
{
    std::string pockets = Pockets().UUID().ToText(), lost = Guid::New().ToText();
    ItemPtr unknown = Put(Pockets(), 0, Branch, 3), fine = Put(Pockets(), 1, Log, 5);
    Things().InstantiateItem(Asset(SmallPack), 1, 1, true);
    Guid pack = Things().Backpack()->UUID();
    const int cells = Things().Backpack()->Size();
    bags->Save().OnLateUpdate();
    bags->Save().ExecuteCommandImmediate("UPDATE Items SET ItemID = 999999 WHERE UUID = '" + unknown->UUID().ToText() + "'");
    bags->Save().ExecuteCommandImmediate("DELETE FROM Container WHERE UUID = '" + pack.ToText() + "'");
    // A container that nothing belongs to mustn't keep the others from loading.
    bags->Save().ExecuteCommandImmediate("INSERT INTO Container VALUES ('" + lost + "', 0, 5)");
    LogCapture log;
    bags->Restart();
    // The cell looks empty, though the save still holds a thing for it.
    EXPECT_EQ(Cells(Pockets()), "- 20040x5 ");
    EXPECT_EQ(log.Lines().size(), 2u) << Join(log.Lines(), "\n");
    EXPECT_EQ(Things().Backpack()->Size(), cells) << "the worn pack has cells again";
    auto saved = [&](const ItemPtr& item) { return bags->Save().ExecuteQueryScalar<int>("SELECT COUNT(*) FROM Items JOIN ItemsToContainers ON UUID = ItemUUID WHERE UUID = '" + item->UUID().ToText() + "'"); };
    // Counts a thing only if both its own row and that of its cell are there. Neither the unknown
    // thing nor its place may be cleaned away.
    EXPECT_EQ(saved(unknown) + saved(fine), 2);

    bags->Save().OnLateUpdate(); // throws when a row is in the way
    bags->Save().ExecuteCommandImmediate("UPDATE Items SET ItemID = 20010 WHERE UUID = '" + unknown->UUID().ToText() + "'");
    bags->Restart();
    EXPECT_EQ(Cells(Pockets()), "20010x3 20040x5 ") << "the data knows it again";
}

TEST_F(Containers, WhatLayInABackpackThatIsGoneComesByMail)
{
    Things().InstantiateItem(Asset(SmallPack), 1, 1, true);
    Put(*Things().Backpack(), 2, Log, 5);
    // Turns all things of one id into another between two runs, to make the data forget a kind or
    // know it again.
    auto become = [&](const char* id, const char* former) { bags->Save().OnLateUpdate(), bags->Save().ExecuteCommandImmediate(Format("UPDATE Items SET ItemID = {0} WHERE ItemID = {1}", id, former)), bags->Restart(); };
    become("999999", "60010");
    EXPECT_FALSE(Things().Backpack());
    EXPECT_EQ(Cells(Things().Mail()), "20040x5 ");
    become("60010", "999999");                                   // the data knows it again
    // The logs went to the mail when the pack was unknown. When it returns they mustn't be in
    // both.
    EXPECT_TRUE(Things().Backpack() && Things().Backpack()->IsEmpty());
    EXPECT_EQ(Cells(Things().Mail()), "20040x5 ");
}

// Whatever of a cell is spoilt: what lay there comes by mail, once, and the cell keeps things again.
TEST_F(Containers, WhatLostItsCellComesByMail)
{
    const std::string row = " WHERE ContainerUUID = '{0}' AND CellID = 2", chest = " WHERE UUID = '{0}'";
    // {0} becomes the id of the chest, whose cell 2 holds the branches. isCellThere tells whether
    // that cell still exists afterwards and can be filled again.
    struct { const char* how; std::string statement; bool isCellThere; } cases[] = {
        {"its row is gone", "DELETE FROM ItemsToContainers" + row, true},
        {"it names another thing", "UPDATE ItemsToContainers SET ItemUUID = '53a80c96-0db6-4eff-acc3-6cebbc4f9bf8'" + row, true},
        {"it names nothing at all", "UPDATE ItemsToContainers SET ItemUUID = 'x'" + row, true},
        {"it names another chest", "UPDATE ItemsToContainers SET ContainerUUID = 'x'" + row, true},
        {"it has an odd number", "UPDATE ItemsToContainers SET CellID = 'x'" + row, true},
        {"its row is gone, and the thing itself has an odd name", "UPDATE Items SET UUID = 'x' || substr(UUID, 2) WHERE UUID = (SELECT ItemUUID FROM ItemsToContainers" + row + "); DELETE FROM ItemsToContainers" + row, true},
        {"the chest has fewer cells", "UPDATE Container SET Size = 2" + chest, false},
        {"there is no chest", "DELETE FROM Container" + chest, false},
    };
    for (auto& [how, statement, isCellThere] : cases)
    {
        SCOPED_TRACE(how);
        // Kept by id, as a restart builds new containers and a reference to the old one would
        // dangle.
        const Guid uuid = Chest(3).UUID();
        Put(*Things().GetContainer(uuid), 2, Branch, 6);
        bags->Save().OnLateUpdate();
        bags->Save().ExecuteCommandImmediate(Format(statement, uuid.ToText()));
        LogCapture log;
        // The second start shows that what came by mail was saved there, and doesn't come again.
        for (int start = 0; start < 2; start++)
        {
            bags->Restart();
            EXPECT_EQ(Cells(Things().Mail()), "20010x6 ");
        }
        if (isCellThere)
        {
            // Whatever was left of the spoilt row mustn't be in the way when the cell is used
            // anew.
            Put(*Things().GetContainer(uuid), 2, Stone, 4);
            bags->Restart();
            EXPECT_EQ(Cells(*Things().GetContainer(uuid)), "- - 20020x4 ");
        }
        // The next case expects nothing but its own six branches in the mail.
        while (Things().Mail().Size())
            Loot(1).Swap(0, Things().Mail(), 0, false);
    }
}

TEST_F(Containers, AThingWhoseNameIsSpoiltStaysWhereItLies)
{
    const Guid uuid = Chest(3).UUID();
    // Spoils the first character, then the last, then the tenth with a lone byte that isn't valid
    // UTF-8. The row of the cell keeps the right name, so the thing has to be found by a name that
    // is merely similar.
    for (const char* spoilt : {"'x' || substr(UUID, 2)", "substr(UUID, 1, 35) || 'x'", "CAST(substr(UUID, 1, 9) || x'C3' || substr(UUID, 11) AS TEXT)"})
    {
        Put(*Things().GetContainer(uuid), 2, Branch, 6);
        bags->Save().OnLateUpdate();
        // Without a WHERE this changes all rows of Items, so the stack is emptied at the end of
        // each round to have just one there.
        bags->Save().ExecuteCommandImmediate(Format("UPDATE Items SET UUID = {0}", spoilt));
        bags->Restart();
        EXPECT_EQ(Cells(*Things().GetContainer(uuid)), "- - 20010x6 ") << spoilt;
        (*Things().GetContainer(uuid))[2]->SetAmount(0);
    }
}

TEST_F(Containers, WhatComesAndGoesIsCounted)
{
    core::Dependency::CreateDependencies({}, [] {
        core::Dependency::Bind<services::ToldService>("told");
        core::Dependency::Bind<player::ResourceTrackingService>("tracking");
    });
    // Comes after the bindings and before the first container is filled, so that the counting
    // service hears of all that follows.
    core::Dependency::Initialize();
    Container& loot = Loot(3);
    Put(loot, 0, Branch, 20);
    Put(Pockets(), 0, Stone, 7);
    Put(Pockets(), 1, Axe);
    Pockets().Swap(0, loot, 0);              // 20 branches for 7 stones
    // A move from pocket to pocket is neither received nor spent.
    Pockets().Swap(2, Pockets(), 0);
    // Going from 20 to 15 counts as 5 branches spent.
    Pockets()[2]->SetAmount(15);
    Put(Chest(2), 0, Log, 4);
    auto tracking = core::Dependency::Get<player::ResourceTrackingService>();
    // Taken anew and hides the fixture's own, which belongs to the services that were replaced
    // above.
    auto& told = The<services::ToldService>();
    told.Take();
    tracking->Send();
    // What there is now covers the pockets and the chest, without the stones, which are gone.
    // Received are 7 stones, the axe, 20 branches and 4 logs. Branches count when they leave the
    // loot, not when they are put into it. Spent are the 7 stones given for them and the 5
    // branches.
    EXPECT_EQ(told.Take(), R"(resourses_current{"level":1,"resources":"30010,20010,20040,\n1,15,4,"} )"
                           R"(resourses_receive{"level":1,"resources":"20020,30010,20010,20040,\n7,1,20,4,"} resourses_spend{"level":1,"resources":"20020,20010,\n7,5,"} )");

    auto containers = [&] { return Things().PermanentRepository().GetContainers().size(); };
    const size_t before = containers();
    Chest(1, Type::Corp), Chest(1, Type::Corp);
    EXPECT_EQ(containers(), before + 2);
    // Takes all containers of the type at once, and leaves the others.
    Things().DestroyContainers(Type::Corp);
    EXPECT_EQ(containers(), before);
}
TEST_F(Containers, GoWithTheirPlace)
{
    const int place = int(save::DatabaseLocation::Forest1);
    const Guid gone = Chest(1, Type::External).UUID(), other = Chest(1, Type::External).UUID();
    save::ContainerToLocationDb::AddRecord(place, gone.ToText());
    // The record of the place has to be in the save before the helper looks for it.
    bags->Save().OnLateUpdate();
    player::LocationsDbHelper::DeleteDataRecord(place);
    EXPECT_FALSE(Things().GetContainer(gone));
    // Has the same type, but no record of the place, so it stays.
    EXPECT_TRUE(Things().GetContainer(other));
}
