/*
 * Keeps a plain list of work targets in the order they were added and searches it for the nearest
 * one that a caller accepts.
 */
#include "game/world/AutoWorkStageComponent.h"
#include "game/actors/targets/ITarget.h"

namespace world {

COMPONENT(AutoWorkStageComponent)

void AutoWorkStageComponent::RemoveWorkTarget(Ref<actors::IWorkTarget> target)
{
    auto found = std::ranges::find(_playerTargetWorkList, target);
    // Takes out one entry at most, so a target that was added twice is still listed once.
    if (found != _playerTargetWorkList.end())
        _playerTargetWorkList.erase(found);
}
Ref<actors::IWorkTarget> AutoWorkStageComponent::FindNearestTarget(const std::function<bool(actors::IWorkTarget&)>& selector, Vector3 position) const
{
    std::vector<std::pair<float, Ref<actors::IWorkTarget>>> byDistance;
    for (const Ref<actors::IWorkTarget>& target : _playerTargetWorkList)
        if (Ref<SceneObject> place = target ? target->Transform() : nullptr)
            byDistance.push_back({SquaredLength(place->Position() - position), target});
    // Squares sort like the distances themselves. The selector then runs from near to far and
    // stops at the first yes.
    std::ranges::stable_sort(byDistance, {}, &std::pair<float, Ref<actors::IWorkTarget>>::first);
    for (const auto& [distance, target] : byDistance)
        if (selector(*target))
            return target;
    return nullptr;
}

}
