#pragma once
#include "game/core/pools/Pools.h"
#include "game/save/DatabaseLocation.h"
#include "game/world/land/BiomSettings.h"
#include "game/world/land/EnviropmentObjectsGrid.h"
#include "game/world/land/LocationSettings.h"
#include "game/world/land/NatureSettings.h"

namespace interaction { class KeepablePoolWatchdogComponent; }

namespace world {

class EnviropmentObject;
class Lander;

// Why nothing can be put down somewhere.
enum class PlacingProblemType { None, OtherObject, Water };

// Puts the things of a place on its ground: trees, stones, whatever its pool holds. Its cells are counted from the middle of the place.
class PrefabScatterer : public Component
{
public:
    // Raised when something was put on the ground, and its cell is taken.
    Event<EnviropmentObject&> PrefabPlacedEvent;

    const Ref<core::EnviropmentPool>& Pool() const { return pool; }
    // Where things may come, and how high the ground is there.
    const std::vector<Box>& PrefabScatterAreas() const { return _prefabScatterAreas; }
    void SetPrefabScatterAreas(std::vector<Box> value) { _prefabScatterAreas = std::move(value); }

    // One thing for each of the kinds, in their order. What finds no place after some tries is left out.
    void Scatter(const std::vector<EnviropmentObjectType>& queue, const LocationSettings& locationSettings, const BiomSettings& biom, const NatureSettings& nature, EnviropmentObjectsGrid& grid);
    // Brings back what was saved of a place.
    void Load(save::DatabaseLocation location, const LocationSettings& locationSettings, EnviropmentObjectsGrid& grid);

    // Puts a thing on the ground below a height. None where something stands, or where it would get wet and shouldn't.
    Ref<SceneObject> PlasePrefabWithTerrainTest(const core::IPoolIdentifier& prefabname, Vector3 worldPosition, Quaternion rotation, const LocationSettings& locationSettings,
                                                EnviropmentObjectsGrid& grid, WaterFillingType waterFillingType = WaterFillingType::None, float height = 10, float length = 50);
    // Exactly there; none for an unknown key.
    Ref<SceneObject> PlasePrefabSimple(const core::IPoolIdentifier& prefabname, Vector3 position, Quaternion rotation);
    // Whether a ball that falls there ends on free ground.
    PlacingProblemType TestTerrain(Vector3 position, float radius, bool considerWater) const;
    static bool IsFloor(const SceneObject& object);
    // Whether a thing that needs `room` metres can stand there. Such things keep their distance from each other, and an arm's length from everything else.
    bool HasRoom(Vector3 place, float room) const;

    Cell GetCell(Vector3 worldPosition, const LocationSettings& settings) const;
    // The middle of a cell.
    Vector3 CellToWorldPosition(Cell cell, const LocationSettings& settings) const;

private:
    struct Last { EnviropmentObjectType kind = EnviropmentObjectType::Unknown; Cell cell; };
    struct Area { int minX, maxX, minY, maxY; bool Has(Cell cell) const { return cell.x >= minX && cell.x <= maxX && cell.y >= minY && cell.y <= maxY; } };
    void Created() override;
    void ScatterOne(EnviropmentObjectType kind, const LocationSettings& settings, const BiomSettings& biom, const NatureSettings& nature, EnviropmentObjectsGrid& grid, Last& last);
    static Cell Candidate(const Area& area, WaterFillingType water, bool groups, const EnviropmentObjectsGrid& grid, const Last& last);

    std::vector<Box> _prefabScatterAreas;
    struct Taken { Vector3 place; float room; };
    std::vector<Taken> taken;
    std::vector<Ref<Lander>> _landerArray;               // they come down once all is there
    Ref<core::EnviropmentPool> pool;
    Ref<interaction::KeepablePoolWatchdogComponent> _watchdog;
};

}
