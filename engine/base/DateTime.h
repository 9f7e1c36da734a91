#pragma once
#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// A length of time, counted in ticks of 100 ns. A sum or product that is too long gives the longest.
class TimeSpan
{
public:
    constexpr TimeSpan() = default;
    constexpr explicit TimeSpan(int64_t ticks) : ticks(ticks) {}
    static TimeSpan FromDays(double days);
    static TimeSpan FromHours(double hours);
    static TimeSpan FromMinutes(double minutes);
    static TimeSpan FromSeconds(double seconds);
    static TimeSpan FromMilliseconds(double milliseconds);

    constexpr int64_t Ticks() const { return ticks; }
    // The whole length in one unit.
    double TotalDays() const { return double(ticks) / TicksPerDay; }
    double TotalHours() const { return double(ticks) / TicksPerHour; }
    double TotalMinutes() const { return double(ticks) / TicksPerMinute; }
    double TotalSeconds() const { return double(ticks) / TicksPerSecond; }
    // Its parts, as a clock shows them: 26 hours are 1 day and 2 hours. Of a negative length, all parts are negative.
    int Days() const { return int(ticks / TicksPerDay); }
    int Hours() const { return int(ticks / TicksPerHour % 24); }
    int Minutes() const { return int(ticks / TicksPerMinute % 60); }
    int Seconds() const { return int(ticks / TicksPerSecond % 60); }
    int Milliseconds() const { return int(ticks / TicksPerMillisecond % 1000); }

    friend TimeSpan operator+(TimeSpan a, TimeSpan b);
    friend TimeSpan operator-(TimeSpan a, TimeSpan b) { return a + -b; }
    friend TimeSpan operator-(TimeSpan a) { return TimeSpan(a.ticks == INT64_MIN ? INT64_MAX : -a.ticks); }
    friend TimeSpan operator*(TimeSpan a, double factor);
    friend double operator/(TimeSpan a, TimeSpan b) { return double(a.ticks) / double(b.ticks); }
    TimeSpan& operator+=(TimeSpan b) { return *this = *this + b; }
    TimeSpan& operator-=(TimeSpan b) { return *this = *this - b; }
    auto operator<=>(const TimeSpan&) const = default;

    static constexpr int64_t TicksPerMillisecond = 10'000, TicksPerSecond = 1000 * TicksPerMillisecond, TicksPerMinute = 60 * TicksPerSecond,
                             TicksPerHour = 60 * TicksPerMinute, TicksPerDay = 24 * TicksPerHour;

private:
    int64_t ticks = 0;
};

enum class DateTimeKind { Unspecified, Utc, Local };

// A date and a time of day, from the year 1 to 9999, in ticks of 100 ns. A result outside of these years becomes the first or the last moment in them.
// Comparing and subtracting ignore the kind: convert both to the same one first.
class DateTime
{
public:
    constexpr DateTime() = default; // 0001-01-01, midnight
    explicit DateTime(int64_t ticks, DateTimeKind kind = DateTimeKind::Unspecified);
    // Throws std::out_of_range for a date or time that doesn't exist, such as 30 February.
    static DateTime Of(int year, int month, int day, int hour = 0, int minute = 0, int second = 0, DateTimeKind kind = DateTimeKind::Unspecified);
    static DateTime Min() { return {}; }
    static DateTime Max();

    // Ticks since 0001-01-01.
    int64_t Ticks() const { return ticks; }
    DateTimeKind Kind() const { return kind; }
    DateTime WithKind(DateTimeKind other) const { return DateTime(ticks, other); }

    int Year() const;
    int Month() const;
    int Day() const;
    int Hour() const { return TimeOfDay().Hours(); }
    int Minute() const { return TimeOfDay().Minutes(); }
    int Second() const { return TimeOfDay().Seconds(); }
    TimeSpan TimeOfDay() const { return TimeSpan(ticks % TimeSpan::TicksPerDay); }
    // Midnight at the beginning of that day.
    DateTime Date() const { return DateTime(ticks - ticks % TimeSpan::TicksPerDay, kind); }

    // Convert by the device's time zone. A date of unspecified kind counts as local in ToUtc, and as UTC in ToLocal.
    DateTime ToUtc() const;
    DateTime ToLocal() const;

    // One number for date and kind, for saved data. A local time is stored as UTC, so that it stays the same moment when the time zone changes.
    int64_t ToBinary() const;
    static DateTime FromBinary(int64_t number);
    // Converts to ticks since 1601 in UTC, and back.
    int64_t ToFileTime() const;
    static DateTime FromFileTime(int64_t ticks);

    // Such as "2031-04-05T06:07:08.9Z". A local time ends with its distance to UTC, such as "+02:00", one of unspecified kind with neither.
    std::string ToText() const;
    // Fills a pattern such as "dd.MM.yyyy HH:mm": each run of y, M, d, H, m or s becomes that number, with at least so many digits.
    std::string ToText(std::string_view pattern) const;
    // Reads what ToText() writes, and dates without a time. Nothing when the text is anything else.
    static std::optional<DateTime> TryParse(std::string_view text);

    friend DateTime operator+(DateTime a, TimeSpan b);
    friend DateTime operator-(DateTime a, TimeSpan b) { return a + -b; }
    friend TimeSpan operator-(DateTime a, DateTime b) { return TimeSpan(a.ticks - b.ticks); }
    DateTime& operator+=(TimeSpan b) { return *this = *this + b; }
    DateTime& operator-=(TimeSpan b) { return *this = *this - b; }
    friend bool operator==(DateTime a, DateTime b) { return a.ticks == b.ticks; }
    friend auto operator<=>(DateTime a, DateTime b) { return a.ticks <=> b.ticks; }

private:
    int64_t ticks = 0;
    DateTimeKind kind = DateTimeKind::Unspecified;
};

}
