/*
 * Checks the calendar, the text and binary forms and the zone conversions of DateTime, and the
 * parts and limits of TimeSpan. Zone switches the TZ variable for the length of a scope, and
 * conversions made after that must follow the new rules. Several saved forms are written in one
 * zone and read in another.
 */
#include "engine/base/DateTime.h"
#include <cstdlib>
#include <gtest/gtest.h>
#include <stdexcept>

using namespace engine;

namespace {
// In these rules the number is what must be added to local time to get UTC, so CET-1 is an hour
// ahead of it.
constexpr const char *CentralEurope = "CET-1CEST,M3.5.0,M10.5.0/3", *EastCoast = "EST5EDT,M3.2.0,M11.1.0"; // a machine may know no names
// The device's time zone, while it lives. The program isn't told that it changes.
struct Zone
{
    explicit Zone(const char* name) { setenv("TZ", name, 1); }
    // Clears the variable and doesn't bring back an earlier value. Where zones overlap, the one
    // made last counts.
    ~Zone() { unsetenv("TZ"); }
};
}

TEST(DateTime, Calendar)
{
    DateTime date = DateTime::Of(2024, 2, 29, 23, 59, 58);
    EXPECT_EQ(date.ToText("d.MM.yyyy H:mm:ss"), "29.02.2024 23:59:58");
    EXPECT_EQ((date + TimeSpan::FromSeconds(2)).ToText("dd.MM.yyyy HH:mm"), "01.03.2024 00:00");
    EXPECT_EQ(date.Date(), DateTime::Of(2024, 2, 29));
    EXPECT_EQ(DateTime::Of(1970, 1, 1).Ticks(), 621355968000000000);
    EXPECT_EQ(DateTime::Min().ToText(), "0001-01-01T00:00:00");
    EXPECT_EQ(DateTime::Max().ToText(), "9999-12-31T23:59:59.9999999");
    // Sums beyond either end stop at Max or Min and don't wrap around.
    EXPECT_EQ(DateTime::Max() + TimeSpan::FromDays(1), DateTime::Max());
    EXPECT_EQ(DateTime::Min() - TimeSpan(INT64_MAX), DateTime::Min());
    EXPECT_THROW(DateTime::Of(2023, 2, 29), std::out_of_range);
}

TEST(DateTime, SavedFormsComeBack)
{
    for (const char* name : {"UTC", CentralEurope, EastCoast, "IST-5:30", "<+14>-14"})
    {
        Zone zone(name);
        // The dates include summer, winter, the last minute before Central Europe's clocks go
        // forward, and both ends of the range.
        for (DateTimeKind kind : {DateTimeKind::Unspecified, DateTimeKind::Utc, DateTimeKind::Local})
            for (DateTime date : {DateTime::Of(2024, 7, 1, 12, 30), DateTime::Of(2024, 12, 1), DateTime::Of(2024, 3, 31, 1, 59), DateTime::Min(), DateTime::Max()})
            {
                date = date.WithKind(kind);
                DateTime back = DateTime::FromBinary(date.ToBinary());
                EXPECT_EQ(back, date) << name << " " << date.ToText() << " " << back.ToText();
                EXPECT_EQ(back.Kind(), kind);
                // The ends are left out here: file times count from 1601, long after Min, and a
                // shift by a zone could leave the range.
                if (date == DateTime::Min() || date == DateTime::Max()) continue;
                EXPECT_EQ(DateTime::TryParse(date.ToText()), date) << name << " " << date.ToText();
                EXPECT_EQ(DateTime::FromFileTime(date.ToFileTime()), date.ToUtc());
            }
    }
    // The kind sits in the top two bits, above the ticks; UTC sets bit 62.
    EXPECT_EQ(DateTime::Of(2020, 1, 1, 0, 0, 0, DateTimeKind::Utc).ToBinary(), 637134336000000000 | 1ll << 62);
    EXPECT_EQ(DateTime::Of(1601, 1, 2, 0, 0, 0, DateTimeKind::Utc).ToFileTime(), TimeSpan::TicksPerDay);
    EXPECT_EQ(DateTime::FromBinary(0), DateTime::Min());
    // With the top two bits cleared, about 4.6e18 ticks are left, more than Max has, and the
    // answer is Min.
    EXPECT_EQ(DateTime::FromBinary(INT64_MAX & ~(3ll << 62)), DateTime::Min()); // damaged, but a date
}

TEST(DateTime, FollowsTheDevicesZone)
{
    Zone zone(CentralEurope);
    DateTime summer = DateTime::Of(2024, 7, 1, 23, 0, 0, DateTimeKind::Utc);
    EXPECT_EQ(summer.ToLocal(), DateTime::Of(2024, 7, 2, 1));
    EXPECT_EQ(summer.ToLocal().ToText(), "2024-07-02T01:00:00+02:00");
    EXPECT_EQ(summer.ToLocal().ToUtc(), summer);
    int64_t saved = summer.ToLocal().ToBinary();
    Zone away(EastCoast);
    // The saved local time keeps its instant: 23:00 UTC was 01:00 in Central Europe and is 19:00
    // on the east coast.
    EXPECT_EQ(DateTime::FromBinary(saved), DateTime::Of(2024, 7, 1, 19));
    Zone egypt("EET-2EEST,M4.5.5/0,M10.5.4/24");
    // In this zone clocks go forward at midnight on the last Friday of April, so this local time
    // doesn't exist.
    const DateTime missing = DateTime::Of(2031, 4, 25, 0, 0, 0, DateTimeKind::Local);
    EXPECT_EQ(DateTime::FromBinary(missing.ToBinary()), missing + TimeSpan::FromHours(1)) << "this day begins at one o'clock";
}

TEST(DateTime, ReadsOnlyDates)
{
    EXPECT_EQ(DateTime::TryParse("2024-07-01"), DateTime::Of(2024, 7, 1));
    EXPECT_EQ(DateTime::TryParse("2024-07-01T10:00:00.5Z")->Ticks() % TimeSpan::TicksPerSecond, 5'000'000);
    for (const char* wrong : {"", "2024", "2024-13-01", "2024-7-1", "2024-07-01T", "2024-07-01T10", "2024-07-01T25:00:00", "2024-07-01T10:00:00X", "2024-07-01T10:00:00+2", "2024-07-01 "})
        EXPECT_EQ(DateTime::TryParse(wrong), std::nullopt) << wrong;
}

TEST(TimeSpan, PartsAndTotals)
{
    // 26.5 hours and 1.25 seconds make 1 day, 2:30:01.250.
    TimeSpan span = TimeSpan::FromHours(26.5) + TimeSpan::FromMilliseconds(1250);
    EXPECT_EQ(span.Days(), 1);
    EXPECT_EQ(span.Hours(), 2);
    EXPECT_EQ(span.Minutes(), 30);
    EXPECT_EQ(span.Seconds(), 1);
    EXPECT_EQ(span.Milliseconds(), 250);
    // Parts are cut towards zero: -90 minutes are -1 hour and -30 minutes, not -2 hours.
    EXPECT_EQ(TimeSpan::FromMinutes(-90).Hours(), -1);
    EXPECT_EQ(TimeSpan::FromMinutes(90).TotalHours(), 1.5);
    EXPECT_EQ(TimeSpan::FromDays(1) / TimeSpan::FromHours(6), 4);
    EXPECT_EQ(TimeSpan::FromDays(1e30).Ticks(), INT64_MAX);
    EXPECT_EQ((TimeSpan(INT64_MIN) - TimeSpan(1)).Ticks(), INT64_MIN);
}
