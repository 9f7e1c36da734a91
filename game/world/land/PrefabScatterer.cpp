/*
 * Puts things from a pool on the ground, one for each kind in a queue. ScatterOne picks a prefab,
 * asks Candidate for cells until one passes HasRoom, and lets PlasePrefabWithTerrainTest find the
 * ground with a ray, take the thing from the pool and mark its cell in the grid. Load brings saved
 * things back without these tests. Both add to the list taken, by which HasRoom keeps later things
 * at a distance, so Load has to come before Scatter if new things shall respect the saved ones.
 */
#include "game/world/land/PrefabScatterer.h"
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "engine/physics/Physics.h"
#include "game/core/CurrentGame.h"
#include "game/core/tools/Tools.h"
#include "game/interaction/watchdogs/PoolWatchdog.h"
#include "game/world/EnviropmentObject.h"
#include "game/world/land/EnviropmentManager.h"
#include "game/world/placing/Lander.h"

namespace world {

using core::Game;

COMPONENT(PrefabScatterer, _prefabScatterAreas, _landerArray)

void PrefabScatterer::Created()
{
    // Either may be missing: without a pool nothing is placed, and without a watchdog Load does
    // nothing.
    pool = Object().Get<core::EnviropmentPool>();
    _watchdog = pool ? pool.Object().Get<interaction::KeepablePoolWatchdogComponent>() : nullptr;
    Game().SelfRegisterScatterer(this);
}

bool PrefabScatterer::IsFloor(const SceneObject& object) { return Game().DefaultFloorLayerMask().Has(object.Layer()); }

// ---------------------------------------------------------------- cells

Cell PrefabScatterer::GetCell(Vector3 worldPosition, const LocationSettings& settings) const
{
    // Rounds down and not towards zero, else the cells on both sides of the middle would fall
    // together. With squares of 2 metres, x = 1 is in cell 0 and x = -1 in cell -1.
    Vector3 local = Object().FromWorld().Direction(worldPosition) / settings.QuadSize();
    return {FloorToInt(local.x), FloorToInt(local.z)};
}
Vector3 PrefabScatterer::CellToWorldPosition(Cell cell, const LocationSettings& settings) const
{
    // The half leads to the middle of the cell: with squares of 2 metres, cell -1 gives -1, which
    // GetCell turns back into -1. The height isn't that of the ground, which is only found by the
    // ray later.
    return Object().WorldMatrix().Direction(Vector3{float(cell.x) + 0.5f, 0, float(cell.y) + 0.5f} * settings.QuadSize());
}

// ---------------------------------------------------------------- scattering

void PrefabScatterer::Scatter(const std::vector<EnviropmentObjectType>& queue, const LocationSettings& locationSettings, const BiomSettings& biom, const NatureSettings& nature, EnviropmentObjectsGrid& grid)
{
    // Lives through the whole queue, so that a thing can join the last one placed if that was of
    // the same kind.
    Last last;
    if (!_prefabScatterAreas.empty())
        for (EnviropmentObjectType kind : queue)
            ScatterOne(kind, locationSettings, biom, nature, grid, last);
    for (const Ref<Lander>& lander : _landerArray)
        lander->Land();
}

void PrefabScatterer::ScatterOne(EnviropmentObjectType kind, const LocationSettings& settings, const BiomSettings& biom, const NatureSettings& nature, EnviropmentObjectsGrid& grid, Last& last)
{
    Random& dice = SharedRandom();
    const Box& room = core::Tools::GetRandomElement(_prefabScatterAreas, dice);
    core::StringPoolIdentifier prefab(biom.GetRandomPrefabName(kind));
    // The model is needed for its Room before anything leaves the pool. A kind without a usable
    // prefab is skipped.
    Ref<EnviropmentObject> model = pool && pool->FindPrefab(prefab) ? pool->FindPrefab(prefab).Object().Get<EnviropmentObject>() : nullptr;
    if (!model)
        return;
    // Range(0, 3) gives 0, 1 or 2, so things of such a kind join a group two times out of three.
    bool groups = nature.IsClaster(kind) && dice.Range(0, 3) != 0;
    WaterFillingType water = nature.GetWaterFillingType(kind);
    // An area from -5 to 5 metres with squares of 2 metres becomes the cells -2 to 2.
    auto cell = [&](float at) { return TruncToInt(at / settings.QuadSize()); };
    Area area{cell(room.Min().x), cell(room.Max().x), cell(room.Min().z), cell(room.Max().z)};
    constexpr int tries = 30, mostMissed = 1000;         // gives up with the first candidate within the area after `tries`; or after `mostMissed`, when all water lies outside the area
    for (int i = 1; i < mostMissed; i++)
    {
        Cell at = Candidate(area, water, groups && last.kind == kind, grid, last);
        // Water cells and mirrored cells can lie outside the area. They use up a round, but don't
        // end the search.
        if (!area.Has(at))
            continue;
        // So at most 29 candidates are tested.
        if (i >= tries)
            return;
        Quaternion turn = Rotation(0, dice.Range(0.0f, 360.0f), 0);
        Vector3 place = CellToWorldPosition(at, settings);
        // HasRoom must come first, because the second call already puts the thing down. The ray
        // runs from the top of the area to its bottom, so ground above or below it isn't found.
        if (HasRoom(place, model->Room()) && PlasePrefabWithTerrainTest(prefab, place, turn, settings, grid, water, room.Max().y, room.Size().y))
        {
            // Only noted after success, so a thing that found no place doesn't move the group.
            taken.push_back({place, model->Room()});
            last = {kind, at};
            return;
        }
    }
}

bool PrefabScatterer::HasRoom(Vector3 place, float room) const
{
    constexpr float Clear = 1.1f, Over = 0.5f;           // metres: free room around, and the height at which that is tested
    // Distance to other things is measured flat, without height. Rooms of 1.5 and 1 need 2.5
    // metres between the middles, and exactly 2.5 is enough. If either room is 0, this distance
    // isn't asked for, but the sphere test still holds.
    return OverlapSphere(place + Vector3{0, Over, 0}, Clear, Game().PlayerObstacleLayerMask()).empty() && std::none_of(taken.begin(), taken.end(), [&](const Taken& other) {
        Vector2 way{other.place.x - place.x, other.place.z - place.z};
        float both = room > 0 && other.room > 0 ? room + other.room : 0;
        return SquaredLength(way) < both * both;
    });
}

// A random cell. Things that grow in groups stand two or three cells after the last one, or there on the other side of the place.
Cell PrefabScatterer::Candidate(const Area& area, WaterFillingType water, bool groups, const EnviropmentObjectsGrid& grid, const Last& last)
{
    Random& dice = SharedRandom();
    Cell at;
    // If the grid has no such water cell, the search goes on as on dry land.
    if (water != WaterFillingType::None && grid.GetRandomWaterCell(water, at))
        return at;
    if (!groups)
    {
        at.x = dice.Range(area.minX, area.maxX);
        at.y = dice.Range(area.minY, area.maxY);
        return at;
    }
    // From 5, with a largest cell of 7, this gives 7 or -7. The clamp comes before the change of
    // sign, so the result can leave an area that isn't even about the middle; ScatterOne then
    // drops it. Both axes draw their sign on their own.
    auto beyond = [&](int from, int least, int most) {
        int place = std::max(least, std::min(from + dice.Range(2, 4), most));
        return place * (1 - 2 * dice.Range(0, 2));
    };
    at.x = beyond(last.cell.x, area.minX, area.maxX);
    at.y = beyond(last.cell.y, area.minY, area.maxY);
    return at;
}

void PrefabScatterer::Load(save::DatabaseLocation location, const LocationSettings&, EnviropmentObjectsGrid&)
{
    if (_watchdog)
        _watchdog->Load([this](const std::string& name, int, Vector3 position, Vector3 angles, const Value::List&) {
            // Saved things come back exactly where they were, without a ray; this neither marks
            // grid cells nor raises PrefabPlacedEvent.
            Ref<SceneObject> thing = PlasePrefabSimple(core::StringPoolIdentifier(name), position, Rotation(angles));
            if (Ref<EnviropmentObject> scenery = thing ? thing->Get<EnviropmentObject>() : nullptr)
                taken.push_back({position, scenery->Room()}); // so that things that are placed later keep their distance
        }, location);
}

// ---------------------------------------------------------------- placing one thing

Ref<SceneObject> PrefabScatterer::PlasePrefabWithTerrainTest(const core::IPoolIdentifier& prefabname, Vector3 worldPosition, Quaternion rotation, const LocationSettings& locationSettings,
                                                             EnviropmentObjectsGrid& grid, WaterFillingType waterFillingType, float height, float length)
{
    RayHit hit = Raycast({{worldPosition.x, height, worldPosition.z}, {0, -1, 0}}, length, Game().FindTerrainLayerMask());
    // What the ray meets first decides: if that isn't floor, nothing is placed, even with floor
    // beneath it.
    if (!hit || !IsFloor(hit.collider.Object()))
        return nullptr;
    if (waterFillingType == WaterFillingType::None && locationSettings.IsUnderWater(hit.point))
        return nullptr;
    // Things for deep water float at its surface; all others stand on the ground that was hit.
    float y = waterFillingType == WaterFillingType::Deep ? locationSettings.WaterYPosition() : hit.point.y;
    Ref<SceneObject> placed = PlasePrefabSimple(prefabname, {hit.point.x, y, hit.point.z}, rotation);
    if (!placed)
        return nullptr;
    Cell at = GetCell(worldPosition, locationSettings);
    // GetCell counts from the middle, the grid from its corner: with a Width of 100, cell -50
    // becomes column 0.
    at = {at.x + grid.Width / 2, at.y + grid.Height / 2};
    EnviropmentCell cell = grid.GetCell(at.x, at.y);
    if (cell.Type != CellType::Brick)                    // cells where something is built stay without grass
        cell.Type = CellType::Tree;
    grid.SetCell(cell, at.x, at.y);
    if (Ref<EnviropmentObject> thing = placed->Get<EnviropmentObject>())
        PrefabPlacedEvent.Raise(*thing);
    return placed;
}
Ref<SceneObject> PrefabScatterer::PlasePrefabSimple(const core::IPoolIdentifier& prefabname, Vector3 position, Quaternion rotation)
{
    Ref<core::PoolableObject> thing = pool ? pool->Pop(prefabname, position, rotation) : nullptr;
    return thing ? &thing.Object() : nullptr;
}

// The ball starts at height 10 and falls 20 metres. Water is tested before the floor, so a flooded
// spot gives Water whatever the ball has hit.
PlacingProblemType PrefabScatterer::TestTerrain(Vector3 position, float radius, bool considerWater) const
{
    RayHit hit = SphereCast({{position.x, 10, position.z}, {0, -1, 0}}, radius, 20, Game().FindTerrainLayerMask());
    if (!hit)
        return PlacingProblemType::OtherObject;
    Ref<EnviropmentManager> place = Game().Enviropment;
    if (considerWater && place && place->LocationSettings()->IsWaterEnabled() && hit.point.y <= place->LocationSettings()->WaterYPosition())
        return PlacingProblemType::Water;
    return IsFloor(hit.collider.Object()) ? PlacingProblemType::None : PlacingProblemType::OtherObject;
}

}
