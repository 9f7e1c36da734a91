/*
 * Buys packs, boxes and offers and takes calendar presents through the shop's windows, then checks
 * the coins, the mail, the open tab and the reported events. Market stands in for purchases with
 * real money and can be made slow, failing or absent. OpenShop opens a tab, CellOf finds the cell
 * that sells an item, and Click waits long enough for a priced button to react. Tests move the
 * device time forward to let offers run out or the next present come due. The last test asks which
 * of two saves to keep.
 */
#include "game/core/times/TimeManager.h"
#include "game/run/GameSaveInfo.h"
#include "game/shop/CalendarReward.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/questions/MergeSavePopupController.h"
#include "game/windows/shop/BoxPreviewPopupController.h"
#include "game/windows/shop/LootboxWindowController.h"
#include "game/windows/shop/OfferInfoPopupController.h"
#include "game/windows/shop/ShopWindowController.h"
#include "tests/game/shop/Purse.h"

namespace windows {

using shop::CalendarReward;
using ui::WindowsManager;

class ShopWindows : public shop::Purse
{
protected:
    ShopWindows() { hasInterface = true; }
    void TearDown() override
    {
        // The windows go before the base class tears down what they show.
        WindowsManager::Unload();
        Purse::TearDown();
    }

    // The player has died, and hasn't fetched his things yet.
    void Fall()
    {
        Offers().WriteDeathTrigger();
        Data().SetString(PP::PLAYER_CORP_UUID, "somewhere");
    }
    // Null when no window is open or the top one has another view, so tests also use it to ask
    // which window is on top.
    template<class View> static Ref<View> Top()
    {
        Ref<ui::IWindowController> top = WindowsManager::GetCurrentWindow();
        return top ? top->GetView().Get<View>() : nullptr;
    }
    static ShopWindowView& OpenShop(ShopPanel panel)
    {
        WindowsManager::Open<ShopWindowController>(ShopWindowController::Settings{panel}, false);
        Pass(0.1, 0.02f);
        return *Top<ShopWindowView>();
    }
    static ShopPanel Tab(const ShopWindowView& shop)
    {
        for (const Ref<BaseShopPanel>& panel : shop.panels)
            if (panel.Object().IsActive())
                return panel->Panel();
        // No active tab gives the enum's zero value.
        return {};
    }
    // The cell on the open tab that sells it.
    template<class Cell> static Cell& CellOf(const ShopWindowView& shop, const std::string& uid)
    {
        for (const Ref<Cell>& cell : shop.Object().GetAllInChildren<Cell>())
            if (cell->GetSettings()->uid == uid)
                return *cell;
        // Throwing ends the test with the missing uid named; there is no cell to return a
        // reference to.
        throw std::runtime_error("nothing here sells " + uid);
    }
    // Waits before the tap, since buttons with a price ignore fast ones.
    static void Click(const Ref<ui::SimpleButton>& button)
    {
        Pass(0.6, 0.1f);
        button->GetButton().Click();
        Pass(0.1, 0.02f);
    }
    // A hidden badge counts as 0, whatever number its label still holds.
    static int Badge(const Ref<ShopToggle>& toggle) { return toggle->notificationCounter->background->ActiveSelf() ? *ParseInt(toggle->notificationCounter->notifyCounter->Text()) : 0; }
};

TEST_F(ShopWindows, ATabWhoseGoodsAreMissingIsEmpty)
{
    LogCapture log;
    SceneObject& canvas = *LoadObjectsFrom(R"({ "canvas": true, "Canvas": {}, "children": [
        { "name": "tab", "ShopPanelView": { "panel": "Equip", "_goods": "/windows/shop:none" }, "children": [ { "name": "scroll", "ScrollView": {} } ] } ] })", "tab");
    ShopPanelView& tab = *canvas.GetInChildren<ShopPanelView>();
    tab.Show();
    EXPECT_TRUE(tab.items.empty() && log.Has("/windows/shop:none"));
    DestroyNow(canvas);
}

