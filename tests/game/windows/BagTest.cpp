/*
 * Opens the bag, box and trolley windows on the player's own containers, presses their buttons and
 * compares what the cells hold. A test fills cells, opens a window, chooses a cell and clicks;
 * contents are compared as text, and Told and IsTold are asked about reports and notices. What is
 * selected and which box is open is kept statically in Inventory, so windows and tests share it.
 * Boxes adds the objects in the world that open such windows, and BagPhones repeats four windows
 * on each screen and in each language to check room for text and thumbs.
 */
#include "engine/animation/Animator.h"
#include "game/actors/body/PlayerPreviewManager.h"
#include "game/actors/targets/ContainerInteractionController.h"
#include "game/actors/targets/RadarMarkController.h"
#include "game/core/pools/Pools.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/interaction/ThingElements.h"
#include "game/player/items/EquipableItems.h"
#include "game/player/loot/LootManager.h"
#include "game/services/SettingsManager.h"
#include "game/ui/questions/SimpleDoublePopupController.h"
#include "game/windows/bag/InventoryWindowController.h"
#include "game/windows/bag/LootWindowController.h"
#include "game/windows/bag/RefillableLootWindowController.h"
#include "game/windows/bag/StackSplitPopupController.h"
#include "tests/game/ui/Phones.h"
#include "tests/game/windows/Bags.h"

namespace windows {

using player::EquipmentSlot;
using ui::SimpleDoublePopupView;
using ui::WindowsManager;

class BagWindows : public BagsOnScreen, public Mortal
{
protected:
    static constexpr int Belt = 60120;

