// Places choose with RandomPrefabArrayActivator. Everything else here stands ready: nothing in the game uses it yet.
#pragma once
#include "game/Game.h"

// Components that choose at random, once, when their place is loaded: what stands there, and how it is turned.
namespace world {

// Places one of several things out of a pool, or none.
class RandomPrefabSpawnPoint : public Component
{
protected:
    virtual Ref<SceneObject> GetPrefab(const Ref<SceneObject>& prefab);

private:
    void Created() override;
    std::vector<Ref<SceneObject>> _prefabVariantArray;
    float _spawnChanse = 1;
};
// Places a copy that belongs to no pool.
class RandomBrickPrefabSpawnPoint : public RandomPrefabSpawnPoint
{
    Ref<SceneObject> GetPrefab(const Ref<SceneObject>& prefab) override;
};
// Places its thing somewhere in a rectangle.
class RandomPrefabSpawnArea : public RandomPrefabSpawnPoint
{
    Ref<SceneObject> GetPrefab(const Ref<SceneObject>& prefab) override;
    int _stopCount = 10;                                 // tries
    Vector2 _extents{1, 1};                              // half its size
    bool _isRotationRandom = false, _useSurfaceNormal = false;
};

// Switches on one of several groups, chosen by weight, but not by the place's seed.
class RandomPrefabArrayActivator : public Component
{
protected:
    virtual void ActivatePrefabArray(const std::vector<Ref<SceneObject>>& prefabs);

private:
    void Created() override;
    struct PrefabArray { std::vector<Ref<SceneObject>> prefabsToActivate; int weight = 1; };
    std::vector<PrefabArray> arrays;
};

// Turns its object by some steps, and may mirror it.
class RandomRotateAddMirror : public Component
{
    void Created() override;
    float _rotationStep = 90;                            // degrees
    bool _mirror = true;
};

enum class ScatterType { Radial, Uniform };
// Places some things round its object, and leaves the middle free.
class PrefabClaster : public Component
{
    void Started() override;
    Vector3 DrawOffset() const;
    float _radius = 5, _holeSize = 0;
    ScatterType _scatterType = ScatterType::Radial;      // denser towards the middle, or not
    int _prefabCountMin = 1, _prefabCountMax = 1;
    std::vector<Ref<SceneObject>> _prefabList;
};

}
