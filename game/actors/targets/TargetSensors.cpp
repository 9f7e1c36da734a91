#include "game/actors/targets/TargetSensors.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Sight.h"
#include "engine/picture/Met.h"
#include "engine/picture/SkinnedRenderer.h"
#include "game/actors/PlayerController.h"
#include "game/actors/actions/ActionController.h"
#include "game/actors/actions/CombatActions.h"
#include "game/actors/modules/CombatModules.h"
#include "game/actors/targets/SelectoinController.h"
#include "game/actors/targets/UnderFinger.h"
#include "game/actors/targets/WorkTargets.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/input/InputManager.h"
#include "game/core/settings/Layers.h"
#include "game/interaction/ContainerInteractionController.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/interaction/ThingElements.h"
#include "game/interaction/TrapInteractionController.h"
#include "game/interaction/scene/ReplicaController.h"
#include "game/interaction/things/BunkerInteractionController.h"
#include "game/player/PlayerManager.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/EquipableItems.h"
#include "game/quests/QuestsProxy.h"
#include "game/windows/hud/FreeRoom.h"
#include "game/world/Here.h"
#include "game/world/enemies/Spawn.h"

namespace actors {

using CombatSensor = BaseSensor<ICombatTarget>;
using WorkSensor = BaseSensor<IWorkTarget>;
using CombatTargetSensor = TargetSensor<ICombatTarget>;
using WorkTargetSensor = TargetSensor<IWorkTarget>;
COMPONENT(CombatSensor, _combatTargetsLayerMask, _collidersToExclude)
COMPONENT(WorkSensor, _combatTargetsLayerMask, _collidersToExclude)
COMPONENT(CombatTargetSensor, _needShowSelection)
COMPONENT(WorkTargetSensor, _needShowSelection)
COMPONENT(PlayerCombatTargetSensor)
COMPONENT(FakePVPCharacterCombatTargetSensor)
COMPONENT(PlayerWorkTargetSensor)
COMPONENT(FakePVPCharacterWorkTargetSensor)
COMPONENT(EnemyLookAtSensor)

// ---- any
template<class T> void BaseSensor<T>::Update()
{
    int count = OverlapSphere(Object().Position(), _sensorRadius, _targetArray, _combatTargetsLayerMask);
    SetSelection(ProccessTargetColliderArray(count));
    if (count >= int(_targetArray.size()))
        _targetArray.resize(_targetArray.size() + TARGET_ARRAY_CAPACITY_EXPAND);
}
// From near to far: only those that could win are asked whether they are targets, and what stands in the way.
template<class T> Ref<T> BaseSensor<T>::ProccessTargetColliderArray(int count)
{
    near.clear();
    for (int i = 0; i < count; i++)
        near.push_back({DistanceTo(*_targetArray[size_t(i)]), i});
    std::ranges::sort(near);
    Ref<T> best;
    float least = Far;
    for (const auto& [metres, i] : near)
    {
        if (metres > least)
            break;
        const Ref<Collider>& collider = _targetArray[size_t(i)];
        const Ref<T> target = std::ranges::find(_collidersToExclude, collider) == _collidersToExclude.end() ? GetTarget(*collider) : nullptr;
        if (!target)
            continue;
        float distance = HowFar(target, metres);
        if (distance <= least)
            distance += Detour(target);
        if (distance <= least)
            best = target, least = distance;
    }
    return best;
}
template<class T> float BaseSensor<T>::DistanceTo(const Collider& collider) const { return Distance(collider.Object().Position(), Object().Position()); }
template<class T> Ref<T> BaseSensor<T>::GetTarget(Collider& collider) const
{
    Ref<T> target = collider.Object().Get<T>();
    return target && target->IsSelectable() ? target : nullptr;
}
template<class T> void BaseSensor<T>::ExcludeCollider(Ref<Collider> collider)
{
    if (std::ranges::find(_collidersToExclude, collider) == _collidersToExclude.end())
        _collidersToExclude.push_back(collider);
}

template<class T> void BaseSensor<T>::SetSelection(Ref<T> value)
{
    if (value != _selection)
        OnSelectionChnaged(value);
}
template<class T> void BaseSensor<T>::OnSelectionChnaged(Ref<T> selection)
{
    _selection = selection;
    this->OnSelectionChangedEvent.Raise(selection);
}

// ---- with a mark
template<class T> void TargetSensor<T>::OnSelectionChnaged(Ref<T> selection)
{
    ShowSelection(false);
    BaseSensor<T>::OnSelectionChnaged(selection);
    ShowSelection(true);
}
template<class T> Ref<SelectoinController> TargetSensor<T>::Mark() const
{
    Ref<T> selection = this->Selection();
    Ref<Collider> collider = _needShowSelection && selection ? selection->Collider() : nullptr;
    return collider ? collider.Object().template Get<SelectoinController>() : nullptr;
}
template<class T> void TargetSensor<T>::ShowSelection(bool value) const
{
    if (Ref<SelectoinController> mark = Mark())
        mark->SetEnabled(value);
}
template class BaseSensor<ICombatTarget>;
template class BaseSensor<IWorkTarget>;
template class TargetSensor<ICombatTarget>;
template class TargetSensor<IWorkTarget>;

// ---- whom to fight
void CharacterCombatTargetSensor::OnRigControllerChanged(RigController&, const player::WeaponItemAsset* weapon)
{
    _currentAttckDistance = weapon ? weapon->AttackAction().Distance : _minCombatTargetDistance;
}
Ref<ICombatTarget> CharacterCombatTargetSensor::GetTarget(Collider& collider) const
{
    Ref<ICombatTarget> target = TargetSensor::GetTarget(collider);
    return target && TestDetectedTarget(*target) && (DistanceTo(collider) <= MinCombatTargetDistance() || IsToBeMet(target)) ? target : nullptr;
}
static constexpr float NoWay = 20;                       // metres: as if it were so much farther
// The player's own body has his things in a part of it.
static bool IsGoal(const ITarget& target)
{
    const std::shared_ptr<quests::QuestsProxy> tasks = core::Game().Quests;
    const Ref<SceneObject> goal = tasks ? tasks->Goal() : nullptr, thing = goal ? target.Transform() : nullptr;
    return thing && thing->IsPartOf(*goal);
}
// None: he is after somebody else, or nobody.
static Ref<ActorController> Hunter(const ICombatTarget& foe, const Ref<PlayerController>& player)
{
    const Ref<ActorController> actor = player && foe.Transform() ? foe.Transform()->Get<ActorController>() : nullptr;
    return actor && actor->Target() == player->SelfTargetComponent() ? actor : nullptr;
}
bool PlayerCombatTargetSensor::IsStruckBy(const Ref<ICombatTarget>& foe) const
{
    constexpr double Pause = 3;                          // seconds between two arrows
    if (const Ref<ActorController> hunter = Hunter(*foe, Object().GetInParents<PlayerController>()); hunter && hunter->ActionController() && hunter->ActionController()->IsActing())
        striker = foe, strikesUntil = Time() + Pause;
    return foe == striker && Time() < strikesUntil;
}
bool PlayerCombatTargetSensor::IsAtLift(const Ref<ICombatTarget>& foe) const
{
    constexpr float There = 4, Way = 16;                 // metres
    const Ref<ActorController> actor = foe->Transform() ? foe->Transform()->Get<ActorController>() : nullptr;
    const Ref<ITarget> goal = actor ? actor->Target() : nullptr;
    if (!goal || !dynamic_cast<interaction::BunkerInteractionController*>(goal->InteractionController().Get()) || Distance(goal->Transform()->Position(), actor.Object().Position()) > There)
        return false;
    return Distance(Object().Position(), actor.Object().Position()) + FindDetour(foe) < Way;
}
bool PlayerCombatTargetSensor::IsToBeMet(const Ref<ICombatTarget>& foe) const { return (IsStruckBy(foe) && FindDetour(foe) < NoWay) || IsAtLift(foe); }
float PlayerCombatTargetSensor::FindDetour(const Ref<ICombatTarget>& foe) const
{
    constexpr double Fresh = 0.5;                        // seconds
    const Vector3 here = Object().Position(), there = foe->Transform()->Position();
    return detours.Find(foe, here, Fresh, [&] {
        const NavigationPath path = FindPath(here, there);
        return path.status == PathStatus::Complete ? std::max(path.Length() - Distance(here, there), 0.f) : NoWay;
    });
}
static constexpr double Pause = 1.5;                     // seconds between two blows
// Who sweeps at several strikes the one he means among them.
void PlayerCombatTargetSensor::OnStruck(Ref<ITarget> met)
{
    const Ref<PlayerController> player = Object().GetInParents<PlayerController>();
    const std::shared_ptr<ActorAction> blow = player && player->ActionController() ? player->ActionController()->Action() : nullptr;
    const Ref<ICombatTarget> foe = dynamic_cast<ICombatTarget*>(met.Get());
    if (foe && foe->Tag() == CombatTargetTag::Enemy && foe->IsSelectable() && blow && blow->Target != met && !dynamic_cast<WeaponAOEAttackAction*>(blow.get()))
        struck = foe, struckUntil = Time() + Pause;
}
void PlayerCombatTargetSensor::Choose(Ref<ICombatTarget> foe)
{
    chosen = foe;
    LookRound();
}
// Whom a finger on the button is for stays so while he is dazed, or his foe is out of sight for a moment, whoever is struck meanwhile.
void PlayerCombatTargetSensor::Update()
{
    const Ref<PlayerController> player = Object().GetInParents<PlayerController>();
    const std::shared_ptr<ActorAction> blow = player && player->ActionController() ? player->ActionController()->Action() : nullptr;
    const bool isKept = struck && struck->IsSelectable() && Time() < struckUntil, isStruck = Selection() && blow && blow->Target == Selection();
    const Ref<core::InputManager> input = core::Game().InputManager;
    if (isKept ? Selection() == struck && (isStruck || (input && input->IsAttackButtonPressed)) : isStruck)
        struck = Selection(), struckUntil = Time() + Pause;
    constexpr float Near = 12;                           // metres
    if (chosen && (!chosen->IsSelectable() || Distance(chosen->Transform()->Position(), Object().Position()) > Near))
        chosen = nullptr;
    CharacterCombatTargetSensor::Update();
    if (isKept && Selection() && IsAtHisThroat(*Selection(), DistanceTo(*Selection()->Collider())))
        struck = Selection(), struckUntil = Time() + Pause;
}
static constexpr float Arm = 2.5f;                       // metres
bool PlayerCombatTargetSensor::IsAtHisThroat(const ICombatTarget& foe, float metres) const
{
    const bool isNear = metres < Arm || foe.IsInInteractionDistance(Object().Position(), Arm); // large ones bite from farther away
    return isNear && Hunter(foe, Object().GetInParents<PlayerController>());
}
float PlayerCombatTargetSensor::HowFar(const Ref<ICombatTarget>& foe, float metres) const
{
    constexpr float AfterHim = 1, Elsewhere = 2.5f;      // metres: those at the lift come first, and last whoever is after neither
    const Ref<PlayerController> player = Object().GetInParents<PlayerController>();
    if (chosen && !(chosen->Tag() == CombatTargetTag::Pacific && IsAtHisThroat(*foe, metres)))
        return metres + (foe != chosen ? NoWay : 0);
    const float less = !player || IsAtLift(foe) ? 0 : Hunter(*foe, player) ? AfterHim : Elsewhere;
    return metres + Reluctance(foe, metres) + less + (player && !player->IsMeant(*foe) ? NoWay : 0);
}
float PlayerCombatTargetSensor::Reluctance(const Ref<ICombatTarget>& foe, float metres) const
{
    constexpr float Other = 2.5f, Nearer = 0.5f;         // metres: whom he would have to follow; who is at hand comes first only when he is nearer by that
    constexpr float Gone = 3;                            // metres: large beasts bite from nearly there
    constexpr float Kept = 0.3f;                         // metres: of two who come side by side one stays the one he means
    if (!struck || !struck->IsSelectable() || Time() >= struckUntil)
        return Selection() && foe != Selection() && !IsAtHisThroat(*foe, metres) ? Kept : 0;
    if (foe == struck)
        return 0;
    const Ref<PlayerController> player = Object().GetInParents<PlayerController>();
    if (IsAtHisThroat(*foe, metres))
        return Nearer;
    if (player && player->CanFire())
        return NoWay;
    if (!IsAtLift(foe))
        return Other;
    const bool hasLeft = !IsAtLift(struck) && DistanceTo(*struck->Collider()) > Gone;
    return hasLeft ? 0 : metres < Arm ? Nearer : Other;
}
// Shots need no way.
float PlayerCombatTargetSensor::Detour(const Ref<ICombatTarget>& foe) const
{
    const Ref<PlayerController> player = Object().GetInParents<PlayerController>();
    return player && !player->CanFire() ? FindDetour(foe) : 0;
}
// Whose head looks out from behind the picture's edge is seen, too.
static bool IsPartlyInPicture(const ICombatTarget& target)
{
    if (IsInPicture(target.AimTransform()->Position()))
        return true;
    const Ref<Renderer> body = target.Transform()->GetInChildren<Renderer>();
    if (!body)
        return false;
    const auto [middle, half] = body->Bounds();
    const std::array sides{Vector3{half.x, 0, 0}, Vector3{0, half.y, 0}, Vector3{0, 0, half.z}};
    return std::ranges::any_of(sides, [&](Vector3 side) { return IsInPicture(middle + side) || IsInPicture(middle - side); });
}
Ref<ICombatTarget> PlayerCombatTargetSensor::FindSeen(Collider& collider) const
{
    Ref<ICombatTarget> target = CharacterCombatTargetSensor::GetTarget(collider);
    const Ref<PlayerController> player = target ? Object().GetInParents<PlayerController>() : nullptr;
    if (player && !IsPartlyInPicture(*target) && !IsStruckBy(target) && !IsAtLift(target))
        return nullptr;
    const bool isNewPrey = player && target->Tag() == CombatTargetTag::Pacific && target != Selection() && target != chosen;
    return isNewPrey && windows::IsUnderButtons(target->AimTransform()->Position()) ? nullptr : target;
}
Ref<ICombatTarget> PlayerCombatTargetSensor::GetTarget(Collider& collider) const
{
    Ref<ICombatTarget> target = FindSeen(collider);
    const Ref<PlayerController> player = target ? Object().GetInParents<PlayerController>() : nullptr;
    const bool isHunted = player && target != chosen && target->Tag() == CombatTargetTag::Pacific && The<player::PlayerManager>().IsFought(); // then he hunts nobody
    return isHunted || (player && (!(player->IsNearEnough(*target) || IsStruckBy(target) || IsAtLift(target)) || !player->CanHit(target))) ? nullptr : target;
}
bool PlayerCombatTargetSensor::IsAnybodyInReach() const
{
    return std::ranges::any_of(OverlapSphere(Object().Position(), MinCombatTargetDistance(), _combatTargetsLayerMask), [this](const Ref<Collider>& each) {
        const Ref<ICombatTarget> foe = std::ranges::find(_collidersToExclude, each) == _collidersToExclude.end() ? FindSeen(*each) : nullptr;
        return foe && (foe->Tag() != CombatTargetTag::Pacific || IsGoal(*foe));
    });
}
bool PlayerCombatTargetSensor::TestDetectedTarget(ICombatTarget&) const
{
    if (Ref<player::PlayerManager> player = core::Dependency::Get<player::PlayerManager>())
        player->HasWarning = true;
    return true;
}

// ---- what to work on
static constexpr float InPicture = 28;                   // metres round him
static bool IsWalking()
{
    const Ref<core::InputManager> input = core::Game().InputManager;
    return input && input->IsDrugingEnoughToMove();
}
void PlayerWorkTargetSensor::Created()
{
    TargetSensor::Created();
    SetSensorRadius(10);
}
void PlayerWorkTargetSensor::Update()
{
    const Ref<CharacterActorController> worker = Object().GetInParents<CharacterActorController>();
    const Ref<IWorkTarget> begun = worker ? dynamic_cast<IWorkTarget*>(worker->Target().Get()) : nullptr;
    const bool isHeld = Time() < heldUntil && held && held->IsSelectable(), isBegun = begun && begun->IsSelectable() && (!isHeld || begun == held);
    if (isHeld || isBegun)
        SetSelection(isHeld ? held : begun);
    else
        TargetSensor::Update();
    if (IsWalking())
        cameTo = Selection() && HasToolFor(*Selection()) && HasRoomFor(*Selection()) ? Selection() : nullptr;
    else if (Selection() != cameTo || (worker && worker->Target()))
        cameTo = nullptr;
    if (Ref<SelectoinController> mark = Mark())
        mark->SetBegun(isBegun);
}
static constexpr float AtHand = 1.3f;                    // metres from its edge
static bool IsAtHand(Vector3 way, Vector3 ahead)
{
    constexpr float Ahead = 0.5f;                        // the cosine of how far he may be turned away
    return Length(way) < AtHand && Dot(ahead, way) >= Ahead * Length(way);
}
static bool IsEmptied(const Ref<interaction::IInteractionController>& thing)
{
    auto* box = dynamic_cast<interaction::LootContainerInteractionController*>(thing.Get());
    return box && box->IsEmptied();
}
// Something else than his own chests and what he has lost: what lies there he has left there.
static bool IsKnown(const Ref<interaction::IInteractionController>& thing)
{
    auto* box = dynamic_cast<interaction::ContainerInteractionControllerBase*>(thing.Get());
    return box && !box->IsNew() && !dynamic_cast<interaction::StorageInteractionController*>(box) && !IsLost(box->Object());
}
static bool IsTrap(const Ref<interaction::IInteractionController>& thing) { return dynamic_cast<interaction::TrapInteractionController*>(thing.Get()); }
// A trap lies low: he stands at it whichever way he looks.
static bool IsStoodAt(const Ref<interaction::IInteractionController>& thing, Vector3 way, Vector3 ahead)
{
    constexpr float Foot = 0.8f;                         // metres from its edge
    return IsAtHand(way, ahead) || (IsTrap(thing) && Length(way) < Foot);
}
void PlayerWorkTargetSensor::Hold(Ref<IWorkTarget> meant)
{
    constexpr double Moment = 2;                         // seconds: a blow may still end
    held = meant;
    heldUntil = Time() + Moment;
}
// Somebody who speaks hides what lies behind him. Walls and trees don't: they give way to whoever looks.
static RayHit FindSpeaker(const Ray& sight)
{
    for (const RayHit& hit : RaycastAll(sight, Far, core::Game().FindTerrainLayerMask()))
    {
        const SceneObject& body = hit.collider.Object();
        const Ref<SkinnedRenderer> drawn = body.GetInChildren<SkinnedRenderer>(); // his collider is broader
        if (body.GetInChildren<interaction::ReplicaController>() && (!drawn || WhereMet(sight, *drawn) < Far))
            return hit;
    }
    return {};
}
// Up to where a thing is drawn.
static float Top(const SceneObject& target)
{
    const Ref<interaction::InteractionControllerBase> thing = target.GetInParents<interaction::InteractionControllerBase>();
    float top = target.Get<Collider>()->Bounds().center.y;
    for (const Ref<MeshRenderer>& part : thing ? thing.Object().GetAllInChildren<MeshRenderer>() : std::vector<Ref<MeshRenderer>>())
        top = std::max(top, part->Bounds().Max().y);
    return top;
}
// How far the look passes by its body.
static float AsideOf(const Ray& sight, const Collider& thing)
{
    const Vector3 middle = thing.Bounds().center, near = sight.At(Dot(middle - sight.origin, sight.direction));
    const float trunk = Aside(sight, NearestOver(sight, middle, Top(thing.Object()) - middle.y)) - thing.Bounds().extents.x;
    return std::min(Distance(near, thing.ClosestPoint(near)), std::max(trunk, 0.f));
}
static constexpr float Thumb = 0.5f;                     // metres beside it
Ref<IWorkTarget> PlayerWorkTargetSensor::FindThingAt(const Ray& sight) const
{
    const Ref<IWorkTarget> thing = FindSeen(sight);
    return thing && AsideOf(sight, *thing->Collider()) < Thumb && (thing == Selection() || WhereSeen(sight, thing) < Far) ? thing : nullptr;
}
Ref<IWorkTarget> PlayerWorkTargetSensor::FindSeen(const Ray& sight) const
{
    const RayHit speaker = FindSpeaker(sight);
    std::vector<Ref<IWorkTarget>> things;
    for (const Ref<Collider>& each : OverlapSphere(Object().Position(), InPicture, _combatTargetsLayerMask))
    {
        const float far = Dot(each->Bounds().center - sight.origin, sight.direction);
        const bool isHidden = speaker && far > speaker.distance && !each.Object().IsPartOf(speaker.collider.Object()) && Distance(speaker.point, each->ClosestPoint(speaker.point)) > Thumb / 2;
        const Ref<IWorkTarget> target = isHidden ? nullptr : TargetSensor::GetTarget(*each);
        if (target && !(IsTrap(target->InteractionController()) && world::IsIn(world::StageType::Night) && Length(WayTo(*each)) >= AtHand))
            things.push_back(target);
    }
    return FindUnderFinger(sight, things);
}
// From its middle (0) to its edge on his side (1): so much of it lies in the picture.
bool PlayerWorkTargetSensor::IsSeen(const Collider& thing, float side) const
{
    const Vector3 middle = thing.Bounds().center, here = Object().Position();
    return IsInPicture(Lerp(middle, thing.ClosestPoint({here.x, middle.y, here.z}), side));
}
// The radar shows boxes beside the picture, too.
bool PlayerWorkTargetSensor::IsBoxBefore(const IWorkTarget& dead) const
{
    constexpr float Steps = 3;                           // metres: what a dead one had who lies so near is at hand
    constexpr size_t More = 24;
    const float metres = dynamic_cast<const PlayerTargetEnemyCorp*>(&dead) && !IsLost(*dead.Transform()) ? DistanceTo(*dead.Collider()) : 0;
    const Ref<PlayerController> player = metres > Steps ? Object().GetInParents<PlayerController>() : nullptr;
    if (!player)
        return false;
    auto look = [&] { return size_t(OverlapSphere(Object().Position(), metres, nearer, _combatTargetsLayerMask)); };
    size_t count = look();
    for (; count == nearer.size(); count = look())
        nearer.resize(count + More);
    return std::ranges::any_of(std::span(nearer).first(count), [&](const Ref<Collider>& each) {
        const Ref<IWorkTarget> box = DistanceTo(*each) < metres ? TargetSensor::GetTarget(*each) : nullptr;
        return box && IsNew(*box) && !dynamic_cast<PlayerTargetEnemyCorp*>(box.Get()) && !player->IsGuarded(*box) && DistanceTo(*each) + Detour(box) < metres;
    });
}
// The view moves for whatever has the ring: while he stands there, that mustn't take it away again.
bool PlayerWorkTargetSensor::HasRing(const Collider& thing) const { return !IsWalking() && Selection() && Selection()->Collider().Get() == &thing; }
// Its ring lies under a thumb, and so far away that the camera doesn't bring it out from there.
bool PlayerWorkTargetSensor::IsRingHidden(const Collider& thing) const
{
    constexpr float Steps = 3;                           // metres
    return !HasRing(thing) && Length(WayTo(thing)) > Steps && Object().GetInParents<PlayerController>() && windows::IsUnderButtons(thing.Object().Position());
}
Ref<IWorkTarget> PlayerWorkTargetSensor::FindFarther(bool isShown) const
{
    Ref<IWorkTarget> best;
    float least = Far;
    for (const Ref<Collider>& each : OverlapSphere(Object().Position(), InPicture, _combatTargetsLayerMask))
    {
        const bool isSeen = isShown ? IsSeen(*each, 0) && !IsRingHidden(*each) : IsSeen(*each, 1);
        const Ref<IWorkTarget> target = isSeen ? TargetSensor::GetTarget(*each) : nullptr;
        if (!target)
            continue;
        const Ref<interaction::IInteractionController> thing = target->InteractionController();
        const float distance = IsTrap(thing) || IsKnown(thing) || IsEmptied(thing) || IsBoxBefore(*target) ? Far : HowFar(target, DistanceTo(*each));
        const float more = distance < least ? Detour(target) : NoWay;
        if (more < NoWay && distance + more < least && !(isShown && IsCovered(target)))
            best = target, least = distance + more;
    }
    return best;
}
Ref<IWorkTarget> PlayerWorkTargetSensor::GetTarget(Collider& collider) const
{
    constexpr float Steps = 2;                           // metres that he goes for anything while somebody is after him
    Ref<IWorkTarget> target = TargetSensor::GetTarget(collider);
    const Ref<interaction::IInteractionController> thing = target ? target->InteractionController() : nullptr;
    // One that is touched itself is meant all the same.
    const bool isNeeded = IsTrap(thing) && (world::IsIn(world::StageType::Night) || The<player::PlayerManager>().IsFought());
    const bool isPassedBy = isNeeded || ((IsTrap(thing) || IsKnown(thing)) && !IsStoodAt(thing, WayTo(collider), Object().Forward()));
    const bool isTooFar = target && Length(WayTo(collider)) > Steps && The<player::PlayerManager>().IsFought() && !IsLost(*target->Transform());
    return IsEmptied(thing) || isPassedBy || isTooFar || !IsSeen(collider, 0.5f) || IsRingHidden(collider) || (target && IsBoxBefore(*target)) ? nullptr : target;
}
Vector3 PlayerWorkTargetSensor::WayTo(const Collider& collider) const
{
    const Vector3 here = Object().Position();
    const Vector3 edge = collider.ClosestPoint({here.x, collider.Object().Position().y, here.z});
    return {edge.x - here.x, 0, edge.z - here.z};
}
float PlayerWorkTargetSensor::DistanceTo(const Collider& collider) const
{
    constexpr float Middle = 0.1f;                       // where two overlap, he stands in both
    return Length(WayTo(collider)) + Middle * TargetSensor::DistanceTo(collider);
}
// It stands close beside him, or diagonally behind: he needn't look at furniture to mean it. Or it is some steps ahead, and he looks right at it.
static bool IsTouched(const IWorkTarget& target, Vector3 way, Vector3 ahead)
{
    constexpr float Elbow = 0.6f, Behind = -0.8f;        // metres from its edge; the cosine of how far he may be turned away
    constexpr float Steps = 2.5f, Straight = 0.9f;
    const float metres = Length(way), turned = Dot(ahead, way);
    return !target.IsAutoHarvest() && ((metres < Elbow && turned >= Behind * metres) || (metres < Steps && turned >= Straight * metres));
}
static constexpr float Meant = 1;                        // metres: of two things that lie about equally well he takes the one that his task is about
// How many metres he would rather go for something else.
static float Reluctance(const IWorkTarget& target, float metres, bool isAtHand, bool isTouched)
{
    constexpr float Beside = 2.5f, Usual = 3.5f, Useless = 6, Known = 9, Steps = 3;
    const Ref<interaction::IInteractionController> thing = target.InteractionController();
    if (IsNew(target))
        return 0;
    if (IsKnown(thing) || (IsTrap(thing) && !IsGoal(target)))
        return Known;
    if (!HasToolFor(target) || !HasRoomFor(target))
        return Useless;
    if (isAtHand && !target.IsAutoHarvest())
        return 0;
    if (metres < Steps && IsGoal(target))
        return target.IsAutoHarvest() ? Meant : 0;       // no tree comes before what he stands at because of his task
    return isTouched ? Beside : Usual;
}
// And while he is at something else.
static float OtherWork(const PlayerController& player, const IWorkTarget& target)
{
    constexpr float Held = 40, Next = 20, Left = 4;      // his finger is still on the button for that; he was left to gather, or opens boxes
    if (player.IsMeant(target))
        return player.IsLooting() && target.IsAutoHarvest() && !IsGoal(target) ? Left : 0;
    if (!player.AutoWorkMode())
        return player.IsNextWork(target) ? Next : Held;
    if (!CanHarvest(target))
        return Held;
    return IsGoal(target) ? 0 : Left;
}
static bool IsBurdened()
{
    const Ref<player::Inventory> things = core::Game().Inventory;
    return things && things->IsFull();
}
static bool IsOwnChest(const IWorkTarget& target) { return dynamic_cast<interaction::StorageInteractionController*>(target.InteractionController().Get()); }
bool PlayerWorkTargetSensor::IsFindAtHand(const IWorkTarget& target) const { return !IsWalking() && IsNew(target) && Length(WayTo(*target.Collider())) < AtHand; }
float PlayerWorkTargetSensor::HowFar(const Ref<IWorkTarget>& target, float metres) const
{
    constexpr float Aside = 1;                           // times as far again, since it isn't before him; he turns to what his task is about
    constexpr float Kept = 0.4f, Clearly = 2, Come = 4;  // metres: what he has at hand stays so until something else is nearer, or clearly so; what he came to gives way only to what is beside him
    constexpr float Burdened = 2;                        // metres: with full bags he takes his chest
    constexpr float Left = 6, Beside = 1.6f;             // metres: whoever walks on rather means what lies before him
    const Ref<PlayerController> player = Object().GetInParents<PlayerController>();
    const Vector3 ahead = Object().Forward(), way = WayTo(*target->Collider());
    const Ref<IWorkTarget> now = Selection();
    const bool isGoal = IsGoal(*target), hasCome = now && now == cameTo && !IsWalking();
    const float kept = !now || now == target ? 0 : hasCome && Length(way) > Beside ? Come : player && (IsFindAtHand(*now) || player->IsAt(*now)) ? Clearly : Kept;
    const float turned = Clamp01(1 - Dot(Normalized(Vector3{ahead.x, 0, ahead.z}), Normalized(way)));
    const bool isLeft = player && IsWalking() && metres > AtHand && Dot(ahead, way) < 0;
    const float aside = (isGoal ? std::min(metres, AtHand) : metres) * Aside * turned;
    const float other = (isGoal ? 0 : Meant) + (IsBurdened() && !IsOwnChest(*target) ? Burdened : 0) + (isLeft ? Left : 0) + (player ? OtherWork(*player, *target) : 0);
    return metres + aside + Reluctance(*target, metres, IsStoodAt(target->InteractionController(), way, ahead), IsTouched(*target, way, ahead)) + kept + other;
}
// What he stands at needs no way, unless a wall leads him round.
float PlayerWorkTargetSensor::Detour(const Ref<IWorkTarget>& target) const
{
    constexpr float Unseen = 3;                          // metres; he sees no ring under a button, or behind a tent
    constexpr float Guarded = 8;                         // metres: what nobody watches comes first
    constexpr double Fresh = 1;                          // seconds
    constexpr float Largest = 3;                         // metres from the middle of what he stands at
    const Vector3 here = Object().Position();
    return detours.Find(target, here, Fresh, [&] {
        if (Length(WayTo(*target->Collider())) < AtHand && target->IsInInteractionDistance(here, Largest))
            return 0.f;
        const Vector3 there = target->GetInteractionPosition(here, target->GetTargetSpecificAction().Distance);
        const NavigationPath path = FindPath(here, there);
        if (path.status != PathStatus::Complete)
            return NoWay;
        const Ref<PlayerController> player = Object().GetInParents<PlayerController>();
        const bool isHidden = player && ((!HasRing(*target->Collider()) && windows::IsUnderButtons(target->Collider()->Bounds().center)) || IsCovered(target));
        return std::max(path.Length() - Distance(here, there), 0.f) + (isHidden ? Unseen : 0) + (player && player->IsGuarded(*target) ? Guarded : 0);
    });
}
Ref<IWorkTarget> FakePVPCharacterWorkTargetSensor::GetTarget(Collider& collider) const
{
    Ref<IWorkTarget> target = TargetSensor::GetTarget(collider);
    bool isFree = target && !target->IsLocked(nullptr);  // nobody waits for another one to be done
    return isFree && dynamic_cast<interaction::ContainerInteractionControllerBase*>(target->InteractionController().Get()) ? target : nullptr;
}

// ---- whom a creature sees
Ref<ICombatTarget> EnemyLookAtSensor::GetTarget(Collider& collider) const
{
    Ref<ICombatTarget> target = BaseSensor::GetTarget(collider);
    if (!target)
        return nullptr;
    Vector3 way = target->Transform()->Position() - Object().Position(), ahead = Object().Forward();
    way.y = ahead.y = 0;
    return Angle(ahead, way) < _overviewAngle / 2 ? target : nullptr;
}

}
