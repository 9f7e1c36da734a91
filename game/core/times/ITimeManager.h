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
