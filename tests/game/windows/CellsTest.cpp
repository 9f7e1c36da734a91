/*
 * Plays out what a finger can do to the cells of open containers, and checks both what the
 * containers then hold and what the windows show. A case fills containers with Put, opens them
 * side by side and taps or drags at points on their cells. Held turns a container into text such
 * as 20040x15, with a dash for an empty cell and nothing for those after the last filled one. The
 * fixture's helpers read a cell's pictures and the parent of its item object, which leaves the
 * cell while it is carried and has to come back.
 */
#include "engine/canvas/lists/ScrollView.h"
#include "game/player/items/EquipableItems.h"
#include "game/ui/UIManager.h"
#include "tests/game/windows/Bags.h"

namespace windows {

using ui::UIManager;

class Cells : public BagsOnScreen
{
protected:
    // The index counts cells on the screen, which may go beyond the container: of 12 cells shown
    // as 20, cell 11 is open and cell 12 is locked.
    static bool IsLocked(BaseContainerComponent& component, int index) { return Cell(component, index).imageLockIcon->ActiveSelf(); }
    static bool OffersItself(BaseContainerComponent& component, int index) { return Cell(component, index).imageDropSlot->ActiveSelf(); }
    static SceneObject& ItemOf(BaseContainerComponent& component, int index) { return Cell(component, index).GetItemComponent().Object(); }
    // A carried item hangs under the overlay instead of its cell, so its parent tells whether it
    // is under way.
    static bool IsOverWindows(SceneObject& item) { return item.Parent() == &The<UIManager>().Overlay(); }
};

TEST_F(Cells, ThingsAreCarriedJoinedAndExchanged)
{
    auto& chest = Chest(6);
    Put(Pockets(), 0, Log, 20), Put(Pockets(), 1, Stone, 4), Put(chest, 0, Log, 25), Put(chest, 2, Axe);
    // Ten cells are shown for a chest of six, so that cell 7 can be touched though nothing can be
    // stored there.
    BaseContainerComponent &left = Open(Pockets(), {20, 20}), &right = Open(chest, {700, 20}, 10);
    Drag(At(left, 0), At(right, 0));                             // as many as fit
    // A cell holds 30 logs: the 25 in the chest take 5 of the 20, and 15 stay behind.
    EXPECT_EQ(Held(Pockets()) + "| " + Held(chest), "20040x15 20020x4 | 20040x30 - 30010x1 ");
    Drag(At(left, 0), At(right, 1));
    Drag(At(left, 1), At(right, 2));                             // they change places
    EXPECT_EQ(Held(Pockets()) + "| " + Held(chest), "- 30010x1 | 20040x30 20040x15 20020x4 ");
    Drag(At(left, 1), At(right, 7));                             // the chest has no such cell
    Drag(At(left, 1), {640, 700});                               // nor does the floor
    Drag(At(left, 1), At(left, 1) + Vector2{20, 0});
    EXPECT_EQ(Held(Pockets()), "- 30010x1 ");
    // Three drags came to nothing, so the item object has to be back under its own cell and not
    // left on the overlay.
    EXPECT_EQ(ItemOf(left, 1).Parent(), &Cell(left, 1).Object());
    EXPECT_EQ(ItemOf(right, 2).Get<BaseItem>()->labelCount->Text(), "4");
}

TEST_F(Cells, WhatIsCarriedShowsWhereItFits)
{
    auto& chest = Chest(3);
    chest.CanPutItemInCellCallback = {root, [](const player::ItemAsset&, int cell) { return cell != 1; }};
    Put(Pockets(), 0, Log, 20);
    BaseContainerComponent &left = Open(Pockets(), {20, 20}), &right = Open(chest, {700, 20}, 5);
    Carry(At(left, 0), At(right, 4));
    EXPECT_TRUE(IsOverWindows(ItemOf(left, 0)));
    EXPECT_EQ(ItemOf(left, 0).Get<Rect>()->OnCanvas().Middle().x, At(right, 4).x);
    // Cells 0 and 2 are empty and willing, 1 is refused by the callback, and 3 lies beyond the
    // chest's three cells.
    EXPECT_TRUE(OffersItself(right, 0) && !OffersItself(right, 1) && OffersItself(right, 2) && !OffersItself(right, 3));
    FingerUp(1);
    EXPECT_FALSE(OffersItself(right, 0) || OffersItself(left, 1) || Inventory::Dragged());
    Carry(At(left, 0), At(right, 2));
    // The amount grows under the finger; the drop has to move the 21 there are now, not the 20
    // that were picked up.
    Pockets()[0]->SetAmount(21);                                 // he gathers on meanwhile
    FingerUp(1);
    EXPECT_EQ(Held(chest), "- - 20040x21 ");
}

// Whatever happens to the window meanwhile.
TEST_F(Cells, WhatIsCarriedComesHome)
{
    auto& chest = Chest(6);
    Put(Pockets(), 0, Log, 20), Put(Pockets(), 1, Axe);
    BaseContainerComponent &left = Open(Pockets(), {20, 20}), &right = Open(chest, {700, 20});
    SceneObject& item = ItemOf(left, 0);
    // Each entry cuts a drag short in its own way while the finger is still down; its name is
    // printed when a check fails.
    const std::pair<const char*, std::function<void()>> ends[] = {
        {"the window closes", [&] { left.Hide(); }},
        {"another window lets go of it", [&] { Inventory::SetDragged(nullptr); }},
        {"the game loses the screen", [] { TellFocusChanged(false); }},
        {"another thing takes its place", [&] { Pockets().Swap(0, Pockets(), 1); }}};
    for (auto& [what, end] : ends)
    {
        Carry(At(left, 0), At(right, 2));
        ASSERT_TRUE(IsOverWindows(item)) << what;
        end();
        EXPECT_EQ(item.Parent(), &Cell(left, 0).Object()) << what;
        EXPECT_FALSE(OffersItself(right, 0)) << what;
        // The finger is still on the glass: moving on must not pick the item up again, nor may
        // lifting it over the chest deliver anything.
        FingerMoved(1, At(right, 1));
        EXPECT_FALSE(IsOverWindows(item)) << what;
        FingerUp(1);
        EXPECT_EQ(Held(chest), "") << what;
        // The first ending has closed this window, so every round reopens it before trying an
        // ordinary drag there and back.
        left.Hide();
        Show(left, Pockets());
        Drag(At(left, 1), At(right, 5));                         // other things can be taken as before
        EXPECT_EQ(chest.FilledCellsCount(), 1) << what;
        Drag(At(right, 5), At(left, 1));
        EXPECT_EQ(Pockets().FilledCellsCount(), 2) << what;
    }
}

TEST_F(Cells, AListIsScrolledByItsCellsAndStillGivesThem)
{
    auto& body = Loot(41);
    for (int i = 0; i < 41; i++) Put(body, i, Log, i + 1);
    SceneObject& list = *LoadObjectsFrom(R"({ "name": "list", "width": 472, "height": 380, "at": "left top", "move": [700, 20], "clips": true, "ScrollView": {}, "Plate": { "_touch": true }, "children": [
        { "name": "box", "columns": 5, "grid": [], "DynamicContainerComponent": { "cellPrefab": "/pieces:LootEnemyCell", "itemPrefab": "/pieces:Item" } } ] })", "/test", root);
    ScrollView& scroll = *list.Get<ScrollView>();
    BaseContainerComponent &box = Show(*list.GetInChildren<BaseContainerComponent>(), body), &bag = Open(Pockets(), {20, 20});
    Vector2 here = At(box, 7);
    Drag(here, here - Vector2{0, 90});                           // along the list
    // The position is 1 at the top and 0 at the end, so the difference is the part scrolled.
    float scrolled = 1 - scroll.Position().y;
    EXPECT_GT(scrolled, 0);
    EXPECT_EQ(Pockets().FilledCellsCount(), 0);
    scroll.SetPosition({0, 0});
    Frame();
    // 41 cells in rows of five leave one alone in the ninth row, at the left, hence a point 40
    // from the left edge and 40 above the lower end. Pulled sideways, it is taken without a rest.
    Drag(box.Object().Get<Rect>()->ToScreen({40, 850 - 40}), At(bag, 3));   // the last one, across the list
    EXPECT_EQ(Held(Pockets()), "- - - " + ToText(Log) + "x30 ");
    scroll.SetPosition({0, 1});
    Frame();
    // A rest of 0.3 seconds is too short to take the item, while the 0.5 seconds further down are
    // enough.
    FingerDown(1, here);                                         // slow thumbs scroll, too
    Pass(0.3);
    FingerMoved(1, here - Vector2{0, 20}), FingerMoved(1, here - Vector2{0, 90});
    FingerUp(1);
    EXPECT_LT(scroll.Position().y, 1);
    scroll.SetPosition({0, 1});
    Frame();
    FingerDown(1, At(box, 0));                                   // after a short rest it is taken in any direction
    Pass(0.5);
    // Cell 5 lies right below cell 0, so this is the direction that would otherwise scroll.
    Carry(At(box, 0), At(box, 5));
    EXPECT_EQ(scroll.Position().y, 1);
    FingerUp(1);
}

