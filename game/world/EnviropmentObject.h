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
    std::vector<Ref<SceneObject>> _toActivate;           // parts that play switches on; they are off again when it goes back
    float _room = 0;
};

// Where it is drawn together with others, it takes on a little of the ground's colour.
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

// Nothing grows under it, also after it has gone.
class EnviropmentShack : public EnviropmentObject
{
public:
    void OnPop() override;

private:
    std::vector<Ref<HideGrassArea>> _hideGrassArea;
};

}
