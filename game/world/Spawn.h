#pragma once
#include "game/core/pools/PoolableObject.h"

namespace world {

// An enemy that comes from a pool. It is asked for by its alias.
class Spawn : public core::PoolableObject
{
public:
    core::IPoolIdentifier GetPrefabPoolIdentifier() const override { return core::StringPoolIdentifier(_alias); }

private:
    std::string _alias;
};

}
