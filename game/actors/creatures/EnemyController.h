#pragma once
#include "game/actors/ActorController.h"

// Animals, and whoever else roams the places: how they notice people, what they do about it, and what is left of them.
namespace actors {

class CorpCollider;
class EnemyLookAtSensor;
class NPCCombatInteractionModule;
struct ISpecialAttackTrigger;

// A creature. It takes a target when it sees, hears or feels somebody, and keeps that one until it is gone; only a blow, or a call for help,
// makes it turn to another.
class EnemyController : public ActorController
{
public:
    // How much it sees at once, in degrees, and how far.
    float OverviewAngle() const { return _overviewAngle; }
    float OverviewDistance() const { return _overviewDistance; }
    // Somebody it has noticed. `isResetCurrent`: also in place of whom it has.
    virtual void SetManhuntTarget(Ref<ITarget> target, bool isResetCurrent);
    // Whether it means harm.
    virtual bool IsHunting() const { return true; }
    // The key of its pool.
    std::string ToString() const override { return PoolId().ToString(); }

    void AddModel(const interaction::ModelContainer& container) override;
    void OnPop(core::PoolableObject& po) override;
    void OnPush() override;

protected:
    void VOnEnable() override;
    void VOnDisable() override;
    void Activate(bool fromOnEnable) override;
    void Deactivate(bool fromOnDisable) override;
    void Construct(player::ActorModelBase& actorModel) override;
    void Deconstruct() override;
    // What it does to its targets.
    virtual void ConstructCombatInteractionModule(player::ActorModelBase& actorModel);
    std::shared_ptr<NPCCombatInteractionModule> MakeCombatModule(player::ActorModelBase& actorModel) const;
    void UpdateAction() override;
    void InternalStartAction(std::shared_ptr<ActorAction> action) override;
    void TargetChanged(Ref<ITarget> target) override;
    // Beats down what is in its way.
    void OnCantReachTarget(Vector3 nearestReachablePosition) override;
    void OnBeginActionEvent(ActorAction& action) override;
    void InteractionController_OnInteractEvent(interaction::BaseInteractionInfo& info) override;

private:
    // Starts or stops hearing of its health.
    void Listen(bool value);
    void Sensor_OnSelectionChangedEvent(Ref<ICombatTarget> selection);
    void OnPlayerNoticed();
    bool IsTargetShielded() const;
    void GoRound();
    // Whether it can go on to whom it was after when an obstacle stopped it.
    bool IsWayOpen();

    Ref<EnemyLookAtSensor> _sensor;
    Ref<CorpCollider> _corpCollider;                     // only the dead have it; none: nobody builds over them
    float _overviewAngle = 0, _overviewDistance = 0;
    Ref<ITarget> goal;                                   // whom it is after while it strikes an obstacle; none: that is its target
    bool isGoingRound = false;                           // something solid that stands between
    double nextLook = 0;                                 // for a way
};

// One that runs from whomever it notices, and forgets him when it has got away.
class RunningAwayEnemyController : public EnemyController
{
public:
    bool IsHunting() const override { return false; }

protected:
    void TargetChanged(Ref<ITarget> target) override;
    void UpdateAction() override;
    void InteractionController_OnInteractEvent(interaction::BaseInteractionInfo& info) override;

private:
    // Away from there, but not out of the place. None: it is shut in.
    std::optional<Vector3> FindRefuge(Vector3 danger) const;
    float _runAwayDistance = 8;
};

// One that can do something besides its usual blow, when its trigger says so. When pain is the trigger, it does that at once, whatever else it did.
class SpecialAttackerEnemyController : public EnemyController
{
protected:
    void ConstructCombatInteractionModule(player::ActorModelBase& actorModel) override;
    void UpdateAction() override;

private:
    std::shared_ptr<ISpecialAttackTrigger> MakeTrigger(player::ActorModelBase& actorModel);
    std::shared_ptr<ISpecialAttackTrigger> _trigger;     // none once pain has done its work
};

}
