#pragma once
#include "game/Game.h"
#include "game/player/items/ItemKinds.h"

namespace engine { class Collider; }
namespace core { struct ActorActionInfo; }
namespace interaction { struct IDamageableInteractionController; struct IInteractionController; }

// What actors can pick and act on: each other, walls, trees, chests. A target says whether it can be picked now, and from where one acts on it.
namespace actors {

using core::ActorActionInfo;

struct IInfluencesContainer;

class InteractionSocket;
class MovementModuleBase;
struct IInteractionModule;

struct ITarget
{
    virtual ~ITarget() = default;

    // ---- what it is
    virtual Ref<engine::Collider> Collider() const = 0;
    // The highest is picked first; 0: never.
    virtual int Priority() const = 0;
    // In the player's language; empty when it has no name.
    virtual std::string Description() const = 0;
    virtual bool IsSelectable() const = 0;
    // Takes the messages to this target; none when nothing can be done to it.
    virtual Ref<interaction::IInteractionController> InteractionController() const = 0;
    // The creature or thing itself: the object of that controller, or none without one. target.Object() is often only a part of it.
    virtual Ref<SceneObject> Transform() const = 0;

    // ---- from where one acts on it
    virtual float StoppingDistance() const = 0;
    virtual bool IsStationary() const = 0;
    virtual bool HaveFreeSockets() const = 0;
    virtual bool IsInInteractionDistance(Vector3 sourcePosition, float distance) const = 0;
    virtual Vector3 GetInteractionPosition(Vector3 sourcePosition, float distance) const = 0;
    // Where an actor at that position has to look; zero: anywhere.
    virtual Vector3 GetInteractionDirection(Vector3 sourcePosition) const = 0;

    // ---- the places beside it: each mover that comes gets one, its socket
    virtual std::shared_ptr<InteractionSocket> RequestInteractionSocket(MovementModuleBase& mmb, float distance) = 0;
    // As near as possible to the end of the mover's path; when that is (Far, …), to the mover.
    virtual bool RequestInteractionSocket(MovementModuleBase& mmb, float distance, Vector3 nearestPathEndPosition, std::shared_ptr<InteractionSocket>& socket) = 0;
    // Empty when the mover has none here.
    virtual std::shared_ptr<InteractionSocket> GetInteractionSocket(const MovementModuleBase& mmb) const = 0;
    virtual void RemoveInteractionSocket(const MovementModuleBase& mmb) = 0;
    virtual void RemoveInteractionSocket(const InteractionSocket& socket) = 0;
    // Takes back all sockets.
    virtual void OnReset() = 0;
};

struct IDamageableTarget
{
    virtual ~IDamageableTarget() = default;
    virtual Ref<interaction::IDamageableInteractionController> DamageableInteractionController() const = 0;
};

enum class CombatTargetTag { Pacific, Player, Enemy };

// Something to fight.
struct ICombatTarget : virtual ITarget, IDamageableTarget
{
    virtual CombatTargetTag Tag() const = 0;
    // Arrows stick to it, and follow it.
    virtual Ref<SceneObject> ArrowAnchor() const = 0;
    virtual Ref<SceneObject> AimTransform() const = 0;
    // None when influences can't work on it.
    virtual Ref<IInfluencesContainer> InfluencesContainer() const = 0;
};

// Something to work on: with a tool, or in a way of its own.
struct IWorkTarget : virtual ITarget
{
    virtual bool IsAutoHarvest() const = 0;
    virtual player::ToolType ToolType() const = 0;
    virtual int MinToolTier() const = 0;
    virtual bool HasSpecificAction() const = 0;
    // Locks the thing for all other modules; none unlocks it.
    virtual void SetLocked(Ref<IInteractionModule> module) = 0;
    // Whether another module than this one has locked it.
    virtual bool IsLocked(Ref<IInteractionModule> module) const = 0;
    virtual ActorActionInfo GetTargetSpecificAction() const = 0;
};

}
