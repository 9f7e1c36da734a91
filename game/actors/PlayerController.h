#pragma once
#include "game/actors/CharacterActorController.h"
#include "game/actors/Detour.h"
#include "game/actors/Gathering.h"
#include "game/actors/targets/RingTrail.h"

namespace actors {

class AmmoController;
class RigController;

// The player's person in a place: walks where the stick points, as the camera sees it, and does what the buttons say.
class PlayerController : public CharacterActorController
{
public:
    // None where nobody plays.
    static Ref<PlayerController> Current();
    std::string ToString() const override { return "player"; }

    // Whether he looks for foes and work.
    bool CanSearchForTarget() const { return _canSearchForTarget; }
    void SetCanSearchForTarget(bool value);
    // Whether there is room for one more of that.
    bool CanGeather(const player::ItemAsset& itemAsset, int count) override;
    // He has a gun in his hands, and rounds for it.
    bool CanFire() const;
    // He has a gun in his hands, and no rounds for it.
    bool IsSpent() const;
    // Whoever strikes goes there first; whoever shoots needs a free line.
    bool CanHit(Ref<ICombatTarget> target) const;
    // A finger that stays on the attack button leads him only a few steps from where it went down: he strikes whoever comes near there, or to him, and
    // ends what he has begun.
    bool IsNearEnough(const ICombatTarget& foe) const;
    // So far he still steps up to whomever he shoots at, to see him, from where he has walked to.
    float StepsToSee() const;
    // That finger is for him, too. Once the one whom he shot at has fallen or gone, whoever is farther off and hasn't noticed anybody is left alone: by a short
    // touch, and by a finger that stays on the button for a breath.
    bool IsMeant(const ICombatTarget& foe) const;
    // A finger that stays on the work button goes on with the same work; whoever was left to gather rather does, too.
    bool IsMeant(const IWorkTarget& thing) const { return !(_goesOnWorking || AutoWorkMode()) || _gathering.IsSame(thing); }
    // Once nothing of that is left near, it is for whatever else he could be left to gather.
    bool IsNextWork(const IWorkTarget& thing) const { return _goesOnWorking && _gathering.IsNext(thing); }
    // He has struck that by hand, and hasn't walked on since.
    bool IsAt(const IWorkTarget& thing) const { return _lastStroke >= 0 && _struck.Get() == &thing; }
    // The last thing that he began was a new box.
    bool IsLooting() const { return _isLooting; }
    // Anything but what he has lost himself, while blows fall: he has to strike back. Before that a box, if somebody is after him and he hasn't touched it
    // itself; his own he opens.
    bool IsKeptFrom(const IWorkTarget& thing) const;
    // He does that although somebody is after him: only a further blow keeps him from it.
    bool Insist(const Ref<IWorkTarget>& thing);
    // What he is told when he is kept from something.
    const char* WhyNotNow() const;
    // Blows fall, his or others'.
    bool IsInBlows() const;
    // By a blow: he does nothing for a moment.
    bool IsDazed() const;
    // By somebody whom he knows of, who hasn't noticed him yet, and would when he went there.
    bool IsGuarded(const IWorkTarget& thing) const { return _gathering.IsGuarded(thing); }
    // Why he stopped gathering by himself, as long as he stands there. Else empty.
    std::string WhyIdle() const { return _gathering.WhyIdle(); }
    // For the next touch of the work button: what one sees there, if there is anything to work on. Whoever is left to gather goes on from there.
    bool PointAt(const Ray& sight);
    bool PointAtThing(const Ref<IWorkTarget>& thing);
    // What there is to work on right there.
    Ref<IWorkTarget> FindThingAt(const Ray& sight) const;
    // What he had is found in a moment.
    bool HasFoeJustFallen() const;
    // For a touch of the work button while it shows nothing: somebody has just fallen, and it is for what he had. Gives whether that is so.
    bool WaitForFallen();
    // What had the ring when his thumb set out for the button; none: it lies there still, that can't be used now, or he has begun something since.
    Ref<IWorkTarget> FindLastSeen() const;
    // It lies there now though he would select nothing.
    void ShowFarther(const Ref<IWorkTarget>& thing) { _ring.MoveTo(thing); }
    // A wound ended what he did, and he has begun nothing since.
    bool IsInterrupted() const { return _isInterrupted; }
    // A window hides the place: whoever was left to gather rests until it is gone.
    void SetIsHidden(bool value);
    // What the player chose: whoever stands up for a thing sneaks on as soon as he is done with it.
    bool WantsToSneak() const { return IsCrouching() || _hasSneaked; }
    void SetWantsToSneak(bool value);
    // The window over the world came later than he did.
    void ShowAmmo() const;
    // Puts him down there, looking that way.
    void Warp(Vector3 point, Vector3 forward);

    // ---- what happens to him
    void BreakAction(bool instantly) override;
    // What was worn or held is gone.
    void OnWeaponBroken(const player::ItemAsset& weapon);
    void OnToolBroken(const player::ItemAsset& tool) { OnWeaponBroken(tool); }
    // He was hurt: work can't go on, a fight does. Whoever was left to gather doesn't fight to his end.
    void OnDamage();

