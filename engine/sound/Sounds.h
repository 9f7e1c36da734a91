#pragma once
#include "engine/object/Component.h"
#include "engine/sound/SoundOutput.h"

// Plays sounds by the names of events, such as PlaySound("Door_Open", door). The file ContentFiles::sounds says what each event plays.
// Unknown names are logged once. All this also works on devices without speakers.
namespace engine {

// Plays it at an object, also while that moves.
void PlaySound(std::string_view name, SceneObject& on);
// Plays it everywhere, for music, messages and the interface.
void PlaySound(std::string_view name);
// Fades out what an event plays at an object, or everywhere.
void StopSound(std::string_view name, SceneObject* on = nullptr);
// Sets a number that the loudness of sounds can depend on, for one object, or for all that have no value of their own.
void SetSoundParameter(std::string_view name, float value, SceneObject* on = nullptr);
// Sets a state that events can choose their sounds by: with "Material", steps sound different on wood and on grass.
void SetSoundSwitch(std::string_view name, std::string_view state, SceneObject& on);

// The place where sounds are heard. It is on the player, not on the camera.
class SoundListener : public Component
{
public:
    // Sets the object that decides what is left and right. With the camera, sounds on the left of the screen come from the left.
    void SetFacing(Ref<SceneObject> value) { _facing = value; }
    Ref<SceneObject> Facing() const { return _facing; }
private:
    Ref<SceneObject> _facing;
    void Paused(bool paused) override;
};

// Plays an event at its object while it is switched on, for example for a fire or a stream.
class SoundSource : public Component
{
private:
    std::string _sound;
    bool _everywhere = false;                            // it is heard everywhere, not only near its object
    void Enabled() override;
    void Disabled() override;
};

// Sets where sounds are played. Before it is called, and with a null pointer, nothing is heard.
void StartSound(std::unique_ptr<SoundOutput> output);
SoundOutput* CurrentSoundOutput();

// For tests: while this object exists, it collects the names of all events that are played, also unknown ones.
class SoundCapture
{
public:
    struct Played { std::string name; Ref<SceneObject> on; double time; };
    SoundCapture();
    ~SoundCapture();
    SoundCapture(const SoundCapture&) = delete;
    SoundCapture& operator=(const SoundCapture&) = delete;
    const std::vector<Played>& Sounds() const { return sounds; }
    int Count(std::string_view name) const;
private:
    friend void WriteDown(std::string_view name, SceneObject* on);
    std::vector<Played> sounds;
    SoundCapture* outer;
};

}
