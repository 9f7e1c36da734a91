#pragma once

namespace player {

// The slots of the equipment. Their numbers are the player's cells.
enum class EquipmentSlot { None = -1, Head, Body, Legs, Feet, Weapon, Backpack, Belt };
enum class ToolType { None, Axe, Pick };
// The animations of work.
enum class WorkAnimationType { None, InteractUpperInstant, InteractLowerInstant, InteractUpperContinuous, InteractLowerContinuous, Chop, Pick };

}
