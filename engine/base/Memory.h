#pragma once

namespace engine {

// Gives freed memory back to the system, which the allocator otherwise keeps. That can take longer than a frame, so call it when
// nothing moves, such as behind a loading screen.
void ReturnFreeMemory();

}
