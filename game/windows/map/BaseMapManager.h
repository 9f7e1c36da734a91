#pragma once
#include "game/core/timers/ITimerManager.h"
#include "game/windows/map/StagePoints.h"

namespace windows { struct MapWindowSettings; }

namespace windows {

class CatmullPath;
class MapPointManager;
class PlayerTransition;

// Why a place can't be entered.
enum class StageLockReason { NeedLevel, EventReloads, TemporaryEventEnded, CollectableUncompleted, InDeveloping };

// The map between the places: where the player is, and the journey from there. A walk goes on in real time, whether the game runs or not;
// whoever runs counts as arrived. It stands in the player's Whereabouts and in the timer "map_way_et".
class BaseMapManager : public Component
{
public:
    // ---- the map's stage manager calls them in this order
    virtual void Initialize();
    virtual void Show();
    virtual void Subscribe();
    virtual void Unsubscribe();
    virtual void Hide();

    // Takes up the journey that the save tells of.
    virtual void Read();
    virtual void OnDestinationClick() {}
    virtual void OnPlayerClick() {}

    const std::vector<Ref<BaseStagePoint>>& Points() const { return interactPoints; }
    // Says that the player is too tired to run.
    static void ShowNoEnergy();

protected:
    bool IsOnTheWay() const { return _currentPoint != _destinationPoint; }
    // The player stands there, or walks there: its button is the next thing to touch.
    virtual void ShowNext(BaseStagePoint&) {}
    void OnPlayerPropertyChangeEvent();

    std::vector<Ref<BaseStagePoint>> interactPoints;
    Ref<CatmullPath> catmullPath;
    Ref<PlayerTransition> playerTransition;
    Ref<BaseStagePoint> _currentPoint, _destinationPoint;        // the same while the player rests
    std::shared_ptr<MapPointManager> PointManager;
    BaseStagePoint::OnClick OnLocationShowClick;                 // brings a place into view
    std::shared_ptr<MapWindowSettings> _viewConfig;

private:
    // ---- touches
    void OnTransferClick(BaseStagePoint& point);
    void OnRunClick(BaseStagePoint& point);
    void OnEnterClick(BaseStagePoint& point);
    void OnLockClick(BaseStagePoint& point);
    void OnTransferCancel() { _destinationPoint = _currentPoint; }
    void AnnounceLocation();

    // ---- the journey
    void Walk();
    void Run();
    void BuildPath();
    void FollowTimer(TimeSpan length, bool force);
    void LeaveTimer();
    void OnTransferProgress(TimeSpan rest, float progress);
    void OnTransferComplete();
    TimeSpan WalkTime() const;
    Ref<BaseStagePoint> FindPoint(core::StageIDs stage) const;

    Ref<core::ITimer> _transferTimer;
    float _walkToRunPath = 0;                                    // the share that was walked before the player began to run
    int64_t shownSeconds = -1;
};

}
