#include "game/ui/widgets/SimpleToggle.h"

namespace ui {

COMPONENT(SimpleToggle, toggle)

void SimpleToggle::Created()
{
    if (!toggle)
        toggle = Object().Get<Toggle>();
}

}
