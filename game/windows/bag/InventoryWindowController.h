#pragma once

namespace windows {

// What the player carries and wears.
// Nobody has written this window yet: opening it logs that, and gives none.
class InventoryWindowController {};

}
