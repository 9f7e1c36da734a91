#pragma once
#include "game/core/pools/BatchablePool.h"

namespace world {

class HideGrassArea;

// Scenery that comes from a pool.
class EnviropmentObject : public core::BatchablePoolObject
{
public:
    // Metres round it that stay free of other scenery while a place grows.
    float Room() const { return _room; }
    void Init(const core::IPoolIdentifier& newId) override;
    void OnPush() override;

private:
    std::vector<Ref<SceneObject>> _toActivate;           // parts that are switched on during play; off again when the object goes back to its pool
    float _room = 0;
};

// Scenery that takes on a little of the ground's colour where it is drawn as one mesh with others. Stands ready: nothing in the game uses it yet.
class EnviropmentGrass : public EnviropmentObject
{
public:
    Color TerrainColor() const { return _terrainColor; }
    void Init(const core::IPoolIdentifier& newId) override;
    void OnPush() override;
    std::shared_ptr<Mesh> PrepareMeshForBatch(const std::shared_ptr<Mesh>& mesh) override;

private:
    Color _terrainColor{0, 0, 0, 0};
    std::shared_ptr<Mesh> _sharedMesh;
};

// Scenery that hides the grass under it. The grass stays hidden when the object has gone.
class EnviropmentShack : public EnviropmentObject
{
public:
    void OnPop() override;

private:
    std::vector<Ref<HideGrassArea>> _hideGrassArea;
};

}
