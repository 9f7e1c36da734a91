/*
 * Gives the input field beside it a filter that passes a character on unchanged or turns it into
 * 0.
 */
#include "game/ui/widgets/PlayerNameValidator.h"
#include "engine/canvas/widgets/InputField.h"
#include <cctype>

namespace ui {

COMPONENT(PlayerNameValidator, maxLength)

void PlayerNameValidator::Created()
{
    Object().Get<InputField>()->SetFilter({this, &PlayerNameValidator::Validate});
}
char32_t PlayerNameValidator::Validate(const std::string&, int pos, char32_t ch)
{
    // The ASCII test has to come first, since isalnum is undefined for values beyond an unsigned
    // char.
    bool fits = ch < 128 && (std::isalnum(int(ch)) || ch == '#') && pos <= maxLength;
    return fits ? ch : 0;
}

}
