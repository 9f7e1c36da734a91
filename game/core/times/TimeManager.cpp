#include "game/core/times/TimeManager.h"
#include "engine/storage/Preferences.h"
#include "game/core/settings/DebugSettings.h"
#include "game/core/times/Age.h"
#include "game/core/times/TimeProviders.h"

namespace core {

COMPONENT(TimeManager, _serverUrl)

static constexpr const char* clockAheadKey = "clock_ahead"; // in seconds

void TimeManager::Initialize(Handler<> onInitialize)
{
    SetProvider(_serverUrl.empty() ? nullptr : std::make_unique<OnlineTimeProvider>());
    if (_provider)
        _provider->Init(_serverUrl, true);
    clockAhead = TimeSpan::FromSeconds(StoredPreferences().Get<int>(clockAheadKey));
    onInitialize();
}

void TimeManager::SetProvider(std::unique_ptr<ITimeProvider> provider)
{
    _provider = std::move(provider);
    _isSync = isTold = false;
    waitsSince = UnscaledTime();
}

DateTime TimeManager::Time(bool local) const
{
    if (!_isSync || local || DebugSettings::Current().IsLocalTimeEnabled)
        return DeviceTime();
    return _serverTime + TimeSpan::FromSeconds(UnscaledTime() - _syncTime);
}

// The device's clock may be wrong by days, and may have been changed since. A start that was read from it is compared with it; a start that a server told
// waits for a server. When none answers, the clock is taken to be as wrong as it was the last time.
std::optional<TimeSpan> TimeManager::Passed(DateTime& start) const
{
    bool isDevices = start.Kind() == DateTimeKind::Utc;
    TimeSpan byDevice = DeviceTime() - start;
    const bool mayBeTold = _provider && UnscaledTime() - waitsSince < Patience;
    if (DebugSettings::Current().IsLocalTimeEnabled || (isDevices && !isTold))
        return !mayBeTold && ClampToNow(start, DeviceTime()) ? TimeSpan() : byDevice;
    if (isTold)
    {
        DateTime now = Time();
        if (isDevices)
            start = byDevice >= TimeSpan() ? now - byDevice : (start - clockAhead).WithKind(now.Kind()); // the clock has been set back since
        start = std::min(start, now);
        return now - start;
    }
    if (mayBeTold)
        return {};
    return _isSync ? Time() - start : byDevice - clockAhead;
}

// Asks until a server has told the time, and again when the device's clock has gone on much further than the game's: nothing tells that a computer has slept.
void TimeManager::Enabled() { Start(SyncWhenNeeded()); }
Routine TimeManager::SyncWhenNeeded()
{
    for (;;)
    {
        co_await Seconds(5);
        if (!isTold || DeviceTime() - toldAt > TimeSpan::FromSeconds(UnscaledTime() - _syncTime + 60))
            Sync();
    }
}
// An answer that was asked for before the game went to the background doesn't count: it may tell a time that is hours ago.
void TimeManager::Sync()
{
    if (_provider)
        _provider->SyncTime({this, [this, before = leftAt](DateTime serverTime) {
            if (before == leftAt)
                OnSyncComplete(serverTime);
        }}, {});
}
// No frame runs while the game is in the background, but time goes on: the device's clock says how much, until a server corrects it.
void TimeManager::Paused(bool paused)
{
    if (paused)
        leftAt = DeviceTime();
    else if (_isSync)
    {
        _serverTime += std::max(DeviceTime() - leftAt, TimeSpan());
        if (std::exchange(isTold, false))
            waitsSince = UnscaledTime();
        Sync();
    }
}
void TimeManager::OnSyncComplete(DateTime serverTime)
{
    _serverTime = serverTime.WithKind(DateTimeKind::Unspecified);
    _syncTime = UnscaledTime();
    toldAt = DeviceTime();
    isTold = true;
    StoredPreferences().Set(clockAheadKey, int(std::clamp((DeviceTime() - serverTime).TotalSeconds(), double(INT_MIN), double(INT_MAX))));
    if (!std::exchange(_isSync, true))
        OnTimeSync.Raise();
}

}
