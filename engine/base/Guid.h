#pragma once
#include <compare>
#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// A globally unique id of 128 bits. The default one is empty: all zero.
struct Guid
{
    uint64_t high = 0, low = 0;

    // A new random one. It comes from the device's entropy, so that it is a new one even after RepeatChances.
    static Guid New();
    // Reads 36 characters with hyphens, capital or small. Throws std::invalid_argument for anything else; TryParse then gives nothing.
    static Guid Parse(std::string_view text);
    static std::optional<Guid> TryParse(std::string_view text);

    bool IsEmpty() const { return high == 0 && low == 0; }
    // 36 lower-case characters with hyphens.
    std::string ToText() const;
    auto operator<=>(const Guid&) const = default;
};

}
template<> struct std::hash<engine::Guid>
{
    size_t operator()(const engine::Guid& guid) const noexcept { return size_t(guid.high ^ guid.low * 0x9E3779B97F4A7C15u); }
};
