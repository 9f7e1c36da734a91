#pragma once
#include "game/core/pools/BatchablePool.h"

namespace world {

// Scenery that comes from a pool.
class EnviropmentObject : public core::BatchablePoolObject
{
public:
    void OnPush() override;

private:
    std::vector<Ref<SceneObject>> _toActivate;           // parts that play switches on; they are off again when it goes back
};

}
