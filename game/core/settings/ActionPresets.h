#pragma once
#include "game/actors/ActorActionInfo.h"

namespace core {

// The numbers of actions that belong to no thing and no creature.
class ActionPresets : public Asset
{
public:
    const actors::ActorActionInfo& InstallTrapActionInfo() const { return installTrapActionInfo; }
    actors::ActorActionInfo installTrapActionInfo;
};

}
