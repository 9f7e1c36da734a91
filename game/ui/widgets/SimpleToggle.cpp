#include "game/ui/widgets/SimpleToggle.h"

namespace ui {

COMPONENT(SimpleToggle, toggle)

}
