/*
 * Registers the keepable place, with `_dataBaseId` as its listed field.
 */
#include "game/world/KeepableStageManager.h"

namespace world {

COMPONENT(KeepableStageManager, _dataBaseId)

}
