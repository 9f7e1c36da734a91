#pragma once

namespace engine {

// Lets the memory of this program come in large pages where the system has them: a start touches a hundred megabytes, and each small
// page costs a fault. Call it before the memory is needed.
void UseLargePages();
// Gives back to the system what was freed. Otherwise whatever was needed at once, even for a moment, stays taken. It holds up the frame: for
// moments in which nobody sees one.
void ReturnFreeMemory();

}
