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
#include "game/interaction/BenchOrders.h"
#include "game/interaction/ContainerInteractionController.h"
#include "game/interaction/InfoElements.h"
#include "game/player/PlayerManager.h"
#include "game/player/inspectors/AmmoItemInspector.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/BlueprintAsset.h"
#include "game/player/items/EquipableItems.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/player/numbers/ActorAttributes.h"
#include "game/ui/UIManager.h"
#include "game/ui/languages/Spelling.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/ui/windowing/GoesUnasked.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/hud/GameWindowController.h"
#include "game/windows/hud/RadarController.h"
#include "game/windows/hud/WorkProgressController.h"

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
    _isHidden = false;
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
    _propController->OnRigSwitchedEvent.Add(this, &PlayerController::PropController_OnRigSwitchedEvent);
    _combatSensor->OnRigControllerChanged(*_propController->RigController(), &_propController->GetWeaponItemAsset());
    player::Inventory& things = The<PlayerManager>().Inventory();
    _ammoController = std::make_shared<AmmoController>(Ref<player::IEquipment>(things.Equipment()), Ref<player::IAmmoItemInspector>(things.AmmoInspector()));
    SetInteractionModule(MakeInteractionModule(actorModel));
    CharacterActorController::Construct(actorModel);
    MovementModule()->OnSocketUnreachableEvent.Add(this, &PlayerController::OnCantReachTarget);
    if (Ref<CameraFollowController> camera = Game().CameraController)
        camera->SetTarget(Object());
    SetWantsToSneak(false);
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
    auto fight = std::make_unique<MainPlayerCombatInteractionModule>(actorModel, Object(), Game().PlayerObstacleLayerMask(), _castOrigin, blows);
    if (auto* eyes = dynamic_cast<PlayerCombatTargetSensor*>(_combatSensor.Get()))
        fight->OnTargetInteractEvent.Add(eyes, &PlayerCombatTargetSensor::OnStruck);
    std::vector<std::unique_ptr<IInteractionModule>> modules;
    modules.push_back(std::move(fight));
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
    _answersAt = {};                                     // he may wake up elsewhere
    CharacterActorController::VOnDisable();
    if (Ref<PlayerManager> manager = core::Dependency::Get<PlayerManager>())
        manager->OnPlayerControllerActive(false);
}
void PlayerController::Activate(bool fromOnEnable)
{
    CharacterActorController::Activate(fromOnEnable);
    SetCanSearchForTarget(_canSearchForTarget);
}
void PlayerController::SetCanSearchForTarget(bool value)
{
    _canSearchForTarget = value;
    _stand = Object().Position();                        // he was put down there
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
    FollowWorkButton();
    TellIfDazed();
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
    if (const player::ItemPtr tool = _propController ? _propController->Tool() : nullptr; tool && tool->IsBroken())
        ResetTool();
    NotificationHelper::PushErrorUI("notify.ui.item_destroy", weapon.GetLocalizedName());
    const bool isHeld = The<PlayerManager>().Inventory().Equipment()[player::EquipmentSlot::Weapon]->IsBroken();
    After(0, {this, [this, &weapon, isHeld] { Replace(weapon, isHeld); }}); // it leaves its place first
}
void PlayerController::PropController_OnRigSwitchedEvent(RigController&, const player::WeaponItemAsset*)
{
    if (_actionController && dynamic_cast<CombatAction*>(_actionController->Action().get()))
        _actionController->BreakAction(true);
    else if (MovementModule() && dynamic_cast<ICombatTarget*>(Target().Get()))
        MovementModule()->BreakMoving();
}
static void TellHeld(const player::ItemAsset& weapon)
{
    auto isHeld = [&weapon] { return &The<PlayerManager>().Inventory().Equipment()[player::EquipmentSlot::Weapon]->ItemAsset() == &weapon; };
    NotificationHelper::PushWhile(isHeld, ui::NotifyType::UiInfo, "notify.ui.item_next", weapon.GetLocalizedName());
}
static bool IsWornAlike(const player::ItemAsset& one, const player::ItemAsset& other)
{
    auto *a = dynamic_cast<const player::EquipableItemAsset*>(&one), *b = dynamic_cast<const player::EquipableItemAsset*>(&other);
    return a && b && a->EquipmentSlot() == b->EquipmentSlot() && a->EquipmentSlot() != player::EquipmentSlot::Weapon;
}
static bool IsToolFor(const player::ItemAsset& other, const player::ItemAsset& broken)
{
    auto *a = dynamic_cast<const player::ToolItemAsset*>(&other), *b = dynamic_cast<const player::ToolItemAsset*>(&broken);
    return a && b && a->ToolType() == b->ToolType() && a->GetTier() >= b->GetTier(); // a weaker one doesn't get out what he was at
}
void PlayerController::Replace(const player::ItemAsset& broken, bool isHeld)
{
    player::Inventory& things = The<PlayerManager>().Inventory();
    const player::ItemAsset* next = isHeld ? things.TakeNextWeapon(broken) : nullptr;
    auto isLike = [&](const player::ItemAsset& other) { return other.GetNameKey() == broken.GetNameKey(); };
    auto isInstead = [&](const interaction::Ordered& each) { return each.Done > 0 && (isLike(each.Recipe->GetTarget()) || IsWornAlike(each.Recipe->GetTarget(), broken)); };
    const std::vector<interaction::Ordered> orders = interaction::AllOrdered();
    const auto ready = std::ranges::find_if(orders, isInstead);
    const auto& recipes = The<player::ItemsDatabase>().BlueprintItems();
    const auto recipe = std::ranges::find_if(recipes, [&](const auto& each) { return &each.second->GetTarget() == &broken; });
    const bool isKnown = recipe != recipes.end() && recipe->second->GetLevel() <= The<PlayerManager>().LevelAttribute().CurrentValue();
    if (ready != orders.end())
        NotificationHelper::PushWhile([made = &ready->Recipe->GetTarget()] { return interaction::IsAnyReady(*made); }, ui::NotifyType::UiInfo, "notify.ui.ready_at",
            ui::Localization::Get(Format("window.craft.at.{0}", ready->Recipe->GetCraftPlace())), ready->Recipe->GetTarget().GetLocalizedName());
    else if (isKnown && things.FindItems([&](const player::InventoryItem& item) { return isLike(item.ItemAsset()) || IsToolFor(item.ItemAsset(), broken); }, std::array{player::ContainerType::PlayerProperty}).empty())
        NotificationHelper::PushInfoUI("notify.ui.item_again", ui::Localization::Get(Format("window.craft.at.{0}", recipe->second->GetCraftPlace())), broken.GetLocalizedName());
    if (next)
        TellHeld(*next);
}
// Not before the last arrow has flown.
void PlayerController::ReplaceEmpty(bool isNew)
{
    if (!IsSpent() || _actionController->IsActing())
        return;
    const player::WeaponItemAsset& weapon = _propController->GetWeaponItemAsset();
    const Ref<ICombatTarget>& foe = CombatSelection();
    const bool isInDanger = The<PlayerManager>().IsFought() || (foe && foe->Tag() != CombatTargetTag::Pacific);
    if (const player::ItemAsset* next = isInDanger ? The<PlayerManager>().Inventory().TakeNextWeapon(weapon) : nullptr)
        TellHeld(*next);
    else if (isNew)
        NotificationHelper::PushErrorUI("notify.ui.out_of_ammo", ui::SpellInside(weapon.AmmoAsset().GetNameKey(), 0));
}
static constexpr float Hurt = 0.5f;                      // of his health
// Whoever has no belt looks for it beside the attack button.
void PlayerController::TellWhereMedicineIs()
{
    constexpr double Forgotten = 600;                    // seconds
    auto isMissed = [] {
        const float left = The<PlayerManager>().HealthAttribute().NormalizedValue();
        return left > 0 && left < Hurt && The<PlayerManager>().Inventory().FindBuriedMedicine().Container;
    };
    if (!The<PlayerManager>().IsFought() || Time() < _toldOfMedicine + Forgotten || !isMissed())
        return;
    _toldOfMedicine = Time();
    NotificationHelper::PushWhile(isMissed, ui::NotifyType::UiInfo, "notify.ui.medicine_in_bag");
}
void PlayerController::OnDamage()
{
    TellWhereMedicineIs();
    constexpr double Spell = 10;                         // seconds: what hurts again and again is told of once
    if (const float left = The<PlayerManager>().HealthAttribute().NormalizedValue(); AutoWorkMode() && left > 0 && left < Hurt)
    {
        NotificationHelper::PushInfoUI("notify.ui.auto_harvest_problem.hurt");
        SetAutoWorkMode(false);
    }
    if (!_actionController || !dynamic_cast<WorkAction*>(_actionController->Action().get()))
        return;
    const Ref<IWorkTarget> thing = dynamic_cast<IWorkTarget*>(_actionController->Action()->Target.Get());
    _isInterrupted = true;
    _actionController->BreakAction(true);
    _actionController->Suspend(1);
    if (thing && !AutoWorkMode() && The<PlayerManager>().IsFought() && !IsLost(*thing->Transform()))
        After(0, {this, &PlayerController::TellNotNow}); // by then one knows whether it was a blow
    if (!thing || AutoWorkMode() || The<PlayerManager>().IsFought())
        return;
    if (Time() > std::exchange(_lastPain, Time()) + Spell)
        NotificationHelper::PushInfoUI("notify.ui.interrupted");
    _workSensor->Hold(thing);                            // poison, perhaps: he begins again
    _touchedAt = Time();
    _isWaiting = true;
}
template<class... Windows> static bool IsAnyOpened() { return (ui::WindowsManager::IsOpened<Windows>() || ...); }
static bool IsAtWhatHeLost()
{
    return std::ranges::any_of(FindAll<interaction::ContainerInteractionControllerBase>(), [](const auto& box) { return box->IsOpen() && IsLost(box.Object()); });
}
// Who looks into a box or at a bench doesn't see what comes: a blow closes that. What hurts by and by doesn't, and who opens his bag in the middle of a
// fight, or fetches what he has lost, knows what he does.
void PlayerController::InteractionController_OnInteractEvent(interaction::BaseInteractionInfo& info)
{
    using namespace windows;
    CharacterActorController::InteractionController_OnInteractEvent(info);
    if (!info.HasElement<interaction::DamagePowerInfoElement>() || info.HasElement<interaction::InfluenceInfoElement>())
        return;
    _lastBlow = Time();
    const bool isAtBox = IsAnyOpened<LootWindowController, RefillableLootWindowController>(), meansIt = _hasSeenFoes && (!isAtBox || IsAtWhatHeLost());
    if (meansIt || !(isAtBox || IsAnyOpened<InventoryWindowController, CraftWindowController, SkillWindowController, ElevatorWindowController, CollectableWindowController,
                                                  TradeWindowController, RadioWindowController>()))
        return;
    for (const Ref<interaction::ContainerInteractionControllerBase>& box : FindAll<interaction::ContainerInteractionControllerBase>())
        if (box->IsOpen())
            box->Disturb();
    if (const Ref<ui::GoesUnasked> gone = ui::GoesUnasked::Instance())
        gone->Cover();
    ui::WindowsManager::BackToSelectWindow<GameWindowController>();
}
bool PlayerController::CanGeather(const player::ItemAsset& itemAsset, int count)
{
    int room = 0;
    return The<PlayerManager>().Inventory().IsSpaceContains(itemAsset, count, room, false, false) && CharacterActorController::CanGeather(itemAsset, count);
}

