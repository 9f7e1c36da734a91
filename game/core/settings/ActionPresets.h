#pragma once
#include "game/core/settings/ActorActionInfo.h"

namespace core {

// The numbers of actions that belong neither to an item nor to a creature.
class ActionPresets : public Asset
{
public:
    const ActorActionInfo& InstallTrapActionInfo() const { return installTrapActionInfo; }
    ActorActionInfo installTrapActionInfo;
};

}
