/*
 * Asks a time server by UDP and works the time out of the bytes of its answer. SyncTime does it
 * all within the call, so a handler has run by the time it returns.
 */
#include "game/core/times/OtherTimeProviders.h"
#include "engine/web/Udp.h"

namespace core {

std::optional<DateTime> ParseTimeAnswer(std::string_view answer)
{
    if (answer.size() < 48)
        return {};
    // Reads four bytes, the highest first: 0, 0, 1, 2 give 258. The cast to uint8_t keeps bytes
    // from 0x80 up from turning negative.
    auto number = [&](size_t at) {
        uint64_t value = 0;
        for (size_t i = at; i < at + 4; i++)
            value = value << 8 | uint8_t(answer[i]);
        return value;
    };
    // The second number counts parts of 2^32 of a second: 0x80000000 * 1000 >> 32 is 500
    // milliseconds.
    uint64_t milliseconds = number(40) * 1000 + (number(44) * 1000 >> 32); // since 1900
    return DateTime::Of(1900, 1, 1, 0, 0, 0, DateTimeKind::Utc) + TimeSpan(int64_t(milliseconds) * TimeSpan::TicksPerMillisecond);
}

void SocketTimeProvider::Init(const std::string& serverUrl, bool requestOnStart)
{
    _serverUrl = serverUrl;
    if (requestOnStart)
        SyncTime({}, {});
}
void SocketTimeProvider::SyncTime(Handler<DateTime> onSyncComplete, Handler<> onSyncError)
{
    std::string question(48, '\0');
    question[0] = 0x1B; // version 3, from a client
    std::optional<std::string> answer = AskByUdp(_serverUrl, 123, question, 3);
    std::optional<DateTime> time = answer ? ParseTimeAnswer(*answer) : std::nullopt;
    if (!time)
        return onSyncError();
    _lastSyncTime = DeviceTime();
    onSyncComplete(*time);
}

}
