/*
 * Checks that things with a limited life still end in time when they were dated by a clock that
 * ran ahead, and that a countdown splits its time rightly. Each case is an event and a question
 * whether it is over; one loop moves the clock, lets time pass and asks.
 */
#include "game/core/times/Age.h"
#include "game/save/tables/LocationAge.h"
#include "game/shop/Offers.h"
#include "game/ui/languages/Countdown.h"
#include "tests/game/shop/Purse.h"

using save::DatabaseLocation;
using save::LocationsDb;

class AgeTest : public shop::Purse
{
protected:
    static constexpr const char* Food = "offer.food";
    static Ref<shop::BaseOffer> FoodOffer() { return *std::ranges::find(Offers().OfferList(), std::string_view(Food), [](const auto& offer) -> std::string_view { return offer->uid; }); }
    // Compares the time since the stored date with the limit; it must be longer, not equal.
    bool IsOlder(const char* key, double hours) { return DeviceTime() - core::GetPast(Data(), key) > TimeSpan::FromHours(hours); }
};

// Each of these is dated while the device's clock is a year ahead. When the clock is right again, it must take its usual time.
TEST_F(AgeTest, DatesInTheFutureExpireLikeAllOthers)
{
    struct Case { const char* what; double hours; std::function<void()> happens; std::function<bool()> isOver; };
    const Case cases[] = {
        {"a place", 1, [] { LocationsDb::AddRecord(int(DatabaseLocation::GasStation), 7, DeviceTime()); },
         [] { return DeviceTime() - save::FindLocation(int(DatabaseLocation::GasStation), DeviceTime())->CreationTime > TimeSpan::FromHours(1); }},
        {"home's resources", 24, [this] { Data().SetDateTime(PP::LAST_RESOURSES_RESP_TIME, DeviceTime()); }, [this] { return IsOlder(PP::LAST_RESOURSES_RESP_TIME, 24); }},
        {"the pause between offers", 0.5, [] { Offers().StartOffer(Food); Offers().WriteDeathTrigger(); }, [] { return Offers().FindOffer({"offer.police"}) != FoodOffer(); }},
        {"what was made", 24, [] { Offers().WriteCraftTrigger(5); }, [] { return Offers().GetCrafts().empty(); }}};
    for (const Case& each : cases)
    {
        SCOPED_TRACE(each.what);
        StartAnew();
        const DateTime now = DeviceTime();
        // The event gets a date a year ahead. Unless that date is corrected once the clock is
        // back, the thing would last a year longer.
        SetDeviceTime(now + TimeSpan::FromDays(365));
        each.happens();
        Save().OnLateUpdate();
        SetDeviceTime(now);
        EXPECT_FALSE(each.isOver());
        Save().OnLateUpdate();
        // Nine tenths first, then the rest and a minute. For one hour that is 3240 seconds, not
        // yet over, then 420 more, 3660 in all.
        Continue(float(each.hours * 3600 * 0.9));
        EXPECT_FALSE(each.isOver());
        Continue(float(each.hours * 3600 * 0.1 + 60));
        EXPECT_TRUE(each.isOver());
    }
}

TEST(Countdown, ShowsDaysAsHoursAndNothingBelowZero)
{
    // Fractions are cut off, not rounded: 3661.5 seconds give 01:01:01 and 0.9 gives nothing.
    // Three days stay 72 hours.
    for (auto [seconds, shown] : {std::pair{3661.5, "01:01:01"}, {3 * 86400.0, "72:00:00"}, {0.9, "00:00:00"}, {-61.0, "00:00:00"}})
    {
        ui::Countdown left(TimeSpan::FromSeconds(seconds));
        EXPECT_EQ(Format("{0}:{1}:{2}", left.hours, left.minutes, left.seconds), shown);
    }
}
