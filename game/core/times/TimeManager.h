#pragma once
#include "game/core/IInitializable.h"
#include "game/core/MBSingleton.h"
#include "game/core/times/ITimeManager.h"

namespace core {

// The game's clock: the device's time until a server has told its own. From then on the game counts by itself.
class TimeManager : public MBSingleton<TimeManager>, public ITimeManager, public IInitializable
{
public:
    Event<> OnTimeSync;                       // raised once, when a server answers for the first time

    void Initialize(Handler<> onInitialize) override;
    void Sync() override;
    bool IsSync() const override { return _isSync; }
    DateTime Time(bool local = false) const override;
    std::optional<TimeSpan> Passed(DateTime& start) const override;
    // The address of any web server: each answer carries the time.
    const std::string& ServerUrl() const { return _serverUrl; }
    // Asks `provider` from now on, in place of the web server, and forgets what that has told.
    void SetProvider(std::unique_ptr<ITimeProvider> provider);

private:
    std::string _serverUrl;
    bool _isSync = false;
    DateTime _serverTime;
    double _syncTime = 0;                     // when _serverTime was told, in UnscaledTime
    DateTime toldAt;                          // the same by the device's clock
    std::unique_ptr<ITimeProvider> _provider;

    static constexpr double Patience = 30;    // seconds that timers wait for a server, before they go by the device's clock
    bool isTold = false;                      // whether a server has told the time since the game last came to the foreground
    double waitsSince = 0;                    // since when timers wait for a server, in UnscaledTime
    TimeSpan clockAhead;                      // how far the device's clock was ahead when a server told the time in an earlier run
    DateTime leftAt;                          // when the game last went to the background, by the device's clock

    void Enabled() override;
    void Paused(bool paused) override;
    Routine SyncWhenNeeded();
    void OnSyncComplete(DateTime serverTime);
};

}
