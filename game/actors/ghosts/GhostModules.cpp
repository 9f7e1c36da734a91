/*
 * Supplies the modules through which a raider fights, works and runs away.
 * StateMachineInteractionModule forwards each call to the module of the present state, so SetState
 * alone switches his behaviour. The fighting and working modules take what their base classes
 * offer and adapt reach, end conditions and the sender of messages. The module for running away
 * offers no action, only a socket outside the place.
 */
#include "game/actors/ghosts/GhostModules.h"
#include "engine/navigation/Navigation.h"
#include "game/actors/ActorController.h"
#include "game/actors/actions/WorkActions.h"
#include "game/actors/targets/ContainerInteractionController.h"
#include "game/actors/targets/InteractionSocket.h"
#include "game/core/CurrentGame.h"
#include "game/places/placing/SceneBorders.h"
#include "game/world/land/EnviropmentManager.h"

namespace actors {

using interaction::ActorType;

Ref<ContainerInteractionControllerBase> ContainerOf(const Ref<ITarget>& target)
{
    return target ? dynamic_cast<ContainerInteractionControllerBase*>(target->InteractionController().Get()) : nullptr;
}

// ---------------------------------------------------------------- states

void StateMachineInteractionModule::SetState(InteractionState value)
{
    // The new state is stored before the event, so listeners already see it in State(). Setting
    // the same state again raises nothing.
    if (std::exchange(_state, value) != value)
        OnStateChangedEvent.Raise(value);
}
void StateMachineInteractionModule::Reset()
{
    // Resets the modules of both states, but leaves the present state as it is.
    for (const auto& state : _states)
        state->Reset();
}

// ---------------------------------------------------------------- leaving

// The nearest point outside the place to which a way leads: straight on, or a little aside where trees stand close.
static Vector3 FindWayOut(const world::EnviropmentManager& place, Vector3 from)
{
    Vector3 nearest = place.GetNearestExitPoint(from);
    // The larger coordinate tells which side the exit is on: (-40, 0, 12) lies on the x side.
    bool isSide = std::abs(nearest.x) > std::abs(nearest.z);
    float& outward = isSide ? nearest.x : nearest.z;
    // Moves the point out to the depth of the border at least, keeping its sign: -40 with a depth
    // of 55 becomes -55. Since outward is a reference, this changes nearest itself.
    if (Ref<places::SceneBordersController> borders = core::Game().Borders)
        outward = std::copysign(std::max(std::abs(outward), borders->Depth()), outward);
    // Small shifts come first, so he leaves close to the nearest point. Each try costs a path
    // search, up to eleven in a call.
    for (float aside : {0, 3, -3, 6, -6, 10, -10, 15, -15, 21, -21})
    {
        Vector3 exit = nearest + (isSide ? Vector3{0, 0, aside} : Vector3{aside, 0, 0});
        if (FindPath(from, exit).status == PathStatus::Complete)
            return exit;
    }
    // With no complete way he still gets the straight exit as his goal.
    return nearest;
}
std::shared_ptr<InteractionSocket> RunAwayInteractionModule::GetSocket()
{
    Ref<world::EnviropmentManager> place = core::Game().Enviropment;
    return place ? std::make_shared<InteractionSocket>(FindWayOut(*place, _controllerTransform->Position())) : nullptr;
}

// ---------------------------------------------------------------- fighting

std::shared_ptr<ActorAction> FakePvPCombatInteractionModule::GetCompatableAction(Ref<ITarget> target)
{
    std::shared_ptr<ActorAction> action = CharacterCombatInteractionModule::GetCompatableAction(target);
    if (!action)
        return nullptr;
    action->ActionInfo.Distance = ReachInPicture(target, _controllerTransform->Position(), action->ActionInfo.Distance);
    // Holds a plain pointer, since a shared one inside the action's own condition would keep the
    // action alive for ever. The blows end when either side is gone or the foe is out of the reach
    // set above.
    action->BreakCondition = {this, [blow = action.get()] {
        return !blow->Target || !blow->Source || !blow->Target->IsInInteractionDistance(blow->Source.Object().Position(), blow->ActionInfo.Distance);
    }};
    return action;
}
void FakePvPCombatInteractionModule::OnInteract(interaction::BaseInteractionInfo& iInfo) { SignAndInteract(iInfo, ActorType::FakePvP); }

// ---------------------------------------------------------------- working

void FakePVPCharacterWorkInteractionModule::OnInteract(interaction::BaseInteractionInfo& iInfo)
{
    // Must be added before the base passes the message on, so that receivers learn who is working.
    iInfo.AddElement(interaction::ActorTypeInfoElement{ActorType::FakePvP, dynamic_cast<ActorController*>(iInfo.Source.Get()), nullptr, _actorModel});
    WorkInteractionModule::OnInteract(iInfo);
}
bool FakePVPCharacterWorkInteractionModule::CanGeatherResource(IWorkTarget& target)
{
    // Targets that were given up stay excluded as long as this module lives.
    return !target.IsLocked(this) && std::ranges::find(givenUp, Ref<ITarget>(target)) == givenUp.end() && WorkInteractionModule::CanGeatherResource(target);
}

std::shared_ptr<ActorAction> FakePVPWorkActionProvider::GetActorAction(InteractionModuleBase<IWorkTarget>& interactionModule, Ref<IWorkTarget> target)
{
    std::shared_ptr<ActorAction> action = BaseWorkActionProvider::GetActorAction(interactionModule, target);
    Ref<ContainerInteractionControllerBase> chest = action ? ContainerOf(target) : nullptr;
    if (!chest)
        return action;
    ActorActionInfo info = action->ActionInfo;
    info.Interval = _lootAnimationTime;
    auto search = std::make_shared<WorkAction>(interactionModule, info, player::WorkAnimationType::InteractLowerContinuous);
    // Asked again at the start, because somebody else may have locked the chest since the action
    // was made.
    search->CanStartActionCallback = {&*chest, [target, worker = Ref<IInteractionModule>(interactionModule)] { return target && !target->IsLocked(worker); }};
    search->OnFinishActionCallback = {&*chest, [chest](ActorAction&) { chest->OnRaidFinish(); }};
    return search;
}

}
