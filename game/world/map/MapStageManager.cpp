#include "game/world/map/MapStageManager.h"
#include "game/core/CurrentGame.h"
#include "game/quests/QuestsProxy.h"
#include "game/world/map/BaseMapManager.h"

namespace world {

COMPONENT(MapStageManager, uiMapManager)

void MapStageManager::OnPrepareBeforeLoadScreenOff()
{
    StageManager::OnPrepareBeforeLoadScreenOff();
    uiMapManager->Show();
    if (core::Game().Quests)
        core::Game().Quests->SetQuestsActive(true);      // a task draws the view to its place before anybody sees the map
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
