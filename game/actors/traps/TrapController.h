#pragma once
#include "engine/physics/LayerMask.h"
#include "engine/physics/TriggerListener.h"
#include "game/core/settings/ActorActionInfo.h"
#include "game/interaction/watchdogs/WatchdogClientComponent.h"

namespace interaction { class BaseInteractionInfo; class InteractionControllerBase; }

// What the player lays, and what then acts by itself on whoever walks into it. What it does to them counts as the player's.
namespace actors {

using core::ActorActionInfo;

class InfluenceBase;

struct ICombatTarget;

// Stands beside the trigger that notices them. It wears out with use.
class TrapController : public Component, public ITriggerListener, public core::IPoolable, public interaction::IWatchdogable
{
public:
    // All traps at once: they catch nobody.
    static inline bool IsSleep = false;

    // How it strikes, by the game's data.
    const ActorActionInfo& ActionInfo() const { return _actionInfo; }
    // Its first moment is over.
    bool IsActivated() const { return isActivated; }
    // By one use. It may be gone afterwards.
    void Deteriorate();

    void AddModel(const interaction::ModelContainer& model) override { _model = model; }
    void RemoveModel() override { _model = nullptr; }
    void OnPop(core::PoolableObject& po) override;
    void OnPush() override;

protected:
    // ---- what each kind does
    // Whoever comes first is heard.
    virtual void OnTargetAdded(ICombatTarget&);
    virtual void OnTargetStay(ICombatTarget&) {}
    virtual void OnTargetRemoved(ICombatTarget&) {}
    // Once it is active. Forgets the dead.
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

// Spikes, flames, a cloud: something comes over those who enter, those who stay and those who leave. What it brought them goes as they leave.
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
    float _detiriorationTime = 1;                        // until it wears out by one, if somebody is in it then
};

// Snaps once.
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
    std::vector<Vector2> _damageInterpolition{{0, 1}, {1, 0}}; // what is left of the power, by the share of the distance
    std::string _explosionEffectID;                      // of the effects
};

}
