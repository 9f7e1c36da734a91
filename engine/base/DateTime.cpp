/*
 * Does the arithmetic of dates on one count of ticks since 0001-01-01, and converts it to calendar
 * dates, other zones, stored numbers and text. Dates made from ticks pass through a constructor
 * that clamps them to the valid years, so the code that reads them doesn't check the range again.
 * Local times need the zone's offset at their own moment, which is looked up anew for each
 * conversion.
 */
#include "engine/base/DateTime.h"
#include "engine/base/Numbers.h"
#include "engine/base/Text.h"
#include <algorithm>
#include <chrono>
#include <ctime>
#include <stdexcept>

namespace engine {

namespace {

constexpr int64_t OneDay = TimeSpan::TicksPerDay;
constexpr int64_t LastTick = 3652059 * OneDay - 1;        // 9999-12-31 23:59:59.9999999
constexpr int64_t UnixStart = 719162 * OneDay, FileStart = 584388 * OneDay;
// The highest tick count, about 3.16e18, is below 2^62, about 4.61e18, so these two bits are free
// for the kind.
constexpr uint64_t KindBits = 3ull << 62;

TimeSpan Scaled(double count, int64_t unit) { return TimeSpan(RoundToLong(count * double(unit))); }

std::chrono::year_month_day Calendar(int64_t ticks)
{
    // Division rounds towards zero, so a part of a day before 1970 must count as one more day
    // back: one tick before it gives 0 - 1, the last day of 1969.
    return std::chrono::sys_days(std::chrono::days((ticks - UnixStart) / OneDay - (ticks < UnixStart && (ticks - UnixStart) % OneDay != 0)));
}
// How many ticks the device's time zone is ahead of UTC at that moment.
int64_t ZoneAt(int64_t utcTicks)
{
    std::time_t seconds = std::time_t((utcTicks - UnixStart) / TimeSpan::TicksPerSecond);
    std::tm local{};
    tzset();                                             // the device may have come to another zone since the program started
    return localtime_r(&seconds, &local) ? local.tm_gmtoff * TimeSpan::TicksPerSecond : 0;
}
// When summer time begins, an hour is missing. A time within it counts as an hour later, which is still the same day when midnight is missing.
int64_t ZoneAtLocal(int64_t localTicks)
{
    int64_t zone = ZoneAt(localTicks - ZoneAt(localTicks));
    // Take a change from +1 to +2 at 01:00 UTC, and the missing 02:30. The first guess, +2, leads
    // to 00:30 UTC and so to +1; that leads to 01:30 UTC, where +2 applies. The smaller, +1, is
    // kept, and 01:30 UTC shows as 03:30.
    return std::min(zone, ZoneAt(localTicks - zone));
}

}

TimeSpan TimeSpan::FromDays(double days) { return Scaled(days, TicksPerDay); }
TimeSpan TimeSpan::FromHours(double hours) { return Scaled(hours, TicksPerHour); }
TimeSpan TimeSpan::FromMinutes(double minutes) { return Scaled(minutes, TicksPerMinute); }
TimeSpan TimeSpan::FromSeconds(double seconds) { return Scaled(seconds, TicksPerSecond); }
TimeSpan TimeSpan::FromMilliseconds(double milliseconds) { return Scaled(milliseconds, TicksPerMillisecond); }
TimeSpan operator+(TimeSpan a, TimeSpan b)
{
    int64_t sum;
    // A sum only overflows when both have the same sign, so the sign of one tells which end was
    // passed.
    if (__builtin_add_overflow(a.ticks, b.ticks, &sum)) sum = a.ticks < 0 ? INT64_MIN : INT64_MAX;
    return TimeSpan(sum);
}
TimeSpan operator*(TimeSpan a, double factor) { return TimeSpan(RoundToLong(double(a.ticks) * factor)); }

DateTime::DateTime(int64_t ticks, DateTimeKind kind) : ticks(std::clamp<int64_t>(ticks, 0, LastTick)), kind(kind) {}
DateTime DateTime::Of(int year, int month, int day, int hour, int minute, int second, DateTimeKind kind)
{
    std::chrono::year_month_day date{std::chrono::year(year), std::chrono::month(unsigned(month)), std::chrono::day(unsigned(day))};
    auto within = [](int value, int end) { return value >= 0 && value < end; };
    // A chrono month or day above 255 holds an unspecified value that might pass ok(), so the
    // numbers themselves are tested too.
    if (!date.ok() || year < 1 || year > 9999 || !within(month, 13) || !within(day, 32) || !within(hour, 24) || !within(minute, 60) || !within(second, 60))
        throw std::out_of_range("no such date");
    return DateTime(UnixStart + std::chrono::sys_days(date).time_since_epoch().count() * OneDay
                        + ((hour * 60 + minute) * 60 + second) * TimeSpan::TicksPerSecond, kind);
}
DateTime DateTime::Max() { return DateTime(LastTick); }

int DateTime::Year() const { return int(Calendar(ticks).year()); }
int DateTime::Month() const { return int(unsigned(Calendar(ticks).month())); }
int DateTime::Day() const { return int(unsigned(Calendar(ticks).day())); }

DateTime DateTime::ToUtc() const { return kind == DateTimeKind::Utc ? *this : DateTime(ticks - ZoneAtLocal(ticks), DateTimeKind::Utc); }
DateTime DateTime::ToLocal() const { return kind == DateTimeKind::Local ? *this : DateTime(ticks + ZoneAt(ticks), DateTimeKind::Local); }

int64_t DateTime::ToBinary() const
{
    int64_t number = kind == DateTimeKind::Local ? ticks - ZoneAtLocal(ticks) : ticks; // just below zero for a time near the first date
    return int64_t((uint64_t(number) & ~KindBits) | uint64_t(kind) << 62);
}
DateTime DateTime::FromBinary(int64_t number)
{
    int64_t ticks = int64_t(uint64_t(number) & ~KindBits);
    // ToBinary cuts the top bits off a number below zero, so -1 arrives as 2^62 - 1. No valid date
    // comes within a day of 2^62, so such a number is taken back below zero.
    if (ticks > int64_t(~KindBits) - OneDay) ticks -= int64_t(~KindBits) + 1;
    DateTimeKind kind = number < 0 ? DateTimeKind::Local : DateTimeKind(uint64_t(number) >> 62);
    return DateTime(kind == DateTimeKind::Local ? ticks + ZoneAt(ticks) : ticks, kind);
}
int64_t DateTime::ToFileTime() const { return ToUtc().ticks - FileStart; }
// The limit comes before the sum, which could overflow for a number near INT64_MAX.
DateTime DateTime::FromFileTime(int64_t ticks) { return DateTime(std::min(ticks, LastTick) + FileStart, DateTimeKind::Utc); }

std::string DateTime::ToText(std::string_view pattern) const
{
    auto date = Calendar(ticks);
    std::string text;
    for (size_t at = 0; at < pattern.size();)
    {
        char letter = pattern[at];
        size_t run = std::min(pattern.find_first_not_of(letter, at), pattern.size()) - at;
        at += run;
        int value = letter == 'y' ? int(date.year()) : letter == 'M' ? int(unsigned(date.month())) : letter == 'd' ? int(unsigned(date.day()))
                  : letter == 'H' ? Hour() : letter == 'm' ? Minute() : letter == 's' ? Second() : -1;
        if (value < 0) text.append(run, letter);
        else TextArgument(value).AppendTo(text, std::string(run, '0'));
    }
    return text;
}
std::string DateTime::ToText() const
{
    std::string text = ToText("yyyy-MM-ddTHH:mm:ss");
    if (int64_t rest = ticks % TimeSpan::TicksPerSecond)
    {
        // Seven digits keep the zeros in front: 5000 ticks are 0005000, and become ".0005".
        std::string digits = Format("{0:d7}", rest);
        text += "." + digits.substr(0, digits.find_last_not_of('0') + 1);
    }
    if (kind == DateTimeKind::Utc) text += 'Z';
    if (kind == DateTimeKind::Local)
    {
        int64_t minutes = ZoneAtLocal(ticks) / TimeSpan::TicksPerMinute;
        // The sign is written apart, since -30 / 60 is 0 and would lose it.
        text += Format("{0}{1:d2}:{2:d2}", minutes < 0 ? "-" : "+", std::abs(minutes) / 60, std::abs(minutes) % 60);
    }
    return text;
}
std::optional<DateTime> DateTime::TryParse(std::string_view text)
{
    // A mistake only clears this flag and reading goes on, so the two helpers below must cope with
    // text that has run out. The flag is checked before the date is made.
    bool right = true;
    auto number = [&](size_t digits) {
        int value = 0;
        for (size_t i = 0; i < digits; i++)
        {
            right = right && i < text.size() && text[i] >= '0' && text[i] <= '9';
            if (right) value = value * 10 + text[i] - '0';
        }
        text.remove_prefix(std::min(digits, text.size()));
        return value;
    };
    auto next = [&](std::string_view any) { // skips the next character if it is one of these
        bool is = !text.empty() && any.find(text[0]) != any.npos;
        if (is) text.remove_prefix(1);
        return is;
    };
    int parts[6] = {}; // from year to second
    parts[0] = number(4);
    for (int i = 1; i < 3; i++) right = next("-") && right, parts[i] = number(2);
    int64_t rest = 0;
    DateTimeKind kind = DateTimeKind::Unspecified;
    int64_t zone = 0;
    if (!text.empty())
    {
        right = next("T ") && right;
        parts[3] = number(2);
        for (int i = 4; i < 6; i++) right = next(":") && right, parts[i] = number(2);
        // ".9" adds 9 * 1000000 ticks. After seven digits the unit is 0, so further ones are
        // skipped without effect.
        if (next("."))
            for (int64_t unit = TimeSpan::TicksPerSecond / 10; !text.empty() && text[0] >= '0' && text[0] <= '9'; unit /= 10) rest += number(1) * unit;
        if (next("Z")) kind = DateTimeKind::Utc;
        else if (!text.empty())
        {
            kind = DateTimeKind::Local;
            int sign = text[0] == '-' ? -1 : 1;
            right = next("+-") && right;
            // Read in its own statement, since each call shortens the text and the hours must go
            // first.
            int hours = number(2);
            right = next(":") && right;
            zone = sign * (hours * 60 + number(2)) * TimeSpan::TicksPerMinute;
        }
    }
    if (!right || !text.empty()) return {};
    try
    {
        DateTime date = Of(parts[0], parts[1], parts[2], parts[3], parts[4], parts[5], kind);
        // The offset in the text leads to UTC, and the device's zone from there: 08:00+02:00 is
        // 06:00 UTC, or 01:00 on a device at -05:00.
        if (kind == DateTimeKind::Local) return DateTime(date.ticks + rest - zone, DateTimeKind::Utc).ToLocal();
        return DateTime(date.ticks + rest, kind);
    }
    catch (const std::out_of_range&)
    {
        return {};
    }
}
// Adding as TimeSpan stops at the longest length instead of overflowing, and the constructor then
// clamps that to the last moment.
DateTime operator+(DateTime a, TimeSpan b) { return DateTime((TimeSpan(a.ticks) + b).Ticks(), a.kind); }

}
