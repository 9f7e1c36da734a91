#pragma once
#include "game/config/balance/Blueprint.h"
#include "game/player/items/BuildingAsset.h"
#include "game/player/items/Ingredient.h"
#include "game/player/numbers/PropertyFilterSet.h"

namespace player {

// A recipe. It has an id, a level and an order of its own, but looks like what it makes.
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
    // How many it makes at once.
    virtual int GetAmount() const { return _blueprint.target.count; }
    // Whether lists of recipes have it.
    virtual bool IsShow() const { return _blueprint.show; }
    // The player's level is high enough for it.
    bool IsReached() const;
    // What kind of thing it makes.
    virtual config::ElementTypes GetItemType() const;
    virtual std::vector<Ingredient> GetIngredients() const;

protected:
    explicit BlueprintAsset(const config::BaseBlueprintModel& model) : ItemAsset(&model), _blueprint(model) {}
    const config::BaseBlueprintModel& _blueprint;

private:
    // What it makes.
    const config::BaseElementModel& Made() const { return *_blueprint.target.Item; }
};

// Makes items at a bench, by a fire, by hand.
class CraftBlueprintAsset : public BlueprintAsset
{
public:
    CraftBlueprintAsset(const config::CraftBlueprintModel& model, const ItemAsset& target);

    // Seconds for one, as quick as the player is now.
    virtual int GetTime() const;
    virtual config::CraftPlaceTypes GetCraftPlace() const { return _blueprint.craftPlace; }
    const ItemAsset& GetTarget() const { return _target; }
    // How often it is made in one order of a bench: what comes out has to lie in one cell.
    int MostInAnOrder() const;

private:
    const ItemAsset& _target;
    const config::CraftBlueprintModel& _blueprint;
    PropertyFilterSet _craftPlaceFilterSet;
};

// Makes something that stands at home.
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
