#pragma once

namespace engine {

// From now on large blocks go back to the system as soon as they are freed.
void ReturnLargeBlocks();
// Gives back to the system what was freed. Otherwise whatever was needed at once, even for a moment, stays taken. It holds up the frame: for
// moments in which nobody sees one.
void ReturnFreeMemory();

}
