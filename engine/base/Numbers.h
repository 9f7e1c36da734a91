#pragma once
#include <climits>
#include <cmath>
#include <cstdint>

// Turn fractions into whole numbers. Numbers out of range give the largest or the smallest whole number, NaN gives 0.
namespace engine {

// Drops the fraction.
inline int TruncToInt(double value)
{
    return value >= INT_MAX ? INT_MAX : value > INT_MIN ? int(value) : std::isnan(value) ? 0 : INT_MIN;
}
inline int64_t TruncToLong(double value)
{
    return value >= 0x1p63 ? INT64_MAX : value > -0x1p63 ? int64_t(value) : std::isnan(value) ? 0 : INT64_MIN;
}
// Halves go to the even neighbour: 2.5 gives 2, 3.5 gives 4.
inline int RoundToInt(double value) { return TruncToInt(std::nearbyint(value)); }
inline int64_t RoundToLong(double value) { return TruncToLong(std::nearbyint(value)); }
inline int FloorToInt(double value) { return TruncToInt(std::floor(value)); }
inline int CeilToInt(double value) { return TruncToInt(std::ceil(value)); }

}
