#pragma once
#include "game/world/StageManager.h"

namespace actors {

struct IWorkTarget;

// The list of all things in a place that automatic work can gather.
class AutoWorkStageComponent : public world::StageManagerComponentBase
{
public:
    // What has come of a search: why it has found nothing, or that it has found something (NoProblemTargetFound).
    enum class ProblemType { None, NoProblemTargetFound, NoSpaceInInventory, NoResourceForHarvest, NoToolForHarvest };

    void AddWorkTarget(Ref<IWorkTarget> target) { _playerTargetWorkList.push_back(target); }
    void RemoveWorkTarget(Ref<IWorkTarget> target);
    // The nearest thing that the selector accepts, or none.
    Ref<IWorkTarget> FindNearestTarget(const std::function<bool(IWorkTarget&)>& selector, Vector3 position) const;

private:
    std::vector<Ref<IWorkTarget>> _playerTargetWorkList;
};

}
