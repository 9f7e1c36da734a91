#include "game/actors/targets/RadarMarkController.h"

namespace actors {

COMPONENT(RadarMarkController, _radarMarkType)

}
