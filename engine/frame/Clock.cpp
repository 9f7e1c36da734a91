/*
 * Gives the system's UTC time or, after SetDeviceTime, the set time plus the unscaled seconds
 * since then, which only move with the frames.
 */
#include "engine/frame/Clock.h"
#include <chrono>

namespace engine {

static std::optional<DateTime> start;
static double startedAt = 0;

DateTime DeviceTime()
{
    if (start) return *start + TimeSpan::FromSeconds(UnscaledTime() - startedAt);
    auto sinceUnixEpoch = std::chrono::system_clock::now().time_since_epoch();
    constexpr int64_t unixEpoch = 621355968000000000;
    // DateTime counts steps of 100 nanoseconds, hence the division: a second is 10,000,000 of
    // them.
    return DateTime(unixEpoch + std::chrono::duration_cast<std::chrono::nanoseconds>(sinceUnixEpoch).count() / 100, DateTimeKind::Utc);
}
void SetDeviceTime(std::optional<DateTime> utc)
{
    start = utc ? std::optional(utc->WithKind(DateTimeKind::Utc)) : std::nullopt;
    startedAt = UnscaledTime();
}

}
