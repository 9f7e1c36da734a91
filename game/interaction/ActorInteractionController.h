#pragma once
#include "game/interaction/InteractionControllerBase.h"

// Actors take what is done to them, too. A sound of their own marks their death, in place of the weapon's.
namespace interaction {

class ActorInteractionController : public DamageableInteractionControllerBase
{
public:
    void OnDead(BaseInteractionInfo& info) override;
};
class EnemyActorInteractionController : public ActorInteractionController {};

// Men and women have different voices.
class CharacterActorInteractionController : public ActorInteractionController
{
public:
    std::string GetSoundEventId() const override;
};
class MainPlayerInteractionController : public CharacterActorInteractionController {};
// His name needs no text.
class FakePvPActorInteractionController : public CharacterActorInteractionController
{
public:
    std::string Description() const override;
};

}
