/*
 * Passes clicks on its buttons to the two callbacks and shows the gender buttons only when there
 * is a choice. IsGenderSelectionMode has to be set before Started, which reads it.
 */
#include "game/windows/start/StartScreenUI.h"
#include "game/core/settings/PlayerGender.h"

namespace windows {

COMPONENT(StartScreenUI, _genderButtons)

void StartScreenUI::Started() { _genderButtons.Object().SetActive(IsGenderSelectionMode); }
void StartScreenUI::SetGenderSelectionLockMode(bool selectionLocked)
{
    if (IsGenderSelectionMode)
        _genderButtons.Object().SetActive(!selectionLocked);
}
void StartScreenUI::OnMaleButton() { OnGenderChangedCallback(core::PlayerGender::Male); }
void StartScreenUI::OnFemaleButton() { OnGenderChangedCallback(core::PlayerGender::Female); }
void StartScreenUI::OnStartButton()
{
    // Hidden first, so the button can't be pressed again while the game starts.
    Object().SetActive(false);
    OnStartButtonCallback();
}

}
