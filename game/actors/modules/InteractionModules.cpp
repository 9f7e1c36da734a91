/*
 * Hands finished messages to their targets, and lets a list of modules answer as one. Questions go
 * through the list in order and end at the first module that settles them, so a module's place in
 * the list is its priority. Updates, resets and the begin and end of actions reach every module.
 */
#include "game/actors/modules/HybridInteractionModule.h"
#include "game/actors/modules/InteractionModuleBase.h"
#include "game/actors/targets/InteractionSocket.h"
#include "game/actors/targets/ITarget.h"
#include "game/interaction/IInteractionController.h"

namespace actors {

Ref<ITarget> Deliver(interaction::BaseInteractionInfo& iInfo)
{
    // Taken before the call, since Interact gets the message itself and could change it; the
    // caller hears whom the message was for on entry.
    Ref<ITarget> target = iInfo.Target;
    if (target)
        target->InteractionController()->Interact(iInfo);
    return target;
}

// ---- several modules that act as one
bool HybridInteractionModule::IsTargetCompatable(Ref<ITarget> target) const
{
    return std::ranges::any_of(_modules, [&](const auto& module) { return module->IsTargetCompatable(target); });
}
std::shared_ptr<ActorAction> HybridInteractionModule::GetCompatableAction(Ref<ITarget> target)
{
    for (const auto& module : _modules)
        if (module->IsTargetCompatable(target))
            return module->GetCompatableAction(target);
    return nullptr;
}
void HybridInteractionModule::OnInteract(interaction::BaseInteractionInfo& iInfo)
{
    // A module whose test is a cast, such as the work module, refuses an empty target, so it isn't
    // told of a stroke that met nothing.
    for (const auto& module : _modules)
        if (module->IsTargetCompatable(iInfo.Target))
            module->OnInteract(iInfo);
}
Ref<ITarget> HybridInteractionModule::SuggestTarget()
{
    // Unlike in GetCompatableAction, an empty answer here lets the next module try.
    for (const auto& module : _modules)
        if (Ref<ITarget> target = module->SuggestTarget())
            return target;
    return nullptr;
}
std::shared_ptr<InteractionSocket> HybridInteractionModule::GetSocket()
{
    for (const auto& module : _modules)
        if (auto socket = module->GetSocket())
            return socket;
    return nullptr;
}
void HybridInteractionModule::OnActionBegin(ActorAction& action)
{
    for (const auto& module : _modules)
        module->OnActionBegin(action);
}
void HybridInteractionModule::OnActionEnd(ActorAction& action)
{
    for (const auto& module : _modules)
        module->OnActionEnd(action);
}
void HybridInteractionModule::OnUpdate()
{
    for (const auto& module : _modules)
        module->OnUpdate();
}
void HybridInteractionModule::Reset()
{
    for (const auto& module : _modules)
        module->Reset();
}

}
