#include "game/services/ads/AdManager.h"
#include "engine/frame/Clock.h"
#include "game/config/remote/RemoteConfig.h"
#include "game/core/Dependency.h"
#include "game/save/PlayerDataDb.h"

namespace services {

// ---------------------------------------------------------------- counted views

AdsPlacementDataProvider::AdsPlacementDataProvider() : _data(The<save::PlayerDataDb>().GetObject<std::map<int, AdsPlacementData>>(save::PP::ADS_PLACEMENTS)) {}
int AdsPlacementDataProvider::Read(int id) const
{
    auto found = _data.find(id);
    return found == _data.end() ? 0 : found->second.Count;
}
void AdsPlacementDataProvider::Save(int id, int count)
{
    _data[id] = {count};
    The<save::PlayerDataDb>().SetObject(save::PP::ADS_PLACEMENTS, _data);
}

// ---------------------------------------------------------------- a placement

static core::ITimerManager& Timers() { return The<core::ITimerManager>(); }
static bool HasPeriod(const config::Placement& settings) { return settings.CooldownTime != 0 || settings.ResetTime != -1; }
// The time from a moment until all views are free again. With a ResetTime that is this hour of the next day, even when the hour is still to come on the same day.
static TimeSpan Period(const config::Placement& settings, DateTime from)
{
    if (settings.ResetTime == -1)
        return TimeSpan::FromSeconds(settings.CooldownTime);
    return from.Date() + TimeSpan::FromDays(1) + TimeSpan::FromHours(settings.ResetTime) - from;
}

Placement::Placement(const config::Placement& settings, AdsPlacementDataProvider& dataProvider)
    : settings(std::make_shared<config::Placement>(settings)), _dataProvider(dataProvider), _shows(dataProvider.Read(settings.Id))
{
    if (_shows != 0 && HasPeriod(settings))
        CreateTimer();
}
std::string Placement::AdsTimerName() const { return Format("ads_placement_{0}", settings->Id); }
bool Placement::IsShow() const { return settings->Count - _shows > 0; }

// The period counts from the first view. Each start of the game measures it anew, by which it can end earlier than the next day, but never later. When it is over
// already, Setup calls OnLoopComplete at once.
// A new timer's start is the smallest date, from which a period is never shorter than from now.
void Placement::CreateTimer()
{
    _resetTimer = Timers().GetOrCreateTimer(AdsTimerName());
    _resetTimer->Subscribe({this, &Placement::OnTimerTick}, {this, &Placement::OnLoopComplete}, {});
    _resetTimer->Setup({.loopSpan = std::min(Period(*settings, _resetTimer->StartTime()), Period(*settings, DeviceTime()))});
}
void Placement::OnLoopComplete(int)
{
    _shows = 0;
    _dataProvider.Save(settings->Id, 0);
    _resetTimer = nullptr;
    Timers().RemoveTimer(AdsTimerName());
    OnComplete.Raise();
}
void Placement::Show()
{
    if (!_resetTimer && HasPeriod(*settings))
        CreateTimer();
    _dataProvider.Save(settings->Id, ++_shows);
}

// ---------------------------------------------------------------- all of them

void AdManager::Initialize(Handler<> onInitialize)
{
    ReadPlacements();
    onInitialize();
}
void AdManager::ReadPlacements()
{
    _placements.clear();
    _dataProvider = std::make_unique<AdsPlacementDataProvider>();
    for (const config::Placement& settings : The<config::RemoteConfig>().Ads.Get()->Placements)
        if (_placements.contains(settings.Id))
            LogWarning(Format("the placement {0} is listed twice; the first one counts", settings.Id));
        else
            _placements[settings.Id] = std::make_unique<Placement>(settings, *_dataProvider);
}

Ref<Placement> AdManager::GetPlacement(AdPlacement id) const
{
    auto found = _placements.find(int(id));
    return found == _placements.end() ? nullptr : found->second.get();
}
bool AdManager::IsShow(AdPlacement id) const
{
    Ref<Placement> placement = GetPlacement(id);
    return placement && placement->IsShow();
}
void AdManager::Show(AdPlacement id, Handler<Result> onShow)
{
    Ref<Placement> placement = GetPlacement(id);
    IAdvertiseProvider& video = The<Advertise>().Manager.Controller->Video();
    if (!placement)
        return video.Show(onShow);                       // shown without being counted
    if (!placement->IsShow())
        return onShow(Result::Fail);
    video.Show({this, [placement, onShow](Result result) {
        if (placement && placement->Settings().Free)
            result = Result::Success;
        if (placement && result == Result::Success)
            placement->Show();
        onShow(result);
    }});
}

}
