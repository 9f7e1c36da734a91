#pragma once
#include "engine/base/DateTime.h"
#include "game/Game.h"

namespace core {

// What time it is for the game. Once a server has been asked, the device's clock no longer matters.
struct ITimeManager
{
    virtual ~ITimeManager() = default;
    virtual void Sync() = 0;
    virtual bool IsSync() const = 0;
    // UTC; by the device's clock when `local`.
    virtual DateTime Time(bool local = false) const = 0;
    // For what goes on while the game is closed: how long ago it started, whatever the device's clock has said then and says now.
    // A start of the kind Utc was read from that clock, any other was told by a server: then nothing is known while one may still answer.
    // Once it has, `start` becomes the server's, too, and never lies ahead.
    virtual std::optional<TimeSpan> Passed(DateTime& start) const = 0;
};

// Where the time comes from.
struct ITimeProvider
{
    virtual ~ITimeProvider() = default;
    virtual void Init(const std::string& serverUrl, bool requestOnStart) = 0;
    // Answers later, or at once when it can't.
    virtual void SyncTime(Handler<DateTime> onSyncComplete, Handler<> onSyncError) = 0;
    // By the device's clock; the smallest date before the first success.
    virtual DateTime LastSyncTime() const = 0;
};

}
