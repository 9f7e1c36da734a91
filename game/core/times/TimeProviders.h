#pragma once
#include "game/core/times/ITimeManager.h"

namespace core {

// What those that ask a server have in common.
class ServerTimeProvider : public ITimeProvider
{
public:
    void Init(const std::string& serverUrl, bool requestOnStart) override;
    DateTime LastSyncTime() const override { return _lastSyncTime; }

protected:
    // Answers whoever asked: with the time, or with a failure when there is none.
    void Answer(std::optional<DateTime> time, const Handler<DateTime>& onSyncComplete, const Handler<>& onSyncError);

    std::string _serverUrl;

private:
    DateTime _lastSyncTime;
};

// Takes the date that any web server sends with its answers.
class OnlineTimeProvider : public Mortal, public ServerTimeProvider
{
public:
    // Fails at once while a request is under way.
    void SyncTime(Handler<DateTime> onSyncComplete, Handler<> onSyncError) override;

private:
    bool isAsking = false;
};

// Asks a time server by name. It waits for the answer, up to three seconds.
class SocketTimeProvider : public ServerTimeProvider
{
public:
    void SyncTime(Handler<DateTime> onSyncComplete, Handler<> onSyncError) override;
};

// Says what the device says.
class MockTimeProvider : public ITimeProvider
{
public:
    void Init(const std::string&, bool) override {}
    void SyncTime(Handler<DateTime> onSyncComplete, Handler<>) override { onSyncComplete(DeviceTime()); }
    DateTime LastSyncTime() const override { return DeviceTime(); }
};

// The time of a header such as "Wed, 05 Mar 2031 06:07:08 GMT"; nothing when it is none.
std::optional<DateTime> ParseWebDate(const std::string& text);
// The time in a time server's answer of 48 bytes; nothing when it is none.
std::optional<DateTime> ParseTimeAnswer(std::string_view answer);

}
