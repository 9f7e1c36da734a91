#pragma once
#include "engine/base/OrderedMap.h"
#include "game/config/balance/ElementList.h"
#include "game/core/Dependency.h"
#include "game/core/IInitializable.h"
#include "game/core/MBSingleton.h"
#include "game/player/items/BlueprintAsset.h"

namespace config { class DataBase; class DataBaseSettings; class InfluenceModel; class LevelModel; }

namespace player {

// All items, buildings and recipes, made from the game's data.
//     const ItemAsset* axe = The<ItemsDatabase>().Items().at(30010);
class ItemsDatabase : public core::MBSingleton<ItemsDatabase>, public core::IInitializable
{
public:
    // By id, in the order of the data. at() throws std::out_of_range for an unknown id: use contains() for ids that come from elsewhere.
    template<class T> using Assets = OrderedMap<int, const T*>;

    void Initialize(Handler<> onInitialize) override;

    const config::DataBase& Source() const;
    // Can be used at any time, also before the service has started.
    const Assets<ItemAsset>& Items();
    // The item of that id; the empty item when the game's data lacks it.
    const ItemAsset& ItemOf(int id);
    const Assets<BuildingAsset>& Buildings() const { return _buildings; }
    const Assets<CraftBlueprintAsset>& BlueprintItems() const { return _craftBlueprints; }
    const Assets<BuildBlueprintAsset>& BlueprintBuildings() const { return _buildBlueprints; }

    const config::ElementList<config::LevelModel>& GetLevels() const;
    // Empty when there is no such level.
    const config::LevelModel* GetLevel(int level) const;
    // Empty when there is no such influence.
    const config::InfluenceModel* GetInfluenceModel(int id) const;

    // ---- recipes; functions for a single one return an empty pointer when there is none
    std::vector<Ingredient> GetIngredientAmount(const BlueprintAsset& blueprint) { return GetIngredientAmount(*blueprint.GetModel()); }
    std::vector<Ingredient> GetIngredientAmount(const config::BaseBlueprintModel& model) { return IngredientsOf(model.receipt); }
    // Leaves out what is no item. Without a recipe the list is empty.
    std::vector<Ingredient> IngredientsOf(const config::ReceiptModel* receipt);
    // Recipes for a bench, of these types only.
    std::vector<const CraftBlueprintAsset*> GetBlueprintList(config::CraftPlaceTypes benchType, config::ElementTypes filter) const;
    // Recipes for any bench.
    std::vector<const CraftBlueprintAsset*> GetBlueprintList(config::ElementTypes filter) const;
    std::vector<const BuildBlueprintAsset*> GetBuildBlueprintList(config::FilterTypes filter) const;
    const BuildBlueprintAsset* GetReceipt(const BuildingAsset& building) const;
    // The recipe that has the item's id.
    const CraftBlueprintAsset* GetReceipt(const ItemAsset& item) const;
    // The recipe of the same construction in the next tier.
    const BuildBlueprintAsset* GetBlueprintNextTier(const BuildBlueprintAsset* blueprint) const;
    // The recipe of a broken wall. Stands ready: nothing in the game uses it yet.
    const BuildBlueprintAsset* GetBlueprintBroken(int tier) const;

    // Sorts by level, then by sorting order, then by id.
    template<class T> static std::vector<const T*> Order(std::vector<const T*> sequence)
    {
        auto place = [](const T* asset) { return std::tuple(asset->GetLevel(), asset->GetSort(), asset->GetModel()->id); };
        std::stable_sort(sequence.begin(), sequence.end(), [&](const T* a, const T* b) { return place(a) < place(b); });
        return sequence;
    }

private:
    template<class Made, class T, class Model, class... Target>
    void Make(Assets<T>& to, const config::ElementList<Model>& models, const Assets<Target>&... targets);

    Ref<config::DataBaseSettings> source;
    std::vector<std::unique_ptr<ItemAsset>> made;       // all assets
    Assets<ItemAsset> _items;
    Assets<BuildingAsset> _buildings;
    Assets<CraftBlueprintAsset> _craftBlueprints;
    Assets<BuildBlueprintAsset> _buildBlueprints;
};

}
