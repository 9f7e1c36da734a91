#include "game/actors/creatures/Corpses.h"
#include "engine/base/Random.h"
#include "engine/picture/MeshRenderer.h"
#include "game/core/pools/PoolableObject.h"

namespace actors {

COMPONENT(CorpCollider, corpObject)
COMPONENT(EnemyCorp, _meshFilter, _poses)

void EnemyCorp::Enabled()
{
    static Random random(1);                             // its own: places grow out of the shared one
    if (std::ranges::find(_poses, _meshFilter->GetMesh()) != _poses.end())
        _meshFilter->SetMesh(_poses[size_t(random.Range(0, int(_poses.size())))]);
}

}
