#pragma once
#include "engine/base/Color.h"

// Colours that the game names once, such as "panel". Content and texts may use the names.
namespace engine {

void NameColor(std::string_view name, Color color);
// One of those, or whatever else ParseColor understands.
std::optional<Color> FindColor(std::string_view text);
// The same for code: a name that isn't known is reported, and white.
Color ColorOf(std::string_view name);

}
