/*
 * Owns the game's timers and hands out references to them by name, while private methods load
 * them, follow their changes and retire them.
 */
#pragma once
#include "game/core/IInitializable.h"
#include "game/core/timers/Timer.h"

namespace save {

// The game's timers. The save stores when they were started.
class TimerManager : public Mortal, public core::IInitializable, public core::ITimerManager
{
public:
    void Initialize(Handler<> onInitialize) override;

    Ref<core::ITimer> GetOrCreateTimer(const std::string& name) override { return HasTimer(name) ? GetTimer(name) : CreateTimer(name); }
    // Throws std::invalid_argument when the name is taken.
    Ref<core::ITimer> CreateTimer(const std::string& name) override;
    // Null when there is no such timer.
    Ref<core::ITimer> GetTimer(const std::string& name) override;
    void RemoveTimer(const std::string& name) override;
    bool HasTimer(const std::string& name) const override { return _timers.contains(name); }
    void Clear() override;

private:
    core::Timer& Add(const std::string& name, DateTime startTime);
    void Load();
    void OnChange(core::ChangeTypes change, core::Timer& timer);
    void Retire(std::shared_ptr<core::Timer> timer);

    // Shared, so that Retire can keep a timer alive for a while after it has left the map.
    std::unordered_map<std::string, std::shared_ptr<core::Timer>> _timers;
    Ref<core::ITimeManager> _timeProvider;
};

}
