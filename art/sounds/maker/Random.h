#pragma once
#include <cstdint>

namespace sounds {

// Random numbers that are the same on every machine. Each layer has a generator of its own.
struct Random
{
    uint64_t state;

    // 0…1
    double Next()
    {
        uint64_t z = (state += 0x9E3779B97F4A7C15ull);
        z = (z ^ (z >> 30)) * 0xBF58476D1CE4E5B9ull;
        z = (z ^ (z >> 27)) * 0x94D049BB133111EBull;
        return double((z ^ (z >> 31)) >> 11) / 9007199254740992.0;
    }
    // -1…1
    double Around() { return Next() * 2 - 1; }
    Random Child(uint64_t salt) const { return {state * 31 + salt * 7919 + 17}; }
};

}
