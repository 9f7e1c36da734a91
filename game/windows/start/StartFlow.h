#pragma once
#include "game/windows/start/StartScreenScenery.h"
#include "game/windows/start/StartWindowController.h"

// What both start scenes do alike.
namespace windows {

// And tells analytics.
void ChooseGender(core::PlayerGender gender);
// Takes over who the player was; true when that is still to be chosen.
bool ReadGender();
// Opens the window in a moment, and locks its choice while the turntable swings.
Routine ShowStartWindow(Ref<StartScreenScenery> scenery, StartWindowSettings settings);
// Remembers the choice, and lets the player in.
void LetIn(bool wasChosen);

}
