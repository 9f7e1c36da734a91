/*
 * Keeps in the player's save which place stands on which numbered spot of the map. Lookups read
 * the saved table anew, and SetLocation is the one way here to change it. GetEmptyPoint only
 * proposes a spot: it stays free until SetLocation is called for it. SelectPoint and SetPoint do
 * not touch the save, but set the position in the settings of the place.
 */
#include "game/windows/map/MapPointManager.h"
#include "engine/base/Random.h"
#include "game/core/Dependency.h"
#include "game/player/PlayerManager.h"
#include "game/save/PlayerDataDb.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/windows/map/StagePoints.h"

namespace windows {

COMPONENT(MapPoint, pointId)

using Locations = std::map<int, int>;                    // the places by the numbers of their spots
static Locations ReadLocations() { return The<save::PlayerDataDb>().GetObject<Locations>(save::PP::LOCATION_ON_EVENT_POINT); }
static std::string NameOfLocation(int id) { return std::string(NameOf(save::DatabaseLocation(id))); }

int MapPoint::GetCurrentLocation() const
{
    Locations locations = ReadLocations();
    auto found = locations.find(pointId);
    // A spot that was never used and one that was freed look the same, since SetLocation saves
    // EMPTY instead of removing the entry.
    return found == locations.end() ? EMPTY : found->second;
}
bool MapPoint::IsEmpty()
{
    // True is only an assumption, as each MapPoint starts with it, so it is checked against the
    // save. False is believed without reading until SetEmpty changes it.
    if (_isEmpty)
        _isEmpty = GetCurrentLocation() == EMPTY;
    return _isEmpty;
}

void MapPointManager::SelectPoint(BaseStagePoint& point)
{
    BaseStageSettings& settings = point.SettingsBase();
    // A place without positions keeps the one it has.
    if (!settings.points.empty())
        settings.point = settings.points[0];
}
void MapPointManager::SetPoint(BaseStagePoint& point, const MapPoint& mapPoint)
{
    BaseStageSettings& settings = point.SettingsBase();
    // If no position has the number of the spot, nothing changes.
    for (const auto& known : settings.points)
        if (known.id == mapPoint.PointId())
        {
            settings.point = known;
            return;
        }
}

void MapPointManager::SetLocation(MapPoint& mapPoint, int locationId)
{
    // The flag and the save must change together, because IsEmpty does not read the save once the
    // flag is false.
    mapPoint.SetEmpty(locationId == MapPoint::EMPTY);
    Locations locations = ReadLocations();
    locations[mapPoint.PointId()] = locationId;
    The<save::PlayerDataDb>().SetObject(save::PP::LOCATION_ON_EVENT_POINT, locations);
}
Ref<MapPoint> MapPointManager::FindPoint(const MapPoints& eventPoints, const BaseStagePoint& point)
{
    for (const Ref<MapPoint>& mapPoint : eventPoints)
        if (mapPoint->GetCurrentLocation() == int(point.SettingsBase().stageDbId))
            return mapPoint;
    return nullptr;
}
void MapPointManager::ResetLocationPos(const MapPoints& eventPoints, const BaseStagePoint& point)
{
    if (Ref<MapPoint> held = FindPoint(eventPoints, point))
        SetLocation(*held, MapPoint::EMPTY);
}
Ref<MapPoint> MapPointManager::GetEmptyPoint(const MapPoints& eventPoints, const BaseStagePoint& point)
{
    const BaseStageSettings& settings = point.SettingsBase();
    MapPoints candidates;
    // Only spots whose number is among the positions of the place may be drawn.
    for (const Ref<MapPoint>& mapPoint : eventPoints)
        if (std::any_of(settings.points.begin(), settings.points.end(), [&](const auto& known) { return known.id == mapPoint->PointId(); }))
            candidates.push_back(mapPoint);
    // Draws without putting back, so it ends after as many draws as there are candidates. With
    // three candidates, two of them taken, it finds the free one by the third draw at the latest.
    while (!candidates.empty())
    {
        auto chosen = candidates.begin() + SharedRandom().Range(0, int(candidates.size()));
        if ((*chosen)->IsEmpty())
            return *chosen;
        // Reports each taken spot that was drawn, with the place that holds it. This has to come
        // before erase, which makes chosen invalid.
        services::AnalyticsHelper::Map::map_generate_location_event(NameOfLocation(int(settings.stageDbId)), ToText(The<player::PlayerManager>().LevelAttribute().CurrentValue()),
                                                                    NameOfLocation((*chosen)->GetCurrentLocation()));
        candidates.erase(chosen);
    }
    return nullptr;
}

}
