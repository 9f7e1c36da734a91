#pragma once
#include "game/core/pools/PoolableObject.h"

namespace places {

class PoolObjectParent;

// Is told what a PrefabPlacer has placed.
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

// Places one of several things, drawn by weight, where this object stands, when everything in the place is new. What is saved comes back by itself later.
class PrefabPlacer : public Component
{
protected:
    virtual void Place();
    virtual Vector3 GetPosition() const { return Object().Position(); }

    float _spawnChance = 1;
    std::vector<PrefabPlacerConfig> _config;
    bool _randomRotation = false, _withTerrainTest = false;
    bool _needKeep = false;                              // the thing is saved with the place
    bool _recreatable = false;                           // places something at each visit
    Ref<PoolObjectParent> _parent;                       // the group with which the thing is shown and hidden; may be none
    std::vector<Ref<IPlacePrefabListener>> _listeners;
    std::vector<std::string> _watchdogClientParams;      // the values for the thing's model

private:
    void Started() override;
    Ref<SceneObject> PlaceThere(const core::PoolableObject& prefab, Vector3 position, Quaternion rotation);
};

// Places the thing somewhere on the floor of a rectangle. Stands ready: no content has one yet.
class PrefabPlacerArea : public PrefabPlacer
{
    static constexpr int StopCount = 10;
    Vector3 GetPosition() const override;
    Vector2 extents{1, 1};                               // half its size, along the object's x and z
};

}
