#pragma once
#include "game/Game.h"

namespace windows {

class BaseStagePoint;

// A spot of the map on which a passing place may stand.
class MapPoint : public Component
{
public:
    static constexpr int EMPTY = -1;

    int PointId() const { return pointId; }
    bool IsEmpty();
    void SetEmpty(bool value) { _isEmpty = value; }
    // The number in the save of the place that stands there, or EMPTY.
    int GetCurrentLocation() const;

private:
    int pointId = 0;                                     // as the map's data calls it
    bool _isEmpty = true;
};

// Knows which passing place stands on which spot. There is one for each visit of the map.
class MapPointManager : public Mortal
{
public:
    using MapPoints = std::vector<Ref<MapPoint>>;

    // The place lies where its data says first, or where it names that spot.
    static void SelectPoint(BaseStagePoint& point);
    static void SetPoint(BaseStagePoint& point, const MapPoint& mapPoint);

    void SetLocation(MapPoint& mapPoint, int locationId);
    // Frees the spot on which the place stands.
    void ResetLocationPos(const MapPoints& eventPoints, const BaseStagePoint& point);
    // Any free spot that the place knows; none when all are taken.
    Ref<MapPoint> GetEmptyPoint(const MapPoints& eventPoints, const BaseStagePoint& point);
    // The spot on which the place stands, or none.
    static Ref<MapPoint> FindPoint(const MapPoints& eventPoints, const BaseStagePoint& point);
};

}
