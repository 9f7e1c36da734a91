#pragma once
#include "game/interaction/IInteractionController.h"

namespace engine { class Mesh; }
namespace actors { class ActorController; class AreaOfEffectController; class CorpCollider; class RagdollController; }

// What happens when somebody or something dies. A death handler stands beside an interaction controller, which calls it.
namespace actors {

class DeathHandlerComponentBase : public Component, public interaction::IDeathHandler, public core::IPoolable
{
public:
    void OnReset() override {}
    void OnPush() override;

protected:
    // The actor of that model; none for things.
    static Ref<ActorController> ActorOf(const interaction::ModelContainer& model);
    // The sound of dying.
    void PostSound(const interaction::BaseInteractionInfo& info) const;
};

// ---- people
class CharacterDeathHandler : public DeathHandlerComponentBase
{
public:
    void OnDeath(interaction::BaseInteractionInfo& info, const interaction::ModelContainer& model) override;
};
// For other raiders. The player gets experience for beating one.
class FakePvPDeathHandler : public CharacterDeathHandler
{
public:
    void OnDeath(interaction::BaseInteractionInfo& info, const interaction::ModelContainer& model) override;
};

// ---- creatures
// The body falls away from the blow, and the player gets experience for it. By day its loot lies in it, and it stays as long as the place does; at night it
// vanishes after some seconds.
class EnemyDeathHandler : public DeathHandlerComponentBase
{
public:
    void OnDeath(interaction::BaseInteractionInfo& info, const interaction::ModelContainer& model) override;
    void OnReset() override;

private:
    Routine LeaveByNight();
    void CreateContainer(const interaction::ModelContainer& model);
    // From then on the player can take the loot.
    void Offer(SceneObject& container);
    void DoAfterDeathFinish();

    Ref<RagdollController> _ragdollController;   // none: an animation lets it fall
    std::string _containerPrefabName;                    // a key of the EnviropmentPool; empty: there is no loot
    Ref<SceneObject> _containerRootBone;
    Ref<CorpCollider> _corpCollider;
    Ref<ActorController> actor;
    Tween offering;
};
// For creatures that burst when they die: first the body swells, and a circle warns everybody around.
class KamikazeDeathHandler : public EnemyDeathHandler
{
public:
    void OnDeath(interaction::BaseInteractionInfo& info, const interaction::ModelContainer& model) override;
    void OnReset() override;

private:
    void Enabled() override;
    Routine SwellAnew();
    void Swell(ActorController& who);
    std::shared_ptr<Mesh> _swollenMesh, _burstMesh;
    Ref<AreaOfEffectController> _areaOfEffectController;
    std::string _explodionEffectID;                      // a key of the EffectsPool
    Handler<> burst;                                     // none, unless the body swells
    float fuse = 0;                                      // seconds from its death until it bursts
};

}
