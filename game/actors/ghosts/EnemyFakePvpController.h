#pragma once
#include "game/actors/CharacterActorController.h"

namespace config { struct Attention; }
namespace player { struct IAmmoItemInspector; struct IToolInspector; }

namespace actors {

class CharacterNameBillboard;
class ContainerInteractionControllerBase;

class FakePVPCharacterWorkInteractionModule;
class FakePvPModel;
class Ghost;
class StateMachineInteractionModule;
enum class InteractionState;

// Another raider: gathers and looks through chests by himself, fights creatures, sometimes attacks the player, heals himself, and runs for the border when he is
// scared or finds nothing more to do. When he dies his things can be taken.
class EnemyFakePvpController : public CharacterActorController
{
public:
    std::string ToString() const override { return "FakePVPEnemy"; }
    // None while he lies in his pool.
    const std::shared_ptr<const Ghost>& GhostModel() const { return _ghostModel; }
    // Whether he is on his way out for good.
    bool IsRunningAway() const;
    // Called when he has come into the place.
    void OnSpawn();

    void AddModel(const interaction::ModelContainer& container) override;
    void DropDependencies() override;

protected:
    void Construct(player::ActorModelBase& actorModel) override;
    void Deconstruct() override;
    void Activate(bool fromOnEnable) override;
    void Deactivate(bool fromOnDisable) override;

    void UpdateAction() override;
    void TargetChanged(Ref<ITarget> target) override;
    void OnTargetEmpty() override;
    void OnCantReachTarget(Vector3 nearestPoint) override;
    void OnHaveCombatSelection() override;
    void CombatSensor_OnSelectionChangedEvent(Ref<ICombatTarget> selection) override;
    void WorkSensor_OnSelectionChangedEvent(Ref<IWorkTarget> selection) override;
    void InteractionController_OnInteractEvent(interaction::BaseInteractionInfo& info) override;
    void OnDeath() override;

private:
    // Something that he tries again and again: the seconds until the next time, and how often it was.
    struct Attempt { float Timer = 0; int Counter = 0; };

    void MakeModules(player::ActorModelBase& actorModel);
    void ShowName();
    bool IsFighting() const;
    bool IsFightingPlayer() const;
    void Attack(Ref<ITarget> foe);

    void UpdateStateMachine();
    bool TestCowardice();
    void TestHeal(int health);
    void TestScary(int health);
    void Leave(const char* reason);
    void OnStateChanged(InteractionState state);
    void OnTargetInteract(Ref<ITarget> target);
    void OnGearTaken(Ref<player::ContainerModel> gear);
    void WearGear();

    Ref<ContainerInteractionControllerBase> _equipmentContainer; // his things, which can't be taken while he lives
    Ref<CharacterNameBillboard> _characterName;
    std::shared_ptr<player::IAmmoItemInspector> _ammoInspector;
    std::shared_ptr<player::IToolInspector> _toolInspector;
    Ref<StateMachineInteractionModule> _stateMachine;
    Ref<FakePVPCharacterWorkInteractionModule> _workModule;
    std::shared_ptr<const Ghost> _ghostModel;
    Attempt attention, heal, fear, cowardice;
    Ref<ITarget> beyondReach;                            // the last foe that he couldn't get to
};

}
