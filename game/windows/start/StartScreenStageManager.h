#pragma once
#include "game/world/StageManager.h"

namespace core { enum class PlayerGender; }

namespace windows {

class StartScreenScenery;

// The first place: shows who plays, lets new players choose, and lets them in.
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
