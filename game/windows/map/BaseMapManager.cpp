/*
 * Lets the player travel between the places of the map, and takes up a saved journey again. Show
 * opens the window and calls Read, which asks Whereabouts where the player is and where he goes. A
 * click on a place opens a popup, from which Walk or Run draws the path and starts a timer, which
 * calls OnTransferProgress and at last OnTransferComplete. _currentPoint and _destinationPoint
 * differ while a journey is chosen or under way. Hide drops what Initialize and Show have made, so
 * both must run again before the next use.
 */
#include "game/windows/map/BaseMapManager.h"
#include "engine/base/Numbers.h"
#include "game/config/remote/RemoteConfig.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/settings/Const.h"
#include "game/core/tools/SrvLogger.h"
#include "game/player/PlayerManager.h"
#include "game/run/Runner.h"
#include "game/save/PlayerDataDb.h"
#include "game/save/Whereabouts.h"
#include "game/services/ads/AdManager.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/services/analytics/PlayerCounters.h"
#include "game/services/push/PushManager.h"
#include "game/shop/OfferManager.h"
#include "game/ui/languages/Countdown.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/questions/SimplePopupController.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/map/EventStagePoint.h"
#include "game/windows/map/MapPaths.h"
#include "game/windows/map/MapTransferPopupController.h"
#include "game/windows/map/MapTransition.h"
#include "game/windows/map/MapWindowController.h"
#include "game/windows/map/OpenLocationPopupController.h"
#include "game/windows/map/StageControls.h"
#include "game/windows/questions/SimpleAdsPopupController.h"
#include "game/windows/shop/ShopWindowController.h"

