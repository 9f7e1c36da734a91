#pragma once
#include <cstdint>
#include <optional>
#include <string_view>

namespace engine {

// Red, green, blue and opacity, each 0…1.
struct Color
{
    float r = 1, g = 1, b = 1, a = 1;
    bool operator==(const Color&) const = default;
    Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
};
Color Lerp(Color a, Color b, float share);
// "#1E2529", "#1E2529EB", "#FFF" or a name such as "red"; nothing for anything else.
std::optional<Color> ParseColor(std::string_view text);
// Four bytes r, g, b, a, as the graphics card reads them.
uint32_t Packed(Color color);

}
