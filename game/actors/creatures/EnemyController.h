#pragma once
#include "game/actors/ActorController.h"
#include "game/world/NearbySounds.h"

// Animals, and whoever else roams the places: how they notice people, what they do about it, and what is left of them.
namespace actors {

class CorpCollider;
class EnemyLookAtSensor;
class NPCCombatInteractionModule;
struct ISpecialAttackTrigger;

// A creature. Whoever it sees, hears or is struck by becomes its target, and stays that until he is dead or gone. Only a blow, another creature's
// call for help, or somebody or something in its way makes it turn to another target.
class EnemyController : public ActorController, public world::IHeardNearby
{
public:
    // The sector in which it sees others: its whole angle in degrees, and its radius in metres.
    float OverviewAngle() const { return _overviewAngle; }
    float OverviewDistance() const { return _overviewDistance; }
    // It has noticed somebody, who becomes its target when it has none. `isResetCurrent`: also when it has one.
    virtual void SetManhuntTarget(Ref<ITarget> target, bool isResetCurrent);
    // Whether it attacks its target. The player isn't warned of others.
    virtual bool IsHunting() const { return true; }
    // At ease it sounds otherwise than when it is after somebody. Its blows and its death have sounds of their own.
    std::string NearbySound() const override;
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
    void OnTargetEmpty() override;
    // Attacks whatever stands in its way.
    void OnCantReachTarget(Vector3 nearestReachablePosition) override;
    void OnBeginActionEvent(ActorAction& action) override;
    void InteractionController_OnInteractEvent(interaction::BaseInteractionInfo& info) override;

private:
    // Subscribes to its health, or unsubscribes.
    void Listen(bool value);
    void Sensor_OnSelectionChangedEvent(Ref<ICombatTarget> selection);
    void OnPlayerNoticed();
    bool IsTargetShielded() const;
    void GoRound();
    // Whether it can leave the obstacle that it strikes: that is gone, or a way leads to `goal` now.
    bool IsWayOpen();

    Ref<EnemyLookAtSensor> _sensor;
    Ref<CorpCollider> _corpCollider;                     // on only when it is dead; none: its body is never built over
    float _overviewAngle = 0, _overviewDistance = 0;
    Ref<ITarget> goal;                                   // whom it is after while it strikes an obstacle; none: its target is no mere obstacle
    bool isGoingRound = false;                           // it walks round something solid that shields its target
    double nextLook = 0;                                 // the time at which it looks for a way again
};

// A creature that runs from whomever it notices, and forgets him when it has got away.
class RunningAwayEnemyController : public EnemyController
{
public:
    bool IsHunting() const override { return false; }

protected:
    void TargetChanged(Ref<ITarget> target) override;
    void UpdateAction() override;
    void InteractionController_OnInteractEvent(interaction::BaseInteractionInfo& info) override;

private:
    // Where it runs to: away from the danger, but within the place. None when there is nowhere to walk.
    std::optional<Vector3> FindRefuge(Vector3 danger) const;
    float _runAwayDistance = 8;
};

// A creature with a special attack, which it uses when its trigger is ready. A trigger by health interrupts whatever it does.
class SpecialAttackerEnemyController : public EnemyController
{
protected:
    void ConstructCombatInteractionModule(player::ActorModelBase& actorModel) override;
    void UpdateAction() override;

private:
    std::shared_ptr<ISpecialAttackTrigger> MakeTrigger(player::ActorModelBase& actorModel);
    std::shared_ptr<ISpecialAttackTrigger> _trigger;     // none also when a trigger by health has done its work
};

}
