/*
 * Picks things and spots at random while a place is generated. The hut passes through three calls
 * that share its fields: the first draws the hut and its position and levels the ground, the
 * second sets up a copy there, and the third destroys that copy. They must run in this order, and
 * a draw without a hut makes the later two do nothing. The other two modifiers do all their work
 * in one call and keep nothing.
 */
#include "engine/base/Numbers.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/tools/Tools.h"
#include "game/places/modifiers/StageModifier.h"
#include "game/player/PlayerCorp.h"
#include "game/save/PlayerDataDb.h"
#include "game/world/StageManager.h"
#include "game/world/land/EnviropmentManager.h"
#include "game/world/land/HideGrassArea.h"
#include "game/world/land/TerrainGenerator.h"

// Modifiers that put something into a place.
namespace places {

using core::Game;
using player::PlayerCorp;
using save::PP;
using world::EnviropmentManager;
using world::HideGrassArea;

ASSET(ForestHutSpawnStageModifier, _boundsMin, _boundsMax, _prefabsChanceArray)
ASSET(RundomRuinSpawnStageModifier, _boundsMin, _boundsMax, _randomObjectList, _isRandomizeRotation)
ASSET(RundomPositionSpawnStageModofier, _prefab, _positionArray)

Vector3 StageModifierWithBounds::GetRandomPositionInBounds() const
{
    float quad = Game().Enviropment->LocationSettings()->QuadSize();
    float x = SharedRandom().Range(_boundsMin.x, _boundsMax.x), z = SharedRandom().Range(_boundsMin.y, _boundsMax.y);
    // Cuts the drawn point down to whole squares, toward zero: with squares of 2, an x of 7.5
    // becomes 3 squares and so 6, and -7.5 becomes -6. The bounds' y stands for z, and the height
    // stays 0.
    return {quad * float(TruncToInt(x / quad)), 0, quad * float(TruncToInt(z / quad))};
}

// ---------------------------------------------------------------- huts in forests

void ForestHutSpawnStageModifier::AfterTerrainGenerated()
{
    float sum = 0, total = 0;
    for (const auto& hut : _prefabsChanceArray)
        sum += hut.Param2;
    float drawn = SharedRandom().Range(0.0f, sum);
    // A draw by weight: the first hut whose running total reaches the drawn number wins. With
    // weights 1 and 3 and 2.5 drawn, the totals are 1 and 4, so the second is taken. An empty list
    // finds none and clears the hut of an earlier run.
    auto chosen = std::ranges::find_if(_prefabsChanceArray, [&](const auto& hut) { return (total += hut.Param2) >= drawn; });
    _prefabId = chosen != _prefabsChanceArray.end() ? chosen->Param1 : nullptr;
    if (!_prefabId)
        return;
    _position = GetRandomPositionInBounds();
    // Must come before the ground is levelled, or the flat spot would lie where the hut no longer
    // goes.
    AvoidCorpse(chosen->Param3);
    Vector3 place = Game().Enviropment.Object().WorldMatrix().Point(_position);
    Game().Terrain->AddFlatSpot(place, place.y, chosen->Param3, 5);
}
void ForestHutSpawnStageModifier::AvoidCorpse(int radius)
{
    // The position stays as drawn unless the body lies in this very stage.
    if (!Game().StageManager || !PlayerCorp::LiesIn(core::StageIDs(Game().StageManager->StageID())))
        return;
    float size = Game().Enviropment->LocationSettings()->QuadSize() * float(radius);
    Vector3 corpse = Game().Terrain.Object().FromWorld().Direction(The<save::PlayerDataDb>().GetVector3(PP::PLAYER_CORP_POSITION));
    // The box reaches half of size to each side. Squares of 2 and a radius of 5 make size 10: a
    // body within 5 of the centre in x and z sends the hut 20 away from the body, toward the
    // origin.
    if (Box{_position, {size / 2, 0.5f, size / 2}}.Contains(corpse))
        _position = corpse - Normalized(corpse) * (2 * size);
}
void ForestHutSpawnStageModifier::BeforeNatureScaterred()
{
    if (!_prefabId)
        return;
    SceneObject& place = Game().Enviropment.Object();
    _object = Copy(_prefabId, &place, place.WorldMatrix().Point(_position), place.Rotation());
    // The copy's areas hide their grass before nature is scattered.
    for (const Ref<HideGrassArea>& area : _object->GetAllInChildren<HideGrassArea>(true))
        area->SetGrassVisible(false);
}
void ForestHutSpawnStageModifier::AfterNatureScaterred()
{
    // The field is emptied first, so a second call finds nothing to destroy.
    if (Ref<SceneObject> hut = std::exchange(_object, nullptr))
        Destroy(*hut);
}

// ---------------------------------------------------------------- ruins and other things

void RundomRuinSpawnStageModifier::BeforeNatureScaterred()
{
    EnviropmentManager& place = *Game().Enviropment;
    Vector3 point = place.Object().WorldMatrix().Point(GetRandomPositionInBounds()), normal;
    Quaternion turn = _isRandomizeRotation ? Rotation(0, float(SharedRandom().Range(0, 360)), 0) : Quaternion();
    // The turn about the upright axis is applied first and the tilt after it, so the thing stands
    // square on a slope whichever way it faces. Where no ground is found, nothing is placed.
    if (place.TryGetTerrainPointAndNormal(point, point, normal))
        place.PlacePrefabWithTerrainTest(core::StringPoolIdentifier(_randomObjectList.GetRandomObject()->Name()), point, FromTo({0, 1, 0}, normal) * turn);
}
void RundomPositionSpawnStageModofier::BeforeNatureScaterred()
{
    // The random pick below needs at least one position.
    if (_positionArray.empty())
        return;
    EnviropmentManager& place = *Game().Enviropment;
    Vector3 point = core::Tools::GetRandomElement(_positionArray, SharedRandom()), normal;
    if (place.TryGetTerrainPointAndNormal(point, point, normal))
        place.PlacePrefabSimple(core::StringPoolIdentifier(_prefab->Name()), point, FromTo({0, 1, 0}, normal) * Rotation(0, SharedRandom().Range(0.0f, 360.0f), 0));
}

}
