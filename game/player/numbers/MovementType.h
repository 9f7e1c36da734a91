/*
 * The ways of moving, which perk filters may give by name or number, so that names and order both
 * matter.
 */
#pragma once

namespace player {

enum class MovementType { Normal, Crouching, Aiming };

}
