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
#include "game/actors/creatures/SeenBeside.h"
#include "game/actors/creatures/SpecialActions.h"
#include "game/actors/creatures/SpecialAttacks.h"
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
#include "game/interaction/ActorInteractionController.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/player/PlayerManager.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/world/Grounded.h"
#include "game/world/Here.h"
#include "game/world/enemies/EnemyManager.h"
#include "game/world/land/EnviropmentManager.h"

namespace actors {

using core::Game;

COMPONENT(EnemyController, _sensor, _corpCollider, _breadth)
COMPONENT(RunningAwayEnemyController, _runAwayDistance)
COMPONENT(SpecialAttackerEnemyController)

// ---------------------------------------------------------------- its life

void EnemyController::AddModel(const save::ModelContainer& container)
{
    ActorController::AddModel(container);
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
    auto change = [&](auto& event, auto operation) { value ? event.Add(this, operation) : event.Remove(this, operation); };
    change(self->OnInteractableValueChangedEvent, &EnemyController::Interactable_OnInteractableValueChangedEvent);
    change(self->OnDeadEvent, &EnemyController::OnDeath);
}

void EnemyController::Construct(player::ActorModelBase& actorModel)
{
    ActorController::Construct(actorModel);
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
void EnemyController::ConstructCombatInteractionModule(player::ActorModelBase& actorModel) { SetInteractionModule(MakeCombatModule(actorModel)); }
std::shared_ptr<NPCCombatInteractionModule> EnemyController::MakeCombatModule(player::ActorModelBase& actorModel) const
{
    auto blows = std::make_shared<EnemyCombatActionProvider>(actorModel, SelfDamaegableInteractionController()->GetSoundEventId() + "_Attack1", _breadth);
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

bool EnemyController::IsAfterPlayer() const
{
    const Ref<PlayerController> player = PlayerController::Current();
    return player && !IsDead() && IsHunting() && Target() == player->SelfTargetComponent();
}
void EnemyController::SetManhuntTarget(Ref<ITarget> target, bool isResetCurrent)
{
    if (IsEnabled() && (!Target() || isResetCurrent))
        SetTarget(target);
}
void EnemyController::Sensor_OnSelectionChangedEvent(Ref<ICombatTarget> selection)
{
    if (selection)
        SetManhuntTarget(selection, false);
}
void EnemyController::InteractionController_OnInteractEvent(interaction::BaseInteractionInfo& info)
{
    ActorController::InteractionController_OnInteractEvent(info);
    interaction::ActorTypeInfoElement who;
    if (info.TryGetElement(who) && who.Type != interaction::ActorType::Enemy && who.SourceActorTarget)
        SetManhuntTarget(who.SourceActorTarget, true);
}

void EnemyController::TargetChanged(Ref<ITarget> target)
{
    ActorController::TargetChanged(target);
    if (_navMeshAgent)
        _navMeshAgent->SetAtEase(!target);
    if (target && dynamic_cast<interaction::MainPlayerInteractionController*>(target->InteractionController().Get()))
        OnPlayerNoticed();
}
void EnemyController::OnPlayerNoticed()
{
    if (Ref<player::PlayerManager> player = core::Dependency::Get<player::PlayerManager>(); player && IsHunting())
        player->HasAgro = true;
    if (auto* model = dynamic_cast<player::EnemyModelBase*>(Model().Get()))
        model->IsPlayerSeen = true;
    services::AnalyticsHelper::Mobs::mob_targeted(ToString(), world::SceneNameHere());
}

static constexpr float Patience = 0.5f;                  // seconds before it looks again for a way where there was none
void EnemyController::UpdateAction()
{
    if (IsHunting())
        WarnPlayer();
    ComeOut();
    MindWhoIsInTheWay();
    if (isGoingRound)
        GoRound();
    else if (shutOff && !_actionController->HasAction() && IsWayOpen())
        SetTarget(std::exchange(shutOff, nullptr));
    else if (shutOff && !_actionController->HasAction() && Time() >= nextLook)
        JoinOthers();
    if (!isGoingRound)
        ActorController::UpdateAction();
    if (Ref<IInteractionModule> module = InteractionModule())
        module->OnUpdate();
}

// ---------------------------------------------------------------- what it does about them

// Near enough, but behind a rock or a fence, it would strike that for ever: it goes on towards its target until nothing stands between.
bool EnemyController::IsTargetShielded() const
{
    auto* module = dynamic_cast<NPCCombatInteractionModule*>(InteractionModule().Get());
    Ref<ICombatTarget> target = dynamic_cast<ICombatTarget*>(Target().Get());
    constexpr float arm = 2.5f;                          // metres
    return module && target && target->IsSelectable()    // nothing ever meets the dead
        && !(target->IsStationary() && target->IsInInteractionDistance(Object().Position(), arm)) && module->IsShieldedFrom(target, isShooting);
}
void EnemyController::InternalStartAction(std::shared_ptr<ActorAction> action)
{
    isShooting = dynamic_cast<EnemyProjectileAttackAction*>(action.get());
    isGoingRound = !dynamic_cast<EnemySpecialAction*>(action.get()) && IsTargetShielded(); // a scream goes through walls
    reach = action ? action->ActionInfo.Distance : 0;
    if (!isGoingRound)
        ActorController::InternalStartAction(std::move(action));
}
// Behind the player one wouldn't see it: it circles him until one does.
void EnemyController::ComeOut()
{
    constexpr float Pace = 1.6f;                         // metres a second
    const Ref<PlayerController> player = PlayerController::Current();
    if (!player || Target() != player->SelfTargetComponent() || MovementModule()->IsMoving())
        return;
    if (const std::optional<Vector3> beside = FindSeenBeside(*this))
        MovementModule()->Move(ClampLength(*beside - Object().Position(), Pace * DeltaTime()));
}
// In a door, or between two chests, there is no way round him: it would push against him for ever.
void EnemyController::MindWhoIsInTheWay()
{
    constexpr float Trembling = 0.6f, Near = 1, Ahead = 0.5f; // metres; metres between them; cosine
    constexpr double Long = 1;                           // seconds
    const Vector3 here = Object().Position();
    if (!MovementModule()->IsMoving() || Distance(here, gotTo) > Trembling)
    {
        gotTo = here;
        gotThere = Time();
    }
    if (Time() - gotThere < Long || !IsHunting() || !Target())
        return;
    const Ref<PlayerController> player = PlayerController::Current();
    const Ref<ITarget> he = player ? Ref<ITarget>(player->SelfTargetComponent()) : nullptr;
    if (!he || !he->IsSelectable() || (Target() == he && !isGoingRound))
        return;
    const Vector3 way = player.Object().Position() - here;
    if (Length(way) > _navMeshAgent->Radius() + Near || Dot(Normalized(way), Normalized(_navMeshAgent->DesiredVelocity())) < Ahead)
        return;
    if (Target() != he)
        return SetTarget(he);
    isGoingRound = false;                                // he leans at a door's post: that may take the blow
    MovementModule()->BreakMoving();
    ActorController::InternalStartAction(InteractionModule()->GetCompatableAction(he));
}
void EnemyController::GoRound()
{
    constexpr float moved = 1;                           // metres that the target may go before it is followed
    isGoingRound = IsTargetShielded() || (Target() && Target()->IsSelectable() && !Target()->IsInInteractionDistance(Object().Position(), reach));
    MovementModuleBase& way = *MovementModule();
    if (!isGoingRound)
        return way.BreakMoving();
    Vector3 there = Target()->Transform()->Position();
    if (way.IsMoving() ? Distance(way.Socket()->Position(), there) <= moved : Time() < nextLook)
        return;
    nextLook = Time() + Patience;
    way.StartMoving(there);
    if (_navMeshAgent->Status() == PathStatus::Partial && !_navMeshAgent->HasPath())
        OnCantReachTarget(Object().Position());          // it stands where the way ends already
}

bool EnemyController::IsWayOpen() const
{
    const Vector3 here = Object().Position();
    const bool isAtWall = dynamic_cast<EnemyTargetConstruction*>(Target().Get());
    const bool hasGivenUp = !Target() && shutOff.Get() == dynamic_cast<ITarget*>(_sensor->Selection().Get()); // yet he is still seen
    return (isAtWall || hasGivenUp) && shutOff->IsSelectable() && FindPath(here, shutOff->GetInteractionPosition(here, 1), false).status == PathStatus::Complete;
}
// Each at a wall of its own, they would take all night: they go together for the weakest of those that they strike.
void EnemyController::JoinOthers()
{
    constexpr int room = 6;
    constexpr float weaker = 0.98f;                      // times as much health as its own wall
    auto* own = dynamic_cast<EnemyTargetConstruction*>(Target().Get());
    if (!own || !own->IsSelectable() || !Game().Enemys || Time() < joinsAgain)
        return;
    nextLook = Time() + Patience;
    std::vector<EnemyTargetConstruction*> struck;        // once for each who strikes it
    for (const Ref<world::Spawn>& foe : Game().Enemys->Spawns())
        if (auto* wall = foe ? dynamic_cast<EnemyTargetConstruction*>(foe->Controller()->Target().Get()) : nullptr; wall && wall->IsSelectable())
            struck.push_back(wall);
    const Vector3 here = Object().Position();
    auto isReached = [&](Vector3 there) { return FindPath(here, there, false).status == PathStatus::Complete; };
    auto holdsOff = [&](const EnemyTargetConstruction& wall) {
        const Vector3 middle = wall.Object().Position(), ahead = wall.Object().Forward();
        return isReached(middle + ahead) != isReached(middle - ahead);
    };
    auto health = [](const EnemyTargetConstruction& wall) { return float(wall.DamageableInteractionController()->DamageableElement()->Health().CurrentValue()); };
    EnemyTargetConstruction* weakest = nullptr;
    float least = health(*own) * weaker;
    for (EnemyTargetConstruction* wall : struck)
        if (std::ranges::count(struck, wall) < room && health(*wall) < least && holdsOff(*wall))
        {
            least = health(*wall);
            weakest = wall;
        }
    if (weakest)
        SetTarget(weakest);
}
void EnemyController::OnCantReachTarget(Vector3 nearestReachablePosition)
{
    if (Target() && !dynamic_cast<EnemyTargetConstruction*>(Target().Get()))
        shutOff = Target();
    auto* module = dynamic_cast<NPCCombatInteractionModule*>(InteractionModule().Get());
    Ref<ICombatTarget> obstacle = module ? module->FindObstacle(nearestReachablePosition, Target()) : nullptr;
    const Vector3 here = Object().Position();
    const bool isHeldUp = Distance(nearestReachablePosition, here) < 0.01f;
    constexpr float behind = 2.2f, there = 1;            // metres: in the second row; where the way ends, or nearly so
    auto* wall = dynamic_cast<EnemyTargetConstruction*>(Target().Get());
    const bool endsHere = isHeldUp || (obstacle == wall && Distance(nearestReachablePosition, here) < there);
    const bool isAtWall = wall && module && endsHere && Distance(wall->Collider()->ClosestPoint(here), here) < behind && !module->IsShieldedFrom(wall);
    if (isAtWall)
        obstacle = wall;
    if (isAtWall || (obstacle && obstacle->IsStationary() && isHeldUp))
    {
        MovementModule()->BreakMoving();                 // others stand where it wants to: it strikes from here
        SetTarget(obstacle);
        return ActorController::InternalStartAction(module->GetCompatableAction(obstacle));
    }
    if (wall && endsHere && obstacle == wall)
        obstacle = nullptr;                              // something solid takes its blows there
    if (!obstacle && module)
        obstacle = module->FindWallAwayFrom(MovementModule()->IsMoving() ? MovementModule()->Socket()->Position() : nearestReachablePosition);
    constexpr double Settled = 15;                       // seconds
    if (wall && obstacle != wall)
        joinsAgain = Time() + Settled;
    if (!obstacle)
        MovementModule()->BreakMoving();
    if (obstacle && obstacle == Target())                // no place beside it is free: it is struck from where the way ends
        MovementModule()->Socket()->SetPosition(nearestReachablePosition);
    SetTarget(obstacle);
}
void EnemyController::OnBeginActionEvent(ActorAction& action)
{
    ActorController::OnBeginActionEvent(action);
    bool isSpecial = dynamic_cast<EnemySpecialAction*>(&action) || dynamic_cast<EnemyRangedAttackAction*>(&action);
    core::SrvLogger::PostSoundEvent(SelfDamaegableInteractionController()->GetSoundEventId() + (isSpecial ? "_Attack_Ability" : "_Attack1"), Object());
}

// ---------------------------------------------------------------- what only some can do

void SpecialAttackerEnemyController::ConstructCombatInteractionModule(player::ActorModelBase& actorModel)
{
    std::shared_ptr<ICombatActionProvider> specials;
    if (Ref<EnemySpecialAttackProviderComponent> found = Object().Get<EnemySpecialAttackProviderComponent>())
        specials = {std::shared_ptr<void>(), found.Get()};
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
    switch (trigger.triggerType)
    {
    case config::SpecialAttackTriggerTypes::Timer: return std::make_shared<CooldownSpecialAttackTrigger>(trigger.value, true);
    case config::SpecialAttackTriggerTypes::Range: return std::make_shared<RangeSpecialAttackTrigger>(element->ConfigModel.baseAttack.value_or(config::BaseCriticalAttack()).distance);
    case config::SpecialAttackTriggerTypes::Heals: break;
    default: return nullptr;
    }
    auto pain = std::make_shared<HealthSpecialAttackTrigger>(trigger.value);
    pain->OnTriggerReadyCallback = {MovementModule().Get(), &MovementModuleBase::BreakMoving};
    actorModel.Health()->OnValueChangedEvent.Add(pain.get(), &HealthSpecialAttackTrigger::OnHealthChanged);
    pain->Update(float(actorModel.Health()->CurrentValue()));
    return pain;
}
void SpecialAttackerEnemyController::UpdateAction()
{
    EnemyController::UpdateAction();
    if (!dynamic_cast<HealthSpecialAttackTrigger*>(_trigger.get()) || !_trigger->IsReady() || _actionController->IsActing())
        return;
    _trigger = nullptr;                                  // its module goes on with it
    MovementModule()->BreakMoving();                     // it may have been going round something
    InternalStartAction(InteractionModule()->GetCompatableAction(nullptr));
}

// ---------------------------------------------------------------- running away

void RunningAwayEnemyController::TargetChanged(Ref<ITarget> target)
{
    EnemyController::TargetChanged(target);
    if (!target)
        return;
    _actionController->BreakAction(true);
    if (std::optional<Vector3> refuge = FindRefuge(target->Transform()->Position()))
        MovementModule()->StartMoving(*refuge, {this, [this] { SetTarget(nullptr); }});
}
// Whoever strikes it stands somewhere else by now: it runs from there.
void RunningAwayEnemyController::InteractionController_OnInteractEvent(interaction::BaseInteractionInfo& info)
{
    interaction::ActorTypeInfoElement who;
    if (info.TryGetElement(who) && who.SourceActorTarget && who.SourceActorTarget == dynamic_cast<ICombatTarget*>(Target().Get()))
        SetTarget(nullptr);
    EnemyController::InteractionController_OnInteractEvent(info);
}
// Away from the danger, and rather to the side than into water or to where no way leads.
std::optional<Vector3> RunningAwayEnemyController::FindRefuge(Vector3 danger) const
{
    static Random random(1);                             // its own: places grow out of the shared one
    constexpr float Little = 30, More = 15, Most = 150;  // degrees to either side
    const Vector3 here = Object().Position();
    Ref<world::EnviropmentManager> place = Game().Enviropment;
    for (float most = Little;; most += More)
    {
        const Quaternion swerve = Rotation(0, random.Range(-most, most), 0);
        Vector3 refuge = here + swerve * Normalized(here - danger) * _runAwayDistance;
        if (place && !place->IsPointInLocationBoundaries(refuge))
            refuge = here + swerve * Normalized(-here) * _runAwayDistance;
        refuge.y = world::GroundAt(refuge);
        const bool isDry = !place || !place->LocationSettings() || !place->LocationSettings()->IsUnderWater(refuge);
        const std::optional<Vector3> there = NearestOnMesh(refuge, 5);
        if (most >= Most || (isDry && there && FindPath(here, *there, false).status == PathStatus::Complete))
            return there;
    }
}
// Wherever it stands still, it is safe.
void RunningAwayEnemyController::UpdateAction()
{
    if (!MovementModule()->IsMoving())
        SetTarget(nullptr);
}

}
