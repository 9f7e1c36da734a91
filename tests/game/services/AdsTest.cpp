#include "engine/outside/StandIns.h"
#include "game/config/remote/RemoteConfig.h"
#include "game/core/timers/ITimerManager.h"
#include "game/player/PlayerManager.h"
#include "game/services/ads/AdManager.h"
#include "game/services/push/PushManager.h"
#include "game/services/rate/RateUsManager.h"
#include "game/windows/questions/RateUsPopupController.h"
#include "game/windows/questions/SimpleAdsPopupController.h"
#include "tests/game/GameTest.h"

namespace services {

using windows::RateUsPopupView;
using windows::SimpleAdsPopupController;
using windows::SimpleAdsPopupView;

// A player who has come home, and videos that are ready.
class Videos : public GameTest
{
protected:
    std::string results;
    AdvertisingStandIn& Service() { return StandIns().advertising; }

    void SetUp() override
    {
        GameTest::SetUp();
        SetDeviceTime(DateTime::Of(2031, 4, 5, 10));
        Launch();
        Enter();
        Pass(2);
    }
    void TearDown() override
    {
        Service().loads = Service().shows = Service().rewards = true;
        Service().delay = 0;
        SetDeviceTime({});
        GameTest::TearDown();
    }
    std::string Watch(AdPlacement id = AdPlacement::CraftSlot)
    {
        The<AdManager>().Show(id, {&listener, [this](Result result) { results += std::string(NameOf(result)) + " "; }});
        Pass(4);
        return std::exchange(results, "");
    }
    SimpleAdsPopupView& Offer()
    {
        ui::WindowsManager::Open<SimpleAdsPopupController>(SimpleAdsPopupController::Config{.OnAds = {&listener, [this](bool isWatched) { results += isWatched ? "watched " : "nothing "; }},
            .Placement = AdPlacement::CraftSlot, .ItemType = "craft_unlock"}, true);
        Pass(0.2f);
        return *Top<SimpleAdsPopupView>();
    }
};

TEST_F(Videos, ArePaidForOnceAndAreBackTheNextDay)
{
    EXPECT_EQ(Watch(), "Success ");
    Service().rewards = false;
    EXPECT_EQ(Watch(), "Fail ") << "it was closed early";
    Service().rewards = true;
    EXPECT_EQ(Watch(), "Success ");
    EXPECT_EQ(Watch(), "Fail ") << "there are two a day";
    The<AdManager>().ReadPlacements();                           // as after a restart
    EXPECT_FALSE(The<AdManager>().IsShow(AdPlacement::CraftSlot));
    SetDeviceTime(DateTime::Of(2031, 4, 6, 0, 0, 5));
    Pass(2);
    EXPECT_TRUE(The<AdManager>().IsShow(AdPlacement::CraftSlot));
    Service().loads = false;
    Watch();
    EXPECT_EQ(Watch(), "NoAdvertise ");
}

TEST_F(Videos, OneAtATimeAndOnlyTheirOwnPopupCloses)
{
    SimpleAdsPopupView& popup = Offer();
    Service().delay = 1;
    popup.btnAds->GetButton().Click();
    popup.btnAds->GetButton().Click();
    popup.btnClose->GetButton().Click();
    Ref<ui::IWindowController> below = ui::WindowsManager::GetCurrentWindow();
    Pass(4);
    EXPECT_EQ(std::exchange(results, ""), "watched ") << "what was watched counts";
    EXPECT_EQ(ui::WindowsManager::GetCurrentWindow(), below);

    Watch();
    SimpleAdsPopupView& again = Offer();
    EXPECT_FALSE(again.btnAds->Interactable());
    EXPECT_NE(again.labelBtnAds->Text().find("13:59:"), std::string::npos) << again.labelBtnAds->Text();
    SetDeviceTime(DateTime::Of(2031, 4, 6, 0, 0, 5));
    Pass(2);
    EXPECT_TRUE(again.btnAds->Interactable());
}

TEST_F(Videos, WhoHasSettledIsAskedHowHeLikesIt)
{
    RateUsManager& rate = The<RateUsManager>();
    EXPECT_FALSE(rate.IsRateUsReady());
    Player().SetInt("play_time", 91);
    EXPECT_FALSE(rate.IsRateUsReady()) << "the game has just started";
    SetDeviceTime(DateTime::Of(2031, 4, 5, 10, 30));
    EXPECT_TRUE(rate.IsRateUsReady());
    Player().SetDateTime(PP::DEATH_TIME, DateTime::Of(2031, 4, 4, 11));
    EXPECT_FALSE(rate.IsRateUsReady());
    Player().SetDateTime(PP::DEATH_TIME, {});

    rate.ShowRateUs({});
    RateUsPopupView& popup = *Top<RateUsPopupView>();
    EXPECT_FALSE(popup.rectBottom->ActiveSelf());
    popup.btnsStars[3]->GetButton().Click();
    EXPECT_TRUE(popup.rectBottom->ActiveSelf() && popup.toggles[3]->IsOn() && !popup.toggles[4]->IsOn() && popup.labelMsg3.Object().ActiveSelf());
    popup.btnClose->GetButton().Click();
    EXPECT_FALSE(rate.IsRateUsReady());
    SetDeviceTime(DateTime::Of(2031, 4, 12, 10, 31));
    EXPECT_TRUE(rate.IsRateUsReady()) << "a week later";
}

}
