#pragma once
#include "game/actors/modules/CombatModules.h"
#include "game/actors/traps/TrapController.h"

namespace player { class AmmoItemInspector; }

namespace actors {

class ActionController;
class TurretRigController;

// Shoots at the foe who came into its reach first, until he is dead or gone. It spares peaceful creatures, since each shot wears it out.
class TurretController : public TrapController
{
public:
    void OnPop(core::PoolableObject& po) override;
    void OnPush() override;

private:
    void Started() override;
    void Disabled() override;
    void OnTargetRemoved(ICombatTarget& target) override;
    void OnUpdate() override;

    Ref<ActionController> _actionController;
    Ref<TurretRigController> _rigController;
    Ref<SceneObject> _castOrigin;                        // where its shots start
    std::unique_ptr<TurretInteractionModule> _interactionModule;
    std::shared_ptr<player::AmmoItemInspector> ammo;     // without end
};

// Makes a turret's shots.
class TurretCombatActionProvider : public ICombatActionProvider
{
public:
    TurretCombatActionProvider(TurretController& turretController, Ref<TurretRigController> rigController) : _turretController(turretController), _rigController(rigController) {}
    std::shared_ptr<ActorAction> GetActorAction(InteractionModuleBase<ICombatTarget>& interactionModule, Ref<ICombatTarget> target) override;
    // Never called: only the module for work asks its provider for it.
    float GetActionDistance(InteractionModuleBase<ICombatTarget>&, Ref<ICombatTarget>) override { throw std::logic_error("a turret's reach is its trigger"); }

private:
    TurretController& _turretController;
    const Ref<TurretRigController> _rigController;
};

}
