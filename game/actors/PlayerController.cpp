#include "game/actors/PlayerController.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/picture/Camera.h"
#include "game/actors/MovementModules.h"
#include "game/actors/actions/ActionController.h"
#include "game/actors/actions/CombatActions.h"
#include "game/actors/actions/WorkActions.h"
#include "game/actors/body/AnimatorController.h"
#include "game/actors/body/CameraFollowController.h"
#include "game/actors/body/PlayerMeshCombinerHolder.h"
#include "game/actors/modules/CombatActionProviders.h"
#include "game/actors/modules/HybridInteractionModule.h"
#include "game/actors/modules/WorkInteractionModule.h"
#include "game/actors/props/AmmoController.h"
#include "game/actors/props/CharacterPropController.h"
#include "game/actors/props/RigController.h"
#include "game/actors/targets/TargetSensors.h"
#include "game/actors/targets/WorkTargets.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/input/InputManager.h"
#include "game/core/settings/Const.h"
#include "game/core/tools/SrvLogger.h"
#include "game/interaction/BaseInteractionInfo.h"
#include "game/interaction/ContainerInteractionController.h"
#include "game/interaction/InfoElements.h"
#include "game/player/PlayerManager.h"
#include "game/player/inspectors/AmmoItemInspector.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/BlueprintAsset.h"
#include "game/player/items/EquipableItems.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/player/numbers/ActorAttributes.h"
#include "game/quests/QuestsProxy.h"
#include "game/quests/kinds/Missing.h"
#include "game/run/Runner.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/ui/UIManager.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/hud/GameWindowController.h"
#include "game/windows/hud/RadarController.h"
#include "game/windows/hud/WorkProgressController.h"
#include "game/world/AutoWorkStageComponent.h"
#include "game/world/GeneralStageManager.h"
#include "game/world/Here.h"

namespace windows {
class CollectableWindowController;
class CraftWindowController;
class ElevatorWindowController;
class GameWindowController;
class InventoryWindowController;
class LootWindowController;
class RadioWindowController;
class RefillableLootWindowController;
class SkillWindowController;
class TradeWindowController;
}

