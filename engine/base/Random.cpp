/*
 * Makes random numbers from one 64-bit state per generator, and smooth noise that uses no state at
 * all. Next moves the state on and gives 32 bits; Value and the whole-number Range scale these,
 * and the other calls build on Value. After RepeatChances, generators without a seed draw their
 * state from one common generator, so the order in which they are made decides their numbers.
 */
#include "engine/base/Random.h"
#include <algorithm>
#include <optional>
#include <random>

namespace engine {

// The generator from which others take their first state after RepeatChances; empty before.
static std::optional<Random>& SeedGenerator()
{
    static std::optional<Random> generator;
    return generator;
}
void RepeatChances(int32_t seed)
{
    // Has to come first, or the Random() below would start from entropy or from an earlier series.
    SeedGenerator() = Random(seed);
    SharedRandom() = Random();
}

Random::Random()
{
    if (std::optional<Random>& generator = SeedGenerator())
    {
        state = uint64_t(generator->Next()) << 32 | generator->Next();
        return;
    }
    std::random_device entropy;
    state = uint64_t(entropy()) << 32 | entropy();
}
Random::Random(int32_t seed) : state(uint32_t(seed))
{
    Next(); // otherwise neighbouring seeds would begin with similar numbers
    // The 64-bit 1 keeps the factor from being 0, for seed 0 as well as for -1.
    state ^= 0x9E3779B97F4A7C15u * (uint32_t(seed) + 1ull);
    Next();
}
// PCG32
uint32_t Random::Next()
{
    uint64_t old = state;
    state = old * 6364136223846793005u + 1442695040888963407u;
    uint32_t mixed = uint32_t((old >> 18 ^ old) >> 27);
    int turn = int(old >> 59);
    // For a turn of 0 the mask gives a shift by 0; a shift by 32 would be undefined.
    return mixed >> turn | mixed << (-turn & 31);
}

float Random::Value() { return float(Next() >> 8) / 0xFFFFFF; }
int Random::Range(int from, int to)
{
    // Unsigned arithmetic also holds widths above INT_MAX. Range(5, 2) has width 3 and steps 0 to
    // 2, so it gives 5, 4 or 3.
    uint32_t width = from < to ? uint32_t(to) - uint32_t(from) : uint32_t(from) - uint32_t(to);
    uint32_t steps = uint32_t(uint64_t(Next()) * width >> 32);
    return int(from < to ? uint32_t(from) + steps : uint32_t(from) - steps);
}
float Random::Range(float from, float to)
{
    float share = Value();
    // Rounding could carry the mix slightly past an end.
    return std::clamp(from * (1 - share) + to * share, std::min(from, to), std::max(from, to));
}
Vector2 Random::InsideUnitCircle()
{
    // The root spreads the points evenly: a quarter of the area lies within half the radius, and a
    // share of 0.25 gives distance 0.5.
    float angle = Value() * 2 * Pi, distance = std::sqrt(Value());
    return {std::cos(angle) * distance, std::sin(angle) * distance};
}

Random& SharedRandom()
{
    static Random shared;
    return shared;
}

// What one corner of the grid, with its random slope, adds to the noise at the distance (x, y) from it.
static float Slope(int32_t column, int32_t row, float x, float y)
{
    uint32_t hash = uint32_t(column) * 0x9E3779B1u ^ uint32_t(row) * 0x85EBCA77u;
    hash = (hash ^ hash >> 15) * 0x2C1B3C6Du;
    hash = (hash ^ hash >> 12) * 0x297A2D39u;
    constexpr float diagonal = 0.70710678f;
    constexpr Vector2 ways[] = {{1, 0}, {diagonal, diagonal}, {0, 1}, {-diagonal, diagonal}, {-1, 0}, {-diagonal, -diagonal}, {0, -1}, {diagonal, -diagonal}};
    Vector2 way = ways[hash >> 29];
    return way.x * x + way.y * y;
}
float SmoothNoise(float x, float y)
{
    float left = std::floor(x), bottom = std::floor(y);
    // Keeps the numbers within int32_t, however large the coordinates; the grid repeats after 2^24
    // cells.
    int32_t column = int32_t(std::fmod(left, 0x1p24f)), row = int32_t(std::fmod(bottom, 0x1p24f));
    x -= left;
    y -= bottom;
    auto ease = [](float t) { return t * t * t * (t * (t * 6 - 15) + 10); };
    float low = Lerp(Slope(column, row, x, y), Slope(column + 1, row, x - 1, y), ease(x));
    float high = Lerp(Slope(column, row + 1, x, y - 1), Slope(column + 1, row + 1, x - 1, y - 1), ease(x));
    // The blend stays within about ±0.707, which the factor turns into ±0.5.
    return Clamp01(0.5f + Lerp(low, high, ease(y)) * 0.70710678f);
}

}
