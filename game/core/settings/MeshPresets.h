#pragma once
#include "game/Game.h"

namespace core {

enum class PlayerGender;

class MeshPresets : public Asset
{
public:
    const std::vector<std::string>& GetPlayerBaseMeshArray(PlayerGender gender) const;
    // The mesh of another raider's body. The same name always gives the same one.
    const std::string& GetSurvivorMesh(PlayerGender gender, const std::string& name) const;
    // Whether all scenery shows DebugMesh, to measure what scenery costs.
    bool UseDebugMesh() const { return _useDebugMesh; }
    const std::string& DebugMesh() const { return _debugMesh; }

    std::vector<std::string> playerFemaleBaseMeshes, playerMaleBaseMeshes; // names of meshes
    std::vector<std::string> survivorFemaleMeshes, survivorMaleMeshes;
    bool _useDebugMesh = false;
    std::string _debugMesh;
};

}
