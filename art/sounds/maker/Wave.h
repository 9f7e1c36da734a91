#pragma once
#include <cmath>
#include <cstddef>
#include <vector>

namespace sounds {

inline constexpr double Rate = 48000;
inline double Gain(double db) { return std::pow(10, db / 20); }

// Samples on their way to a file, always with two channels.
struct Wave
{
    std::vector<double> left, right;
    size_t loop = 0; // how many samples a loop has: what sounds on after its end is added at its start; 0: no loop

    void Add(size_t at, double value, double pan);
};

// Adds the echo of the surroundings: a hundred scattered echoes, all duller than the sound itself, and softer the later they come.
void AddAir(Wave& wave, double db, double ms);
// The loudness by the rules of broadcasters: of the loudest 400 ms, or the mean of a loop.
double Loudness(const Wave& wave);
// Softens the peaks, cuts the silence off the end, and brings the sound to that loudness.
void Master(Wave& wave, double press, double loudness);

}
