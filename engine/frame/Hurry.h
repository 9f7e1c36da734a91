#pragma once

namespace engine {

// While this is set, the main loop rests less between two frames. For work that takes many short frames, such as starting services one after the other.
inline bool framesHurry = false;

}
