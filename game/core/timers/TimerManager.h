/*
 * Declares the manager that holds timers by name, with one shared Timer for each name in the map.
 * Lookups and creation both go through that map.
 */
#pragma once
#include "game/core/IInitializable.h"
#include "game/core/timers/Timer.h"

namespace core {

// Keeps each timer's start in the save.
class TimerManager : public Mortal, public IInitializable, public ITimerManager
{
public:
    void Initialize(Handler<> onInitialize) override;

    // Looks in the map first, because CreateTimer throws for a name that is taken.
    Ref<ITimer> GetOrCreateTimer(const std::string& name) override { return HasTimer(name) ? GetTimer(name) : CreateTimer(name); }
    Ref<ITimer> CreateTimer(const std::string& name) override;
    Ref<ITimer> GetTimer(const std::string& name) override;
    void RemoveTimer(const std::string& name) override;
    bool HasTimer(const std::string& name) const override { return _timers.contains(name); }
    void Clear() override;

private:
    Timer& Add(const std::string& name, DateTime startTime);
    void Load();
    // Has the form of the handler that Timer's constructor takes. A Timer calls that handler
    // before it raises its own events.
    void OnChange(ChangeTypes change, Timer& timer);
    void Retire(std::shared_ptr<Timer> timer);

    std::unordered_map<std::string, std::shared_ptr<Timer>> _timers;
    Ref<ITimeManager> _timeProvider;
};

}
