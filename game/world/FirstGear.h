#pragma once
#include "game/world/StageManager.h"

namespace world {

// Whoever comes here without a tool or a weapon is given one: until chests open, there is no other way to begin.
class FirstGear : public StageManagerComponentBase
{
    void OnStageActivated(bool isActive) override;
    int _tool = 0, _weapon = 0;                          // of the game's data
};

}
