#pragma once
#include "game/interaction/InteractionControllerBase.h"
#include "game/interaction/ModelElements.h"
#include "game/save/PP.h"

namespace things {

// The radio's state: it has a message, unless the player has just heard one, or has heard all of them.
struct RadioInteractionModelElement : interaction::IInteractionModelElement
{
    // The timer of the pause after each message. Whoever decodes a message creates it.
    static constexpr const char* RADIO_TIMER_NAME = save::PP::RADIO_LAST_DATE;

    // Continues a pause that began in an earlier run.
    RadioInteractionModelElement();
    static bool IsRadioActive(bool timerActive);
    static bool IsRadioActive();
};

class RadioInteractionController : public interaction::InteractionControllerBase
{
public:
    bool IsSelectable() const override { return true; }
    void Interact(interaction::BaseInteractionInfo& info) override;
};

}
