#pragma once
#include "game/Game.h"

namespace ui {

// Beside the field in which players write their name: takes letters and digits without accents, and "#".
class PlayerNameValidator : public Component
{
public:
    void Created() override;
    // The letter itself, or 0 when it can't stand there.
    char32_t Validate(const std::string& text, int pos, char32_t ch);

    int maxLength = 12;
};

}