TEST_F(ShopWindows, PacksAreBoughtForCoinsAndForMoney)
{
    ShopWindowView& shop = OpenShop(ShopPanel::Equip);
    Click(CellOf<FixedDoubleCell>(shop, "good-tools").btnBuyCurrency);
    EXPECT_EQ(Tab(shop), ShopPanel::Money) << "there are no coins";
    Click(CellOf<MoneyCell>(shop, "coins-1").btnReal);
    // The shop stays open and its label follows the purchase; 30 is just the price of good-tools
    // below.
    EXPECT_EQ(shop.currencyPanel->view->labelCurrency->Text(), "30");

    shop.categories[2]->Select();
    EXPECT_EQ(Tab(shop), ShopPanel::Equip);
    Told();
    Click(CellOf<FixedDoubleCell>(shop, "good-tools").btnBuyCurrency);
    // The number is 2 because the coins bought before were the first purchase.
    EXPECT_NE(Told().find(R"(store_virtual_purchase{"item_id":"good-tools","price":"30","source":"shop","player_level":1,"purchase_number":2,)"), std::string::npos);
    EXPECT_EQ(Badge(shop.storageToggle), 2);

    // An answer that comes after the window was closed.
    Market().delay = 1;
    // The answer is due 1 s after this tap. The two Clicks let 0.1 + 0.6 s pass before the window
    // is closed, so it goes at 0.7 s, and Pass(2) then lets the answer come.
    Click(CellOf<FixedDoubleCell>(shop, "hunter").btnBuyReal);
    Click(shop.btnClose);
    Market().delay = 0;
    Pass(2);
    EXPECT_EQ(Mail().size(), 5u);
    Market().outcome = PurchasesStandIn::Outcome::Failed;
    OpenShop(ShopPanel::Equip);
    Click(CellOf<FixedDoubleCell>(shop, "next-trip").btnBuyReal);
    // The failed purchase adds nothing to the five entries that were there before.
    EXPECT_EQ(Mail().size(), 5u);
}

TEST_F(ShopWindows, WhoTapsTwiceBuysOnce)
{
    auto middle = [](const Ref<ui::SimpleButton>& button) {
        const Rect& place = *Part<Rect>(button.Object());
        return place.ToScreen({place.Box().width / 2, place.Box().height / 2});
    };
    // Goes through the finger input without the wait of Click and takes 0.12 s in all, so a second
    // touch comes while priced buttons still ignore taps.
    auto touch = [](Vector2 at) {
        FingerDown(1, at);
        Pass(0.02, 0.02f);
        FingerUp(1);
        Pass(0.1, 0.02f);
    };
    auto tap = [&](const Ref<ui::SimpleButton>& button) { touch(middle(button)); };
    ShopWindowView& shop = OpenShop(ShopPanel::Money);
    Click(CellOf<MoneyCell>(shop, "coins-1").btnReal);
    tap(CellOf<MoneyCell>(shop, "coins-1").btnReal);
    // The pause is shared between buttons: a quick tap on another price is ignored as well.
    tap(CellOf<MoneyCell>(shop, "coins-2").btnReal);
    EXPECT_EQ(Shop().MoneyCount(), 30);
    Click(CellOf<MoneyCell>(shop, "coins-1").btnReal);
    EXPECT_EQ(Shop().MoneyCount(), 60) << "a moment later he means it";

    SCOPED_TRACE("packs for coins");
    shop.categories[2]->Select();
    Click(CellOf<FixedDoubleCell>(shop, "good-tools").btnBuyCurrency);
    tap(CellOf<FixedDoubleCell>(shop, "good-tools").btnBuyCurrency);
    // 60 coins less 30 for one pack leave 30; a second purchase would leave 0.
    EXPECT_EQ(Shop().MoneyCount(), 30);

    SCOPED_TRACE("too few coins lead to the prices of coins, under the same finger");
    Shop().Inventory().Set(Shop().MoneyProduct(), 0);
    Pass(0.6, 0.1f);
    // Taken before the tab changes, so that the second touch hits the same spot of the screen,
    // where the prices of coins now stand.
    const Vector2 price = middle(CellOf<FixedDoubleCell>(shop, "good-tools").btnBuyCurrency);
    touch(price);
    EXPECT_EQ(Tab(shop), ShopPanel::Money);
    touch(price);
    EXPECT_EQ(Shop().MoneyCount(), 0);

    SCOPED_TRACE("one more box");
    Shop().Inventory().Set(Shop().MoneyProduct(), 30);
    Click(CellOf<LootDoubleCell>(OpenShop(ShopPanel::Popular), "supply-crate").btnBuyCurrency);
    LootboxWindowView& window = *Top<LootboxWindowView>();
    Pass(2, 0.05f);
    Click(window.btnBuyMore);
    tap(window.btnBuyMore);
    // One box from the shop and one from the button; the quick tap adds none.
    EXPECT_EQ(window.labelCount->Text(), "2");
}

