/*
 * Plays the windows in which a player hands things in for an order: mending, trading and the lift.
 * A test gets an order, fills the pockets or the order's own cells, opens a window and then taps,
 * drags and clicks as a player would. The fixture remembers the order and the view opened last,
 * and its helpers work on these two, so an order has to be set before Open or Fill, and a window
 * opened before Half. Several tests let an order change while another window lies on top, because
 * the one beneath has to be up to date when it returns.
 */
#include "engine/base/Text.h"
#include "game/config/balance/Collectable.h"
#include "game/core/times/TimeManager.h"
#include "game/core/times/TimeProviders.h"
#include "game/home/BunkerManager.h"
#include "game/orders/CollectableManager.h"
#include "game/windows/craft/SkillWindowController.h"
#include "game/windows/orders/CollectableFrameController.h"
#include "game/windows/orders/ElevatorFrameController.h"
#include "game/windows/orders/TradeFrameController.h"
#include "tests/game/windows/Bags.h"

namespace windows {

using orders::CollectableStatus;
using orders::ICollectable;
using ui::WindowsManager;

class OrderWindows : public BagsOnScreen
{
protected:
    static constexpr int Radio = 200001, Trader = 200301, Fibre = 20010, Leather = 20050, Scrap = 20070;
    // Set by Open and not cleared when the window closes, so it is to be used only while that
    // window exists.
    BaseCollectableWindowView* window = nullptr;
    // Fill, Cells and Open act on this one. When an offer is replaced it still points to the old
    // order, and the test must fetch the new one itself.
    Ref<ICollectable> order;

    OrderWindows() { hasPurse = true; }

    // ---- orders and their windows
    Ref<ICollectable> Started(int id)
    {
        // A new identity gives the test an order of its own, apart from those the game already
        // has.
        order = The<orders::CollectableManager>().GetCollectable(Guid::New(), id);
        order->Start();
        return order;
    }
    template<class Window> void Open() { Open<Window>(order->GetModel().GetBase()); }
    // The family is passed apart from the order, so that a test can name one that doesn't belong
    // to it.
    template<class Window> void Open(int family)
    {
        WindowsManager::Open<Window>(orders::CollectableConfig{order, family}, false);
        Frame();
        window = &*WindowsManager::GetCurrentWindow()->GetView().Get<BaseCollectableWindowView>();
    }
    // The parts of a window are components of one object, so the same call finds the lines, the
    // footer or the trade view.
    template<class View> View& Half() { return *window->collectable.Object().Get<View>(); }
    Container& Cells() { return order->GetContainer().GetContainer(); }
    // Gives the player all that the order asks for, and so many more of each.
    void Fill(int more = 0)
    {
        int cell = 0;
        for (const player::Ingredient& line : order->GetModel().GetReceipt())
            Cells().InstantiateItem(cell++, *line.Item, line.Count)->SetAmount(line.Count + more);
        Frame();
    }
    // Lays one stack for each line of the receipt into the pockets, from cell 0 on, so that pocket
    // i answers line i. It expects these cells to be free.
    void GiveAllTwice()
    {
        int cell = 0;
        for (const player::Ingredient& line : order->GetModel().GetReceipt())
            Pockets().InstantiateItem(cell++, *line.Item, line.Count);
    }
    static int Owned(Container& where, int id)
    {
        // Adds up the stacks, since the same thing may lie in several cells.
        int count = 0;
        for (const player::ItemPtr& item : where.GetItems())
            count += item->ItemAsset().GetId() == id ? item->Amount() : 0;
        return count;
    }

