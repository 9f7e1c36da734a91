// Stands ready: nothing in the game uses it yet.
#pragma once
#include "game/Game.h"

namespace core { enum class PlayerGender; }

namespace windows {

class StartScreenScenery;

// Shows the start window over a scene without a stage manager. Nobody stands on its turntable.
class StartSceneManager : public Component
{
public:
    void OnGenderChanged(core::PlayerGender gender);
    void StartGame();

private:
    void Created() override;
    void Enabled() override;

    Ref<SceneObject> _uiRoot, _3dRoot, _start3D;         // the last one is the template of the scenery
    Ref<StartScreenScenery> _scenery;
    bool _isGenderSelectionMode = false;
};

}
