/*
 * Tells whether and from where the player can work on a thing, and makes the action for it.
 * GetInteractionPosition gives a place to work from and IsInInteractionDistance judges a given
 * place; both rest on FindSide and IsFreeFrom, so a change there has to keep the two in agreement,
 * or a place given by one could be refused by the other. CreateWorkAction chooses between the
 * thing's own action, bare hands and a tool. Buildings, the lift and corpses then adjust place,
 * cost or selection.
 */
#include "game/actors/targets/WorkTargets.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Physics.h"
#include "game/actors/ActorController.h"
#include "game/actors/actions/WorkActions.h"
#include "game/actors/targets/AutoWorkStageComponent.h"
#include "game/core/CurrentGame.h"
#include "game/interaction/IInteractionController.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/interaction/ThingElements.h"
#include "game/player/PlayerManager.h"
#include "game/player/inspectors/IItemInspector.h"
#include "game/player/inventory/Inventory.h"
#include "game/world/Here.h"

namespace actors {

COMPONENT(PlayerTargetWork, _isAutoHarvest, _toolType, _minToolTier, _hasTargetSpecificAction, _hasLid, _targetSpecificAction, _workType)
COMPONENT(PlayerTargetConstruction)
COMPONENT(PlayerTargetElevator)
COMPONENT(PlayerTargetEnemyCorp, _hideIfContainerEmpty)
COMPONENT(PlayerTargetResource)

// ---- all things to work on
bool HasToolFor(const IWorkTarget& target)
{
    const Ref<player::Inventory> things = core::Game().Inventory;
    return !things || target.ToolType() == player::ToolType::None || things->ToolsInspector().HasCompatableTool(target.ToolType(), target.MinToolTier());
}
const player::ItemAsset* WhatItGives(const IWorkTarget& target)
{
    const Ref<interaction::IInteractionController> thing = target.InteractionController();
    // The controller, its model container and the element can each be absent, and each absence
    // means that the thing gives nothing. The caller doesn't own the item returned.
    auto* gives = thing && thing->ModelContainer() ? thing->ModelContainer()->GetElement<interaction::ItemAssetProviderInteractionModelElement>() : nullptr;
    return gives ? &gives->ItemAsset : nullptr;
}
bool HasRoomFor(const IWorkTarget& target)
{
    const Ref<player::Inventory> things = core::Game().Inventory;
    const player::ItemAsset* gives = WhatItGives(target);
    // A full inventory still has room when a suitable cell is found for this very item. `gives` is
    // tested before it is dereferenced for that.
    return !things || !gives || !things->IsFull() || things->GetSuitableCell(*gives).Container;
}

static Ref<AutoWorkStageComponent> HarvestList() { return world::StageComponentHere<AutoWorkStageComponent>(); }
void PlayerTargetWork::Enabled()
{
    TargetBase::Enabled();
    if (_isAutoHarvest)
        if (auto list = HarvestList())
            list->AddWorkTarget(this);
}
void PlayerTargetWork::Disabled()
{
    TargetBase::Disabled();
    // Undoes what Enabled did, under the same flag, so the list doesn't keep a thing that is
    // switched off. While the application quits, the list isn't looked up any more.
    if (_isAutoHarvest && !core::CurrentGame::IsApplicationQuitting())
        if (auto list = HarvestList())
            list->RemoveWorkTarget(this);
}

std::shared_ptr<WorkAction> PlayerTargetWork::CreateWorkAction(Ref<IInteractionModule> interactionModule, player::IToolInspector& toolInspector)
{
    // The thing's own action goes first, so a tool type set beside it isn't looked at here. Next
    // comes work without a tool, with no animation, and last the search for a tool, which can end
    // with no action: callers must test the result.
    if (_hasTargetSpecificAction)
        return std::make_shared<WorkAction>(interactionModule, _targetSpecificAction, _workType);
    if (_toolType == player::ToolType::None)
        return std::make_shared<WorkAction>(interactionModule, _targetSpecificAction, player::WorkAnimationType::None);
    player::ItemPtr tool = toolInspector.FindCompatableTool(_toolType, _minToolTier);
    return tool ? std::make_shared<ToolWorkAction>(interactionModule, tool) : nullptr;
}

// ---- from where they are in reach
// Whether something stands between him and the thing. He reaches over what is no higher than his knee, and living things step aside.
bool IsWallBetween(Vector3 here, const PlayerTargetWork& thing)
{
    constexpr float Knee = 0.5f;                         // metres
    const Vector3 eye = here + Vector3{0, Knee, 0}, there = thing.Object().Position(), way{there.x - here.x, 0, there.z - here.z};
    // The ray runs level at knee height above `here`, whatever the height of the thing: from (0,
    // 1, 0) to a thing at (3, 2, 4) it runs 5 metres at height 1.5. IsPartOf is asked both ways,
    // so neither a piece of the thing nor a larger object that holds it counts as a wall.
    return bool(Raycast({eye, way}, Length(way), core::Game().PlayerObstacleLayerMask(), [&thing](const RayHit& hit) {
        const SceneObject& met = hit.collider.Object();
        return !met.Get<ITarget>() && !met.Get<ActorController>() && !met.IsPartOf(*thing.Transform()) && !thing.Object().IsPartOf(met);
    }));
}
// The lid would open against his head.
static bool IsBehind(const SceneObject& box, Vector3 here)
{
    const Vector3 way = here - box.Position();
    // Exactly beside the box the product is 0, which isn't behind. With the box at the origin
    // facing (0, 0, 1), the place (1, 0, -2) gives -2 and is.
    return Dot(way, box.Forward()) < 0;
}
bool PlayerTargetWork::IsFreeFrom(Vector3 place) const { return !(_hasLid && IsBehind(*Transform(), place)) && !IsWallBetween(place, *this); }
bool PlayerTargetWork::IsInInteractionDistance(Vector3 sourcePosition, float distance) const
{
    // The search for a side comes last because it tests many ways. When it finds no free side, the
    // place is accepted in spite of wall or lid; otherwise a thing that is shut in all round could
    // never be worked on.
    return TargetBase::IsInInteractionDistance(sourcePosition, distance) && (IsFreeFrom(sourcePosition) || !FindSide(sourcePosition, distance, true));
}
Vector3 PlayerTargetWork::GetInteractionPosition(Vector3 sourcePosition, float distance) const
{
    return FindReachable(sourcePosition, TargetBase::GetInteractionPosition(sourcePosition, distance), distance);
}
std::optional<Vector3> PlayerTargetWork::FindSide(Vector3 sourcePosition, float distance, bool isFree) const
{
    constexpr int Sides = 12;
    constexpr float Arm = 1.2f;                          // metres; the same for who is on his way and who begins
    // With a distance of 2 metres a free side is sought at 1.08 and 0.84 metres, any side at 1.8
    // and 1.4.
    const float reach = isFree ? std::min(distance, Arm) : distance;
    float least = Far;
    std::optional<Vector3> nearest;
    std::vector<Vector3> shut;                           // places to which no way leads; others close to them aren't tested, since that takes long
    for (const float share : {0.9f, 0.7f})               // of the distance, since its middle lies above the ground
        for (int side = 0; side < Sides; side++)
        {
            const Vector3 beside = SocketTransform()->Position() + Rotation(0, 360.f / Sides * float(side), 0) * Vector3{0, 0, reach * share}, place = NearestOnMesh(beside, reach).value_or(beside);
            // A place that can be walked to straight from a shut one is shut as well, so it needs
            // no search of its own.
            if (std::ranges::any_of(shut, [place](Vector3 other) { return !WalkStraight(other, place).blocked; }))
                continue;
            const NavigationPath way = FindPath(sourcePosition, place);
            if (way.status != PathStatus::Complete)
                shut.push_back(place);
            if (way.status != PathStatus::Complete || way.Length() >= least)
                continue;
            const Vector3 there = way.corners.back();
            // The end of the way is tested, not the place asked for, since the navigation mesh can
            // have moved it out of reach or behind a wall. The shortest way wins, not the shortest
            // straight line.
            if (TargetBase::IsInInteractionDistance(there, reach) && (!isFree || IsFreeFrom(there)))
                least = way.Length(), nearest = there;
        }
    return nearest;
}
Vector3 PlayerTargetWork::FindReachable(Vector3 sourcePosition, Vector3 wanted, float distance) const
{
    const NavigationPath way = FindPath(sourcePosition, wanted);
    const bool reaches = way.status == PathStatus::Complete && TargetBase::IsInInteractionDistance(way.corners.back(), distance);
    if (reaches && IsFreeFrom(way.corners.back()))
        return wanted;
    const std::optional<Vector3> free = FindSide(sourcePosition, distance, true);
    // A free side is best. Without one, the wanted place is kept if a way leads near enough to it,
    // even past a wall; failing that, a side that can merely be reached. The wanted place is the
    // last resort, so a result doesn't prove that a way exists.
    return free || reaches ? free.value_or(wanted) : FindSide(sourcePosition, distance, false).value_or(wanted);
}

// ---- buildings at home
int PlayerTargetConstruction::Priority() const { return world::IsIn(world::StageType::Home) ? PlayerTargetWork::Priority() : 0; }
bool PlayerTargetConstruction::IsSelectable() const { return PlayerTargetWork::IsSelectable() && Priority() > 0; }
Vector3 PlayerTargetConstruction::GetInteractionPosition(Vector3 sourcePosition, float distance) const
{
    Ref<SceneObject> thing = Transform();
    // He works from the front or the back, whichever side he is on; exactly beside it, the product
    // is 0 and the back is taken. FindReachable may still choose another side.
    bool isBefore = Dot(thing->Forward(), sourcePosition - thing->Position()) > 0;
    return FindReachable(sourcePosition, thing->Position() + thing->Forward() * (isBefore ? distance : -distance), distance);
}

void PlayerTargetElevator::Created()
{
    PlayerTargetConstruction::Created();
    _repairCost = core::Game().Settings().Get<int>("ElevatorRepairCost");
}
ActorActionInfo PlayerTargetElevator::GetTargetSpecificAction() const
{
    ActorActionInfo info = PlayerTargetConstruction::GetTargetSpecificAction();
    info.PowerMin = info.PowerMax = _repairCost;
    return info;
}
std::shared_ptr<WorkAction> PlayerTargetElevator::CreateWorkAction(Ref<IInteractionModule> interactionModule, player::IToolInspector& toolInspector)
{
    auto action = PlayerTargetConstruction::CreateWorkAction(interactionModule, toolInspector);
    // There may be no action, when the tool is lacking. The cost is copied into the condition, but
    // the energy is read when the condition is asked, so what he gains or spends in between
    // counts.
    if (action)
        action->CanStartActionCallback = {this, [cost = _repairCost] { return The<player::PlayerManager>().EnergyAttribute().CurrentValue() >= cost; }};
    return action;
}

// ---- corpses
bool PlayerTargetEnemyCorp::IsSelectable() const
{
    Ref<interaction::IInteractionController> controller = InteractionController();
    const interaction::ModelContainer model = controller ? controller->ModelContainer() : nullptr;
    auto* element = _hideIfContainerEmpty && model ? model->GetElement<interaction::IContainerInteractionModelElement>() : nullptr;
    // No element means that emptiness doesn't matter or can't be told, and the common rule holds.
    // Beyond this point the controller is known to exist, since the element was reached through
    // it.
    if (!element)
        return PlayerTargetWork::IsSelectable();
    Ref<player::ContainerModel> container = element->Container();
    return controller->IsSelectable() && container && !container->IsEmpty();
}
void PlayerTargetEnemyCorp::OnPop(core::PoolableObject& po)
{
    PlayerTargetWork::OnPop(po);
    // Set both ways each time, so a body that was hidden as empty can show again when it leaves
    // the pool with something in it. Emptying it later doesn't switch it off here.
    Object().SetActive(IsSelectable());
}

Ref<interaction::IDamageableInteractionController> PlayerTargetResource::DamageableInteractionController() const
{
    // None when the controller isn't one that can be damaged, so callers have to test the result.
    return dynamic_cast<interaction::IDamageableInteractionController*>(InteractionController().Get());
}

}