    int finished = 0;
public:
    // Public because the tests are derived classes that name it as &BagWindows::OnFinish. C++ does
    // not let them form that pointer for a protected member of the base.
    void OnFinish() { finished++; }

protected:
    static InventoryFrameView& OpenBag()
    {
        WindowsManager::Open<InventoryWindowController>();
        Frame();
        return *Top<InventoryWindowView>().inventory->view;
    }
    // The box may be null, which shows an empty window. isEnemy is for the remains of an enemy,
    // into which nothing can be put. OnFinish is counted when the player is done with the box.
    LootFrameView& OpenBox(Ref<Container> box, bool isEnemy = false)
    {
        WindowsManager::Open<LootWindowController>(LootWindowController::Config{{this, &BagWindows::OnFinish}, box, isEnemy}, false);
        Frame();
        return *Top<LootWindowView>().loot->view;
    }
    // Chooses without a tap, so two choices in quick succession can't be taken for a double tap.
    static void Select(const Ref<BaseContainerComponent>& where, int cell) { Inventory::SetSelected(Cell(*where, cell)); }
    // Which of the buttons "use split delete" can be used.
    static std::string Usable(const InventoryFrameView& bag)
    {
        // The words keep this order whatever is usable, so a stack of logs gives "split delete ".
        std::string text;
        for (auto& [name, button] : {std::pair{"use ", bag.btnUse}, {"split ", bag.btnSplit}, {"delete ", bag.btnDelete}})
            text += IsUsable(button) ? name : "";
        return text;
    }
    // The widget and the button inside it each have a flag of their own, and either one can block
    // the click.
    static bool IsUsable(const Ref<ui::SimpleButton>& button) { return button->Interactable() && button->GetButton().IsInteractable(); }
};

TEST_F(BagWindows, ButtonsFollowWhatIsChosen)
{
    Put(Pockets(), 0, Log, 7), Put(Pockets(), 1, Berries), Put(Pockets(), 2, Cap), Put(Pockets(), 3, SmallPack), Put(Pockets(), 4, LargePack);
    Mine().Equipment().InstantiateItem(int(EquipmentSlot::Backpack), Asset(SmallPack));
    InventoryFrameView& bag = OpenBag();
    // Nothing is chosen yet, so no button has anything to act on.
    EXPECT_EQ(Usable(bag), "");
    // The logs are a stack and can be divided but not used, and the others are the reverse. Cell 5
    // is empty. The small pack in cell 3 is usable just as long as the worn one is empty.
    const std::pair<int, const char*> cells[] = {{0, "split delete "}, {1, "use delete "}, {2, "use delete "}, {3, "use delete "}, {4, "use delete "}, {5, ""}};
    for (auto [cell, expected] : cells)
    {
        Select(bag.pocketContainer, cell);
        EXPECT_EQ(Usable(bag), expected) << cell;
    }
    // From here the worn backpack holds something, so another one of the same size may no longer
    // replace it. The larger one in cell 4 still may.
    Put(*Mine().Backpack(), 0, Stone, 3);
    Select(bag.pocketContainer, 3);
    EXPECT_EQ(Usable(bag), "delete ") << "the worn one isn't empty, and as large";
    // A click on the blocked button is still heard and tells the reason.
    Click(bag.btnUse);
    EXPECT_TRUE(IsTold("notify.ui.smaller_pack"));
    Select(bag.pocketContainer, 4);
    EXPECT_EQ(Usable(bag), "use delete ");
    Select(Top<InventoryWindowView>().info->view->equipment, int(EquipmentSlot::Backpack));
    EXPECT_EQ(Usable(bag), "") << "nobody throws a full backpack away";
    Click(bag.btnUse);
    EXPECT_TRUE(IsTold("notify.building.destroy.blocked_by_items"));
    Select(bag.pocketContainer, 4);
    Click(bag.btnUse);                                           // what was in the small one lies in the large one
    EXPECT_EQ(Held(*Mine().Backpack()), "20020x3 ");
    // The worn container is another object now, and the open window must have moved on to it.
    EXPECT_EQ(bag.backpackContainer->GetContainer(), Mine().Backpack());
}

TEST_F(BagWindows, AStackIsDivided)
{
    Put(Pockets(), 0, Log, 7), Put(Pockets(), 1, Stone);
    InventoryFrameView& bag = OpenBag();
    Select(bag.pocketContainer, 0);
    // Forgets what was told until now, so that the search below looks at the split alone.
    Told();
    Click(bag.btnSplit);
    StackSplitPopupView* split = &Top<StackSplitPopupView>();
    // Seven is halved at first, and the odd one goes to the left: 4 and 3.
    EXPECT_EQ(split->labelLeft->Text() + " " + split->labelRight->Text(), "4 3");
    // Moves one to the left, 5 and 2; btnRight below takes it back, so the split is made with 4
    // and 3.
    Click(split->btnLeft);
    Pass(0.2);
    EXPECT_EQ(split->labelLeft->Text() + " " + split->labelRight->Text(), "5 2");
    Click(split->btnRight);
    Pass(0.2);
    Click(split->btnSplit);
    // The 3 stay in cell 0 and the 4 go to cell 2, the first free one, as the stone is in cell 1.
    // The report names the 7 there were and the 4 split off.
    EXPECT_EQ(Held(Pockets()), "20040x3 20020x1 20040x4 ");
    EXPECT_NE(Told().find(R"("primary":7,"secondary":4)"), std::string::npos);
    EXPECT_FALSE(Inventory::Selected());

    // Cells 0 to 2 are taken already, so this fills the pockets. A stack of 4 could be divided,
    // but its second half would have no cell.
    for (int cell = 3; cell < Pockets().Size(); cell++)
        Put(Pockets(), cell, Stone, 20);
    Select(bag.pocketContainer, 2);
    Click(bag.btnSplit);
    EXPECT_FALSE(IsUsable(Top<StackSplitPopupView>().btnSplit)) << "there is no room";
}

TEST_F(BagWindows, OnlyWhatWasAskedAboutIsThrownAway)
{
    Put(Pockets(), 0, Log, 7), Put(Pockets(), 1, Stone, 3);
    InventoryFrameView& bag = OpenBag();
    Told();
    Select(bag.pocketContainer, 0);
    Click(bag.btnDelete);
    Click(Top<SimpleDoublePopupView>().btnNo);
    // Saying no keeps the logs and drops the choice, so the cell has to be chosen again.
    EXPECT_FALSE(Inventory::Selected());
    Select(bag.pocketContainer, 0);
    Click(bag.btnDelete);
    // The logs move to cell 1 and the stones to cell 0 while the question is open. The answer must
    // follow the logs, not the cell, so the 7 logs go and the 3 stones stay.
    Pockets().Swap(1, Pockets(), 0);                             // somebody sorts meanwhile
    Click(Top<SimpleDoublePopupView>().btnYes);
    EXPECT_EQ(Held(Pockets()), "20020x3 ");
    EXPECT_NE(Told().find(R"("count":7)"), std::string::npos);
    Select(bag.pocketContainer, 0);
    Click(bag.btnDelete);
    // Now the thing asked about is gone and an axe lies in its cell. Yes must then throw nothing
    // away and report no deletion.
    Pockets().DestroyItem(0);
    Put(Pockets(), 0, Axe);
    Click(Top<SimpleDoublePopupView>().btnYes);
    EXPECT_EQ(Held(Pockets()), "30010x1 ");
    EXPECT_EQ(Told().find("item_delete"), std::string::npos);
}

TEST_F(BagWindows, ThePlayerIsShownAndNamed)
{
    OpenBag();
    PlayerFrameView& info = *Top<InventoryWindowView>().info->view;
    Player().HealthAttribute().SetCurrentValue(60);
    // A share of 0.445 is shown as 44, without a fraction.
    Player().HungerAttribute().SetCurrentValue(0.445f);
    Frame();
    EXPECT_EQ(info.labelPlayerHeals->Text() + " " + info.labelPlayerEat->Text(), "60/100 44");
    std::string armour = info.labelPlayerArmor->Text();
    Mine().Equipment().InstantiateItem(int(EquipmentSlot::Head), Asset(Cap));
    EXPECT_NE(info.labelPlayerArmor->Text(), armour);
    info.inputFieldPlayerName->OnSubmit.Raise("Mara");
    // Puts the refused name into the field, as typing would. The refusal has to bring back the
    // name accepted before, in the field and not just in the settings.
    info.inputFieldPlayerName->SetText("M");
    info.inputFieldPlayerName->OnSubmit.Raise("M");
    EXPECT_EQ(info.inputFieldPlayerName->Text(), "Mara");
    EXPECT_EQ(services::SettingsManager::GetPlayerName(), "Mara");
}

// The person in the window holds and carries what the player does.
TEST_F(BagWindows, ThePersonInTheWindowIsArmed)
{
    Embody();
    actors::PlayerPreviewManager& preview = *Player().PlayerPreviewManager;
    preview.Construct();                                         // now that there are bodies
    OpenBag();
    // The names of all props below the preview, as one text to search in.
    auto things = [&] {
        std::string names;
        for (const Ref<core::PoolableProp>& thing : preview.Object().GetAllInChildren<core::PoolableProp>())
            names += thing.Object().Name() + " ";
        return names;
    };
    // Taken before anything is worn, so that the body's own props count as the start and the last
    // check finds just what was left behind.
    std::string bare = things();
    player::Equipment& worn = Mine().Equipment();
    worn.InstantiateItem(int(EquipmentSlot::Weapon), Asset(Cudgel));
    worn.InstantiateItem(int(EquipmentSlot::Backpack), Asset(SmallPack));
    // The cast on a reference throws if the asset is of another kind, so the test fails here
    // rather than searching for a wrong name.
    EXPECT_NE(things().find(dynamic_cast<const player::WeaponItemAsset&>(Asset(Cudgel)).Prefab()->Name()), std::string::npos);
    EXPECT_NE(things().find(dynamic_cast<const player::ContainerItemAsset&>(Asset(SmallPack)).Prefab()->Name()), std::string::npos);
    worn.DestroyItem(int(EquipmentSlot::Weapon));
    worn.DestroyItem(int(EquipmentSlot::Backpack));
    EXPECT_EQ(things(), bare);
}

TEST_F(BagWindows, ABoxIsEmptiedAndCloses)
{
    auto& box = Loot(5);
    for (int cell = 0; cell < 5; cell++)
        Put(box, cell, Log, 30);
    // Leaves three pockets free for the five stacks in the box.
    for (int cell = 0; cell < Pockets().Size() - 3; cell++)
        Put(Pockets(), cell, Stone, 30);
    // Lies under the box window, so that its closing can be seen: the bag must be on top again.
    OpenBag();
    LootFrameView& loot = OpenBox(box);
    EXPECT_EQ(Inventory::LootContainer, &box);
    // There is no other box to go to, so the arrow isn't shown at all.
    EXPECT_FALSE(loot.btnNextContainer.Object().ActiveSelf());
    Click(loot.btnTakeAll);
    // Three stacks have gone into the three free pockets. Those in cells 0 and 1 are left, so the
    // loot is not finished and the window stays.
    EXPECT_EQ(Held(box), "20040x30 20040x30 ");
    EXPECT_TRUE(!IsUsable(loot.btnTakeAll) && finished == 0) << "the rest has no room";
    // The pockets are full, but the pack can be worn and then holds the logs that are left. That
    // empties the box, which closes the window and raises OnFinish.
    box.DestroyItem(0), Put(box, 0, SmallPack);
    EXPECT_TRUE(IsUsable(loot.btnTakeAll)) << "it has room for them";
    Click(loot.btnTakeAll);
    EXPECT_EQ(finished, 1);
    EXPECT_TRUE(Top<InventoryWindowView>().Object().IsActive());
    EXPECT_FALSE(Inventory::LootContainer);
}

TEST_F(BagWindows, ABeltOutOfTheBoxMakesRoom)
{
    auto& box = Loot(4);
    Put(box, 0, Belt);
    for (int cell = 1; cell < 4; cell++)
        Put(box, cell, Berries, 15);
    // With no free pocket, nothing can be taken until the belt is worn.
    for (int cell = 0; cell < Pockets().Size(); cell++)
        Put(Pockets(), cell, Stone, 30);
    const Ref<ui::SimpleButton>& takeAll = OpenBox(box).btnTakeAll;
    Select(Top<LootWindowView>().loot->view->container, 0);
    // The belt is chosen in the box and put on straight from there, without passing through a
    // pocket.
    Click(Top<LootWindowView>().inventory->view->btnUse);
    EXPECT_TRUE(IsUsable(takeAll));
    Click(takeAll);
    // The belt's two cells took the stacks from the end of the box. The dash is the box's cell 0,
    // where the belt lay, and the third stack is still in cell 1.
    EXPECT_EQ(Held(*Mine().Belt()) + Held(box), "10010x15 10010x15 - 10010x15 ");
    EXPECT_FALSE(IsUsable(takeAll));
    // Changes the belt without the window's doing. The window has to listen to a container that
    // did not exist when it was opened.
    Mine().Belt()->DestroyItem(0);                               // he eats them
    EXPECT_TRUE(IsUsable(takeAll));
}
TEST_F(BagWindows, WhatCantBeUsedSaysWhy)
{
    auto& box = Chest(1);
    LootFrameView& loot = OpenBox(box);
    InventoryFrameView& bag = *Top<LootWindowView>().inventory->view;
    // The comma clicks first and then gives back whether the notice was told.
    auto says = [](const Ref<ui::SimpleButton>& button, const char* key) { return Click(button), IsTold(key); };
    EXPECT_TRUE(says(loot.btnTakeAll, "notify.ui.box.empty"));
    EXPECT_TRUE(says(loot.btnGiveAll, "notify.ui.box.nothing_carried"));
    EXPECT_TRUE(says(bag.btnUse, "notify.ui.choose_thing"));
    Put(box, 0, Log, 20);
    // Now the box's one cell and all pockets are full, so nothing can move either way and the
    // reasons change.
    for (int cell = 0; cell < Pockets().Size(); cell++)
        Put(Pockets(), cell, Stone, 20);
    Frame();
    EXPECT_TRUE(says(loot.btnTakeAll, "notify.ui.no_space"));
    EXPECT_TRUE(says(loot.btnGiveAll, "notify.ui.box.full"));
    // Asked before the tap, to be sure that the notice comes from the tap itself.
    EXPECT_FALSE(IsTold("notify.ui.cell.locked"));
    Tap(At(*bag.backpackContainer, 0));
    EXPECT_TRUE(IsTold("notify.ui.cell.locked"));

    constexpr int LargestPack = 60050, LargestBelt = 60140;
    Mine().Equipment().InstantiateItem(int(EquipmentSlot::Backpack), Asset(LargestPack));
    Mine().Equipment().InstantiateItem(int(EquipmentSlot::Belt), Asset(LargestBelt));
    Frame();
    // With the largest backpack and belt on, no locked cells are shown after the real ones: the
    // row has as many cells as the container.
    EXPECT_EQ(int(bag.backpackContainer.Object().Children().size()), Mine().Backpack()->Size()) << "nothing would open another";
    EXPECT_EQ(int(bag.beltContainer.Object().Children().size()), Mine().Belt()->Size());
}

TEST_F(BagWindows, ABetterBackpackComesOutOfTheBox)
{
    auto& box = Loot(5);
    Put(box, 0, LargePack), Put(box, 1, Log, 3);
    for (int cell = 0; cell < Pockets().Size(); cell++)
        Put(Pockets(), cell, Stone, 20);
    LootFrameView& loot = OpenBox(box);
    EXPECT_TRUE(IsUsable(loot.btnTakeAll)) << "it can be worn";
    // Puts the pack on from the box. Its cells are free, so there is room for the logs, although
    // the pockets are full of stones.
    Mine().SwapInto(box, *box[0], false, false);
    Put(*Mine().Backpack(), 0, Axe);
    EXPECT_TRUE(IsUsable(loot.btnTakeAll) && IsUsable(loot.btnGiveAll));
    // Cell 0 has its axe already, and this fills the others. The button must notice it in a
    // backpack put on after the window was opened.
    for (int cell = 1; cell < Mine().Backpack()->Size(); cell++)
        Put(*Mine().Backpack(), cell, Axe);
    EXPECT_FALSE(IsUsable(loot.btnTakeAll)) << "the new one is followed";
}

TEST_F(BagWindows, NothingIsToBePutIntoABody)
{
    // Asks whether the button is there at all, not whether it can be used: for bodies it is
    // hidden.
    auto isOffered = [](LootFrameView& loot) { return loot.btnGiveAll.Object().IsActive(); };
    // Gives the player something to put in, so that empty pockets can't be the cause.
    Put(Pockets(), 0, Stone, 20);
    EXPECT_TRUE(isOffered(OpenBox(Loot(5))));
    EXPECT_FALSE(isOffered(OpenBox(Loot(5), true))) << "a boar's";
    EXPECT_FALSE(isOffered(OpenBox(Loot(5, player::ContainerType::Corp)))) << "his own";
}

TEST_F(BagWindows, WhoeverFellHoldsWhatHeHeldAgain)
{
    Mine().InstantiateItem(Asset(Cudgel), 1, 1, true);
    Put(Pockets(), 0, Axe);
    auto& left = Loot(5, player::ContainerType::Corp);
    // Moves the cudgel in his hand and the axe in his pocket into what he leaves behind. Both fit
    // the empty hand when he takes them back, so it must be known which one he held.
    Mine().MovePlayerAssets(left, 0);
    Click(OpenBox(left).btnTakeAll);
    EXPECT_EQ(Mine().Equipment().WeaponAsset().GetId(), Cudgel) << "and the axe is in his pocket";
}

TEST_F(BagWindows, EverythingGoesInAndAsMuchAsFindsRoomComesOut)
{
    auto& box = Chest(6);
    Mine().InstantiateItem(Asset(SmallPack), 1, 1, true);
    Put(Pockets(), 0, Axe), Put(Pockets(), 1, Log, 5), Put(*Mine().Backpack(), 0, Berries, 3);
    LootFrameView& loot = OpenBox(box);
    Click(loot.btnGiveAll);
    // What lies in the backpack goes in, but the backpack itself stays on his back.
    EXPECT_TRUE(Pockets().IsEmpty() && Mine().Backpack()->IsEmpty());
    // The backpack is emptied before the pockets, and these from the last cell to the first:
    // berries, then logs, then the axe.
    EXPECT_EQ(Held(box), "10010x3 20040x5 30010x1 ");
    for (player::ContainerModel* bag : {&Pockets(), Mine().Backpack().Get()})
        for (int cell = 0; cell < bag->Size(); cell++)
            Put(*bag, cell, Stone, 20);
    // One free cell in all. Taking starts at the end of the box: the axe goes into the empty hand,
    // the logs into this cell, and the berries in cell 0 are left over.
    Pockets().DestroyItem(0);
    Click(loot.btnTakeAll);
    EXPECT_EQ(Held(box), "10010x3 ") << "the axe is in his hand, and the logs have his only cell";
    EXPECT_TRUE(IsTold("notify.ui.no_space"));
}

TEST_F(BagWindows, ArrowsLeadFromBoxToBox)
{
    auto &large = Chest(30), &small = Chest(6);
    // A box of this kind gets no arrows, although two chests exist.
    LootFrameView& alone = OpenBox(Loot(3));
    EXPECT_FALSE(alone.btnPreviousContainer.Object().ActiveSelf());
    WindowsManager::Back();
    Put(Pockets(), 0, Log, 5);
    LootFrameView& loot = OpenBox(small);
    // The small chest comes first although it was made second, so the order isn't that of their
    // making.
    EXPECT_TRUE(!IsUsable(loot.btnPreviousContainer) && IsUsable(loot.btnNextContainer));
    Told();
    Click(loot.btnNextContainer);
    EXPECT_TRUE(IsUsable(loot.btnPreviousContainer) && !IsUsable(loot.btnNextContainer));
    EXPECT_NE(Told().find(R"("direction":"right")"), std::string::npos);
    // The view is the same, but it must now act on the chest the arrow led to.
    Click(loot.btnGiveAll);
    EXPECT_EQ(Held(large), "20040x5 ");
    Click(loot.btnTakeAll);
    EXPECT_TRUE(large.IsEmpty() && Top<LootWindowView>().Object().IsActive()) << "the player's own stay open";
    WindowsManager::Back();
    // Counted once for the lone box and once for the chests. Going from one chest to the other is
    // no end.
    EXPECT_EQ(finished, 2);
}

TEST_F(BagWindows, AMissingBoxIsShownEmpty)
{
    Put(Pockets(), 0, Log, 5);
    LootFrameView& loot = OpenBox(nullptr);
    // The player has logs to give, but there is no box to take them.
    EXPECT_FALSE(IsUsable(loot.btnTakeAll) || IsUsable(loot.btnGiveAll));
    BaseContainerComponent& pockets = *Top<LootWindowView>().inventory->view->pocketContainer;
    // Two quick taps on one cell count as a double tap. With no box to go to, the logs must stay
    // where they are.
    Tap(At(pockets, 0)), Tap(At(pockets, 0));
    EXPECT_EQ(Held(Pockets()), "20040x5 ");
}

TEST_F(BagWindows, TheTrolleyFillsAgain)
{
    auto& trolley = Mine().PermanentRepository().AddContainer<Container>(2, Type::Refillable);
    Put(trolley, 0, Log, 5);
    things::RefillableLootEvents events;
    RefillableLootWindowController::Config config{.Timer = Timers().CreateTimer("trolley"), .Events = events, .OnLootFinish = {this, &BagWindows::OnFinish}, .Container = trolley,
                                                  .Name = "container.trolley", .Description = "trolley.name", .TimerDescription = "trolley.comes_back",
                                                  .DescriptionTimerStop = "trolley.full", .RefillableLootAlias = "trolley"};
    config.Timer->Setup({.loops = -1, .local = true, .loopSpan = TimeSpan::FromMinutes(65)});
    WindowsManager::Open<RefillableLootWindowController>(config, false);
    RefillableLootFrameView& loot = *Top<RefillableLootWindowView>().loot->view;
    EXPECT_EQ(loot.itemsPanel->GetAllInChildren<RefillableLootPreviewContentItem>().size(), 3u);

    // It comes back while the player is asked whether to throw something away.
    InventoryFrameView& bag = *Top<RefillableLootWindowView>().inventory->view;
    Select(loot.container, 0);
    // The five logs could be split in a pocket, but not in the trolley.
    EXPECT_EQ(Usable(bag), "delete ");
    Click(bag.btnDelete);
    trolley.DestroyItem(0);
    // Adds 12 cells to the 2, so 13 is now the last. Cell 0 gets other things than those the
    // question was about.
    Mine().PermanentRepository().Expand(trolley, 12);
    Put(trolley, 0, Stone, 9), Put(trolley, 13, Stone, 4);
    Click(Top<SimpleDoublePopupView>().btnYes);
    // Yes has thrown away neither of the new stacks, since the logs it was asked about are gone.
    EXPECT_EQ(trolley.FilledCellsCount(), 2);
    // The open window has grown with the container and shows its last cell.
    EXPECT_EQ(Cell(*loot.container, 13).GetItem()->Amount(), 4);

    Click(loot.btnTakeAll);
    EXPECT_EQ(finished, 1);
    // The trolley was opened over nothing, so its closing leaves no window.
    EXPECT_FALSE(WindowsManager::GetCurrentWindow());
}

// ---- what opens them
class Boxes : public BagWindows
{
protected:
    int deleted = 0;

