/*
 * Plays sounds through OpenAL, either on the speakers or into memory. Opening yields a device and
 * a context, which the constructor makes current; the calls for sounds and voices then work on the
 * current context. Load turns samples into a buffer and Play makes a source for it, and the
 * numbers they return are OpenAL's own, with 0 for a failure. A voice begins silent and without a
 * place, so it needs SetGain to be heard. A voice that has ended keeps its source until Stop
 * deletes it.
 */
#include "engine/sound/SoundOutput.h"
#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>
#include <cstdio>
#include <fcntl.h>
#include <unistd.h>

namespace engine {

static constexpr float FullUntil = 5;                    // metres
static constexpr float HeadRoom = 2;                     // metres: nearer sounds don't jump from one ear to the other

struct SoundOutput::Library { ALCdevice* device; ALCcontext* context; };

// F must be the type that belongs to the name, since the cast checks nothing. The result is null
// when the library doesn't have the function.
template<class F> static F Function(const char* name) { return reinterpret_cast<F>(alcGetProcAddress(nullptr, name)); }

// Takes over the device, and closes it when no context can be made. A null device gives a null
// output, so callers can pass on what they got without a check.
std::unique_ptr<SoundOutput> SoundOutput::Open(void* opened, const int* wishes)
{
    ALCdevice* device = static_cast<ALCdevice*>(opened);
    if (!device) return nullptr;
    if (ALCcontext* context = alcCreateContext(device, wishes)) return std::unique_ptr<SoundOutput>(new SoundOutput({device, context}));
    alcCloseDevice(device);
    return nullptr;
}
std::unique_ptr<SoundOutput> SoundOutput::OpenSpeakers()
{
    // Hides stderr meanwhile, since the system's sound libraries write many lines there when there are no speakers.
    std::fflush(stderr);
    int errors = dup(STDERR_FILENO), nothing = open("/dev/null", O_WRONLY | O_CLOEXEC);
    // Only when the real stderr could be kept in `errors`, since otherwise there would be no way
    // back to it.
    if (errors >= 0 && nothing >= 0) dup2(nothing, STDERR_FILENO);
    ALCdevice* device = alcOpenDevice(nullptr);
    if (errors >= 0) dup2(errors, STDERR_FILENO);
    for (int file : {errors, nothing})
        if (file >= 0) close(file);
    return Open(device, nullptr);
}
std::unique_ptr<SoundOutput> SoundOutput::OpenMemory()
{
    // Pairs of a name and its value, ended by 0. Render relies on them: it hands over floats for
    // two channels.
    const ALCint wishes[] = {ALC_FORMAT_CHANNELS_SOFT, ALC_STEREO_SOFT, ALC_FORMAT_TYPE_SOFT, ALC_FLOAT_SOFT, ALC_FREQUENCY, 48000, 0};
    auto open = Function<LPALCLOOPBACKOPENDEVICESOFT>("alcLoopbackOpenDeviceSOFT");
    return Open(open ? open(nullptr) : nullptr, wishes);
}
SoundOutput::SoundOutput(const Library& opened) : library(std::make_unique<Library>(opened))
{
    alcMakeContextCurrent(library->context);
    // The loudness is 5 m divided by the distance, and no more than 1: at 10 m it is 0.5, at 20 m
    // 0.25, and at 3 m still 1.
    alDistanceModel(AL_INVERSE_DISTANCE_CLAMPED);
}
SoundOutput::~SoundOutput()
{
    // The order matters: a context must not be current when it is destroyed, and a device is
    // closed after its contexts.
    alcMakeContextCurrent(nullptr);
    alcDestroyContext(library->context);
    alcCloseDevice(library->device);
}

uint32_t SoundOutput::Load(const SoundData& data)
{
    ALuint sound = 0;
    // Clears any older error, so that the check below speaks only of this sound.
    alGetError();
    alGenBuffers(1, &sound);
    alBufferData(sound, data.channels == 2 ? AL_FORMAT_STEREO16 : AL_FORMAT_MONO16, data.samples.data(), ALsizei(data.samples.size() * sizeof(int16_t)), data.rate);
    if (alGetError() == AL_NO_ERROR) return sound;
    alDeleteBuffers(1, &sound);
    return 0;
}
void SoundOutput::Unload(uint32_t sound) { alDeleteBuffers(1, &sound); }

uint32_t SoundOutput::Play(uint32_t sound, bool loops, float speed, float atSecond)
{
    ALuint voice = 0;
    alGetError();
    alGenSources(1, &voice);
    if (alGetError() != AL_NO_ERROR) return 0;
    alSourcei(voice, AL_BUFFER, ALint(sound));
    alSourcei(voice, AL_LOOPING, loops);
    // Relative to the listener, and at the default position of zero, a voice is inside the
    // listener's head and so has no direction or distance. SetPosition turns this off.
    alSourcei(voice, AL_SOURCE_RELATIVE, AL_TRUE);
    alSourcef(voice, AL_PITCH, speed);
    alSourcef(voice, AL_GAIN, 0);
    if (atSecond > 0) alSourcef(voice, AL_SEC_OFFSET, atSecond);
    alSourcePlay(voice);
    return voice;
}
bool SoundOutput::IsPlaying(uint32_t voice) const
{
    ALint state = 0;
    alGetSourcei(voice, AL_SOURCE_STATE, &state);
    return state == AL_PLAYING;
}
float SoundOutput::Time(uint32_t voice) const
{
    ALfloat seconds = 0;
    alGetSourcef(voice, AL_SEC_OFFSET, &seconds);
    return seconds;
}
void SoundOutput::SetGain(uint32_t voice, float gain) { alSourcef(voice, AL_GAIN, gain); }
void SoundOutput::SetPosition(uint32_t voice, Vector3 p)
{
    alSourcei(voice, AL_SOURCE_RELATIVE, AL_FALSE);
    alSourcef(voice, AL_REFERENCE_DISTANCE, FullUntil);
    alSourcef(voice, AL_SOURCE_RADIUS, HeadRoom);
    alSource3f(voice, AL_POSITION, p.x, p.y, -p.z);      // in the library, z points backwards
}
void SoundOutput::Stop(uint32_t voice) { alDeleteSources(1, &voice); }

void SoundOutput::SetListener(Vector3 p, Vector3 forward, Vector3 up)
{
    // OpenAL wants forward first and then up, and z is turned round as for positions.
    const float directions[] = {forward.x, forward.y, -forward.z, up.x, up.y, -up.z};
    alListener3f(AL_POSITION, p.x, p.y, -p.z);
    alListenerfv(AL_ORIENTATION, directions);
}
// Stops the whole device, so all voices keep their places in their sounds. Does nothing when the
// library lacks the extension.
void SoundOutput::SetPaused(bool paused)
{
    static auto pause = Function<LPALCDEVICEPAUSESOFT>("alcDevicePauseSOFT");
    static auto resume = Function<LPALCDEVICERESUMESOFT>("alcDeviceResumeSOFT");
    if (pause && resume) (paused ? pause : resume)(library->device);
}
void SoundOutput::Render(std::span<float> samples)
{
    static auto render = Function<LPALCRENDERSAMPLESSOFT>("alcRenderSamplesSOFT");
    // The library counts frames of two samples: 960 floats are 480 frames, or 10 ms.
    render(library->device, samples.data(), ALCsizei(samples.size() / 2));
}

}
