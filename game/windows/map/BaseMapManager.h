#pragma once
#include "game/core/timers/ITimerManager.h"
#include "game/windows/map/StagePoints.h"

namespace windows {

class CatmullPath;
class MapPointManager;
class PlayerTransition;
struct MapWindowSettings;

// The reason why a place can't be entered.
enum class StageLockReason { NeedLevel, EventReloads, TemporaryEventEnded, CollectableUncompleted, InDeveloping };

// The map between the places: shows where the player is, and lets him travel. A walk takes real time, also while the game is closed.
// The journey is saved in Whereabouts and in the timer "map_way_et". A run is saved as if the player had arrived.
class BaseMapManager : public Component
{
public:
    // ---- called by MapStageManager in this order; only Initialize is called by MapManagerUI::Show
    virtual void Initialize();
    virtual void Show();
    virtual void Subscribe();
    virtual void Unsubscribe();
    virtual void Hide();

    // Restores the player's place and journey from the save.
    virtual void Read();
    virtual void OnDestinationClick() {}
    virtual void OnPlayerClick() {}

    const std::vector<Ref<BaseStagePoint>>& Points() const { return interactPoints; }
    // Tells the player that he lacks the energy for running, and offers him some.
    static void ShowNoEnergy();

protected:
    bool IsOnTheWay() const { return _currentPoint != _destinationPoint; }
    // Called with the place where the player is, or to which he walks, since its button is what he needs next.
    virtual void ShowNext(BaseStagePoint&) {}
    void OnPlayerPropertyChangeEvent();

    std::vector<Ref<BaseStagePoint>> interactPoints;
    Ref<CatmullPath> catmullPath;
    Ref<PlayerTransition> playerTransition;
    Ref<BaseStagePoint> _currentPoint, _destinationPoint;        // the same place while the player isn't travelling
    std::shared_ptr<MapPointManager> PointManager;
    BaseStagePoint::OnClick OnLocationShowClick;                 // scrolls the map to a place
    std::shared_ptr<MapWindowSettings> _viewConfig;

private:
    // ---- buttons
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
    float _walkToRunPath = 0;                                    // the share of the way that the player had walked when he began to run
    int64_t shownSeconds = -1;
};

}
