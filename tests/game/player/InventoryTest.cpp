/*
 * Checks how the inventory finds room for things, moves, sorts and spends them, and has them back
 * after a restart. Things are laid straight into cells with Put or come in through inventory
 * calls, and the cells are then compared as text. The two main ways in answer differently:
 * InstantiateItem returns what found no room, SwapInto returns what was moved. Many numbers below
 * follow from branches stacking to 20 when the inventory places them, which doesn't bind Put, and
 * from pockets of 10 cells.
 */
#include "engine/base/Random.h"
#include "game/player/inspectors/IItemInspector.h"
#include "tests/game/player/BagsTest.h"

using namespace player;

struct Carried : BagsTest
{
    void FillPockets(int from, int id = Axe)
    {
        for (int i = from; i < Pockets().Size(); i++)
            Put(Pockets(), i, id);
    }
    std::string Names(const std::vector<ContainerModel*>& containers)
    {
        std::string text;
        for (ContainerModel* container : containers)
            text += container == &Pockets() ? "pockets " : container == &Things().Equipment() ? "body " : container == Things().Belt().Get() ? "belt " : "pack ";
        return text;
    }
};

TEST_F(Carried, ThingsGoWhereTheyBelong)
{
    EXPECT_EQ(Names(Things().GetInventoryContainers(&Asset(Berries), false)), "pockets ");
    Things().InstantiateItem(Asset(SmallPack), 1, 1, true);
    Things().InstantiateItem(Asset(Belt), 1, 1, true);
    // Id 0 asks without an asset. In a window a belt isn't offered the belt's cells, nor a pack
    // those of the pack.
    struct { int id; bool inWindow; const char* where; } cases[]{
        {0, false, "pockets pack "}, {Axe, true, "body belt pockets pack "}, {Cap, false, "body belt pockets pack "}, {Belt, false, "body belt pockets pack "}, {Belt, true, "body pockets pack "},
        {SmallPack, true, "body belt pockets "}, {Berries, true, "belt pockets pack "}, {10100, false, "belt pockets pack "}, {Branch, false, "pockets pack "}, {Arrow, true, "pockets pack "}};
    for (auto& [id, inWindow, where] : cases)
        EXPECT_EQ(Names(Things().GetInventoryContainers(id ? &Asset(id) : nullptr, inWindow)), where) << id;
    // The cudgel goes straight into the empty hand, and half its durability is 40. The second one
    // ends up in the pockets.
    EXPECT_EQ(Things().InstantiateItem(Asset(Cudgel), 1, 0.5f, true), 0);
    EXPECT_EQ(Things().Equipment()[Slot::Weapon]->Durability(), 40);
    Things().InstantiateItem(Asset(Cudgel), 1, 1, false);
    EXPECT_EQ(Cells(Pockets()), "30110x1 ");
}

TEST_F(Carried, WhatFindsNoRoomIsHandedBack)
{
    // Leaves room for 5 branches on the stack of 15 and for 20 in the empty cell 1.
    FillPockets(2);
    Put(Pockets(), 0, Branch, 15);
    int count;
    // The first flag admits empty cells, the second wants one cell to take all 10. The begun stack
    // offers 5, which will do only as long as a part is enough; the empty cell offers 20.
    EXPECT_TRUE(Things().IsSpaceContains(Asset(Branch), 10, count, false, false) && count == 5);
    EXPECT_FALSE(Things().IsSpaceContains(Asset(Branch), 10, count, false, true)) << "one cell has to take all";
    EXPECT_TRUE(Things().IsSpaceContains(Asset(Branch), 10, count, true, true) && count == 20);
    std::vector<Ingredient> lines{{&Asset(Branch), 25}};
    EXPECT_TRUE(Things().IsSpaceContains(lines, false));
    EXPECT_FALSE(Things().IsSpaceContains(lines, true));
    lines.push_back({&Asset(Stone), 1});
    EXPECT_FALSE(Things().IsSpaceContains(lines, false)) << "the same cell can't serve both";

    // Of 30 branches 25 fit, 5 and 20, so 5 come back. The text is cut to 18 characters, the two
    // cells of branches, to leave out the axes.
    EXPECT_EQ(Things().InstantiateItem(Asset(Branch), 30, 1, true), 5);
    EXPECT_EQ(Cells(Pockets()).substr(0, 18), "20010x20 20010x20 ");
    // Nothing is handed back although the pockets are full, so a 0 is no proof that the thing was
    // stored.
    EXPECT_EQ(Things().InstantiateItem(Asset(10001), 3, 1, true), 0) << "water without a bottle";
    EXPECT_FALSE(Things().InstantiateItemInFreeCellOnly(Asset(Stone), 1, 1));
    EXPECT_FALSE(Things().GetFreeCell(Asset(Stone), false).Container || Things().GetSuitableCell(Asset(Stone)).Container || Things().IsFreeSpaceContains(Asset(Stone)));
}

