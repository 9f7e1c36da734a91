#pragma once

namespace windows {

// Where the player builds at home.
// Nobody has written this window yet: opening it logs that, and gives none.
class BuildingWindowController {};

}
