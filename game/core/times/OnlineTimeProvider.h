#pragma once
#include "game/core/times/ITimeManager.h"

namespace core {

// Takes the date that any web server sends with its answers.
class OnlineTimeProvider : public Mortal, public ITimeProvider
{
public:
    void Init(const std::string& serverUrl, bool requestOnStart) override;
    // Fails at once while a request is under way.
    void SyncTime(Handler<DateTime> onSyncComplete, Handler<> onSyncError) override;
    DateTime LastSyncTime() const override { return _lastSyncTime; }

private:
    std::string _serverUrl;
    DateTime _lastSyncTime;
    bool isAsking = false;
};

// The time of a header such as "Wed, 05 Mar 2031 06:07:08 GMT"; nothing when it is none.
std::optional<DateTime> ParseWebDate(const std::string& text);

}
