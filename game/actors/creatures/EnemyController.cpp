/*
 * Drives creatures from the moment they leave their pool until they return. What the sensor sees
 * and who strikes them passes through SetManhuntTarget to SetTarget, and TargetChanged then resets
 * the state of the chase. Each UpdateAction either walks round a shield, returns from an obstacle
 * to the first target, or leaves the work to ActorController. Two kinds differ: one runs to a
 * refuge instead of attacking, the other adds special attacks with a trigger. AddModel has to come
 * before OnPop, which hands the sensor the range read there.
 */
#include "game/actors/creatures/EnemyController.h"
#include "engine/base/Random.h"
#include "engine/frame/Clock.h"
#include "engine/navigation/Navigation.h"
#include "engine/navigation/NavigationAgent.h"
#include "game/actors/MovementModules.h"
#include "game/actors/PlayerController.h"
#include "game/actors/actions/ActionController.h"
#include "game/actors/body/AppearanceController.h"
#include "game/actors/body/RagdollController.h"
#include "game/actors/creatures/Corpses.h"
#include "game/actors/creatures/SpecialActions.h"
#include "game/actors/creatures/SpecialAttacks.h"
#include "game/actors/enemies/EnemyManager.h"
#include "game/actors/health/ActorInteractionController.h"
#include "game/actors/modules/CombatActionProviders.h"
#include "game/actors/modules/EnemySpecialAttackerModule.h"
#include "game/actors/targets/CombatTargets.h"
#include "game/actors/targets/InteractionSocket.h"
#include "game/actors/targets/SelectoinController.h"
#include "game/actors/targets/TargetSensors.h"
#include "game/config/balance/Enemy.h"
#include "game/core/CurrentGame.h"
#include "game/core/tools/SrvLogger.h"
#include "game/interaction/ActorElements.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/player/PlayerManager.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/world/Grounded.h"
#include "game/world/Here.h"
#include "game/world/land/EnviropmentManager.h"

