#pragma once
#include "game/config/balance/DataBase.h"

namespace shop { class LootboxPresets; }

namespace config {

struct MeshReference { int ID = 0; std::string Mesh; };     // what the armour of that id looks like when it is worn

// Meshes of worn armour, for women's or for men's bodies.
class MeshConfig : public Asset
{
public:
    std::vector<MeshReference> Meshes;
};

// Gives the game's data its pictures, meshes and templates.
class DataBaseSettings : public Asset
{
public:
    // The complete data. It is built when this is first called.
    DataBase& dataBase();

private:
    Ref<MeshConfig> femaleMeshConfig, maleMeshConfig;
    std::vector<std::string> prefabs;                                  // families of templates, see TemplateSet
    Ref<shop::LootboxPresets> lootboxes;                                // what lies in the boxes of the data
    std::string buildAtlas, itemAtlas, debufAtlas, prequisiteAtlas;    // the beginnings of the pictures' names
    std::shared_ptr<DataBase> _data;
    void Build();
};

}
