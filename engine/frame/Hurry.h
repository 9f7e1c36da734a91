#pragma once

namespace engine {

// While much waits for the next frame, such as services that start one after the other, the main loop rests less between two.
inline bool framesHurry = false;

}
