#pragma once
#include "engine/canvas/widgets/Slider.h"
#include "game/core/timers/ITimerManager.h"
#include "game/debug/cells/BaseDebug.h"

namespace debug {

// A timer of the ITimerManager: shows the time left, and has one button to restart it and one to complete it.
class TimerDebugCell : public BaseDebugCell<TimerDebugConfig>
{
public:
    void Subscribe(SetClick onSetClick) override;
    void Unsubscribe() override;
    void Show(std::shared_ptr<BaseDebugCellConfig> config) override;
    void Hide() override;

    Ref<Label> labelUpdateTime, labelCurrentTime;                // the time left; the value of the slider
    Ref<Slider> slider;
    Ref<ui::SimpleButton> btnRun, btnBreak;

private:
    // None when the timer isn't running.
    Ref<core::ITimer> Running() const;
    // Shows the time of this timer instead of the former one's.
    void Listen(Ref<core::ITimer> timer);
    void Run();
    void Break();
    void OnValueChange(float seconds);
    void OnTick(TimeSpan rest, float progress);

    Ref<core::ITimer> shownTimer;
};

}
