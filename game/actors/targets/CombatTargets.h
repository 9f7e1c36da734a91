#pragma once
#include "game/actors/targets/TargetBase.h"

// What can be attacked.
namespace actors {

class ActorController;

// Whether blows, shots and throws go through that object, where they meet it at `point`. They go through their sender; through colliders that only serve to find a
// thing to work on, such as the balls round boxes, benches and bodies; through plants that one looks through; and through an open door, unless the door is the target.
bool PassesBlows(const SceneObject& there, Vector3 point, const ActorController* sender, const Ref<ITarget>& wanted);

class CombatTargetBase : public TargetBase, public ICombatTarget
{
public:
    CombatTargetTag Tag() const override { return _tag; }
    Ref<SceneObject> ArrowAnchor() const override { return _arrowAnchor; }
    Ref<SceneObject> AimTransform() const override { return LookAtTransform(); }
    Ref<IInfluencesContainer> InfluencesContainer() const override { return _influencesContainerObject; }
    Ref<interaction::IDamageableInteractionController> DamageableInteractionController() const override;

private:
    CombatTargetTag _tag{};
    Ref<SceneObject> _arrowAnchor;
    Ref<IInfluencesContainer> _influencesContainerObject;
};

// A creature or a turret, which is round when seen from above.
class EnemyTargetCircleShaped : public CombatTargetBase
{
public:
    bool IsInInteractionDistance(Vector3 sourcePosition, float distance) const override;

private:
    float _radius = 1, _positionDistanceCorrectValue = 1;
};

// A wall. Actors stand along its two long sides: even places are before it, odd ones behind it.
class EnemyTargetConstruction : public CombatTargetBase
{
public:
    bool HaveFreeSockets() const override;
    bool IsInInteractionDistance(Vector3 sourcePosition, float distance) const override;
    Vector3 GetInteractionPosition(Vector3 sourcePosition, float distance) const override;
    Vector3 GetInteractionDirection(Vector3 sourcePosition) const override;

private:
    static constexpr int MostAttackers = 4;

    float SocketSpacing() const override { return _extents.x * 4 / (_preferedSocketsAmount - 2); }
    int GetSocketIDByPosition(Vector3 worldPosition) const override;
    Vector3 GetPositionBySocketID(int id, float distance) const override;
    Vector3 GetRandomSocketPosition(Vector3 worldPosition, float distance) const override;
    int FindNearestFreeID(int id) const override;

    Vector2 _extents{1, 1};                              // half its width, and half its depth
};

}
