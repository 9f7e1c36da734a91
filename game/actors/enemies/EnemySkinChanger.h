#pragma once
#include "game/world/StageManager.h"
#include <map>

namespace engine { class Mesh; class MeshRenderer; }

namespace actors {

// On a place's stage manager: other looks for its creatures, by their names. Stands ready: no content has one yet.
class EnemySkinChanger : public world::StageManagerComponentBase
{
public:
    // One of the looks for that creature, by chance; empty when it keeps its own.
    std::shared_ptr<Mesh> GetSkin(const std::string& enemyId, const MeshRenderer& renderer) const;

private:
    std::map<std::string, std::vector<std::shared_ptr<Mesh>>> _skinnedMeshMap, _meshMap;    // for renderers with a skeleton, and for those without
};

}
