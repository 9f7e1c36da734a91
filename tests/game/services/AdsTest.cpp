#include "engine/outside/StandIns.h"
#include "game/config/remote/RemoteConfig.h"
#include "game/core/timers/ITimerManager.h"
#include "game/core/times/TimeProviders.h"
#include "game/player/PlayerManager.h"
#include "game/services/ads/AdManager.h"
#include "game/services/push/PushManager.h"
#include "game/services/rate/RateUsManager.h"
#include "game/shop/OfferManager.h"
#include "game/shop/Store.h"
#include "game/ui/questions/SimplePopupController.h"
#include "game/windows/craft/CraftWindowController.h"
#include "game/windows/hud/GameWindowController.h"
#include "game/windows/questions/RateUsPopupController.h"
#include "game/windows/questions/SimpleAdsPopupController.h"
#include "game/windows/shop/LootAdsCell.h"
#include "game/windows/shop/LootboxWindowController.h"
#include "game/windows/shop/OfferInfoPopupController.h"
#include "game/windows/shop/ShopWindowController.h"
#include "game/world/StageManager.h"
#include "tests/game/GameTest.h"
#include "tests/game/things/Benches.h"

namespace services {

using windows::RateUsPopupView;
using windows::SimpleAdsPopupController;
using windows::SimpleAdsPopupView;

// A player who has come home, and videos that are ready.
class Videos : public HomeTest
{
protected:
    std::string results;
    AdvertisingStandIn& Service() { return StandIns().advertising; }

