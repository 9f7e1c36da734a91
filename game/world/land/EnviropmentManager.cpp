/*
 * Keeps the settings of a place together with a grid of its squares, and answers questions about
 * its ground and borders. The settings come first, as they decide the grid's size; GenerateTerrain
 * and CreateEnviropment then hand settings, biom and grid on to the terrain and the scatterer.
 * Init subscribes to the scatterer's event, so it has to run before things are placed if they are
 * to be counted. Single things are looked for among the enemies first and go to the scatterer
 * otherwise.
 */
#include "game/world/land/EnviropmentManager.h"
#include "engine/base/Numbers.h"
#include "engine/navigation/NavigationSurface.h"
#include "engine/physics/Physics.h"
#include "game/actors/enemies/EnemyManager.h"
#include "game/core/CurrentGame.h"
#include "game/world/EnviropmentObject.h"
#include "game/world/land/ParticleGrass.h"
#include "game/world/land/PrefabScatterer.h"
#include "game/world/land/TerrainGenerator.h"

namespace world {

using actors::EnemyManager;
using core::Game;

COMPONENT(EnviropmentManager, _dayLightColor, _dayLightIntensity, _nightLightColor, _nightLightIntensity, _objectsToInstantiate, _locationSettings)

void EnviropmentManager::Created()
{
    surface = Object().Get<NavigationSurface>();
    Game().SelfRegisterEnviropment(this);
    // Settings that were read from content have no grid yet, so they go through their own setter,
    // which makes it.
    if (_locationSettings)
        SetLocationSettings(_locationSettings);
    for (const Ref<SceneObject>& part : _objectsToInstantiate)
        Copy(part, &Object());
}

void EnviropmentManager::SetLocationSettings(Ref<world::LocationSettings> value)
{
    _locationSettings = value;
    // The old grid is dropped with everything written to its squares, even when the same settings
    // are set again.
    _objectGrid = value ? std::make_unique<EnviropmentObjectsGrid>(value->QuadsCount()) : nullptr;
}

// ---------------------------------------------------------------- generating

void EnviropmentManager::Init()
{
    if (Ref<PrefabScatterer> scatterer = Game().Scatterer)
        scatterer->PrefabPlacedEvent.Add(this, &EnviropmentManager::Count);
}
void EnviropmentManager::Count(EnviropmentObject& placed)
{
    // Without a biom, or with a name it doesn't know, the kind is -1 and the thing isn't counted.
    int kind = biom ? biom->GetObjectTypeByName(placed.ID().ToString()) : -1;
    if (kind != -1)
        enviropmentObjectTypeMap[EnviropmentObjectType(kind)]++;
}

void EnviropmentManager::GenerateTerrain()
{
    // Settings and biom must be set before this, since both are dereferenced here; the settings
    // also bring the grid.
    TerrainGenerator& terrain = *Game().Terrain;
    if (terrain.IsGrassExists())
        terrain.Grass()->InitTexture(_objectGrid->Width, _objectGrid->Height);
    terrain.BuildMesh(_locationSettings, *biom, *_objectGrid);
}
void EnviropmentManager::CreateEnviropment(std::vector<EnviropmentObjectType> queue)
{
    Game().Scatterer->Scatter(queue, *_locationSettings, *biom, *nature, *_objectGrid);
}

// ---------------------------------------------------------------- placing

bool EnviropmentManager::TryPlaceEnemy(const core::IPoolIdentifier& key, Vector3 position, Quaternion rotation, Ref<SceneObject>& placed) const
{
    Ref<EnemyManager> enemies = Game().Enemys;
    if (!enemies || !enemies->Pool() || !enemies->Pool()->TestID(key))
        return false;
    // Once the pool knows the key the answer is true, whatever Pop returns, so the callers don't
    // ask the scatterer as well.
    placed = enemies->Pop(key, position, rotation);
    return true;
}
Ref<SceneObject> EnviropmentManager::PlacePrefabWithTerrainTest(const core::IPoolIdentifier& prefabName, Vector3 position, Quaternion rotation, bool, const Value::List&)
{
    Ref<SceneObject> placed;
    // Enemies skip the ground test; only scenery from the scatterer goes through it, and that
    // needs the grid.
    if (!TryPlaceEnemy(prefabName, position, rotation, placed) && Game().Scatterer && _objectGrid)
        placed = Game().Scatterer->PlasePrefabWithTerrainTest(prefabName, position, rotation, *_locationSettings, *_objectGrid);
    return placed;
}
Ref<SceneObject> EnviropmentManager::PlacePrefabSimple(const core::IPoolIdentifier& prefabName, Vector3 position, Quaternion rotation, bool, const Value::List&)
{
    Ref<SceneObject> placed;
    if (!TryPlaceEnemy(prefabName, position, rotation, placed) && Game().Scatterer)
        placed = Game().Scatterer->PlasePrefabSimple(prefabName, position, rotation);
    return placed;
}

// ---------------------------------------------------------------- squares and borders

Cell EnviropmentManager::GetCell(Vector3 localPosition) const
{
    // Moves the origin from the place's middle to its corner. On a plane of 26 m with squares of 1
    // m, x = 2.3 becomes 15.3 and so column 15.
    Vector2 corner = _locationSettings->PlaneSize() * 0.5f;
    float size = _locationSettings->QuadSize();
    return {TruncToInt((localPosition.x + corner.x) / size), TruncToInt((localPosition.z + corner.y) / size)};
}

void EnviropmentManager::SetGrassVisible(bool isVisible, const std::vector<Cell>& coords)
{
    if (!_objectGrid)
        return;
    for (Cell at : coords)
    {
        // The square is read, changed and written back as a whole, so its water and colour
        // survive. Brick also keeps GetRandomWaterCell from choosing it, as that takes only Empty
        // squares.
        EnviropmentCell cell = _objectGrid->GetCell(at.x, at.y);
        cell.Type = isVisible ? CellType::Empty : CellType::Brick;
        _objectGrid->SetCell(cell, at.x, at.y);
        if (Ref<TerrainGenerator> terrain = Game().Terrain; terrain && terrain->IsGrassExists())
            terrain->Grass()->SetCellVisible(at.x, at.y, isVisible);
    }
}

bool EnviropmentManager::IsPointInLocationBoundaries(Vector3 worldPoint) const
{
    Vector3 local = Object().FromWorld().Point(worldPoint);
    Vector2 extents = _locationSettings->LocationLocalExtents();
    // The extents are half sizes, so absolute values cover both sides. A point exactly on the edge
    // is inside, and height doesn't matter.
    return std::abs(local.x) <= extents.x && std::abs(local.z) <= extents.y;
}

// ClampPoint and GetNearestExitPoint ignore where the place lies in the world: every place lies in the world's middle.
Vector3 EnviropmentManager::ClampPoint(Vector3 worldPosition, Vector2 factor) const
{
    Vector3 local = Object().FromWorld().Direction(worldPosition);
    Vector2 limit = _locationSettings->LocationLocalExtents() + factor;
    // Unlike std::clamp, this stays defined when a negative factor makes the limit negative. With
    // extents of 12 and no factor, x = 15 becomes 12, while y is left as it is.
    auto clamp = [](float value, float limit) { return value < -limit ? -limit : std::min(value, limit); };
    return Object().WorldMatrix().Direction({clamp(local.x, limit.x), local.y, clamp(local.z, limit.y)});
}
Vector3 EnviropmentManager::GetNearestExitPoint(Vector3 worldPosition) const
{
    Vector3 local = Object().FromWorld().Direction(worldPosition);
    Vector2 outside = _locationSettings->LocationLocalExtents() + Vector2{4, 4} * _locationSettings->QuadSize();
    // The larger coordinate picks the side to leave by, and its sign is kept. With extents of 12
    // and squares of 1 m, (3, 0, -7) goes to (3, 0, -16).
    if (std::abs(local.x) > std::abs(local.z))
        local.x = std::copysign(outside.x, local.x);
    else
        local.z = std::copysign(outside.y, local.z);
    return Object().WorldMatrix().Direction(local);
}

bool EnviropmentManager::TryGetTerrainPointAndNormal(Vector3 worldPosition, Vector3& point, Vector3& normal) const
{
    // The ray starts at height 10 whatever the y of the given position, so that y has no influence
    // on the result.
    RayHit hit = Raycast({{worldPosition.x, 10, worldPosition.z}, {0, -1, 0}}, 50, Game().FindTerrainLayerMask());
    point = hit.point;
    normal = hit ? hit.normal : Vector3{0, 1, 0};
    return bool(hit);
}

}
