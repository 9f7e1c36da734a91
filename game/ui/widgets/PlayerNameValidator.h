#pragma once
#include "game/Game.h"

namespace ui {

// Stands beside the input field for the player's name. Allows letters and digits of ASCII, and "#".
class PlayerNameValidator : public Component
{
public:
    void Created() override;
    // Gives the letter, or 0 when it isn't allowed there.
    char32_t Validate(const std::string& text, int pos, char32_t ch);

    int maxLength = 12;
};

}
