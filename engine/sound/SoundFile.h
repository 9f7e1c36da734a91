#pragma once
#include <cstdint>
#include <string>
#include <vector>

namespace engine {

// A decoded sound.
struct SoundData
{
    int rate = 48000, channels = 1;
    bool loops = false;
    std::vector<int16_t> samples;                        // the samples of all channels in turn: left, right, left …
    float Seconds() const { return float(samples.size()) / channels / rate; }
};

// Throws when the file is missing or damaged.
SoundData ReadSound(const std::string& file);
// The files of a sound, which are variations of it.
const std::vector<std::string>& SoundCopies(const std::string& name);

}
