#pragma once
#include "engine/base/DateTime.h"
#include "game/Game.h"

namespace core {

// The game's clock. Once a server has told the time, the device's clock no longer matters.
struct ITimeManager
{
    virtual ~ITimeManager() = default;
    virtual void Sync() = 0;
    virtual bool IsSync() const = 0;
    // The present time in UTC; by the device's clock when `local`.
    virtual DateTime Time(bool local = false) const = 0;
    // Returns how long ago something started that goes on while the game is closed, even if the device's clock has been changed since.
    // A start of the kind Utc was read from that clock, any other was told by a server. For the latter it returns nothing while a server may still answer.
    // Once one has answered, `start` is replaced by the server's time for it, and never lies in the future.
    virtual std::optional<TimeSpan> Passed(DateTime& start) const = 0;
};

// A source of the present time.
struct ITimeProvider
{
    virtual ~ITimeProvider() = default;
    virtual void Init(const std::string& serverUrl, bool requestOnStart) = 0;
    // Calls one of the handlers later, or at once when it can't ask.
    virtual void SyncTime(Handler<DateTime> onSyncComplete, Handler<> onSyncError) = 0;
    // When it last succeeded, by the device's clock; the smallest date before that.
    virtual DateTime LastSyncTime() const = 0;
};

}
