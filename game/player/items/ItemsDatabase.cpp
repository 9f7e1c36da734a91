/*
 * Builds the assets from the game's data and answers searches among them. Make creates them, keeps
 * them in one owning list and enters plain pointers in maps by id; the searches read those maps or
 * the data. Items are made on the first call of Items, the rest in Initialize, where targets must
 * come before the recipes that refer to them. Lists of recipes are filtered by Those and sorted by
 * Order, while single recipes come from First, which returns null when nothing fits.
 */
#include "game/player/items/ItemsDatabase.h"
#include "game/config/balance/DataBase.h"
#include "game/config/balance/DataBaseSettings.h"
#include "game/player/items/EquipableItems.h"
#include "game/player/items/UsableItems.h"

namespace player {

COMPONENT(ItemsDatabase, source)

void ItemsDatabase::Initialize(Handler<> onInitialize)
{
    const config::DataBase& data = Source();
    // Fills _items if nobody has asked for them yet; the craft recipes below look up their targets
    // there.
    Items();
    Make<BuildingAsset>(_buildings, data.Buildings);
    Make<BuildingAsset>(_buildings, data.Furnitures);
    Make<BuildingAsset>(_buildings, data.Machines);
    // Needs all three groups of buildings above, or recipes for the missing ones would be left
    // out.
    Make<BuildBlueprintAsset>(_buildBlueprints, data.BuildBlueprints, _buildings);
    Make<CraftBlueprintAsset>(_craftBlueprints, data.CraftBlueprints, _items);
    onInitialize();
}
const config::DataBase& ItemsDatabase::Source() const { return source->dataBase(); }

// ---------------------------------------------------------------- making the assets

// Makes an asset for each model. A recipe gets the asset of what it makes; without that it is left out.
template<class Made, class T, class Model, class... Target>
void ItemsDatabase::Make(Assets<T>& to, const config::ElementList<Model>& models, const Assets<Target>&... targets)
{
    for (const Model& model : models)
    {
        // Checked before at() is called below, which would throw for an unknown target.
        if constexpr (sizeof...(targets) > 0)
            if (!model.receipt || !model.target.id || !(targets.contains(model.target.id) && ...))
                continue;
        // Without target maps the pack is empty and the asset gets just its model; with one, it
        // also gets the target's asset.
        auto asset = std::make_unique<Made>(model, *targets.at(model.target.id)...);
        // When an id occurs twice, the later asset takes its place in the map, while the earlier
        // one stays alive in made.
        to[model.id] = asset.get();
        // The move passes on ownership but leaves the object where it is, so the pointer in the
        // map stays valid.
        made.push_back(std::move(asset));
    }
}

const ItemsDatabase::Assets<ItemAsset>& ItemsDatabase::Items()
{
    // Keeps a second call from making the items again, which would break comparison by address.
    if (!_items.empty())
        return _items;
    const config::DataBase& data = Source();
    Make<ResourceItemAsset>(_items, data.Resources);
    Make<AmmoItemAsset>(_items, data.Ammos);
    Make<WeaponItemAsset>(_items, data.Weapons);
    Make<ToolItemAsset>(_items, data.Tools);
    Make<ContainerItemAsset>(_items, data.Backpacks);
    Make<EquipmentItemAsset>(_items, data.Armors);
    Make<ConsumableItemAsset>(_items, data.Foods);
    Make<FoodTransmuteItemAsset>(_items, data.Transmute);
    Make<TrapItemAsset>(_items, data.Traps);
    Make<SpecialItemAsset>(_items, data.Special);
    return _items;
}

// ---------------------------------------------------------------- searching
const ItemAsset& ItemsDatabase::ItemOf(int id)
{
    const auto known = Items().find(id);
    return known == Items().end() ? ItemAsset::GetEmpty() : *known->second;
}
const config::ElementList<config::LevelModel>& ItemsDatabase::GetLevels() const { return Source().Levels; }
const config::LevelModel* ItemsDatabase::GetLevel(int level) const
{
    for (const config::LevelModel& model : GetLevels())
        if (model.level == level)
            return &model;
    return nullptr;
}
const config::InfluenceModel* ItemsDatabase::GetInfluenceModel(int id) const
{
    for (const config::InfluenceModel& influence : Source().Influences)
        if (influence.id == id)
            return &influence;
    return nullptr;
}

std::vector<Ingredient> ItemsDatabase::IngredientsOf(const config::ReceiptModel* receipt)
{
    std::vector<Ingredient> ingredients;
    // A missing receipt is treated as one without lines; the same item on two lines stays two
    // ingredients.
    for (const config::Receipt& line : receipt ? receipt->resources : std::vector<config::Receipt>())
        if (const auto item = Items().find(line.id); item != Items().end())
            ingredients.push_back({item->second, line.count});
    return ingredients;
}

// All assets for which a condition holds; and the first of them.
template<class T, class F> static std::vector<const T*> Those(const ItemsDatabase::Assets<T>& assets, F isWanted)
{
    std::vector<const T*> wanted;
    for (const auto& [id, asset] : assets)
        if (isWanted(*asset))
            wanted.push_back(asset);
    return wanted;
}
template<class T, class F> static const T* First(const ItemsDatabase::Assets<T>& assets, F isWanted)
{
    for (const auto& [id, asset] : assets)
        if (isWanted(*asset))
            return asset;
    return nullptr;
}

// Recipes of items without a type pass every filter.
static bool Passes(const BlueprintAsset& blueprint, config::ElementTypes filter) { return (int(blueprint.GetItemType()) & ~int(filter)) == 0; }

std::vector<const CraftBlueprintAsset*> ItemsDatabase::GetBlueprintList(config::CraftPlaceTypes benchType, config::ElementTypes filter) const
{
    return Order(Those(_craftBlueprints, [&](const CraftBlueprintAsset& blueprint) {
        // The type check works on bits: type 4 passes filter 6, type 5 doesn't, because 6 lacks
        // its lowest bit.
        return blueprint.GetCraftPlace() == benchType && blueprint.IsShow() && Passes(blueprint, filter);
    }));
}
std::vector<const CraftBlueprintAsset*> ItemsDatabase::GetBlueprintList(config::ElementTypes filter) const
{
    return Order(Those(_craftBlueprints, [&](const CraftBlueprintAsset& blueprint) {
        return blueprint.GetBlueprintType() != config::BlueprintTypes::None && blueprint.IsShow() && Passes(blueprint, filter);
    }));
}
std::vector<const BuildBlueprintAsset*> ItemsDatabase::GetBuildBlueprintList(config::FilterTypes filter) const
{
    // An exact match, unlike the bit test for craft recipes.
    return Order(Those(_buildBlueprints, [&](const BuildBlueprintAsset& blueprint) { return blueprint.GetFilterType() == filter; }));
}

const BuildBlueprintAsset* ItemsDatabase::GetReceipt(const BuildingAsset& building) const
{
    // Recipes are made with the assets from _buildings, so the address is enough to identify the
    // building.
    return First(_buildBlueprints, [&](const BuildBlueprintAsset& blueprint) { return &blueprint.GetBuilding() == &building; });
}
const CraftBlueprintAsset* ItemsDatabase::GetReceipt(const ItemAsset& item) const
{
    return First(_craftBlueprints, [&](const CraftBlueprintAsset& blueprint) { return blueprint.GetId() == item.GetId(); });
}
const BuildBlueprintAsset* ItemsDatabase::GetBlueprintNextTier(const BuildBlueprintAsset* blueprint) const
{
    constexpr int HighestTier = 5;
    // Tier 0 and the highest tier have no successor: from tier 2 the search is for tier 3, from
    // tier 5 there is none.
    if (!blueprint || blueprint->GetTier() == 0 || blueprint->GetTier() == HighestTier)
        return nullptr;
    const config::BaseConstructModel& now = *blueprint->GetBuilding().GetModel();
    const BuildingAsset* next = First(_buildings, [&](const BuildingAsset& building) {
        return building.GetModel()->constructionType == now.constructionType && building.Tier() == now.tier + 1;
    });
    // Null as well when the next building exists but has no recipe.
    return next ? GetReceipt(*next) : nullptr;
}
const BuildBlueprintAsset* ItemsDatabase::GetBlueprintBroken(int tier) const
{
    return First(_buildBlueprints, [&](const BuildBlueprintAsset& blueprint) {
        return blueprint.GetPlaceType() == config::BuildPlaceTypes::BrokenWall && blueprint.GetTier() == tier;
    });
}

}
