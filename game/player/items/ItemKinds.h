#pragma once

namespace player {

// Where something is worn, and its cell there.
enum class EquipmentSlot { None = -1, Head, Body, Legs, Feet, Weapon, Backpack, Belt };
enum class ToolType { None, Axe, Pick };
// How somebody moves while working on something.
enum class WorkAnimationType { None, InteractUpperInstant, InteractLowerInstant, InteractUpperContinuous, InteractLowerContinuous, Chop, Pick };

}
