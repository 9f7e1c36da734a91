/*
 * Names _rows, the count that Started hands to Reset, for the COMPONENT macro.
 */
#include "game/playground/gallery/Numbers.h"

namespace playground {

COMPONENT(GalleryNumbers, _rows)

}
