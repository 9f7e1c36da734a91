#pragma once
#include "game/Game.h"

namespace player { enum class PlayerGender; }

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

}
