/*
 * Registers the wall's controller as a component; all its behaviour is inherited.
 */
#include "game/places/building/ConstructionWallInteractionController.h"

namespace places {

COMPONENT(ConstructionWallInteractionController)

}
