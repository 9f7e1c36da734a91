#include "game/ui/windowing/AbstractWindowController.h"
#include "game/core/IGameInput.h"
#include "game/ui/windowing/WindowsManager.h"

namespace ui {

void ResetGameInput()
{
    if (Ref<core::IGameInput> input = Find<core::IGameInput>())
        input->ResetInput();
}
void GoBack() { WindowsManager::Back(); }

}
