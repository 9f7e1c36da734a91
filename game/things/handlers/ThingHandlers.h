#pragma once
#include "game/actors/handlers/DamageHandlers.h"
#include "game/actors/handlers/DeathHandlers.h"

namespace actors { class MineTrapController; }

// What a message does to things: traps, and what blocks a door.
namespace things {

// ---- what it does to them
// Blows don't open it, only work does.
class DoorBlockerDamageHandler : public actors::DamageHandlerComponentBase
{
    void Damage(interaction::BaseInteractionInfo& info, const interaction::ModelContainer& model) override;
};
// Wears out with each use. Whoever takes it up has it back as an item, a little more worn.
class TrapDamageHandler : public actors::DamageHandlerComponentBase
{
    void Damage(interaction::BaseInteractionInfo& info, const interaction::ModelContainer& model) override;
    void Uninstall(interaction::BaseInteractionInfo& info, const interaction::ModelContainer& model);
    int _deterioration = 1, _uninstallDeterioration = 1;
};

// ---- what becomes of them
// What it blocked is free.
class DoorBlockerDeathHandler : public actors::DeathHandlerComponentBase
{
public:
    void OnDeath(interaction::BaseInteractionInfo& info, const interaction::ModelContainer& model) override;
    void OnReset() override;
    void OnPop(core::PoolableObject& po) override;

private:
    Ref<SceneObject> _blockable;
};
// It bursts.
class MineTrapDeathHandler : public actors::DeathHandlerComponentBase
{
public:
    void OnDeath(interaction::BaseInteractionInfo& info, const interaction::ModelContainer& model) override;

private:
    Ref<actors::MineTrapController> _mineController;
};
// Something broken lies there instead, which no save remembers.
class RuineDeathHandler : public actors::DeathHandlerComponentBase
{
public:
    void OnDeath(interaction::BaseInteractionInfo& info, const interaction::ModelContainer& model) override;

private:
    std::string _brokenTrapPrefabId;                     // of the scenery; may be empty
};

}
