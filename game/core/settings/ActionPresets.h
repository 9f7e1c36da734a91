#pragma once
#include "game/core/settings/ActorActionInfo.h"

namespace core {

// The numbers of actions that belong to no thing and no creature.
class ActionPresets : public Asset
{
public:
    const ActorActionInfo& InstallTrapActionInfo() const { return installTrapActionInfo; }
    ActorActionInfo installTrapActionInfo;
};

}
