#pragma once
#include "game/actors/handlers/DeathHandlers.h"

namespace places {

// For the player: his body stays with his things, and he wakes at home.
class MainPlayerDeathHandler : public actors::CharacterDeathHandler
{
public:
    void OnDeath(interaction::BaseInteractionInfo& info, const interaction::ModelContainer& model) override;

    static inline std::string Cause;                     // what killed him last, in his language; empty: unknown
};

}
