#pragma once
#include "engine/picture/MeshRenderer.h"
#include "game/core/pools/ObjectPoolBase.h"

// Objects of one material and layer can be drawn as one mesh. That happens only when CurrentGame::UseDynamicBatching is on.
namespace core {

class BatchablePoolObject;

// Draws the renderers of many objects as one mesh. They are switched off meanwhile.
class Batch : public Component
{
public:
    static constexpr bool UpdatesLast = true;
    static constexpr int MAX_VERTEX = 32767;

    // Creates a batch for the material and layer of a renderer.
    static Batch& CreateBatch(SceneObject& parent, const MeshRenderer& renderer);
    // False when the renderer is on another layer, or the mesh would become too large.
    bool AddRenderer(MeshRenderer& renderer, BatchablePoolObject& owner);
    // False when the renderer isn't in this batch. Otherwise it is drawn by itself again.
    bool RemoveRenderer(MeshRenderer& renderer);
    void RemoveAllRenderers();

private:
    struct Collected { Ref<MeshRenderer> renderer; Ref<BatchablePoolObject> owner; int vertexCount; };
    void LateUpdate() override { if (_isDirty) RuntimeCombine(); }
    void RuntimeCombine();
    std::vector<Collected>::iterator Find(const MeshRenderer& renderer);

    Ref<MeshRenderer> _renderer;
    std::vector<Collected> _collectedRenderers;
    int _vertexCount = 0;
    bool _isDirty = false;
};

class BatchablePool : public ObjectPoolBase
{
public:
    // Returns the batch that draws the renderer from now on; none when its mesh is too large for any.
    Ref<Batch> AddToCompatableBatch(MeshRenderer& renderer, BatchablePoolObject& owner);
    void RemoveRenderer(MeshRenderer& renderer);
    void UnbatchAll();

private:
    OrderedMap<std::shared_ptr<Material>, std::vector<Ref<Batch>>> _materialMap;
};

// An object whose renderers are drawn in its pool's batches while it is out of the pool and active.
class BatchablePoolObject : public PoolableObject
{
public:
    // Returns the mesh to draw in a batch in place of the renderer's own.
    virtual std::shared_ptr<Mesh> PrepareMeshForBatch(const std::shared_ptr<Mesh>& mesh) { return mesh; }
    virtual void Batch();
    virtual void Unbatch();

    // Takes a renderer out of the batches, so that it is drawn by itself, and puts it back.
    void ExcludeRenderer(MeshRenderer& renderer);
    void IncludeRenderer(MeshRenderer& renderer);
    void ExcludeRenderers(const std::vector<Ref<MeshRenderer>>& renderers) { for (const Ref<MeshRenderer>& renderer : renderers) ExcludeRenderer(*renderer); }
    void IncludeRenderers(const std::vector<Ref<MeshRenderer>>& renderers) { for (const Ref<MeshRenderer>& renderer : renderers) IncludeRenderer(*renderer); }
    bool IsRendererExclusive(const MeshRenderer& renderer) const;

    void Init(const IPoolIdentifier& newId) override;
    void OnPop() override;
    void OnPush() override;

protected:
    void Enabled() override { if (_isInited) Batch(); }
    void Disabled() override { Unbatch(); }

private:
    BatchablePool* BatchingPool() const;                 // none while batches are off

    std::vector<Ref<MeshRenderer>> _exclusiveRenderers;
    std::vector<Ref<MeshRenderer>> _renderers, _runtimeExclusiveRenderers;
    bool _isInited = false, _isBatched = false;
};

}
