#pragma once
#include "game/world/StageManager.h"

namespace core { enum class PlayerGender; }

namespace windows {

class StartScreenScenery;

// The first scene of the game: shows the player's character, lets new players choose it, and starts the game.
class StartScreenStageManager : public world::StageManager
{
public:
    void OnGenderChanged(core::PlayerGender gender);
    void StartGame();
    void OnBeforeStageSceneUnloaded() override;

private:
    void OnAwake() override;
    void Started() override;

    Ref<StartScreenScenery> _scenery;
    bool _isGenderSelectionMode = false;
};

}
