#include "game/world/HomeStageManager.h"

namespace world {

COMPONENT(HomeStageManagerMain)

}
