// Stands ready: nothing in the game uses it yet.
#pragma once
#include "engine/canvas/layout/Rect.h"
#include "game/Game.h"

namespace core { enum class PlayerGender; }

namespace windows {

// A small panel with the same choice as the start window, for scenes without windows. Content connects its buttons.
class StartScreenUI : public Component
{
public:
    Handler<core::PlayerGender> OnGenderChangedCallback;
    Handler<> OnStartButtonCallback;
    bool IsGenderSelectionMode = false;

    void OnMaleButton();
    void OnFemaleButton();
    void OnStartButton();
    // Does nothing when the player has no choice.
    void SetGenderSelectionLockMode(bool selectionLocked);

private:
    void Started() override;
    Ref<Rect> _genderButtons;
};

}
