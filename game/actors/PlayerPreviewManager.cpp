/*
 * Registers the preview component with the engine, along with its scene reference.
 */
#include "game/actors/PlayerPreviewManager.h"

namespace actors {

COMPONENT(PlayerPreviewManager, _playerPreviewPosition)

}
