/*
 * Names the ways somebody can move: upright, crouched or aiming.
 */
#pragma once

namespace actors {

enum class MovementType { Normal, Crouching, Aiming };

}
