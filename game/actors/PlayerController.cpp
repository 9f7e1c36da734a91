/*
 * Runs the player's person from the moment he leaves the pool. Construct wires props, ammunition,
 * interaction modules and camera together. After that the buttons pick a target from what the
 * sensors have selected and the stick moves him, while the base class gets its turn in most of
 * these steps. Callbacks for damage, broken weapons, switched rigs and blocked ways break off what
 * no longer fits. The target, the auto work mode and _goesOnWorking are shared by nearly all of
 * it, so the order in which they are changed matters.
 */
#include "game/actors/PlayerController.h"
#include "engine/input/Input.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/picture/Camera.h"
#include "game/actors/MovementModules.h"
#include "game/actors/actions/ActionController.h"
#include "game/actors/actions/CombatActions.h"
#include "game/actors/actions/WorkActions.h"
#include "game/actors/body/AnimatorController.h"
#include "game/actors/body/CameraFollowController.h"
#include "game/actors/body/PlayerMeshCombinerHolder.h"
#include "game/actors/hud/RadarController.h"
#include "game/actors/hud/WorkProgressController.h"
#include "game/actors/modules/CombatActionProviders.h"
#include "game/actors/modules/HybridInteractionModule.h"
#include "game/actors/modules/WorkInteractionModule.h"
#include "game/actors/props/AmmoController.h"
#include "game/actors/props/CharacterPropController.h"
#include "game/actors/props/RigController.h"
#include "game/actors/targets/TargetSensors.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/input/InputManager.h"
#include "game/core/settings/Const.h"
#include "game/core/tools/SrvLogger.h"
#include "game/player/PlayerManager.h"
#include "game/player/inspectors/AmmoItemInspector.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/ItemAsset.h"
#include "game/run/Runner.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/ui/UIManager.h"
#include "game/ui/toasts/NotificationHelper.h"

