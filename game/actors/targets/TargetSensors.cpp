#include "game/actors/targets/TargetSensors.h"
#include "engine/physics/Physics.h"
#include "game/actors/PlayerController.h"
#include "game/actors/body/PlayerCorpController.h"
#include "game/actors/targets/ContainerInteractionController.h"
#include "game/actors/targets/SelectoinController.h"
#include "game/actors/targets/WorkTargets.h"
#include "game/actors/traps/TrapInteractionController.h"
#include "game/core/Dependency.h"
#include "game/core/settings/Const.h"
#include "game/player/PlayerManager.h"
#include "game/player/containers/ContainerModel.h"
#include "game/player/items/EquipableItems.h"

namespace actors {

// The nearest thing is selected: it has the ring, and the buttons act on it. Some things count as farther away than they are, by so many metres:
static constexpr float Kept = 0.6f;                      // what isn't selected, so that the selection stays while he moves between two things
static constexpr float Grown = 2;                        // plants: trees stand everywhere
static constexpr float Useless = 5;                      // what is of no use to him now: a box behind a wall, or a hare while somebody fights him
static constexpr float Emptied = 30;                     // an empty box: anything else within reach comes first
static constexpr float Turned = 0.5f;                    // what he doesn't look at: half of the distance when it's beside him, all of it behind him. So he selects by turning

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

// ---- all sensors
template<class T> void BaseSensor<T>::Update()
{
    int count = OverlapSphere(Object().Position(), _sensorRadius, _targetArray, _combatTargetsLayerMask);
    SetSelection(ProccessTargetColliderArray(count));
    if (count >= int(_targetArray.size()))
        _targetArray.resize(_targetArray.size() + TARGET_ARRAY_CAPACITY_EXPAND);
}
// Goes from near to far, so that only colliders that could be selected are asked for their targets.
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
        if (const float distance = HowFar(target, metres); distance <= least)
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

// ---- sensors of people
template<class T> float TargetSensor<T>::HowFar(const Ref<T>& target, float metres) const
{
    const Ref<T> now = this->Selection();
    return metres + (now && target != now ? Kept : 0);
}
template<class T> void TargetSensor<T>::OnSelectionChnaged(Ref<T> selection)
{
    ShowSelection(false);
    BaseSensor<T>::OnSelectionChnaged(selection);
    ShowSelection(true);
}
template<class T> void TargetSensor<T>::ShowSelection(bool value) const
{
    Ref<T> selection = this->Selection();
    Ref<Collider> collider = _needShowSelection && selection ? selection->Collider() : nullptr;
    if (Ref<SelectoinController> mark = collider ? collider.Object().template Get<SelectoinController>() : nullptr)
        mark->SetEnabled(value);
}
template class BaseSensor<ICombatTarget>;
template class BaseSensor<IWorkTarget>;
template class TargetSensor<ICombatTarget>;
template class TargetSensor<IWorkTarget>;

// ---- targets of people's blows
void CharacterCombatTargetSensor::OnRigControllerChanged(RigController&, const player::WeaponItemAsset* weapon)
{
    _currentAttckDistance = weapon ? weapon->AttackAction().Distance : _minCombatTargetDistance;
}
Ref<ICombatTarget> CharacterCombatTargetSensor::GetTarget(Collider& collider) const
{
    Ref<ICombatTarget> target = TargetSensor::GetTarget(collider);
    return target && TestDetectedTarget(*target) && DistanceTo(collider) <= MinCombatTargetDistance() ? target : nullptr;
}

// ---- targets of the player's blows
// How many metres more something counts because he doesn't look at it. `way` must be level.
static float Aside(const SceneObject& he, Vector3 way) { return (Length(way) - Dot(he.Forward(), way)) * Turned; }

Ref<ICombatTarget> PlayerCombatTargetSensor::GetTarget(Collider& collider) const
{
    Ref<ICombatTarget> target = CharacterCombatTargetSensor::GetTarget(collider);
    const Ref<PlayerController> player = target ? Object().GetInParents<PlayerController>() : nullptr;
    return player && !player->CanHit(target) ? nullptr : target;
}
float PlayerCombatTargetSensor::HowFar(const Ref<ICombatTarget>& foe, float metres) const
{
    const Ref<player::PlayerManager> player = core::Dependency::Get<player::PlayerManager>();
    const Vector3 way = foe->Transform()->Position() - Object().Position();
    const bool isUseless = foe->Tag() == CombatTargetTag::Pacific && player && player->IsFought();
    return CharacterCombatTargetSensor::HowFar(foe, metres) + Aside(Object(), {way.x, 0, way.z}) + (isUseless ? Useless : 0);
}
bool PlayerCombatTargetSensor::TestDetectedTarget(ICombatTarget&) const
{
    if (Ref<player::PlayerManager> player = core::Dependency::Get<player::PlayerManager>())
        player->HasWarning = true;
    return true;
}

// ---- things that the player works on
void PlayerWorkTargetSensor::Created()
{
    TargetSensor::Created();
    SetSensorRadius(core::Const::PLAYER_FIND_WORK_RADIUS);
}
void PlayerWorkTargetSensor::Update()
{
    const Ref<CharacterActorController> worker = Object().GetInParents<CharacterActorController>();
    const Ref<IWorkTarget> begun = worker ? dynamic_cast<IWorkTarget*>(worker->Target().Get()) : nullptr;
    if (begun && begun->IsSelectable())
        SetSelection(begun);
    else
        TargetSensor::Update();
}
// Along the ground, to the nearest point of the collider.
Vector3 PlayerWorkTargetSensor::WayTo(const Collider& collider) const
{
    const Vector3 here = Object().Position(), edge = collider.ClosestPoint({here.x, collider.Object().Position().y, here.z});
    return {edge.x - here.x, 0, edge.z - here.z};
}
// The distance to the middle counts a little, too: where two things overlap, he stands in both.
float PlayerWorkTargetSensor::DistanceTo(const Collider& collider) const
{
    constexpr float Middle = 0.1f;
    return Length(WayTo(collider)) + Middle * TargetSensor::DistanceTo(collider);
}
// Whether he has seen this box before, or put up this trap. His own body doesn't count.
static bool IsLeftThere(const IWorkTarget& target)
{
    const Ref<interaction::IInteractionController> thing = target.InteractionController();
    auto* box = dynamic_cast<ContainerInteractionControllerBase*>(thing.Get());
    const bool isKnown = box && box->IsKnown() && !box->Object().GetInParents<PlayerCorpController>();
    return isKnown || dynamic_cast<TrapInteractionController*>(thing.Get());
}
static bool IsEmptied(const IWorkTarget& target)
{
    auto* box = dynamic_cast<LootContainerInteractionController*>(target.InteractionController().Get());
    return box && (!box->Container() || box->Container()->IsEmpty());
}
// How many metres more it counts because he would rather have something else.
static float Reluctance(const IWorkTarget& target, Vector3 here)
{
    if (IsEmptied(target))
        return Emptied;
    auto* thing = dynamic_cast<const PlayerTargetWork*>(&target);
    const bool isUseless = IsLeftThere(target) || !HasToolFor(target) || !HasRoomFor(target) || (thing && IsWallBetween(here, *thing));
    return isUseless ? Useless : target.IsAutoHarvest() ? Grown : 0;
}
float PlayerWorkTargetSensor::HowFar(const Ref<IWorkTarget>& target, float metres) const
{
    return TargetSensor::HowFar(target, metres) + Aside(Object(), WayTo(*target->Collider())) + Reluctance(*target, Object().Position());
}
Ref<IWorkTarget> FakePVPCharacterWorkTargetSensor::GetTarget(Collider& collider) const
{
    Ref<IWorkTarget> target = TargetSensor::GetTarget(collider);
    bool isFree = target && !target->IsLocked(nullptr);  // raiders don't wait until another one is done
    return isFree && dynamic_cast<ContainerInteractionControllerBase*>(target->InteractionController().Get()) ? target : nullptr;
}

// ---- targets of a creature's eyes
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
