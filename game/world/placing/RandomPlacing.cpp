/*
 * Fills places by chance, drawing from the shared dice. For the spawn points, the base class
 * decides whether and what to place, and the virtual GetPrefab decides where and how, so a new
 * kind needs only another GetPrefab. The others work alone: one switches on a weighted group, one
 * turns and mirrors its object, one scatters things in a ring. What goes through the Enviropment
 * manager is asked for by the prefab's name, so that name must match its key there.
 */
#include "game/world/placing/RandomPlacing.h"
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "engine/physics/Physics.h"
#include "game/core/CurrentGame.h"
#include "game/core/tools/RangeList.h"
#include "game/core/tools/Tools.h"
#include "game/world/land/EnviropmentManager.h"

namespace world {

using core::Game;

COMPONENT(RandomPrefabSpawnPoint, _prefabVariantArray, _spawnChanse)
COMPONENT(RandomBrickPrefabSpawnPoint)
COMPONENT(RandomPrefabSpawnArea, _stopCount, _extents, _isRotationRandom, _useSurfaceNormal)
COMPONENT(RandomPrefabArrayActivator, arrays)
COMPONENT(RandomRotateAddMirror, _rotationStep, _mirror)
COMPONENT(PrefabClaster, _radius, _holeSize, _scatterType, _prefabCountMin, _prefabCountMax, _prefabList)

static core::StringPoolIdentifier KeyOf(const Ref<SceneObject>& prefab) { return core::StringPoolIdentifier(prefab->Name()); }

// ---------------------------------------------------------------- points

void RandomPrefabSpawnPoint::Created()
{
    // The draw comes before the test for an empty list, so it uses up a number of the shared dice
    // even where nothing can be placed.
    if (SharedRandom().Range(0.0f, 1.0f) <= _spawnChanse && !_prefabVariantArray.empty())
        GetPrefab(core::Tools::GetRandomElement(_prefabVariantArray, SharedRandom()));
}
Ref<SceneObject> RandomPrefabSpawnPoint::GetPrefab(const Ref<SceneObject>& prefab)
{
    return Game().Enviropment->PlacePrefabWithTerrainTest(KeyOf(prefab), Object().Position(), Object().Rotation());
}
// Goes round the manager: no key and no terrain test.
Ref<SceneObject> RandomBrickPrefabSpawnPoint::GetPrefab(const Ref<SceneObject>& prefab) { return Copy(prefab, &Object(), Object().Position(), Object().Rotation()); }
Ref<SceneObject> RandomPrefabSpawnArea::GetPrefab(const Ref<SceneObject>& prefab)
{
    Random& dice = SharedRandom();
    Ref<SceneObject> placed;
    // A refused place comes back as null and a new spot is drawn, until one is accepted or the
    // tries are used up; then the result is null.
    for (int i = 0; i < _stopCount && !placed; i++)
    {
        float x = dice.Range(-_extents.x, _extents.x), z = dice.Range(-_extents.y, _extents.y);
        Vector3 place = Object().WorldMatrix().Point({x, 0, z});
        // Reaches from 10 above the drawn spot to 10 below it. Without a hit the spot itself is
        // tried, untilted.
        RayHit hit = Raycast({place + Vector3{0, 10, 0}, {0, -1, 0}}, 20, Game().DefaultFloorLayerMask());
        Quaternion tilt = hit && _useSurfaceNormal ? FromTo({0, 1, 0}, hit.normal) : Quaternion();
        // Multiplied on the right, the turn goes round the thing's own upright axis, so it still
        // stands square to the slope.
        if (_isRotationRandom)
            tilt = tilt * Rotation(0, dice.Range(0.0f, 360.0f), 0);
        placed = Game().Enviropment->PlacePrefabWithTerrainTest(KeyOf(prefab), hit ? hit.point : place, Object().Rotation() * tilt);
    }
    return placed;
}

// ---------------------------------------------------------------- groups

void RandomPrefabArrayActivator::Created()
{
    core::RangeList<const PrefabArray*> choice;
    // The choice holds pointers into arrays, which must not change until the group is switched on.
    for (const PrefabArray& each : arrays)
        choice.Add(each.weight, &each);
    if (!choice.IsEmpty())
        ActivatePrefabArray(choice.Evalute(false)->prefabsToActivate);
}
void RandomPrefabArrayActivator::ActivatePrefabArray(const std::vector<Ref<SceneObject>>& prefabs)
{
    for (const Ref<SceneObject>& prefab : prefabs)
        prefab->SetActive(true);
}

void RandomRotateAddMirror::Created()
{
    Random& dice = SharedRandom();
    // The upper end is left out, hence the 1: a step of 90 gives 0 to 4 steps. The step must not
    // be 0.
    int steps = dice.Range(0, FloorToInt(360 / _rotationStep) + 1);
    Object().SetLocalRotation(Object().LocalRotation() * Rotation(0, _rotationStep * float(steps), 0));
    // The draw gives 0 or 1, which becomes -1 or 1.
    auto side = [&] { return _mirror ? float(2 * dice.Range(0, 2) - 1) : 1.0f; };
    float x = side(), z = side();
    // Replaces the scale instead of multiplying it, so an earlier one is lost. Mirrored both ways,
    // the object looks as if turned by 180 degrees.
    Object().SetLocalScale({x, 1, z});
}

// ---------------------------------------------------------------- clusters

void PrefabClaster::Started()
{
    Random& dice = SharedRandom();
    if (_prefabList.empty())
        return;
    // The 1 lets the greatest count be drawn too.
    for (int left = dice.Range(_prefabCountMin, _prefabCountMax + 1); left > 0; left--)
    {
        const Ref<SceneObject>& prefab = core::Tools::GetRandomElement(_prefabList, dice);
        Vector3 offset = DrawOffset();
        Game().Enviropment->PlacePrefabSimple(KeyOf(prefab), Object().Position() + offset, Rotation(0, dice.Range(0.0f, 359.0f), 0), false);
    }
}
Vector3 PrefabClaster::DrawOffset() const
{
    // The length runs from the hole's rim to the radius. With radius 5, hole 1 and a drawn way of
    // length 0.5, uniform gives 0.5 * 4 + 1 = 3; radial with a share of 0.5 gives 2, nearer to the
    // middle.
    float share = _scatterType == ScatterType::Uniform ? 1 : SharedRandom().Range(0.0f, 1.0f);
    Vector2 way = SharedRandom().InsideUnitCircle(), outwards = Normalized(way) * _holeSize;
    Vector2 offset = way * (share * (_radius - _holeSize)) + outwards;
    return {offset.x, 0, offset.y};
}

}
