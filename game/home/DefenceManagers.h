// Stands ready: nothing in the game uses it yet.
#pragma once
#include "game/core/timers/ITimerManager.h"

namespace home {

// Decides whether the player can end the day, or the night, at his bed.
struct IBunkerDefenceManager
{
    virtual ~IBunkerDefenceManager() = default;
    virtual bool CanStartFinish() const = 0;
    virtual bool CanSelectBed() const = 0;
    virtual void Reset() = 0;
    virtual void Clear() = 0;
};

class BunkerDefenceManagerBase : public Mortal, public IBunkerDefenceManager
{
public:
    // Raised with CanStartFinish each time when that may have changed.
    Event<bool> CanInteractBedEvent;

    bool CanSelectBed() const override { return !IsNight() || IsDefenceComplete(); }
    virtual bool IsDefenceComplete() const { return _isDefenceComplete; }
    virtual void SetIsDefenceComplete(bool value);
    virtual bool IsNight() const;
    virtual void PlayerDataUpdated() { CanInteractBedEvent.Raise(CanStartFinish()); }
    virtual void OnDefenceStarted() { Reset(); }
    void Clear() override {}

private:
    bool _isDefenceComplete = false;
};

// The day can be ended when the level's experience is full.
class NormalDefenceManager : public BunkerDefenceManagerBase
{
public:
    bool CanStartFinish() const override;
    void Reset() override {}
};
// For players of the highest level: the day can be ended after some time.
class LevelCapDefenceManager : public BunkerDefenceManagerBase
{
public:
    LevelCapDefenceManager() { StartDefenceTimer(); }
    bool CanStartFinish() const override { return IsNight() ? IsDefenceComplete() : IsTimerFinished(); }
    void Reset() override;
    void Clear() override;

private:
    static bool IsTimerFinished();
    void StartDefenceTimer();
    void OnTimerComplete();
};

}
