#pragma once
#include "game/core/pools/ObjectPoolBase.h"

namespace ui {

// What comes and goes in windows: cells, rows, items. The UIManager starts it.
class UIPool : public core::LaterPool {};

// Base of what lies in it. Like those of a view, its references are found by the names of its parts.
class UIPoolObject : public core::PoolableObject { public: static constexpr bool BindsByName = true; };
// Base of what stands in the world instead, such as the card of an item; it lies in the CommonUIPool.
class CommonUIPoolObject : public core::PoolableObject { public: static constexpr bool BindsByName = true; };

struct UIPoolObjectList : core::PoolableObjectList
{
    bool AssetFilter(const core::PoolableObject& model) const override { return Is<UIPoolObject>(model); }
};
struct CommonUIPoolObjectList : core::PoolableObjectList
{
    bool AssetFilter(const core::PoolableObject& model) const override { return Fills<CommonUIPoolObject>(model); }
};

}
