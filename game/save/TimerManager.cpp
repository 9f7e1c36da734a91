/*
 * Keeps timers in memory by name, and their start times in TimerDb. CreateTimer adds a record,
 * OnChange updates it when a timer reports a change, and a completed timer is removed together
 * with its record. The time provider must be fetched before Load, since each timer receives it
 * when it is made.
 */
#include "game/save/TimerManager.h"
#include "game/core/Dependency.h"
#include "game/save/tables/TimerDb.h"

namespace save {

using namespace core;

void TimerManager::Initialize(Handler<> onInitialize)
{
    _timeProvider = Dependency::Get<ITimeManager>();
    Load();
    onInitialize();
}
void TimerManager::Load()
{
    TimerDb::GetRecords([this](const std::string& name, int64_t startTime) {
        // A timer that is in memory already isn't replaced by its record.
        if (!HasTimer(name))
            Add(name, DateTime::FromBinary(startTime));
    });
}

Timer& TimerManager::Add(const std::string& name, DateTime startTime)
{
    return *(_timers[name] = std::make_shared<Timer>(_timeProvider, name, startTime, Handler<ChangeTypes, Timer&>(this, &TimerManager::OnChange)));
}
Ref<ITimer> TimerManager::CreateTimer(const std::string& name)
{
    if (HasTimer(name))
        throw std::invalid_argument("there is a timer \"" + name + "\" already");
    Timer& timer = Add(name, {});
    TimerDb::AddRecord(name, 0);
    OnCreateTimer.Raise(name);
    return timer;
}
Ref<ITimer> TimerManager::GetTimer(const std::string& name)
{
    auto found = _timers.find(name);
    return found == _timers.end() ? nullptr : found->second.get();
}

void TimerManager::RemoveTimer(const std::string& name)
{
    auto found = _timers.find(name);
    if (found == _timers.end())
        return;
    std::string removed = name; // `name` may belong to the timer, and end with it
    Retire(std::move(found->second));
    _timers.erase(found);
    TimerDb::DeleteRecord(removed);
    OnDeleteTimer.Raise(removed);
}
void TimerManager::Clear()
{
    // The map is emptied before the timers are retired. Their records aren't deleted here: Load
    // makes new timers from those that the save has now.
    for (auto& [name, timer] : std::exchange(_timers, {}))
        Retire(std::move(timer));
    Load();
}
void TimerManager::Retire(std::shared_ptr<Timer> timer)
{
    timer->Drop();
    timer->Dispose();
    Post([timer] {}); // keeps the timer alive until it has finished its tick
}

void TimerManager::OnChange(ChangeTypes change, Timer& timer)
{
    if (change == ChangeTypes::Complete)
        RemoveTimer(timer.Name());
    else
        TimerDb::UpdateRecord(timer.Name(), timer.StartTime().ToBinary());
}

}
