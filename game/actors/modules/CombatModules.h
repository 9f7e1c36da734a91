#pragma once
#include "game/actors/modules/InteractionModuleBase.h"
#include "game/actors/targets/ITarget.h"

namespace interaction { enum class ActorType; }

// How actors fight: what their blows meet, and who the struck hear it was.
namespace actors {

using ICombatActionProvider = IActorActionProvider<ICombatTarget>;

// A blow goes along a line from its actor to what it aims at, and strikes what it meets first there, be it somebody else or a rock.
class CombatInteractionModule : public InteractionModuleBase<ICombatTarget>
{
public:
    using InteractionModuleBase::InteractionModuleBase;

    const Ref<SceneObject>& ControllerTransform() const { return _controllerTransform; }
    bool IsTargetCompatable(Ref<ITarget> target) const override { return dynamic_cast<ICombatTarget*>(target.Get()); }
    // All who stand in a cone, in degrees and seen from above; each once.
    std::vector<Ref<ITarget>> InteractionAOECast(Vector3 forward, float maxDistance, float fovAngle);
    // Whether something solid stands between, so that no blow meets anybody there once he has turned to him.
    bool IsShieldedFrom(Ref<ICombatTarget> target);

protected:
    std::shared_ptr<interaction::BaseInteractionInfo> InteractionCast(Ref<ITarget> target, Vector3 targetPosition, float maxDistance, Ref<Component> source) override;
    // Says who strikes, when that is an actor.
    void SignAndInteract(interaction::BaseInteractionInfo& iInfo, interaction::ActorType type);
    // In metres, of what has to pass between him and whom he aims at.
    virtual float Breadth() const { return 0; }

private:
    std::shared_ptr<interaction::BaseInteractionInfo> Cast(Vector3 origin, Ref<ITarget> wanted, Vector3 targetPosition, float maxDistance, Ref<Component> source, float breadth = 0);
};

// Whether the player sees what is there. Without a camera, everything is seen.
bool IsInPicture(Vector3 there);
// How far a shot at that one may go. The player is shot at by nobody whom his picture doesn't show; `reach` is what the shooter could do.
float ReachInPicture(const Ref<ITarget>& target, Vector3 shooter, float reach);

// ---- people
class CharacterCombatInteractionModule : public CombatInteractionModule
{
public:
    using CombatInteractionModule::CombatInteractionModule;
    std::shared_ptr<ActorAction> GetCompatableAction(Ref<ITarget> target) override;
};
class MainPlayerCombatInteractionModule : public CharacterCombatInteractionModule
{
public:
    using CharacterCombatInteractionModule::CharacterCombatInteractionModule;
    void OnInteract(interaction::BaseInteractionInfo& iInfo) override;
};

// ---- creatures
class EnemyCombatInteractionModule : public CombatInteractionModule
{
public:
    using CombatInteractionModule::CombatInteractionModule;
    void OnInteract(interaction::BaseInteractionInfo& iInfo) override;
    // Whom the place itself sends them to.
    Ref<ITarget> SuggestTarget() override;
};
class NPCCombatInteractionModule : public EnemyCombatInteractionModule
{
public:
    using EnemyCombatInteractionModule::EnemyCombatInteractionModule;
    static constexpr float FIND_OBSTACLE_RADIUS = 1;     // metres

    // The nearest to that place that it can get at and beat down, where others leave it room; none: nothing. `wanted`: whom it is after, who may be just behind that.
    Ref<ICombatTarget> FindObstacle(Vector3 position, Ref<ITarget> wanted = nullptr, float radius = FIND_OBSTACLE_RADIUS);

private:
    static constexpr int FIND_OBSTACLE_ARRAY_SIZE = 16, FIND_OBSTACLE_ARRAY_INCREMENT = 4;

    float Breadth() const override;
    bool IsReached(const ICombatTarget& target) const;

    std::vector<Ref<Collider>> _findObstacleArray = std::vector<Ref<Collider>>(FIND_OBSTACLE_ARRAY_SIZE);
};

// ---- turrets
// The player has put them there: what they strike, he has struck.
class TurretInteractionModule : public CombatInteractionModule
{
public:
    using CombatInteractionModule::CombatInteractionModule;
    void OnInteract(interaction::BaseInteractionInfo& iInfo) override;
};

}
