/*
 * Lets a tester shift or remove the timer by which a trolley fills up. CreateTrolleySettings picks
 * the rows by state: labels when the container is missing, full or without a running timer,
 * otherwise two sliders and a button. The sliders store no time of their own; their handlers work
 * out a new start for the timer and pass it to StartAt. RefreshView then makes the rows again from
 * the timer's new state.
 */
#include "game/debug/panels/GameObjectsPanel.h"
#include "game/config/remote/RemoteConfig.h"
#include "game/core/timers/ITimerManager.h"
#include "game/core/times/TimeManager.h"
#include "game/player/PlayerManager.h"
#include "game/player/containers/IItemsRepository.h"
#include "game/player/inventory/Inventory.h"
#include "game/save/PP.h"

namespace debug {

COMPONENT(GameObjectsPanelView)

using core::ITimerManager;

void GameObjectsPanelView::Open(Ref<BasePanelConfigurator> configurator, const CellTemplates& cellTemplates)
{
    BaseDebugPanel::Open(configurator, cellTemplates);
    // RefreshView can be set after the rows were made, because the handlers read it from the
    // configurator when they run.
    if (auto* trolley = dynamic_cast<GameObjectsPanelConfigurator*>(configurator.Get()))
        trolley->RefreshView = {this, &GameObjectsPanelView::Refresh};
}

static std::shared_ptr<const config::TrolleyModel> Rules() { return The<config::RemoteConfig>().Trolley.Get(); }
static TimeSpan Period() { return TimeSpan::FromMinutes(Rules()->TimeInMinutesToGenerateResource); }
static DateTime Now() { return The<core::TimeManager>().Time(false); }
// Lookup, restart and removal must all use this name to reach the same timer.
static std::string TimerName(const char* trolley) { return Format(save::PP::REFILLABLE_LOOT_TIMER, trolley); }

BasePanelConfigurator::Configs GameObjectsPanelConfigurator::CreateTrolleySettings()
{
    Ref<player::ContainerModel> trolley = The<player::PlayerManager>().Inventory().PermanentRepository().GetContainer<player::ContainerModel>(Guid::Parse(TROLLEY_UUID));
    if (!trolley)
        return Rows(LabelDebugConfig("Необходимо посетить локацию с вагонеткой для инициализации"));
    int items = 0;
    for (const player::ItemPtr& item : trolley->GetItems())
        items += item->Amount();
    Ref<core::ITimer> timer = The<ITimerManager>().GetTimer(TimerName(TROLLEY_UUID));
    int most = Rules()->MaxResourceCount;
    if (timer && items >= most)                                  // the timer of a full trolley doesn't run
        return Rows(LabelDebugConfig("Вагонетка переполнена - таймер отключён"));
    if (!timer || !timer->IsRunning())
        return Rows(LabelDebugConfig("Для запуска и работы с таймером необходимо:"), LabelDebugConfig("- Один раз открыть вагонетку;"),
                    LabelDebugConfig("- Находиться на локации с вагонеткой."));

    // `passed` counts from the start of the timer, over all its loops. With a period of 10 and a
    // start 35 minutes ago, the generations slider shows 35 / 10 = 3.
    int period = Rules()->TimeInMinutesToGenerateResource, passed = int((Now() - timer->StartTime()).TotalMinutes());
    // With less than a second left, the slider shows a whole period instead of 0.
    int left = timer->LoopRest().TotalSeconds() >= 1 ? int(timer->LoopRest().TotalMinutes()) : period;
    // A period of 0 gives 0 generations, which avoids a division by zero.
    return Rows(SliderDebugConfig("Время (мин)", CellTypes::SliderInt, 1, period, left, 1, {this, &GameObjectsPanelConfigurator::SetMinutesLeft}),
                SliderDebugConfig("Кол-во генераций", CellTypes::SliderInt, 0, most, period ? passed / period : 0, 1, {this, &GameObjectsPanelConfigurator::SetGenerations}),
                ButtonDebugConfig("Остановить генерацию ресурсов", {this, &GameObjectsPanelConfigurator::StopGenerating}));
}

void GameObjectsPanelConfigurator::SetMinutesLeft(int minutes)
{
    // With 7 minutes left and 3 wanted, the start moves 4 minutes back, so the loop ends that much
    // sooner.
    if (Ref<core::ITimer> timer = The<ITimerManager>().GetTimer(TimerName(TROLLEY_UUID)))
        StartAt(timer->StartTime() - (timer->LoopRest() - TimeSpan::FromMinutes(minutes)));
}
// With a period of 10, a count of 3 puts the start 30 minutes ago, which the slider reads back as
// 3. The progress within the current loop is lost.
void GameObjectsPanelConfigurator::SetGenerations(int count) { StartAt(Now() - Period() * count); }
void GameObjectsPanelConfigurator::StartAt(DateTime start)
{
    if (Ref<core::ITimer> timer = The<ITimerManager>().GetTimer(TimerName(TROLLEY_UUID)))
        timer->Setup({.startTime = start, .force = true, .loops = -1, .loopSpan = Period()});
    RefreshView();
}
void GameObjectsPanelConfigurator::StopGenerating()
{
    The<ITimerManager>().RemoveTimer(TimerName(TROLLEY_UUID));
    RefreshView();
}

}