TEST_F(ShopWindows, AMarketThatWasMissingAtTheStartIsAskedAgain)
{
    Market().isAvailable = false;
    // The game goes on while the market is missing; a later tap has to ask it again rather than
    // remember the failure.
    Continue();
    Pass(0.1, 0.02f);
    Click(CellOf<MoneyCell>(OpenShop(ShopPanel::Money), "coins-1").btnReal);
    EXPECT_EQ(Shop().MoneyCount(), 0);
    WindowsManager::Unload();
    Market().isAvailable = true;
    Click(CellOf<MoneyCell>(OpenShop(ShopPanel::Money), "coins-1").btnReal);
    EXPECT_EQ(Shop().MoneyCount(), 30);
}

TEST_F(ShopWindows, APackIsLookedIntoAndBought)
{
    ShopWindowView& shop = OpenShop(ShopPanel::Resources);
    for (int coins : {0, 60})
    {
        Shop().Inventory().Set(Shop().MoneyProduct(), coins);
        Click(CellOf<FixedDoubleCell>(shop, "full-shelves").btnMore);
        BoxPreviewPopupView& preview = *Top<BoxPreviewPopupView>();
        EXPECT_EQ(preview.rectContent->Children().size(), 5u);
        Click(preview.btnBuyCurrency);
        EXPECT_EQ(Top<ShopWindowView>(), &shop);
        EXPECT_EQ(Tab(shop), coins ? ShopPanel::Resources : ShopPanel::Money);
        // The round without coins has ended on the tab for coins, so the next one needs its own
        // tab back.
        shop.categories[1]->Select();
    }
    EXPECT_EQ(Mail().size(), 5u);
}

TEST_F(ShopWindows, ABoxFallsAndOpens)
{
    Shop().Inventory().Set(Shop().MoneyProduct(), 60);
    ShopWindowView& shop = OpenShop(ShopPanel::Popular);
    Click(CellOf<LootDoubleCell>(shop, "supply-crate").btnBuyCurrency);
    ASSERT_TRUE(Top<LootboxWindowView>());
    LootboxWindowView& window = *Top<LootboxWindowView>();
    Click(window.btnBuyMore);
    for (int left : {1, 0})
    {
        Pass(2, 0.05f);
        EXPECT_TRUE(window.btnOpen->GetButton().IsInteractable());
        Click(window.btnOpen);
        EXPECT_EQ(window.labelCount->Text(), ToText(left));
        // 50021 is the box's entry in the mail and counts down together with the label.
        EXPECT_EQ(Mail()[50021], left);
        Click(window.btnClose);
        EXPECT_TRUE(Top<LootboxWindowView>()) << "not while it opens";
        Pass(6, 0.05f);
    }
    EXPECT_FALSE(window.btnOpen->GetButton().IsInteractable());
    // Over its coins into the shop, and back.
    Click(window.currencyPanel->view->btnCurrency);
    EXPECT_TRUE(Top<ShopWindowView>());
    Click(Top<ShopWindowView>()->btnClose);
    EXPECT_EQ(Top<LootboxWindowView>(), &window);
    Click(window.btnClose);
    EXPECT_TRUE(Top<ShopWindowView>());
}

