/*
 * Lets an actor find things to work on, work on them and send a message for each stroke.
 * SuggestTarget tries the things of the place with CanGeatherResource, which also notes in
 * _autoWorkProblem how the search went. For a chosen target the provider has the thing make its
 * own action and ties TakeTool to the start of it. OnActionBegin and OnActionEnd then set and
 * clear the lock on the thing, while InteractionCast builds the messages that OnInteract passes
 * on.
 */
#include "game/actors/modules/WorkInteractionModule.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "game/actors/ActorController.h"
#include "game/actors/actions/WorkActions.h"
#include "game/actors/props/CharacterPropController.h"
#include "game/actors/props/RigController.h"
#include "game/actors/targets/WorkTargets.h"
#include "game/core/CurrentGame.h"
#include "game/interaction/IInteractionController.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/interaction/ThingElements.h"
#include "game/player/inspectors/IItemInspector.h"
#include "game/player/inventory/Inventory.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/world/Here.h"

namespace actors {

using interaction::IDamageableInteractionModelElement;
using interaction::ItemAssetProviderInteractionModelElement;

// ---------------------------------------------------------------- actions
BaseWorkActionProvider::BaseWorkActionProvider(std::shared_ptr<IPropController> propController, Ref<player::IToolInspector> toolInspector, Handler<CanGeather> canGeatherCallback)
    : _propController(std::move(propController)), _toolInspector(toolInspector), _canGeatherCallback(std::move(canGeatherCallback)) {}

bool BaseWorkActionProvider::CanWork(const player::ItemAsset& itemAsset, int count) const { return !_canGeatherCallback || _canGeatherCallback(itemAsset, count); }
// The thing sets the distance, so the target must not be none here.
float BaseWorkActionProvider::GetActionDistance(InteractionModuleBase<IWorkTarget>&, Ref<IWorkTarget> target) { return target->GetTargetSpecificAction().Distance; }

std::shared_ptr<ActorAction> BaseWorkActionProvider::GetActorAction(InteractionModuleBase<IWorkTarget>& interactionModule, Ref<IWorkTarget> target)
{
    // IsTargetCompatable accepts every IWorkTarget, but only a PlayerTargetWork gets an action;
    // for others, and for none, the answer is empty.
    auto* thing = dynamic_cast<PlayerTargetWork*>(target.Get());
    if (!thing || thing->IsLocked(interactionModule))
        return nullptr;
    std::shared_ptr<WorkAction> action = thing->CreateWorkAction(interactionModule, *_toolInspector);
    // Tied to the start, so that merely asking for an action leaves the actor's hands as they are.
    if (action)
        action->OnStartActionCallback = {this, &BaseWorkActionProvider::TakeTool};
    return action;
}
void BaseWorkActionProvider::TakeTool(ActorAction& action)
{
    // An action that needs no tool fails this cast and gets the empty item, which replaces
    // whatever the actor held before. Without a rig controller the action keeps the sound it came
    // with.
    auto* work = dynamic_cast<ToolWorkAction*>(&action);
    _propController->SetTool(work ? work->Item : player::InventoryItem::GetEmpty());
    if (work && _propController->RigController())
        work->SoundEventId = _propController->RigController()->GetSoundEventName(false);
}

std::shared_ptr<ActorAction> MainPlayerWorkActionProvider::GetActorAction(InteractionModuleBase<IWorkTarget>& interactionModule, Ref<IWorkTarget> target)
{
    std::shared_ptr<ActorAction> action = BaseWorkActionProvider::GetActorAction(interactionModule, target);
    // The action is returned even without room, so that the player can try it and be told why it
    // fails. Room is measured now, not at the start. An action also proves that the target exists,
    // which makes the dereference valid.
    if (action && !HasRoomFor(*target))
        action->CanStartActionCallback = +[] {
            ui::NotificationHelper::PushInfoUI("notify.ui.no_space");
            return false;
        };
    return action;
}

// ---------------------------------------------------------------- strokes
WorkInteractionModule::WorkInteractionModule(Ref<player::ActorModelBase> actorModel, Ref<SceneObject> controllerTransform, LayerMask interactionLayerMask,
                                             Ref<SceneObject> interactionPointTransform, Ref<player::IToolInspector> toolInspector, std::shared_ptr<IWorkActionProvider> actionProvider)
    : InteractionModuleBase(actorModel, controllerTransform, interactionLayerMask, interactionPointTransform, actionProvider), _toolInspector(toolInspector), _workProvider(actionProvider) {}

bool WorkInteractionModule::IsTargetCompatable(Ref<ITarget> target) const { return dynamic_cast<IWorkTarget*>(target.Get()); }

std::shared_ptr<interaction::BaseInteractionInfo> WorkInteractionModule::InteractionCast(Ref<ITarget> target, Vector3 targetPosition, float maxDistance, Ref<Component> source)
{
    auto* actor = dynamic_cast<ActorController*>(source.Get());
    std::string name = actor ? actor->ToString() : "";
    Vector3 origin = _interactionPointTransform->Position(), direction = Normalized(targetPosition - origin);
    // True when the actor and the target sit on the same object. Such a target is met only while
    // it is selectable.
    const bool isSelf = source && target && &target.Object() == &source.Object();
    // Only the wanted target counts as a hit, so the ray passes over everything else on its way.
    // Both sides are compared as ITarget pointers, because the collider's object is asked for an
    // IWorkTarget, which is a different type from `target`.
    const auto isTarget = [&](const RayHit& hit) {
        auto* met = dynamic_cast<ITarget*>(hit.collider.Object().Get<IWorkTarget>().Get());
        return met && met == target.Get() && (!isSelf || target->InteractionController()->IsSelectable());
    };
    RayHit met = Raycast({origin, direction}, maxDistance, _interactionLayerMask, isTarget);
    // The sphere of one centimetre finds a thing that the hand is already inside. The hit is made
    // up with the origin as its point, and only when the ray found nothing.
    for (const Ref<Collider>& pressed : OverlapSphere(origin, 0.01f, _interactionLayerMask)) // a ray doesn't meet a collider in which it starts
        if (const RayHit here{.point = origin, .collider = pressed}; !met && isTarget(here))
            met = here;
    // A miss still gives a message, but without target and collision. With a maxDistance of 2, a
    // thing whose collider begins 3 metres away is missed.
    auto info = std::make_shared<interaction::BaseInteractionInfo>(source, name, met ? target : nullptr);
    if (met)
        info->AddElement(interaction::CollisionInfoElement{met, met.point, direction});
    return info;
}

static void Lock(const ActorAction& action, Ref<IInteractionModule> worker)
{
    // Targets of other kinds are passed over, since a hybrid module reports every action to all
    // its modules. A `worker` of none releases the thing.
    if (auto* thing = dynamic_cast<IWorkTarget*>(action.Target.Get()))
        thing->SetLocked(worker);
}
void WorkInteractionModule::OnActionBegin(ActorAction& action) { Lock(action, this); }
void WorkInteractionModule::OnActionEnd(ActorAction& action) { Lock(action, nullptr); }

// ---------------------------------------------------------------- looking for work
bool WorkInteractionModule::TestToHaveCompatableTool(const IWorkTarget& target) const
{
    return target.ToolType() == player::ToolType::None || _toolInspector->HasCompatableTool(target.ToolType(), target.MinToolTier());
}

Ref<ITarget> WorkInteractionModule::SuggestTarget()
{
    Ref<AutoWorkStageComponent> list = world::StageComponentHere<AutoWorkStageComponent>();
    if (!list)
        return InteractionModuleBase::SuggestTarget();
    // Clears the outcome of the last search; otherwise a more important problem from then would
    // hide those found now.
    SetTargetProblem(ProblemType::None);
    Ref<IWorkTarget> found = list->FindNearestTarget([this](IWorkTarget& target) { return CanGeatherResource(target); }, _controllerTransform->Position());
    // This too goes through the comparison in SetTargetProblem, so it can't displace a more
    // important reason noted during the search.
    if (!found)
        SetTargetProblem(ProblemType::NoResourceForHarvest);
    return found;
}
// Whether the way to the thing ends within that distance of it.
static bool IsReachable(const IWorkTarget& thing, Vector3 from, float distance)
{
    const Vector3 there = thing.Transform()->Position();
    // The path may stop short of the thing: with a distance of 2, an end 1.5 metres away will do
    // and one 2.5 metres away won't. An empty path means that there is no way.
    const NavigationPath way = FindPath(from, there);
    return !way.corners.empty() && Distance(way.corners.back(), there) <= distance;
}
bool WorkInteractionModule::CanGeatherResource(IWorkTarget& target)
{
    const interaction::ModelContainer& model = target.InteractionController()->ModelContainer();
    ItemAssetProviderInteractionModelElement* gives = nullptr;
    IDamageableInteractionModelElement* left = nullptr;
    // A thing that lacks either element gives nothing to gather, and is refused without noting a
    // problem.
    if (!model || !model->TryGetElements(gives, left))
        return false;
    // The health left is taken as the number of items to make room for: a thing with 5 left needs
    // room for five.
    bool hasSpace = _workProvider->CanWork(gives->ItemAsset, left->Health().CurrentValue());
    if (!hasSpace)
        SetTargetProblem(ProblemType::NoSpaceInInventory);
    if (!hasSpace || !target.IsSelectable() || !target.IsAutoHarvest())
        return false;
    if (!TestToHaveCompatableTool(target))
    {
        SetTargetProblem(ProblemType::NoToolForHarvest);
        return false;
    }
    // Comes last, so a path is sought only for things that passed all the tests above. Being out
    // of reach notes no problem of its own.
    if (!IsReachable(target, _controllerTransform->Position(), _workProvider->GetActionDistance(*this, target)))
        return false;
    SetTargetProblem(ProblemType::NoProblemTargetFound);
    return true;
}
void WorkInteractionModule::SetTargetProblem(ProblemType problem)
{
    // Indexed by the number of the ProblemType, so the table must keep the order of that enum and
    // grow with it. If problem 2 is noted, with strength 3, problem 1 with strength 4 replaces it,
    // but problem 4 with strength 2 doesn't; equal strength changes nothing. None skips the
    // comparison, as it could never win it and yet has to clear the field.
    static constexpr int strengths[] = {0, 4, 3, 1, 2};  // how important each ProblemType is; only a more important one replaces the last
    if (problem == ProblemType::None || strengths[int(problem)] > strengths[int(_autoWorkProblem)])
        _autoWorkProblem = problem;
}

// ---------------------------------------------------------------- the player
void PlayerWorkInteractionModule::OnInteract(interaction::BaseInteractionInfo& iInfo)
{
    // Must be added before the call below, which delivers the message at once. The controller is
    // null when the source isn't an ActorController.
    iInfo.AddElement(interaction::ActorTypeInfoElement{interaction::ActorType::MainPlayer, dynamic_cast<ActorController*>(iInfo.Source.Get()), nullptr, _actorModel});
    WorkInteractionModule::OnInteract(iInfo);
}

}
