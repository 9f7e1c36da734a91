/*
 * Runs one loop of an action by waiting frame after frame until IsLoopFinished is set. Perform
 * tells the listeners first and then marks the blow as landed; AdmitNextLoop clears that mark even
 * when it refuses another loop. CastTarget adds the power only if the callback returned a message.
 */
#include "game/actors/actions/ActorAction.h"
#include "engine/base/Random.h"
#include "game/actors/targets/ITarget.h"
#include "game/interaction/BaseInteractionInfo.h"

namespace actors {

ActorAction::ActorAction(Ref<IInteractionModule> interactionModule) : ActorAction(interactionModule, {.Distance = Far}) { IsLoopFinished = false; }
ActorAction::ActorAction(Ref<IInteractionModule> interactionModule, const ActorActionInfo& aaInfo) : ActionInfo(aaInfo), _interactionModule(interactionModule) {}

const std::shared_ptr<ActorAction>& ActorAction::GetEmptyAction()
{
    static const auto _emptyAction = std::make_shared<ActorAction>(nullptr);
    return _emptyAction;
}

Routine ActorAction::ActionCoroutine()
{
    while (!IsLoopFinished)
        co_await WaitForFinished();
}
Routine ActorAction::WaitForFinished() { co_await NextFrame(); }

void ActorAction::Perform(bool)
{
    OnPerformCallback.Raise(*this);
    IsPerformed = true;
}
bool ActorAction::AdmitNextLoop()
{
    IsPerformed = false;
    return IsLooping && Target && Target->IsSelectable();
}

std::shared_ptr<interaction::BaseInteractionInfo> ActorAction::CastTarget(Ref<ITarget> target, Vector3 targetPosition)
{
    // Asks for more than the action's own distance: with a Distance of 2 the cast may reach 5.5.
    auto info = InteractionCastCallback(target, targetPosition, ActionInfo.Distance + CAST_DISTANCE_BONUS, Source);
    if (info)
        info->AddElement(interaction::DamagePowerInfoElement{GetPower()});
    return info;
}

}
