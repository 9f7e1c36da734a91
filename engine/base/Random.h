#pragma once
#include "engine/base/Vector.h"
#include <cstdint>

namespace engine {

// A generator of random numbers. It is its own state: copy it to keep where it stands, assign the copy to go on from there.
class Random
{
public:
    // From the device's entropy, unless RepeatChances was called.
    Random();
    // The same seed always gives the same numbers.
    explicit Random(int32_t seed);

    // 0…1, either end possible.
    float Value();
    // A whole number from `from` up to one short of `to`; `from` when both are the same. The bounds may be reversed.
    int Range(int from, int to);
    // Any number between the two, either end possible.
    float Range(float from, float to);
    Vector2 InsideUnitCircle();

    bool operator==(const Random&) const = default;

private:
    uint32_t Next();
    uint64_t state;
};

// The game's own generator, from which worlds grow. The engine never draws from it.
Random& SharedRandom();
// From now on the same seed leads to the same chances everywhere: also new generators follow from it. On the main thread.
void RepeatChances(int32_t seed);

// Gentle hills over the plane, 0…1; the same place always has the same height.
float SmoothNoise(float x, float y);

}
