#pragma once
#include "game/actors/handlers/DamageHandlers.h"
#include "game/actors/handlers/DeathHandlers.h"

namespace actors { class MineTrapController; }

// Handlers for traps, and for boards before doors.
namespace things {

// ---- harm
// Only work breaks the boards, blows don't. Stands ready: no content has one yet.
class DoorBlockerDamageHandler : public actors::DamageHandlerComponentBase
{
    void Damage(interaction::BaseInteractionInfo& info, const interaction::ModelContainer& model) override;
};
// The trap wears out with each use. Whoever takes it up gets it back as an item, a little more worn.
class TrapDamageHandler : public actors::DamageHandlerComponentBase
{
    void Damage(interaction::BaseInteractionInfo& info, const interaction::ModelContainer& model) override;
    void Uninstall(interaction::BaseInteractionInfo& info, const interaction::ModelContainer& model);
    int _deterioration = 1, _uninstallDeterioration = 1;
};

// ---- death
// Makes the door behind the boards usable. Stands ready: no content has one yet.
class DoorBlockerDeathHandler : public actors::DeathHandlerComponentBase
{
public:
    void OnDeath(interaction::BaseInteractionInfo& info, const interaction::ModelContainer& model) override;
    void OnReset() override;
    void OnPop(core::PoolableObject& po) override;

private:
    Ref<SceneObject> _blockable;
};
// Makes the mine explode.
class MineTrapDeathHandler : public actors::DeathHandlerComponentBase
{
public:
    void OnDeath(interaction::BaseInteractionInfo& info, const interaction::ModelContainer& model) override;

private:
    Ref<actors::MineTrapController> _mineController;
};
// Leaves a broken trap, which isn't saved.
class RuineDeathHandler : public actors::DeathHandlerComponentBase
{
public:
    void OnDeath(interaction::BaseInteractionInfo& info, const interaction::ModelContainer& model) override;

private:
    std::string _brokenTrapPrefabId;                     // a template of the scenery; may be empty
};

}
