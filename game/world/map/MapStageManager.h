#pragma once
#include "game/world/StageManager.h"

namespace world {

// What the map shows, and what can be done there.
struct BaseMapManager
{
    virtual ~BaseMapManager() = default;
    virtual void Show() = 0;
    virtual void Hide() = 0;
    virtual void Subscribe() = 0;
    virtual void Unsubscribe() = 0;
};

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
