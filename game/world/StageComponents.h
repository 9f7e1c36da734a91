#pragma once
#include "game/world/StageManager.h"

// Small helpers of places.
namespace world {

// Marks a place. Stands ready: nothing in the game uses it yet.
class KeeperStageComponent : public StageManagerComponentBase {};

// Fills pools with copies once the place is there, so that the game needn't make them during play. Stands ready: nothing in the game uses it yet.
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

// Switches things on, one after another. Stands ready: nothing in the game uses it yet.
class ActivationOrder : public Component
{
    void Created() override;
    std::vector<Ref<SceneObject>> _objects;
};

}
