#pragma once
#include "game/core/times/ITimeManager.h"

namespace core {

// Asks a time server by name. It waits for the answer, up to three seconds.
class SocketTimeProvider : public ITimeProvider
{
public:
    void Init(const std::string& serverUrl, bool requestOnStart) override;
    void SyncTime(Handler<DateTime> onSyncComplete, Handler<> onSyncError) override;
    DateTime LastSyncTime() const override { return _lastSyncTime; }

private:
    std::string _serverUrl;
    DateTime _lastSyncTime;
};

// Says what the device says.
class MockTimeProvider : public ITimeProvider
{
public:
    void Init(const std::string&, bool) override {}
    void SyncTime(Handler<DateTime> onSyncComplete, Handler<>) override { onSyncComplete(DeviceTime()); }
    DateTime LastSyncTime() const override { return DeviceTime(); }
};

// The time in an answer of 48 bytes; nothing when it is none.
std::optional<DateTime> ParseTimeAnswer(std::string_view answer);

}
