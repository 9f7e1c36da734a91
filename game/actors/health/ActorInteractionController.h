#pragma once
#include "game/interaction/InteractionControllerBase.h"

// Actors take what is done to them, too. A sound of their own marks their death, in place of the weapon's.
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
// Who has left a place is out of danger, also from his own wounds: there he could neither fall nor lie. So is whoever has won a night: he can't step aside
// from what still bursts.
class MainPlayerInteractionController : public CharacterActorInteractionController
{
public:
    void Interact(interaction::BaseInteractionInfo& info) override;
};
// His name needs no text.
class FakePvPActorInteractionController : public CharacterActorInteractionController
{
public:
    std::string Description() const override;
};

}
