#pragma once
#include "game/world/StageManager.h"
#include <map>

namespace engine { class Mesh; class MeshRenderer; }

namespace actors {

// Other looks for the creatures of a place, by their names.
class EnemySkinChanger : public world::StageManagerComponentBase
{
public:
    // Any of them; empty when that creature keeps its own.
    std::shared_ptr<Mesh> GetSkin(const std::string& enemyId, const MeshRenderer& renderer) const;

private:
    std::map<std::string, std::vector<std::shared_ptr<Mesh>>> _skinnedMeshMap, _meshMap;    // for bodies that move, and for stiff ones
};

}
