#include "tests/lives/Clocks.h"
#include "engine/base/Log.h"
#include "engine/frame/Clock.h"
#include "game/core/Dependency.h"
#include "game/core/settings/Const.h"
#include "game/core/timers/ITimerManager.h"
#include "game/home/BunkerManager.h"
#include "game/orders/CollectableManager.h"
#include "game/player/PlayerManager.h"
#include "game/run/GameEngine.h"
#include "game/save/tables/CollectableDb.h"
#include "game/save/tables/TimerDb.h"
#include "game/services/ads/AdManager.h"
#include "game/things/BenchInteractionController.h"
#include "tests/lives/Life.h"

namespace lives {

using core::Const;

static Ref<core::ITimer> Running(const std::string& name)
{
    Ref<core::ITimer> timer = The<core::ITimerManager>().GetTimer(name);
    return timer && timer->IsRunning() ? timer : nullptr;
}

// ---- what takes time, and whether it does so without a timer
static bool IsTiredForEver() { return The<player::PlayerManager>().EnergyAttribute().NormalizedValue() < 1 && !Running(Const::ENERGY_TIMER_NAME); }
static bool IsLiftBrokenForEver() { return The<run::GameEngine>().BunkerManager()->IsNeededMoreElevatorHP() && !Running(Const::ELEVATOR_HP_TIMER_NAME); }
static bool DoesBenchRest()
{
    return std::ranges::any_of(FindAll<things::BenchInteractionController>(), [](const auto& bench) { return bench->Queue() && !bench->Queue()->IsQueueComplete() && !bench->Queue()->IsCrafting(); });
}
static bool IsOrderStuck()
{
    bool isStuck = false;
    save::CollectableDb::GetRecords([&](const Guid& uuid, const Guid&, int id, int, int) {
        const Ref<orders::ICollectable> order = The<orders::CollectableManager>().GetCollectable(uuid, id);
        isStuck |= order->GetStatus() == orders::CollectableStatus::Processed && !order->GetProcessTimer();
    });
    return isStuck;
}
static bool AreVideosOver()
{
    for (auto [name, id] : EnumNames<services::AdPlacement>())
        if (Ref<services::Placement> videos = The<services::AdManager>().GetPlacement(id); videos && !videos->IsShow() && videos->CurrentTime() == TimeSpan())
            return true;
    return false;
}
struct Wait { const char* words; bool (*hangs)(); };
static constexpr Wait Waits[] = {
    {"energy doesn't come back", IsTiredForEver},
    {"nobody mends the lift", IsLiftBrokenForEver},
    {"a bench doesn't go on", DoesBenchRest},
    {"the work of an order never ends", IsOrderStuck},
    {"there will never be videos again", AreVideosOver}};

void Clocks::Look()
{
    constexpr double Minute = 60;
    if (UnscaledTime() < looked + Minute || !IsAtEase())
        return;
    looked = UnscaledTime();
    for (const Wait& wait : Waits)
        if (wait.hangs())
            LogError(wait.words);
    std::map<std::string, Hand> now;
    save::TimerDb::GetRecords([&](const std::string& name, int64_t) {
        if (Ref<core::ITimer> timer = Running(name))
            now[name] = {timer->StartTime(), timer->LoopRest()};
    });
    for (const auto& [name, hand] : now)
        if (auto before = seen.find(name); before != seen.end() && before->second.start == hand.start && before->second.rest == hand.rest)
            LogError("the timer \"" + name + "\" stands still");
    seen = std::move(now);
}

}
