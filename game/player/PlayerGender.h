/*
 * Gives the player's gender as a number: Female is 0, Male is 1.
 */
#pragma once

namespace player {

enum class PlayerGender { Female, Male };

}
