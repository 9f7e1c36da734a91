/*
 * Makes a copy of the scenery under `_3dRoot` and opens the start window over it when enabled. The
 * window's choice of gender goes to the scenery, its start button to EnterGame. Init isn't called
 * on the scenery, so it holds no previews and only its pivot turns.
 */
#include "game/windows/start/StartSceneManager.h"
#include "game/windows/start/StartFlow.h"

namespace windows {

COMPONENT(StartSceneManager, _uiRoot, _3dRoot, _start3D)

void StartSceneManager::Created()
{
    _isGenderSelectionMode = ReadGender();
    _scenery = Copy(_start3D, _3dRoot.Get())->GetInChildren<StartScreenScenery>();
}
void StartSceneManager::Enabled()
{
    StartWindowSettings settings{.OnGenderChangedCallback = {this, &StartSceneManager::OnGenderChanged},
                                 .OnStartButtonCallback = {this, &StartSceneManager::StartGame},
                                 .isFirst = _isGenderSelectionMode};
    Start(ShowStartWindow(_scenery, settings));
}
void StartSceneManager::OnGenderChanged(core::PlayerGender gender) { _scenery->OnGenderChanged(gender); }
void StartSceneManager::StartGame() { EnterGame(_isGenderSelectionMode); }

}
