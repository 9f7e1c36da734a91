#pragma once
#include "game/world/StageManager.h"

// Small helpers of places.
namespace world {

// Marks a place.
class KeeperStageComponent : public StageManagerComponentBase {};

// Makes copies in advance once the place is there, so that nobody waits for them while he plays.
class PoolReserver : public StageManagerComponentBase
{
    struct ReserveStruct { std::string PrefabId; int Count = 1; };
    void Started() override;
    void OnLaunchComplete();
    std::vector<ReserveStruct> _reserve;
};

// Stands on the light that follows the place's settings.
class SceneLight : public Component
{
    void Created() override;
};

// Switches things on, one after another.
class ActivationOrder : public Component
{
    void Created() override;
    std::vector<Ref<SceneObject>> _objects;
};

}
