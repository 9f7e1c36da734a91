#pragma once
#include "game/config/balance/Blueprint.h"
#include "game/player/items/BuildingAsset.h"
#include "game/player/items/Ingredient.h"
#include "game/player/numbers/PropertyFilterSet.h"

namespace player {

// A recipe. It has its own id, level and sorting order, but the name and picture of what it makes.
class BlueprintAsset : public ItemAsset
{
public:
    const config::BaseBlueprintModel* GetModel() const override { return &_blueprint; }
    Sprite GetSprite() const override;
    std::string GetNameKey() const override;
    std::string GetElementName() const override;
    std::string GetDescriptionKey() const override;
    std::string GetLocalizedName() const override;
    std::string GetLocalizedDescription() const override;

    virtual config::BlueprintTypes GetBlueprintType() const { return _blueprint.blueprintType; }
    virtual int GetExp() const { return _blueprint.xp; }
    // How many pieces it makes at once.
    virtual int GetAmount() const { return _blueprint.target.count; }
    // Whether lists of recipes have it.
    virtual bool IsShow() const { return _blueprint.show; }
    // Whether the player's level is high enough for it.
    bool IsReached() const;
    // The type of what it makes.
    virtual config::ElementTypes GetItemType() const;
    virtual std::vector<Ingredient> GetIngredients() const;

protected:
    explicit BlueprintAsset(const config::BaseBlueprintModel& model) : ItemAsset(&model), _blueprint(model) {}
    const config::BaseBlueprintModel& _blueprint;

private:
    // What it makes.
    const config::BaseElementModel& Made() const { return *_blueprint.target.Item; }
};

// A recipe for items, at a bench, at a fire or by hand.
class CraftBlueprintAsset : public BlueprintAsset
{
public:
    CraftBlueprintAsset(const config::CraftBlueprintModel& model, const ItemAsset& target);

    // Seconds for one time, with the player's present perks.
    virtual int GetTime() const;
    virtual config::CraftPlaceTypes GetCraftPlace() const { return _blueprint.craftPlace; }
    const ItemAsset& GetTarget() const { return _target; }
    // How many times it can be made in one order of a bench: all pieces must fit into one cell.
    int MostInAnOrder() const;

private:
    const ItemAsset& _target;
    const config::CraftBlueprintModel& _blueprint;
    PropertyFilterSet _craftPlaceFilterSet;
};

// A recipe for something that is built at home.
class BuildBlueprintAsset : public BlueprintAsset
{
public:
    BuildBlueprintAsset(const config::BuildBlueprintModel& model, const BuildingAsset& building) : BlueprintAsset(model), _model(building) {}

    // Nobody can build what has no shape yet.
    bool IsShow() const override { return BlueprintAsset::IsShow() && _model.Prefab(); }
    virtual const BuildingAsset& GetBuilding() const { return _model; }
    virtual config::BuildPlaceTypes GetPlaceType() const { return _model.Type(); }
    virtual config::FilterTypes GetFilterType() const { return _model.FilterType(); }

private:
    const BuildingAsset& _model;
};

}