TEST_F(Cells, TapsChooseAndTwoOfThemUse)
{
    Put(Pockets(), 0, Berries, 5), Put(Pockets(), 1, Cudgel), Put(Pockets(), 2, Stone);
    Player().HungerAttribute().SetCurrentValue(0.2f);
    BaseContainerComponent& bag = Open(Pockets(), {20, 20});
    Told();
    Tap(At(bag, 0));                                             // the game has just started: this is no second tap
    EXPECT_EQ(Inventory::Selected().Get(), &Cell(bag, 0));
    Pass(0.55);
    Tap(At(bag, 0));                                             // too late: chosen no more
    EXPECT_FALSE(Inventory::Selected());
    EXPECT_EQ(Pockets()[0]->Amount(), 5);
    Pass(0.2);
    // Only 0.2 seconds after the last tap, this one makes a pair with it, although that tap had
    // just cleared the choice.
    Tap(At(bag, 0));
    EXPECT_EQ(Pockets()[0]->Amount(), 4);
    EXPECT_NE(Told().find(R"("use":"tap","source":"inventory")"), std::string::npos);
    Pass(1);
    Tap(At(bag, 1)), Tap(At(bag, 1));                            // what is no food is put on
    EXPECT_EQ(Mine().Equipment()[int(player::EquipmentSlot::Weapon)]->ItemAsset().GetId(), Cudgel);
    EXPECT_EQ(Told().find("item_use"), std::string::npos);
    Pass(1);
    // A stone can be neither eaten nor worn, so two taps leave it where it is.
    Tap(At(bag, 2)), Tap(At(bag, 2));
    EXPECT_EQ(Held(Pockets()), "10010x4 - 20020x1 ");

    BaseContainerComponent& worn = Open(Ref<Container>(Mine().Equipment()), {700, 20});
    Pass(1);
    // The cudgel lies in cell 4 of what is worn and goes to cell 1 of the pockets, the first empty
    // one.
    Tap(At(worn, 4)), Tap(At(worn, 4));                          // and taken off
    EXPECT_EQ(Held(Pockets()), "10010x4 30110x1 20020x1 ");
}

