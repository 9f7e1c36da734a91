#pragma once
#include "game/save/DatabaseLocation.h"

namespace world {

// What a place that outlasts a visit still has for whoever comes back.
struct Leftovers
{
    bool InBoxes = false, ToGather = false, Creatures = false;

    bool IsAny() const { return InBoxes || ToGather || Creatures; }
};
Leftovers LeftoversIn(save::DatabaseLocation place);

}
