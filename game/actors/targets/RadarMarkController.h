#pragma once
#include "game/Game.h"

namespace actors {

class RadarMark;
class TargetBase;

// What the radar shows of something. The last ones are for what is out of its range.
enum class RadarMarkType
{
    Empty, Bed, Berries, Box, Branch, Clay, CraftingTable, Elevator, Enemy, EnemyDeath, Fiber, FriendlyAnimal, Iron, Mushroom, Stone, Sulfur, Trap, Tree,
    EnemyOut, FriendlyAnimalOut, PlayerCorp, StoneSmall, Trade
};

// Puts its thing on the radar while it is switched on.
class RadarMarkController : public Component
{
public:
    void HoldMark();
    void ReleaseMark();

private:
    void Enabled() override { HoldMark(); }
    void Disabled() override;

    RadarMarkType _radarMarkType{};
    Ref<TargetBase> _targetComponent;                    // whose thing it follows; none: the one beside it
    Ref<RadarMark> _radarMark;
};

}
