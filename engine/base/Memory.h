#pragma once

namespace engine {

// Until free memory is returned, more comes in large pages where the system has them: a start touches a hundred megabytes, and each small
// page costs a fault. Call it before the memory is needed.
void UseLargePages();
// Fetches the first of them, all of which a start with a window needs: for a worker, while the main thread has other things to do.
void FetchPagesAhead();
// Gives back to the system what was freed, and from then on large blocks as soon as they are. Otherwise whatever was needed at once, even for
// a moment, stays taken. It holds up the frame: for moments in which nobody sees one.
void ReturnFreeMemory();

}
