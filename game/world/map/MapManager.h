#pragma once
#include "game/core/StageIDs.h"
#include "game/core/pools/PoolableObject.h"
#include "game/ui/widgets/SimpleButton.h"
#include "game/ui/windowing/AbstractWindowController.h"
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

class MapWindowView : public ui::AbstractWindowView
{
public:
    Ref<ui::SimpleButton> btnHome, btnForest1;
    Ref<Rect> placeHome, placeForest1;                   // each lies below its place
    Ref<Rect> signHome, signForest1;                     // where the player stands
};
class MapWindowController : public ui::AbstractWindowController<MapWindowView>, public ui::IOpen<Ref<MapManager>>
{
public:
    void Open(const Ref<MapManager>& value) override { map = value; }
    void Show(bool playAnimation, Handler<> onComplete) override;
    void Subscribe() override;

private:
    void OnHomeClick() { map->Enter(core::StageIDs::Home); }
    void OnForest1Click() { map->Enter(core::StageIDs::Forest1); }
    void PutBelow(Rect& widget, const SceneObject& place);
    Ref<MapManager> map;
};

}
