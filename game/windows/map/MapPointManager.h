#pragma once
#include "game/Game.h"

namespace windows {

class BaseStagePoint;

// A spot on the map where a TemporaryEventStagePoint can appear.
class MapPoint : public Component
{
public:
    static constexpr int EMPTY = -1;

    int PointId() const { return pointId; }
    bool IsEmpty();
    void SetEmpty(bool value) { _isEmpty = value; }
    // The save::DatabaseLocation of the place that is there, or EMPTY.
    int GetCurrentLocation() const;

private:
    int pointId = 0;                                     // its number in the data of the map
    bool _isEmpty = true;
};

// Knows which TemporaryEventStagePoint is on which spot. The map makes a new MapPointManager each time it is opened.
class MapPointManager : public Mortal
{
public:
    using MapPoints = std::vector<Ref<MapPoint>>;

    // SelectPoint sets the place's position to the first one in its data, SetPoint to the one with the number of this spot.
    static void SelectPoint(BaseStagePoint& point);
    static void SetPoint(BaseStagePoint& point, const MapPoint& mapPoint);

    void SetLocation(MapPoint& mapPoint, int locationId);
    // Frees the spot where the place is.
    void ResetLocationPos(const MapPoints& eventPoints, const BaseStagePoint& point);
    // A random free spot that is allowed for the place; none when all are taken.
    Ref<MapPoint> GetEmptyPoint(const MapPoints& eventPoints, const BaseStagePoint& point);
    // The spot where the place is; none when it has no spot.
    static Ref<MapPoint> FindPoint(const MapPoints& eventPoints, const BaseStagePoint& point);
};

}
