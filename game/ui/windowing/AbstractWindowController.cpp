/*
 * Drops the fingers first and then the input of the game, if there is one; going back is left to
 * WindowsManager.
 */
#include "game/ui/windowing/AbstractWindowController.h"
#include "engine/window/Fingers.h"
#include "game/core/IGameInput.h"
#include "game/ui/windowing/WindowsManager.h"

namespace ui {

void ResetGameInput()
{
    AllFingersLost();
    if (Ref<core::IGameInput> input = Find<core::IGameInput>())
        input->ResetInput();
}
void GoBack() { WindowsManager::Back(); }

}
