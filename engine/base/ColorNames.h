#pragma once
#include "engine/base/Color.h"

// Colours that the game gives a name, such as "panel". Content files and texts can use these names wherever they need a colour.
namespace engine {

void NameColor(std::string_view name, Color color);
// The colour of that name, or what ParseColor makes of the text.
std::optional<Color> FindColor(std::string_view text);
// The same for code. An unknown name is written to the log, and gives white.
Color ColorOf(std::string_view name);

}
