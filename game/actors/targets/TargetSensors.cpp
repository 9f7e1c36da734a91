#include "game/actors/targets/TargetSensors.h"
#include "engine/physics/Physics.h"
#include "game/actors/PlayerController.h"
#include "game/actors/actions/ActionController.h"
#include "game/actors/body/PlayerCorpController.h"
#include "game/actors/modules/CombatModules.h"
#include "game/actors/targets/SelectoinController.h"
#include "game/actors/targets/WorkTargets.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/interaction/ContainerInteractionController.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/interaction/ThingElements.h"
#include "game/interaction/TrapInteractionController.h"
#include "game/player/PlayerManager.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/EquipableItems.h"
#include "game/quests/QuestsProxy.h"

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
// Only those that could win are asked whether they are targets.
template<class T> Ref<T> BaseSensor<T>::ProccessTargetColliderArray(int count) const
{
    Ref<T> best;
    float least = Far;
    for (int i = 0; i < count; i++)
    {
        Collider& collider = *_targetArray[size_t(i)];
        float distance = DistanceTo(collider);
        if (distance > least || std::ranges::find(_collidersToExclude, _targetArray[size_t(i)]) != _collidersToExclude.end())
            continue;
        Ref<T> target = GetTarget(collider);
        if (!target)
            continue;
        distance = HowFar(target, distance);
        if (distance > least)
            continue;
        best = target;
        least = distance;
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

// ---- whom to fight
void CharacterCombatTargetSensor::OnRigControllerChanged(RigController&, const player::WeaponItemAsset* weapon)
{
    _currentAttckDistance = weapon ? weapon->AttackAction().Distance : _minCombatTargetDistance;
}
Ref<ICombatTarget> CharacterCombatTargetSensor::GetTarget(Collider& collider) const
{
    Ref<ICombatTarget> target = TargetSensor::GetTarget(collider);
    return target && TestDetectedTarget(*target) && DistanceTo(collider) <= MinCombatTargetDistance() ? target : nullptr;
}
// Whoever strikes him is one to aim at, wherever he stands.
static bool IsStriking(const Ref<ICombatTarget>& foe, const PlayerController& player)
{
    const Ref<ActorController> actor = foe->Transform() ? foe->Transform()->Get<ActorController>() : nullptr;
    return actor && actor->ActionController() && actor->ActionController()->IsActing() && actor->Target() == player.SelfTargetComponent();
}
Ref<ICombatTarget> PlayerCombatTargetSensor::FindSeen(Collider& collider) const
{
    Ref<ICombatTarget> target = CharacterCombatTargetSensor::GetTarget(collider);
    const Ref<PlayerController> player = target ? Object().GetInParents<PlayerController>() : nullptr;
    return player && !IsInPicture(target->AimTransform()->Position()) && !IsStriking(target, *player) ? nullptr : target;
}
Ref<ICombatTarget> PlayerCombatTargetSensor::GetTarget(Collider& collider) const
{
    Ref<ICombatTarget> target = FindSeen(collider);
    const Ref<PlayerController> player = target ? Object().GetInParents<PlayerController>() : nullptr;
    return player && (!player->IsNearEnough(*target) || !player->CanHit(target)) ? nullptr : target;
}
bool PlayerCombatTargetSensor::IsAnybodyInReach() const
{
    return std::ranges::any_of(OverlapSphere(Object().Position(), MinCombatTargetDistance(), _combatTargetsLayerMask), [this](const Ref<Collider>& each) {
        return std::ranges::find(_collidersToExclude, each) == _collidersToExclude.end() && FindSeen(*each);
    });
}
bool PlayerCombatTargetSensor::TestDetectedTarget(ICombatTarget&) const
{
    if (Ref<player::PlayerManager> player = core::Dependency::Get<player::PlayerManager>())
        player->HasWarning = true;
    return true;
}

// ---- what to work on
void PlayerWorkTargetSensor::Created()
{
    TargetSensor::Created();
    SetSensorRadius(10);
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
static bool IsAtHand(Vector3 way, Vector3 ahead)
{
    constexpr float AtHand = 1.3f, Ahead = 0.5f;         // metres from its edge; the cosine of how far he may be turned away
    return Length(way) < AtHand && Dot(ahead, way) >= Ahead * Length(way);
}
static bool IsEmptied(const Ref<interaction::IInteractionController>& thing)
{
    auto* box = dynamic_cast<interaction::LootContainerInteractionController*>(thing.Get());
    return box && box->IsEmptied();
}
static bool IsTrap(const Ref<interaction::IInteractionController>& thing) { return dynamic_cast<interaction::TrapInteractionController*>(thing.Get()); }
Ref<IWorkTarget> PlayerWorkTargetSensor::GetTarget(Collider& collider) const
{
    Ref<IWorkTarget> target = TargetSensor::GetTarget(collider);
    const Ref<interaction::IInteractionController> thing = target ? target->InteractionController() : nullptr;
    return (IsEmptied(thing) || IsTrap(thing)) && !IsAtHand(WayTo(collider), Object().Forward()) ? nullptr : target;
}
// For what it gives.
static bool HasRoomFor(const IWorkTarget& target)
{
    const Ref<player::Inventory> things = core::Game().Inventory;
    const player::ItemAsset* gives = WhatItGives(target);
    return !things || !gives || !things->IsFull() || things->GetSuitableCell(*gives).Container;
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
// Whoever has come where his task leads wants that, whatever else lies there, unless he looks elsewhere.
static bool IsGoal(const IWorkTarget& target, Vector3 way, Vector3 ahead)
{
    constexpr float Touched = 0.6f;                      // metres: there it doesn't matter where he looks
    const std::shared_ptr<quests::QuestsProxy> tasks = core::Game().Quests;
    return (Length(way) < Touched || IsAtHand(way, ahead)) && tasks && tasks->Goal() && tasks->Goal() == target.Transform() && HasToolFor(target);
}
// What he has at hand stays so until something else is clearly nearer. Whoever comes back for his own things wants them first, and
// whoever has won a fight what the dead had: it often lies among trees. With full bags or without a pick, whoever stands between stones and a
// chest wants into the chest. Nobody takes down his own traps while there is something else to do, and a box without anything in it comes last.
float PlayerWorkTargetSensor::HowFar(const Ref<IWorkTarget>& target, float metres) const
{
    constexpr float Beside = 2.5f, Others = 2, NoRoom = 1.5f, NoTool = 3.5f, Defence = 3, Emptied = 20, OtherWork = 40; // metres more
    constexpr float Passed = 2;                          // times as far again at most: whoever has come to something slides past its edge
    constexpr float Kept = 0.4f, Fallen = 0.5f;          // metres more
    constexpr float Touched = 0.3f;                      // whoever stands in the grass needn't look at it
    const Vector3 ahead = Object().Forward(), way = WayTo(*target->Collider());
    if (const Ref<PlayerController> player = Object().GetInParents<PlayerController>(); player && !player->IsMeant(*target))
        metres += OtherWork;
    if (IsGoal(*target, way, ahead))
        return metres;
    const float turned = Clamp01(1 - Dot(Normalized(Vector3{ahead.x, 0, ahead.z}), Normalized(way)));
    metres += std::min(Beside, Passed * metres) * turned * Clamp01(Length(way) / Touched);

    if (Selection() && Selection() != target)
        metres += Kept;

    const Ref<interaction::IInteractionController> thing = target->InteractionController();
    if (thing && thing.Object().Parent() && thing.Object().Parent()->Get<PlayerCorpController>())
        return metres;
    if (IsEmptied(thing))
        return metres + Emptied;
    if (dynamic_cast<PlayerTargetEnemyCorp*>(target.Get()))
        return metres + Fallen;
    if (IsTrap(thing))
        return metres + Others + Defence;
    return metres + Others + (!HasToolFor(*target) ? NoTool : HasRoomFor(*target) ? 0 : NoRoom);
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
