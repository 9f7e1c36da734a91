#pragma once
#include "game/Game.h"
#include "game/player/numbers/MovementType.h"
#include "game/player/numbers/PropertyFilterSet.h"
#include <array>

namespace engine { class NavigationAgent; }
namespace player { struct IActorPropertiesProvider; }

// How actors get to where they act.
namespace actors {

class AnimatorController;
class InteractionSocket;
struct ITarget;

// Walks an actor to one place at a time, the socket, and calls back when it has arrived. A socket beside a moving target moves, too, and is followed.
class MovementModuleBase : public Mortal
{
public:
    // Raised with the last point of the path when no way leads to the socket, in each frame until somebody ends the walk. Also raised, with the mover's
    // position, when others block its way to a thing for too long.
    Event<Vector3> OnSocketUnreachableEvent;

    MovementModuleBase(Ref<NavigationAgent> agent, Ref<AnimatorController> animator, player::IActorPropertiesProvider& propertiesProvider);
    virtual ~MovementModuleBase() = default;

    // ---- walking
    const std::shared_ptr<InteractionSocket>& Socket() const { return _socket; }
    void SetSocket(std::shared_ptr<InteractionSocket> value);
    bool IsMoving() const { return bool(_socket); }
    // Walks to where the target can be acted on from that distance.
    void StartMoving(Ref<ITarget> target, float distance, Handler<> onSocketReachedCallback = {});
    void StartMoving(Vector3 worldPosition, Handler<> onSocketReachedCallback = {});
    // False when there is no way; then the nearest point that can be reached, or (Far, Far, Far). Stands ready: nothing in the game calls it yet.
    bool TryStartMoving(Ref<ITarget> target, float distance, Vector3& nearestReachablePosition);
    void BreakMoving();
    void SetActive(bool isActive);
    void OnDeath() { SetActive(false); }

    // ---- where it is
    // The object that walks.
    Ref<SceneObject> Transform() const;
    void Warp(Vector3 worldPosition);
    // Moves it by so much in this frame, as far as the ground allows.
    void Move(Vector3 offset);

    // ---- how fast: metres a second, a factor on that, and the present share of full speed
    float MovementSpeed() const { return movementSpeed; }
    float MovementSpeedFactor() const { return movementSpeedFactor; }
    float MovementSpeedNormalized() const;
    virtual void UpdateSpeed(const player::PropertyFilterSet& filter);

    virtual void OnUpdate();

protected:
    virtual void OnDestinationReached();
    virtual void OnDestinationCantBeReached(Vector3 lastPathPoint) { OnSocketUnreachableEvent.Raise(lastPathPoint); }

    const Ref<AnimatorController> _animator;

private:
    void WatchProgress();
    bool IsNearEnough() const;
    void GiveWay();

    std::shared_ptr<InteractionSocket> _socket;
    Handler<> _onSocketReachedCallback;
    const Ref<NavigationAgent> _agent;
    player::IActorPropertiesProvider& _propertiesProvider;
    float movementSpeed = 0, movementSpeedFactor = 0;
    Vector3 heldUpAt;                                    // where it last made progress, and the seconds since then
    float heldUpFor = 0;
};

// People go slower while they crouch or aim.
class PlayerMovementModule : public MovementModuleBase
{
public:
    PlayerMovementModule(Ref<NavigationAgent> agent, Ref<AnimatorController> animator, player::IActorPropertiesProvider& propertiesProvider);
    player::MovementType MovementType() const;
    const player::PropertyFilterSet& GetMovementTypePropertyFilter() const { return _propertyFiltersCahce[size_t(MovementType())]; }
    void UpdateSpeed(const player::PropertyFilterSet& filter) override;

private:
    std::array<player::PropertyFilterSet, 3> _propertyFiltersCahce;      // by movement type
};

}
