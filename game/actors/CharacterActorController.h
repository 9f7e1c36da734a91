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

// A person: the player, or another raider. His controller and his looks come out of the pool as two objects, and he can act once they are joined
// (OnInjectComplete). He sees whom he could fight and what he could work on, sneaks, makes noise, and holds something. Derived classes make
// _propController and the interaction module in Construct, and then call the base's.
class CharacterActorController : public ActorController, public core::IInjectDependenciesOnCompose
{
public:
    // Raised with the new selection, while CombatSelection() and WorkSelection() still give the old one.
    Event<Ref<ICombatTarget>> OnCombatSelectionChangedEvent;
    Event<Ref<IWorkTarget>> OnWorkSelectionChangedEvent;
    Event<bool> OnAutoWorkChangedEvent;

    // ---- what he could act on now; may be none
    const Ref<ICombatTarget>& CombatSelection() const { return _combatSelection; }
    void SetCombatSelection(Ref<ICombatTarget> value);
    const Ref<IWorkTarget>& WorkSelection() const { return _workSelection; }
    void SetWorkSelection(Ref<IWorkTarget> value);

    // ---- how he goes about it
    // He gathers by himself what is near, and fights foes who come.
    bool AutoWorkMode() const { return _autoWorkMode; }
    void SetAutoWorkMode(bool value);
    bool IsCrouching() const { return _isCrouching; }
    void SetIsCrouching(bool value);
    // Puts the tool away, so that he holds his weapon again.
    void ResetTool();
    // Whether he has room for so many of that item, or for some of them.
    virtual bool CanGeather(const player::ItemAsset&, int) { return true; }
    // Sets how loud his steps are at his present speed.
    void CalculateNoise();

    const Ref<PlayerArmatureController>& Armature() const { return _armatureController; }
    // None before he is constructed. Only tests ask.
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
    // Subscribes to his actions and his health, or unsubscribes.
    void Listen(bool value);

    Ref<ICombatTarget> _combatSelection;
    Ref<IWorkTarget> _workSelection;
    bool _autoWorkMode = false, _isCrouching = false;
};

}