TEST_F(Carried, TakesThingsOutOfOthers)
{
    Things().InstantiateItem(Asset(SmallPack), 1, 1, true);
    Put(*Things().Backpack(), 1, Branch, 16);
    Put(*Things().Backpack(), 2, Branch, 18);
    Container& loot = Loot(2);
    // 4 go onto the 16 and 2 onto the 18. The other 4 take the first empty cell of the pack,
    // though the pockets are empty too.
    EXPECT_EQ(Things().SwapInto(loot, *Put(loot, 0, Branch, 10), false, false), 10);
    EXPECT_EQ(Cells(*Things().Backpack()), "20010x4 20010x20 20010x20 ") << "first onto its like, wherever that is";
    EXPECT_EQ(Things().SwapInto(loot, *Put(loot, 0, Branch, 10), true, false), 10);
    EXPECT_EQ(Cells(Pockets()), "");
    FillPockets(0);
    // The pack's first cell holds 14 by now and takes 6, its five empty cells take 100. So 106 of
    // the 110 move and 4 stay in the loot.
    EXPECT_EQ(Things().SwapInto(loot, *Put(loot, 1, Branch, 110), false, false), 106);
    EXPECT_EQ(Cells(loot), "- 20010x4 ");
}

TEST_F(Carried, SplitsSortsAndSpends)
{
    Mail& mail = Things().Mail();
    mail.AddLootbox(Asset(Branch), 50);
    Things().SplitItemsStack(mail, 0, 10, true);
    EXPECT_EQ(Cells(mail) + Cells(Pockets()), "20010x30 20010x20 ") << "what one cell can't take stays";
    // The number is what stays in the cell: of 20 branches 5 remain and 15 go to the next. Cell 7
    // is empty, and splitting it changes nothing.
    Things().SplitItemsStack(Pockets(), 0, 5, false);
    Things().SplitItemsStack(Pockets(), 7, 5, false);
    EXPECT_EQ(Cells(Pockets()), "20010x5 20010x15 ");

    Things().InstantiateItem(Asset(SmallPack), 1, 1, true);
    for (int i = 0; i < 8; i++)
        Put(*Things().Backpack(), i, Cap);
    FillPockets(3);
    // The stacks of 5 and 15 become one, which makes 16 cells with the 7 axes and 8 caps. 10 fill
    // the pockets and 6 go into the pack, leaving its cells 6 and 7 free.
    Things().Sort(true);
    EXPECT_EQ(Pockets().FilledCellsCount(), 10);
    EXPECT_EQ(Things().Backpack()->GetEmptyCells(), (std::vector{6, 7}));

    Container& chest = Chest(4);
    for (auto [cell, amount] : {std::pair{0, 10}, {1, 5}, {2, 3}})
        Put(chest, cell, Stone, amount);
    std::vector<Ingredient> needed{{&Asset(Stone), 7}};
    Things().WithdrawResources(needed);
    EXPECT_EQ(Cells(chest), "20020x10 20020x5 20020x3 ") << "only what one carries";
    // The smallest stacks go first: all 3, then 4 of the 5, while the 10 stay whole.
    Things().WithdrawResourcesInAllStorage(needed);
    EXPECT_EQ(Cells(chest), "20020x10 20020x1 ");

    // A pack that isn't worn goes as anything else; one that is takes along what is in it.
    Put(chest, 3, LargePack);
    Things().WithdrawResourcesInAllStorage(std::vector<Ingredient>{{&Asset(LargePack), 1}});
    EXPECT_TRUE(chest.IsCellEmpty(3));
}

TEST_F(Carried, ASortedBagBeginsWithWhatOneUses)
{
    constexpr int Arrow = 80001, Tin = 10030, Pick = 30060;
    // One of each, so there is nothing to join and only the order counts. It isn't that of the
    // ids: 30060 comes before 30010, and 20020 after 80001.
    const int mixed[] = {Stone, Axe, Arrow, Tin, Cap, Cudgel, Branch, Pick};
    for (int cell = 0; cell < 8; cell++)
        Put(Pockets(), cell, mixed[cell]);
    Things().Sort(false);
    EXPECT_EQ(Cells(Pockets()), "30060x1 30010x1 30110x1 10030x1 40110x1 80001x1 20020x1 20010x1 ");
}