    void SetUp() override
    {
        HomeTest::SetUp();
        // Gives the videos time to load, so that a test can show one at once.
        Pass(2);
    }
    void TearDown() override
    {
        // Set back here and not at the end of each test, because a failed ASSERT leaves a test
        // early.
        Service().loads = Service().shows = Service().rewards = true;
        Service().delay = 0;
        HomeTest::TearDown();
    }
    std::string Watch(AdPlacement id = AdPlacement::CraftSlot)
    {
        The<AdManager>().Show(id, {&listener, [this](Result result) { results += std::string(NameOf(result)) + " "; }});
        // The result comes in a later frame. If none has come by the end of this time, the
        // returned text is empty.
        Pass(4);
        return std::exchange(results, "");
    }
    // The shop's cell for the bag that is given for videos.
    static windows::LootAdsCell& FreeBag()
    {
        // A shop that is already on top is used again, so repeated calls don't stack windows.
        if (!Top<windows::ShopWindowView>())
            ui::WindowsManager::Open<windows::ShopWindowController>(windows::ShopWindowController::Settings{}, false);
        Pass(0.2f);
        return *Top<windows::ShopWindowView>()->Object().GetInChildren<windows::LootAdsCell>();
    }
    static void Click(const Ref<ui::SimpleButton>& button)
    {
        // Lets the window react before the test goes on. Tests that need several clicks within one
        // frame call the inner button directly instead.
        button->GetButton().Click();
        Pass(0.2f);
    }
    SimpleAdsPopupView& Offer()
    {
        // The popup reports a bool, noted as "watched" or "nothing" in the same text that Watch
        // uses.
        ui::WindowsManager::Open<SimpleAdsPopupController>(SimpleAdsPopupController::Config{.OnAds = {&listener, [this](bool isWatched) { results += isWatched ? "watched " : "nothing "; }},
            .Placement = AdPlacement::CraftSlot, .ItemType = "craft_unlock"}, true);
        Pass(0.2f);
        return *Top<SimpleAdsPopupView>();
    }
};

TEST_F(Videos, ArePaidForOnceAndAreBackTheNextDay)
{
    EXPECT_EQ(Watch(), "Success ");
    // A video without a reward doesn't count towards the day's two: the first and third are paid
    // for, so the fourth is the one refused.
    Service().rewards = false;
    EXPECT_EQ(Watch(), "Fail ") << "it was closed early";
    Service().rewards = true;
    EXPECT_EQ(Watch(), "Success ");
    EXPECT_EQ(Watch(), "Fail ") << "there are two a day";
    The<AdManager>().ReadPlacements();                           // as after a restart
    EXPECT_FALSE(The<AdManager>().IsShow(AdPlacement::CraftSlot));
    // Five seconds past midnight; the frames after it let the new day be noticed.
    SetDeviceTime(DateTime::Of(2031, 4, 6, 0, 0, 5));
    Pass(2);
    EXPECT_TRUE(The<AdManager>().IsShow(AdPlacement::CraftSlot));
    // The first Watch may still find a video that was loaded before, so its result isn't checked.
    // Only the second is sure to have none.
    Service().loads = false;
    Watch();
    EXPECT_EQ(Watch(), "NoAdvertise ");
}

TEST_F(Videos, AreBackInTheMorningForWhoHasWatchedThemInTheEvening)
{
    // From 20:00 to 8:00 is just twelve hours, so this passes only if the limit goes by the date
    // and not by a full day since the last video.
    SetDeviceTime(DateTime::Of(2031, 4, 5, 20));
    for (int films = 0; films < 2; films++)
        EXPECT_EQ(Watch(), "Success ");
    SetDeviceTime(DateTime::Of(2031, 4, 6, 8));
    // Without its timers the game can't be told of midnight; ReadPlacements has to see for itself
    // that the stored day is over.
    The<core::ITimerManager>().Clear();                          // as after a restart
    The<AdManager>().ReadPlacements();
    EXPECT_TRUE(The<AdManager>().IsShow(AdPlacement::CraftSlot));
}

TEST_F(Videos, NoneIsShownWithoutAConnection)
{
    // The network belongs to the shared device, so the usual one is kept and put back.
    const Network usual = std::exchange(ThisDevice().network, Network::None);
    EXPECT_EQ(Watch(), "NoInternet ");
    ThisDevice().network = usual;
    EXPECT_EQ(Watch(), "Success ");
}

TEST_F(Videos, OneAtATimeAndOnlyTheirOwnPopupCloses)
{
    SimpleAdsPopupView& popup = Offer();
    // The delay keeps the video running while the second click and the closing arrive.
    Service().delay = 1;
    popup.btnAds->GetButton().Click();
    // Must not start a second video: "watched" may appear only once below.
    popup.btnAds->GetButton().Click();
    popup.btnClose->GetButton().Click();
    // The window under the closed popup. The end of the video must leave it open, though the popup
    // it belonged to is gone.
    Ref<ui::IWindowController> below = ui::WindowsManager::GetCurrentWindow();
    Pass(4);
    EXPECT_EQ(std::exchange(results, ""), "watched ") << "what was watched counts";
    EXPECT_EQ(ui::WindowsManager::GetCurrentWindow(), below);

    // Together with the one from the popup this makes two, so the day's videos are used up.
    Watch();
    SimpleAdsPopupView& again = Offer();
    EXPECT_FALSE(again.btnAds->Interactable());
    // The time left until midnight: 13:59 and some seconds, as the test's clock stands just after
    // 10:00. The seconds are left out of the comparison because they depend on the frames run.
    EXPECT_NE(again.labelBtnAds->Text().find("13:59:"), std::string::npos) << again.labelBtnAds->Text();
    SetDeviceTime(DateTime::Of(2031, 4, 6, 0, 0, 5));
    Pass(2);
    EXPECT_TRUE(again.btnAds->Interactable());
}

// A video can end after the player has gone on to another bench.
TEST_F(Videos, ABenchGetsThePlaceThatWasAskedForThere)
{
    constexpr int WoodBench = 110520, Furnace = 110560;
    things::BenchInteractionController &asked = things::PutBench(WoodBench, 2), &next = things::PutBench(Furnace, 2);
    next.Object().Get<interaction::WatchdogClientComponent>()->DefaultWithParams({"66666666-7777-8888-9999-aaaaaaaaaaaa"});
    auto open = [](things::BenchInteractionController& bench) {
        ui::WindowsManager::Open<windows::CraftWindowController>(things::CraftWindowConfig{.Bench = bench}, false);
        Pass(0.5f);
        return Top<windows::CraftWindowView>();
    };
    const Ref<windows::CraftWindowView> window = open(asked);
    // The bench has two places, 0 and 1, so index 2 is the first locked one.
    Click(window->frameCraftQueue->_queueItems[2]->btnLock);
    // Long enough to close the popup and the first window and open the other bench before the
    // video ends.
    Service().delay = 2;
    const Ref<SimpleAdsPopupView> popup = Top<SimpleAdsPopupView>();
    ASSERT_TRUE(popup);
    Click(popup->btnAds);
    Click(popup->btnClose);
    Click(window->btnClose);
    open(next);
    Pass(4);
    // The place goes to the bench that asked, 2 + 1 = 3, although the other one's window is open
    // by then.
    EXPECT_EQ(asked.CraftQueueSize(), 3);
    EXPECT_EQ(next.CraftQueueSize(), 2);
    ui::WindowsManager::Back();
    DestroyNow(asked.Object());
    DestroyNow(next.Object());
}

TEST_F(Videos, NobodyPaysForAnOrderThatIsDoneMeanwhile)
{
    constexpr int WoodBench = 110520, PlankRecipe = 102050;
    things::BenchInteractionController& bench = things::PutBench(WoodBench, 2);
    bench.Queue()->Add(*The<player::ItemsDatabase>().BlueprintItems().at(PlankRecipe), 1);
    ui::WindowsManager::Open<windows::CraftWindowController>(things::CraftWindowConfig{.Bench = bench}, false);
    Pass(0.5f);
    const Ref<windows::CraftWindowView> window = Top<windows::CraftWindowView>();
    // Enough coins that buying could go through; the count is taken afterwards, so any payment
    // would show.
    The<shop::Store>().GiveCurrency("test", "test", 100);
    const int coins = The<shop::Store>().MoneyCount();
    // Pointers to members, so that buying and watching go through the same steps.
    for (const auto button : {&SimpleAdsPopupView::btnBuy, &SimpleAdsPopupView::btnAds})
    {
        Click(window->frameCraftQueue->btnBoost);
        const Ref<SimpleAdsPopupView> popup = Top<SimpleAdsPopupView>();
        ASSERT_TRUE(popup);
        // The order ends while the popup is still open, so the click that follows has nothing left
        // to speed up. It must take no coins and use up no video.
        bench.Queue()->QuickFinish();
        Click((*popup).*button);
        EXPECT_TRUE(Top<windows::CraftWindowView>());
        // The next round needs an order again, or there would be nothing to boost.
        bench.Queue()->Add(*The<player::ItemsDatabase>().BlueprintItems().at(PlankRecipe), 1);
    }
    EXPECT_EQ(The<shop::Store>().MoneyCount(), coins);
    EXPECT_TRUE(The<AdManager>().IsShow(AdPlacement::CraftBoost));
    ui::WindowsManager::Back();
    DestroyNow(bench.Object());
}

TEST_F(Videos, APlacementThatNobodyKnowsOffersNothing)
{
    Player().SetString(PP::ADS_PLACEMENTS, "{nonsense");
    The<AdManager>().ReadPlacements();
    EXPECT_TRUE(The<AdManager>().IsShow(AdPlacement::CraftSlot)) << "what can't be read counts as nothing";

    // The loaded configuration is changed in place, hence the cast. The checks below are EXPECTs,
    // which go on after a failure, so the line that puts the placements back is still reached.
    auto& placements = const_cast<config::AdsModel&>(*The<config::RemoteConfig>().Ads.Get()).Placements;
    std::vector<config::Placement> former = std::exchange(placements, {});
    The<AdManager>().ReadPlacements();
    EXPECT_FALSE(SimpleAdsPopupController::Offer({.Placement = AdPlacement::CraftSlot}));
    EXPECT_FALSE(Top<SimpleAdsPopupView>());
    EXPECT_FALSE(FreeBag().btnAds->Interactable());
    placements = former;
}

TEST_F(Videos, ABoxForEachOfThreeADay)
{
    // Without a provider there is no server time, and the click brings up a message instead of a
    // video.
    The<core::TimeManager>().SetProvider(nullptr);
    Click(FreeBag().btnAds);
    EXPECT_TRUE(Top<ui::SimplePopupView>()) << "a server has to know the day";
    ui::GoBack();
    The<core::TimeManager>().SetProvider(std::make_unique<core::MockTimeProvider>());
    The<core::TimeManager>().Sync();
    // The boxes are left unopened, so the label counts up: 1, 2, 3.
    for (int films = 1; films <= 3; films++)
    {
        windows::LootAdsCell& cell = FreeBag();
        Service().delay = 1;
        Click(cell.btnAds);
        // A second click while the video runs must not earn a second box.
        Click(cell.btnAds);
        EXPECT_FALSE(Top<windows::LootboxWindowView>());
        Pass(4);
        Service().delay = 0;
        ASSERT_TRUE(Top<windows::LootboxWindowView>());
        EXPECT_EQ(Top<windows::LootboxWindowView>()->labelCount->Text(), ToText(films));
        ui::GoBack();
        Pass(4);
    }
    windows::LootAdsCell& cell = FreeBag();
    EXPECT_FALSE(cell.btnAds->Interactable());
    EXPECT_TRUE(cell.panelTimer->ActiveSelf());
    EXPECT_EQ(cell.labelTimer->Text().substr(0, 5), "13:59");
    // The same button now opens the box window instead of a video, since three boxes are waiting.
    Click(cell.btnAds);
    EXPECT_TRUE(Top<windows::LootboxWindowView>()) << "those that wait can be opened";
    ui::GoBack();
    SetDeviceTime(DateTime::Of(2031, 4, 6, 0, 0, 5));
    // The bag's day comes from the TimeManager, so it has to be synced after the clock has jumped.
    The<core::TimeManager>().Sync();
    Pass(2);
    EXPECT_TRUE(FreeBag().btnAds->Interactable());
}

// Never two windows at once, and each of the first two only once in a run.
TEST_F(Videos, OneThingAtMostComesUpOnArriving)
{
    // Leaves the place and enters it again, which is what makes the windows come up.
    auto arrive = [] {
        Ref<world::StageManager> place = core::Game().StageManager;
        place->OnStageDeactivated();
        place->OnStageActivated();
        Pass(0.3f);
    };
    The<core::TimeManager>().SetProvider(std::make_unique<core::MockTimeProvider>());
    The<core::TimeManager>().Sync();
    Player().SetDateTime(shop::OM::LAST_OFFER, DeviceTime());    // so the next one waits
    arrive();
    EXPECT_TRUE(Top<windows::GameWindowView>()) << "a new player is left alone";
    // With two runs the player is no longer new: the calendar comes up once, and the next arrival
    // brings only the game window.
    Player().SetInt(PP::RUN_COUNT, 2);
    arrive();
    EXPECT_TRUE(Top<windows::ShopWindowView>() && Top<windows::ShopWindowView>()->calendar.Object().IsActive());
    arrive();
    EXPECT_TRUE(Top<windows::GameWindowView>());

    Player().SetBool(PP::FIRST_OFFERS_SHOW, false);              // as each run does
    Player().SetDateTime(shop::OM::LAST_OFFER, {});
    // Offer and rating are now both due. The offer comes first and the rating has to wait for the
    // next arrival.
    Player().SetInt("play_time", 91);
    SetDeviceTime(DateTime::Of(2031, 4, 5, 10, 30));
    arrive();
    EXPECT_TRUE(Top<windows::OfferInfoPopupView>());
    arrive();
    EXPECT_TRUE(Top<RateUsPopupView>());
}

TEST_F(Videos, ThePlayerIsAskedForARatingWhenHeHasPlayedForLong)
{
    RateUsManager& rate = The<RateUsManager>();
    EXPECT_FALSE(rate.IsRateUsReady());
    Player().SetInt("play_time", 91);
    EXPECT_FALSE(rate.IsRateUsReady()) << "the game has just started";
    // Both conditions are needed: enough play time, and some time since the start, here about half
    // an hour.
    SetDeviceTime(DateTime::Of(2031, 4, 5, 10, 30));
    EXPECT_TRUE(rate.IsRateUsReady());
    // 23 and a half hours before the clock's 10:30, which is still too recent a death to ask.
    Player().SetDateTime(PP::DEATH_TIME, DateTime::Of(2031, 4, 4, 11));
    EXPECT_FALSE(rate.IsRateUsReady());
    Player().SetDateTime(PP::DEATH_TIME, {});

    rate.ShowRateUs({});
    RateUsPopupView& popup = *Top<RateUsPopupView>();
    EXPECT_FALSE(popup.rectBottom->ActiveSelf());
    // Index 3 is the fourth star: toggle 3 goes on and toggle 4 stays off. The lower part appears
    // only once a star is chosen.
    popup.btnsStars[3]->GetButton().Click();
    EXPECT_TRUE(popup.rectBottom->ActiveSelf() && popup.toggles[3]->IsOn() && !popup.toggles[4]->IsOn() && popup.labelMsg3.Object().ActiveSelf());
    popup.btnClose->GetButton().Click();
    EXPECT_FALSE(rate.IsRateUsReady());
    // Seven days and one minute after the question was asked.
    SetDeviceTime(DateTime::Of(2031, 4, 12, 10, 31));
    EXPECT_TRUE(rate.IsRateUsReady()) << "a week later";
}

TEST_F(Videos, RemindersAreNeverForAnHourThatHasPassed)
{
    // The hour before this one has passed today, so its reminder moves to tomorrow, more than 22
    // and at most 23 hours away. The local hour must be at least 1, or the text would get -1.
    int hour = DeviceTime().ToLocal().Hour();
    SceneObject* scene = LoadObjectsFrom(Format(R"({{ "name": "Reminders", "PushManager": {{ "restartedPush": [ {{ "PushId": 331, "TextKey": "push.notification.day.1", "Hour": {0} }},
        {{ "PushId": 332, "TextKey": "push.notification.day.2", "IsDelay": true, "TimeDelay": {{ "D": 1, "S": 5 }} }} ] }} }})", hour - 1), "reminders");
    scene->Get<PushManager>()->RestartPush();
    auto& waiting = StandIns().notifications.waiting;
    EXPECT_TRUE(waiting.at(331).seconds > 22 * 3600 && waiting.at(331).seconds <= 23 * 3600) << waiting.at(331).seconds;
    // A delay counts from now and not from an hour of the day: one day and five seconds.
    EXPECT_EQ(waiting.at(332).seconds, 24 * 3600 + 5);
    EXPECT_NE(waiting.at(int(PushId::Pvp1)).message, waiting.at(int(PushId::Pvp2)).message);
    DestroyNow(*scene);
}

}
