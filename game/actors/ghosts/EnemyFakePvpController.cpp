/*
 * Runs a raider, a character who plays by himself from the data of a ghost: he searches
 * containers, fights creatures and perhaps the player, heals and flees. AddModel takes the ghost,
 * and Construct builds inspectors, props and modules from it. The two sensors propose targets, the
 * handlers here settle on a single one, and the interaction modules act on it. UpdateAction lowers
 * the timers and then tests for cowardice, healing and fear. Leave starts the flight, after which
 * these tests no longer run. On death his things become a container to be looted.
 */
#include "game/actors/ghosts/EnemyFakePvpController.h"
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "game/actors/MovementModules.h"
#include "game/actors/actions/ActionController.h"
#include "game/actors/body/CharacterNameBillboard.h"
#include "game/actors/body/PlayerMeshCombinerHolder.h"
#include "game/actors/ghosts/FakePvPModel.h"
#include "game/actors/ghosts/GhostModules.h"
#include "game/actors/ghosts/PvpManager.h"
#include "game/actors/health/ActorInteractionController.h"
#include "game/actors/modules/CombatActionProviders.h"
#include "game/actors/modules/HybridInteractionModule.h"
#include "game/actors/props/CharacterPropController.h"
#include "game/actors/targets/ContainerInteractionController.h"
#include "game/actors/targets/TargetSensors.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/settings/DebugSettings.h"
#include "game/core/settings/MeshPresets.h"
#include "game/interaction/ActorElements.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/player/PlayerManager.h"
#include "game/player/inspectors/AmmoItemInspector.h"
#include "game/player/inspectors/ContainerDependingItemInspector.h"
#include "game/player/inspectors/ToolInspector.h"
#include "game/player/items/EquipableItems.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/world/StageManager.h"

