#pragma once
#include <cstdint>
#include <string>
#include <vector>

namespace engine {

// A sound as it was made, ready to be played.
struct SoundData
{
    int rate = 48000, channels = 1;
    bool loops = false;
    std::vector<int16_t> samples;                        // channels in turn
    float Seconds() const { return float(samples.size()) / channels / rate; }
};

// Throws when there is no such file, or when it is broken.
SoundData ReadSound(const std::string& file);
// The files of a sound; they are the same thing, a little different each.
const std::vector<std::string>& SoundCopies(const std::string& name);

}
