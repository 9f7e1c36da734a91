/*
 * Draws pooled objects together by merging their meshes. An object taken from the pool hands its
 * renderers to the BatchablePool, which looks for a Batch of the same material with the same layer
 * and enough room, or creates one. Adding and removing only mark the batch as dirty; its
 * LateUpdate then builds the mesh once for all changes of the frame. A renderer is switched off
 * when it has been merged, and on again when it leaves the batch.
 */
#include "game/core/pools/BatchablePool.h"
#include "engine/base/Text.h"
#include "game/core/CurrentGame.h"

namespace core {

COMPONENT(Batch)
COMPONENT(BatchablePool)
COMPONENT(BatchablePoolObject, _exclusiveRenderers)

static int VertexCount(const MeshRenderer& renderer) { return renderer.GetMesh() ? int(renderer.GetMesh()->vertices.size()) : 0; }

// ---- Batch
Batch& Batch::CreateBatch(SceneObject& parent, const MeshRenderer& renderer)
{
    std::shared_ptr<Material> material = renderer.GetMaterial();
    int layer = renderer.Object().Layer();
    SceneObject& object = Create(Format("Batch_{0}_L{1}", material ? material->name : "", layer));
    object.SetParent(&parent);
    object.SetLayer(layer);
    Batch& batch = object.Add<Batch>();
    batch._renderer = object.Add<MeshRenderer>();
    batch._renderer->SetMaterial(material);
    return batch;
}
std::vector<Batch::Collected>::iterator Batch::Find(const MeshRenderer& renderer)
{
    return std::find_if(_collectedRenderers.begin(), _collectedRenderers.end(), [&](const Collected& one) { return one.renderer.Get() == &renderer; });
}
bool Batch::AddRenderer(MeshRenderer& renderer, BatchablePoolObject& owner)
{
    // Adding a renderer twice is harmless: it is neither listed nor counted again.
    if (Find(renderer) != _collectedRenderers.end())
        return true;
    int count = VertexCount(renderer);
    // A batch with 30000 vertices refuses a mesh of 3000, but takes one of 2767, which fills it
    // exactly.
    if (renderer.Object().Layer() != Object().Layer() || _vertexCount + count > MAX_VERTEX)
        return false;
    // The count is kept with the entry, so that removal subtracts the same number even if the
    // renderer has another mesh by then.
    _collectedRenderers.push_back({renderer, owner, count});
    _vertexCount += count;
    // Marks the batch and returns true in one step. The renderer goes on drawing itself until
    // RuntimeCombine has merged it.
    return _isDirty = true;
}
bool Batch::RemoveRenderer(MeshRenderer& renderer)
{
    auto found = Find(renderer);
    if (found == _collectedRenderers.end())
        return false;
    _vertexCount -= found->vertexCount;
    _collectedRenderers.erase(found);
    renderer.SetEnabled(true);
    return _isDirty = true;
}
void Batch::RemoveAllRenderers()
{
    // Walks over a copy, because RemoveRenderer erases from the list itself.
    for (const Collected& one : std::vector(_collectedRenderers))
        if (one.renderer)
            RemoveRenderer(*one.renderer);
}
// Builds the whole mesh anew from the renderers that still exist and are active. The others are
// left out, but stay in the list.
void Batch::RuntimeCombine()
{
    auto combined = std::make_shared<Mesh>();
    for (const Collected& one : _collectedRenderers)
        if (one.renderer && one.owner && one.renderer.Object().IsActive())
        {
            // The vertices are fixed at their places in the world. A renderer that moves later
            // stays where it was in the mesh until the next rebuild, and the batch's own object
            // must not be moved, turned or scaled.
            combined->Append(*one.owner->PrepareMeshForBatch(one.renderer->GetMesh()), one.renderer.Object().WorldMatrix());
            one.renderer->SetEnabled(false);
        }
    combined->RecalculateBounds();
    _renderer->SetMesh(combined);
    _isDirty = false;
}

// ---- BatchablePool
Ref<Batch> BatchablePool::AddToCompatableBatch(MeshRenderer& renderer, BatchablePoolObject& owner)
{
    // Even an empty batch would refuse such a mesh, so none is created for it.
    if (VertexCount(renderer) > Batch::MAX_VERTEX)
        return nullptr;
    std::vector<Ref<Batch>>& batches = _materialMap[renderer.GetMaterial()];
    // The first batch that accepts the renderer gets it. Batches for other layers are in the same
    // list and refuse it themselves.
    for (const Ref<Batch>& batch : batches)
        if (batch->AddRenderer(renderer, owner))
            return batch;
    batches.push_back(Batch::CreateBatch(Object(), renderer));
    // Can't be refused: the batch is empty, has the renderer's layer, and the size was checked
    // above.
    batches.back()->AddRenderer(renderer, owner);
    return batches.back();
}
void BatchablePool::RemoveRenderer(MeshRenderer& renderer)
{
    // Looks under the material that the renderer has now. Its material must therefore not change
    // while it is in a batch, or it won't be found.
    auto batches = _materialMap.find(renderer.GetMaterial());
    if (batches == _materialMap.end())
        return;
    for (const Ref<Batch>& batch : batches->second)
        if (batch && batch->RemoveRenderer(renderer))
            return;
}
void BatchablePool::UnbatchAll()
{
    for (auto& [material, batches] : _materialMap)
        for (const Ref<Batch>& batch : batches)
            batch->RemoveAllRenderers();
}

// ---- BatchablePoolObject
BatchablePool* BatchablePoolObject::BatchingPool() const
{
    // The check for quitting stands before Game(), which isn't called any more by then.
    bool isBatching = Pool() && !CurrentGame::IsApplicationQuitting() && Game().UseDynamicBatching();
    // Also gives none when the object belongs to a pool of another kind.
    return isBatching ? dynamic_cast<BatchablePool*>(Pool().Get()) : nullptr;
}
void BatchablePoolObject::Init(const IPoolIdentifier& newId)
{
    PoolableObject::Init(newId);
    // Without batches _isInited stays false, so Enabled doesn't try to batch either.
    if (!BatchingPool())
        return;
    // Works on a copy, so that excluding and including renderers at run time leaves the configured
    // list as it was.
    _runtimeExclusiveRenderers = _exclusiveRenderers;
    // Collected only here; renderers that are added below the object later aren't batched by
    // Batch.
    _renderers = Object().GetAllInChildren<MeshRenderer>();
    _isInited = true;
}
void BatchablePoolObject::OnPop()
{
    // Enabled may call Batch for the same object, too. _isBatched lets only the first call
    // through.
    Batch();
    PoolableObject::OnPop();
}
void BatchablePoolObject::OnPush()
{
    Unbatch();
    PoolableObject::OnPush();
}
void BatchablePoolObject::Batch()
{
    BatchablePool* pool = _isBatched ? nullptr : BatchingPool();
    if (!pool)
        return;
    for (const Ref<MeshRenderer>& renderer : _renderers)
        if (renderer && !IsRendererExclusive(*renderer))
            pool->AddToCompatableBatch(*renderer, *this);
    _isBatched = true;
}
void BatchablePoolObject::Unbatch()
{
    // While the game quits BatchingPool gives none, so batches that may already be destroyed
    // aren't touched.
    BatchablePool* pool = _isBatched ? BatchingPool() : nullptr;
    if (!pool)
        return;
    // Exclusive renderers are passed as well; the pool ignores those that it doesn't find in a
    // batch.
    for (const Ref<MeshRenderer>& renderer : _renderers)
        if (renderer)
            pool->RemoveRenderer(*renderer);
    _isBatched = false;
}
bool BatchablePoolObject::IsRendererExclusive(const MeshRenderer& renderer) const
{
    return std::any_of(_runtimeExclusiveRenderers.begin(), _runtimeExclusiveRenderers.end(), [&](const Ref<MeshRenderer>& one) { return one.Get() == &renderer; });
}
void BatchablePoolObject::ExcludeRenderer(MeshRenderer& renderer)
{
    if (BatchablePool* pool = BatchingPool())
    {
        pool->RemoveRenderer(renderer);
        // Remembered, so that Batch leaves the renderer out the next time the object is taken from
        // the pool.
        _runtimeExclusiveRenderers.push_back(renderer);
    }
}
void BatchablePoolObject::IncludeRenderer(MeshRenderer& renderer)
{
    BatchablePool* pool = BatchingPool();
    // Only a renderer that was really excluded goes back. The erasing removes all its entries, so
    // one call is enough even after it was excluded twice.
    if (pool && std::erase(_runtimeExclusiveRenderers, Ref<MeshRenderer>(renderer)))
        pool->AddToCompatableBatch(renderer, *this);
}

}
