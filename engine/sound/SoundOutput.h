#pragma once
#include "engine/base/Vector.h"
#include "engine/sound/SoundFile.h"
#include <memory>
#include <span>

namespace engine {

// Plays sounds at places round a listener. Full level up to 5 m away, then half for each doubling.
class SoundOutput
{
public:
    // None when the machine can't play sounds, which is normal.
    static std::unique_ptr<SoundOutput> OpenSpeakers();
    // Plays only into what Render is given. For tests.
    static std::unique_ptr<SoundOutput> OpenMemory();
    ~SoundOutput();

    // Gives the sound's data away to the output; 0 when it has no room.
    uint32_t Load(const SoundData& data);
    void Unload(uint32_t sound);

    // Starts silent. 0 when too many play already.
    uint32_t Play(uint32_t sound, bool loops, float speed, float atSecond);
    bool IsPlaying(uint32_t voice) const;
    // Seconds from the sound's start.
    float Time(uint32_t voice) const;
    void SetGain(uint32_t voice, float gain);
    // A voice without a place sounds as it was made.
    void SetPosition(uint32_t voice, Vector3 position);
    void Stop(uint32_t voice);

    void SetListener(Vector3 position, Vector3 forward, Vector3 up);
    void SetPaused(bool paused);
    // The next samples at 48 kHz, left and right in turn.
    void Render(std::span<float> samples);

private:
    struct Library;
    static std::unique_ptr<SoundOutput> Open(void* device, const int* wishes);
    explicit SoundOutput(const Library& opened);
    std::unique_ptr<Library> library;
};

}
