#pragma once
#include "engine/base/Vector.h"
#include "engine/sound/SoundFile.h"
#include <memory>
#include <span>

namespace engine {

// Plays sounds at positions round a listener. Up to 5 m away they have their full loudness, and half of it at each double distance.
class SoundOutput
{
public:
    // A null pointer when the device can't play sounds, which is no error.
    static std::unique_ptr<SoundOutput> OpenSpeakers();
    // For tests: an output whose samples Render gives.
    static std::unique_ptr<SoundOutput> OpenMemory();
    ~SoundOutput();

    // Copies a sound to the output, and returns its number; 0 when there is no memory for it.
    uint32_t Load(const SoundData& data);
    void Unload(uint32_t sound);

    // Starts a sound with a gain of 0, and returns the number of the voice; 0 when too many are playing.
    uint32_t Play(uint32_t sound, bool loops, float speed, float atSecond);
    bool IsPlaying(uint32_t voice) const;
    // The present position in the sound, in seconds.
    float Time(uint32_t voice) const;
    void SetGain(uint32_t voice, float gain);
    // Without a position, a voice is heard everywhere with the same loudness.
    void SetPosition(uint32_t voice, Vector3 position);
    void Stop(uint32_t voice);

    void SetListener(Vector3 position, Vector3 forward, Vector3 up);
    void SetPaused(bool paused);
    // Writes the next samples at 48 kHz, left and right in turn. Only for OpenMemory.
    void Render(std::span<float> samples);

private:
    struct Library;
    static std::unique_ptr<SoundOutput> Open(void* device, const int* wishes);
    explicit SoundOutput(const Library& opened);
    std::unique_ptr<Library> library;
};

}
