#pragma once
#include "game/Game.h"

namespace quests { struct ICollectable; }

namespace windows {

struct CollectableConfig
{
    Ref<quests::ICollectable> Collectable;
    int BaseId = 0;                                              // the family of the order
};

// What something in the world asks for: a gate, a broken radio.
// Nobody has written these windows yet: opening one logs that, and gives none.
class CollectableWindowController
{
public:
    using Config = CollectableConfig;
};
// The lift, which asks for goods before each night.
class ElevatorWindowController
{
public:
    using Config = CollectableConfig;
};
// Somebody who swaps.
class TradeWindowController
{
public:
    using Config = CollectableConfig;
};

}
