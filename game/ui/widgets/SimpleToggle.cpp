#include "game/ui/widgets/SimpleToggle.h"
#include "game/core/CurrentGame.h"

namespace ui {

COMPONENT(SimpleToggle, toggle)

// What was chosen stays chosen for the next start.
void SimpleToggle::Disabled()
{
    if (!core::CurrentGame::IsApplicationQuitting())
        Deselect();
}

}
