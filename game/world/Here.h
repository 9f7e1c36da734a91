#pragma once
#include "game/core/CurrentGame.h"
#include "game/world/StageManager.h"

// The place where the player is now. Between places there is none, and none of this.
namespace world {

inline bool IsIn(StageType type)
{
    Ref<StageManager> stage = core::Game().StageManager;
    return stage && stage->StageType() == type;
}
// What analytics calls it.
inline std::string SceneNameHere()
{
    Ref<StageManager> stage = core::Game().StageManager;
    return stage ? stage->SceneName() : "";
}
// Its helper whose class is exactly T, if it has one.
template<class T> Ref<T> StageComponentHere()
{
    Ref<StageManager> stage = core::Game().StageManager;
    return stage ? stage->GetStageComponent<T>() : nullptr;
}

}
