#pragma once
#include "game/interaction/InteractionControllerBase.h"
#include "game/interaction/ModelElements.h"

namespace config { class TrapModel; }

// What the player's traps are to others: something that wears out, that enemies can break, and that the player can take up again.
namespace actors {

// It does what the game's data says.
struct TrapConfigProviderInteractionModelElement : interaction::IInteractionModelElement
{
    explicit TrapConfigProviderInteractionModelElement(const config::TrapModel& trapModel) : TrapModel(trapModel) {}
    const config::TrapModel& TrapModel;
};
// Whether it has snapped.
class MantrapInteractionModelElement : public interaction::IChangeableInteractionModelElement
{
public:
    explicit MantrapInteractionModelElement(bool isAffected) : isAffected(isAffected) {}
    bool IsAffected() const { return isAffected; }
    void SetIsAffected(bool value);

private:
    bool isAffected;
};

// Only those who show what became of it hear what was done to it.
class TrapInteractionController : public interaction::DamageableWorkController
{
public:
    bool IsSelectable() const override { return true; }
    void Interact(interaction::BaseInteractionInfo& info) override;
};

}