    void OnPop(core::PoolableObject& po) override;
    void OnPush() override;

protected:
    void Update() override;
    void VOnEnable() override;
    void VOnDisable() override;
    void Activate(bool fromOnEnable) override;
    void LateUpdate() override;
    void Construct(player::ActorModelBase& actorModel) override;
    void Deconstruct() override;
    void UpdateMoving() override;
    void UpdateAction() override;
    void OnTargetEmpty() override;
    void OnStartActionFailed() override;
    void OnBeginActionEvent(ActorAction& action) override;
    void OnActionEvent(ActorAction& action) override;
    void OnAutoWorkModeChanged(bool autoWorkMode) override;
    void CombatSensor_OnSelectionChangedEvent(Ref<ICombatTarget> selection) override;
    void WorkSensor_OnSelectionChangedEvent(Ref<IWorkTarget> selection) override;
    void InteractionController_OnInteractEvent(interaction::BaseInteractionInfo& info) override;
    // He goes on with what he holds now.
    void PropController_OnRigSwitchedEvent(RigController&, const player::WeaponItemAsset*);

private:
    // The next weapon comes into the hand; who has no other like the broken one hears where one is made.
    void Replace(const player::ItemAsset& broken, bool isHeld);
    // Whoever fights on without rounds takes something better. Who has nothing better, or hunts, hears what is missing when he touches the button anew.
    void ReplaceEmpty(bool isNew);
    std::shared_ptr<CharacterPropController> MakePropController();
    std::shared_ptr<IInteractionModule> MakeInteractionModule(player::ActorModelBase& actorModel);
    // Where he looks, level; zero: nowhere.
    Vector3 CalculateLookAt() const;
    // The stick, as far as it takes to go anywhere.
    static bool IsPushed();
    void Walk(Vector3 way);
    // Nothing needs him upright any more.
    void SneakOn();
    // He leaps after whoever runs on during a blow: it lands where his weapon is.
    void FollowFoe();
    void Work();
    Ref<IWorkTarget> FindFartherWork();
    void TellNotNow();
    void ExplainHolding();
    void FollowWorkButton();
    void TellIfDazed();
    void BeginTouch();
    // The thing that he was going to has gone, or he wanted to look into it in peace and has none now.
    bool HasToGiveUp() const;
    // He has touched the button, and there is somebody for that blow.
    bool IsToStrike() const;
    bool IsOnHisWayToStrike() const;
    bool IsOnHisWayOn() const;
    // The one that the attack button is for now; none: nobody.
    Ref<ICombatTarget> WhomToFight();
    void TellWhyNobodyIsStruck() const;
    void TellWhereMedicineIs();
    void AnswerBlow(bool isNew);
    bool HasJustWon() const;
    void OnCantReachTarget(Vector3 lastPathPoint) override;

    std::shared_ptr<AmmoController> _ammoController;
    bool _canSearchForTarget = true;
    bool _isHidden = false;
    bool _hasSneaked = false;                            // until he stood up for the thing that he is at
    Detour detour;                                       // as long as he is led by hand
    bool _wasWorking = false, _goesOnWorking = false;    // the work button is down; it has had a target since then
    bool _isInterrupted = false;                         // by a wound
    bool _needsPeace = false;                            // he does that only while nobody is after him
    bool _isHeldBack = false;                            // somebody came meanwhile: until he has gone, only what is meant all the same is begun
    bool _isLooting = false;
    double _lastBlow = -1;                               // when somebody struck him, or he somebody
    double _insistedAt = -1;                             // when he was last told that, and touched the thing again
    double _toldOfMedicine = -1000;                      // that it lies in his bag
    double _lastPain = -100;                             // when a wound ended his work
    bool _hasSeenFoes = false;                           // somebody was after him before a window hid the place
    double _lastAim = -1;                                // when there was somebody to strike
    double _lastLoss = -1000;                            // when he lost whom he was striking
    double _lastFall = -1, _lastVictory = -1;            // when one that he aimed at fell; one that wasn't peaceful
    double _attacksSince = -1;                           // when the attack button went down
    double _strikesUntil = -1;                           // so long that touch is for whoever comes before him; after the blow no longer
    double _touchedAt = -1;                              // when the work button went down
    double _toldNotNowAt = -1;                           // that it is no time for work
    bool _isWaiting = false;                             // since then, for his hands and feet
    bool _isForFallen = false;                           // he wants what the one had who has just fallen
    double _lookedFarther = -1;                          // for what his finger goes on to
    double _lastStroke = -1;                             // when he last gathered something
    Ref<IWorkTarget> _struck;                            // and what
    double _ringAt = -1;                                 // since when the ring has lain where it lies
    RingTrail _ring;
    Gathering _gathering{*this};
    Ref<IWorkTarget> _touched;                           // the first thing that the work button is for now
    int _loneHits = 0;                                   // so many times running he struck after the finger had gone
    Ref<IWorkTarget> _shown;                             // what the last touch was on, if it was on a thing
    bool _isPointed = false, _isLeftThere = false;       // the next touch of the work button is for what he was shown; so was this one, while he was left to gather
    Vector3 _post;                                       // where he stood when the attack button went down, or has walked or hunted since
    Vector3 _stand;                                      // where he has walked to, and not to see whom he shoots at
    bool _wasAttacking = false, _goesOnFighting = false; // the attack button was down; it has had a target since then
    bool _knowsHeIsDazed = false;                        // he was told so, since he is
    bool _isIdle = false;                                // it is down, but nobody of those about can be struck
    std::optional<double> _answersAt;                    // when he is told why it strikes nobody
    bool _hasAnswered = false;                           // that has been said
    bool _isHunting = false;                             // the first of these was a peaceful one
};

}
