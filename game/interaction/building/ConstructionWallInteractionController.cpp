/*
 * Makes the wall a component; its behaviour comes wholly from its base.
 */
#include "game/interaction/building/ConstructionWallInteractionController.h"

namespace interaction {

COMPONENT(ConstructionWallInteractionController)

}
