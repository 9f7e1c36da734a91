#pragma once
#include <compare>
#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// An identity that nothing else has. The default one is empty, all zero.
struct Guid
{
    uint64_t high = 0, low = 0;

    // Drawn from the device's entropy, not from the game's generator.
    static Guid New();
    // From 36 characters with hyphens; throws std::invalid_argument for anything else.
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
