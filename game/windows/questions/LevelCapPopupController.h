#pragma once

namespace windows {

// The player has reached the highest level.
// Nobody has written this window yet: opening it logs that, and gives none.
class LevelCapPopupController {};

}
