#include "engine/base/Guid.h"
#include <random>
#include <stdexcept>

namespace engine {

namespace {
constexpr std::string_view Shape = "xxxxxxxx-xxxx-xxxx-xxxx-xxxxxxxxxxxx";
}

Guid Guid::New()
{
    thread_local std::random_device entropy;
    auto draw = [] { return uint64_t(entropy()) << 32 | entropy(); };
    // Four bits say that it is a random one, two that they mean what they usually do.
    return {(draw() & ~0xF000ull) | 0x4000, (draw() & ~(3ull << 62)) | 1ull << 63};
}
std::optional<Guid> Guid::TryParse(std::string_view text)
{
    if (text.size() != Shape.size()) return {};
    Guid guid;
    for (size_t i = 0, digits = 0; i < text.size(); i++)
    {
        char c = text[i];
        if (Shape[i] == '-')
        {
            if (c != '-') return {};
            continue;
        }
        int digit = c >= '0' && c <= '9' ? c - '0' : c >= 'a' && c <= 'f' ? c - 'a' + 10 : c >= 'A' && c <= 'F' ? c - 'A' + 10 : -1;
        if (digit < 0) return {};
        uint64_t& half = digits++ < 16 ? guid.high : guid.low;
        half = half << 4 | uint64_t(digit);
    }
    return guid;
}
Guid Guid::Parse(std::string_view text)
{
    if (std::optional<Guid> guid = TryParse(text)) return *guid;
    throw std::invalid_argument("\"" + std::string(text) + "\" is no GUID");
}
std::string Guid::ToText() const
{
    std::string text(Shape);
    int digits = 0;
    for (char& c : text)
        if (c != '-')
        {
            uint64_t half = digits < 16 ? high : low;
            c = "0123456789abcdef"[half >> (60 - digits++ % 16 * 4) & 15];
        }
    return text;
}

}
