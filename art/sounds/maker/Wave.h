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
    size_t loop = 0; // samples; what rings on past the end comes in again at the start

    void Add(size_t at, double value, double pan);
};

// What stands around answers: a hundred scattered echoes, duller and softer the later they come.
void AddAir(Wave& wave, double db, double ms);
// Loudness as broadcasters weigh it: the loudest 400 ms; of a loop, the mean.
double Loudness(const Wave& wave);
// Presses spikes into a soft limit, ends where nothing is heard any more, and brings it to its loudness.
void Master(Wave& wave, double press, double loudness);

}
