#pragma once
#include <cstdint>

namespace engine {

class Reader;

// A selection of the 32 layers that objects can be on (see Layers.h). Content writes it as a list: ["ground", "solid"].
struct LayerMask
{
    uint32_t bits = ~0u;

    constexpr LayerMask() = default;
    constexpr LayerMask(uint32_t b) : bits(b) {}
    static constexpr LayerMask Of(int layer) { return 1u << (layer & 31); }
    constexpr bool Has(int layer) const { return bits >> (layer & 31) & 1; }
    friend constexpr LayerMask operator|(LayerMask a, LayerMask b) { return a.bits | b.bits; }
    constexpr LayerMask operator~() const { return ~bits; }
    constexpr bool operator==(const LayerMask&) const = default;
};
inline constexpr LayerMask AllLayers{};
void ReadContent(Reader& from, LayerMask& to);

}
