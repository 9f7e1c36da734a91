#pragma once
#include "game/interaction/InteractionControllerBase.h"

// What takes the messages to actors. When an actor dies its own sound is played in place of the weapon's.
namespace actors {

class ActorInteractionController : public interaction::DamageableInteractionControllerBase
{
public:
    void OnDead(interaction::BaseInteractionInfo& info) override;
};
class EnemyActorInteractionController : public ActorInteractionController {};

// Men and women have different voices.
class CharacterActorInteractionController : public ActorInteractionController
{
public:
    std::string GetSoundEventId() const override;
};
// The player's. Ignores all harm, also that of influences, once he has left a place, where he could no longer fall, and once a night is won, when he can't move
// away from what still bursts.
class MainPlayerInteractionController : public CharacterActorInteractionController
{
public:
    void Interact(interaction::BaseInteractionInfo& info) override;
};
// His name is shown as it is, and not looked up among the texts.
class FakePvPActorInteractionController : public CharacterActorInteractionController
{
public:
    std::string Description() const override;
};

}