TEST_F(Cells, WhatIsChosenComesIntoTheEmptyCellThatIsTouched)
{
    auto& chest = Chest(2);
    Put(Pockets(), 0, Log, 9), Put(Pockets(), 1, Stone, 4);
    BaseContainerComponent &left = Open(Pockets(), {20, 20}), &right = Open(chest, {700, 20}, 5);
    Pass(1);
    Tap(At(left, 3));                                            // nothing is chosen yet
    Tap(At(left, 0)), Tap(At(left, 3));
    EXPECT_EQ(Held(Pockets()), "- 20020x4 - 20040x9 ");
    EXPECT_FALSE(Inventory::Selected());
    Pass(1);
    Tap(At(left, 1)), Tap(At(right, 4));                         // the chest has no such cell
    EXPECT_EQ(Held(chest), "");
    // The fruitless tap has kept the choice, so the stones follow here without being tapped again.
    Tap(At(right, 1));
    EXPECT_EQ(Held(Pockets()) + "| " + Held(chest), "- - - 20040x9 | - 20020x4 ");
}

TEST_F(Cells, TwoTapsSendAThingOver)
{
    auto& box = Loot(4);
    Inventory::LootContainer = box;
    Put(box, 1, Log, 9), Put(Pockets(), 0, Log, 25), Put(Pockets(), 1, Axe);
    BaseContainerComponent &mine = Open(Pockets(), {20, 20}, -1, "LootInventoryCell"), &theirs = Open(box, {700, 20}, -1, "LootEnemyCell");
    Pass(1);
    // Nine logs meet a stack of 25: five fill it to 30, and four begin a new one in the first
    // empty cell.
    Tap(At(theirs, 1)), Tap(At(theirs, 1));
    EXPECT_EQ(Held(Pockets()), "20040x30 30010x1 20040x4 ");
    Pass(1);
    Tap(At(mine, 1)), Tap(At(mine, 1));
    EXPECT_EQ(Held(box), "30010x1 ");
}

