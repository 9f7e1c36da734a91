#pragma once
#include "engine/base/Vector.h"
#include <cstdint>

namespace engine {

// A generator of random numbers. To repeat a series of numbers, copy the generator before it, and assign the copy later.
class Random
{
public:
    // Starts from the device's entropy, or from the seed that RepeatChances was given.
    Random();
    // The same seed always gives the same numbers.
    explicit Random(int32_t seed);

    // 0…1, either end possible.
    float Value();
    // A whole number from `from` to `to`, without `to`; `from` when both are the same. `to` may be the smaller one.
    int Range(int from, int to);
    // A number between the two, either end possible.
    float Range(float from, float to);
    Vector2 InsideUnitCircle();

    bool operator==(const Random&) const = default;

private:
    uint32_t Next();
    uint64_t state;
};

// The game's own generator. Since the same state has to make the same world again, the engine never uses it.
Random& SharedRandom();
// For tests and replays: from now on SharedRandom() and all generators that are made without a seed follow from this one. Main thread only.
void RepeatChances(int32_t seed);

// Noise that changes smoothly from place to place, 0…1. The same place always gives the same number.
float SmoothNoise(float x, float y);

}
