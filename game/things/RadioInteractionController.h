#pragma once
#include "game/interaction/InteractionControllerBase.h"
#include "game/interaction/ModelElements.h"
#include "game/save/PP.h"

namespace things {

// There is something to hear, unless one has just listened, or has heard everything.
struct RadioInteractionModelElement : interaction::IInteractionModelElement
{
    // Rests after each message. Whoever decodes one makes it.
    static constexpr const char* RADIO_TIMER_NAME = save::PP::RADIO_LAST_DATE;

    // A rest that the last session began goes on.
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
