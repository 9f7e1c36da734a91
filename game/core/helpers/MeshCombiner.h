// Stands ready: nothing in the game uses it yet.
#pragma once
#include "game/Game.h"

namespace core {

// Makes a few meshes of all that lie below it when it comes: for what has many parts that never move. Their objects go.
class MeshCombiner : public Component
{
public:
    static constexpr const char* MESH_GAME_OBJECT_NAME = "CombinedMesh";
    static constexpr size_t MAX_VERTEX = 65533;          // of one mesh, unless a single part has more

private:
    void Created() override;
};

}
