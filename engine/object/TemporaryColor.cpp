#include "engine/base/Color.h"
namespace engine { __attribute__((weak)) std::optional<Color> ParseColor(std::string_view) { return {}; } }
