#pragma once

namespace engine {

// How many errors were logged since the program started, those that a LogCapture has collected included.
int LoggedErrors();

}
