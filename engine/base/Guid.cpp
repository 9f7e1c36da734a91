#include "engine/base/Guid.h"
#include <array>
#include <random>
#include <stdexcept>

namespace engine {

namespace {
constexpr std::string_view Shape = "xxxxxxxx-xxxx-xxxx-xxxx-xxxxxxxxxxxx";
// The value of each character as a hexadecimal digit; 255 when it is none.
constexpr std::array<uint8_t, 256> Digits = [] {
    std::array<uint8_t, 256> values{};
    values.fill(255);
    for (int i = 0; i < 16; i++)
        values["0123456789abcdef"[i]] = values["0123456789ABCDEF"[i]] = uint8_t(i);
    return values;
}();
}

Guid Guid::New()
{
    thread_local std::random_device entropy;
    auto draw = [] { return uint64_t(entropy()) << 32 | entropy(); };
    // RFC 4122: four bits for the version (4: random), two for the variant.
    return {(draw() & ~0xF000ull) | 0x4000, (draw() & ~(3ull << 62)) | 1ull << 63};
}
std::optional<Guid> Guid::TryParse(std::string_view text)
{
    if (text.size() != Shape.size()) return {};
    uint64_t halves[2]{};
    int wrong = 0; // checked only once, at the end, for speed: saves have thousands of ids
    for (int i = 0, digits = 0; i < int(Shape.size()); i++)
        if (Shape[i] == '-')
            wrong |= text[i] ^ '-';
        else
        {
            int digit = Digits[uint8_t(text[i])];
            wrong |= digit & ~15;
            uint64_t& half = halves[digits++ / 16];
            half = half << 4 | uint64_t(digit & 15);
        }
    return wrong ? std::nullopt : std::optional(Guid{halves[0], halves[1]});
}
Guid Guid::Parse(std::string_view text)
{
    if (std::optional<Guid> guid = TryParse(text)) return *guid;
    throw std::invalid_argument("\"" + std::string(text) + "\" is no GUID");
}
std::string Guid::ToText() const
{
    std::string text(Shape);
    size_t at = 0;
    for (uint64_t half : {high, low})
        for (int shift = 60; shift >= 0; shift -= 4)
        {
            at += Shape[at] == '-';
            text[at++] = "0123456789abcdef"[half >> shift & 15];
        }
    return text;
}

}