TEST_F(ShopWindows, ABoxThatIsBoughtWhileAnotherOpensOnlyCounts)
{
    Shop().Inventory().Set(Shop().MoneyProduct(), 30);
    Click(CellOf<LootDoubleCell>(OpenShop(ShopPanel::Popular), "supply-crate").btnBuyCurrency);
    LootboxWindowView& window = *Top<LootboxWindowView>();
    Pass(2, 0.05f);
    Market().delay = 2;
    Click(window.btnBuyMore);
    // Opened while the purchase still waits for its answer, due after 2 s: 1 box - 1 opened + 1
    // bought leaves 1.
    Click(window.btnOpen);
    Pass(8, 0.05f);
    EXPECT_EQ(window.labelCount->Text(), "1");
    EXPECT_TRUE(window.btnOpen->Interactable());

    // It opens although it is still about to fall.
    Market().delay = 0;
    // Now the answer comes without delay: 1 + 1 bought - 1 opened leaves 1 again.
    Click(window.btnBuyMore);
    Click(window.btnOpen);
    Pass(8, 0.05f);
    EXPECT_EQ(window.labelCount->Text(), "1");
    Click(window.btnClose);
    EXPECT_FALSE(Top<LootboxWindowView>());
}

// No tab has such a cell for now.
TEST_F(ShopWindows, ACellOfOneThing)
{
    ui::Localization().Initialize({});
    SceneObject* scene = LoadObjectsFrom(R"({ "name": "Cell", "canvas": true, "Canvas": {}, "FixedSingleCell": { "settings": "/shop/good-morning" }, "children": [
        { "name": "preview", "ShopMoreItem": { "imageRarity": null, "panelCount": null }, "children": [ { "name": "imageIcon", "Image": {} }, { "name": "labelCount", "Label": {} }, { "name": "labelMore", "Label": {} } ] },
        { "name": "imageSale", "Plate": {} }, { "name": "labelSale", "Label": {} }, { "name": "panelRibbon" }, { "name": "labelRibbon", "Label": {} }, { "name": "labelItemName", "Label": {} },
        { "name": "labelItemDescription", "Label": {} }, { "name": "labelRealCost", "Label": {} }, { "name": "btnReal", "Button": {}, "SimpleButton": {} } ] })", "cell");
    FixedSingleCell& cell = *scene->Get<FixedSingleCell>();
    std::string bought;
    cell.Show();
    // Two handlers are passed and the second is left empty; the button for real money calls the
    // first.
    cell.Subscribe({&caller, [&](BaseShopCell::Settings settings) { bought = settings->uid; }}, {});
    EXPECT_EQ(cell.preview->labelCount->Text(), "5");
    EXPECT_EQ(cell.labelRealCost->Text(), "0.99 $");
    ui::Localization::Controller()->SetLanguage(ui::SystemLanguage::German);
    // The price follows the language: German writes a decimal comma.
    EXPECT_EQ(cell.settings->GetRealCost(), "0,99 $");
    ui::Localization::Controller()->SetLanguage(ui::SystemLanguage::English);
    Click(cell.btnReal);
    EXPECT_EQ(bought, "good-morning");
    DestroyNow(*scene);
}

