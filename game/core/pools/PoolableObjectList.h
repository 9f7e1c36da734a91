#pragma once
#include "game/core/pools/PoolableObject.h"

namespace core {

// The templates of one pool.
class PoolableObjectList : public Asset
{
public:
    const std::vector<Ref<PoolableObject>>& ObjectMap() const { return _objectMap; }
    // Whether a template belongs into this list. One that doesn't is used all the same, but logged.
    virtual bool AssetFilter(const PoolableObject& model) const { return model.FillInPool(); }

protected:
    template<class Kind> static bool Is(const PoolableObject& model) { return dynamic_cast<const Kind*>(&model); }
    template<class Kind> static bool Fills(const PoolableObject& model) { return Is<Kind>(model) && model.FillInPool(); }
    template<class Kind> static bool IsReady(const PoolableObject& model) { return Fills<Kind>(model) && model.IsEnabled(); }

private:
    std::vector<Ref<PoolableObject>> _objectMap;
};

}
