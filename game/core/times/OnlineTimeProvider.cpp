/*
 * Gets the time from a web server with a HEAD request, whose answer carries a date header but no
 * body. SyncTime lets one request run at a time, and its callback calls one of the two handlers.
 */
#include "game/core/times/OnlineTimeProvider.h"
#include "engine/web/Request.h"

namespace core {

std::optional<DateTime> ParseWebDate(const std::string& text)
{
    int day, year, hour, minute, second;
    char month[4] = {};
    if (std::sscanf(text.c_str(), "%*3s, %d %3s %d %d:%d:%d", &day, month, &year, &hour, &minute, &second) != 6)
        return {};
    // "Mar" is found at 6, which gives month 6 / 3 + 1 = 3. A match across two names, such as
    // "anF" at 1, is refused by the remainder.
    size_t place = std::string_view("JanFebMarAprMayJunJulAugSepOctNovDec").find(month);
    if (place % 3 != 0)
        return {};
    try { return DateTime::Of(year, int(place / 3) + 1, day, hour, minute, std::min(second, 59)); } // a leap second is the 60th
    catch (const std::out_of_range&) { return {}; }
}

void OnlineTimeProvider::Init(const std::string& serverUrl, bool requestOnStart)
{
    _serverUrl = serverUrl;
    if (requestOnStart)
        SyncTime({}, {});
}

void OnlineTimeProvider::SyncTime(Handler<DateTime> onSyncComplete, Handler<> onSyncError)
{
    // A refused call leaves the flag set, and the answer to the running request clears it.
    if (std::exchange(isAsking, true))
        return onSyncError();
    WebRequest request{.url = _serverUrl, .method = WebRequest::Method::Head, .timeout = 10};
    Send(request, {this, [this, onSyncComplete, onSyncError](const WebAnswer& answer) {
        isAsking = false;
        std::optional<DateTime> time = answer.result == WebResult::Success ? ParseWebDate(std::string(answer.Header("date"))) : std::nullopt;
        if (!time)
            return onSyncError();
        _lastSyncTime = DeviceTime();
        onSyncComplete(*time);
    }});
}

}
