#pragma once
#include "game/Game.h"

namespace player { enum class ItemRarity; enum class PlayerGender; }

namespace core {

class MeshPresets : public Asset
{
public:
    const std::vector<std::string>& GetPlayerBaseMeshArray(player::PlayerGender gender) const;
    // All scenery shows this mesh, to see what it costs.
    bool UseDebugMesh() const { return _useDebugMesh; }
    const std::string& DebugMesh() const { return _debugMesh; }

    std::vector<std::string> playerFemaleBaseMeshes, playerMaleBaseMeshes; // names of meshes
    bool _useDebugMesh = false;
    std::string _debugMesh;
};

class StringPresets : public Asset
{
public:
    // The key of its name.
    const std::string& GetRarity(player::ItemRarity rarity) const;

    std::string regularKey, rareKey, epicKey, legendaryKey;
};

}
