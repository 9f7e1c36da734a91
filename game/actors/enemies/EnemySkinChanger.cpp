/*
 * Looks a creature's name up in one of two tables, chosen by whether its renderer has a skeleton,
 * and draws one of the meshes listed there.
 */
#include "game/actors/enemies/EnemySkinChanger.h"
#include "engine/base/Random.h"
#include "engine/picture/SkinnedRenderer.h"
#include "game/core/tools/Tools.h"

namespace actors {

COMPONENT(EnemySkinChanger, _skinnedMeshMap, _meshMap)

std::shared_ptr<Mesh> EnemySkinChanger::GetSkin(const std::string& enemyId, const MeshRenderer& renderer) const
{
    static Random random(1);                             // not SharedRandom, from which places are generated
    const auto& skins = dynamic_cast<const SkinnedRenderer*>(&renderer) ? _skinnedMeshMap : _meshMap;
    auto found = skins.find(enemyId);
    // An empty list counts as no entry, so nothing is drawn from it.
    return found == skins.end() || found->second.empty() ? nullptr : core::Tools::GetRandomElement(found->second, random);
}

}
