#pragma once
#include "game/core/pools/BatchablePool.h"

namespace player { class BuildingAsset; }

namespace interaction {

// Something that was built at home, as it stands there. So far only what it is.
class BrickBase : public core::BatchablePoolObject
{
public:
    const player::BuildingAsset* Asset = nullptr;
};

}
