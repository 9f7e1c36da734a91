#pragma once
#include "game/actors/handlers/DamageHandlers.h"
#include "game/actors/handlers/DeathHandlers.h"

namespace home {

// Damages the lift, or heals it. By day it always keeps the last point of its health.
class BunkerDamageHandler : public actors::DamageHandlerComponentBase
{
    void Damage(interaction::BaseInteractionInfo& info, const interaction::ModelContainer& model) override;
};
class BunkerDeathHandler : public actors::DeathHandlerComponentBase
{
public:
    void OnDeath(interaction::BaseInteractionInfo& info, const interaction::ModelContainer& model) override;
};

}
