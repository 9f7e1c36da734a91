#pragma once

namespace engine {

// How many errors the log was told so far, those that a LogCapture has taken included.
int LoggedErrors();

}
