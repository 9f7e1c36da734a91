#pragma once

namespace windows {

// What the player is good at, and what could be next.
// Nobody has written this window yet: opening it logs that, and gives none.
class SkillWindowController {};

}
