#pragma once
#include "engine/frame/Routine.h"
#include "game/save/tables/LocationAge.h"
#include "game/windows/map/MapPointManager.h"
#include "game/windows/map/StagePoints.h"

namespace windows {

class EventStageControls;

// A place that closes some time after somebody has been there, and opens again the next day. Only a server's time counts.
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
    // When it opens again.
    virtual DateTime GetCooldownTime(DateTime saved, TimeSpan duration, TimeSpan cooldown);
    virtual bool IsNeedUpdateTimer(bool /*opened*/, bool /*closed*/) { return true; }
    virtual void OnClosed() {}
    virtual DateTime GetTimeNow();
    // Since when it exists can't be later than this.
    virtual DateTime LatestDate();

    int CalcState(int state);
    // What the save tells of it, if anything.
    void ReadRecord();
    virtual std::optional<save::LocationDataRecord> Record() { return save::FindLocation(int(_settings->stageDbId), LatestDate()); }
    void ReadLocationTime(DateTime creationTime);
    void ReadCreateTime();
    EventStageControls& EventControls() const;
    TimeSpan Duration() const;

    OnClick _onTransferClick, _onRunClick, _onEnterClick, _onLockClick;
    DateTime _savedTime;                                 // since when it exists; the smallest date: nobody has been there

private:
    bool HasServerTime() const;
    void WithServerTime(const OnClick& handler, BaseStagePoint& point);
    Routine CountDown(DateTime end);
    void StopTimer();
    void TimerUpdate(TimeSpan rest);
    void TimerComplete();

    RoutineHandle _timerRoutine;
    bool isTimerSeen = false;
    TimeSpan _timerDuration;                             // of what is counted down now
    DateTime _createTime;                                // as it was when the player went in
    int _currentState = 0;
};

// A place that passes: it stands on one of several spots for some hours, is gone, and comes back elsewhere, all new. The device's time counts.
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
    DateTime GetTimeNow() override;
    DateTime LatestDate() override { return GetTimeNow(); }
    // The save still tells of the last one in the frame in which it opens.
    std::optional<save::LocationDataRecord> Record() override { return _dataRecord ? _dataRecord : EventStagePoint::Record(); }
    void OnClosed() override;

private:
    void TryOpenEvent();
    void OpenEvent();
    void ChooseEventPosition();

    MapPointManager::MapPoints randomEventPoints;        // where it may stand
    bool _visibleOnMap = false;
    std::optional<save::LocationDataRecord> _dataRecord; // when it came during this visit of the map
    int _currentState = 0;
};

}
