#pragma once
#include "game/core/times/ITimeManager.h"

namespace core {

// Common parts of the providers that ask a server.
class ServerTimeProvider : public ITimeProvider
{
public:
    void Init(const std::string& serverUrl, bool requestOnStart) override;
    DateTime LastSyncTime() const override { return _lastSyncTime; }

protected:
    // Calls the first handler with the time, or the second one when there is none.
    void Answer(std::optional<DateTime> time, const Handler<DateTime>& onSyncComplete, const Handler<>& onSyncError);

    std::string _serverUrl;

private:
    DateTime _lastSyncTime;
};

// Takes the time from the header that any web server sends with its answers.
class OnlineTimeProvider : public Mortal, public ServerTimeProvider
{
public:
    // Fails at once while another request runs.
    void SyncTime(Handler<DateTime> onSyncComplete, Handler<> onSyncError) override;

private:
    bool isAsking = false;
};

// Asks a time server. The game stands still until it answers, for three seconds at most. Stands ready: nothing in the game uses it yet.
class SocketTimeProvider : public ServerTimeProvider
{
public:
    void SyncTime(Handler<DateTime> onSyncComplete, Handler<> onSyncError) override;
};

// Gives the device's time. Only tests use it.
class MockTimeProvider : public ITimeProvider
{
public:
    void Init(const std::string&, bool) override {}
    void SyncTime(Handler<DateTime> onSyncComplete, Handler<>) override { onSyncComplete(DeviceTime()); }
    DateTime LastSyncTime() const override { return DeviceTime(); }
};

// Reads a web server's date, such as "Wed, 05 Mar 2031 06:07:08 GMT"; returns nothing for any other text.
std::optional<DateTime> ParseWebDate(const std::string& text);
// Reads the time from a time server's answer; returns nothing when that is too short.
std::optional<DateTime> ParseTimeAnswer(std::string_view answer);

}
