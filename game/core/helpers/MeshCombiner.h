// Stands ready: nothing in the game uses it yet.
#pragma once
#include "game/Game.h"

namespace core {

// Joins all meshes below its object into a few when it is created, and destroys their objects. For scenery with many parts that never move.
class MeshCombiner : public Component
{
public:
    static constexpr const char* MESH_GAME_OBJECT_NAME = "CombinedMesh";
    static constexpr size_t MAX_VERTEX = 65533;          // the most vertices of one mesh, unless a single part has more

private:
    void Created() override;
};

}
