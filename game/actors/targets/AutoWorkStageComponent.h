#pragma once
#include "game/world/StageManager.h"

namespace actors {

struct IWorkTarget;

// Knows what can be gathered in this place without being asked for each piece.
class AutoWorkStageComponent : public world::StageManagerComponentBase
{
public:
    // Why nothing was found.
    enum class ProblemType { None, NoProblemTargetFound, NoSpaceInInventory, NoResourceForHarvest, NoToolForHarvest };

    void AddWorkTarget(Ref<IWorkTarget> target) { _playerTargetWorkList.push_back(target); }
    void RemoveWorkTarget(Ref<IWorkTarget> target);
    // The nearest one that is accepted; of equals the first that came. None when none is.
    Ref<IWorkTarget> FindNearestTarget(const std::function<bool(IWorkTarget&)>& selector, Vector3 position) const;

private:
    std::vector<Ref<IWorkTarget>> _playerTargetWorkList;
};

}
