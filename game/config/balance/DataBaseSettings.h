#pragma once
#include "game/config/balance/DataBase.h"

namespace shop { class LootboxPresets; }

namespace config {

struct MeshReference { int ID = 0; std::string Mesh; };     // what the armour of that id looks like when it is worn

// Meshes of worn armour, for one sort of body.
class MeshConfig : public Asset
{
public:
    std::vector<MeshReference> Meshes;
};

// Gives the game's data its pictures, meshes and templates.
class DataBaseSettings : public Asset
{
public:
    // The linked and illustrated data; built when it is first asked for, and the same from then on.
    DataBase& dataBase();

private:
    Ref<MeshConfig> femaleMeshConfig, maleMeshConfig;
    std::vector<std::string> prefabs;                                  // the families of templates that they are
    Ref<shop::LootboxPresets> lootboxes;                                // what lies in the boxes of the data
    std::string buildAtlas, itemAtlas, debufAtlas, prequisiteAtlas;    // what the names of their pictures begin with
    std::shared_ptr<DataBase> _data;
    void Build();
};

}
