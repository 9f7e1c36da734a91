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
    // Any web server: its answers carry the time.
    const std::string& ServerUrl() const { return _serverUrl; }

private:
    std::string _serverUrl;
    bool _isSync = false;
    DateTime _serverTime;
    double _syncTime = 0;                     // on the unscaled clock
    std::unique_ptr<ITimeProvider> _provider;

    DateTime leftAt;                          // when the game last left the screen, by the device's clock

    void Enabled() override;
    void Paused(bool paused) override;
    Routine SyncUntilDone();
    void OnSyncComplete(DateTime serverTime);
};

}
