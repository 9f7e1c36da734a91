#pragma once
#include "game/core/pools/PoolableObject.h"

namespace places {

class PoolObjectParent;

// Hears of what a placer beside it has placed.
struct IPlacePrefabListener
{
    virtual ~IPlacePrefabListener() = default;
    virtual void OnPrefabPlaced(SceneObject& placedObject) = 0;
};

struct PrefabPlacerConfig
{
    Ref<core::PoolableObject> Prefab;
    int Weight = 1;
};

// Puts one of some things where it stands, the heavier the more often, when its place is new. What is kept then comes back by itself.
class PrefabPlacer : public Component
{
protected:
    virtual void Place();
    virtual Vector3 GetPosition() const { return Object().Position(); }

    float _spawnChance = 1;
    std::vector<PrefabPlacerConfig> _config;
    bool _randomRotation = false, _withTerrainTest = false;
    bool _needKeep = false;                              // it is saved with its place
    bool _recreatable = false;                           // it comes at each visit
    Ref<PoolObjectParent> _parent;                       // shows and hides it with others
    std::vector<Ref<IPlacePrefabListener>> _listeners;
    std::vector<std::string> _watchdogClientParams;      // what it is made with

private:
    void Started() override;
    Ref<SceneObject> PlaceThere(const core::PoolableObject& prefab, Vector3 position, Quaternion rotation);
};

// Somewhere on the floor of a rectangle.
class PrefabPlacerArea : public PrefabPlacer
{
    static constexpr int StopCount = 10;
    Vector3 GetPosition() const override;
    Vector2 extents{1, 1};                               // half its size, along the object's x and z
};

}
