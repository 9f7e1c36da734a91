#pragma once
#include "game/actors/handlers/DamageHandlers.h"
#include "game/actors/handlers/DeathHandlers.h"
#include "game/interaction/InteractionControllerBase.h"

namespace building {

// A wall of the player's house: it can be struck down.
class ConstructionWallInteractionController : public interaction::DamageableInteractionControllerBase {};
class ConstructionWallDamageHandler : public actors::DamageHandlerComponentBase
{
    void Damage(interaction::BaseInteractionInfo& info, const interaction::ModelContainer& model) override;
};
// Breaks a wall, a window or a door, which leaves a ruin.
class ConstructionWallDeathHandler : public actors::DeathHandlerComponentBase
{
public:
    void OnDeath(interaction::BaseInteractionInfo& info, const interaction::ModelContainer& model) override;
};

}
