#pragma once
#include "game/core/pools/PoolableObjectList.h"

namespace core {

// Stands beside a pool, and adds templates that several pools share to its own.
class SharedTemplates : public Component
{
public:
    const std::vector<Ref<PoolableObject>>& ObjectMap() const { return _list->ObjectMap(); }

private:
    Ref<PoolableObjectList> _list;
};

}
