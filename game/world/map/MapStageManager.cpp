/*
 * Ties the map's window to its stage: shown before the load screen goes, listening only from
 * activation to deactivation, hidden before the scene unloads. In each step the base class goes
 * first.
 */
#include "game/world/map/MapStageManager.h"
#include "game/world/map/BaseMapManager.h"

namespace world {

COMPONENT(MapStageManager, uiMapManager)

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
