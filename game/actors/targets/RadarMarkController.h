#pragma once
#include "game/Game.h"

namespace actors {

class RadarMark;
class TargetBase;

// The signs of the radar. Those with "Out" stand at its rim, for what is out of its range.
enum class RadarMarkType
{
    Empty, Bed, Berries, Box, Branch, Clay, CraftingTable, Elevator, Enemy, EnemyDeath, Fiber, FriendlyAnimal, Iron, Mushroom, Stone, Sulfur, Trap, Tree,
    EnemyOut, FriendlyAnimalOut, PlayerCorp, StoneSmall, Trade
};

// Puts its object on the radar while it is switched on.
class RadarMarkController : public Component
{
public:
    void HoldMark();
    void ReleaseMark();

private:
    void Enabled() override { HoldMark(); }
    void Disabled() override;

    RadarMarkType _radarMarkType{};
    Ref<TargetBase> _targetComponent;                    // the target whose object the mark follows; none: the one beside this component
    Ref<RadarMark> _radarMark;
};

}
