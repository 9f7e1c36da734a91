#pragma once
#include "game/core/settings/ColorPresets.h"
#include "game/core/tools/RandomObjectList.h"
#include "game/Game.h"

// What makes a place's land its own while it grows: rivers, roads, huts and ruins.
namespace places {

// Its operations are called in this order; each modifier does its part in one or some of them.
class StageModifier : public Asset
{
public:
    virtual void BeforeTerrainGenerated() {}
    virtual void AfterTerrainGenerated() {}
    virtual void OnCreateFloor() {}
    virtual void BeforeNatureScaterred() {}
    virtual void AfterNatureScaterred() {}
    virtual void BeforeEnemysSpawns() {}
    virtual void AfterEnemysSpawns() {}
};

// A rectangle of the place: x and z of two corners.
class StageModifierWithBounds : public StageModifier
{
public:
    Vector2 _boundsMin, _boundsMax;

protected:
    // On a corner of the ground's squares.
    Vector3 GetRandomPositionInBounds() const;
};

// The bed of a river: flattens one rectangle for each piece. Water fills it where it lies low enough.
class RiverStateModifier : public StageModifier
{
public:
    struct ModifierBounds
    {
        Vector2 BoundsMin, BoundsMax;
        float BoundsRotationAngleY = 0, TerrainHeight = 0;
        int cellsLerp = 2;
    };
    void AfterTerrainGenerated() override;

    std::vector<ModifierBounds> _boundsArray;
    bool _isColorChange = false;
    core::Gradient _colorChange;
};

// A level road. Its canvas and its decor only stand there until nature has been scattered, and keep the road free of it.
class RoadStageModifier : public StageModifierWithBounds
{
public:
    void AfterTerrainGenerated() override;
    void OnCreateFloor() override { _instCanvasPrefab = Instantiate(_roadCanvasPrefab); }
    void BeforeNatureScaterred() override { _instDecorPrefab = Instantiate(_roadDecorPrefab); }
    void AfterNatureScaterred() override;

    float _boundsRotationAgleY = 0, _terrainHeight = 0;
    int _lerpDistanceCells = 2;
    bool _isColorChange = false;
    core::Gradient _colorChange;
    Vector3 _roadPosition, _roadRotation;
    Ref<SceneObject> _roadCanvasPrefab, _roadDecorPrefab;

private:
    Ref<SceneObject> Instantiate(const Ref<SceneObject>& prefab) const;
    Ref<SceneObject> _instCanvasPrefab, _instDecorPrefab;
};

template<class A, class B, class C> struct Triplet
{
    A Param1{};
    B Param2{};
    C Param3{};
};
// Level ground for one of several huts. The hut itself is removed when nature has been scattered; what stays is put there by its PrefabPlacers. It never
// stands on the player's body.
class ForestHutSpawnStageModifier : public StageModifierWithBounds
{
public:
    void AfterTerrainGenerated() override;
    void BeforeNatureScaterred() override;
    void AfterNatureScaterred() override;

    std::vector<Triplet<Ref<SceneObject>, float, int>> _prefabsChanceArray;     // the hut, its weight, and its radius in squares

private:
    void AvoidCorpse(int radius);
    Ref<SceneObject> _prefabId, _object;
    Vector3 _position;
};

// Places one of several things of the scenery, somewhere in the rectangle. Stands ready: no content has one yet.
class RundomRuinSpawnStageModifier : public StageModifierWithBounds
{
public:
    void BeforeNatureScaterred() override;

    core::RandomObjectList<Ref<SceneObject>> _randomObjectList;
    bool _isRandomizeRotation = false;
};

// Places one thing of the scenery, at one of several positions. Stands ready: no content has one yet.
class RundomPositionSpawnStageModofier : public StageModifier
{
public:
    void BeforeNatureScaterred() override;

    Ref<SceneObject> _prefab;
    std::vector<Vector3> _positionArray;
};

}
