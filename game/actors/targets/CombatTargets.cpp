/*
 * Decides what blows go through, and from where a combat target can be reached. Round targets
 * widen the reach by their radius. Walls work in their own space, where x runs along the wall and
 * the sign of z tells the side. A position becomes a socket id, a taken id is exchanged for a free
 * one on the same side, and an id becomes a position again, so these steps must agree on the
 * numbering.
 */
#include "game/actors/targets/CombatTargets.h"
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "engine/navigation/Navigation.h"
#include "game/actors/ActorController.h"
#include "game/actors/health/Influences.h"
#include "game/actors/targets/WorkTargets.h"
#include "game/interaction/IDoor.h"
#include "game/interaction/IInteractionController.h"
#include "game/world/land/Rooted.h"

namespace actors {

COMPONENT(CombatTargetBase, _tag, _arrowAnchor, _influencesContainerObject)
COMPONENT(EnemyTargetCircleShaped, _radius)
COMPONENT(EnemyTargetConstruction, _extents)

static bool IsInOpenDoor(const SceneObject& there, Vector3 point)
{
    constexpr float Half = 0.75f;                        // metres: half of the opening's width
    // The door is looked for from the pooled object above the part that was hit, so a hit on the
    // frame finds it too. Only x in the frame's space counts: 0.5 to either side passes, 0.8 meets
    // the frame.
    const Ref<core::PoolableObject> frame = there.GetInParents<core::PoolableObject>();
    const Ref<interaction::IDoor> door = frame ? frame.Object().GetInChildren<interaction::IDoor>() : nullptr;
    return door && door->IsOpened() && std::abs(frame.Object().FromWorld().Point(point).x) < Half;
}
bool PassesBlows(const SceneObject& there, Vector3 point, const ActorController* sender, const Ref<ITarget>& wanted)
{
    const Ref<ICombatTarget> target = there.Get<ICombatTarget>();
    if (sender && target && target == sender->SelfTargetComponent())
        return true;
    // Whatever is a combat target is not asked for its tool, so being workable as well doesn't let
    // blows through.
    const Ref<PlayerTargetWork> thing = target ? nullptr : there.Get<PlayerTargetWork>();
    const Ref<world::Rooted> plant = there.Get<world::Rooted>();
    const bool isWanted = wanted && &wanted.Object() == &there;
    return (thing && thing->ToolType() == player::ToolType::None) || (plant && plant->GivesWay()) || (!isWanted && IsInOpenDoor(there, point));
}

Ref<interaction::IDamageableInteractionController> CombatTargetBase::DamageableInteractionController() const
{
    return dynamic_cast<interaction::IDamageableInteractionController*>(InteractionController().Get());
}

bool EnemyTargetCircleShaped::IsInInteractionDistance(Vector3 sourcePosition, float distance) const
{
    // The radius lengthens the reach and the correction shortens it: radius 2, correction 1 and
    // distance 3 give 4.
    return TargetBase::IsInInteractionDistance(sourcePosition, _radius + distance - _positionDistanceCorrectValue);
}

// ---- walls: sockets with even numbers are before them, odd ones behind
bool EnemyTargetConstruction::HaveFreeSockets() const
{
    // Counts the holders, not the sockets: with four attackers a wall is full, however many places
    // are left along it.
    return std::ranges::count_if(_preferedSockets, [](const auto& holder) { return bool(holder); }) < MostAttackers;
}
bool EnemyTargetConstruction::IsInInteractionDistance(Vector3 sourcePosition, float distance) const
{
    Vector3 local = Object().FromWorld().Point(sourcePosition);
    // Measured from the middle plane of the wall, not from its surface, and only between its ends:
    // beyond _extents.x no distance is enough.
    return std::abs(local.z) <= distance && std::abs(local.x) <= _extents.x;
}
Vector3 EnemyTargetConstruction::GetInteractionPosition(Vector3 sourcePosition, float) const
{
    const Vector3 local = Object().FromWorld().Point(sourcePosition);
    const float x = std::clamp(local.x, -_extents.x, _extents.x), z = local.z >= 0 ? _extents.y : -_extents.y;
    auto at = [&](float side) { return Object().WorldMatrix().Point({x - 0.1f, local.y, side - 0.1f}); };
    auto isReached = [&](Vector3 there) { return FindPath(sourcePosition, there, false).status == PathStatus::Complete; };
    // The far side is searched only when the near one fails; if neither can be reached, the near
    // side is returned all the same.
    return isReached(at(z)) || !isReached(at(-z)) ? at(z) : at(-z); // the near side; if no way leads there, as in a closed ring of walls, the other side
}
Vector3 EnemyTargetConstruction::GetInteractionDirection(Vector3 sourcePosition) const
{
    Vector3 forward = Object().Forward();
    return Dot(forward, sourcePosition - Object().Position()) > 0 ? -forward : forward;
}
int EnemyTargetConstruction::GetSocketIDByPosition(Vector3 worldPosition) const
{
    Vector3 local = Object().FromWorld().Point(worldPosition);
    // With _extents.x 2, _perSocketOffset 1 and ten sockets, local x 0.4 gives step 2: id 4 in
    // front, 5 behind. Positions past the ends are clamped to the outermost sockets.
    int step = std::clamp(RoundToInt((_extents.x + local.x) / _perSocketOffset), 0, _preferedSocketsAmount / 2 - 1);
    return step * 2 + (local.z < 0);
}
Vector3 EnemyTargetConstruction::GetPositionBySocketID(int id, float) const
{
    // The reverse of GetSocketIDByPosition: in that example ids 4 and 5 both lie at x = 0, on
    // opposite sides.
    return Object().WorldMatrix().Point({_perSocketOffset * float(id / 2) - _extents.x, 0, id % 2 == 0 ? _extents.y : -_extents.y});
}
Vector3 EnemyTargetConstruction::GetRandomSocketPosition(Vector3 worldPosition, float) const
{
    float z = Object().FromWorld().Point(worldPosition).z;
    return Object().WorldMatrix().Point({SharedRandom().Range(-_extents.x, _extents.x), 0, z >= 0 ? _extents.y : -_extents.y});
}
int EnemyTargetConstruction::FindNearestFreeID(int id) const
{
    // Steps of two keep the side, so nobody is sent round the wall. From id 4 of ten the order is
    // 4, 2, 6, 0, 8; past an end the clamped id is merely asked again. A full side gives -1.
    int side = id % 2, last = side + _preferedSocketsAmount - 2;
    for (int step = 0; step < _preferedSocketsAmount; step += 2)
        for (int near : {std::max(id - step, side), std::min(id + step, last)})
            if (IsFree(near))
                return near;
    return -1;
}

}
