#pragma once
#include "game/interaction/IInteractionController.h"

// What a message does to whom it reaches: stands beside his controller, which calls it.
namespace actors {

class DamageHandlerComponentBase : public Component, public interaction::IDamageHandler, public core::IPoolable
{
public:
    bool IsInvulnerable() const override { return false; }
};

// People and creatures. First counts who struck, then luck, then armour; what is left is taken from the health.
class ActorDamageHandeler : public DamageHandlerComponentBase
{
public:
    // What armour leaves of it; it may be nothing, or less.
    static int CalculateDamage(int baseDamage, int armor);
    void Damage(interaction::BaseInteractionInfo& info, const interaction::ModelContainer& model) override;

protected:
    virtual void ProcessCrit(interaction::BaseInteractionInfo& info, const interaction::ModelContainer& model);
    virtual void ProcessArmor(interaction::BaseInteractionInfo&, const interaction::ModelContainer&) {}
};

// People wear armour: a blow meets one piece of it, an explosion all. They can be healed, too.
class CharacterDamageHandler : public ActorDamageHandeler
{
protected:
    void ProcessArmor(interaction::BaseInteractionInfo& info, const interaction::ModelContainer& model) override;
};
class MainPlayerDamageHandler : public CharacterDamageHandler
{
    void ProcessArmor(interaction::BaseInteractionInfo& info, const interaction::ModelContainer& model) override;
};
class FakePvPDamageHandler : public CharacterDamageHandler {};

// Some weapons strike harder who hasn't seen the player.
class EnemyDamageHandler : public ActorDamageHandeler
{
    void ProcessCrit(interaction::BaseInteractionInfo& info, const interaction::ModelContainer& model) override;
    bool _proccessStealthCrit = true;
};

}
