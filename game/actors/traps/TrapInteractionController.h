#pragma once
#include "game/interaction/InteractionControllerBase.h"
#include "game/interaction/ModelElements.h"

namespace config { class TrapModel; }

// What can be done to the player's traps: they wear out, enemies can break them, and the player can take them up again.
namespace actors {

// The trap's entry in the game's data.
struct TrapConfigProviderInteractionModelElement : interaction::IInteractionModelElement
{
    explicit TrapConfigProviderInteractionModelElement(const config::TrapModel& trapModel) : TrapModel(trapModel) {}
    const config::TrapModel& TrapModel;
};
// Whether a jaw trap has snapped.
class MantrapInteractionModelElement : public interaction::IChangeableInteractionModelElement
{
public:
    explicit MantrapInteractionModelElement(bool isAffected) : isAffected(isAffected) {}
    bool IsAffected() const { return isAffected; }
    void SetIsAffected(bool value);

private:
    bool isAffected;
};

// Handlers only hear of messages that say what has become of the trap (TrapInteractionInfoElement).
class TrapInteractionController : public interaction::DamageableWorkController
{
public:
    bool IsSelectable() const override { return true; }
    void Interact(interaction::BaseInteractionInfo& info) override;
};

}
