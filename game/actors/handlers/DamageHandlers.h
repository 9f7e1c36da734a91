#pragma once
#include "game/interaction/IInteractionController.h"

// How much harm a blow does. A damage handler stands beside an interaction controller, which calls it for each message.
namespace actors {

class DamageHandlerComponentBase : public Component, public interaction::IDamageHandler, public core::IPoolable
{
public:
    bool IsInvulnerable() const override { return false; }
};

// For people and creatures. The power of a blow is changed by who struck (IncomingDamageFactor), then by luck (ProcessCrit), then by armour (ProcessArmor).
// What is left is taken from the health, and written into the message.
class ActorDamageHandeler : public DamageHandlerComponentBase
{
public:
    // What armour leaves of a blow. The result can be 0 or less.
    static int CalculateDamage(int baseDamage, int armor);
    void Damage(interaction::BaseInteractionInfo& info, const interaction::ModelContainer& model) override;

protected:
    virtual void ProcessCrit(interaction::BaseInteractionInfo& info, const interaction::ModelContainer& model);
    virtual void ProcessArmor(interaction::BaseInteractionInfo&, const interaction::ModelContainer&) {}
};

// For people, who wear armour: a blow meets one piece of it, an explosion all. Also heals.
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

// For creatures: some weapons do more harm to those that haven't seen the player yet.
class EnemyDamageHandler : public ActorDamageHandeler
{
    void ProcessCrit(interaction::BaseInteractionInfo& info, const interaction::ModelContainer& model) override;
    bool _proccessStealthCrit = true;
};

}
