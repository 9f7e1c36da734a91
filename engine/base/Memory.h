#pragma once

namespace engine {

// Gives back to the system what was freed; otherwise whatever was needed at once, even for a moment, stays taken. It holds up the frame: for
// moments in which nobody sees one.
void ReturnFreeMemory();

}
