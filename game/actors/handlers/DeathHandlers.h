#pragma once
#include "game/interaction/IInteractionController.h"

namespace engine { class Mesh; }
namespace actors { class ActorController; class AreaOfEffectController; class CorpCollider; class RagdollController; }

// What becomes of whom a message has killed: stands beside his controller, which calls it.
namespace actors {

class DeathHandlerComponentBase : public Component, public interaction::IDeathHandler, public core::IPoolable
{
public:
    void OnReset() override {}
    void OnPush() override;

protected:
    // Who has died; none for things.
    static Ref<ActorController> ActorOf(const interaction::ModelContainer& model);
    // His last one.
    void PostSound(const interaction::BaseInteractionInfo& info) const;
};

// ---- people
class CharacterDeathHandler : public DeathHandlerComponentBase
{
public:
    void OnDeath(interaction::BaseInteractionInfo& info, const interaction::ModelContainer& model) override;
};
// One of the others. His things stay where he fell; whoever beats him learns from it.
class FakePvPDeathHandler : public CharacterDeathHandler
{
public:
    void OnDeath(interaction::BaseInteractionInfo& info, const interaction::ModelContainer& model) override;
};

// ---- creatures
// The body falls the way that it was struck, and pays whoever did it. What it had lies in it.
// By night it is gone after some seconds; by day it lies there as long as its place does.
class EnemyDeathHandler : public DeathHandlerComponentBase
{
public:
    void OnDeath(interaction::BaseInteractionInfo& info, const interaction::ModelContainer& model) override;
    void OnReset() override;

private:
    Routine LeaveByNight();
    Routine CreateContainer(interaction::ModelContainer model);
    void DoAfterDeathFinish();

    Ref<RagdollController> _ragdollController;   // none: it falls by its clip
    std::string _containerPrefabName;                    // of the scenery
    Ref<SceneObject> _containerRootBone;
    Ref<CorpCollider> _corpCollider;
    Ref<ActorController> actor;
};
// First it swells, and a circle warns all around; then it bursts.
class KamikazeDeathHandler : public EnemyDeathHandler
{
public:
    void OnDeath(interaction::BaseInteractionInfo& info, const interaction::ModelContainer& model) override;

private:
    void Swell(ActorController& who);
    std::shared_ptr<Mesh> _swollenMesh, _burstMesh;
    Ref<AreaOfEffectController> _areaOfEffectController;
    std::string _explodionEffectID;                      // of the effects
};

}
