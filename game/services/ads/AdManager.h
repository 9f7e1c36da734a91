#pragma once
#include "game/core/IInitializable.h"
#include "game/core/timers/ITimerManager.h"
#include "game/services/AdPlacement.h"
#include "game/services/ads/Advertise.h"
#include <map>

namespace config { struct Placement; }

namespace services {

// How many views of this period are used up, for each placement; kept in the save.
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

// One of them, with so many views in a period, which begins with the first.
class Placement : public Mortal
{
public:
    // The time left in the period and its share, each second; and its end.
    Event<TimeSpan, float> OnTick;
    Event<> OnComplete;

    Placement(const config::Placement& settings, AdsPlacementDataProvider& dataProvider);
    // What the remote settings say of it.
    const config::Placement& Settings() const { return *settings; }
    bool IsShow() const;
    // Until the period ends; none when it hasn't begun.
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

// Limits and counts what players watch. Whoever offers a reward gives it himself, after a Success.
class AdManager : public Mortal, public core::IInitializable
{
public:
    void Initialize(Handler<> onInitialize) override;
    // Another save lies there now.
    void ReadPlacements();
    // None when the remote settings don't know it.
    Ref<Placement> GetPlacement(AdPlacement id) const;
    bool IsShow(AdPlacement id) const;
    void Show(AdPlacement id, Handler<Result> onShow);

private:
    std::unique_ptr<AdsPlacementDataProvider> _dataProvider;
    std::map<int, std::unique_ptr<Placement>> _placements;
};

}
