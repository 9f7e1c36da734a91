#pragma once
#include "engine/canvas/widgets/Slider.h"
#include "game/core/timers/ITimerManager.h"
#include "game/debug/cells/BaseDebug.h"

namespace debug {

// A lasting timer: how long it still runs, a button that starts it anew, and one that ends it.
class TimerDebugCell : public BaseDebugCell<TimerDebugConfig>
{
public:
    void Subscribe(SetClick onSetClick) override;
    void Unsubscribe() override;
    void Show(std::shared_ptr<BaseDebugCellConfig> config) override;
    void Hide() override;

    Ref<Label> labelUpdateTime, labelCurrentTime;                // what is left now; where the slider stands
    Ref<Slider> slider;
    Ref<ui::SimpleButton> btnRun, btnBreak;

private:
    // None when it doesn't run.
    Ref<core::ITimer> Running() const;
    // To one at a time.
    void Listen(Ref<core::ITimer> timer);
    void Run();
    void Break();
    void OnValueChange(float seconds);
    void OnTick(TimeSpan rest, float progress);

    Ref<core::ITimer> heard;
};

}
