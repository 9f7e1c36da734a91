/*
 * Shows a timer that it finds by the name in its config, and can start or complete it. Running
 * looks the timer up anew each time, while shownTimer remembers the one whose ticks reach the
 * label, and Listen is the one place that changes it. Show has to come before Subscribe, as
 * without a config no timer is found.
 */
#include "game/debug/cells/TimerDebugCell.h"

namespace debug {

COMPONENT(TimerDebugCell, labelUpdateTime, labelCurrentTime, slider, btnRun, btnBreak)

static std::string AsText(TimeSpan time) { return Format("{0:d2}:{1:d2}:{2:d2}:{3:d2}", time.Days(), time.Hours(), time.Minutes(), time.Seconds()); }

void TimerDebugCell::Subscribe(SetClick onSetClick)
{
    BaseDebug::Subscribe(onSetClick);
    btnRun->Subscribe({this, &TimerDebugCell::Run});
    btnBreak->Subscribe({this, &TimerDebugCell::Break});
    slider->OnChange.Add(this, &TimerDebugCell::OnValueChange);
    Listen(Running());
}
void TimerDebugCell::Unsubscribe()
{
    BaseDebug::Unsubscribe();
    btnRun->UnsubscribeAll();
    btnBreak->UnsubscribeAll();
    slider->OnChange.RemoveAll();
    Listen(nullptr);
    // Asks Running, which needs the config, so this has to happen before Hide.
    if (!Running())
        labelUpdateTime->SetText(AsText({}));
}
void TimerDebugCell::Show(std::shared_ptr<BaseDebugCellConfig> shown)
{
    BaseDebug::Show(shown);
    std::shared_ptr config = Config();
    Ref<core::ITimer> timer = Running();
    // Without a running timer the slider stands at its maximum. With MaxSeconds 3600 the labels
    // then read 00:01:00:00 for the slider and 00:00:00:00 for the time left.
    TimeSpan rest = timer ? timer->LoopRest() : TimeSpan::FromSeconds(config->MaxSeconds);
    slider->SetQuietly(float(rest.TotalSeconds()), float(config->MinSeconds), float(config->MaxSeconds));
    labelCurrentTime->SetText(AsText(rest));
    labelUpdateTime->SetText(AsText(timer ? rest : TimeSpan()));
}
void TimerDebugCell::Hide()
{
    // Does nothing after Unsubscribe, which has already cleared shownTimer.
    Listen(nullptr);
    BaseDebug::Hide();
}

Ref<core::ITimer> TimerDebugCell::Running() const
{
    Ref<core::ITimer> timer = _config ? The<core::ITimerManager>().GetTimer(Config()->TimerConst) : nullptr;
    // A timer with negative progress exists but counts as not running.
    return timer && timer->Progress() >= 0 ? timer : nullptr;
}
void TimerDebugCell::Listen(Ref<core::ITimer> timer)
{
    // The former timer is left first, so ticks of two timers never mix in the label, and listening
    // twice to the same one doesn't double them.
    if (shownTimer)
        shownTimer->Unsubscribe({this, &TimerDebugCell::OnTick}, {}, {});
    shownTimer = timer;
    if (shownTimer)
        shownTimer->Subscribe({this, &TimerDebugCell::OnTick}, {}, {});
}
void TimerDebugCell::OnTick(TimeSpan rest, float) { labelUpdateTime->SetText(AsText(rest)); }
void TimerDebugCell::OnValueChange(float seconds) { labelCurrentTime->SetText(AsText(TimeSpan::FromSeconds(seconds))); }

void TimerDebugCell::Run()
{
    std::shared_ptr config = Config();
    if (!config)
        return;
    if (!Running())
        config->OnStart();
    // Looked up without Running, since a timer that OnStart just created may not have any progress
    // yet. `_config` is checked again because OnStart may have hidden the row; the local pointer
    // still holds the config.
    Ref<core::ITimer> timer = _config ? The<core::ITimerManager>().GetTimer(config->TimerConst) : nullptr;
    if (!timer)
        return;
    // Starts one loop from now on, as long as the timer's loops already were.
    timer->Setup({.startTime = DeviceTime(), .force = true, .loops = 1, .local = true, .loopSpan = timer->LoopSpan()});
    Listen(timer);
}
void TimerDebugCell::Break()
{
    Ref<core::ITimer> timer = Running();
    if (!timer)
        return;
    labelUpdateTime->SetText(AsText({}));
    timer->Complete(1);
}

}
