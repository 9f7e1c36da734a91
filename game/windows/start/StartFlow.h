#pragma once
#include "game/windows/start/StartScreenScenery.h"
#include "game/windows/start/StartWindowController.h"

// What the first scene (StartScreenStageManager) and StartSceneManager have in common.
namespace windows {

// Sets whether the player is a man or a woman, and tells analytics.
void ChooseGender(core::PlayerGender gender);
// Reads from the save whether the player is a man or a woman. True when he still has to choose that.
bool ReadGender();
// Opens the start window two frames later. It can't be used to choose somebody else while the turntable moves.
Routine ShowStartWindow(Ref<StartScreenScenery> scenery, StartWindowSettings settings);
// Saves the choice if there was one, and starts the game.
void EnterGame(bool wasChosen);

}
