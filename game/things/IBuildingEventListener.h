#pragma once
#include "game/Game.h"

namespace things {

// A part of a brick that behaves differently while the player builds, such as a bubble over a bench.
struct IBuildingEventListener
{
    virtual ~IBuildingEventListener() = default;
    virtual void OnBuildingModeChanged(bool isBuildingOn) = 0;
    virtual void OnSelectionModeChanged(bool isSelected) = 0;
};

}
