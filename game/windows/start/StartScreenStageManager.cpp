/*
 * Runs the start scene: it reads the gender on awake, fills the scenery and opens the start window
 * once started, and passes the window's choice and start on. The previews are released when the
 * scene is about to be unloaded.
 */
#include "game/windows/start/StartScreenStageManager.h"
#include "game/core/Dependency.h"
#include "game/ui/toasts/NotificationManager.h"
#include "game/windows/start/StartFlow.h"

namespace windows {

COMPONENT(StartScreenStageManager)

void StartScreenStageManager::OnAwake()
{
    _isGenderSelectionMode = ReadGender();
    _scenery = Object().GetInChildren<StartScreenScenery>();
    The<ui::NotificationManager>();
}
void StartScreenStageManager::Started()
{
    // Init relies on the gender that ReadGender set in OnAwake: it decides who is placed and which
    // way the pivot faces.
    _scenery->Init(_isGenderSelectionMode);
    StartWindowSettings settings{.OnGenderChangedCallback = {this, &StartScreenStageManager::OnGenderChanged},
                                 .OnStartButtonCallback = {this, &StartScreenStageManager::StartGame},
                                 .isFirst = _isGenderSelectionMode};
    Start(ShowStartWindow(_scenery, settings));
}

void StartScreenStageManager::OnGenderChanged(core::PlayerGender gender) { _scenery->OnGenderChanged(gender); }
void StartScreenStageManager::StartGame() { EnterGame(_isGenderSelectionMode); }
// Not earlier, since the scenery is visible until the loading screen covers it.
void StartScreenStageManager::OnBeforeStageSceneUnloaded()
{
    StageManager::OnBeforeStageSceneUnloaded();
    _scenery->OnStartGame();
}

}
