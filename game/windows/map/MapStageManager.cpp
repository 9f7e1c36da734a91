/*
 * Ties the map to the life of its stage: shown before the loading screen goes, subscribed while
 * the stage is active and hidden before the scene is unloaded, each time after StageManager's own
 * step.
 */
#include "game/windows/map/MapStageManager.h"
#include "game/windows/map/BaseMapManager.h"

namespace windows {

using world::StageManager;

COMPONENT(MapStageManager, uiMapManager)
COMPONENT(MapSceneManager)

void MapStageManager::OnPrepareBeforeLoadScreenOff()
{
    StageManager::OnPrepareBeforeLoadScreenOff();
    uiMapManager->Show();
}
void MapStageManager::OnStageActivated()
{
    StageManager::OnStageActivated();
    uiMapManager->Subscribe();
}
void MapStageManager::OnStageDeactivated()
{
    StageManager::OnStageDeactivated();
    uiMapManager->Unsubscribe();
}
void MapStageManager::OnBeforeStageSceneUnloaded()
{
    StageManager::OnBeforeStageSceneUnloaded();
    uiMapManager->Hide();
}

}
