#include "game/windows/map/MapWindowController.h"
#include "game/core/Dependency.h"
#include "game/save/PlayerDataDb.h"
#include "game/ui/UIManager.h"
#include "game/ui/widgets/SimpleButton.h"
#include "game/world/map/MapManager.h"

namespace windows {

using core::StageIDs;

COMPONENT(MapWindowView, screenId, btnHome, btnForest1, placeHome, placeForest1, signHome, signForest1)
WINDOW(MapWindowController)

// In the middle below where a place of the map is seen.
static void PutBelow(Rect& widget, const SceneObject& place)
{
    constexpr float width = 280, height = 150;
    Vector2 at = ui::UIManager::WorldToCanvasPoint(place.Position());
    widget.PlaceAt({at.x - width / 2, at.y + 12, width, height});
}
void MapWindowController::Show(bool playAnimation, Handler<> onComplete)
{
    int here = The<save::PlayerDataDb>().GetInt(save::PP::STAGE_CURRENT, int(StageIDs::Home));
    view->signHome.Object().SetActive(here == int(StageIDs::Home));
    view->signForest1.Object().SetActive(here == int(StageIDs::Forest1));
    AbstractWindowController::Show(playAnimation, onComplete);
    for (const world::MapPoint& point : map->Points())
        PutBelow(point.stage == StageIDs::Home ? *view->placeHome : *view->placeForest1, *point.place);
}
void MapWindowController::Subscribe()
{
    AbstractWindowController::Subscribe();
    view->btnHome->Subscribe({this, &MapWindowController::OnHomeClick});
    view->btnForest1->Subscribe({this, &MapWindowController::OnForest1Click});
}
void MapWindowController::OnHomeClick() { map->Enter(StageIDs::Home); }
void MapWindowController::OnForest1Click() { map->Enter(StageIDs::Forest1); }

}
