/*
 * Passes the steps of the stage's life on to the map's window, known here only through its base
 * class.
 */
#pragma once
#include "game/world/StageManager.h"

namespace world {

class BaseMapManager;

// The map between the places.
class MapStageManager : public StageManager
{
public:
    void OnPrepareBeforeLoadScreenOff() override;
    void OnStageActivated() override;
    void OnStageDeactivated() override;
    void OnBeforeStageSceneUnloaded() override;

private:
    Ref<BaseMapManager> uiMapManager;
};

}