namespace actors {

using core::Game;

COMPONENT(EnemyController, _sensor, _corpCollider)
COMPONENT(RunningAwayEnemyController, _runAwayDistance)
COMPONENT(SpecialAttackerEnemyController)

// ---------------------------------------------------------------- its life outside the pool

void EnemyController::AddModel(const interaction::ModelContainer& container)
{
    ActorController::AddModel(container);
    // Without a configuration the angle and distance keep their former values, and the mark its
    // size.
    auto* element = container->GetElement<interaction::EnemyConfigProviderInteractionModelElement>();
    if (!element)
        return;
    _overviewAngle = element->ConfigModel.detectionAngle;
    _overviewDistance = element->ConfigModel.detectionDistance;
    if (Ref<SelectoinController> mark = Object().GetInChildren<SelectoinController>(true))
        mark->SetScale(element->ConfigModel.selectionSize);
}
void EnemyController::OnPop(core::PoolableObject& po)
{
    Listen(true);
    ActorController::OnPop(po);
    _sensor->SetSensorRadius(_overviewDistance);
    _sensor->SetOverviewAngle(_overviewAngle);
    // Construct comes last: it builds the modules on the model, once the base class has taken the
    // creature out of the pool and the sensor knows its range.
    Construct(*Model());
}
void EnemyController::OnPush()
{
    Listen(false);
    Deconstruct();
    ActorController::OnPush();
}
void EnemyController::Listen(bool value)
{
    auto self = SelfDamaegableInteractionController();
    if (!self)
        return;
    // Both events take different handlers, so the lambda is generic. Adding and removing go
    // through the same list, which keeps the two in step: an event added here is also removed in
    // OnPush, and a creature used again doesn't hear it twice.
    auto change = [&](auto& event, auto operation) { value ? event.Add(this, operation) : event.Remove(this, operation); };
    change(self->OnInteractableValueChangedEvent, &EnemyController::Interactable_OnInteractableValueChangedEvent);
    change(self->OnDeadEvent, &EnemyController::OnDeath);
}

void EnemyController::Construct(player::ActorModelBase& actorModel)
{
    ActorController::Construct(actorModel);
    _actionController->SetSource(this);
    // The movement module must be set before the combat module is made, because a trigger by
    // health binds its callback to it.
    auto movement = std::make_shared<MovementModuleBase>(_navMeshAgent, _animatorController, actorModel);
    movement->OnSocketUnreachableEvent.Add(this, &EnemyController::OnCantReachTarget);
    SetMovementModule(movement);
    if (_navMeshAgent)
        _navMeshAgent->SetAtEase(true);
    ConstructCombatInteractionModule(actorModel);
    if (_corpCollider)
        _corpCollider.Object().SetActive(false);
    if (_appearanceController)
        _appearanceController->SetSilhouette(true);
}
// Kept apart from MakeCombatModule so that a derived class can wrap the ordinary blows in a module
// of its own.
void EnemyController::ConstructCombatInteractionModule(player::ActorModelBase& actorModel) { SetInteractionModule(MakeCombatModule(actorModel)); }
std::shared_ptr<NPCCombatInteractionModule> EnemyController::MakeCombatModule(player::ActorModelBase& actorModel) const
{
    auto blows = std::make_shared<EnemyCombatActionProvider>(actorModel, SelfDamaegableInteractionController()->GetSoundEventId() + "_Attack1");
    return std::make_shared<NPCCombatInteractionModule>(actorModel, Object(), Game().EnemyObstacleLayerMask(), _castOrigin, blows);
}
void EnemyController::Deconstruct()
{
    ActorController::Deconstruct();
    SetManhuntTarget(nullptr, true);
    if (_ragdoll)
        _ragdoll->OnReset();
}

void EnemyController::VOnEnable() { _sensor->OnSelectionChangedEvent.Add(this, &EnemyController::Sensor_OnSelectionChangedEvent); }
void EnemyController::VOnDisable() { _sensor->OnSelectionChangedEvent.Remove(this, &EnemyController::Sensor_OnSelectionChangedEvent); }
void EnemyController::Activate(bool fromOnEnable)
{
    ActorController::Activate(fromOnEnable);
    _sensor->SetEnabled(true);
}
void EnemyController::Deactivate(bool fromOnDisable)
{
    if (_sensor)
        _sensor->SetEnabled(false);
    SetManhuntTarget(nullptr, true);
    ActorController::Deactivate(fromOnDisable);
}

// ---------------------------------------------------------------- whom it notices

void EnemyController::SetManhuntTarget(Ref<ITarget> target, bool isResetCurrent)
{
    // A disabled creature takes no new target. An enabled one that has a target keeps it unless
    // isResetCurrent is set; null together with isResetCurrent clears it.
    if (IsEnabled() && (!Target() || isResetCurrent))
        SetTarget(target);
}
void EnemyController::Sensor_OnSelectionChangedEvent(Ref<ICombatTarget> selection)
{
    // A lost selection is ignored: a target that merely goes out of sight is still pursued.
    if (selection)
        SetManhuntTarget(selection, false);
}
void EnemyController::InteractionController_OnInteractEvent(interaction::BaseInteractionInfo& info)
{
    ActorController::InteractionController_OnInteractEvent(info);
    interaction::ActorTypeInfoElement who;
    // A blow replaces even a present target, but not when another creature struck it, so creatures
    // don't turn on each other by accident.
    if (info.TryGetElement(who) && who.Type != interaction::ActorType::Enemy && who.SourceActorTarget)
        SetManhuntTarget(who.SourceActorTarget, true);
}

void EnemyController::TargetChanged(Ref<ITarget> target)
{
    ActorController::TargetChanged(target);
    // Whatever was planned for the former target ends here. OnCantReachTarget therefore sets goal
    // only after its call to SetTarget, or it would be lost at once.
    goal = nullptr;
    isGoingRound = false;
    if (_navMeshAgent)
        _navMeshAgent->SetAtEase(!target);
    if (target && dynamic_cast<MainPlayerInteractionController*>(target->InteractionController().Get()))
        OnPlayerNoticed();
}
// The sensor only tells of changes, and it may have seen somebody while the creature was still after another one.
void EnemyController::OnTargetEmpty()
{
    ActorController::OnTargetEmpty();
    SetManhuntTarget(_sensor->Selection(), false);
}
void EnemyController::OnPlayerNoticed()
{
    // Only hunters count as a threat to the player. That the player was seen is noted for those
    // that run away, too.
    if (Ref<player::PlayerManager> player = core::Dependency::Get<player::PlayerManager>(); player && IsHunting())
        player->HasAgro = true;
    if (auto* model = dynamic_cast<player::EnemyModelBase*>(Model().Get()))
        model->IsPlayerSeen = true;
    services::AnalyticsHelper::Mobs::mob_targeted(ToString(), world::SceneNameHere());
}

void EnemyController::UpdateAction()
{
    if (IsHunting())
        WarnPlayer();
    // A blow under way is finished before the creature leaves the obstacle. SetTarget gets a copy
    // of goal, because TargetChanged clears the member while the target is being set.
    if (goal && !_actionController->HasAction() && IsWayOpen())
        SetTarget(Ref(goal));
    if (isGoingRound)
        GoRound();
    else
        ActorController::UpdateAction();
    // The module is updated in either case, also while the creature walks round something.
    if (Ref<IInteractionModule> module = InteractionModule())
        module->OnUpdate();
}

// ---------------------------------------------------------------- what it does to them

static constexpr float Patience = 0.5f;                  // seconds before it looks again for a way where there was none

// Whether a rock or a fence stands between the creature and its target. It is near enough, but would strike the obstacle for ever, so it goes on until the way is free.
bool EnemyController::IsTargetShielded() const
{
    auto* module = dynamic_cast<NPCCombatInteractionModule*>(InteractionModule().Get());
    Ref<ICombatTarget> target = dynamic_cast<ICombatTarget*>(Target().Get());
    constexpr float arm = 2.5f;                          // metres
    // Something stationary within 2.5 metres counts as reachable without asking for a shield: a
    // wall at 2 metres is struck, while one at 3 metres is tested like everybody else.
    return module && target && target->IsSelectable()    // no blow meets the dead
        && !(target->IsStationary() && target->IsInInteractionDistance(Object().Position(), arm)) && module->IsShieldedFrom(target);
}
void EnemyController::InternalStartAction(std::shared_ptr<ActorAction> action)
{
    // A shielded blow is dropped, not kept for later. From the next update on GoRound walks, and
    // once the way is free the base class starts an action anew.
    isGoingRound = !dynamic_cast<EnemySpecialAction*>(action.get()) && IsTargetShielded(); // special attacks go through walls
    if (!isGoingRound)
        ActorController::InternalStartAction(std::move(action));
}
void EnemyController::GoRound()
{
    constexpr float moved = 1;                           // metres that the target may go before it is followed
    // The shield is tested again on every update, so the walk ends as soon as the target stands
    // free, not only at the end of the way.
    isGoingRound = IsTargetShielded();
    MovementModuleBase& way = *MovementModule();
    if (!isGoingRound)
        return way.BreakMoving();
    const Vector3 there = Target()->Transform()->Position();
    // While it walks, a new way is sought only when the target is more than 1 metre from where the
    // present way leads: 0.6 metres change nothing, 1.4 do. While it stands, it waits for
    // nextLook, so that a hopeless search isn't repeated every frame.
    if (way.IsMoving() ? Distance(way.Socket()->Position(), there) <= moved : Time() < nextLook)
        return;
    nextLook = Time() + Patience;
    way.StartMoving(there, {this, [] {}});               // the empty callback lets OnCantReachTarget be called where the way ends too early
}

bool EnemyController::IsWayOpen()
{
    // This comes before the wait, so a destroyed obstacle is left at once.
    if (!Target() || !Target()->IsSelectable())
        return true;                                     // the obstacle is gone
    if (Time() < nextLook)
        return false;
    // Looking at time 10 forbids another search until 10.5. GoRound uses the same nextLook, but
    // the two don't need it together, as a change of target ends the going round.
    nextLook = Time() + Patience;
    const Vector3 here = Object().Position();
    // A way that ends short of the goal doesn't count, or the creature would leave the obstacle
    // only to be stopped by it again.
    return goal->IsSelectable() && FindPath(here, goal->GetInteractionPosition(here, 1), false).status == PathStatus::Complete;
}
void EnemyController::OnCantReachTarget(Vector3 wayEnd)
{
    constexpr float Here = 0.01f, Around = 8;            // metres
    auto* module = dynamic_cast<NPCCombatInteractionModule*>(InteractionModule().Get());
    // When it already strikes an obstacle, the target behind that is kept as the first one. Thus a
    // creature that meets a second fence behind the first still returns to the one it was after.
    const Ref<ITarget> first = goal ? goal : Target();
    // The end of the way is searched first, since what stands there is most likely what blocks it;
    // only then does the search widen to 8 metres.
    Ref<ICombatTarget> obstacle = module ? module->FindObstacle(wayEnd, first) : nullptr;
    if (!obstacle && module)                             // others stand in the way: it takes any target around
        obstacle = module->FindObstacle(wayEnd, first, Around);
    if (!obstacle)
        return;                                          // it waits as near as it can come
    SetTarget(obstacle);
    goal = obstacle->IsStationary() && obstacle != first ? first : nullptr; // after an obstacle, it returns to its first target; after somebody in its way, it doesn't
    if (Distance(wayEnd, Object().Position()) > Here)
        return;
    MovementModule()->BreakMoving();                     // it can't come nearer, since others stand there: it strikes from here
    // The base method is called directly, because this class's own would test for a shield again
    // and might send the creature walking instead.
    ActorController::InternalStartAction(module->GetCompatableAction(obstacle));
}
void EnemyController::OnBeginActionEvent(ActorAction& action)
{
    ActorController::OnBeginActionEvent(action);
    // Ranged attacks share the sound of special ones.
    bool isSpecial = dynamic_cast<EnemySpecialAction*>(&action) || dynamic_cast<EnemyRangedAttackAction*>(&action);
    core::SrvLogger::PostSoundEvent(SelfDamaegableInteractionController()->GetSoundEventId() + (isSpecial ? "_Attack_Ability" : "_Attack1"), Object());
}

std::string EnemyController::NearbySound() const
{
    // It is silent while it acts, so that idle sounds don't mix with those of its blows.
    if (!IsOn() || _actionController->HasAction())
        return "";
    return SelfDamaegableInteractionController()->GetSoundEventId() + (Target() ? "_Idle2" : "_Idle1");
}

// ---------------------------------------------------------------- only for some creatures

void SpecialAttackerEnemyController::ConstructCombatInteractionModule(player::ActorModelBase& actorModel)
{
    std::shared_ptr<ICombatActionProvider> specials;
    // The component belongs to its object. The shared pointer is built with an empty owner, so it
    // only points there and never deletes it.
    if (Ref<EnemySpecialAttackProviderComponent> found = Object().Get<EnemySpecialAttackProviderComponent>())
        specials = {std::shared_ptr<void>(), found.Get()};
    // Without special attacks there is nothing to trigger, and the module gets neither.
    _trigger = specials ? MakeTrigger(actorModel) : nullptr;
    SetInteractionModule(std::make_shared<EnemySpecialAttackerCombatInteractionModule>(actorModel, MakeCombatModule(actorModel), _trigger, Object(),
                                                                                       Game().EnemyObstacleLayerMask(), _castOrigin, specials));
}
std::shared_ptr<ISpecialAttackTrigger> SpecialAttackerEnemyController::MakeTrigger(player::ActorModelBase& actorModel)
{
    auto self = SelfDamaegableInteractionController();
    auto* element = self->ModelContainer()->GetElement<interaction::EnemyConfigProviderInteractionModelElement>();
    if (!element || !element->ConfigModel.trigger)
        return nullptr;
    const config::SpecialTrigger& trigger = *element->ConfigModel.trigger;
    // Timer and Range return their triggers at once. Heals leaves the switch for the code below,
    // which ties its trigger to the creature's health, and an unknown type gives none.
    switch (trigger.triggerType)
    {
    case config::SpecialAttackTriggerTypes::Timer: return std::make_shared<CooldownSpecialAttackTrigger>(trigger.value, true);
    case config::SpecialAttackTriggerTypes::Range: return std::make_shared<RangeSpecialAttackTrigger>(element->ConfigModel.baseAttack.distance);
    case config::SpecialAttackTriggerTypes::Heals: break;
    default: return nullptr;
    }
    auto pain = std::make_shared<HealthSpecialAttackTrigger>(trigger.value);
    // Once ready, the trigger stops the creature's walk, so that the special attack needn't wait
    // until it arrives.
    pain->OnTriggerReadyCallback = {MovementModule().Get(), &MovementModuleBase::BreakMoving};
    actorModel.Health()->OnValueChangedEvent.Add(pain.get(), &HealthSpecialAttackTrigger::OnHealthChanged);
    // The present health is passed on at once, as the event only tells of later changes.
    pain->Update(float(actorModel.Health()->CurrentValue()));
    return pain;
}
void SpecialAttackerEnemyController::UpdateAction()
{
    EnemyController::UpdateAction();
    // Triggers by time and range are left to the interaction module; only one by health starts its
    // attack from here, and not while the creature is acting.
    if (!dynamic_cast<HealthSpecialAttackTrigger*>(_trigger.get()) || !_trigger->IsReady() || _actionController->IsActing())
        return;
    _trigger = nullptr;                                  // the interaction module has it, too, and goes on with it
    MovementModule()->BreakMoving();                     // it may have been going round something
    InternalStartAction(InteractionModule()->GetCompatableAction(nullptr));
}

// ---------------------------------------------------------------- running away

void RunningAwayEnemyController::TargetChanged(Ref<ITarget> target)
{
    EnemyController::TargetChanged(target);
    if (!target)
        return;
    // Whatever it was doing is broken off first, so that it can run at once. On reaching the
    // refuge the callback clears the target, and this method returns early for null.
    _actionController->BreakAction(true);
    if (std::optional<Vector3> refuge = FindRefuge(target->Transform()->Position()))
        MovementModule()->StartMoving(*refuge, {this, [this] { SetTarget(nullptr); }});
}
// When the one from whom it flees strikes it, he may have come from another side: it forgets him, so that it runs away from where he is now.
void RunningAwayEnemyController::InteractionController_OnInteractEvent(interaction::BaseInteractionInfo& info)
{
    interaction::ActorTypeInfoElement who;
    if (info.TryGetElement(who) && who.SourceActorTarget && who.SourceActorTarget == dynamic_cast<ICombatTarget*>(Target().Get()))
        SetTarget(nullptr);
    // Unless the striker is another creature, this makes him its target anew, and TargetChanged
    // looks for a refuge from his present position.
    EnemyController::InteractionController_OnInteractEvent(info);
}
// A place to run to: away from the danger, but to the side rather than into water, or to where no way leads.
std::optional<Vector3> RunningAwayEnemyController::FindRefuge(Vector3 danger) const
{
    static Random random(1);                             // not SharedRandom, from which places are generated
    constexpr float Little = 30, More = 15, Most = 150;  // degrees to either side
    const Vector3 here = Object().Position();
    Ref<world::EnviropmentManager> place = Game().Enviropment;
    // The sector widens from 30 to 150 degrees in steps of 15, which makes at most nine tries.
    // Early ones lead nearly straight away from the danger, later ones may go sideways or partly
    // back.
    for (float most = Little;; most += More)
    {
        const Quaternion swerve = Rotation(0, random.Range(-most, most), 0);
        // From (10, 0, 0) with the danger at (7, 0, 0), a distance of 8 and no swerve, the refuge
        // is (18, 0, 0).
        Vector3 refuge = here + swerve * Normalized(here - danger) * _runAwayDistance;
        // Outside the place it turns towards the world's origin instead: from (40, 0, 0) without
        // swerve to (32, 0, 0). The danger plays no part in that direction.
        if (place && !place->IsPointInLocationBoundaries(refuge))
            refuge = here + swerve * Normalized(-here) * _runAwayDistance;
        refuge.y = world::GroundAt(refuge);
        const bool isDry = !place || !place->LocationSettings() || !place->LocationSettings()->IsUnderWater(refuge);
        const std::optional<Vector3> there = NearestOnMesh(refuge, 5);
        // The last try is taken as it is, even if wet or without a complete way, which ends the
        // loop. It is still none when no walkable point lies near.
        if (most >= Most || (isDry && there && FindPath(here, *there, false).status == PathStatus::Complete))
            return there;
    }
}
// As soon as it stands still, it forgets the danger.
void RunningAwayEnemyController::UpdateAction()
{
    // The base method isn't called, so no attack is started from here. Standing still also covers
    // the case that no refuge was found: the target is dropped on the next update, and the
    // creature can notice somebody again.
    if (!MovementModule()->IsMoving())
        SetTarget(nullptr);
}

}
