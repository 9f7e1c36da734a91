#include "game/core/times/TimeManager.h"
#include "game/core/times/TimeProviders.h"
#include "game/debug/DebugSettings.h"

namespace core {

COMPONENT(TimeManager, _serverUrl)

void TimeManager::Initialize(Handler<> onInitialize)
{
    _provider = std::make_unique<OnlineTimeProvider>();
    _provider->Init(_serverUrl, true);
    _isSync = false;
    onInitialize();
}

DateTime TimeManager::Time(bool local) const
{
    if (!_isSync || local || debug::Settings().IsLocalTimeEnabled)
        return DeviceTime();
    return _serverTime + TimeSpan::FromSeconds(UnscaledTime() - _syncTime);
}

void TimeManager::Enabled() { Start(SyncUntilDone()); }
Routine TimeManager::SyncUntilDone()
{
    while (!_isSync)
    {
        co_await Seconds(5);
        Sync();
    }
}
void TimeManager::Sync()
{
    if (_provider)
        _provider->SyncTime({this, &TimeManager::OnSyncComplete}, {});
}
// No frame runs while the game is off the screen, but time goes on. A server soon corrects what the device says about it.
void TimeManager::Paused(bool paused)
{
    if (paused)
        leftAt = DeviceTime();
    else if (_isSync)
    {
        _serverTime += std::max(DeviceTime() - leftAt, TimeSpan());
        Sync();
    }
}
void TimeManager::OnSyncComplete(DateTime serverTime)
{
    _serverTime = serverTime;
    _syncTime = UnscaledTime();
    if (!std::exchange(_isSync, true))
        OnTimeSync.Raise();
}

}
