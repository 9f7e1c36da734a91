#include "game/ui/widgets/SimpleToggle.h"
#include "game/core/CurrentGame.h"

namespace ui {

COMPONENT(SimpleToggle, toggle)

// When the game ends, toggles keep their state, since some of them are saved settings.
void SimpleToggle::Disabled()
{
    if (!core::CurrentGame::IsApplicationQuitting())
        Deselect();
}

}
