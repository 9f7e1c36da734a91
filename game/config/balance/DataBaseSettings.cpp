/*
 * Completes the game's data on first use and then hands out the same object. Build takes what
 * RemoteConfig has read, registers and links it, and only then adds worn meshes, pictures,
 * templates and the contents of boxes. This order matters, since a blueprint finds its picture
 * through the item that linking gave it.
 */
#include "game/config/balance/DataBaseSettings.h"
#include "game/config/balance/AssetUtils.h"
#include "game/config/remote/RemoteConfig.h"
#include "game/core/Dependency.h"
#include "game/shop/ShopCellSettings.h"

namespace config {

ASSET(MeshConfig, Meshes)
ASSET(DataBaseSettings, femaleMeshConfig, maleMeshConfig, prefabs, lootboxes, buildAtlas, itemAtlas, debufAtlas, prequisiteAtlas)

DataBase& DataBaseSettings::dataBase()
{
    // If there is no data, Build throws and _data stays empty, so the next call tries again.
    if (!_data)
        Build();
    return *_data;
}

void DataBaseSettings::Build()
{
    // The object is shared with the remote configuration, not copied, so the changes below show
    // there too.
    _data = The<RemoteConfig>().Balance.Get()->DataBase;
    if (!_data)
        throw std::runtime_error("the game's own data can't be used");
    DataBase& data = *_data;
    data.Initialise();
    data.CreateAssets();

    auto meshes = [](const Ref<MeshConfig>& config) {
        std::unordered_map<int, std::string> byArmor;
        // Without a config the map is empty, and armour keeps the mesh names it has. If an id is
        // repeated, emplace keeps its first mesh.
        if (config)
            for (const MeshReference& reference : config->Meshes)
                byArmor.emplace(reference.ID, reference.Mesh);
        return byArmor;
    };
    auto female = meshes(femaleMeshConfig), male = meshes(maleMeshConfig);
    for (ArmorModel& armor : data.Armors)
    {
        if (auto mesh = female.find(armor.id); mesh != female.end())
            armor.femaleMesh = mesh->second;
        if (auto mesh = male.find(armor.id); mesh != male.end())
            armor.maleMesh = mesh->second;
    }

    auto illustrate = [](const std::string& folder, auto&... lists) {
        SpriteAtlas sprites(folder);
        (AssetUtils::AssociateIcons(lists, sprites), ...);
    };
    // Craft blueprints are among the items and build blueprints among the buildings, because a
    // blueprint shows the picture of what it makes.
    illustrate(itemAtlas, data.Ammos, data.Armors, data.Backpacks, data.CraftBlueprints, data.Foods, data.Resources, data.Tools, data.Transmute, data.Traps,
               data.Weapons, data.Special);
    illustrate(buildAtlas, data.BuildBlueprints, data.Furnitures, data.Machines, data.Buildings);
    illustrate(debufAtlas, data.Influences);
    illustrate(prequisiteAtlas, data.Perquisites);

    TemplateSet templates(prefabs);
    auto furnish = [&](auto&... lists) { (AssetUtils::AssociatePrefabs(lists, templates), ...); };
    furnish(data.Ammos, data.Armors, data.Backpacks, data.CraftBlueprints, data.BuildBlueprints, data.Foods, data.Enemies, data.Resources, data.Tools,
            data.Transmute, data.Traps, data.Weapons, data.Special, data.Furnitures, data.Machines, data.Buildings, data.Influences);
    // A box finds its contents by prefabId, not by id.
    for (SpecialModel& special : data.Special)
        if (special.specialType == SpecialTypes::Lootbox && lootboxes)
            special.lootbox = lootboxes->GetLootbox(special.prefabId);
}

}
