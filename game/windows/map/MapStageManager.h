#pragma once
#include "game/world/StageManager.h"

namespace windows {

class BaseMapManager;

// The stage manager of the map.
class MapStageManager : public world::StageManager
{
public:
    void OnPrepareBeforeLoadScreenOff() override;
    void OnStageActivated() override;
    void OnStageDeactivated() override;
    void OnBeforeStageSceneUnloaded() override;

private:
    Ref<BaseMapManager> uiMapManager;
};

// For a map that needs no BaseMapManager. Stands ready: nothing in the game uses it yet.
class MapSceneManager : public world::StageManager {};

}
