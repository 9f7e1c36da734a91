/*
 * Gives resources, ammunition and special items types of their own, which add no behaviour to
 * ItemAsset but let code tell the kinds apart with dynamic_cast.
 */
#pragma once
#include "game/player/items/ItemAsset.h"

namespace player {

class ResourceItemAsset : public ItemAsset
{
public:
    explicit ResourceItemAsset(const config::ResourceModel& model) : ItemAsset(&model) {}
};
class AmmoItemAsset : public ItemAsset
{
public:
    explicit AmmoItemAsset(const config::AmmoModel& model) : ItemAsset(&model) {}
    // Without a model: for a weapon that needs no ammunition.
    explicit AmmoItemAsset(const config::AmmoModel* model) : ItemAsset(model) {}
};
class SpecialItemAsset : public ItemAsset
{
public:
    explicit SpecialItemAsset(const config::SpecialModel& model) : ItemAsset(&model) {}
};

}
