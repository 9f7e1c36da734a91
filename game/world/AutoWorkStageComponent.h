#pragma once
#include "game/world/StageManager.h"

namespace actors { struct IWorkTarget; }

namespace world {

// Knows what can be gathered in this place without being asked for each piece.
class AutoWorkStageComponent : public StageManagerComponentBase
{
public:
    // Why nothing was found.
    enum class ProblemType { None, NoProblemTargetFound, NoSpaceInInventory, NoResourceForHarvest, NoToolForHarvest };

    void AddWorkTarget(Ref<actors::IWorkTarget> target) { _playerTargetWorkList.push_back(target); }
    void RemoveWorkTarget(Ref<actors::IWorkTarget> target);
    // The nearest one that is accepted; of equals the first that came. None when none is.
    Ref<actors::IWorkTarget> FindNearestTarget(const std::function<bool(actors::IWorkTarget&)>& selector, Vector3 position) const;

private:
    std::vector<Ref<actors::IWorkTarget>> _playerTargetWorkList;
};

}
