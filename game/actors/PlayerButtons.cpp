#include "game/actors/PlayerController.h"
#include "game/actors/MovementModules.h"
#include "game/actors/actions/ActionController.h"
#include "game/actors/actions/CombatActions.h"
#include "game/actors/actions/WorkActions.h"
#include "game/actors/body/AnimatorController.h"
#include "game/actors/creatures/EnemyController.h"
#include "game/actors/modules/CombatModules.h"
#include "game/actors/props/CharacterPropController.h"
#include "game/actors/targets/TargetSensors.h"
#include "game/actors/targets/WorkTargets.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/input/InputManager.h"
#include "game/interaction/ContainerInteractionController.h"
#include "game/player/PlayerManager.h"
#include "game/player/items/EquipableItems.h"
#include "game/run/Runner.h"
#include "game/save/PlayerDataDb.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/ui/toasts/NotificationManager.h"
#include "game/world/Here.h"
#include "game/world/enemies/EnemyManager.h"

// What the player's person does while a finger touches his buttons.
namespace actors {

using core::Game;
using player::PlayerManager;
using ui::NotificationHelper;

// ---- the buttons
// However short the touch was, he goes up to his foe and strikes.
bool PlayerController::IsToStrike() const { return Time() < _strikesUntil && CombatSelection() && CombatSelection()->Tag() != CombatTargetTag::Pacific; }
bool PlayerController::IsOnHisWayToStrike() const { return !AutoWorkMode() && !IsPushed() && MovementModule()->IsMoving() && dynamic_cast<ICombatTarget*>(Target().Get()); }
// A finger that stays on the button goes on to the next foe. Peaceful animals are struck only by one that went down for such, not by one that
// still strokes on after the last foe has fallen.
Ref<ICombatTarget> PlayerController::WhomToFight()
{
    const Ref<ICombatTarget> next = CombatSelection(), now = dynamic_cast<ICombatTarget*>(Target().Get());
    if (next && !std::exchange(_goesOnFighting, true))
        _isHunting = next->Tag() == CombatTargetTag::Pacific;
    if (!next || IsMeant(*next))
        return next;
    return now && now->IsSelectable() ? now : nullptr;
}
static bool IsUnaware(const ICombatTarget& foe)
{
    const Ref<ActorController> actor = foe.Transform() ? foe.Transform()->Get<ActorController>() : nullptr;
    return actor && !actor->Target();
}
static constexpr float Arm = 2.5f;                       // metres
bool PlayerController::IsMeant(const ICombatTarget& foe) const
{
    constexpr double Breath = 2.5;                       // seconds
    if (CanFire() && Time() < _lastLoss + Breath && IsUnaware(foe) && Distance(foe.Transform()->Position(), Object().Position()) > Arm)
        return false;
    return !_wasAttacking || !_goesOnFighting || _isHunting || foe.Tag() != CombatTargetTag::Pacific;
}
bool PlayerController::IsNearEnough(const ICombatTarget& foe) const
{
    constexpr float Steps = 4;                           // metres
    const Vector3 there = foe.Transform()->Position();
    const bool hasBegun = dynamic_cast<const ICombatTarget*>(Target().Get()) == &foe, isSpent = IsSpent();
    const float reach = isSpent ? _combatSensor->UnarmedDistance() : _combatSensor->MinCombatTargetDistance(), metres = Distance(there, Object().Position());
    if (isSpent && metres > reach)
        return false;
    return !_wasAttacking || (foe.Tag() == CombatTargetTag::Pacific && !isSpent) || metres < Arm || Distance(there, _post) <= (hasBegun || CanFire() ? reach : Steps);
}
static constexpr double AfterFight = 2;                  // seconds
// A finger that is still there after the last foe has fallen asks for nobody, nor does who strokes on.
bool PlayerController::HasJustWon() const
{
    constexpr double Long = 5;                           // seconds
    return _lastFall > _attacksSince || Time() < _lastFall + Long;
}
float PlayerController::StepsToSee() const
{
    constexpr float Most = 2;                            // metres: nobody is led out of his cover
    return std::max(Most - Distance(_stand, Object().Position()), 0.f);
}
void PlayerController::TellWhyNobodyIsStruck() const
{
    auto* sensor = dynamic_cast<PlayerCombatTargetSensor*>(_combatSensor.Get());
    if (CombatSelection() || !sensor || IsSpent())
        return;
    if (CanFire() && sensor->IsAnybodyInReach())
        NotificationHelper::PushInfoUI("notify.ui.no_free_line");
    else if (!HasJustWon())
        NotificationHelper::PushInfoUI("notify.ui.no_foe");
}
static constexpr double Gone = 0.5;                      // seconds since he had a foe
static constexpr double Arrival = 2.5;                   // seconds in which whoever is after him comes within reach
static bool IsAnybodyComing();
// Who comes at him may be a foe to strike in a moment. Once there is one, it needn't be read any more, and it is said again if he is gone before the blow.
void PlayerController::AnswerBlow(bool isNew)
{
    constexpr double Coming = 0.5;                       // seconds
    if (isNew)
        _answersAt = Time() + (The<PlayerManager>().IsFought() ? Arrival : IsAnybodyComing() ? Coming : 0);
    if (CombatSelection())
    {
        const Ref<ui::NotificationManager> messages = std::exchange(_hasAnswered, false) ? ui::NotificationManager::Instance() : nullptr;
        for (const char* answer : {"notify.ui.no_foe", "notify.ui.no_free_line"})
            if (messages)
                messages->WithdrawUI(ui::Localization::Get(answer));
        if (_answersAt)
            _answersAt = Time() + Gone;
    }
    else if (_answersAt && Time() >= *_answersAt)
    {
        _answersAt = {};
        _hasAnswered = true;
        TellWhyNobodyIsStruck();
    }
}
static bool IsAnybodyAbout(Vector3 here)
{
    constexpr float InPicture = 14;                      // metres
    const Ref<world::EnemyManager> foes = Game().Enemys;
    return foes && std::ranges::any_of(foes->Spawns(), [here](const Ref<world::Spawn>& foe) { return foe && Distance(foe.Object().Position(), here) < InPicture; });
}
void PlayerController::UpdateAction()
{
    Ref<core::InputManager> input = Game().InputManager;
    const bool isAttacking = input && input->IsAttackButtonPressed;
    if (isAttacking && !_wasAttacking)
    {
        constexpr double Breath = 1.5, Soon = 1.5, Blink = 0.8, Glance = 0.3; // seconds
        const bool isHammering = Time() < _attacksSince + Blink;
        _goesOnFighting = Time() < _lastVictory + Breath;
        if (Time() > _lastLoss + (isHammering ? Blink : Glance))
            _lastLoss = -Far;                            // he has seen who is left
        _isHunting = false;
        _attacksSince = Time();
        _strikesUntil = Time() + (CombatSelection() || !The<PlayerManager>().IsFought() ? Soon : Arrival);
        if (dynamic_cast<WorkAction*>(_actionController->Action().get()))
            _actionController->BreakAction(true);        // nobody bends over a box to its end first, and with a weapon in his hands he couldn't
    }
    constexpr double Meant = 1;                          // seconds: no stroke too many lasts so long
    if (isAttacking && Time() > std::max(_attacksSince, _lastVictory) + Meant && CombatSelection() && CombatSelection()->Tag() == CombatTargetTag::Pacific)
        _goesOnFighting = _isHunting;
    const auto* foe = dynamic_cast<const ICombatTarget*>(Target().Get());
    const bool isHunting = foe && foe->Tag() == CombatTargetTag::Pacific, isOnWayToWork = dynamic_cast<const IWorkTarget*>(Target().Get()) && MovementModule()->IsMoving();
    if (IsPushed() || isHunting || isOnWayToWork)
        _stand = Object().Position();
    if (CombatSelection())
        _lastAim = Time();
    const bool wasIdle = std::exchange(_isIdle, isAttacking && Time() > _lastAim + AfterFight && !HasJustWon() && IsAnybodyAbout(Object().Position()));
    AnswerBlow(isAttacking && (!_wasAttacking || (_isIdle && !wasIdle)));
    if (!std::exchange(_wasAttacking, isAttacking) || IsPushed() || isHunting)
        _post = Object().Position();
    const bool wasHeldBack = std::exchange(_isHeldBack, The<PlayerManager>().IsFought() && (_isHeldBack || (_wasWorking && _needsPeace)));
    if (_isHeldBack && !wasHeldBack)
        _shown = nullptr;                                // he meant it in peace
    if (HasToGiveUp())
    {
        if (Target()->IsSelectable())                    // it hasn't gone: somebody is after him
            TellNotNow();
        BreakAction(true);
    }
    constexpr double Patience = 2;                       // seconds
    if (isAttacking || Time() > _touchedAt + Patience)
        _isWaiting = false;
    if (isAttacking || dynamic_cast<ICombatTarget*>(Target().Get())) // also one that came while he was left to gather
        ReplaceEmpty(isAttacking && _attacksSince == Time());
    if (IsPushed() && !CanFire())
        _strikesUntil = -1;
    if (isAttacking || IsToStrike() || IsOnHisWayToStrike())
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
            if ((_wasWorking || _isWaiting) && !IsPushed())
                Work();
        }
    }
    _gathering.ForgetWhyIdle();
    if (AutoWorkMode() && _isHidden)
        return;
    const bool hasGone = Target() && !Target()->IsSelectable() && MovementModule()->IsMoving();
    if (AutoWorkMode() && (hasGone || _gathering.HasToLeaveBegun()))
        SetTarget(nullptr);                              // he looks for something else
    // Whoever touches the button again during a stroke goes on with that.
    const bool isWorking = _actionController->IsActing() && dynamic_cast<WorkAction*>(_actionController->Action().get());
    _goesOnWorking = (_goesOnWorking || (isWorking && !_isWaiting)) && _wasWorking;
    const bool isByHand = isWorking && (_wasWorking || !AutoWorkMode());
    if (auto* thing = isByHand ? dynamic_cast<IWorkTarget*>(Target().Get()) : nullptr; thing && thing->IsAutoHarvest())
    {
        _lastStroke = Time();
        _struck = thing;
        _gathering.SetKind(*thing);
    }
    CharacterActorController::UpdateAction();
    if (AutoWorkMode() && !Target() && !_gathering.IsGoingRound() && !_actionController->HasAction()) // a stroke from before may still end
        SetAutoWorkMode(false);
}
bool PlayerController::IsDazed() const { return _animatorController && _animatorController->IsStunned(); }
// A finger that stays on the button until he is himself again strikes then.
void PlayerController::TellIfDazed()
{
    const Ref<core::InputManager> input = Game().InputManager;
    if (!IsDazed())
        _knowsHeIsDazed = false;
    else if (input && input->IsAttackButtonPressed && !std::exchange(_knowsHeIsDazed, true))
        NotificationHelper::PushInfoUI("notify.ui.dazed");
}
// Also while he is dazed.
void PlayerController::FollowWorkButton()
{
    const Ref<core::InputManager> input = Game().InputManager;
    const bool isTouched = input && input->IsWorkButtonPressed;
    const bool wasTouched = std::exchange(_wasWorking, isTouched);
    if (!wasTouched && isTouched && _actionController)
        BeginTouch();
    else if (wasTouched && !isTouched && IsOnHisWayOn())
        SetTarget(nullptr);
}
// To the next thing of that kind, since the first one is gone.
bool PlayerController::IsOnHisWayOn() const
{
    return !AutoWorkMode() && _lastStroke > _touchedAt && MovementModule() && MovementModule()->IsMoving() && dynamic_cast<IWorkTarget*>(Target().Get());
}
// One sees him, and he is after the player. Who flees, or stands where no way leads on, isn't.
static bool IsAnybodyComing()
{
    const Ref<world::EnemyManager> foes = Game().Enemys;
    return foes && std::ranges::any_of(foes->Spawns(), [](const Ref<world::Spawn>& each) {
        auto* foe = each ? dynamic_cast<EnemyController*>(each->Controller().Get()) : nullptr;
        return foe && foe->IsAfterPlayer() && IsInPicture(foe->Object().Position())
            && (foe->MovementModule()->IsMoving() || foe->ActionController()->HasAction());
    });
}
Ref<IWorkTarget> PlayerController::FindLastSeen() const
{
    const Ref<IWorkTarget> seen = _ring.Seen();
    const bool isFree = seen && seen != WorkSelection() && (AutoWorkMode() || !dynamic_cast<IWorkTarget*>(Target().Get())) && !The<PlayerManager>().IsFought();
    return isFree && seen->IsSelectable() && HasToolFor(*seen) && HasRoomFor(*seen) ? seen : nullptr;
}
// Whoever strikes stroke by stroke doesn't see at once that there was nothing left to strike: that touch isn't for what lies beside it, unless that has had
// the ring for long enough to be seen. One that comes while he still strikes, runs or ends other work counts once he doesn't, for what had the ring. Whoever
// touches it with foes about means it.
void PlayerController::BeginTouch()
{
    constexpr double Blink = 0.8, Seen = 0.35;           // seconds
    const Ref<IWorkTarget> seen = _isPointed ? nullptr : FindLastSeen(), meant = seen ? seen : WorkSelection();
    const bool isNext = seen || (meant && meant != _struck && Time() > _ringAt + Seen);
    _goesOnWorking = !isNext && Time() - _lastStroke < Blink;
    const std::shared_ptr<ActorAction>& now = _actionController->Action();
    const bool isAtIt = now && now->Target == meant;     // then it isn't for that once more
    _isForFallen = false;
    if (!_isPointed)
        _shown = nullptr;
    if (!_goesOnWorking)
        _workSensor->Hold(isAtIt ? nullptr : meant);
    if (seen)
        _workSensor->LookRound();
    _ring.Forget();
    if (meant && IsOnHisWayToStrike())
        SetTarget(nullptr);
    _touchedAt = _toldNotNowAt = Time();
    _strikesUntil = -1;
    _isWaiting = IsPushed() || _actionController->IsInactive() || (now && !isAtIt && !_goesOnWorking);
    _isInterrupted = false;
    _needsPeace = !The<PlayerManager>().IsFought() && !(meant && IsLost(*meant->Transform()));
    _isLeftThere = std::exchange(_isPointed, false) && AutoWorkMode();
}
bool PlayerController::HasFoeJustFallen() const
{
    constexpr double Laid = 0.6;                         // seconds until one finds what a dead one had
    return Time() < _lastFall + Laid;
}
bool PlayerController::WaitForFallen()
{
    if (!HasFoeJustFallen())
        return false;
    BeginTouch();
    _toldNotNowAt = -Far;                                // he hears it then, if others are after him
    return _isForFallen = _isWaiting = true;
}
bool PlayerController::HasToGiveUp() const
{
    auto* thing = dynamic_cast<IWorkTarget*>(Target().Get());
    if (!thing || AutoWorkMode())
        return false;
    const bool hasGone = MovementModule()->IsMoving() && !thing->IsSelectable();
    return hasGone || IsKeptFrom(*thing) || (_needsPeace && The<PlayerManager>().IsFought());
}
// He sees it, though only at the picture's edge, where nothing gets the ring.
Ref<IWorkTarget> PlayerController::FindFartherWork()
{
    constexpr double Fresh = 0.5;                        // seconds
    if (Time() < _lookedFarther + Fresh)
        return nullptr;
    _lookedFarther = Time();
    const Ref<IWorkTarget> next = _workSensor->FindFarther();
    return next && (_gathering.IsSame(*next) || IsNextWork(*next)) ? next : nullptr;
}
// A finger that stays on the button goes from bush to bush, and after a breath to what else can be gathered there. Anything else is begun only by a new touch,
// though a wound doesn't end that.
void PlayerController::Work()
{
    if (_isForFallen && HasFoeJustFallen())
        return;
    const bool hasWaited = std::exchange(_isWaiting, false);
    constexpr double Breath = 0.6;                       // seconds in which one sees that the last one is gone
    const bool isStillHeld = Time() > std::max(_lastStroke, _touchedAt) + Breath;
    const Ref<IWorkTarget> next = WorkSelection() || !_goesOnWorking || !isStillHeld ? WorkSelection() : FindFartherWork();
    if (!_isLeftThere || !next || !CanHarvest(*next))
        SetAutoWorkMode(false);
    const bool isFirst = !_goesOnWorking || (_isInterrupted && next == _touched);
    const bool isFought = _needsPeace && The<PlayerManager>().IsFought();
    if (isFought || (next && IsKeptFrom(*next)))
    {
        constexpr double Again = 4;                      // seconds: he was told when he gave up, or by the button
        if (next && ((hasWaited && isFought) || Time() > _toldNotNowAt + Again))
            TellNotNow();
        return;
    }
    _workSensor->Hold(nullptr);
    if (!next || isFirst || _gathering.IsSame(*next) || (isStillHeld && IsNextWork(*next)))
        SetTarget(next);
    if (next && !std::exchange(_goesOnWorking, true))
    {
        _touched = next;
        _gathering.BeginWith(next);
        _isLooting = IsNew(*next);
    }
}
void PlayerController::TellNotNow()
{
    _toldNotNowAt = Time();
    NotificationHelper::PushInfoUI(WhyNotNow());
}
const char* PlayerController::WhyNotNow() const { return IsInBlows() ? "notify.ui.given_up_in_blows" : "notify.ui.given_up"; }
bool PlayerController::Insist(const Ref<IWorkTarget>& thing)
{
    if (!PointAtThing(thing))
        return false;
    _insistedAt = Time();
    return true;
}
bool PlayerController::IsInBlows() const
{
    constexpr double Blows = 3.5;                        // seconds between two of the slowest
    return Time() < _lastBlow + Blows;
}
bool PlayerController::IsKeptFrom(const IWorkTarget& thing) const
{
    if (!The<PlayerManager>().IsFought() || IsLost(*thing.Transform()))
        return false;
    auto* box = dynamic_cast<interaction::ContainerInteractionControllerBase*>(thing.InteractionController().Get());
    const bool isMeant = _shown.Get() == &thing || !box || dynamic_cast<interaction::StorageInteractionController*>(box);
    return !isMeant || (_isHeldBack && _shown.Get() != &thing) || (IsInBlows() && !(_shown.Get() == &thing && _insistedAt > _lastBlow));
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

// Where the way ends before his foe, he strikes as far as his arm reaches: one sees that it is too short. Before anything else he gives up.
void PlayerController::OnCantReachTarget(Vector3 lastPathPoint)
{
    constexpr float There = 0.6f;
    if (Distance(Object().Position(), lastPathPoint) > There)
        return;
    if (!dynamic_cast<ICombatTarget*>(Target().Get()))
    {
        if (AutoWorkMode() || !Target())
            return;
        NotificationHelper::PushInfoUI("notify.ui.no_free_line");
        return BreakAction(true);
    }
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
    if (dynamic_cast<IWorkTarget*>(action.Target.Get()))
        _ring.Forget();
    const bool isBlow = dynamic_cast<ICombatTarget*>(action.Target.Get());
    if (save::PlayerDataDb& data = The<save::PlayerDataDb>(); isBlow && !data.GetBool(save::PP::IS_STRIKING_KNOWN))
        data.SetBool(save::PP::IS_STRIKING_KNOWN, true);
    services::AnalyticsHelper::Game::game_window_stealth("action", false);
    if (WantsToSneak())
    {
        auto* thing = dynamic_cast<IWorkTarget*>(action.Target.Get());
        _hasSneaked = thing && !thing->IsAutoHarvest();
        if (!_hasSneaked && !isBlow)                     // whoever strikes reads what it was worth that nobody saw him
            NotificationHelper::PushInfoUI("notify.ui.stood_up");
    }
    SetIsCrouching(false);
}
void PlayerController::OnActionEvent(ActorAction& action)
{
    if (auto* work = dynamic_cast<ToolWorkAction*>(&action); work && work->Item->Durability() == 0)
        ResetTool();
    if (dynamic_cast<WorkAction*>(&action))
        _gathering.OnStroke();
    if (dynamic_cast<ICombatTarget*>(action.Target.Get()))
    {
        _lastBlow = Time();
        _strikesUntil = -1;
        _answersAt = _wasAttacking && CanFire() ? std::optional(Time() + Gone) : std::nullopt;
    }
    if (auto* thing = dynamic_cast<IWorkTarget*>(action.Target.Get()); thing && thing->IsAutoHarvest() && thing->IsSelectable() && !AutoWorkMode())
        ExplainHolding();
}
// Once, to whoever touches the button anew for each blow.
void PlayerController::ExplainHolding()
{
    constexpr int Enough = 3;
    _loneHits = _wasWorking ? 0 : _loneHits + 1;
    save::PlayerDataDb& data = The<save::PlayerDataDb>();
    if (_loneHits < Enough || data.GetBool(save::PP::IS_HOLDING_EXPLAINED))
        return;
    data.SetBool(save::PP::IS_HOLDING_EXPLAINED, true);
    NotificationHelper::PushInfoUI("notify.ui.hold_to_work");
}
void PlayerController::OnTargetEmpty()
{
    if (!AutoWorkMode())
        return;
    _workSensor->LookRound();
    if (_gathering.GoesOnRound())
        return;
    CharacterActorController::OnTargetEmpty();           // also finds out why there is nothing
    if (Target())
        _gathering.GoOn();
}
void PlayerController::OnAutoWorkModeChanged(bool autoWorkMode)
{
    if (!autoWorkMode)
        return _gathering.End();
    _isLooting = false;
    _gathering.Begin();
}
void PlayerController::SetIsHidden(bool value)
{
    if (std::exchange(_isHidden, value) == value)
        return;
    if (!value)
        SneakOn();
    else if (AutoWorkMode())
        SetTarget(nullptr);
}
void PlayerController::SetWantsToSneak(bool value)
{
    _hasSneaked = false;
    if (value)
        SetAutoWorkMode(false);                          // the next stroke would make him stand up again
    SetIsCrouching(value);
}
void PlayerController::SneakOn()
{
    if (std::exchange(_hasSneaked, false) && !The<player::PlayerManager>().IsFought())
        SetIsCrouching(true);
}
void PlayerController::WorkSensor_OnSelectionChangedEvent(Ref<IWorkTarget> selection)
{
    _ringAt = Time();
    if (HasJustWon() && dynamic_cast<PlayerTargetEnemyCorp*>(selection.Get()))
        _ring.Forget();                                  // whom he has brought down he means, whatever had it until they lay there
    _ring.MoveTo(selection);
    CharacterActorController::WorkSensor_OnSelectionChangedEvent(selection);
}
void PlayerController::CombatSensor_OnSelectionChangedEvent(Ref<ICombatTarget> selection)
{
    if (CombatSelection() && Target() == CombatSelection())
        _lastLoss = Time();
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