TEST_F(Carried, TheDeadLeaveTheirThings)
{
    // The chance is that of a thing being lost: at 1 the corpse gets nothing, at 0 everything.
    for (float chance : {1.0f, 0.0f})
    {
        Things().InstantiateItem(Asset(SmallPack), 1, 1, true);
        Things().InstantiateItem(Asset(Cudgel), 1, 1, true);
        Put(Pockets(), 3, Branch, 45);
        Put(*Things().Backpack(), 4, Stone, 5);
        Container& corpse = Chest(20, Type::Corp);
        Things().MovePlayerAssets(corpse, chance);
        EXPECT_EQ(Cells(corpse), chance ? "" : "20010x45 20020x5 30110x1 60010x1 ");
        Things().DestroyPlayerAssets();
        EXPECT_EQ(Cells(Pockets()) + Cells(Things().Equipment()), "");
        EXPECT_FALSE(Things().Backpack());
    }
    bags->Restart();
    EXPECT_EQ(Things().PermanentRepository().GetContainers().size(), 5u) << "no cells of lost packs";

    SharedRandom() = engine::Random(1);
    int packs = 0;
    for (int deaths = 0; deaths < 40; deaths++)
    {
        Things().InstantiateItem(Asset(SmallPack), 1, 1, true);
        for (int i = 0; i < Things().Backpack()->Size(); i++)
            Put(*Things().Backpack(), i, Stone);
        Container& corpse = Chest(20, Type::Corp);
        Things().MovePlayerAssets(corpse, 0.5f);
        Things().DestroyPlayerAssets();
        // The pack is laid into the corpse after its contents, so the end of the text tells
        // whether it came through.
        packs += Cells(corpse).ends_with("60010x1 ");
    }
    // 40 deaths at one half give 20 packs with a standard deviation of about 3, so 12 is a wide
    // margin.
    EXPECT_NEAR(packs, 20, 12) << "a pack is as likely to be gone as a stone, whatever was in it";
}

// Things such as a player has after his first hour.
TEST_F(Carried, EverythingIsThereAfterARestart)
{
    Things().InstantiateItem(Asset(Log), 50, 1, true);
    Things().InstantiateItem(Asset(SmallPack), 1, 1, true);
    Things().Backpack()->Swap(2, Pockets(), 0);
    Things().SplitItemsStack(Pockets(), 1, 5, false);
    Things().InstantiateItem(Asset(Axe), 1, 0.5f, false);
    Things().Sort(false);
    // One line for each cell, empty ones too. Things is asked anew at each call, so the same
    // lambda describes the inventory before and after a restart.
    auto all = [&] {
        std::string text;
        for (const Ref<ContainerModel>& container : Things().PermanentRepository().GetContainers())
            for (int i = 0; i < container->Size(); i++)
                text += Format("{0} {1} {2} {3} {4}\n", container->UUID().ToText(), i, (*container)[i]->UUID().ToText(), (*container)[i]->Amount(), (*container)[i]->Durability());
        return text;
    };
    std::string before = all();
    told.Take();
    bags->Restart();
    EXPECT_EQ(all(), before);
    EXPECT_TRUE(told.Take().find(R"(inventory_equip_on{"item_id":"item.fibre-pack","slot":"Backpack"})") != std::string::npos) << "each start tells of what is worn";
    std::string rows;
    // The LEFT JOIN keeps cells whose item has no row, and coalesce gives those the amount 0.
    for (Row row : bags->Save().ExecuteQueryCommand("SELECT ContainerUUID, CellID, ItemUUID, coalesce(Amount, 0) FROM Container c JOIN ItemsToContainers ON c.UUID = ContainerUUID LEFT JOIN Items i ON i.UUID = ItemUUID"))
        rows += row.Get<std::string>(0) + " " + row.Get<std::string>(1) + " " + row.Get<std::string>(2) + " " + row.Get<std::string>(3) + " ";
    for (std::string_view rest = before; !rest.empty(); rest.remove_prefix(rest.find('\n') + 1))
    {
        std::string_view line = rest.substr(0, rest.find('\n'));
        // The query leaves out durability, so that last column is cut off. The space before it
        // stays, otherwise an amount of 1 would also match 10.
        EXPECT_TRUE(rows.find(line.substr(0, line.rfind(' ') + 1)) != rows.npos) << line;
    }

    // A new game has its own inventory; the former one hears and writes nothing more.
    ItemPtr former = Pockets()[0];
    bags->Continue();
    former->SetAmount(1);
    EXPECT_EQ(bags->Save().QueuedCount(), 0u);
    EXPECT_EQ(all(), before);
}
