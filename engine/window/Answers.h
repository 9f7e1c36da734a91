#pragma once

namespace engine {

// Whether the present code was called by the touch of a widget.
bool IsAnsweringFinger();
// Whether a finger is on the screen, or the mouse button is pressed.
bool IsAnyFingerDown();

}
