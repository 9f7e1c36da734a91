#pragma once
#include "engine/frame/Routine.h"
#include "game/save/tables/LocationAge.h"
#include "game/windows/map/MapPointManager.h"
#include "game/windows/map/StagePoints.h"

namespace windows {

class EventStageControls;

// A place that closes some time after the player was first there, and opens again on the next day. Uses the time of a server.
class EventStagePoint : public CommonStagePoint
{
public:
    static constexpr TimeSpan CooldownTimeSpan{TimeSpan::TicksPerDay};

    DateTime CloseTime() const override;
    void Hide() override;
    void Subscribe(OnClick onTransferClick, OnClick onRunClick, OnClick onEnterClick, OnClick onLockClick) override;
    void Unsubscribe() override;
    void SetState(int state) override;
    void Refresh() override { SetState(_currentState); }
    float GetPointLife() override;

    virtual void OnTimeSync() { SetState(_currentState); }
    virtual void OnTransferClick(BaseStagePoint& point) { WithServerTime(_onTransferClick, point); }
    virtual void OnRunClick(BaseStagePoint& point) { WithServerTime(_onRunClick, point); }
    virtual void OnEnterClick(BaseStagePoint& point);
    virtual void OnLockClick(BaseStagePoint& point) { WithServerTime(_onLockClick, point); }

protected:
    virtual void AddStateIfTimerNotNeeded(int& /*state*/) {}
    // The time at which the place opens again.
    virtual DateTime GetCooldownTime(DateTime saved, TimeSpan duration, TimeSpan cooldown);
    virtual bool IsNeedUpdateTimer(bool /*opened*/, bool /*closed*/) { return true; }
    virtual void OnClosed() {}
    virtual DateTime GetTimeNow() const;
    // A saved date later than this one is wrong, and is corrected to it.
    virtual DateTime LatestDate();

    int CalcState(int state);
    // Reads from the save since when the place exists, and starts the timer.
    void ReadRecord();
    virtual std::optional<save::LocationDataRecord> Record() { return save::FindLocation(int(_settings->stageDbId), LatestDate()); }
    void ReadLocationTime(DateTime creationTime);
    void ReadCreateTime();
    EventStageControls& EventControls() const;
    TimeSpan Duration() const;

    OnClick _onTransferClick, _onRunClick, _onEnterClick, _onLockClick;
    DateTime _savedTime;                                 // since when the place exists; the smallest date: the player hasn't been there

private:
    bool HasServerTime() const;
    void WithServerTime(const OnClick& handler, BaseStagePoint& point);
    Routine CountDown(DateTime end);
    void StopTimer();
    void TimerUpdate(TimeSpan rest);
    void TimerComplete();

    RoutineHandle _timerRoutine;
    bool isTimerSeen = false;
    TimeSpan _timerDuration;                             // the whole length of what the timer counts down
    DateTime _createTime;                                // since when the place exists; read when the player goes in
    int _currentState = 0;
};

// A place that appears for some hours on one of several spots, disappears, and comes back new on another spot. Uses the time of the device.
class TemporaryEventStagePoint : public EventStagePoint
{
public:
    void Show(Ref<MapPointManager> pointManager, const BaseStageSettings::Entry* entry) override;
    void Hide() override;
    void SetState(int state) override;
    void UpdateObjectsDisplay(int state) override;
    void Refresh() override { SetState(_currentState); }

    void OnTimeSync() override {}
    void OnTransferClick(BaseStagePoint& point) override { _onTransferClick(point); }
    void OnRunClick(BaseStagePoint& point) override { _onRunClick(point); }
    void OnEnterClick(BaseStagePoint& point) override;
    void OnLockClick(BaseStagePoint& point) override { _onLockClick(point); }

protected:
    void AddStateIfTimerNotNeeded(int& state) override { state |= MapPointState::Locked; }
    DateTime GetCooldownTime(DateTime saved, TimeSpan duration, TimeSpan cooldown) override;
    bool IsNeedUpdateTimer(bool opened, bool /*closed*/) override { return opened; }
    DateTime GetTimeNow() const override;
    DateTime LatestDate() override { return GetTimeNow(); }
    // Until the map is left, the save may still have the record of the former place.
    std::optional<save::LocationDataRecord> Record() override { return _dataRecord ? _dataRecord : EventStagePoint::Record(); }
    void OnClosed() override;

private:
    void TryOpenEvent();
    void OpenEvent();
    void ChooseEventPosition();

    MapPointManager::MapPoints randomEventPoints;        // the spots where it can appear
    bool _visibleOnMap = false;
    std::optional<save::LocationDataRecord> _dataRecord; // the record of a place that appeared when the map was opened
    int _currentState = 0;
};

}
