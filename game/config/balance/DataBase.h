#pragma once
#include "engine/base/OrderedMap.h"
#include "game/config/balance/Blueprint.h"
#include "game/config/balance/Collectable.h"
#include "game/config/balance/Construction.h"
#include "game/config/balance/ElementList.h"
#include "game/config/balance/Enemy.h"
#include "game/config/balance/Influence.h"
#include "game/config/balance/Item.h"
#include "game/config/balance/Perk.h"
#include <memory>

namespace config {

// All elements of the game's data, in a list for each member of the document. Everything else in the game refers to these objects.
class DataBase
{
public:
    ElementList<AmmoModel> Ammos;
    ElementList<WeaponModel> Weapons;
    ElementList<ArmorModel> Armors;
    ElementList<BackpackModel> Backpacks;
    ElementList<BuildingModel> Buildings;
    ElementList<EnemyModel> Enemies;
    ElementList<FoodModel> Foods;
    ElementList<FurnitureModel> Furnitures;
    ElementList<BaseConstructionModel> Machines;
    ElementList<ResourceModel> Resources;
    ElementList<SpawnModel> Spawns;
    ElementList<ToolModel> Tools;
    ElementList<TransmuteModel> Transmute;
    ElementList<TrapModel> Traps;
    ElementList<LevelModel> Levels;
    ElementList<LocationSpawnModel> LocationSpawns;
    ElementList<SpecialModel> Special;
    ElementList<InfluenceModel> Influences;
    ElementList<CollectableModel> Collectables;
    ElementList<PerquisiteModel> Perquisites;
    ElementList<PerquisiteFilterModel> PerquisiteFilterList;
    ElementList<ReceiptModel> Receipts;
    ElementList<CraftBlueprintModel> CraftBlueprints;
    ElementList<BuildBlueprintModel> BuildBlueprints;

    // ---- made from the lists
    ElementList<SpawnConfigModel> SpawnConfigs;
    std::vector<const BaseConstructModel*> Constructions;

    DataBase();
    ~DataBase();
    DataBase(const DataBase&) = delete;                 // its elements refer to each other
    DataBase& operator=(const DataBase&) = delete;

    // Registers the elements by their ids. Of several with one id the last list counts: the tool, and not the weapon with its id.
    void Initialise();
    // Links the elements to each other, and joins the waves of each night.
    void CreateAssets();

    // All registered items, by id.
    const OrderedMap<int, const BaseItemModel*>& Items() const { return _items; }
    // Any registered element; empty when there is none.
    const BaseElementModel* GetElement(int id) const;
    // Of several with one id, a building comes first, then a machine, then furniture. Stands ready: nothing in the game uses it yet.
    const BaseConstructModel* GetConstructionModelById(int id) const;

private:
    void AssociateSpawns();
    void GroupSpawns();

    OrderedMap<int, const BaseElementModel*> _elements;
    OrderedMap<int, const BaseItemModel*> _items;
    std::unordered_map<int, const BaseConstructModel*> constructionsById;
};

// Calls f(name, list) for each list, in the order of the document.
template<class Data, class F> void ForLists(Data& data, F f)
{
#define LIST(name) f(std::string_view(#name), data.name);
    LIST(Ammos) LIST(Weapons) LIST(Armors) LIST(Backpacks) LIST(Buildings) LIST(Enemies) LIST(Foods) LIST(Furnitures) LIST(Machines) LIST(Resources)
    LIST(Spawns) LIST(Tools) LIST(Transmute) LIST(Traps) LIST(Levels) LIST(LocationSpawns) LIST(Special) LIST(Influences) LIST(Collectables)
    LIST(Perquisites) LIST(PerquisiteFilterList) LIST(Receipts) LIST(CraftBlueprints) LIST(BuildBlueprints)
#undef LIST
}

// Reads a document. Broken elements are logged and left out. Empty, and logged, when the game can't run with the rest.
std::shared_ptr<DataBase> ReadDataBase(std::string_view text);

}
