/*
 * Turns text into colours and colours into the bytes for the graphics card. Names and digits both
 * become one number with red in its highest byte, which FromBytes splits; Packed puts red in the
 * lowest, so its result doesn't fit FromBytes.
 */
#include "engine/base/Color.h"
#include "engine/base/Text.h"
#include "engine/base/Vector.h"
#include <charconv>

namespace engine {

static Color FromBytes(uint32_t rgba)
{
    auto part = [rgba](int shift) { return float(rgba >> shift & 255) / 255; };
    return {part(24), part(16), part(8), part(0)};
}
struct NamedColor { std::string_view name; uint32_t rgba; };
static constexpr NamedColor named[] = {
    {"aqua", 0x00FFFFFF}, {"black", 0x000000FF}, {"blue", 0x0000FFFF}, {"brown", 0xA52A2AFF}, {"cyan", 0x00FFFFFF}, {"fuchsia", 0xFF00FFFF},
    {"gray", 0x808080FF}, {"green", 0x008000FF}, {"grey", 0x808080FF}, {"lime", 0x00FF00FF}, {"magenta", 0xFF00FFFF}, {"maroon", 0x800000FF},
    {"navy", 0x000080FF}, {"olive", 0x808000FF}, {"orange", 0xFFA500FF}, {"purple", 0x800080FF}, {"red", 0xFF0000FF}, {"silver", 0xC0C0C0FF},
    {"teal", 0x008080FF}, {"white", 0xFFFFFFFF}, {"yellow", 0xFFFF00FF}};

Color Lerp(Color a, Color b, float share)
{
    return {Lerp(a.r, b.r, share), Lerp(a.g, b.g, share), Lerp(a.b, b.b, share), Lerp(a.a, b.a, share)};
}
std::optional<Color> ParseColor(std::string_view text)
{
    if (!text.starts_with('#'))
    {
        std::string name = ToLower(text);
        for (const NamedColor& color : named)
            if (color.name == name) return FromBytes(color.rgba);
        return {};
    }
    std::string digits(text.substr(1));
    if (digits.size() == 3 || digits.size() == 4)
    {
        std::string twice;
        // Doubling spreads the short form over the whole range: "#F80" becomes FF8800, and F alone
        // is 255.
        for (char c : digits) twice += c, twice += c;
        digits = twice;
    }
    if (digits.size() == 6) digits += "FF";
    uint32_t rgba = 0;
    auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), rgba, 16);
    // from_chars stops at the first character that is no digit and reports no error for those
    // before it, so the end is compared too.
    if (digits.size() != 8 || error != std::errc() || end != digits.data() + digits.size()) return {};
    return FromBytes(rgba);
}
uint32_t Packed(Color color)
{
    // Clamping keeps a part from spilling into its neighbour's byte. The added half rounds: 0.5
    // gives 128, not 127.
    auto part = [](float value) { return uint32_t(Clamp01(value) * 255 + 0.5f); };
    return part(color.r) | part(color.g) << 8 | part(color.b) << 16 | part(color.a) << 24;
}

}
