/*
 * Holds the work targets of a place in one list and searches it from a given position. Empty
 * entries and targets without a Transform are passed over.
 */
#include "game/actors/targets/AutoWorkStageComponent.h"
#include "game/actors/targets/ITarget.h"

namespace actors {

COMPONENT(AutoWorkStageComponent)

void AutoWorkStageComponent::RemoveWorkTarget(Ref<IWorkTarget> target)
{
    // Takes out one entry at most; a target added twice stays in the list once.
    auto found = std::ranges::find(_playerTargetWorkList, target);
    if (found != _playerTargetWorkList.end())
        _playerTargetWorkList.erase(found);
}
Ref<IWorkTarget> AutoWorkStageComponent::FindNearestTarget(const std::function<bool(IWorkTarget&)>& selector, Vector3 position) const
{
    std::vector<std::pair<float, Ref<IWorkTarget>>> byDistance;
    for (const Ref<IWorkTarget>& target : _playerTargetWorkList)
        if (Ref<SceneObject> place = target ? target->Transform() : nullptr)
            byDistance.push_back({SquaredLength(place->Position() - position), target});
    // Stable, so of two targets equally far away the one added earlier is offered to the selector
    // first.
    std::ranges::stable_sort(byDistance, {}, &std::pair<float, Ref<IWorkTarget>>::first);
    for (const auto& [distance, target] : byDistance)
        if (selector(*target))
            return target;
    return nullptr;
}

}
