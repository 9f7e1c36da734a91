#include "game/ui/windowing/AbstractWindowController.h"
#include "game/core/IGameInput.h"

namespace ui {

void ResetGameInput()
{
    if (Ref<core::IGameInput> input = Find<core::IGameInput>())
        input->ResetInput();
}

}