TEST_F(Cells, AGridFollowsItsContainer)
{
    const std::vector<SceneObject*>& stored = The<UIManager>().UIPool().Object().Children();
    const size_t before = stored.size();                         // other pieces lie ready there
    auto& small = Chest(12);
    auto& large = Chest(30);
    BaseContainerComponent& grid = Open(small, {20, 20}, 20);
    auto& cells = dynamic_cast<CellsContainerComponent&>(grid).Cells();
    EXPECT_TRUE(cells.size() == 20 && !IsLocked(grid, 11) && IsLocked(grid, 12));
    Ref<BaseCellComponent> first = cells[0];
    grid.SwitchContainer(large);
    EXPECT_TRUE(cells.size() == 30 && !IsLocked(grid, 29) && cells[0] == first);
    grid.SwitchContainer(nullptr);                               // nothing is worn
    EXPECT_TRUE(cells.size() == 20 && IsLocked(grid, 0));
    // Going from 30 cells to 20 gives back ten cells and ten items, which makes 20 pieces.
    EXPECT_EQ(stored.size(), before + 20);                               // cells, and what lay in them
    grid.SwitchContainer(large);
    EXPECT_EQ(stored.size(), before);
    grid.Hide();
    grid.Release();
    Show(grid, small);
    EXPECT_EQ(cells.size(), 20u);
}

TEST_F(Cells, HandPlacedCellsShowWhatIsWorn)
{
    SceneObject& made = *LoadObjectsFrom(R"({ "name": "worn", "row": [ { "like": "place", "name": "head", "empty": "cap" }, { "like": "place", "name": "pack" } ],
        "SortedContainerComponent": { "cells": { "0": "head", "5": "pack" } }, "parts": {
        "place": { "takes": { "empty": "" }, "like": "item-cell", "empty": "$empty", "CachedCellComponent": { "cachedItem": "ItemComponent" }, "children": [
            { "name": "ItemComponent", "CommonItemComponent": { "panelDurability": "imageDurability" } } ] } } })", "/test", root);
    // The pack is put on before the window shows and the cap afterwards, so both the first filling
    // and a later change are covered.
    Mine().Equipment().InstantiateItem(5, Asset(SmallPack));
    BaseContainerComponent& worn = Show(*made.Get<BaseContainerComponent>(), Ref<Container>(Mine().Equipment()));
    EXPECT_TRUE(Cell(worn, 0).emptySlotImage.Object().ActiveSelf());
    // The index counts the placed cells, not the slots: the second cell stands for slot 5.
    EXPECT_EQ(Cell(worn, 1).GetItem()->ItemAsset().GetId(), SmallPack);
    Mine().Equipment().InstantiateItem(0, Asset(Cap));
    EXPECT_FALSE(Cell(worn, 0).emptySlotImage.Object().ActiveSelf());
    EXPECT_TRUE(ItemOf(worn, 0).Get<BaseItemComponent>()->panelDurability->ActiveSelf());
}

}
