#pragma once
#include "game/core/IInitializable.h"
#include "game/core/timers/ITimerManager.h"
#include "game/services/AdPlacement.h"
#include "game/services/ads/Advertise.h"
#include <map>

namespace config { struct Placement; }

namespace services {

// Stores how many views of each placement the player has used up in the present period.
class AdsPlacementDataProvider
{
public:
    AdsPlacementDataProvider();
    int Read(int id) const;
    void Save(int id, int count);

private:
    struct AdsPlacementData { int Count = 0; };
    std::map<int, AdsPlacementData> _data;
};

// Something for which videos are watched, with a number of views for each period. A period begins with the first view.
class Placement : public Mortal
{
public:
    // OnTick is raised each second, with the rest of the period and its share of the whole, and OnComplete when the period ends.
    Event<TimeSpan, float> OnTick;
    Event<> OnComplete;

    Placement(const config::Placement& settings, AdsPlacementDataProvider& dataProvider);
    const config::Placement& Settings() const { return *settings; }
    bool IsShow() const;
    // The rest of the period; 0 when none has begun.
    TimeSpan CurrentTime() const { return _resetTimer ? _resetTimer->LoopRest() : TimeSpan(); }
    // Uses up one view.
    void Show();

private:
    std::string AdsTimerName() const;
    void CreateTimer();
    void OnTimerTick(TimeSpan rest, float progress) { OnTick.Raise(rest, progress); }
    void OnLoopComplete(int);

    std::shared_ptr<const config::Placement> settings;
    AdsPlacementDataProvider& _dataProvider;
    int _shows = 0;
    Ref<core::ITimer> _resetTimer;
};

// Shows videos for rewards, limits their number, and counts them. The caller gives the reward, when the result is Success.
class AdManager : public Mortal, public core::IInitializable
{
public:
    void Initialize(Handler<> onInitialize) override;
    // Reads the placements anew, because another save has taken the place of the former one.
    void ReadPlacements();
    // None when the remote settings don't have it.
    Ref<Placement> GetPlacement(AdPlacement id) const;
    bool IsShow(AdPlacement id) const;
    void Show(AdPlacement id, Handler<Result> onShow);

private:
    std::unique_ptr<AdsPlacementDataProvider> _dataProvider;
    std::map<int, std::unique_ptr<Placement>> _placements;
};

}
