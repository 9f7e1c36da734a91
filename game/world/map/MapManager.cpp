#include "game/world/map/MapManager.h"
#include "game/core/GameEngine.h"
#include "game/core/Runner.h"
#include "game/save/PlayerDataDb.h"
#include "game/ui/windowing/WindowsManager.h"

namespace world {

using core::StageIDs;
using save::PP;

COMPONENT(MapStageManager, _stageType, _prefabsToInstantiate, uiMapManager)
COMPONENT(MapManager, _points, _player)
COMPONENT(MapWindowView, screenId, btnHome, btnForest1, signHome, signForest1)
WINDOW(MapWindowController)

static save::PlayerDataDb& Player() { return save::PlayerDataDb::Instance(); }

void MapManager::Show()
{
    int here = Player().GetInt(PP::STAGE_CURRENT, int(StageIDs::Home));
    for (const MapPoint& point : _points)
        if (int(point.stage) == here && point.place && _player)
            _player->SetPosition(point.place->Position());
    ui::WindowsManager::Open<MapWindowController>(Ref<MapManager>(this), false);
}
void MapManager::Hide() { ui::WindowsManager::Back(); }
void MapManager::Subscribe() {}
void MapManager::Unsubscribe() {}

// Who goes elsewhere finds a place anew; who only looked at the map comes back to what was left.
void MapManager::Enter(StageIDs stage)
{
    core::Runner& runner = *core::GameEngine::Instance()->Dependency().Runner;
    if (Player().GetInt(PP::STAGE_CURRENT, int(StageIDs::Home)) != int(stage))
        runner.ResetCurrentScene();
    Player().SetInt(PP::STAGE_CURRENT, int(stage));
    Player().SetInt(PP::STAGE_NEXT, int(stage));
    runner.ExitStage();
}

void MapWindowController::Show(bool playAnimation, Handler<> onComplete)
{
    int here = Player().GetInt(PP::STAGE_CURRENT, int(StageIDs::Home));
    view->signHome.Object().SetActive(here == int(StageIDs::Home));
    view->signForest1.Object().SetActive(here == int(StageIDs::Forest1));
    AbstractWindowController::Show(playAnimation, onComplete);
}
void MapWindowController::Subscribe()
{
    AbstractWindowController::Subscribe();
    view->btnHome->Subscribe({this, &MapWindowController::OnHomeClick});
    view->btnForest1->Subscribe({this, &MapWindowController::OnForest1Click});
}

}
