/*
 * Holds the energy panel's view and controller, and a helper that turns the energy into text with
 * an upper limit. The view only passes calls on to its widgets; the controller decides what to
 * write, and picks its timer out by name when timers are added or removed.
 */
#pragma once
#include "engine/canvas/widgets/Gauge.h"
#include "engine/canvas/widgets/Label.h"
#include "game/core/timers/ITimerManager.h"
#include "game/ui/widgets/SimpleButton.h"
#include "game/ui/windowing/InterfaceController.h"

namespace windows {

struct UIOutputValues
{
    static constexpr int MAX_OUTPUT_ENERGY = 999;                // more is shown as "999+"
    static std::string GetEnergy();
};

class EnergyPanelView : public ui::InterfaceComponent
{
public:
    void Subscribe(Handler<> onEnergyClick) { btnEnergy->Subscribe(onEnergyClick); }
    void Unsubscribe() override { btnEnergy->UnsubscribeAll(); }
    void SetText(const std::string& text) { labelEnergy->SetText(text); }
    void FillProgress(float value) { imageFill->SetFill(value); }
    // Nothing to undo here: the button's handlers are the only ones the view sets, and Unsubscribe
    // removes them.
    void Hide() override {}
    void Release() override {}

    Ref<Label> labelEnergy;
    Ref<Gauge> imageFill;
    Ref<ui::SimpleButton> btnEnergy;
};

// The player's energy. When he has none, shows the time until he gets some.
class EnergyPanelController : public ui::InterfaceController<EnergyPanelView>
{
public:
    void Open() {}
    void Show() override;
    void Subscribe() override;
    void Hide() override;

private:
    void ReadTimer();
    void ClearTimer();
    void OnTimerAdded(const std::string& timerName);
    void OnTimerRemoved(const std::string& timerName);
    void OnEnergyTimerUpdate(TimeSpan time, float value);
    void OnEnergyTimerComplete();
    void OnPlayerPropertyChange() { OnEnergyTimerComplete(); }
    void OnEnergyClick();

    // Null while there is no energy timer and after Hide; a timer held here is one the panel is
    // subscribed to.
    Ref<core::ITimer> _energyTimer;
};

}
