/*
 * Holds two ways to ask a server for the time, by web request and by UDP, on top of a shared base.
 * Each SyncTime gets an optional time from its parser and passes it to Answer, which notes the
 * success and picks the handler. The web provider normally answers after SyncTime has returned,
 * the UDP one always before.
 */
#include "game/core/times/TimeProviders.h"
#include "engine/web/Request.h"
#include "engine/web/Udp.h"

namespace core {

void ServerTimeProvider::Init(const std::string& serverUrl, bool requestOnStart)
{
    _serverUrl = serverUrl;
    if (requestOnStart)
        SyncTime({}, {});
}
void ServerTimeProvider::Answer(std::optional<DateTime> time, const Handler<DateTime>& onSyncComplete, const Handler<>& onSyncError)
{
    if (!time)
        return onSyncError();
    // Set before the handler runs, so a handler that asks for LastSyncTime gets this success.
    _lastSyncTime = DeviceTime();
    onSyncComplete(*time);
}

// ---------------------------------------------------------------- a web server

void OnlineTimeProvider::SyncTime(Handler<DateTime> onSyncComplete, Handler<> onSyncError)
{
    if (std::exchange(isAsking, true))
        return onSyncError();
    WebRequest request{.url = _serverUrl, .method = WebRequest::Method::Head, .timeout = 10};
    Send(request, {this, [this, onSyncComplete, onSyncError](const WebAnswer& answer) {
        // Cleared before Answer, so that a handler may start the next request right away.
        isAsking = false;
        std::optional<DateTime> time = answer.result == WebResult::Success ? ParseWebDate(std::string(answer.Header("date"))) : std::nullopt;
        Answer(time, onSyncComplete, onSyncError);
    }});
}
std::optional<DateTime> ParseWebDate(const std::string& text)
{
    int day, year, hour, minute, second;
    char month[4] = {};
    if (std::sscanf(text.c_str(), "%*3s, %d %3s %d %d:%d:%d", &day, month, &year, &hour, &minute, &second) != 6)
        return {};
    // The place of a month's name is three times its number counted from 0: "Dec" is at 33, so the
    // month is 33 / 3 + 1 = 12.
    size_t place = std::string_view("JanFebMarAprMayJunJulAugSepOctNovDec").find(month);
    if (place % 3 != 0)
        return {};
    // The cap turns 23:59:60 into 23:59:59; other fields out of range end in the catch and give
    // nothing.
    try { return DateTime::Of(year, int(place / 3) + 1, day, hour, minute, std::min(second, 59)); } // a leap second is second 60
    catch (const std::out_of_range&) { return {}; }
}

// ---------------------------------------------------------------- a time server

void SocketTimeProvider::SyncTime(Handler<DateTime> onSyncComplete, Handler<> onSyncError)
{
    std::string question(48, '\0');
    question[0] = 0x1B; // version 3, from a client
    std::optional<std::string> answer = AskByUdp(_serverUrl, 123, question, 3);
    Answer(answer ? ParseTimeAnswer(*answer) : std::nullopt, onSyncComplete, onSyncError);
}
std::optional<DateTime> ParseTimeAnswer(std::string_view answer)
{
    // The last read below starts at byte 44 and ends at byte 47, so 48 bytes are the least that
    // will do.
    if (answer.size() < 48)
        return {};
    auto number = [&](size_t at) {
        uint64_t value = 0;
        for (size_t i = at; i < at + 4; i++)
            value = value << 8 | uint8_t(answer[i]);
        return value;
    };
    // The product needs 64 bits, as a 32-bit fraction times 1000 would overflow. A fraction of
    // 0x40000000 adds 250 milliseconds.
    uint64_t milliseconds = number(40) * 1000 + (number(44) * 1000 >> 32); // since 1900
    return DateTime::Of(1900, 1, 1, 0, 0, 0, DateTimeKind::Utc) + TimeSpan(int64_t(milliseconds) * TimeSpan::TicksPerMillisecond);
}

}
