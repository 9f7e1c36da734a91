#pragma once
#include "game/world/StageManager.h"

// Small helpers of places.
namespace world {

// Marks a place. It does nothing, and nothing looks for it yet.
class KeeperStageComponent : public StageManagerComponentBase {};

// Fills pools with copies once the place is there, so that the game needn't make them during play.
class PoolReserver : public StageManagerComponentBase
{
    struct ReserveStruct { std::string PrefabId; int Count = 1; };
    void Started() override;
    void OnLaunchComplete();
    std::vector<ReserveStruct> _reserve;
};

// Makes its object's Sun the light that follows the place's settings.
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
