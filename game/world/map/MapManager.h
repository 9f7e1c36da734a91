#pragma once
#include "game/core/StageIDs.h"
#include "game/core/pools/PoolableObject.h"
#include "game/world/map/MapStageManager.h"

namespace world {

// A place on the map, and the button over it.
struct MapPoint
{
    core::StageIDs stage = core::StageIDs::Home;
    Ref<SceneObject> place;
};

// The map's places. So far one touches a place, and is there.
class MapManager : public Component, public BaseMapManager
{
public:
    const std::vector<MapPoint>& Points() const { return _points; }
    void Enter(core::StageIDs stage);

    void Show() override;
    void Hide() override;
    void Subscribe() override;
    void Unsubscribe() override;

private:
    std::vector<MapPoint> _points;
    Ref<SceneObject> _player;                            // where the player stands
    Ref<core::PoolableObject> figure;
};

}
