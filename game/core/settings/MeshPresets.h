#pragma once
#include "game/Game.h"

namespace core {

enum class PlayerGender;

class MeshPresets : public Asset
{
public:
    const std::vector<std::string>& GetPlayerBaseMeshArray(PlayerGender gender) const;
    // The body of one of the others. The same name always has the same.
    const std::string& GetSurvivorMesh(PlayerGender gender, const std::string& name) const;
    // All scenery shows this mesh, to see what it costs.
    bool UseDebugMesh() const { return _useDebugMesh; }
    const std::string& DebugMesh() const { return _debugMesh; }

    std::vector<std::string> playerFemaleBaseMeshes, playerMaleBaseMeshes; // names of meshes
    std::vector<std::string> survivorFemaleMeshes, survivorMaleMeshes;
    bool _useDebugMesh = false;
    std::string _debugMesh;
};

}
