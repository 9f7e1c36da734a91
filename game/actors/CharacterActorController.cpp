/*
 * Joins a person's controller to the parts of his body that come from the pool, and turns
 * selections, actions and health events into targets, tools, noise and sounds. The parts arrive
 * one by one through InjectDependency, OnInjectComplete then constructs him, and DropDependencies
 * takes him apart again. The sensors' events set the selections; UpdateAction looks at the combat
 * selection each frame and may make it the target. Listen both makes and undoes the subscriptions
 * to actions and health, so it has to find the same objects both times.
 */
#include "game/actors/CharacterActorController.h"
#include "game/actors/MovementModules.h"
#include "game/actors/NoiseController.h"
#include "game/actors/actions/ActionController.h"
#include "game/actors/actions/CombatActions.h"
#include "game/actors/actions/WorkActions.h"
#include "game/actors/body/AnimatorController.h"
#include "game/actors/body/AppearanceController.h"
#include "game/actors/body/ArmatureController.h"
#include "game/actors/body/PlayerMeshCombinerHolder.h"
#include "game/actors/props/CharacterPropController.h"
#include "game/actors/props/RigController.h"
#include "game/actors/targets/TargetSensors.h"
#include "game/core/CurrentGame.h"
#include "game/core/settings/Const.h"
#include "game/core/settings/DebugSettings.h"
#include "game/core/tools/SrvLogger.h"
#include "game/interaction/InteractionControllerBase.h"
#include "game/interaction/ModelElements.h"

