/*
 * Tells the two genders of a person apart; a zeroed value means Female.
 */
#pragma once

namespace core {

enum class PlayerGender { Female, Male };

}
