/*
 * Passes renderers on to the thing's batching object and does nothing when it has none, so derived
 * behaviours can call these without asking first.
 */
#include "game/interaction/InteractionBehaviour.h"
#include "engine/picture/MeshRenderer.h"
#include "game/core/pools/BatchablePool.h"

namespace interaction {

COMPONENT(InteractionBehaviour, _batchablePoolObject)

void InteractionBehaviour::SetRenderersExclusive(const Renderers& renderers) const
{
    if (_batchablePoolObject)
        _batchablePoolObject->ExcludeRenderers(renderers);
}
void InteractionBehaviour::SetRenderersInclusive(const Renderers& renderers) const
{
    if (_batchablePoolObject)
        _batchablePoolObject->IncludeRenderers(renderers);
}

}
