#pragma once
#include "game/actors/ActorController.h"
#include "game/core/pools/CompositeObjectPool.h"
#include "game/player/containers/InventoryItem.h"

namespace player { class ItemAsset; class WeaponItemAsset; }

namespace actors {

class CharacterCombatTargetSensor;
class CharacterPropController;
class NoiseController;
class PlayerArmatureController;
class PlayerMeshCombinerHolder;
class PlayerWorkTargetSensor;

// A person who acts: the player's, or another raider. His body and his looks come out of the pool apart; he can act from when they are joined.
// He sees whom he could fight and what he could work on, sneaks, makes noise, and holds something. Derived classes make what he holds
// and his modules in Construct, before the base's.
class CharacterActorController : public ActorController, public core::IInjectDependenciesOnCompose
{
public:
    // Another one; until all have heard, the old one counts.
    Event<Ref<ICombatTarget>> OnCombatSelectionChangedEvent;
    Event<Ref<IWorkTarget>> OnWorkSelectionChangedEvent;
    Event<bool> OnAutoWorkChangedEvent;

    // ---- what he could act on now; may be none
    const Ref<ICombatTarget>& CombatSelection() const { return _combatSelection; }
    void SetCombatSelection(Ref<ICombatTarget> value);
    const Ref<IWorkTarget>& WorkSelection() const { return _workSelection; }
    void SetWorkSelection(Ref<IWorkTarget> value);

    // ---- how he goes about it
    // He looks for work by himself, and turns on foes who come near.
    bool AutoWorkMode() const { return _autoWorkMode; }
    void SetAutoWorkMode(bool value);
    bool IsCrouching() const { return _isCrouching; }
    void SetIsCrouching(bool value);
    // The weapon comes back into the hand.
    void ResetTool();
    // Whether he can take that, or a part of it.
    virtual bool CanGeather(const player::ItemAsset&, int) { return true; }
    // Of his steps.
    void CalculateNoise();

    const Ref<PlayerArmatureController>& Armature() const { return _armatureController; }
    // None before he is constructed.
    Ref<CharacterPropController> PropController() const;

    // ---- for his pool
    void InjectDependency(Component& dependency) override;
    void OnInjectComplete() override;
    void DropDependencies() override;

protected:
    void VOnEnable() override;
    void VOnDisable() override;
    void Activate(bool fromOnEnable) override;
    void Deactivate(bool fromOnDisable) override;
    void Construct(player::ActorModelBase& actorModel) override;
    void Deconstruct() override;
    void UpdateMoving() override;
    void UpdateAction() override;
    void OnTargetEmpty() override;
    void OnBeginActionEvent(ActorAction& action) override;
    void OnEndActionEvent(ActorAction& action) override;
    void ActionController_OnAttackEffectClipEvent(bool isBegin) override;
    void OnDeath() override;

    virtual void OnHaveCombatSelection();
    virtual void OnAutoWorkModeChanged(bool) {}
    virtual void CombatSensor_OnSelectionChangedEvent(Ref<ICombatTarget> selection) { SetCombatSelection(selection); }
    virtual void WorkSensor_OnSelectionChangedEvent(Ref<IWorkTarget> selection) { SetWorkSelection(selection); }

    Ref<CharacterCombatTargetSensor> _combatSensor;
    Ref<PlayerWorkTargetSensor> _workSensor;
    Ref<NoiseController> _noiseController;
    Ref<PlayerMeshCombinerHolder> _meshCombinerHolder;
    Ref<PlayerArmatureController> _armatureController;
    std::shared_ptr<CharacterPropController> _propController;

private:
    void SetTool(player::ItemPtr tool);
    void ActionController_PerformActionEvent(ActorAction& action);
    // Starts or stops hearing of his actions and his health.
    void Listen(bool value);

    Ref<ICombatTarget> _combatSelection;
    Ref<IWorkTarget> _workSelection;
    bool _autoWorkMode = false, _isCrouching = false;
};

}
