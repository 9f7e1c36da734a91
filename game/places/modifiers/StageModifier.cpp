/*
 * Levels the ground for rivers and roads and sets up the road's two helper objects. The rectangles
 * are handed to the terrain once it has been generated; the road's canvas and decor are created in
 * later calls and destroyed together at the end.
 */
#include "game/places/modifiers/StageModifier.h"
#include "game/core/CurrentGame.h"
#include "game/world/land/TerrainGenerator.h"

namespace places {

using core::Game;

ASSET(RiverStateModifier, _boundsArray, _isColorChange, _colorChange)
ASSET(RoadStageModifier, _boundsMin, _boundsMax, _boundsRotationAgleY, _terrainHeight, _lerpDistanceCells, _isColorChange, _colorChange, _roadPosition, _roadRotation, _roadCanvasPrefab, _roadDecorPrefab)

static Box Around(Vector2 min, Vector2 max)
{
    // Corners (2, 4) and (10, 8) give the centre (6, 0, 6) and half sizes of 4 and 2, with 10 up
    // and down.
    Vector2 middle = (min + max) / 2, half = (max - min) / 2;
    return {{middle.x, 0, middle.y}, {half.x, 10, half.y}};
}

void RiverStateModifier::AfterTerrainGenerated()
{
    for (const ModifierBounds& piece : _boundsArray)
        Game().Terrain->AddFlatRectangle(Around(piece.BoundsMin, piece.BoundsMax), piece.BoundsRotationAngleY, piece.TerrainHeight, piece.cellsLerp, _isColorChange ? &_colorChange : nullptr, true, 0.25f);
}

void RoadStageModifier::AfterTerrainGenerated()
{
    Game().Terrain->AddFlatRectangle(Around(_boundsMin, _boundsMax), _boundsRotationAgleY, _terrainHeight, _lerpDistanceCells, _isColorChange ? &_colorChange : nullptr, true, 0.9f);
}
Ref<SceneObject> RoadStageModifier::Instantiate(const Ref<SceneObject>& prefab) const
{
    SceneObject& place = Game().Enviropment.Object();
    // The position is relative to the place, the rotation is used as it is. A part without a
    // prefab stays empty.
    return prefab ? Copy(prefab, &place, place.WorldMatrix().Point(_roadPosition), Rotation(_roadRotation)) : nullptr;
}
void RoadStageModifier::AfterNatureScaterred()
{
    for (Ref<SceneObject>* part : {&_instCanvasPrefab, &_instDecorPrefab})
        if (Ref<SceneObject> old = std::exchange(*part, nullptr))
            Destroy(*old);
}

}
