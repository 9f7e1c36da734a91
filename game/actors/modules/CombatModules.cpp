/*
 * Finds out what blows and shots meet, and whom a creature should turn on. Cast is the core: it
 * sends a ray or a ball towards the target, corrects the hit, and wraps it in a
 * BaseInteractionInfo, which InteractionCast returns for a blow and IsShieldedFrom merely
 * examines. Sweeping blows don't use it, but gather targets by distance and angle. The OnInteract
 * overrides then add who struck before the common handling runs. FindObstacle picks the nearest
 * combat target that a creature can get at.
 */
#include "game/actors/modules/CombatModules.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "game/actors/PlayerController.h"
#include "game/actors/actions/CombatActions.h"
#include "game/actors/targets/CombatTargets.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/interaction/BaseInteractionInfo.h"
#include "game/places/GeneralStageManager.h"
#include "game/player/PlayerManager.h"

namespace actors {

using namespace interaction;

// ---- what a blow meets
// Whether the two stand in each other, as can happen in a narrow hut. Then the blow meets the target, whatever else is there.
static bool AreInOnePlace(const Ref<SceneObject>& a, const Ref<ITarget>& b)
{
    constexpr float Room = 0.5f;                         // metres that a body takes
    return a && b && b->Transform() && Distance(a->Position(), b->Transform()->Position()) < Room;
}
std::shared_ptr<BaseInteractionInfo> CombatInteractionModule::InteractionCast(Ref<ITarget> wanted, Vector3 targetPosition, float maxDistance, Ref<Component> source)
{
    return Cast(_interactionPointTransform->Position(), wanted, targetPosition, maxDistance, source);
}
// The first hit on the way that `isMet` accepts. With a breadth, which is in metres, a ball flies that way, which needs more room than a ray.
static RayHit FirstMet(Ray way, float breadth, float distance, LayerMask layers, const std::function<bool(const RayHit&)>& isMet)
{
    if (breadth == 0)
        return Raycast(way, distance, layers, isMet);
    const std::vector<RayHit> hits = SphereCastAll(way, breadth / 2, distance, layers);
    // Takes the first accepted hit in the order of the list, so SphereCastAll has to give them
    // from near to far.
    const auto first = std::ranges::find_if(hits, isMet);
    return first != hits.end() ? *first : RayHit{};
}
// The player's blows go from his eyes to the head of his target, over all that is lower: he strikes whom he sees. But a blow lands where he aims.
std::shared_ptr<BaseInteractionInfo> CombatInteractionModule::Cast(Vector3 origin, Ref<ITarget> wanted, Vector3 targetPosition, float maxDistance, Ref<Component> source, float breadth)
{
    constexpr float Eyes = 1.7f, Head = 0.05f;           // metres over the ground; below the top of whom he aims at
    // Kept before the height is changed below, because the hit point is put back to this height at
    // the end.
    const float aim = targetPosition.y;
    if (const Ref<Collider> body = wanted ? wanted->Collider() : nullptr; body && dynamic_cast<PlayerController*>(source.Get()))
    {
        // If the target is 3 metres away and the reach is 5, 2 metres remain beyond it; when the
        // new way measures 3.1, the reach becomes 5.1.
        maxDistance -= Distance(origin, targetPosition); // the way becomes another one, but the blow reaches as far beyond the target as before
        origin.y = _controllerTransform->Position().y + Eyes;
        // The aim is only ever raised: a point already above the head stays where it is.
        targetPosition.y = std::max(body->Bounds().Max().y - Head, targetPosition.y);
        maxDistance += Distance(origin, targetPosition);
    }
    auto* actor = dynamic_cast<ActorController*>(source.Get());
    const Vector3 direction = Normalized(targetPosition - origin);
    // What lets blows pass is skipped, and the search goes on behind it.
    const auto isMet = [&](const RayHit& hit) { return !PassesBlows(hit.collider.Object(), hit.point, actor, wanted); };
    RayHit best = FirstMet({origin, direction}, breadth, maxDistance, _interactionLayerMask, isMet);
    // A metre around the origin when both stand in one place, otherwise just enough to notice a
    // collider that the origin lies in.
    const float touch = AreInOnePlace(_controllerTransform, wanted) ? 1 : 0.01f;
    // Only the wanted target can replace the hit here, and it does so even if the ray met
    // something else first. Other colliders that touch the origin are ignored.
    for (const Ref<Collider>& pressed : OverlapSphere(origin, touch, _interactionLayerMask)) // a ray doesn't meet a collider in which it starts
        if (const RayHit here{.point = origin, .collider = pressed}; wanted && pressed.Object().Get<ICombatTarget>() && &pressed.Object() == &wanted.Object() && isMet(here))
            best = here;
    // The cast may have gone to the head, and a touching hit has only the origin as its point.
    // Both are moved to the spot on the target's surface nearest to the striker at the height he
    // aimed at.
    if (best && wanted && &best.collider.Object() == &wanted.Object())
        best.point = best.collider->ClosestPoint({origin.x, aim, origin.z});
    // A hit on something that is no combat target, such as plain scenery, leaves this empty, yet
    // the hit itself is still passed on.
    const Ref<ICombatTarget> struck = best ? best.collider.Object().Get<ICombatTarget>() : nullptr;
    auto info = std::make_shared<BaseInteractionInfo>(source, actor ? actor->ToString() : source ? source.Object().Name() : "", struck);
    // Without a hit the point is the end of the reach, so the element has a usable place in either
    // case.
    info->AddElement(CollisionInfoElement{best, best ? best.point : origin + direction * maxDistance, direction});
    return info;
}

// Answers as if the actor already faced the target, so that he can ask before he turns. A blow
// that meets no combat target counts as shielded, and so does one stopped by a construction,
// unless the target is a construction itself. Another combatant in the way doesn't count as a
// shield.
bool CombatInteractionModule::IsShieldedFrom(Ref<ICombatTarget> target)
{
    const Vector3 aim = target->AimTransform()->Position(), here = _controllerTransform->Position(), ahead = _controllerTransform->Forward(), way = aim - here;
    const Quaternion turn = LookRotation({way.x, 0, way.z}) * Inverse(LookRotation({ahead.x, 0, ahead.z}));
    // Swings the interaction point round the body, over the ground only. A hand half a metre ahead
    // of somebody who looks along z lies half a metre along x when the target is there.
    const Vector3 origin = here + turn * (_interactionPointTransform->Position() - here);
    auto isWall = [](const Ref<ITarget>& it) { return dynamic_cast<EnemyTargetConstruction*>(it.Get()) != nullptr; };
    const Ref<ITarget> struck = Cast(origin, target, aim, Distance(aim, origin), _controllerTransform->Get<ActorController>(), Breadth())->Target;
    return !struck || (isWall(struck) && !isWall(target));
}

static bool IsOwn(const ICombatTarget& target, const Ref<ActorController>& actor) { return actor && &target == actor->SelfTargetComponent().Get(); }
// From 0 to 180 degrees, without regard to side, height or length. For (0, 0, 1) and (1, 0, 1)
// both arguments are 1, which gives 45.
static float AngleOverGround(Vector3 a, Vector3 b) { return std::atan2(std::abs(a.x * b.z - a.z * b.x), a.x * b.x + a.z * b.z) * ToDegrees; }

// Collects the selectable combat targets in a sector before the striker, except himself. Nothing
// is cast towards them, so what stands between doesn't protect them.
std::vector<Ref<ITarget>> CombatInteractionModule::InteractionAOECast(Vector3 forward, float maxDistance, float fovAngle)
{
    const Vector3 origin = _interactionPointTransform->Position();
    const Ref<ActorController> striker = _controllerTransform->Get<ActorController>();
    std::vector<Ref<ITarget>> those;
    for (const Ref<Collider>& collider : OverlapSphere(origin, maxDistance, _interactionLayerMask))
    {
        Ref<TargetBase> target = collider.Object().Get<TargetBase>();
        auto* combatant = dynamic_cast<ICombatTarget*>(target.Get());
        if (!combatant || !target->IsSelectable() || IsOwn(*combatant, striker))
            continue;
        // The angle is split between both sides: 90 degrees allow 45 to the left and 45 to the
        // right. The search in the list keeps a target with several colliders from being struck
        // more than once.
        if (AngleOverGround(forward, combatant->AimTransform()->Position() - origin) <= fovAngle / 2
            && std::ranges::find(those, Ref<ITarget>(combatant)) == those.end())
            those.push_back(combatant);
    }
    return those;
}

// ---- shots
bool IsInPicture(Vector3 there)
{
    const Ref<Camera> camera = Camera::Main();
    // Without a camera the middle of the picture is assumed, so every point counts as visible.
    const Vector3 at = camera ? camera->ViewportFrom(there) : Vector3{0.5f, 0.5f, 1};
    // A point behind the camera can still get coordinates between 0 and 1, hence the test of z.
    return at.z > 0 && std::min(at.x, at.y) > 0 && std::max(at.x, at.y) < 1;
}
// Shortens the reach of whoever shoots at the player until the spot at that distance from him is
// in the picture. Other targets leave it unchanged.
float ReachInPicture(const Ref<ITarget>& target, Vector3 shooter, float reach)
{
    constexpr float Step = 0.5f, Least = 3, Chest = 1;   // metres
    const Ref<PlayerController> player = PlayerController::Current();
    if (!player || !target || target->Transform() != player->Object())
        return reach;
    const Vector3 he = player.Object().Position(), way = Normalized(Vector3{shooter.x - he.x, 0, shooter.z - he.z});
    // Goes down in half metres: from 10, if 7.2 is the farthest visible, it stops at 7. At 3 it
    // ends even if that spot is out of the picture, and a reach of 3 or less is never altered.
    while (reach > Least && !IsInPicture(he + way * reach + Vector3{0, Chest, 0}))
        reach = std::max(reach - Step, Least);
    return reach;
}

// ---- who strikes
void CombatInteractionModule::SignAndInteract(BaseInteractionInfo& iInfo, ActorType type)
{
    // A source that is no actor goes on unsigned. The element has to be added before the common
    // OnInteract, which would otherwise work without it.
    if (auto* actor = dynamic_cast<ActorController*>(iInfo.Source.Get()))
        iInfo.AddElement(ActorTypeInfoElement{type, actor, actor->SelfTargetComponent(), _actorModel});
    CombatInteractionModule::OnInteract(iInfo);
}
void MainPlayerCombatInteractionModule::OnInteract(BaseInteractionInfo& iInfo) { SignAndInteract(iInfo, ActorType::MainPlayer); }
void EnemyCombatInteractionModule::OnInteract(BaseInteractionInfo& iInfo) { SignAndInteract(iInfo, ActorType::Enemy); }
// Blows of a turret are credited to the player as the actor, but carry neither his own target
// component nor a model.
void TurretInteractionModule::OnInteract(BaseInteractionInfo& iInfo)
{
    auto* player = dynamic_cast<ActorController*>(The<player::PlayerManager>().Controller().Get());
    iInfo.AddElement(ActorTypeInfoElement{.Type = ActorType::MainPlayer, .ActorController = player});
    CombatInteractionModule::OnInteract(iInfo);
}

std::shared_ptr<ActorAction> CharacterCombatInteractionModule::GetCompatableAction(Ref<ITarget> target)
{
    std::shared_ptr<ActorAction> action = CombatInteractionModule::GetCompatableAction(target);
    // Only a sweeping attack needs the callback for finding its targets; other actions, or none,
    // are returned as they come.
    if (auto* sweep = dynamic_cast<WeaponAOEAttackAction*>(action.get()))
        sweep->AOECastCallback = {this, &CharacterCombatInteractionModule::InteractionAOECast};
    return action;
}

// ---- creatures
Ref<ITarget> EnemyCombatInteractionModule::SuggestTarget()
{
    Ref<places::GeneralStageManager> stage = core::Game().GetStage<places::GeneralStageManager>();
    // On a stage of another kind there is no default target, and so no suggestion.
    return stage ? stage->GetDefaultEnemyTarget() : nullptr;
}

// Metres: a little more than an arrow needs. So who comes round a tree shoots only when nothing stands between.
float NPCCombatInteractionModule::Breadth() const { return 0.2f; }

Ref<ICombatTarget> NPCCombatInteractionModule::FindObstacle(Vector3 position, Ref<ITarget> wanted, float radius)
{
    int count;
    // A full array may mean that some colliders didn't fit, so it grows and the search is repeated
    // until at least one place stays free. The array keeps its size for later calls.
    while ((count = OverlapSphere(position, radius, _findObstacleArray, _interactionLayerMask)) >= int(_findObstacleArray.size()))
        _findObstacleArray.resize(_findObstacleArray.size() + FIND_OBSTACLE_ARRAY_INCREMENT);
    const Ref<ActorController> self = _controllerTransform->Get<ActorController>();
    std::vector<Ref<ICombatTarget>> found;
    for (int i = 0; i < count; i++)
    {
        Ref<ICombatTarget> target = _findObstacleArray[size_t(i)].Object().Get<ICombatTarget>();
        // The wanted target itself is accepted only when it is stationary. Those without a free
        // socket are left out, as is the creature's own target.
        if (target && (target != wanted || target->IsStationary()) && target->HaveFreeSockets() && !IsOwn(*target, self))
            found.push_back(target);
    }
    // Sorting first lets the next step stop at the nearest one that can be reached, which saves
    // path searches for those farther away.
    std::ranges::sort(found, {}, [&](const Ref<ICombatTarget>& target) { return SquaredLength(target->Transform()->Position() - position); });
    const auto nearest = std::ranges::find_if(found, [this](const Ref<ICombatTarget>& target) { return IsReached(*target); });
    return nearest != found.end() ? *nearest : nullptr;
}
bool NPCCombatInteractionModule::IsReached(const ICombatTarget& target) const
{
    constexpr float Arm = 2.2f;                          // metres: an arm reaches over somebody who stands before the target
    const Vector3 here = _controllerTransform->Position();
    if (target.IsInInteractionDistance(here, Arm))
        return true;
    // A path may end short of its goal, so its last corner is tested and not merely its existence.
    // No corners at all means that the target can't be reached.
    const NavigationPath way = FindPath(here, target.GetInteractionPosition(here, 0), false);
    return !way.corners.empty() && target.IsInInteractionDistance(way.corners.back(), Arm);
}

}
