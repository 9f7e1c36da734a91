/*
 * Turns the lists of elements into linked data in two steps. Initialise must come first: it
 * registers elements by id and clears earlier results, so it can run again. CreateAssets then
 * indexes the registered elements, joins and groups the waves, and lets the lists look up what
 * their ids refer to. The maps and Constructions hold plain pointers into the lists, so an element
 * must not be removed while they are in use.
 */
#include "game/config/balance/DataBase.h"
#include "game/config/balance/AssetUtils.h"
#include <map>
#include <set>
#include <tuple>

namespace config {

using namespace AssetUtils;

DataBase::DataBase() = default;
DataBase::~DataBase() = default;

void DataBase::Initialise()
{
    _elements.clear();
    _items.clear();
    auto add = [this](const auto&... lists) { (AddToDictionary(lists, _elements), ...); };
    // Tools must stay behind Weapons, as the later list wins a shared id. Spawns, LocationSpawns
    // and Levels aren't registered, so GetElement never gives one of them.
    add(Ammos, Armors, Resources, Foods, Traps, Weapons, Tools, Backpacks, Transmute, Buildings, Furnitures, Machines, Special, Influences, Enemies,
        Receipts, Collectables, CraftBlueprints, BuildBlueprints, PerquisiteFilterList, Perquisites);
    for (auto& [id, element] : _elements)
        if (auto item = dynamic_cast<const BaseItemModel*>(element))
            _items[id] = item;

    Constructions.clear();
    constructionsById.clear();
    auto build = [this](const auto& list) {
        for (const BaseConstructModel& model : list)
        {
            Constructions.push_back(&model);
            constructionsById.emplace(model.id, &model);
        }
    };
    build(Buildings);
    build(Machines);
    build(Furnitures);
}

void DataBase::CreateAssets()
{
    std::vector<const BaseElementModel*> registered;
    for (auto& [id, element] : _elements)
        registered.push_back(element);
    ElementIndex registry(registered), enemies{&Enemies};

    // Furniture seeks a backpack with its own id. In the registry the furniture itself has taken
    // that id, so the backpacks are passed directly.
    InitAsset(Furnitures, ElementIndex{&Backpacks});
    InitAsset(Perquisites, ElementIndex{&PerquisiteFilterList});
    InitAsset(Weapons, ElementIndex{&Ammos});
    InitAsset(Tools, ElementIndex{&Weapons, &Resources});
    InitAsset(Transmute, registry);
    // Joining comes before grouping, or the later parts would enter the sets as waves of their
    // own.
    AssociateSpawns();
    GroupSpawns();
    InitAsset(Spawns, enemies);
    InitAsset(LocationSpawns, enemies);
    InitAsset(Influences, registry);
    InitAsset(Receipts, registry);
    InitAsset(Collectables, registry);
    InitAsset(CraftBlueprints, registry);
    InitAsset(BuildBlueprints, registry);
}

// Joins the parts of each wave in its first one, and removes the others from the list.
void DataBase::AssociateSpawns()
{
    auto wave = [](const SpawnModel& spawn) { return std::tuple(spawn.spawnType, spawn.targetLevel, spawn.wave); };
    std::map<std::tuple<SpawnTypes, int, int>, std::vector<const SpawnModel*>> parts;
    for (const SpawnModel& spawn : Spawns)
        if (spawn.subWaveNumber > 1)
            parts[wave(spawn)].push_back(&spawn);
    // Of parts 1, 2 and 3 of a wave, part 1 takes over the other two. A wave with a single part
    // gets an empty list.
    for (SpawnModel& spawn : Spawns)
        if (spawn.subWaveNumber == 1)
            spawn.Associate(parts[wave(spawn)]);
    Spawns.RemoveIf([](const BaseElementModel& spawn) { return static_cast<const SpawnModel&>(spawn).subWaveNumber > 1; });
}

// Makes a set of all waves of one type and level. Of several sets with the same id and names only the first is kept.
void DataBase::GroupSpawns()
{
    OrderedMap<int64_t, std::vector<const SpawnModel*>> groups;
    // The type fills the upper 32 bits and the level the lower: type 2, level 3 gives 8589934595.
    // Without the unsigned cast a negative level would overwrite the type.
    for (const SpawnModel& spawn : Spawns)
        groups[int64_t(spawn.spawnType) << 32 | uint32_t(spawn.targetLevel)].push_back(&spawn);
    SpawnConfigs.clear();
    std::multimap<int, size_t> byId;
    for (auto& [key, waves] : groups)
    {
        auto set = std::make_unique<SpawnConfigModel>(std::move(waves));
        auto [from, to] = byId.equal_range(set->id);
        if (std::any_of(from, to, [&](auto& known) { return SpawnConfigs[known.second] == *set; }))
            continue;
        // The size before Add is the new set's index.
        byId.emplace(set->id, SpawnConfigs.size());
        SpawnConfigs.Add(std::move(set));
    }
}

const BaseElementModel* DataBase::GetElement(int id) const
{
    auto found = _elements.find(id);
    return found == _elements.end() ? nullptr : found->second;
}
const BaseConstructModel* DataBase::GetConstructionModelById(int id) const
{
    auto found = constructionsById.find(id);
    return found == constructionsById.end() ? nullptr : found->second;
}

}
