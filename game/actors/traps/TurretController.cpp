/*
 * Shoots at one target at a time. The trigger, as wide as the attack reaches, fills the base's
 * _targets, and OnUpdate starts an action on the first fitting one whenever none is running.
 * Started builds the interaction module that supplies these actions, with a provider that takes
 * them from the rig and ties the turret's wear to them.
 */
#include "game/actors/traps/TurretController.h"
#include "engine/physics/Collider.h"
#include "game/actors/actions/ActionController.h"
#include "game/actors/actions/CombatActions.h"
#include "game/actors/props/RigController.h"
#include "game/player/inspectors/AmmoItemInspector.h"
#include "game/player/inspectors/InfinityItemInspector.h"
#include "game/player/items/ItemsDatabase.h"

namespace actors {

COMPONENT(TurretController, _actionController, _rigController, _castOrigin)

static constexpr int TurretRound = 80003;

std::shared_ptr<ActorAction> TurretCombatActionProvider::GetActorAction(InteractionModuleBase<ICombatTarget>& interactionModule, Ref<ICombatTarget>)
{
    std::shared_ptr<WeaponAttackAction> action = _rigController->GetAttackAction(interactionModule, nullptr);
    action->Source = _turretController;
    // Wear hangs on the performing of the action, not on its start.
    action->OnPerformCallback.Add({&_turretController, [turret = &_turretController](ActorAction&) { turret->Deteriorate(); }});
    return action;
}

void TurretController::Started()
{
    auto provider = std::make_shared<TurretCombatActionProvider>(*this, _rigController);
    _interactionModule = std::make_unique<TurretInteractionModule>(nullptr, Object(), _affectionLayerMask, _castOrigin, provider);
}
void TurretController::OnPop(core::PoolableObject& po)
{
    // Has to run first, because it fills ActionInfo, from which the rig and the trigger's radius
    // are set below.
    TrapController::OnPop(po);
    const player::ItemAsset& round = The<player::ItemsDatabase>().ItemOf(TurretRound);
    ammo = std::make_shared<player::AmmoItemInspector>(std::make_unique<player::InfinityItemInspector>(round, 10, 1.f));
    ammo->SetAmmoAsset(round);
    _rigController->SetAmmoInspector(*ammo);
    _rigController->SetActorActionInfo(ActionInfo());
    Object().Get<SphereCollider>()->SetRadius(ActionInfo().Distance);
}
void TurretController::OnPush()
{
    // This drops the targets, which may end the action by way of OnTargetRemoved and let a begun
    // shot go. The break with true follows for whatever still runs.
    TrapController::OnPush();
    _actionController->BreakAction(true);
    _actionController->ResetLookAt();
}
void TurretController::Disabled()
{
    TrapController::Disabled();
    if (_actionController)
        _actionController->BreakAction(true);
}

// Ends the action, but the shot that has begun is still fired.
void TurretController::OnTargetRemoved(ICombatTarget& target)
{
    if (_actionController && _actionController->HasAction() && _actionController->Action()->Target == &target)
        _actionController->BreakAction(false);
}
void TurretController::OnUpdate()
{
    if (IsSleep)
        return;
    TrapController::OnUpdate();
    // The base has just removed empty references, so each target can be asked for its tag. With a
    // Pacific one, then A, then B in the list, A is chosen, and B's turn comes once A is off the
    // list and the action has ended.
    auto first = std::ranges::find_if(_targets, [](const Ref<ICombatTarget>& target) { return target->Tag() != CombatTargetTag::Pacific; });
    if (first != _targets.end() && !_actionController->HasAction())
        _actionController->StartAction(*first, _interactionModule->GetCompatableAction(*first));
}

}