namespace actors {

using core::Game;
using player::PlayerManager;
using ui::NotificationHelper;

COMPONENT(PlayerController)

Ref<PlayerController> PlayerController::Current()
{
    // Get may find no manager, so whoever calls this has to expect null.
    Ref<PlayerManager> manager = core::Dependency::Get<PlayerManager>();
    return manager ? manager->Controller() : nullptr;
}

// ---- in and out of the pool
void PlayerController::OnPop(core::PoolableObject& po)
{
    CharacterActorController::OnPop(po);
    The<PlayerManager>().SetController(this);
}
void PlayerController::OnPush()
{
    CharacterActorController::OnPush();
    // Takes back what OnPop announced, so that Current() doesn't lead to somebody who lies in the
    // pool.
    The<PlayerManager>().SetController(nullptr);
}
void PlayerController::Construct(player::ActorModelBase& actorModel)
{
    _meshCombinerHolder->Construct(The<PlayerManager>().PlayerMeshCombiner());
    // This comes before the interaction module is made, since both action providers are given
    // _propController.
    _propController = MakePropController();
    _propController->OnRigSwitchedEvent.Add(_combatSensor.Get(), &CharacterCombatTargetSensor::OnRigControllerChanged);
    _propController->OnRigSwitchedEvent.Add(this, &PlayerController::PropController_OnRigSwitchedEvent);
    // The sensor was subscribed after the props were made, so it is told once by hand which rig
    // and weapon he has now. Later switches reach it through the event.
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
    // The provider asks back through CanGeather, so the room in the inventory counts for work as
    // well.
    auto work = std::make_shared<MainPlayerWorkActionProvider>(_propController, Ref<player::IToolInspector>(tools),
                                                               Handler<bool(const player::ItemAsset&, int)>(this, &PlayerController::CanGeather));
    auto blows = std::make_shared<CharacterCombatActionProvider>(actorModel, _propController.get());
    // A unique_ptr can't be copied out of an initializer list, so the modules are pushed one by
    // one and the vector is moved on. ModuleOf finds them again by their type.
    std::vector<std::unique_ptr<IInteractionModule>> modules;
    modules.push_back(std::make_unique<MainPlayerCombatInteractionModule>(actorModel, Object(), Game().PlayerObstacleLayerMask(), _castOrigin, blows));
    modules.push_back(std::make_unique<PlayerWorkInteractionModule>(actorModel, Object(), Game().PlayerObstacleLayerMask(), _castOrigin, tools, work));
    return std::make_shared<HybridInteractionModule>(std::move(modules));
}

void PlayerController::Deconstruct()
{
    CharacterActorController::Deconstruct();
    // ShowAmmo tests this pointer, so it may still be called after this.
    _ammoController = nullptr;
}

void PlayerController::VOnEnable()
{
    _animatorController->SetIdle();
    _animatorController->SetCrouching(IsCrouching());    // as he was when he was switched off
    // What was selected before he was switched off is dropped before the base class enables him,
    // or a held button could send him to a target that is long gone.
    SetCombatSelection(nullptr);
    SetWorkSelection(nullptr);
    The<PlayerManager>().OnPlayerControllerActive(true);
    CharacterActorController::VOnEnable();
}
void PlayerController::VOnDisable()
{
    CharacterActorController::VOnDisable();
    if (Ref<PlayerManager> manager = core::Dependency::Get<PlayerManager>())
        manager->OnPlayerControllerActive(false);
}
void PlayerController::Activate(bool fromOnEnable)
{
    CharacterActorController::Activate(fromOnEnable);
    // Applied again after the base class has activated him: whatever that did to the sensors, a
    // search that was forbidden before stays forbidden.
    SetCanSearchForTarget(_canSearchForTarget);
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
    // Without the height he stays upright. The direction needs some horizontal part, since one
    // straight up or down leaves nothing to look along.
    Object().SetRotation(LookRotation({forward.x, 0, forward.z}));
}

// ---- each frame
static Ref<ui::UIManager> Interface() { return core::Dependency::Get<ui::UIManager>(); }

void PlayerController::Update()
{
    // The keys are read before the base class updates, so a mode switched here already holds when
    // that runs.
    if (const Ref<core::InputManager> input = Game().InputManager; input && input->ReachesPlayer())
    {
        if (WasPressed("Harvest"))
            SetAutoWorkMode(!AutoWorkMode());
        if (WasPressed("Stealth"))
            SetIsCrouching(!IsCrouching());
    }
    CharacterActorController::Update();
    if (Ref<ui::UIManager> interface = Interface(); interface && interface->Radar)
    {
        interface->Radar->SetPlayerWorldPosition(Object().Position());
        // The mark turns against his own angle: 90 becomes -90.
        interface->Radar->SetPlayerMarkAngle(-Object().Angles().y);
    }
}

// ---- breaks and damage
void PlayerController::BreakAction(bool instantly)
{
    // The progress display ends here whether or not an action is running. Calls made straight on
    // _actionController don't pass through this method.
    if (Ref<ui::UIManager> interface = Interface(); interface && interface->WorkProgress)
        interface->WorkProgress->End();
    CharacterActorController::BreakAction(instantly);
}
void PlayerController::OnWeaponBroken(const player::ItemAsset& weapon)
{
    if (_actionController)
        _actionController->BreakAction(true);
    // The weapon that broke needn't be the tool in his hands, so the tool is put away only if it
    // is broken itself.
    if (const player::ItemPtr tool = _propController ? _propController->Tool() : nullptr; tool && tool->IsBroken())
        ResetTool();
    NotificationHelper::PushErrorUI("notify.ui.item_destroy", weapon.GetLocalizedName());
}
void PlayerController::PropController_OnRigSwitchedEvent(RigController&, const player::WeaponItemAsset*)
{
    // A blow that has begun belongs to the old weapon and is broken off. If he is still running to
    // his foe, he merely stops; the target stays, so the next approach can be made with the new
    // weapon.
    if (_actionController && dynamic_cast<CombatAction*>(_actionController->Action().get()))
        _actionController->BreakAction(true);
    else if (MovementModule() && dynamic_cast<ICombatTarget*>(Target().Get()))
        MovementModule()->BreakMoving();
}
void PlayerController::OnDamage()
{
    // A wound interrupts work only. A blow goes on, and without an action there is nothing to
    // suspend.
    if (!_actionController || !dynamic_cast<WorkAction*>(_actionController->Action().get()))
        return;
    _actionController->BreakAction(true);
    _actionController->Suspend(1);
    _goesOnWorking = false;                              // a button that is still held starts the work again
}
bool PlayerController::CanGeather(const player::ItemAsset& itemAsset, int count)
{
    int room = 0;
    // Both have to agree, and without room the base class isn't asked at all. The call needs room
    // as an argument, but its value isn't used here.
    return The<PlayerManager>().Inventory().IsSpaceContains(itemAsset, count, room, false, false) && CharacterActorController::CanGeather(itemAsset, count);
}

// ---- the stick
static bool IsPushed()
{
    // True only while there is an input manager, so callers may use Game().InputManager without
    // another test after it. It also decides in UpdateAction whether he may strike or begin work.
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
    // IsActing is tested before the action is dereferenced; keep that order, as there may be no
    // action. If nothing has to be looked at, he keeps the direction he has.
    if (const auto& action = _actionController->Action(); _actionController->IsActing() && action->Target && action->NeedLookAtTarget)
        look = action->Target->GetInteractionDirection(Object().Position());
    return Normalized(Vector3{look.x, 0, look.z});
}
bool PlayerController::CanFire() const { return _propController && _propController->CanFire(); }
template<class T> static Ref<T> ModuleOf(const PlayerController& person)
{
    // Null if the interaction module isn't the hybrid one or has no such part; callers have to
    // test for it.
    auto* modules = dynamic_cast<HybridInteractionModule*>(person.InteractionModule().Get());
    return modules ? modules->GetModule<T>() : nullptr;
}
bool PlayerController::CanHit(Ref<ICombatTarget> target) const
{
    const Ref<CombatInteractionModule> blows = ModuleOf<CombatInteractionModule>(*this);
    // Without a combat module nothing can tell of a shield, so the target counts as one he can
    // hit.
    return !blows || !blows->IsShieldedFrom(target);
}

void PlayerController::UpdateMoving()
{
    if (IsPushed())
    {
        Vector2 offset = Game().InputManager->GetAxisOffset();
        // The stick's up and down becomes depth: (0, 1) turns into (0, 0, 1), and the camera's
        // rotation then makes "up" mean away from the viewer.
        Walk(Camera::FromScreen() * Vector3{offset.x, 0, offset.y});
        CalculateNoise();
    }
    else
    {
        // A detour belongs to one push of the stick. The next push starts without it.
        detour = {};
        CharacterActorController::UpdateMoving();
    }

    float speed = _animatorController->SpeedNormalized();
    // His share of full speed is measured against the base speed, so a change of speed is heard
    // too: a share of 0.5 at speed 6 with a base of 4 gives 0.75.
    core::SrvLogger::SetSoundParameter(core::Const::PARAMETER_PLAYER_SPEED, speed * MovementModule()->MovementSpeed() / _baseMovementSpeed, &Object());
    if (speed > 0.1f && !_actionController->HasAction() && _propController)
        _propController->SetTool(nullptr);
}
// Moves the player as the stick says. While he shoots, he keeps looking at his foe; else he turns to where he goes, and stops what he does.
void PlayerController::Walk(Vector3 way)
{
    // A foe stays the target, so that he can shoot at him while walking. Work is given up as soon
    // as he walks.
    if (!dynamic_cast<ICombatTarget*>(Target().Get()))
        SetTarget(nullptr);
    SetAutoWorkMode(false);
    MovementModule()->BreakMoving();                     // he may have been running to a foe
    float factor = MovementModule()->MovementSpeedFactor();
    Vector3 look = way;
    // He needs all three to walk and shoot at once: a weapon that can fire, an action under way
    // and a selected foe. If one is missing, the action is broken off below.
    if (CanFire() && _actionController->HasAction() && CombatSelection())
    {
        look = CalculateLookAt();
        // Turns the look back from the world into the screen's directions, in which the stick is
        // measured. The two shares then tell the animation how much he goes sideways and how much
        // ahead.
        Vector3 ahead = Inverse(Camera::FromScreen()) * look;
        Vector2 share = Game().InputManager->GetAxisOffsetRelative({ahead.x, ahead.z});
        _animatorController->SetDirectionX(share.x * factor);
        _animatorController->SetDirectionZ(share.y * factor);
    }
    else
    {
        _actionController->BreakAction(true);
        _animatorController->SetDirectionX(0);
        // He faces the way he goes, so all of it is ahead: a push of 0.5 with a factor of 1.2
        // gives 0.6.
        _animatorController->SetDirectionZ(Length(way) * factor);
    }
    // The detour bends the step but not the look, which was taken from the stick before.
    MovementModule()->Move(detour.Lead(Object().Position(), way * _navMeshAgent->Speed()) * DeltaTime());
    // A zero vector has no direction to turn to, so he keeps his. Each call covers a share of the
    // angle that is left: with a fixed step of 0.02 s that is 0.4, so he turns fast at first and
    // then more gently.
    if (look != Vector3{})
        Object().SetRotation(Slerp(Object().Rotation(), LookRotation(look), FixedDeltaTime * 20));
}

// ---- the buttons
void PlayerController::UpdateAction()
{
    const Ref<core::InputManager> input = Game().InputManager;
    const bool isAttacking = input && input->IsAttackButtonPressed, isWorking = input && input->IsWorkButtonPressed;
    // Letting go of the button clears this, which is how Work knows a new touch from one that has
    // lasted.
    _goesOnWorking = _goesOnWorking && isWorking;
    if (isAttacking)
    {
        if (dynamic_cast<WorkAction*>(_actionController->Action().get()))
            _actionController->BreakAction(true);        // the work would never end with a weapon in his hands
        ResetTool();
        SetAutoWorkMode(false);
        // Returning here also skips the base class's update, and the target stays as it was.
        if (IsPushed() && !CanFire())                    // he can't strike while he walks, only shoot
            return;
        // Without a selected foe this clears the target, so he doesn't go on to a bush while the
        // attack button is held.
        SetTarget(CombatSelection());
        if (!_actionController->HasAction())
            _animatorController->SetAiming(true);
    }
    else
    {
        // Letting go of the attack button drops the foe. In auto work mode he stays, because there
        // CombatSensor_OnSelectionChangedEvent has chosen him without any button.
        if (!AutoWorkMode() && dynamic_cast<ICombatTarget*>(Target().Get()))
            SetTarget(nullptr);
        // A stroke that has begun is left to end before he lowers his weapon or starts work.
        if (!_actionController->IsActing())
        {
            _animatorController->SetAiming(false);
            if (isWorking && !IsPushed())
                Work();
        }
    }
    CharacterActorController::UpdateAction();
    if (AutoWorkMode() && !Target() && !_actionController->HasAction()) // the last stroke may still go on
        SetAutoWorkMode(false);
}
// While the button is held, he goes on from bush to bush. A thing that opens a window needs a new touch; there the button counts as released.
void PlayerController::Work()
{
    const Ref<IWorkTarget> next = WorkSelection();
    SetAutoWorkMode(false);
    // Held on from a bush to a box, the button is marked as released and the target is left alone.
    // The next UpdateAction then clears _goesOnWorking, and a new touch reaches the box through
    // the other branch.
    if (_goesOnWorking && next && next != Target() && !next->IsAutoHarvest())
        Game().InputManager->IsWorkButtonPressed = false;
    else
        SetTarget(next);
    // Once set it outlasts a moment with nothing selected; otherwise a box that turned up after
    // such a gap would open without a new touch.
    _goesOnWorking = next || _goesOnWorking;
}
void PlayerController::WorkOn(Ref<IWorkTarget> thing)
{
    // This has to come before SetTarget, since the end of auto work mode clears the target.
    SetAutoWorkMode(false);
    // If he is already at that thing, his action goes on undisturbed.
    if (Target() != thing)
        BreakAction(true);
    SetTarget(thing);
}
void PlayerController::LateUpdate()
{
    if (!_propController || (Game().Runner && Game().Runner->IsRunning()))
        return;
    bool isAiming = _animatorController->IsAiming();
    // Null lets go of the rig, also when he aims with something that can't fire.
    _propController->AimRig(isAiming && CanFire() ? &Object() : nullptr);
    if (isAiming)
        _propController->SetTool(nullptr);
}

// Where the way ends before he reaches his foe, he strikes without the usual bonus, so that one sees that he is too far away. Any other target is given up.
void PlayerController::OnCantReachTarget(Vector3 lastPathPoint)
{
    constexpr float There = 0.6f;
    // The event may come while he is still on his way. With 0.7 m to go nothing happens yet; with
    // 0.5 m he has arrived.
    if (Distance(Object().Position(), lastPathPoint) > There)
        return;
    if (!dynamic_cast<ICombatTarget*>(Target().Get()))
    {
        NotificationHelper::PushInfoUI("notify.ui.no_free_line");
        return OnStartActionFailed();
    }
    std::shared_ptr<ActorAction> blow = InteractionModule()->GetCompatableAction(Target());
    if (!blow)
        return;
    // The capture copies the old callback before the new one is assigned, so cast calls the
    // original and not itself. If the bonus were 0.5, a cast over 2 would reach 1.5.
    blow->InteractionCastCallback = {this, [cast = blow->InteractionCastCallback](Ref<ITarget> target, Vector3 at, float distance, Ref<Component> source) {
        return cast(target, at, distance - ActorAction::CAST_DISTANCE_BONUS, source);
    }};
    // One blow is enough to show it; looping, he would go on striking at the air.
    blow->IsLooping = false;
    MovementModule()->BreakMoving();
    InternalStartAction(blow);
}

// ---- actions
void PlayerController::OnStartActionFailed()
{
    // Both are given up, or he would try the same thing again in the next frame.
    SetTarget(nullptr);
    SetAutoWorkMode(false);
}
void PlayerController::OnBeginActionEvent(ActorAction& action)
{
    CharacterActorController::OnBeginActionEvent(action);
    services::AnalyticsHelper::Game::game_window_stealth("action", false);
    // Whatever he begins, he stands up for it.
    SetIsCrouching(false);
}
void PlayerController::OnActionEvent(ActorAction& action)
{
    // The stroke that used up the tool still counts; the tool is put away afterwards, so the next
    // one doesn't start with it.
    if (auto* work = dynamic_cast<ToolWorkAction*>(&action); work && work->Item->Durability() == 0)
        ResetTool();
}
void PlayerController::OnAutoWorkModeChanged(bool autoWorkMode)
{
    // Only the end of the mode needs tidying up.
    if (autoWorkMode)
        return;
    SetTarget(nullptr);
    MovementModule()->BreakMoving();
    NotificationHelper::PushInfoUI("notify.ui.auto_harvest_stop");
    const Ref<WorkInteractionModule> work = ModuleOf<WorkInteractionModule>(*this);
    using Problem = WorkInteractionModule::ProblemType;
    // After the general message at most one reason follows. Without a work module, or with another
    // kind of problem, it stays at the first message.
    if (work && work->GetTargetProblem() == Problem::NoSpaceInInventory)
        NotificationHelper::PushInfoUI("notify.ui.auto_harvest_problem.no_space");
    else if (work && work->GetTargetProblem() == Problem::NoResourceForHarvest)
        NotificationHelper::PushInfoUI("notify.ui.auto_harvest_problem.no_resource");
    else if (work && work->GetTargetProblem() == Problem::NoToolForHarvest)
        NotificationHelper::PushInfoUI("notify.ui.auto_harvest_problem.no_tool");
}
void PlayerController::CombatSensor_OnSelectionChangedEvent(Ref<ICombatTarget> selection)
{
    CharacterActorController::CombatSensor_OnSelectionChangedEvent(selection);
    // Foes interrupt the gathering, peaceful animals don't. The mode itself stays on, and so
    // UpdateAction keeps this target although no button is pressed.
    if (AutoWorkMode() && selection && selection->Tag() != CombatTargetTag::Pacific)
        SetTarget(selection);
}

}
