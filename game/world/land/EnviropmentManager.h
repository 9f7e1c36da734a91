#pragma once
#include "game/core/pools/IPoolIdentifier.h"
#include "game/world/land/BiomSettings.h"
#include "game/world/land/EnviropmentObjectsGrid.h"
#include "game/world/land/LocationSettings.h"
#include "game/world/land/NatureSettings.h"
#include <map>

namespace engine { class NavigationSurface; }

namespace world {

class EnviropmentObject;

// The surroundings in a place: where it ends, how its ground lies, and what stands there. Every place but the map has one:
//     Game().Enviropment->IsPointInLocationBoundaries(point)
//     Game().Enviropment->LocationSettings()->WaterYPosition()
class EnviropmentManager : public Component
{
public:
    // ---- what it is like
    const Ref<NavigationSurface>& Surface() const { return surface; }
    const Ref<world::LocationSettings>& LocationSettings() const { return _locationSettings; }
    // Also begins a new, empty grid of the size that these settings have.
    void SetLocationSettings(Ref<world::LocationSettings> value);
    const Ref<BiomSettings>& Biom() const { return biom; }
    void SetBiom(Ref<BiomSettings> value) { biom = value; }
    const Ref<NatureSettings>& Nature() const { return nature; }
    void SetNature(Ref<NatureSettings> value) { nature = value; }
    // None before there are settings.
    EnviropmentObjectsGrid* ObjectGrid() const { return _objectGrid.get(); }
    // How many of each kind were placed on the ground so far.
    const std::map<EnviropmentObjectType, int>& EnviropmentObjectTypeMap() const { return enviropmentObjectTypeMap; }
    // From the world into the place, as it was when the place started.
    static inline Matrix WorldToLocalMatrix;

    // ---- growing it
    void Init();
    void GenerateTerrain();
    // Places one thing for each of the kinds.
    void CreateEnviropment(std::vector<EnviropmentObjectType> queue);

    // ---- placing enemies and scenery; none where that is impossible
    // On the ground below the position, which must be free and dry.
    Ref<SceneObject> PlacePrefabWithTerrainTest(const core::IPoolIdentifier& prefabName, Vector3 position, Quaternion rotation, bool keep = true, const Value::List& data = {});
    // Exactly there.
    Ref<SceneObject> PlacePrefabSimple(const core::IPoolIdentifier& prefabName, Vector3 position, Quaternion rotation, bool keep = true, const Value::List& data = {});

    // ---- questions
    // The square below a point of the place. It may lie outside the grid.
    Cell GetCell(Vector3 localPosition) const;
    // Always empty. HideGrassArea finds the squares itself.
    std::vector<Cell> GetObjectGridCoordsByBounds(const Box&) const { return {}; }
    // Grass that was hidden twice has to be shown twice.
    void SetGrassVisible(bool isVisible, const std::vector<Cell>& coords);
    bool IsPointInLocationBoundaries(Vector3 worldPoint) const;
    // The nearest point within the boundaries, which are moved outwards by `factor` metres for this.
    Vector3 ClampPoint(Vector3 worldPosition, Vector2 factor = {}) const;
    // A point some steps outside the place, beyond the nearest edge.
    Vector3 GetNearestExitPoint(Vector3 worldPosition) const;
    // False, and the world's middle, where there is no ground.
    bool TryGetTerrainPointAndNormal(Vector3 worldPosition, Vector3& point, Vector3& normal) const;

private:
    void Created() override;
    void Started() override { WorldToLocalMatrix = Object().FromWorld(); }
    void Count(EnviropmentObject& placed);
    // Places an enemy. False when the enemies' pool doesn't know the key.
    bool TryPlaceEnemy(const core::IPoolIdentifier& key, Vector3 position, Quaternion rotation, Ref<SceneObject>& placed) const;

    Color _dayLightColor, _nightLightColor;              // these and the next two stand ready: a place has its light from its LocationSettings
    float _dayLightIntensity = 1, _nightLightIntensity = 1;
    std::vector<Ref<SceneObject>> _objectsToInstantiate; // become parts of it when it is made
    Ref<world::LocationSettings> _locationSettings;
    Ref<NavigationSurface> surface;
    Ref<BiomSettings> biom;
    Ref<NatureSettings> nature;
    std::unique_ptr<EnviropmentObjectsGrid> _objectGrid;
    std::map<EnviropmentObjectType, int> enviropmentObjectTypeMap;
};

}
