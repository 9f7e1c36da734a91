#pragma once
#include "game/core/pools/PoolableObjectList.h"

namespace core {

// Beside a pool: templates that it has besides its own, as others do.
class SharedTemplates : public Component
{
public:
    const std::vector<Ref<PoolableObject>>& ObjectMap() const { return _list->ObjectMap(); }

private:
    Ref<PoolableObjectList> _list;
};

}
