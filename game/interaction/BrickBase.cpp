/*
 * Registers the component for built things, which has no behaviour of its own here.
 */
#include "game/interaction/BrickBase.h"

namespace interaction {

COMPONENT(BrickBase)

}
