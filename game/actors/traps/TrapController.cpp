/*
 * Runs the traps that act on whoever stands in their trigger. The trigger calls keep the shared
 * list _targets and pass arrivals, stays and departures on to virtual hooks, while Update holds
 * OnUpdate back until the activation delay is over. The derived traps turn these hooks into
 * influences, into a single bite or into wear that ends in an explosion. Wear is a message to the
 * trap's own controller and may end the trap, so each method here calls Deteriorate as its last
 * step.
 */
#include "game/actors/traps/TrapController.h"
#include "engine/base/Numbers.h"
#include "engine/physics/Collider.h"
#include "game/actors/PlayerController.h"
#include "game/actors/health/Influences.h"
#include "game/actors/targets/ITarget.h"
#include "game/actors/traps/ExplosionController.h"
#include "game/actors/traps/TrapInteractionController.h"
#include "game/config/balance/DataBase.h"
#include "game/core/Dependency.h"
#include "game/core/pools/PopFrom.h"
#include "game/core/settings/Const.h"
#include "game/core/tools/SrvLogger.h"
#include "game/interaction/InteractionControllerBase.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/interaction/ThingElements.h"
#include "game/player/PlayerManager.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/player/items/UsableItems.h"

namespace actors {

using namespace interaction;

COMPONENT(TrapController, _interactable, _activationDalay, _affectionLayerMask)
COMPONENT(EffectStackTrapController, _onEnterInfluences, _onStayInfluences, _onExitInfluences, _detiriorationTime)
COMPONENT(MantrapController)
COMPONENT(MineTrapController, _damageInterpolition, _explosionEffectID)

// ---- all traps
void TrapController::OnPop(core::PoolableObject& po)
{
    IPoolable::OnPop(po);
    _activationTime = Time() + _activationDalay;
    // The model has to be added before this runs, since the attack's power and reach are read from
    // it here.
    auto* item = _model ? _model->GetElement<ItemAssetProviderInteractionModelElement>() : nullptr;
    if (auto* trap = item ? dynamic_cast<const player::TrapItemAsset*>(&item->ItemAsset) : nullptr)
        _actionInfo = trap->GetAttackAction();
}
void TrapController::OnPush()
{
    IPoolable::OnPush();
    DropTargets();
    isActivated = false;
}
void TrapController::DropTargets()
{
    // The list is emptied before the hooks run, so a hook that looks at it finds nobody, and a
    // second call, as when OnPush and Disabled both come, does nothing.
    for (const Ref<ICombatTarget>& target : std::exchange(_targets, {}))
        if (target)
            OnTargetRemoved(*target);
}

void TrapController::Deteriorate()
{
    if (!_interactable)
        return;
    BaseInteractionInfo info(this, Object().Name(), nullptr);
    info.AddElement(DeteriorationInfoElement{1});
    _interactable->Interact(info);
}
void TrapController::SignAsPlayer(BaseInteractionInfo& info)
{
    info.AddElement(ActorTypeInfoElement{.Type = ActorType::MainPlayer, .ActorController = The<player::PlayerManager>().Controller()});
}

// ---- targets that stand in the trap
Ref<ICombatTarget> TrapController::TargetOn(Collider& other) const
{
    return _affectionLayerMask.Has(other.Object().Layer()) ? other.Object().Get<ICombatTarget>() : nullptr;
}
void TrapController::OnTargetAdded(ICombatTarget&)
{
    // TriggerEnter has already put the newcomer into the list, so a size of 1 means that nobody
    // was there before.
    if (_targets.size() == 1 && _interactable)
        core::SrvLogger::PostSoundEvent(_interactable->GetSoundEventId() + core::Const::SUFFIX_ACTIVATION, Object());
}
void TrapController::TriggerEnter(Collider& other)
{
    Ref<ICombatTarget> target = IsSleep ? nullptr : TargetOn(other);
    // A target with several colliders enters several times, but is listed and announced once.
    if (!target || std::ranges::find(_targets, target) != _targets.end())
        return;
    _targets.push_back(target);
    OnTargetAdded(*target);
}
void TrapController::TriggerStay(Collider& other)
{
    // Somebody who came in while the traps slept isn't in the list, and so gets no stay calls
    // until entering again.
    Ref<ICombatTarget> target = IsSleep ? nullptr : TargetOn(other);
    if (target && std::ranges::find(_targets, target) != _targets.end())
        OnTargetStay(*target);
}
void TrapController::TriggerExit(Collider& other)
{
    // Neither IsSleep nor the list is asked here: somebody who leaves a sleeping trap, or was
    // struck off the list before, must still lose what the trap has put on them.
    Ref<ICombatTarget> target = TargetOn(other);
    if (!target)
        return;
    std::erase(_targets, target);
    OnTargetRemoved(*target);
}

void TrapController::Update()
{
    if (Time() < _activationTime)
        return;
    isActivated = true;
    // No departure hooks are called here. TriggerExit still calls them when the targets walk out.
    if (IsSleep)
        _targets.clear();
    OnUpdate();
}
void TrapController::OnUpdate()
{
    // Derived traps rely on this: after it each listed target exists and has a selectable
    // controller. Those who are struck off get no OnTargetRemoved.
    std::erase_if(_targets, [](const Ref<ICombatTarget>& target) { return !target || !target->InteractionController() || !target->InteractionController()->IsSelectable(); });
}

// ---- effects
void EffectStackTrapController::OnTargetAdded(ICombatTarget& target)
{
    TrapController::OnTargetAdded(target);
    if (Ref<IInteractionController> caught = target.InteractionController())
        core::SrvLogger::PostSoundEvent(caught->GetSoundEventId() + "_InTrap_Start", caught.Object());
    Apply(target, _onEnterInfluences, InfluenceApplyingMode::AddNoMater);
}
void EffectStackTrapController::OnTargetStay(ICombatTarget& target) { Apply(target, _onStayInfluences, InfluenceApplyingMode::DoNotApplieIfHasSame); }
void EffectStackTrapController::OnTargetRemoved(ICombatTarget& target)
{
    // Has to come before the exit influences are applied. They carry the same source, so the other
    // way round they would be taken away at once.
    if (Ref<IInfluencesContainer> container = target.InfluencesContainer())
        container->RemoveInfluences([this](const InfluenceBase& influence) { return influence.Source == this; });
    Apply(target, _onExitInfluences, InfluenceApplyingMode::RemoveOld);
}
void EffectStackTrapController::Apply(ICombatTarget& target, const std::vector<int>& influences, InfluenceApplyingMode mode)
{
    Ref<IInfluencesContainer> container = target.InfluencesContainer();
    if (!container || influences.empty())
        return;
    // The loop goes over the game's data and not over the ids, so an id that the data lacks is
    // passed over, and one that is listed twice counts once.
    for (const config::InfluenceModel& model : The<player::ItemsDatabase>().Source().Influences)
    {
        if (std::ranges::find(influences, model.id) == influences.end())
            continue;
        // The source has to match as well as the id. Two traps of the same kind can therefore each
        // keep their own influence on one target.
        auto isSame = [&](const InfluenceBase& influence) { return influence.GetId() == model.id && influence.Source == this; };
        if (mode == InfluenceApplyingMode::DoNotApplieIfHasSame && !container->GetInfluences(isSame).empty())
            continue;
        if (mode == InfluenceApplyingMode::RemoveOld)
            container->RemoveInfluences(isSame);
        auto influence = std::make_shared<InfluenceBase>(model);
        // The influence's later messages pass through this handler, so that their harm counts as
        // the player's too.
        influence->AdditionalInteractionInfo = {this, &TrapController::SignAsPlayer};
        container->AddInfluence(influence, this);
    }
}
void EffectStackTrapController::OnUpdate()
{
    TrapController::OnUpdate();
    // The clock also runs while the trap is empty, so the first wear can come less than a second
    // after somebody enters.
    _detiriorationTime -= DeltaTime();
    if (_detiriorationTime > 0)
        return;
    // Adding 1 instead of setting it keeps the overshoot: from -0.02 the next wait is 0.98
    // seconds, and the average stays at one use per second.
    _detiriorationTime += 1;
    if (!_targets.empty())
        Deteriorate();
}

// ---- jaws
void MantrapController::OnPop(core::PoolableObject& po)
{
    EffectStackTrapController::OnPop(po);
    auto* element = Model() ? Model()->GetElement<MantrapInteractionModelElement>() : nullptr;
    // Jaws that had snapped before they were put away come back shut, by the same call as in Snap,
    // and catch nobody.
    _isTriggered = element && element->IsAffected();
    if (_isTriggered && Interactable())
        Interactable()->OnBeginInteract();
}
void MantrapController::OnPush()
{
    _isTriggered = false;
    EffectStackTrapController::OnPush();
}
void MantrapController::OnTargetAdded(ICombatTarget& target)
{
    if (_isTriggered)
        return;
    // The influences stay on the victim, because this class overrides OnTargetRemoved with an
    // empty body.
    EffectStackTrapController::OnTargetAdded(target);
    Snap(target);
    Deteriorate();
}
void MantrapController::Snap(ICombatTarget& target)
{
    // Set before any message goes out, so that another target entering in the meantime can't make
    // it snap again.
    _isTriggered = true;
    if (Interactable())
        Interactable()->OnBeginInteract();
    BaseInteractionInfo info(this, PoolId().ToString(), &target);
    // The damage comes from the trap's entry in the data, not from ActionInfo. Without that entry
    // the message carries no power.
    if (auto* config = Model() ? Model()->GetElement<TrapConfigProviderInteractionModelElement>() : nullptr)
        info.AddElement(DamagePowerInfoElement{RoundToInt(config->TrapModel.attack.damage)});
    // The hit is placed half a unit above the target's position and points straight up. A target
    // without a transform is hit at the trap's own place.
    Vector3 place = target.Transform() ? target.Transform()->Position() : Object().Position();
    info.AddElement(CollisionInfoElement{{}, place + Vector3{0, 0.5f, 0}, {0, 1, 0}});
    info.AddElement(CritInfoElement{1});
    SignAsPlayer(info);
    // Kept in the model, where OnPop finds it when the trap is laid out again.
    if (auto* element = Model() ? Model()->GetElement<MantrapInteractionModelElement>() : nullptr)
        element->SetIsAffected(true);
    if (Ref<IInteractionController> victim = target.InteractionController())
        victim->Interact(info);
}

// ---- mines
void MineTrapController::OnUpdate()
{
    TrapController::OnUpdate();
    // The base has just struck off the dead, so a body left lying on the mine doesn't wear it out.
    if (!_targets.empty())
        Deteriorate();
}
void MineTrapController::Explode()
{
    // The blast strikes in its own Update, not while it is popped, so there is still time to set
    // its fields here.
    if (auto blast = core::PopFrom<core::EffectsPool, ExplosionController>(_explosionEffectID, Object().Position()))
    {
        blast->Radius = ActionInfo().Distance;
        blast->Power = ActionInfo().GetPower();
        blast->DistanceInterpolation = _damageInterpolition;
        blast->Source = this;
        blast->SourceName = PoolId().ToString();
        blast->AdditionalInteractionInfo = {this, &TrapController::SignAsPlayer};
    }
    // Comes last, since the lines above read the mine's place and attack. The mine goes even if
    // the pool gave no blast.
    if (PObject())
        PObject()->Release();
}

}
