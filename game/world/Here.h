#pragma once
#include "game/core/CurrentGame.h"
#include "game/world/StageManager.h"

// About the place where the player is now. Between places there is none: then the answers are false, "" and none.
namespace world {

inline bool IsIn(StageType type)
{
    Ref<StageManager> stage = core::Game().StageManager;
    return stage && stage->StageType() == type;
}
// The place's name in analytics.
inline std::string SceneNameHere()
{
    Ref<StageManager> stage = core::Game().StageManager;
    return stage ? stage->SceneName() : "";
}
// The place's helper whose class is exactly T; none when there is no such.
template<class T> Ref<T> StageComponentHere()
{
    Ref<StageManager> stage = core::Game().StageManager;
    return stage ? stage->GetStageComponent<T>() : nullptr;
}

}
