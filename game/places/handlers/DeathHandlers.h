#pragma once
#include "game/interaction/IInteractionController.h"

namespace engine { class Mesh; }
namespace actors { class ActorController; class AreaOfEffectController; class CorpCollider; class MineTrapController; class RagdollController; }

// What becomes of whom a message has killed: stands beside his controller, which calls it.
namespace places {

class DeathHandlerComponentBase : public Component, public interaction::IDeathHandler, public core::IPoolable
{
public:
    void OnReset() override {}
    void OnPush() override;

protected:
    // Who has died; none for things.
    static Ref<actors::ActorController> ActorOf(const interaction::ModelContainer& model);
    // His last one.
    void PostSound(const interaction::BaseInteractionInfo& info) const;
};

// ---- people
class CharacterDeathHandler : public DeathHandlerComponentBase
{
public:
    void OnDeath(interaction::BaseInteractionInfo& info, const interaction::ModelContainer& model) override;
};
// He wakes at home.
class MainPlayerDeathHandler : public CharacterDeathHandler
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
class EnemyDeathHandler : public DeathHandlerComponentBase
{
public:
    void OnDeath(interaction::BaseInteractionInfo& info, const interaction::ModelContainer& model) override;
    void OnReset() override;

private:
    Routine LeaveByNight();
    Routine CreateContainer(interaction::ModelContainer model);
    void DoAfterDeathFinish();

    Ref<actors::RagdollController> _ragdollController;   // none: it falls by its clip
    std::string _containerPrefabName;                    // of the scenery
    Ref<SceneObject> _containerRootBone;
    Ref<actors::CorpCollider> _corpCollider;
    Ref<actors::ActorController> actor;
};
// First it swells, and a circle warns all around; then it bursts.
class KamikazeDeathHandler : public EnemyDeathHandler
{
public:
    void OnDeath(interaction::BaseInteractionInfo& info, const interaction::ModelContainer& model) override;

private:
    void Swell(actors::ActorController& who);
    std::shared_ptr<Mesh> _swollenMesh, _burstMesh;
    Ref<actors::AreaOfEffectController> _areaOfEffectController;
    std::string _explodionEffectID;                      // of the effects
};

// ---- things
// What it blocked is free.
class DoorBlockerDeathHandler : public DeathHandlerComponentBase
{
public:
    void OnDeath(interaction::BaseInteractionInfo& info, const interaction::ModelContainer& model) override;
    void OnReset() override;
    void OnPop(core::PoolableObject& po) override;

private:
    Ref<SceneObject> _blockable;
};
// A wall, a window, a door: a ruin is left.
class ConstructionWallDeathHandler : public DeathHandlerComponentBase
{
public:
    void OnDeath(interaction::BaseInteractionInfo& info, const interaction::ModelContainer& model) override;
};
class BunkerDeathHandler : public DeathHandlerComponentBase
{
public:
    void OnDeath(interaction::BaseInteractionInfo& info, const interaction::ModelContainer& model) override;
};
// It bursts.
class MineTrapDeathHandler : public DeathHandlerComponentBase
{
public:
    void OnDeath(interaction::BaseInteractionInfo& info, const interaction::ModelContainer& model) override;

private:
    Ref<actors::MineTrapController> _mineController;
};
// Something broken lies there instead, which no save remembers.
class RuineDeathHandler : public DeathHandlerComponentBase
{
public:
    void OnDeath(interaction::BaseInteractionInfo& info, const interaction::ModelContainer& model) override;

private:
    std::string _brokenTrapPrefabId;                     // of the scenery; may be empty
};

}