TEST_F(ShopWindows, APresentADay)
{
    // Answers at once with the device's time, so that moving the device clock moves the server's
    // day too.
    struct Server : core::ITimeProvider
    {
        void Init(const std::string&, bool) override {}
        void SyncTime(Handler<DateTime> onSyncComplete, Handler<>) override { onSyncComplete(DeviceTime()); }
        DateTime LastSyncTime() const override { return DeviceTime(); }
    };
    ShopWindowView& shop = OpenShop(ShopPanel::Calendar);
    EXPECT_EQ(Badge(shop.categories[4]), 0) << "nobody is called to what can't be taken";
    Click(shop.calendar->btnGetReward);
    EXPECT_FALSE(Top<ShopWindowView>()) << "a server has to know the day";
    ui::GoBack();
    The<core::TimeManager>().SetProvider(std::make_unique<Server>());
    The<core::TimeManager>().Sync();
    Pass(0.1, 0.02f);
    int total = 0;
    for (int day = 0; day < 33; day++)
    {
        EXPECT_EQ(Badge(shop.categories[4]), 1) << day;
        Click(shop.calendar->btnGetReward);
        EXPECT_EQ(Badge(shop.categories[4]), 0) << day;
        total++;
        // 31 presents, then the count starts over: days 0 to 30 give 1 to 31, day 31 gives 1 and
        // day 32 gives 2.
        EXPECT_EQ(CalendarReward::GetLastRewardIndex(), day < 31 ? day + 1 : day - 30);
        // A second tap on the same day must not take another present; it would shift the index
        // expected on the next day.
        Click(shop.calendar->btnGetReward);
        EXPECT_FALSE(CalendarReward::IsRewardAvailable());
        SetDeviceTime(DeviceTime() + TimeSpan::FromDays(1));
        The<core::TimeManager>().Sync();
        Pass(0.1, 0.02f);
        // Raised by hand to bring the badge up to date; the next round expects it at 1.
        CalendarReward::OnRewardStateChange.Raise();
    }
    EXPECT_EQ(total, 33);
    EXPECT_EQ(Shop().MoneyCount(), 70);
}

TEST_F(ShopWindows, PresentsThatTheGamesDataLacksAreLeftOut)
{
    auto& things = const_cast<player::ItemsDatabase::Assets<player::ItemAsset>&>(Items().Items());
    // The erase below changes the game's own table, so a copy is kept and put back at the end.
    const auto all = things;
    things.erase(10010);                                         // the first one
    const CalendarPanelView& calendar = *OpenShop(ShopPanel::Calendar).calendar;
    for (size_t day : {0, 30})
        EXPECT_EQ(calendar.calendarDays[day]->GetItemID(), 20040) << day;
    things = all;
}

TEST_F(ShopWindows, TheMailIsEmptied)
{
    Buy("full-shelves");
    ShopWindowView& shop = OpenShop(ShopPanel::Storage);
    int stacks = core::Game().Inventory->Mail().FilledCellsCount();
    EXPECT_EQ(Badge(shop.storageToggle), stacks);
    // A taken stack leaves the list and the next one moves up, so row 0 is taken again and again.
    // Rounds that find the list empty do nothing.
    for (int i = 0; i < 12; i++)
        if (Ref<SceneObject> row = shop.storage->scroll->CellAt(0))
            Click(row->Get<StorageView>()->btnGet);
    EXPECT_TRUE(Mail().empty()) << "ten pockets take eight stacks";
    EXPECT_TRUE(shop.storage->labelDescription->IsActive());
    EXPECT_EQ(Badge(shop.storageToggle), 0);
}

TEST_F(ShopWindows, TheMailStaysWhereOneReads)
{
    for (const char* pack : {"full-shelves", "good-tools", "full-shelves"})
        Buy(pack);
    ShopWindowView& shop = OpenShop(ShopPanel::Storage);
    shop.storage->scroll->ScrollBy(100);
    const float read = shop.storage->scroll->Offset();
    // Without a list long enough to scroll, the comparison below would hold at 0 and prove
    // nothing.
    EXPECT_GT(read, 0);
    Buy("coins-1");
    EXPECT_EQ(shop.storage->scroll->Offset(), read);
}

