/*
 * Shows the player's energy as a number and a bar, or the time left on the energy timer while he
 * has none. Between Show and Hide it listens to the player's properties and to the timer manager,
 * since the timer can be created and removed in that time. ReadTimer and ClearTimer keep
 * _energyTimer and its subscription in step.
 */
#include "game/windows/panels/EnergyPanelController.h"
#include "game/core/settings/Const.h"
#include "game/player/PlayerManager.h"
#include "game/ui/languages/Countdown.h"
#include "game/windows/shop/ShopWindowController.h"

namespace windows {

using ui::Countdown;
using ui::InterfaceController;

COMPONENT(EnergyPanelView, labelEnergy, imageFill, btnEnergy)
COMPONENT(EnergyPanelController, view)

static core::ITimerManager& Timers() { return The<core::ITimerManager>(); }
static player::PlayerManager& Player() { return The<player::PlayerManager>(); }

std::string UIOutputValues::GetEnergy()
{
    // The limit itself is still shown in full: 999 gives "999", and 1000 gives "999+".
    int energy = Player().EnergyAttribute().CurrentValue();
    return energy > MAX_OUTPUT_ENERGY ? Format("{0}+", MAX_OUTPUT_ENERGY) : ToText(energy);
}

void EnergyPanelController::Show()
{
    Timers().OnCreateTimer.Add(this, &EnergyPanelController::OnTimerAdded);
    Timers().OnDeleteTimer.Add(this, &EnergyPanelController::OnTimerRemoved);
    Player().PlayerPropertyChangedEvent.Add(this, &EnergyPanelController::OnPlayerPropertyChange);
    ReadTimer();
    OnEnergyTimerComplete();
}
void EnergyPanelController::Subscribe() { view->Subscribe({this, &EnergyPanelController::OnEnergyClick}); }
void EnergyPanelController::Hide()
{
    InterfaceController::Hide();
    Timers().OnCreateTimer.Remove(this, &EnergyPanelController::OnTimerAdded);
    Timers().OnDeleteTimer.Remove(this, &EnergyPanelController::OnTimerRemoved);
    Player().PlayerPropertyChangedEvent.Remove(this, &EnergyPanelController::OnPlayerPropertyChange);
    ClearTimer();
}

// ---- the timer that brings energy back
void EnergyPanelController::ReadTimer()
{
    // Drops the timer held so far, so that a second call does not leave it subscribed. If no
    // energy timer exists now, OnTimerAdded comes back here when one is created.
    ClearTimer();
    _energyTimer = Timers().GetTimer(core::Const::ENERGY_TIMER_NAME);
    if (_energyTimer)
        _energyTimer->Subscribe({this, &EnergyPanelController::OnEnergyTimerUpdate}, {}, {this, &EnergyPanelController::OnEnergyTimerComplete});
}
void EnergyPanelController::ClearTimer()
{
    if (_energyTimer)
        _energyTimer->Unsubscribe({this, &EnergyPanelController::OnEnergyTimerUpdate}, {}, {this, &EnergyPanelController::OnEnergyTimerComplete});
    _energyTimer = nullptr;
}
void EnergyPanelController::OnTimerAdded(const std::string& timerName)
{
    if (timerName == core::Const::ENERGY_TIMER_NAME)
        ReadTimer();
}
void EnergyPanelController::OnTimerRemoved(const std::string& timerName)
{
    if (timerName == core::Const::ENERGY_TIMER_NAME)
        ClearTimer();
}
void EnergyPanelController::OnEnergyTimerUpdate(TimeSpan time, float)
{
    // The countdown replaces the number only at zero energy. With 5 left, the updates write
    // nothing and the number stays.
    if (Countdown left(time); Player().EnergyAttribute().CurrentValue() == 0)
        view->SetText(Format("{0}:{1}", left.minutes, left.seconds));
}
void EnergyPanelController::OnEnergyTimerComplete()
{
    // Runs for property changes too. At zero energy it writes "0", which the next timer update
    // replaces with the countdown.
    view->SetText(UIOutputValues::GetEnergy());
    view->FillProgress(Player().EnergyAttribute().NormalizedValue());
}

void EnergyPanelController::OnEnergyClick()
{
    ShopWindowController::OpenOn(ShopPanel::Resources);
}

}
