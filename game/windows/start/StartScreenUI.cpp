#include "game/windows/start/StartScreenUI.h"
#include "game/player/PlayerGender.h"

namespace windows {

COMPONENT(StartScreenUI, _genderButtons)

void StartScreenUI::Started() { _genderButtons.Object().SetActive(IsGenderSelectionMode); }
void StartScreenUI::SetGenderSelectionLockMode(bool selectionLocked)
{
    if (IsGenderSelectionMode)
        _genderButtons.Object().SetActive(!selectionLocked);
}
void StartScreenUI::OnMaleButton() { OnGenderChangedCallback(player::PlayerGender::Male); }
void StartScreenUI::OnFemaleButton() { OnGenderChangedCallback(player::PlayerGender::Female); }
void StartScreenUI::OnStartButton()
{
    Object().SetActive(false);
    OnStartButtonCallback();
}

}