    // ---- what the player does and sees
    static void TapTwice(Vector2 at)
    {
        Tap(at);
        Frame();
        Tap(at);
        Frame();
    }
    static Vector2 Middle(const SceneObject& widget) { return Part<Rect>(const_cast<SceneObject&>(widget))->OnCanvas().Middle(); }
    static bool IsUsable(const Ref<ui::SimpleButton>& button) { return button.Object().ActiveSelf() && button->Interactable(); }
    // Puts the two labels and the mark together as one text, such as "0/3" or "3/3 done". The cast
    // throws if the cell holds another kind of component.
    static std::string Seen(const Ref<CollectableCellComponent>& cell)
    {
        auto& item = dynamic_cast<CollectableItemComponent&>(*cell->GetItemComponent());
        return item.labelCount->Text() + item.labelReceiptCount->Text() + (item.imageComplete->ActiveSelf() ? " done" : "");
    }
};

TEST_F(OrderWindows, AThingIsMended)
{
    Started(Radio);
    GiveAllTwice();
    Open<CollectableWindowController>();
    CentralPanel& lines = Half<CentralPanel>();
    CollectableFooterPanel& footer = Half<CollectableFooterPanel>();
    const std::vector<player::Ingredient> receipt = order->GetModel().GetReceipt();
    EXPECT_EQ(Seen(lines.cells[0]), Format("0/{0}", receipt[0].Count));
    EXPECT_FALSE(IsUsable(footer.btnProcess));
    Tap(Middle(lines.cells[0].Object()));                        // what may that be?
    EXPECT_TRUE(IsTold("notify.ui.touched.item", receipt[0].Item->GetLocalizedName(), receipt[0].Item->GetModel()->getLocalizedDescription()));

    BaseContainerComponent& pockets = *window->inventory->view->pocketContainer;
    Drag(At(pockets, 0), Middle(lines.cells[0].Object()));
    EXPECT_EQ(Seen(lines.cells[0]), Format("{0}/{0} done", receipt[0].Count));
    TapTwice(Middle(lines.cells[0].Object()));                   // and back
    EXPECT_EQ(Seen(lines.cells[0]), Format("0/{0}", receipt[0].Count));
    TapTwice(At(pockets, 0));
    Drag(Middle(lines.cells[0].Object()), At(pockets, 3));       // that, too
    EXPECT_EQ(Seen(lines.cells[0]), Format("0/{0}", receipt[0].Count));
    EXPECT_EQ(Pockets()[3]->Amount(), receipt[0].Count);
    // The first thing now lies in cell 3 and no longer in cell 0, so the whole of the pockets is
    // gone through.
    for (int cell = 0; cell < Pockets().Size(); cell++)
        TapTwice(At(pockets, cell));
    EXPECT_TRUE(Pockets().IsEmpty());
    ASSERT_TRUE(IsUsable(footer.btnProcess));

    // The result is dropped here so that the search below is about what this click tells.
    Told();
    Click(footer.btnProcess);
    EXPECT_EQ(order->GetStatus(), CollectableStatus::Processed);
    EXPECT_NE(Told().find("collectable_process"), std::string::npos);
    EXPECT_TRUE(footer.btnBoost.Object().ActiveSelf());
    TapTwice(Middle(lines.cells[0].Object()));
    EXPECT_TRUE(Pockets().IsEmpty()) << "the work needs it";
    EXPECT_TRUE(IsTold("notify.refillable_loot.blocked"));
    Put(Pockets(), 0, Log, 5);                                   // while he divides a stack, the work ends
    Inventory::SetSelected(Cell(pockets, 0));
    // Splitting puts another window over the order, and the work ends beneath it: the wait is the
    // whole process time and 2 seconds. After Back the footer must offer to complete, though it
    // wasn't in front at the change.
    Click(window->inventory->view->btnSplit);
    Life::Pass(order->GetModel().GetProcessTime().TotalSeconds() + 2);
    WindowsManager::Back();
    Frame();
    EXPECT_TRUE(IsUsable(footer.btnComplete));
    EXPECT_FALSE(footer.btnProcess.Object().ActiveSelf() || footer.btnBoost.Object().ActiveSelf());
}

TEST_F(OrderWindows, WhatAnOrderOpensStaysOpen)
{
    Started(Trader);
    Open<CollectableWindowController>();
    Fill();
    // The listener opens a window in the midst of completing. The order's window then has to close
    // itself and not simply whatever lies on top, which would be the new one.
    The<orders::CollectableManager>().OnCollectableChange.Add({root, [](ICollectable&) { WindowsManager::Open<SkillWindowController>(); }});
    Click(Half<CollectableFooterPanel>().btnComplete);
    EXPECT_EQ(order->GetRepeats(), 2);
    EXPECT_TRUE(WindowsManager::IsActive<SkillWindowController>());
    EXPECT_FALSE(WindowsManager::IsOpened<CollectableWindowController>());
}

TEST_F(OrderWindows, OneTouchPutsInAllThatHeCarries)
{
    Started(Radio);
    const std::vector<player::Ingredient> receipt = order->GetModel().GetReceipt();
    const int id = receipt[0].Item->GetId(), count = receipt[0].Count;
    Open<CollectableWindowController>();
    const Ref<ui::SimpleButton>& putIn = Half<CentralPanel>().container->btnPutIn;
    Click(putIn);
    EXPECT_TRUE(IsTold("notify.ui.need_resources"));
    // One piece already lies in the order and the pockets hold the full count, so one is left
    // over: of 5 needed, 4 go in and 1 stays. The axe isn't asked for and stays as well.
    Put(Cells(), 0, id, 1), Put(Pockets(), 0, id, count), Put(Pockets(), 1, Axe), Put(Pockets(), 2, receipt[1].Item->GetId(), receipt[1].Count);
    Click(putIn);
    EXPECT_TRUE(order->GetContainer().IsComplete() && IsUsable(Half<CollectableFooterPanel>().btnProcess) && !IsUsable(putIn));
    EXPECT_EQ(Held(Pockets()), Format("{0}x1 {1}x1 ", id, Axe));
}

TEST_F(OrderWindows, WhatIsTooMuchGoesToTheMail)
{
    Started(Radio);
    // Puts 5 too many into each line before the window opens, for it is the opening that sends
    // them to the mail.
    Fill(5);
    Open<CollectableWindowController>();
    const player::Ingredient first = order->GetModel().GetReceipt()[0];
    EXPECT_EQ(Cells()[0]->Amount(), first.Count);
    EXPECT_EQ(Owned(Mine().Mail(), first.Item->GetId()), 5);
    EXPECT_TRUE(IsTold("notify.ui.collectable_changed", ui::Localization::Get(order->GetModel().GetData().getNameKey())));
    WindowsManager::Back();
    // The same surplus once more, but with the work begun. Now opening the window must leave the
    // cells alone.
    order->Process();
    Cells()[0]->SetAmount(first.Count + 5);
    Open<CollectableWindowController>();
    EXPECT_EQ(Cells()[0]->Amount(), first.Count + 5) << "the work has begun";
}

TEST_F(OrderWindows, ATraderSwapsThreeTimes)
{
    Started(Trader);
    Open<TradeWindowController>();
    TradeFrameView& view = Half<TradeFrameView>();
    // Read before the first swap, to be compared with the mail at the end.
    const int goods = view.tradeItems[0]->GetItemID(), each = view.tradeItems[0]->Ingredient->Count;
    Click(view.btnTrade);
    EXPECT_TRUE(IsTold("notify.ui.need_resources"));
    // The numbers are the swaps left after each round. A swap uses up the goods, so they are
    // filled in anew every time.
    for (int left : {2, 1, 0})
    {
        Fill();
        EXPECT_TRUE(IsUsable(view.btnTrade));
        Click(view.btnTrade);
        EXPECT_EQ(order->GetRepeats(), left);
        EXPECT_TRUE(Cells().IsEmpty());
    }
    EXPECT_EQ(Owned(Mine().Mail(), goods), 3 * each);
    EXPECT_EQ(view.labelStatus->Key(), "window.trade.status.disabled");
    Click(view.btnTrade);
    EXPECT_TRUE(IsTold("notify.ui.trade.disabled"));
    EXPECT_FALSE(IsUsable(view.collectableContainer->btnPutIn)) << "he takes no more";
}

TEST_F(OrderWindows, AnotherOfferTakesThePlaceOfTheFirst)
{
    Started(Trader);
    const Guid identity = order->GetUuid();
    // Asks by identity and not by the order's id, because a new offer takes over the identity but
    // brings an id of its own.
    auto present = [&] { return The<orders::CollectableManager>().GetCollectable(identity, Trader); };
    Open<TradeWindowController>();
    TradeFrameView& view = Half<TradeFrameView>();
    Click(view.btnUpdate);                                       // without coins
    // Without coins the click leads to another window, which shows in the name of the view on top.
    EXPECT_TRUE(WindowsManager::GetCurrentWindow()->GetView().Name() != window->Object().Name()) << "the shop sells some";
    WindowsManager::Back();
    Frame();
    The<shop::Store>().GiveCurrency("test", "test", 100);
    Fill();
    Click(view.btnUpdate);
    EXPECT_TRUE(IsTold("notify.ui.trade.not_empty"));
    order->GetContainer().Clear();

    Life::Pass(3600);                                            // 2 hours and some minutes are left
    Told();
    Click(view.btnUpdate);
    const std::string told = Told();
    // The timer is told in whole hours, so 2 hours and some minutes become 2.
    EXPECT_NE(told.find(R"("timer":2,"success":true)"), std::string::npos) << told;
    order = present();
    EXPECT_NE(order->GetModel().GetId(), Trader);
    EXPECT_EQ(order->GetStatus(), CollectableStatus::Started);
    EXPECT_EQ(std::get<int>(WindowsManager::GetCurrentWindow()->GetCloseParams().Find("id")->value), order->GetModel().GetId());

    // When its time is over, an order with goods in it stays. An empty one is replaced by the next, also under a popup.
    Fill();
    const int id = order->GetModel().GetId();
    // Longer than an offer lasts, by 2 seconds, so that its end falls inside the wait.
    Life::Pass(4 * 3600 + 2);
    EXPECT_EQ(present()->GetModel().GetId(), id);
    EXPECT_EQ(view.labelStatus->Key(), "window.trade.status.available");
    order->GetContainer().Clear();
    // The offer has outlived its time and is empty now, so a click gets the next one, and the
    // order has to be fetched again.
    Click(view.btnUpdate);
    order = present();
    BaseContainerComponent& pockets = *window->inventory->view->pocketContainer;
    Put(Pockets(), 0, Log, 5);
    Inventory::SetSelected(Cell(pockets, 0));
    Click(window->inventory->view->btnSplit);
    Life::Pass(4 * 3600 + 2);
    WindowsManager::Back();
    Frame();
    // An assertion that ends the test, since what follows would otherwise be played with the old
    // order.
    ASSERT_NE(present(), order);
    order = present();
    // Works on the order fetched just above. Filling the old one would leave the cells in the
    // window empty.
    Fill();
    Click(view.btnTrade);
    // The window has shown several orders by now. If it still listened for an earlier one, a
    // single touch could swap more than once.
    EXPECT_EQ(order->GetRepeats(), order->GetModel().RepeatCount() - 1) << "one touch, one swap";
}

TEST_F(OrderWindows, WhoHasNothingElseTakesNoCoins)
{
    Started(Trader);
    // With coins in the purse, their absence can't be the reason for the refusal, and the count
    // can show that none were taken.
    The<shop::Store>().GiveCurrency("test", "test", 100);
    const int coins = The<shop::Store>().MoneyCount();
    Open<TradeWindowController>(1);                              // a family without other orders
    Click(Half<TradeFrameView>().btnUpdate);
    EXPECT_TRUE(IsTold("notify.ui.trade.no_other"));
    EXPECT_EQ(The<shop::Store>().MoneyCount(), coins);
}

TEST_F(OrderWindows, TheLiftSaysWhatItNeeds)
{
    home::BunkerManager& bunker = *The<run::GameEngine>().BunkerManager();
    // The lift's order is looked up by its id alone and isn't started here: its window already
    // finds it started.
    order = The<orders::CollectableManager>().GetCollectable(200101);
    GiveAllTwice();
    Open<ElevatorWindowController>();
    ElevatorHeader& header = Half<ElevatorHeader>();
    ElevatorFooter& footer = Half<ElevatorFooter>();
    EXPECT_EQ(header.labelStatus->Key(), "window.bunker.status.started");
    Click(footer.btnStart);
    EXPECT_TRUE(IsTold("window.bunker.status.started"));
    BaseContainerComponent& pockets = *window->inventory->view->pocketContainer;
    // The stacks lie in the order of the receipt, so as many cells as it has lines are tapped.
    for (size_t i = 0; i < order->GetModel().GetReceipt().size(); i++)
        TapTwice(At(pockets, int(i)));
    EXPECT_EQ(header.labelStatus->Key(), "window.bunker.status.complete");
    EXPECT_TRUE(IsUsable(footer.btnStart));

    // The goods stay complete, yet a damaged lift can't start. Boosting repairs it for coins,
    // which is why they are given first.
    bunker.HealthAttribute().ChangeCurrentValue(-20);
    Frame();
    EXPECT_EQ(header.labelStatus->Key(), "window.bunker.status.pending");
    EXPECT_FALSE(IsUsable(footer.btnStart));
    The<shop::Store>().GiveCurrency("test", "test", 100);
    Click(footer.btnBoost);
    EXPECT_EQ(header.labelStatus->Key(), "window.bunker.status.complete");
    EXPECT_FALSE(footer.btnBoost.Object().ActiveSelf());
    EXPECT_EQ(order->GetStatus(), CollectableStatus::Started) << "only a won night completes it";

    bunker.HealthAttribute().ChangeCurrentValue(-1);
    Put(Pockets(), 0, Log, 5);                                   // while he divides a stack, it becomes whole again
    Inventory::SetSelected(Cell(pockets, 0));
    Click(window->inventory->view->btnSplit);
    // The health returns while the split window is on top, so the header beneath must have caught
    // up after Back.
    bunker.HealthAttribute().Reset(true);
    WindowsManager::Back();
    Frame();
    EXPECT_EQ(header.labelStatus->Key(), "window.bunker.status.complete");
}

TEST_F(OrderWindows, TheLiftSaysWhenNobodyWouldCome)
{
    // Shifts the target level of the nights in the database itself, not in a copy, so that none
    // fits the lift any more. The shift must be undone at the end. Between the two calls an ASSERT
    // would be wrong, as it would leave the test before the second.
    auto moveNights = [](int levels) {
        for (config::SpawnConfigModel& night : const_cast<config::DataBase&>(The<player::ItemsDatabase>().Source()).SpawnConfigs)
            night.targetLevel += levels;
    };
    moveNights(100);
    order = The<orders::CollectableManager>().GetCollectable(200101);
    Open<ElevatorWindowController>();
    Click(Half<ElevatorFooter>().btnStart);
    EXPECT_TRUE(IsTold("window.bunker.status.nobody"));
    moveNights(-100);
}
TEST_F(OrderWindows, AtTheBottomTheLiftTakesNothing)
{
    home::BunkerManager& bunker = *The<run::GameEngine>().BunkerManager();
    order = The<orders::CollectableManager>().GetCollectable(200101);
    GiveAllTwice();
    // Set before the window opens, so the lines are built for a lift that can go no further.
    bunker.LevelAttribute().SetCurrentValue(bunker.LevelAttribute().MaxValue());
    Open<ElevatorWindowController>();
    ElevatorCentral& lines = Half<ElevatorCentral>();
    auto& line = dynamic_cast<ElevatorCellComponent&>(*lines.cells[0]);
    EXPECT_TRUE(line.imageLock->ActiveSelf());
    EXPECT_FALSE(line.GetItemComponent().Object().ActiveSelf());
    BaseContainerComponent& pockets = *window->inventory->view->pocketContainer;
    // The stacks are counted before both ways of handing something in, tapping and dragging, and
    // neither may take one away.
    const int before = Pockets().FilledCellsCount();
    TapTwice(At(pockets, 0));
    Drag(At(pockets, 0), Middle(line.Object()));
    EXPECT_EQ(Pockets().FilledCellsCount(), before);
    Click(Half<ElevatorFooter>().btnStart);
    EXPECT_TRUE(IsTold("window.bunker.status.cap"));
}

}
