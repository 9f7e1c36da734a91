#pragma once
#include "engine/physics/LayerMask.h"
#include "engine/physics/TriggerListener.h"
#include "game/core/settings/ActorActionInfo.h"
#include "game/interaction/watchdogs/WatchdogClientComponent.h"

namespace interaction { class BaseInteractionInfo; class InteractionControllerBase; }

// The player's traps: they act by themselves on whoever walks into them, and their harm counts as the player's.
namespace actors {

using core::ActorActionInfo;

class InfluenceBase;

struct ICombatTarget;

// Base of all traps. Stands beside a trigger, and knows who is in it. A trap wears out with use.
class TrapController : public Component, public ITriggerListener, public core::IPoolable, public interaction::IWatchdogable
{
public:
    // Switches all traps off at once.
    static inline bool IsSleep = false;

    // Its power and reach, from the game's data.
    const ActorActionInfo& ActionInfo() const { return _actionInfo; }
    // False for a moment after it was laid.
    bool IsActivated() const { return isActivated; }
    // Wears it out by one use. The trap may be gone afterwards.
    void Deteriorate();

    void AddModel(const interaction::ModelContainer& model) override { _model = model; }
    void RemoveModel() override { _model = nullptr; }
    void OnPop(core::PoolableObject& po) override;
    void OnPush() override;

protected:
    // ---- what each kind does
    // The base plays the trap's sound when somebody enters an empty trap.
    virtual void OnTargetAdded(ICombatTarget&);
    virtual void OnTargetStay(ICombatTarget&) {}
    virtual void OnTargetRemoved(ICombatTarget&) {}
    // In each frame, once it is activated. The base forgets those who are dead.
    virtual void OnUpdate();

    void Disabled() override { DropTargets(); }
    static void SignAsPlayer(interaction::BaseInteractionInfo& info);
    const interaction::ModelContainer& Model() const { return _model; }
    const Ref<interaction::InteractionControllerBase>& Interactable() const { return _interactable; }

    LayerMask _affectionLayerMask;
    std::vector<Ref<ICombatTarget>> _targets;            // who is in it, in the order in which they came

private:
    void TriggerEnter(Collider& other) override;
    void TriggerStay(Collider& other) override;
    void TriggerExit(Collider& other) override;
    void Update() override;
    Ref<ICombatTarget> TargetOn(Collider& other) const;
    void DropTargets();

    Ref<interaction::InteractionControllerBase> _interactable; // none: it never wears out
    float _activationDalay = 0;                          // seconds
    ActorActionInfo _actionInfo;
    bool isActivated = false;
    double _activationTime = 0;
    interaction::ModelContainer _model;
};

enum class InfluenceApplyingMode { RemoveOld, DoNotApplieIfHasSame, AddNoMater };

// Spikes, flames, clouds: puts influences on those who enter, stay and leave. Leaving takes away what the trap has put on somebody before.
class EffectStackTrapController : public TrapController
{
protected:
    void OnTargetAdded(ICombatTarget& target) override;
    void OnTargetStay(ICombatTarget& target) override;
    void OnTargetRemoved(ICombatTarget& target) override;
    void OnUpdate() override;

private:
    void Apply(ICombatTarget& target, const std::vector<int>& influences, InfluenceApplyingMode mode);
    std::vector<int> _onEnterInfluences, _onStayInfluences, _onExitInfluences; // ids of the game's data
    float _detiriorationTime = 1;                        // seconds until it next wears out, if somebody is in it then
};

// Snaps shut once.
class MantrapController : public EffectStackTrapController
{
public:
    void OnPop(core::PoolableObject& po) override;
    void OnPush() override;

private:
    void OnTargetAdded(ICombatTarget& target) override;
    void OnTargetRemoved(ICombatTarget&) override {}
    void OnUpdate() override {}
    void Snap(ICombatTarget& target);
    bool _isTriggered = false;
};

// Wears out in each frame in which somebody stands on it, and bursts when nothing is left.
class MineTrapController : public TrapController
{
public:
    void Explode();

private:
    void OnUpdate() override;
    std::vector<Vector2> _damageInterpolition{{0, 1}, {1, 0}}; // the share of the power, by the share of the radius
    std::string _explosionEffectID;                      // a key of the EffectsPool
};

}
