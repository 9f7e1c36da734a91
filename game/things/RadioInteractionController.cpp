/*
 * Decides from a saved timer and the saved list of messages whether the radio has something to
 * tell, and opens its window when somebody works at it. The timer is shared by name with the code
 * that creates it.
 */
#include "game/things/RadioInteractionController.h"
#include "game/config/remote/RemoteConfig.h"
#include "game/core/Dependency.h"
#include "game/core/settings/Const.h"
#include "game/core/timers/ITimerManager.h"
#include "game/save/PlayerDataDb.h"
#include "game/ui/windowing/WindowsManager.h"

namespace windows { class RadioWindowController; }

namespace things {

using interaction::BaseInteractionInfo;
using interaction::InteractionControllerBase;
using interaction::WorkInteractionInfoElement;

COMPONENT(RadioInteractionController)

static Ref<core::ITimer> PauseTimer() { return The<core::ITimerManager>().GetTimer(RadioInteractionModelElement::RADIO_TIMER_NAME); }

RadioInteractionModelElement::RadioInteractionModelElement()
{
    Ref<core::ITimer> timer = PauseTimer();
    // A pause that is already running is left alone, so it doesn't begin again.
    if (timer && !timer->IsRunning())
        timer->Setup({.local = true, .loopSpan = TimeSpan::FromSeconds(The<config::RemoteConfig>().Radio.Get()->MessageCooldown)});
}
bool RadioInteractionModelElement::IsRadioActive(bool timerActive)
{
    return !timerActive && int(The<save::PlayerDataDb>().GetObject<std::vector<int>>(save::PP::RADIO_MESSAGES_LIST).size()) < core::Const::RADIO_MESSAGES_COUNT;
}
// A timer that doesn't exist counts as not running, so the radio can be active before the first
// pause.
bool RadioInteractionModelElement::IsRadioActive() { return IsRadioActive(PauseTimer() && PauseTimer()->IsRunning()); }

void RadioInteractionController::Interact(BaseInteractionInfo& info)
{
    InteractionControllerBase::Interact(info);
    // Other interactions end with the base class and open no window.
    if (info.HasElement<WorkInteractionInfoElement>())
        ui::WindowsManager::Open<windows::RadioWindowController>();
}

}