namespace actors {

using core::Game;
using player::PlayerManager;
using ui::NotificationHelper;

COMPONENT(PlayerController)

Ref<PlayerController> PlayerController::Current()
{
    Ref<PlayerManager> manager = core::Dependency::Get<PlayerManager>();
    return manager ? manager->Controller() : nullptr;
}

// ---- his life
void PlayerController::OnPop(core::PoolableObject& po)
{
    CharacterActorController::OnPop(po);
    The<PlayerManager>().SetController(this);
}
void PlayerController::OnPush()
{
    CharacterActorController::OnPush();
    The<PlayerManager>().SetController(nullptr);
}
void PlayerController::Construct(player::ActorModelBase& actorModel)
{
    _meshCombinerHolder->Construct(The<PlayerManager>().PlayerMeshCombiner());
    _propController = MakePropController();
    _propController->OnRigSwitchedEvent.Add(_combatSensor.Get(), &CharacterCombatTargetSensor::OnRigControllerChanged);
    _combatSensor->OnRigControllerChanged(*_propController->RigController(), &_propController->GetWeaponItemAsset());
    player::Inventory& things = The<PlayerManager>().Inventory();
    _ammoController = std::make_shared<AmmoController>(Ref<player::IEquipment>(things.Equipment()), Ref<player::IAmmoItemInspector>(things.AmmoInspector()));
    SetInteractionModule(MakeInteractionModule(actorModel));
    CharacterActorController::Construct(actorModel);
    MovementModule()->OnSocketUnreachableEvent.Add(this, &PlayerController::OnCantReachTarget);
    if (Ref<CameraFollowController> camera = Game().CameraController)
        camera->SetTarget(Object());
    SetIsCrouching(false);
}
std::shared_ptr<CharacterPropController> PlayerController::MakePropController()
{
    player::Inventory& things = The<PlayerManager>().Inventory();
    return std::make_shared<CharacterPropController>(_appearanceController, _animatorController, _armatureController, Ref<player::IEquipment>(things.Equipment()), Ref<player::IAmmoItemInspector>(things.AmmoInspector()));
}
std::shared_ptr<IInteractionModule> PlayerController::MakeInteractionModule(player::ActorModelBase& actorModel)
{
    player::IToolInspector& tools = The<PlayerManager>().Inventory().ToolsInspector();
    auto work = std::make_shared<MainPlayerWorkActionProvider>(_propController, Ref<player::IToolInspector>(tools),
                                                               Handler<bool(const player::ItemAsset&, int)>(this, &PlayerController::CanGeather));
    auto blows = std::make_shared<CharacterCombatActionProvider>(actorModel, _propController.get());
    std::vector<std::unique_ptr<IInteractionModule>> modules;
    modules.push_back(std::make_unique<MainPlayerCombatInteractionModule>(actorModel, Object(), Game().PlayerObstacleLayerMask(), _castOrigin, blows));
    modules.push_back(std::make_unique<PlayerWorkInteractionModule>(actorModel, Object(), Game().PlayerObstacleLayerMask(), _castOrigin, tools, work));
    return std::make_shared<HybridInteractionModule>(std::move(modules));
}

void PlayerController::Deconstruct()
{
    CharacterActorController::Deconstruct();
    _ammoController = nullptr;
}

void PlayerController::VOnEnable()
{
    _animatorController->SetIdle();
    _animatorController->SetCrouching(IsCrouching());    // as he left
    SetCombatSelection(nullptr);
    SetWorkSelection(nullptr);
    The<PlayerManager>().OnPlayerControllerActive(true);
    CharacterActorController::VOnEnable();
}
void PlayerController::VOnDisable()
{
    SetCombatSelection(nullptr);
    SetWorkSelection(nullptr);
    CharacterActorController::VOnDisable();
    if (Ref<PlayerManager> manager = core::Dependency::Get<PlayerManager>())
        manager->OnPlayerControllerActive(false);
}
void PlayerController::SetCanSearchForTarget(bool value)
{
    _canSearchForTarget = value;
    _combatSensor->SetEnabled(value);
    _workSensor->SetEnabled(value);
}
void PlayerController::Warp(Vector3 point, Vector3 forward)
{
    MovementModule()->Warp(point);
    Object().SetRotation(LookRotation({forward.x, 0, forward.z}));
}

// ---- each frame
static Ref<ui::UIManager> Interface() { return core::Dependency::Get<ui::UIManager>(); }

void PlayerController::Update()
{
    CharacterActorController::Update();
    if (ui::WindowsManager::IsActive<windows::GameWindowController>())
        _hasSeenFoes = The<PlayerManager>().IsFought();
    if (Ref<ui::UIManager> interface = Interface(); interface && interface->Radar)
    {
        interface->Radar->SetPlayerWorldPosition(Object().Position());
        interface->Radar->SetPlayerMarkAngle(-Object().Angles().y);
    }
}

// ---- what happens to him
void PlayerController::BreakAction(bool instantly)
{
    if (Ref<ui::UIManager> interface = Interface(); interface && interface->WorkProgress)
        interface->WorkProgress->End();
    CharacterActorController::BreakAction(instantly);
}
void PlayerController::OnWeaponBroken(const player::ItemAsset& weapon)
{
    if (_actionController)
        _actionController->BreakAction(true);
    NotificationHelper::PushErrorUI("notify.ui.item_destroy", weapon.GetLocalizedName());
    NotificationHelper::PushItemNotify(&Object(), "notify.ui.item_destroy", weapon.GetLocalizedName()); // where he looks
    const bool isHeld = The<PlayerManager>().Inventory().Equipment()[player::EquipmentSlot::Weapon]->IsBroken();
    After(0, {this, [this, &weapon, isHeld] { Replace(weapon, isHeld); }}); // it leaves its place first
}
static bool IsWornAlike(const player::ItemAsset& one, const player::ItemAsset& other)
{
    auto *a = dynamic_cast<const player::EquipableItemAsset*>(&one), *b = dynamic_cast<const player::EquipableItemAsset*>(&other);
    return a && b && a->EquipmentSlot() == b->EquipmentSlot() && a->EquipmentSlot() != player::EquipmentSlot::Weapon;
}
void PlayerController::Replace(const player::ItemAsset& broken, bool isHeld)
{
    player::Inventory& things = The<PlayerManager>().Inventory();
    const player::ItemAsset* next = isHeld ? things.TakeNextWeapon(broken) : nullptr;
    auto isLike = [&](const player::ItemAsset& other) { return other.GetNameKey() == broken.GetNameKey(); };
    auto isInstead = [&](const quests::Ordered& each) { return each.Done > 0 && (isLike(each.Recipe->GetTarget()) || IsWornAlike(each.Recipe->GetTarget(), broken)); };
    const std::vector<quests::Ordered> orders = quests::AllOrdered();
    const auto ready = std::ranges::find_if(orders, isInstead);
    const auto& recipes = The<player::ItemsDatabase>().BlueprintItems();
    const auto recipe = std::ranges::find_if(recipes, [&](const auto& each) { return isLike(each.second->GetTarget()); });
    const bool isKnown = recipe != recipes.end() && recipe->second->GetLevel() <= The<PlayerManager>().LevelAttribute().CurrentValue();
    if (ready != orders.end())
        NotificationHelper::PushInfoUI("notify.ui.ready_at", ui::Localization::Get(Format("window.craft.at.{0}", ready->Recipe->GetCraftPlace())), ready->Recipe->GetTarget().GetLocalizedName());
    else if (isKnown && things.FindItems([&](const player::InventoryItem& item) { return isLike(item.ItemAsset()); }, std::array{player::ContainerType::PlayerProperty}).empty())
        NotificationHelper::PushInfoUI("notify.ui.item_again", ui::Localization::Get(Format("window.craft.at.{0}", recipe->second->GetCraftPlace())));
    if (next)
        NotificationHelper::PushInfoUI("notify.ui.item_next", next->GetLocalizedName());
}
void PlayerController::OnDamage()
{
    if (!_actionController || !dynamic_cast<WorkAction*>(_actionController->Action().get()))
        return;
    _actionController->BreakAction(true);
    _actionController->Suspend(1);
    _isInterrupted = true;
}
template<class... Windows> static bool IsAnyOpened() { return (ui::WindowsManager::IsOpened<Windows>() || ...); }
// Who looks into a box or at a bench doesn't see what comes: the first blow closes that. What hurts by and by doesn't, and who opens his bag in the middle
// of a fight knows what he does.
void PlayerController::InteractionController_OnInteractEvent(interaction::BaseInteractionInfo& info)
{
    using namespace windows;
    CharacterActorController::InteractionController_OnInteractEvent(info);
    if (!info.HasElement<interaction::DamagePowerInfoElement>() || info.HasElement<interaction::InfluenceInfoElement>())
        return;
    if (_hasSeenFoes || !IsAnyOpened<LootWindowController, RefillableLootWindowController, InventoryWindowController, CraftWindowController, SkillWindowController, ElevatorWindowController,
                                 CollectableWindowController, TradeWindowController, RadioWindowController>())
        return;
    ui::WindowsManager::BackToSelectWindow<GameWindowController>();
    if (Ref<ui::UIManager> interface = Interface(); interface && interface->GameWindowView)
        interface->GameWindowView->Rest();
}
bool PlayerController::CanGeather(const player::ItemAsset& itemAsset, int count)
{
    int room = 0;
    return The<PlayerManager>().Inventory().IsSpaceContains(itemAsset, count, room, false, false) && CharacterActorController::CanGeather(itemAsset, count);
}

// ---- the stick
static bool IsPushed()
{
    Ref<core::InputManager> input = Game().InputManager;
    return input && input->IsGameInputEnable() && input->IsDrugingEnoughToMove();
}

void PlayerController::ShowAmmo() const
{
    if (_ammoController)
        _ammoController->UpdateCounter();
}
Vector3 PlayerController::CalculateLookAt() const
{
    Vector3 look = Object().Forward();
    if (const auto& action = _actionController->Action(); _actionController->IsActing() && action->Target && action->NeedLookAtTarget)
        look = action->Target->GetInteractionDirection(Object().Position());
    return Normalized(Vector3{look.x, 0, look.z});
}
bool PlayerController::PointAt(const Ray& sight) { return PointAtThing(_workSensor->FindSeen(sight)); }
bool PlayerController::PointAtThing(const Ref<IWorkTarget>& thing)
{
    if (!_canSearchForTarget)
        return false;
    _workSensor->Hold(thing);
    _workSensor->LookRound();
    if (!thing)
        return false;
    _lastStroke = -1;                                    // he knows what he touches
    if (dynamic_cast<IWorkTarget*>(Target().Get()) && Target() != WorkSelection())
        BreakAction(true);
    return true;
}
bool PlayerController::CanFire() const { return _propController && _propController->CanFire(); }
bool PlayerController::CanHit(Ref<ICombatTarget> target) const
{
    auto* modules = CanFire() ? dynamic_cast<HybridInteractionModule*>(InteractionModule().Get()) : nullptr;
    Ref<CombatInteractionModule> blows = modules ? modules->GetModule<CombatInteractionModule>() : nullptr;
    return !blows || !blows->IsShieldedFrom(target);
}

void PlayerController::UpdateMoving()
{
    if (IsPushed())
    {
        Vector2 offset = Game().InputManager->GetAxisOffset();
        Walk(Camera::FromScreen() * Vector3{offset.x, 0, offset.y});
        CalculateNoise();
    }
    else
    {
        detour = {};
        CharacterActorController::UpdateMoving();
    }

    float speed = _animatorController->SpeedNormalized();
    core::SrvLogger::SetSoundParameter(core::Const::PARAMETER_PLAYER_SPEED, speed * MovementModule()->MovementSpeed() / _baseMovementSpeed, &Object());
    if (speed > 0.1f && !_actionController->HasAction() && _propController)
        _propController->SetTool(nullptr);
}
// Whoever shoots goes on looking at his foe, and steps aside and back; else he turns to where he goes, and stops what he does.
void PlayerController::Walk(Vector3 way)
{
    if (!dynamic_cast<ICombatTarget*>(Target().Get()))
        SetTarget(nullptr);
    SetAutoWorkMode(false);
    _lastStroke = -1;                                    // he knows what he goes to
    float factor = MovementModule()->MovementSpeedFactor();
    Vector3 look = way;
    if (CanFire() && _actionController->HasAction() && !MovementModule()->IsMoving() && CombatSelection())
    {
        look = CalculateLookAt();
        Vector3 ahead = Inverse(Camera::FromScreen()) * look;
        Vector2 share = Game().InputManager->GetAxisOffsetRelative({ahead.x, ahead.z});
        _animatorController->SetDirectionX(share.x * factor);
        _animatorController->SetDirectionZ(share.y * factor);
    }
    else
    {
        _actionController->BreakAction(true);
        _animatorController->SetDirectionX(0);
        _animatorController->SetDirectionZ(Length(way) * factor);
    }
    MovementModule()->Move(detour.Lead(Object().Position(), way * _navMeshAgent->Speed()) * DeltaTime());
    if (look != Vector3{})
        Object().SetRotation(Slerp(Object().Rotation(), LookRotation(look), FixedDeltaTime * 20));
}

// ---- the buttons
// However short the touch was, he goes up to his foe and strikes.
bool PlayerController::IsOnHisWayToStrike() const { return !AutoWorkMode() && !IsPushed() && MovementModule()->IsMoving() && dynamic_cast<ICombatTarget*>(Target().Get()); }
// A finger that stays on the button goes on to the next foe. A peaceful animal is struck only by one that went down for it, not by one that
// still strokes on after the last foe has fallen.
Ref<ICombatTarget> PlayerController::WhomToFight()
{
    const Ref<ICombatTarget> next = CombatSelection(), now = dynamic_cast<ICombatTarget*>(Target().Get());
    if (next && !std::exchange(_goesOnFighting, true))
        _sought = next;
    if (!next || next == _sought || next->Tag() != CombatTargetTag::Pacific)
        return next;
    return now && now->IsSelectable() ? now : nullptr;
}
bool PlayerController::IsNearEnough(const ICombatTarget& foe) const
{
    constexpr float Arm = 2.5f;                          // metres
    const Vector3 there = foe.Transform()->Position();
    return !_wasAttacking || foe.Tag() == CombatTargetTag::Pacific || Distance(there, Object().Position()) < Arm
        || Distance(there, _post) <= _combatSensor->MinCombatTargetDistance();
}
static constexpr double AfterFight = 2;                  // seconds
// Not to whoever still strokes on after the last foe has fallen.
void PlayerController::TellWhyNobodyIsStruck() const
{
    if (_actionController->IsInactive())
        return NotificationHelper::PushInfoUI("notify.ui.dazed");
    auto* sensor = dynamic_cast<PlayerCombatTargetSensor*>(_combatSensor.Get());
    if (CombatSelection() || !sensor)
        return;
    if (CanFire() && sensor->IsAnybodyInReach())
        NotificationHelper::PushInfoUI("notify.ui.no_free_line");
    else if (Time() > _lastAim + AfterFight)
        NotificationHelper::PushInfoUI("notify.ui.no_foe");
}
void PlayerController::UpdateAction()
{
    Ref<core::InputManager> input = Game().InputManager;
    const bool isAttacking = input && input->IsAttackButtonPressed;
    if (isAttacking && !_wasAttacking)
    {
        constexpr double Breath = 1.5;                   // seconds
        _goesOnFighting = Time() < _lastVictory + Breath;
        if (dynamic_cast<WorkAction*>(_actionController->Action().get()))
            _actionController->BreakAction(true);        // nobody bends over a box to its end first, and with a weapon in his hands he couldn't
    }
    if (CombatSelection())
        _lastAim = Time();
    const bool wasIdle = std::exchange(_isIdle, isAttacking && Time() > _lastAim + AfterFight && The<PlayerManager>().IsFought());
    if (isAttacking && (!_wasAttacking || (_isIdle && !wasIdle)))
        TellWhyNobodyIsStruck();
    if (!std::exchange(_wasAttacking, isAttacking) || IsPushed())
        _post = Object().Position();
    const bool isTouched = input && input->IsWorkButtonPressed;
    if (isTouched && !_wasWorking)
        BeginTouch();
    _wasWorking = isTouched;
    if (HasToGiveUp())
    {
        if (Target()->IsSelectable())                    // it hasn't gone: somebody is after him
            NotificationHelper::PushInfoUI("notify.ui.given_up");
        BreakAction(true);
    }
    constexpr double Patience = 2;                       // seconds
    if (isAttacking || Time() > _touchedAt + Patience)
        _isWaiting = false;
    if (isAttacking || IsOnHisWayToStrike())
    {
        ResetTool();
        SetAutoWorkMode(false);
        if (IsPushed() && !CanFire())
            return;
        SetTarget(WhomToFight());
        if (!_actionController->HasAction())
            _animatorController->SetAiming(true);
    }
    else
    {
        if (!AutoWorkMode() && dynamic_cast<ICombatTarget*>(Target().Get()))
            SetTarget(nullptr);
        if (!_actionController->IsActing())
        {
            _animatorController->SetAiming(false);
            if ((isTouched || _isWaiting) && !IsPushed())
                Work();
        }
    }
    // Whoever touches the button again during a stroke goes on with that.
    const bool isWorking = _actionController->IsActing() && dynamic_cast<WorkAction*>(_actionController->Action().get());
    _goesOnWorking = (_goesOnWorking || isWorking) && isTouched;
    const bool isByHand = isWorking && (isTouched || !AutoWorkMode());
    if (auto* thing = isByHand ? dynamic_cast<IWorkTarget*>(Target().Get()) : nullptr; thing && thing->IsAutoHarvest())
    {
        _lastStroke = Time();
        _work = {WhatItGives(*thing), thing->ToolType()};
    }
    CharacterActorController::UpdateAction();
    if (AutoWorkMode() && !Target() && !_actionController->HasAction()) // a stroke from before may still end
        SetAutoWorkMode(false);
}
// Whoever strikes stroke by stroke doesn't see at once that there was nothing left to strike: that touch isn't for what lies beside it. One that
// comes while he still strikes or runs counts once he doesn't, for what had the ring. Only what somebody had who has just fallen comes first, unless
// that was something new, too.
void PlayerController::BeginTouch()
{
    constexpr float Blink = 0.8f;                        // seconds
    _goesOnWorking = Time() - _lastStroke < Blink;
    const Ref<IWorkTarget> meant = WorkSelection();
    _isForFallen = HasFoeJustFallen() && !(meant && IsNew(*meant));
    if (!_goesOnWorking && !_isForFallen)
        _workSensor->Hold(meant);
    _touchedAt = Time();
    _isWaiting = _isForFallen || IsPushed() || dynamic_cast<CombatAction*>(_actionController->Action().get());
    _isInterrupted = false;
    _beganInPeace = !The<PlayerManager>().IsFought();
}
bool PlayerController::HasFoeJustFallen() const
{
    constexpr double Laid = 0.6;                         // seconds until one finds what a dead one had
    return Time() < _lastFall + Laid;
}
bool PlayerController::IsSameWork(const IWorkTarget& thing) const { return thing.IsAutoHarvest() && WhatItGives(thing) == _work.gives && thing.ToolType() == _work.with; }
bool PlayerController::HasToGiveUp() const
{
    auto* thing = dynamic_cast<IWorkTarget*>(Target().Get());
    if (!thing || AutoWorkMode())
        return false;
    const bool hasGone = MovementModule()->IsMoving() && !thing->IsSelectable();
    return hasGone || (!thing->IsAutoHarvest() && _beganInPeace && The<PlayerManager>().IsFought());
}
// A finger that stays on the button goes from bush to bush. Anything else is begun only by a new touch, though a wound doesn't end that.
void PlayerController::Work()
{
    if (_isForFallen && HasFoeJustFallen())
        return;
    _isWaiting = false;
    const Ref<IWorkTarget> next = WorkSelection();
    SetAutoWorkMode(false);
    const bool isFirst = !_goesOnWorking || (_isInterrupted && next == _touched);
    if (next && isFirst && !next->IsAutoHarvest() && _beganInPeace && The<PlayerManager>().IsFought())
        return;
    _workSensor->Hold(nullptr);
    if (!next || isFirst || IsSameWork(*next))
        SetTarget(next);
    if (next && !std::exchange(_goesOnWorking, true))
    {
        _touched = next;
        _work = {WhatItGives(*next), next->ToolType()};
    }
}
void PlayerController::LateUpdate()
{
    if (!_propController || (Game().Runner && Game().Runner->IsRunning()))
        return;
    bool isAiming = _animatorController->IsAiming();
    _propController->AimRig(isAiming && CanFire() ? &Object() : nullptr);
    if (isAiming)
        _propController->SetTool(nullptr);
}

// Where the way ends before his foe, he strikes as far as his arm reaches: one sees that it is too short.
void PlayerController::OnCantReachTarget(Vector3 lastPathPoint)
{
    constexpr float There = 0.6f;
    if (!dynamic_cast<ICombatTarget*>(Target().Get()) || Distance(Object().Position(), lastPathPoint) > There)
        return;
    std::shared_ptr<ActorAction> blow = InteractionModule()->GetCompatableAction(Target());
    if (!blow)
        return;
    blow->InteractionCastCallback = {this, [cast = blow->InteractionCastCallback](Ref<ITarget> target, Vector3 at, float distance, Ref<Component> source) {
        return cast(target, at, distance - ActorAction::CAST_DISTANCE_BONUS, source);
    }};
    blow->IsLooping = false;
    MovementModule()->BreakMoving();
    InternalStartAction(blow);
}

// ---- what he does
void PlayerController::OnStartActionFailed()
{
    SetTarget(nullptr);
    SetAutoWorkMode(false);
}
void PlayerController::OnBeginActionEvent(ActorAction& action)
{
    CharacterActorController::OnBeginActionEvent(action);
    _isInterrupted = false;
    services::AnalyticsHelper::Game::game_window_stealth("action", false);
    if (IsCrouching())
        NotificationHelper::PushInfoUI("notify.ui.stood_up");
    SetIsCrouching(false);
}
void PlayerController::OnActionEvent(ActorAction& action)
{
    if (auto* work = dynamic_cast<ToolWorkAction*>(&action); work && work->Item->Durability() == 0)
        ResetTool();
}
// What his task names first, wherever it lies.
static Ref<IWorkTarget> FindLacking(Vector3 here)
{
    const Ref<world::AutoWorkStageComponent> place = world::StageComponentHere<world::AutoWorkStageComponent>();
    if (!place || !Game().Quests)
        return nullptr;
    for (const player::Ingredient& lacking : Game().Quests->ToGather())
        if (Ref<IWorkTarget> found = place->FindNearestTarget([&](IWorkTarget& thing) { return WhatItGives(thing) == lacking.Item && CanHarvest(thing); }, here))
            return found;
    return nullptr;
}
// Left to gather, he begins where the ring lies, and goes on with what a finger on the button would be for. Where that is nothing to gather he
// takes the nearest. Before either comes what his task lacks.
void PlayerController::OnTargetEmpty()
{
    if (AutoWorkMode())
        _workSensor->LookRound();
    const Ref<IWorkTarget> meant = WorkSelection();
    CharacterActorController::OnTargetEmpty();           // also finds out why there is nothing
    const Ref<IWorkTarget> nearest = dynamic_cast<IWorkTarget*>(Target().Get());
    if (!nearest)
        return;
    const Ref<IWorkTarget> next = meant && CanHarvest(*meant) ? meant : nearest;
    const Ref<IWorkTarget> lacking = FindLacking(Object().Position());
    SetTarget(lacking && WhatItGives(*lacking) != WhatItGives(*next) ? lacking : next);
}
void PlayerController::OnAutoWorkModeChanged(bool autoWorkMode)
{
    if (autoWorkMode)
    {
        if (const Ref<IWorkTarget> first = WorkSelection(); first && CanHarvest(*first))
            _work = {WhatItGives(*first), first->ToolType()};
        return;
    }
    SetTarget(nullptr);
    MovementModule()->BreakMoving();
    auto* modules = dynamic_cast<HybridInteractionModule*>(InteractionModule().Get());
    Ref<WorkInteractionModule> work = modules ? modules->GetModule<WorkInteractionModule>() : nullptr;
    using Problem = WorkInteractionModule::ProblemType;
    if (work && work->GetTargetProblem() == Problem::NoSpaceInInventory)
        NotificationHelper::PushInfoUI("notify.ui.auto_harvest_problem.no_space");
    else if (work && work->GetTargetProblem() == Problem::NoResourceForHarvest)
    {
        NotificationHelper::PushInfoUI("notify.ui.auto_harvest_problem.no_resource");
        if (interaction::LootContainerInteractionController::IsAnyLeft())
            NotificationHelper::PushInfoUI("notify.ui.auto_harvest_problem.boxes_left");
    }
    else if (work && work->GetTargetProblem() == Problem::NoToolForHarvest)
        NotificationHelper::PushInfoUI("notify.ui.auto_harvest_problem.no_tool");
}
void PlayerController::CombatSensor_OnSelectionChangedEvent(Ref<ICombatTarget> selection)
{
    if (const Ref<ICombatTarget>& fallen = CombatSelection(); fallen && !fallen->IsSelectable())
    {
        _lastFall = Time();
        if (fallen->Tag() != CombatTargetTag::Pacific)
            _lastVictory = Time();
    }
    CharacterActorController::CombatSensor_OnSelectionChangedEvent(selection);
    if (AutoWorkMode() && selection && selection->Tag() != CombatTargetTag::Pacific)
        SetTarget(selection);
}

}