TEST_F(ShopWindows, AnOfferLeadsToItsPack)
{
    Fall();
    WindowsManager::Open<OfferInfoPopupController>(OfferInfoPopupController::Config{Offers().FindOffer({"offer.police"}), "map"}, true);
    // Four seconds, so that closing is reported with the event for three seconds.
    Pass(4);
    Told();
    Click(Top<OfferInfoPopupView>()->btnShop);
    EXPECT_NE(Told().find(R"(offer_popup_close_3sec{"item_id":"offer.police","source":"map","reason":"store"})"), std::string::npos);
    ShopWindowView& shop = *Top<ShopWindowView>();
    EXPECT_EQ(Tab(shop), ShopPanel::Equip);
    FixedOfferCell& cell = CellOf<FixedOfferCell>(shop, "next-trip-offer");
    EXPECT_TRUE(cell.Object().IsActive());
    Click(cell.btnBuyReal);
    EXPECT_FALSE(cell.Object().IsActive()) << "it is sold out";
}

TEST_F(ShopWindows, AnOfferThatHasRunOutIsNotForSale)
{
    Fall();
    Offers().StartOffer("offer.police");
    ShopWindowView& shop = OpenShop(ShopPanel::Equip);
    FixedOfferCell& cell = CellOf<FixedOfferCell>(shop, "next-trip-offer");
    EXPECT_TRUE(cell.Object().IsActive());
    SetDeviceTime(DeviceTime() + TimeSpan::FromDays(3));
    // The shop stays open, so the cell has to notice the end by itself within this time.
    Pass(1.5);
    EXPECT_FALSE(cell.Object().IsActive());
}

// Also not from the window that shows its content.
TEST_F(ShopWindows, AnOfferThatRunsOutMeanwhileIsNotSold)
{
    Fall();
    Offers().StartOffer("offer.police");
    Click(CellOf<FixedOfferCell>(OpenShop(ShopPanel::Equip), "next-trip-offer").btnMore);
    ASSERT_TRUE(Top<BoxPreviewPopupView>());
    SetDeviceTime(DeviceTime() + TimeSpan::FromDays(3));
    Pass(1.5);
    // The popup was opened while the offer still ran; the tap now leads back to the shop and sells
    // nothing.
    Click(Top<BoxPreviewPopupView>()->btnBuyReal);
    EXPECT_TRUE(Top<ShopWindowView>());
    EXPECT_TRUE(Mail().empty());
}

TEST_F(ShopWindows, TheMapOffersOnceWhatThePlayerNeeds)
{
    auto comesUp = [] {                                  // it doesn't each time
        // With a single try a missing offer could be mere chance; 30 tries make that unlikely,
        // whether one is expected or not.
        for (int i = 0; i < 30 && !Top<OfferInfoPopupView>(); i++)
            Offers().OpenMapOffer();
        return bool(Top<OfferInfoPopupView>());
    };
    EXPECT_FALSE(comesUp());
    Fall();
    EXPECT_TRUE(comesUp());
    WindowsManager::Back();
    Pass(1);
    EXPECT_FALSE(comesUp());
}

TEST_F(ShopWindows, OneOfTwoSavesStays)
{
    // Collects the answers: true keeps the local save, false the one from the cloud.
    std::vector<bool> answers;
    auto info = std::make_shared<run::GameSaveInfo>();
    info->Money = 140;
    // The same info serves both sides, as just the local money label is read.
    auto ask = [&] { WindowsManager::Open<MergeSavePopupController>(MergeSavePopupController::Settings{{&caller, [&](bool local) { answers.push_back(local); }}, info, info}, false); };
    ask();
    MergeSavePopupView& view = *Top<MergeSavePopupView>();
    EXPECT_EQ(view.labelPlayerCurrencyLocal->Text(), "140");
    Click(view.btnSelect);
    // Nothing is chosen yet, so there is no answer and the popup waits.
    EXPECT_TRUE(answers.empty());
    view.toggleCloud->Select();
    view.toggleCloud->Deselect();
    EXPECT_TRUE(view.toggleCloud->GetToggle().IsOn()) << "after a second touch none is chosen";
    Click(view.btnSelect);
    EXPECT_EQ(answers, std::vector{false});
    ask();
    EXPECT_FALSE(view.toggleCloud->GetToggle().IsOn()) << "nor is one chosen before";
}

}