// ---- the stick
bool PlayerController::IsPushed()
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
Ref<IWorkTarget> PlayerController::FindThingAt(const Ray& sight) const { return _canSearchForTarget ? _workSensor->FindThingAt(sight) : nullptr; }
bool PlayerController::PointAtThing(const Ref<IWorkTarget>& thing)
{
    if (!_canSearchForTarget)
        return false;
    _shown = thing;
    _workSensor->Hold(thing);
    _workSensor->LookRound();
    _ring.Forget();
    if (!thing)
        return false;
    _lastStroke = -1;                                    // he knows what he touches
    _isPointed = true;
    const std::shared_ptr<ActorAction>& now = _actionController->Action();
    const Ref<ITarget> begun = now ? now->Target : Target(); // a stroke from before may still end
    if (dynamic_cast<IWorkTarget*>(begun.Get()) && begun != WorkSelection())
        BreakAction(true);
    return true;
}
bool PlayerController::CanFire() const { return _propController && _propController->CanFire(); }
bool PlayerController::IsSpent() const { return _propController && _propController->GetWeaponItemAsset().IsAmmoRequired() && !CanFire(); }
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
        FollowFoe();
    }
    if (!_isHidden && !Target() && !_actionController->HasAction())
        SneakOn();

    float speed = _animatorController->SpeedNormalized();
    core::SrvLogger::SetSoundParameter(core::Const::PARAMETER_PLAYER_SPEED, speed * MovementModule()->MovementSpeed() / _baseMovementSpeed, &Object());
    if (speed > 0.1f && !_actionController->HasAction() && _propController)
        _propController->SetTool(nullptr);
}
void PlayerController::FollowFoe()
{
    constexpr float Leap = 1.6f;                         // times as fast as he runs
    const std::shared_ptr<ActorAction>& blow = _actionController->Action();
    if (!_actionController->IsActing() || CanFire() || !dynamic_cast<WeaponAttackAction*>(blow.get()) || !blow->CanFollow() || !blow->Target || blow->Target->IsStationary())
        return;
    const Vector3 here = Object().Position();
    if (blow->Target->IsInInteractionDistance(here, blow->ActionInfo.Distance - TARGET_FOLLOW_TOLERANCE))
        return;
    MovementModule()->Move(blow->Target->GetInteractionDirection(here) * _navMeshAgent->Speed() * Leap * DeltaTime());
    _animatorController->SetDirectionZ(MovementModule()->MovementSpeedFactor());
}
// Whoever shoots goes on looking at his foe, and steps aside and back; else he turns to where he goes, and stops what he does.
void PlayerController::Walk(Vector3 way)
{
    if (!dynamic_cast<ICombatTarget*>(Target().Get()))
        SetTarget(nullptr);
    SetAutoWorkMode(false);
    _lastStroke = -1;                                    // he knows what he goes to
    _ring.PassBy();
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

}
