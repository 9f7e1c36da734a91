#pragma once
#include "engine/picture/MeshRenderer.h"
#include "game/core/pools/ObjectPoolBase.h"

// Things of one material and layer can be drawn as one mesh. CurrentGame::UseDynamicBatching switches it on; without it nothing here does anything.
namespace core {

class BatchablePoolObject;

// One such mesh. Its renderers are switched off while it draws them.
class Batch : public Component
{
public:
    static constexpr bool UpdatesLast = true;
    static constexpr int MAX_VERTEX = 32767;

    // For a renderer's material and layer.
    static Batch& CreateBatch(SceneObject& parent, const MeshRenderer& renderer);
    // False when it is of another layer, or there is no room left.
    bool AddRenderer(MeshRenderer& renderer, BatchablePoolObject& owner);
    // False when it isn't here. It is drawn by itself again.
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
    // The batch that has it from now on; none for a mesh that is too large for any.
    Ref<Batch> AddToCompatableBatch(MeshRenderer& renderer, BatchablePoolObject& owner);
    void RemoveRenderer(MeshRenderer& renderer);
    void UnbatchAll();

private:
    OrderedMap<std::shared_ptr<Material>, std::vector<Ref<Batch>>> _materialMap;
};

// Its renderers are in its pool's batches while it is out and active.
class BatchablePoolObject : public PoolableObject
{
public:
    // The mesh to draw in a batch in place of its own.
    virtual std::shared_ptr<Mesh> PrepareMeshForBatch(const std::shared_ptr<Mesh>& mesh) { return mesh; }
    virtual void Batch();
    virtual void Unbatch();

    // An exclusive renderer is drawn by itself.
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
    BatchablePool* BatchingPool() const;                 // none while nothing is batched

    std::vector<Ref<MeshRenderer>> _exclusiveRenderers;
    std::vector<Ref<MeshRenderer>> _renderers, _runtimeExclusiveRenderers;
    bool _isInited = false, _isBatched = false;
};

}