namespace windows {

using core::SrvLogger;
using core::StageIDs;
using save::PP;
using save::Whereabouts;
using services::PushId;
using services::PushManager;
using ui::Localization;
using ui::NotificationHelper;
using ui::WindowsManager;
using ui::SimplePopupController;
using State = MapPointState;

namespace Tell = services::AnalyticsHelper;

static save::PlayerDataDb& Player() { return The<save::PlayerDataDb>(); }
static int PlayerLevel() { return The<player::PlayerManager>().LevelAttribute().CurrentValue(); }
static player::WeakLimitedIntValueAttribute& Energy() { return The<player::PlayerManager>().EnergyAttribute(); }

// ---------------------------------------------------------------- shown and hidden

void BaseMapManager::Initialize() { PointManager = std::make_shared<MapPointManager>(); }
void BaseMapManager::Show()
{
    _viewConfig = std::make_shared<MapWindowSettings>();
    _viewConfig->OnDestinationClick = {this, &BaseMapManager::OnDestinationClick};
    _viewConfig->OnPlayerClick = {this, &BaseMapManager::OnPlayerClick};
    WindowsManager::Open<MapWindowController>(_viewConfig, false);
    playerTransition->Hide();
    Read();
    The<player::PlayerManager>().PlayerPropertyChangedEvent.Add(this, &BaseMapManager::OnPlayerPropertyChangeEvent);
}
void BaseMapManager::Hide()
{
    _viewConfig = nullptr;
    PointManager = nullptr;
    playerTransition->Hide();
    The<player::PlayerManager>().PlayerPropertyChangedEvent.Remove(this, &BaseMapManager::OnPlayerPropertyChangeEvent);
    for (const Ref<BaseStagePoint>& point : interactPoints)
        point->Hide();
    // The timer may outlive the map, and a late OnTransferComplete would use _viewConfig, which is
    // null by now.
    LeaveTimer();
}
void BaseMapManager::Subscribe()
{
    for (const Ref<BaseStagePoint>& point : interactPoints)
        point->Subscribe({this, &BaseMapManager::OnTransferClick}, {this, &BaseMapManager::OnRunClick}, {this, &BaseMapManager::OnEnterClick}, {this, &BaseMapManager::OnLockClick});
    // Needs _currentPoint, which Read has set during Show, because the player's own place gets no
    // popup.
    AnnounceLocation();
}
void BaseMapManager::Unsubscribe()
{
    for (const Ref<BaseStagePoint>& point : interactPoints)
        point->Unsubscribe();
}
void BaseMapManager::OnPlayerPropertyChangeEvent()
{
    for (const Ref<BaseStagePoint>& point : interactPoints)
        point->Refresh();
}

Ref<BaseStagePoint> BaseMapManager::FindPoint(StageIDs stage) const
{
    auto found = std::find_if(interactPoints.begin(), interactPoints.end(), [stage](const auto& point) { return point->SettingsBase().stageId == stage; });
    return found == interactPoints.end() ? nullptr : *found;
}
void BaseMapManager::Read()
{
    StageIDs current = The<Whereabouts>().Place(), destination = The<Whereabouts>().Destination();
    _currentPoint = FindPoint(current);
    // A saved place without a point falls back to Home, which must be among interactPoints, as
    // _currentPoint is used below without a check.
    if (!_currentPoint)
        _currentPoint = FindPoint(StageIDs::Home);
    // Map as the destination stands for no journey. With that, or with a destination that has no
    // point, the two pointers end up equal, and the player stays where he is.
    _destinationPoint = destination == StageIDs::Map ? nullptr : FindPoint(destination);
    if (!_destinationPoint)
        _destinationPoint = _currentPoint;
    if (!IsOnTheWay())
    {
        The<core::ITimerManager>().RemoveTimer(core::Const::MAP_WAY_TIMER_NAME); // left over when the game was closed during a run
        _currentPoint->SetState(State::OnStay);
        ShowNext(*_currentPoint);
        _viewConfig->FinishWalk(_currentPoint->SettingsBase());
        return;
    }
    BuildPath();
    catmullPath->SetWalkLineType();
    _currentPoint->SetState(State::OnTransitOut);
    _destinationPoint->SetState(State::OnTransitInWalk);
    ShowNext(*_destinationPoint);
    _viewConfig->StartWalk(_destinationPoint->SettingsBase());
    // Comes last, since a walk whose time is over arrives within this call: OnTransferComplete
    // then finds the path, the states and StartWalk already done, and can end them.
    FollowTimer(WalkTime(), false);
}

// ---------------------------------------------------------------- news about places, or else an offer

void BaseMapManager::AnnounceLocation()
{
    std::vector<Ref<BaseStagePoint>> points = interactPoints;
    std::stable_sort(points.begin(), points.end(), [](const auto& a, const auto& b) { return a->SettingsBase().priority > b->SettingsBase().priority; });
    auto open = Player().GetObject<std::map<int, bool>>(PP::MAP_LOCATIONS_OPEN);
    for (const Ref<BaseStagePoint>& point : points)
    {
        BaseStageSettings& settings = point->SettingsBase();
        auto* collectable = dynamic_cast<CollectableStagePoint*>(point.Get());
        // A place of level 0 isn't announced, nor is one whose controls are hidden, such as a
        // temporary place that isn't on the map now.
        bool isReachable = settings.level > 0 && PlayerLevel() >= settings.level && point->ControlsBase().Object().IsActive();
        // The order matters: std::exchange marks the place as open and returns the former mark, so
        // it must be reached only when the place can really be entered. A place of level 5 stays
        // unmarked for a player of level 4, and can still be announced once he has reached 5.
        if (!isReachable || (collectable && !collectable->IsCollectableCompleted()) || std::exchange(open[int(settings.stageDbId)], true))
            continue;
        // Saved also for the current place, which gets no popup. One call opens one popup at most;
        // the places after it stay unmarked and wait for the next call.
        Player().SetObject(PP::MAP_LOCATIONS_OPEN, open);
        if (point == _currentPoint)                      // he has just been there, so he knows that it is open
            continue;
        OpenLocationPopupController::Config news{.OnShowClick = {this, [this, point] { OnLocationShowClick(*point); }}, .Stage = settings};
        WindowsManager::Open<OpenLocationPopupController>(news, true);
        return;
    }
    if (Ref<shop::OfferManager> offers = core::Dependency::Get<shop::OfferManager>())
        offers->OpenMapOffer();
}

// ---------------------------------------------------------------- buttons

void BaseMapManager::OnTransferClick(BaseStagePoint& point)
{
    // While the popup is open _destinationPoint already differs, so a further click is ignored
    // until the player cancels or arrives.
    if (IsOnTheWay() || &point == _currentPoint.Get())
        return;
    _destinationPoint = point;
    ShowNext(point);
    MapTransferPopupController::Settings way{.startPoint = _currentPoint->SettingsBase(), .finishPoint = point.SettingsBase(),
                                             .OnRunClick = {this, &BaseMapManager::Run}, .OnWalkClick = {this, &BaseMapManager::Walk},
                                             .OnCancelClick = {this, &BaseMapManager::OnTransferCancel}, .CloseTime = point.CloseTime()};
    // Without a popup nothing would call OnTransferCancel, and the two pointers would stay
    // different, which blocks every later transfer click.
    if (!WindowsManager::Open<MapTransferPopupController>(way, true))
        OnTransferCancel();
}
void BaseMapManager::OnRunClick(BaseStagePoint&)
{
    if (!_transferTimer)
        return;
    // The price is worked out from the time still left, not from the whole WalkTime. A run chosen
    // in the popup goes straight to Run and doesn't pass here.
    int cost = MapTransition::CalculateEnergyToRun(_transferTimer->LoopRest());
    if (Energy().CurrentValue() < cost)
        return ShowNoEnergy();
    Energy().ChangeCurrentValue(-cost);
    Run();
}
static void OnEnergyWatched(bool isWatched)
{
    Ref<services::Placement> placement = The<services::AdManager>().GetPlacement(services::AdPlacement::MapEnergy);
    if (!isWatched || !placement)
        return;
    Energy().ChangeCurrentValue(placement->Settings().Reward);
    Tell::Energy::map_energy_refill_ads(PlayerLevel());
    services::PlayerCounters::IncrementMapEnergyAds();
}
static void OnEnergyBought(bool isPaid)
{
    if (!isPaid)
        return ShopWindowController::OpenOn(ShopPanel::Money);
    Energy().Reset(true);
    Tell::Energy::map_energy_refill_buy(PlayerLevel());
}
// The player gets energy for coins or for a video, and then has to touch the button again. When neither is possible, a popup tells him to wait.
void BaseMapManager::ShowNoEnergy()
{
    if (SimpleAdsPopupController::Offer({.OnBuy = OnEnergyBought, .OnAds = OnEnergyWatched, .Placement = services::AdPlacement::MapEnergy, .ItemType = "reset"}))
        return;
    SimplePopupController::Config news{.Title = "MapEnergy.title", .Description = Localization::Get("MapEnergy.message"), .BtnConfirmText = "window.confirmation.button.ok"};
    WindowsManager::Open<SimplePopupController>(news, true);
}

void BaseMapManager::OnEnterClick(BaseStagePoint& point)
{
    const BaseStageSettings& settings = point.SettingsBase();
    // The count is read before it is raised, so the first visit is reported as 0 and the third as
    // 2. EventStagePoint deletes the key once the place is neither open nor closed, and the
    // counting starts again.
    int count = Player().GetInt(point.PointCountKey());
    Player().SetInt(point.PointCountKey(), count + 1);
    The<Whereabouts>().GoInto(settings.stageId);
    // True when AnnounceLocation hasn't marked the place as open yet; a missing entry reads as
    // false and so counts as unmarked.
    bool isSpoiled = !Player().GetObject<std::map<int, bool>>(PP::MAP_LOCATIONS_OPEN)[int(settings.stageDbId)];
    Tell::Map::map_click_enter(settings.stageKey, settings.level, isSpoiled, PlayerLevel(), Format("{0:F2}", point.GetPointLife()), count);
    core::Game().Runner->ExitStage();
}

static StageLockReason ReasonOf(const BaseStagePoint& point)
{
    if (point.SettingsBase().baseState == State::Disabled)
        return StageLockReason::InDeveloping;
    if (PlayerLevel() < point.SettingsBase().level)
        return StageLockReason::NeedLevel;
    // Must be tested before EventStagePoint, from which this type derives; otherwise a temporary
    // place would be reported as EventReloads.
    if (dynamic_cast<const TemporaryEventStagePoint*>(&point))
        return StageLockReason::TemporaryEventEnded;
    if (dynamic_cast<const EventStagePoint*>(&point))
        return StageLockReason::EventReloads;
    return dynamic_cast<const CollectableStagePoint*>(&point) ? StageLockReason::CollectableUncompleted : StageLockReason::InDeveloping;
}
void BaseMapManager::OnLockClick(BaseStagePoint& point)
{
    struct Words { const char *reason, *title, *message, *button; };
    // The rows follow the order of StageLockReason, whose value is the index: a place of level 5
    // clicked at level 3 gives NeedLevel, so row 0. A new reason needs its row at the same
    // position.
    static constexpr Words words[] = {
        {"level", "window.confirmation.title.warning", "window.confirmation.message.location_unlock", "window.confirmation.button.ok"},
        {"locked", "window.location_lock.title", "window.location_lock.message", "window.location_lock.button.ok"},
        {"locked", "window.temporary_location_lock.title", "window.temporary_location_lock.message", "window.temporary_location_lock.button.ok"},
        {"locked", "window.collectable_location_lock.title", "window.collectable_location_lock.message", "window.collectable_location_lock.button.ok"},
        {"disabled", "window.confirmation.title.attention", "window.confirmation.message.next_update", "window.confirmation.button.ok"}};
    const Words& said = words[int(ReasonOf(point))];
    SimplePopupController::Config news{.Title = said.title, .Description = Format(Localization::Get(said.message), point.SettingsBase().level), .BtnConfirmText = said.button};
    WindowsManager::Open<SimplePopupController>(news, true);
    Tell::Map::map_click_locked(point.SettingsBase().stageKey, PlayerLevel(), said.reason);
}

// ---------------------------------------------------------------- the journey

TimeSpan BaseMapManager::WalkTime() const
{
    return MapTransition::CalculateWalkTime(MapTransition::CalculateDistance(_currentPoint->SettingsBase(), _destinationPoint->SettingsBase()));
}
void BaseMapManager::BuildPath()
{
    catmullPath->DrawPath(*_currentPoint->SettingsBase().pathPoint, *_destinationPoint->SettingsBase().pathPoint);
    playerTransition->Show(catmullPath->Path().Lerp(0));
}

void BaseMapManager::Walk()
{
    BuildPath();
    _currentPoint->SetState(State::OnTransitOut);
    _destinationPoint->SetState(State::OnTransitInWalk);
    ShowNext(*_destinationPoint);
    The<Whereabouts>().Walk(_currentPoint->SettingsBase().stageId, _destinationPoint->SettingsBase().stageId);
    catmullPath->SetWalkLineType();
    _destinationPoint->UpdateEnergy(MapTransition::CalculateEnergyToRun(WalkTime()));
    FollowTimer(WalkTime(), false);
    PushManager::SendPush(int(PushId::MapTransfer), "push.notification.location", int64_t(WalkTime().TotalSeconds()));
    core::Game().Runner->ResetCurrentScene();
    _viewConfig->StartWalk(_destinationPoint->SettingsBase());
    SrvLogger::PostSoundEventGlobal("UI_Map_B_Walk");
}
void BaseMapManager::Run()
{
    BuildPath();
    _currentPoint->SetState(State::OnTransitOut);
    _destinationPoint->SetState(State::OnTransitInRun);
    The<Whereabouts>().StandBeside(_destinationPoint->SettingsBase().stageId);
    catmullPath->SetRunLineType();
    // The player was already walking. Progress is the share still to go, so 0.6 left makes
    // _walkToRunPath 0.4. It must be read before the timer is dropped, and the timer has to go so
    // that FollowTimer gets a new one for the run. Straight from the popup there is no timer, and
    // the share stays 0.
    if (_transferTimer)
    {
        _walkToRunPath = 1 - _transferTimer->Progress();
        _transferTimer = nullptr;
        The<core::ITimerManager>().RemoveTimer(core::Const::MAP_WAY_TIMER_NAME);
    }
    // Only the rest of the way is turned into running time: of a walk of 100 seconds with a share
    // of 0.4, 40 count as walked and 60 go into CalculateWalkToRunTime.
    TimeSpan walk = WalkTime(), walked(RoundToLong(double(_walkToRunPath * float(walk.Ticks()))));
    FollowTimer(TimeSpan::FromSeconds(MapTransition::CalculateWalkToRunTime(walk - walked)), true);
    PushManager::CancelPush(PushId::MapTransfer);
    core::Game().Runner->ResetCurrentScene();
    _viewConfig->StartWalk(_destinationPoint->SettingsBase());
    SrvLogger::PostSoundEventGlobal("UI_Map_B_Run");
}

// A walk that has ended meanwhile arrives before this returns.
void BaseMapManager::FollowTimer(TimeSpan length, bool force)
{
    shownSeconds = -1;
    _transferTimer = The<core::ITimerManager>().GetOrCreateTimer(core::Const::MAP_WAY_TIMER_NAME);
    // Stored and subscribed before Setup, which can finish an old walk at once: OnTransferComplete
    // is then heard, and the null that it puts into _transferTimer isn't overwritten.
    _transferTimer->Subscribe({this, &BaseMapManager::OnTransferProgress}, {}, {this, &BaseMapManager::OnTransferComplete});
    _transferTimer->Setup({.force = force, .loops = 1, .local = true, .tickSpan = TimeSpan::FromMilliseconds(10), .loopSpan = length});
}
void BaseMapManager::LeaveTimer()
{
    if (!_transferTimer)
        return;
    // The handlers must be the same as in FollowTimer. Unlike Run, this doesn't call RemoveTimer,
    // and Whereabouts isn't touched, so that Read can take up the journey when the map is shown
    // again.
    _transferTimer->Unsubscribe({this, &BaseMapManager::OnTransferProgress}, {}, {this, &BaseMapManager::OnTransferComplete});
    _transferTimer->Drop();
    _transferTimer = nullptr;
}
void BaseMapManager::OnTransferProgress(TimeSpan rest, float progress)
{
    // progress falls from 1 to 0, and the part already walked is added in front: with a share of
    // 0.4 a run begins at 0.4, is at 0.4 + 0.5 * 0.6 = 0.7 halfway, and ends at 1. For a walk the
    // share is 0.
    playerTransition->UpdatePosition(catmullPath->Path().Lerp(_walkToRunPath + (1 - progress) * (1 - _walkToRunPath)));
    _destinationPoint->UpdateEnergy(MapTransition::CalculateEnergyToRun(rest));
    // The timer ticks every 10 milliseconds, but the text is written only when the whole second
    // changes: 61.9 and 61.2 seconds left give one write. The -1 from FollowTimer makes the first
    // tick write.
    if (int64_t seconds = rest.Ticks() / TimeSpan::TicksPerSecond; std::exchange(shownSeconds, seconds) != seconds)
    {
        ui::Countdown left(rest);
        playerTransition->SetTransitionTime(Format(Localization::Get("format.timer.mm_ss"), left.minutes, left.seconds), true);
    }
    SrvLogger::SetSoundParameter("Player_Map_Way", 1 - progress);
}
void BaseMapManager::OnTransferComplete()
{
    _transferTimer = nullptr;
    // A leftover share would make the next run from the popup skip the first part of its way.
    _walkToRunPath = 0;
    The<Whereabouts>().StandBeside(_destinationPoint->SettingsBase().stageId);
    catmullPath->Clear();
    // Makes IsOnTheWay false, so that places can be chosen again.
    _currentPoint = _destinationPoint;
    _currentPoint->SetState(State::OnStay);
    ShowNext(*_currentPoint);
    _viewConfig->FinishWalk(_currentPoint->SettingsBase());
    playerTransition->SetTransitionTime("", false);
    playerTransition->Hide();
    SrvLogger::PostSoundEventGlobal("UI_In_Place");
}

}
