#pragma once
#include "game/actors/targets/ITarget.h"
#include "game/core/pools/PoolableObject.h"

namespace actors {

// Stands beside a collider, by which actors find the target. Several actors can act on it at once: each gets a place beside it, an InteractionSocket, which
// follows the target when it moves. The object is switched off while there is nothing to act on, so it has to be a child of the pooled object.
class TargetBase : public Component, public virtual ITarget, public core::IPoolable
{
public:
    static constexpr float SOKET_UPDATE_INTERVAL = 0.5f; // seconds

    Ref<engine::Collider> Collider() const override { return collider; }
    int Priority() const override { return _priority; }
    void SetPriority(int value) { _priority = value; }
    std::string Description() const override;
    bool IsSelectable() const override;
    Ref<interaction::IInteractionController> InteractionController() const override;
    Ref<SceneObject> Transform() const override;

    float StoppingDistance() const override { return 0.1f; }
    bool IsStationary() const override { return _isStationary; }
    bool HaveFreeSockets() const override { return true; }
    bool IsInInteractionDistance(Vector3 sourcePosition, float distance) const override;
    Vector3 GetInteractionPosition(Vector3 sourcePosition, float distance) const override;
    Vector3 GetInteractionDirection(Vector3 sourcePosition) const override;

    std::shared_ptr<InteractionSocket> RequestInteractionSocket(MovementModuleBase& mmb, float distance) final;
    bool RequestInteractionSocket(MovementModuleBase& mmb, float distance, Vector3 nearestPathEndPosition, std::shared_ptr<InteractionSocket>& socket) final;
    std::shared_ptr<InteractionSocket> GetInteractionSocket(const MovementModuleBase& mmb) const final;
    void RemoveInteractionSocket(const MovementModuleBase& mmb) final;
    void RemoveInteractionSocket(const InteractionSocket& socket) final;
    void OnReset() final;

    void OnPop(core::PoolableObject& po) override;
    void OnPush() override;

protected:
    void Created() override;
    void Enabled() override;
    void Disabled() override;
    void Update() override;

    // What actors look at and aim at.
    Ref<SceneObject> LookAtTransform() const { return _lookAtTransform ? _lookAtTransform : Transform(); }
    // What distances are measured to.
    Ref<SceneObject> SocketTransform() const { return _followTransform ? _followTransform : Transform(); }

    // ---- its preferred places, numbered from 0; −1: none is free
    virtual float SocketSpacing() const { return 360.f / _preferedSocketsAmount; }
    virtual int GetSocketIDByPosition(Vector3 worldPosition) const;
    virtual Vector3 GetPositionBySocketID(int id, float distance) const;
    // Where to stand when all are taken.
    virtual Vector3 GetRandomSocketPosition(Vector3 worldPosition, float distance) const;
    virtual int FindNearestFreeID(int id) const;
    bool IsFree(int id) const { return !_preferedSockets[id]; }

    int _preferedSocketsAmount = 0;
    float _perSocketOffset = 0;                          // between two preferred places: in degrees, or in metres along a wall
    std::vector<std::shared_ptr<InteractionSocket>> _preferedSockets; // by place; empty: the place is free

private:
    struct Place
    {
        Ref<MovementModuleBase> mover;
        std::shared_ptr<InteractionSocket> socket;
    };
    std::shared_ptr<InteractionSocket> MakeSocket(MovementModuleBase& mmb, float distance, Vector3 start);
    // Takes the free preferred place that is nearest to the wanted position; a random one beside them when all are taken.
    Vector3 TakePreferedPlace(const std::shared_ptr<InteractionSocket>& socket, Vector3 wanted);
    void Free(const InteractionSocket& socket);
    void UpdateSocket(const Place& place);
    void OnDead();

    int _priority = 0;
    Ref<interaction::IInteractionController> _interactionController; // none: the one beside it
    bool _needKeepDistance = false, _isStationary = true;
    Ref<SceneObject> _lookAtTransform, _followTransform;
    Ref<engine::Collider> collider;
    std::vector<Place> _interactionSockets;              // one for each mover
    float _nextSoketUpdateTime = 0;
};

}
