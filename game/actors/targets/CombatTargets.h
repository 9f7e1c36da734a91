#pragma once
#include "game/actors/targets/TargetBase.h"

// What can be attacked.
namespace actors {

class ActorController;

// Swung, shot or thrown, a blow goes through who sends it, and through what only hands care for: boxes, benches, the dead. Hands find these by a ball round
// them, which is nothing solid. It also goes through what gives way to the view, and between the posts of an open door, unless that is what it is for.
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

// A creature, a turret: round, seen from above.
class EnemyTargetCircleShaped : public CombatTargetBase
{
public:
    bool IsInInteractionDistance(Vector3 sourcePosition, float distance) const override;

private:
    float _radius = 1, _positionDistanceCorrectValue = 1;
};

// A wall: actors stand before one of its two long sides, two places to each step along it.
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
