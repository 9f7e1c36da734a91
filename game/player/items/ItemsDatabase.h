#pragma once
#include "engine/base/OrderedMap.h"
#include "game/config/balance/ElementList.h"
#include "game/core/Dependency.h"
#include "game/core/IInitializable.h"
#include "game/core/MBSingleton.h"
#include "game/player/items/BlueprintAsset.h"

namespace config { class DataBase; class DataBaseSettings; class InfluenceModel; class LevelModel; }

namespace player {

// The catalogue of everything that can be held, built and made, from the game's data.
//     const ItemAsset* axe = The<ItemsDatabase>().Items().at(30010);
class ItemsDatabase : public core::MBSingleton<ItemsDatabase>, public core::IInitializable
{
public:
    // By id, in the order of the data. What isn't there throws std::out_of_range: ask contains() about ids from outside.
    template<class T> using Assets = OrderedMap<int, const T*>;

    void Initialize(Handler<> onInitialize) override;

    const config::DataBase& Source() const;
    // There from the first request on, also before the service has started.
    const Assets<ItemAsset>& Items();
    // One of them; what the game's data lacks is nothing.
    const ItemAsset& ItemOf(int id);
    const Assets<BuildingAsset>& Buildings() const { return _buildings; }
    const Assets<CraftBlueprintAsset>& BlueprintItems() const { return _craftBlueprints; }
    const Assets<BuildBlueprintAsset>& BlueprintBuildings() const { return _buildBlueprints; }

    const config::ElementList<config::LevelModel>& GetLevels() const;
    // Empty when there is no such level.
    const config::LevelModel* GetLevel(int level) const;
    // Empty when there is none of that id.
    const config::InfluenceModel* GetInfluenceModel(int id) const;

    // ---- recipes; those that are looked for are empty when there is none
    std::vector<Ingredient> GetIngredientAmount(const BlueprintAsset& blueprint) { return GetIngredientAmount(*blueprint.GetModel()); }
    std::vector<Ingredient> GetIngredientAmount(const config::BaseBlueprintModel& model) { return IngredientsOf(model.receipt); }
    // None for none. What can't be held is left out.
    std::vector<Ingredient> IngredientsOf(const config::ReceiptModel* receipt);
    // What can be made at a bench, of these kinds only.
    std::vector<const CraftBlueprintAsset*> GetBlueprintList(config::CraftPlaceTypes benchType, config::ElementTypes filter) const;
    // Wherever it is made.
    std::vector<const CraftBlueprintAsset*> GetBlueprintList(config::ElementTypes filter) const;
    std::vector<const BuildBlueprintAsset*> GetBuildBlueprintList(config::FilterTypes filter) const;
    const BuildBlueprintAsset* GetReceipt(const BuildingAsset& building) const;
    // The one whose own id is the item's.
    const CraftBlueprintAsset* GetReceipt(const ItemAsset& item) const;
    // Of the same construction, one tier up.
    const BuildBlueprintAsset* GetBlueprintNextTier(const BuildBlueprintAsset* blueprint) const;
    // Of a broken wall.
    const BuildBlueprintAsset* GetBlueprintBroken(int tier) const;

    // By level, then by sort order, then by id.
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
