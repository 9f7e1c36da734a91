#pragma once
#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// A length of time, in steps of 100 ns. One that grows too long stays at the longest.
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
    double TotalMilliseconds() const { return double(ticks) / TicksPerMillisecond; }
    // Its parts, as a clock shows them: 26 hours are 1 day and 2 hours. All are negative in a negative one.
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

// A date and a time of day, from the year 1 to 9999, in steps of 100 ns. One that would leave these years stays at the nearest end.
// Dates are compared as they are read, whatever their kinds: convert first.
class DateTime
{
public:
    constexpr DateTime() = default; // the smallest date
    explicit DateTime(int64_t ticks, DateTimeKind kind = DateTimeKind::Unspecified);
    // A date that the calendar has; throws std::out_of_range for others.
    static DateTime Of(int year, int month, int day, int hour = 0, int minute = 0, int second = 0, DateTimeKind kind = DateTimeKind::Unspecified);
    static DateTime Min() { return {}; }
    static DateTime Max();

    // Since 0001-01-01.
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
    // Midnight of that day. Two times are on one calendar day when their dates are the same.
    DateTime Date() const { return DateTime(ticks - ticks % TimeSpan::TicksPerDay, kind); }

    // By the device's time zone. A date of unspecified kind is taken to be of the other one.
    DateTime ToUtc() const;
    DateTime ToLocal() const;

    // One number for date and kind, for saved data. Local times are kept as the moment that they mean.
    int64_t ToBinary() const;
    static DateTime FromBinary(int64_t number);
    // Ticks since 1601 in UTC.
    int64_t ToFileTime() const;
    static DateTime FromFileTime(int64_t ticks);

    // "2031-04-05T06:07:08.9Z": without Z when unspecified, with the way to UTC when local.
    std::string ToText() const;
    // In a pattern such as "dd.MM.yyyy HH:mm": runs of y, M, d, H, m and s are numbers of at least so many digits.
    std::string ToText(std::string_view pattern) const;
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
