#pragma once
#include "game/core/pools/ObjectPoolBase.h"

namespace ui {

// The pool of what comes and goes in windows: cells, rows, items. UIManager::Initialize fills it.
class UIPool : public core::LaterPool {};

// Base of the objects in the UIPool. Their references are found by the names of their parts, like those of a View.
class UIPoolObject : public core::PoolableObject { public: static constexpr bool BindsByName = true; };
// Base of the objects in the CommonUIPool, which appear over the world, such as bubbles and item cards.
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
