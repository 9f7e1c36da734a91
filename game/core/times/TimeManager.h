#pragma once
#include "game/core/IInitializable.h"
#include "game/core/MBSingleton.h"
#include "game/core/times/ITimeManager.h"

namespace core {

// The game's clock: the device's, until a server has told the time; from then on it runs by itself.
class TimeManager : public MBSingleton<TimeManager>, public ITimeManager, public IInitializable
{
public:
    Event<> OnTimeSync;                       // once, at the first success

    void Initialize(Handler<> onInitialize) override;
    void Sync() override;
    bool IsSync() const override { return _isSync; }
    DateTime Time(bool local = false) const override;
    std::optional<TimeSpan> Passed(DateTime& start) const override;
    // Any web server: its answers carry the time.
    const std::string& ServerUrl() const { return _serverUrl; }
    // Asks there from now on, in place of the web server. What that has told no longer counts.
    void SetProvider(std::unique_ptr<ITimeProvider> provider);

private:
    std::string _serverUrl;
    bool _isSync = false;
    DateTime _serverTime;
    double _syncTime = 0;                     // on the unscaled clock
    std::unique_ptr<ITimeProvider> _provider;

    static constexpr double Patience = 30;    // seconds that timers wait for a server, before they go by the device's clock
    bool isTold = false;                      // by a server, since the game last came to the screen
    double waitsSince = 0;                    // on the unscaled clock
    TimeSpan clockAhead;                      // how far the device's clock was ahead when a server told the time in an earlier run
    DateTime leftAt;                          // when the game last left the screen, by the device's clock

    void Enabled() override;
    void Paused(bool paused) override;
    Routine SyncUntilTold();
    void OnSyncComplete(DateTime serverTime);
};

}
