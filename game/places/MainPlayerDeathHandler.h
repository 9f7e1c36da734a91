#pragma once
#include "game/actors/handlers/DeathHandlers.h"

namespace places {

// He wakes at home.
class MainPlayerDeathHandler : public actors::CharacterDeathHandler
{
public:
    void OnDeath(interaction::BaseInteractionInfo& info, const interaction::ModelContainer& model) override;

    static inline std::string Cause;                     // of his last death, by name; empty: nobody knows
};

}
