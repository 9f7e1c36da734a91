#include "game/core/timers/ITimerManager.h"
#include "game/core/times/Age.h"
#include "game/save/tables/LocationAge.h"
#include "game/shop/Offers.h"
#include "game/ui/languages/Countdown.h"
#include "tests/game/shop/Purse.h"

using save::DatabaseLocation;
using save::LocationsDb;
using shop::OM;

class AgeTest : public shop::Purse
{
protected:
    static constexpr const char* Food = "offer.food";
    static Ref<shop::BaseOffer> FoodOffer() { return *std::ranges::find(Offers().OfferList(), std::string_view(Food), [](const auto& offer) -> std::string_view { return offer->uid; }); }
    static bool IsKettleDone()
    {
        if (Ref<core::ITimer> timer = The<core::ITimerManager>().GetTimer("kettle"); timer && !timer->IsRunning())
            timer->Setup({.loops = 1, .loopSpan = TimeSpan::FromHours(10)});
        Pass(1);
        return !The<core::ITimerManager>().HasTimer("kettle");
    }
    bool IsOlder(const char* key, double hours) { return DeviceTime() - core::GetPast(Data(), key) > TimeSpan::FromHours(hours); }
};

// Each happens while the device's clock is a year ahead. Once that is right again, it takes its usual time.
TEST_F(AgeTest, WhatWasDatedAheadAgesLikeAnythingElse)
{
    struct Case { const char* what; double hours; std::function<void()> happens; std::function<bool()> isOver; };
    shop::ClientTier paid{};
    const Case cases[] = {
        {"a place", 1, [] { LocationsDb::AddRecord(int(DatabaseLocation::GasStation), 7, DeviceTime()); },
         [] { return DeviceTime() - save::FindLocation(int(DatabaseLocation::GasStation), DeviceTime())->CreationTime > TimeSpan::FromHours(1); }},
        {"home's resources", 24, [this] { Data().SetDateTime(PP::LAST_RESOURSES_RESP_TIME, DeviceTime()); }, [this] { return IsOlder(PP::LAST_RESOURSES_RESP_TIME, 24); }},
        {"a timer", 10, [] { The<core::ITimerManager>().GetOrCreateTimer("kettle"); IsKettleDone(); }, IsKettleDone},
        {"an offer", 24, [] { Offers().StartOffer(Food); }, [] { return !Offers().IsOfferActive(Food); }},
        {"an offer's rest", 24 + 48, [] { Offers().StartOffer(Food); }, [] { return !Offers().IsOfferActive(Food) && FoodOffer()->IsDelayUnlock(); }},
        {"the pause between offers", 0.5, [this] { Offers().StartOffer(Food); Offers().WriteDeathTrigger(); }, [] { return Offers().FindOffer({"offer.police"}) != FoodOffer(); }},
        {"a want", 48, [] { Offers().WriteWantTrigger(); }, [] { return !FoodOffer()->IsTriggered(); }},
        {"what was made", 24, [] { Offers().WriteCraftTrigger(5); }, [] { return Offers().GetCrafts().empty(); }},
        {"a purchase", 168, [&] { Offers().WritePurchaseTrigger("anything", 1.99); paid = Offers().GetTier(); }, [&] { return Offers().GetTier() < paid; }}};
    for (const Case& each : cases)
    {
        SCOPED_TRACE(each.what);
        StartAnew();
        const DateTime now = DeviceTime();
        SetDeviceTime(now + TimeSpan::FromDays(365));
        each.happens();
        Save().OnLateUpdate();
        SetDeviceTime(now);
        Pass(2);
        EXPECT_FALSE(each.isOver());
        Continue(float(each.hours * 3600 * 0.9));
        EXPECT_FALSE(each.isOver());
        Continue(float(each.hours * 3600 * 0.1 + 60));
        EXPECT_TRUE(each.isOver());
    }
}

TEST(Countdown, ShowsDaysAsHoursAndNothingBelowZero)
{
    for (auto [seconds, shown] : {std::pair{3661.5, "01:01:01"}, {3 * 86400.0, "72:00:00"}, {0.9, "00:00:00"}, {-61.0, "00:00:00"}})
    {
        ui::Countdown left(TimeSpan::FromSeconds(seconds));
        EXPECT_EQ(Format("{0}:{1}:{2}", left.hours, left.minutes, left.seconds), shown);
    }
}
