#pragma once

namespace engine {

// Whether what runs now answers a finger that has just touched a widget.
bool IsAnsweringFinger();
// Whether any finger is down.
bool IsAnyFingerDown();

}