    // Builds an outer object with the watchdog client and an inner one with the named controller.
    // Further components can be given in `more`, which must begin with a comma because it is set
    // into the text behind the first one. The element is added to the model before the controller
    // gets it.
    actors::ContainerInteractionControllerBase& Make(const char* controller, std::shared_ptr<interaction::ContainerInteractionModelElement> element, const char* more = "")
    {
        // Doubled braces are plain ones in the finished text; {0} becomes the controller's name
        // and {1} the further components.
        place = LoadObjectsFrom(Format(R"({{ "name": "Box", "SimpleWatchdogClient": {{}}, "children": [ {{ "name": "Inside", "{0}": {{}}{1} }} ] }})", controller, more), "box");
        // Counts the deletions, so that a test can check that there was one and not more.
        place->Get<interaction::WatchdogClientComponent>()->DeleteDataCallback = {this, [this](interaction::WatchdogClientComponent&) { deleted++; }};
        auto model = std::make_shared<interaction::InteractionModelContainerBase>();
        model->AddElement(element);
        auto& box = *place->GetInChildren<actors::ContainerInteractionControllerBase>();
        box.AddModel(model);
        return box;
    }
    // Sends the controller one stroke of work, with the element that says who does it.
    static void Work(actors::ContainerInteractionControllerBase& on, interaction::ActorType who = interaction::ActorType::MainPlayer)
    {
        interaction::BaseInteractionInfo info(nullptr, "", nullptr);
        info.AddElement(interaction::WorkInteractionInfoElement{});
        info.AddElement(interaction::ActorTypeInfoElement{who});
        on.Interact(info);
    }
};

TEST_F(Boxes, AnEmptiedOneIsGoneForGood)
{
    auto& crate = Loot(5);
    Put(crate, 0, Log, 5);
    // The last argument decides what becomes of an emptied box: with true it goes, with false, as
    // in the next test, it stays.
    auto& box = Make("LootContainerInteractionController", std::make_shared<interaction::ReservableContainerInteractionModelElement>(crate.UUID(), "container.crate", true));
    Told();
    // Another actor than the player opens no window and doesn't make the box known. It is just
    // reported.
    Work(box, interaction::ActorType::FakePvP);
    EXPECT_FALSE(WindowsManager::GetCurrentWindow());
    EXPECT_NE(Told().find("pvp_collect_container"), std::string::npos);
    EXPECT_FALSE(box.IsKnown());
    Work(box);
    EXPECT_TRUE(box.IsKnown());
    Work(box);                                                   // the second stroke of the same work
    int closed = 0;
    box.OnLootFinishEvent.Add({&box, [&](Ref<Container>) { closed++; }});
    box.OnRaidFinish();
    EXPECT_EQ(closed, 0) << "what the player looks into nobody else closes";
    EXPECT_EQ(Top<LootWindowView>().loot->view->labelContainerName->Key(), "container.crate");
    WindowsManager::Back();
    // One Back is enough, so the second stroke did not open a second window.
    EXPECT_FALSE(WindowsManager::GetCurrentWindow());
    // The logs were left in, so the box can be used again and nothing was deleted.
    EXPECT_TRUE(box.IsSelectable() && deleted == 0);
    // Taken before OnPush and given back after it, so that the same object works once more for the
    // same crate.
    const interaction::ModelContainer model = box.ModelContainer();
    box.OnPush();
    box.AddModel(model);
    Work(box);
    Click(Top<LootWindowView>().loot->view->btnTakeAll);
    // Emptied, it can't be selected, is deleted once and switched off.
    EXPECT_TRUE(!box.IsSelectable() && deleted == 1 && !box.Object().ActiveSelf());
    box.OnPush();
    EXPECT_TRUE(box.Object().ActiveSelf()) << "another one can be made of it";
}

TEST_F(Boxes, AnEmptiedOneThatStaysStandsOpen)
{
    auto& crate = Loot(5);
    Put(crate, 0, Log, 5);
    auto& box = Make("LootContainerInteractionController", std::make_shared<interaction::ReservableContainerInteractionModelElement>(crate.UUID(), "container.crate", false),
                     R"(, "Animator": { "_machine": "/machines/lid" }, "ContainerInteractionBehaviour": { "_animator": "." }, "RadarMarkController": {})");
    auto isOpen = [&] { return box.Object().Get<Animator>()->GetBool("IsOpened"); };
    auto isOnRadar = [&] { return box.Object().Get<actors::RadarMarkController>()->IsEnabled(); };
    Work(box);
    WindowsManager::Back();
    // Left with the logs inside, the lid shuts and the mark stays on the radar.
    EXPECT_TRUE(!isOpen() && isOnRadar());
    Work(box);
    Click(Top<LootWindowView>().loot->view->btnTakeAll);
    // The end of the work comes after the box was emptied, and must not shut the lid again.
    box.OnEndInteract();                                         // the hand comes back later
    EXPECT_TRUE(isOpen() && !isOnRadar() && box.IsSelectable());
    Work(box);
    // Filled while the window is open, the box is judged by what it holds when the window closes.
    Put(crate, 0, Log, 5);
    WindowsManager::Back();
    EXPECT_TRUE(!isOpen() && isOnRadar()) << "somebody has put something in";
}

TEST_F(Boxes, ThePlayersOwnStaysWhenItIsEmpty)
{
    Guid uuid = Guid::New();
    auto element = std::make_shared<interaction::PermanentContainerInteractionModelElement>(uuid, 12, Type::Storage, "building.chest.name");
    auto& box = Make("StorageInteractionController", element);
    // The element has made the container by itself, with the given id and its 12 cells.
    EXPECT_EQ(Mine().PermanentRepository().GetContainer<Container>(uuid)->Size(), 12);
    EXPECT_TRUE(box.IsSelectable() && element->CanBeRemoved());
    Work(box);
    WindowsManager::Back();
    // Closed while empty, as the crate above was, but this one stays.
    EXPECT_TRUE(box.Object().ActiveSelf());
    Put(*element->Container(), 0, Log);
    EXPECT_FALSE(element->CanBeRemoved());
    // Takes the container from the element and from the repository, although a log is still in it.
    // CanBeRemoved is a question to ask before, and does not stop this call.
    element->RemoveContainer();
    EXPECT_FALSE(element->Container() || Mine().PermanentRepository().HasContainer(uuid));
}

// ---- in every language, and on every phone
class BagPhones : public BagWindows
{
protected:
    std::vector<std::function<void()>> windows;
    int clicks = 0;
public:
    // Public for the same reason as OnFinish: a derived test forms the pointer to it.
    void OnClick() { clicks++; }

protected:
    // All hold something in their first and last cells.
    void SetUp() override
    {
        // Comes first, since the player and the containers used below are its work.
        BagWindows::SetUp();
        for (auto [slot, id] : {std::pair{EquipmentSlot::Head, Cap}, {EquipmentSlot::Backpack, SmallPack}, {EquipmentSlot::Belt, Belt}})
            Mine().Equipment().InstantiateItem(int(slot), Asset(id));
        // The second chest stays empty. It is there so that the box window has somewhere for its
        // arrows to lead.
        auto &first = Chest(20), &second = Chest(20);
        first.NameKey = second.NameKey = "building.chest.name";
        // The last cell is filled too, so that lists have to be scrolled to their end to reach it.
        for (Container* container : {&Pockets(), Mine().Backpack().Get(), Mine().Belt().Get(), &first})
            Put(*container, 0, Log, 20), Put(*container, container->Size() - 1, Axe);
        // The windows are opened after SetUp has returned, so `first` has to stay a reference to
        // the chest. A local copy would be gone by then.
        windows = {[] { OpenBag(); },
                   [&] { OpenBox(first); },
                   [&] { WindowsManager::Open<RefillableLootWindowController>(RefillableLootWindowController::Config{.Container = first, .Name = "container.trolley", .Description = "trolley.name",
                             .TimerDescription = "trolley.comes_back", .DescriptionTimerStop = "trolley.full", .RefillableLootAlias = "trolley"}, false); },
                   [] { WindowsManager::Open<StackSplitPopupController>(StackSplitPopupController::Config{0, Pockets()}, true); }};
    }
    // Calls `check` with each window, on each screen and in each language.
    template<class F> void ForEachWindow(F check)
    {
        ui::Phones::ForEach([&](const std::string& where) {
            for (auto& open : windows)
            {
                open();
                // Gives the window time to settle before it is measured or touched.
                Pass(0.3);
                SceneObject& view = WindowsManager::GetCurrentWindow()->GetView();
                check(view, view.Name() + " " + where);
                // Closes the window again, so that each one starts without another below it.
                WindowsManager::Back();
            }
        });
    }
};

TEST_F(BagPhones, EveryTextHasRoom)
{
    ui::Phones phones;
    ForEachWindow([&](SceneObject& view, const std::string& where) { phones.ExpectRoom(view, where); });
}

TEST_F(BagPhones, WhatIsToldOfEachThingHasRoom)
{
    constexpr float TitleBar = 80;
    // Keeps the bag alone, the first in the list, since the test is about the panel in it that
    // describes a thing.
    windows.resize(1);
    Container& one = Chest(1);
    // Texts already reported. One is added when it is found too high, so a text that fails on many
    // screens is named once, at the first of them.
    std::set<std::string> known;
    ForEachWindow([&](SceneObject& view, const std::string& name) {
        InventoryFrameView& bag = *view.GetInChildren<InventoryFrameView>();
        for (const auto& [id, asset] : The<player::ItemsDatabase>().Items())
        {
            // Each thing of the database passes through this single cell, which is emptied at the
            // end of the round.
            one.InstantiateItem(0, *asset, 1, 1);
            bag.Describe(one[0], false);
            // Lays the canvas out at once, so the height read below belongs to this text and not
            // to the one before.
            Part<Canvas>(view)->Prepare();
            const Rect& words = *Part<Rect>(*bag.labelAbout.Object().Parent());
            if (words.Box().height > TitleBar && known.insert(bag.labelAbout->Text()).second)
                ADD_FAILURE() << name << ": \"" << bag.labelChosen->Text() << ": " << bag.labelAbout->Text() << "\" needs " << words.Box().height;
            if (!one[0]->IsEmpty())
                one[0]->SetAmount(0);
        }
    });
}

// Each button, and the corners of what lies in cells.
TEST_F(BagPhones, ThumbsMeetEveryWidget)
{
    ForEachWindow([this](SceneObject& view, const std::string& name) {
        SCOPED_TRACE(name);
        for (const Ref<ui::SimpleButton>& button : view.GetAllInChildren<ui::SimpleButton>())
        {
            // The real handlers go, or the touches would close the window, take or throw away
            // things instead of being counted.
            button->UnsubscribeAll();
            button->Subscribe({this, &BagPhones::OnClick});
            // Also those the window has switched off must have room for a thumb.
            button->SetInteractable(true);
            // The check reads the count and sets it back to 0, so each touch has to bring exactly
            // one click.
            TouchBesideMiddle(button.Object(), {}, [this] { return std::exchange(clicks, 0) == 1; });
        }
        auto touch = [](BaseCellComponent& cell) {
            TouchBesideMiddle(cell.Object(), {}, [&cell] {
                bool isChosen = Inventory::Selected().Get() == &cell;
                // Drops the choice, so that the next touch can't pass because of this one.
                Inventory::SetSelected(nullptr);
                Life::Pass(0.6, 0.3f);                           // or the next tap would be the second of two
                return isChosen;
            });
        };
        for (const Ref<CellsContainerComponent>& grid : view.GetAllInChildren<CellsContainerComponent>())
        {
            std::vector<Ref<BaseCellComponent>> cells = grid->Cells();
            // Works on a copy of the list, not on the grid. The first and last things left are
            // touched, so each grid needs at least one filled cell, which SetUp sees to.
            std::erase_if(cells, [](const Ref<BaseCellComponent>& cell) { return !cell->GetItem() || cell->GetItem()->IsEmpty(); });
            touch(*cells.front());
            // Scrolls the list so that the last cell can be touched; grids outside of a ScrollView
            // are left as they are.
            if (Ref<ScrollView> list = grid.Object().GetInParents<ScrollView>())
                list->SetPosition({0, 0});
            Frame();
            touch(*cells.back());
        }
    });
}

}
