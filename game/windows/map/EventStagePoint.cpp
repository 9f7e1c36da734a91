/*
 * Opens and closes places by the clock. SetState calls ReadRecord, which takes the creation date
 * from the save and passes it to ReadLocationTime; this decides between open, closed and over,
 * starts CountDown for the first two, and sets the final state through CalcState. When the
 * countdown ends, TimerComplete reads the record again, and so the place moves from one phase to
 * the next. TemporaryEventStagePoint uses the same cycle with another clock and cooldown, and adds
 * a spot on the map, chosen when a new event opens or the place becomes visible.
 */
#include "game/windows/map/EventStagePoint.h"
#include "engine/base/Numbers.h"
#include "engine/canvas/Canvas.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/times/TimeManager.h"
#include "game/player/PlayerCorp.h"
#include "game/player/PlayerManager.h"
#include "game/player/containers/LocationsDbHelper.h"
#include "game/run/Runner.h"
#include "game/save/PlayerDataDb.h"
#include "game/save/Whereabouts.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/ui/questions/SimplePopupController.h"
#include "game/windows/map/StageControls.h"

namespace windows {

using State = MapPointState;
using core::TimeManager;
using player::LocationsDbHelper;
using player::PlayerCorp;
using save::PP;

COMPONENT(EventStagePoint, _controls, _settings, objLocked, objUnlocked)
COMPONENT(TemporaryEventStagePoint, _controls, _settings, objLocked, objUnlocked, randomEventPoints)

static save::PlayerDataDb& Player() { return The<save::PlayerDataDb>(); }

EventStageControls& EventStagePoint::EventControls() const { return ControlsAs<EventStageControls>(); }
TimeSpan EventStagePoint::Duration() const { return TimeSpan::FromSeconds(SettingsAs<EventStageSettings>().durationTime); }
// The smallest date when no timer runs: then the place neither closes nor opens.
DateTime EventStagePoint::CloseTime() const { return _timerRoutine.IsRunning() ? DeviceTime() + (_savedTime + _timerDuration - GetTimeNow()) : DateTime::Min(); }

void EventStagePoint::Hide()
{
    StopTimer();
    CommonStagePoint::Hide();
}

// ---------------------------------------------------------------- buttons

void EventStagePoint::Subscribe(OnClick onTransferClick, OnClick onRunClick, OnClick onEnterClick, OnClick onLockClick)
{
    _onTransferClick = onTransferClick;
    _onRunClick = onRunClick;
    _onEnterClick = onEnterClick;
    _onLockClick = onLockClick;
    CommonStagePoint::Subscribe({this, &EventStagePoint::OnTransferClick}, {this, &EventStagePoint::OnRunClick}, {this, &EventStagePoint::OnEnterClick}, {this, &EventStagePoint::OnLockClick});
    The<TimeManager>().OnTimeSync.Add(this, &EventStagePoint::OnTimeSync);
}
void EventStagePoint::Unsubscribe()
{
    ControlsBase().Unsubscribe();
    The<TimeManager>().OnTimeSync.Remove(this, &EventStagePoint::OnTimeSync);
}
bool EventStagePoint::HasServerTime() const
{
    if (The<TimeManager>().IsSync())
        return true;
    ui::ShowNoInternetMessage();
    return false;
}
void EventStagePoint::WithServerTime(const OnClick& handler, BaseStagePoint& point)
{
    if (HasServerTime())
        handler(point);
}
void EventStagePoint::OnEnterClick(BaseStagePoint& point)
{
    if (!HasServerTime())
        return;
    // Read before the handler runs, because BaseMapManager asks for GetPointLife there, which
    // gives 0 as long as _createTime is unset.
    ReadCreateTime();
    _onEnterClick(point);
}
void EventStagePoint::ReadCreateTime()
{
    if (std::optional<save::LocationDataRecord> record = Record())
        _createTime = record->CreationTime;
}
float EventStagePoint::GetPointLife()
{
    if (_createTime == DateTime::Min())
        return 0;
    // The share of the open time that has passed, in hundredths: 900 of 3600 seconds give 0.25. It
    // isn't capped, so 5400 seconds give 1.5.
    float seconds = float((GetTimeNow() - _createTime).TotalSeconds());
    return float(RoundToInt(double(seconds / float(Duration().TotalSeconds())) * 100)) / 100;
}

// ---------------------------------------------------------------- open and closed

DateTime EventStagePoint::GetTimeNow() const { return The<TimeManager>().Time(); }
DateTime EventStagePoint::LatestDate() { return The<TimeManager>().IsSync() ? GetTimeNow() : DateTime::Max(); } // without the server's time, any date can be right
// Only the date of the first visit counts, not its hour: saved on Monday at 15:00 with a cooldown
// of 3 hours, the place opens on Tuesday at 03:00.
DateTime EventStagePoint::GetCooldownTime(DateTime saved, TimeSpan, TimeSpan cooldown) { return saved.Date() + CooldownTimeSpan + cooldown; }

void EventStagePoint::SetState(int state)
{
    _currentState = state;
    CommonStagePoint::SetState(CalcState(state));
    ReadRecord();
}
int EventStagePoint::CalcState(int state)
{
    if (!_timerRoutine.IsRunning())
    {
        AddStateIfTimerNotNeeded(state);
        return state;
    }
    // Only an open place has exactly this length. A closed one counts from _savedTime to closeAt,
    // which is longer, since closeAt lies after now, and now is at or past _savedTime +
    // Duration().
    if (_timerDuration == Duration())
        return state | State::NeedTimerActive;
    // When the place has closed, the player may stay there, but can't enter it any more.
    if (state & State::OnStay)
        state = (state & ~(State::OnStay | State::NeedTimerLocked)) | State::OnOut;
    else
        state |= State::Locked;
    return (state & ~State::NeedTimerActive) | State::NeedTimerLocked;
}

void EventStagePoint::ReadRecord()
{
    if (std::optional<save::LocationDataRecord> record = Record())
        ReadLocationTime(record->CreationTime);
}
void EventStagePoint::ReadLocationTime(DateTime creationTime)
{
    DateTime now = GetTimeNow();
    // Only an earlier date replaces the one in hand, so a later record can't prolong the open
    // time.
    if (_savedTime == DateTime::Min() || creationTime < _savedTime)
        _savedTime = creationTime;
    DateTime closeAt = GetCooldownTime(_savedTime, Duration(), TimeSpan::FromHours(SettingsAs<EventStageSettings>().refreshTime));
    // With a date of Monday 15:00, 2 hours open and a refreshTime of 0, the place is open at 16:00
    // with a timer of 2 hours, and closed at 18:00 with one of 9 hours, up to midnight. From
    // midnight on neither holds, and the visit count is deleted. Where both hold, opened wins.
    bool opened = _savedTime + Duration() > now, closed = closeAt > now && closeAt > _savedTime;
    if (opened || closed)
    {
        // Has to come first: it ends the former countdown and clears the two fields that are set
        // next.
        StopTimer();
        _timerDuration = opened ? Duration() : closeAt - _savedTime;
        isTimerSeen = IsNeedUpdateTimer(opened, closed);
        // A countdown that is over at once has already gone through TimerComplete, which may have
        // stored the timer of the next phase; the finished handle mustn't overwrite it.
        if (RoutineHandle started = Start(CountDown(_savedTime + _timerDuration)); started.IsRunning())
            _timerRoutine = started;
    }
    else
        Player().Delete(PointCountKey());
    if (!opened)
        OnClosed();
    // The base class is called directly, as SetState of this class would read the record again and
    // never end.
    CommonStagePoint::SetState(CalcState(_currentState));
}

Routine EventStagePoint::CountDown(DateTime end)
{
    for (DateTime now = GetTimeNow(); now < end; now = GetTimeNow())
    {
        if (isTimerSeen)
            TimerUpdate(end - now);
        co_await FixedStep();
    }
    // Cleared before TimerComplete, whose ReadRecord may call StopTimer and start the next timer;
    // otherwise StopTimer would act on the routine that is just running.
    _timerRoutine = {};
    TimerComplete();
}
void EventStagePoint::StopTimer()
{
    _timerRoutine.Stop();
    _timerRoutine = {};
    isTimerSeen = false;
    _timerDuration = {};
}
void EventStagePoint::TimerUpdate(TimeSpan rest) { EventControls().SetEventTimer(rest); }
void EventStagePoint::TimerComplete()
{
    isTimerSeen = false;
    _timerDuration = {};
    TimerUpdate({});
    ReadRecord();
}

// ---------------------------------------------------------------- TemporaryEventStagePoint

DateTime TemporaryEventStagePoint::GetTimeNow() const { return The<TimeManager>().Time(true); }
DateTime TemporaryEventStagePoint::GetCooldownTime(DateTime saved, TimeSpan duration, TimeSpan)
{
    // Counts from the closing and not from midnight: created at 10:00, with 2 hours open and a
    // cooldownTime of 3600, it gives 13:00.
    return saved + duration + TimeSpan::FromSeconds(SettingsAs<TemporaryEventStageSettings>().cooldownTime);
}
void TemporaryEventStagePoint::OnEnterClick(BaseStagePoint& point)
{
    ReadCreateTime();
    _onEnterClick(point);
}

void TemporaryEventStagePoint::Show(Ref<MapPointManager> pointManager, const BaseStageSettings::Entry* entry)
{
    EventControls().SetEventTimer({});
    EventStagePoint::Show(pointManager, entry);
    // A new event gets its record and spot first, then the place is put there, and SetState starts
    // the timer from that record.
    TryOpenEvent();
    ChooseEventPosition();
    SetState(_currentState);
}
void TemporaryEventStagePoint::Hide()
{
    _visibleOnMap = false;
    _dataRecord.reset();
    EventStagePoint::Hide();
}
void TemporaryEventStagePoint::SetState(int state)
{
    _currentState = state;
    // Comes first, so that the timer already runs when CalcState looks at it; without one, Locked
    // would be added.
    ReadRecord();
    EventStagePoint::SetState(CalcState(state));
}
// Once visible, the place stays visible until the map is left.
void TemporaryEventStagePoint::UpdateObjectsDisplay(int state)
{
    const bool wasVisible = _visibleOnMap;
    _visibleOnMap = _visibleOnMap || state & (State::OnStay | State::OnOut) || State::IsUnlocked(state);
    if (_visibleOnMap && !wasVisible)
        ChooseEventPosition();
    objLocked->SetActive(false);
    objUnlocked->SetActive(_visibleOnMap);
    ControlsBase().Object().SetActive(_visibleOnMap);
}

// What the player has lost there is sent to him, since the place will come back new.
void TemporaryEventStagePoint::OnClosed()
{
    if (PlayerCorp::LiesIn(_settings->stageId))
        PlayerCorp::SendByMail();
}
void TemporaryEventStagePoint::TryOpenEvent()
{
    if (The<player::PlayerManager>().LevelAttribute().CurrentValue() < _settings->level || core::Game().Runner->IsStageLoadedAfterStart())
        return;
    if (std::optional<save::LocationDataRecord> record = Record())
    {
        if (The<save::Whereabouts>().Place() == _settings->stageId)
            return;
        DateTime now = GetTimeNow();
        // With 2 hours open and 1 of cooldown, a place created at 10:00 has its spot reset when
        // the map is opened after 12:00, but a new event comes only after 13:00.
        if (record->CreationTime + Duration() < now)
            PointManager->ResetLocationPos(randomEventPoints, *this);
        if (GetCooldownTime(record->CreationTime, Duration(), {}) >= now)
            return;
    }
    OpenEvent();
}
void TemporaryEventStagePoint::OpenEvent()
{
    PointManager->ResetLocationPos(randomEventPoints, *this);
    Ref<MapPoint> position = PointManager->GetEmptyPoint(randomEventPoints, *this);
    // Nothing has been deleted yet, so when no spot is empty the old record stays, and the next
    // Show can try again.
    if (!position)
        return;
    int id = int(_settings->stageDbId);
    services::AnalyticsHelper::Map::map_generate_location_event(NameOf(_settings->stageDbId), ToText(The<player::PlayerManager>().LevelAttribute().CurrentValue()), "none");
    OnClosed();
    LocationsDbHelper::DeleteDataRecord(id);
    _dataRecord = LocationsDbHelper::CreateDataRecord(id);
    // Set directly, since ReadLocationTime ignores a date later than the one it holds.
    _savedTime = _dataRecord->CreationTime;
    MapPointManager::SetPoint(*this, *position);
    PointManager->SetLocation(*position, id);
}
// Puts the place on its spot, also when it has gone: the player may be on his way from there. A visible one gets a spot, if it has none yet.
void TemporaryEventStagePoint::ChooseEventPosition()
{
    Ref<MapPoint> position = MapPointManager::FindPoint(randomEventPoints, *this);
    if (!position && _visibleOnMap && (position = PointManager->GetEmptyPoint(randomEventPoints, *this)))
        PointManager->SetLocation(*position, int(_settings->stageDbId));
    if (!position)
        return;
    MapPointManager::SetPoint(*this, *position);
    Rect& rect = *Part<Rect>(Object());
    rect.Canvas()->Prepare();                            // the map may have no layout yet
    Area place = Part<Rect>(position.Object())->Box(), own = rect.Box();
    // Takes only the corner of the spot and keeps the place's own size.
    rect.PlaceAt({place.x, place.y, own.width, own.height});
}

}