namespace actors {

using core::Game;
using core::SrvLogger;

COMPONENT(CharacterActorController, _combatSensor, _workSensor, _noiseController)

Ref<CharacterPropController> CharacterActorController::PropController() const { return _propController.get(); }

// ---- injected parts
template<class T> static bool Take(Component& dependency, Ref<T>& to)
{
    // A part of another type leaves the reference as it was, so the caller can go on to try the
    // next type.
    T* found = dynamic_cast<T*>(&dependency);
    if (found)
        to = found;
    return found;
}
void CharacterActorController::InjectDependency(Component& dependency)
{
    // The action controller also has to learn whose actions it runs. For the other parts the chain
    // of || stops at the first type that fits, and a part that fits none is ignored.
    if (Take(dependency, _actionController))
        _actionController->SetSource(this);
    else
        Take(dependency, _animatorController) || Take(dependency, _armatureController) || Take(dependency, _appearanceController) || Take(dependency, _meshCombinerHolder);
}
void CharacterActorController::OnInjectComplete()
{
    // Construct takes the model by reference and subscribes to the action controller, so it is
    // skipped when either is absent.
    if (Model() && _actionController)
        Construct(*Model());
    if (_armatureController)
        _armatureController->SetIsOffhandAdjasted(true); // from the start, not only after the first blow
}
// The action ends first, since it still needs all the parts that are dropped after it.
void CharacterActorController::DropDependencies()
{
    // The action controller stands for the whole set: it is null before the parts are joined and
    // after they are dropped, so a second call does nothing.
    if (!_actionController)
        return;
    SetAutoWorkMode(false);
    _actionController->BreakAction(true);
    _armatureController->SetIsOffhandAdjasted(false);
    _actionController->SetSource(nullptr);
    // Has to come before the references below are cleared, because Listen(false) reaches the
    // events through _actionController and needs _propController to unsubscribe it.
    Deconstruct();
    if (_propController)
        _propController->Release();
    _meshCombinerHolder->Deconstruct();
    _animatorController->OnReset();
    _appearanceController->ClearRenderers();
    _actionController = nullptr;
    _propController = nullptr;
    _animatorController = nullptr;
    _armatureController = nullptr;
    _appearanceController = nullptr;
    _meshCombinerHolder = nullptr;
}

void CharacterActorController::Construct(player::ActorModelBase& actorModel)
{
    ActorController::Construct(actorModel);
    SetMovementModule(std::make_shared<PlayerMovementModule>(_navMeshAgent, _animatorController, actorModel));
    _combatSensor->SetMinCombatTargetDistance(Game().Settings().Get<float>("PlayerMinTargetDistance"));
    _combatSensor->SetSensorRadius(core::DebugSettings::Current().SoundSettings.SoundDangerZoneRadius);
    // Comes last, since it subscribes only the prop controller, interaction module and health that
    // exist at this moment. One that is set later would hear nothing.
    Listen(true);
}
void CharacterActorController::Deconstruct()
{
    // The reverse of Construct: unsubscribes before the base takes its share down, while the
    // module and the health can still be found.
    Listen(false);
    ActorController::Deconstruct();
}
void CharacterActorController::Listen(bool value)
{
    // One list serves both directions, so adding and removing can't drift apart. A new
    // subscription belongs here as one more call.
    auto listen = [value](auto& event, auto* who, auto operation) { value ? event.Add(who, operation) : event.Remove(who, operation); };
    listen(_actionController->PerformActionEvent, this, &CharacterActorController::ActionController_PerformActionEvent);
    if (_propController)
        listen(_actionController->OnAttackEffectClipEvent, _propController.get(), &CharacterPropController::ActionController_OnAttackEffectClipEvent);
    if (IInteractionModule* module = InteractionModule().Get())
    {
        listen(_actionController->BeginActionEvent, module, &IInteractionModule::OnActionBegin);
        listen(_actionController->EndActionEvent, module, &IInteractionModule::OnActionEnd);
    }
    auto self = SelfDamaegableInteractionController();
    // Whoever has no health gets neither of these two subscriptions, so OnDeath isn't called from
    // here for him.
    if (auto* health = self ? self->DamageableElement() : nullptr)
    {
        listen(health->OnHealthValueChangedEvent, this, &CharacterActorController::Interactable_OnInteractableValueChangedEvent);
        listen(health->OnDeadEvent, this, &CharacterActorController::OnDeath);
    }
}

// ---- on and off
void CharacterActorController::VOnEnable()
{
    _combatSensor->OnSelectionChangedEvent.Add(this, &CharacterActorController::CombatSensor_OnSelectionChangedEvent);
    _workSensor->OnSelectionChangedEvent.Add(this, &CharacterActorController::WorkSensor_OnSelectionChangedEvent);
}
void CharacterActorController::VOnDisable()
{
    _combatSensor->OnSelectionChangedEvent.Remove(this, &CharacterActorController::CombatSensor_OnSelectionChangedEvent);
    _workSensor->OnSelectionChangedEvent.Remove(this, &CharacterActorController::WorkSensor_OnSelectionChangedEvent);
    // The sensors' events no longer arrive from here on, so the selections are cleared by hand.
    // Listeners hear of it only if something was selected.
    SetCombatSelection(nullptr);
    SetWorkSelection(nullptr);
}
void CharacterActorController::Activate(bool fromOnEnable)
{
    ActorController::Activate(fromOnEnable);
    _workSensor->SetEnabled(true);
    _combatSensor->SetEnabled(true);
}
void CharacterActorController::Deactivate(bool fromOnDisable)
{
    // Set directly and not through SetAutoWorkMode, so the mode ends here without its event, and
    // also when the component is already disabled.
    _autoWorkMode = false;
    if (_workSensor)
        _workSensor->SetEnabled(false);
    if (_combatSensor)
        _combatSensor->SetEnabled(false);
    ActorController::Deactivate(fromOnDisable);
}
// The action ends before anything else, so that its listeners still hear of that.
void CharacterActorController::OnDeath()
{
    SetAutoWorkMode(false);
    BreakAction(true);
    ActorController::OnDeath();
    if (_propController)
        _propController->OnDeath();
    _meshCombinerHolder->Deconstruct();                  // the body keeps its clothes on, although they are taken out of the equipment now
    _armatureController->SetIsOffhandAdjasted(false);
}

// ---- possible targets
void CharacterActorController::SetCombatSelection(Ref<ICombatTarget> value)
{
    if (value == _combatSelection)
        return;
    // A handler must not select something else from within this event: the assignment below runs
    // after it and would overwrite that choice.
    OnCombatSelectionChangedEvent.Raise(value);
    _combatSelection = value;
}
void CharacterActorController::SetWorkSelection(Ref<IWorkTarget> value)
{
    if (value == _workSelection)
        return;
    OnWorkSelectionChangedEvent.Raise(value);
    _workSelection = value;
}

void CharacterActorController::SetAutoWorkMode(bool value)
{
    // A disabled component keeps its mode, and no event is raised.
    if (value == _autoWorkMode || !IsEnabled())
        return;
    // Unlike the selections, the mode is stored before its event, so handlers that ask
    // AutoWorkMode() get the new value.
    _autoWorkMode = value;
    OnAutoWorkChangedEvent.Raise(value);
    OnAutoWorkModeChanged(value);
    // The old target goes whichever way the mode is switched, so neither work chosen by hand nor
    // work chosen by the mode carries over.
    SetTarget(nullptr);
}
void CharacterActorController::OnTargetEmpty()
{
    // Outside auto work mode an empty target stays empty, and he waits for somebody to set one.
    if (_autoWorkMode)
        ActorController::OnTargetEmpty();
}
void CharacterActorController::OnHaveCombatSelection()
{
    // A foe interrupts work but not a fight: with a work target the selection becomes the target,
    // while with a combat target he stays on that one even if another foe is selected. Pacific
    // targets are never picked here. The selection must not be null, which UpdateAction checks
    // before the call.
    bool isFighting = dynamic_cast<ICombatTarget*>(Target().Get());
    if (_autoWorkMode && !isFighting && _combatSelection->Tag() != CombatTargetTag::Pacific)
        SetTarget(_combatSelection);
}

// ---- sneaking and noise
// Beware of the sounds' names: "Off" is heard when he ducks, "On" when he rises.
void CharacterActorController::SetIsCrouching(bool value)
{
    // Stores the value and compares the old one in a single step. From false to true goes on, from
    // true to true returns, so the sound is posted once for each change.
    if (std::exchange(_isCrouching, value) == value)
        return;
    // Only ducking breaks the action. Rising leaves it alone, since he may be rising for a blow.
    if (value && _actionController)
        _actionController->BreakAction(true);
    SrvLogger::PostSoundEvent(value ? core::Const::SOUND_STEALTH_OFF : core::Const::SOUND_STEALTH_ON, Object());
    if (_animatorController)
        _animatorController->SetCrouching(value);
}
void CharacterActorController::CalculateNoise()
{
    // The cast isn't checked. It relies on Construct having set a PlayerMovementModule, so a
    // derived class that replaces the module has to stay with that type.
    auto& movement = static_cast<PlayerMovementModule&>(*MovementModule());
    float factor = Properties()[player::ActorPropertyType::NoiseFactor].GetValue(movement.GetMovementTypePropertyFilter());
    // With a factor of 2 and a normalized speed of 0.5 the noise is 1; at speed 0 it is 0,
    // whatever the factor.
    _noiseController->SetLocomotionNoise(factor * _animatorController->SpeedNormalized());
}

// ---- each frame
// An action makes the steps silent: who has crept up to a foe and rises for the blow is heard only when it lands.
void CharacterActorController::UpdateMoving()
{
    ActorController::UpdateMoving();
    if (_actionController->IsActing())
        _noiseController->SetLocomotionNoise(0);
    else
        CalculateNoise();
}
void CharacterActorController::UpdateAction()
{
    ActorController::UpdateAction();
    // Asked each frame and not just when the selection changes, so a foe who was selected during
    // another fight is still taken on when that target is gone.
    if (_combatSelection)
        OnHaveCombatSelection();
}

// ---- what is in his hands
void CharacterActorController::SetTool(player::ItemPtr tool)
{
    if (_propController)
        _propController->SetTool(std::move(tool));
}
void CharacterActorController::ResetTool()
{
    SetTool(nullptr);
    _armatureController->SetIsOffhandAdjasted(true);
}
void CharacterActorController::OnBeginActionEvent(ActorAction& action)
{
    // The narrower type is tested first, because tool work counts as WorkAction too and would
    // otherwise begin with the empty item. That item differs from null, which gives him his weapon
    // back.
    if (auto* work = dynamic_cast<ToolWorkAction*>(&action))
        SetTool(work->Item);
    else if (dynamic_cast<WorkAction*>(&action))
        SetTool(player::InventoryItem::GetEmpty());
    else if (dynamic_cast<CombatAction*>(&action))
    {
        SetTool(nullptr);
        _animatorController->ForgetWork();
    }
}
void CharacterActorController::OnEndActionEvent(ActorAction& action)
{
    // The end of a combat action changes nothing here, so the target stays for the next blow.
    if (!dynamic_cast<WorkAction*>(&action))
        return;
    // After tool work the tool stays in his hands until ResetTool or the beginning of another
    // action changes it.
    if (!dynamic_cast<ToolWorkAction*>(&action))
        ResetTool();
    SetTarget(nullptr);
}
void CharacterActorController::ActionController_PerformActionEvent(ActorAction& action) { _noiseController->SetActionNoise(action.ActionInfo.Noise); }
void CharacterActorController::ActionController_OnAttackEffectClipEvent(bool isBegin)
{
    // Firearms make no sound here. For other rigs the event is named after the actor: the id
    // "Raider" gives "Raider_Attack".
    Ref<RigController> rig = _propController ? _propController->RigController() : nullptr;
    if (isBegin && rig && !rig->IsFirearms())
        SrvLogger::PostSoundEvent(SelfDamaegableInteractionController()->GetSoundEventId() + "_Attack", rig.Object());
}

}
