#pragma once
#include "game/actors/modules/InteractionModuleBase.h"
#include "game/actors/targets/ITarget.h"

namespace interaction { enum class ActorType; }

// How actors fight: what their blows meet, and how each blow says who struck it.
namespace actors {

using ICombatActionProvider = IActorActionProvider<ICombatTarget>;

// A blow is a ray from its actor to the target. It strikes what the ray meets first, which may be somebody else, or a rock.
class CombatInteractionModule : public InteractionModuleBase<ICombatTarget>
{
public:
    using InteractionModuleBase::InteractionModuleBase;

    const Ref<SceneObject>& ControllerTransform() const { return _controllerTransform; }
    bool IsTargetCompatable(Ref<ITarget> target) const override { return dynamic_cast<ICombatTarget*>(target.Get()); }
    // Everybody in a cone seen from above, whose full angle is given in degrees; each once.
    std::vector<Ref<ITarget>> InteractionAOECast(Vector3 forward, float maxDistance, float fovAngle);
    // Whether something solid stands between: even when the actor has turned to the target, a blow would meet nobody there, or only a wall.
    bool IsShieldedFrom(Ref<ICombatTarget> target);

protected:
    std::shared_ptr<interaction::BaseInteractionInfo> InteractionCast(Ref<ITarget> target, Vector3 targetPosition, float maxDistance, Ref<Component> source) override;
    // Adds who strikes, when the source is an actor, and sends the message.
    void SignAndInteract(interaction::BaseInteractionInfo& iInfo, interaction::ActorType type);
    // How wide the gap has to be that IsShieldedFrom takes for free, in metres.
    virtual float Breadth() const { return 0; }

private:
    std::shared_ptr<interaction::BaseInteractionInfo> Cast(Vector3 origin, Ref<ITarget> wanted, Vector3 targetPosition, float maxDistance, Ref<Component> source, float breadth = 0);
};

// Whether that point lies in the picture. Without a camera every point does.
bool IsInPicture(Vector3 there);
// How far a shot at that target may go: at the player, only from where he can see the shooter; at anybody else, as far as `reach`.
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
    // The default target of the place, such as the lift at night.
    Ref<ITarget> SuggestTarget() override;
};
class NPCCombatInteractionModule : public EnemyCombatInteractionModule
{
public:
    using EnemyCombatInteractionModule::EnemyCombatInteractionModule;
    static constexpr float FIND_OBSTACLE_RADIUS = 1;     // metres

    // What a creature can beat down to get on: the nearest target round that position which it can reach and which has a free place before it; none when there is
    // nothing. `wanted` is whom it is after: he is no obstacle himself, unless he is a thing.
    Ref<ICombatTarget> FindObstacle(Vector3 position, Ref<ITarget> wanted = nullptr, float radius = FIND_OBSTACLE_RADIUS);

private:
    static constexpr int FIND_OBSTACLE_ARRAY_SIZE = 16, FIND_OBSTACLE_ARRAY_INCREMENT = 4;

    float Breadth() const override;
    bool IsReached(const ICombatTarget& target) const;

    std::vector<Ref<Collider>> _findObstacleArray = std::vector<Ref<Collider>>(FIND_OBSTACLE_ARRAY_SIZE);
};

// ---- turrets
// The player has set them up: their blows count as his.
class TurretInteractionModule : public CombatInteractionModule
{
public:
    using CombatInteractionModule::CombatInteractionModule;
    void OnInteract(interaction::BaseInteractionInfo& iInfo) override;
};

}
