/*
 * Presents a building from the game's data as an item asset, so that code which handles items can
 * handle it too. Its values are read through a reference to the model, which must therefore
 * outlive the asset.
 */
#pragma once
#include "game/config/balance/Construction.h"
#include "game/player/items/ItemAsset.h"

namespace player {

// Something that is built at home.
class BuildingAsset : public ItemAsset
{
public:
    explicit BuildingAsset(const config::BaseConstructModel& model) : ItemAsset(&model), model(model) {}

    int ID() const { return model.id; }
    int HP() const { return model.hp; }
    config::BuildPlaceTypes Type() const { return model.buildPlaceType; }
    int Tier() const { return model.tier; }
    config::FilterTypes FilterType() const { return model.filterType; }
    config::ElementTypes BaseType() const { return model.baseType; }
    // The template of the building, with its brick.
    Ref<SceneObject> Prefab() const { return model.Prefab; }
    // Narrows the return type, so callers reach the construction fields without a cast.
    const config::BaseConstructModel* GetModel() const override { return &model; }

private:
    const config::BaseConstructModel& model;
};

}
