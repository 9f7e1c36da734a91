#pragma once

namespace debug {

// What testers can change while they play.
// Nobody has written this window yet: opening it logs that, and gives none.
class DebugWindowController {};

}