namespace actors {

using core::Game;
namespace Tell = services::AnalyticsHelper::Pvp;

COMPONENT(EnemyFakePvpController, _equipmentContainer, _characterName)

// ---------------------------------------------------------------- construction

void EnemyFakePvpController::AddModel(const interaction::ModelContainer& container)
{
    // Construct and much of what follows read the ghost without a check, so the container has to
    // carry this element.
    auto* element = container->GetElement<interaction::ActorInteractionModelElement<FakePvPModel>>();
    _ghostModel = element ? element->ActorModel().GhostModel : nullptr;
    CharacterActorController::AddModel(container);
}

template<class T> static std::unique_ptr<player::IItemInspector> InspectorOf(const Ref<player::ContainerModel>& things)
{
    // Shows only those things whose asset is of the type T.
    return std::make_unique<player::ContainerDependingItemInspector>([](const player::InventoryItem& item) { return dynamic_cast<const T*>(&item.ItemAsset()) != nullptr; },
                                                                    std::vector{things});
}
void EnemyFakePvpController::Construct(player::ActorModelBase& actorModel)
{
    auto* gear = SelfDamaegableInteractionController()->ModelContainer()->GetElement<interaction::CharacterEquipmentInteractionModelElement>();
    Ref<player::ContainerModel> things = gear->Container();
    Ref<player::IEquipment> equipment = gear->Equipment();
    // The order matters from here on: the prop controller takes the ammo inspector, and
    // MakeModules takes the prop controller and the tool inspector, so each has to exist before it
    // is handed over.
    auto ammo = std::make_shared<player::AmmoItemInspector>(InspectorOf<player::AmmoItemAsset>(things));
    ammo->IsMuted = true;
    _ammoInspector = ammo;
    _toolInspector = std::make_shared<player::ToolInspector>(InspectorOf<player::ToolItemAsset>(things), equipment);
    _propController = std::make_shared<CharacterPropController>(_appearanceController, _animatorController, _armatureController, equipment, Ref<player::IAmmoItemInspector>(*_ammoInspector));
    _meshCombinerHolder->Construct(equipment, Game().Presets().MeshPresets->GetSurvivorMesh(_ghostModel->GetGender(), _ghostModel->Name));
    MakeModules(actorModel);

    CharacterActorController::Construct(actorModel);
    MovementModule()->OnSocketUnreachableEvent.Add(this, &EnemyFakePvpController::OnCantReachTarget);
    // Raiders notice others at a shorter distance than the player does.
    _combatSensor->SetSensorRadius(_ghostModel->Attention.Radius);
    _combatSensor->SetMinCombatTargetDistance(_ghostModel->Attention.Radius);
    _workSensor->ForgetExcluded();
    // The same object can be constructed again after a death. Without this the next raider would
    // start with the heals already spent and the timers of the one before.
    attention = heal = fear = cowardice = {};
    beyondReach = nullptr;
    SetEnabled(true);                                    // it was switched off if he died before, and SetAutoWorkMode has no effect then
    SetAutoWorkMode(true);
    // Deconstruct removes this handler again, so the two have to stay paired. The container itself
    // stays hidden until OnDeath shows it.
    _equipmentContainer->OnLootFinishEvent.Add(this, &EnemyFakePvpController::OnGearTaken);
    _equipmentContainer.Object().SetActive(false);
    ShowName();
}
void EnemyFakePvpController::MakeModules(player::ActorModelBase& actorModel)
{
    LayerMask obstacles = Game().PlayerObstacleLayerMask();
    auto blows = std::make_shared<CharacterCombatActionProvider>(actorModel, _propController.get());
    auto states = std::make_unique<StateMachineInteractionModule>(std::make_unique<FakePvPCombatInteractionModule>(actorModel, Object(), obstacles, _castOrigin, blows),
                                                                  std::make_unique<RunAwayInteractionModule>(Object()));
    // A plain pointer, taken before the ownership moves into the list below. The hybrid module
    // owns both modules in the end, so _stateMachine and _workModule are valid only as long as
    // that module lives.
    _stateMachine = states.get();
    _stateMachine->OnStateChangedEvent.Add(this, &EnemyFakePvpController::OnStateChanged);
    auto searches = std::make_shared<FakePVPWorkActionProvider>(_propController, Ref<player::IToolInspector>(*_toolInspector),
                                                                Handler<bool(const player::ItemAsset&, int)>(this, &EnemyFakePvpController::CanGeather), _ghostModel->InteractionTime);
    auto work = std::make_unique<FakePVPCharacterWorkInteractionModule>(actorModel, Object(), obstacles, _castOrigin, Ref<player::IToolInspector>(*_toolInspector), searches);
    _workModule = work.get();
    _workModule->OnTargetInteractEvent.Add(this, &EnemyFakePvpController::OnTargetInteract);

    // The module for work comes second. While a raider flees, the first one accepts every target and has no action for it, so that he doesn't work.
    std::vector<std::unique_ptr<IInteractionModule>> modules;
    modules.push_back(std::move(states));
    modules.push_back(std::move(work));
    SetInteractionModule(std::make_shared<HybridInteractionModule>(std::move(modules)));
}
void EnemyFakePvpController::ShowName()
{
    const Ghost& who = *_ghostModel;
    // The levels follow the name only with the debug setting, as in "Name (10-12-11)".
    std::string viewName = who.Name + " " + (core::DebugSettings::Current().IsILvlEnabled ? Format("({0}-{1}-{2})", who.ILvlPlayer, who.ILvl, who.ILvlFact) : "");
    _characterName.Object().SetActive(true);
    _characterName->SetText(viewName);
    Object().SetName(viewName);
}

void EnemyFakePvpController::Deconstruct()
{
    CharacterActorController::Deconstruct();
    _equipmentContainer->OnLootFinishEvent.Remove(this, &EnemyFakePvpController::OnGearTaken);
}
// Also deletes the raider's things.
void EnemyFakePvpController::DropDependencies()
{
    // Fetched before the base class drops its dependencies, because the things are destroyed only
    // after everything that worked with them has been let go.
    Ref<player::ContainerModel> things = _equipmentContainer->Container();
    _equipmentContainer.Object().SetActive(false);
    CharacterActorController::DropDependencies();
    _ammoInspector = nullptr;
    _toolInspector = nullptr;
    if (things)
        things->Destroy();
}

// ---------------------------------------------------------------- on and off

static void SetSensorsActive(bool value, const Ref<CharacterCombatTargetSensor>& combat, const Ref<PlayerWorkTargetSensor>& work)
{
    combat.Object().SetActive(value);
    work.Object().SetActive(value);
}
void EnemyFakePvpController::Activate(bool fromOnEnable)
{
    CharacterActorController::Activate(fromOnEnable);
    // Somebody who flees and is switched on again keeps his sensors off; otherwise they would
    // offer him targets during the flight.
    SetSensorsActive(!IsRunningAway(), _combatSensor, _workSensor);
}
void EnemyFakePvpController::Deactivate(bool fromOnDisable)
{
    // The reverse order of Activate: the sensors go quiet before the base class is switched off,
    // and can't propose anything to it in between.
    SetSensorsActive(false, _combatSensor, _workSensor);
    CharacterActorController::Deactivate(fromOnDisable);
}

void EnemyFakePvpController::OnSpawn()
{
    // One report for each entry, with its amount. What he wears and what he carries as loot are
    // told apart by the event.
    for (const Loot& loot : _ghostModel->Equip.EquipContainer)
        Tell::pvp_equip_generate(_ghostModel->Id, _ghostModel->ILvl, The<player::ItemsDatabase>().Items().at(loot.ItemId)->GetElementName(), loot.Amount);
    for (const Loot& loot : _ghostModel->Equip.LootContainer)
        Tell::pvp_loot_generate(_ghostModel->Id, _ghostModel->ILvl, The<player::ItemsDatabase>().Items().at(loot.ItemId)->GetElementName(), loot.Amount);
}

// ---------------------------------------------------------------- fighting and working

bool EnemyFakePvpController::IsFighting() const { return dynamic_cast<ICombatTarget*>(Target().Get()); }
bool EnemyFakePvpController::IsFightingPlayer() const
{
    // Targets for work share the base type with those for combat, so the cast gives null for a
    // container, and also when there is no target. Fighting thus means having a foe as the target,
    // even before the first blow.
    auto* foe = dynamic_cast<ICombatTarget*>(Target().Get());
    return foe && foe->Tag() == CombatTargetTag::Player;
}
bool EnemyFakePvpController::IsRunningAway() const { return _stateMachine && _stateMachine->State() == InteractionState::RunAway; }

void EnemyFakePvpController::CombatSensor_OnSelectionChangedEvent(Ref<ICombatTarget> selection)
{
    SetCombatSelection(selection);
    // Only creatures are attacked from here. The player is just noted as the selection, and
    // OnHaveCombatSelection leaves the rest to chance.
    if (AutoWorkMode() && selection && selection->Tag() == CombatTargetTag::Enemy)
        Attack(selection);
}
// Breaks off his work, and attacks.
void EnemyFakePvpController::Attack(Ref<ITarget> foe)
{
    // Whoever fights already merely changes his foe, and the action under way isn't broken off for
    // that.
    if (!IsFighting())
        _actionController->BreakAction(true);
    SetTarget(foe);
}
void EnemyFakePvpController::WorkSensor_OnSelectionChangedEvent(Ref<IWorkTarget> selection)
{
    // A selection that comes during a fight or an action is dropped and not kept for later.
    // OnTargetEmpty makes up for that by asking the sensor for its selection.
    if (IsFighting() || !_actionController || _actionController->HasAction())
        return;
    if (selection)
    {
        MovementModule()->BreakMoving();
        SetTarget(selection);
    }
    SetWorkSelection(selection);
}

void EnemyFakePvpController::TargetChanged(Ref<ITarget> target)
{
    CharacterActorController::TargetChanged(target);
    auto* foe = dynamic_cast<ICombatTarget*>(target.Get());
    if (!foe)
        return;
    if (dynamic_cast<MainPlayerInteractionController*>(foe->InteractionController().Get()))
        The<player::PlayerManager>().HasAgro = true;
    // Creatures are all reported under one word, other foes by their own description.
    Tell::pvp_state_battle(_ghostModel->Id, foe->Tag() == CombatTargetTag::Enemy ? "Enemy" : foe->Description());
}
// Lets his sensors look at once: they may not have done so since he came, or since he finished with the last target.
void EnemyFakePvpController::OnTargetEmpty()
{
    if (AutoWorkMode())
    {
        _combatSensor->LookRound();
        _workSensor->LookRound();
        // Looking round may have set a target through the handlers above. If it hasn't, the
        // selection is taken over directly, which also covers one that was dropped earlier.
        if (!Target())
            SetTarget(_workSensor->Selection());
    }
    if (!Target())
        CharacterActorController::OnTargetEmpty();
    // Neither the sensors nor the base class found anything to do, so he leaves the place. The
    // test for flight keeps him from leaving, and reporting it, a second time.
    if (!Target() && !IsRunningAway())
        Leave("autowork_off");
}
// Gives up a target to which no way leads, and remembers it. A raider who flees has no target: he goes as far as he can.
void EnemyFakePvpController::OnCantReachTarget(Vector3)
{
    Ref<ITarget> target = Target();
    if (!target)
        return;
    MovementModule()->BreakMoving();
    // Each kind of target is remembered in its own way: a foe in beyondReach, which holds only the
    // latest one, a container by its collider in the sensor, and other work in the work module.
    // This has to come before the target is cleared, since IsFighting reads it.
    if (IsFighting())
        beyondReach = target;
    else if (ContainerOf(target))
        _workSensor->ExcludeCollider(target->Collider());
    else
        _workModule->GiveUp(*target);
    SetTarget(nullptr);
}
void EnemyFakePvpController::OnTargetInteract(Ref<ITarget> target)
{
    // A container is done with after one search, and excluding it keeps the sensor from offering
    // it again. Other work stays the target, so that he can go on with it.
    if (!ContainerOf(target))
        return;
    _workSensor->ExcludeCollider(target->Collider());
    SetTarget(nullptr);
}

// Attacks whoever has hurt him.
void EnemyFakePvpController::InteractionController_OnInteractEvent(interaction::BaseInteractionInfo& info)
{
    CharacterActorController::InteractionController_OnInteractEvent(info);
    interaction::ActorTypeInfoElement who;
    // Only damage from somebody else with a known target counts. He doesn't turn away from a
    // present foe, nor stop a flight. TryGetElement fills who, so it has to stand before the look
    // at SourceActorTarget.
    if (IsFighting() || IsRunningAway() || !info.HasElement<interaction::DamagePowerInfoElement>() || info.Source.Get() == this || !info.TryGetElement(who) || !who.SourceActorTarget)
        return;
    Attack(who.SourceActorTarget);
}

// ---------------------------------------------------------------- decisions

void EnemyFakePvpController::UpdateAction()
{
    WarnPlayer();
    CharacterActorController::UpdateAction();
    if (!IsDead() && _stateMachine)
        UpdateStateMachine();
}
void EnemyFakePvpController::UpdateStateMachine()
{
    // The timers run on below zero, and a test is due as soon as its own is no longer above it.
    // They are lowered during a flight as well.
    for (Attempt* each : {&attention, &heal, &fear, &cowardice})
        each->Timer -= DeltaTime();
    // Cowardice goes first: when it makes him leave, he neither heals nor takes fright in the same
    // frame.
    if (IsRunningAway() || TestCowardice())
        return;
    // Read once for both tests, so TestScary doesn't see what TestHeal has just given back.
    int health = Model()->Health()->CurrentValue();
    TestHeal(health);
    TestScary(health);
}

// Attacks a creature at once. Whether he attacks the player is up to chance, and he decides that anew after a while.
void EnemyFakePvpController::OnHaveCombatSelection()
{
    // A creature he couldn't reach is passed over here, or he would turn to it again right after
    // giving it up.
    if (AutoWorkMode() && !IsFighting() && CombatSelection()->Tag() == CombatTargetTag::Enemy && CombatSelection().Get() != dynamic_cast<ICombatTarget*>(beyondReach.Get()))
        return Attack(CombatSelection());
    if (IsRunningAway() || IsFightingPlayer() || CombatSelection()->Tag() != CombatTargetTag::Player || attention.Timer > 0)
        return;
    // With a chance of 0.3 and a delay of 5, a draw of 0.2 makes him attack, while 0.7 makes him
    // wait 5 seconds for the next draw. The timer and the counter move on in both cases, and the
    // first attempt is reported as 0.
    bool isSure = SharedRandom().Value() <= _ghostModel->Attention.Chance;
    int attempt = attention.Counter++;
    attention.Timer = _ghostModel->Attention.Delay;
    if (!isSure)
        return;
    Tell::pvp_state_attention(_ghostModel->Id, attempt);
    SetTarget(CombatSelection());
}
bool EnemyFakePvpController::TestCowardice()
{
    if (!IsFightingPlayer() || cowardice.Timer > 0)
        return false;
    // A draw above the chance means that he holds out: the timer starts anew and the counter goes
    // up. The number reported below is therefore that of the times he has held out before.
    if (SharedRandom().Value() > _ghostModel->Cowardice.Chance)
    {
        cowardice = {_ghostModel->Cowardice.Delay, cowardice.Counter + 1};
        return false;
    }
    Tell::pvp_state_cowardice(_ghostModel->Id, cowardice.Counter);
    Leave("cowardice");
    return true;
}
void EnemyFakePvpController::TestHeal(int health)
{
    const config::Heal& means = _ghostModel->Heal;
    // With a count of 2, a limit of 30 and a delay of 4, he heals at 25, and again after 4 seconds
    // at the earliest if he is below 30 then. At exactly 30 he doesn't.
    if (heal.Counter >= means.Count || health >= means.MinHeals || heal.Timer > 0)
        return;
    int amount = means.GetHeal(health);
    Tell::pvp_state_heal(_ghostModel->Id, health, heal.Counter);
    // An attempt is used up even when the amount is 0. That matters for TestScary, which waits
    // until all of them are spent.
    heal = {means.Delay, heal.Counter + 1};
    if (amount > 0)
        Heal(amount, ToString());
}
void EnemyFakePvpController::TestScary(int health)
{
    const config::Scary& scary = _ghostModel->Scary;
    // He takes fright only when no heal is left. With a heal count of 0 that is possible from the
    // start, as soon as his health is below the limit.
    if (heal.Counter < _ghostModel->Heal.Count || health >= scary.MinHeals || fear.Timer > 0)
        return;
    if (SharedRandom().Value() > scary.Chance)
    {
        fear = {scary.Delay, fear.Counter + 1};
        return;
    }
    Tell::pvp_state_scary(_ghostModel->Id, fear.Counter, health);
    Leave("scary");
}
void EnemyFakePvpController::Leave(const char* reason)
{
    Tell::pvp_state_leave(_ghostModel->Id, reason);
    // The rest of the leaving happens in OnStateChanged, which is subscribed to the state machine
    // in MakeModules.
    _stateMachine->SetState(InteractionState::RunAway);
}
void EnemyFakePvpController::OnStateChanged(InteractionState state)
{
    if (state == InteractionState::RunAway)
    {
        // Sensors and automatic work go off before the target is cleared below, so that
        // OnTargetEmpty can't look round for a new one and undo the flight.
        SetSensorsActive(false, _combatSensor, _workSensor);
        SetAutoWorkMode(false);
    }
    _actionController->BreakAction(true);
    SetTarget(nullptr);
}

// ---------------------------------------------------------------- death

void EnemyFakePvpController::OnDeath()
{
    CharacterActorController::OnDeath();
    _characterName.Object().SetActive(false);
    // The things are worn down and sorted before the container is shown, so nobody sees them in
    // their former state.
    WearGear();
    _equipmentContainer.Object().SetActive(true);
}
void EnemyFakePvpController::WearGear()
{
    Ref<player::ContainerModel> things = _equipmentContainer->Container();
    Ref<world::StageManager> stage = Game().StageManager;
    Ref<PvpManager> manager = core::Dependency::Get<PvpManager>();
    // Without a stage, a manager or a known location nothing is worn down, but the things are
    // still sorted.
    const Location* location = stage && manager ? manager->GetLocation(core::StageIDs(stage->StageID())) : nullptr;
    if (!things)
        return;
    for (const player::ItemPtr& item : things->GetItems())
        if (location && item->ItemAsset().IsBreackable())
        {
            // The share is one of the full durability, not of what is left: with 100 in full, 80
            // left and a share of 0.25, 55 remain. Each thing gets a draw of its own.
            float share = SharedRandom().Range(location->ItemDamageMin, location->ItemDamageMax);
            item->SetDurability(item->Durability() - RoundToInt(share * float(item->ItemAsset().GetDurability())));
        }
    things->Sort();
}
// Hides the container of the raider's things when nothing is left in it.
void EnemyFakePvpController::OnGearTaken(Ref<player::ContainerModel> gear)
{
    // No container at all is treated like an empty one.
    if (!gear || gear->IsEmpty())
        _equipmentContainer.Object().SetActive(false);
}

}
